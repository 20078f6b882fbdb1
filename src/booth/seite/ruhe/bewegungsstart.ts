/** Starts a round when somebody moves in front of the start screen. */
import { zierde } from '../../../seite/zierde.ts';
import { istAktiv } from '../schirme.ts';
import { booth, boxGesperrt } from '../stand.ts';
import { anStation } from '../stationen.ts';
import { messbild } from './messbild.ts';
import { vonSelbstStarten } from './selbststart.ts';

/** Looks in a row that must find movement: one alone is a door or a lamp. */
const TREFFER = 2;
const anwesenheitAn = (): boolean => booth.SETTINGS.anwesenheit?.enabled === true;

// By the share of the picture that moves

const TAKT_MS = 600;
/** So much brighter or darker, and a cell counts as moved. */
const ANDERS = 20;
const lesen = messbild(32, 24);
const anteil = { vorher: null as Uint8Array | null, treffer: 0 };

const bewegterAnteil = (bild: Uint8Array, vorher: Uint8Array): number =>
  (bild.filter((hell, i) => Math.abs(hell - vorher[i]!) > ANDERS).length / bild.length) * 100;

async function anteilPruefen(): Promise<void> {
  const { enabled, schwelle } = booth.SETTINGS.bewegungsstart;
  const bild = enabled && !anwesenheitAn() && istAktiv('attractScreen') ? await lesen() : null;
  const { vorher } = anteil;
  anteil.vorher = bild;
  if (!bild) anteil.treffer = 0;
  if (!bild || !vorher) return;
  anteil.treffer = bewegterAnteil(bild, vorher) >= (schwelle || 12) ? anteil.treffer + 1 : 0;
  if (anteil.treffer < TREFFER) return;
  Object.assign(anteil, { vorher: null, treffer: 0 });
  vonSelbstStarten();
}

let schaut = false;
anStation('einstellungen', ({ bewegungsstart }) => {
  if (schaut || !bewegungsstart?.enabled || anwesenheitAn()) return;
  schaut = true;
  setInterval(() => zierde('Bewegungsstart', anteilPruefen), TAKT_MS);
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
  if (!vonSelbstStarten()) return;
  sperreBis = performance.now() + (Number(warte) > 0 ? Number(warte) : WARTE_S) * 1000;
});
