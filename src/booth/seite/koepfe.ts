/** Where the heads are in upright photos: most sheets show only a part of them, and nobody is to be cut. */
import type { Bildinhalt } from '../../gesicht/gemeinsam/ausschnitt.ts';
import { senden } from '../../seite/netz.ts';
import { koepfeMerken } from '../../vorlagen/seite/maler.ts';
import { alsAdresse, leinwand, vlAlsDatei } from './leinwand.ts';

/** As high as the box looks at it. */
const HOEHE_PX = 416;
/** Then the photo is cut where its guests have seen the edge. */
const GEDULD_MS = 2000;

async function fragen(foto: HTMLCanvasElement): Promise<void> {
  const breite = Math.round((HOEHE_PX * foto.width) / foto.height);
  const [klein, stift] = leinwand(breite, HOEHE_PX);
  stift.drawImage(foto, 0, 0, breite, HOEHE_PX);
  const datei = vlAlsDatei(alsAdresse(klein, 0.8));
  const umstaende = { frist: GEDULD_MS };
  const { koepfe } = await senden<Bildinhalt>('/api/koepfe', 'POST', datei, undefined, umstaende);
  koepfeMerken(foto, koepfe);
}

const suchen = new WeakMap<HTMLCanvasElement, Promise<void>>();

/** Ends when the box has answered, or takes too long; asked again, it answers the same. */
export function koepfeFinden(foto: HTMLCanvasElement): Promise<void> {
  const hochkant = foto.height > foto.width;
  const suche = suchen.get(foto) ?? (hochkant ? fragen(foto).catch(() => {}) : Promise.resolve());
  suchen.set(foto, suche);
  return suche;
}
