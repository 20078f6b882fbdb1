/*
 * Paints the artworks with flowers, gold and hearts, using the shapes from the neighbouring module
 * and the same signature as the other artworks. Motifs are mostly anchored to corners or to the
 * middle of an edge, at distances given as shares of the shorter side m, so they hold their place
 * on a card and on a strip. Soft glows are laid before the motifs and grain after them, since each
 * call paints over what is already there. Where pieces are scattered, a fixed seed and the order
 * of the calls to n decide their places.
 */
import {
  berrySprig,
  euca,
  fan,
  floralCluster,
  flower,
  goldFrame,
  heart,
  leafBranch,
  starShape,
} from './formen.ts';
import type { Kunst } from './kunst.ts';
import {
  alpha,
  bloom,
  gestellt,
  goldFoil,
  grainField,
  isLight,
  kugel,
  linie,
  plaettchen,
  rahmen,
  ring,
  rng,
  scheibe,
  schwung,
} from './pinsel.ts';

const { PI } = Math;

/** Bouquets in two corners, eucalyptus in the others, and two rings at the foot. */
export const weddingGold: Kunst = (c, w, h, { fg }) => {
  const m = Math.min(w, h);
  goldFrame(c, w, h, 0.035);
  const strauss = {
    pOut: '#f6ecd2',
    pMid: '#efe0b8',
    pIn: '#e6cd8f',
    qOut: '#fff6df',
    qMid: '#f0dcac',
    qIn: '#dcbf82',
    leaf1: alpha(fg, 0.9),
    leaf2: '#c9a24a',
    berry: '#e8c25e',
  };
  // The longest sprig of a bouquet is 1.5 s, here 0.3 m, or 360 pixels on a print 1200 high.
  const s = 0.2 * m;
  floralCluster(c, 0.12 * m, 0.12 * m, s, 0.4, strauss);
  // Half a turn more makes the bouquet open up and to the left, into the sheet from the opposite
  // corner.
  floralCluster(c, w - 0.12 * m, h - 0.12 * m, s, PI + 0.4, strauss);
  // At 0.75 PI the sprig points down and to the left, and the one below at -0.25 PI points up and
  // to the right, so both lead inwards.
  euca(c, w - 0.1 * m, 0.1 * m, 0.8 * s, 0.75 * PI, alpha(fg, 0.85), '#c9a24a');
  euca(c, 0.1 * m, h - 0.1 * m, 0.8 * s, -0.25 * PI, alpha(fg, 0.85), '#c9a24a');

  const [x, y, r] = [w / 2, h - 0.075 * m, 0.032 * m];
  const gold = goldFoil(c, x - r, y - r, x + r, y + r);
  // The centres are 1.24 r apart, less than two radii, so the rings interlock.
  for (const seite of [-1, 1]) ring(c, x + seite * 0.62 * r, y, r, gold, 0.009 * m);
  for (const seite of [-1, 1]) {
    // The lines end 1.9 r from the middle, just short of the rings, which reach 1.62 r.
    const enden = [0.14 * m, 1.9 * r].map((a) => [x + seite * a, y] as const);
    linie(c, enden, alpha(fg, 0.5), 0.003 * m);
  }
  grainField(c, w, h, 0.05, 3);
};

export const blushFloral: Kunst = (c, w, h, { fg }) => {
  const m = Math.min(w, h);
  const n = rng(7);
  // The glows come first, so that they tint the ground and not the petals.
  bloom(c, 0.1 * m, 0.1 * m, 0.3 * m, '#e7a7ac');
  bloom(c, w - 0.12 * m, h - 0.12 * m, 0.32 * m, '#d98a9a');
  bloom(c, w - 0.1 * m, 0.14 * m, 0.18 * m, '#e8c9a0');
  const [leaf1, leaf2] = ['#9aa87c', '#7d8f63'];
  const strauss = {
    pOut: '#e79aa2',
    pMid: '#dd8791',
    pIn: '#b95f6b',
    qOut: '#f0c0b0',
    qMid: '#e7a7a0',
    qIn: '#c9737a',
    leaf1,
    leaf2,
    berry: '#c98f8f',
  };
  floralCluster(c, 0.11 * m, 0.1 * m, 0.19 * m, 0.5, strauss);
  floralCluster(c, w - 0.11 * m, h - 0.11 * m, 0.19 * m, PI + 0.5, strauss);
  flower(c, w - 0.1 * m, 0.09 * m, 0.045 * m, alpha('#e79aa2', 0.95), alpha(fg, 0.9));
  euca(c, w - 0.13 * m, 0.12 * m, 0.16 * m, 0.8 * PI, leaf1, leaf2);
  euca(c, 0.12 * m, h - 0.11 * m, 0.15 * m, -0.2, leaf1, leaf2);
  for (let i = 0; i < 22; i++) {
    const x = n() * w;
    // The same number chooses the edge and the distance, which keeps the dots within a tenth of
    // the height from the top or bottom.
    const k = n();
    const y = k < 0.5 ? 0.2 * k * h : h - 0.2 * (1 - k) * h;
    scheibe(c, x, y, m * (0.003 + 0.004 * n()), alpha(fg, 0.3));
  }
};

