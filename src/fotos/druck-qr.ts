import { basename, dirname } from 'node:path';
import type { Box } from '../box.ts';
import { ablage } from '../kern/ablage.ts';

const HOECHSTENS = 3000;

/** A round id as the booth makes them, else the empty text. */
const rundeSauber = (runde: unknown) =>
  typeof runde === 'string' && /^r[a-z0-9]{1,24}$/.test(runde) ? runde : '';

/**
 * The QR code on a print is drawn before its picture is stored. So it names the round, and the box
 * remembers which picture that round kept last.
 */
export function druckQr({
  app,
  aufnahme,
  auslieferung,
  daten,
  fotos,
  plan,
}: Pick<Box, 'app' | 'aufnahme' | 'auslieferung' | 'daten' | 'fotos' | 'plan'>) {
  const datei = daten.pfad('config', 'druck-qr.json');
  /** In the order of the last recording, oldest first. */
  let runden: Map<string, string> | undefined;
  function druckQrLesen() {
    runden ??= new Map(Object.entries(daten.loadJson<Record<string, string>>(datei, {}) ?? {}));
    return runden;
  }
  const { sichern } = ablage(
    { daten, plan },
    { datei, inhalt: () => Object.fromEntries(druckQrLesen()) },
  );

  function druckQrMerken(runde: unknown, name: string): Promise<void> | void {
    const id = rundeSauber(runde);
    if (!id || !name) return;
    const alle = druckQrLesen();
    alle.delete(id);
    alle.set(id, name);
    for (const aelteste of alle.keys()) {
      if (alle.size <= HOECHSTENS) break;
      alle.delete(aelteste);
    }
    return sichern();
  }
  aufnahme.anStation('druckQr', ({ runde, name }) => druckQrMerken(runde, name));

  app.get('/b/:runde', (anfrage, antwort, weiter) => {
    antwort.set('Cache-Control', 'no-store');
    const name = druckQrLesen().get(rundeSauber(anfrage.params.runde));
    if (name && fotos.datei(name) && !fotos.istVerdeckt(name)) {
      antwort.redirect(302, `/share.html?p=${encodeURIComponent(name)}`);
      return;
    }
    const wartet = auslieferung.seite('bild-kommt.html');
    if (!wartet) return weiter();
    antwort.sendFile(basename(wartet), { root: dirname(wartet), cacheControl: false });
  });
}
