import type { Box } from '../box.ts';
import { alsSatz, alsText } from '../gemeinsam/pruefen.ts';
import { grossesJson } from '../kern/koerper.ts';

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

  app.get('/api/fern/boxen', zugang.requireKey, async (_, antwort) => {
    const boxen = await leitung.anZentrale('/api/boxes', 'GET');
    const { enabled, puls } = settings.melden;
    antwort.json({
      selbst: zentralstand.fernBoxId(),
      pulsAn: enabled && Number(puls) > 0,
      boxen: (Array.isArray(boxen) ? boxen : []).filter((box) => box?.id && box.id !== 'self'),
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
