import { FACES } from '../demo/seite/beispielfoto.ts';
import { druckbild } from '../demo/seite/druckbild.ts';
import type { Mosaik } from '../demo/seite/mosaik.ts';
import { booth } from '../demo/seite/schuss.ts';
import { wand } from '../demo/seite/wand.ts';

declare global {
  interface Window {
    VelmarisDemo: {
      /** Adds the sample photo of a number, as the ones at the start came. */
      addPhoto(i: number): void;
      mosaic: Mosaik;
    };
  }
}

const aufDerWand = wand();
window.VelmarisDemo = {
  addPhoto(i) {
    const nummer = Math.trunc(i) || 0;
    aufDerWand.addTile(FACES.at(nummer % FACES.length)!, nummer);
  },
  mosaic: aufDerWand.mosaic,
};
booth(aufDerWand, druckbild());
