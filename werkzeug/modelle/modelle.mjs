// Puts the models that see people, and the runtimes that they need, into the built pages. All of it
// comes from packages; nothing is loaded from elsewhere while a booth runs.
import { copyFileSync, cpSync, mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { erkenner } from './erkenner.mjs';
import { finder } from './finder.mjs';
import { gesichtspunkte, handpunkte, menschen } from './landmarken.mjs';

/** Address in the pages → file in a package. */
const KOPIEN = {
  'gesicht/ort/ort.wasm.min.js': 'onnxruntime-web/dist/ort.wasm.min.js',
  'gesicht/ort/ort-wasm-simd.wasm': 'onnxruntime-web/dist/ort-wasm-simd.wasm',
  'gesicht/ort/ort-wasm.wasm': 'onnxruntime-web/dist/ort-wasm.wasm',
  'masken/mp/vision_bundle.mjs': '@mediapipe/tasks-vision/vision_bundle.mjs',
  'masken/mp/vision_bundle.js': '@mediapipe/tasks-vision/vision_bundle.cjs',
  'masken/mp/vision_wasm_internal.js': '@mediapipe/tasks-vision/wasm/vision_wasm_internal.js',
  'masken/mp/vision_wasm_internal.wasm': '@mediapipe/tasks-vision/wasm/vision_wasm_internal.wasm',
  'faceapi/face-api.min.js': '@vladmandic/face-api/dist/face-api.js',
  ...Object.fromEntries(
    ['tiny_face_detector', 'face_landmark_68', 'face_recognition'].flatMap((netz) =>
      ['model-weights_manifest.json', 'model.bin'].map((teil) => [
        `faceapi/model/${netz}_${teil}`,
        `@vladmandic/face-api/model/${netz}_${teil}`,
      ]),
    ),
  ),
};

/** Address in the pages → how its content is made. */
const GEMACHT = {
  'gesicht/modelle/face_detection_yunet_2023mar.onnx': finder,
  'gesicht/modelle/face_recognition_sface_2021dec_q8.onnx': erkenner,
  'masken/mp/face_landmarker.task': gesichtspunkte,
  'masken/mp/hand_landmarker.task': handpunkte,
  'masken/mp/menschen.tflite': menschen,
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
