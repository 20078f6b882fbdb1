import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, realpathSync, rmSync } from 'node:fs';
import type { Server } from 'node:http';
import { type AddressInfo, connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as warten } from 'node:timers/promises';
import type { Umgebung } from './umgebung.ts';

/** The server cannot or need not listen; the process ends with this code. */
export class Startende extends Error {
  readonly exitCode: number;
  constructor(exitCode: number, text: string) {
    super(text);
    this.exitCode = exitCode;
  }
}

/** Long lists of pictures travel in addresses. */
export const KOPF_HOECHSTENS = 256 * 1024;

const UMZUEGE = 10;
const ANTWORT_HOECHSTENS = 4096;

/** Whether the program on a port is a box of this system. */
async function istEigeneBox(port: number): Promise<boolean> {
  try {
    const antwort = await fetch(`http://127.0.0.1:${port}/api/version`, {
      signal: AbortSignal.timeout(1500),
    });
    const text = await antwort.text();
    return text.length <= ANTWORT_HOECHSTENS && Boolean(JSON.parse(text)?.version);
  } catch {
    return false;
  }
}

const laeuftSchon = (port: number) =>
  new Startende(0, `Velmaris läuft bereits auf Port ${port} — dieser Start wird beendet.`);

/**
 * A door that belongs to a data folder. The system closes it when its process ends, however it ends.
 * The server has one, and the shell around it another.
 */
export function tuerZu(ordner: string, wer: '' | 'huelle-' = ''): string {
  mkdirSync(ordner, { recursive: true });
  const kennung = createHash('sha1').update(realpathSync(ordner)).digest('hex').slice(0, 20);
  const name = `velmaris-${wer}${kennung}`;
  if (process.platform === 'win32') return `\\\\.\\pipe\\${name}`;
  return process.platform === 'linux' ? `\0${name}` : join(tmpdir(), `${name}.sock`);
}

/** The port of the server behind a door; `null` when nobody opens. */
async function werIstDa(tuer: string): Promise<number | null> {
  const frage = connect(tuer).setTimeout(1500, () => frage.destroy());
  try {
    // One that is just ending may close the door without a word.
    const [antwort] = await Promise.race([once(frage, 'data'), once(frage, 'close')]);
    return antwort ? Number(antwort) : null;
  } catch {
    return null;
  } finally {
    frage.destroy();
  }
}

const ENDET_MS = 10_000;

/**
 * Two servers on one data folder would overwrite each other's stores. So before anything is read, this
 * one takes the folder for itself; one that is just ending gets the time to write what it still has.
 * What it answers keeps the process alive until somebody lets go of it.
 */
export async function ordnerBelegen(
  umgebung: Pick<Umgebung, 'datenOrdner' | 'port'>,
): Promise<{ unref(): void; close(): void }> {
  const tuer = tuerZu(umgebung.datenOrdner);
  const bis = performance.now() + ENDET_MS;
  for (;;) {
    const waechter = createServer((frage) => {
      frage.on('error', () => {}).end(String(umgebung.port));
    });
    try {
      waechter.listen(tuer);
      await once(waechter, 'listening');
      return waechter;
    } catch (fehler) {
      if ((fehler as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw fehler;
    }
    const port = await werIstDa(tuer);
    if (port && (await istEigeneBox(port))) throw laeuftSchon(port);
    // Only macOS leaves the door standing after a crash.
    if (port === null && process.platform === 'darwin') rmSync(tuer, { force: true });
    if (performance.now() > bis) {
      throw new Startende(
        1,
        'Ein anderer Start von Velmaris benutzt diesen Datenordner und antwortet nicht. Bitte den Rechner neu starten.',
      );
    }
    await warten(250);
  }
}

async function lauschen(server: Server, port: number): Promise<number> {
  server.listen(port, '0.0.0.0');
  await once(server, 'listening');
  return (server.address() as AddressInfo).port;
}

/** Binds the wanted port or, when another program holds it, one of the next ten. */
export async function anschliessen(server: Server, portWunsch: number): Promise<number> {
  for (let umzug = 0; umzug <= UMZUEGE; umzug++) {
    const port = portWunsch + umzug;
    try {
      return await lauschen(server, port);
    } catch (fehler) {
      const { code, message } = fehler as NodeJS.ErrnoException;
      if (code !== 'EADDRINUSE') {
        throw new Startende(1, `Der Webserver konnte nicht starten: ${message}`);
      }
    }
    // Beside another program, a box on the next port is another one: this data folder is ours.
    if (umzug === 0 && (await istEigeneBox(port))) throw laeuftSchon(port);
    if (umzug < UMZUEGE) {
      console.warn(`Port ${port} ist von einem anderen Programm belegt — versuche ${port + 1} …`);
    }
  }
  throw new Startende(
    1,
    `Die Ports ${portWunsch} bis ${portWunsch + UMZUEGE} sind alle belegt. Bitte das Programm schließen, das sie benutzt, oder PORT= setzen.`,
  );
}
