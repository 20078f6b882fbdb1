/** What the page knows of its rows beyond their label, type and setting. */
import { NAMEN } from '../../../anlaesse/gemeinsam/anlass-namen.ts';
import { DATENORDNER_HILFE } from '../../../support/gemeinsam/datenordner.ts';
import { BEREICHE, type Bereich } from '../../gemeinsam/bereiche.ts';

/** Nothing is paid at the box itself. */
export const SEITENBEREICHE: readonly Bereich[] = BEREICHE.map((bereich) => {
  const weg = bereich.karten.findIndex(({ id }) => id === 'bezahlung');
  if (weg < 0) return bereich;
  const bleibt = (_: unknown, i: number) => i !== weg;
  return {
    ...bereich,
    name: 'Einwilligung & Rechte',
    tabs: bereich.tabs.filter(bleibt),
    karten: bereich.karten.filter(bleibt),
  };
});

/** The tab under which a card stands; the last one takes all that are left. */
export const reiterVon = ({ karten, tabs }: Bereich, karte = '') =>
  Math.max(
    0,
    Math.min(
      karten.findIndex(({ id }) => id === karte),
      tabs.length - 1,
    ),
  );

/** The start-screen editor sets the countdown; this page shows it and leads there. */
export const COUNTDOWN: Readonly<Record<string, 'laenge' | 'stil'>> = {
  'aufnahme-ablauf.ablauf.countdown': 'laenge',
  'aufnahme-ablauf.live-ansicht.countdown-animation': 'stil',
  'design-white-label.animationen.countdown': 'stil',
};

export const WEBCAM = 'Webcam (Standard)';
const DRUCKERWAHL = ['Beide Drucker', 'Hauptdrucker', 'Zweiter Drucker'];

/** A word that stands for itself, or a stored value with its word. */
export type Option = string | readonly [wert: string, text: string];

export const LISTEN: Record<string, readonly Option[]> = {
  'druck.zweitdrucker.einzelfotos-auf': DRUCKERWAHL,
  'druck.zweitdrucker.streifen-auf': DRUCKERWAHL,
  'aufnahme-ablauf.live-ansicht.cheese-moment': Object.entries(NAMEN.cheese),
  'design-white-label.animationen.cheese-blitz': Object.entries(NAMEN.cheese),
  'design-white-label.animationen.wartebildschirm': Object.entries(NAMEN.szene),
  'aufnahme-ablauf.ablauf.gast-waehlt-den-look': ['Nach dem Foto', 'Vor dem Foto', 'Gar nicht'],
  'aufnahme-ablauf.ablauf.design-der-gaesteseite': ['Klassisch', 'Live', 'Neutral', 'Papier'],
  'aufnahme-ablauf.ablauf.weg-ins-menue': ['Zahnrad', 'Versteckte Geste'],
  'druck.hauptdrucker.papierformat': ['10x15', '13x18', '15x20', '15x23'],
  'aufnahme-ablauf.ablauf.look-ab-werk': ['Original', 'Glam', 'S/W', 'Sepia', 'Vivid', 'Film'],
  'kamera.geraet.aktive-kamera': [WEBCAM],
  'kamera.geraet.ringlicht': ['Aus', 'Ringlicht 40 %', 'Ringlicht 60 %', 'Ringlicht 100 %'],
  'kamera.bild.vorschau-drehen': ['0 Grad', '90 Grad', '180 Grad', '270 Grad'],
  'effekte-freistellung.effekte.voreinstellung': [
    'Aquarell',
    'Comic',
    'Kohle',
    'Retro-Film',
    'S/W',
    'Neon',
  ],
  'effekte-freistellung.freistellung.greenscreen-farbe': ['Grün', 'Blau', 'Magenta'],
  'bildschirme-abrufen.zusaetzlicher-bildschirm.auf-dem-zweiten-monitor': [
    'Mosaik',
    'Letzte Bilder',
    'Diashow',
    'Im Wechsel',
  ],
  'mosaik-motiv.kacheln.raster': ['24', '32', '40', '48', '60', '80'],
  'sprache-texte.booth-texte.sprache': [
    ['de', 'Deutsch'],
    ['en', 'Englisch'],
  ],
};
/** Taken where nobody knows the choices. */
export const OHNE_LISTE: readonly Option[] = ['Standard', 'Aus'];

interface Grenzen {
  min: number;
  max: number;
  schritt?: number;
  einheit?: string;
  hilfe?: string;
}

