import { rmSync } from 'node:fs';
import { copyFile, rename } from 'node:fs/promises';
import type { Box } from '../box.ts';
import { dateiSchreiben } from './speicher.ts';

/** A store that its feature has read, holds in memory and changes often. */
export interface Ablage {
  /**
   * Writes the current state soon. Changes until then ride on the same write, with which the answer
   * ends; who need not wait may drop it.
   *
   * A change that says how it is taken back holds only if it reaches the disk: when the write fails,
   * it is taken back before the caller hears of it. What was changed since then stands on it and goes
   * too, the last change first.
   */
  sichern(zurueck?: () => void): Promise<void>;
}

export interface AblageOptionen {
  datei: string;
  /** The state to be written, asked for when the write begins. */
  inhalt: () => unknown;
  /** How long a change waits for others, in milliseconds. */
  nachMs?: number;
  /** Told after every write. */
  gesichert?: () => void;
}

/**
 * Keeps such a store on the disk without holding up the event loop, where a hundred guests wait.
 * What is still unwritten when the box ends is written then.
 */
export function ablage(
  { daten, plan }: Pick<Box, 'daten' | 'plan'>,
  { datei, inhalt, nachMs = 0, gesichert }: AblageOptionen,
): Ablage {
  let geaendert = 0;
  let geschrieben = 0;
  /** Take back the changes that have not reached the disk, oldest first. */
  const offen: ((fehler: unknown) => void)[] = [];
  let beendet = false;
  let voriger = Promise.resolve();
  let naechster: Promise<void> | undefined;

  /** What is just being moved into its place. */
  let fertig: string | undefined;
  /** A write that comes after the last one of all would bring back an older state. */
  function weglegen(welche: string) {
    try {
      rmSync(welche, { force: true });
    } catch {}
  }

  async function ersetzen() {
    const text = JSON.stringify(inhalt(), null, 2);
    let beiseite = false;
    await dateiSchreiben(datei, text, async (von, nach) => {
      // Only now: what a full disk refuses costs neither the last state nor its backup.
      beiseite ||= daten.unlesbaresBeiseitelegen(datei);
      // What else lies there was read when the feature began.
      if (!beiseite) await copyFile(datei, `${datei}.bak`).catch(() => {});
      if (beendet) return weglegen(von);
      fertig = von;
      await rename(von, nach);
      fertig = undefined;
    });
  }

  async function versuchen() {
    const [stand, dabei] = [geaendert, offen.length];
    try {
      await ersetzen();
    } catch (fehler) {
      for (const zuruecknehmen of offen.splice(0).reverse()) zuruecknehmen(fehler);
      throw fehler;
    }
    offen.splice(0, dabei);
    geschrieben = stand;
    gesichert?.();
  }

  async function schreiben() {
    await new Promise<void>((weiter) => plan.nach(nachMs, weiter));
    await voriger.catch(() => {});
    naechster = undefined;
    voriger = versuchen();
    await voriger;
  }

  plan.beimEnde(() => {
    beendet = true;
    if (fertig) weglegen(fertig);
    if (geschrieben < geaendert) daten.saveJson(datei, inhalt());
  });

  return {
    sichern(zurueck) {
      geaendert++;
      if (!naechster) {
        naechster = schreiben();
        naechster.catch((fehler) => console.error(`Nicht gesichert: ${datei}: ${fehler.message}`));
      }
      if (!zurueck) return naechster;
      let grund: unknown;
      offen.push((fehler) => {
        zurueck();
        grund = fehler;
      });
      const gehalten = naechster.then(() => {
        if (grund) throw grund;
      });
      gehalten.catch(() => {});
      return gehalten;
    },
  };
}

/** A value that is replaced whole, in memory and on the disk. */
export interface Wertablage<T> extends Ablage {
  jetzt(): T;
  /** Puts another one in its place. When it cannot be written, the old one holds again. */
  setzen(neu: T): Promise<void>;
}

export function wertablage<T>(
  box: Pick<Box, 'daten' | 'plan'>,
  {
    lesen,
    alsInhalt = (wert) => wert,
    ...optionen
  }: Omit<AblageOptionen, 'inhalt'> & {
    /** Asked for when the value is first needed. */
    lesen: () => T;
    /** What stands in the store. */
    alsInhalt?: (wert: T) => unknown;
  },
): Wertablage<T> {
  let gelesen: { wert: T } | undefined;
  function halter() {
    gelesen ??= { wert: lesen() };
    return gelesen;
  }
  const jetzt = () => halter().wert;
  const { sichern } = ablage(box, { ...optionen, inhalt: () => alsInhalt(jetzt()) });
  return {
    jetzt,
    sichern,
    setzen(neu) {
      const bisher = halter();
      gelesen = { wert: neu };
      return sichern(() => {
        gelesen = bisher;
      });
    },
  };
}
