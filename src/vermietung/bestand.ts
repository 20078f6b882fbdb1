import type { Box } from '../box.ts';
import type { Artikel } from './gemeinsam/artikel.ts';
import type { Anfrage, Buchung } from './gemeinsam/buchung.ts';
import type { Paket } from './gemeinsam/paket.ts';

/**
 * One store of the rental business. Read, change and write it without an await in between: two
 * customers may book at the same moment.
 */
export interface Lager<T> {
  lesen(): T[];
  schreiben(alle: readonly T[]): void;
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

export function vermietbestand({ daten }: Pick<Box, 'daten'>): Vermietbestand {
  const lager = <T>(name: string): Lager<T> => {
    const datei = daten.pfad('config', name);
    return {
      lesen: () => daten.loadJson<T[]>(datei, []),
      schreiben: (alle) => daten.saveJson(datei, alle),
    };
  };
  return {
    anfragen: lager('inquiries.json'),
    buchungen: lager('bookings.json'),
    pakete: lager('packages.json'),
    artikel: lager('artikel.json'),
    gesperrt: lager('blocked.json'),
  };
}
