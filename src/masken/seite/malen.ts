/** Draws costumes onto faces and items into hands. */
import { type Drehung, type Gesicht, gitterVon, imGitter } from '../gemeinsam/gesicht.ts';
import { aufrecht, gesichtZurHand, type Hand, neigung } from '../gemeinsam/haende.ts';
import { handteil, kostuem, type Rasterteil, rasterteil } from './raster.ts';

type Stift = CanvasRenderingContext2D;

/** Where the lips rest in the grid, and how far apart they are when the mouth counts as open. */
const OBERLIPPE = 209;
const UNTERLIPPE = 224;
const MUND_OFFEN = 38;

const legen = (stift: Stift, { bild, box }: Rasterteil, dx = 0, dy = 0) => {
  if (bild) stift.drawImage(bild, box[0] + dx, box[1] + dy, box[2], box[3]);
};

/** Whether this draws mirrored, as in photos of the booth's own camera. */
function istSpiegelbild(stift: Stift): boolean {
  const { a, b, c, d } = stift.getTransform();
  return a * d < b * c;
}

/**
 * Lays pieces onto a face, later ones over earlier ones. What can be read is turned back in a mirrored
 * photo: guests take it home and show it to others.
 */
export function gesichtMalen(stift: Stift, gesicht: Gesicht, teile: readonly string[]): void {
  const wenden = istSpiegelbild(stift);
  const gitter = gitterVon(gesicht);
  const oben = imGitter(gitter, gesicht.ol);
  const unten = imGitter(gitter, gesicht.ul);
  const offen = unten.y - oben.y > MUND_OFFEN;
  const { m, ex, ey } = gitter;
  stift.save();
  stift.transform(ex.x, ex.y, ey.x, ey.y, m.x, m.y);
  for (const id of teile) {
    const teil = rasterteil(id);
    if (!teil || (teil.offen && !offen)) continue;
    if (teil.anker === 'oberlippe') legen(stift, teil, oben.x, oben.y - OBERLIPPE);
    else if (teil.anker === 'unterlippe') legen(stift, teil, unten.x, unten.y - UNTERLIPPE);
    else if (teil.schrift && wenden) {
      stift.scale(-1, 1);
      legen(stift, teil);
      stift.scale(-1, 1);
    } else legen(stift, teil);
  }
  stift.restore();
}

/** Gives each hand what the costume of the nearest face holds. */
export function haendeMalen(
  stift: Stift,
  haende: readonly Hand[],
  gesichter: readonly { gesicht: Gesicht; kostuemId?: string }[],
  drehung?: Drehung,
): void {
  for (const hand of haende) {
    const nr = gesichtZurHand(
      hand,
      gesichter.map((g) => g.gesicht),
    );
    const item = kostuem(gesichter[nr]?.kostuemId ?? '')?.hand;
    const teil = item && rasterteil(handteil(item));
    if (!teil) continue;
    stift.save();
    stift.translate(hand.c.x, hand.c.y);
    stift.rotate(teil.aufrecht ? aufrecht(hand, drehung) : neigung(hand));
    stift.scale(hand.l / 100, hand.l / 100);
    legen(stift, teil);
    stift.restore();
  }
}
