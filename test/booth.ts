import assert from 'node:assert/strict';
import type { JSHandle, Page } from 'playwright-core';
import type { bildHolen } from '../src/booth/seite/bildquelle.ts';
import type { druckBild } from '../src/booth/seite/druckbild.ts';
import type { composeSingle, composeStrip } from '../src/booth/seite/komposition.ts';
import type { proceedToCapture } from '../src/booth/seite/rundgang.ts';
import type { show } from '../src/booth/seite/schirme.ts';
import type { loadConfig } from '../src/booth/seite/serverlink.ts';
import type { booth } from '../src/booth/seite/stand.ts';
import type { Modus } from '../src/einstellungen/gemeinsam/vorgaben.ts';
import { bis } from './bis.ts';
import { type Testbox, type TestboxOptionen, testbox } from './box.ts';
import { geduldig, neueSeite } from './browser.ts';

/** The booth's page as its add-ons see it: state and operations stand on `window`. */
export type Boothfenster = Window &
  typeof booth & {
    show: typeof show;
    proceedToCapture: typeof proceedToCapture;
    composeSingle: typeof composeSingle;
    composeStrip: typeof composeStrip;
    bildHolen: typeof bildHolen;
    druckBild: typeof druckBild;
    loadConfig: typeof loadConfig;
  };

export interface Druckauftrag {
  image: string;
  runde: string;
  art: string;
}

/** A real box with a booth screen in front of it. Only the printer is missing. */
export interface Boothprobe {
  box: Testbox;
  seite: Page;
  fenster: JSHandle<Boothfenster>;
  /** Errors of the page that nobody caught. */
  fehler: string[];
  /** Queries of the pictures that the page has stored, as it sent them. */
  abgelegt: string[];
  drucke: Druckauftrag[];
  /** What the printer's answer says besides its success. */
  druckantwort: object;
  tippen(id: string): Promise<void>;
  /** Where fingers touch the glass from now on: more of them, moved ones, or none. */
  finger(...punkte: { x: number; y: number }[]): Promise<void>;
  /** Waits until a screen shows. Ask before what leads to a screen that goes by itself. */
  schirm(id: string): Promise<void>;
  /** Takes a picture from the live screen on, up to the result. */
  aufnehmen(modus: Modus): Promise<void>;
  /** Changes settings as an operator does, and waits until the booth has followed. */
  einstellen(settings: object): Promise<void>;
  /** Who chooses the filter: its rows stand on the settings screen alone. */
  lookRegel(wann: 'Nach dem Foto' | 'Vor dem Foto' | 'Gar nicht', filter?: string): Promise<void>;
}

export interface BoothOptionen extends TestboxOptionen {
  frage?: string;
  breite?: number;
  hoehe?: number;
  /** Prepares the page before the booth loads. */
  vorab?(seite: Page): Promise<unknown>;
}

export async function boothprobe(optionen: BoothOptionen = {}): Promise<Boothprobe> {
  const { frage = '', breite = 960, hoehe = 600, vorab, settings, ...rest } = optionen;
  const box = await testbox({
    ...rest,
    settings: { countdown: 1, printer: 'Probe', ...settings },
  });
  const drucke: Druckauftrag[] = [];
  const druckantwort = {};
  // With a plan for its printers the box prints itself.
  if (!rest.env?.VELMARIS_DRUCK_PRUEFUNG) {
    box.vorab.post('/api/print', (anfrage, antwort) => {
      drucke.push(anfrage.body);
      antwort.json({ ok: true, printer: 'Probe', ...druckantwort });
    });
  }

  // Small pictures and few movements: the tests share their computer with others.
  const { seite, fehler } = await neueSeite({
    viewport: { width: breite, height: hoehe },
    reducedMotion: 'reduce',
    hasTouch: true,
  });
  await seite.addInitScript(() => {
    const { mediaDevices } = navigator;
    const oeffnen = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = ({ video, audio }: MediaStreamConstraints = {}) =>
      oeffnen({ audio, video: video && { width: 640, height: 360, frameRate: 10 } });
  });
  await geduldig(seite, 5000);
  await vorab?.(seite);
  const abgelegt: string[] = [];
  let gelesen = 0;
  seite.on('request', (anfrage) => {
    const { pathname, search } = new URL(anfrage.url());
    if (anfrage.method() === 'POST' && pathname === '/api/photos') abgelegt.push(search);
    if (pathname === '/api/settings') gelesen += 1;
  });
  await seite.goto(`${box.basis}/booth.html${frage}`);
  const fenster = await seite.evaluateHandle(() => window as unknown as Boothfenster);
  // The page reads its settings at the start, and again when the box greets it.
  await bis(() => gelesen > 1);
  await fenster.evaluate((f) => f.loadConfig());
  if (!frage) {
    await seite.waitForFunction(
      () => document.querySelector<HTMLVideoElement>('#cam')!.readyState > 1,
    );
  }

  const glas = await seite.context().newCDPSession(seite);
  let beruehrt = false;

  const folgen = async (adresse: string, neu: object) => {
    const vorher = await fenster.evaluateHandle((f) => f.SETTINGS);
    const { status } = await box.fragen('PUT', adresse, neu);
    assert.equal(status, 200);
    await seite.waitForFunction(([f, alt]) => f.SETTINGS !== alt, [fenster, vorher] as const);
    // Readings follow each other: when this one is through, the change is applied.
    await fenster.evaluate((f) => f.loadConfig());
  };
  const schirm = async (id: string) => {
    await seite.waitForFunction((gesucht) => document.body.dataset.schirm === gesucht, id);
  };
  return {
    box,
    seite,
    fenster,
    fehler,
    abgelegt,
    drucke,
    druckantwort,
    schirm,
    tippen: (id) => seite.tap(`#${id}`),
    async finger(...touchPoints) {
      const type = !touchPoints.length ? 'touchEnd' : beruehrt ? 'touchMove' : 'touchStart';
      beruehrt = touchPoints.length > 0;
      // A hand that rests before it leaves the glass: after a flick Chromium swallows the next tap.
      const timestamp = Date.now() / 1000 + (beruehrt ? 0 : 0.2);
      await glas.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp });
    },
    async aufnehmen(modus) {
      const countdowns = await fenster.evaluateHandle((f) => f.VelmarisCountdowns);
      await fenster.evaluate((f, modus) => {
        // Counting is tested where it matters; here nobody waits for it.
        if (f.VelmarisCountdowns) {
          f.VelmarisCountdowns = { ...f.VelmarisCountdowns, play: async () => {} };
        }
        f.mode = modus;
        f.proceedToCapture();
      }, modus);
      if (modus !== 'video') await seite.tap('#shutter');
      await schirm('reviewScreen');
      await seite.evaluate((echte) => {
        window.VelmarisCountdowns = echte;
      }, countdowns);
    },
    einstellen: (neu) => folgen('/api/settings', neu),
    lookRegel(wann, filter = 'Original') {
      const ablauf = 'aufnahme-ablauf.ablauf';
      const werte = {
        [`${ablauf}.gast-waehlt-den-look`]: wann,
        [`${ablauf}.look-ab-werk`]: filter,
      };
      return folgen('/api/einstellungen/spec', { werte });
    },
  };
}
