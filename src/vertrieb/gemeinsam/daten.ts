/**
 * What the public pages say about modules, prices, occasions and counts, and how they reckon with it.
 * No page has a figure of its own. All money is in euros without tax, by the month unless said otherwise.
 */
import { kontrast } from '../../gemeinsam/farbe.ts';

/** One box, with its basic module. */
export const BASIS_PREIS = 39;
/** Who pays by the year pays for so many months. */
export const JAHR_FAKTOR = 10;
/**
 * Lower bound in `planRechnen`, and also what it falls back to when no number of boxes is given.
 */
export const BOXEN_MIN = 1;
export const BOXEN_MAX = 12;
/** For each kilometre driven, there and back. */
const KM_SATZ = 0.4;

/**
 * One module, built from a row of `TABELLE`. `id` and `slug` hold the same text: a plan picks its
 * modules by `id`, while `modulNach` looks them up by `slug`.
 */
export interface Modul {
  id: string;
  slug: string;
  name: string;
  kurz: string;
  claim: string;
  preis: number;
  icon: string;
  /** Where it runs, or how it is charged. */
  marke: string;
  /**
   * Present on the first module alone and left out, not false, on the others. `ZUSATZMODULE` drops
   * whatever carries it.
   */
  basis?: true;
  /**
   * Slugs of the neighbours in the table, null at either end: `foto-wall` has `fotobox` here and
   * `foto-finder` in `nachher`.
   */
  vorher: string | null;
  nachher: string | null;
}

/**
 * The order counts, because `MODULE` takes a row apart by position. All cells but the price are
 * strings, so two swapped texts would still compile.
 */
type Zeile = [
  slug: string,
  name: string,
  kurz: string,
  preis: number,
  icon: string,
  marke: string,
  claim: string,
];

/**
 * The first row has to stay the basic module: `MODULE` marks position 0 as `basis`, whatever its
 * slug. A row put before it would become the basic one, and `fotobox` would turn into an add-on.
 */
const TABELLE: Zeile[] = [
  [
    'fotobox',
    'Komplette Fotobox',
    'Booth, Sofortdruck und Cockpit',
    BASIS_PREIS,
    'foto',
    'PRO MONAT · JE BOX-LIZENZ',
    'Auslösen, drucken, mitnehmen. Die Box läuft den ganzen Abend allein.',
  ],
  [
    'foto-wall',
    'Live-Foto-Wall',
    'Fotos live auf Beamer & TV',
    19,
    'wand',
    'BEAMER · TV',
    'Jedes Foto steht Sekunden später auf der großen Wand.',
  ],
  [
    'foto-finder',
    'Selfie-Foto-Finder',
    'Eigene Fotos per Gesicht finden',
    15,
    'gesicht',
    'HANDY',
    'Ein Selfie, und der Gast sieht alle Bilder, auf denen er ist.',
  ],
  [
    'galerie',
    'Event-Galerie & QR',
    'Teilen & Herunterladen',
    12,
    'qr',
    'WEB',
    'Ein Code am Bildschirm, und das Foto ist auf dem Handy.',
  ],
  [
    'gaestebuch',
    'Digitales Gästebuch',
    'Grüße als Live-Zettelwand',
    12,
    'gaestebuch',
    'BOOTH · WAND',
    'Gäste schreiben ein paar Worte, und der Gruß hängt als Zettel an der Wand.',
  ],
  [
    'web-kamera',
    'Web-Sofortbild-Kamera',
    'Browser-Fotobox ohne Hardware',
    15,
    'wolke',
    'BROWSER',
    'Eine Fotobox, die nur eine Adresse braucht. Läuft auf jedem Handy.',
  ],
  [
    'einwegkamera',
    'Einwegkamera-Modus',
    'Handy-Film mit begrenzten Aufnahmen',
    15,
    'foto',
    'HANDY · QR',
    '24 Aufnahmen, keine Vorschau. Entwickelt wird am Morgen danach.',
  ],
  [
    'event-seiten',
    'Event-Seiten',
    'Gebrandete Microsites',
    19,
    'galerie',
    'WEB',
    'Jede Feier bekommt ihre eigene kleine Seite, mit Code für die Gäste.',
  ],
  [
    'slideshow',
    'Beamer-Slideshow',
    'Vollbild-Diashow',
    12,
    'slideshow',
    'BEAMER',
    'Die Bilder des Abends laufen groß und von selbst.',
  ],
  [
    'effekt-studio',
    'Effekt-Studio',
    'Kunststile & KI-Hintergrund',
    15,
    'effekt',
    'BOOTH',
    'Aus dem Foto wird ein Gemälde, ein Comic oder ein anderer Ort.',
  ],
  [
    'audio-gaestebuch',
    'Audio-Gästebuch',
    'Grüße als Video mit Stimme',
    12,
    'chat',
    'BOOTH',
    'Eine Nachricht mit Bild und Stimme, die man Jahre später noch ansieht.',
  ],
  [
    'slow-motion',
    'Slow-Motion Booth',
    'Red-Carpet-Zeitlupe',
    15,
    'video',
    'BOOTH',
    'Konfetti, Sprung, fliegende Haare: in Zeitlupe wird ein Clip daraus.',
  ],
  [
    'vermietung',
    'Vermietung & Buchung',
    'Buchungsseite, Kalender, Pakete',
    25,
    'kalender',
    'WEB · BÜRO',
    'Von der Anfrage bis zur Galerie liegt jede Buchung an einem Ort.',
  ],
  [
    '360-booth',
    '360°-Booth',
    'Rundum-Clip',
    19,
    'boomerang',
    'HARDWARE',
    'Die Gäste stehen in der Mitte, die Kamera fährt um sie herum.',
  ],
];

