import { zierde } from './zierde.ts';

/** A canvas to draw on in layout pixels. */
export interface Flaeche {
  leinwand: HTMLCanvasElement;
  stift: CanvasRenderingContext2D;
  /** Width and height, and the shorter of the two: the unit in which most drawings are measured. */
  b: number;
  h: number;
  g: number;
}

/** Phones that stayed with the year 2021 draw no rounded rectangles by themselves. */
function roundRect(
  this: CanvasPath,
  x: number,
  y: number,
  b: number,
  h: number,
  rund: number | DOMPointInit | Iterable<number | DOMPointInit> = 0,
): void {
  const radien = (Array.isArray(rund) ? rund : [rund]) as number[];
  const [lo = 0, ro = lo, ru = lo, lu = ro] = radien;
  const mass = Math.min(1, b / (lo + ro), h / (ro + ru), b / (ru + lu), h / (lu + lo)) || 0;
  this.moveTo(x + lo * mass, y);
  this.arcTo(x + b, y, x + b, y + h, ro * mass);
  this.arcTo(x + b, y + h, x, y + h, ru * mass);
  this.arcTo(x, y + h, x, y, lu * mass);
  this.arcTo(x, y, x + b, y, lo * mass);
  this.closePath();
}
if ('CanvasRenderingContext2D' in globalThis) {
  CanvasRenderingContext2D.prototype.roundRect ??= roundRect;
}

/** The dots per layout pixel of a canvas: more than two are not seen, but cost time. */
export const dichte = (): number => Math.min(2, window.devicePixelRatio || 1);

/** Sizes a canvas for the element it covers; for the window when that element is not laid out. */
export function flaeche(leinwand: HTMLCanvasElement, bezug: Element): Flaeche {
  const b = bezug.clientWidth || window.innerWidth;
  const h = bezug.clientHeight || window.innerHeight;
  return { leinwand, stift: bemessen(leinwand, b, h), b, h, g: Math.min(b, h) };
}

/** Gives a canvas its bitmap for b × h layout pixels and returns its context, scaled to match. */
export function bemessen(
  leinwand: HTMLCanvasElement,
  b: number,
  h: number,
  d = dichte(),
): CanvasRenderingContext2D {
  leinwand.width = Math.round(b * d);
  leinwand.height = Math.round(h * d);
  const stift = stiftVon(leinwand);
  stift.scale(d, d);
  return stift;
}

/** A new canvas of this many pixels, and what draws on it. */
export function leinwand(
  breite: number,
  hoehe: number,
  art?: CanvasRenderingContext2DSettings,
): [HTMLCanvasElement, CanvasRenderingContext2D] {
  const flaeche = document.createElement('canvas');
  flaeche.width = breite;
  flaeche.height = hoehe;
  return [flaeche, stiftVon(flaeche, art)];
}

export function stiftVon(
  leinwand: HTMLCanvasElement,
  art?: CanvasRenderingContext2DSettings,
): CanvasRenderingContext2D {
  const stift = leinwand.getContext('2d', art);
  if (!stift) throw new Error('Für das Bild fehlt Speicher.');
  return stift;
}

/** Clears a canvas whatever its current transform is. */
export function leeren(stift: CanvasRenderingContext2D): void {
  stift.save();
  stift.resetTransform();
  stift.clearRect(0, 0, stift.canvas.width, stift.canvas.height);
  stift.restore();
}

export interface Lauf {
  stop(): void;
}

/**
 * Calls `malen` on every display frame, from the next one on, until it answers false, until it
 * fails, or until the run is stopped. With a pause it lets the frames within that time pass: each
 * one makes the browser look at everything else that moves, too.
 */
export function bildlauf(was: string, malen: (jetzt: number) => boolean, pauseMs = 0): Lauf {
  let bild = requestAnimationFrame(schritt);
  let laeuft = true;
  const naechstes = () => {
    if (laeuft) bild = requestAnimationFrame(schritt);
  };
  function schritt(jetzt: number) {
    if (!zierde(was, () => malen(jetzt))) return;
    if (pauseMs) setTimeout(naechstes, pauseMs);
    else naechstes();
  }
  return {
    stop() {
      laeuft = false;
      cancelAnimationFrame(bild);
    },
  };
}

/** Whether the person at the screen asked their system for less motion. */
export const bewegungRuht = (): boolean =>
  window.matchMedia('(prefers-reduced-motion: reduce)').matches;
