import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { Agent, get, type OutgoingHttpHeaders, request } from 'node:http';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { type Browser, type CDPSession, chromium, type Page } from 'playwright-core';
import type { Boothfenster } from '../test/booth.ts';

/** Tells a figure and its limit: at most so much, unless `mindestens` says otherwise. */
export type Melden = (
  name: string,
  wert: number,
  grenze: number,
  optionen?: { mindestens?: boolean },
) => void;

/** The middle one of some figures. */
export const mitte = (zahlen: readonly number[]): number =>
  zahlen.toSorted((a, b) => a - b)[Math.floor(zahlen.length / 2)] ?? Number.NaN;

const server = new Set<ChildProcess>();
/** Files and folders that go when the measurements end. */
const aufraeumen: string[] = [];
process.on('exit', () => {
  // Some are left when a measurement has failed.
  for (const kind of server) kind.kill();
  for (const pfad of aufraeumen) rmSync(pfad, { recursive: true, force: true, maxRetries: 10 });
});

// Who breaks off a measurement leaves no gigabytes behind either.
async function abbrechen() {
  process.on('uncaughtException', () => {});
  const enden = [...server].map((kind) => once(kind, 'exit'));
  for (const kind of server) kind.kill();
  await Promise.all(enden);
  process.exit(1);
}
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, abbrechen);

export function tempordner(): string {
  const ordner = mkdtempSync(join(tmpdir(), 'fotobox-bench-'));
  aufraeumen.push(ordner);
  return ordner;
}

export interface Server {
  readonly port: number;
  readonly kind: ChildProcess & { pid: number };
  /** Milliseconds until it listened. */
  readonly ms: number;
  /** Ends it, and waits until it has written what was unsaved. */
  ende(): Promise<void>;
}

/** Starts a server that sends `{ port }` once it listens; answers all that it sent. */
export async function starten<Meldung extends { port: number }>(
  skript: string,
  env: Record<string, string> = {},
): Promise<Server & Meldung> {
  const beginn = performance.now();
  const kind = spawn(process.execPath, [skript], {
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
    env: { ...process.env, PORT: String(20_000 + Math.floor(Math.random() * 20_000)), ...env },
  }) as Server['kind'];
  server.add(kind);
  const beendet = once(kind, 'exit').then(([code]) => {
    server.delete(kind);
    return code;
  });
  const meldung = await Promise.race([
    once(kind, 'message').then(([da]) => da as Meldung),
    beendet.then((code) => Promise.reject(new Error(`the server ended with ${code}`))),
  ]);
  const ms = performance.now() - beginn;
  return {
    ...meldung,
    kind,
    ms,
    async ende() {
      kind.kill();
      await beendet;
    },
  };
}

export const boxStarten = (daten = tempordner(), env = {}): Promise<Server> =>
  starten(resolve('dist/server.js'), {
    VELMARIS_DATA_DIR: daten,
    VELMARIS_ZENTRALE: 'aus',
    ...env,
  });

/** A bare server for comparison, written as the body of a module below the repository. */
export function nackterServer(text: string): string {
  const datei = resolve('dist', `bench-${Math.random().toString(36).slice(2)}.mjs`);
  writeFileSync(datei, text);
  aufraeumen.push(datei);
  return datei;
}

