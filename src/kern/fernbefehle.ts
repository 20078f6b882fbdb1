/*
 * Offers two ways to steer the booth, both behind `requireKey`: one sends a known command and
 * answers with the booth's receipt, the other broadcasts a control message and answers at once.
 */
import type { Box } from '../box.ts';
import { Ablehnung } from './ablehnung.ts';
import { befehlArt, modusFern } from './hub.ts';

const AKTIONEN = ['reload', 'home', 'goto', 'trigger'];
const MODI_CONTROL = ['photo', 'strip', 'boomerang'];

/** The remote control's way to the booth screen. */
export function fernbefehle({
  app,
  hub,
  zugang,
  nutzung,
}: Pick<Box, 'app' | 'hub' | 'zugang' | 'nutzung'>) {
  app.post('/api/befehl', zugang.requireKey, async (anfrage, antwort) => {
    const art = befehlArt(anfrage.body?.art);
    if (!art) {
      antwort.status(400).json({ erfolg: false, hinweis: 'Unbekannter Befehl' });
      return;
    }
    // The pause flag is set before sending and stays, even when no booth confirms.
    if (art === 'sperren') hub.boothPausiert = true;
    if (art === 'entsperren') hub.boothPausiert = false;
    const quittung = await hub.befehlSenden(art, modusFern(anfrage.body.modus));
    // Only a start that the booth confirmed counts as use.
    if (art === 'starten' && quittung.erfolg) nutzung.genutzt();
    antwort.json(quittung);
  });

  app.get('/api/befehl/pruefen', zugang.requireKey, (_, antwort) => {
    antwort.json({ ok: true });
  });

  // An unknown action refuses the request, while an unknown mode merely becomes `null`.
  app.post('/api/control', zugang.requireKey, (anfrage, antwort) => {
    const { action, target, url, mode } = anfrage.body ?? {};
    if (!AKTIONEN.includes(action)) throw new Ablehnung(400, 'Unbekannte Aktion');
    hub.broadcast({
      type: 'control',
      action,
      target: target || 'all',
      url: url || null,
      mode: MODI_CONTROL.includes(mode) ? mode : null,
    });
    antwort.json({ ok: true });
  });
}