export const GRENZEN: Readonly<Record<string, Grenzen>> = {
  'aufnahme-ablauf.ablauf.warnen-ab-blatt': { min: 0, max: 200, schritt: 5, einheit: 'Blatt' },
  'aufnahme-ablauf.ablauf.warnen-ab-akku': { min: 5, max: 50, schritt: 5, einheit: '%' },
  'aufnahme-ablauf.ablauf.bilder-pro-sitzung': {
    min: 0,
    max: 10,
    einheit: 'Bilder',
    hilfe: '0 = so viele, wie der Gast mag.',
  },
  'aufnahme-ablauf.ablauf.teilen-bildschirm-bleibt': { min: 5, max: 120, schritt: 5, einheit: 's' },
  'aufnahme-ablauf.bewegung.gif-tempo': { min: 40, max: 400, schritt: 10, einheit: 'ms' },
  'druck.hauptdrucker.kopien-voreingestellt': { min: 1, max: 10 },
  'druck.ausrichtung.skalierung': { min: 50, max: 150, einheit: '%' },
  'druck.ausrichtung.horizontal': { min: -20, max: 20, einheit: 'mm' },
  'druck.ausrichtung.vertikal': { min: -20, max: 20, einheit: 'mm' },
};
export const OHNE_GRENZEN: Readonly<Record<'num' | 'rng', Grenzen>> = {
  num: { min: 0, max: 999 },
  rng: { min: 0, max: 100, einheit: '%' },
};

/** The box names it; nothing changes it here. */
export const DATENORDNER = 'system-diagnose.dateien.datenverzeichnis';

/** What a row does beyond its name. */
export const HILFEN: Readonly<Record<string, string>> = {
  [DATENORDNER]: DATENORDNER_HILFE,
  'druck.hauptdrucker.automatisch-drucken': 'Aus = rein digital, auch ohne Drucken-Knopf.',
  'bezahlung-rechte.einwilligung.unterschrift-verlangen':
    'Steht bei Hinweis und Kurzumfrage: Eines davon muss an sein.',
};

const einfach = (bereich: string, zeilen: string) =>
  zeilen.split(' ').map((zeile) => `${bereich}.${zeile}`);

/** What most evenings need; the rest shows on request. */
export const EINFACH: ReadonlySet<string> = new Set([
  ...einfach(
    'kamera',
    'geraet.aktive-kamera geraet.erkannt geraet.testaufnahme bild.vorschau-spiegeln',
  ),
  ...einfach(
    'aufnahme-ablauf',
    'ablauf.countdown ablauf.bilder-pro-sitzung ablauf.teilen-bildschirm-bleibt ablauf.design-der-gaesteseite ablauf.ohne-betreuer ablauf.aufnahmearten ablauf.sprachwahl-zeigen',
  ),
  ...einfach(
    'effekte-freistellung',
    'effekte.gast-darf-effekt-waehlen freistellung.ki-hintergrund hintergruende.aktiver-hintergrund',
  ),
  ...einfach(
    'druck',
    'hauptdrucker.geraet hauptdrucker.automatisch-drucken hauptdrucker.drucken-knopf-zeigen hauptdrucker.kopien-voreingestellt hauptdrucker.testseite zweitdrucker.geraet ausrichtung.kalibrieren limits.pro-event limits.pro-gast',
  ),
  ...einfach(
    'ausgabe-teilen',
    'kanaele.e-mail kanaele.sms kanaele.whatsapp kanaele.qr-code kanaele.drucken kanaele.event-galerie kanaele.gaeste-upload nach-der-aufnahme.bildschirm-bleibt',
  ),
  ...einfach(
    'design-white-label',
    'vorlagen.aktive-vorlage vorlagen.im-editor-oeffnen marke.eigenes-logo',
  ),
  ...einfach('editor', 'blatt.im-editor-oeffnen'),
  ...einfach('mosaik-motiv', 'motiv.motiv-verwenden quellen.wand-auf-beamer-oeffnen'),
  ...einfach(
    'bildschirme-abrufen',
    'im-eigenen-netz.adresse-der-box im-eigenen-netz.mosaik-wand im-eigenen-netz.beamer-slideshow wlan-hotspot.verbunden',
  ),
  ...einfach('sprache-texte', 'booth-texte.sprache booth-texte.startbildschirm booth-texte.danke'),
  ...einfach(
    'bezahlung-rechte',
    'einwilligung.hinweis-vor-der-sitzung gaeste-rechte.download-einzeln gaeste-rechte.gaeste-upload',
  ),
  ...einfach(
    'system-diagnose',
    'kiosk-konto.kiosk-pin kiosk-konto.vollbild-beim-start kiosk-konto.version dateien.event-exportieren',
  ),
]);
