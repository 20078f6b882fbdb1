/*
 * Keeps a canvas of drifting particles running over an element. ueberlagern picks a style from
 * ARTEN and starts a frame loop; in each frame the canvas is fitted to the element and cleared,
 * and schritt tops up, moves and paints the particles. A style supplies only what sets it apart:
 * colours, density, entry, extra motion and shape. Particles that leave the picture are replaced
 * in place, so the number holds steady until the caller uses `stop`.
 */
import { enthaelt } from '../../gemeinsam/nachschlagen.ts';
import { bildlauf, type Lauf, stiftVon } from '../../seite/leinwand.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import { PARTIKEL_STILE, type PartikelStil } from '../gemeinsam/kennungen.ts';
import { kreis, VOLL } from './pinsel.ts';

type Stift = CanvasRenderingContext2D;

/** Lengths in canvas pixels, speeds per display frame; a positive `vy` falls. */
interface Teilchen {
  x: number;
  y: number;
  groesse: number;
  vx: number;
  vy: number;
  alpha: number;
  farbe: string;
  dreh: number;
  drehV: number;
  /** Phase of whatever the style does again and again. */
  puls: number;
}

/**
 * `neu` gives no `x`, since neuesTeilchen spreads particles over the whole width. An entry point
 * must lie within the margins that schritt allows, or the particle would be replaced before it is
 * ever painted.
 */
interface Art {
  farben: readonly string[];
  /** Thousands of square pixels for each particle. */
  platz: number;
  /** Where a new particle enters and how it moves. */
  neu(b: number, h: number): Pick<Teilchen, 'y' | 'groesse' | 'vx' | 'vy'> & { alpha?: number };
  /** What the style adds to the straight way. */
  treiben?(p: Teilchen): void;
  /** Draws a particle around the origin, in the colour that is set. */
  malen(stift: Stift, p: Teilchen): void;
}

const { random, sin, abs, max, min } = Math;
/** A value around nought, of this width. */
const streuung = (breite: number) => (random() - 0.5) * breite;

const scheibe = (stift: Stift, r: number) => {
  kreis(stift, 0, 0, r);
  stift.fill();
};

const ARTEN: Record<PartikelStil, Art> = {
  bokeh: {
    farben: ['#F2B23E', '#e8c97a', '#fff2cf', '#d99a2b'],
    platz: 26,
    // Starts anywhere in the height, unlike the other styles, so the picture is filled from the
    // first frame.
    neu: (b, h) => ({
      y: random() * h,
      groesse: 6 + random() * 0.04 * min(b, h),
      vx: streuung(0.3),
      vy: -0.15 - random() * 0.3,
      alpha: 0.12 + random() * 0.3,
    }),
    malen: (stift, p) => scheibe(stift, p.groesse * (1 + 0.08 * sin(p.puls))),
  },
  konfetti: {
    farben: ['#F2B23E', '#ff5d8f', '#7ee081', '#5aa9ff', '#f4f2ee'],
    platz: 16,
    neu: () => ({
      y: -20,
      groesse: 5 + random() * 9,
      vx: streuung(1.4),
      vy: 1.2 + random() * 2.2,
    }),
    treiben(p) {
      // Changes the speed, not the place. The pushes cancel out over one round of `puls`, about
      // 157 frames, so the paper swings without getting faster and faster.
      p.vx += 0.05 * sin(p.puls);
    },
    malen(stift, p) {
      stift.rotate(p.dreh);
      // The lower limit keeps a sliver visible when the paper is seen edge on.
      stift.scale(1, max(0.15, abs(sin(p.puls))));
      stift.fillRect(-p.groesse / 2, -p.groesse, p.groesse, 2 * p.groesse);
    },
  },
  herzen: {
    farben: ['#ff5d8f', '#ff8fb0', '#F2B23E'],
    platz: 45,
    neu: (_, h) => ({
      y: h + 20,
      groesse: 8 + random() * 14,
      vx: streuung(0.5),
      vy: -(0.5 + random() * 1.1),
      alpha: 0.5 + random() * 0.5,
    }),
    malen(stift, { groesse: s, puls }) {
      stift.rotate(0.2 * sin(puls));
      stift.beginPath();
      // From the lower tip up the right side to the notch, then down the left side with mirrored
      // points.
      stift.moveTo(0, 0.35 * s);
      stift.bezierCurveTo(0.6 * s, -0.35 * s, 0.2 * s, -0.8 * s, 0, -0.25 * s);
      stift.bezierCurveTo(-0.2 * s, -0.8 * s, -0.6 * s, -0.35 * s, 0, 0.35 * s);
      stift.fill();
    },
  },
  schnee: {
    farben: ['#ffffff', '#e8eef7', '#d5e0f0'],
    platz: 14,
    neu: () => ({
      y: -20,
      groesse: 2 + random() * 5,
      vx: streuung(0.6),
      vy: 0.5 + random() * 1.1,
      alpha: 0.5 + random() * 0.5,
    }),
    treiben(p) {
      // Shifts the place directly, so `vx` stays as it was drawn at the start.
      p.x += 0.4 * sin(p.puls);
    },
    malen: (stift, p) => scheibe(stift, p.groesse),
  },
  funken: {
    farben: ['#F2B23E', '#ffd98a', '#fff2cf'],
    platz: 22,
    neu: (_, h) => ({
      y: h + 10,
      groesse: 1.5 + random() * 3,
      vx: streuung(2.2),
      vy: -(0.8 + random() * 2),
    }),
    malen(stift, { groesse: s, dreh }) {
      stift.rotate(dreh);
      // Two crossed bars make a star: with `s` at 3 each is 12 long and 2 thick.
      stift.fillRect(-2 * s, -s / 3, 4 * s, s / 1.5);
      stift.fillRect(-s / 3, -2 * s, s / 1.5, 4 * s);
    },
  },
};

