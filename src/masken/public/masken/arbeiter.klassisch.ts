/**
 * Finds faces and hands beside the page, so that countdown and buttons keep their own pace. A
 * classic worker: the runtime loads its program with `importScripts`, which module workers lack.
 */
import { type Drehung, ganzesBild } from '../../gemeinsam/gesicht.ts';
import type { Handpunkte } from '../../gemeinsam/haende.ts';
import { finder } from '../../seite/finden.ts';
import {
  type Gesichtsmodell,
  gesichtsmodell,
  type Handmodell,
  handmodell,
  type Vision,
} from '../../seite/modelle.ts';
import type { AnArbeiter, VonArbeiter } from '../../seite/nachrichten.ts';

interface Arbeiter {
  /** The runtime's classic build hangs its classes here. */
  exports?: typeof Vision;
  importScripts(adresse: string): void;
  postMessage(nachricht: VonArbeiter): void;
  onmessage: ((ereignis: MessageEvent<AnArbeiter>) => void) | null;
}
const arbeiter = self as unknown as Arbeiter;

const { gesichter, haende } = finder(() => new OffscreenCanvas(1, 1));
let basis = '';
let gesicht: Gesichtsmodell | undefined;
let hand: Handmodell | undefined;
let handLaedt = false;

async function starten(): Promise<void> {
  try {
    arbeiter.exports = {} as typeof Vision;
    arbeiter.importScripts(`${basis}vision_bundle.js`);
    gesicht = await gesichtsmodell(arbeiter.exports, basis);
    arbeiter.postMessage({ typ: 'bereit' });
  } catch (fehler) {
    arbeiter.postMessage({ typ: 'fehler', text: (fehler as Error)?.message ?? String(fehler) });
  }
}

function handLaden(): void {
  if (handLaedt || !arbeiter.exports) return;
  handLaedt = true;
  // Without it the guests hold nothing in their hands; their costumes go on.
  handmodell(arbeiter.exports, basis).then(
    (modell) => {
      hand = modell;
    },
    () => {},
  );
}

function haendeIn(bild: ImageBitmap, breite: number, drehung?: Drehung): Handpunkte[] | null {
  if (!breite) return null;
  if (!hand) {
    handLaden();
    return null;
  }
  try {
    return haende(hand, bild, ganzesBild(bild.width, bild.height, drehung), breite);
  } catch {
    return null;
  }
}

arbeiter.onmessage = ({ data }) => {
  if (data.typ === 'init') {
    basis = data.basis;
    starten();
  } else if (data.typ === 'bild') {
    const anfang = performance.now();
    const { bild } = data;
    const funde = gesicht ? gesichter(gesicht, bild, data) : [];
    const gefundeneHaende = haendeIn(bild, data.hand, data.drehung);
    bild.close();
    const ms = performance.now() - anfang;
    arbeiter.postMessage({ typ: 'funde', funde, ms, haende: gefundeneHaende });
  }
};
