/*
 * Paints decorations along the edges of a sheet; kunst.ts spreads this module's exports into ART,
 * so each exported function can be chosen by its name. A painting takes m from the shorter side,
 * then draws straight onto the context, later shapes covering earlier ones. Scattered pieces draw
 * their numbers from rng with a fixed seed, so adding, dropping or reordering an n() call moves
 * the pieces painted after it. Helpers such as passmarken and WOLKE stay unexported, because each
 * export has to satisfy the type Kunst. Colours pass through alpha, which reads them as '#rrggbb'.
 */
import { heart, leafBranch, snowflake, starShape } from './formen.ts';
import type { Kunst } from './kunst.ts';
import {
  alpha,
  bloom,
  type Farbe,
  grainField,
  lg,
  linie,
  oval,
  rahmen,
  raute,
  ring,
  rng,
  type Stift,
  scheibe,
  schwung,
} from './pinsel.ts';

const { PI } = Math;

export const corporate: Kunst = (c, w, h, { accent }) => {
  const m = Math.min(w, h);
  // o is the distance of the brackets from the edges, l the length of an arm. With m = 1000 the
  // outer bracket runs from 50 to 180 and the inner one from 70 to 180.
  const [o, l] = [0.05 * m, 0.13 * m];
  const stufen = [
    [0, alpha(accent, 0.22)],
    [1, alpha(accent, 0)],
  ] as const;
  c.fillStyle = lg(c, 0, 0, w, 0.05 * m, stufen);
  c.fillRect(0, 0, w, 0.09 * m);
  // The same stops run backwards from the bottom right corner, so this band fades to the left
  // while the upper one fades to the right.
  c.fillStyle = lg(c, w, h, 0, h - 0.05 * m, stufen);
  c.fillRect(0, h - 0.09 * m, w, 0.09 * m);

  // linie leaves the cap as it finds it, so it is set once for all lines of this painting.
  c.lineCap = 'square';
  // The brackets reach as far as the outer ones, however far they lie inside.
  for (const [innen, deckung, breite] of [
    [0, 0.95, 0.009],
    [0.02 * m, 0.5, 0.0035],
  ] as const) {
    const [a, b] = [o + innen, o + l];
    const farbe = alpha(accent, deckung);
    linie(
      c,
      [
        [a, b],
        [a, a],
        [b, a],
      ],
      farbe,
      breite * m,
    );
    linie(
      c,
      [
        [w - b, h - a],
        [w - a, h - a],
        [w - a, h - b],
      ],
      farbe,
      breite * m,
    );
  }
  linie(
    c,
    [
      [o, h - o],
      [o + 1.5 * l, h - o],
    ],
    alpha(accent, 0.45),
    0.003 * m,
  );
  linie(
    c,
    [
      [w - o - 1.5 * l, o],
      [w - o, o],
    ],
    alpha(accent, 0.45),
    0.003 * m,
  );
  for (let i = 0; i < 5; i++) {
    for (let j = 0; j < 5; j++) {
      // The grid of dots starts 1.1 arms inside the corner point; with m = 1000 its columns lie
      // 193 to 97 pixels from the right edge.
      const ort = [w - o - 1.1 * l + 0.024 * m * i, h - o - 1.1 * l + 0.024 * m * j] as const;
      // i + j runs from 0 to 8, so the opacity grows from 0.12 to 0.27 towards the bottom right
      // corner.
      scheibe(c, ...ort, 0.0035 * m, alpha(accent, 0.12 + (0.3 * (i + j)) / 16));
    }
  }
};

/** Corners whose arms point into the sheet. */
function passmarken(
  c: Stift,
  w: number,
  h: number,
  rand: number,
  arm: number,
  farbe: Farbe,
  breite: number,
): void {
  // sy and sx are the directions into the sheet: at the bottom edge y is h - rand, and sy = -1
  // sends the arm upwards.
  for (const [y, sy] of [
    [rand, 1],
    [h - rand, -1],
  ] as const) {
    for (const [x, sx] of [
      [rand, 1],
      [w - rand, -1],
    ] as const) {
      linie(
        c,
        [
          [x, y + sy * arm],
          [x, y],
          [x + sx * arm, y],
        ],
        farbe,
        breite,
      );
    }
  }
}

export const cleanFrame: Kunst = (c, w, h, { accent }) => {
  const m = Math.min(w, h);
  // The lower bound of 1 keeps lines visible on small previews: with m = 200 this one would be 0.9
  // pixels wide.
  rahmen(c, w, h, 0.03 * m, alpha(accent, 0.6), Math.max(1, 0.0045 * m));
  rahmen(c, w, h, 0.042 * m, alpha(accent, 0.3), Math.max(1, 0.002 * m));
  const breite = Math.max(1, 0.004 * m);
  // The marks and the diamonds share the inset 0.03 * m with the outer frame and must move along
  // with it.
  passmarken(c, w, h, 0.03 * m, 0.045 * m, alpha(accent, 0.85), breite);
  for (const y of [0.03 * m, h - 0.03 * m]) raute(c, w / 2, y, 0.016 * m, alpha(accent, 0.8));
};

