/**
 * The hand that all costumes are drawn by: calm colours, one ink line around every shape, shade
 * from below and light from the upper left. Everything is text for the inside of an SVG.
 */
import { n } from '../../../anlaesse/gemeinsam/zeichnen.ts';

export const TINTE = '#1B1030';
export const STRICH = 7;

/** Soft black for felt, hair and rubber: darker than any shade, lighter than the line. */
export const SCHWARZ = '#2E2740';
export const WEISS = '#FFFDF7';
export const ROT = '#D2232F';
export const PINK = '#FF3D7F';
export const GELB = '#FFC83D';
export const MINT = '#2EE6A8';
export const VIOLETT = '#6B3DF5';
export const BLAU = '#36B5FF';
export const GRUEN = '#3FA65A';
export const BRAUN = '#8A5A33';

export const GOLD =
  '<defs><linearGradient id="gold" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFE68A"/><stop offset=".55" stop-color="#F2B92E"/><stop offset="1" stop-color="#C7860F"/></linearGradient></defs>';
export const AUS_GOLD = 'url(#gold)';

const RUND = 'stroke-linejoin="round" stroke-linecap="round"';

/** A shape with its line. */
export const form = (farbe: string, d: string, strich = STRICH): string =>
  `<path d="${d}" fill="${farbe}" stroke="${TINTE}" stroke-width="${strich}" ${RUND}/>`;

let schnitte = 0;

/** A shape with a drawing on it, which ends at its line. */
export function koerper(farbe: string, d: string, ...darauf: string[]): string {
  schnitte += 1;
  const id = `s${schnitte}`;
  return `<clipPath id="${id}"><path d="${d}"/></clipPath><path d="${d}" fill="${farbe}"/><g clip-path="url(#${id})">${darauf.join('')}</g>${form('none', d)}`;
}

export const flaeche = (farbe: string, d: string, deckkraft = 1): string =>
  `<path d="${d}" fill="${farbe}"${deckkraft < 1 ? ` opacity="${deckkraft}"` : ''}/>`;

export const linie = (d: string, farbe = TINTE, breite = STRICH, deckkraft = 1): string =>
  `<path d="${d}" fill="none" stroke="${farbe}" stroke-width="${breite}" ${RUND}${deckkraft < 1 ? ` opacity="${deckkraft}"` : ''}/>`;

export const schatten = (d: string, deckkraft = 0.2): string => flaeche(TINTE, d, deckkraft);
export const glanz = (d: string, breite = 12, deckkraft = 0.5): string =>
  linie(d, '#fff', breite, deckkraft);

/** Bands, branches and cords: the lines of all of them lie below, so that they grow together. */
export const baender = (farbe: string, breite: number, ...wege: string[]): string =>
  wege.map((d) => linie(d, TINTE, breite + STRICH)).join('') +
  wege.map((d) => linie(d, farbe, breite - STRICH)).join('');

export const kreisbogen = (x: number, y: number, r: number, ry = r): string =>
  `M${n(x - r)} ${n(y)}a${n(r)} ${n(ry)} 0 1 1 ${n(2 * r)} 0a${n(r)} ${n(ry)} 0 1 1 ${n(-2 * r)} 0Z`;

export const scheibe = (farbe: string, x: number, y: number, r: number, strich = STRICH): string =>
  form(farbe, kreisbogen(x, y, r), strich);

/** A ball: a disc with shade and light. */
export const kugel = (farbe: string, x: number, y: number, r: number): string =>
  koerper(
    farbe,
    kreisbogen(x, y, r),
    linie(
      `M${n(x + r * 0.86)} ${n(y - r * 0.2)}A${r} ${r} 0 0 1 ${n(x - r * 0.5)} ${n(y + r * 0.86)}`,
      TINTE,
      r * 0.4,
      0.2,
    ),
    glanz(
      `M${n(x - r * 0.55)} ${n(y - r * 0.12)}A${n(r * 0.6)} ${n(r * 0.6)} 0 0 1 ${n(x - r * 0.1)} ${n(y - r * 0.58)}`,
      Math.max(4, r * 0.2),
      0.75,
    ),
  );

/** The same on both sides of the face. */
export const beidseits = (inhalt: string): string =>
  `${inhalt}<g transform="scale(-1 1)">${inhalt}</g>`;

export const gestellt = (x: number, y: number, grad: number, inhalt: string, mass = 1): string =>
  `<g transform="translate(${n(x)} ${n(y)}) rotate(${grad}) scale(${mass})">${inhalt}</g>`;

const rundum = (grad: number, abstand: number, x = 0, y = 0) => {
  const w = (grad * Math.PI) / 180;
  return [n(x + Math.cos(w) * abstand), n(y + Math.sin(w) * abstand)] as const;
};

/** A star whose first point is straight up. */
export function stern(x: number, y: number, aussen: number, innen: number, zacken = 5): string {
  const ecken = Array.from({ length: zacken * 2 }, (_, i) =>
    rundum((180 / zacken) * i - 90, i % 2 ? innen : aussen, x, y).join(' '),
  );
  return `M${ecken.join('L')}Z`;
}

/** A heart, about twice `s` wide. */
export function herz(x: number, y: number, s: number): string {
  const p = (dx: number, dy: number) => `${n(x + dx * s)} ${n(y + dy * s)}`;
  return `M${p(0, 0.95)}C${p(-1.25, 0.15)} ${p(-1.05, -0.95)} ${p(0, -0.42)}C${p(1.05, -0.95)} ${p(1.25, 0.15)} ${p(0, 0.95)}Z`;
}

/** A flower with five petals. */
export const blume = (x: number, y: number, r: number, farbe: string, mitte = GELB): string =>
  [0, 72, 144, 216, 288]
    .map((grad) => scheibe(farbe, ...rundum(grad, 0.62 * r, x, y), n(0.5 * r), 5))
    .join('') + scheibe(mitte, x, y, n(0.34 * r), 4);

export const blatt = (x: number, y: number, grad: number): string =>
  gestellt(
    x,
    y,
    grad,
    form(GRUEN, kreisbogen(0, 0, 34, 13), 5) + linie('M-20 0H20', TINTE, 3, 0.4),
  );

/** A burst of sparks around a white core. */
export const funken = (x: number, y: number, r: number): string =>
  flaeche('#FFF3C4', kreisbogen(x, y, r * 0.62), 0.45) +
  Array.from({ length: 12 }, (_, i) => {
    const weit = i % 2 ? 0.72 : 1;
    const [x1, y1] = rundum(i * 30, r * 0.3, x, y);
    const [x2, y2] = rundum(i * 30, r * weit - 5, x, y);
    return linie(`M${x1} ${y1}L${x2} ${y2}`, i % 2 ? '#FFF0B0' : '#F2B92E', i % 2 ? 6 : 9);
  }).join('') +
  flaeche('#fff', kreisbogen(x, y, r * 0.24));
