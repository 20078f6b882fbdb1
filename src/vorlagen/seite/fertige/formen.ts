/*
 * Draws the motifs that the artworks are put together from, each at a given point and in
 * proportion to a given size. Most shapes are described around 0, 0 and handed to gestellt with
 * their place and turn, while starShape and goldFrame work out sheet coordinates themselves. Small
 * shapes build larger ones: petals make a flower, and floralCluster layers sprigs, berries and
 * blossoms. Later strokes cover earlier ones, so the order of the calls is part of the look.
 * Stroke widths here mostly have a floor of 1, which keeps fine lines visible on a small preview.
 */
import {
  alpha,
  type Farbe,
  gestellt,
  goldFoil,
  linie,
  oval,
  type Punkt,
  rahmen,
  raute,
  ring,
  type Stift,
  scheibe,
  schwung,
  strich,
  vieleck,
} from './pinsel.ts';

// Blossoms, leaves, stars and frames, each around a point of the sheet.

const UMLAUF = 6.283;
const reihe = (n: number, malen: (i: number) => void): void => {
  for (let i = 0; i < n; i++) malen(i);
};

/**
 * The oval is centred 0.55 s out and is 0.62 s long to each side, so a petal reaches 1.17 s
 * outwards and 0.07 s past the centre. That overlap closes the middle of a flower.
 */
function petal(c: Stift, x: number, y: number, s: number, drehung: number, farbe: Farbe): void {
  gestellt(c, x, y, drehung, () => oval(c, 0, -0.55 * s, 0.34 * s, 0.62 * s, farbe));
}

export function flower(c: Stift, x: number, y: number, s: number, farbe: Farbe, kern: Farbe): void {
  // Five steps of 1.2566 make a full turn. The core comes last and hides where the petals meet.
  reihe(5, (i) => petal(c, x, y, s, i * 1.2566, farbe));
  scheibe(c, x, y, 0.22 * s, kern);
}

export function leafBranch(
  c: Stift,
  x: number,
  y: number,
  l: number,
  drehung: number,
  farbe: Farbe,
): void {
  gestellt(c, x, y, drehung, () => {
    c.lineCap = 'round';
    schwung(c, [0, 0], [0.5 * l, -0.12 * l], [l, 0], farbe, Math.max(1, 0.02 * l));
    // Leaves sit at 1/7 to 6/7 of the length, leaving both ends bare, and lean to alternate sides.
    // The sine lifts them along with the bend of the stem.
    for (let i = 1; i <= 6; i++) {
      const ort: Punkt = [(i / 7) * l, -Math.sin((i / 7) * Math.PI) * 0.1 * l];
      gestellt(c, ...ort, i % 2 ? -0.9 : 0.9, () =>
        oval(c, 0, -0.07 * l, 0.035 * l, 0.09 * l, farbe),
      );
    }
  });
}

/** A star with four points. */
export function starShape(c: Stift, x: number, y: number, s: number, farbe: Farbe): void {
  // Even corners lie at s and odd ones at 0.38 s, 45 degrees apart, so the points face right,
  // down, left and up.
  const ecken = Array.from({ length: 8 }, (_, i): Punkt => {
    const r = i % 2 ? 0.38 * s : s;
    return [x + r * Math.cos((i * Math.PI) / 4), y + r * Math.sin((i * Math.PI) / 4)];
  });
  vieleck(c, ecken, farbe);
}

export function snowflake(c: Stift, x: number, y: number, s: number, farbe: Farbe): void {
  gestellt(c, x, y, 0, () => {
    c.lineCap = 'round';
    reihe(6, () => {
      // The turns add up, one sixth of a circle for each arm, so every arm can be drawn straight
      // up.
      c.rotate(Math.PI / 3);
      // A new path for each arm; otherwise the earlier arms would be stroked again and look
      // heavier.
      c.beginPath();
      c.moveTo(0, 0);
      c.lineTo(0, -s);
      for (const seite of [1, -1]) {
        c.moveTo(0, -0.55 * s);
        c.lineTo(seite * 0.28 * s, -0.78 * s);
      }
      strich(c, farbe, Math.max(1, 0.12 * s));
    });
  });
}

