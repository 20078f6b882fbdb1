/** The two networks that find and describe faces, with the runtime that computes them in the browser. */
import type { InferenceSession } from 'onnxruntime-web';
import { skriptLaden } from '../../seite/skript.ts';
import { MODELL_DATEI, MODELL_KOPF } from '../gemeinsam/modell.ts';

type Runtime = typeof import('onnxruntime-web');

export interface Netze {
  ort: Runtime;
  finder: InferenceSession;
  erkenner: InferenceSession;
  /** Which of the describing networks this box has. */
  modell: string;
}

const eingestellt = (name: string, sonst: string) => String(Reflect.get(window, name) ?? sonst);
const BASIS = eingestellt('VL_GESICHT_BASIS', '/gesicht');
const LADER = `${BASIS}/ort/ort.wasm.min.js`;
const [SIMD, OHNE_SIMD] = ['ort-wasm-simd.wasm', 'ort-wasm.wasm'];

/** What has to be there, with the size that counts where the server tells none. */
const DATEIEN: readonly (readonly [adresse: string, bytes: number])[] = [
  [`${BASIS}/ort/${SIMD}`, 10_551_547],
  [`${BASIS}/modelle/face_detection_yunet_2023mar.onnx`, 232_589],
  [`${BASIS}/modelle/${eingestellt('VL_SFACE_DATEI', MODELL_DATEI)}`, 9_897_117],
  [LADER, 542_655],
];
const ALLE_BYTES = DATEIEN.reduce((summe, [, bytes]) => summe + bytes, 0);
const FAST_ALLES = 0.99;

interface Geladen {
  inhalt: Uint8Array<ArrayBuffer>;
  modell: string;
}

async function holen(adresse: string, melden: (anteil: number) => void): Promise<Geladen> {
  const antwort = await fetch(adresse).catch(() => null);
  if (!antwort?.ok) throw new Error(`nicht geladen: ${adresse}`);
  const modell = antwort.headers.get(MODELL_KOPF) ?? '';
  const groesse = Number(antwort.headers.get('Content-Length'));
  if (!antwort.body || !groesse) {
    const inhalt = new Uint8Array(await antwort.arrayBuffer());
    melden(1);
    return { inhalt, modell };
  }
  const teile: Uint8Array<ArrayBuffer>[] = [];
  let da = 0;
  const leser = antwort.body.getReader();
  for (let teil = await leser.read(); !teil.done; teil = await leser.read()) {
    teile.push(teil.value);
    da += teil.value.length;
    melden(Math.min(1, da / groesse));
  }
  return { inhalt: new Uint8Array(await new Blob(teile).arrayBuffer()), modell };
}

async function starten([simd, finder, erkenner]: Geladen[]): Promise<Netze> {
  if (!Reflect.get(window, 'ort')) await skriptLaden(LADER);
  const ort: Runtime = Reflect.get(window, 'ort');
  const wasm = new Blob([simd!.inhalt], { type: 'application/wasm' });
  // More threads need a page that is isolated from other origins.
  ort.env.wasm.numThreads = 1;
  ort.env.wasm.wasmPaths = {
    [SIMD]: URL.createObjectURL(wasm),
    [OHNE_SIMD]: `${BASIS}/ort/${OHNE_SIMD}`,
  };
  ort.env.logLevel = 'error';
  const netz = ({ inhalt }: Geladen) =>
    ort.InferenceSession.create(inhalt, {
      executionProviders: ['wasm'],
      graphOptimizationLevel: 'all',
      logSeverityLevel: 3,
    });
  const [findet, erkennt] = await Promise.all([netz(finder!), netz(erkenner!)]);
  return { ort, finder: findet, erkenner: erkennt, modell: erkenner!.modell };
}

let bereit: Promise<Netze> | undefined;

/**
 * Loads everything once for the page. `beiFortschritt` hears how far it is, from 0 to 1; of a loading that
 * somebody else began it hears only the end. After a failure the next call tries again.
 */
export function netzeLaden(beiFortschritt?: (anteil: number) => void): Promise<Netze> {
  if (bereit) {
    if (beiFortschritt) bereit.then(() => beiFortschritt(1)).catch(() => {});
    return bereit;
  }
  const anteile = DATEIEN.map(() => 0);
  const geladen = DATEIEN.map(([adresse, bytes], i) =>
    holen(adresse, (anteil) => {
      anteile[i] = anteil * bytes;
      const summe = anteile.reduce((a, b) => a + b, 0);
      beiFortschritt?.(Math.min(FAST_ALLES, summe / ALLE_BYTES));
    }),
  );
  const dieses = Promise.all(geladen).then(starten);
  bereit = dieses;
  dieses.then(
    () => beiFortschritt?.(1),
    () => {
      bereit = undefined;
    },
  );
  return dieses;
}
