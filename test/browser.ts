import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { after } from 'node:test';
import express from 'express';
import {
  type Browser,
  type BrowserContextOptions,
  chromium,
  type Locator,
  type Page,
} from 'playwright-core';
import { HOECHSTENS_MS } from './bis.ts';

/** The built pages; tests run from the repository's root. */
export const SEITEN = resolve('dist/public');

let browser: Promise<Browser> | undefined;

/** One Chromium for each test file, with a fake camera and microphone that need no permission. */
function chromiumStarten(): Promise<Browser> {
  browser ??= chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      '--autoplay-policy=no-user-gesture-required',
      '--disable-background-networking',
    ],
  });
  return browser;
}

type Fenster = Window & { gesagt?: string[] };

/** Keeps what the page says in its short messages, which are gone before a slow machine has looked. */
function mithoeren() {
  const gesagt: string[] = [];
  (window as Fenster).gesagt = gesagt;
  new MutationObserver((aenderungen) => {
    const meldungen = aenderungen
      .flatMap(({ addedNodes }) => [...addedNodes])
      .map((neu) => (neu instanceof Element ? neu : neu.parentElement))
      .map((element) => element?.closest('#toast, .k-meldung, .vl-meldung'));
    for (const eine of new Set(meldungen)) if (eine?.textContent) gesagt.push(eine.textContent);
  }).observe(document, { childList: true, subtree: true });
}

/** Waits until the page has said this in a short message. Each one counts once, with all before it. */
export async function gesagt(seite: Page, text: string): Promise<void> {
  await seite.waitForFunction((text) => {
    const { gesagt = [] } = window as Fenster;
    return gesagt.splice(0, gesagt.findIndex((einer) => einer.includes(text)) + 1).length > 0;
  }, text);
}

/** Presses a button that asks in its own label, and again before the question goes by itself; answers it. */
export const zweimalDruecken = (knopf: Locator): Promise<string | null> =>
  knopf.evaluate((knopf: HTMLElement) => {
    // As a real press does, which ends the typing before it.
    knopf.focus();
    knopf.click();
    const frage = knopf.textContent;
    knopf.click();
    return frage;
  });

/**
 * A fresh page; an error on it that nobody caught fails the test that asks `fehler`. Service
 * workers fetch half the box, and take requests past the test's `route`: only who tests one allows it.
 */
export async function neueSeite(
  optionen: BrowserContextOptions = {},
): Promise<{ seite: Page; fehler: string[] }> {
  const kontext = await (await chromiumStarten()).newContext({
    serviceWorkers: 'block',
    ...optionen,
  });
  kontext.setDefaultTimeout(HOECHSTENS_MS);
  // Beside other tests a box is slow, not gone: no page gives up on its answers.
  await kontext.addInitScript(() => {
    const { abort } = AbortController.prototype;
    AbortController.prototype.abort = function (grund) {
      if (grund?.name !== 'TimeoutError') abort.call(this, grund);
    };
  });
  const seite = await kontext.newPage();
  await kontext.addInitScript(mithoeren);
  const fehler: string[] = [];
  seite.on('pageerror', (e) => fehler.push(e.message));
  return { seite, fehler };
}

/** Like the booth's own Wi-Fi: a page over plain HTTP has no camera and no microphone. Call it before the page loads. */
export const ohneKamera = (seite: Page) =>
  seite.addInitScript(() => Object.defineProperty(navigator, 'mediaDevices', { value: undefined }));

/** A browser whose owner has forbidden all sites to keep anything. Call it before the page loads. */
export const ohneSpeicher = (seite: Page) =>
  seite.addInitScript(() => {
    const get = () => {
      throw new DOMException('', 'SecurityError');
    };
    for (const name of ['localStorage', 'sessionStorage', 'indexedDB']) {
      Object.defineProperty(window, name, { get });
    }
  });

/**
 * From here on the page's clock goes only when the test moves it: what shows for a moment stays, and
 * what would run out waits. Call it before the page loads.
 */
export async function uhrAnhalten(seite: Page): Promise<void> {
  await seite.clock.install();
  await seite.clock.pauseAt(Date.now() + 60_000);
}

/** Lets a page give up nothing before the test is through: its times from this length on last two minutes. */
export const geduldig = (seite: Page, abMs: number) =>
  seite.addInitScript((abMs) => {
    const { setTimeout } = window;
    const spaeter = (tun: () => void, ms = 0, ...was: []) =>
      setTimeout(tun, ms < abMs ? ms : Math.max(ms, 120_000), ...was);
    Object.assign(window, { setTimeout: spaeter });
  }, abMs);

/** Serves the built pages alone, without the box behind them; answers their address. */
export async function seitenServer(erweitern?: (app: express.Express) => void): Promise<string> {
  const app = express();
  erweitern?.(app);
  app.use(express.static(SEITEN, { extensions: ['html'] }));
  const server: Server = createServer(app);
  await new Promise<void>((bereit) => server.listen(0, '127.0.0.1', bereit));
  after(() => server.closeAllConnections());
  after(() => server.close());
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
}

// Where none could start, each test has said so.
after(async () => (await browser?.catch(() => undefined))?.close());
