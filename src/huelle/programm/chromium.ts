/*
 * Provides the shell's runtime out of Node alone, with Chromium windows in place of a desktop
 * runtime. Whoever manages to listen on the local door is the running program; a later start
 * connects to that door, sends its arguments as JSON, prints the answer and is told not to go on.
 * The closure of `chromiumLaufzeit` holds the shared state: open windows, listeners and the menu.
 * A click sent from outside waits until `infobereich` has been called, because before that there
 * is no menu to search.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readFileSync, watchFile } from 'node:fs';
import { connect, createServer } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { setTimeout as warten } from 'node:timers/promises';
import { imChromium } from '../../gesicht/fenster.ts';
import { tuerZu } from '../../kern/anschluss.ts';
import { type ChromiumFenster, chromiumFenster } from './chromium-fenster.ts';
import type { Bildschirm, Infobereichinhalt, Laufzeit, Menuepunkt, Rechteck } from './laufzeit.ts';

const SPERRE_MS = 10_000;
const EINZIGER: Bildschirm = { id: 1, bounds: { x: 0, y: 0, width: 1280, height: 800 } };

/** The area that two rectangles share. */
function deckung(a: Rechteck, b: Rechteck): number {
  // Negative when the rectangles lie apart. With x 0, width 1280 and x 1000, width 500 it is
  // min(1280, 1500) - max(0, 1000) = 280.
  const breite = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const hoehe = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  // Both factors are clamped before they are multiplied: gaps of -10 and -20 would otherwise give
  // an area of 200.
  return Math.max(0, breite) * Math.max(0, hoehe);
}

/** How an address is handed to the system: a program, and what stands before the address. */
const OEFFNER: Partial<Record<NodeJS.Platform, readonly string[]>> = {
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
  darwin: ['open'],
};

export interface Ort {
  datenordner: string;
  browser: string;
  fassung: string;
}

/**
 * The shell's runtime on a machine that has Node and Chromium, and no desktop runtime. Instead of a
 * tray, a second start names the entry to click: `--klick "Cockpit öffnen"`. The displays stand in
 * `bildschirme.json` of the data folder.
 */
