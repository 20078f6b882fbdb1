/*
 * Throws salvos of particles onto a canvas and moves them until they die. particleRunner owns the
 * list of living particles; burst() appends what the salvo builder for its kind creates, and the
 * frame function ages, moves and draws each one, dropping the dead at the start of the next frame.
 * Moving and drawing happen in the same step, so a particle advances only when it is drawn. Kinds
 * listed in STETS also get a picture that is painted in every frame, with or without particles.
 */
import { reihum } from '../../../gemeinsam/nachschlagen.ts';
import { bildlauf, leeren, stiftVon } from '../../../seite/leinwand.ts';
import { variable } from '../../../seite/palette.ts';
import { kreis, stern, VOLL, zug } from '../pinsel.ts';

/**
 * What all particles share. Positions are canvas pixels, speeds are pixels per frame.
 */
interface Grund {
  x: number;
  y: number;
  vx: number;
  vy: number;
  /** Gravity per frame; negative values lift. */
  g: number;
  /**
   * Size in pixels: the width of a rectangle, the size of a star or the font size of a text.
   */
  s: number;
  /**
   * Rotation in radians; only rectangles and ribbons show it.
   */
  r: number;
  /** Frames left. */
  life: number;
}

/**
 * `c` is a colour, except for text, where it holds the character to write. `ph` is the phase of a
 * ribbon's wave and `rr` the current radius of a shock ring.
 */
type Teilchen = Grund &
  (
    | { kind: 'rect' | 'star' | 'text'; c: string }
    | { kind: 'ribbon'; c: string; ph: number }
    | { kind: 'shock'; c: string; rr: number }
    | { kind: 'flash' }
  );

interface Feld {
  w: number;
  h: number;
  akzent: string;
  zahl: string;
  /** Accent, pink, green, blue, the number's colour. */
  COLORS: readonly string[];
}

const EMOJIS = ['😄', '📸', '🎉', '💛', '✨', '🥳'];
const HERZ = '❤️';
const BALLON = '🎈';

const zufall = (von: number, bis: number) => von + Math.random() * (bis - von);
const richtung = () => zufall(0, VOLL);
const viele = (n: number, machen: (i: number) => Teilchen) =>
  Array.from({ length: n }, (_, i) => machen(i));

/** A particle at rest in the middle of the picture; a salvo changes what it needs. */
const mitte = ({ w, h }: Feld): Grund => ({
  x: w / 2,
  y: h / 2,
  vx: 0,
  vy: 0,
  g: 0,
  s: 0,
  r: 0,
  life: 0,
});

/**
 * Each call makes fresh particles, which matters because drawing changes them. The defaults from
 * `mitte` are spread first so that the values after them win. The keys of this table are the kinds
 * a caller can ask for.
 */
const SALVEN = {
  confetti: (f) => [
    ...viele(60, (i) => ({
      ...mitte(f),
      kind: 'rect',
      vx: zufall(-8, 8),
      vy: zufall(-12, 4),
      g: 0.4,
      s: zufall(6, 14),
      r: zufall(0, 6),
      c: reihum(f.COLORS, i),
      life: 60,
    })),
    ...viele(10, (i) => ({
      ...mitte(f),
      kind: 'ribbon',
      vx: zufall(-5, 5),
      vy: zufall(-9, -3),
      g: 0.22,
      s: zufall(4, 7),
      r: richtung(),
      ph: richtung(),
      c: reihum(f.COLORS, i),
      life: 90,
    })),
  ],
  // Starts just above the upper edge. Even the slowest, at 2 pixels a frame, falls about 1400
  // pixels in its 200 frames, as gravity keeps adding speed.
  emoji: (f) =>
    viele(10, () => ({
      ...mitte(f),
      kind: 'text',
      x: zufall(0, f.w),
      y: -20,
      vx: zufall(-1, 1),
      vy: zufall(2, 5),
      g: 0.05,
      s: zufall(30, 50),
      c: reihum(EMOJIS, Math.floor(zufall(0, EMOJIS.length))),
      life: 200,
    })),
  // The two axes draw their speeds separately, so the sparks form an uneven cloud. The stars
  // further down share one speed for both and fly exactly along their angle.
  sparkle: (f) =>
    viele(24, (i) => {
      const w = richtung();
      return {
        ...mitte(f),
        kind: 'star',
        vx: Math.cos(w) * zufall(3, 7),
        vy: Math.sin(w) * zufall(3, 7),
        s: zufall(3, 7),
        c: reihum(f.COLORS, i),
        life: 40,
      };
    }),
  // Without gravity the speed stays constant: 240 frames carry a balloon 360 to 720 pixels up from
  // below the lower edge.
  balloon: (f) =>
    viele(6, () => ({
      ...mitte(f),
      kind: 'text',
      x: zufall(0, f.w),
      y: f.h + 30,
      vx: zufall(-0.5, 0.5),
      vy: zufall(-3, -1.5),
      s: zufall(26, 44),
      c: BALLON,
      life: 240,
    })),
  herzen: (f) =>
    viele(16, () => ({
      ...mitte(f),
      kind: 'text',
      x: zufall(0.2, 0.8) * f.w,
      y: zufall(0.55, 0.85) * f.h,
      vx: zufall(-1.2, 1.2),
      vy: zufall(-6, -2.5),
      g: -0.01,
      s: zufall(26, 56),
      c: HERZ,
      life: 70,
    })),
  sterne: (f) =>
    viele(30, (i) => {
      const w = richtung();
      const tempo = zufall(4, 11);
      return {
        ...mitte(f),
        kind: 'star',
        vx: Math.cos(w) * tempo,
        vy: Math.sin(w) * tempo,
        g: 0.06,
        s: zufall(5, 14),
        c: i % 2 === 1 ? f.akzent : f.zahl,
        life: 56,
      };
    }),
  // Starts with radii 10, 56 and 102, so three rings run outwards one behind the other.
  ringe: (f) =>
    viele(3, (i) => ({ ...mitte(f), kind: 'shock', rr: 10 + 46 * i, c: '#ffffff', life: 34 })),
  flash: (f) => [{ ...mitte(f), kind: 'flash', life: 12 }],
  neon: (f) => [
    { ...mitte(f), kind: 'shock', rr: 10, c: '#ff5d8f', life: 34 },
    { ...mitte(f), kind: 'shock', rr: 2, c: f.akzent, life: 40 },
  ],
  // Shorter and dimmer than the flash above, since opacity follows the frames left: the first
  // frame has 4 / 12 * 0.8, about 0.27, against 0.73 there.
  film: (f) => [{ ...mitte(f), kind: 'flash', life: 5 }],
} satisfies Record<string, (f: Feld) => Teilchen[]>;

