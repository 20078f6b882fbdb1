/** One step of a colour filter, as CSS calls it. Some phones know these for what is shown, not for what is drawn. */
type Schritt = readonly ['brightness' | 'contrast' | 'grayscale' | 'saturate' | 'sepia', number];
export type Filter = readonly Schritt[];

export const FILTER: readonly (readonly [name: string, filter: Filter])[] = [
  ['Original', []],
  [
    'Glam',
    [
      ['brightness', 1.1],
      ['contrast', 0.92],
      ['saturate', 0.85],
    ],
  ],
  [
    'S/W',
    [
      ['grayscale', 1],
      ['contrast', 1.08],
    ],
  ],
  [
    'Sepia',
    [
      ['sepia', 0.55],
      ['contrast', 1.05],
    ],
  ],
  [
    'Vivid',
    [
      ['saturate', 1.45],
      ['contrast', 1.12],
    ],
  ],
];

export const alsCss = (filter: Filter): string =>
  filter.map(([art, wert]) => `${art}(${wert})`).join(' ') || 'none';

/** What red, green and blue give to each of the three, and what is added to all. */
type Matrix = readonly [rot: number[], gruen: number[], blau: number[], dazu: number];

const gleich = (wert: number, dazu = 0): Matrix => [[wert, 0, 0], [0, wert, 0], [0, 0, wert], dazu];

/** Between a picture in which the colours are mixed like this, and itself. */
const mischung = (ziel: readonly number[][], selbst: number): Matrix => {
  const zeile = (i: number) =>
    ziel[i]!.map((wert, j) => wert * (1 - selbst) + (i === j ? selbst : 0));
  return [zeile(0), zeile(1), zeile(2), 0];
};
const GRAU = [0, 1, 2].map(() => [0.2126, 0.7152, 0.0722]);
const BRAUN = [
  [0.393, 0.769, 0.189],
  [0.349, 0.686, 0.168],
  [0.272, 0.534, 0.131],
];

const MATRIX: Record<Schritt[0], (wert: number) => Matrix> = {
  brightness: (wert) => gleich(wert),
  contrast: (wert) => gleich(wert, 127.5 * (1 - wert)),
  grayscale: (wert) => mischung(GRAU, 1 - wert),
  saturate: (wert) => mischung(GRAU, wert),
  sepia: (wert) => mischung(BRAUN, 1 - wert),
};

/** Puts a filter for good into a part of a picture. */
export function einbrennen(
  stift: CanvasRenderingContext2D,
  filter: Filter,
  x: number,
  y: number,
  seite: number,
): void {
  if (filter.length === 0) return;
  const bild = stift.getImageData(x, y, seite, seite);
  const { data } = bild;
  for (const [art, wert] of filter) {
    const [[rr, rg, rb], [gr, gg, gb], [br, bg, bb], dazu] = MATRIX[art](wert) as [
      [number, number, number],
      [number, number, number],
      [number, number, number],
      number,
    ];
    for (let i = 0; i < data.length; i += 4) {
      const r = data[i]!;
      const g = data[i + 1]!;
      const b = data[i + 2]!;
      data[i] = rr * r + rg * g + rb * b + dazu;
      data[i + 1] = gr * r + gg * g + gb * b + dazu;
      data[i + 2] = br * r + bg * g + bb * b + dazu;
    }
  }
  stift.putImageData(bild, x, y);
}
