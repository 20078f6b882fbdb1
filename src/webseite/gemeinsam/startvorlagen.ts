/** Three finished beginnings for a website: look, order and first texts. They invent nothing. */
import { inhaltGleich } from '../../gemeinsam/vergleich.ts';
import type { Paketkarte } from './buendel.ts';
import { euro } from './preis.ts';
import type { Festabschnitt, Layout, Stil } from './tabellen.ts';
import { vollstaendig, vorgabe } from './vorgabe.ts';
import type { Webseite } from './webseite.ts';

export interface Kontext {
  betrieb: { name: string; ort: string };
  pakete: readonly Pick<Paketkarte, 'preisCent'>[];
}

/** What the texts say of a business; what is not known drops out. */
interface Stuecke {
  name: string;
  ort: string;
  /** " in Bremen und Umgebung" */
  wo: string;
  /** " Pakete ab 299 €." */
  preis: string;
}

/**
 * No template writes `ueberText`. As `anwenden` walks over the keys that a template returns, it
 * never touches that field.
 */
type Texte = Omit<Webseite['texte'], 'ueberText'>;

/**
 * `texte` is a function because the wording depends on the business. `eigen` is set where the
 * template brings its own colours; without it the record keeps those it has.
 */
interface Vorlage {
  id: string;
  name: string;
  kurz: string;
  layout: Layout;
  stil: Stil;
  eigen?: Webseite['eigen'];
  reihenfolge: readonly Festabschnitt[];
  texte(stuecke: Stuecke): Texte;
}

const VORLAGEN: readonly Vorlage[] = [
  {
    id: 'schlicht',
    name: 'Schlicht',
    kurz: 'Weiß und Anthrazit, alles mittig, viel Luft. Pakete gleich als Erstes.',
    layout: 'ruhig',
    stil: 'schlicht',
    reihenfolge: ['pakete', 'ablauf', 'buchung', 'galerie', 'fragen', 'ueber', 'kontakt'],
    texte: ({ name, ort, preis }) => ({
      titel: ort ? `Fotobox mieten in *${ort}*` : 'Fotobox *mieten*',
      unter: `${name && `${name}: `}Datum prüfen, Paket wählen, unverbindlich anfragen.${preis}`,
      knopf: 'Termin anfragen',
      ueberTitel: name ? `Über *${name}*` : 'Über uns',
      buchungTitel: 'Termin anfragen',
      buchungText: 'Datum, Paket und Kontakt. Mehr braucht es nicht.',
    }),
  },
  {
    id: 'klassisch',
    name: 'Klassisch',
    kurz: 'Creme und Salbei, Schrift mit Serifen, großes Titelbild.',
    layout: 'klassisch',
    stil: 'eigen',
    eigen: { grund: '#F6F1EA', akzent: '#2F5D50', schrift: 'fraunces' },
    reihenfolge: ['ablauf', 'pakete', 'galerie', 'ueber', 'fragen', 'buchung', 'kontakt'],
    texte: ({ name, preis, wo }) => ({
      titel: 'Erinnerungen, die *bleiben*',
      unter: `Die Fotobox${name && ` von ${name}`} für Ihre Feier${wo}.${preis}`,
      knopf: 'Verfügbarkeit anfragen',
      ueberTitel: name ? `Über *${name}*` : 'Über uns',
      buchungTitel: 'Ihr Wunschtermin',
      buchungText: 'Datum und Paket wählen, dann unverbindlich anfragen.',
    }),
  },
  {
    id: 'kreativ',
    name: 'Kreativ',
    kurz: 'Weiß und Kobaltblau, Text neben einer kräftigen Farbfläche.',
    layout: 'geteilt',
    stil: 'studio',
    reihenfolge: ['galerie', 'pakete', 'ablauf', 'buchung', 'ueber', 'fragen', 'kontakt'],
    texte: ({ name, preis, wo }) => ({
      titel: 'Die Fotobox für Ihre *Party*',
      unter: `${name ? `${name} bringt` : 'Wir bringen'} die Fotobox zu Ihrer Feier${wo}.${preis}`,
      knopf: 'Datum prüfen',
      ueberTitel: name ? `Hallo, wir sind *${name}*` : 'Wer dahintersteckt',
      buchungTitel: 'Ihr Termin',
      buchungText: 'Sie bekommen sofort einen Link, auf dem Sie den Stand sehen.',
    }),
  },
];

