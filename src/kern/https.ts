/*
 * Brings up HTTPS beside the plain server, either when the switch-on route is called or, if the
 * setting is already on, once the box is open. The certificate is secured first, then the server
 * is built around the same web application and joined to the hub. Whether it listens turns out
 * only later, in callbacks, so the routes read the shared `stand` instead of waiting for a result.
 * `server` and `start` keep a second start from running beside the first.
 */
import { createHash, X509Certificate } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { createServer, type Server } from 'node:https';
import { hostname } from 'node:os';
import { setTimeout as warten } from 'node:timers/promises';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import { Ablehnung } from './ablehnung.ts';
import { KOPF_HOECHSTENS } from './anschluss.ts';
import { type Httpsstand, OHNE_NETZ } from './gemeinsam/auskunft.ts';
import { bauart } from './webanwendung.ts';
import { neuesKennwort, sicherstellen } from './zertifikat.ts';

/**
 * `an: false` with `fehler: null` means not started or still starting; a failure sets `fehler`.
 * The switch-on route relies on this difference to know when to stop waiting.
 */
interface HttpsStand {
  an: boolean;
  port: number | null;
  fehler: string | null;
}

/** What a phone needs to find this box and to trust its certificate alone. */
export interface AppVerbindung {
  name: string;
  http: string;
  https: string | null;
  /**
   * SHA-256 of the certificate as 64 uppercase hex digits; null while the server is not listening
   * or the file cannot be read.
   */
  fp: string | null;
}

export interface Https {
  appVerbindung(): AppVerbindung;
}

/**
 * A second server over TLS: a tablet's browser gives its camera only to pages of a secure origin.
 * The plain server keeps its port, so every address in use goes on working.
 */
