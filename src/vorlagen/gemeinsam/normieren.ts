import {
  alsSatz,
  anzahl,
  beschriftung,
  bild,
  einsVon,
  farbe,
  form,
  immerSatz,
  istSatz,
  jaNein,
  kuerzen,
  liste,
  oderNull,
  satz,
  sonst,
  zahlwert,
} from '../../gemeinsam/pruefen.ts';
import { istFormat } from './formate.ts';
import { eigeneSchriftVon, istDruckSchrift } from './schriften.ts';
import {
  type Bild,
  EBENE,
  type FormElement,
  type FreiesElement,
  type GastElement,
  type Layout,
  type Logoplatz,
  QR_ARTEN,
  type QrElement,
  type TextElement,
  type Textzeile,
  type Vorlage,
  ZEILEN,
  type Zelle,
} from './vorlage.ts';

// Rebuilds a template field by field, so that whatever comes in, only known fields with sound
// values are stored. The order of the fields matters: stored templates are compared as text.

/** A number within its limits. */
const zahl = (von: number, bis: number, ersatz: number) => sonst(zahlwert(von, bis), ersatz);
const ebene = (ersatz: number) => zahl(0, 99, ersatz);
const drehung = zahl(-180, 180, 0);
const schalter = sonst(jaNein, false);
const farbeOderKeine = sonst<string | null>(farbe, null);

/** A typeface of the program or, while it exists, of the operator. */
const schrift = (ersatz: string, eigene: readonly string[]) => (wert: unknown) => {
  const name = eigeneSchriftVon(wert);
  const bekannt = name === null ? istDruckSchrift(wert) : eigene.includes(name);
  return bekannt ? (wert as string) : ersatz;
};

// `platz` is the place of an element in its list, which gives it a layer when it has none.

const zelle = (platz: number) =>
  immerSatz<Zelle>({
    x: zahl(0, 1, 0.05),
    y: zahl(0, 1, 0.05),
    w: zahl(0.05, 1, 0.9),
    h: zahl(0.05, 1, 0.25),
    z: ebene(EBENE.zelle(platz)),
    r: drehung,
    rahmen: farbeOderKeine,
    rahmenB: zahl(0, 40, 0),
    schatten: schalter,
  });

const textzeile = (zeile: (typeof ZEILEN)[number], eigene: readonly string[]) =>
  satz<Textzeile>({
    x: zahl(0, 1, 0.5),
    y: zahl(0, 1, 0.9),
    size: zahl(10, 200, 40),
    z: ebene(EBENE.text(zeile)),
    r: drehung,
    font: schrift(zeile === 'title' ? 'serif' : 'sans', eigene),
    color: farbeOderKeine,
    bold: schalter,
  });

const bildDaten = bild(3_000_000);
const bildElement = (src: string, platz: number) =>
  immerSatz<Bild>({
    src: () => src,
    x: zahl(0, 1, 0.1),
    y: zahl(0, 1, 0.1),
    w: zahl(0.02, 1, 0.25),
    h: zahl(0.02, 1, 0.25),
    z: ebene(EBENE.bild(platz)),
    r: drehung,
  });

const logoplatz = satz<Logoplatz>({
  x: zahl(0, 1, 0.7),
  y: zahl(0, 1, 0.9),
  w: zahl(0.02, 1, 0.25),
  h: zahl(0.02, 1, 0.08),
  r: drehung,
});

const qrElement = satz<QrElement>({
  x: zahl(0, 1, 0.75),
  y: zahl(0, 1, 0.05),
  s: zahl(0.05, 0.6, 0.18),
  z: ebene(EBENE.qr()),
  dark: sonst(farbe, '#141210'),
  light: sonst(oderNull(farbe), '#f6f1e7'),
  url: beschriftung(600),
  kind: sonst(einsVon(...QR_ARTEN), 'gallery'),
  fields: (wert) => {
    const felder = Object.entries(alsSatz(wert)).slice(0, 6);
    return Object.fromEntries(felder.map(([f, w]) => [kuerzen(f, 20), beschriftung(160)(w)]));
  },
});

const kasten = (platz: number) => ({
  x: zahl(0, 1, 0.1),
  y: zahl(0, 1, 0.1),
  w: zahl(0.01, 1, 0.3),
  h: zahl(0.005, 1, 0.1),
  z: ebene(EBENE.frei(platz)),
  r: drehung,
});