/** In the order in which they are shown; each knows its neighbours. */
export const MODULE: readonly Modul[] = TABELLE.map(
  ([slug, name, kurz, preis, icon, marke, claim], n) => ({
    id: slug,
    slug,
    name,
    kurz,
    claim,
    preis,
    icon,
    marke,
    ...(n === 0 && { basis: true }),
    vorher: TABELLE[n - 1]?.[0] ?? null,
    nachher: TABELLE[n + 1]?.[0] ?? null,
  }),
);

/** What can be added to a plan; charged once for an account, whatever the number of boxes. */
export const ZUSATZMODULE: readonly Modul[] = MODULE.filter(({ basis }) => !basis);

export interface Anlass {
  slug: string;
  name: string;
  farbe: string;
  grund: string;
}

export const ANLAESSE: readonly Anlass[] = [
  { slug: 'hochzeit', name: 'Hochzeit', farbe: '#8e2b26', grund: '#f3ece0' },
  { slug: 'firmenevent', name: 'Firmenevent', farbe: '#E8E5E0', grund: '#101014' },
  { slug: 'geburtstag', name: 'Geburtstag', farbe: '#F2B23E', grund: '#0b0b0d' },
  { slug: 'abiball', name: 'Abiball', farbe: '#5FBF7A', grund: '#0f1a16' },
  { slug: 'weihnachtsfeier', name: 'Weihnachtsfeier', farbe: '#cfe3f2', grund: '#1b2229' },
  { slug: 'silvester', name: 'Silvester', farbe: '#F2B23E', grund: '#101a24' },
];

/**
 * Order matters for the last entry: the help article on this sets it after "und" and joins the
 * others with commas.
 */
export const AUFNAHMEARTEN = ['Foto', 'Streifen', 'Boomerang', 'GIF', 'Video'];
export const AUSGABEWEGE = 'Druck|QR|WhatsApp|Mail|SMS|System-Teilen|Galerie|Gäste-Upload'.split(
  '|',
);

/** The counts that pages name. */
export const GERUEST = {
  module: MODULE.length,
  aufnahmearten: AUFNAHMEARTEN.length,
  ausgabewege: AUSGABEWEGE.length,
  druckvorlagen: 82,
  bibliothek: 240,
  bibliothekHochzeit: 64,
  bibliothekSaison: 45,
  bibliothekFirmen: 26,
  animationen: 139,
  eventSets: 10,
  hilfeArtikel: 24,
  hilfeKategorien: 6,
  bildschirmVorlagen: 90,
} as const;

/**
 * Both limits get the same value, so the number of decimals is fixed and the rest is rounded for
 * display only: `eur(39)` shows 39 euros, `eur(3.25, 2)` shows 3,25.
 */
export function eur(n: number, stellen = 0): string {
  return n.toLocaleString('de-DE', {
    style: 'currency',
    currency: 'EUR',
    minimumFractionDigits: stellen,
    maximumFractionDigits: stellen,
  });
}

export interface Planstand {
  boxen?: number;
  /**
   * Keyed by module `id`. Keys that match no add-on have no effect, and neither does `fotobox`,
   * which is paid through `boxen`.
   */
  module?: Readonly<Record<string, boolean>>;
  jaehrlich?: boolean;
  events?: number;
}

