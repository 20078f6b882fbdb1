/** Hands before the camera, and where an item sits in them. */
import {
  abstand,
  augenabstand,
  type Drehung,
  type Gesicht,
  gesichtsmitte,
  type Punkt,
  richtung,
} from './gesicht.ts';

/** Wrist and the bases of index, middle and little finger, in pixels: x and y in turn. */
export type Handpunkte = readonly number[];
/** The same points in the model's hand. */
export const HANDPUNKTE = [0, 5, 9, 17] as const;

export interface Hand {
  c: Punkt;
  /** From the wrist to the middle finger, one long. */
  ux: number;
  uy: number;
  l: number;
  zuletzt: number;
}

const ZU_KLEIN = 4;
const NAH = 1.6;
const FOLGEN = 0.55;
const HALTEN_MS = 500;
/** In eye distances: no arm is longer. */
const ARMLAENGE = 9;
const NEIGUNG = 0.61;

export function handAus(p: Handpunkte, t: number): Hand | null {
  const [x0 = 0, y0 = 0, x1 = 0, y1 = 0, x2 = 0, y2 = 0, x3 = 0, y3 = 0] = p;
  const l = Math.hypot(x2 - x0, y2 - y0);
  if (!(l > ZU_KLEIN)) return null;
  const c = { x: (x0 + x1 + x2 + x3) / 4, y: (y0 + y1 + y2 + y3) / 4 };
  return { c, ux: (x2 - x0) / l, uy: (y2 - y0) / l, l, zuletzt: t };
}

export const haendeAus = (funde: readonly Handpunkte[], t: number): Hand[] =>
  funde.flatMap((p) => handAus(p, t) ?? []);

/** Blends each hand towards where it is now; one that is hidden for a moment stays. */
export function haendeZuordnen(
  bisher: readonly Hand[],
  funde: readonly Handpunkte[],
  t: number,
): Hand[] {
  let frei = [...bisher];
  const neue = haendeAus(funde, t).map((hand) => {
    const weg = (alt: Hand) => abstand(alt.c, hand.c);
    const alt = frei.filter((f) => weg(f) < NAH * f.l).sort((f, g) => weg(f) - weg(g))[0];
    if (!alt) return hand;
    frei = frei.filter((f) => f !== alt);
    const hin = (von: number, nach: number) => von + (nach - von) * FOLGEN;
    const [ux, uy] = [hin(alt.ux, hand.ux), hin(alt.uy, hand.uy)];
    const laenge = Math.hypot(ux, uy) || 1;
    return {
      c: { x: hin(alt.c.x, hand.c.x), y: hin(alt.c.y, hand.c.y) },
      ux: ux / laenge,
      uy: uy / laenge,
      l: hin(alt.l, hand.l),
      zuletzt: t,
    };
  });
  return [...neue, ...frei.filter((f) => t - f.zuletzt < HALTEN_MS)];
}

/** Which of these faces a hand belongs to; none when it is too far from all of them. */
export function gesichtZurHand({ c }: Hand, gesichter: readonly Gesicht[]): number {
  const wege = gesichter.map((g) => abstand(gesichtsmitte(g), c) / augenabstand(g));
  const naechster = Math.min(...wege);
  return naechster <= ARMLAENGE ? wege.indexOf(naechster) : -1;
}

/** How an item in this hand is turned. */
export const neigung = ({ ux, uy }: Pick<Hand, 'ux' | 'uy'>): number => Math.atan2(ux, -uy);

/** The same for one that never hangs sideways. */
export function aufrecht({ ux, uy }: Hand, drehung: Drehung = 0): number {
  const [cos, sin] = richtung(drehung);
  const winkel = neigung({ ux: cos * ux - sin * uy, uy: sin * ux + cos * uy });
  return Math.max(-NEIGUNG, Math.min(NEIGUNG, winkel)) - (drehung * Math.PI) / 180;
}
