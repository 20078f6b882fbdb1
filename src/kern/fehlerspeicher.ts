import { appendFileSync, renameSync, statSync } from 'node:fs';
import { prozessMelden } from './prozess.ts';
import type { Daten } from './speicher.ts';

/** What went wrong lately, in memory and in a log that survives the next start. */
export interface Fehlerspeicher {
  /**
   * Remembers an error; the empty text withdraws the pending one. Never throws. One that only tells
   * anew how things stand names how its text ends, and takes the place of the last such line.
   */
  fehlerMerken(text: unknown, endetMit?: string): void;
  fehlerAufPlatte(zeile: string): void;
  readonly letzterFehler: string;
  /** The last 20 log lines, oldest first. */
  readonly letzteFehler: readonly string[];
}

const GENERATION = 512 * 1024;
/** Codes of output that cannot be written: a full disk, a closed stream. */
const SCHREIBFEHLER = ['ENOSPC', 'EPIPE', 'EIO', 'EBADF', 'ERR_STREAM_DESTROYED'];

export function fehlerspeicher({ daten }: { daten: Daten }): Fehlerspeicher {
  const logdatei = daten.pfad('config', 'fehler.log');
  let letzteFehler: readonly string[] = [];
  let letzterFehler = '';

  function fehlerAufPlatte(zeile: string) {
    try {
      appendFileSync(logdatei, `${zeile}\n`);
      if (statSync(logdatei).size > GENERATION) renameSync(logdatei, `${logdatei}.alt`);
    } catch {}
  }

  return {
    get letzterFehler() {
      return letzterFehler;
    },
    get letzteFehler() {
      return letzteFehler;
    },
    fehlerAufPlatte,
    fehlerMerken(text, endetMit) {
      letzterFehler = String(text || '').slice(0, 200);
      if (!letzterFehler) return;
      const zeile = `${new Date().toLocaleString('de-DE')} – ${letzterFehler}`;
      // A long one was cut off where this one is.
      const enden = endetMit ? [endetMit, letzterFehler] : [];
      const andere = letzteFehler.filter((alt) => !enden.some((ende) => alt.endsWith(ende)));
      letzteFehler = [...andere, zeile].slice(-20);
      fehlerAufPlatte(zeile);
      try {
        prozessMelden('velmaris-fehler', letzterFehler);
      } catch {}
    },
  };
}

const stapel = (fehler: unknown, laenge: number) =>
  String((fehler as Error)?.stack || fehler).slice(0, laenge);

function istSchreibfehler(fehler: NodeJS.ErrnoException): boolean {
  if (!SCHREIBFEHLER.includes(fehler?.code ?? '')) return false;
  return fehler.syscall === 'write' || /console|Stream|writeSync/.test(fehler.stack ?? '');
}

/** What happens to errors that nobody caught. Holds for the whole process, so it is set up once. */
export function absturzregel({ fehlerMerken, fehlerAufPlatte }: Fehlerspeicher): void {
  process.on('uncaughtException', (fehler: NodeJS.ErrnoException) => {
    if (istSchreibfehler(fehler)) {
      fehlerMerken(
        `Ausgabe nicht schreibbar (${fehler.code}) – Laufwerk voll? Die Box läuft weiter.`,
      );
      return;
    }
    fehlerAufPlatte(`${new Date().toISOString()} ABSTURZ: ${stapel(fehler, 1200)}`);
    let uebernommen = false;
    try {
      uebernommen = prozessMelden('velmaris-absturz', String(fehler?.message || fehler));
    } catch {}
    if (!uebernommen) process.exit(1);
  });
  process.on('unhandledRejection', (grund) => {
    fehlerAufPlatte(`${new Date().toISOString()} UNBEHANDELT: ${stapel(grund, 600)}`);
  });
}
