/*
 * Starts the photo booth and, only where that booth exists, the drawing of its parts too.
 */
import { explosion } from '../../demo/seite/explosion.ts';
import { kameraszene } from '../../demo/seite/kameraszene.ts';

const geraet = document.querySelector<HTMLElement>('[data-booth]');
if (geraet) {
  kameraszene(geraet);
  const zeichnung = document.querySelector<HTMLElement>('[data-explosion]');
  if (zeichnung) explosion(zeichnung);
}
