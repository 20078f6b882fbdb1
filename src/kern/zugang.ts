import { createHash, randomBytes, timingSafeEqual } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Request, RequestHandler, Response } from 'express';
import type { Box } from '../box.ts';
import { wortlaut } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from './ablehnung.ts';
import type { Konto, Lizenz } from './gemeinsam/auskunft.ts';
import { type Besucher, DIE_BOX, type Herkunft, oftImNetz } from './herkunft.ts';

/** The box trusts whoever sits at its own computer; every other device shows a key. */
export interface Zugang extends Pick<Herkunft, 'isLocal' | 'kenntWlan' | 'vonFremderSeite'> {
  /** Whether the operator lets the box be reached from there at all. */
  einlass(anfrage: IncomingMessage): boolean;
  /** Whether the caller is the operator: at the box itself, or with a valid key. */
  istBetreiber(anfrage: Request): boolean;
  /** Whom limits count as one. The operator takes what he needs, from wherever he comes. */
  besucher(anfrage: Request): Besucher;
  /** Guard in front of a route. */
  requireKey: RequestHandler;
  readonly license: Lizenz;
}

const PIN_SPERRE_MS = 3000;

export function pinPruefsumme(salz: string, pin: string): string {
  return createHash('sha256')
    .update(salz + pin)
    .digest('hex');
}

/** Compares secrets without telling by its time how much of them was right. */
export function gleich(a: string, b: string): boolean {
  const [links, rechts] = [Buffer.from(a), Buffer.from(b)];
  return links.length === rechts.length && timingSafeEqual(links, rechts);
}

function geraeteschluessel({
  daten,
  sobaldOffen,
}: Pick<Box, 'daten' | 'sobaldOffen'>): Zugang['license'] {
  const datei = daten.pfad('config', 'license.json');
  const gelesen = daten.loadJson<Partial<Zugang['license']>>(datei, {});
  if (gelesen.key) return { key: gelesen.key, created: gelesen.created ?? '' };
  const neu = {
    key: `VELMARIS-${randomBytes(8).toString('hex').toUpperCase()}`,
    created: new Date().toISOString(),
  };
  // Two first starts at once must not write two keys: only one of them gets the port.
  sobaldOffen(() => daten.saveJson(datei, neu));
  return neu;
}

export function zugang({
  app,
  vorab,
  daten,
  herkunft,
  mass,
  settings,
  sobaldOffen,
  umgebung,
}: Pick<
  Box,
  'app' | 'vorab' | 'daten' | 'herkunft' | 'mass' | 'settings' | 'sobaldOffen' | 'umgebung'
>): Zugang {
  const { isLocal, kenntWlan, vonFremderSeite } = herkunft;
  const license = geraeteschluessel({ daten, sobaldOffen });

  // A hosted server has no network of its own.
  const einlass = (anfrage: IncomingMessage) =>
    !settings.netz.nurWlan || umgebung.edition === 'cloud' || oftImNetz(anfrage);
  vorab.use((anfrage, antwort, weiter) => {
    if (einlass(anfrage)) return weiter();
    const text = 'Diese Fotobox ist nur in ihrem eigenen WLAN zu erreichen.';
    antwort.status(403).type('text').send(text);
  });

  const vorgezeigt = ({ headers, query }: Request) => headers['x-velmaris-key'] || query.key;
  const istSchluessel = (wort: unknown) => typeof wort === 'string' && gleich(wort, license.key);
  function istPasswort(wort: unknown): boolean {
    const { apiPasswort } = settings.fernsteuerung;
    return typeof wort === 'string' && Boolean(apiPasswort && gleich(wort, apiPasswort));
  }

  const passwoerter = mass.raten();
  /** Refuses whoever is not the operator. */
  function pruefen(anfrage: Request): void {
    if (isLocal(anfrage)) return;
    if (settings.fernsteuerung.lokaleApi === false) {
      throw new Ablehnung(
        403,
        'Die Schnittstelle ist im Cockpit abgeschaltet (System → Fernsteuerung).',
      );
    }
    const wort = vorgezeigt(anfrage);
    if (istSchluessel(wort)) return;
    if (wort && passwoerter(anfrage, String(wort), istPasswort(wort)) === null) return;
    throw new Ablehnung(401, 'Ungültiger oder fehlender Lizenz-Schlüssel');
  }
  function istBetreiber(anfrage: Request): boolean {
    try {
      pruefen(anfrage);
      return true;
    } catch {
      return false;
    }
  }

  vorab.get('/api/konto', (_, antwort: Response<Konto>) => {
    antwort.set('Cache-Control', 'no-store');
    antwort.json({ angemeldet: true, lokal: true, name: '', email: '' });
  });

  app.get('/api/license', (anfrage, antwort: Response<Lizenz>) => {
    if (!isLocal(anfrage)) throw new Ablehnung(403, 'Nur direkt am Booth-PC abrufbar');
    antwort.json(license);
  });

  const pins = mass.raten();
  /** Until when each visitor waits after a wrong PIN: no phone may lock the booth's own screen. */
  const pinSperren = new Map<string, number>();
  app.post('/api/kiosk/pin', (anfrage, antwort) => {
    const { pin, salz } = settings.kiosk;
    if (!pin) {
      antwort.json({ ok: true, offen: true });
      return;
    }
    const { name } = herkunft.besucher(anfrage);
    const jetzt = performance.now();
    for (const [wer, bis] of pinSperren) if (bis <= jetzt) pinSperren.delete(wer);
    if (pinSperren.has(name)) {
      throw new Ablehnung(429, 'Zu viele Versuche, kurz warten', { ok: false });
    }
    const getippt = wortlaut(anfrage.body?.pin ?? '');
    if (pins(anfrage, getippt, gleich(pinPruefsumme(salz, getippt), pin)) !== null) {
      pinSperren.set(name, jetzt + PIN_SPERRE_MS);
      antwort.status(403).json({ ok: false });
      return;
    }
    antwort.json({ ok: true });
  });

  return {
    isLocal,
    kenntWlan,
    vonFremderSeite,
    einlass,
    istBetreiber,
    besucher: (anfrage) => (istBetreiber(anfrage) ? DIE_BOX : herkunft.besucher(anfrage)),
    requireKey(anfrage, _, weiter) {
      pruefen(anfrage);
      weiter();
    },
    license,
  };
}