export const botanical: Kunst = (c, w, h, { bg, accent }) => {
  const m = Math.min(w, h);
  // Darker greens on a light ground and paler ones on a dark ground keep the leaves visible.
  const [l1, l2] = isLight(bg) ? ['#8fa06a', '#728a52'] : ['#a9c07e', '#8aa267'];
  for (let i = 0; i < 6; i++) {
    const t = i % 2 ? 0.2 : -0.2;
    // Dividing by 5 spreads the six sprigs from one side edge to the other. Those at the top point
    // roughly to the right and those at the foot to the left, with their leaf colours swapped.
    const x = (i / 5) * w;
    euca(c, x, 0.05 * m, m * (0.16 + 0.04 * (i % 2)), t + 0.05 * i, l1, l2);
    euca(c, x, h - 0.05 * m, m * (0.16 + 0.05 * (i % 2)), PI + t, l2, l1);
  }
  for (const [x, y] of [
    [0.09 * m, 0.09 * m],
    [w - 0.09 * m, h - 0.09 * m],
  ] as const) {
    flower(c, x, y, 0.05 * m, alpha('#f6f1e7', 0.95), alpha(accent, 0.9));
  }
  // Berries take the two corners that have no blossom.
  berrySprig(c, w - 0.12 * m, 0.1 * m, 0.09 * m, 1.2, accent);
  berrySprig(c, 0.12 * m, h - 0.1 * m, 0.09 * m, -1.9, accent);
};

export const artDeco: Kunst = (c, w, h, { fg, bg }) => {
  const m = Math.min(w, h);
  // The inner line lies at 0.072 m, about 86 pixels on a print 1200 high, while the photo of
  // GERAHMT starts at 128. Moving the frame further in would let the cleared photo cut into it.
  const o = 0.05 * m;
  rahmen(c, w, h, o, goldFoil(c, o, o, w - o, h - o), 0.01 * m);
  const o2 = o + 0.022 * m;
  rahmen(c, w, h, o2, goldFoil(c, w - o2, o2, o2, h - o2), 0.0035 * m);

  const s = 0.18 * m;
  // The fans start 0.008 m inside the outer line, and each corner turns its fan by another quarter
  // so that it opens into the sheet.
  const e = o + 0.008 * m;
  const ecken = [
    [e, e, 0],
    [w - e, e, PI / 2],
    [w - e, h - e, PI],
    [e, h - e, -PI / 2],
  ] as const;
  for (const [x, y, drehung] of ecken) {
    gestellt(c, x, y, drehung, () => {
      c.fillStyle = alpha(fg, 0.16);
      // Every other of seven equal wedges is filled, so the first and the last one both carry
      // colour. They lie under the rays and arcs that fan draws afterwards.
      for (let i = 0; i < 7; i += 2) {
        c.beginPath();
        c.moveTo(0, 0);
        c.arc(0, 0, s, ((i / 7) * PI) / 2, (((i + 1) / 7) * PI) / 2);
        c.fill();
      }
    });
    fan(c, x, y, s, drehung, goldFoil(c, x - s, y, x + s, y));
  }

  const x = w / 2;
  for (const y of [o + 0.03 * m, h - o - 0.03 * m]) {
    // The foil is measured from 0, because a canvas gradient follows the transform in force when
    // it is painted.
    const raute = goldFoil(c, -0.018 * m, 0, 0.018 * m, 0);
    plaettchen(c, x, y, PI / 4, 0.032 * m, 0.032 * m, raute);
    // A smaller piece in the ground colour makes the diamond look hollow.
    plaettchen(c, x, y, PI / 4, 0.014 * m, 0.014 * m, alpha(bg, 0.9));
    const gold = goldFoil(c, x - 0.1 * m, y, x + 0.1 * m, y);
    for (const seite of [-1, 1]) {
      const enden = [0.11, 0.035].map((a) => [x + seite * a * m, y] as const);
      linie(c, enden, gold, 0.004 * m);
    }
    // The dots go over the inner ends of the lines, which stop at 0.035 m.
    for (const seite of [-1, 1]) scheibe(c, x + seite * 0.04 * m, y, 0.006 * m, alpha(fg, 0.8));
  }
  grainField(c, w, h, 0.04, 5);
};

