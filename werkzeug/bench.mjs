// npm run bench          every measurement
// npm run bench -- kern   only bench/kern.ts
//
// Each is a ratio against the bare thing, taken in the same run, so that it means the same on
// every machine.
import { browserHolen } from './browser.mjs';
import { dateienUnter } from './dateien.mjs';
import { paketeHolen, WURZEL } from './einrichten.mjs';

paketeHolen();
browserHolen();
const { bauen, skripteBauen } = await import('./bau.mjs');
await bauen();
const skripte = dateienUnter('bench', (d) => d.endsWith('.ts') && !d.endsWith('.d.ts'));
await skripteBauen(skripte, 'bench', 'dist/bench');
process.chdir(WURZEL);

let zuLangsam = 0;
function melden(name, ratio, grenze, { mindestens = false } = {}) {
  const gut = mindestens ? ratio >= grenze : ratio <= grenze;
  if (!gut) zuLangsam++;
  const vergleich = mindestens ? 'at least' : 'at most';
  console.log(
    `${gut ? 'ok  ' : 'SLOW'} ${name.padEnd(64)} ${ratio.toFixed(2).padStart(8)}  (${vergleich} ${grenze})`,
  );
}

const auswahl = process.argv.slice(2);
for (const skript of skripte.filter((d) => !d.includes('hilfen'))) {
  if (auswahl.length > 0 && !auswahl.some((a) => skript.includes(a))) continue;
  const { default: messen } = await import(`${WURZEL}dist/${skript.replace('.ts', '.mjs')}`);
  await messen(melden);
}
process.exit(zuLangsam > 0 ? 1 : 0);
