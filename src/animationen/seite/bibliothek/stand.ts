import { meldung } from '../../../cockpit/seite/meldung.ts';
import { uebertragen } from '../../../cockpit/seite/speichern.ts';
import type { GeleseneSettings } from '../../../einstellungen/gemeinsam/antworten.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { grundVon } from '../../../seite/netz.ts';

/** The settings as the booth goes by them: the device's, with those of a running party over them. */
export interface Stand extends GeleseneSettings {
  /** The text that somebody typed to see it move. */
  getippt?: string;
}

/** Sends a part of the settings to all booths; answers the device's new ones, or says why not. */
export async function sichern(teil: Partial<Record<keyof Settings, unknown>>) {
  try {
    const { settings } = await uebertragen(teil);
    return settings;
  } catch (fehler) {
    meldung(`Konnte nicht speichern: ${grundVon(fehler)}`, 'fehler');
    return undefined;
  }
}
