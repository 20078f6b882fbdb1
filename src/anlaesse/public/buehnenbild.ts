import { auftritt, ORDNUNGEN, VON_HAND } from '../gemeinsam/ordnungen.ts';
import { bauen, wink } from '../seite/buehnenbild/buehnenbild.ts';

/** The stage sets, for pages and add-ons that reach them from outside. */
const buehnenbild = {
  bauen,
  ordnung: (id: string) => auftritt(id).ordnung,
  ordnungen: Object.keys(ORDNUNGEN),
  wink,
  vonHand: VON_HAND,
};
export type Buehnenbild = typeof buehnenbild;

declare global {
  interface Window {
    VL_BUEHNENBILD?: Buehnenbild;
  }
}
window.VL_BUEHNENBILD = buehnenbild;
