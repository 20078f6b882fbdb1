/** The models on the page's own thread: they measure photos and, without a worker, the live picture. */
import { modulHolen } from '../../seite/erneut.ts';
import { leinwand } from '../../seite/leinwand.ts';
import type { Ausschnitt } from '../gemeinsam/gesicht.ts';
import type { Handpunkte } from '../gemeinsam/haende.ts';
import type { Suchauftrag } from '../gemeinsam/suche.ts';
import { finder, type Quelle } from './finden.ts';
import {
  type Gesichtsmodell,
  gesichtsmodell,
  type Handmodell,
  handmodell,
  MODELLORT,
  type Vision,
} from './modelle.ts';
import type { Fund } from './nachrichten.ts';

const HAND_FOTO = 1024;

const suche = finder(() => leinwand(1, 1)[0]);
let vision: typeof Vision | undefined;
let gesicht: Gesichtsmodell | undefined;
let laedt: Promise<boolean> | undefined;
let hand: Handmodell | undefined;
let handGewuenscht = false;
let handLaedt = false;

export const bereit = (): boolean => gesicht !== undefined;

async function gesichtHolen(): Promise<boolean> {
  try {
    vision ??= await modulHolen<typeof Vision>(`${MODELLORT}vision_bundle.mjs`);
    gesicht = await gesichtsmodell(vision, MODELLORT);
    if (handGewuenscht) setTimeout(handHolen);
    return true;
  } catch (fehler) {
    console.warn('Gesichtsfilter nicht verfügbar:', (fehler as Error)?.message ?? fehler);
    return false;
  }
}

/** Whether faces can be found; a failure is forgotten, so that a later call tries again. */
export function laden(): Promise<boolean> {
  laedt ??= gesichtHolen().then((geladen) => {
    if (!geladen) laedt = undefined;
    return geladen;
  });
  return laedt;
}

/** Asks for the hand model; it is large, so only a costume with something to hold does. */
export function handHolen(): void {
  handGewuenscht = true;
  if (handLaedt || !vision || !gesicht) return;
  handLaedt = true;
  handmodell(vision, MODELLORT).then(
    (modell) => {
      hand = modell;
    },
    (fehler) => console.warn('Hände fürs Foto nicht verfügbar:', fehler?.message ?? fehler),
  );
}

export const gesichterIn = (quelle: Quelle, auftrag: Suchauftrag): Fund[] =>
  gesicht ? suche.gesichter(gesicht, quelle, auftrag) : [];

/** The hands of a still picture; null when they could not be looked for. */
export function haendeIn(quelle: Quelle, ganz: Ausschnitt): Handpunkte[] | null {
  handHolen();
  try {
    return hand ? suche.haende(hand, quelle, ganz, HAND_FOTO) : null;
  } catch {
    return null;
  }
}

/** The 478 points of each face, as shares of the upright picture. */
export const netzeIn = (quelle: Quelle, ganz: Ausschnitt, breite: number) =>
  gesicht?.detect(suche.verkleinert(quelle, ganz, breite)).faceLandmarks;
