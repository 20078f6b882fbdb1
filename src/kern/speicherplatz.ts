import { statfs } from 'node:fs/promises';
import type { RequestHandler } from 'express';
import type { Box } from '../box.ts';

const MB = 1024 * 1024;

/**
 * With less than this, or a tenth of a small disk, the box takes no more pictures. The rest is for its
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

export interface Speicherplatz {
  /** Whether the disk with the photos takes no more of them. */
  voll(): Promise<boolean>;
  /** Guard in front of a route that stores pictures. */
  readonly davor: RequestHandler;
}

export function speicherplatz({ daten }: Pick<Box, 'daten'>): Speicherplatz {
  const selbst: Speicherplatz = {
    async voll() {
      const platte = await statfs(daten.pfad('photos')).catch(() => null);
      if (!platte) return false;
      const { bavail, blocks, bsize } = platte;
      return bavail < Math.min((RUECKLAGE_MB * MB) / bsize, blocks / 10);
    },
    async davor(_anfrage, _antwort, weiter) {
      if (await selbst.voll()) throw Object.assign(new Error('Kein Platz'), { code: 'ENOSPC' });
      weiter();
    },
  };
  return selbst;
}