/** More are not seen, but each costs time. */
const HOECHSTENS = 260;

/**
 * The style's values are spread last, so its `alpha` replaces the 1 set here; a style that names
 * none stays opaque.
 */
function neuesTeilchen(art: Art, b: number, h: number): Teilchen {
  return {
    x: random() * b,
    alpha: 1,
    farbe: art.farben[Math.floor(random() * art.farben.length)] as string,
    dreh: random() * VOLL,
    drehV: streuung(0.1),
    puls: random() * VOLL,
    ...art.neu(b, h),
  };
}

function malen(stift: Stift, art: Art, p: Teilchen): void {
  stift.save();
  stift.globalAlpha = p.alpha;
  stift.fillStyle = p.farbe;
  stift.translate(p.x, p.y);
  art.malen(stift, p);
  stift.restore();
}

function schritt(stift: Stift, art: Art, teilchen: Teilchen[], b: number, h: number): void {
  // Confetti on 1280 by 800 gives 1,024,000 / 16,000 = 64 particles. The list only ever grows:
  // after the element shrinks, the surplus stays.
  const ziel = min(HOECHSTENS, Math.round((b * h) / (1000 * art.platz)));
  while (teilchen.length < ziel) teilchen.push(neuesTeilchen(art, b, h));
  for (let i = teilchen.length - 1; i >= 0; i--) {
    const p = teilchen[i] as Teilchen;
    p.x += p.vx;
    p.y += p.vy;
    p.dreh += p.drehV;
    p.puls += 0.04;
    art.treiben?.(p);
    // The margins are wider than the entry points, such as 20 below the edge for hearts, so
    // newcomers survive their first step. A replacement is first painted in the next frame.
    const fort = p.y > h + 30 || p.y < -40 || p.x < -40 || p.x > b + 40;
    if (fort) teilchen[i] = neuesTeilchen(art, b, h);
    else malen(stift, art, p);
  }
}

/** Gives way to whatever a page says about the canvas. */
const STIL = `:where(.vl-partikel) { position: absolute; inset: 0; width: 100%; height: 100%;
  pointer-events: none; z-index: 3; }`;

export interface Ueberlagerung extends Lauf {
  leinwand: HTMLCanvasElement;
}

/** Lays particles over a positioned element until they are stopped. */
export function ueberlagern(eltern: HTMLElement, stil: string): Ueberlagerung {
  // An unknown style falls back to confetti instead of failing.
  const art = ARTEN[enthaelt(PARTIKEL_STILE, stil) ? stil : 'konfetti'];
  const leinwand = document.createElement('canvas');
  leinwand.className = 'vl-partikel';
  stilEinmal('vl-partikel-css', STIL);
  const stift = stiftVon(leinwand);
  const teilchen: Teilchen[] = [];
  eltern.append(leinwand);
  const lauf = bildlauf('particles', () => {
    // A hidden screen measures nothing, yet a photo taken meanwhile shows its particles.
    const b = eltern.clientWidth || window.innerWidth;
    const h = eltern.clientHeight || window.innerHeight;
    // Setting a canvas size wipes it and resets its drawing state even when the value is the same,
    // so it is set only on a real change.
    if (leinwand.width !== b) leinwand.width = b;
    if (leinwand.height !== h) leinwand.height = h;
    stift.clearRect(0, 0, b, h);
    schritt(stift, art, teilchen, b, h);
    return true;
  });
  return {
    leinwand,
    // Ends the loop and takes the canvas out; the shared style rule stays in the page.
    stop() {
      lauf.stop();
      leinwand.remove();
    },
  };
}
