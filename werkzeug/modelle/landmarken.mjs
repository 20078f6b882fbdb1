// Makes the two files that the landmark runtime reads, from the networks that older packages ship.
// A .task file is an uncompressed ZIP of TFLite networks. The runtime wants to know how to scale the
// pixels of each input, which those networks don't say: it is added here.
import { readFileSync } from 'node:fs';
import { crc32 } from 'node:zlib';
import {
  alt,
  bytes,
  ganze,
  komma,
  reihe,
  schreiben,
  Tafel,
  tafel,
  u8,
  u32,
  wort,
} from './flach.mjs';

/** The files inside an older package's data file, by name; its loader script holds the table. */
function gepackt(ordner, name) {
  const lader = readFileSync(`${ordner}/${name}_packed_assets_loader.js`, 'utf8');
  const { files } = JSON.parse(/loadPackage\((\{"files".*?\})\)/s.exec(lader)[1]);
  const daten = readFileSync(`${ordner}/${name}_packed_assets.data`);
  return Object.fromEntries(
    files.map((f) => [f.filename.split('/').pop(), daten.subarray(f.start, f.end)]),
  );
}

/** The part of a network's description that the runtime reads: value = (pixel − mitte) / spanne. */
function beschreibung(mitte, spanne) {
  const skala = tafel([u8(1), tafel([komma([mitte]), komma([spanne])])]);
  const eingang = tafel([wort('image'), null, null, null, reihe([skala])]);
  return schreiben(
    tafel([null, null, null, reihe([tafel([null, null, reihe([eingang])])])]),
    'M001',
  );
}

const PAD = 34;
const INT32 = 2;

/** The graph with zeros behind its first output, up to that many points. */
function aufgefuellt(m, puffer, punkte) {
  const graph = m.tafeln(2)[0];
  const tensoren = graph.tafeln(0);
  const [netz, ...andere] = graph.zahlen(2);
  const form = tensoren[netz].zahlen(0);
  const fehlen = punkte * 3 - form.at(-1);
  const pad = m.tafeln(1).findIndex((c) => Math.max(c.i8(0), c.u32(3)) === PAD);
  const n = tensoren.length;
  const raender = form.flatMap((_, i) => [0, i === form.length - 1 ? fehlen : 0]);
  const neu = [
    tafel([ganze([form.length, 2]), u8(INT32), u32(puffer.length), wort('rand')]),
    tafel([ganze([...form.slice(0, -1), punkte * 3]), u8(0), u32(0), wort('punkte')]),
  ];
  puffer.push(tafel([bytes(Buffer.from(Int32Array.from(raender).buffer))]));
  const schritt = tafel([u32(pad), ganze([netz, n]), ganze([n + 1])]);
  return reihe([
    tafel([
      reihe([...tensoren.map((t) => alt(t.ort)), ...neu]),
      uebernommen(graph, 1),
      ganze([n + 1, ...andere]),
      reihe([...graph.tafeln(3).map((t) => alt(t.ort)), schritt]),
      uebernommen(graph, 4),
    ]),
  ]);
}

const uebernommen = (t, nr) => (t.feld(nr) ? alt(t.ziel(t.feld(nr))) : null);

/** Adds the description; `punkte` is the number of points that the runtime expects, if it is more. */
function netz(daten, mitte, spanne, punkte) {
  const m = Tafel.wurzel(daten);
  const puffer = m.tafeln(4).map((t) => alt(t.ort));
  const angaben = m.tafeln(6).map((t) => alt(t.ort));
  angaben.push(tafel([wort('TFLITE_METADATA'), u32(puffer.length)]));
  puffer.push(tafel([bytes(beschreibung(mitte, spanne))]));
  const graphen = punkte ? aufgefuellt(m, puffer, punkte) : uebernommen(m, 2);
  const felder = [
    u32(m.u32(0)),
    uebernommen(m, 1),
    graphen,
    uebernommen(m, 3),
    reihe(puffer),
    uebernommen(m, 5),
    reihe(angaben),
  ];
  return schreiben(tafel(felder), 'TFL3', daten);
}

/** An uncompressed ZIP; each file begins on a 16-byte border, where the runtime reads it in place. */
function zip(dateien) {
  const teile = [];
  const liste = [];
  let ort = 0;
  for (const [name, daten] of Object.entries(dateien)) {
    const fuell = (16 - ((ort + 30 + name.length) % 16)) % 16;
    const kopf = Buffer.alloc(46);
    kopf.writeUInt32LE(0x02014b50);
    kopf.writeUInt16LE(20, 4);
    kopf.writeUInt16LE(20, 6);
    kopf.writeUInt16LE(0x21, 14); // 1 January 1980: the same packages give the same file
    kopf.writeUInt32LE(crc32(daten), 16);
    kopf.writeUInt32LE(daten.length, 20);
    kopf.writeUInt32LE(daten.length, 24);
    kopf.writeUInt16LE(name.length, 28);
    kopf.writeUInt32LE(ort, 42);
    const lokal = Buffer.alloc(30 + name.length + fuell);
    lokal.writeUInt32LE(0x04034b50);
    kopf.copy(lokal, 4, 6, 32);
    lokal.writeUInt16LE(fuell, 28);
    lokal.write(name, 30);
    teile.push(lokal, daten);
    liste.push(kopf, Buffer.from(name));
    ort += lokal.length + daten.length;
  }
  const verzeichnis = Buffer.concat(liste);
  const schluss = Buffer.alloc(22);
  schluss.writeUInt32LE(0x06054b50);
  schluss.writeUInt16LE(liste.length / 2, 8);
  schluss.writeUInt16LE(liste.length / 2, 10);
  schluss.writeUInt32LE(verzeichnis.length, 12);
  schluss.writeUInt32LE(ort, 16);
  return Buffer.concat([...teile, verzeichnis, schluss]);
}

/** Key points of faces: the network finds 468, the runtime knows ten more for the irises. */
export function gesichtspunkte(pakete) {
  const gesicht = gepackt(`${pakete}/@mediapipe/face_mesh`, 'face_mesh_solution');
  return zip({
    'face_detector.tflite': netz(gesicht['face_detection_short_range.tflite'], 127.5, 127.5),
    'face_landmarks_detector.tflite': netz(gesicht['face_landmark.tflite'], 0, 255, 478),
  });
}

export function handpunkte(pakete) {
  const hand = gepackt(`${pakete}/@mediapipe/hands`, 'hands_solution');
  const punkte = readFileSync(`${pakete}/@mediapipe/hands/hand_landmark_full.tflite`);
  return zip({
    'hand_detector.tflite': netz(hand['palm_detection_full.tflite'], 0, 255),
    'hand_landmarks_detector.tflite': netz(punkte, 0, 255),
  });
}

/** Who is a person and who is background, for the live picture. */
export const menschen = (pakete) =>
  netz(
    readFileSync(`${pakete}/@mediapipe/selfie_segmentation/selfie_segmentation_landscape.tflite`),
    0,
    255,
  );
