import { once } from 'node:events';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';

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
    if (umzug === 0 && (await istEigeneBox(port))) {
      throw new Startende(
        0,
        `Velmaris läuft bereits auf Port ${port} — dieser Start wird beendet.`,
      );
    }
    if (umzug < UMZUEGE) {
      console.warn(`Port ${port} ist von einem anderen Programm belegt — versuche ${port + 1} …`);
    }
  }
  throw new Startende(
    1,
    `Die Ports ${portWunsch} bis ${portWunsch + UMZUEGE} sind alle belegt. Bitte das Programm schließen, das sie benutzt, oder PORT= setzen.`,
  );
}
