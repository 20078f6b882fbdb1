// npm run gesichtsmodell               fetches the publisher's own network that tells faces apart
// npm run gesichtsmodell -- ADDRESS    the same from another place
//
// It is kept only when it is the very file that the booth knows, and used from the next start on.
import { createHash } from 'node:crypto';
import { mkdirSync, writeFileSync } from 'node:fs';
import { DATENORDNER, paketeHolen } from './einrichten.mjs';

paketeHolen();
const { modul } = await import('./modul.mjs');
const { MODELLORDNER, ORIGINALE, QUELLE } = await modul('gesicht/gemeinsam/originale.ts');

const [{ datei, sha256 }] = ORIGINALE;
const adresse = process.argv[2] ?? QUELLE + datei;
const ordner = `${DATENORDNER}/${MODELLORDNER}`;
try {
  const antwort = await fetch(adresse);
  if (!antwort.ok) throw new Error(`${adresse} answers ${antwort.status}.`);
  const inhalt = Buffer.from(await antwort.arrayBuffer());
  if (createHash('sha256').update(inhalt).digest('hex') !== sha256) {
    throw new Error(`${adresse} is not the file that it should be. Nothing was kept.`);
  }
  mkdirSync(ordner, { recursive: true });
  writeFileSync(`${ordner}/${datei}`, inhalt);
  console.log(`${ordner}/${datei} is there. Restart the booth to use it.`);
} catch (fehler) {
  console.error([fehler.message, fehler.cause?.message].filter(Boolean).join(': '));
  process.exitCode = 1;
}
process.exit();
