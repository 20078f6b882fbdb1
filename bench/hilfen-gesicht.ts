// A box whose inside a measurement can see. VORRAT=bekannt: it knows the faces of its pictures already.
import { resolve } from 'node:path';
import { box } from '../src/box.ts';
import { umgebung } from '../src/kern/umgebung.ts';

const JE_BILD = 4;

/** Guests at random. */
function gesicht(): number[] {
  const werte = Array.from({ length: 128 }, () => Math.random() - 0.5);
  const laenge = Math.hypot(...werte);
  return werte.map((wert) => wert / laenge);
}

const b = box(umgebung(resolve('dist')));
// Without it, the browser that describes faces would stay behind.
process.on('SIGTERM', () => process.exit());
const { merkmale } = b.galerien;
let selfie: readonly number[] | undefined;
if (process.env.VORRAT === 'bekannt') {
  const { modell } = b.gesichtsmodell;
  for (const { name } of b.fotos.fotoIndexLesen()) {
    merkmale.set(name, { modell, gesichter: Array.from({ length: JE_BILD }, gesicht) });
  }
  selfie = [...merkmale.values()][0]?.gesichter[0];
}

/** Tells as soon as every picture of the party is described. */
process.on('message', () => {
  const uhr = setInterval(() => {
    if (merkmale.size < b.fotos.fotoIndexLesen().length) return;
    clearInterval(uhr);
    process.send?.('gelernt');
  }, 100);
});
process.send?.({ port: await b.starten(), selfie });