export type Teilchenart = keyof typeof SALVEN;

const LAGEN = 7;
/**
 * Twice the standard deviation of the bell curve that the glow imitates, in pixels.
 */
const SCHEIN = 18;

/**
 * A circle of light. Its glow is laid on in rings as wide as a blur is at each height: the canvas's
 * own blurred shadow takes ten times as long, in every frame.
 */
function leuchtkreis(
  stift: CanvasRenderingContext2D,
  { w, h }: Feld,
  r: number,
  farbe: string,
): void {
  // The glow is measured against the opacity the caller set, which comes back for the sharp line
  // at the end.
  const deckung = stift.globalAlpha;
  kreis(stift, w / 2, h / 2, r);
  stift.globalAlpha = 0.05 * deckung;
  stift.strokeStyle = farbe;
  for (let i = 0; i < LAGEN; i++) {
    // The width of a bell curve at height (i + 0.5) / 7: about 41 pixels for the first layer and 7
    // for the last. The half step keeps the logarithm away from zero, where the width would be
    // infinite. All strokes reuse the one circle path.
    stift.lineWidth = SCHEIN * Math.sqrt(-2 * Math.log((i + 0.5) / LAGEN));
    stift.stroke();
  }
  stift.globalAlpha = deckung;
  stift.lineWidth = 3;
  stift.stroke();
}

/**
 * Moves the particle by one frame and draws it. It shifts, turns and fades the context without
 * undoing that, so the caller has to wrap each call in save and restore.
 */
function zeichnen(stift: CanvasRenderingContext2D, p: Teilchen, feld: Feld): void {
  // A flash covers the whole field and has neither movement nor colour, so it leaves before those
  // are used.
  if (p.kind === 'flash') {
    stift.globalAlpha = Math.min(1, (p.life / 12) * 0.8);
    stift.fillStyle = '#ffffff';
    stift.fillRect(0, 0, feld.w, feld.h);
    return;
  }
  p.vy += p.g;
  p.x += p.vx;
  p.y += p.vy;
  p.r += 0.2;
  // Fully opaque down to 28 frames left, then fading to 0.3; particles vanish from there rather
  // than from zero.
  stift.globalAlpha = Math.min(1, p.life / 40 + 0.3);
  if (p.kind !== 'text') stift.fillStyle = p.c;
  switch (p.kind) {
    case 'rect':
      stift.translate(p.x, p.y);
      stift.rotate(p.r);
      stift.fillRect(-p.s / 2, -p.s / 4, p.s, p.s / 2);
      break;
    case 'ribbon':
      stift.translate(p.x, p.y);
      stift.rotate(p.r);
      p.ph += 0.3;
      for (let k = 0; k < 6; k++) {
        const welle = Math.sin(p.ph + 0.9 * k) * 0.9 * p.s;
        // Six pieces in a row, centred on the particle. Each is a little wider than the step to
        // the next, so the ribbon shows no gaps.
        stift.fillRect(k * p.s - 3 * p.s, welle, 1.05 * p.s, 0.62 * p.s);
      }
      break;
    case 'shock':
      p.rr += 7;
      // Replaces the general fade, so that a ring does disappear completely.
      stift.globalAlpha = p.life / 40;
      leuchtkreis(stift, feld, p.rr, p.c);
      break;
    case 'text':
      stift.font = `${p.s}px serif`;
      stift.textAlign = 'center';
      stift.fillText(p.c, p.x, p.y);
      break;
    case 'star':
      stern(stift, p.x, p.y, p.s);
      stift.fill();
  }
}

