/*
 * Moves and paints the small pieces of a celebration on a canvas. A builder in BAUER lays out the
 * starting pieces for a surface; the caller passes that list to naechstesBild for each frame and
 * keeps the list it returns, until that is empty. For a piece whose wait is over, bewegen changes
 * its numbers in place and zeichneTeil then paints it, through FORMEN or as a figure. The pieces
 * carry the state from frame to frame, so a list must not be shared between two runs. The canvas
 * is not cleared here.
 */
import { reihum } from '../../../gemeinsam/nachschlagen.ts';
import { kreis, VOLL, vieleck, zug } from '../pinsel.ts';
import type { Zeichenzeug } from './grund.ts';

/** One piece of a celebration. Speeds are in pixels per frame, times in frames. */
interface Teil {
  x: number;
  y: number;
  vx: number;
  vy: number;
  /** Gravity. */
  g?: number;
  /** Angle and turn. */
  w?: number;
  dr?: number;
  s: number;
  /** Colour. */
  f: string;
  /** A shape of its own, or a figure. */
  mal?: Form;
  /**
   * Counts only when `mal` is absent; a piece with neither is moved but not painted.
   */
  id?: string;
  /**
   * Frames left, counted down before painting: a piece that starts with 55 and no wait is painted
   * 54 times.
   */
  leben: number;
  /** Waits, unseen, before it starts; waiting costs no life. */
  warte?: number;
  /** Phase of a sway to the sides. */
  schwank?: number;
  /** Where its way to the side ends. */
  halt?: number;
  /** A floor on which it bounces. */
  boden?: number;
  spiegel?: boolean;
  /**
   * The angle then follows the clock, and `w` is ignored.
   */
  flatter?: boolean;
}

/**
 * Shapes are drawn around the origin, since zeichneTeil has already moved the canvas to the piece
 * and set its colour and alpha. They may change the canvas state freely: naechstesBild saves it
 * before each piece and restores it afterwards.
 */
const FORMEN = {
  funke(stift, { s, vx, vy }) {
    kreis(stift, 0, 0, s);
    stift.fill();
    // Multiplied rather than set, so that the trail fades with its piece: at `leben` 10 the head
    // has alpha 0.4 and the trail 0.16.
    stift.globalAlpha *= 0.4;
    kreis(stift, -3 * vx, -3 * vy, 0.7 * s);
    stift.fill();
    // Its light stays in the air for a moment: that is what a firework is seen by.
    stift.strokeStyle = stift.fillStyle;
    stift.lineWidth = 1.4 * s;
    stift.lineCap = 'round';
    zug(stift, [0, 0], [-8 * vx, -8 * vy]);
    stift.stroke();
  },
  papier(stift, { s, w = 0 }) {
    stift.rotate(w);
    // Squeezing the height makes the paper seem to tumble: it is full at `w` 0, a mere line near a
    // quarter of pi, and then opens again upside down.
    stift.scale(1, Math.cos(2 * w));
    stift.fillRect(-s / 2, -s / 4, s, s / 2);
  },
  tropfen(stift, { s }) {
    kreis(stift, 0, 0, s);
    stift.fill();
  },
  blase(stift, { s }) {
    kreis(stift, 0, 0, s);
    stift.fill();
    stift.strokeStyle = 'rgba(255,255,255,.9)';
    stift.lineWidth = 1;
    stift.stroke();
  },
  bonbon(stift, { s, w = 0 }) {
    stift.rotate(w);
    stift.beginPath();
    stift.ellipse(0, 0, 0.5 * s, 0.35 * s, 0, 0, VOLL);
    stift.fill();
    // The sign of `seite` mirrors the triangle, so the same points serve both ends of the wrapper.
    for (const seite of [-s, s]) {
      vieleck(stift, [0.45 * seite, 0], [0.85 * seite, -0.3 * s], [0.85 * seite, 0.3 * s]);
      stift.fill();
    }
    stift.strokeStyle = 'rgba(255,255,255,.7)';
    stift.lineWidth = 2;
    zug(stift, [-0.2 * s, -0.3 * s], [0.1 * s, 0.3 * s]);
    stift.stroke();
  },
  blatt(stift, { s, w = 0 }) {
    stift.rotate(w);
    stift.beginPath();
    stift.moveTo(0, -s);
    // A quadratic curve gets only half way to its control point, so the petal is 0.9 `s` across
    // and 2 `s` long.
    stift.quadraticCurveTo(0.9 * s, 0, 0, s);
    stift.quadraticCurveTo(-0.9 * s, 0, 0, -s);
    stift.fill();
  },
  korken(stift, { s, w = 0 }) {
    stift.rotate(w);
    stift.fillRect(-0.4 * s, -0.5 * s, 0.8 * s, s);
    stift.fillStyle = 'rgba(0,0,0,.2)';
    stift.fillRect(-0.4 * s, 0.2 * s, 0.8 * s, 0.12 * s);
  },
} satisfies Record<string, (stift: CanvasRenderingContext2D, teil: Teil) => void>;
type Form = keyof typeof FORMEN;

