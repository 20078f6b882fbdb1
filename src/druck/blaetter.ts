import type { Box } from '../box.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { kopienVon } from './drucker.ts';

/** Counts the sheets that guests print, at the booth, the share station and on their phones together. */
export interface Blaetter {
  /**
   * Prints on sheets of this hour, or refuses where none is left. Those for a picture of the booth, with
   * the round that it is from, also count for the party. They count before they are printed, since a phone
   * may wish for a hundred at once, and no longer when nothing came out.
   */
  bedrucken<T>(druck: () => Promise<T>, runde?: string): Promise<T>;
  /** What a page tells of the limits after a print. */
  stand(runde: string): {
    dieseStunde: number;
    restRunde: number | null;
    restEvent: number | null;
  };
}

const STUNDE_MS = 3_600_000;
const RUNDEN_HOECHSTENS = 400;
const RUNDEN_VERGESSEN = 200;

export function blaetter({
  einstellungen,
  fehler,
  fotos,
  settings,
}: Pick<Box, 'einstellungen' | 'fehler' | 'fotos' | 'settings'>): Blaetter {
  let stunde = { seit: performance.now(), zahl: 0 };

  /** What each party has printed. One that was ended by mistake goes on counting. */
  const jeFeier = new Map<string, { zahl: number; runden: Map<string, number> }>();
  function feier() {
    const id = fotos.feierJetzt();
    const bekannt = jeFeier.get(id);
    if (bekannt) return bekannt;
    const bisher = [...jeFeier.values()].at(-1)?.zahl ?? 0;
    if (bisher > 0) {
      console.log(`Druckkontingent zurückgesetzt (vorheriges Event: ${bisher} Abzüge).`);
    }
    const neu = { zahl: 0, runden: new Map<string, number>() };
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

  function stundePruefen() {
    const { maxProStunde } = grenzen();
    if (!(maxProStunde > 0) || stunde.zahl < maxProStunde) return;
    const befund = `Druckgrenze erreicht (${maxProStunde}/Stunde)`;
    fehler.fehlerMerken(befund, befund);
    throw new Ablehnung(
      429,
      `Für diese Stunde ist die Druckgrenze erreicht (${maxProStunde} Blatt). Im Cockpit unter Drucken lässt sie sich anheben.`,
    );
  }

  function feierPruefen(runde: string) {
    const { proEvent, proRunde } = grenzen();
    const { zahl, runden } = feier();
    if (proEvent > 0 && zahl >= proEvent) {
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
    runden.set(runde, (runden.get(runde) ?? 0) + zahl);
    if (runden.size <= RUNDEN_HOECHSTENS) return;
    for (const alte of [...runden.keys()].slice(0, RUNDEN_VERGESSEN)) runden.delete(alte);
  }

  const rest = (grenze: number, verbraucht: number) =>
    grenze > 0 ? Math.max(0, grenze - verbraucht) : null;

  return {
    async bedrucken(druck, runde) {
      if (performance.now() - stunde.seit > STUNDE_MS)
        stunde = { seit: performance.now(), zahl: 0 };
      stundePruefen();
      if (runde !== undefined) feierPruefen(runde);

      const [diese, party] = [stunde, feier()];
      const zaehlen = (zahl: number) => {
        diese.zahl += zahl;
        if (runde !== undefined) party.zahl += zahl;
        if (runde) rundeZaehlen(party.runden, runde, zahl);
      };
      const blatt = kopienVon(settings.druck);
      zaehlen(blatt);
      try {
        return await druck();
      } catch (grund) {
        zaehlen(-blatt);
        throw grund;
      }
    },
    stand(runde) {
      const { proEvent, proRunde } = grenzen();
      const { zahl, runden } = feier();
      return {
        dieseStunde: stunde.zahl,
        restRunde: rest(proRunde, runden.get(runde) ?? 0),
        restEvent: rest(proEvent, zahl),
      };
    },
  };
}
