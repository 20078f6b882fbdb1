/*
 * Paints the artworks for parties, each as a function that gets the canvas, its size and the
 * colours of the entry. Lengths are shares of the shorter side m or of w and h, so the same code
 * serves a preview and a print, a card and a strip. Scattered pieces come from rng with a fixed
 * seed, and one more or one fewer call to n moves the pieces drawn after it. Shapes may run across
 * photos and words, because kunstblatt clears those places once the artwork is done.
 */
import { fireworkBurst, starShape } from './formen.ts';
import type { Kunst } from './kunst.ts';
import {
  alpha,
  bloom,
  gestellt,
  grainField,
  isLight,
  kugel,
  linie,
  oval,
  type Punkt,
  plaettchen,
  rahmen,
  ring,
  rng,
  scheibe,
  schwung,
  vieleck,
} from './pinsel.ts';

const { PI } = Math;

export const confettiFun: Kunst = (c, w, h, { fg, accent }) => {
  const m = Math.min(w, h);
  const n = rng(21);
  const farben = [fg, accent, '#7ee081', '#8fd3ff', '#ff5d8f', '#f6f1e7'];
  const farbe = (i: number) => farben[i % farben.length]!;

  c.lineCap = 'round';
  // Each corner comes with the signs that lead from it into the sheet, so one drawing of the
  // streamers serves four corners.
  const ecken = [
    [0, 0, 1, 1],
    [w, 0, -1, 1],
    [0, h, 1, -1],
    [w, h, -1, -1],
  ] as const;
  ecken.forEach(([x0, y0, dx, dy], k) => {
    // Two streamers for each corner, the second thinner and in the next colour, with its bends
    // shifted by 0.015 m so that the pair does not coincide.
    for (const j of [0, 1]) {
      c.beginPath();
      c.moveTo(x0, y0 + 0.02 * m * dy);
      // Each piece ends 0.04 m further in and 0.055 m further along, so a streamer ends at 0.24 m
      // and 0.33 m. The control point jumps between odd and even steps, which makes the curl.
      for (let i = 1; i <= 6; i++) {
        c.quadraticCurveTo(
          x0 + dx * m * (0.04 * i - 0.02 + 0.015 * j),
          y0 + dy * m * (0.055 * i + (i % 2 ? 0.05 : -0.012)),
          x0 + 0.04 * i * m * dx,
          y0 + 0.055 * i * m * dy,
        );
      }
      c.strokeStyle = alpha(farbe(k + j), 0.9);
      c.lineWidth = m * (0.007 - 0.002 * j);
      c.stroke();
    }
  });

  for (let i = 0; i < 70; i++) {
    const oben = n() < 0.5;
    const x = n() * w;
    // Pieces stay within 16 percent of the height from the top or bottom edge, at most 192 pixels
    // on a print 1200 high.
    const rand = 0.16 * n() * h;
    const bunt = alpha(farbe(i), 0.95);
    gestellt(c, x, oben ? rand : h - rand, 6.283 * n(), () => {
      // Six colours and three shapes run in step, so each place in farben keeps one shape: the
      // first and fourth are discs, for instance.
      if (i % 3 === 0) scheibe(c, 0, 0, 0.007 * m, bunt);
      else if (i % 3 === 1) plaettchen(c, 0, 0, 0, 0.026 * m, 0.012 * m, bunt);
      else {
        const ecken: Punkt[] = [
          [-0.01 * m, 0.008 * m],
          [0.01 * m, 0.008 * m],
          [0, -0.01 * m],
        ];
        vieleck(c, ecken, bunt);
      }
    });
  }
  for (let i = 0; i < 8; i++) {
    const x = n() * w;
    const k = n();
    // One number picks both the edge and the distance from it: 0.25 gives 0.05 h, and 0.75 gives
    // 0.95 h. Stars thus keep to the outer tenth at the top and the bottom.
    const y = k < 0.5 ? 0.2 * k * h : h - 0.2 * (1 - k) * h;
    starShape(c, x, y, m * (0.008 + 0.008 * n()), alpha(fg, 0.9));
  }
};

/**
 * Offset and radius of each balloon in a cluster, as shares of m. Later rows are painted over
 * earlier ones.
 */
const TRAUBE = [
  [0, 0, 0.05],
  [0.06, 0.02, 0.042],
  [0.02, 0.09, 0.046],
  [0.1, 0.07, 0.036],
  [-0.03, 0.05, 0.034],
] as const;

