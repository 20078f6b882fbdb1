import type { Box } from '../box.ts';
import { ganzeZwischen } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';

/**
 * The operator changes the countdown from another box while guests stand here: the one of the
 * running party, which lies over the device's own.
 */
export function fernCountdown({
  einstellungen,
  fernauftraege,
  ferneinstellungen,
  projekte,
  zentrale,
}: Pick<Box, 'einstellungen' | 'fernauftraege' | 'ferneinstellungen' | 'projekte' | 'zentrale'>) {
  zentrale.zustand('countdown', () => einstellungen.wirksam().countdown);
  fernauftraege.anmelden(
    'countdown',
    ({ sekunden }) => ganzeZwischen(1, 10)(sekunden),
    (countdown) => {
      if (!countdown) throw new Ablehnung(400, 'Der Countdown geht von 1 bis 10 Sekunden');
      const feier = projekte.feierAendern({ countdown });
      if (!feier) ferneinstellungen.setzen({ countdown });
      if (einstellungen.wirksam().countdown !== countdown) {
        throw new Ablehnung(409, `Das Event „${einstellungen.eventName}“ gibt ihn selbst vor`);
      }
      return `Countdown${feier && ` der Feier „${feier}“`}: ${countdown} s`;
    },
  );
}
