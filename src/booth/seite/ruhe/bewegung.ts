/** Whether anybody is there: touches, and movement before the camera. */
import { passieren } from '../stationen.ts';
import { messbild } from './messbild.ts';

const TAKT_MS = 700;
/** From here on it is somebody, and not the camera's noise. */
const REGUNG = 9;
const LEER_MS = 15_000;

let regung = performance.now();
let beruehrung = regung;
let leer = false;

/** How long the page has seen neither a touch nor movement. */
export const stilleMs = (): number => performance.now() - regung;
export const unberuehrtMs = (): number => performance.now() - beruehrung;
export const imLeerlauf = (): boolean => leer;

function leerlaufPruefen(): void {
  const jetzt = stilleMs() > LEER_MS;
  if (jetzt === leer) return;
  leer = jetzt;
  document.body.classList.toggle('idle', leer);
  passieren('leerlauf', leer);
}

const lesen = messbild(32, 18);
let vorher: Uint8Array | null = null;

const unterschied = (bild: Uint8Array, altes: Uint8Array): number =>
  bild.reduce((summe, hell, i) => summe + Math.abs(hell - altes[i]!), 0) / bild.length;

async function hinsehen(): Promise<void> {
  const bild = await lesen().catch(() => null);
  if (!bild) return;
  const ausschlag = vorher ? unterschied(bild, vorher) : 0;
  vorher = bild;
  if (ausschlag > REGUNG) regung = performance.now();
  leerlaufPruefen();
  passieren('bewegung', ausschlag);
}

export function bewegungBeobachten(): void {
  setInterval(hinsehen, TAKT_MS);
  for (const art of ['pointerdown', 'keydown']) {
    const beruehrt = () => {
      regung = performance.now();
      beruehrung = regung;
      leerlaufPruefen();
    };
    document.addEventListener(art, beruehrt, { capture: true });
  }
}
