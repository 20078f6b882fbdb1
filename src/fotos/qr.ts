import type { Response } from 'express';
import { toBuffer } from 'qrcode';
import type { Box } from '../box.ts';
import { wlanText } from '../gemeinsam/wlan.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { oftImNetz } from '../kern/herkunft.ts';
import type { Wlanteilen } from './gemeinsam/wlan.ts';

const GROESSE = 480;
const GROESSE_HOECHSTENS = 1200;

const farbe = (wert: unknown, vorgabe: string) =>
  typeof wert === 'string' && /^[0-9a-f]{6}$/i.test(wert) ? `#${wert}` : vorgabe;

/** QR codes as pictures, so that no page needs a generator of its own. */
export function qrBilder({ app, adressen }: Pick<Box, 'app' | 'adressen'>) {
  app.get('/api/qr', async (anfrage, antwort) => {
    const { data, size, dark, light } = anfrage.query;
    const breite = Number.parseInt(String(size), 10) || GROESSE;
    const bild = await toBuffer(String(data || adressen.baseUrl()), {
      width: Math.min(breite, GROESSE_HOECHSTENS),
      margin: 1,
      errorCorrectionLevel: 'M',
      color: { dark: farbe(dark, '#141210'), light: farbe(light, '#f6f1e7') },
    }).catch((fehler: Error) => {
      throw new Ablehnung(400, fehler.message);
    });
    antwort.type('png').set('Cache-Control', 'no-store').send(bild);
  });
}

/** Lets guests fetch their picture without the internet: into the box's Wi-Fi, then to the box. */
export function teilen({
  app,
  adressen,
  settings,
  umgebung,
  zentralstand,
}: Pick<Box, 'app' | 'adressen' | 'settings' | 'umgebung' | 'zentralstand'>) {
  app.get('/api/teilen-wlan', (anfrage, antwort: Response<Wlanteilen>) => {
    const { melden, wlanTeilen } = settings;
    const { ssid, passwort } = wlanTeilen;
    const wartend = zentralstand.warteschlange.length;
    const online = Boolean(melden.enabled && melden.key && melden.fotos) && wartend === 0;
    const faellig = wlanTeilen.an && ssid && (wlanTeilen.nurOffline === false || !online);
    const zeigen = Boolean(faellig) && oftImNetz(anfrage);
    antwort.set('Cache-Control', 'no-store').json({
      zeigen,
      online,
      wartend,
      lokal: `http://${adressen.lanIp()}:${umgebung.port}`,
      ...(zeigen && { ssid, wlanQr: wlanText(passwort ? 'WPA' : 'nopass', ssid, passwort) }),
    });
  });
}
