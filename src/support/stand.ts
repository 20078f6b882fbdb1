import type { Box } from '../box.ts';
import { alsSatz } from '../gemeinsam/pruefen.ts';
import type { Absturz } from './gemeinsam/meldung.ts';
import { jsonVon } from './platte.ts';

/** What the support side remembers from one start to the next. */
export interface Supportstand {
  /** The newest record that was taken from each outside log, in milliseconds. */
  gelesen: Record<string, number>;
  /** The last crash after which the box restarted itself. */
  absturz: Absturz | null;
  /** For each error, the count that the central service last accepted. */
  gemeldet: Record<string, number>;
  sichern(): Promise<boolean>;
}

export function supportstand({ daten, sammler }: Pick<Box, 'daten' | 'sammler'>): Supportstand {
  const datei = daten.pfad('config', 'support-stand.json');
  const stand: Supportstand = {
    gelesen: {},
    absturz: null,
    gemeldet: {},
    ...alsSatz(jsonVon(datei, {})),
    // Functions fall out of JSON, so the whole of it can be written.
    sichern: () => sammler.platte.sicherSchreiben(datei, JSON.stringify(stand, null, 1)),
  };
  return stand;
}
