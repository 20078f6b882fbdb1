// Photos of a party that never was: what previews show on a box without photos of its own.
import { leinwand } from '../../seite/leinwand.ts';

type Stift = CanvasRenderingContext2D;
/**
 * „glatze“ paints neither hair behind the head nor a fringe, though its haar colour still serves
 * for a beard.
 */
type Frisur = 'kurz' | 'bob' | 'lang' | 'dutt' | 'locken' | 'glatze';

/**
 * One guest, placed in a picture of 3:2. Both x and y count in picture heights, so x runs from 0
 * to 1.5 across the full width.
 */
interface Gast {
  /** Centre of the face and its height, in fractions of the picture's height. */
  x: number;
  y: number;
  /**
   * Also the scale of the whole figure: at 0.37 in a picture 1000 high, one drawing unit is 370
   * pixels.
   */
  g: number;
  haut: string;
  haar: string;
  frisur: Frisur;
  kleid: string;
  /**
   * Radians, clockwise when positive, since y points down on a canvas. It tilts the body along
   * with the head.
   */
  neigung?: number;
  lacht?: boolean;
  bart?: boolean;
  /**
   * Colour of the frame; like the hat, the glasses are left out when no colour is given.
   */
  brille?: string;
  hut?: string;
}

interface Szene {
  /**
   * Colours of the background glow, from its middle to the edge.
   */
  licht: [innen: string, aussen: string];
  lampen: string[];
  gaeste: Gast[];
}

const SZENEN: Szene[] = [
  {
    licht: ['#f2b88a', '#7d3f4c'],
    lampen: ['#ffe2a8', '#ffd0b0', '#fff3d6'],
    gaeste: [
      {
        x: 0.52,
        y: 0.46,
        g: 0.37,
        haut: '#e8b48f',
        haar: '#3a2419',
        frisur: 'lang',
        kleid: '#f4ede1',
        neigung: 0.1,
        lacht: true,
      },
      {
        x: 0.92,
        y: 0.41,
        g: 0.38,
        haut: '#d89c74',
        haar: '#24191a',
        frisur: 'kurz',
        kleid: '#26343f',
        neigung: -0.08,
        bart: true,
      },
    ],
  },
  {
    licht: ['#8fc3c7', '#1f4a5c'],
    lampen: ['#d9fff4', '#ffe9b8', '#ffffff'],
    gaeste: [
      {
        x: 0.34,
        y: 0.5,
        g: 0.33,
        haut: '#8a5a3f',
        haar: '#1d1413',
        frisur: 'locken',
        kleid: '#f2b84b',
        neigung: 0.06,
        lacht: true,
      },
      {
        x: 0.75,
        y: 0.42,
        g: 0.34,
        haut: '#f0c6a4',
        haar: '#b5652e',
        frisur: 'bob',
        kleid: '#d9556b',
        lacht: true,
        brille: '#2b2530',
      },
      {
        x: 1.16,
        y: 0.49,
        g: 0.34,
        haut: '#dca07a',
        haar: '#4a3527',
        frisur: 'kurz',
        kleid: '#eef0ea',
        neigung: -0.12,
      },
    ],
  },
  {
    licht: ['#e59bb0', '#5a2f66'],
    lampen: ['#ffd6f0', '#ffe3a3', '#e4d2ff'],
    gaeste: [
      {
        x: 0.47,
        y: 0.48,
        g: 0.39,
        haut: '#f3cdb0',
        haar: '#d9a95b',
        frisur: 'dutt',
        kleid: '#3f8f86',
        neigung: -0.07,
        lacht: true,
        hut: '#ffc857',
      },
      {
        x: 0.98,
        y: 0.45,
        g: 0.38,
        haut: '#6f4632',
        haar: '#120d0e',
        frisur: 'glatze',
        kleid: '#ead9c4',
        neigung: 0.09,
        lacht: true,
        bart: true,
        brille: '#e9c46a',
      },
    ],
  },
  {
    licht: ['#f0d08a', '#8a5a34'],
    lampen: ['#fff6d8', '#ffd08a', '#ffeec2'],
    gaeste: [
      {
        x: 0.25,
        y: 0.53,
        g: 0.29,
        haut: '#e6b08a',
        haar: '#6b3a22',
        frisur: 'bob',
        kleid: '#2f5d50',
        neigung: 0.1,
        lacht: true,
      },
      {
        x: 0.58,
        y: 0.43,
        g: 0.31,
        haut: '#a8704d',
        haar: '#1c1416',
        frisur: 'kurz',
        kleid: '#c8553d',
        lacht: true,
      },
      {
        x: 0.92,
        y: 0.47,
        g: 0.31,
        haut: '#f2ceb2',
        haar: '#e2c48a',
        frisur: 'lang',
        kleid: '#35476b',
        lacht: true,
      },
      {
        x: 1.25,
        y: 0.51,
        g: 0.3,
        haut: '#d79f78',
        haar: '#8f8a85',
        frisur: 'kurz',
        kleid: '#f3ead8',
        neigung: -0.1,
        brille: '#3a2f2b',
      },
    ],
  },
];