export const minimalLine: Kunst = (c, w, h, { accent }) => {
  const m = Math.min(w, h);
  c.lineCap = 'butt';
  const y = 0.06 * m;
  linie(
    c,
    [
      [0.12 * w, y],
      [0.88 * w, y],
    ],
    alpha(accent, 0.8),
    Math.max(1, 0.004 * m),
  );
  scheibe(c, w / 2, y, 0.008 * m, alpha(accent, 0.9));
  const breite = Math.max(1, 0.0035 * m);
  // The arms end at 0.1 * m, short of the line's start at 0.12 * w, since w is at least m.
  passmarken(c, w, h, 0.05 * m, 0.05 * m, alpha(accent, 0.55), breite);
};

/**
 * Discs of one cloud as offset x, offset y and radius, in units of the cloud's size s.
 */
const WOLKE = [
  [0, 0, 1],
  [0.8, -0.25, 0.75],
  [1.6, 0, 0.85],
  [0.8, 0.3, 0.9],
  [-0.5, 0.1, 0.6],
] as const;

export const softSky: Kunst = (c, w, h, { accent }) => {
  const m = Math.min(w, h);
  bloom(c, 0.12 * w, 0.12 * m, 0.3 * m, accent);
  bloom(c, w - 0.12 * m, 0.1 * m, 0.26 * m, '#f3d9e6');
  for (const [x, y, s] of [
    [0.09 * m, 0.12 * m, 0.03 * m],
    [w - 0.22 * m, 0.09 * m, 0.026 * m],
    [0.5 * w, 0.05 * m, 0.02 * m],
  ] as const) {
    for (const [dx, dy, r] of WOLKE) {
      scheibe(c, x + dx * s, y + dy * s, r * s, alpha('#ffffff', 0.95));
    }
    // The shading needs a loop of its own: within the first one, later white discs would cover it.
    // Each shade is smaller than its disc and shifted down by 0.35 r, so it shows 0.15 r below the
    // white.
    for (const [dx, dy, r] of WOLKE) {
      scheibe(c, x + dx * s, y + (dy + 0.35 * r) * s, 0.8 * r * s, alpha(accent, 0.18));
    }
  }
  // A dove, far away.
  c.lineCap = 'round';
  // Angles run clockwise from the right, so 1.1 to 1.9 PI is the upper arc. The centres lie closer
  // together than the arcs are wide, which makes the two wings cross in the middle.
  for (const seite of [-1, 1]) {
    const ort = [0.5 * w + seite * 0.02 * m, 0.16 * m] as const;
    ring(c, ...ort, 0.03 * m, alpha(accent, 0.55), 0.006 * m, 1.1 * PI, 1.9 * PI);
  }
  const n = rng(17);
  for (let i = 0; i < 14; i++) {
    const x = n() * w;
    const k = n();
    // k picks the edge and also the place there: 0.5 gives 0.11 h, 0.8 gives 0.972 h. The middle
    // of the sheet stays free for the photos.
    const y = k < 0.6 ? 0.22 * k * h : h - 0.14 * (1 - k) * h;
    starShape(c, x, y, m * (0.004 + 0.006 * n()), alpha(accent, 0.8));
  }
  for (const [rand, mitte, deckung, breite] of [
    [0.04, 0.09, 0.5, 0.005],
    [0.065, 0.11, 0.25, 0.003],
  ] as const) {
    const y = h - rand * m;
    const farbe = alpha(accent, deckung);
    // A quadratic curve rises just halfway to its control point, so the first one peaks at (0.04 +
    // 0.09) / 2 = 0.065 m above the bottom edge.
    schwung(c, [0, y], [w / 2, h - mitte * m], [w, y], farbe, breite * m);
  }
};

