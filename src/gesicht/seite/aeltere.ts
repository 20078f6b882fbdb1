/**
 * An older set of networks, which describe faces by numbers that are compared by their distance: the smaller,
 * the more alike. They are not comparable with those that the box keeps.
 */
import { bibliothek, type Faceapi, type Fund, MODELLE } from '../../masken/seite/gesichtsfinder.ts';
import { type Bild, masse } from '../../seite/bild.ts';
import { leinwand } from '../../seite/leinwand.ts';

export interface Gesichtsfund extends Fund {
  merkmal: Float32Array;
}

/** One after the other, for phones that have little memory. */
export async function aeltereLaden(): Promise<Faceapi> {
  const f = await bibliothek();
  for (const netz of ['tinyFaceDetector', 'faceLandmark68Net', 'faceRecognitionNet'] as const) {
    if (!f.nets[netz].isLoaded) await f.nets[netz].loadFromUri(MODELLE);
  }
  return f;
}

const flaeche = ({ box }: Fund) => box.width * box.height;

/** Where faces are and no more, the largest first. */
export async function gesichterSehen(
  f: Faceapi,
  bild: Bild,
  inputSize: number,
  scoreThreshold: number,
): Promise<Fund[]> {
  if (!masse(bild)[0]) return [];
  const funde = await f.detectAllFaces(
    bild,
    new f.TinyFaceDetectorOptions({ inputSize, scoreThreshold }),
  );
  return [...funde].sort((a, b) => flaeche(b) - flaeche(a));
}

const SICHER_AB = 0.4;

/** All faces with their descriptions, the largest first. */
export async function gesichterBeschreiben(
  f: Faceapi,
  bild: Bild,
  inputSize: number,
): Promise<Gesichtsfund[]> {
  const wahl = new f.TinyFaceDetectorOptions({ inputSize, scoreThreshold: SICHER_AB });
  const funde = await f.detectAllFaces(bild, wahl).withFaceLandmarks().withFaceDescriptors();
  return funde
    .map(({ descriptor, detection }) => ({ box: detection.box, merkmal: descriptor }))
    .sort((a, b) => flaeche(b) - flaeche(a));
}

/** A face that fills the picture is found once there is something around it. */
export function mitRand(bild: Bild): HTMLCanvasElement {
  const [b, h] = masse(bild);
  const rand = Math.round(Math.max(b, h) / 2);
  const [flaeche, stift] = leinwand(b + 2 * rand, h + 2 * rand);
  stift.fillStyle = '#808080';
  stift.fillRect(0, 0, flaeche.width, flaeche.height);
  stift.drawImage(bild, rand, rand, b, h);
  return flaeche;
}

export const entfernung = (a: ArrayLike<number>, b: ArrayLike<number>): number =>
  Math.hypot(...Array.from(a, (wert, i) => wert - b[i]!));
