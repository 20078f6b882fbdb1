import type { Satz } from '../../gemeinsam/pruefen.ts';
import type { Settings } from './vorgaben.ts';

/** The running party, and the settings that it lays over those of the device. */
export interface Feierlage {
  id: string;
  name: string;
  felder: string[];
}

/** The party whose guests come now, as an event or under the box's own name. */
export interface Feierstand {
  /** Another one, another party: its name may be the same. No key. */
  id: string;
}

/** The settings as far as the asker may read them. */
export interface GeleseneSettings extends Omit<Partial<Settings>, 'kiosk'> {
  fernsteuerung?: Settings['fernsteuerung'] & { passwortGesetzt?: boolean };
  kiosk?: Pick<Settings['kiosk'], 'enabled'> & { gesetzt: boolean };
  /** The event whose values lie over the device's; told at the box itself. */
  _event?: Feierlage | null;
  /** The party that is planned next; told to the operator. */
  _naechste?: Pick<Feierlage, 'id' | 'name'> | undefined;
  _feier?: Feierstand;
}

/** All of them, as a page holds that edits them. */
export type GanzeSettings = GeleseneSettings & Omit<Settings, 'kiosk'>;

export interface Speicherantwort {
  ok: true;
  /** All of them but the PIN's. */
  settings: Omit<Settings, 'kiosk'>;
}

/** The running party, by its name after the change, has taken what an editor sent for it. */
export interface Feierantwort {
  ok: true;
  name: string;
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
