/*
 * Decorates a finished photo on its canvas, either with a frame or with a layer of light, grain or
 * small shapes. MALER maps each material to one painter, which works directly on the pixels
 * already there and takes its measures mainly from the picture's size. Painters leave behind the
 * colours, composite mode, shadow and line dash they set, so whoever draws afterwards needs a
 * restored context. Patterns that look random come from a generator with a fixed seed, which makes
 * the order of the calls to it part of the result.
 */
import { reihum } from '../../../gemeinsam/nachschlagen.ts';
import type { MaterialId } from '../../gemeinsam/kennungen.ts';
import { folge } from '../../gemeinsam/zufall.ts';
import { kreis, stern, zug } from '../pinsel.ts';

type Stift = CanvasRenderingContext2D;
/** Draws over the photo that fills the canvas of w × h pixels. */
type Maler = (stift: Stift, w: number, h: number) => void;

const BUNT = ['#ffc857', '#ff5d8f', '#7ee081', '#8fd3ff'];
const HERZROT = '#ff5d8f';

const grad = (winkel: number) => (winkel * Math.PI) / 180;

function scheibe(stift: Stift, x: number, y: number, r: number): void {
  kreis(stift, x, y, r);
  stift.fill();
}

/** A rectangle's outline, this far from the edges. */
const rahmen = (stift: Stift, w: number, h: number, abstand: number) =>
  stift.strokeRect(abstand, abstand, w - 2 * abstand, h - 2 * abstand);

/** Twice its size wide; the tip stands 1.2 sizes below the point. */
function herz(stift: Stift, x: number, y: number, s: number): void {
  stift.beginPath();
  // Starts in the notch between the two lobes, runs down the left side to the tip and back up the
  // right.
  stift.moveTo(x, y + 0.3 * s);
  stift.bezierCurveTo(x, y - 0.1 * s, x - s, y - 0.1 * s, x - s, y + 0.3 * s);
  stift.bezierCurveTo(x - s, y + 0.7 * s, x, y + s, x, y + 1.2 * s);
  stift.bezierCurveTo(x, y + s, x + s, y + 0.7 * s, x + s, y + 0.3 * s);
  stift.bezierCurveTo(x + s, y - 0.1 * s, x, y - 0.1 * s, x, y + 0.3 * s);
  stift.closePath();
  stift.fill();
}

/** Cuts the photo to a rectangle with round corners; outside it turns transparent. */
function ausschneiden(stift: Stift, w: number, h: number, radius: number): void {
  // Keeps the existing pixels only where the new shape covers them. The mode stays set, so a
  // caller must choose another before it draws on.
  stift.globalCompositeOperation = 'destination-in';
  stift.beginPath();
  stift.roundRect(0, 0, w, h, radius);
  stift.fill();
}

/**
 * Places along a gradient run from 0 to 1; addColorStop throws for anything outside.
 */
type Verlauf = readonly (readonly [stelle: number, farbe: string])[];
function mitFarben(verlauf: CanvasGradient, farben: Verlauf): CanvasGradient {
  for (const [stelle, farbe] of farben) verlauf.addColorStop(stelle, farbe);
  return verlauf;
}

/** Lets the picture sink into the dark towards its edges. */
function dunkelnZumRand(
  stift: Stift,
  w: number,
  h: number,
  von: number,
  bis: number,
  tiefe: number,
) {
  const [x, y] = [w / 2, h / 2];
  // The clear middle follows the shorter side and the dark edge the longer one. For 1200 × 800
  // with 0.35 and 0.72 the shade begins 280 pixels from the centre and is full at 864; a corner,
  // 721 away, gets about three quarters of it.
  const verlauf = stift.createRadialGradient(
    x,
    y,
    von * Math.min(w, h),
    x,
    y,
    bis * Math.max(w, h),
  );
  stift.fillStyle = mitFarben(verlauf, [
    [0, 'rgba(0,0,0,0)'],
    [1, `rgba(0,0,0,${tiefe})`],
  ]);
  stift.fillRect(0, 0, w, h);
}

