import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz } from '../../gemeinsam/pruefen.ts';

function lesen(datei: string): Record<string, unknown> | undefined {
  try {
    return alsSatz(JSON.parse(readFileSync(datei, 'utf8')));
  } catch {
    return undefined;
  }
}

/** What the shell reads of the data folder's settings, and the hints that it showed once. */
export function ablage(datenordner: string) {
  const hinweise = join(datenordner, 'hinweise.json');
  let gelesen: Partial<Settings> = {};
  /** A virus scanner may hold the file for a moment: no kiosk opens to the guests because of that. */
  function einstellungen(): Partial<Settings> {
    gelesen = lesen(join(datenordner, 'config', 'settings.json')) ?? gelesen;
    return gelesen;
  }
  einstellungen();
  return {
    kioskAn: () => einstellungen().kiosk?.enabled === true,
    eingerichtet: () => einstellungen().eingerichtet === true,
    zweitmonitorAn: () => einstellungen().zweitmonitor?.aktiv === true,
    hinweisSchonGezeigt: (name: string) => Boolean(lesen(hinweise)?.[name]),
    hinweisMerken(name: string) {
      try {
        writeFileSync(hinweise, JSON.stringify({ ...lesen(hinweise), [name]: Date.now() }));
      } catch {}
    },
  };
}

export type Ablage = ReturnType<typeof ablage>;
