import { formatVon } from '../../../vorlagen/gemeinsam/formate.ts';
import { type Platz, type Vorlage, ZEILEN } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { einzelFuss } from '../../../vorlagen/seite/klassisch.ts';

/** Words that begin so far down in the photo reach into it from below. */
const UNTERES = 0.6;

/** Where the photo lies on its sheet, down to the names and the day. */
export function fotoplatz(vorlage: Vorlage): Platz {
  const { h: H } = formatVon(vorlage);
  const { cells = [], extras = [], texts } = vorlage.layout ?? {};
  const [zelle] = [...cells].sort((a, b) => b.w * b.h - a.w * a.h);
  if (!zelle) return { x: 0, y: 0, w: 1, h: 1 - einzelFuss(vorlage) / H };
  const [links, oben] = [Math.max(0, zelle.x), Math.max(0, zelle.y)];
  const worte = [
    ...ZEILEN.flatMap((zeile) => texts?.[zeile] ?? []).map(({ size, y }) => y - size / 2 / H),
    ...extras.flatMap((e) => (e.art === 'text' ? e.y : [])),
  ].filter((y) => y > zelle.y + zelle.h * UNTERES);
  const unten = Math.min(1, zelle.y + zelle.h, ...worte);
  return { x: links, y: oben, w: Math.min(1, zelle.x + zelle.w) - links, h: unten - oben };
}