/** Answers per second with some connections kept open. */
export async function antwortenJeSekunde(
  port: number,
  pfad: string,
  { ms = 2000, verbindungen = 32 } = {},
): Promise<number> {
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

/** What a device asks. */
export interface Wunsch {
  path: string;
  method?: string;
  body?: string | Buffer | undefined;
  /** Content type of the body; JSON if not said. */
  typ?: string;
  headers?: OutgoingHttpHeaders | undefined;
  /** Never sends the other half of its body. */
  unfertig?: boolean;
  /** Never reads the answer. */
  ungelesen?: boolean;
}

/** Status 0 when the line broke. */
export interface Antwort {
  status: number;
  text: string;
}

const leitungen = new Agent({ keepAlive: true });

/** Asks as a device with an address of its own does. */
export const alsGeraet = (port: number, localAddress: string, wunsch: Wunsch): Promise<Antwort> =>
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
        const stuecke: Buffer[] = [];
        const lesbar = /text|json/.test(antwort.headers['content-type'] ?? '');
        if (lesbar) antwort.on('data', (stueck) => stuecke.push(stueck));
        else if (!ungelesen) antwort.resume();
        antwort.on('close', () =>
          fertig({ status: antwort.statusCode ?? 0, text: String(Buffer.concat(stuecke)) }),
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

/** Sends JSON as the operator at the box does. */
export async function senden<T = unknown>(
  basis: string,
  pfad: string,
  wert: object,
  method = 'POST',
): Promise<T> {
  const antwort = await fetch(basis + pfad, {
    method,
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(wert),
  });
  if (!antwort.ok) throw new Error(`${pfad}: ${antwort.status}`);
  return antwort.json<T>();
}

export const einstellen = (basis: string, settings: object) =>
  senden(basis, '/api/settings', settings, 'PUT');

/** A browser with a camera that needs no permission. */
export const browserStarten = (): Promise<Browser> =>
  chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'],
  });

/** Seconds that the browser's pages have computed. Other work on the machine does not count. */
export async function seitenzeit(browser: Browser): Promise<() => Promise<number>> {
  const zentrale = await browser.newBrowserCDPSession();
  return async () => {
    const { processInfo } = await zentrale.send('SystemInfo.getProcessInfo');
    return processInfo.filter((p) => p.type === 'renderer').reduce((n, p) => n + p.cpuTime, 0);
  };
}

export interface Boothmessung {
  browser: Browser;
  seite: Page;
  /** Errors of the page that nobody caught. */
  fehler: string[];
  ende(): Promise<void>;
}

/** A box with a booth screen in front of it, whose countdowns are over at once. */
export async function boothOeffnen(): Promise<Boothmessung> {
  const box = await boxStarten();
  const basis = `http://127.0.0.1:${box.port}`;
  const modes = { photo: true, strip: true, boomerang: true, gif: true, video: true };
  await einstellen(basis, { modes, gif: { bilder: 3 } });
  const browser = await browserStarten();
  const seite = await browser.newPage({ reducedMotion: 'reduce' });
  const fehler: string[] = [];
  seite.on('pageerror', (e) => fehler.push(e.message));
  await seite.addInitScript(() => {
    const wait = () => ({ done: (fertig?: () => void) => fertig?.() });
    Object.defineProperty(window, 'VelmarisCountdowns', {
      get: () => ({ play: async () => {}, wait }),
      set: () => {},
    });
  });
  await seite.goto(`${basis}/booth.html`);
  await boothBereit(seite);
  return {
    browser,
    seite,
    fehler,
    async ende() {
      await browser.close();
      await box.ende();
    },
  };
}

export const boothBereit = (seite: Page) =>
  seite.waitForFunction(() => {
    const { stream, TEMPLATES } = window as unknown as Boothfenster;
    return stream && TEMPLATES.length > 0;
  });

/** Memory of a process in MB; nothing where the system does not tell. */
export function speicher(pid: number): number {
  try {
    return Number(/VmRSS:\s+(\d+)/.exec(readFileSync(`/proc/${pid}/status`, 'utf8'))?.[1]) / 1024;
  } catch {
    return 0;
  }
}

/** Memory of the page's process in MB, after everything unused is gone. */
export async function seitenspeicher(browser: Browser, cdp: CDPSession): Promise<number> {
  await cdp.send('HeapProfiler.collectGarbage');
  const leitung = await browser.newBrowserCDPSession();
  const { processInfo } = await leitung.send('SystemInfo.getProcessInfo');
  await leitung.detach();
  const seiten = processInfo.filter((p) => p.type === 'renderer');
  return Math.max(...seiten.map((p) => speicher(p.id)));
}

/** Noise: its file is as large as that of a good camera. */
export const rauschen = (width: number, height: number) => ({
  create: {
    ...{ width, height, channels: 3 as const, background: '#000' },
    noise: { type: 'gaussian' as const, mean: 128, sigma: 30 },
  },
});

/** The name of an evening's photo, in the order of their taking. */
export const fotoname = (i: number) =>
  `velmaris_${1_798_000_000_000 + i}_${i.toString(16).padStart(6, '0')}.jpg`;
