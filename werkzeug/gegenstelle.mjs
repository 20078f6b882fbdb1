// npm run zentrale, npm run maler: a stand-in of an outside service, to try a booth with.
import { paketeHolen, WURZEL } from './einrichten.mjs';

const [name] = process.argv.slice(2);
paketeHolen();
const { build, stop } = await import('esbuild');
const { serverOptionen } = await import('./bau.mjs');
await build({
  ...serverOptionen,
  entryPoints: { [name]: `test/${name}/starten.ts` },
  outdir: 'dist',
});
await stop();
await import(`${WURZEL}dist/${name}.js`);
