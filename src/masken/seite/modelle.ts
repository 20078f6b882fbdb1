/** The models that find faces, hands and people, for the page and for its workers. */
import type * as Vision from '@mediapipe/tasks-vision';

export type { Vision };
export type Gesichtsmodell = Pick<Vision.FaceLandmarker, 'detect'>;
export type Handmodell = Pick<Vision.HandLandmarker, 'detect'>;
export type Menschenmodell = Pick<Vision.ImageSegmenter, 'segment'>;

export const MODELLORT = '/masken/mp/';
const LADER = 'vision_wasm_internal.js';
const PROGRAMM = 'vision_wasm_internal.wasm';
const GESICHT = 'face_landmarker.task';
const HAND = 'hand_landmarker.task';
const MENSCHEN = 'menschen.tflite';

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

/** The first search takes many times as long as the next: it is over before a guest comes. */
const LEERES_BILD = new ImageData(64, 64);

export async function gesichtsmodell(
  vision: typeof Vision,
  basis: string,
): Promise<Gesichtsmodell> {
  await vorhanden(basis, [LADER, PROGRAMM, GESICHT]);
  const modell = await vision.FaceLandmarker.createFromOptions(laufzeit(basis), {
    ...grundlage(basis + GESICHT),
    numFaces: 4,
    minFaceDetectionConfidence: 0.45,
    minFacePresenceConfidence: 0.45,
  });
  modell.detect(LEERES_BILD);
  return modell;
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

export async function menschenmodell(
  vision: typeof Vision,
  basis: string,
): Promise<Menschenmodell> {
  await vorhanden(basis, [LADER, PROGRAMM, MENSCHEN]);
  const modell = await vision.ImageSegmenter.createFromOptions(laufzeit(basis), {
    ...grundlage(basis + MENSCHEN),
    outputCategoryMask: false,
    outputConfidenceMasks: true,
  });
  modell.segment(LEERES_BILD).close();
  return modell;
}
