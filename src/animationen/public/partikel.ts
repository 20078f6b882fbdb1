/**
 * Drifting decoration over a screen. One canvas serves every size; the same particles that a guest
 * sees can be burnt into the photo.
 */
import { PARTIKEL_STILE } from '../gemeinsam/kennungen.ts';
import { type Ueberlagerung, ueberlagern } from '../seite/partikel.ts';

let laufend: Ueberlagerung | undefined;

/** Lays an overlay over a positioned element, in the place of any other on the page. */
function start(eltern: HTMLElement, stil: string): void {
  stop();
  laufend = ueberlagern(eltern, stil);
  // The name by which stylesheets restack it.
  laufend.leinwand.id = 'partikelCanvas';
}

function stop(): void {
  laufend?.stop();
  laufend = undefined;
}

/** Burns the particles into a picture just as they stand on the screen, stretched to its size. */
function zeichnen(stift: CanvasRenderingContext2D, breite: number, hoehe: number): void {
  if (laufend?.leinwand.width) stift.drawImage(laufend.leinwand, 0, 0, breite, hoehe);
}

const partikel = { STILE: PARTIKEL_STILE, start, stop, zeichnen };
export type Partikel = typeof partikel;

declare global {
  interface Window {
    VelmarisPartikel?: Partikel;
  }
}
window.VelmarisPartikel = partikel;