const zufall = Math.random;
/** A random value around 0, one wide. */
const streu = () => Math.random() - 0.5;
const viele = (n: number, machen: (i: number) => Teil) =>
  Array.from({ length: n }, (_, i) => machen(i));

/** The pieces that each celebration starts with. */
export const BAUER = {
  // Five rings of 26 sparks, each ring sharing one centre and one colour. Ring `k` waits 9 `k`
  // frames and also lives 9 `k` frames longer: the last one waits 36, then starts with a life of
  // 91.
  feuerwerkhimmel: ({ b, h, g, bunt }) =>
    Array.from({ length: 5 }, (_, k) => {
      const x = b * (0.15 + 0.7 * zufall());
      const y = h * (0.15 + 0.4 * zufall());
      return viele(26, (i) => {
        const w = (i / 26) * VOLL;
        const tempo = g * (0.008 + 0.004 * zufall());
        return {
          x,
          y,
          vx: Math.cos(w) * tempo,
          vy: Math.sin(w) * tempo,
          g: 0.05,
          s: 3,
          f: reihum(bunt, k),
          warte: 9 * k,
          leben: 55 + 9 * k,
          mal: 'funke',
        };
      });
    }).flat(),

  konfettikanone: ({ b, h, g, bunt }) =>
    viele(110, (i) => {
      // Even pieces start in the lower left corner, odd ones in the lower right, and both fly
      // inwards. Gravity uses up the upward speed after 40 to 68 frames, so within their 110
      // frames they also fall again.
      const links = i % 2 === 0;
      return {
        x: links ? 0 : b,
        y: h,
        vx: (links ? g : -g) * (0.008 + 0.012 * zufall()),
        vy: -g * (0.02 + 0.014 * zufall()),
        g: 0.0005 * g,
        w: 6 * zufall(),
        dr: 0.3 * streu(),
        s: 0.016 * g,
        f: reihum(bunt, i),
        leben: 110,
        mal: 'papier',
      };
    }),

  // The flakes start up to half a height above the top edge, which staggers their arrival without
  // any `warte`.
  schneegestoeber: ({ b, h, g }) =>
    viele(90, () => ({
      x: b * zufall(),
      y: -0.5 * h * zufall(),
      vx: 0.004 * g,
      vy: g * (0.004 + 0.006 * zufall()),
      w: 6 * zufall(),
      dr: 0.04,
      s: g * (0.03 + 0.04 * zufall()),
      f: '#FFFFFF',
      id: 'flocke',
      leben: 120,
      schwank: 6 * zufall(),
    })),

  // Two mugs come in from beyond the side edges and stop at `halt`, 0.17 `g` either side of the
  // middle. The drops are in the list from the start but wait 18 frames.
  prost: ({ b, h, g }) => [
    ...[-1, 1].map((seite) => ({
      x: b / 2 + seite * (b / 2 + 0.3 * g),
      y: 0.55 * h,
      vx: -seite * 0.022 * g,
      vy: 0,
      w: -seite * 0.25,
      s: 0.4 * g,
      f: '#F2B23E',
      id: 'krug',
      // The handles stay outside, where the hands are.
      spiegel: seite < 0,
      halt: b / 2 + seite * 0.17 * g,
      leben: 70,
    })),
    ...viele(40, () => {
      // Straight up, give or take 1.1 radians.
      const w = -Math.PI / 2 + 2.2 * streu();
      const tempo = g * (0.006 + 0.012 * zufall());
      return {
        x: b / 2,
        y: 0.4 * h,
        vx: Math.cos(w) * tempo,
        vy: Math.sin(w) * tempo,
        g: 0.0005 * g,
        s: g * (0.01 + 0.015 * zufall()),
        f: '#FFFDF5',
        leben: 70,
        warte: 18,
        mal: 'tropfen',
      };
    }),
  ],

  fledermausschwarm: ({ b, h, g }) =>
    viele(28, (i) => {
      const w = (i / 28) * VOLL;
      const tempo = g * (0.01 + 0.01 * zufall());
      return {
        x: b / 2,
        y: h / 2,
        vx: Math.cos(w) * tempo,
        vy: Math.sin(w) * tempo - 0.003 * g,
        s: g * (0.07 + 0.06 * zufall()),
        f: i % 3 === 0 ? '#E8701A' : '#8A5CC8',
        id: 'fledermaus',
        leben: 90,
        flatter: true,
      };
    }),

  // The eggs stand in 16 even columns and jump in waves, with waits of 0, 4, 8 and 12 frames. They
  // start below their floor, which works because the floor only catches what is falling. The
  // fourth colour of `bunt`, white, is left out.
  eierhuepfen: ({ b, h, g, bunt }) =>
    viele(16, (i) => ({
      x: (b * (i + 0.5)) / 16,
      y: h + 0.1 * g,
      vx: 0,
      vy: -g * (0.025 + 0.015 * zufall()),
      g: 0.0011 * g,
      w: 0.4 * streu(),
      dr: 0.08 * streu(),
      s: g * (0.09 + 0.05 * zufall()),
      f: reihum([...bunt.slice(0, 3), '#F6D532', '#9AD0EC'], i),
      id: 'ei',
      leben: 110,
      boden: 0.97 * h,
      warte: 4 * (i % 4),
    })),

  kamelle: ({ b, h, g, bunt }) =>
    viele(70, (i) => ({
      x: b * zufall(),
      y: -0.1 * g - 0.4 * h * zufall(),
      vx: 0.004 * g * streu(),
      vy: g * (0.01 + 0.01 * zufall()),
      g: 0.0003 * g,
      w: 6 * zufall(),
      dr: 0.25 * streu(),
      s: 0.045 * g,
      f: reihum(bunt, i),
      leben: 110,
      mal: 'bonbon',
    })),

  rosenblaetter: ({ b, h, g }) =>
    viele(70, (i) => ({
      x: b * zufall(),
      y: -0.4 * h * zufall(),
      vx: 0.002 * g,
      vy: g * (0.003 + 0.004 * zufall()),
      w: 6 * zufall(),
      dr: 0.03,
      s: g * (0.028 + 0.02 * zufall()),
      f: i % 3 === 0 ? '#FFFFFF' : '#F4B6C2',
      leben: 140,
      schwank: 6 * zufall(),
      mal: 'blatt',
    })),

  korken: ({ b, h, g }) => [
    {
      x: b / 2,
      y: 0.78 * h,
      vx: 0.004 * g,
      vy: -0.045 * g,
      g: 0.0012 * g,
      w: 0,
      dr: 0.35,
      s: 0.05 * g,
      f: '#C8A26A',
      leben: 80,
      mal: 'korken',
    },
    ...viele(60, () => ({
      x: b / 2 + 0.06 * g * streu(),
      y: 0.78 * h,
      vx: 0.01 * g * streu(),
      vy: -g * (0.008 + 0.02 * zufall()),
      g: 0.0002 * g,
      s: g * (0.006 + 0.012 * zufall()),
      f: 'rgba(255,255,255,.85)',
      leben: 90,
      mal: 'blase',
    })),
  ],
} satisfies Record<string, (zeug: Zeichenzeug) => Teil[]>;

