/**
 * Dresses the pages of the operator's customers like the booth. It asks the box for nothing: each page
 * hands over the settings that it loads anyway. Load it as a classic script right after <body>.
 */
import { OPTIKEN, type Optik } from '../../../gaeste/gemeinsam/optiken.ts';
import {
  type Eigen,
  letzteOptikZeigen,
  optikSetzen,
  optikZeigen,
  vorschauOptik,
} from '../../../gaeste/seite/optik.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';

/** The colour worlds of the operator's booking page, as looks. */
const FARBWELT = {
  nacht: 'nacht',
  klar: 'studio',
  vorhang: 'samt',
  hell: 'schlicht',
} as const satisfies Record<string, Optik>;

const KundenOptik = {
  liste: OPTIKEN,
  farbwelt: FARBWELT,
  /**
   * Applies the look of these settings, or the colour world or look that the page prefers. What holds
   * for this one page alone is not remembered.
   */
  setzen(settings?: { optik?: string; optikEigen?: Eigen } | null, vorzug?: string): Optik {
    const { optik, optikEigen } = settings ?? {};
    const vorschau = vorschauOptik();
    if (!vorschau && !vorzug) return optikSetzen(optik, optikEigen);
    const welt = vorzug && (eintrag(FARBWELT, vorzug) ?? OPTIKEN.find((name) => name === vorzug));
    return optikZeigen(vorschau ?? (welt || optik), optikEigen);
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
letzteOptikZeigen();
