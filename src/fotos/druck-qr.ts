import { basename, dirname } from 'node:path';
import type { Box } from '../box.ts';
import { ablage } from '../kern/ablage.ts';
import type { Absender } from '../kern/hub.ts';
import type { NeuesFoto } from './aufnahme.ts';

const HOECHSTENS = 3000;
const RUNDE_MS = 15 * 60_000;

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

  /** Where the rounds of the last minutes came from. */
  const herkunft = new Map<string, { von: string; zeit: number }>();

  /** Whoever has seen the code knows the round, and must not lead it to a picture of their own. */
  function darf(id: string, { booth, name }: Absender): boolean {
    const jetzt = performance.now();
    for (const [runde, { zeit }] of herkunft) if (jetzt - zeit > RUNDE_MS) herkunft.delete(runde);
    if (!druckQrLesen().has(id)) herkunft.set(id, { von: name, zeit: jetzt });
    return booth || herkunft.get(id)?.von === name;
  }

  function druckQrMerken({ absender, name, runde }: NeuesFoto): Promise<void> | void {
    const id = rundeSauber(runde);
    if (!id || (absender && !darf(id, absender))) return;
    const alle = druckQrLesen();
    alle.delete(id);
    alle.set(id, name);
    for (const aelteste of alle.keys()) {
      if (alle.size <= HOECHSTENS) break;
      alle.delete(aelteste);
    }
    return sichern();
  }
  aufnahme.anStation('druckQr', druckQrMerken);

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
