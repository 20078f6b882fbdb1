import { spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { Agent, get, request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { WURZEL } from '../werkzeug/einrichten.mjs';

export const mitte = (zahlen) => zahlen.toSorted((a, b) => a - b)[Math.floor(zahlen.length / 2)];

/** Files and folders that go when the measurements end. */
const aufraeumen = [];
process.on('exit', () => {
  // A server that is just ending may still write into it.
  for (const pfad of aufraeumen) rmSync(pfad, { recursive: true, force: true, maxRetries: 10 });
});

export function tempordner() {
  const ordner = mkdtempSync(join(tmpdir(), 'fotobox-bench-'));
  aufraeumen.push(ordner);
  return ordner;
}

/** Starts a server that sends `{ port }` once it listens; answers what it sent, its process and start time. */
export async function starten(skript, env = {}) {
  const beginn = performance.now();
  const kind = spawn(process.execPath, [skript], {
    cwd: WURZEL,
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
    env: { ...process.env, PORT: String(20_000 + Math.floor(Math.random() * 20_000)), ...env },
  });
  const meldung = await new Promise((bereit, schief) => {
    kind.once('message', bereit);
    kind.once('exit', (code) => schief(new Error(`ended with ${code}`)));
  });
  return { ...meldung, kind, ms: performance.now() - beginn, ende: () => kind.kill() };
}

export const boxStarten = (daten = tempordner(), env = {}) =>
  starten(`${WURZEL}dist/server.js`, {
    VELMARIS_DATA_DIR: daten,
    VELMARIS_ZENTRALE: 'aus',
    ...env,
  });

/** A bare server for comparison, written as the body of a module below the repository. */
export function nackterServer(text) {
  const datei = join(WURZEL, 'dist', `bench-${Math.random().toString(36).slice(2)}.mjs`);
  writeFileSync(datei, text);
  aufraeumen.push(datei);
  return datei;
}

/** Answers per second with some connections kept open. */
export async function antwortenJeSekunde(port, pfad, { ms = 2000, verbindungen = 32 } = {}) {
  const agent = new Agent({ keepAlive: true, maxSockets: verbindungen });
  const bis = performance.now() + ms;
  let zahl = 0;
  const holen = () =>
    new Promise((fertig, schief) => {
      get({ port, path: pfad, agent, host: '127.0.0.1' }, (antwort) => {
        antwort.resume().on('end', fertig);
      }).on('error', schief);
    });
  await Promise.all(
    Array.from({ length: verbindungen }, async () => {
      while (performance.now() < bis) {
        await holen();
        zahl++;
      }
    }),
  );
  agent.destroy();
  return (zahl / ms) * 1000;
}

const leitungen = new Agent({ keepAlive: true });

/**
 * Asks as a device with an address of its own does; answers status and text, or 0 when the line broke.
 * `unfertig` never sends the other half of its body, and `ungelesen` never reads the answer.
 */
export const alsGeraet = (port, localAddress, wunsch) =>
  new Promise((fertig) => {
    const { body, headers, method = 'GET', path, typ = 'application/json' } = wunsch;
    const { unfertig, ungelesen } = wunsch;
    const laenge = (unfertig ? 2 : 1) * (body?.length ?? 0);
    const anfrage = request(
      {
        ...{ agent: leitungen, host: '127.0.0.1', localAddress, method, path, port },
        headers: { ...(body && { 'Content-Type': typ, 'Content-Length': laenge }), ...headers },
      },
      (antwort) => {
        const stuecke = [];
        const lesbar = /text|json/.test(antwort.headers['content-type']);
        if (lesbar) antwort.on('data', (stueck) => stuecke.push(stueck));
        else if (!ungelesen) antwort.resume();
        antwort.on('close', () =>
          fertig({ status: antwort.statusCode, text: String(Buffer.concat(stuecke)) }),
        );
      },
    );
    anfrage.on('error', ({ message }) => {
      // The box may close a line that has been idle in the moment in which it is taken again.
      if (anfrage.reusedSocket) fertig(alsGeraet(port, localAddress, wunsch));
      else fertig({ status: 0, text: message });
    });
    if (unfertig) anfrage.write(body);
    else anfrage.end(body);
  });

/** A browser with a camera that needs no permission. */
export const browserStarten = () =>
  chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'],
  });

/** A box with a booth screen in front of it, whose countdowns are over at once. */
export async function boothOeffnen() {
  const box = await boxStarten();
  const basis = `http://127.0.0.1:${box.port}`;
  const modes = { photo: true, strip: true, boomerang: true, gif: true, video: true };
  await fetch(`${basis}/api/settings`, {
    method: 'PUT',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ modes, gif: { bilder: 3 } }),
  });
  const browser = await browserStarten();
  const seite = await browser.newPage({ reducedMotion: 'reduce' });
  const fehler = [];
  seite.on('pageerror', (e) => fehler.push(e.message));
  await seite.addInitScript(() => {
    Object.defineProperty(window, 'VelmarisCountdowns', {
      get: () => ({ play: async () => {}, wait: () => ({ done: (fertig) => fertig?.() }) }),
      set: () => {},
    });
  });
  await seite.goto(`${basis}/booth.html`);
  await seite.waitForFunction(() => window.TEMPLATES.length && window.stream);
  return {
    browser,
    seite,
    fehler,
    async ende() {
      await browser.close();
      box.ende();
    },
  };
}

/** Memory of a process in MB; nothing where the system does not tell. */
export function speicher(pid) {
  try {
    return Number(/VmRSS:\s+(\d+)/.exec(readFileSync(`/proc/${pid}/status`, 'utf8'))[1]) / 1024;
  } catch {
    return 0;
  }
}

/** Memory of the page's process in MB, after everything unused is gone. */
export async function seitenspeicher(browser, cdp) {
  await cdp.send('HeapProfiler.collectGarbage');
  const leitung = await browser.newBrowserCDPSession();
  const { processInfo } = await leitung.send('SystemInfo.getProcessInfo');
  await leitung.detach();
  const seiten = processInfo.filter((p) => p.type === 'renderer');
  return Math.max(...seiten.map((p) => speicher(p.id)));
}
