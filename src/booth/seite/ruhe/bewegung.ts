/** Whether anybody is there: touches, and movement before the camera. */
import { passieren } from '../stationen.ts';
import { messbild } from './messbild.ts';

const TAKT_MS = 700;
/** From here on it is somebody, and not the camera's noise. */
const REGUNG = 9;
const LEER_MS = 15_000;

let regung = performance.now();
let leer = false;

/** How long the page has seen neither a touch nor movement. */
export const stilleMs = (): number => performance.now() - regung;
export const imLeerlauf = (): boolean => leer;

function leerlaufPruefen(): void {
  const jetzt = stilleMs() > LEER_MS;
  if (jetzt === leer) return;
  leer = jetzt;
  document.body.classList.toggle('idle', leer);
  passieren('leerlauf', leer);
}

const lesen = messbild(32, 18);
let vorher: Uint8ClampedArray | null = null;

/** The mean difference of every fourth pixel. */
function unterschied(bild: Uint8ClampedArray, altes: Uint8ClampedArray): number {
  let summe = 0;
  for (let i = 0; i < bild.length; i += 16) summe += Math.abs(bild[i]! - altes[i]!);
  return summe / (bild.length / 16);
}

function hinsehen(): void {
  const bild = lesen();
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
      leerlaufPruefen();
    };
    document.addEventListener(art, beruehrt, { capture: true });
  }
}
