/*
 * Opens the main window and decides what may happen in it. With the kiosk on, it stays on the
 * box's own pages and refuses to close; otherwise closing hides it behind the tray, and foreign
 * addresses go to the operator's browser. Crashes, hangs and failed loads lead back to the start
 * page after a short wait. `huelle.hauptfenster` holds the current window, and allowed addresses
 * are passed to `fensterMerken` as they change.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { erlauben } from '../../kern/wiederanlauf.ts';
import { type Huelle, REPARATUR, seite } from './huelle.ts';
import {
  darfNachAussen,
  istBoothseite,
  istEigeneSeite,
  istHiesigeSeite,
  KIOSK_TASTEN,
} from './kiosk.ts';
import type { Fenster } from './laufzeit.ts';
import { AM_BOOTH, fensterMerken } from './neustart.ts';

const HAENGT_MS = 20_000;
const NACH_ABSTURZ_MS = 1000;
const NACH_LADEFEHLER_MS = 2000;
/** Who leaves an unsaved page once more within this time means it, unless it was a double click. */
const BEDENKZEIT_MS = 20_000;
const DOPPELKLICK_MS = 1000;

function startSeite({ ablage, argumente }: Huelle): string {
  // The kiosk and the booth argument come before the question of setup, so even a box not yet set
  // up starts at the booth then.
  if (ablage.kioskAn() || argumente.includes(AM_BOOTH)) return '/booth';
  return ablage.eingerichtet() ? '/cockpit' : '/installer';
}

/**
 * Opens the main window: the operator's, or with the kiosk the guests', who can't leave it. It gets
 * over pages that crash, hang or fail to load.
 */
