/** Shapes of line drawings as path data. */
const n = (zahl: number) => String(Math.round(zahl * 100) / 100);

export const kreis = (x: number, y: number, r: number) =>
  `M${n(x - r)} ${n(y)}a${r} ${r} 0 1 0 ${n(2 * r)} 0a${r} ${r} 0 1 0 ${n(-2 * r)} 0`;

/** A box with round corners: left, top, width, height. */
export const kasten = (x: number, y: number, b: number, h: number, r = 2.25) =>
  `M${n(x + r)} ${n(y)}h${n(b - 2 * r)}a${r} ${r} 0 0 1 ${r} ${r}v${n(h - 2 * r)}` +
  `a${r} ${r} 0 0 1-${r} ${r}h${n(2 * r - b)}a${r} ${r} 0 0 1-${r}-${r}v${n(2 * r - h)}` +
  `a${r} ${r} 0 0 1 ${r}-${r}z`;

export const punkte = (...stellen: [x: number, y: number][]) =>
  stellen.map(([x, y]) => `M${x} ${y}h.01`).join('');
