import type { Box } from '../box.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Absender } from '../kern/hub.ts';
import { kopienVon } from './drucker.ts';

interface Druckwunsch {
  wer: Absender;
  runde?: string;
  /** Sheets that come out; as many as the settings say, if not given. */
  blatt?: number | undefined;
}

/** Counts the paper, whoever prints on it. */
export interface Blaetter {
  /**
   * Prints on sheets of this hour, or refuses where none is left. Those for a guest's picture, with the
   * round that it is from, also count for the party. They count before they are printed, since a phone
   * may wish for a hundred at once, and no longer when nothing came out. Phones share what is left,
   * each no more than a part of it; the booth is refused only for what it printed itself, and for what
   * the party's guests printed at the station beside it.
   */
  bedrucken<T>(druck: () => Promise<T>, fuer: Druckwunsch): Promise<T>;
  /** What a page tells of the limits after a print. */
  stand(
    wer: Absender,
    runde: string,
  ): { dieseStunde: number; restRunde: number | null; restEvent: number | null };
}

/** Prints that the operator lets the box make by itself. */
export const VON_SELBST: Absender = {
  name: 'von selbst',
  koepfe: Number.POSITIVE_INFINITY,
  gruppe: '',
  booth: false,
  station: false,
};

/**
 * What the operator's other programs print, and the posts that he lets in, which have a limit of their
 * own: nobody refuses it, and the hour has less left.
 */
export const OHNE_GRENZE: Absender = { ...VON_SELBST, name: 'ohne Grenze' };

const STUNDE_MS = 3_600_000;
/** Of an hour's sheets, for one phone. */
const TEIL_JE_HANDY = 1 / 4;
/**
 * For all who come from one address elsewhere: they are many, or one who is not even at the party. And
 * for the station, until it shows the operator's key: it may be a phone that only says so.
 */
const TEIL_FUER_VIELE = 1 / 2;
function teilFuer({ koepfe, station }: Absender): number {
  if (koepfe === Number.POSITIVE_INFINITY) return 1;
  return koepfe === 1 && !station ? TEIL_JE_HANDY : TEIL_FUER_VIELE;
}
/**
 * From here on an hour's sheets are for those who have none yet: a few phones, or the stickers of a mosaic,
 * would print them all.
 */
const FUER_ALLE = 3 / 4;
const RUNDEN_HOECHSTENS = 400;
const RUNDEN_VERGESSEN = 200;

/** Sheets by who printed them, and all together; `mitStation` counts those of the station as the booth's. */
function stapel(mitStation = false) {
  const je = new Map<string, number>();
  let alle = 0;
  const konto = ({ booth, station, name }: Absender) =>
    booth || (station && mitStation) ? 'booth' : name;
  const eigene = (wer: Absender) => je.get(konto(wer)) ?? 0;
  return {
    seit: performance.now(),
    alle: () => alle,
    eigene,
    /** What counts against a limit. */
    verbraucht: (wer: Absender) => (wer.booth ? eigene(wer) : alle),
    legen(wer: Absender, zahl: number) {
      alle += zahl;
      je.set(konto(wer), eigene(wer) + zahl);
    },
  };
}

