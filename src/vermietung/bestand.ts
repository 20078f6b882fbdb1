import { statSync } from 'node:fs';
import type { Box } from '../box.ts';
import { ablage } from '../kern/ablage.ts';
import type { Artikel } from './gemeinsam/artikel.ts';
import type { Anfrage, Buchung } from './gemeinsam/buchung.ts';
import type { Paket } from './gemeinsam/paket.ts';

/**
 * One store of the rental business. Read it, make the new list and write that without an await in
 * between: two customers may book at the same moment.
 */
export interface Lager<T> {
  /** The records are shared: copy what you change. */
  lesen(): readonly Readonly<T>[];
  schreiben(alle: readonly Readonly<T>[]): void;
  /**
   * The same for what customers send, as many at once as they are: it counts from now on, and is taken back
   * if it doesn't reach the disk, with which the answer ends.
   */
  eintragen(alle: readonly Readonly<T>[]): Promise<void>;
}

export interface Vermietbestand {
  /** Newest first. */
  readonly anfragen: Lager<Anfrage>;
  /** Newest first. */
  readonly buchungen: Lager<Buchung>;
  /** Sorted by `order`. */
  readonly pakete: Lager<Paket>;
  readonly artikel: Lager<Artikel>;
  /** Days on which nothing can be booked. */
  readonly gesperrt: Lager<string>;
}

function stempelVon(datei: string): string {
  const { ino, mtimeMs, size } = statSync(datei, { throwIfNoEntry: false }) ?? {};
  return `${mtimeMs}/${size}/${ino}`;
}

export function vermietbestand({
  daten,
  hub,
  plan,
}: Pick<Box, 'daten' | 'hub' | 'plan'>): Vermietbestand {
  /** The operator's open board hears that something is new, and asks for it with its key. */
  const melden = () => void hub.anRolle('auftraege', { type: 'auftraege' });

  const lager = <T>(name: string): Lager<T> => {
    const datei = daten.pfad('config', name);
    // Customers ask for prices all the time, and a year of bookings takes long to parse.
    let bekannt: { stempel: string; alle: readonly Readonly<T>[] } | undefined;
    /** So many changes are on their way to the disk, which knows less until then. */
    let unterwegs = 0;
    const { sichern } = ablage({ daten, plan }, { datei, inhalt: () => selbst.lesen() });
    async function ablegen(zurueck?: () => void) {
      unterwegs++;
      try {
        await sichern(zurueck);
      } finally {
        unterwegs--;
        if (bekannt) bekannt = { ...bekannt, stempel: stempelVon(datei) };
      }
    }
    const selbst: Lager<T> = {
      lesen() {
        if (bekannt && unterwegs > 0) return bekannt.alle;
        const stempel = stempelVon(datei);
        if (bekannt?.stempel === stempel) return bekannt.alle;
        const leer: T[] = [];
        const alle = daten.loadJson(datei, leer);
        // A store that cannot be read just now is asked again next time.
        bekannt = alle === leer ? undefined : { stempel, alle };
        return alle;
      },
      schreiben(alle) {
        daten.saveJson(datei, alle);
        bekannt = { stempel: stempelVon(datei), alle };
        // One that is on its way began with an older list, and takes its place in a moment.
        if (unterwegs > 0) ablegen().catch(() => {});
        melden();
      },
      eintragen(alle) {
        bekannt = { stempel: '', alle };
        const gesichert = ablegen(() => {
          // What the disk still has holds then.
          bekannt = undefined;
        });
        melden();
        return gesichert;
      },
    };
    return selbst;
  };
  return {
    anfragen: lager('inquiries.json'),
    buchungen: lager('bookings.json'),
    pakete: lager('packages.json'),
    artikel: lager('artikel.json'),
    gesperrt: lager('blocked.json'),
  };
}
