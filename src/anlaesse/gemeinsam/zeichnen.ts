/** The strokes that pattern tiles and border signs are drawn with, as SVG text. */

/** One decimal is finer than any screen shows. */
export const n = (zahl: number) => Math.round(zahl * 10) / 10;

export type Punkt = readonly [x: number, y: number];

/** n parts, one after the other. */
export const reihe = (anzahl: number, teil: (i: number) => string) =>
  Array.from({ length: anzahl }, (_, i) => teil(i)).join('');

/** The point at a distance from a centre; 0 degrees is straight up, turning clockwise. */
export function rundum(x: number, y: number, abstand: number, grad: number): Punkt {
  const w = ((grad - 90) * Math.PI) / 180;
  return [n(x + abstand * Math.cos(w)), n(y + abstand * Math.sin(w))];
}

export const linienzug = (punkte: readonly Punkt[]) =>
  `M${punkte.map(([x, y]) => `${n(x)} ${n(y)}`).join('L')}`;

export const kreis = (x: number, y: number, r: number, farbe: string) =>
  `<circle cx="${n(x)}" cy="${n(y)}" r="${n(r)}" fill="${farbe}"/>`;

export const ring = (x: number, y: number, r: number, farbe: string, breite = 2) =>
  `<circle cx="${n(x)}" cy="${n(y)}" r="${n(r)}" fill="none" stroke="${farbe}" stroke-width="${breite}"/>`;

export const rechteck = (x: number, y: number, breite: number, hoehe: number, farbe: string) =>
  `<rect x="${n(x)}" y="${n(y)}" width="${n(breite)}" height="${n(hoehe)}" fill="${farbe}"/>`;

export const flaeche = (d: string, farbe: string) => `<path d="${d}" fill="${farbe}"/>`;

export const strich = (d: string, farbe: string, breite = 2) =>
  `<path d="${d}" fill="none" stroke="${farbe}" stroke-width="${breite}" stroke-linecap="round" stroke-linejoin="round"/>`;

export const blass = (deckkraft: number, inhalt: string) =>
  `<g opacity="${deckkraft}">${inhalt}</g>`;

/** A drawing around 0,0 put in its place. */
export const gelegt = (x: number, y: number, drehung: number, groesse: number, inhalt: string) =>
  `<g transform="translate(${n(x)} ${n(y)}) rotate(${n(drehung)}) scale(${groesse})">${inhalt}</g>`;

/** The same drawing again, mirrored at the vertical line x. */
export const gespiegelt = (x: number, inhalt: string) =>
  `${inhalt}<g transform="translate(${2 * x} 0) scale(-1 1)">${inhalt}</g>`;

export function sternform(x: number, y: number, r: number): string {
  const ecken = Array.from({ length: 10 }, (_, i) =>
    rundum(x, y, i % 2 === 0 ? r : r * 0.42, i * 36),
  );
  return `${linienzug(ecken)}Z`;
}
export const stern = (x: number, y: number, r: number, farbe: string) =>
  flaeche(sternform(x, y, r), farbe);

export function herz(x: number, y: number, s: number, farbe: string): string {
  const p = (dx: number, dy: number) => `${n(x + dx * s)} ${n(y + dy * s)}`;
  const [spitze, kerbe] = [p(0, 0.85), p(0, -0.35)];
  return flaeche(
    `M${spitze}C${p(-1.5, -0.1)} ${p(-0.75, -1.3)} ${kerbe}C${p(0.75, -1.3)} ${p(1.5, -0.1)} ${spitze}Z`,
    farbe,
  );
}

/** Points of a chain that hangs lower in its middle. */
export const durchhang = (x0: number, x1: number, y: number, tiefe: number, teile: number) =>
  Array.from({ length: teile + 1 }, (_, i): Punkt => {
    const u = i / teile;
    return [n(x0 + (x1 - x0) * u), n(y + tiefe * 4 * u * (1 - u))];
  });

/** The rainbow's own colours, from the outside in. */
export const REGENBOGEN = ['#E8433C', '#F59A2C', '#F6D532', '#3DB56B', '#3478D4', '#7B4CC2'];

// Shapes around 0,0, one unit from the middle to the edge.

export const FLAMME =
  'M0 1C-.72 1-.8.4-.46-.08C-.4.12-.3.2-.18.2C-.32-.3-.08-.72.12-1C.14-.56.7-.22.64.4C.6.8.36 1 0 1Z';

export const EICHENBLATT =
  'M0-1C.2-1 .32-.82.2-.66C.46-.76.6-.48.34-.3C.66-.36.74.02.36.1C.62.12.58.46.24.44C.18.58.1.64.04.7V1H-.04V.7C-.1.64-.18.58-.24.44C-.58.46-.62.12-.36.1C-.74.02-.66-.36-.34-.3C-.6-.48-.46-.76-.2-.66C-.32-.82-.2-1 0-1Z';

export const WEINBLATT =
  'M0-1C.12-.78.22-.62.3-.5C.46-.62.66-.66.86-.62C.8-.4.7-.24.6-.1C.76-.02.9.12.98.3C.74.4.5.42.34.38C.3.6.16.7 0 .6C-.16.7-.3.6-.34.38C-.5.42-.74.4-.98.3C-.9.12-.76-.02-.6-.1C-.7-.24-.8-.4-.86-.62C-.66-.66-.46-.62-.3-.5C-.22-.62-.12-.78 0-1Z';
