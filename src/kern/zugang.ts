import { createHash, randomBytes, timingSafeEqual } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { isIP } from 'node:net';
import { hostname } from 'node:os';
import type { Request, RequestHandler } from 'express';
import type { Box } from '../box.ts';
import { istEigenesNetz } from '../gemeinsam/netz.ts';
import { Ablehnung } from './ablehnung.ts';

/** The box trusts whoever sits at its own computer; every other device shows a key. */
export interface Zugang {
  /** Whether somebody at the box itself sent it, and not a web page from elsewhere in their browser. */
  isLocal(anfrage: IncomingMessage): boolean;
  /** Whether a web page of another origin sent it; the browser tells, and the page cannot change that. */
  vonFremderSeite(anfrage: IncomingMessage): boolean;
  /** Whether the caller is the operator: at the box itself, or with a valid key. */
  istBetreiber(anfrage: Request): boolean;
  /** Guard in front of a route. */
  requireKey: RequestHandler;
  readonly license: { key: string; created: string };
}

const EIGENE_ADRESSEN = ['127.0.0.1', '::1', '::ffff:127.0.0.1'];
/** A tunnel or proxy on the box itself brings in requests from outside. */
const WEITERGEREICHT = ['x-forwarded-for', 'x-forwarded-host', 'cf-connecting-ip'];
const PIN_SPERRE_MS = 3000;

const weitergereicht = ({ headers }: IncomingMessage) =>
  WEITERGEREICHT.some((kopf) => headers[kopf]);

/** Name or number of a computer, from a `Host` header or a whole address. */
const rechnerVon = (adresse = '') =>
  /^(?:https?:\/\/)?\[?([\w.-]+|[\da-f:.]+(?=\]))/i.exec(adresse)?.[1]?.toLowerCase() ?? '';

/** Whether a request comes from the box's own network, where its Wi-Fi password may be told. */
export function oftImNetz(anfrage: Request): boolean {
  if (weitergereicht(anfrage)) return false;
  return istEigenesNetz(anfrage.socket.remoteAddress ?? '');
}

const KENNUNG_HOECHSTENS = 64;

/**
 * Tells guests apart, for limits that count for each of them. Behind a tunnel on the box itself all
 * come from one address; the tunnel then names theirs, at the end of what the sender may have written.
 */
export function besucher({ headers, socket }: IncomingMessage): string {
  const adresse = socket.remoteAddress ?? '';
  if (!EIGENE_ADRESSEN.includes(adresse)) return adresse;
  const genannt = String(headers['x-forwarded-for'] ?? '').split(',');
  const namen = [headers['cf-connecting-ip'], ...genannt.reverse()].map((n) =>
    String(n ?? '').trim(),
  );
  return namen.find(Boolean)?.slice(0, KENNUNG_HOECHSTENS) ?? adresse;
}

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
  const gelesen = daten.loadJson<Partial<Zugang['license']> | null>(datei, null);
  if (gelesen?.key) return { key: gelesen.key, created: gelesen.created ?? '' };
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
  settings,
  sobaldOffen,
  umgebung,
}: Pick<Box, 'app' | 'vorab' | 'daten' | 'settings' | 'sobaldOffen' | 'umgebung'>): Zugang {
  const license = geraeteschluessel({ daten, sobaldOffen });
  let pinSperreBis = 0;

  const oeffentlich = rechnerVon(umgebung.publicBase);

  function vonFremderSeite({ headers, method }: IncomingMessage): boolean {
    const { host, origin, 'sec-fetch-dest': ziel, 'sec-fetch-site': herkunft } = headers;
    // Who follows a link to the box sees the answer; the page with the link does not.
    if (method === 'GET' && ziel === 'document') return false;
    if (herkunft && herkunft !== 'same-origin' && herkunft !== 'none') return true;
    if (origin === undefined || rechnerVon(origin) === oeffentlich) return false;
    return origin.replace(/^https?:\/\//, '') !== host;
  }

  /**
   * Anybody can let a name of their own lead to this computer; its browser then takes their web site
   * and the box for one.
   */
  function nenntDieBox(name: string): boolean {
    const eigener = hostname().toLowerCase();
    return isIP(name) > 0 || ['localhost', eigener, `${eigener}.local`, oeffentlich].includes(name);
  }

  const isLocal = (anfrage: IncomingMessage) =>
    EIGENE_ADRESSEN.includes(anfrage.socket.remoteAddress ?? '') &&
    !weitergereicht(anfrage) &&
    nenntDieBox(rechnerVon(anfrage.headers.host)) &&
    !vonFremderSeite(anfrage);

  /** Why a request may not pass, or nothing when it may. */
  function einwand(anfrage: Request): Ablehnung | undefined {
    if (isLocal(anfrage)) return;
    if (settings.fernsteuerung.lokaleApi === false) {
      return new Ablehnung(
        403,
        'Die Schnittstelle ist im Cockpit abgeschaltet (System → Fernsteuerung).',
      );
    }
    const vorgezeigt = anfrage.headers['x-velmaris-key'] || anfrage.query.key;
    const { apiPasswort } = settings.fernsteuerung;
    if (vorgezeigt === license.key || (apiPasswort && vorgezeigt === apiPasswort)) return;
    return new Ablehnung(401, 'Ungültiger oder fehlender Lizenz-Schlüssel');
  }

  vorab.get('/api/konto', (_, antwort) => {
    antwort.set('Cache-Control', 'no-store');
    antwort.json({ angemeldet: true, lokal: true, name: '', email: '' });
  });

  app.get('/api/license', (anfrage, antwort) => {
    if (!isLocal(anfrage)) throw new Ablehnung(403, 'Nur direkt am Booth-PC abrufbar');
    antwort.json(license);
  });

  app.post('/api/kiosk/pin', (anfrage, antwort) => {
    const { pin, salz } = settings.kiosk;
    if (!pin) {
      antwort.json({ ok: true, offen: true });
      return;
    }
    if (performance.now() < pinSperreBis) {
      throw new Ablehnung(429, 'Zu viele Versuche, kurz warten', { ok: false });
    }
    if (!gleich(pinPruefsumme(salz, String(anfrage.body?.pin ?? '')), pin)) {
      pinSperreBis = performance.now() + PIN_SPERRE_MS;
      antwort.status(403).json({ ok: false });
      return;
    }
    antwort.json({ ok: true });
  });

  return {
    isLocal,
    vonFremderSeite,
    istBetreiber: (anfrage) => !einwand(anfrage),
    requireKey: (anfrage, _, weiter) => weiter(einwand(anfrage)),
    license,
  };
}