export function https({
  web,
  app,
  umgebung,
  system,
  daten,
  settings,
  einstellungen,
  hub,
  leitungswache,
  zugang,
  adressen,
  plan,
  sobaldOffen,
}: Pick<
  Box,
  | 'web'
  | 'app'
  | 'umgebung'
  | 'system'
  | 'daten'
  | 'settings'
  | 'einstellungen'
  | 'hub'
  | 'leitungswache'
  | 'zugang'
  | 'adressen'
  | 'plan'
  | 'sobaldOffen'
>): Https {
  const cer = daten.pfad('config', 'velmaris.cer');
  let stand: HttpsStand = { an: false, port: null, fehler: null };
  /** Read at each call: a box is often up before the network is. */
  const adresse = () => (stand.an ? `https://${adressen.lanIp()}:${stand.port}` : null);
  let server: Server | undefined;
  let start: Promise<void> | undefined;

  // The password must stay the same over restarts, since the stored certificate opens with no
  // other. It is therefore drawn once and saved before its first use.
  function kennwort(): string {
    const datei = daten.pfad('config', 'zertifikat-kennwort.json');
    const gelesen = daten.loadJson<{ kennwort?: string }>(datei, {}).kennwort;
    if (gelesen) return gelesen;
    const neu = neuesKennwort();
    daten.saveJson(datei, { kennwort: neu });
    return neu;
  }

  async function serverBauen() {
    // A port that is missing, zero or not a number falls back to the default.
    const port = Number(settings.https.port) || DEFAULT_SETTINGS.https.port;
    const scheitern = (was: string, fehler: Error) => {
      stand = { an: false, port, fehler: fehler.message };
      console.log(`${was}: ${fehler.message}`);
    };
    let neu = false;
    try {
      // A box often starts before its Wi-Fi. The certificate that its tablets trust must outlast that.
      const namen = [adressen.lanIp(), 'localhost', hostname()].filter((n) => n !== OHNE_NETZ);
      const zertifikat = await sicherstellen(system, daten.pfad('config'), namen, kennwort());
      neu = zertifikat.neu;
      server = createServer(
        {
          ...bauart(web),
          pfx: readFileSync(zertifikat.pfx),
          passphrase: zertifikat.passwort,
          maxHeaderSize: KOPF_HOECHSTENS,
        },
        web,
      );
    } catch (fehler) {
      scheitern('Zertifikat fehlgeschlagen', fehler as Error);
      return;
    }
    // Both are attached before `listen`, so that no connection can arrive ahead of them.
    leitungswache.anbinden(server);
    hub.anbinden(server);
    // A busy port does not make `listen` throw; it is reported here and reaches the waiting route
    // through `stand.fehler`.
    server.on('error', (fehler) => scheitern('HTTPS nicht gestartet', fehler));
    server.listen(port, '0.0.0.0', () => {
      stand = { an: true, port, fehler: null };
      const zusatz = neu ? '   [Zertifikat neu ausgestellt]' : '';
      console.log(`  Sicher (iPad):       ${adresse()}/booth.html${zusatz}`);
    });
  }

  /** One start serves all who ask; only after a failed certificate another is worth trying. */
  async function httpsStarten() {
    // The promise is stored before anything is awaited, so a second caller finds it and waits for
    // the same start.
    start ??= serverBauen();
    await start;
    // `server` is still unset only if the certificate step failed. Forgetting the promise then
    // lets the next call try again.
    if (!server) start = undefined;
  }

  function appZertifikatAbdruck(): string | null {
    try {
      // `raw` holds the DER bytes, so the hash covers the certificate itself and not the way its
      // file is written.
      const { raw } = new X509Certificate(readFileSync(cer));
      return createHash('sha256').update(raw).digest('hex').toUpperCase();
    } catch {
      return null;
    }
  }

  function appVerbindung(): AppVerbindung {
    const { eventName } = settings;
    // The event's name is used only once it differs from the default; until then the computer's
    // name tells boxes apart better.
    const eigener = eventName && eventName !== DEFAULT_SETTINGS.eventName;
    return {
      name: eigener ? eventName : hostname(),
      http: `http://${adressen.lanIp()}:${umgebung.port}`,
      https: adresse(),
      fp: stand.an ? appZertifikatAbdruck() : null,
    };
  }

  const auskunft = () => ({
    ...stand,
    adresse: adresse(),
    eingeschaltet: settings.https.enabled,
  });

  app.get('/api/https/status', (_, antwort: Response<Httpsstand>) => void antwort.json(auskunft()));

  app.post(
    '/api/https/einschalten',
    zugang.requireKey,
    async (_, antwort: Response<Httpsstand>) => {
      if (!settings.https.enabled) {
        einstellungen.aendern(() => {
          settings.https = { ...settings.https, enabled: true };
        });
      }
      // An old error would end the loop below at once. It is cleared only while there is no
      // server, because otherwise no new start follows and the error still holds.
      if (!server) stand = { ...stand, fehler: null };
      httpsStarten();
      // Waits up to 30 × 100 ms, 3 seconds in all. If neither success nor failure has come by
      // then, the answer says `an: false` without an error, and the start goes on.
      for (let i = 0; i < 30 && !stand.an && !stand.fehler; i++) await warten(100);
      antwort.json({ ...auskunft(), eingeschaltet: true });
    },
  );

  app.get('/zertifikat.cer', (_, antwort) => {
    if (!existsSync(cer)) {
      throw new Ablehnung(404, 'Noch kein Zertifikat – HTTPS erst einschalten');
    }
    antwort
      .type('application/x-x509-ca-cert')
      .set('Content-Disposition', 'attachment; filename="Velmaris.cer"')
      .send(readFileSync(cer));
  });

  app.get('/api/app/verbindung', zugang.requireKey, (_, antwort) => {
    // The address and the fingerprint can change with the network and the certificate, so a cached
    // answer could lead an app astray.
    antwort.set('Cache-Control', 'no-store').json(appVerbindung());
  });

  sobaldOffen(() => {
    if (settings.https.enabled) httpsStarten();
  });
  plan.beimEnde(() => {
    // `close` only stops new connections and waits for busy ones; the next call ends those too.
    server?.close();
    server?.closeAllConnections();
  });

  return { appVerbindung };
}