/**
 * Replaces the current path and the fill colour. Callers that still need their own path, for a
 * clip say, must use it before calling this.
 */
const oval = (ctx: Stift, x: number, y: number, rx: number, ry: number, farbe: string): void => {
  ctx.beginPath();
  ctx.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
  ctx.fillStyle = farbe;
  ctx.fill();
};

/** Everything of the hair that lies behind the face. */
const HINTERHAAR: Record<Frisur, (ctx: Stift, farbe: string) => void> = {
  // These drawings count in face units: the origin is the centre of the face, y points down, and
  // the face reaches from -0.46 to 0.46.
  kurz: (ctx, f) => oval(ctx, 0, -0.12, 0.42, 0.44, f),
  glatze: () => {},
  bob: (ctx, f) => {
    ctx.beginPath();
    ctx.roundRect(-0.47, -0.56, 0.94, 0.98, [0.46, 0.46, 0.2, 0.2]);
    ctx.fillStyle = f;
    ctx.fill();
  },
  lang: (ctx, f) => {
    ctx.beginPath();
    // Reaches down to 0.93, past the upper edge of the dress at 0.56, which is why malen paints it
    // before the dress.
    ctx.roundRect(-0.48, -0.57, 0.96, 1.5, [0.47, 0.47, 0.26, 0.26]);
    ctx.fillStyle = f;
    ctx.fill();
  },
  dutt: (ctx, f) => {
    oval(ctx, 0, -0.66, 0.2, 0.19, f);
    oval(ctx, 0, -0.1, 0.43, 0.47, f);
  },
  locken: (ctx, f) => {
    for (let i = 0; i < 13; i++) {
      // Thirteen curls run from 0.86π to 2.14π, over the top of the head. The first lies left at
      // about (-0.38, 0.11), the seventh at 1.5π on top at (0, -0.53), the last mirrors the first.
      const winkel = Math.PI * (0.86 + (i / 12) * 1.28);
      oval(ctx, 0.42 * Math.cos(winkel), -0.08 + 0.45 * Math.sin(winkel), 0.19, 0.19, f);
    }
  },
};

/**
 * Paints from back to front in face units; malen has to move, scale and turn the canvas
 * beforehand. Later parts cover earlier ones, so the order of the steps matters.
 */
