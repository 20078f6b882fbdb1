/**
 * Makes the small pictures of a mosaic in the background: unpacking thousands of photos would make
 * everything on the wall stutter.
 */
import type { Kopf } from '../../gesicht/gemeinsam/ausschnitt.ts';
import { koepfeVon } from '../../gesicht/seite/koepfe.ts';
import { warten } from '../../seite/bereit.ts';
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

const GEDULD_MS = 1000;
let geduldMs = GEDULD_MS;

/**
 * A new photo waits a moment until the box has found its heads. Of an evening that it has not looked
 * through yet it finds them slower than a wall can wait, so the others wait less and less.
 */
async function koepfeBeizeiten(adresse: string): Promise<readonly Kopf[]> {
  if (wuensche.length === 0) geduldMs = GEDULD_MS;
  const koepfe = await Promise.race([koepfeVon(adresse), warten(geduldMs)]);
  geduldMs = koepfe ? GEDULD_MS : geduldMs / 2;
  return koepfe ?? [];
}

async function quadrat({ adresse, kante }: Bildwunsch): Promise<ImageBitmap> {
  const [antwort, koepfe] = await Promise.all([fetch(adresse), koepfeBeizeiten(adresse)]);
  if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
  const foto = await createImageBitmap(await antwort.blob());
  const klein = await quadratAus(foto, foto.width, foto.height, kante, koepfe);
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