export const balloons: Kunst = (c, w, h, { bg, accent }) => {
  const m = Math.min(w, h);
  const farben = [accent, '#ffc857', '#8fd3ff', '#7ee081', '#ff5d8f'];
  const farbe = (i: number) => farben[i % farben.length]!;

  // Draws the string, then the body, then the knot. The string starts at y + s, the lower edge of
  // the body, and d decides which way it sways.
  const ballon = (x: number, y: number, s: number, bunt: string, d: number) => {
    const schnur: [Punkt, Punkt, Punkt] = [
      [x, y + s],
      [x + 0.016 * m * d, y + s + 0.07 * m],
      [x + 0.004 * m * d, y + s + 0.14 * m],
    ];
    schwung(c, ...schnur, alpha('#12100d', 0.28), Math.max(1, 0.0022 * m));
    // The small inner circle sits up and to the left of the centre, which puts the highlight
    // there.
    const glanz = kugel(
      c,
      [x - 0.3 * s, y - 0.35 * s, 0.1 * s],
      [x, y, 1.1 * s],
      [
        [0, '#ffffff'],
        [0.25, bunt],
        [1, alpha(bunt, 0.92)],
      ],
    );
    oval(c, x, y, 0.84 * s, s, glanz);
    const knoten: Punkt[] = [
      [x - 0.08 * s, y + s],
      [x + 0.08 * s, y + s],
      [x, y + 1.14 * s],
    ];
    vieleck(c, knoten, alpha(bunt, 0.9));
  };
  // The sign mirrors the offsets, so the cluster on the right also grows towards the middle.
  const trauben = [
    [0.1 * m, 0.13 * m, 1],
    [w - 0.1 * m, 0.12 * m, -1],
  ] as const;
  trauben.forEach(([x, y, d], k) => {
    TRAUBE.forEach(([dx, dy, s], i) => {
      ballon(x + d * dx * m, y + dy * m, m * s, farbe(i + k), d);
    });
  });

  const leine = alpha(isLight(bg) ? '#12100d' : '#f6f1e7', 0.3);
  const durchhang = [w / 2, 0.11 * m] as const;
  schwung(c, [0, 0.055 * m], durchhang, [w, 0.055 * m], leine, Math.max(1, 0.003 * m));
  for (let i = 0; i < 11; i++) {
    // The half step leaves equal margins: the first pennant hangs at w/22 and the last at 21w/22.
    const t = (i + 0.5) / 11;
    const [x, y] = [w * t, m * (0.055 + 0.05 * Math.sin(t * PI))];
    const wimpel: Punkt[] = [
      [x - 0.017 * m, y],
      [x + 0.017 * m, y],
      [x, y + 0.032 * m],
    ];
    vieleck(c, wimpel, alpha(farbe(i), 0.95));
  }

  const n = rng(41);
  for (let i = 0; i < 20; i++) {
    const ort = [n() * w, h - 0.14 * n() * h] as const;
    plaettchen(c, ...ort, 6.28 * n(), 0.022 * m, 0.01 * m, alpha(farbe(i), 0.9));
  }
};

export const fireworks: Kunst = (c, w, h, { fg, accent }) => {
  const m = Math.min(w, h);
  const n = rng(31);
  // Place, size and colour of each burst. Heights are measured in m from the nearer edge, so on a
  // tall strip the bursts stay near the top and the foot.
  const raketen = [
    [0.17 * w, 0.15 * m, 0.13 * m, fg],
    [0.82 * w, 0.11 * m, 0.1 * m, accent],
    [0.6 * w, 0.24 * m, 0.06 * m, '#8fd3ff'],
    [0.3 * w, h - 0.12 * m, 0.075 * m, accent],
    [0.8 * w, h - 0.16 * m, 0.05 * m, fg],
  ] as const;
  for (const [x, y, s, farbe] of raketen) {
    // The glow lies under the rays, and the pale core fills the opening that fireworkBurst leaves.
    bloom(c, x, y, 1.6 * s, farbe);
    fireworkBurst(c, x, y, s, alpha(farbe, 0.95));
    scheibe(c, x, y, 0.06 * s, alpha('#fff6d6', 0.9));
  }
  for (let i = 0; i < 4; i++) {
    const x = w * (0.2 + 0.2 * i);
    const spur: Punkt[] = [[x, 0.95 * h]];
    // Five steps of 0.05 m make a trail 0.25 m high. On a print of 1800 by 1200 it climbs from
    // 1140 to 840, swaying by at most 12 pixels.
    for (let k = 1; k <= 5; k++) {
      spur.push([x + 0.01 * m * Math.sin(k), 0.95 * h - 0.05 * m * k]);
    }
    linie(c, spur, alpha(fg, 0.4), 0.004 * m);
  }
  for (let i = 0; i < 26; i++) {
    const k = n();
    // The upper band gets 55 percent of the lights and is about 0.19 h deep, the lower one about
    // 0.1 h.
    const y = k < 0.55 ? 0.35 * k * h : h - 0.22 * (1 - k) * h;
    const farbe = alpha(i % 2 ? accent : '#f6f1e7', 0.1 + 0.35 * n());
    const x = n() * w;
    scheibe(c, x, y, m * (0.004 + 0.014 * n()), farbe);
  }
  for (let i = 0; i < 12; i++) {
    const x = n() * w;
    const k = n();
    const y = k < 0.6 ? 0.3 * k * h : h - 0.18 * (1 - k) * h;
    starShape(c, x, y, m * (0.006 + 0.008 * n()), alpha(fg, 0.85));
  }
};

