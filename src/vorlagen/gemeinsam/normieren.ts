import { istFormat } from './formate.ts';
import { eigeneSchriftVon, istDruckSchrift } from './schriften.ts';
import {
  EBENE,
  type FormElement,
  type FreiesElement,
  type GastElement,
  type Layout,
  QR_ARTEN,
  type TextElement,
  type Vorlage,
  ZEILEN,
} from './vorlage.ts';

// Rebuilds a template field by field, so that whatever comes in, only known fields with sound
// values are stored. The order of the fields matters: stored templates are compared as text.

/** What a rule may ask besides the value itself. */
interface Umstand {
  /** Position of the entry in its list. */
  platz: number;
  /** Names of the operator's fonts that exist right now. */
  eigene: readonly string[];
}
type Regel<T> = (wert: unknown, umstand: Umstand) => T;
type Regeln<T> = { [K in keyof T]-?: Regel<T[K]> };
type Satz = Record<string, unknown>;

const istSatz = (wert: unknown): wert is Satz => typeof wert === 'object' && wert !== null;

const istFarbe = (wert: unknown): wert is string =>
  typeof wert === 'string' && /^#[0-9a-f]{6}$/i.test(wert);

/** At most `laenge` characters, never ending in half an emoji. */
const gekuerzt = (wert: unknown, laenge: number): string =>
  String(wert ?? '')
    .slice(0, laenge)
    .replace(/[\ud800-\udbff]$/, '');

const zahl =
  (min: number, max: number, sonst: number | ((platz: number) => number)): Regel<number> =>
  (wert, { platz }) => {
    const gelesen = Number(wert);
    if (Number.isFinite(gelesen)) return Math.min(max, Math.max(min, gelesen));
    return typeof sonst === 'number' ? sonst : sonst(platz);
  };

const ebene = (sonst: number | ((platz: number) => number)) => zahl(0, 99, sonst);
const drehung = zahl(-180, 180, 0);
const schalter: Regel<boolean> = (wert) => wert === true;
const text =
  (laenge: number): Regel<string> =>
  (wert) =>
    gekuerzt(wert, laenge);

function farbe(sonst: string): Regel<string>;
function farbe(sonst: null): Regel<string | null>;
function farbe(sonst: string | null): Regel<string | null> {
  return (wert) => (istFarbe(wert) ? wert : sonst);
}
/** A colour that may be switched off, but only by saying so. */
const farbeOderKeine =
  (sonst: string): Regel<string | null> =>
  (wert) =>
    wert === null || istFarbe(wert) ? wert : sonst;

const eines =
  <T extends string>(erlaubt: readonly T[], sonst: T): Regel<T> =>
  (wert) =>
    erlaubt.find((e) => e === wert) ?? sonst;

const schrift =
  (sonst: string): Regel<string> =>
  (wert, { eigene }) => {
    const name = eigeneSchriftVon(wert);
    const bekannt = name === null ? istDruckSchrift(wert) : eigene.includes(name);
    return bekannt ? (wert as string) : sonst;
  };

/** The entry rebuilt by its rules, in the order of the rules. */
function gebaut<T>(regeln: Regeln<T>, wert: Satz, umstand: Umstand): T {
  const paare = Object.entries<Regel<unknown>>(regeln).map(([feld, regel]) => [
    feld,
    regel(wert[feld], umstand),
  ]);
  return Object.fromEntries(paare) as T;
}

type Voll<T> = { [K in keyof T]-?: T[K] };

const ZELLE: Regeln<Voll<Layout['cells'][number]>> = {
  x: zahl(0, 1, 0.05),
  y: zahl(0, 1, 0.05),
  w: zahl(0.05, 1, 0.9),
  h: zahl(0.05, 1, 0.25),
  z: ebene(EBENE.zelle),
  r: drehung,
  rahmen: farbe(null),
  rahmenB: zahl(0, 40, 0),
  schatten: schalter,
};

const textzeile = (
  z: number,
  font: string,
): Regeln<Voll<NonNullable<Layout['texts']['title']>>> => ({
  x: zahl(0, 1, 0.5),
  y: zahl(0, 1, 0.9),
  size: zahl(10, 200, 40),
  z: ebene(z),
  r: drehung,
  font: schrift(font),
  color: farbe(null),
  bold: schalter,
});

const BILD: Regeln<Voll<Layout['images'][number]>> = {
  src: (wert) => wert as string,
  x: zahl(0, 1, 0.1),
  y: zahl(0, 1, 0.1),
  w: zahl(0.02, 1, 0.25),
  h: zahl(0.02, 1, 0.25),
  z: ebene(EBENE.bild),
  r: drehung,
};

const QR: Regeln<Voll<NonNullable<Layout['qr']>>> = {
  x: zahl(0, 1, 0.75),
  y: zahl(0, 1, 0.05),
  s: zahl(0.05, 0.6, 0.18),
  z: ebene(EBENE.qr()),
  dark: farbe('#141210'),
  light: farbeOderKeine('#f6f1e7'),
  url: text(600),
  kind: eines(QR_ARTEN, 'gallery'),
  fields: (wert) =>
    Object.fromEntries(
      Object.entries(istSatz(wert) ? wert : {})
        .slice(0, 6)
        .map(([feld, inhalt]) => [gekuerzt(feld, 20), gekuerzt(inhalt, 160)]),
    ),
};