/**
 * Speed changes before position, so gravity already acts in the first frame. Must run once per
 * painted frame, as speeds are not scaled by elapsed time.
 */
function bewegen(teil: Teil, jetzt: number): void {
  teil.vy += teil.g ?? 0;
  teil.x += teil.vx;
  teil.y += teil.vy;
  teil.w = (teil.w ?? 0) + (teil.dr ?? 0);
  if (teil.schwank !== undefined) teil.x += 1.2 * Math.sin(jetzt / 400 + teil.schwank);
  const { halt, boden } = teil;
  // The direction is tested too, so `halt` works from either side. With `vx` at 0 the test fails
  // from then on, hence the angle is eased only once: a mug leaning by 0.25 settles at 0.15.
  if (halt !== undefined && ((teil.vx > 0 && teil.x >= halt) || (teil.vx < 0 && teil.x <= halt))) {
    teil.x = halt;
    teil.vx = 0;
    teil.w *= 0.6;
  }
  // Without the test for falling, a piece that starts below the floor would be caught at once. A
  // bounce keeps 55 per cent of the speed: 10 down becomes 5.5 up.
  if (boden !== undefined && teil.y > boden && teil.vy > 0) {
    teil.y = boden;
    teil.vy *= -0.55;
  }
}

function zeichneTeil({ stift, figur }: Zeichenzeug, teil: Teil, jetzt: number): void {
  // Full strength until 25 frames are left, then an even fade to the end.
  stift.globalAlpha = Math.min(1, teil.leben / 25);
  stift.translate(teil.x, teil.y);
  stift.fillStyle = teil.f;
  if (teil.mal) {
    FORMEN[teil.mal](stift, teil);
  } else if (teil.id) {
    const w = teil.flatter ? 0.3 * Math.sin(jetzt / 60 + teil.x) : (teil.w ?? 0);
    // A mirrored figure still leans the way its angle says.
    if (teil.spiegel) stift.scale(-1, 1);
    // Mirroring reverses the sense of a rotation, so the angle is negated to cancel that.
    figur(teil.id, 0, 0, teil.s, teil.f, teil.spiegel ? -w : w);
  }
}

/** Moves and draws all pieces once; returns those that live on. */
export function naechstesBild(zeug: Zeichenzeug, teile: Teil[], jetzt: number): Teil[] {
  // Life is taken before the wait is looked at, so even a waiting piece needs a `leben` of at
  // least 2 to get through its first frame.
  const lebende = teile.filter((teil) => {
    teil.leben -= 1;
    return teil.leben > 0;
  });
  for (const teil of lebende) {
    // Gives back the frame of life just taken. A wait of 0 counts as none.
    if (teil.warte) {
      teil.warte -= 1;
      teil.leben += 1;
      continue;
    }
    bewegen(teil, jetzt);
    zeug.stift.save();
    zeichneTeil(zeug, teil, jetzt);
    zeug.stift.restore();
  }
  return lebende;
}
