import { renameSync, rmSync } from 'node:fs';
import { copyFile } from 'node:fs/promises';
import type { Box } from '../box.ts';
import { dateiSchreiben } from './speicher.ts';

/** A store that its feature has read, holds in memory and changes often. */
export interface Ablage {
  /**
   * Writes the current state soon. Changes until then ride on the same write, with which the answer
   * ends; who need not wait may drop it.
   */
  sichern(): Promise<void>;
}

export interface AblageOptionen {
  datei: string;
  /** The state to be written, asked for when the write begins. */
  inhalt: () => unknown;
  /** How long a change waits for others, in milliseconds. */
  nachMs?: number;
}

/**
 * Keeps such a store on the disk without holding up the event loop, where a hundred guests wait.
 * What is still unwritten when the box ends is written then.
 */
export function ablage(
  { daten, plan }: Pick<Box, 'daten' | 'plan'>,
  { datei, inhalt, nachMs = 0 }: AblageOptionen,
): Ablage {
  let geaendert = 0;
  let gesichert = 0;
  let beendet = false;
  let voriger = Promise.resolve();
  let naechster: Promise<void> | undefined;

  async function ersetzen() {
    const text = JSON.stringify(inhalt(), null, 2);
    // What lies there was read when the feature began, or set aside then.
    if (!daten.unlesbaresBeiseitelegen(datei))
      await copyFile(datei, `${datei}.bak`).catch(() => {});
    // A write that comes after the last one of all would bring back an older state.
    await dateiSchreiben(datei, text, (von, nach) =>
      beendet ? rmSync(von, { force: true }) : renameSync(von, nach),
    );
  }

  async function schreiben() {
    await new Promise<void>((weiter) => plan.nach(nachMs, weiter));
    await voriger.catch(() => {});
    naechster = undefined;
    const stand = geaendert;
    voriger = ersetzen();
    await voriger;
    gesichert = stand;
  }

  plan.beimEnde(() => {
    beendet = true;
    if (gesichert < geaendert) daten.saveJson(datei, inhalt());
  });

  return {
    sichern() {
      geaendert++;
      if (!naechster) {
        naechster = schreiben();
        naechster.catch((fehler) => console.error(`Nicht gesichert: ${datei}: ${fehler.message}`));
      }
      return naechster;
    },
  };
}
