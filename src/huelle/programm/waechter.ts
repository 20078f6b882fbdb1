import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { setTimeout as warten } from 'node:timers/promises';
import { erlauben, HOECHSTENS } from '../../kern/wiederanlauf.ts';
import { istBewaehrt, zurueckfallen } from '../selbst-update.ts';
import { logzeile } from './logzeile.ts';

/** What the watchdog has to know. It arrives as one JSON text on the command line. */
export interface Auftrag {
  pid: number;
  port: number;
  /** Data folder. */
  daten: string;
  exe: string;
  args: readonly string[];
  cwd: string;
  /** Version of the content package whose server runs; absent for the shipped one. */
  inhalt?: string;
}

const TAKT_MS = 10_000;
/** So long after its start the box may be silent. */
const ANLAUF_MS = 90_000;
/** So long it may be silent later. */
const STILL_MS = 60_000;
/** A box that is gone may be restarting itself. */
const NACHSEHEN_MS = 15_000;
const FRAGE_MS = 5000;
const LOG_HOECHSTENS = 256 * 1024;
const BLICK_MS = TAKT_MS + FRAGE_MS;

/** Makes the desktop runtime run a script without windows; plain Node ignores it. */
const OHNE_FENSTER = 'ELECTRON_RUN_AS_NODE';

/** Everything outside the watchdog's judgement, so that a night passes quickly in a test. */
export interface Umwelt {
  jetzt(): number;
  /** Milliseconds that only ever go forward, whoever sets the clock. */
  verstrichen(): number;
  warten(ms: number): Promise<unknown>;
  lebt(pid: number): boolean;
  toeten(pid: number): void;
  antwortet(port: number): Promise<boolean>;
  starten(auftrag: Auftrag): void;
}

function lebt(pid: number): boolean {
  try {
    process.kill(pid, 0);
    return true;
  } catch (fehler) {
    return (fehler as NodeJS.ErrnoException).code === 'EPERM';
  }
}

async function antwortet(port: number): Promise<boolean> {
  try {
    const antwort = await fetch(`http://127.0.0.1:${port}/api/version`, {
      signal: AbortSignal.timeout(FRAGE_MS),
    });
    await antwort.body?.cancel();
    return antwort.status === 200;
  } catch {
    return false;
  }
}

function appStarten({ exe, args, cwd }: Auftrag) {
  const { [OHNE_FENSTER]: _, ...env } = process.env;
  spawn(exe, args, { cwd, env, detached: true, stdio: 'ignore' })
    .on('error', () => {})
    .unref();
}

/** With a pace above 1 hours pass in minutes, for trials. */
function umwelt(tempo = Number(process.env.VELMARIS_ZEITRAFFER) || 1): Umwelt {
  return {
    jetzt: () => Date.now() * tempo,
    verstrichen: () => performance.now() * tempo,
    warten: (ms) => warten(ms / tempo),
    lebt,
    toeten: (pid) => process.kill(pid, 'SIGKILL'),
    antwortet,
    starten: appStarten,
  };
}

export const waechterlog = (daten: string) => (text: string) =>
  logzeile(join(daten, 'config', 'waechter.log'), text, LOG_HOECHSTENS);

/**
 * Looks after the box from outside: it notices what the box itself can't, that it hangs or is gone
 * without a word. Ends when the box is in other hands, or stays down.
 */
export async function bewachen(auftrag: Auftrag, welt: Umwelt = umwelt()): Promise<void> {
  const { pid, port, daten, inhalt } = auftrag;
  const log = waechterlog(daten);

  function neuStarten(art: 'waechter' | 'haenger', grund: string) {
    const { erlaubt, zahl } = erlauben(daten, art, grund, welt.jetzt());
    // As after a crash: the next start runs another server, so it happens whatever the brake says.
    if (inhalt && !(erlaubt && istBewaehrt(daten)(inhalt))) zurueckfallen(daten, grund, inhalt);
    else if (!erlaubt) {
      log(`${art}: ${grund} — zu viele Anlaeufe in zehn Minuten, die Box bleibt stehen.`);
      return;
    }
    welt.starten(auftrag);
    log(`${art}: ${grund} — neu gestartet (Anlauf ${zahl} von ${HOECHSTENS}).`);
  }

  async function beenden() {
    try {
      welt.toeten(pid);
    } catch (fehler) {
      log(`Beenden fehlgeschlagen: ${(fehler as Error).message}`);
    }
    for (let blick = 0; blick < 20 && welt.lebt(pid); blick++) await welt.warten(500);
    // The port has to be free again.
    await welt.warten(2000);
  }

  log(`Waechter ${process.pid} passt auf Prozess ${pid} (Port ${port}) auf.`);
  let [laeuft, still, letzterBlick] = [0, 0, welt.verstrichen()];
  let stumm = false;
  for (;;) {
    await welt.warten(TAKT_MS);
    if (!welt.lebt(pid)) {
      await welt.warten(NACHSEHEN_MS);
      if (await welt.antwortet(port)) {
        log(`Prozess ${pid} ist weg, die App laeuft aber wieder — Waechter endet.`);
      } else neuStarten('waechter', 'Programm war ohne Abmeldung weg');
      return;
    }
    const antwort = await welt.antwortet(port);
    // A computer that slept did not hang: one look counts for no more than it can take.
    const blick = Math.min(welt.verstrichen() - letzterBlick, BLICK_MS);
    letzterBlick = welt.verstrichen();
    laeuft += blick;
    // From the first look without an answer: the silence is at least as long as it counts.
    still = stumm ? still + blick : 0;
    stumm = !antwort;
    if (antwort || laeuft < ANLAUF_MS || still < STILL_MS) continue;
    log(`Prozess ${pid} antwortet seit ${Math.floor(still / 1000)} s nicht — wird beendet.`);
    await beenden();
    neuStarten('haenger', 'Programm antwortete 60 s nicht');
    return;
  }
}

/** Starts the watchdog beside the calling program; answers its process id. */
export function waechterStarten(skript: string, auftrag: Omit<Auftrag, 'pid'>): number | undefined {
  const kind = spawn(
    auftrag.exe,
    [skript, JSON.stringify({ ...auftrag, pid: process.pid } satisfies Auftrag)],
    {
      env: { ...process.env, [OHNE_FENSTER]: '1' },
      cwd: auftrag.cwd,
      detached: true,
      stdio: 'ignore',
      windowsHide: true,
    },
  );
  kind.on('error', (fehler) => console.error(`Waechter nicht gestartet: ${fehler.message}`));
  kind.unref();
  return kind.pid;
}

/** Ends it for good. One that is gone already is no error. */
export function waechterToeten(pid: number | undefined): void {
  if (!pid) return;
  try {
    process.kill(pid, 'SIGKILL');
  } catch {}
}
