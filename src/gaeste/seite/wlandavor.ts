import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { nurImWlan } from '../../seite/netzadresse.ts';

export type Gaestewlan = Partial<Pick<Settings, 'wlanCode' | 'wlanTeilen'>>;

/** The Wi-Fi that guests have to join before this address opens, if the box gives them a code for it. */
export const wlanDavor = (adresse: string, { wlanCode, wlanTeilen }: Gaestewlan): string =>
  (nurImWlan(adresse) && [wlanTeilen, wlanCode].find((netz) => netz?.an && netz.ssid)?.ssid) || '';