/**
 * Everything about the templates but the function, so plain data is left.
 */
export const liste = VORLAGEN.map(({ texte: _, ...vorlage }) => vorlage);

const finde = (id: string) => VORLAGEN.find((vorlage) => vorlage.id === id);

function stuecke({ betrieb: { name, ort }, pakete }: Kontext): Stuecke {
  // A price of 0 means none. From 44,950, 29,900 and 0 the text becomes " Pakete ab 299 €."; the
  // check for an empty list below matters since `Math.min()` of nothing is `Infinity`.
  const preise = pakete.map(({ preisCent }) => preisCent).filter((cent) => cent > 0);
  return {
    name,
    ort,
    wo: ort && ` in ${ort} und Umgebung`,
    preis: preise.length > 0 ? ` Pakete ab ${euro(Math.min(...preise))}.` : '',
  };
}

/** Nobody has written anything yet. Look and contact don't count: the editor fills these in itself. */
export function istLeer(webseite: unknown): boolean {
  const { abschnitte, ablauf, bilder, fragen, texte } = vollstaendig(webseite);
  const { buchungText, titel, ueberText, unter } = texte;
  // Button text and the two section titles don't count here. A section with a `typ` is one that
  // the operator added, so a single one is enough to make the record not empty.
  return (
    [titel, unter, ueberText, buchungText, bilder.logo, bilder.titel, bilder.ueber].every(
      (wert) => !wert,
    ) &&
    bilder.galerie.length + fragen.length === 0 &&
    abschnitte.every(({ typ }) => !typ) &&
    inhaltGleich(ablauf, vorgabe().ablauf)
  );
}

/** The fixed sections in a new order; what the operator added stays behind the one it followed. */
function geordnet(
  abschnitte: Webseite['abschnitte'],
  reihenfolge: readonly Festabschnitt[],
): Webseite['abschnitte'] {
  // Each fixed section opens a group under its id, and added ones join the group that is open.
  // From gallery, banner, questions come the groups `galerie` with gallery and banner, and
  // `fragen` with one entry.
  const gruppen = new Map<string, Webseite['abschnitte']>();
  let gruppe = '';
  for (const abschnitt of abschnitte) {
    if (!abschnitt.typ) gruppe = abschnitt.id;
    gruppen.set(gruppe, [...(gruppen.get(gruppe) ?? []), abschnitt]);
  }
  // Added sections from before the first fixed one lie under the empty key and stay in front. An
  // order has to name every fixed section: one that it leaves out would vanish from the page,
  // together with the added ones behind it.
  return ['', ...reihenfolge].flatMap((id) => gruppen.get(id) ?? []);
}

/** A new record with the template's look, order and texts. What the operator wrote himself stays. */
export function anwenden(webseite: unknown, id: string, kontext: Kontext): Webseite {
  const w = vollstaendig(webseite);
  const vorlage = finde(id);
  // An unknown id changes no look, order or text.
  if (!vorlage) return w;
  const texte = vorlage.texte(stuecke(kontext));
  // Everything that the defaults or a template would write for this same business counts as not
  // the operator's. A text made for another name or lowest price no longer matches, and so stays
  // like one of his own.
  const fremde = [vorgabe().texte, ...VORLAGEN.map((v) => v.texte(stuecke(kontext)))];
  for (const name of Object.keys(texte) as (keyof Texte)[]) {
    const bisher = w.texte[name];
    // Compared field by field: "Termin anfragen" on the button gives way to "Datum prüfen", while
    // "Mein Titel" matches no template and stays.
    if (!bisher || fremde.some((t) => t[name] === bisher)) w.texte[name] = texte[name];
  }
  return vollstaendig({
    ...w,
    layout: vorlage.layout,
    stil: vorlage.stil,
    eigen: vorlage.eigen ?? w.eigen,
    abschnitte: geordnet(w.abschnitte, vorlage.reihenfolge),
  });
}

/** The template that a record looks like; empty for none. */
export function erkennen(webseite: unknown): string {
  const w = vollstaendig(webseite);
  // Own colours are compared just where the template sets some; otherwise layout and style decide.
  // The first match wins, so two templates must not share both.
  const vorlage = VORLAGEN.find(
    ({ eigen, layout, stil }) =>
      layout === w.layout && stil === w.stil && (!eigen || inhaltGleich(eigen, w.eigen)),
  );
  return vorlage?.id ?? '';
}