/** The places from `von` on, one each step, before `bis`; none for a picture too small for steps. */
function* raster(von: number, schritt: number, bis: number): Generator<number> {
  // A step of 0, as rounding yields for tiny pictures, would otherwise never reach `bis`.
  // Multiplying instead of adding up keeps rounding errors from growing along the row.
  for (let i = 0; schritt > 0 && von + i * schritt < bis; i++) yield von + i * schritt;
}

/**
 * Each in its own way. Those that look random start their own generator, so that two pictures of
 * one size get the same pattern; the values are drawn in the order in which they are written.
 */
export const MALER: Record<Exclude<MaterialId, ''>, Maler> = {
  // Frames

  polaroid(stift, w, h) {
    const b = Math.round(0.05 * Math.min(w, h));
    // The photo has to be copied first, because the paper colour is about to cover the canvas it
    // stands on.
    const foto = document.createElement('canvas');
    foto.width = w;
    foto.height = h;
    foto.getContext('2d')?.drawImage(stift.canvas, 0, 0);
    stift.fillStyle = '#fbf8f2';
    stift.fillRect(0, 0, w, h);
    // For 1000 × 800, b is 40: the photo is scaled to 920 × 632, which leaves 40 pixels of paper
    // at the top and sides and 128 at the bottom.
    stift.drawImage(foto, b, b, w - 2 * b, h - 4.2 * b);
  },

  filmstrip(stift, w, h) {
    const s = Math.round(0.06 * w);
    const loch = 0.5 * s;
    for (const x of [0, w - s]) {
      stift.fillStyle = '#141210';
      stift.fillRect(x, 0, s, h);
      stift.fillStyle = '#f6f1e7';
      // At a width of 1000 the strip is 60 wide and the holes 30 by 21, one every 51 pixels.
      for (const y of raster(0.85 * loch, 1.7 * loch, h)) {
        stift.fillRect(x + (s - loch) / 2, y, loch, 0.7 * loch);
      }
    }
  },

  gold(stift, w, h) {
    const b = Math.round(0.03 * Math.min(w, h));
    stift.strokeStyle = mitFarben(stift.createLinearGradient(0, 0, w, h), [
      [0, '#f7e6a8'],
      [0.5, '#c9a227'],
      [1, '#f7e6a8'],
    ]);
    stift.lineWidth = b;
    // A stroke lies half on each side of its path, so half its width as distance puts the outer
    // side exactly on the picture's edge.
    rahmen(stift, w, h, b / 2);
    stift.strokeStyle = 'rgba(255,255,255,0.6)';
    stift.lineWidth = 0.18 * b;
    rahmen(stift, w, h, 1.4 * b);
  },

  neonframe(stift, w, h) {
    const b = Math.round(0.035 * Math.min(w, h));
    stift.strokeStyle = '#ff9ec4';
    stift.lineWidth = 0.4 * b;
    stift.shadowColor = '#ff5d8f';
    stift.shadowBlur = 1.5 * b;
    stift.beginPath();
    stift.roundRect(b / 2, b / 2, w - b, h - b, b);
    // Twice, for a stronger glow.
    stift.stroke();
    stift.stroke();
  },

  hearts(stift, w, h) {
    const b = Math.round(0.05 * Math.min(w, h));
    const s = 0.9 * b;
    stift.strokeStyle = stift.fillStyle = HERZROT;
    stift.lineWidth = 0.35 * b;
    rahmen(stift, w, h, b / 2);
    // A heart reaches from its `y` to 1.2 sizes below; lifting it by half a size roughly centres
    // it on the corner of the frame.
    for (const y of [b, h - b]) for (const x of [b, w - b]) herz(stift, x, y - s / 2, s);
  },

  confettiborder(stift, w, h) {
    const r = folge(7);
    // Depth of the band along each edge in which the scraps may lie.
    const e = 0.06 * Math.min(w, h);
    const raender: readonly (() => [x: number, y: number])[] = [
      () => [r() * w, r() * e],
      () => [r() * w, h - r() * e],
      () => [r() * e, r() * h],
      () => [w - r() * e, r() * h],
    ];
    for (let i = 0; i < 120; i++) {
      const [x, y] = reihum(raender, i)();
      stift.save();
      stift.translate(x, y);
      stift.rotate(r() * 6);
      stift.fillStyle = reihum(BUNT, i);
      stift.fillRect(-5, -3, 10, 6);
      stift.restore();
    }
  },

  tape(stift, w, h) {
    // The strips are centred on the corners, so the canvas cuts off what sticks out. A shorter
    // side of 800 gives strips of 176 by about 60.
    const lang = 0.22 * Math.min(w, h);
    const breit = 0.34 * lang;
    stift.fillStyle = 'rgba(255,200,87,0.55)';
    for (const [x, y, winkel] of [
      [0, 0, -20],
      [w, 0, 20],
      [0, h, 20],
      [w, h, -20],
    ] as const) {
      stift.save();
      stift.translate(x, y);
      stift.rotate(grad(winkel));
      stift.fillRect(-lang / 2, -breit / 2, lang, breit);
      stift.restore();
    }
  },

  ticket(stift, w, h) {
    const b = Math.round(0.04 * Math.min(w, h));
    const d = 0.8 * b;
    ausschneiden(stift, w, h, b);
    // Back to normal painting; under the cutting mode the first notch would erase everything
    // outside itself.
    stift.globalCompositeOperation = 'source-over';
    stift.fillStyle = '#12100d';
    // The centres lie on the edge, so half of each disc shows as a notch. With radius d and a step
    // of 3 d, a gap of d stays between two.
    for (const y of raster(1.5 * d, 3 * d, h)) for (const x of [0, w]) scheibe(stift, x, y, d);
    stift.strokeStyle = 'rgba(255,255,255,0.5)';
    stift.lineWidth = 1;
    stift.setLineDash([8, 8]);
    rahmen(stift, w, h, b);
  },

  roundshadow(stift, w, h) {
    ausschneiden(stift, w, h, 1.5 * Math.round(0.04 * Math.min(w, h)));
    // Paints only where the photo still has pixels, which keeps the cut corners transparent.
    stift.globalCompositeOperation = 'source-atop';
    dunkelnZumRand(stift, w, h, 0.3, 0.7, 0.5);
  },

  dots(stift, w, h) {
    const b = Math.round(0.05 * Math.min(w, h));
    stift.fillStyle = '#f6f1e7';
    for (const y of [0, h - b]) stift.fillRect(0, y, w, b);
    for (const x of [0, w - b]) stift.fillRect(x, 0, b, h);
    stift.fillStyle = '#ffc857';
    // Starts one border width in and stops before the right edge, so no dot sits on the edge
    // itself.
    for (const x of raster(b, b, w)) {
      for (const y of [b / 2, h - b / 2]) scheibe(stift, x, y, 0.25 * b);
    }
  },

  // Overlays

  vignette(stift, w, h) {
    dunkelnZumRand(stift, w, h, 0.35, 0.72, 0.62);
  },

  lightleak(stift, w, h) {
    // This mode can only lighten, so the dark parts of the photo take on the glow and white stays
    // white.
    stift.globalCompositeOperation = 'screen';
    stift.fillStyle = mitFarben(stift.createLinearGradient(w, 0, 0.3 * w, h), [
      [0, 'rgba(255,120,60,0.75)'],
      [0.4, 'rgba(255,80,140,0.35)'],
      [1, 'rgba(255,200,87,0)'],
    ]);
    stift.fillRect(0, 0, w, h);
  },

  bokeh(stift, w, h) {
    const r = folge(21);
    stift.globalCompositeOperation = 'screen';
    for (let i = 0; i < 26; i++) {
      // Sizes are meant for a width of 800 and scale with it: a radius of 10 to 50 there becomes
      // 20 to 100 at 1600.
      const [x, y, radius] = [r() * w, r() * h, ((10 + 40 * r()) * w) / 800];
      stift.fillStyle = mitFarben(stift.createRadialGradient(x, y, 0, x, y, radius), [
        [0, 'rgba(255,220,150,0.5)'],
        [0.7, 'rgba(255,200,120,0.15)'],
        [1, 'rgba(255,200,120,0)'],
      ]);
      scheibe(stift, x, y, radius);
    }
  },

  grain(stift, w, h) {
    const r = folge(5);
    const bild = stift.getImageData(0, 0, w, h);
    const { data } = bild;
    for (let i = 0; i < data.length; i += 4) {
      const korn = (r() - 0.5) * 46;
      // One value for red, green and blue changes the brightness and not the tint; opacity is left
      // out. The pixel array clamps to 0..255, so bright spots cannot wrap round to black.
      for (let k = i; k < i + 3; k++) data[k] = (data[k] as number) + korn;
    }
    stift.putImageData(bild, 0, 0);
  },

  snow(stift, w, h) {
    const r = folge(9);
    stift.fillStyle = 'rgba(255,255,255,0.9)';
    for (let i = 0; i < 140; i++) {
      const [x, y, radius] = [r() * w, r() * h, ((1 + 3 * r()) * w) / 800];
      stift.globalAlpha = 0.3 + 0.7 * r();
      scheibe(stift, x, y, radius);
    }
  },

  sparkles(stift, w, h) {
    const r = folge(33);
    stift.fillStyle = '#fff';
    stift.shadowColor = '#ffc857';
    stift.shadowBlur = 8;
    for (let i = 0; i < 34; i++) {
      // Arguments are evaluated from left to right, so place, size and angle take their values
      // from the generator in that order; swapping them changes the pattern.
      stern(stift, r() * w, r() * h, ((3 + 7 * r()) * w) / 800, r() * 6);
      stift.fill();
    }
  },

  floathearts(stift, w, h) {
    const r = folge(11);
    stift.fillStyle = 'rgba(255,93,143,0.6)';
    for (let i = 0; i < 24; i++) herz(stift, r() * w, r() * h, ((8 + 16 * r()) * w) / 800);
  },

  sunburst(stift, w, h) {
    const [x, y] = [0.7 * w, 0.25 * h];
    stift.globalCompositeOperation = 'screen';
    stift.lineWidth = 0.03 * w;
    for (let k = 0; k < 24; k++) {
      // 24 rays, 15 degrees apart, each as long as the picture is wide.
      const [bisX, bisY] = [x + w * Math.cos(grad(15 * k)), y + w * Math.sin(grad(15 * k))];
      // Gradients are placed in canvas coordinates, not along the line, so every ray needs its
      // own.
      stift.strokeStyle = mitFarben(stift.createLinearGradient(x, y, bisX, bisY), [
        [0, 'rgba(255,220,150,0.4)'],
        [1, 'rgba(255,220,150,0)'],
      ]);
      zug(stift, [x, y], [bisX, bisY]);
      stift.stroke();
    }
  },

  wash(stift, w, h) {
    stift.globalCompositeOperation = 'soft-light';
    stift.fillStyle = mitFarben(stift.createLinearGradient(0, 0, 0, h), [
      [0, 'rgba(255,93,143,0.55)'],
      [1, 'rgba(143,211,255,0.55)'],
    ]);
    stift.fillRect(0, 0, w, h);
  },

  dust(stift, w, h) {
    const r = folge(17);
    // Up to 20 pixels either way, whatever the size of the picture.
    const abweichung = () => 40 * (r() - 0.5);
    stift.strokeStyle = 'rgba(255,255,255,0.25)';
    stift.lineWidth = 1;
    for (let i = 0; i < 30; i++) {
      const [x, y] = [r() * w, r() * h];
      zug(stift, [x, y], [x + abweichung(), y + abweichung()]);
      stift.stroke();
    }
    stift.fillStyle = 'rgba(255,255,255,0.3)';
    for (let i = 0; i < 60; i++) scheibe(stift, r() * w, r() * h, 1.5 * r());
  },
};