export const snow: Kunst = (c, w, h, { accent }) => {
  const m = Math.min(w, h);
  const n = rng(13);
  // With this one accent the flakes turn cream instead. The comparison is with the exact string,
  // so a changed accent in the table would colour the flakes again.
  const flocke = accent === '#7ee081' ? '#f6f1e7' : accent;
  const [dunkel, hell] = [alpha('#3c5a41', 0.92), alpha('#4e6f52', 0.92)];
  bloom(c, 0.08 * m, 0.06 * m, 0.28 * m, '#bfe0ff');
  bloom(c, w - 0.08 * m, 0.06 * m, 0.28 * m, '#bfe0ff');
  for (let i = 0; i < 6; i++) {
    const laenge = m * (0.17 + 0.04 * (i % 2));
    // Dividing by 5 puts the first of the six branches on the left edge and the last on the right
    // edge.
    leafBranch(c, (i / 5) * w, 0.05 * m, laenge, i % 2 ? 0.25 : -0.25, i % 2 ? hell : dunkel);
  }
  for (let i = 0; i < 4; i++) {
    // These x positions are those of the four inner branches.
    oval(c, w * (0.2 + 0.2 * i), 0.1 * m, 0.014 * m, 0.022 * m, alpha('#8a6a3a', 0.8));
  }
  for (let i = 0; i < 8; i++) {
    const oben = n() < 0.5;
    const x = n() * w;
    const rand = 0.14 * n() * h;
    const y = oben ? 0.04 * m + rand : h - rand;
    snowflake(c, x, y, m * (0.014 + 0.022 * n()), alpha(flocke, 0.85));
  }
  for (let i = 0; i < 34; i++) {
    const k = n();
    const x = n() * w;
    const r = m * (0.002 + 0.005 * n());
    const y = k < 0.6 ? 0.28 * k * h : h - 0.22 * (1 - k) * h;
    scheibe(c, x, y, r, alpha('#ffffff', 0.8));
  }
  leafBranch(c, 0.04 * m, h - 0.04 * m, 0.18 * m, -0.5, hell);
  // PI + 0.5 is the mirror image of the angle -0.5 on the left.
  leafBranch(c, w - 0.04 * m, h - 0.04 * m, 0.18 * m, PI + 0.5, dunkel);
};

export const filmEdge: Kunst = (c, w, h, { fg }) => {
  const m = Math.min(w, h);
  const [b, q] = [0.05 * m, 0.02 * m];
  c.fillStyle = alpha(fg, 0.1);
  c.fillRect(0, 0, b, h);
  c.fillRect(w - b, 0, b, h);
  c.fillStyle = alpha(fg, 0.28);
  const schritt = 2.2 * q;
  // Stops half a step before the bottom, so the last hole fits whole: with m = h = 1000 the step
  // is 44 and the last hole spans 968 to 983.6.
  for (let i = 1; i * schritt < h - 0.5 * schritt; i++) {
    // 0.3 b + q + 0.3 b equals b, which centres the holes in their bands.
    for (const x of [0.3 * b, w - 0.3 * b - q]) {
      c.beginPath();
      c.roundRect(x, i * schritt, q, 0.78 * q, 0.2 * q);
      c.fill();
    }
  }
  linie(
    c,
    [
      [b, 0.02 * m],
      [w - b, 0.02 * m],
    ],
    alpha(fg, 0.2),
    Math.max(1, 0.002 * m),
  );
  grainField(c, w, h, 0.035, 11);
};

export const polaroid: Kunst = (c, w, h, { fg, accent }) => {
  const m = Math.min(w, h);
  const p = 0.05 * m;
  // Keeps the shadow to the white frame; without the restore, the tape and the lines would cast
  // one too.
  c.save();
  c.shadowColor = 'rgba(0,0,0,.28)';
  c.shadowBlur = 0.03 * m;
  c.shadowOffsetY = 0.012 * m;
  c.fillStyle = 'rgba(255,255,255,.98)';
  // In one piece: four edges would cast their shadows on each other.
  c.beginPath();
  c.rect(0.5 * p, 0.5 * p, w - p, h - p);
  // Under the even-odd rule this inner rectangle becomes a hole for the photo. With m = 1000 the
  // white is 25 pixels wide at the sides and 95 at the foot.
  c.rect(p, p, w - 2 * p, h - p - 0.12 * m);
  c.fill('evenodd');
  c.restore();
  c.strokeStyle = 'rgba(0,0,0,.05)';
  c.lineWidth = 0.006 * m;
  c.strokeRect(p, p, w - 2 * p, h - p - 0.12 * m);

  for (const [x, drehung] of [
    [0.05 * m, -0.32],
    [w - 0.16 * m, 0.32],
  ] as const) {
    c.save();
    c.translate(x, 0.015 * m);
    // Turns the strip of tape around its top left corner, where translate has put the origin.
    c.rotate(drehung);
    c.fillStyle = alpha(accent, 0.45);
    c.fillRect(0, 0, 0.13 * m, 0.042 * m);
    c.strokeStyle = alpha(accent, 0.6);
    c.lineWidth = 1;
    c.strokeRect(0, 0, 0.13 * m, 0.042 * m);
    c.restore();
  }
  c.lineCap = 'round';
  const y = h - 0.045 * m;
  linie(
    c,
    [
      [0.28 * w, y],
      [0.62 * w, y],
    ],
    alpha(fg, 0.45),
    0.004 * m,
  );
  heart(c, 0.68 * w, h - 0.05 * m, 0.016 * m, alpha(accent, 0.8));
};
