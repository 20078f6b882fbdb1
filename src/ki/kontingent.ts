import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsZahl } from '../gemeinsam/pruefen.ts';
import { ablage } from '../kern/ablage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Credits } from './gemeinsam/portraet.ts';

/** The place of one picture that is being made. */
export interface Platz {
  /** The picture is there, and counts. */
  verbrauchen(): void;
  /** It is over, whether or not there was a picture. */
  freigeben(): void;
}

/** How many AI pictures each party has had and may have. */
export interface Kontingent {
  credits(): Credits;
  /** The party has had all its pictures. */
  leer(): boolean;
  /**
   * Takes a place before the service is asked, so that many phones at once stay within the limit too.
   * Refuses when the pictures under way are the last ones.
   */
  belegen(): Platz;
}

export const aufgebraucht = () =>
  new Ablehnung(409, 'Das KI-Kontingent dieser Feier ist aufgebraucht.', { leer: true });

export function kontingent(
  { daten, fotos, plan }: Pick<Box, 'daten' | 'fotos' | 'plan'>,
  { proFeier, gezaehlt }: { proFeier: () => number; gezaehlt: () => void },
): Kontingent {
  const datei = daten.pfad('config', 'ki-verbrauch.json');
  let verbrauch = alsSatz(daten.loadJson<unknown>(datei, {}));
  const { sichern } = ablage({ daten, plan }, { datei, inhalt: () => verbrauch });
  const unterwegs = new Map<string, number>();
  const verbrauchVon = (feier: string) => alsZahl(eintrag(verbrauch, feier)) || 0;

  function credits(): Credits {
    const hoechstens = proFeier();
    const verbraucht = verbrauchVon(fotos.feierJetzt());
    const rest = hoechstens > 0 ? Math.max(0, hoechstens - verbraucht) : null;
    return { proFeier: hoechstens, verbraucht, rest };
  }

  return {
    credits,
    leer: () => credits().rest === 0,
    belegen() {
      // A picture counts for the party that wanted it, also when the next one has begun.
      const feier = fotos.feierJetzt();
      const andere = unterwegs.get(feier) ?? 0;
      const { rest } = credits();
      if (rest !== null && rest <= andere) throw aufgebraucht();
      unterwegs.set(feier, andere + 1);
      return {
        verbrauchen() {
          verbrauch = { ...verbrauch, [feier]: verbrauchVon(feier) + 1 };
          sichern();
          gezaehlt();
        },
        freigeben() {
          unterwegs.set(feier, (unterwegs.get(feier) ?? 1) - 1);
        },
      };
    },
  };
}
