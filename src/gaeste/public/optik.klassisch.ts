/**
 * Puts the look that the operator chose onto a guest page. Load it as a classic script right after
 * <body>, so that the last known look stands before anything is painted.
 */
import { gemerkt, gemerkterText, merken, textMerken } from '../../seite/gemerkt.ts';
import {
  type EigenerLook,
  eigeneWerte,
  LOOK_PLAETZE,
  LOOK_SCHRIFTEN,
  LOOKS,
  type Look,
} from '../gemeinsam/looks.ts';

type Eigen = EigenerLook | null;

/** The members stay replaceable: occasion worlds wrap them, so always call them on the object. */
export interface VelmarisOptik {
  liste: readonly Look[];
  schriften: readonly string[];
  /** Applies a look and remembers it on this device. */
  setzen(look: unknown, eigen?: Eigen): Look;
  /** Applies a look for a preview. */
  zeigen(look: unknown, eigen?: Eigen): Look;
}

declare global {
  interface Window {
    VelmarisOptik: VelmarisOptik;
  }
}

const gewaehlt = (look: unknown): Look => LOOKS.find((l) => l === look) ?? 'konfetti';

function anwenden(look: Look, eigen?: Eigen): void {
  const { body } = document;
  if (!body) return;
  body.dataset.optik = look;
  for (const platz of LOOK_PLAETZE) body.style.removeProperty(platz);
  delete body.dataset.grund;
  const eigenes = look === 'eigen' ? eigeneWerte(eigen) : null;
  if (!eigenes) return;
  if (eigenes.hell) body.dataset.grund = 'hell';
  for (const [platz, wert] of Object.entries(eigenes.werte)) body.style.setProperty(platz, wert);
}

const optik: VelmarisOptik = {
  liste: LOOKS,
  schriften: Object.keys(LOOK_SCHRIFTEN),
  setzen(wunsch, eigen) {
    const look = gewaehlt(wunsch);
    anwenden(look, eigen);
    textMerken('vl-optik', look);
    if (eigen) merken('vl-optik-eigen', eigen);
    return look;
  },
  zeigen(wunsch, eigen) {
    const look = gewaehlt(wunsch);
    anwenden(look, eigen);
    return look;
  },
};
window.VelmarisOptik = optik;

async function beginnen(): Promise<void> {
  const vorschau = new URLSearchParams(location.search).get('optik') || null;
  const zuletzt = () =>
    optik.zeigen(vorschau ?? gemerkterText('vl-optik'), gemerkt<EigenerLook>('vl-optik-eigen'));
  if (document.body) zuletzt();
  else document.addEventListener('DOMContentLoaded', zuletzt);

  const antwort = await fetch('/api/settings?nur=optik,optikEigen');
  if (!antwort.ok) return;
  const { optik: look, optikEigen } = await antwort.json();
  if (vorschau !== null) optik.zeigen(vorschau, optikEigen);
  else if (look) optik.setzen(look, optikEigen);
}
// Without the box the last known look stays.
beginnen().catch(() => {});
