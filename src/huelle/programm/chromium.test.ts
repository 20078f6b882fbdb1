/*
 * Drives chromiumFenster against a real Chromium, and in the last test the built program from dist
 * as a process of its own. The window tests each serve their pages from a local server on a free
 * port. Pages tell what happens in them by requests, and the window tells it by the callbacks in
 * its rules; the tests wait until the expected entry has come in. Each window gets a fresh folder
 * as its profile, so no browser finds the files of another.
 */
import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { lstatSync, readFileSync, symlinkSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { bis } from '../../../test/bis.ts';
import { tempordner } from '../../../test/box.ts';
import { chromiumFenster } from './chromium-fenster.ts';
import { KIOSK_TASTEN } from './kiosk.ts';
import type { Fensterregeln } from './laufzeit.ts';

const browser = process.env.CHROMIUM!;

test('A guest can not leave the kiosk by keys, links or the close button; a crash is told', async () => {
  const gemeldet: string[] = [];
  // The page tells by requests what happens in it.
  const SEITE = `<script>
    const melden = (was) => fetch('/melden?' + was);
    addEventListener('keydown', (e) => melden('taste-' + e.key));
    const druecken = (key, rest) => document.dispatchEvent(
      new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...rest }));
    addEventListener('load', async () => {
      druecken('F5');
      druecken('r', { ctrlKey: true });
      druecken('c', { ctrlKey: true });
      melden('fenster-' + Boolean(window.open('/neu')));
      location.href = 'http://127.0.0.1:1/weg';
      setTimeout(() => melden('noch-da'), 300);
    });
  </script>`;
  const server = createServer(({ url = '' }, antwort) => {
    if (url.startsWith('/melden?')) gemeldet.push(url.slice(8));
    antwort.setHeader('Content-Type', 'text/html').end(url === '/leer' ? '' : SEITE);
  }).listen(0, '127.0.0.1');
  after(() => server.close());
  after(() => server.closeAllConnections());
  await bis(() => server.listening);
  const adresse = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
  const regeln: Fensterregeln = {
    adresse: `${adresse}leer`,
    darfSchliessen: () => false,
    geschlossen: () => void gemeldet.push('geschlossen'),
    seiteWeg: (grund) => void gemeldet.push(grund),
    // push returns the new length, at least 1, so the question is noted and the answer is no.
    neuesFenster: (ziel) => gemeldet.push(`gefragt ${new URL(ziel).pathname}`) < 0,
    darfHin: (ziel) => ziel.startsWith(adresse),
    darfVerwerfen: () => true,
    gesperrteTasten: KIOSK_TASTEN,
  };
  // Begins on the empty page, so SEITE can only come through laden. At that call no page is
  // attached yet; the window keeps the address and goes there once one is.
  const fenster = chromiumFenster(
    { browser, profil: tempordner() },
    { name: 'haupt', titel: '', groesse: { width: 800, height: 600 }, hintergrund: '#000' },
    regeln,
  );
  after(() => fenster.zerstoeren());
  // Before the window is there: it must not be lost.
  fenster.laden(adresse);
  // What the page says goes over several lines, so the last word may come first.
  await bis(() => gemeldet.includes('noch-da') && gemeldet.length > 3);
  // F5 and Ctrl+R are missing because the lock stops them before the page's listener, while Ctrl+C
  // passes. The refused window makes open() return null, and the refused address leaves the page
  // standing, so its timer still reports.
  assert.deepEqual(gemeldet.sort(), ['fenster-false', 'gefragt /neu', 'noch-da', 'taste-c']);
  // Otherwise the 'noch-da' of the first load would satisfy the wait after the crash.
  gemeldet.length = 0;
  fenster.laden('chrome://crash');
  await bis(() => gemeldet.includes('crashed'));
  fenster.laden(adresse);
  await bis(() => gemeldet.includes('noch-da'));
  // Closes without asking darfSchliessen and reports before it returns. The second call after the
  // test finds the window gone and reports nothing.
  fenster.zerstoeren();
  assert.equal(gemeldet.at(-1), 'geschlossen');
});

test('A page that may not open a window goes on working', async () => {
  const gemeldet: string[] = [];
  // The browser holds the opener until the new window runs, so the request after 300 ms comes only
  // if the refused window was let go.
  const SEITE = `<script>
    onload = () => {
      window.open('/neu');
      setTimeout(() => fetch('/melden?lebt'), 300);
    };
  </script>`;
  const server = createServer(({ url = '' }, antwort) => {
    gemeldet.push(url);
    antwort.setHeader('Content-Type', 'text/html').end(url === '/' ? SEITE : '');
  }).listen(0, '127.0.0.1');
  after(() => server.close());
  after(() => server.closeAllConnections());
  await bis(() => server.listening);
  const fenster = chromiumFenster(
    { browser, profil: tempordner() },
    { name: 'haupt', titel: '', groesse: { width: 800, height: 600 }, hintergrund: '#000' },
    {
      adresse: `http://127.0.0.1:${(server.address() as AddressInfo).port}/`,
      geschlossen() {},
      seiteWeg: (grund) => void gemeldet.push(grund),
      neuesFenster: () => false,
      darfHin: () => true,
      darfVerwerfen: () => true,
    },
  );
  after(() => fenster.zerstoeren());
  await bis(() => gemeldet.includes('/melden?lebt'));
});

test('The window knows where it is, also when a service worker brings the page', async () => {
  // claim() puts the open page under the worker at once and so sets off controllerchange; the
  // handler then brings /booth through the worker.
  const HELFER = `onfetch = (e) => e.respondWith(fetch(e.request));
    onactivate = (e) => e.waitUntil(clients.claim());`;
  const SEITE = `<script>
    navigator.serviceWorker.oncontrollerchange = () => (location.href = '/booth');
    navigator.serviceWorker.register('/helfer.js');
  </script>`;
  const server = createServer(({ url = '' }, antwort) => {
    const helfer = url === '/helfer.js';
    antwort.setHeader('Content-Type', helfer ? 'text/javascript' : 'text/html');
    antwort.end(helfer ? HELFER : url === '/' ? SEITE : '');
  }).listen(0, '127.0.0.1');
  after(() => server.close());
  after(() => server.closeAllConnections());
  await bis(() => server.listening);
  const adresse = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
  const orte: string[] = [];
  const fenster = chromiumFenster(
    { browser, profil: tempordner() },
    { name: 'haupt', titel: '', groesse: { width: 800, height: 600 }, hintergrund: '#000' },
    {
      adresse,
      geschlossen() {},
      seiteWeg: (grund) => assert.fail(grund),
      neuesFenster: () => false,
      // Notes each address and allows it, as the new length is above 0. The window asks here after
      // arriving, too.
      darfHin: (ziel) => orte.push(ziel) > 0,
      darfVerwerfen: () => true,
    },
  );
  after(() => fenster.zerstoeren());
  await bis(() => orte.includes(`${adresse}booth`));
});

test('A page that hangs gives way to the next one', async (t) => {
  // Only setInterval is held, and before the window sets up its pulse; the other timers run on.
  t.mock.timers.enable({ apis: ['setInterval'] });
  const gefragt: string[] = [];
  // The synchronous request gets out before the loop shuts the page off, so /gleich tells that the
  // hanging is about to begin.
  const HAENGT = `<script>
    const frage = new XMLHttpRequest();
    frage.open('GET', '/gleich', false);
    frage.send();
    for (;;);
  </script>`;
  const server = createServer(({ url = '' }, antwort) => {
    gefragt.push(url);
    const seite = url === '/haengt' ? HAENGT : '<script>fetch("/lebt")</script>';
    antwort.setHeader('Content-Type', 'text/html').end(seite);
  }).listen(0, '127.0.0.1');
  after(() => server.close());
  after(() => server.closeAllConnections());
  await bis(() => server.listening);
  const basis = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const gemeldet: string[] = [];
  const profil = tempordner();
  // The data folder came from another computer, where the browser did not end in order.
  const sperre = join(profil, 'SingletonLock');
  symlinkSync('alter-rechner-4711', sperre);
  const fenster = chromiumFenster(
    { browser, profil },
    { name: 'haupt', titel: '', groesse: { width: 800, height: 600 }, hintergrund: '#000' },
    {
      adresse: `${basis}/haengt`,
      geschlossen() {},
      seiteWeg: (grund) => void gemeldet.push(grund),
      haengt: () => void gemeldet.push('haengt'),
      antwortet: () => void gemeldet.push('antwortet'),
      neuesFenster: () => false,
      darfHin: () => true,
      darfVerwerfen: () => true,
    },
  );
  after(() => fenster.zerstoeren());
  // Looks at the link itself, whose target doesn't exist. The window removes a foreign lock before
  // it starts the browser.
  assert.equal(lstatSync(sperre, { throwIfNoEntry: false }), undefined);
  await bis(() => gefragt.includes('/gleich'));
  // Three pulses of 2000 ms fire in one go, with no room for an answer between them; the third
  // reports 'haengt'.
  t.mock.timers.tick(6000);
  // As the page counts as hanging, laden crashes it first and navigates afterwards. That crash is
  // reported as 'antwortet', not through seiteWeg.
  fenster.laden(`${basis}/gut`);
  await bis(() => gefragt.includes('/lebt'));
  assert.deepEqual(gemeldet, ['haengt', 'antwortet']);
});

test('Killed in the middle of a party, the box comes back with its window', async () => {
  const daten = tempordner();
  const port = 20_000 + Math.floor(Math.random() * 40_000);
  const umgebung = {
    ...process.env,
    PORT: String(port),
    VELMARIS_DATA_DIR: daten,
    VELMARIS_FENSTERBROWSER: browser,
    VELMARIS_ZENTRALE: 'aus',
    VELMARIS_OHNE_WAECHTER: '',
    // Any faster, and the watchdog ends a box that is only slow.
    VELMARIS_ZEITRAFFER: '2',
  };
  const starten = (...argumente: string[]) =>
    spawn(process.execPath, ['dist/huelle/fenster.js', ...argumente], {
      env: umgebung,
      stdio: 'ignore',
    });
  const basis = `http://127.0.0.1:${port}`;
  // False while no server answers, so the wait goes on through the restart.
  const schirm = async () => {
    try {
      const antwort = await fetch(`${basis}/api/leerlauf`);
      return (await antwort.json()).verbunden.booth === 1;
    } catch {
      return false;
    }
  };
  const box = starten();
  // After the kill the running box is no longer this child process, so it is ended by a call and
  // not by box.kill().
  after(() => once(starten('--beenden'), 'exit'));
  await bis(() => fetch(`${basis}/api/version`).catch(() => false));
  starten('--klick', 'Fotobox öffnen');
  await bis(schirm);
  const { status } = await fetch(`${basis}/api/settings`, {
    method: 'PUT',
    headers: { 'Content-Type': 'application/json' },
    body: '{"kiosk":{"enabled":true}}',
  });
  assert.equal(status, 200);
  // Listens before the kill so that the exit can't be missed. SIGKILL can't be caught, so the box
  // gets no chance to sign off, which is what the log line below is about.
  const ende = once(box, 'exit');
  box.kill('SIGKILL');
  await ende;
  await bis(schirm);
  const log = readFileSync(join(daten, 'config', 'waechter.log'), 'utf8');
  assert.match(log, /Programm war ohne Abmeldung weg — neu gestartet \(Anlauf 1 von 3\)/);
});
