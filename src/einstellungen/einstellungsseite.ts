/*
 * Serves the settings screen, where each row has an id and a type. Loading turns the settings into
 * row values; saving sorts what was sent into locked, secret, refused and accepted rows and passes
 * the accepted ones through the rules into the settings. What the screen remembers of its rows is
 * kept beside that in settings.spec. A save runs inside einstellungen.aendern, so it is stored as
 * a whole or taken back as a whole.
 */
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, type Satz } from '../gemeinsam/pruefen.ts';
import { grossesJson } from '../kern/koerper.ts';
import { ANNEHMEN, ausSettings, nachSettings, unverdrahtet } from './bruecke.ts';
import type { Zeilenantwort, Zeilenwerte } from './gemeinsam/antworten.ts';
import { ZIELE, zeilen } from './gemeinsam/bereiche.ts';
import {
  API_PASSWORT_ZEILE,
  GEHEIM,
  NUR_LOKAL,
  PIN_ZEILE,
  VERDECKT,
  WLAN_PASSWORT_ZEILE,
} from './gemeinsam/geheime-zeilen.ts';
import { kioskPin } from './kiosk.ts';

/** The settings screen loads all its rows at once, and saves those that somebody changed. */
export function einstellungsseite({
  app,
  einstellungen,
  regelwerk,
  settings,
  zugang,
}: Pick<Box, 'app' | 'einstellungen' | 'regelwerk' | 'settings' | 'zugang'>): void {
  const alle = zeilen();
  const typen = new Map(alle.map(({ id, typ }) => [id, typ]));

  // The order of the two spreads matters: a remembered row gives way to what its setting holds
  // now.
  function werteFuer(anfrage: Request): Satz {
    const werte = { ...settings.spec, ...ausSettings(settings, alle) };
    if (!zugang.kenntWlan(anfrage)) werte[WLAN_PASSWORT_ZEILE] = '';
    return werte;
  }

  // Answers whether the secret was accepted. Any row but the API password is taken for the PIN, so
  // another entry in GEHEIM needs a branch of its own here.
  function geheimesSetzen(zeile: string, wert: string): boolean {
    if (zeile === API_PASSWORT_ZEILE) {
      return regelwerk.stelleSetzen('fernsteuerung.apiPasswort', wert, { lokal: true });
    }
    const pin = kioskPin(wert);
    // A new block, because aendern keeps only a shallow copy to go back to; changes inside the old
    // block would survive a failed save.
    if (pin) settings.kiosk = { ...settings.kiosk, ...pin };
    return Boolean(pin);
  }

  /** Takes over the rows of one request. */
  function uebernehmen(werte: Satz, lokal: boolean) {
    const angenommen: Satz = {};
    const geheim: [zeile: string, wert: string][] = [];
    const gesperrt: string[] = [];
    let verworfen = 0;
    for (const [zeile, wert] of Object.entries(werte)) {
      const typ = typen.get(zeile);
      const sauber = typ && ANNEHMEN[typ](wert);
      // Whoever forgot the PIN can't get to the box's own screen: the key takes it away from anywhere.
      const pinWeg = zeile === PIN_ZEILE && wert === '';
      if (typ && NUR_LOKAL.includes(zeile) && !lokal && !pinWeg) {
        gesperrt.push(zeile);
      } else if (GEHEIM.includes(zeile)) {
        // Sent back covered, a secret stays what it is.
        if (typeof wert === 'string' && wert !== VERDECKT) {
          geheim.push([zeile, wert.trim().slice(0, 120)]);
        }
      } else if (sauber === undefined) verworfen++;
      else angenommen[zeile] = sauber;
    }

    // What the screen remembers of rows that were not sent stays, whatever changes beside them.
    const { spec } = settings;
    let gewirkt = 0;
    const setzen = (pfad: string, wert: unknown) => regelwerk.stelleSetzen(pfad, wert, { lokal });
    for (const [zeile, wert] of Object.entries(angenommen)) {
      // A row without a target is only remembered: it counts as saved, not as effective.
      if (!Object.hasOwn(ZIELE, zeile)) continue;
      if (nachSettings(zeile, wert, settings, setzen)) gewirkt++;
      else {
        // What the rules refuse must not be remembered either. Deleting inside the loop is
        // possible because Object.entries has already made its own list.
        delete angenommen[zeile];
        verworfen++;
      }
    }
    const gespeichert = Object.keys(angenommen).length;
    // With no spec yet and nothing accepted, none is created, so an empty save leaves the settings
    // as they were.
    if (spec || gespeichert > 0) settings.spec = { ...spec, ...angenommen };
    // Rows in GEHEIM never enter angenommen, so they stay out of spec, and gespeichert does not
    // count them.
    for (const [zeile, wert] of geheim) {
      if (geheimesSetzen(zeile, wert)) gewirkt++;
      else verworfen++;
    }
    return { gespeichert, verworfen, gewirkt, gesperrt };
  }

  app.get('/api/einstellungen/spec', (anfrage, antwort: Response<Zeilenwerte>) => {
    antwort.json({
      werte: werteFuer(anfrage),
      zeilen: alle.length,
      verdrahtet: Object.keys(ZIELE).length,
      offen: unverdrahtet(alle).length,
    });
  });

  app.put(
    '/api/einstellungen/spec',
    zugang.requireKey,
    grossesJson,
    (anfrage, antwort: Response<Zeilenantwort>) => {
      const werte = alsSatz(anfrage.body?.werte);
      const { gesperrt, ...zahlen } = einstellungen.aendern(() =>
        uebernehmen(werte, zugang.isLocal(anfrage)),
      );
      const hinweis = 'Diese Zeilen lassen sich nur am Rechner der Box ändern.';
      antwort.json({ ok: true, ...zahlen, ...(gesperrt.length > 0 && { gesperrt, hinweis }) });
    },
  );
}
