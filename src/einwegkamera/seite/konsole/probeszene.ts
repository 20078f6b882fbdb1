/** Two guests on a lawn in the evening sun: enough to tell one film from another. */

type Stift = CanvasRenderingContext2D;

const HIMMEL_BIS_WIESE = [
  [0, '#7fb6e8'],
  [0.62, '#f2d9b0'],
  [0.63, '#5d8a4a'],
  [1, '#3d6a33'],
] as const;
const GAESTE = [
  { x: 0.32, kleid: '#e8506a', haar: '#c48a3a' },
  { x: 0.52, kleid: '#3a5ad6', haar: '#3b2a1c' },
];

/** A disc, or its upper half from `von` on. */
function rund(stift: Stift, farbe: string, x: number, y: number, rx: number, ry = rx, von = 0) {
  stift.fillStyle = farbe;
  stift.beginPath();
  stift.ellipse(x, y, rx, ry, 0, von, 2 * Math.PI);
  stift.fill();
}

export function probeszene(stift: Stift, b: number, h: number): void {
  const grund = stift.createLinearGradient(0, 0, 0, h);
  for (const [stelle, farbe] of HIMMEL_BIS_WIESE) grund.addColorStop(stelle, farbe);
  stift.fillStyle = grund;
  stift.fillRect(0, 0, b, h);
  rund(stift, '#ffe28a', 0.78 * b, 0.22 * h, 0.1 * h);
  for (const { haar, kleid, x } of GAESTE) {
    rund(stift, '#f0c3a0', x * b, 0.44 * h, 0.09 * h);
    rund(stift, kleid, x * b, 0.78 * h, 0.15 * h, 0.26 * h);
    rund(stift, haar, x * b, 0.4 * h, 0.09 * h, 0.09 * h, Math.PI);
  }
}