export function chromiumLaufzeit({ datenordner, browser, fassung }: Ort): Laufzeit {
  const fenster = new Set<ChromiumFenster>();
  const beimBeenden: (() => void)[] = [];
  let alleZu = () => {};
  let zweiterStart: (argumente: readonly string[]) => void = () => {};
  let bereich: Infobereichinhalt | null = null;
  let menueSteht = () => {};
  // Holds back a click that arrives while the program is still starting; `infobereich` resolves
  // it.
  const menue = new Promise<void>((fertig) => {
    menueSteht = fertig;
  });
  let autostart = false;
  let endet = false;

  /** Answers what the second start prints. */
  async function angesprochen(argumente: readonly string[]): Promise<string> {
    const stelle = argumente.indexOf('--klick');
    if (stelle < 0) {
      zweiterStart(argumente);
      return '';
    }
    await menue;
    const punkte = (bereich?.menue() ?? []).filter((p): p is Menuepunkt => p !== 'trenner');
    // The text must match exactly. With an unknown or missing name the answer is the list of
    // entries, ticked where `haken` is set.
    const punkt = punkte.find(({ text }) => text === argumente[stelle + 1]);
    if (!punkt) return punkte.map((p) => `${p.haken ? '✓' : ' '} ${p.text}`).join('\n');
    // The answer goes out before the program may end.
    setTimeout(punkt.klick, 50);
    return punkt.text;
  }

  async function alleinBelegen(): Promise<boolean> {
    const tuer = tuerZu(datenordner, 'huelle-');
    const bis = performance.now() + SPERRE_MS;
    for (;;) {
      const waechter = createServer((zweiter) => {
        zweiter
          .on('error', () => {})
          .once('data', async (worte) => {
            zweiter.end(await angesprochen(JSON.parse(String(worte))));
          });
      });
      try {
        // Listening is the lock: while another process holds the door, this fails with EADDRINUSE,
        // and the code below talks to that process instead. Other errors are passed on to the
        // caller.
        waechter.listen(tuer);
        await once(waechter, 'listening');
        // A click needs a program that is already running, so with `--klick` a free door ends the
        // start as well.
        if (!process.argv.includes('--klick')) return true;
        console.log('Die Fotobox läuft nicht. „npm run fenster“ startet sie.');
        return false;
      } catch (fehler) {
        if ((fehler as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw fehler;
      }
      try {
        const laufender = connect(tuer);
        await once(laufender, 'connect');
        laufender.write(JSON.stringify(process.argv.slice(2)));
        // Reads until the other side closes the connection, which is why the running program
        // answers with `end`. A plain second start gets an empty answer and prints nothing.
        const antwort = await text(laufender);
        if (antwort) console.log(antwort);
        return false;
      } catch {
        // That one was just ending.
        if (performance.now() > bis) return false;
        await warten(200);
      }
    }
  }

  function bildschirme() {
    // Stays in force when the file is missing or can't be parsed. The file is read at every call,
    // so changes to it count at once.
    let alle = [EINZIGER];
    try {
      alle = JSON.parse(readFileSync(join(datenordner, 'bildschirme.json'), 'utf8'));
    } catch {}
    const erster = alle[0] ?? EINZIGER;
    // The comparison is strict: with equal overlap the earlier display stays, and a window that
    // lies outside them gets the first.
    const zu = (lage: Rechteck) =>
      alle.reduce((a, b) => (deckung(b.bounds, lage) > deckung(a.bounds, lage) ? b : a), erster);
    return { alle, erster, zu };
  }

  return {
    datenordner,
    fassung,
    alleinBelegen,
    beimZweitenStart(hoerer) {
      zweiterStart = hoerer;
    },
    bereit: Promise.resolve(),
    beimBeenden: (hoerer) => void beimBeenden.push(hoerer),
    beiAllenFensternZu(hoerer) {
      alleZu = hoerer;
    },
    beimAktivieren() {},
    beenden() {
      // Set before the windows go, so that the last one to close doesn't call `alleZu` during the
      // shutdown.
      endet = true;
      for (const hoerer of beimBeenden) hoerer();
      for (const eins of fenster) eins.zerstoeren();
      process.exit(0);
    },
    abbrechen: (code) => process.exit(code),
    neuStarten(argumente) {
      // As late as possible, so that the next one finds door and data folder free.
      process.once('exit', () => {
        // An exit listener can do nothing asynchronous, but the child process is created within
        // this call. Detached and without shared streams, it outlives this process.
        spawn(process.execPath, argumente, { detached: true, stdio: 'ignore' }).unref();
      });
    },
    fensterOeffnen(wunsch, regeln) {
      const profil = join(datenordner, 'browser', wunsch.name);
      const eins = chromiumFenster({ browser, profil }, wunsch, {
        ...regeln,
        // Stands after the spread, so it replaces the caller's `geschlossen` and has to call it.
        // The window leaves the set first; otherwise the size could not reach zero for the last
        // one.
        geschlossen() {
          fenster.delete(eins);
          regeln.geschlossen();
          if (fenster.size === 0 && !endet) alleZu();
        },
      });
      fenster.add(eins);
      return eins;
    },
    alleFensterZerstoeren() {
      for (const eins of fenster) eins.zerstoeren();
    },
    verborgenOeffnen: imChromium,
    aussenOeffnen(adresse) {
      // Platforms without an entry in `OEFFNER` use `xdg-open`.
      const [befehl = '', ...davor] = OEFFNER[process.platform] ?? ['xdg-open'];
      spawn(befehl, [...davor, adresse], { stdio: 'ignore', detached: true })
        .on('error', () => console.log(`Im Browser öffnen: ${adresse}`))
        .unref();
    },
    melden(titel, worte) {
      for (const eins of fenster) eins.melden(`${titel}\n\n${worte}`);
    },
    infobereich(symbole, inhalt) {
      // Comes before the check for a symbol: without a tray a waiting click then gets an empty
      // answer instead of hanging.
      menueSteht();
      if (!symbole.some(({ datei }) => existsSync(datei))) return null;
      bereich = inhalt;
      return {
        sprechblase: (titel, worte) => console.log(`${titel}: ${worte}`),
        zerstoeren() {
          bereich = null;
        },
      };
    },
    bildschirme,
    beiBildschirmwechsel(hoerer) {
      const datei = join(datenordner, 'bildschirme.json');
      // Polls twice a second, and `persistent: false` keeps the polling from holding the process
      // alive.
      watchFile(datei, { interval: 500, persistent: false }, hoerer);
    },
    autostart: {
      an: () => autostart,
      setzen(an) {
        autostart = an;
      },
      durchAnmeldung: false,
    },
    updater: null,
  };
}
