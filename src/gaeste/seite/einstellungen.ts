import type { Schluessel, Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { holen } from '../../seite/netz.ts';

/** These settings alone: others hold whole pictures, for which a phone would wait. */
export const einstellungen = <K extends Schluessel>(
  ...namen: K[]
): Promise<Partial<Pick<Settings, K>> | null> => holen(`/api/settings?nur=${namen}`);
