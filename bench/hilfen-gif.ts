// Runs in the page: the booth's encoder and the fastest one of the registry, by turns.
import { applyPalette, GIFEncoder } from 'gifenc';
import type {} from '../src/animationen/public/gif.ts';

const [BREITE, HOEHE, BILDER] = [800, 600, 12];

declare global {
  interface Window {
    messen(runden: number): Promise<{ eigener: number[]; fremder: number[] }>;
  }
}

function flaeche() {
  const leinwand = new OffscreenCanvas(BREITE, HOEHE);
  return { leinwand, stift: leinwand.getContext('2d', { willReadFrequently: true })! };
}

/** What a camera sees: soft lights that move a little from frame to frame, under sensor noise. */
function aufnahme(nr: number): OffscreenCanvas {
  const { leinwand, stift } = flaeche();
  const raum = stift.createLinearGradient(0, 0, BREITE, HOEHE);
  raum.addColorStop(0, '#7b5a4a');
  raum.addColorStop(0.6, '#c59a86');
  raum.addColorStop(1, '#20283c');
  stift.fillStyle = raum;
  stift.fillRect(0, 0, BREITE, HOEHE);
  for (let i = 0; i < 60; i++) {
    stift.fillStyle = `hsl(${(i * 47) % 360} 70% ${35 + ((i * 13) % 50)}% / 80%)`;
    stift.beginPath();
    stift.arc((i * 211 + nr * 9) % BREITE, (i * 97) % HOEHE, 12 + ((i * 29) % 70), 0, 7);
    stift.fill();
  }
  stift.filter = 'blur(6px)';
  stift.drawImage(leinwand, 0, 0);
  const bild = stift.getImageData(0, 0, BREITE, HOEHE);
  let s = nr + 1;
  for (let i = 0; i < bild.data.length; i++) {
    s = (Math.imul(s, 1103515245) + 12345) & 0x7fffffff;
    if (i % 4 < 3) bild.data[i]! += ((s >> 16) % 9) - 4;
  }
  stift.putImageData(bild, 0, 0);
  return leinwand;
}

const bilder = Array.from({ length: BILDER }, (_, nr) => aufnahme(nr));

const eigener = () =>
  window.VelmarisGif!.bauen(bilder as never[], { breite: BREITE, hoehe: HOEHE });

/** Reads the same canvases, and gets its colours as a gift. */
async function fremder(palette: number[][]): Promise<Blob> {
  const { stift } = flaeche();
  const gif = GIFEncoder();
  for (const bild of bilder) {
    stift.drawImage(bild, 0, 0);
    const { data } = stift.getImageData(0, 0, BREITE, HOEHE);
    gif.writeFrame(applyPalette(data, palette), BREITE, HOEHE, { palette, delay: 400 });
  }
  gif.finish();
  return new Blob([gif.bytesView()], { type: 'image/gif' });
}

window.messen = async (runden) => {
  const datei = new Uint8Array(await (await eigener()).arrayBuffer());
  const palette = Array.from({ length: 256 }, (_, i) => [
    ...datei.subarray(13 + 3 * i, 16 + 3 * i),
  ]);
  const zeiten = { eigener: [] as number[], fremder: [] as number[] };
  for (let i = 0; i < runden; i++) {
    for (const [wer, los] of [
      ['eigener', eigener],
      ['fremder', fremder],
    ] as const) {
      const beginn = performance.now();
      await los(palette);
      zeiten[wer].push(performance.now() - beginn);
    }
  }
  return zeiten;
};
