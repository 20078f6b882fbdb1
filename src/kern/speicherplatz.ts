import { statfs } from 'node:fs/promises';
import type { RequestHandler } from 'express';
import type { Box } from '../box.ts';
import { Ablehnung } from './ablehnung.ts';

/** With less than this many MB, only the booth itself still takes pictures. */
export const NUR_NOCH_BOOTH_MB = 2048;

const MB = 1024 * 1024;
const GILT_MS = 1000;

/**
 * With less than this, or a tenth of a small disk, the booth takes none either. The rest is for the box's
 * records of whose photos these are, and for pictures that wait in the booth's browser.
 */
const RUECKLAGE_MB = 512;

/** Free space of a folder's disk in MB; `null` when the system gives none. */
export async function platzFrei(ordner: string): Promise<number | null> {
  try {
    const { bavail, bsize } = await statfs(ordner);
    return Math.round((bavail * bsize) / MB);
  } catch {
    return null;
  }
}

/** Keeps the last room on the disk for the booth's own photos. */
export interface Speicherplatz {
  /** Free space of the data folder, like `platzFrei`. */
  frei(): Promise<number | null>;
  /** Whether only the booth's photos themselves still get room. */
  knapp(): Promise<boolean>;
  /** Whether the disk with the photos takes no more of them. */
  voll(): Promise<boolean>;
  /** Guard in front of a route by which phones bring files. */
  readonly fuerGaeste: RequestHandler;
}

export function speicherplatz({ daten, hub }: Pick<Box, 'daten' | 'hub'>): Speicherplatz {
  let bekannt: Promise<number | null> | undefined;
  let bis = 0;
  const selbst: Speicherplatz = {
    frei() {
      if (bekannt && performance.now() < bis) return bekannt;
      bis = performance.now() + GILT_MS;
      bekannt = platzFrei(daten.ordner);
      return bekannt;
    },
    knapp: async () => ((await selbst.frei()) ?? NUR_NOCH_BOOTH_MB) < NUR_NOCH_BOOTH_MB,
    async voll() {
      const platte = await statfs(daten.pfad('photos')).catch(() => null);
      if (!platte) return false;
      const { bavail, blocks, bsize } = platte;
      return bavail < Math.min((RUECKLAGE_MB * MB) / bsize, blocks / 10);
    },
    async fuerGaeste(anfrage, _antwort, weiter) {
      if ((await selbst.knapp()) && !hub.absender(anfrage).booth) {
        throw new Ablehnung(
          507,
          'Der Speicher der Fotobox wird knapp, sie nimmt nur noch eigene Fotos. Bitte sagt dem Team Bescheid.',
        );
      }
      if (await selbst.voll()) throw Object.assign(new Error('Kein Platz'), { code: 'ENOSPC' });
      weiter();
    },
  };
  return selbst;
}
