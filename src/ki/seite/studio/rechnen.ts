/** Puts skin, look and costume on a picture, in this order. */
import { type Bild, masse } from '../../../animationen/seite/bilder.ts';
import { masken } from '../../../masken/public/masken/masken.ts';
import '../../../masken/public/haut.ts';
import '../../../masken/public/masken/looks.ts';
import { kostuemeDer, type Maskenwahl } from '../../../masken/gemeinsam/wahl.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import type { Bearbeitung } from './studio.ts';

export interface Ergebnis {
  flaeche: HTMLCanvasElement;
  /** People who were looked for; null where nobody needed to be, -1 where that is not possible. */
  gesichter: number | null;
}

/** A copy of the picture whose longer side is at most this. */
export function verkleinert(bild: Bild, seite: number): HTMLCanvasElement {
  const [b, h] = masse(bild);
  const mass = Math.min(1, seite / Math.max(b, h));
  const [flaeche, stift] = leinwand(Math.round(b * mass), Math.round(h * mass), {
    willReadFrequently: true,
  });
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild, 0, 0, flaeche.width, flaeche.height);
  return flaeche;
}

let geht: Promise<boolean> | undefined;

/** Whether faces can be found, and these costumes be drawn. One failure counts for the page's life. */
async function maskenBereit(kostueme: string[]): Promise<boolean> {
  geht ??= masken.laden().catch(() => false);
  if (!(await geht)) return false;
  await masken.vorladen(kostueme);
  return true;
}

const kostuemwahl = ({ gruppe, kostuem }: Bearbeitung): Maskenwahl | null =>
  (gruppe && masken.gruppenWahl(gruppe)) || (kostuem ? { kostuem } : null);

export async function rechne(bild: Bild, was: Bearbeitung, seite: number): Promise<Ergebnis> {
  const flaeche = verkleinert(bild, seite);
  const stift = flaeche.getContext('2d')!;
  if (was.haut > 0) {
    // An unsmoothed picture is better than none.
    await window.VelmarisHaut?.bild(flaeche, was.haut / 100).catch(() => {});
  }
  const looks = window.VelmarisLooks;
  if (was.look && looks?.verfuegbar()) {
    stift.drawImage(looks.anwenden(flaeche, was.look), 0, 0, flaeche.width, flaeche.height);
  }
  const wahl = kostuemwahl(was);
  if (!wahl) return { flaeche, gesichter: null };
  if (!(await maskenBereit(kostuemeDer(wahl)))) return { flaeche, gesichter: -1 };
  return { flaeche, gesichter: masken.aufBild(verkleinert(flaeche, seite), stift, wahl) };
}
