import { zierde } from '../../../seite/zierde.ts';
import { FIGUR } from './maler.ts';
import { type Maler, TINTE } from './pinsel.ts';

const MALER = new Map<string, Maler>(Object.entries(FIGUR));

/**
 * Paints one figure about its centre: `groesse` is the edge of its box, `drehung` turns it
 * clockwise in radians. An unknown id gives a star.
 */
export function zeichne(
  stift: CanvasRenderingContext2D,
  id: string,
  x: number,
  y: number,
  groesse: number,
  farbe: string,
  drehung = 0,
  tinte?: string | null,
): void {
  zierde(`figure ${id}`, () => {
    stift.save();
    stift.translate(x, y);
    if (drehung) stift.rotate(drehung);
    stift.scale(groesse / 2, groesse / 2);
    (MALER.get(id) ?? FIGUR.stern)(stift, farbe, tinte || TINTE);
    stift.restore();
  });
}
