/** What an operator can choose for a gallery, in the order and with the words of the editor. */

export interface Wahl {
  readonly name: string;
  readonly text: string;
}

const tabelle = <const K extends string>(eintraege: Record<K, Wahl>) => eintraege;

/** How the pictures stand. */
export const LAYOUTS = tabelle({
  raster: { name: 'Raster', text: 'gleiche Quadrate, wie die Foto-App' },
  mosaik: { name: 'Mosaik', text: 'jedes Bild in seinem Format' },
  zeilen: { name: 'Zeilen', text: 'gleich hohe Reihen' },
  buehne: { name: 'Bühne', text: 'jedes fünfte Bild groß' },
  polaroid: { name: 'Polaroid', text: 'weiße Rahmen, Pinnwand' },
  film: { name: 'Filmstreifen', text: 'wie ein entwickelter Film' },
});

/** The air between them, in pixels. */
export const ABSTAENDE = { eng: 3, normal: 10, luftig: 22 } as const;

/** What fills the head of the page. */
export const KOPFARTEN = ['bild', 'farbe', 'schlicht'] as const;

/** The shape of the head. */
export const FORMEN = tabelle({
  vollbild: { name: 'Vollbild', text: 'Bild über die ganze Breite' },
  mittig: { name: 'Mittig', text: 'Titel in der Mitte, wie eine Einladung' },
  bogen: { name: 'Bogen', text: 'Bild im Torbogen, Titel darunter' },
  magazin: { name: 'Magazin', text: 'Titel neben dem Bild' },
  plakat: { name: 'Plakat', text: 'riesiger Titel, Bild getönt' },
});

/** How pictures come into view. */
export const BEWEGUNGEN = tabelle({
  einblenden: { name: 'Einblenden', text: 'weich von unten, wird scharf' },
  aufploppen: { name: 'Aufploppen', text: 'federnd, verspielt' },
  entwickeln: { name: 'Entwickeln', text: 'wie ein Sofortbild' },
  kippen: { name: 'Kippen', text: 'klappen nach vorn wie Karten' },
  wischen: { name: 'Wischen', text: 'Vorhang von links, Bild gleitet nach' },
  fallen: { name: 'Fallen', text: 'landen wie Fotos auf dem Tisch' },
  zoom: { name: 'Zoom', text: 'aus der Unschärfe heranfahren' },
  aus: { name: 'Keine', text: 'Bilder stehen sofort da' },
});

/** What moves while a guest waits, is scanned and is found. */
export const EFFEKTE = tabelle({
  auto: { name: 'Passend', text: 'passt sich dem Design an' },
  puls: { name: 'Ruhig', text: 'weiche Wellen, keine Teilchen' },
  radar: { name: 'Radar', text: 'Lichtkegel kreist, Ringe beim Treffer' },
  funken: { name: 'Konfetti', text: 'bunte Punkte tanzen, Konfetti beim Treffer' },
  blueten: { name: 'Blüten', text: 'Blätter kreisen, Blüten fallen beim Treffer' },
  film: { name: 'Film', text: 'Filmrolle dreht, Blitz beim Treffer' },
  glanz: { name: 'Glanz', text: 'Lichtstreifen und funkelnde Sterne' },
});

/** The ground behind the page. */
export const MUSTER = {
  keins: 'Keins',
  punkte: 'Punkte',
  linien: 'Linien',
  koernung: 'Körnung',
  konfetti: 'Konfetti',
  wellen: 'Wellen',
} as const;

/** The lower edge of the head. */
export const UEBERGAENGE = {
  gerade: 'Gerade',
  welle: 'Welle',
  bogen: 'Bogen',
  schraeg: 'Schräg',
  riss: 'Riss',
  zacken: 'Zacken',
} as const;

/** The drawn ornament above the title. */
export const MOTIVE = {
  keins: 'Keins',
  zweig: 'Zweig',
  lorbeer: 'Lorbeer',
  sterne: 'Sterne',
  funken: 'Funken',
  sonne: 'Sonne',
  stempel: 'Stempel',
  wolken: 'Wolke',
  tempo: 'Tempo',
  linie: 'Linie',
  rahmen: 'Bildecken',
} as const;

/** They only sort the editor's designs; guests never see them. */
export const ANLAESSE = [
  'hochzeit',
  'geburtstag',
  'firma',
  'sport',
  'party',
  'babyparty',
  'abschluss',
  'festival',
  'reisen',
  'portraet',
] as const;

/** How sure the face search has to be. */
export const GENAUIGKEITEN = ['streng', 'ausgewogen', 'grosszuegig'] as const;

export interface Stil {
  form: keyof typeof FORMEN;
  muster: keyof typeof MUSTER;
  uebergang: keyof typeof UEBERGAENGE;
  motiv: keyof typeof MOTIVE;
  effekt: keyof typeof EFFEKTE;
}

export const STIL_STANDARD: Readonly<Stil> = {
  form: 'vollbild',
  muster: 'keins',
  uebergang: 'gerade',
  motiv: 'keins',
  effekt: 'auto',
};

export interface Layout {
  art: keyof typeof LAYOUTS;
  abstand: keyof typeof ABSTAENDE;
  /** Soft corners. */
  rund: boolean;
  /** Shows when each picture was taken. */
  datum: boolean;
}

export const LAYOUT_STANDARD: Readonly<Layout> = {
  art: 'raster',
  abstand: 'normal',
  rund: true,
  datum: false,
};
