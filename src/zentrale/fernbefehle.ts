/*
 * Carries commands to the screens through the hub, coming either from HTTP routes behind the key
 * check or from registered remote jobs. Some go out as a command whose receipt the route waits
 * for, others as a control broadcast without an answer. Whether the booth is locked is kept on the
 * hub and is set before the command leaves, so both entrances change the same state.
 */
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, einsVon } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { AKTIONEN, type Quittung } from '../kern/gemeinsam/nachrichten.ts';
import { befehlArt, modusFern } from '../kern/hub.ts';

const aktion = einsVon(...AKTIONEN);
const modusControl = einsVon('photo', 'strip', 'boomerang');

/** The remote control's way to the booth screen, and that of the operator's account. */
export function fernbefehle({
  app,
  fernauftraege,
  hub,
  zugang,
  nutzung,
}: Pick<Box, 'app' | 'fernauftraege' | 'hub' | 'zugang' | 'nutzung'>) {
  // An unknown mode doesn't stop the broadcast but travels as null: "gif" becomes null, "strip"
  // stays. An empty address becomes null as well.
  const steuern = (
    action: (typeof AKTIONEN)[number],
    target: string,
    mode: unknown,
    url?: string | null,
  ) =>
    hub.broadcast({
      type: 'control',
      action,
      target,
      url: url || null,
      mode: modusControl(mode) ?? null,
    });

  app.post(
    '/api/befehl',
    zugang.requireKey,
    async (anfrage, antwort: Response<Omit<Quittung, 'befehlId'>>) => {
      const art = befehlArt(anfrage.body?.art);
      if (!art) {
        antwort.status(400).json({ erfolg: false, hinweis: 'Unbekannter Befehl' });
        return;
      }
      // Set before sending, so the lock holds even when the receipt reports a failure. Other
      // commands leave it alone.
      if (art === 'sperren') hub.boothPausiert = true;
      if (art === 'entsperren') hub.boothPausiert = false;
      const quittung = await hub.befehlSenden(art, modusFern(anfrage.body.modus));
      // A start counts as use once the receipt confirms it.
      if (art === 'starten' && quittung.erfolg) nutzung.genutzt();
      antwort.json(quittung);
    },
  );

  // The key check in front does the work; whoever gets this answer has passed it.
  app.get('/api/befehl/pruefen', zugang.requireKey, (_, antwort) => {
    antwort.json({ ok: true });
  });

  app.post('/api/control', zugang.requireKey, (anfrage, antwort) => {
    const { target, url, mode } = anfrage.body ?? {};
    const action = aktion(anfrage.body?.action);
    if (!action) throw new Ablehnung(400, 'Unbekannte Aktion');
    steuern(action, target || 'all', mode, url);
    antwort.json({ ok: true });
  });

  fernauftraege.anmelden(
    'ausloesen',
    ({ modus }) => modusControl(modus),
    (modus) => {
      steuern('trigger', 'booth', modus);
      return `Auslöser an den Booth gesendet${modus ? ` (${modus})` : ''}`;
    },
  );
  fernauftraege.anmelden('neuladen', alsSatz, () => {
    steuern('reload', 'all', null);
    return 'Alle Bildschirme laden neu';
  });
  for (const art of ['sperren', 'entsperren'] as const) {
    fernauftraege.anmelden(art, alsSatz, () => {
      hub.boothPausiert = art === 'sperren';
      // Asked before the command goes out, as it decides whether the receipt promises the effect
      // for later.
      const verbunden = (hub.clientRoles().booth ?? 0) > 0;
      // Not awaited: the next job waits for this one, and a booth that is slow or absent would
      // hold up the queue. The receipt therefore tells the state of the lock, not the booth's
      // answer.
      hub.befehlSenden(art);
      const spaeter = verbunden ? '' : ' – gilt, sobald der Booth-Bildschirm verbunden ist';
      return `Box für Gäste ${hub.boothPausiert ? 'gesperrt' : 'freigegeben'}${spaeter}`;
    });
  }
}