/** The leader of an old film: a hand sweeps round once every 900 ms. */
function filmvorspann(stift: CanvasRenderingContext2D, { w, h }: Feld, jetzt: number): void {
  const R = 0.38 * Math.min(w, h);
  const oben = -Math.PI / 2;
  // At jetzt = 1125 the remainder is 0.25, a quarter turn from the top, so the hand points right.
  const hand = ((jetzt / 900) % 1) * VOLL + oben;
  const strich = (x1: number, y1: number, x2: number, y2: number) => {
    zug(stift, [x1, y1], [x2, y2]);
    stift.stroke();
  };

  stift.fillStyle = 'rgba(246,241,231,0.07)';
  stift.beginPath();
  stift.moveTo(w / 2, h / 2);
  stift.arc(w / 2, h / 2, 1.06 * R, oben, hand);
  stift.fill();

  stift.strokeStyle = 'rgba(246,241,231,.3)';
  stift.lineWidth = Math.max(2, 0.02 * R);
  for (const r of [R, 0.82 * R]) {
    kreis(stift, w / 2, h / 2, r);
    stift.stroke();
  }

  stift.strokeStyle = 'rgba(246,241,231,.16)';
  stift.lineWidth = 2;
  strich(0, h / 2, w, h / 2);
  strich(w / 2, 0, w / 2, h);

  stift.strokeStyle = 'rgba(255,200,87,.9)';
  stift.lineWidth = Math.max(3, 0.025 * R);
  strich(w / 2, h / 2, w / 2 + Math.cos(hand) * R, h / 2 + Math.sin(hand) * R);

  stift.fillStyle = 'rgba(246,241,231,.25)';
  for (let i = 0; i < 14; i++) stift.fillRect(zufall(0, w), zufall(0, h), 1.6, 1.6);
  // Roughly one frame in eight gets a vertical scratch.
  if (Math.random() < 0.12) {
    const x = zufall(0, w);
    stift.strokeStyle = 'rgba(246,241,231,.12)';
    stift.lineWidth = 1;
    strich(x, 0, x, h);
  }
}

/**
 * Pictures that run on between salvos. A kind listed here keeps its canvas from ever counting as
 * empty.
 */
const STETS: Partial<
  Record<Teilchenart, (stift: CanvasRenderingContext2D, feld: Feld, jetzt: number) => void>
> = { film: filmvorspann };

export interface Teilchenlauf {
  /** Fires one more salvo. */
  burst(): void;
  /** Ends the motion; the last frame stays. */
  stop(): void;
}

/** Their salvos make the whole screen white. */
const WEISS: readonly Teilchenart[] = ['flash', 'film'];

/**
 * Draws the particles of one kind on a canvas that lies over the stage. Motion is counted in
 * display frames. Without `blitz`, rings of light stand in for white flashes.
 */
export function particleRunner(
  kind: Teilchenart,
  leinwand: HTMLCanvasElement,
  blitz = true,
): Teilchenlauf {
  // Setting the size wipes a canvas and resets its context, so this comes first. The size is read
  // once; the canvas must already be laid out, or the field is 0 by 0.
  leinwand.width = leinwand.clientWidth;
  leinwand.height = leinwand.clientHeight;
  const stift = stiftVon(leinwand);
  const akzent = variable(leinwand, ['--cd-akzent', '--k-sonne'], '#ffc857');
  const zahl = variable(leinwand, ['--cd-zahl'], '#f6f1e7');
  const feld: Feld = {
    w: leinwand.width,
    h: leinwand.height,
    akzent,
    zahl,
    COLORS: [akzent, '#ff5d8f', '#7ee081', '#8fd3ff', zahl],
  };
  let teilchen: Teilchen[] = [];
  // True once an empty picture has been painted.
  let leer = false;

  const malen = (jetzt: number) => {
    teilchen = teilchen.filter((p) => p.life > 0);
    // A canvas that nobody touches costs nothing between two salvos.
    if (leer && teilchen.length === 0) return true;
    leeren(stift);
    // After the last particle dies, one more frame must run to clear it away; only then may the
    // following frames be skipped.
    leer = teilchen.length === 0 && !STETS[kind];
    for (const p of teilchen) {
      // Ages before drawing, so a particle with `life` 12 is drawn twelve times, the last time
      // with 0 left.
      p.life -= 1;
      stift.save();
      zeichnen(stift, p, feld);
      stift.restore();
    }
    stift.save();
    STETS[kind]?.(stift, feld, jetzt);
    stift.restore();
    return true;
  };
  // Paints at once, so the film leader is there before the first frame of the loop.
  malen(performance.now());
  const lauf = bildlauf(`particles ${kind}`, malen);
  return {
    burst() {
      // With `blitz` off, flash and film fire the three rings instead; `kind` itself stays, so the
      // film's sweeping hand goes on.
      teilchen.push(...SALVEN[blitz || !WEISS.includes(kind) ? kind : 'ringe'](feld));
    },
    stop: lauf.stop,
  };
}
