import { ZIELE } from './bereiche.ts';
import { EINSTELLUNGEN, type Schluessel } from './vorgaben.ts';

/** Stands for a secret that is set, on the settings screen alone. */
export const VERDECKT = '••••••';
export const API_PASSWORT_ZEILE = 'system-diagnose.fernsteuerung.api-passwort';
export const PIN_ZEILE = 'system-diagnose.kiosk-konto.kiosk-pin';
export const WLAN_PASSWORT_ZEILE = 'ausgabe-teilen.offline.wlan-passwort';

/** The rows of the settings screen whose field is on a list that its setting declares. */
const zeilenMit = (liste: (block: Schluessel) => readonly string[] | undefined) =>
  Object.entries(ZIELE).flatMap(([zeile, ziel]) => {
    if (typeof ziel === 'object' && 'tex' in ziel) return [];
    const [block, feld = ''] = (typeof ziel === 'string' ? ziel : ziel.pfad).split('.');
    return Object.hasOwn(EINSTELLUNGEN, block!) && liste(block as Schluessel)?.includes(feld)
      ? [zeile]
      : [];
  });

/** Rows that show only whether their secret is set. */
export const GEHEIM = zeilenMit((block) => Object.values(EINSTELLUNGEN[block].merker ?? {}));
/** What the box opens, locks, reads, writes or installs is decided at its own computer alone. */
export const NUR_LOKAL = zeilenMit((block) => EINSTELLUNGEN[block].nurHier);
