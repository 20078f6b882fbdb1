import { spawn } from 'node:child_process';

export interface ProgrammOptionen {
  /** Values for the program. They travel as environment variables, never inside a script's text. */
  werte?: Record<string, string>;
  /** The program is ended after this time, 30 seconds if not said. */
  zeitlimitMs?: number;
  /** Written to the program's standard input. */
  eingabe?: string;
  /** Windows only: hand the arguments over as they stand. */
  woertlich?: boolean;
}

export interface Ergebnis {
  code: number;
  ausgabe: string;
  fehler: string;
}

/** More output than this is cut off; nothing that the box starts says that much. */
const HOECHSTENS = 4 * 1024 * 1024;
/** The last output of a program that has ended arrives within this time. */
const NACHLAUF_MS = 1000;

/**
 * Runs a program without a window and without a shell. Rejects when it cannot be started or takes
 * too long; any exit code is a result.
 */
export function programm(
  befehl: string,
  argumente: readonly string[],
  { werte, zeitlimitMs = 30_000, eingabe, woertlich = false }: ProgrammOptionen = {},
): Promise<Ergebnis> {
  return new Promise((fertig, schief) => {
    const kind = spawn(befehl, argumente, {
      env: { ...process.env, ...werte },
      windowsHide: true,
      windowsVerbatimArguments: woertlich,
      stdio: ['pipe', 'pipe', 'pipe'],
    });
    const texte = { ausgabe: '', fehler: '' };
    const sammeln = (feld: 'ausgabe' | 'fehler') => (stueck: string) => {
      if (texte[feld].length < HOECHSTENS) texte[feld] += stueck;
    };
    kind.stdout.setEncoding('utf8').on('data', sammeln('ausgabe'));
    kind.stderr.setEncoding('utf8').on('data', sammeln('fehler'));
    // A program that does not read its input closes it early; that is no fault.
    kind.stdin.on('error', () => {}).end(eingabe);

    const uhr = setTimeout(() => {
      kind.kill('SIGKILL');
      const sekunden = Math.round(zeitlimitMs / 1000);
      schief(new Error(`Zeitüberschreitung, keine Antwort nach ${sekunden} s`));
    }, zeitlimitMs);
    kind.on('error', (fehler) => {
      clearTimeout(uhr);
      schief(fehler);
    });
    const ende = (code: number | null) => {
      clearTimeout(uhr);
      fertig({ code: code ?? -1, ...texte });
    };
    kind.on('close', ende);
    // What it started may run on and keep the output open; that is no part of this run.
    kind.on('exit', (code) => setTimeout(ende, NACHLAUF_MS, code).unref());
  });
}

/** The operating system as far as the box asks it for printers, certificates and programs. */
export interface Betriebssystem {
  readonly name: NodeJS.Platform;
  /** Runs a system script (PowerShell on Windows); its values are read from the environment. */
  skript(text: string, optionen?: ProgrammOptionen): Promise<Ergebnis>;
}

/** What a system script wrote. Rejects with the script's own words when it failed. */
export async function skriptAusgabe(
  system: Betriebssystem,
  text: string,
  optionen?: ProgrammOptionen,
): Promise<string> {
  const { code, ausgabe, fehler } = await system.skript(text, optionen);
  if (code === 0) return ausgabe;
  throw Object.assign(new Error(fehler.trim() || `Abbruch mit Code ${code}`), { code });
}

/** Left alone, PowerShell writes its errors as XML and its output in the system's old code page. */
const mitKlartext = (text: string) => `$ErrorActionPreference = 'Stop'
$ProgressPreference = 'SilentlyContinue'
try { [Console]::OutputEncoding = [Text.Encoding]::UTF8 } catch {}
try {
${text}
} catch {
  [Console]::Error.WriteLine($_.Exception.Message)
  exit 1
}`;

export function betriebssystem(): Betriebssystem {
  return {
    name: process.platform,
    skript(text, optionen) {
      if (process.platform !== 'win32') {
        return Promise.reject(new Error('Systemskripte gibt es nur unter Windows'));
      }
      // The encoded form keeps every character of the script out of the command line's own rules.
      const kodiert = Buffer.from(mitKlartext(text), 'utf16le').toString('base64');
      return programm(
        'powershell.exe',
        ['-NoProfile', '-NonInteractive', '-ExecutionPolicy', 'Bypass', '-EncodedCommand', kodiert],
        optionen,
      );
    },
  };
}
