/**
 * CSS filters for what is drawn. Safari, and so every browser on a tablet or phone of Apple, knows them
 * only for what is shown.
 */

type Stift = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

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

const MATRIX: Readonly<Record<string, (wert: number) => Matrix>> = {
  brightness: (wert) => gleich(wert),
  contrast: (wert) => gleich(wert, 127.5 * (1 - wert)),
  grayscale: (wert) => mischung(GRAU, 1 - wert),
  saturate: (wert) => mischung(GRAU, wert),
  sepia: (wert) => mischung(BRAUN, 1 - wert),
};

function faerben(data: Uint8ClampedArray, matrix: Matrix): void {
  const [[rr, rg, rb], [gr, gg, gb], [br, bg, bb], dazu] = matrix as [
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

/** Puts the mean of its neighbours, `r` on each side, in place of every value of a line. */
function mitteln(data: Uint8ClampedArray, ab: number, schritt: number, zahl: number, r: number) {
  const vorher = new Uint8ClampedArray(zahl);
  for (let i = 0; i < zahl; i++) vorher[i] = data[ab + i * schritt]!;
  const bei = (i: number) => vorher[Math.min(zahl - 1, Math.max(0, i))]!;
  let summe = 0;
  for (let i = -r; i <= r; i++) summe += bei(i);
  for (let i = 0; i < zahl; i++) {
    data[ab + i * schritt] = summe / (2 * r + 1);
    summe += bei(i + r + 1) - bei(i - r);
  }
}

/** Three plain means after each other are as good as the lens that CSS describes. */
function weichzeichnen({ data, height, width }: ImageData, px: number): void {
  const r = Math.round((Math.sqrt(4 * px ** 2 + 1) - 1) / 2);
  for (let mal = 0; mal < 3 && r > 0; mal++) {
    for (let kanal = 0; kanal < 4; kanal++) {
      for (let y = 0; y < height; y++) mitteln(data, 4 * y * width + kanal, 4, width, r);
      for (let x = 0; x < width; x++) mitteln(data, 4 * x + kanal, 4 * width, height, r);
    }
  }
}

/** Puts a filter for good into a part of a picture; into all of it if none is named. */
export function einbrennen(
  stift: Stift,
  filter: string,
  x = 0,
  y = 0,
  b = stift.canvas.width,
  h = stift.canvas.height,
): void {
  const schritte = [...filter.matchAll(/([a-z]+)\(([\d.]+)/g)];
  if (schritte.length === 0) return;
  const bild = stift.getImageData(x, y, b, h);
  for (const [, art = '', wert] of schritte) {
    const matrix = MATRIX[art]?.(Number(wert));
    if (matrix) faerben(bild.data, matrix);
    else if (art === 'blur') weichzeichnen(bild, Number(wert));
  }
  stift.putImageData(bild, x, y);
}

/** Draws on an empty canvas through a filter. */
export function durchFilter(stift: Stift, filter: string, malen: () => void): void {
  const selbst = Reflect.has(stift, 'filter');
  if (selbst) stift.filter = filter;
  malen();
  if (selbst) stift.filter = 'none';
  else einbrennen(stift, filter);
}