function gesicht(ctx: Stift, gast: Gast): void {
  const { haut, haar, frisur } = gast;
  // Long hair is already there, painted by malen behind the dress.
  if (frisur !== 'lang') HINTERHAAR[frisur](ctx, haar);
  // Neck and face, with one soft shade below the chin
  ctx.fillStyle = haut;
  ctx.fillRect(-0.14, 0.3, 0.28, 0.34);
  ctx.fillStyle = 'rgba(60,20,20,0.16)';
  ctx.fillRect(-0.14, 0.38, 0.28, 0.12);
  // The ears are centred just outside the edge of the face at 0.36, so the face covers their inner
  // halves.
  for (const seite of [-1, 1]) oval(ctx, seite * 0.37, 0.02, 0.06, 0.09, haut);
  ctx.beginPath();
  ctx.roundRect(-0.36, -0.46, 0.72, 0.92, [0.34, 0.34, 0.36, 0.36]);
  ctx.fillStyle = haut;
  ctx.fill();
  ctx.save();
  // Clips to the outline of the face, which is still the current path. Beard and fringe can then
  // overshoot with plain straight edges.
  ctx.clip();
  if (gast.bart) {
    ctx.beginPath();
    ctx.moveTo(-0.37, -0.06);
    ctx.bezierCurveTo(-0.3, 0.16, -0.2, 0.06, 0, 0.08);
    ctx.bezierCurveTo(0.2, 0.06, 0.3, 0.16, 0.37, -0.06);
    ctx.lineTo(0.37, 0.5);
    ctx.lineTo(-0.37, 0.5);
    ctx.fillStyle = haar;
    ctx.fill();
  }
  // Fringe
  if (frisur !== 'glatze') {
    ctx.beginPath();
    ctx.moveTo(-0.4, -0.6);
    ctx.lineTo(0.4, -0.6);
    ctx.lineTo(0.4, -0.1);
    // Short hair has its highest point near the middle, the other styles a little to the side.
    ctx.quadraticCurveTo(0.28, -0.28, frisur === 'kurz' ? -0.02 : 0.12, -0.3);
    ctx.quadraticCurveTo(-0.26, -0.3, -0.4, -0.06);
    ctx.fillStyle = haar;
    ctx.fill();
  }
  // Lifts the clip, as the seam, the glasses and the hat reach beyond the face.
  ctx.restore();
  if (frisur !== 'glatze') {
    // Closes the seam between the fringe and the hair behind.
    ctx.beginPath();
    ctx.moveTo(-0.36, -0.07);
    ctx.arc(-0.02, -0.12, 0.34, Math.PI, 1.5 * Math.PI);
    ctx.arc(0.02, -0.12, 0.34, 1.5 * Math.PI, 2 * Math.PI);
    ctx.lineTo(0.36, -0.11);
    ctx.strokeStyle = haar;
    ctx.lineCap = 'round';
    ctx.lineWidth = 0.03;
    ctx.stroke();
  }
  // A beard covers the place of the blush.
  const wangen = gast.bart ? [] : [-1, 1];
  for (const seite of wangen) oval(ctx, seite * 0.21, 0.13, 0.075, 0.05, 'rgba(226,80,80,0.2)');

  ctx.strokeStyle = '#2a1a1c';
  ctx.lineCap = 'round';
  ctx.lineWidth = 0.032;
  for (const seite of [-1, 1]) {
    ctx.beginPath();
    // This arc passes through 1.5π, the top, so laughing eyes are narrowed to bows. The other eyes
    // are tiny ellipses: their stroke of 0.032 is wider than their 0.024, so it fills them without
    // a fill call.
    if (gast.lacht) ctx.arc(seite * 0.155, 0.02, 0.055, Math.PI * 1.12, Math.PI * 1.88);
    else ctx.ellipse(seite * 0.155, -0.01, 0.012, 0.022, 0, 0, 2 * Math.PI);
    ctx.stroke();
  }
  // The smile: teeth when laughing out loud
  ctx.beginPath();
  if (gast.lacht) {
    // Runs along the lower side, and closing the path draws the straight upper edge of the teeth.
    ctx.arc(0, 0.15, 0.13, 0.06, Math.PI - 0.06);
    ctx.closePath();
    ctx.fillStyle = '#fffdf8';
    ctx.fill();
    ctx.strokeStyle = 'rgba(120,30,40,0.7)';
    ctx.lineWidth = 0.014;
  } else {
    ctx.arc(0, 0.12, 0.13, 0.35, Math.PI - 0.35);
    // On a beard the mouth needs a light line to be seen.
    ctx.strokeStyle = gast.bart ? '#f6ddd0' : '#8c3440';
    ctx.lineWidth = 0.026;
  }
  ctx.stroke();
  if (gast.brille) {
    ctx.strokeStyle = gast.brille;
    ctx.lineWidth = 0.028;
    ctx.beginPath();
    for (const seite of [-1, 1]) {
      ctx.roundRect(seite * 0.165 - 0.12, -0.1, 0.24, 0.19, 0.085);
      // The earpiece starts at the outer edge of the lens, 0.165 + 0.12 = 0.285, and ends at the
      // edge of the face. The bridge below joins the inner edges at 0.165 - 0.12 = 0.045.
      ctx.moveTo(seite * 0.285, -0.03);
      ctx.lineTo(seite * 0.36, -0.05);
    }
    ctx.moveTo(-0.045, -0.03);
    ctx.lineTo(0.045, -0.03);
    ctx.stroke();
  }
  if (gast.hut) {
    ctx.save();
    // Moves the origin to the top of the head, so the hat tilts about its own brim.
    ctx.translate(0.05, -0.47);
    ctx.rotate(0.16);
    ctx.beginPath();
    ctx.moveTo(-0.2, 0.06);
    ctx.quadraticCurveTo(0, 0.12, 0.2, 0.06);
    ctx.lineTo(0, -0.5);
    ctx.fillStyle = gast.hut;
    ctx.fill();
    oval(ctx, 0, -0.5, 0.06, 0.06, '#fff7e6');
    ctx.restore();
  }
}

