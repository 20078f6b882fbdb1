import type { Schluessel, Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { lesen } from '../../seite/netz.ts';

/** A phone at the edge of the Wi-Fi goes on without them. */
const GEDULD_MS = 8000;

/** These settings alone: others hold whole pictures, for which a phone would wait. */
export const einstellungen = <K extends Schluessel>(...namen: K[]) => gelesen('', namen);

/** The same as the business has them: the party that runs today does not change its pages. */
export const betriebseinstellungen = <K extends Schluessel>(...namen: K[]) =>
  gelesen('geraet=1&', namen);

const gelesen = <K extends Schluessel>(
  frage: string,
  namen: K[],
): Promise<Partial<Pick<Settings, K>> | null> =>
  lesen<Partial<Pick<Settings, K>>>(`/api/settings?${frage}nur=${namen}`, GEDULD_MS).catch(
    () => null,
  );
