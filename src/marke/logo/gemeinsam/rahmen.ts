/** The crop frame, in pixels of the picture that it lies on. */
import { klemmen } from '../../../gemeinsam/pruefen.ts';
import type { Kasten } from './bild.ts';

export const GRIFFE = ['nw', 'ne', 'sw', 'se'] as const;
export type Griff = (typeof GRIFFE)[number];

interface Masse {
  readonly width: number;
  readonly height: number;
}

const KLEINSTER = 8;

const gerundet = ({ b, h, x, y }: Kasten): Kasten => ({
  x: Math.round(x),
  y: Math.round(y),
  b: Math.round(b),
  h: Math.round(h),
});

/** The frame as it fits on the picture. */
export function begrenzt(rahmen: Kasten, { height, width }: Masse): Kasten {
  const b = klemmen(rahmen.b, Math.min(KLEINSTER, width), width);
  const h = klemmen(rahmen.h, Math.min(KLEINSTER, height), height);
  return gerundet({
    b,
    h,
    x: klemmen(rahmen.x, 0, width - b),
    y: klemmen(rahmen.y, 0, height - h),
  });
}

/** One side moved by a way: it stops before the opposite one and at the picture's edge. */
function seite(
  von: number,
  laenge: number,
  weg: number,
  nah: boolean,
  grenze: number,
): [von: number, laenge: number] {
  if (!nah) return [von, klemmen(laenge + weg, KLEINSTER, grenze - von)];
  const neu = klemmen(von + weg, 0, von + laenge - KLEINSTER);
  return [neu, laenge - (neu - von)];
}

/** The frame after a pointer moved one of its corners, or without a corner the whole of it. */
export function gezogen(
  start: Kasten,
  griff: Griff | null,
  [dx, dy]: readonly [number, number],
  bild: Masse,
): Kasten {
  if (!griff) return begrenzt({ ...start, x: start.x + dx, y: start.y + dy }, bild);
  const [x, b] = seite(start.x, start.b, dx, griff.endsWith('w'), bild.width);
  const [y, h] = seite(start.y, start.h, dy, griff.startsWith('n'), bild.height);
  return begrenzt({ x, y, b, h }, bild);
}

const RICHTUNGEN: Readonly<Record<string, readonly [number, number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

export interface Taste {
  key: string;
  shiftKey: boolean;
  altKey: boolean;
}

/** The frame after a key: the arrows move it, with Shift they change its size. */
export function getippt(rahmen: Kasten, taste: Taste, bild: Masse): Kasten | null {
  const richtung = RICHTUNGEN[taste.key];
  if (!richtung) return null;
  const weit = Math.max(1, Math.round(bild.width / 100));
  const schritt = taste.altKey ? Math.max(1, weit / 5) : weit;
  const weg = [richtung[0] * schritt, richtung[1] * schritt] as const;
  return gezogen(rahmen, taste.shiftKey ? 'se' : null, weg, bild);
}
