import { mittagNach, partytag } from '../gemeinsam/tage.ts';
import type { LaufendeFeier } from './laufende-feier.ts';
import type { Projekt } from './projekt.ts';
import type { Projektbestand } from './projektliste.ts';

export interface Kalender {
  /** Starts what is due today and ends what is over. */
  automatik(jetzt?: Date): 'gestartet' | 'beendet' | '';
  /** Starts what is due; answers why this project, due too, is not running yet. */
  tagespruefung(id: string): string;
  /** What keeps a planned party waiting on its day: another one that comes first. */
  belegung(projekt: Projekt): string;
}

/** A party that started by itself ends at noon of the next day. */
const vorbei = ({ selbstGestartet, datum }: Projekt, jetzt: Date): boolean =>
  selbstGestartet === true && datum !== '' && jetzt.getTime() >= mittagNach(datum);

/** Starts and ends parties on their day, without anybody at the box. */
export function kalender(
  { stand, aktives, projektVon, ablegen }: Projektbestand,
  { aktivieren }: Pick<LaufendeFeier, 'aktivieren'>,
): Kalender {
  const faelligAm = (heute: string) =>
    stand().liste.find(
      ({ id, start, datum, selbstStartTag }) =>
        start === 'tag' && datum === heute && id !== stand().aktiv && selbstStartTag !== heute,
    );

  function belegung({ datum, id, selbstStartTag, start }: Projekt): string {
    const laufende = aktives();
    const hatteStart = selbstStartTag === datum;
    if (start !== 'tag' || datum < partytag() || hatteStart || id === laufende?.id) return '';
    const erste = laufende?.datum === datum ? laufende : faelligAm(datum);
    if (!erste || erste.id === id) return '';
    return `An diesem Tag ist auch „${erste.name}“. Diese Feier beginnt, sobald du „${erste.name}“ beendest.`;
  }

  function automatik(jetzt = new Date()): 'gestartet' | 'beendet' | '' {
    const heute = partytag(jetzt.getTime());
    const laufend = aktives();
    const beendet = laufend && vorbei(laufend, jetzt);
    if (beendet) {
      aktivieren(null);
      ablegen({ ...laufend, start: 'bereit' });
    }
    const faellig = faelligAm(heute);
    if (!faellig || aktives()?.datum === heute) return beendet ? 'beendet' : '';
    aktivieren(faellig.id);
    ablegen({ ...projektVon(faellig.id), selbstGestartet: true, selbstStartTag: heute });
    return 'gestartet';
  }

  return {
    automatik,
    tagespruefung(id) {
      automatik();
      return belegung(projektVon(id));
    },
    belegung,
  };
}
