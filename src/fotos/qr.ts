/*
 * Serves QR codes as PNG and tells a page whether to offer the box's Wi-Fi. `qrBilder` fills the
 * gaps of a query with defaults and keeps the drawings in a map, so that equal wishes share one.
 * `teilen` remembers nothing: each request is decided anew from the settings, the queue and who
 * asks.
 */
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { klemmen } from '../gemeinsam/pruefen.ts';
import { wlanText } from '../gemeinsam/wlan.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Wlanteilen } from './gemeinsam/wlan.ts';
import { type Qrwunsch, qrbild } from './qrbild.ts';

const GROESSE = 480;
const GROESSE_HOECHSTENS = 1200;
/** The longest link of ours, with room to spare. */
const INHALT_HOECHSTENS = 600;
/** A party looks at the same few codes all evening. Some 2 MB. */
const GEMERKT_HOECHSTENS = 500;

/**
 * `qrbild` reads both colours as one run of hexadecimal bytes for its palette, so anything but six
 * digits gives way to the default.
 */
const farbe = (wert: unknown, vorgabe: string) =>
  typeof wert === 'string' && /^[0-9a-f]{6}$/i.test(wert) ? wert : vorgabe;

/** QR codes as pictures, so that no page needs a generator of its own. */
export function qrBilder({ app, adressen }: Pick<Box, 'app' | 'adressen'>) {
  // Holds promises, so that whoever asks while a code is being drawn waits for the same drawing.
  const gezeichnete = new Map<string, Promise<Buffer>>();

  function gezeichnet(wunsch: Qrwunsch): Promise<Buffer> {
    // The content comes last and the other values hold no spaces, so two different wishes never
    // share a key.
    const kennung = Object.values(wunsch).join(' ');
    const bild = gezeichnete.get(kennung) ?? qrbild(wunsch);
    // A `Map` keeps the order of insertion; taking the entry out first moves it to the end, and
    // the first key is the one unused for longest.
    gezeichnete.delete(kennung);
    gezeichnete.set(kennung, bild);
    const [aeltestes] = gezeichnete.keys();
    if (gezeichnete.size > GEMERKT_HOECHSTENS && aeltestes) gezeichnete.delete(aeltestes);
    return bild;
  }

  app.get('/api/qr', async (anfrage, antwort) => {
    const { data, size, dark, light } = anfrage.query;
    const inhalt = String(data || adressen.baseUrl());
    if (inhalt.length > INHALT_HOECHSTENS) {
      throw new Ablehnung(400, 'Das ist zu lang für einen QR-Code.');
    }
    // Missing, unreadable and 0 all give 480; a negative number is raised to 1 below.
    const breite = Number.parseInt(String(size), 10) || GROESSE;
    const bild = await gezeichnet({
      breite: klemmen(breite, 1, GROESSE_HOECHSTENS),
      dunkel: farbe(dark, '141210'),
      hell: farbe(light, 'f6f1e7'),
      inhalt,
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
  zugang,
}: Pick<Box, 'app' | 'adressen' | 'settings' | 'umgebung' | 'zentralstand' | 'zugang'>) {
  app.get('/api/teilen-wlan', (anfrage, antwort: Response<Wlanteilen>) => {
    const { melden, wlanTeilen } = settings;
    const { ssid, passwort } = wlanTeilen;
    const wartend = zentralstand.warteschlange.length;
    const online = Boolean(melden.enabled && melden.key && melden.fotos) && wartend === 0;
    // Only an explicit `false` offers the Wi-Fi while online; a missing `nurOffline` works like
    // `true`.
    const faellig = wlanTeilen.an && ssid && (wlanTeilen.nurOffline === false || !online);
    const zeigen = Boolean(faellig) && zugang.kenntWlan(anfrage);
    // Spreading `false` adds no keys, so a refused asker gets neither `ssid` nor `wlanQr`.
    antwort.set('Cache-Control', 'no-store').json({
      zeigen,
      online,
      wartend,
      lokal: `http://${adressen.lanIp()}:${umgebung.port}`,
      ...(zeigen && { ssid, wlanQr: wlanText(passwort ? 'WPA' : 'nopass', ssid, passwort) }),
    });
  });
}
