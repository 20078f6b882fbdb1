// npm run zentrale: a stand-in of the central service, to try a booth with (PORT=4400 if not said).
import { paketeHolen, WURZEL } from './einrichten.mjs';

paketeHolen();
const { build, stop } = await import('esbuild');
const { serverOptionen } = await import('./bau.mjs');
await build({
  ...serverOptionen,
  entryPoints: { zentrale: 'test/zentrale/starten.ts' },
  outdir: 'dist',
});
await stop();
await import(`${WURZEL}dist/zentrale.js`);