const FREIE = {
  text: (platz: number, eigene: readonly string[]) =>
    immerSatz<TextElement>({
      ...kasten(platz),
      art: () => 'text',
      inhalt: beschriftung(160),
      size: zahl(8, 220, 36),
      font: schrift('sans', eigene),
      color: farbeOderKeine,
      bold: schalter,
      align: sonst(einsVon('center', 'left', 'right'), 'center'),
    }),
  form: (platz: number) =>
    immerSatz<FormElement>({
      ...kasten(platz),
      art: () => 'form',
      figur: sonst(einsVon('rechteck', 'ellipse', 'linie'), 'rechteck'),
      fill: sonst(oderNull(farbe), '#12100d'),
      stroke: farbeOderKeine,
      strichB: zahl(0, 60, 4),
      radius: zahl(0, 300, 0),
      schatten: schalter,
    }),
  gast: (platz: number, eigene: readonly string[]) =>
    immerSatz<GastElement>({
      ...kasten(platz),
      art: () => 'gast',
      was: sonst(einsVon('antwort', 'unterschrift'), 'antwort'),
      size: zahl(8, 220, 30),
      font: schrift('sans', eigene),
      color: farbeOderKeine,
    }),
};
const freieArt = einsVon('text', 'form', 'gast');

/**
 * The free layout with sound values only, or null when there is none to draw: a layout needs a
 * photo cell. `eigene` names the operator's fonts; a layout may use no other.
 */
export function sanitizeLayout(wert: unknown, eigene: readonly string[] = []): Layout | null {
  if (!istSatz(wert) || !Array.isArray(wert.cells) || wert.cells.length === 0) return null;
  const texte = alsSatz(wert.texts);
  const bilder = liste(6, (roh) => {
    const src = bildDaten(alsSatz(roh).src);
    return src === undefined ? undefined : { roh, src };
  })(wert.images);
  const freie = liste(16, (roh, platz): FreiesElement | undefined => {
    const art = freieArt(alsSatz(roh).art);
    return art && FREIE[art](platz, eigene)(roh);
  })(wert.extras);
  const logo = logoplatz(wert.logo);
  return {
    cells: wert.cells.slice(0, 12).map((roh: unknown, platz) => {
      if (roh === null) throw new Error(`Photo cell ${platz + 1} is null`);
      return zelle(platz)(roh);
    }),
    texts: Object.fromEntries(
      ZEILEN.flatMap((zeile) => {
        const da = textzeile(zeile, eigene)(texte[zeile]);
        return da ? [[zeile, da]] : [];
      }),
    ),
    images: (bilder ?? []).map(({ roh, src }, platz) => bildElement(src, platz)(roh)),
    qr: qrElement(wert.qr) ?? null,
    extras: freie ?? [],
    ...(logo && { logo }),
  };
}

/**
 * What to do about operator fonts that a template asks for and the box does not have, since another
 * typeface takes their place; the empty text when none is missing.
 */
export function schriftenFehlen(wert: unknown, eigene: readonly string[]): string {
  const { texts, extras } = alsSatz(alsSatz(wert).layout);
  const felder = [...Object.values(alsSatz(texts)), ...(Array.isArray(extras) ? extras : [])];
  const namen = new Set(felder.map((feld) => eigeneSchriftVon(alsSatz(feld).font)));
  const fehlende = [...namen].flatMap((name) =>
    name === null || eigene.includes(name) ? [] : [`„${kuerzen(name, 40)}"`],
  );
  if (fehlende.length === 0) return '';
  const fehlt = fehlende.length === 1 ? 'fehlt die Schrift' : 'fehlen die Schriften';
  return `Auf dieser Box ${fehlt} ${fehlende.join(', ')}. Erst hochladen, dann die Vorlage noch einmal.`;
}

const bildAdresse = bild(6_000_000);
const mitgeliefert = form(/^\/vorlagen\/[A-Za-z0-9._-]+$/);

/** A picture that comes with the template or with the program; never one from another host. */
export const bildQuelle = (wert: unknown): string | null =>
  bildAdresse(wert) ?? mitgeliefert(wert) ?? null;

const neueId = (): string =>
  `tpl_${Math.floor(Math.random() * 2 ** 32)
    .toString(16)
    .padStart(8, '0')}`;

/** The template as it is stored, or null when it lacks a name or is no known kind. */
export function vorlageNormieren(wert: unknown, eigene: readonly string[] = []): Vorlage | null {
  const roh = alsSatz(wert);
  const name = beschriftung(60)(roh.name);
  const kind = einsVon('strip', 'single')(roh.kind);
  if (!name || !kind) return null;
  return {
    id: beschriftung(Number.POSITIVE_INFINITY)(roh.id) || neueId(),
    name,
    kind,
    bg: sonst(farbe, '#f6f1e7')(roh.bg),
    fg: sonst(farbe, '#12100d')(roh.fg),
    accent: sonst(farbe, '#6b6355')(roh.accent),
    title: beschriftung(40, 'Velmaris')(roh.title),
    line1: beschriftung(80)(roh.line1),
    line2: beschriftung(80)(roh.line2),
    overlay: bildQuelle(roh.overlay),
    bgImage: bildQuelle(roh.bgImage),
    ...(kind === 'strip' && { shots: anzahl(2, 4, 3)(roh.shots) }),
    ...(istFormat(roh.format) && { format: roh.format }),
    fullBleed: roh.fullBleed === true,
    rounded: roh.rounded === true,
    layout: sanitizeLayout(roh.layout, eigene),
  };
}
