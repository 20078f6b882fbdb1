/*
 * Draws the occasions' countdowns, each a scene that progresses as the number falls. A builder
 * receives the drawing tools and `von`, the number the count starts from, and returns a function
 * that paints one moment from the seconds left, the progress `t` within the second and a running
 * clock. Most progress comes from `von - rest`, the seconds gone, with `t` added for a smooth
 * passage to the next. Several pictures move, turn or scale the context without undoing it, so
 * each call needs a fresh drawing state.
 */
import { reihum } from '../../../gemeinsam/nachschlagen.ts';
import { kreis, VOLL, vieleck, zug } from '../pinsel.ts';
import type { Bild } from '../sekundenbild.ts';
import { auslaufen, type Zeichenzeug } from './grund.ts';

const weiss = (deckung: number) => `rgba(255,255,255,${deckung})`;
/**
 * Canvas angles start at the right and grow clockwise; this one points to twelve o'clock.
 */
const OBEN = -Math.PI / 2;

/** Strokes a pale line with a dark edge: it must be seen in front of a white shirt too. */
function absetzen(stift: CanvasRenderingContext2D, linie: Path2D): void {
  // The caller sets colour and width before the call. The dark line goes first and shows 2.5
  // pixels on either side of the pale one; both settings are back in place afterwards.
  const { strokeStyle, lineWidth } = stift;
  stift.strokeStyle = 'rgba(20,16,31,.4)';
  stift.lineWidth = lineWidth + 5;
  stift.stroke(linie);
  stift.strokeStyle = strokeStyle;
  stift.lineWidth = lineWidth;
  stift.stroke(linie);
}

/**
 * The occasions' countdowns. Each builder makes what stays the same during one count and returns
 * the picture of a moment in it. All measures grow with the stage.
 */
