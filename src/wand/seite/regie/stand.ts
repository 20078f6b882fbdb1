import { meldung } from '../../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { nacheinander } from '../../../gemeinsam/nacheinander.ts';
import { Abgelehnt, grundVon } from '../../../seite/netz.ts';
import type { Regiestand } from '../../gemeinsam/antworten.ts';
import type { TvStand } from '../../gemeinsam/tvstand.ts';
import { fotobestand } from '../fotos.ts';

export const fotos = fotobestand();

export const regie: { stand: Regiestand | null; zeichnen: () => void } = {
  stand: null,
  zeichnen() {},
};

export function uebernehmen(neu: Partial<Regiestand>): void {
  regie.stand = { ...regie.stand, ...neu } as Regiestand;
  regie.zeichnen();
}

const inReihe = nacheinander();
/** A silent box must not hold back the next change for ever. */
const AENDERN_MS = 60_000;

/**
 * Asks the box for a change and takes over how things stand then; says why there was none. The change
 * that was wished for last is made last.
 */
export const aendern = (...wunsch: Parameters<typeof fragen>): Promise<boolean> =>
  inReihe(() => fragen(...wunsch));

async function fragen(
  adresse: string,
  methode: string,
  daten: object | undefined,
  gut: string,
): Promise<boolean> {
  try {
    const { einst, favoriten, sponsoren } = await alsBetreiber<Partial<TvStand>>(
      adresse,
      methode,
      daten,
      undefined,
      { frist: AENDERN_MS },
    );
    uebernehmen({
      ...(einst && { einst }),
      ...(favoriten && { favoriten }),
      ...(sponsoren && { sponsoren }),
    });
    if (gut) meldung(gut);
    return true;
  } catch (fehler) {
    const ohneSchluessel = fehler instanceof Abgelehnt && fehler.status === 401;
    meldung(
      ohneSchluessel ? 'Nur direkt an der Box oder mit Lizenz-Schlüssel.' : grundVon(fehler),
      'fehler',
    );
    return false;
  }
}
