import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, alsText, beschriftung, ganzeZwischen } from '../gemeinsam/pruefen.ts';
import { grossesJson } from '../kern/koerper.ts';
import type { Fernbox, Fernboxen } from './gemeinsam/boxen.ts';

/** A box as pages show it, whatever it told the central service of itself. */
function ferneBox(eintrag: unknown): Fernbox {
  const { event, id, lastSeen, name, system, verbunden, version, zustand } = alsSatz(eintrag);
  return {
    id: alsText(id),
    name: beschriftung(80, 'Box ohne Namen')(name),
    version: beschriftung(20)(version),
    system: beschriftung(40)(system),
    event: beschriftung(80)(event),
    lastSeen: alsText(lastSeen),
    verbunden: Boolean(verbunden),
    zustand: { countdown: ganzeZwischen(1, 10)(alsSatz(zustand).countdown) },
  };
}

/**
 * The operator steers all of his booths from the pages of any one. They talk to this box alone; it
 * passes their requests on, and the booth that is meant fetches its job there.
 */
export function flotte({
  app,
  leitung,
  settings,
  zentralstand,
  zugang,
}: Pick<Box, 'app' | 'leitung' | 'settings' | 'zentralstand' | 'zugang'>) {
  const auftragsweg = (id: string) => `/api/boxes/${encodeURIComponent(id)}/auftrag`;

  app.get('/api/fern/boxen', zugang.requireKey, async (_, antwort: Response<Fernboxen>) => {
    const boxen = await leitung.anZentrale('/api/boxes', 'GET');
    const { enabled, puls } = settings.melden;
    antwort.json({
      selbst: zentralstand.fernBoxId(),
      pulsAn: enabled && Number(puls) > 0,
      boxen: (Array.isArray(boxen) ? boxen : [])
        .map(ferneBox)
        .filter(({ id }) => id && id !== 'self'),
    });
  });

  app.get('/api/fern/boxen/:id/auftrag', zugang.requireKey, async (anfrage, antwort) => {
    antwort.json(await leitung.anZentrale(auftragsweg(String(anfrage.params.id)), 'GET'));
  });

  app.post(
    '/api/fern/boxen/:id/auftrag',
    zugang.requireKey,
    grossesJson,
    async (anfrage, antwort) => {
      const { art, daten } = alsSatz(anfrage.body);
      const auftrag = { art: alsText(art), daten: alsSatz(daten) };
      antwort.json(
        await leitung.anZentrale(auftragsweg(String(anfrage.params.id)), 'POST', auftrag),
      );
    },
  );
}