export function fireworkBurst(c: Stift, x: number, y: number, s: number, farbe: Farbe): void {
  gestellt(c, x, y, 0, () => {
    c.lineCap = 'round';
    reihe(14, (i) => {
      const [cos, sin] = [Math.cos((i / 14) * UMLAUF), Math.sin((i / 14) * UMLAUF)];
      // Ray lengths cycle through 0.75, 0.87 and 0.99 of s, which keeps the rim uneven. Rays start
      // at 0.25 s, so the middle stays open for the caller.
      const weit = s * (0.75 + 0.12 * (i % 3));
      const strahl: Punkt[] = [
        [0.25 * s * cos, 0.25 * s * sin],
        [weit * cos, weit * sin],
      ];
      linie(c, strahl, farbe, Math.max(1, 0.03 * s));
      scheibe(c, weit * cos, weit * sin, 0.04 * s, farbe);
    });
  });
}

export function heart(c: Stift, x: number, y: number, s: number, farbe: Farbe, drehung = 0): void {
  gestellt(c, x, y, drehung, () => {
    c.beginPath();
    // The notch lies 0.32 s below the given point and the tip 0.92 s below it. The heart therefore
    // hangs under its anchor, and a turn swings it around that point.
    c.moveTo(0, 0.32 * s);
    c.bezierCurveTo(0.6 * s, -0.32 * s, 0.95 * s, 0.28 * s, 0, 0.92 * s);
    c.bezierCurveTo(-0.95 * s, 0.28 * s, -0.6 * s, -0.32 * s, 0, 0.32 * s);
    c.fillStyle = farbe;
    c.fill();
  });
}

/** A quarter of a circle with rays and arcs. */
export function fan(
  c: Stift,
  x: number,
  y: number,
  s: number,
  drehung: number,
  farbe: Farbe,
): void {
  gestellt(c, x, y, drehung, () => {
    c.lineCap = 'round';
    const breite = Math.max(1, 0.02 * s);
    reihe(7, (i) => {
      // Dividing by 6 puts the first of the seven rays at 0 and the last at exactly a quarter
      // turn. Unturned, the fan opens to the right and down, as a top left corner needs.
      const winkel = ((i / 6) * Math.PI) / 2;
      const ende: Punkt = [s * Math.cos(winkel), s * Math.sin(winkel)];
      linie(c, [[0, 0], ende], farbe, breite);
    });
    for (const k of [1, 2, 3]) {
      ring(c, 0, 0, s * (0.34 + 0.22 * k), farbe, breite, 0, Math.PI / 2);
    }
  });
}

function peony(
  c: Stift,
  x: number,
  y: number,
  s: number,
  aussen: Farbe,
  mitte: Farbe,
  innen: Farbe,
): void {
  // Lays n petals evenly around the centre, with start shifting the whole ring so that its petals
  // fall between those of its neighbour.
  const kranz = (n: number, start: number, weit: number, rx: number, ry: number, farbe: Farbe) =>
    reihe(n, (i) =>
      gestellt(c, x, y, (i * UMLAUF) / n + start, () =>
        oval(c, 0, -weit * s, rx * s, ry * s, farbe),
      ),
    );
  // From the outside in, because each ring must cover the feet of the one before. The outermost
  // petals reach 0.64 + 0.68 = 1.32 s, more than the size passed in.
  kranz(9, 0, 0.64, 0.34, 0.68, aussen);
  kranz(8, 0.4, 0.42, 0.27, 0.46, mitte);
  kranz(6, 0, 0.22, 0.17, 0.28, innen);
  scheibe(c, x, y, 0.15 * s, innen);
}

