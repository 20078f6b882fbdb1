import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { after } from 'node:test';
import { setTimeout as pause, setImmediate as runde } from 'node:timers/promises';
import { box, type Ersatz, type LaufendeBox } from '../src/box.ts';
import { umgebung } from '../src/kern/umgebung.ts';
import { type Zeitplan, zeitplan } from '../src/kern/zeitplan.ts';

// A box says a lot at its start, and complains as it should when a test breaks something. All that
// is worth reading only when the test fails.
console.log = () => {};
const zeigen = console.error;
const beschwerden: unknown[][] = [];
console.warn = console.error = (...worte: unknown[]) => void beschwerden.push(worte);
process.once('exit', (code) => {
  if (code !== 0) for (const worte of beschwerden) zeigen(...worte);
});

export interface Testbox extends LaufendeBox {
  /** Address of the box, as its own computer sees it. */
  readonly basis: string;
  /** Asks with a JSON body; answers status and parsed answer. */
  fragen(
    methode: string,
    pfad: string,
    koerper?: unknown,
    kopf?: Record<string, string>,
    // biome-ignore lint/suspicious/noExplicitAny: tests look into answers of every shape
  ): Promise<{ status: number; antwort: any }>;
  /** Ends this box and starts another on the same data folder; on the same port if pages wait there. */
  neustart(port?: number): Promise<Testbox>;
}

export interface TestboxOptionen {
  /** Content of `config/settings.json` before the start. */
  settings?: Record<string, unknown>;
  env?: Record<string, string>;
  ersatz?: Ersatz;
  ordner?: string;
  port?: number;
}

/** A request with this header counts as one from another device. */
export const VON_AUSSEN = { 'X-Forwarded-For': '192.168.4.20' };

/** They go last of all: a box writes what is still unsaved when it ends. */
const ordnerDesLaufs: string[] = [];
process.once('exit', () => {
  for (const ordner of ordnerDesLaufs) {
    // A browser that is just ending may still write there.
    rmSync(ordner, { recursive: true, force: true, maxRetries: 10 });
  }
});

export function tempordner(): string {
  const ordner = mkdtempSync(join(tmpdir(), 'fotobox-'));
  ordnerDesLaufs.push(ordner);
  return ordner;
}

const echt = { setInterval, setTimeout };
/** On a slow machine, a job that comes after so long could meet any line of a test. */
const LANGE_MS = 10_000;

/** Such jobs run only for a test that moves the clock itself. */
function testplan(): Zeitplan {
  const plan = zeitplan();
  const { alle, nach } = plan;
  const kommt = (ms: number, uhr: keyof typeof echt) =>
    ms < LANGE_MS || globalThis[uhr] !== echt[uhr];
  plan.nach = (ms, aufgabe) => {
    if (kommt(ms, 'setTimeout')) nach(ms, aufgabe);
  };
  plan.alle = (ms, aufgabe, { erst } = {}) => {
    if (erst !== undefined) plan.nach(erst, aufgabe);
    if (kommt(ms, 'setInterval')) alle(ms, aufgabe);
  };
  return plan;
}

/** A real box on a free port and a data folder of its own, ended after the tests of the file. */
export async function testbox(optionen: TestboxOptionen = {}): Promise<Testbox> {
  const ordner = optionen.ordner ?? tempordner();
  if (optionen.settings) {
    mkdirSync(join(ordner, 'config'), { recursive: true });
    writeFileSync(join(ordner, 'config', 'settings.json'), JSON.stringify(optionen.settings));
  }
  const u = umgebung(resolve('dist'), {
    VELMARIS_ZENTRALE: 'aus',
    ...optionen.env,
    VELMARIS_DATA_DIR: ordner,
  });
  const b = box(
    { ...u, port: 0, portWunsch: optionen.port ?? 0 },
    { plan: testplan(), ...optionen.ersatz },
  );
  const basis = `http://127.0.0.1:${await b.starten()}`;
  let beendet = false;
  const beenden = () => {
    if (!beendet) b.beenden();
    beendet = true;
  };
  after(beenden);
  return Object.assign(b, {
    basis,
    async fragen(
      methode: string,
      pfad: string,
      koerper?: unknown,
      kopf: Record<string, string> = {},
    ) {
      const antwort = await fetch(basis + pfad, {
        method: methode,
        headers: { ...(koerper !== undefined && { 'Content-Type': 'application/json' }), ...kopf },
        body: koerper === undefined ? undefined : JSON.stringify(koerper),
      });
      const text = await antwort.text();
      try {
        return { status: antwort.status, antwort: JSON.parse(text) };
      } catch {
        return { status: antwort.status, antwort: text };
      }
    },
    async neustart(port = 0) {
      beenden();
      // The test's own connections to that port have to notice; on a busy machine they hear after the timer.
      if (port) {
        await pause(50);
        await runde();
      }
      return testbox({ ...optionen, settings: undefined, ordner, port });
    },
  });
}
