/** What an operator can choose for the website, in the order in which the editor shows it. */

export const LAYOUTS = [
  {
    id: 'klassisch',
    name: 'Großes Titelbild',
    text: 'Ein Foto über die ganze Breite, darauf Titel und Datumsprüfung.',
  },
  {
    id: 'geteilt',
    name: 'Text und Bild',
    text: 'Links der Text, rechts ein hohes Foto. Ruhig und klar.',
  },
  {
    id: 'galerie',
    name: 'Bilder zuerst',
    text: 'Ein Bildraster als Aufmacher. Für alle mit vielen guten Fotos.',
  },
  {
    id: 'ruhig',
    name: 'Mittig und edel',
    text: 'Viel Luft, alles mittig, Pakete als Preisliste.',
  },
] as const;
/**
 * Read off the table, so a new layout needs just an entry there, and `as const` keeps the ids from
 * widening to `string`. The compiler then asks for an order in `REIHENFOLGE` too, since that
 * record must have a key for each layout. Renaming an id breaks the start templates that use it,
 * also at compile time.
 */
export type Layout = (typeof LAYOUTS)[number]['id'];

/**
 * The colours are for the editor's choice, `schrift` is the typeface of the titles. `eigen` takes what
 * the operator picked.
 */
export const STILE = [
  {
    id: 'konfetti',
    name: 'Konfetti',
    text: 'bunt, verspielt',
    schrift: 'archivo',
    farben: ['#FFF6E9', '#5B21C9', '#FFC42E'],
  },
  {
    id: 'samt',
    name: 'Samt',
    text: 'dunkelrot, Messing, edel',
    schrift: 'fraunces',
    farben: ['#2A0A12', '#D9B26A', '#F4EBDC'],
  },
  {
    id: 'studio',
    name: 'Studio',
    text: 'weiß, Kobaltblau, klar',
    schrift: 'grotesk',
    farben: ['#FFFFFF', '#1D3BD8', '#0E1116'],
  },
  {
    id: 'nacht',
    name: 'Nacht',
    text: 'schwarz mit Amber',
    schrift: 'anton',
    farben: ['#0B0B0D', '#F2B23E', '#F4F2EE'],
  },
  {
    id: 'schlicht',
    name: 'Schlicht',
    text: 'weiß, Anthrazit, ohne Schmuck',
    schrift: 'archivo',
    farben: ['#FFFFFF', '#1A1A1E', '#F4F4F2'],
  },
  { id: 'eigen', name: 'Eigene', text: 'deine Farben, hell oder dunkel', schrift: '', farben: [] },
] as const;
/**
 * The `schrift` of a style is a key of `SCHRIFTEN`, but no type checks this, so a slip there goes
 * unnoticed by the compiler. `eigen` is the exception with an empty typeface and no colours: code
 * that goes through all styles must cope with both, as its values are worked out from the
 * operator's picks instead.
 */
export type Stil = (typeof STILE)[number]['id'];

/** Typefaces of the titles. */
export const SCHRIFTEN = {
  archivo: {
    name: 'Archivo, serifenlos',
    familien: 'Archivo, system-ui, sans-serif',
    datei: 'archivo-latin-schlank',
    gewicht: 800,
    versal: false,
  },
  grotesk: {
    name: 'Space Grotesk, technisch',
    familien: '"Space Grotesk", Archivo, sans-serif',
    datei: 'grotesk-latin',
    gewicht: 700,
    versal: false,
  },
  fraunces: {
    name: 'Fraunces, mit Serifen',
    familien: 'Fraunces, Georgia, serif',
    datei: 'fraunces-latin-schlank',
    gewicht: 500,
    versal: false,
  },
  instrument: {
    name: 'Instrument Serif, fein',
    familien: '"Instrument Serif", Georgia, serif',
    datei: 'instrument-latin',
    gewicht: 400,
    versal: false,
  },
  anton: {
    name: 'Anton, Plakat',
    familien: 'Anton, Archivo, Impact, sans-serif',
    datei: 'anton-latin',
    gewicht: 400,
    versal: true,
  },
} as const;
/**
 * The keys are what a website's own style names, such as `fraunces`, not the display names.
 * `archivo` must stay, because `eigeneWerte` falls back on it when a typeface is unknown. `versal`
 * does more than set capitals there: it also turns the letter spacing from -0.02em to .01em, so
 * `anton` is set slightly wider than the others.
 */
