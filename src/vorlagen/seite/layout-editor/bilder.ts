import { leinwand } from '../../../seite/leinwand.ts';
import { render } from './stand.ts';

// The pictures of the sheet, made as small as the stage shows them: a photo of twelve megapixels is
// too much for every frame of a drag.

interface Vorrat {
  kante: number;
  bild: HTMLCanvasElement | null;
  /** When it didn't load. */
  gescheitert?: number;
}

const HOECHSTENS = 24;
const NEUER_VERSUCH_MS = 10_000;
const vorrat = new Map<string, Vorrat>();
let geladen = 0;

/** Grows with every picture that has loaded, so that what was drawn without it can be told. */
export const geladeneBilder = (): number => geladen;

async function verkleinert(adresse: string, kante: number): Promise<HTMLCanvasElement> {
  const bild = new Image();
  bild.src = adresse;
  await bild.decode();
  const { naturalWidth: b, naturalHeight: h } = bild;
  const massstab = Math.min(1, kante / Math.max(b, h));
  const [klein, stift] = leinwand(
    Math.max(1, Math.round(b * massstab)),
    Math.max(1, Math.round(h * massstab)),
  );
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild, 0, 0, klein.width, klein.height);
  return klein;
}

/**
 * A picture whose longer side has at least `kante` pixels, where it has that many. Null until it has
 * loaded; then the stage is drawn anew.
 */
export function buehnenbild(adresse: string, kante: number): HTMLCanvasElement | null {
  const da = vorrat.get(adresse);
  const nochmal = da?.gescheitert && performance.now() - da.gescheitert > NEUER_VERSUCH_MS;
  if (da && da.kante >= kante && !nochmal) return da.bild;
  // A little more than asked for, so that a window that grows doesn't load it at every step.
  const neu: Vorrat = { kante: kante * 1.25, bild: da?.bild ?? null };
  vorrat.delete(adresse);
  vorrat.set(adresse, neu);
  for (const alt of vorrat.keys()) {
    if (vorrat.size <= HOECHSTENS) break;
    vorrat.delete(alt);
  }
  verkleinert(adresse, neu.kante).then(
    (bild) => {
      neu.bild = bild;
      geladen++;
      render();
    },
    () => {
      neu.gescheitert = performance.now();
    },
  );
  return neu.bild;
}
