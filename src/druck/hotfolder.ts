import { mkdir, open, readdir, readFile, rename, stat } from 'node:fs/promises';
import { extname, join, relative } from 'node:path';
import type { Box } from '../box.ts';
import { neuerName } from '../fotos/foto.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { aufnahmeSchreiben } from '../kern/bildmasse.ts';
import { geduldigWarten } from '../kern/speicher.ts';

const TAKT_MS = 3000;
/** A file that has grown since may still be being written. */
const RUHE_MS = 2500;
/** Many a camera sends by Wi-Fi, which may stop for minutes in the middle of a picture. */
const OHNE_ENDE_MS = 5 * 60_000;
/** Some cameras fill the last block. */
const SCHLUSS = 4096;

/** Not the notes that a Mac puts beside its pictures on a shared folder, such as `._DSC_1.jpg`. */
const GEDRUCKT = /^[^.].*\.(jpe?g|png)$/i;

/** Whether the end of a picture has arrived. */
async function hatEnde(datei: string, groesse: number): Promise<boolean> {
  const griff = await open(datei);
  try {
    const { buffer } = await griff.read(
      Buffer.alloc(SCHLUSS),
      0,
      SCHLUSS,
      Math.max(0, groesse - SCHLUSS),
    );
    return buffer.includes('\xff\xd9', 0, 'latin1') || buffer.includes('IEND');
  } finally {
    await griff.close();
  }
}

export interface Hotfolder {
  /** The last file that was printed, but not taken into the gallery. */
  readonly ausgelassen: { zeit: number; text: string };
}

/** Prints what other programs drop into a folder. */
export function hotfolder({
  aufnahme,
  daten,
  drucker,
  fehler,
  fotos,
  plan,
  settings,
  statistik,
}: Pick<
  Box,
  'aufnahme' | 'daten' | 'drucker' | 'fehler' | 'fotos' | 'plan' | 'settings' | 'statistik'
>): Hotfolder {
  let hotfolderBusy = false;
  const ausgelassen = { zeit: 0, text: '' };

  async function inDieGalerie(datei: string) {
    const name = neuerName(extname(datei).slice(1).toLowerCase());
    const inhalt = await geduldigWarten(() => readFile(datei));
    await aufnahmeSchreiben(daten.pfad('photos', name), inhalt);
    fotos.fotoIndexVergessen();
    aufnahme.fuehren({ name, source: 'hotfolder' }, ['zeit', 'rundruf']);
  }

  /** Moved away first: a file that cannot be moved must not come into the photos at every look. */
  async function verarbeiten(ordner: string, name: string) {
    const fertig = join(ordner, 'gedruckt', `${Date.now()}_${name}`);
    try {
      await mkdir(join(ordner, 'gedruckt'), { recursive: true });
      await rename(join(ordner, name), fertig);
    } catch {
      return;
    }
    if (settings.hotfolder.addToGallery) {
      await inDieGalerie(fertig).catch((grund) => {
        const warum = grund instanceof Ablehnung ? grund.message : 'Es ließ sich nicht ablegen.';
        const text = `„${name}“ aus dem Hotfolder fehlt in der Galerie: ${warum}`;
        Object.assign(ausgelassen, { zeit: Date.now(), text });
        fehler.fehlerMerken(text);
      });
    }
    const { printer } = settings;
    if (drucker.bereit() && printer) {
      drucker.einreihen(() => drucker.printImageFile(fertig, printer)).catch(() => {});
    }
    statistik.recordStat('hotfolder');
  }

  /** How the files stood at the last look, and since when: one may be dated by any clock. */
  let zuletzt = new Map<string, { stand: string; seit: number }>();

  const angaben = (pfad: string) => stat(pfad).catch(() => null);

  /** There, the copy of every print would be printed again, until the roll is empty. */
  const istFotoordner = (pfad: string) => relative(daten.pfad('photos'), pfad) === '';

  async function durchsehen() {
    const { pfad } = settings.hotfolder;
    // It may lie on another computer, and one that is switched off answers after half a minute.
    const ordner =
      pfad && !istFotoordner(pfad) && (await angaben(pfad)) ? pfad : daten.pfad('hotfolder');
    const namen = await readdir(ordner).catch(() => []);
    const vorher = zuletzt;
    zuletzt = new Map();
    for (const name of namen.filter((n) => GEDRUCKT.test(n))) {
      const datei = await angaben(join(ordner, name));
      if (!datei?.isFile() || datei.size === 0) continue;
      const stand = `${datei.size}/${datei.mtimeMs}`;
      const davor = vorher.get(name);
      const seit = davor?.stand === stand ? davor.seit : performance.now();
      zuletzt.set(name, { stand, seit });
      const ruht = performance.now() - seit;
      if (ruht < RUHE_MS) continue;
      const ganz = await hatEnde(join(ordner, name), datei.size).catch(() => false);
      if (ganz || ruht >= OHNE_ENDE_MS) await verarbeiten(ordner, name);
    }
  }

  async function scanHotfolder() {
    if (!settings.hotfolder.enabled || hotfolderBusy) return;
    hotfolderBusy = true;
    try {
      await durchsehen();
    } finally {
      hotfolderBusy = false;
    }
  }
  plan.alle(TAKT_MS, scanHotfolder);
  return { ausgelassen };
}
