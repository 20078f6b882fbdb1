import { type ChildProcess, spawn } from 'node:child_process';
import type { Readable, Writable } from 'node:stream';

type Satz = Record<string, unknown>;
interface Nachricht {
  id?: number;
  method?: string;
  params?: Satz;
  sessionId?: string;
  result?: Satz;
  error?: { message: string };
}

/** A running Chromium and the line over which it is told what to do. It ends when the line breaks. */
export interface Leitung {
  readonly prozess: ChildProcess;
  /** Orders something of the browser, or of one of its pages. */
  sagen(methode: string, werte?: Satz, sitzung?: string): Promise<Satz>;
  /** Closes the line, and with it the browser: the started process may be but a script around it. */
  trennen(): void;
}

const TRENNER = '\0';

export function leitung(
  browser: string,
  argumente: readonly string[],
  hoeren: (ereignis: string, werte: Satz, sitzung: string | undefined) => void,
): Leitung {
  const prozess = spawn(browser, ['--remote-debugging-pipe', ...argumente], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
  });
  const [, , , hin, her] = prozess.stdio as [null, null, null, Writable, Readable];
  const offen = new Map<number, { fertig(ergebnis: Satz): void; scheitern(fehler: Error): void }>();
  let zaehler = 0;

  function annehmen({ id, method, params = {}, sessionId, result = {}, error }: Nachricht) {
    if (method) hoeren(method, params, sessionId);
    const frage = id === undefined ? undefined : offen.get(id);
    if (!frage) return;
    offen.delete(id!);
    if (error) frage.scheitern(new Error(error.message));
    else frage.fertig(result);
  }

  let rest = '';
  her.setEncoding('utf8').on('data', (stueck: string) => {
    const teile = (rest + stueck).split(TRENNER);
    rest = teile.pop() ?? '';
    for (const text of teile) annehmen(JSON.parse(text));
  });
  for (const strom of [hin, her]) strom.on('error', () => {});
  function abgerissen() {
    for (const { scheitern } of offen.values()) scheitern(new Error('Browser beendet'));
    offen.clear();
  }
  prozess.on('error', abgerissen).on('exit', abgerissen);

  return {
    prozess,
    sagen(methode, werte = {}, sitzung) {
      const id = ++zaehler;
      return new Promise((fertig, scheitern) => {
        if (prozess.exitCode !== null || prozess.signalCode || !prozess.pid) {
          scheitern(new Error('Browser beendet'));
          return;
        }
        offen.set(id, { fertig, scheitern });
        const nachricht = { id, method: methode, params: werte, sessionId: sitzung };
        hin.write(JSON.stringify(nachricht) + TRENNER);
      });
    },
    trennen() {
      hin.destroy();
      her.destroy();
    },
  };
}
