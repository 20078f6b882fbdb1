/*
 * Puts blatt, versatz and zeigen on window as VLKalibrieren, keeping one that already stands
 * there.
 */
import { versatz } from '../../gemeinsam/versatz.ts';
import { blatt } from '../../seite/kalibrierblatt.ts';
import { zeigen } from '../../seite/kalibrieren.ts';

const VLKalibrieren = { blatt, versatz, zeigen };

declare global {
  interface Window {
    VLKalibrieren?: typeof VLKalibrieren;
  }
}

window.VLKalibrieren ??= VLKalibrieren;
