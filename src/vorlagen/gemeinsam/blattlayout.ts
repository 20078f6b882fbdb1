import { WEISS } from '../../gemeinsam/farbe.ts';
import { gastfeld, type Rechteck, textfeld, zeile, zelle } from './bausteine.ts';
import type { Format } from './formate.ts';
import type { Blatt, Schriftzug } from './ideen/idee.ts';
import type { DruckSchrift } from './schriften.ts';
import type { Layout } from './vorlage.ts';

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

type Gastplatz = Required<Pick<Blatt, 'antwort' | 'unterschrift'>>;

const nebenTag = ({ x, y, size }: Schriftzug): Gastplatz => ({
  antwort: { x: x - 355, y, size, breite: 330 },
  unterschrift: { x: x + 355, y, breite: 330, hoehe: 96 },
});

const unterTag = ({ x, y, size }: Schriftzug): Gastplatz => ({
  antwort: { x, y: y + 1.35 * size, size, breite: 400 },
  unterschrift: { x, y: y + 1.95 * size + 58, breite: 290, hoehe: 92 },
});

/** The layout of a designed sheet, in fractions in place of print pixels. */
export function layoutVon(
  blatt: Blatt,
  { b, h }: Pick<Format, 'b' | 'h'>,
  hand: Handschrift,
): Layout {
  const { name, tag, ruf, spruch } = blatt;
  const platz = b > h ? nebenTag(tag) : unterTag(tag);
  const { antwort = platz.antwort, unterschrift = platz.unterschrift } = blatt;
  const kasten = ({
    x,
    y,
    size,
    breite = 0.8 * b,
    hoehe = (b > h ? 1.1 : 1.6) * size,
  }: Schriftzug): Rechteck => [(x - breite / 2) / b, (y - hoehe / 2) / h, breite / b, hoehe / h];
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
      ...(name.breite ? [textfeld('{event}', kasten(name), namenszug)] : []),
      ...(tag.breite ? [textfeld('{date}', kasten(tag), tagzeile)] : []),
      ...(spruchzeile?.breite && hand.spruch
        ? [textfeld(hand.spruch, kasten(spruchzeile), spruchzeile)]
        : []),
      ...(ruf && hand.ruf
        ? [
            textfeld(hand.ruf, kasten(ruf), {
              ...ruf,
              font: 'hand',
              color: WEISS,
              bold: true,
              z: 42,
            }),
          ]
        : []),
      gastfeld('antwort', kasten(antwort), { ...antwort, font: 'hand', color: hand.tinte }),
      gastfeld('unterschrift', kasten({ size: 0, ...unterschrift }), { r: unterschrift.r }),
    ],
  };
}
