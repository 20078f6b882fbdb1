/** Starts a round when somebody moves in front of the start screen. */
import { attractStarten } from '../rundgang.ts';
import { istAktiv } from '../schirme.ts';
import { booth, boxGesperrt } from '../stand.ts';
import { anStation } from '../stationen.ts';
import { messbild } from './messbild.ts';

/** Looks in a row that must find movement: one alone is a door or a lamp. */
const TREFFER = 2;
const anwesenheitAn = (): boolean => booth.SETTINGS.anwesenheit?.enabled === true;

// By the share of the picture that moves

const TAKT_MS = 600;
/** Red and green together, before a pixel counts as moved. */
const PIXEL_ANDERS = 40;
const lesen = messbild(32, 24);
const anteil = { vorher: null as Uint8ClampedArray | null, treffer: 0 };

function bewegterAnteil(bild: Uint8ClampedArray, vorher: Uint8ClampedArray): number {
  let bewegt = 0;
  for (let i = 0; i < bild.length; i += 4) {
    const rot = Math.abs(bild[i]! - vorher[i]!);
    const gruen = Math.abs(bild[i + 1]! - vorher[i + 1]!);
    if (rot + gruen > PIXEL_ANDERS) bewegt += 1;
  }
  return (bewegt / (bild.length / 4)) * 100;
}

function anteilPruefen(): void {
  const { enabled, schwelle } = booth.SETTINGS.bewegungsstart;
  const bild = enabled && !anwesenheitAn() && istAktiv('attractScreen') ? lesen() : null;
  const { vorher } = anteil;
  anteil.vorher = bild;
  if (!bild) anteil.treffer = 0;
  if (!bild || !vorher) return;
  anteil.treffer = bewegterAnteil(bild, vorher) >= (schwelle || 12) ? anteil.treffer + 1 : 0;
  if (anteil.treffer < TREFFER) return;
  Object.assign(anteil, { vorher: null, treffer: 0 });
  attractStarten();
}

let schaut = false;
anStation('einstellungen', ({ bewegungsstart }) => {
  if (schaut || !bewegungsstart?.enabled || anwesenheitAn()) return;
  schaut = true;
  setInterval(anteilPruefen, TAKT_MS);
});

// By the strength of the movement, as events of the central service want it

interface NachStaerke {
  an?: boolean;
  /** From 1, coarse, to 3, fine. */
  empfindlichkeit?: number;
  /** Seconds until the next start. */
  warte?: number;
}
const SCHWELLEN: Record<number, number> = { 1: 26, 2: 18, 3: 12 };
const WARTE_S = 25;
let treffer = 0;
let sperreBis = 0;

anStation('bewegung', (ausschlag) => {
  const vorgaben = booth.SETTINGS.bewegungsstart as NachStaerke | undefined;
  const { an, empfindlichkeit = 2, warte } = vorgaben ?? {};
  const frei = an === true && !anwesenheitAn() && istAktiv('attractScreen') && !boxGesperrt();
  const bewegt = ausschlag > (SCHWELLEN[empfindlichkeit] ?? 18);
  treffer = frei && performance.now() >= sperreBis && bewegt ? treffer + 1 : 0;
  if (treffer < TREFFER) return;
  treffer = 0;
  sperreBis = performance.now() + (Number(warte) > 0 ? Number(warte) : WARTE_S) * 1000;
  attractStarten();
});