export type Titelschrift = keyof typeof SCHRIFTEN;

/** Sections that every website has once; their content stands in fields of the record. */
export const ABSCHNITTE = [
  { id: 'ablauf', name: 'So läuft es' },
  { id: 'pakete', name: 'Pakete und Preise' },
  { id: 'galerie', name: 'Galerie' },
  { id: 'ueber', name: 'Über uns' },
  { id: 'fragen', name: 'Häufige Fragen' },
  { id: 'buchung', name: 'Anfrage und Buchung' },
  { id: 'kontakt', name: 'Kontakt' },
] as const;
/**
 * An order is typed as a list of these ids, which catches a misspelt one but not a missing one.
 * After adding a section here, put it into each list of `REIHENFOLGE` and each template's
 * `reihenfolge` by hand; `geordnet` drops what its order does not name.
 */
export type Festabschnitt = (typeof ABSCHNITTE)[number]['id'];

/** Sections that bring their own content and may come several times. */
export const NEU = [
  { typ: 'aufmacher', name: 'Bildbanner' },
  { typ: 'konfigurator', name: 'Preisrechner' },
  { typ: 'anlaesse', name: 'Anlässe' },
  { typ: 'stimmen', name: 'Kundenstimmen' },
  { typ: 'freitext', name: 'Freitext' },
] as const;
/**
 * These go by `typ`, not by `id`, because each added section carries an id of its own and so can
 * come twice. `KATALOG` mixes both kinds under `id`, so a type must not be spelt like a fixed
 * section. Its `satisfies` refuses unknown ids but does not notice when an entry is missing.
 */
export type Zusatztyp = (typeof NEU)[number]['typ'];

/** Everything that can stand on the page, as the editor offers it. */
export const KATALOG = [
  {
    id: 'aufmacher',
    name: 'Bildbanner',
    text: 'Großes Bild mit Überschrift und Knopf, mitten auf der Seite.',
  },
  { id: 'pakete', name: 'Pakete', text: 'Deine Pakete als Karten, mit Bildern und Preisen.' },
  {
    id: 'konfigurator',
    name: 'Preisrechner',
    text: 'Kunden stellen ihr Paket zusammen und sehen den Preis sofort.',
  },
  {
    id: 'anlaesse',
    name: 'Anlässe',
    text: 'Hochzeit, Firmenfeier, Geburtstag: wofür du die Box vermietest.',
  },
  { id: 'galerie', name: 'Galerie', text: 'Deine besten Fotos im Raster.' },
  { id: 'ablauf', name: 'Ablauf', text: 'Drei Schritte von der Anfrage bis zur Feier.' },
  {
    id: 'stimmen',
    name: 'Kundenstimmen',
    text: 'Echte Rückmeldungen deiner Kunden, mit deren Einverständnis.',
  },
  { id: 'fragen', name: 'Häufige Fragen', text: 'Antworten zum Aufklappen.' },
  { id: 'kontakt', name: 'Kontakt', text: 'Telefon, WhatsApp, E-Mail, Instagram.' },
  { id: 'freitext', name: 'Freitext', text: 'Überschrift, Text und auf Wunsch ein Bild.' },
  { id: 'ueber', name: 'Über uns', text: 'Wer du bist und was du machst.' },
  {
    id: 'buchung',
    name: 'Anfrage',
    text: 'Das Formular, das in den Aufträgen deiner Box landet.',
  },
] as const satisfies { id: Festabschnitt | Zusatztyp; name: string; text: string }[];

/** The order of the fixed sections that suits each layout. */
export const REIHENFOLGE: Readonly<Record<Layout, readonly Festabschnitt[]>> = {
  klassisch: ['ablauf', 'pakete', 'galerie', 'ueber', 'fragen', 'buchung', 'kontakt'],
  geteilt: ['pakete', 'ablauf', 'galerie', 'fragen', 'ueber', 'buchung', 'kontakt'],
  galerie: ['galerie', 'pakete', 'ablauf', 'ueber', 'fragen', 'buchung', 'kontakt'],
  ruhig: ['ueber', 'pakete', 'galerie', 'ablauf', 'fragen', 'buchung', 'kontakt'],
};