export function blaetter({
  einstellungen,
  fehler,
  fotos,
  settings,
}: Pick<Box, 'einstellungen' | 'fehler' | 'fotos' | 'settings'>): Blaetter {
  let stunde = stapel();
  const gemeldet = new Set<string>();

  /** What each party has printed. One that was ended by mistake goes on counting. */
  const jeFeier = new Map<
    string,
    { blaetter: ReturnType<typeof stapel>; runden: Map<string, number> }
  >();
  function feier() {
    const id = fotos.feierJetzt();
    const bekannt = jeFeier.get(id);
    if (bekannt) return bekannt;
    const bisher = [...jeFeier.values()].at(-1)?.blaetter.alle() ?? 0;
    if (bisher > 0) {
      console.log(`Druckkontingent zurückgesetzt (vorheriges Event: ${bisher} Abzüge).`);
    }
    const neu = { blaetter: stapel(true), runden: new Map<string, number>() };
    jeFeier.set(id, neu);
    return neu;
  }

  /** What holds now. A party's own limits are no business of the device's switch. */
  function grenzen() {
    const { limitAktiv, maxProStunde } = settings.druck;
    const derFeier = einstellungen.eventEinstellungen?.druckGrenzen;
    const { proEvent, proRunde } = derFeier ?? settings.druckGrenzen;
    return {
      maxProStunde: limitAktiv ? maxProStunde : 0,
      ...(limitAktiv || derFeier ? { proEvent, proRunde } : { proEvent: 0, proRunde: 0 }),
    };
  }

  /** Once an hour: a phone may ask a thousand times. */
  function melden(text: string) {
    if (gemeldet.has(text)) return;
    gemeldet.add(text);
    fehler.fehlerMerken(text);
  }

  function stundePruefen(wer: Absender) {
    const { maxProStunde } = grenzen();
    if (!(maxProStunde > 0)) return;
    if (stunde.verbraucht(wer) >= maxProStunde) {
      melden(`Druckgrenze erreicht (${maxProStunde}/Stunde)`);
      throw new Ablehnung(
        429,
        `Für diese Stunde ist die Druckgrenze erreicht (${maxProStunde} Blatt). Im Cockpit unter Drucken lässt sie sich anheben.`,
      );
    }
    const seine = stunde.eigene(wer);
    // At the station stands another guest each time.
    const knapp = !wer.station && stunde.alle() >= maxProStunde * FUER_ALLE;
    const genug = seine >= Math.ceil(maxProStunde * teilFuer(wer));
    if (wer.booth || (!genug && !(knapp && seine > 0))) return;
    if (wer.station) {
      melden(
        'Die Teilen-Station hat die Hälfte der Drucke dieser Stunde gemacht. Mit der Gerätekennung geöffnet (/station.html?key=…) druckt sie weiter.',
      );
      throw new Ablehnung(429, 'Hier wurde gerade viel gedruckt. Bitte später noch einmal.');
    }
    throw new Ablehnung(
      429,
      genug
        ? 'Von diesem Handy kamen in dieser Stunde schon viele Drucke. Bitte später noch einmal.'
        : 'Für diese Stunde ist nur noch wenig Papier da, ein Blatt für jeden. Bitte später noch einmal.',
    );
  }

  function feierPruefen(wer: Absender, runde: string) {
    const { proEvent, proRunde } = grenzen();
    const { blaetter, runden } = feier();
    if (proEvent > 0 && blaetter.verbraucht(wer) >= proEvent) {
      throw new Ablehnung(
        429,
        `Für dieses Event ist das Druckkontingent aufgebraucht (${proEvent} Abzüge).`,
        { grenze: 'event', restEvent: 0 },
      );
    }
    if (runde && proRunde > 0 && (runden.get(runde) ?? 0) >= proRunde) {
      const abzuege = proRunde === 1 ? 'ist 1 Abzug' : `sind ${proRunde} Abzüge`;
      throw new Ablehnung(429, `Für dieses Bild ${abzuege} vorgesehen.`, {
        grenze: 'runde',
        restRunde: 0,
      });
    }
  }

  function rundeZaehlen(runden: Map<string, number>, runde: string, zahl: number) {
    if (!runde) return;
    runden.set(runde, (runden.get(runde) ?? 0) + zahl);
    if (runden.size <= RUNDEN_HOECHSTENS) return;
    for (const alte of [...runden.keys()].slice(0, RUNDEN_VERGESSEN)) runden.delete(alte);
  }

  const rest = (grenze: number, verbraucht: number) =>
    grenze > 0 ? Math.max(0, grenze - verbraucht) : null;

  /** Answers how the sheets are given back. */
  function nehmen({ wer, runde, blatt = kopienVon(settings.druck) }: Druckwunsch) {
    if (performance.now() - stunde.seit > STUNDE_MS) {
      stunde = stapel();
      gemeldet.clear();
    }
    if (wer !== OHNE_GRENZE) stundePruefen(wer);
    if (runde !== undefined) feierPruefen(wer, runde);

    const { blaetter, runden } = feier();
    const betroffene = runde === undefined ? [stunde] : [stunde, blaetter];
    const zaehlen = (zahl: number) => {
      for (const einer of betroffene) einer.legen(wer, zahl);
      rundeZaehlen(runden, runde ?? '', zahl);
    };
    zaehlen(blatt);
    return () => zaehlen(-blatt);
  }

  return {
    async bedrucken(druck, fuer) {
      const zurueck = nehmen(fuer);
      try {
        return await druck();
      } catch (grund) {
        zurueck();
        throw grund;
      }
    },
    stand(wer, runde) {
      const { proEvent, proRunde } = grenzen();
      const { blaetter, runden } = feier();
      return {
        dieseStunde: stunde.alle(),
        restRunde: rest(proRunde, runden.get(runde) ?? 0),
        restEvent: rest(proEvent, blaetter.verbraucht(wer)),
      };
    },
  };
}
