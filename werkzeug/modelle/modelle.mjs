// Puts the models that see people, and the runtimes that they need, into the built pages. All of it
// comes from packages; nothing is loaded from elsewhere while a booth runs.
import { copyFileSync, cpSync, mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { gesichtspunkte, handpunkte } from './landmarken.mjs';

/** Address in the pages → file in a package. */
const KOPIEN = {
  'masken/mp/vision_bundle.mjs': '@mediapipe/tasks-vision/vision_bundle.mjs',
  'masken/mp/vision_bundle.js': '@mediapipe/tasks-vision/vision_bundle.cjs',
  'masken/mp/vision_wasm_internal.js': '@mediapipe/tasks-vision/wasm/vision_wasm_internal.js',
  'masken/mp/vision_wasm_internal.wasm': '@mediapipe/tasks-vision/wasm/vision_wasm_internal.wasm',
  'faceapi/face-api.min.js': '@vladmandic/face-api/dist/face-api.js',
  'faceapi/model/tiny_face_detector_model-weights_manifest.json':
    '@vladmandic/face-api/model/tiny_face_detector_model-weights_manifest.json',
  'faceapi/model/tiny_face_detector_model.bin':
    '@vladmandic/face-api/model/tiny_face_detector_model.bin',
};

/** Address in the pages → how its content is made. */
const GEMACHT = {
  'masken/mp/face_landmarker.task': gesichtspunkte,
  'masken/mp/hand_landmarker.task': handpunkte,
};

export function modelleMachen(pakete, ziel) {
  const platz = (adresse) => {
    const datei = `${ziel}/${adresse}`;
    mkdirSync(dirname(datei), { recursive: true });
    return datei;
  };
  for (const [adresse, quelle] of Object.entries(KOPIEN)) {
    copyFileSync(`${pakete}/${quelle}`, platz(adresse));
  }
  for (const [adresse, machen] of Object.entries(GEMACHT)) {
    writeFileSync(platz(adresse), machen(pakete));
  }
  // The segmentation runtime looks for its files beside itself.
  cpSync(`${pakete}/@mediapipe/selfie_segmentation`, platz('freistellen'), {
    recursive: true,
    filter: (pfad) => !/\.(json|md|d\.ts)$/.test(pfad),
  });
}
