/**
 * Makes the small pictures of a mosaic in the background: unpacking thousands of photos would make
 * everything on the wall stutter.
 */
import type { Antwort } from '../../seite/hintergrund.ts';
import type { Bildwunsch } from '../seite/mosaik/hintergrund.ts';
import { quadratAus } from '../seite/mosaik/quadrat.ts';

type Wunsch = Bildwunsch & { id: number };

interface Arbeiter {
  onmessage: ((wunsch: MessageEvent<Wunsch>) => void) | null;
  postMessage(antwort: Antwort<ImageBitmap>, mit?: Transferable[]): void;
}
const arbeiter = self as unknown as Arbeiter;

const wuensche: Wunsch[] = [];
let laufend = 0;

async function quadrat({ adresse, kante }: Bildwunsch): Promise<ImageBitmap> {
  const antwort = await fetch(adresse);
  if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
  const foto = await createImageBitmap(await antwort.blob());
  const klein = await quadratAus(foto, foto.width, foto.height, kante);
  foto.close();
  return klein;
}

/** Leaves the browser a connection for what the wall asks besides. */
const ZUGLEICH = 5;

async function machen({ id, ...was }: Wunsch): Promise<void> {
  try {
    const antwort = await quadrat(was);
    arbeiter.postMessage({ id, antwort }, [antwort]);
  } catch (fehler) {
    arbeiter.postMessage({ id, fehler: String(fehler) });
  }
  laufend--;
  weiter();
}

/** What was asked for last comes first: a new photo never waits for the thousands of the evening. */
function weiter(): void {
  while (laufend < ZUGLEICH && wuensche.length > 0) {
    laufend++;
    machen(wuensche.pop()!);
  }
}

arbeiter.onmessage = ({ data }) => {
  wuensche.push(data);
  weiter();
};
