import { WEISS } from '../../gemeinsam/farbe.ts';
import { gastfeld, type Rechteck, textfeld, zeile, zelle } from './bausteine.ts';
import type { Format } from './formate.ts';
import type { Blatt, Schriftzug } from './ideen/idee.ts';
import type { DruckSchrift } from './schriften.ts';
import type { Layout, Logoplatz } from './vorlage.ts';

type Blattmasse = Pick<Format, 'b' | 'h'>;

/** Old-style figures look small beside other dates. */
const TAGGROESSE: Partial<Record<DruckSchrift, number>> = { versal: 1.25, gotisch: 1.15 };

/** What an occasion adds to a sheet. */
export interface Handschrift {
  /** Typeface of the name, and how much larger it must be set. */
  name: DruckSchrift;
  groesse: number;
  tag: DruckSchrift;
  tagfarbe: string;
  tinte: string;
  ruf?: string;
  spruch?: string;
}

/** What comes to the sheet on some evenings only. The logo and the answer share a place. */
type Beiplatz = Required<Pick<Blatt, 'antwort' | 'unterschrift' | 'logo'>>;

const nebenTag = ({ x, y, size }: Schriftzug): Beiplatz => ({
  antwort: { x: x - 355, y, size, breite: 330 },
  logo: { x: x - 355, y, breite: 300, hoehe: 84 },
  unterschrift: { x: x + 355, y, breite: 330, hoehe: 96 },
});

const unterTag = ({ x, y, size }: Schriftzug): Beiplatz => {
  const mitte = y + 0.8 * size + 37;
  return {
    antwort: { x, y: mitte, size, breite: 400 },
    logo: { x, y: mitte, breite: 300, hoehe: 74 },
    unterschrift: { x, y: mitte + 83, breite: 290, hoehe: 76 },
  };
};

const beiplatz = (blatt: Blatt, { b, h }: Blattmasse): Beiplatz => ({
  ...(b > h ? nebenTag : unterTag)(blatt.tag),
  ...blatt,
});

/** The box around the centre of a line or a picture, in fractions of the sheet. */
function kasten(
  { x, y, size = 0, breite, hoehe }: Partial<Schriftzug> & Pick<Schriftzug, 'x' | 'y'>,
  { b, h }: Blattmasse,
): Rechteck {
  const w = breite ?? 0.8 * b;
  const hoch = hoehe ?? (b > h ? 1.1 : 1.6) * size;
  return [(x - w / 2) / b, (y - hoch / 2) / h, w / b, hoch / h];
}

/** Where the operator's logo stands on a designed sheet. */
export function logoplatzVon(blatt: Blatt, masse: Blattmasse): Logoplatz {
  const { logo } = beiplatz(blatt, masse);
  const [x, y, w, h] = kasten(logo, masse);
  return { x, y, w, h, r: logo.r ?? 0 };
}

/** The layout of a designed sheet, in fractions in place of print pixels. */
export function layoutVon(blatt: Blatt, masse: Blattmasse, hand: Handschrift): Layout {
  const { b, h } = masse;
  const { name, tag, ruf, spruch } = blatt;
  const { antwort, unterschrift } = beiplatz(blatt, masse);
  const namenszug = { ...name, size: name.size * hand.groesse, font: hand.name };
  const tagzeile = {
    ...tag,
    size: tag.size * (TAGGROESSE[hand.tag] ?? 1),
    font: hand.tag,
    color: hand.tagfarbe,
    z: 41,
  };
  const spruchzeile = spruch && { color: hand.tinte, ...spruch, font: 'hand', z: 41 };
  return {
    cells: blatt.fotos.map(([x, y, w, hoch], i) =>
      zelle([x / b, y / h, w / b, hoch / h], { ...blatt.rand, z: 10 + i }),
    ),
    texts: {
      ...(!name.breite && { title: zeile(name.x / b, name.y / h, namenszug) }),
      ...(!tag.breite && { line1: zeile(tag.x / b, tag.y / h, tagzeile) }),
      ...(spruchzeile &&
        !spruchzeile.breite && { line2: zeile(spruchzeile.x / b, spruchzeile.y / h, spruchzeile) }),
    },
    images: [],
    qr: null,
    extras: [
      ...(name.breite ? [textfeld('{event}', kasten(name, masse), namenszug)] : []),
      ...(tag.breite ? [textfeld('{date}', kasten(tag, masse), tagzeile)] : []),
      ...(spruchzeile?.breite && hand.spruch
        ? [textfeld(hand.spruch, kasten(spruchzeile, masse), spruchzeile)]
        : []),
      ...(ruf && hand.ruf
        ? [
            textfeld(hand.ruf, kasten(ruf, masse), {
              ...ruf,
              font: 'hand',
              color: WEISS,
              bold: true,
              z: 42,
            }),
          ]
        : []),
      gastfeld('antwort', kasten(antwort, masse), { ...antwort, font: 'hand', color: hand.tinte }),
      gastfeld('unterschrift', kasten(unterschrift, masse), { r: unterschrift.r }),
    ],
  };
}
