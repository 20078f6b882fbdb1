/** The small face detector, which says where faces are and no more. Its library is loaded when asked for. */
import type { Bild } from '../../seite/bild.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { skriptLaden } from '../../seite/skript.ts';
import type { Ausschnitt } from '../gemeinsam/gesicht.ts';

interface Netz {
  isLoaded: boolean;
  loadFromUri(ort: string): Promise<void>;
}

export interface Fund {
  box: { x: number; y: number; width: number; height: number };
}

/** A search that can be told to do more with the faces that it finds. */
interface Suche extends Promise<Fund[]> {
  withFaceLandmarks(): {
    withFaceDescriptors(): Promise<{ detection: Fund; descriptor: Float32Array }[]>;
  };
}

/** What pages use of the library; it hangs itself on the window. */
export interface Faceapi {
  tf: {
    removeBackend(name: string): void;
    setBackend(name: string): Promise<boolean>;
    ready(): Promise<void>;
  };
  nets: Record<'tinyFaceDetector' | 'faceLandmark68Net' | 'faceRecognitionNet', Netz>;
  TinyFaceDetectorOptions: new (wahl: { inputSize: number; scoreThreshold: number }) => object;
  detectAllFaces(bild: Bild, wahl: object): Suche;
}

export const MODELLE = '/faceapi/model';
export const faceapi = (): Faceapi | undefined => Reflect.get(window, 'faceapi');

export async function bibliothek(): Promise<Faceapi> {
  if (!faceapi()) {
    await skriptLaden('/faceapi/face-api.min.js');
    const { tf } = faceapi()!;
    // It would choose a way to compute whose program it does not bring along.
    tf.removeBackend('wasm');
    if (!(await tf.setBackend('webgl').catch(() => false))) await tf.setBackend('cpu');
    await tf.ready();
  }
  return faceapi()!;
}

/** Loads the detector; other networks of the library lie in the same place. */
export async function gesichtsfinderLaden(): Promise<Faceapi> {
  const f = await bibliothek();
  const netz = f.nets.tinyFaceDetector;
  if (!netz.isLoaded) {
    await netz.loadFromUri(MODELLE);
    // The first search takes many times as long as the next: it is over before a guest comes.
    await gesichterFinden(leinwand(64, 64)[0]);
  }
  return f;
}

/** Boxes of the faces in a picture; none while the page has not loaded the detector. */
export async function gesichterFinden(bild: HTMLCanvasElement): Promise<Ausschnitt[]> {
  const f = faceapi();
  if (!f?.nets.tinyFaceDetector.isLoaded) return [];
  const wahl = new f.TinyFaceDetectorOptions({ inputSize: 416, scoreThreshold: 0.4 });
  const funde = await f.detectAllFaces(bild, wahl);
  return funde.map(({ box }) => ({ x: box.x, y: box.y, b: box.width, h: box.height }));
}
