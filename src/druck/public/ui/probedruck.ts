/*
 * Puts drucker, blatt, drucken and ablauf on window as VLProbedruck, replacing an earlier one.
 */
import { blatt } from '../../seite/probeblatt.ts';
import { ablauf, drucken, drucker } from '../../seite/probedruck.ts';

const VLProbedruck = { drucker, blatt, drucken, ablauf };

declare global {
  interface Window {
    VLProbedruck: typeof VLProbedruck;
  }
}

window.VLProbedruck = VLProbedruck;
