import { build, context } from 'esbuild';
import { chromium } from 'playwright-core';
import { mitte } from './hilfen.mjs';

/** Runs in the page: the booth's encoder and the fastest one of the registry, by turns. */
const MESSUNG = `
import { applyPalette, GIFEncoder } from 'gifenc';

const [BREITE, HOEHE, BILDER] = [800, 600, 12];

/** What a camera sees: soft lights that move a little from frame to frame, under sensor noise. */
function aufnahme(nr) {
  const leinwand = new OffscreenCanvas(BREITE, HOEHE);
  const stift = leinwand.getContext('2d', { willReadFrequently: true });
  const raum = stift.createLinearGradient(0, 0, BREITE, HOEHE);
  raum.addColorStop(0, '#7b5a4a');
  raum.addColorStop(0.6, '#c59a86');
  raum.addColorStop(1, '#20283c');
  stift.fillStyle = raum;
  stift.fillRect(0, 0, BREITE, HOEHE);
  for (let i = 0; i < 60; i++) {
    stift.fillStyle = \`hsl(\${(i * 47) % 360} 70% \${35 + ((i * 13) % 50)}% / 80%)\`;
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
    if (i % 4 < 3) bild.data[i] += ((s >> 16) % 9) - 4;
  }
  stift.putImageData(bild, 0, 0);
  return leinwand;
}

const bilder = Array.from({ length: BILDER }, (_, nr) => aufnahme(nr));

const eigener = () => VelmarisGif.bauen(bilder, { breite: BREITE, hoehe: HOEHE });

/** Reads the same canvases, and gets its colours as a gift. */
async function fremder(palette) {
  const leinwand = new OffscreenCanvas(BREITE, HOEHE);
  const stift = leinwand.getContext('2d', { willReadFrequently: true });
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
  const palette = Array.from({ length: 256 }, (_, i) => [...datei.subarray(13 + 3 * i, 16 + 3 * i)]);
  const zeiten = { eigener: [], fremder: [] };
  for (let i = 0; i < runden; i++) {
    for (const [wer, los] of Object.entries({ eigener, fremder })) {
      const beginn = performance.now();
      await los(palette);
      zeiten[wer].push(performance.now() - beginn);
    }
  }
  return zeiten;
};
`;

export default async function (melden) {
  const { outputFiles } = await build({
    stdin: { contents: MESSUNG, resolveDir: import.meta.dirname },
    bundle: true,
    format: 'esm',
    write: false,
  });
  const server = await context({});
  const { port } = await server.serve({ servedir: 'dist/public', host: '127.0.0.1' });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM,
  });
  const seite = await browser.newPage();
  await seite.goto(`http://127.0.0.1:${port}/offline.html`);
  await seite.addScriptTag({ url: '/gif.js', type: 'module' });
  await seite.addScriptTag({ content: outputFiles[0].text, type: 'module' });
  await seite.waitForFunction(() => 'messen' in window && 'VelmarisGif' in window);
  const zeiten = await seite.evaluate(() => window.messen(9));
  await browser.close();
  await server.dispose();
  melden(
    '12 frames of 800×600 as a GIF / gifenc',
    mitte(zeiten.eigener) / mitte(zeiten.fremder),
    1,
  );
}
