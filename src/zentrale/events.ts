import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Eventliste } from './gemeinsam/boxen.ts';
import { Absage } from './leitung.ts';

const GEDULD_MS = 12_000;
const OHNE_SCHLUESSEL = 'Kein Produktschlüssel hinterlegt.';

const absagegrund = ({ grund, status }: Absage) => grund || `HTTP ${status}`;

/** The events of the operator's account: what is prepared there can be started here. */
export function events({
  app,
  einstellungen,
  leitung,
  zentrale,
  zentralstand,
  zugang,
}: Pick<Box, 'app' | 'einstellungen' | 'leitung' | 'zentrale' | 'zentralstand' | 'zugang'>) {
  const ziel = () => `${zentralstand.zentraleBasis()}/api/box/events`;

  async function liste(): Promise<Eventliste> {
    const key = leitung.schluessel();
    if (!key) return { ok: false, grund: OHNE_SCHLUESSEL, events: [] };
    try {
      const { events } = alsSatz(
        await leitung.fragen(`${ziel()}?key=${encodeURIComponent(key)}`, {
          methode: 'GET',
          geduldMs: GEDULD_MS,
        }),
      );
      // Which one really runs is known only here: the line may have been down when it was switched.
      return {
        ok: true,
        events: (events as Eventliste['events']) ?? [],
        hier: einstellungen.eventName || null,
      };
    } catch (fehler) {
      const grund =
        fehler instanceof Absage
          ? absagegrund(fehler)
          : `Zentrale nicht erreichbar (${(fehler as Error).message})`;
      return { ok: false, grund, events: [] };
    }
  }

  app.get('/api/events', zugang.requireKey, async (_, antwort: Response<Eventliste>) => {
    antwort.json(await liste());
  });

  app.post('/api/events/:id/:was', zugang.requireKey, async (anfrage, antwort) => {
    const key = leitung.schluessel();
    if (!key) throw new Ablehnung(400, OHNE_SCHLUESSEL);
    const id = String(anfrage.params.id).slice(0, 60);
    const was = anfrage.params.was === 'start' ? 'start' : 'stop';
    const ergebnis = await leitung
      .fragen(ziel(), { koerper: { key, id, was }, geduldMs: GEDULD_MS })
      .catch((fehler) => {
        if (fehler instanceof Absage) {
          // To a page, 401 would mean that its own key is wrong.
          throw new Ablehnung(fehler.status === 401 ? 403 : fehler.status, absagegrund(fehler));
        }
        throw new Ablehnung(502, `Zentrale nicht erreichbar: ${fehler.message}`);
      });
    // The answer to the report brings the event's settings; when one has just gone out, as with every
    // photo of a party, that to the pulse.
    await zentrale.meldeAnZentrale('event-umschalten');
    await zentrale.pulsAnZentrale();
    antwort.json({ ok: true, ...alsSatz(ergebnis) });
  });
}
