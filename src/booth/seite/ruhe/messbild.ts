import { cam } from '../live.ts';
import { booth } from '../stand.ts';

/** Dots that are looked at in each cell, in both directions: one alone is noise. */
const PUNKTE = 4;

/**
 * Reads the brightness of the camera's picture in a few cells, from 0 to 255; nothing while there is
 * no picture. A large picture costs much to draw and little to copy, so it is only drawn where the
 * browser gives no other way.
 */
export function messbild(b: number, h: number): () => Promise<Uint8Array | null> {
  let puffer = new Uint8Array();
  let liest = false;

  async function kopiert(): Promise<Uint8Array | null> {
    if (typeof VideoFrame !== 'function') return null;
    const bild = new VideoFrame(cam);
    try {
      // In these, the brightness comes first and alone.
      if (!/^(?:I4|NV12)/.test(bild.format ?? '') || !bild.visibleRect) return null;
      const { width, height } = bild.visibleRect;
      const groesse = bild.allocationSize();
      if (puffer.length !== groesse) puffer = new Uint8Array(groesse);
      const [ebene] = await bild.copyTo(puffer);
      const zellen = new Uint8Array(b * h);
      for (let i = 0; i < zellen.length; i++) {
        let summe = 0;
        for (let p = 0; p < PUNKTE * PUNKTE; p++) {
          const x = (i % b) + ((p % PUNKTE) + 0.5) / PUNKTE;
          const y = Math.floor(i / b) + (Math.floor(p / PUNKTE) + 0.5) / PUNKTE;
          const zeile = Math.floor((y * height) / h) * ebene!.stride;
          summe += puffer[ebene!.offset + zeile + Math.floor((x * width) / b)]!;
        }
        zellen[i] = summe / PUNKTE ** 2;
      }
      return zellen;
    } finally {
      bild.close();
    }
  }

  let stift: CanvasRenderingContext2D | null = null;
  function gemalt(): Uint8Array {
    if (!stift) {
      const leinwand = document.createElement('canvas');
      [leinwand.width, leinwand.height] = [b, h];
      stift = leinwand.getContext('2d', { willReadFrequently: true })!;
    }
    stift.drawImage(cam, 0, 0, b, h);
    const { data } = stift.getImageData(0, 0, b, h);
    return Uint8Array.from({ length: b * h }, (_, i) => (data[4 * i]! + data[4 * i + 1]!) / 2);
  }

  return async () => {
    if (liest || !booth.stream || !cam.videoWidth) return null;
    liest = true;
    try {
      return (await kopiert()) ?? gemalt();
    } finally {
      liest = false;
    }
  };
}
