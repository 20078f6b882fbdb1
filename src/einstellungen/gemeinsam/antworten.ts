import type { Satz } from '../../gemeinsam/pruefen.ts';
import type { Settings } from './vorgaben.ts';

/** The settings as far as the asker may read them. */
export interface GeleseneSettings extends Omit<Partial<Settings>, 'kiosk'> {
  kiosk?: Pick<Settings['kiosk'], 'enabled'> & { gesetzt: boolean };
  /** The event whose values lie over the device's; told at the box itself. */
  _event?: { name: string; felder: string[] } | null;
}

export interface Speicherantwort {
  ok: true;
  settings: GeleseneSettings;
}

/** The rows of the settings screen. */
export interface Zeilenwerte {
  werte: Satz;
  zeilen: number;
  verdrahtet: number;
  offen: number;
}

export interface Zeilenantwort {
  ok: true;
  gespeichert: number;
  verworfen: number;
  gewirkt: number;
  /** Rows that only the box itself may change. */
  gesperrt?: string[];
  hinweis?: string;
}
