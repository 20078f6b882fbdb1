import {
  closeSync,
  copyFileSync,
  existsSync,
  fsyncSync,
  openSync,
  readFileSync,
  renameSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { open, rename, rm } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';

export interface Reparatur {
  was: string;
  wie: string;
  zeit: number;
}

/** The data folder and its JSON stores. A store is replaced whole or not at all. */
export interface Daten {
  readonly ordner: string;
  /** A path below the data folder. The parts come from the program, never from a request. */
  pfad(...teile: string[]): string;
  loadJson<T>(datei: string, vorgabe: T): T;
  /** Throws when the store cannot be written; the old state then stays whole. */
  saveJson(datei: string, wert: unknown): void;
  readonly selbstreparaturen: Reparatur[];
}

const LESEVERSUCHE_MS = 1000;
const wecker = new Int32Array(new SharedArrayBuffer(4));

/**
 * A virus scanner or a backup may hold a file for a moment. Taking that for a missing store would
 * end with the defaults written over the operator's settings, so the read is tried again.
 */
function geduldigLesen(datei: string): string {
  const bis = Date.now() + LESEVERSUCHE_MS;
  for (;;) {
    try {
      return readFileSync(datei, 'utf8');
    } catch (fehler) {
      if ((fehler as NodeJS.ErrnoException).code === 'ENOENT' || Date.now() > bis) throw fehler;
      Atomics.wait(wecker, 0, 0, 50);
    }
  }
}

function parsbar(text: string): boolean {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}

/** A rename survives a power cut only once its folder is on the disk too. Windows cannot do this. */
function ordnerSichern(ordner: string): void {
  try {
    const griff = openSync(ordner, 'r');
    try {
      fsyncSync(griff);
    } finally {
      closeSync(griff);
    }
  } catch {}
}

export function datenordner(ordner: string): Daten {
  const selbstreparaturen: Reparatur[] = [];
  /** Stores that exist but could not be read: the first save must not destroy them. */
  const unlesbar = new Set<string>();
  /** The files as this process last wrote them; they need no second look before the next save. */
  const eigene = new Map<string, string>();

  const stempel = (datei: string) => {
    const { mtimeMs, size, ino } = statSync(datei);
    return `${mtimeMs}/${size}/${ino}`;
  };

  function merken(datei: string, wie: string) {
    selbstreparaturen.push({ was: basename(datei), wie, zeit: Date.now() });
  }

  function loadJson<T>(datei: string, vorgabe: T): T {
    let text: string;
    try {
      text = geduldigLesen(datei);
    } catch (fehler) {
      if ((fehler as NodeJS.ErrnoException).code !== 'ENOENT') unlesbar.add(datei);
      return vorgabe;
    }
    try {
      return JSON.parse(text) as T;
    } catch (fehler) {
      const grund = (fehler as Error).message.slice(0, 80);
      console.error(`BESCHÄDIGT: ${basename(datei)} — ${grund}`);
    }
    try {
      const stand = JSON.parse(readFileSync(`${datei}.bak`, 'utf8')) as T;
      copyFileSync(datei, `${datei}.kaputt`);
      copyFileSync(`${datei}.bak`, datei);
      console.error(`  → aus ${basename(datei)}.bak wiederhergestellt.`);
      merken(datei, 'Sicherung eingespielt');
      return stand;
    } catch {
      try {
        renameSync(datei, `${datei}.kaputt`);
      } catch {}
      console.error(
        `  → keine brauchbare Sicherung. Beiseitegelegt als ${basename(datei)}.kaputt, es gelten die Vorgaben.`,
      );
      merken(datei, 'auf Vorgaben zurück');
      return vorgabe;
    }
  }

  function sichern(datei: string) {
    try {
      if (unlesbar.delete(datei)) {
        copyFileSync(datei, `${datei}.kaputt`);
        return;
      }
      const unveraendert = eigene.has(datei) && eigene.get(datei) === stempel(datei);
      if (unveraendert || parsbar(readFileSync(datei, 'utf8'))) copyFileSync(datei, `${datei}.bak`);
    } catch {}
  }

  function saveJson(datei: string, wert: unknown): void {
    const text = JSON.stringify(wert, null, 2);
    if (text === undefined) throw new TypeError(`${basename(datei)}: nothing to store`);
    if (existsSync(datei)) sichern(datei);
    const griff = openSync(`${datei}.tmp`, 'w');
    try {
      writeFileSync(griff, text);
      fsyncSync(griff);
    } finally {
      closeSync(griff);
    }
    renameSync(`${datei}.tmp`, datei);
    ordnerSichern(dirname(datei));
    eigene.set(datei, stempel(datei));
  }

  return {
    ordner,
    pfad: (...teile) => join(ordner, ...teile),
    loadJson,
    saveJson,
    selbstreparaturen,
  };
}

async function ordnerSichernAsync(ordner: string): Promise<void> {
  const griff = await open(ordner, 'r').catch(() => null);
  await griff?.sync().catch(() => {});
  await griff?.close();
}

/** Writes a file whole, off the event loop: on the disk under its name completely, or not at all. */
export async function dateiSchreiben(datei: string, inhalt: Uint8Array | string): Promise<void> {
  const vorlaeufig = `${datei}.tmp`;
  try {
    const griff = await open(vorlaeufig, 'w');
    try {
      await griff.writeFile(inhalt);
      await griff.sync();
    } finally {
      await griff.close();
    }
    await rename(vorlaeufig, datei);
    await ordnerSichernAsync(dirname(datei));
  } catch (fehler) {
    await rm(vorlaeufig, { force: true });
    throw fehler;
  }
}
