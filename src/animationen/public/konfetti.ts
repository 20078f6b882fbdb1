/** A fountain of paper over the whole window, for small moments of joy. */
import { bemessen, bewegungRuht, bildlauf } from '../../seite/leinwand.ts';
import { kreis } from '../seite/pinsel.ts';

export interface Wurf {
  /** Number of pieces; 90 when none is given. */
  count?: number;
  /** Where they start; the middle of the window, a little above its centre. */
  x?: number;
  y?: number;
  /** Width of the fan in radians; 1.4 when none is given. */
  spread?: number;
}

/**
 * One piece of paper. Speeds and turns are per frame, not per second, and `s` is half the side of
 * a square or the radius of a circle.
 */
interface Schnipsel {
  x: number;
  y: number;
  vx: number;
  vy: number;
  s: number;
  c: string;
  rot: number;
  vr: number;
  /** Frames left. */
  life: number;
  shape: (typeof FORMEN)[number];
}

const COLORS = ['#ffc857', '#ff5d8f', '#7ee081', '#f6f1e7', '#ffd97a'] as const;
const FORMEN = ['rect', 'strip', 'circle'] as const;
/**
 * Read once on loading; a later change of the setting takes effect only when the page is loaded
 * again.
 */
const RUHE = bewegungRuht();

const zufall = (von: number, bis: number) => von + Math.random() * (bis - von);
const eines = <T>(liste: readonly T[]) => liste[Math.floor(Math.random() * liste.length)] as T;

let stift: CanvasRenderingContext2D | undefined;
/**
 * The pieces of all bursts together. As long as any are left, a loop is already running.
 */
let schnipsel: Schnipsel[] = [];

/** The one canvas that all bursts of the page share. */
function flaeche(): CanvasRenderingContext2D {
  const leinwand = document.createElement('canvas');
  leinwand.style.cssText =
    'position:fixed;inset:0;width:100%;height:100%;pointer-events:none;z-index:120';
  const anpassen = () => bemessen(leinwand, window.innerWidth, window.innerHeight);
  window.addEventListener('resize', anpassen);
  document.body.append(leinwand);
  return anpassen();
}

function zeichnen(stift: CanvasRenderingContext2D, p: Schnipsel): void {
  stift.save();
  // Fades over the last 24 frames: with 12 left, a piece is half transparent.
  stift.globalAlpha = Math.min(1, Math.max(0, p.life / 24));
  stift.fillStyle = p.c;
  stift.translate(p.x, p.y);
  stift.rotate(p.rot);
  if (p.shape === 'rect') stift.fillRect(-p.s, -p.s, 2 * p.s, 2 * p.s);
  else if (p.shape === 'strip') stift.fillRect(-0.4 * p.s, -1.4 * p.s, 0.8 * p.s, 2.8 * p.s);
  else {
    kreis(stift, 0, 0, p.s);
    stift.fill();
  }
  stift.restore();
}

/**
 * Moves and draws every piece by one frame and tells whether another frame is needed.
 */
function schritt(stift: CanvasRenderingContext2D): boolean {
  stift.clearRect(0, 0, window.innerWidth, window.innerHeight);
  for (const p of schnipsel) {
    p.vy += 0.16;
    p.vx *= 0.99;
    p.x += p.vx;
    p.y += p.vy;
    p.rot += p.vr;
    p.life -= 1;
    zeichnen(stift, p);
  }
  // Only the lower edge ends a piece early. One that flies out at the top falls back into view, so
  // it has to stay.
  schnipsel = schnipsel.filter((p) => p.life > 0 && p.y < window.innerHeight + 40);
  if (schnipsel.length === 0) stift.clearRect(0, 0, window.innerWidth, window.innerHeight);
  return schnipsel.length > 0;
}

function burst({ count, x, y, spread }: Wurf = {}): void {
  if (RUHE) return;
  stift ??= flaeche();
  const brett = stift;
  // Has to be read before the new pieces are added, or the list would never look empty.
  const ruhte = schnipsel.length === 0;
  const mitteX = x ?? window.innerWidth / 2;
  const mitteY = y ?? window.innerHeight * 0.42;
  // Zero counts as not given for `spread` and `count`, but is a real place for `x` and `y`.
  const faecher = (spread || 1.4) / 2;
  for (const start of [mitteX - 40, mitteX + 40]) {
    // Each of the two fountains throws half, rounded up: a count of 5 gives 3 on each side.
    for (let i = 0; i < (count || 90) / 2; i++) {
      // The y axis points down, so minus a quarter turn is straight up; the default fan reaches
      // 0.7 to either side.
      const richtung = -Math.PI / 2 + zufall(-faecher, faecher);
      const tempo = zufall(5, 14);
      schnipsel.push({
        x: start,
        y: mitteY,
        vx: tempo * Math.cos(richtung),
        vy: tempo * Math.sin(richtung) - 2,
        s: zufall(3, 7),
        c: eines(COLORS),
        rot: zufall(0, 6.28),
        vr: zufall(-0.2, 0.2),
        life: zufall(70, 110),
        shape: eines(FORMEN),
      });
    }
  }
  // A running loop picks up the new pieces by itself. A second one would move every piece twice
  // per frame.
  if (ruhte) bildlauf('confetti', () => schritt(brett));
}

/** Bursts from the middle of an element. */
function fromEl(element?: Element | null, optionen: Wurf = {}): void {
  if (!element) {
    burst(optionen);
    return;
  }
  const { left, top, width, height } = element.getBoundingClientRect();
  // The options come last, so a place given by the caller wins over the element's middle. The
  // rectangle is measured from the window's corner, as is the fixed canvas.
  burst({ x: left + width / 2, y: top + height / 2, ...optionen });
}

const konfetti = { burst, fromEl };
export type Konfetti = typeof konfetti;

declare global {
  interface Window {
    VelmarisConfetti?: Konfetti;
  }
}
window.VelmarisConfetti = konfetti;