/**
 * Layers the picture: glow, lamps, guests, then a darkening towards the edges that lies over
 * everybody.
 */
function malen(ctx: Stift, { licht, lampen, gaeste }: Szene, b: number, h: number): void {
  const verlauf = ctx.createRadialGradient(b * 0.5, h * 0.35, h * 0.1, b * 0.5, h * 0.5, b * 0.72);
  verlauf.addColorStop(0, licht[0]);
  verlauf.addColorStop(1, licht[1]);
  ctx.fillStyle = verlauf;
  ctx.fillRect(0, 0, b, h);
  // Lamps out of focus; the golden angle spreads them without a pattern.
  for (let i = 0; i < 26; i++) {
    const x = (i * 0.618034) % 1;
    // The factor 0.7 keeps the lamps out of the lowest part of the picture. Lamp 1 gets x = 0.618
    // and y = (0.382 + 0.13) × 0.7 = 0.358.
    const y = ((i * 0.381966 + 0.13 * (i % 3)) % 1) * 0.7;
    ctx.globalAlpha = 0.1 + 0.05 * (i % 4);
    oval(
      ctx,
      x * b,
      y * h,
      h * (0.018 + 0.012 * (i % 5)),
      h * (0.018 + 0.012 * (i % 5)),
      lampen[i % lampen.length]!,
    );
  }
  // Without this the guests would be as translucent as the last lamp.
  ctx.globalAlpha = 1;
  // Keeps the group in the middle when the picture is not 3:2. At 1500 × 1000 it is 0; at 1000 ×
  // 1000 it is -0.25, so a guest at 0.52 stands at 270 pixels and both sides lose the same amount.
  const mitte = (b / h - 1.5) / 2;
  // Sorts a copy, because SZENEN serves every call. Small faces count as further back and come
  // first; at equal size the higher one does. The fourth scene is painted in the order 0.29, 0.3,
  // then the two of 0.31 by their y.
  for (const gast of [...gaeste].sort((a, c) => a.g - c.g || a.y - c.y)) {
    ctx.save();
    ctx.translate((gast.x + mitte) * h, gast.y * h);
    // From here on one unit is gast.g picture heights, the measure that gesicht and HINTERHAAR
    // rely on.
    ctx.scale(gast.g * h, gast.g * h);
    ctx.rotate(gast.neigung ?? 0);
    if (gast.frisur === 'lang') HINTERHAAR.lang(ctx, gast.haar);
    ctx.beginPath();
    // Long enough to run out of the picture: the smallest guest, at y 0.53 with 0.29, ends at 0.53
    // + 0.29 × 2.96 = 1.39 picture heights.
    ctx.roundRect(-0.82, 0.56, 1.64, 2.4, [0.46, 0.46, 0, 0]);
    ctx.fillStyle = gast.kleid;
    ctx.fill();
    // The neckline lies on the dress, and the neck that gesicht paints next runs into it.
    oval(ctx, 0, 0.58, 0.2, 0.13, gast.haut);
    gesicht(ctx, gast);
    ctx.restore();
  }
  const vignette = ctx.createRadialGradient(b / 2, h / 2, h * 0.45, b / 2, h / 2, b * 0.68);
  vignette.addColorStop(0, 'rgba(20,8,16,0)');
  vignette.addColorStop(1, 'rgba(20,8,16,0.34)');
  ctx.fillStyle = vignette;
  ctx.fillRect(0, 0, b, h);
}

/** Four sample photos of the given size. */
export const beispielBilder = (b: number, h: number): HTMLCanvasElement[] =>
  SZENEN.map((szene) => {
    const [bild, ctx] = leinwand(b, h);
    malen(ctx, szene, b, h);
    return bild;
  });

/** The same as addresses. */
export const beispielFotos = (b = 1500, h = 1000): string[] =>
  beispielBilder(b, h).map((bild) => bild.toDataURL('image/jpeg', 0.9));
