import type { Box } from '../box.ts';
import type { Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { zahl } from '../gemeinsam/pruefen.ts';
import { GAESTE } from './gemeinsam/einstellungen.ts';

const { gruss } = GAESTE;
type Gruss = Settings['gruss'];

/** The greetings box: sealed for everybody until the hour that the hosts have chosen. */
export interface Grusskiste {
  /** Its settings for the running party; the hour of another one does not count. */
  gruEinst(): Gruss;
  gruOffen(): boolean;
}

export function grusskiste({
  fotos,
  regelwerk,
  settings,
}: Pick<Box, 'fotos' | 'regelwerk' | 'settings'>): Grusskiste {
  function gruEinst(): Gruss {
    const einst = { ...gruss.vorgabe, ...settings.gruss };
    return einst.fuer === fotos.feierJetzt() ? einst : { ...einst, enthuellung: 0 };
  }

  function gruEinstellen(wert: unknown): Gruss | undefined {
    const neu = gruss.regel?.(wert, gruEinst(), { lokal: false }, undefined);
    if (!neu) return undefined;
    const { enthuellung, fuer } = wert as { [K in keyof Gruss]?: unknown };
    // Written back as it was read, an hour stays with the party that it was chosen for.
    if (enthuellung === settings.gruss.enthuellung && fuer === settings.gruss.fuer) return neu;
    if (enthuellung === null || enthuellung === 0) return { ...neu, enthuellung: 0 };
    const stunde = zahl(0, Number.POSITIVE_INFINITY, 1)(enthuellung);
    return stunde ? { ...neu, enthuellung: stunde, fuer: fotos.feierJetzt() } : neu;
  }

  regelwerk.ergaenzen({ gruss: gruEinstellen });

  return {
    gruEinst,
    gruOffen() {
      const { enthuellung } = gruEinst();
      return enthuellung > 0 && enthuellung <= Date.now();
    },
  };
}