export const hearts: Kunst = (c, w, h, { fg, accent }) => {
  const m = Math.min(w, h);
  const n = rng(29);
  const herz = (x: number, y: number, s: number, farbe: string, drehung = 0) => {
    const glanz = kugel(
      c,
      [x - 0.2 * s, y - 0.1 * s, 0.1 * s],
      [x, y, 0.9 * s],
      [
        [0, '#ffffff'],
        [0.3, farbe],
        [1, alpha(farbe, 0.9)],
      ],
    );
    heart(c, x, y, s, glanz, drehung);
  };
  // The sign points the two companion hearts from each corner towards the inside of the sheet.
  const ecken = [
    [0.1 * m, 0.1 * m, 1],
    [w - 0.1 * m, h - 0.1 * m, -1],
  ] as const;
  // A loop of its own, so that no glow falls on a heart already painted.
  for (const [x, y] of ecken) bloom(c, x, y, 0.24 * m, accent);
  for (const [x, y, d] of ecken) {
    herz(x, y, 0.052 * m, accent);
    herz(x + 0.06 * m * d, y + 0.04 * m * d, 0.036 * m, '#ffb3c1');
    herz(x - 0.02 * m * d, y + 0.07 * m * d, 0.028 * m, fg);
  }
  for (let i = 0; i < 16; i++) {
    const oben = n() < 0.5;
    const x = n() * w;
    const rand = 0.14 * n() * h;
    const s = m * (0.009 + 0.012 * n());
    // The tilt is drawn last and stays within 0.35 radians to either side, so the hearts remain
    // upright.
    herz(x, oben ? rand : h - rand, s, i % 2 ? accent : '#ffb3c1', 0.7 * (n() - 0.5));
  }
  for (const [y, d] of [
    [0.06 * m, 1],
    [h - 0.06 * m, -1],
  ] as const) {
    // The sign lets the upper line sag downwards and the lower one rise, both towards the middle
    // of the sheet, and the heart follows it.
    const mitte = [w / 2, y + 0.05 * m * d] as const;
    schwung(c, [0.15 * w, y], mitte, [0.85 * w, y], alpha(accent, 0.45), 0.004 * m);
    heart(c, w / 2, y + 0.03 * m * d, 0.02 * m, alpha(accent, 0.9));
  }
};

export const laurel: Kunst = (c, w, h, { fg }) => {
  const m = Math.min(w, h);
  const [o, x, y] = [0.04 * m, w / 2, h - 0.05 * m];
  rahmen(c, w, h, o, goldFoil(c, o, o, w - o, h - o), 0.006 * m);
  const gold = goldFoil(c, x - 0.2 * m, h - 0.1 * m, x + 0.2 * m, h - 0.1 * m);
  for (const [laenge, neigung, farbe] of [
    [0.24 * m, 0.3, gold],
    [0.17 * m, 0.7, alpha(fg, 0.7)],
  ] as const) {
    // The two branches start 0.02 m to either side of the middle, and PI - neigung gives the left
    // one the mirrored direction.
    leafBranch(c, x - 0.02 * m, y, laenge, PI - neigung, farbe);
    leafBranch(c, x + 0.02 * m, y, laenge, neigung, farbe);
  }
  // Unlike most shapes, starShape works in sheet coordinates, so its foil is given around the
  // star's real place.
  const stern = goldFoil(c, x - 0.02 * m, h - 0.13 * m, x + 0.02 * m, h - 0.09 * m);
  starShape(c, x, h - 0.11 * m, 0.022 * m, stern);
  const n = rng(19);
  for (let i = 0; i < 9; i++) {
    // Stars keep to the top, from 0.04 m down to 0.18 h below that, away from the laurel.
    const ort = [n() * w, 0.18 * n() * h + 0.04 * m] as const;
    const s = m * (0.006 + 0.01 * n());
    starShape(c, ...ort, s, alpha(fg, 0.55 + 0.35 * n()));
  }
};
