/**
 * Puts the look that the operator chose onto a guest page. Load it as a classic script in the head: a
 * browser paints the ground of a body whose first scripts are still on their way.
 */
import { amBody } from '../../seite/bereit.ts';
import type { Aussehen } from '../gemeinsam/aussehen.ts';
import { LOOK_SCHRIFTEN, LOOKS, type Look } from '../gemeinsam/looks.ts';
import { derFeier } from '../seite/eventseite.ts';
import {
  dauerndFragen,
  type Eigen,
  letztenLookZeigen,
  lookSetzen,
  lookZeigen,
  mitgebrachtesAussehen,
  vorschauEigen,
  vorschauLook,
} from '../seite/look.ts';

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

const optik: VelmarisOptik = {
  liste: LOOKS,
  schriften: Object.keys(LOOK_SCHRIFTEN),
  setzen: lookSetzen,
  zeigen: lookZeigen,
};
window.VelmarisOptik = optik;

function lookAnwenden({ optik: look, optikEigen }: Partial<Aussehen>): void {
  const vorschau = vorschauLook();
  if (vorschau !== null) optik.zeigen(vorschau, vorschauEigen() ?? optikEigen);
  else if (look) optik.setzen(look, optikEigen);
}

async function fragen(): Promise<void> {
  const antwort = await fetch(derFeier('/api/settings?nur=optik,optikEigen'));
  if (antwort.ok) lookAnwenden(await antwort.json());
}

const aussehen = mitgebrachtesAussehen();
amBody(() => (aussehen ? lookAnwenden(aussehen) : letztenLookZeigen()));
// Without the box the last known look stays.
const still = () => fragen().catch(() => {});
if (!aussehen) still();
dauerndFragen(still);
window.dispatchEvent(new Event('vl-optik'));
