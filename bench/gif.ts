import { build, context } from 'esbuild';
import { browserStarten, type Melden, mitte } from './hilfen.ts';
import type {} from './hilfen-gif.ts';

export default async function (melden: Melden) {
  const { outputFiles } = await build({
    entryPoints: ['bench/hilfen-gif.ts'],
    bundle: true,
    format: 'esm',
    write: false,
  });
  const server = await context({});
  const { port } = await server.serve({ servedir: 'dist/public', host: '127.0.0.1' });
  const browser = await browserStarten();
  const seite = await browser.newPage();
  await seite.goto(`http://127.0.0.1:${port}/offline.html`);
  await seite.addScriptTag({ url: '/gif.js', type: 'module' });
  await seite.addScriptTag({ content: outputFiles[0]!.text, type: 'module' });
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
