/*
 * Paints a short scene for each second of a countdown, using the figures of the occasion. ideeLauf
 * chooses the figures, gets the drawing tools and passes both to the builder of the wanted style.
 * The builder works out what stays fixed and returns the picture function, which is handed to
 * sekundenbild. That function draws from the seconds left, the progress `t` within the current
 * second and a running clock for sway and flicker. The scenes keep nothing between two calls, so
 * equal inputs give equal pictures.
 */
import { reihum } from '../../../gemeinsam/nachschlagen.ts';
import { figurenmaler, TINTE } from '../figurenmaler.ts';
import { auslaufen, type Zeichenzeug, zeichenzeug } from '../momente/grund.ts';
import { VOLL } from '../pinsel.ts';
import { type Bild, type Sekundenlauf, sekundenbild } from '../sekundenbild.ts';
import type { Idee } from './stile.ts';

/**
 * The drawing tools with `figur` swapped for one that also takes a bare number, so a scene need
 * not know which figures there are.
 */
interface Werkzeug extends Omit<Zeichenzeug, 'figur'> {
  von: number;
  /** Paints figure number `k` of the occasion, or one that the picture names. */
  figur(was: number | 'ballon', x: number, y: number, g: number, farbe: string, w: number): void;
}

const BILDER: Record<Idee, (w: Werkzeug) => Bild> = {
  /** A balloon rises and bursts into figures. */
  ballonflug: ({ b, h, g, von, bunt, figur }) => {
    // The two phases must meet here: where the easing yields 1, the balloon stands at 1.25 - 0.78
    // = 0.47 of the height, which is also the centre of the burst.
    const platzt = 0.86;
    return (rest, t, jetzt) => {
      if (t <= platzt) {
        const y = 1.25 * h - 0.78 * h * auslaufen(t / 0.55);
        const x = b / 2 + Math.sin(jetzt / 320) * 0.012 * g;
        figur('ballon', x, y, 0.78 * g, reihum(bunt, von - rest), Math.sin(jetzt / 500) * 0.05);
        return;
      }
      // Grows from 0.1 g at the burst to 0.1 + 0.14 * 2.6 = 0.464 g at t = 1.
      const r = g * (0.1 + (t - platzt) * 2.6);
      for (let k = 0; k < 14; k++) {
        const w = (k / 14) * VOLL;
        const y = 0.47 * h + Math.sin(w) * r;
        figur(k, b / 2 + Math.cos(w) * r, y, 0.07 * g, reihum(bunt, k), w);
      }
    };
  },

  /** A rocket climbs and bursts into figures. */
  feuerwerk: ({ stift, b, h, g, von, bunt, figur }) => {
    // At this moment the rocket's tip is at h - 0.52 h = 0.48 h, the height from which the figures
    // fly apart.
    const steigt = 0.32;
    return (rest, t) => {
      if (t < steigt) {
        const y = h - (0.52 * h * t) / steigt;
        stift.strokeStyle = '#FFFFFF';
        stift.lineWidth = 4;
        stift.lineCap = 'round';
        stift.beginPath();
        stift.moveTo(b / 2, y + 0.09 * g);
        stift.lineTo(b / 2, y);
        stift.stroke();
        return;
      }
      // Stretches what is left of the second to 0..1: t = 0.66 gives u = 0.5.
      const u = (t - steigt) / (1 - steigt);
      const r = 0.46 * g * auslaufen(u);
      stift.globalAlpha = 1 - 0.75 * u;
      for (let k = 0; k < 22; k++) {
        // Each second turns the burst one radian further than the one before.
        const w = (k / 22) * VOLL + (von - rest);
        const y = 0.48 * h + r * Math.sin(w) + u * u * 0.06 * g;
        const groesse = g * (0.075 - 0.02 * u);
        figur(k, b / 2 + r * Math.cos(w), y, groesse, reihum(bunt, k), w + 2 * u);
      }
    };
  },

  /** Four figures per remaining second circle the number. */
  figurenkreis: ({ b, h, g, bunt, figur }) => {
    return (rest, _t, jetzt) => {
      // Five seconds left give 20 figures; at zero there are still four.
      const n = Math.max(1, rest) * 4;
      for (let k = 0; k < n; k++) {
        const w = (k / n) * VOLL + jetzt / 1400;
        const r = 0.36 * g + Math.sin(jetzt / 400 + k) * 0.012 * g;
        const dreh = Math.sin(jetzt / 600 + k) * 0.3;
        const y = 0.48 * h + Math.sin(w) * r;
        figur(k, b / 2 + Math.cos(w) * r, y, 0.095 * g, reihum(bunt, k), dreh);
      }
    };
  },

  /** One candle per second; they stand above the number, which would hide their flames. */
  kerzen: ({ stift, b, h, g, von, farben }) => {
    // Candles stand 0.11 g apart until the row would take more than 80 percent of the width, then
    // they close up.
    const reihe = Math.min(0.8 * b, von * 0.11 * g);
    const wachs = [farben.akzent, farben.pink, farben.minze];
    const fuss = 0.21 * h;
    const kopf = fuss - 0.13 * g;
    const flamme = (x: number, y: number, rx: number, ry: number, farbe: string) => {
      stift.fillStyle = farbe;
      stift.beginPath();
      stift.ellipse(x, y, rx, ry, 0, 0, VOLL);
      stift.fill();
    };
    return (rest, t, jetzt) => {
      for (let k = 0; k < von; k++) {
        const x = (b - reihe) / 2 + ((k + 0.5) * reihe) / von;
        stift.fillStyle = reihum(wachs, k);
        stift.fillRect(x - 0.014 * g, kopf, 0.028 * g, 0.13 * g);
        stift.fillStyle = 'rgba(255,255,255,.35)';
        stift.fillRect(x - 0.009 * g, kopf, 0.007 * g, 0.13 * g);
        stift.fillStyle = TINTE;
        stift.fillRect(x - 1, kopf - 0.014 * g, 2, 0.014 * g);
        // With von = 5 and rest = 3, candles 0 to 2 burn, candle 3 smokes until t = 0.7 and candle
        // 4 is simply out.
        if (k < rest) {
          const f = 1 + Math.sin(jetzt / 90 + 2 * k) * 0.14;
          flamme(x, kopf - 0.034 * g, 0.013 * g * f, 0.024 * g * f, '#FFC83D');
          flamme(x, kopf - 0.028 * g, 0.005 * g, 0.01 * g, '#FFFFFF');
        } else if (k === rest && t < 0.7) {
          stift.strokeStyle = `rgba(255,255,255,${0.7 - t})`;
          stift.lineWidth = 2;
          stift.beginPath();
          stift.moveTo(x, kopf - 0.02 * g);
          stift.quadraticCurveTo(
            x + 0.02 * g,
            kopf - (0.05 + 0.05 * t) * g,
            x - 0.01 * g,
            kopf - (0.08 + 0.08 * t) * g,
          );
          stift.stroke();
        }
      }
    };
  },
};

/** Plays a small story per second behind the number; nothing on a page without figures. */
export function ideeLauf(
  style: Idee,
  buehne: HTMLElement,
  von: number,
  motive: readonly string[] | undefined,
): Sekundenlauf | undefined {
  // Checked before the stage is touched, so a page without figures gets no canvas and no data
  // attribute.
  const maler = figurenmaler();
  if (!maler) return undefined;
  // Unknown names are dropped. The star stands in when none is left, because the scenes need at
  // least one figure to pick from.
  const bekannt = (Array.isArray(motive) ? motive : []).filter((id) => maler.liste.includes(id));
  const figuren = bekannt.length > 0 ? bekannt : ['stern'];

  const zeug = zeichenzeug(buehne, 1, 'tkc-idee');
  const bild = BILDER[style]({
    ...zeug,
    von,
    // Must follow the spread, or the plain `figur` would win. Numbers are looked up among the
    // chosen figures; a name goes through unchanged.
    figur: (was, ...wie) =>
      zeug.figur(typeof was === 'number' ? reihum(figuren, was) : was, ...wie),
  });
  buehne.dataset.idee = style;
  return sekundenbild(`countdown ${style}`, zeug, von, 500, bild);
}
