/**
 * Puts the look that the operator chose onto a guest page. Load it as a classic script in the head: a
 * browser paints the ground of a body whose first scripts are still on their way.
 */
import { amBody } from '../../seite/bereit.ts';
import type { Aussehen } from '../gemeinsam/aussehen.ts';
import { OPTIKEN, OPTIKSCHRIFTEN, type Optik } from '../gemeinsam/optiken.ts';
import { derFeier } from '../seite/eventseite.ts';
import {
  dauerndFragen,
  type Eigen,
  letzteOptikZeigen,
  mitgebrachtesAussehen,
  optikSetzen,
  optikZeigen,
  vorschauEigen,
  vorschauOptik,
} from '../seite/optik.ts';

/** The members stay replaceable: occasion worlds wrap them, so always call them on the object. */
export interface VelmarisOptik {
  liste: readonly Optik[];
  schriften: readonly string[];
  /** Applies a look and remembers it on this device. */
  setzen(name: unknown, eigen?: Eigen): Optik;
  /** Applies a look for a preview. */
  zeigen(name: unknown, eigen?: Eigen): Optik;
}

declare global {
  interface Window {
    VelmarisOptik: VelmarisOptik;
  }
}

const optik: VelmarisOptik = {
  liste: OPTIKEN,
  schriften: Object.keys(OPTIKSCHRIFTEN),
  setzen: optikSetzen,
  zeigen: optikZeigen,
};
window.VelmarisOptik = optik;

function optikAnwenden({ optik: name, optikEigen }: Partial<Aussehen>): void {
  const vorschau = vorschauOptik();
  if (vorschau !== null) optik.zeigen(vorschau, vorschauEigen() ?? optikEigen);
  else if (name) optik.setzen(name, optikEigen);
}

async function fragen(): Promise<void> {
  const antwort = await fetch(derFeier('/api/settings?nur=optik,optikEigen'));
  if (antwort.ok) optikAnwenden(await antwort.json());
}

const aussehen = mitgebrachtesAussehen();
amBody(() => (aussehen ? optikAnwenden(aussehen) : letzteOptikZeigen()));
// Without the box the last known look stays.
const still = () => fragen().catch(() => {});
if (!aussehen) still();
dauerndFragen(still);
window.dispatchEvent(new Event('vl-optik'));
