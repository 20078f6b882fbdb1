/**
 * Outlines as path texts in the figure square: -1 to 1 on both axes, y growing downwards.
 * Angles are degrees, clockwise from the top. Closed outlines run clockwise, so that those of one
 * fill unite where they overlap.
 */
export type Punkt = readonly [x: number, y: number];

const ZAHL = /-?\d*\.?\d+/g;
const zahlen = (worte: string) => (worte.match(ZAHL) ?? []).map(Number);
const text = (...werte: number[]) => werte.map((wert) => +wert.toFixed(4)).join(' ');

export function polar(winkel: number, radius: number, x = 0, y = 0): Punkt {
  const w = (winkel * Math.PI) / 180;
  return [x + radius * Math.sin(w), y - radius * Math.cos(w)];
}

export const oval = (x: number, y: number, rx: number, ry: number, winkel = 0): string => {
  const w = (winkel * Math.PI) / 180;
  const [dx, dy] = [rx * Math.cos(w), rx * Math.sin(w)];
  const halb = (nachX: number, nachY: number) =>
    `A${text(rx, ry, winkel)} 0 1 ${text(nachX, nachY)}`;
  return `M${text(x - dx, y - dy)}${halb(x + dx, y + dy)}${halb(x - dx, y - dy)}Z`;
};

export const kreis = (x: number, y: number, radius: number): string => oval(x, y, radius, radius);

/** An open arc, clockwise from one angle to the other. */
export function bogen(x: number, y: number, radius: number, von: number, bis: number): string {
  const weit = bis - von > 180 ? 1 : 0;
  const [anfang, ende] = [polar(von, radius, x, y), polar(bis, radius, x, y)];
  return `M${text(...anfang)}A${text(radius, radius, 0)} ${weit} 1 ${text(...ende)}`;
}

const paare = (werte: readonly number[]): Punkt[] =>
  werte.flatMap((x, i) => (i % 2 ? [] : [[x, werte[i + 1]!] as const]));

export const strecke = (von: Punkt, bis: Punkt): string => `M${text(...von)}L${text(...bis)}`;

/**
 * A polygon whose corners are cut off `weich` before the point and rounded. Fixed corners may come
 * as text: "x y, x y, …".
 */
export function vieleck(eckpunkte: readonly Punkt[] | string, weich = 0.08): string {
  const punkte = typeof eckpunkte === 'string' ? paare(zahlen(eckpunkte)) : eckpunkte;
  const richtung = ([x, y]: Punkt, [zielX, zielY]: Punkt): Punkt => {
    const weg = Math.hypot(zielX - x, zielY - y);
    const anteil = Math.min(weich, weg / 2) / weg;
    return [x + (zielX - x) * anteil, y + (zielY - y) * anteil];
  };
  const ecken = punkte.map((ecke, i) => {
    const vor = richtung(ecke, punkte.at(i - 1)!);
    const nach = richtung(ecke, punkte[(i + 1) % punkte.length]!);
    return `${text(...vor)}Q${text(...ecke, ...nach)}`;
  });
  return `M${ecken.join('L')}Z`;
}

export const kasten = (x: number, y: number, breite: number, hoehe: number, weich = 0.1): string =>
  vieleck(
    [
      [x, y],
      [x + breite, y],
      [x + breite, y + hoehe],
      [x, y + hoehe],
    ],
    weich,
  );

export const stern = (x: number, y: number, aussen: number, innen: number, zacken = 5): string =>
  vieleck(
    rundum(zacken * 2, (winkel, i) => polar(winkel, i % 2 ? innen : aussen, x, y)),
    aussen * 0.2,
  );

/** Calls `form` for `anzahl` angles spread evenly over the full turn, starting at the top. */
export const rundum = <T>(anzahl: number, form: (winkel: number, i: number) => T): T[] =>
  Array.from({ length: anzahl }, (_, i) => form((360 / anzahl) * i, i));

/**
 * Closes a right half with its mirror image. The half runs from the top of the middle line to its
 * bottom and is written in M, L and C.
 */
export function gespiegelt(haelfte: string): string {
  const zuege = [...haelfte.matchAll(/([MLC])([^MLC]*)/g)].map(([, art = '', worte = '']) => ({
    art,
    punkte: paare(zahlen(worte)),
  }));
  const zurueck = zuege.slice(1).map(({ art, punkte }, i) => {
    // A stretch walked backwards ends where the one before it ended.
    const weg = [zuege[i]!.punkte.at(-1)!, ...punkte.slice(0, -1)];
    return (
      art +
      weg
        .reverse()
        .map(([x, y]) => text(-x, y))
        .join(' ')
    );
  });
  return `${haelfte}${zurueck.reverse().join('')}Z`;
}

/** The same outline at another size about the middle of the square; not for outlines with arcs. */
export const verkleinert = (form: string, mass: number): string =>
  form.replace(ZAHL, (zahl) => ` ${text(Number(zahl) * mass)}`);
