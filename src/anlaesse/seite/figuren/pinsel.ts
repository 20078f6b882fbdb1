/** Paints into the figure square with the figure's main colour and its ink. */
export type Maler = (c: CanvasRenderingContext2D, haupt: string, tinte: string) => void;

export type Farbe = 'haupt' | 'tinte' | `#${string}` | `rgba(${string})`;

/** The ink of a caller who names none. */
export const TINTE = '#1B1030';
export const WEISS = '#fff';
export const ORANGE = '#FFB020';
export const GELB = '#FFD24A';
export const GRUEN = '#3DB56B';
export const WAFFEL = '#E5A85A';
export const licht = (staerke: number): Farbe => `rgba(255,255,255,${staerke})`;
const RAND = licht(0.6);

const gewaehlt = (farbe: Farbe, haupt: string, tinte: string): string =>
  farbe === 'haupt' ? haupt : farbe === 'tinte' ? tinte : farbe;

/** Built when it is first painted, then kept: most pages paint a handful of figures. */
function form(texte: readonly string[]): () => Path2D {
  let pfad: Path2D | undefined;
  return () => {
    pfad ??= new Path2D(texte.join(''));
    return pfad;
  };
}

export function flaeche(farbe: Farbe, ...formen: string[]): Maler {
  const pfad = form(formen);
  return (c, haupt, tinte) => {
    c.fillStyle = gewaehlt(farbe, haupt, tinte);
    c.fill(pfad());
  };
}

export function linie(
  farbe: Farbe,
  breite: number,
  formen: string | readonly string[],
  { enden = 'round', muster = [] }: { enden?: CanvasLineCap; muster?: number[] } = {},
): Maler {
  const pfad = form([formen].flat());
  return (c, haupt, tinte) => {
    c.strokeStyle = gewaehlt(farbe, haupt, tinte);
    c.lineWidth = breite;
    c.lineCap = enden;
    c.lineJoin = 'round';
    c.setLineDash(muster);
    c.stroke(pfad());
  };
}

/** The light falls from the upper left; every figure catches it with the same brush. */
export const glanz = (...formen: string[]): Maler => linie(licht(0.55), 0.09, formen);

/** A faint glint on an ink part. */
export const schimmer = (...formen: string[]): Maler => linie(licht(0.3), 0.05, formen);

/** An ink part at the figure's edge: its thin pale rim keeps it visible on a dark ground. */
export const dunkel = (...formen: string[]): Maler =>
  bild(linie(RAND, 0.1, formen), flaeche('tinte', ...formen));

export const dunkleLinie = (breite: number, formen: string | readonly string[]): Maler =>
  bild(linie(RAND, breite + 0.07, formen), linie('tinte', breite, formen));

/** Paints parts at a fraction of their strength, for shade. */
export function getoent(staerke: number, ...lagen: Maler[]): Maler {
  return (c, haupt, tinte) => {
    const vorher = c.globalAlpha;
    c.globalAlpha = vorher * staerke;
    for (const lage of lagen) lage(c, haupt, tinte);
    c.globalAlpha = vorher;
  };
}

/** A white part that lies on the body; its soft shadow keeps it visible on a white body too. */
export const aufgelegt = (...formen: string[]): Maler =>
  bild(
    getoent(0.22, gestellt({ x: 0.03, y: 0.05 }, flaeche('tinte', ...formen))),
    flaeche(WEISS, ...formen),
  );

export function bild(...lagen: Maler[]): Maler {
  return (c, haupt, tinte) => {
    for (const lage of lagen) lage(c, haupt, tinte);
  };
}

/** For figures with ink on white: on a dark ground callers pass white ink, which would vanish. */
export function mitDunklerTinte(...lagen: Maler[]): Maler {
  const figur = bild(...lagen);
  return (c, haupt, tinte) => figur(c, haupt, /^#fff(fff)?$/i.test(tinte) ? TINTE : tinte);
}

/** Paints only what lies inside the outline. */
export function innen(umriss: string, ...lagen: Maler[]): Maler {
  const pfad = form([umriss]);
  return (c, haupt, tinte) => {
    c.save();
    c.clip(pfad());
    for (const lage of lagen) lage(c, haupt, tinte);
    c.restore();
  };
}

/** Paints a part in a square of its own: moved, then turned clockwise, then scaled. */
export const gestellt =
  (
    { x = 0, y = 0, winkel = 0, mass = 1 }: Partial<Record<'x' | 'y' | 'winkel' | 'mass', number>>,
    ...lagen: Maler[]
  ): Maler =>
  (c, haupt, tinte) => {
    c.save();
    c.translate(x, y);
    c.rotate((winkel * Math.PI) / 180);
    c.scale(mass, mass);
    for (const lage of lagen) lage(c, haupt, tinte);
    c.restore();
  };
