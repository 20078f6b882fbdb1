/*
 * Publishes the check and its display together as window.VLStartklar.
 */
import { zeigen } from '../../seite/startklar/blatt.ts';
import { pruefen } from '../../seite/startklar/pruefen.ts';

const VLStartklar = { pruefen, zeigen };

declare global {
  interface Window {
    VLStartklar?: typeof VLStartklar;
  }
}

// An object that is already there stays.
window.VLStartklar ??= VLStartklar;
