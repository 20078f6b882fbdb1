/**
 * Prepares whatever picture somebody has of a logo: `await VlLogoEditor.oeffnen(file)` answers the
 * finished logo, or null when nothing came of it. It works in the page and sends nothing anywhere.
 */
import type { Farbton, Kasten } from '../../logo/gemeinsam/bild.ts';
import { freistellen } from '../../logo/gemeinsam/freistellen.ts';
import { grundFinden } from '../../logo/gemeinsam/grund.ts';
import { bildmarkeFinden, inhaltKasten } from '../../logo/gemeinsam/inhalt.ts';
import { oeffnen } from '../../logo/seite/editor.ts';
import { ausPixeln, pixelVon } from '../../logo/seite/pixel.ts';

export const VlLogoEditor = {
  oeffnen,
  /** Its steps, each for a canvas. */
  _intern: {
    grundFinden: (bild: HTMLCanvasElement) => grundFinden(pixelVon(bild)),
    freistellen: (bild: HTMLCanvasElement, farbe: Farbton, streng = 40, innen = false) =>
      ausPixeln(freistellen(pixelVon(bild), { farbe, streng, innen })),
    inhaltKasten: (bild: HTMLCanvasElement) => inhaltKasten(pixelVon(bild)),
    bildmarkeFinden: (bild: HTMLCanvasElement, inhalt: Kasten) =>
      bildmarkeFinden(pixelVon(bild), inhalt),
  },
};

declare global {
  interface Window {
    VlLogoEditor: typeof VlLogoEditor;
  }
}

window.VlLogoEditor = VlLogoEditor;
