import assert from 'node:assert/strict';
import { before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { CHEESE_ARTEN, COUNTDOWN_STYLES } from '../einstellungen/gemeinsam/kennungen.ts';
import type { Optionen } from './public/countdowns.ts';

const LEER = `<!doctype html><body>
  <script type="module" src="/momente.js"></script>
  <script type="module" src="/countdowns.js"></script>
  <script type="module" src="/konfetti.js"></script>`;

let adresse: string;
before(async () => {
  adresse = await seitenServer((app) => app.get('/leer', (_anfrage, antwort) => antwort.send(LEER)));
});

/** An empty page with the libraries, whose clock moves only when the test moves it. */
async function leereSeite(optionen: Parameters<typeof neueSeite>[0] = {}) {
  const { seite, fehler } = await neueSeite({ viewport: { width: 800, height: 500 }, ...optionen });
  await seite.clock.install({ time: 0 });
  await seite.goto(`${adresse}/leer`);
  await seite.clock.pauseAt(1000);
  return { seite, fehler };
}

interface Verlauf {
  /** Numbers shown, and when everything was over. */
  gezaehlt: number[];
  cheese: number;
  ende: number;
}

/** Plays countdowns side by side and returns what each did within some seconds. */
async function spielen(seite: Page, liste: Omit<Optionen, 'onTick' | 'onCheese'>[], ms = 8000) {
  await seite.evaluate((liste) => {
    const anfang = performance.now();
    const verlaeufe = liste.map((optionen) => {
      const platz = document.createElement('div');
      platz.style.cssText = 'position:relative;width:160px;height:100px;float:left';
      document.body.append(platz);
      const verlauf = { gezaehlt: [] as number[], cheese: 0, ende: 0 };
      window.VelmarisCountdowns?.play(platz, {
        ...optionen,
        onTick: (n) => verlauf.gezaehlt.push(n),
        onCheese: () => {
          verlauf.cheese += 1;
        },
      }).then(() => {
        verlauf.ende = Math.round(performance.now() - anfang);
      });
      return verlauf;
    });
    Object.assign(window, { verlaeufe });
  }, liste);
  await seite.clock.runFor(ms);
  return seite.evaluate(() => (window as unknown as { verlaeufe: Verlauf[] }).verlaeufe);
}
