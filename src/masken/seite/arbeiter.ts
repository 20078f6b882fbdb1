/** The page's end of the landmark worker: one picture under way at a time, so that none queue up. */
import type { Suchauftrag } from '../gemeinsam/suche.ts';
import { MODELLORT } from './modelle.ts';
import type { AnArbeiter, VonArbeiter } from './nachrichten.ts';

type Funde = Extract<VonArbeiter, { typ: 'funde' }>;

export interface Hintergrundsuche {
  /** Whether it finds faces, or may do so soon; after a failure the page has to do it. */
  brauchbar(): boolean;
  frei(): boolean;
  suchen(bild: ImageBitmapSource, auftrag: Suchauftrag, hand: number): void;
}

/** `melden` hears once whether the models could be loaded. */
export function hintergrundsuche(
  empfangen: (funde: Funde) => void,
  melden: (geladen: boolean) => void = () => {},
): Hintergrundsuche {
  let arbeiter: Worker | null = null;
  let unterwegs = false;

  if ('OffscreenCanvas' in window && 'createImageBitmap' in window) {
    arbeiter = new Worker('/masken/arbeiter.js');
    const aufgeben = () => {
      arbeiter?.terminate();
      arbeiter = null;
      melden(false);
    };
    arbeiter.onerror = aufgeben;
    arbeiter.onmessage = ({ data }: MessageEvent<VonArbeiter>) => {
      if (data.typ === 'funde') {
        unterwegs = false;
        empfangen(data);
      } else if (data.typ === 'bereit') {
        melden(true);
      } else if (data.typ === 'fehler') {
        console.warn('Gesichtsfilter im Hintergrund nicht verfügbar:', data.text);
        aufgeben();
      }
    };
    senden({ typ: 'init', basis: MODELLORT });
  } else melden(false);

  function senden(nachricht: AnArbeiter, mit: Transferable[] = []): void {
    arbeiter?.postMessage(nachricht, mit);
  }

  return {
    brauchbar: () => arbeiter !== null,
    frei: () => arbeiter !== null && !unterwegs,
    suchen(quelle, auftrag, hand) {
      unterwegs = true;
      createImageBitmap(quelle).then(
        (bild) => senden({ typ: 'bild', bild, hand, ...auftrag }, [bild]),
        () => {
          unterwegs = false;
        },
      );
    },
  };
}
