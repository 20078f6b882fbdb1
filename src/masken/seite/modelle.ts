/** The models that find faces and hands, for the page and for its worker. */
import type * as Vision from '@mediapipe/tasks-vision';

export type { Vision };
export type Gesichtsmodell = Pick<Vision.FaceLandmarker, 'detect'>;
export type Handmodell = Pick<Vision.HandLandmarker, 'detect'>;

export const MODELLORT = '/masken/mp/';
const LADER = 'vision_wasm_internal.js';
const PROGRAMM = 'vision_wasm_internal.wasm';
const GESICHT = 'face_landmarker.task';
const HAND = 'hand_landmarker.task';

/** A runtime that misses a file of its own may wait for ever; whoever asks first knows at once. */
async function vorhanden(basis: string, dateien: readonly string[]): Promise<void> {
  await Promise.all(
    dateien.map(async (datei) => {
      const { ok, status } = await fetch(basis + datei, { method: 'HEAD' });
      if (!ok) throw new Error(`${basis}${datei} fehlt (${status})`);
    }),
  );
}

const laufzeit = (basis: string) => ({
  wasmLoaderPath: basis + LADER,
  wasmBinaryPath: basis + PROGRAMM,
});
const grundlage = (modelAssetPath: string) => ({
  baseOptions: { modelAssetPath, delegate: 'CPU' as const },
  runningMode: 'IMAGE' as const,
});

export async function gesichtsmodell(
  vision: typeof Vision,
  basis: string,
): Promise<Gesichtsmodell> {
  await vorhanden(basis, [LADER, PROGRAMM, GESICHT]);
  return vision.FaceLandmarker.createFromOptions(laufzeit(basis), {
    ...grundlage(basis + GESICHT),
    numFaces: 4,
    minFaceDetectionConfidence: 0.45,
    minFacePresenceConfidence: 0.45,
  });
}

export async function handmodell(vision: typeof Vision, basis: string): Promise<Handmodell> {
  await vorhanden(basis, [HAND]);
  return vision.HandLandmarker.createFromOptions(laufzeit(basis), {
    ...grundlage(basis + HAND),
    numHands: 6,
    minHandDetectionConfidence: 0.5,
    minHandPresenceConfidence: 0.5,
  });
}