/** A sprig of eucalyptus with pairs of round leaves. */
export function euca(
  c: Stift,
  x: number,
  y: number,
  l: number,
  drehung: number,
  farbe1: Farbe,
  farbe2: Farbe,
): void {
  gestellt(c, x, y, drehung, () => {
    c.lineCap = 'round';
    const stiel = Math.max(1, 0.018 * l);
    schwung(c, [0, 0], [0.5 * l, -0.16 * l], [l, -0.03 * l], farbe2, stiel);
    for (let i = 1; i <= 7; i++) {
      const p = i / 8;
      // Leaves shrink towards the tip, from about 0.094 l at the first pair to 0.061 l at the
      // seventh.
      const r = 0.1 * l * (1 - 0.45 * p);
      for (const seite of [-1, 1]) {
        gestellt(c, p * l, -Math.sin(p * Math.PI) * 0.14 * l - p * 0.03 * l, seite * 0.85, () =>
          oval(c, 0, -r, 0.72 * r, r, i % 2 ? farbe1 : farbe2),
        );
      }
    }
  });
}

export function berrySprig(
  c: Stift,
  x: number,
  y: number,
  s: number,
  drehung: number,
  farbe: string,
): void {
  gestellt(c, x, y, drehung, () =>
    reihe(5, (i) => {
      // The berries follow a loose spiral: the first sits on the origin, and the fifth has swung
      // back to about -0.33 s across and -0.65 s up. The absolute value keeps them on one side.
      const ort: Punkt = [
        Math.cos(0.5 * i) * 0.2 * i * s,
        -Math.abs(Math.sin(0.5 * i)) * 0.18 * i * s,
      ];
      linie(c, [[0, 0], ort], alpha(farbe, 0.7), Math.max(1, 0.06 * s));
      scheibe(c, ...ort, 0.12 * s, farbe);
    }),
  );
}

/** A double frame with a diamond on each corner. */
export function goldFrame(c: Stift, w: number, h: number, rand: number): void {
  const m = Math.min(w, h);
  const o = rand * m;
  rahmen(c, w, h, o, goldFoil(c, o, o, w - o, h - o), 0.011 * m);
  const o2 = o + 0.02 * m;
  // This foil runs along the other diagonal, so the two lines shine in different places.
  rahmen(c, w, h, o2, goldFoil(c, w - o2, o2, o2, h - o2), 0.0035 * m);
  for (const y of [o, h - o]) {
    for (const x of [o, w - o]) {
      raute(c, x, y, 0.026 * m, goldFoil(c, -0.014 * m, 0, 0.014 * m, 0));
    }
  }
}

/**
 * Colours of a bouquet: the p group for the large peony and the q group for the smaller one, each
 * from the outer petals inwards. They are strings because some of them pass through alpha.
 */
export interface Strauss {
  pOut: string;
  pMid: string;
  pIn: string;
  qOut: string;
  qMid: string;
  qIn: string;
  leaf1: string;
  leaf2: string;
  berry: string;
}

/** The lush bouquet for a corner. */
export function floralCluster(
  c: Stift,
  x: number,
  y: number,
  s: number,
  drehung: number,
  { pOut, pMid, pIn, qOut, qMid, qIn, leaf1, leaf2, berry }: Strauss,
): void {
  gestellt(c, x, y, drehung, () => {
    // Greenery goes first so that the blossoms cover the stems. The longest sprig reaches 1.5 s,
    // which decides how much room a corner needs.
    euca(c, 0, 0, 1.5 * s, -0.3, leaf1, leaf2);
    euca(c, 0, 0, 1.25 * s, 0.5, leaf2, leaf1);
    euca(c, 0, 0, 1.05 * s, 1.5, leaf1, leaf2);
    berrySprig(c, 0.1 * s, 0.1 * s, 0.5 * s, 0.3, berry);
    peony(c, 0, 0, 0.62 * s, pOut, pMid, pIn);
    peony(c, 0.78 * s, 0.5 * s, 0.4 * s, qOut, qMid, qIn);
    flower(c, -0.55 * s, 0.5 * s, 0.2 * s, alpha(qOut, 0.95), alpha(pIn, 0.9));
  });
}
