/** Smooths skin, pixel by pixel: pores go, eyes and hair stay, and a little grain keeps it skin. */
import type { Ausschnitt } from './gesicht.ts';

/** RGBA bytes of a picture, or of a part of it that begins at x, y. */
export interface Pixel extends Ausschnitt {
  data: Uint8ClampedArray;
}

/** Borders of skin in the blue and red part of a colour, and how softly they begin. */
const CB = [77, 135] as const;
const CR = [131, 180] as const;
const SAUM = 6;

/** How much this colour is skin, from 0 to 1. */
export function hautton(r: number, g: number, b: number): number {
  const cb = 128 - 0.168736 * r - 0.331264 * g + 0.5 * b;
  const cr = 128 + 0.5 * r - 0.418688 * g - 0.081312 * b;
  const rand = Math.min(cb - CB[0], CB[1] - cb, cr - CR[0], CR[1] - cr);
  return rand < 0 ? 0 : Math.min(1, rand / SAUM);
}

/** A face with hairline, neck and chin: wider than its box, and longer below. */
function oval({ x, y, b, h }: Ausschnitt) {
  const ry = 1.05 * h;
  return { cx: x + b / 2, cy: y + h / 2, rx: 0.85 * b, oben: ry, unten: 1.25 * ry };
}

/** The part of the picture in which these faces lie; all of it without any. */
export function gesichtsbereich(
  gesichter: readonly Ausschnitt[],
  breite: number,
  hoehe: number,
): Ausschnitt {
  if (gesichter.length === 0) return { x: 0, y: 0, b: breite, h: hoehe };
  const ovale = gesichter.map(oval);
  const x = Math.max(0, Math.floor(Math.min(...ovale.map((o) => o.cx - o.rx))));
  const y = Math.max(0, Math.floor(Math.min(...ovale.map((o) => o.cy - o.oben))));
  const rechts = Math.min(breite, Math.ceil(Math.max(...ovale.map((o) => o.cx + o.rx))) + 1);
  const unten = Math.min(hoehe, Math.ceil(Math.max(...ovale.map((o) => o.cy + o.unten))) + 1);
  return { x, y, b: Math.max(0, rechts - x), h: Math.max(0, unten - y) };
}

/** How much each pixel of the part belongs to a face. */
function gesichtsmaske(gesichter: readonly Ausschnitt[], teil: Ausschnitt): Float32Array {
  const maske = new Float32Array(teil.b * teil.h);
  for (const { cx, cy, rx, oben, unten } of gesichter.map(oval)) {
    const von = Math.max(0, Math.floor(cy - oben) - teil.y);
    const bis = Math.min(teil.h - 1, Math.ceil(cy + unten) - teil.y);
    const links = Math.max(0, Math.floor(cx - rx) - teil.x);
    const rechts = Math.min(teil.b - 1, Math.ceil(cx + rx) - teil.x);
    for (let y = von; y <= bis; y++) {
      const dy = (y + teil.y - cy) / (y + teil.y > cy ? unten : oben);
      for (let x = links; x <= rechts; x++) {
        const dx = (x + teil.x - cx) / rx;
        const d = dx * dx + dy * dy;
        const wert = d >= 1 ? 0 : d < 0.6 ? 1 : (1 - d) / 0.4;
        const i = y * teil.b + x;
        if (wert > maske[i]!) maske[i] = wert;
      }
    }
  }
  return maske;
}

/** The same grain for the same picture, however often it is smoothed. */
function korn(): () => number {
  let stand = 1234567;
  return () => {
    stand = (stand * 16807) % 2147483647;
    return stand / 2147483647 - 0.5;
  };
}

/** Blends the soft copy into the picture where there is skin without detail. */
export function hautGlaetten(
  { data, ...teil }: Pixel,
  weich: Uint8ClampedArray,
  staerke: number,
  gesichter: readonly Ausschnitt[],
): void {
  const schwelle = 26 + 34 * staerke;
  const spanne = 2 * schwelle * schwelle;
  const maske = gesichter.length > 0 ? gesichtsmaske(gesichter, teil) : null;
  const naechstes = korn();
  for (let i = 0, p = 0; i < data.length; i += 4, p++) {
    let m = maske ? maske[p]! : 1;
    if (m === 0) continue;
    const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!];
    m *= hautton(r, g, b);
    if (m === 0) continue;
    const [dr, dg, db] = [weich[i]! - r, weich[i + 1]! - g, weich[i + 2]! - b];
    m *= Math.exp(-(dr * dr + dg * dg + db * db) / 3 / spanne) * staerke;
    if (m < 0.01) continue;
    const k = naechstes() * 3 * m;
    data[i] = r + dr * m + k;
    data[i + 1] = g + dg * m + k;
    data[i + 2] = b + db * m + k;
  }
}
