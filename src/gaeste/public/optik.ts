/**
 * Puts the look that the operator chose onto a guest page. Load it as a classic script right after
 * <body>, so that the last known look stands before anything is painted.
 */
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

/** Browser storage may be switched off; then nothing is remembered. */
function merken(schluessel: string, wert: string): void {
  try {
    localStorage.setItem(schluessel, wert);
  } catch {}
}
function gemerkt(schluessel: string): string | null {
  try {
    return localStorage.getItem(schluessel);
  } catch {
    return null;
  }
}
function gemerktesEigen(): Eigen {
  try {
    return JSON.parse(gemerkt('vl-optik-eigen') ?? 'null');
  } catch {
    return null;
  }
}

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
    merken('vl-optik', look);
    if (eigen) merken('vl-optik-eigen', JSON.stringify(eigen));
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
  const zuletzt = () => optik.zeigen(vorschau ?? gemerkt('vl-optik'), gemerktesEigen());
  if (document.body) zuletzt();
  else document.addEventListener('DOMContentLoaded', zuletzt);

  const antwort = await fetch('/api/settings');
  if (!antwort.ok) return;
  const { optik: look, optikEigen } = await antwort.json();
  if (vorschau !== null) optik.zeigen(vorschau, optikEigen);
  else if (look) optik.setzen(look, optikEigen);
}
// Without the box the last known look stays.
beginnen().catch(() => {});
