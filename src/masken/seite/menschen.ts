/** The page's end of the worker that finds people in the moving picture. */
import { beiChipverlust } from './grafikchip.ts';

type Maske = ImageBitmap | null;

let arbeiter: Worker | undefined;
/** Who waits for an answer; the worker gives them in their order. */
const wartende: ((maske: Maske) => void)[] = [];
let kaputt = false;

function leerAntworten(): void {
  for (const antworten of wartende.splice(0)) antworten(null);
}

beiChipverlust(() => {
  arbeiter?.terminate();
  arbeiter = undefined;
  leerAntworten();
});

/** Loads the model, once. */
export function menschenBereit(): Worker {
  if (arbeiter) return arbeiter;
  arbeiter = new Worker('/masken/menschen.js');
  arbeiter.onmessage = ({ data }: MessageEvent<Maske>) => wartende.shift()?.(data);
  arbeiter.onerror = () => {
    kaputt = true;
    leerAntworten();
  };
  return arbeiter;
}

/**
 * Where people are in a small picture: opaque there, transparent elsewhere. Nothing when this
 * computer can't tell.
 */
export async function menschenIn(bild: HTMLCanvasElement): Promise<Maske> {
  const frage = await createImageBitmap(bild);
  if (kaputt) return null;
  menschenBereit().postMessage(frage, [frage]);
  return new Promise((antworten) => wartende.push(antworten));
}
