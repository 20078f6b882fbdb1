import type { Schluessel, Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { lesen } from '../../seite/netz.ts';

/** A phone at the edge of the Wi-Fi goes on without them. */
const GEDULD_MS = 8000;

/** These settings alone: others hold whole pictures, for which a phone would wait. */
export const einstellungen = <K extends Schluessel>(
  ...namen: K[]
): Promise<Partial<Pick<Settings, K>> | null> =>
  lesen<Partial<Pick<Settings, K>>>(`/api/settings?nur=${namen}`, GEDULD_MS).catch(() => null);
