import type { Socket } from 'node:net';
import type { RequestHandler } from 'express';
import type { Box } from '../box.ts';
import { ablage } from './ablage.ts';

/** Lets guests' phones send again after a dead spot without anything arriving twice. */
export interface Sendungen {
  /**
   * Stands in front of a route that takes something in. A phone whose first try did get through, only
   * the answer was lost, gets that answer now. It names each thing in the header `X-Sendung`.
   */
  einmal: RequestHandler;
}

const KENNUNG = /^[\w-]{16,64}$/;
/** More than what all guests of an evening send while their phones are on their way. */
const GEMERKT_HOECHSTENS = 1000;
/** Whoever sends again for a longer answer gets a new one. */
const QUITTUNG_HOECHSTENS = 20_000;
const SICHERN_NACH_MS = 1000;
/** A first try that says nothing for so long is given up as soon as the second one is there. */
const STUMM_MS = 3000;

export function sendungen({ daten, plan }: Pick<Box, 'daten' | 'plan'>): Sendungen {
  const datei = daten.pfad('config', 'sendungen.json');
  const quittungen = new Map(Object.entries(daten.loadJson<Record<string, unknown>>(datei, {})));
  const { sichern } = ablage(
    { daten, plan },
    { datei, inhalt: () => Object.fromEntries(quittungen), nachMs: SICHERN_NACH_MS },
  );
  const laufend = new Map<string, { leitung: Socket; ende: Promise<void> }>();

  function merken(sendung: string, quittung: unknown) {
    if (JSON.stringify(quittung).length > QUITTUNG_HOECHSTENS) return;
    quittungen.set(sendung, quittung);
    const [aelteste] = quittungen.keys();
    if (quittungen.size > GEMERKT_HOECHSTENS && aelteste) quittungen.delete(aelteste);
    // The guest's thing itself is safe; should this fail, that is told in the log.
    sichern().catch(() => {});
  }

  return {
    async einmal(anfrage, antwort, weiter) {
      const kennung = anfrage.headers['x-sendung'];
      if (typeof kennung !== 'string' || !KENNUNG.test(kennung)) return weiter();
      const sendung = `${anfrage.path} ${kennung}`;
      // The first try may still be under way, and may yet fail.
      for (let erster = laufend.get(sendung); erster; erster = laufend.get(sendung)) {
        erster.leitung.setTimeout(STUMM_MS);
        await erster.ende;
      }
      if (quittungen.has(sendung)) {
        antwort.json(quittungen.get(sendung));
        return;
      }

      let fertig = () => {};
      const ende = new Promise<void>((weiter) => {
        fertig = weiter;
      });
      laufend.set(sendung, { leitung: anfrage.socket, ende });
      // Every route here ends in JSON, and so does every refusal.
      const { json } = antwort;
      antwort.json = (inhalt) => {
        if (antwort.statusCode < 300) merken(sendung, inhalt);
        laufend.delete(sendung);
        fertig();
        return json.call(antwort, inhalt);
      };
      weiter();
    },
  };
}
