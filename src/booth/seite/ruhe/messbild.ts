import { cam } from '../live.ts';
import { booth } from '../stand.ts';

/** Reads the camera's picture in a few pixels; nothing while there is none. */
export function messbild(b: number, h: number): () => Uint8ClampedArray | null {
  const leinwand = document.createElement('canvas');
  leinwand.width = b;
  leinwand.height = h;
  const stift = leinwand.getContext('2d', { willReadFrequently: true })!;
  return () => {
    if (!booth.stream || !cam.videoWidth) return null;
    stift.drawImage(cam, 0, 0, b, h);
    return stift.getImageData(0, 0, b, h).data;
  };
}