export function hauptfensterOeffnen(huelle: Huelle, pfad?: string): Fenster {
  const { laufzeit, ablage, datenordner, mitgeliefert } = huelle;
  const kiosk = ablage.kioskAn();
  const symbol = join(mitgeliefert, 'installer', 'velmaris.ico');
  let haenger: NodeJS.Timeout | undefined;

  // `fenster` is assigned further down, which works because the timer fires later. The start page
  // is chosen at that moment, and a window closed meanwhile is left alone.
  function startseiteNach(ms: number) {
    setTimeout(() => {
      if (!fenster.weg) fenster.laden(seite(huelle, startSeite(huelle)));
    }, ms);
  }

  function neuLaden(art: 'anzeige' | 'haenger', grund: string) {
    // Bounds the reloads after crashes and hangs: when `erlauben` refuses, the window stays as it
    // is.
    const { erlaubt } = erlauben(datenordner, art, grund);
    console.error(`Anzeige: ${art} (${grund}) — ${erlaubt ? 'lade neu' : 'zu oft, bleibt stehen'}`);
    if (erlaubt) startseiteNach(NACH_ABSTURZ_MS);
  }

  function darfSchliessen(): boolean {
    // Must come before the kiosk check, or the program could not end in order while the kiosk is
    // on.
    if (huelle.beendenGewollt) return true;
    if (kiosk) return false;
    // Without a tray a hidden window could not be brought back from there, so it may close.
    if (!huelle.infobereich) return true;
    fenster.verbergen();
    if (!ablage.hinweisSchonGezeigt('hintergrund')) {
      huelle.infobereich.sprechblase(
        'Velmaris läuft weiter',
        'Die Box bleibt im Hintergrund erreichbar. Beenden über das Symbol hier unten.',
      );
      ablage.hinweisMerken('hintergrund');
    }
    return false;
  }

  /** In an operator's window: whether the address is shown in the program, else in his browser. */
  function hierZeigen(adresse: string): boolean {
    if (istHiesigeSeite(adresse)) return true;
    if (darfNachAussen(adresse)) laufzeit.aussenOeffnen(adresse);
    return false;
  }

  // When the last warning was given, 0 for none. The first try at 0 s warns and stays; one at 0.5
  // s counts as a double click and stays; one at 5 s leaves and discards; one at 25 s instead
  // would warn anew.
  let gewarnt = 0;
  function darfVerwerfen(): boolean {
    const seither = Date.now() - gewarnt;
    if (seither < DOPPELKLICK_MS && !huelle.beendenGewollt) return false;
    if (seither < BEDENKZEIT_MS || huelle.beendenGewollt) {
      // Forgets the warning, so the next unsaved page gets its own.
      gewarnt = 0;
      return true;
    }
    gewarnt = Date.now();
    laufzeit.melden(
      'Noch nicht gespeichert',
      'Auf dieser Seite sind Änderungen noch nicht gespeichert. Speichere sie, oder verlass die Seite gleich noch einmal: Dann werden sie verworfen.',
    );
    return false;
  }

  // The repair page beats a requested path. The flag is cleared right after, so a window opened
  // later starts normally.
  const erste = huelle.reparaturStart ? REPARATUR : (pfad ?? startSeite(huelle));
  huelle.reparaturStart = false;
  const fenster = laufzeit.fensterOeffnen(
    {
      name: 'haupt',
      titel: 'Velmaris',
      groesse: { width: 1320, height: 860 },
      mindestens: { width: 1024, height: 680 },
      hintergrund: '#12100d',
      symbol: existsSync(symbol) ? symbol : undefined,
      kiosk: kiosk && process.env.VELMARIS_KIOSK_FENSTER !== 'aus',
    },
    {
      adresse: seite(huelle, erste),
      darfSchliessen,
      geschlossen() {
        clearTimeout(haenger);
        // A newer window may already have taken the place, and that entry must survive the end of
        // the old one.
        if (huelle.hauptfenster === fenster) huelle.hauptfenster = null;
      },
      seiteWeg(grund) {
        if (grund !== 'clean-exit') neuLaden('anzeige', grund || 'unbekannt');
      },
      haengt() {
        // Repeated reports keep the running timer, so the 20 seconds count from the first one.
        // `antwortet` stops it.
        haenger ??= setTimeout(() => {
          haenger = undefined;
          neuLaden('haenger', 'Fenster antwortet seit 20 s nicht');
        }, HAENGT_MS);
      },
      antwortet() {
        clearTimeout(haenger);
        haenger = undefined;
      },
      // Doesn't ask `erlauben`: as long as loads fail, the start page is tried again two seconds
      // after each failure.
      ladefehler: () => startseiteNach(NACH_LADEFEHLER_MS),
      neuesFenster(adresse) {
        if (!kiosk) return hierZeigen(adresse);
        // "Booth starten": the one way from the operator's pages back to the guests.
        if (istBoothseite(adresse, huelle.port)) fenster.laden(adresse);
        else if (!huelle.argumente.includes(AM_BOOTH)) {
          laufzeit.melden(
            'Im Kiosk gibt es nur ein Fenster',
            'Öffne diese Seite auf einem anderen Gerät im WLAN der Box. Oder schalte in den Booth-Einstellungen unter „System & Diagnose“ das „Vollbild beim Start“ aus und starte die Box neu.',
          );
        }
        return false;
      },
      darfHin(adresse) {
        // Outside the kiosk this is more than a check: `hierZeigen` may open the address in the
        // browser and then refuse it here.
        const darf = kiosk ? istEigeneSeite(adresse, huelle.port) : hierZeigen(adresse);
        if (darf) fensterMerken(huelle, adresse);
        return darf;
      },
      darfVerwerfen,
      gesperrteTasten: kiosk ? KIOSK_TASTEN : undefined,
    },
  );
  huelle.hauptfenster = fenster;
  // The first address is loaded by the program, not by a navigation in the page, so `darfHin`
  // doesn't record it. `fensterZeigen` records its path for the same reason.
  fensterMerken(huelle, seite(huelle, erste));
  return fenster;
}

/** Brings the main window to the front, on a page when one is named. */
export function fensterZeigen(huelle: Huelle, pfad?: string): void {
  const { hauptfenster } = huelle;
  // Covers a window that was destroyed but is still entered; a new one then opens directly on the
  // wanted page.
  if (!hauptfenster || hauptfenster.weg) {
    hauptfensterOeffnen(huelle, pfad);
    return;
  }
  if (pfad) {
    hauptfenster.laden(seite(huelle, pfad));
    fensterMerken(huelle, seite(huelle, pfad));
  }
  hauptfenster.zeigen();
}