const summe = (module: readonly Modul[]) => module.reduce((bisher, { preis }) => bisher + preis, 0);

/**
 * Two boxes with `galerie`, paid by the year: basis 2 × 39 = 78, module 12, monat 90, summe 90 ×
 * 10 = 900, ersparnis 90 × 2 = 180. With the default of 6 events, each one carries 15. The saving
 * is worked out for a monthly plan too.
 */
export function planRechnen(zustand: Planstand) {
  // A missing count, 0 or NaN becomes 1 before the limits apply; 20 comes out as 12. Fractions are
  // not rounded.
  const boxen = Math.min(BOXEN_MAX, Math.max(BOXEN_MIN, zustand.boxen || BOXEN_MIN));
  const gewaehlt = ZUSATZMODULE.filter(({ id }) => zustand.module?.[id]);
  const basis = boxen * BASIS_PREIS;
  const module = summe(gewaehlt);
  const monat = basis + module;
  // 0 counts as not given and becomes 6, so the division below falls back to the whole month only
  // for a negative number.
  const events = zustand.events || 6;
  return {
    boxen,
    gewaehlt,
    basis,
    module,
    monat,
    summe: zustand.jaehrlich ? monat * JAHR_FAKTOR : monat,
    ersparnis: monat * (12 - JAHR_FAKTOR),
    jeEvent: events > 0 ? monat / events : monat,
    events,
  };
}

/**
 * Takes the first match, so slugs must be unique in the table; an unknown one gives null.
 */
export const modulNach = (slug: string): Modul | null =>
  MODULE.find((modul) => modul.slug === slug) ?? null;

export const anlassNach = (slug: string): Anlass | null =>
  ANLAESSE.find((anlass) => anlass.slug === slug) ?? null;

/**
 * Prices of the add-ons alone, without any box: 0, then 12 + 19 = 31, then 205 for all of them.
 * The middle package finds its modules by literal ids, so a renamed slug has to be changed here as
 * well.
 */
export const paketPreise = () => [
  { name: 'Nur Basis', preis: 0 },
  {
    name: 'Galerie + Wall',
    preis: summe(ZUSATZMODULE.filter(({ id }) => id === 'galerie' || id === 'foto-wall')),
  },
  { name: 'Volles Set', preis: summe(ZUSATZMODULE) },
];

export interface Verdienst {
  mietpreis: number;
  zusatzverkauf: number;
  drucke: number;
  materialkosten: number;
  /**
   * One way; the calculation doubles it.
   */
  km: number;
  stunden: number;
  stundensatz: number;
  boxen: number;
  /**
   * Monthly price of the add-ons, counted once and not per box.
   */
  paketPreis: number;
  events: number;
}

/** What an event leaves over, and what remains of it after a month's licence. */
export function verdienstRechnen(e: Verdienst) {
  const material = e.drucke * e.materialkosten;
  // 25 km away means 50 km driven, which is 20 euros.
  const fahrt = e.km * 2 * KM_SATZ;
  const betreuung = e.stunden * e.stundensatz;
  const kostenEvent = material + fahrt + betreuung;
  const erloesEvent = e.mietpreis + e.zusatzverkauf;
  // May be negative. Income of 450 against costs of 90 leaves 360, a `marge` of 80 percent.
  const db = erloesEvent - kostenEvent;
  // Falls due once a month however many events there are, so it is kept out of `db` and taken off
  // only after `db` is multiplied by `events`.
  const lizenz = e.boxen * BASIS_PREIS + e.paketPreis;
  const dbMonat = db * e.events;
  // The guards cover what cannot be divided: no income gives a margin of 0, no events leave the
  // whole licence as `anteil`, and a `db` of 0 or less gives null for `zweiteBox`. With a `db` of
  // 10, the second box needs 39 / 10, rounded up to 4 events.
  return {
    erloesEvent,
    material,
    fahrt,
    betreuung,
    kostenEvent,
    db,
    marge: erloesEvent > 0 ? Math.round((db / erloesEvent) * 100) : 0,
    dbMonat,
    lizenz,
    monat: dbMonat - lizenz,
    anteil: e.events > 0 ? lizenz / e.events : lizenz,
    /** Events in a month after which one more box has earned its own price. */
    zweiteBox: db > 0 ? Math.max(1, Math.ceil(BASIS_PREIS / db)) : null,
  };
}

/** A colour where it can be read on its ground, else the other one. */
export const lesbar = (farbe: string, grund: string, ersatz = '#14141a'): string =>
  kontrast(farbe, grund) >= 4.5 ? farbe : ersatz;
