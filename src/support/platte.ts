import {
  closeSync,
  fstatSync,
  openSync,
  readSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { dateiSchreiben } from '../kern/speicher.ts';

/**
 * Writes what can be done without. On a full disk it keeps still for an hour, so that the last free
 * bytes are left to the photos.
 */
export interface Platte {
  /** Replaces a file whole; answers whether it stands there. Never throws. */
  sicherSchreiben(datei: string, inhalt: string): Promise<boolean>;
  /** The same at once, for a process that may be about to end. */
  sofortSchreiben(datei: string, inhalt: string): boolean;
  voll(): void;
  wiederPlatz(): void;
}

const RUHE_MS = 60 * 60_000;

export function platte(): Platte {
  const derReiheNach = nacheinander();
  /** Counts the writes that had to be done at once: an older one under way must not undo them. */
  const sofortige = new Map<string, number>();
  let vollBis = 0;

  const istVoll = () => performance.now() < vollBis;
  const voll = () => {
    vollBis = performance.now() + RUHE_MS;
  };
  function gescheitert(fehler: unknown) {
    if ((fehler as NodeJS.ErrnoException).code === 'ENOSPC') voll();
    return false;
  }

  return {
    voll,
    wiederPlatz() {
      vollBis = 0;
    },
    sicherSchreiben: (datei, inhalt) =>
      derReiheNach(async () => {
        if (istVoll()) return false;
        const vorher = sofortige.get(datei);
        try {
          await dateiSchreiben(datei, inhalt, (von, nach) =>
            sofortige.get(datei) === vorher ? renameSync(von, nach) : rmSync(von),
          );
          return true;
        } catch (fehler) {
          return gescheitert(fehler);
        }
      }),
    sofortSchreiben(datei, inhalt) {
      if (istVoll()) return false;
      const vorlaeufig = `${datei}.tmp`;
      try {
        writeFileSync(vorlaeufig, inhalt);
        renameSync(vorlaeufig, datei);
        sofortige.set(datei, (sofortige.get(datei) ?? 0) + 1);
        return true;
      } catch (fehler) {
        rmSync(vorlaeufig, { force: true });
        return gescheitert(fehler);
      }
    },
  };
}

/** A file's text, from its end where it is longer; empty when it cannot be read. */
export function textVon(datei: string, hoechstensBytes = 16 * 1024 * 1024): string {
  try {
    const griff = openSync(datei, 'r');
    try {
      const { size } = fstatSync(griff);
      const laenge = Math.min(size, hoechstensBytes);
      const inhalt = Buffer.alloc(laenge);
      const gelesen = readSync(griff, inhalt, 0, laenge, size - laenge);
      return inhalt.toString('utf8', 0, gelesen);
    } finally {
      closeSync(griff);
    }
  } catch {
    return '';
  }
}

/** The JSON of a file that can be done without; the default when it is damaged or missing. */
export function jsonVon<T>(datei: string, vorgabe: T): T {
  try {
    return JSON.parse(textVon(datei)) as T;
  } catch {
    return vorgabe;
  }
}
