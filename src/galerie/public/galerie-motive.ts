/**
 * The line ornaments of shared galleries, and the shapes of the edge below their head. Every shape is
 * made of numbers; `--p` counts the lines of an ornament, so that a page can draw one after another.
 */
import { kreis } from '../../seite/gemeinsam/strich.ts';

export interface VlMotive {
  /** An ornament to be put into the page; empty for a name that is none. */
  svg(name: string, staerke?: number): string;
  /** An edge as the value of a mask image; empty for a name that is none. */
  kante(name: string): string;
  readonly namen: readonly string[];
  readonly kanten: readonly string[];
}

declare global {
  interface Window {
    VlMotive: VlMotive;
  }
}

/** A star of four points with sides that curve inwards. */
const funkel = (x: number, y: number, r: number) =>
  `M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z`;

const rund = (zahl: number) => Math.round(zahl * 10) / 10;

/** An almond shape that grows from its stem in a direction, in degrees. */
function blatt(x: number, y: number, richtung: number, laenge: number, breite: number): string {
  const [cos, sin] = [Math.cos, Math.sin].map((f) => f((richtung * Math.PI) / 180)) as [
    number,
    number,
  ];
  const punkt = (weit: number, seitlich: number) =>
    `${rund(x + weit * cos - seitlich * sin)} ${rund(y + weit * sin + seitlich * cos)}`;
  const [mitte, spitze] = [laenge / 2, punkt(laenge, 0)];
  return `M${punkt(0, 0)}Q${punkt(mitte, breite)} ${spitze}Q${punkt(mitte, -breite)} ${punkt(0, 0)}Z`;
}

const raute = (r: number) => `M80 ${20 - r}l${r} ${r}l${-r} ${r}l${-r} ${-r}Z`;

function ast(seite: 1 | -1): string[] {
  const x = (abstand: number) => 80 + seite * abstand;
  const blaetter = [22, 33, 44, 55, 64].map((abstand, i) => {
    const hinauf = i % 2 === 0 ? -38 : 38;
    const richtung = seite === 1 ? hinauf : 180 - hinauf;
    return blatt(x(abstand), 20.5 - 0.6 * i, richtung, 12 - 1.3 * i, 3.4 - 0.3 * i);
  });
  return [`M${x(9)} 20Q${x(40)} 23 ${x(70)} 17`, ...blaetter];
}

/** The same on the other side of the middle. */
const lorbeerast = (seite: 1 | -1) => {
  const x = (wert: number) => 80 + seite * (80 - wert);
  const blaetter = [
    [47, 12, 215],
    [44, 21, 190],
    [50, 29, 165],
    [62, 34, 150],
  ].map(([bx = 0, by = 0, richtung = 0]) =>
    blatt(x(bx), by, seite === -1 ? richtung : 180 - richtung, 9, 4),
  );
  return [`M${x(52)} 6C${x(38)} 12 ${x(40)} 34 80 36`, ...blaetter];
};

const welle = (y: number) => `M102 ${y}q2.5-4 5 0${'t5 0'.repeat(7)}`;

/** Rays of the sun by their angle from straight up. */
const strahl = (grad: number) => {
  const [s, c] = [Math.sin((grad * Math.PI) / 180), Math.cos((grad * Math.PI) / 180)];
  const punkt = (r: number) => `${rund(80 + r * s)} ${rund(34 - r * c)}`;
  return `M${punkt(27)}L${punkt(33)}`;
};

const MOTIVE: Record<string, readonly string[]> = {
  zweig: [...ast(-1), ...ast(1), raute(5)],
  lorbeer: [...lorbeerast(-1), ...lorbeerast(1), funkel(80, 18, 6)],
  sterne: ['M20 22H44', funkel(56, 22, 5), funkel(80, 18, 10), funkel(104, 22, 5), 'M116 22H140'],
  funken: [
    ...['M80 6v8', 'M80 28v8', 'M64 21h8', 'M88 21h8'],
    ...['M69 10l5 5', 'M91 10l-5 5', 'M69 32l5-5', 'M91 32l-5-5'],
    ...[funkel(46, 14, 4), funkel(118, 28, 4), kreis(30, 30, 1), kreis(132, 12, 1)],
  ],
  sonne: ['M40 34H120', 'M56 34a24 24 0 0 1 48 0', ...[0, -36, 36, -68, 68].map(strahl)],
  stempel: [kreis(80, 20, 16), kreis(80, 20, 11), 'M74 20H86', welle(14), welle(20), welle(26)],
  wolken: [
    'M60 30a8 8 0 0 1 1-15.9a10 10 0 0 1 19-4a9 9 0 0 1 15 5a7.6 7.6 0 0 1 3 14.9Z',
    ...[funkel(36, 14, 5), funkel(122, 24, 4), funkel(112, 8, 3)],
  ],
  tempo: [
    ...['M20 20H58', 'M30 12H54', 'M30 28H54'],
    ...['M66 8l14 12l-14 12', 'M82 8l14 12l-14 12', 'M104 20H140'],
  ],
  linie: ['M18 20H70', raute(7), 'M90 20H142'],
  rahmen: ['M52 6H40V16', 'M108 6H120V16', 'M52 34H40V24', 'M108 34H120V24'],
};

/** How high the teeth of torn paper stand. */
const RISS = [
  28, 36, 24, 40, 31, 22, 38, 27, 34, 42, 25, 33, 23, 39, 30, 41, 26, 35, 29, 37,
] as const;

const KANTEN: Record<string, string> = {
  welle: 'M0 34C240 6 480 6 720 32S1200 58 1440 30',
  bogen: 'M0 58C360 4 1080 4 1440 58',
  schraeg: 'M0 58L1440 8',
  riss: `M0 34${RISS.map((h, i) => `L${72 * i + 36} ${h}L${72 * (i + 1)} ${h + 6}`).join('')}`,
  zacken: `M0 40${'l15-16l15 16'.repeat(48)}`,
};

export const VlMotive: VlMotive = {
  svg(name, staerke = 1.4) {
    if (!Object.hasOwn(MOTIVE, name)) return '';
    const linien = MOTIVE[name]!.map((d, p) => `<path d="${d}" pathLength="1" style="--p:${p}"/>`);
    const strich = `fill="none" stroke="currentColor" stroke-width="${staerke}" stroke-linecap="round" stroke-linejoin="round"`;
    return `<svg viewBox="0 0 160 40" ${strich} aria-hidden="true" focusable="false">${linien.join('')}</svg>`;
  },
  kante(name) {
    if (!Object.hasOwn(KANTEN, name)) return '';
    const bild = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1440 60" preserveAspectRatio="none"><path d="${KANTEN[name]}V60H0Z"/></svg>`;
    return `url("data:image/svg+xml,${encodeURIComponent(bild)}")`;
  },
  namen: Object.keys(MOTIVE),
  kanten: Object.keys(KANTEN),
};

window.VlMotive = VlMotive;
