import type { Box } from '../box.ts';
import { mittagNach, partytag, tagVon } from '../gemeinsam/tage.ts';
import { laufzeit } from '../kern/nutzung.ts';
import type { LaufendeFeier } from './laufende-feier.ts';
import type { Projekt } from './projekt.ts';
import type { Projektbestand } from './projektliste.ts';

const RUHE_MS = 60 * 60_000;
/** No summer time, and no time zone of a traveller. */
const FALSCH_MS = 3 * RUHE_MS;
const NOCH_GEFEIERT =
  'Gerade wird noch gefeiert. Das Projekt beginnt ab 6 Uhr nach einer Stunde Ruhe, spätestens um 12 Uhr.';

export interface Kalender {
  /** Starts what is due today and ends what is over; at once, when somebody has ended the party before. */
  automatik(jetzt?: Date, sofort?: boolean): 'gestartet' | 'beendet' | '';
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
  { auftraege, fotos }: Pick<Box, 'auftraege' | 'fotos'>,
  { stand, aktives, projektVon, ablegen }: Projektbestand,
  { aktivieren }: Pick<LaufendeFeier, 'aktivieren'>,
): Kalender {
  const vorsprung = () => Date.now() - laufzeit();
  const beimStart = vorsprung();
  /**
   * A computer with an empty battery starts years away, until it finds the right time in the middle of the
   * party: whether that was today.
   */
  function begannFalsch(): boolean {
    const verstellt = Math.abs(vorsprung() - beimStart) > FALSCH_MS;
    return verstellt && partytag(Date.now() - laufzeit()) === tagVon();
  }

  const faelligAm = (heute: string) =>
    stand().liste.find(
      ({ id, start, datum, selbstStartTag }) =>
        start === 'tag' && datum === heute && id !== stand().aktiv && selbstStartTag !== heute,
    );

  /** The party that a clock ended which ran ahead: by the right one it still goes on. */
  const zuFruehBeendet = (jetzt: Date) =>
    stand().liste.find((projekt) => {
      const { datum, selbstGestartet, selbstStartTag } = projekt;
      const begonnen = selbstGestartet && selbstStartTag === datum && datum <= tagVon(jetzt);
      return begonnen && !vorbei(projekt, jetzt);
    });

  /**
   * A new day ends no party. As long as it is still the last party day, one that runs or was photographed
   * goes on, however long nobody comes to the booth; until noon, the next one waits for an hour without
   * picture or print.
   */
  function wirdGefeiert(jetzt: Date): boolean {
    const abend = partytag(jetzt.getTime());
    const nachts = abend !== tagVon(jetzt);
    if (nachts && aktives()) return true;
    // A clock that was ahead leaves photos in the future: the newest one alone says nothing.
    const eben = (zeit: number) => Math.abs(jetzt.getTime() - zeit) < RUHE_MS;
    const zaehlt = (zeit: number) => eben(zeit) || (nachts && partytag(zeit) === abend);
    return (
      jetzt.getHours() < 12 &&
      (eben(auftraege.letzterDruck) || fotos.fotoIndexLesen().some(({ time }) => zaehlt(time)))
    );
  }

  function belegung({ datum, id, selbstStartTag, start }: Projekt): string {
    const laufende = aktives();
    const hatteStart = selbstStartTag === datum;
    if (start !== 'tag' || datum < tagVon() || hatteStart || id === laufende?.id) return '';
    const erste = laufende?.datum === datum ? laufende : faelligAm(datum);
    if (!erste || erste.id === id) return '';
    return `An diesem Tag ist auch „${erste.name}“. Diese Feier beginnt, sobald du „${erste.name}“ beendest.`;
  }

  function automatik(jetzt = new Date(), sofort = false): 'gestartet' | 'beendet' | '' {
    const heute = tagVon(jetzt);
    const bisher = fotos.feierJetzt();
    const laufend = aktives();
    const beendet = laufend && vorbei(laufend, jetzt);
    if (beendet) {
      aktivieren(null);
      ablegen({ ...laufend, start: 'bereit' });
    }
    const unterbrochen = !aktives() && zuFruehBeendet(jetzt);
    if (unterbrochen) {
      aktivieren(unterbrochen.id);
      ablegen({ ...projektVon(unterbrochen.id), selbstGestartet: true });
      return 'gestartet';
    }
    const faellig = faelligAm(heute);
    // Whoever has been photographed since such a start is a guest of today.
    const falsch = begannFalsch();
    if (!faellig || aktives()?.datum === heute || (!falsch && !sofort && wirdGefeiert(jetzt))) {
      return beendet ? 'beendet' : '';
    }
    aktivieren(faellig.id);
    ablegen({ ...projektVon(faellig.id), selbstGestartet: true, selbstStartTag: heute });
    if (falsch) fotos.nachtragen({ von: bisher, nach: faellig.id });
    return 'gestartet';
  }

  return {
    automatik,
    tagespruefung(id) {
      const jetzt = new Date();
      automatik(jetzt);
      const wartet = faelligAm(tagVon(jetzt))?.id === id && wirdGefeiert(jetzt);
      return belegung(projektVon(id)) || (wartet ? NOCH_GEFEIERT : '');
    },
    belegung,
  };
}
