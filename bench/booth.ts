/*
 * Times how long the booth takes to turn four shots into a strip and show it, as a multiple of
 * drawing the same shots on a plain canvas. The default export opens the booth and has `messen`
 * run in its page, where both ways take turns on the same frames; two lists of milliseconds come
 * back and their middle values are divided. Playwright hands `messen` over as source text, so it
 * can use its argument and what the page offers, but nothing else from this module.
 */
import type { finishPhoto, tpl } from '../src/booth/seite/komposition.ts';
import type { Boothfenster } from '../test/booth.ts';
import { boothOeffnen, type Melden, mitte } from './hilfen.ts';

type Fenster = Boothfenster & { finishPhoto: typeof finishPhoto; tpl: typeof tpl };

/** Runs in the page: the booth's strip and the bare pixels of one, by turns. */
async function messen(runden: number) {
  const { composeStrip, finishPhoto, tpl } = window as unknown as Fenster;
  const frames = Array.from({ length: 4 }, (_, i) => {
    const bild = document.createElement('canvas');
    bild.width = 1920;
    bild.height = 1080;
    const stift = bild.getContext('2d')!;
    for (let k = 0; k < 400; k++) {
      stift.fillStyle = `hsl(${(i * 90 + k * 37) % 360} 60% ${30 + (k % 50)}%)`;
      stift.fillRect((k * 211) % 1920, (k * 97) % 1080, 60 + (k % 300), 40 + (k % 200));
    }
    return bild;
  });
  const zeigen = async (adresse: string) => {
    const bild = document.querySelector<HTMLImageElement>('#reviewMedia')!;
    bild.src = adresse;
    // Waits for the decoding too, so both times run until the picture is ready to be shown.
    await bild.decode();
  };
  const vorlage = { ...tpl('strip'), layout: null };
  const booth = async () => zeigen(await finishPhoto(await composeStrip(frames, vorlage)));
  const nackt = async () => {
    const blatt = document.createElement('canvas');
    blatt.width = 600;
    blatt.height = 1800;
    const stift = blatt.getContext('2d')!;
    frames.forEach((frame, i) => {
      // Shots 365 high at a step of 393 leave gaps of 28: the tops lie at 28, 421, 814 and 1207.
      stift.drawImage(frame, 28, 28 + i * 393, 544, 365);
    });
    await zeigen(blatt.toDataURL('image/jpeg', 0.92));
  };
  const wege = { booth, nackt };
  const zeiten = { booth: [] as number[], nackt: [] as number[] };
  for (let i = 0; i < runden; i++) {
    for (const wer of ['booth', 'nackt'] as const) {
      const beginn = performance.now();
      await wege[wer]();
      zeiten[wer].push(performance.now() - beginn);
    }
  }
  return zeiten;
}

export default async function (melden: Melden) {
  const booth = await boothOeffnen();
  try {
    const { booth: hier, nackt } = await booth.seite.evaluate(messen, 15);
    melden('strip of four shots on the screen / the bare pixels', mitte(hier) / mitte(nackt), 2);
  } finally {
    await booth.ende();
  }
}