const FREI = {
  x: zahl(0, 1, 0.1),
  y: zahl(0, 1, 0.1),
  w: zahl(0.01, 1, 0.3),
  h: zahl(0.005, 1, 0.1),
  z: ebene(EBENE.frei),
  r: drehung,
};

const FREIE: {
  text: Regeln<Voll<TextElement>>;
  form: Regeln<Voll<FormElement>>;
  gast: Regeln<Voll<GastElement>>;
} = {
  text: {
    ...FREI,
    art: () => 'text',
    inhalt: text(160),
    size: zahl(8, 220, 36),
    font: schrift('sans'),
    color: farbe(null),
    bold: schalter,
    align: eines(['center', 'left', 'right'], 'center'),
  },
  form: {
    ...FREI,
    art: () => 'form',
    figur: eines(['rechteck', 'ellipse', 'linie'], 'rechteck'),
    fill: farbeOderKeine('#12100d'),
    stroke: farbe(null),
    strichB: zahl(0, 60, 4),
    radius: zahl(0, 300, 0),
    schatten: schalter,
  },
  gast: {
    ...FREI,
    art: () => 'gast',
    was: eines(['antwort', 'unterschrift'], 'antwort'),
    size: zahl(8, 220, 30),
    font: schrift('sans'),
    color: farbe(null),
  },
};

const istBildDaten = (wert: unknown, grenze: number): wert is string =>
  typeof wert === 'string' && wert.startsWith('data:image/') && wert.length < grenze;

/** A picture that comes with the template or with the program; never one from another host. */
export const bildQuelle = (wert: unknown): string | null =>
  istBildDaten(wert, 6_000_000) ||
  (typeof wert === 'string' && /^\/vorlagen\/[A-Za-z0-9._-]+$/.test(wert))
    ? wert
    : null;

const liste = (wert: unknown, hoechstens: number): unknown[] =>
  Array.isArray(wert) ? wert.slice(0, hoechstens) : [];

/**
 * The free layout with sound values only, or null when there is none to draw: a layout needs a
 * photo cell. `eigene` names the operator's fonts; a layout may use no other.
 */
export function sanitizeLayout(wert: unknown, eigene: readonly string[] = []): Layout | null {
  if (!istSatz(wert) || !Array.isArray(wert.cells) || wert.cells.length === 0) return null;
  const texte = istSatz(wert.texts) ? wert.texts : {};
  const qr = wert.qr;
  return {
    cells: liste(wert.cells, 12).map((zelle, platz) => {
      if (zelle === null || zelle === undefined) throw new Error(`Photo cell ${platz + 1} is null`);
      return gebaut(ZELLE, zelle as Satz, { platz, eigene });
    }),
    texts: Object.fromEntries(
      ZEILEN.flatMap((zeile, platz) => {
        const da = texte[zeile];
        const regeln = textzeile(EBENE.text(zeile), zeile === 'title' ? 'serif' : 'sans');
        return istSatz(da) ? [[zeile, gebaut(regeln, da, { platz, eigene })]] : [];
      }),
    ),
    images: liste(wert.images, 6)
      .filter((bild): bild is Satz => istSatz(bild) && istBildDaten(bild.src, 3_000_000))
      .map((bild, platz) => gebaut(BILD, bild, { platz, eigene })),
    qr: istSatz(qr) ? gebaut(QR, qr, { platz: 0, eigene }) : null,
    extras: liste(wert.extras, 16).flatMap((element, platz): FreiesElement[] => {
      if (!istSatz(element)) return [];
      const umstand = { platz, eigene };
      if (element.art === 'text') return [gebaut(FREIE.text, element, umstand)];
      if (element.art === 'form') return [gebaut(FREIE.form, element, umstand)];
      if (element.art === 'gast') return [gebaut(FREIE.gast, element, umstand)];
      return [];
    }),
  };
}

const neueId = (): string =>
  `tpl_${Math.floor(Math.random() * 2 ** 32)
    .toString(16)
    .padStart(8, '0')}`;

/** The template as it is stored, or null when it lacks a name or is no known kind. */
export function vorlageNormieren(wert: unknown, eigene: readonly string[] = []): Vorlage | null {
  if (!istSatz(wert) || !wert.name || (wert.kind !== 'strip' && wert.kind !== 'single')) {
    return null;
  }
  const shots = Number.parseInt(String(wert.shots), 10) || 3;
  return {
    id: wert.id ? String(wert.id) : neueId(),
    name: gekuerzt(wert.name, 60),
    kind: wert.kind,
    bg: istFarbe(wert.bg) ? wert.bg : '#f6f1e7',
    fg: istFarbe(wert.fg) ? wert.fg : '#12100d',
    accent: istFarbe(wert.accent) ? wert.accent : '#6b6355',
    title: gekuerzt(wert.title || 'Velmaris', 40),
    line1: gekuerzt(wert.line1, 80),
    line2: gekuerzt(wert.line2, 80),
    overlay: bildQuelle(wert.overlay),
    bgImage: bildQuelle(wert.bgImage),
    ...(wert.kind === 'strip' && { shots: Math.min(4, Math.max(2, shots)) }),
    ...(istFormat(wert.format) && { format: wert.format }),
    fullBleed: wert.fullBleed === true,
    rounded: wert.rounded === true,
    layout: sanitizeLayout(wert.layout, eigene),
  };
}
