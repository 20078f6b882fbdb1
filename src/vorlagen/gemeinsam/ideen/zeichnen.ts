// The strokes and shapes of artwork, written as SVG text. Colours are roles: "@bg", "@accent" …

export type Punkt = readonly [x: number, y: number];

/** Short numbers keep the stored templates small. */
export const z = (wert: number): string => String(Math.round(wert * 10) / 10);
export const p = (...werte: number[]): string => werte.map(z).join(' ');

export const svg = ({ b, h }: { b: number; h: number }, inhalt: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${b}" height="${h}" viewBox="0 0 ${b} ${h}">${inhalt}</svg>`;

export const flaeche = (d: string, farbe: string): string => `<path d="${d}" fill="${farbe}"/>`;
export const linie = (d: string, farbe: string, breite: number, mehr = ''): string =>
  `<path d="${d}" fill="none" stroke="${farbe}" stroke-width="${z(breite)}" stroke-linecap="round" stroke-linejoin="round"${mehr}/>`;
export const kreis = (x: number, y: number, r: number, farbe: string): string =>
  `<circle cx="${z(x)}" cy="${z(y)}" r="${z(r)}" fill="${farbe}"/>`;
export const rechteck = (x: number, y: number, w: number, h: number, farbe: string): string =>
  `<path d="M${p(x, y)}h${z(w)}v${z(h)}h${z(-w)}z" fill="${farbe}"/>`;
export const gruppe = (lage: string, inhalt: string): string =>
  `<g transform="${lage}">${inhalt}</g>`;
/** The same drawing mirrored at the middle of a sheet of width b. */
export const gespiegelt = (b: number, inhalt: string): string =>
  inhalt + gruppe(`translate(${b} 0) scale(-1 1)`, inhalt);

/** The i-th of numbers between 0 and 1 that spread evenly and never repeat. */
export const streuung = (i: number, start = 0): number => (start + i * 0.618034) % 1;

export const reihe = <T>(n: number, bauen: (i: number) => T): T[] =>
  Array.from({ length: n }, (_, i) => bauen(i));

/** Point and direction on a curve from a over the control point b to c. */
export function aufBogen(a: Punkt, b: Punkt, c: Punkt, t: number) {
  const s = 1 - t;
  const x = s * s * a[0] + 2 * s * t * b[0] + t * t * c[0];
  const y = s * s * a[1] + 2 * s * t * b[1] + t * t * c[1];
  const dx = 2 * s * (b[0] - a[0]) + 2 * t * (c[0] - b[0]);
  const dy = 2 * s * (b[1] - a[1]) + 2 * t * (c[1] - b[1]);
  return { x, y, winkel: Math.atan2(dy, dx) };
}

export const stern = (x: number, y: number, r: number, farbe: string, zacken = 5): string => {
  const punkte = reihe(zacken * 2, (i) => {
    const winkel = (Math.PI * i) / zacken - Math.PI / 2;
    const radius = i % 2 ? r * 0.42 : r;
    return p(x + radius * Math.cos(winkel), y + radius * Math.sin(winkel));
  });
  return flaeche(`M${punkte.join('L')}z`, farbe);
};