/** Lights out of focus, the brightest of them at the foot. */
export const bokeh: Kunst = (c, w, h, { accent }) => {
  const m = Math.min(w, h);
  const n = rng(11);
  bloom(c, 0.2 * w, 0.06 * h, 0.3 * m, accent);
  bloom(c, 0.8 * w, 0.04 * h, 0.26 * m, '#f6f1e7');
  bloom(c, 0.5 * w, 0.98 * h, 0.34 * m, accent);
  for (let i = 0; i < 54; i++) {
    const y = h - 0.5 * n() * h;
    const x = n() * w;
    const r = m * (0.006 + 0.026 * n());
    // Opacity falls with height, from 0.52 at the foot to about 0.12 at half the sheet.
    const a = 0.1 + 0.42 * (1 - (h - y) / (0.52 * h));
    const farbe = i % 3 === 0 ? '#f6f1e7' : accent;
    // Every fourth light is an open ring, the others are filled and a little fainter.
    if (i % 4 === 0) ring(c, x, y, r, alpha(farbe, Math.max(0.08, a)), 0.004 * m);
    else scheibe(c, x, y, r, alpha(farbe, Math.max(0.06, 0.8 * a)));
  }
  for (let i = 0; i < 12; i++) {
    const ort = [n() * w, 0.34 * n() * h] as const;
    starShape(c, ...ort, m * (0.005 + 0.009 * n()), alpha(accent, 0.9));
  }
  grainField(c, w, h, 0.03, 7);
};

export const neonParty: Kunst = (c, w, h, { fg, accent }) => {
  const m = Math.min(w, h);
  // Saving and restoring keeps the glow from spilling onto later shapes. A canvas does not scale
  // shadowBlur with its transform, so the blur is given as a share of m.
  const leuchtend = (farbe: string, weich: number, malen: () => void) => {
    c.save();
    c.shadowColor = farbe;
    c.shadowBlur = weich * m;
    malen();
    c.restore();
  };
  for (const [rand, farbe, breite] of [
    [0.035, fg, 0.006],
    [0.055, accent, 0.003],
  ] as const) {
    // Each frame is stroked twice, with a tight strong glow and then a wide faint one, which
    // together make the halo.
    for (const [weich, deckung] of [
      [0.02, 0.95],
      [0.045, 0.5],
    ] as const) {
      leuchtend(farbe, weich, () => {
        rahmen(c, w, h, rand * m, alpha(farbe, deckung), breite * m);
      });
    }
  }

  c.save();
  c.lineCap = 'round';
  for (const [y, farbe] of [
    [0.07 * m, accent],
    [h - 0.07 * m, fg],
  ] as const) {
    // Nine points run from 0.18 w to 0.82 w, by turns 0.03 m above and below the line.
    const zacken = Array.from(
      { length: 9 },
      (_, i): Punkt => [0.18 * w + 0.08 * w * i, y + (i % 2 ? 0.03 : -0.03) * m],
    );
    leuchtend(farbe, 0.03, () => linie(c, zacken, alpha(farbe, 0.95), 0.008 * m));
  }
  leuchtend(fg, 0.03, () => {
    ring(c, 0.11 * m, 0.12 * m, 0.035 * m, alpha(fg, 0.9), 0.007 * m);
  });
  leuchtend(accent, 0.03, () => {
    const ort = [w - 0.11 * m, h - 0.12 * m] as const;
    ring(c, ...ort, 0.045 * m, alpha(accent, 0.9), 0.007 * m, 0.3, 5.2);
  });
  const n = rng(23);
  leuchtend(fg, 0.03, () => {
    for (let i = 0; i < 6; i++) {
      const x = n() * w;
      const k = n();
      // Crosses start 0.05 m from the edge and reach at most 0.08 h further in.
      const y = k < 0.5 ? 0.05 * m + 0.16 * k * h : h - 0.05 * m - 0.16 * (1 - k) * h;
      const [a, farbe] = [0.012 * m, alpha('#f6f1e7', 0.9)];
      linie(
        c,
        [
          [x - a, y],
          [x + a, y],
        ],
        farbe,
        0.004 * m,
      );
      linie(
        c,
        [
          [x, y - a],
          [x, y + a],
        ],
        farbe,
        0.004 * m,
      );
    }
  });
  c.restore();
};