export const BILDER = {
  /** The minute hand runs to midnight, one stroke a second. */
  mitternacht: ({ stift, b, h, g, farben }, von) => {
    const r = 0.4 * g;
    const zeiger = (winkel: number, laenge: number) => {
      absetzen(stift, new Path2D(`M0 0L${laenge * Math.cos(winkel)} ${laenge * Math.sin(winkel)}`));
    };
    return (rest, t) => {
      // The share of the count that has passed: von = 10, rest = 4 and t = 0.5 give 0.65.
      const p = (von - rest + t) / von;
      stift.translate(b / 2, 0.48 * h);
      stift.strokeStyle = farben.akzent;
      stift.lineWidth = 0.012 * g;
      kreis(stift, 0, 0, r);
      stift.stroke();
      for (let i = 0; i < 60; i++) {
        // Every fifth stroke marks an hour and is longer, thicker and coloured.
        const stunde = i % 5 === 0;
        const [x, y] = [Math.cos((i / 60) * VOLL + OBEN), Math.sin((i / 60) * VOLL + OBEN)];
        const innen = (stunde ? 0.92 : 0.97) * r;
        stift.strokeStyle = stunde ? farben.akzent : weiss(0.4);
        stift.lineWidth = stunde ? 5 : 2;
        zug(stift, [x * innen, y * innen], [x * 0.985 * r, y * 0.985 * r]);
        stift.stroke();
      }
      stift.lineCap = 'round';
      stift.strokeStyle = farben.weiss;
      stift.lineWidth = 0.014 * g;
      // Begins a quarter turn before the top and arrives there at p = 1. At p = 0.65 it still
      // lacks 31.5 degrees.
      zeiger(OBEN - ((1 - p) * Math.PI) / 2, 0.88 * r);
      stift.lineWidth = 0.02 * g;
      // The short hand has only 0.04 radians to go, a little over two degrees.
      zeiger(OBEN - 0.04 * (1 - p), 0.55 * r);
      // A ring spreads to 1.15 r in the first quarter of each second and has faded out by its end.
      if (t < 0.25) {
        stift.strokeStyle = weiss(0.5 * (1 - 4 * t));
        stift.lineWidth = 3;
        kreis(stift, 0, 0, r * (1 + 0.6 * t));
        stift.stroke();
      }
    };
  },

  /** The bow comes undone; the lid lifts in the last second. */
  geschenk: ({ stift, b, h, g, farben }, von) => {
    const s = 0.36 * g;
    return (rest, t) => {
      const letzte = rest <= 1;
      const L = letzte ? auslaufen(t) * 0.5 * s : 0;
      // The origin is the middle of the box's floor, so heights are negative and the box rocks on
      // its base.
      stift.translate(b / 2, 0.9 * h);
      // The wobble dies down within a second, except in the last one, where it is stronger and
      // keeps its strength.
      stift.rotate(letzte ? Math.sin(40 * t) * 0.04 : Math.sin(18 * t) * 0.015 * (1 - t));
      stift.fillStyle = farben.pink;
      stift.fillRect(-s, -1.1 * s, 2 * s, 1.1 * s);
      stift.fillStyle = farben.akzent;
      stift.fillRect(-1.08 * s, -1.38 * s - L, 2.16 * s, 0.3 * s);
      stift.fillStyle = farben.weiss;
      stift.fillRect(-0.1 * s, -1.1 * s, 0.2 * s, 1.1 * s);
      stift.fillRect(-0.1 * s, -1.38 * s - L, 0.2 * s, 0.3 * s);
      stift.fillStyle = 'rgba(20,16,31,.22)';
      stift.fillRect(-s, -1.08 * s, 2 * s, 0.07 * s);
      // The share of the count still left, which shrinks the loops of the bow and draws them
      // together. With von = 5, rest = 3 and t = 0.5 it is 0.5; the lower bound holds it at zero
      // once the count is over.
      const a = Math.max(0, rest - t) / von;
      stift.strokeStyle = farben.weiss;
      stift.lineWidth = 0.12 * s;
      stift.lineCap = 'round';
      for (const seite of [-1, 1]) {
        const x = seite * 0.35 * s * (0.4 + 0.6 * a);
        stift.beginPath();
        stift.ellipse(x, -1.5 * s - L, 0.32 * s * (0.3 + 0.7 * a), 0.16 * s, seite * 0.4, 0, VOLL);
        stift.stroke();
      }
      stift.fillStyle = farben.weiss;
      kreis(stift, 0, -1.42 * s - L, 0.11 * s);
      stift.fill();
    };
  },

  /** Shaken at every number; then the snow sinks. */
  schneekugel: ({ stift, b, h, g, farben, figur }) => {
    const r = 0.38 * g;
    // Made once per count and then moved on by every frame, so the flakes travel without a jump
    // from one second to the next. `a` is the angle, `q` the distance or height from 0 to 1, and
    // `v` the flake's own speed.
    const flocken = Array.from({ length: 70 }, () => ({
      a: Math.random() * VOLL,
      q: Math.random(),
      v: 0.3 + 0.7 * Math.random(),
      groesse: 2 + 4 * Math.random(),
    }));
    const glas = new Path2D();
    glas.arc(0, 0, r, 0, VOLL);
    return (_rest, t) => {
      stift.translate(b / 2, 0.46 * h);
      stift.fillStyle = weiss(0.07);
      stift.strokeStyle = weiss(0.55);
      stift.lineWidth = 4;
      stift.fill(glas);
      absetzen(stift, glas);
      stift.fillStyle = farben.akzent;
      const sockel = [
        [-0.75, 0.66],
        [0.75, 0.66],
        [0.9, 1.05],
        [-0.9, 1.05],
      ] as const;
      vieleck(stift, ...sockel.map(([x, y]) => [x * r, y * r] as const));
      stift.fill();
      figur('tanne', -0.5 * r, 0.42 * r, 0.5 * r, farben.minze);
      figur('tanne', 0.55 * r, 0.5 * r, 0.36 * r, farben.minze);

      // Strength of the shaking: 1 when the number changes, 0 from t = 0.625 on.
      const w = Math.max(0, 1 - 1.6 * t);
      // Keeps the flakes inside the glass. Only restoring lifts a clip again, so the save has to
      // stand before it.
      stift.save();
      kreis(stift, 0, 0, 0.97 * r);
      stift.clip();
      stift.fillStyle = farben.weiss;
      for (const f of flocken) {
        f.a += 0.06 * w * f.v;
        // Flakes sink only as far as the shaking has eased. The remainder sends one that reaches
        // the bottom back to the top.
        f.q = (f.q + 0.002 * f.v * (1 - w)) % 1;
        const weite = 0.85 * r;
        // While shaken, `q` is the distance from the centre and the flakes whirl round it; from
        // about t = 0.56 the same `q` is read as height, from the top of the glass downwards.
        if (w > 0.1) {
          kreis(stift, Math.cos(f.a) * weite * f.q, Math.sin(f.a) * weite * f.q, f.groesse);
        } else {
          const x = Math.cos(f.a) * weite * 0.9 * Math.sin(3 * f.a);
          kreis(stift, x, -r + 1.8 * r * f.q, f.groesse);
        }
        stift.fill();
      }
      stift.restore();

      stift.fillStyle = weiss(0.35);
      stift.beginPath();
      stift.ellipse(-0.45 * r, -0.5 * r, 0.12 * r, 0.26 * r, 0.6, 0, VOLL);
      stift.fill();
    };
  },

  /** A mug fills second by second, its head of foam growing. */
  masskrug: ({ stift, b, h, g }, von) => {
    const W = 0.42 * g;
    const H = 0.62 * g;
    const x0 = b / 2 - W / 2;
    const y0 = 0.82 * h;
    const glas = new Path2D();
    glas.rect(x0, y0 - H, W, H);
    // Half the height between the two ends of the handle's arc. The straight pieces that join it
    // to the mug must use the same value to meet those ends.
    const ansatz = 0.24 * H * Math.sin(1.3);
    glas.moveTo(x0 + W, y0 - 0.5 * H - ansatz);
    glas.arc(x0 + 1.12 * W, y0 - 0.5 * H, 0.24 * H, -1.3, 1.3);
    glas.lineTo(x0 + W, y0 - 0.5 * H + ansatz);
    return (rest, t, jetzt) => {
      // How full the mug is. With von = 5 and rest = 3 the second starts from 2 / 5; the upper
      // bound stops it from running over at zero.
      const f = Math.min(1, (von - rest + auslaufen(1.4 * t)) / von);
      stift.strokeStyle = weiss(0.85);
      stift.lineWidth = 0.014 * g;
      stift.lineJoin = 'round';
      absetzen(stift, glas);

      const B = 0.96 * H * f;
      stift.fillStyle = '#F2B23E';
      // Below four pixels of beer the height would turn negative and the rectangle would flip over
      // the floor.
      stift.fillRect(x0 + 4, y0 - B, W - 8, Math.max(0, B - 4));
      stift.fillStyle = weiss(0.6);
      for (let i = 0; i < 8; i++) {
        // The remainder scatters the bubbles without chance: 0.2, 0.57, 0.34 of the width and so
        // on, the same in every frame.
        const x = x0 + W * (0.2 + ((0.37 * i) % 0.6));
        // Each bubble rises with the clock and starts again at the bottom once it reaches the
        // surface. The minimum of 1 avoids a remainder by zero in an empty mug, which would give
        // NaN.
        kreis(stift, x, y0 - ((jetzt / 9 + 53 * i) % Math.max(1, B)), 3);
        stift.fill();
      }
      stift.fillStyle = '#FFFDF5';
      const blume = 0.11 * W * (0.6 + 0.5 * f);
      stift.fillRect(x0 + 4, y0 - B - blume / 2, W - 8, 1.3 * blume);
      for (let j = 0; j < 6; j++) {
        kreis(stift, x0 + (W * (j + 0.5)) / 6, y0 - B, blume);
        stift.fill();
      }
      stift.strokeStyle = weiss(0.3);
      stift.lineWidth = 0.02 * g;
      for (let k = 1; k <= 3; k++) {
        const x = x0 + (W * k) / 4;
        zug(stift, [x, y0 - 0.9 * H], [x, y0 - 0.1 * H]);
        stift.stroke();
      }
    };
  },

  /** A pumpkin glows brighter as the seconds run out; one bat for each that is left. */
  kuerbislicht: ({ stift, b, h, g, figur }, von) => {
    const r = 0.36 * g;
    return (rest, t, jetzt) => {
      const q = (von - rest + t) / von;
      // Two waves of different speed make an irregular flicker between 0.72 and 0.98.
      const k = 0.85 + 0.08 * Math.sin(jetzt / 70) + 0.05 * Math.sin(jetzt / 23);
      const [cx, cy] = [b / 2, 0.56 * h];
      const schein = stift.createRadialGradient(cx, cy, 0.1 * r, cx, cy, 1.6 * r);
      schein.addColorStop(0, `rgba(255,140,30,${(0.15 + 0.5 * q) * k})`);
      schein.addColorStop(1, 'rgba(255,140,30,0)');
      stift.fillStyle = schein;
      stift.fillRect(0, 0, b, h);
      figur('kuerbis', cx, cy, 2.1 * r, '#E8701A');
      stift.fillStyle = `rgba(255,220,90,${(0.25 + 0.75 * q) * k})`;
      for (const seite of [-1, 1]) {
        // Measured from the pumpkin's centre in units of its radius; `seite` mirrors the left eye
        // onto the right.
        const ecke = (x: number, y: number) => [cx + seite * x * r, cy + y * r] as const;
        vieleck(stift, ecke(0.55, -0.05), ecke(0.2, -0.05), ecke(0.38, -0.35));
        stift.fill();
      }
      for (let i = 0; i < rest; i++) {
        // Spreads the remaining bats evenly over one turn. At zero the loop does not run, so
        // nothing is divided by 0.
        const A = jetzt / 900 + (i * VOLL) / rest;
        const x = b / 2 + Math.cos(A) * 0.62 * g;
        // Twice the angle of `x`, which bends the path into a figure of eight lying on its side.
        const y = 0.3 * h + Math.sin(2 * A) * 0.08 * g;
        figur('fledermaus', x, y, 0.1 * g, '#8A5CC8', Math.sin(jetzt / 120 + i) * 0.2);
      }
    };
  },

  /** An egg gets three more cracks every second. */
  osterei: ({ stift, b, h, g, farben }, von) => {
    // Chosen once per count, so that a crack stays where it first appeared.
    const risse = Array.from({ length: 12 }, () => {
      const u = (Math.random() - 0.5) * 0.9;
      const v = (Math.random() - 0.5) * 0.5;
      // Starts lie between -0.64 and -0.55 or between 0.4 and 0.49, which leaves the middle of the
      // egg free of them.
      return [(u < 0 ? -0.55 : 0.4) + 0.2 * u, -0.3 + 1.4 * v] as const;
    });
    return (rest, t) => {
      stift.translate(b / 2, 0.52 * h);
      stift.rotate(Math.sin(30 * t) * 0.06 * (1 - t));
      // From here on one unit is 0.3 g, line widths included: 0.1 comes out as 0.03 g.
      stift.scale(0.3 * g, 0.3 * g);
      stift.fillStyle = farben.akzent;
      stift.beginPath();
      stift.moveTo(0, -1.25);
      stift.bezierCurveTo(0.85, -1.25, 1, 0.3, 0.95, 0.55);
      stift.bezierCurveTo(0.85, 1.25, -0.85, 1.25, -0.95, 0.55);
      stift.bezierCurveTo(-1, 0.3, -0.85, -1.25, 0, -1.25);
      stift.fill();
      stift.strokeStyle = farben.weiss;
      stift.lineWidth = 0.1;
      const band = Array.from({ length: 9 }, (_, i) => [0.9 * (i / 4 - 1), i % 2 ? 0.2 : 0.05]);
      zug(stift, ...(band as [number, number][]));
      stift.stroke();
      stift.fillStyle = farben.pink;
      for (const [x, y] of [
        [-0.4, 0.55],
        [0, 0.7],
        [0.4, 0.55],
      ] as const) {
        kreis(stift, x, y, 0.11);
        stift.fill();
      }
      stift.strokeStyle = '#2B1B10';
      stift.lineWidth = 0.045;
      stift.lineJoin = 'round';
      // With von = 5, rest = 3 and t = 0.5 there are 6 + 1 = 7 cracks. The twelve are used up
      // after four seconds; slice simply returns them all from then on.
      for (const [x, y] of risse.slice(0, 3 * (von - rest) + Math.floor(3 * t))) {
        zug(stift, [x, y], [x + 0.12, y + 0.1], [x + 0.03, y + 0.2], [x + 0.16, y + 0.3]);
        stift.stroke();
      }
    };
  },

  /** Streamers shoot from the bottom corners, two more every second. */
  luftschlange: ({ stift, b, h, g, bunt }, von) => {
    return (rest, t, jetzt) => {
      // Two in the first second; with von = 5 and rest = 3 there are six.
      const n = 2 * (von - rest) + 2;
      stift.lineCap = 'round';
      stift.lineJoin = 'round';
      stift.lineWidth = 0.018 * g;
      for (let i = 0; i < n; i++) {
        const vonLinks = i % 2 === 0;
        // Only the newest pair is still growing; the older ones stay at full length.
        const wuchs = i >= n - 2 ? auslaufen(1.5 * t) : 1;
        const L = g * (0.5 + 0.15 * (i % 3)) * wuchs;
        stift.strokeStyle = reihum(bunt, i);
        stift.beginPath();
        for (let k = 0; k < 25; k++) {
          const s = 0.04 * k;
          const weit = s * L * (0.9 + 0.15 * (i % 4));
          const welle = Math.sin(18 * s + i + jetzt / 300) * 0.03 * g;
          // On an empty path the first lineTo acts as a moveTo, so no separate start is needed.
          stift.lineTo(vonLinks ? weit : b - weit, h - s * L * (1.1 + 0.1 * (i % 5)) + welle);
        }
        stift.stroke();
      }
    };
  },

  /** Two rings move together and end interlocked. */
  ringe: ({ stift, b, h, g, farben, figur }, von) => {
    const r = 0.2 * g;
    const cy = 0.48 * h;
    const bogen = (x: number, anfang: number, ende: number, farbe: string, breite: number) => {
      stift.strokeStyle = farbe;
      stift.lineWidth = breite * g;
      stift.beginPath();
      stift.arc(x, cy, r, anfang, ende);
      stift.stroke();
    };
    return (rest, t, jetzt) => {
      // The distance between the centres shrinks from 0.5 g to 0.12 g. With von = 5, rest = 3 and
      // t = 0 it is 0.348 g, already less than the 0.4 g at which the rings touch.
      const D = g * (0.5 - (0.38 * (von - rest + auslaufen(t))) / von);
      const links = b / 2 - D / 2;
      const rechts = b / 2 + D / 2;
      bogen(links, 0, VOLL, farben.akzent, 0.035);
      bogen(rechts, 0, VOLL, '#E9E4DA', 0.035);
      // Circles further apart do not cross, and the arc cosine would be NaN.
      if (D < 2 * r) {
        // At the lower crossing the left ring passes in front, so the two hold each other.
        const kreuzung = Math.acos(D / (2 * r));
        // Repaints a short piece of the left ring over the right one, so it has to come after
        // both. The bound at zero keeps the piece in the lower half, away from the upper crossing.
        bogen(links, Math.max(0, kreuzung - 0.3), kreuzung + 0.3, farben.akzent, 0.035);
      }
      bogen(links, 3.6, 4.4, weiss(0.5), 0.008);
      bogen(rechts, 3.6, 4.4, weiss(0.5), 0.008);
      if (t < 0.3) {
        stift.globalAlpha = 1 - t / 0.3;
        figur('stern', b / 2, cy - 1.1 * r, 0.06 * g, farben.weiss, jetzt / 300);
      }
    };
  },

  /** A tower of glasses; one tier fills per second. */
  sektturm: ({ stift, b, h, g, farben }, von) => {
    const G = 0.16 * g;
    // Short counts still get three tiers. With von = 5 the tower has 5 + 4 + 3 + 2 + 1 = 15
    // glasses.
    const T = Math.max(3, von);
    // Listed tier by tier from the bottom; the filling below relies on that order.
    const glaeser = Array.from({ length: T }, (_, e) =>
      Array.from({ length: T - e }, (_, i) => ({
        e,
        x: b / 2 + (i - (T - e - 1) / 2) * 1.05 * G,
        y: 0.92 * h - 1.25 * G * e,
      })),
    ).flat();
    const umrisse = new Path2D();
    for (const { x, y } of glaeser) {
      const glas = 'M-.45-1H.45L.08-.45H-.08ZM0-.45V-.1M-.22-.1H.22';
      // The glass is drawn one unit high, standing on the origin; the matrix scales it by G and
      // sets its foot at the given place. All outlines end up in one path, stroked together.
      umrisse.addPath(new Path2D(glas), new DOMMatrix([G, 0, 0, G, x, y]));
    }
    return (rest, t) => {
      const voll = von - rest;
      stift.lineWidth = 2;
      stift.strokeStyle = weiss(0.8);
      absetzen(stift, umrisse);
      stift.globalAlpha = 0.85;
      stift.fillStyle = farben.akzent;
      for (const { e, x, y } of glaeser) {
        // Later glasses stand at least as high, so none of them has anything in it yet. With von =
        // 5 and rest = 3, tiers 0 and 1 are full, tier 2 is filling and the rest are empty.
        if (e > voll) break;
        const fuellung = e < voll ? 1 : auslaufen(t);
        // Follows the slanting wall of the outline: half the width grows from 0.08 G at the bottom
        // of the bowl to 0.45 G at the rim, while the surface climbs from 0.45 G to G.
        const rand = (0.08 + 0.37 * fuellung) * G;
        const spiegel = y - (0.45 + 0.55 * fuellung) * G;
        const grund = y - 0.45 * G;
        vieleck(
          stift,
          [x - rand, spiegel],
          [x + rand, spiegel],
          [x + 0.08 * G, grund],
          [x - 0.08 * G, grund],
        );
        stift.fill();
      }
    };
  },
} satisfies Record<string, (zeug: Zeichenzeug, von: number) => Bild>;
