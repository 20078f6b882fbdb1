import {
  cpSync,
  existsSync,
  mkdirSync,
  readdirSync,
  renameSync,
  rmdirSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';

/** Names under which this program kept its data before, the newest first. */
const FRUEHER = ['tavik'];
const EINSTELLUNGEN = join('config', 'settings.json');
/** Stands in the data folder for as long as old data are still being copied into it. */
const UNFERTIG = '.umzug-unfertig';

/**
 * Copies without replacing anything. A file that was being written when the power went would stay
 * half for ever, so each is written beside its place first.
 */
function kopieren(von: string, nach: string) {
  mkdirSync(nach, { recursive: true });
  for (const eintrag of readdirSync(von, { withFileTypes: true })) {
    const [quelle, ziel] = [join(von, eintrag.name), join(nach, eintrag.name)];
    if (eintrag.isDirectory()) kopieren(quelle, ziel);
    else if (!existsSync(ziel)) {
      cpSync(quelle, `${ziel}.umzug`, { preserveTimestamps: true });
      renameSync(`${ziel}.umzug`, ziel);
    }
  }
}

/** The settings come first: a copy that stops half-way must not look like a box without a past. */
function uebernehmen(frueher: string, datenordner: string) {
  mkdirSync(datenordner, { recursive: true });
  writeFileSync(join(datenordner, UNFERTIG), frueher);
  if (existsSync(join(frueher, 'config'))) {
    kopieren(join(frueher, 'config'), join(datenordner, 'config'));
  }
  kopieren(frueher, datenordner);
  rmSync(join(datenordner, UNFERTIG));
}

/** Brings the data of an earlier product name to their place, once. */
export function datenUmziehen(datenordner: string): void {
  try {
    const begonnen = existsSync(join(datenordner, UNFERTIG));
    if (existsSync(join(datenordner, EINSTELLUNGEN)) && !begonnen) return;
    const frueher = FRUEHER.map((name) => join(dirname(datenordner), name)).find(
      (ordner) => ordner !== datenordner && existsSync(join(ordner, EINSTELLUNGEN)),
    );
    if (!frueher) return;
    try {
      // An empty folder, as the runtime makes one at its start, gives way. One that holds anything stays.
      if (existsSync(datenordner)) rmdirSync(datenordner);
      renameSync(frueher, datenordner);
      console.log(`Daten übernommen: ${frueher} → ${datenordner}`);
    } catch (fehler) {
      uebernehmen(frueher, datenordner);
      const { message } = fehler as Error;
      console.log(`Daten kopiert (Verschieben ging nicht: ${message}): ${frueher}`);
    }
  } catch (fehler) {
    console.error(`Umzug der Daten fehlgeschlagen: ${(fehler as Error).message}`);
  }
}
