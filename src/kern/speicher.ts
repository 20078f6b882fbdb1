import { randomBytes } from 'node:crypto';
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
import { type FileHandle, open, readdir, rename, rm, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { setTimeout as warten } from 'node:timers/promises';
import type { Reparatur } from '../support/gemeinsam/pruefung.ts';

/** The data folder and its JSON stores. A store is replaced whole or not at all. */
export interface Daten {
  readonly ordner: string;
  /** A path below the data folder. The parts come from the program, never from a request. */
  pfad(...teile: string[]): string;
  loadJson<T>(datei: string, vorgabe: T): T;
  /** Throws when the store cannot be written; the old state then stays whole. */
  saveJson(datei: string, wert: unknown): void;
  /** For who writes a store by himself: one that could not be read must not be lost with that. */
  unlesbaresBeiseitelegen(datei: string): boolean;
  readonly selbstreparaturen: Reparatur[];
}

const GEDULD_MS = 1000;
/** For what a guest has made: as long as a scanner may take, and less than a page waits. */
const LANGE_GEDULD_MS = 10_000;
const PAUSE_MS = 50;
const wecker = new Int32Array(new SharedArrayBuffer(4));

const fehltGanz = (fehler: unknown) => (fehler as NodeJS.ErrnoException).code === 'ENOENT';

/**
 * A virus scanner or a backup may hold a file for a moment, so what fails is tried again for a
 * second. Taking such a store for a missing one would end with the defaults written over it.
 */
function geduldig<T>(versuch: () => T): T {
  const bis = performance.now() + GEDULD_MS;
  for (;;) {
    try {
      return versuch();
    } catch (fehler) {
      if (fehltGanz(fehler) || performance.now() > bis) throw fehler;
      Atomics.wait(wecker, 0, 0, PAUSE_MS);
    }
  }
}

/** A store of another kind than its defaults is damaged too: whoever reads it would fall over it. */
function lesen<T>(text: string, vorgabe: T): T {
  const wert = JSON.parse(text);
  if (typeof vorgabe !== 'object' || vorgabe === null) return wert;
  const passt = typeof wert === 'object' && wert !== null;
  if (!passt || Array.isArray(wert) !== Array.isArray(vorgabe)) {
    throw new TypeError(`${text.slice(0, 20)} is no such store`);
  }
  return Array.isArray(wert) ? (wert.filter((eintrag) => eintrag !== null) as T) : wert;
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

  /** The state before the last is nearer to what nobody can read than the defaults are. */
  function ausSicherung<T>(datei: string, vorgabe: T): T {
    const neu = !unlesbar.has(datei);
    unlesbar.add(datei);
    try {
      const stand = lesen(readFileSync(`${datei}.bak`, 'utf8'), vorgabe);
      if (neu) merken(datei, 'Sicherung eingespielt');
      return stand;
    } catch {
      return vorgabe;
    }
  }

  function loadJson<T>(datei: string, vorgabe: T): T {
    let text: string;
    try {
      text = geduldig(() => readFileSync(datei, 'utf8'));
    } catch (fehler) {
      if (fehltGanz(fehler)) return vorgabe;
      return ausSicherung(datei, vorgabe);
    }
    try {
      return lesen(text, vorgabe);
    } catch (fehler) {
      const grund = (fehler as Error).message.slice(0, 80);
      console.error(`BESCHÄDIGT: ${basename(datei)} — ${grund}`);
    }
    try {
      const stand = lesen(readFileSync(`${datei}.bak`, 'utf8'), vorgabe);
      try {
        copyFileSync(datei, `${datei}.kaputt`);
        copyFileSync(`${datei}.bak`, datei);
      } catch {
        // The disk may be full. The backup counts all the same, and no save may copy this over it.
        unlesbar.add(datei);
      }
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

  function beiseitelegen(datei: string) {
    try {
      copyFileSync(datei, `${datei}.kaputt`);
    } catch {
      // Still unreadable, but a file can be moved without being read.
      renameSync(datei, `${datei}.kaputt`);
    }
  }

  function unlesbaresBeiseitelegen(datei: string): boolean {
    const war = unlesbar.delete(datei);
    if (war) beiseitelegen(datei);
    return war;
  }

  function sichern(datei: string) {
    try {
      if (unlesbaresBeiseitelegen(datei)) return;
      const unveraendert = eigene.has(datei) && eigene.get(datei) === stempel(datei);
      if (unveraendert || parsbar(readFileSync(datei, 'utf8'))) copyFileSync(datei, `${datei}.bak`);
    } catch {}
  }

  function saveJson(datei: string, wert: unknown): void {
    const text = JSON.stringify(wert, null, 2);
    if (text === undefined) throw new TypeError(`${basename(datei)}: nothing to store`);
    const griff = openSync(`${datei}.tmp`, 'w');
    try {
      writeFileSync(griff, text);
      fsyncSync(griff);
    } finally {
      closeSync(griff);
    }
    // Only now: what a full disk refuses costs neither the last state nor its backup.
    if (existsSync(datei)) sichern(datei);
    geduldig(() => renameSync(`${datei}.tmp`, datei));
    ordnerSichern(dirname(datei));
    eigene.set(datei, stempel(datei));
  }

  return {
    ordner,
    pfad: (...teile) => join(ordner, ...teile),
    loadJson,
    saveJson,
    unlesbaresBeiseitelegen,
    selbstreparaturen,
  };
}

async function ordnerSichernAsync(ordner: string): Promise<void> {
  const griff = await open(ordner, 'r').catch(() => null);
  await griff?.sync().catch(() => {});
  await griff?.close();
}

/** The same off the event loop. */
export async function geduldigWarten<T>(
  versuch: () => T | Promise<T>,
  geduldMs = GEDULD_MS,
): Promise<T> {
  const bis = performance.now() + geduldMs;
  for (;;) {
    try {
      return await versuch();
    } catch (fehler) {
      if (fehltGanz(fehler) || performance.now() > bis) throw fehler;
      await warten(PAUSE_MS);
    }
  }
}

/** Marks what this run is writing, so that the next one knows what was left. */
const LAUF = randomBytes(3).toString('hex');
const HALB = /\.([\da-f]{6})[\da-f]{6}\.tmp$/;

async function halbesDarin(ordner: string): Promise<void> {
  // Asked for all at once, it would look at each of the photos of years while everybody waits.
  for (const teil of await readdir(ordner, { withFileTypes: true }).catch(() => [])) {
    const pfad = join(ordner, teil.name);
    const lauf = HALB.exec(teil.name)?.[1] ?? LAUF;
    if (teil.isDirectory()) await halbesDarin(pfad);
    else if (lauf !== LAUF) await rm(pfad, { force: true }).catch(() => {});
  }
}

/** Deletes what was being written when the power went, in all folders: it would take room for ever. */
export async function halbesEntfernen(ordner: string): Promise<void> {
  // Each may be a link to another drive.
  for (const teil of await readdir(ordner)) await halbesDarin(join(ordner, teil));
}

/**
 * Writes a file whole, off the event loop: on the disk under its name completely, or not at all. Who
 * must decide at the last moment whether it still counts, moves it into place himself.
 */
export async function dateiSchreiben(
  datei: string,
  inhalt: Uint8Array | string | AsyncIterable<Uint8Array>,
  umbenennen: (von: string, nach: string) => void | Promise<void> = rename,
  pruefen?: (griff: FileHandle) => Promise<void>,
): Promise<void> {
  // Two requests may write the same file at once; the later one stands, whole.
  const vorlaeufig = `${datei}.${LAUF}${randomBytes(3).toString('hex')}.tmp`;
  try {
    const griff = await open(vorlaeufig, 'w+');
    try {
      await writeFile(griff, inhalt);
      await pruefen?.(griff);
      await griff.sync();
    } finally {
      await griff.close();
    }
    await geduldigWarten(() => umbenennen(vorlaeufig, datei), LANGE_GEDULD_MS);
    await ordnerSichernAsync(dirname(datei));
  } catch (fehler) {
    await rm(vorlaeufig, { force: true }).catch(() => {});
    throw fehler;
  }
}
