/**
 * Dresses the pages of the operator's customers like the booth. It asks the box for nothing: each page
 * hands over the settings that it loads anyway. Load it as a classic script right after <body>.
 */
import { LOOKS, type Look } from '../../../gaeste/gemeinsam/looks.ts';
import {
  type Eigen,
  letztenLookZeigen,
  lookSetzen,
  lookZeigen,
  vorschauLook,
} from '../../../gaeste/seite/look.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';

/** The colour worlds of the operator's booking page, as looks. */
const FARBWELT = {
  nacht: 'nacht',
  klar: 'studio',
  vorhang: 'samt',
  hell: 'schlicht',
} as const satisfies Record<string, Look>;

const KundenOptik = {
  liste: LOOKS,
  farbwelt: FARBWELT,
  /**
   * Applies the look of these settings, or the colour world or look that the page prefers. What holds
   * for this one page alone is not remembered.
   */
  setzen(settings?: { optik?: string; optikEigen?: Eigen } | null, vorzug?: string): Look {
    const { optik, optikEigen } = settings ?? {};
    const vorschau = vorschauLook();
    if (!vorschau && !vorzug) return lookSetzen(optik, optikEigen);
    const welt = vorzug && (eintrag(FARBWELT, vorzug) ?? LOOKS.find((look) => look === vorzug));
    return lookZeigen(vorschau ?? (welt || optik), optikEigen);
  },
};
export type KundenOptik = typeof KundenOptik;

declare global {
  interface Window {
    /** A phone may have missed it in a dead spot. */
    KundenOptik?: KundenOptik;
  }
}
window.KundenOptik = KundenOptik;
letztenLookZeigen();
