import type { AktiveFassung } from '../selbst-update.ts';
import type { Ablage } from './ablage.ts';
import type { Fenster, Infobereich, Laufzeit } from './laufzeit.ts';

/** What the parts of the shell share while it runs. */
export interface Huelle {
  readonly laufzeit: Laufzeit;
  readonly ablage: Ablage;
  readonly datenordner: string;
  /** Folder of the installed program. */
  readonly mitgeliefert: string;
  /** The port that the server really bound; until then the one that it wants. */
  port: number;
  /** The content package whose server runs. The note of the next start may name another by now. */
  nachgeladen: AktiveFassung | null;
  hauptfenster: Fenster | null;
  infobereich: Infobereich | null;
  /** A wanted end is under way: no window refuses to close. */
  beendenGewollt: boolean;
  /** The installer takes over: its updater ends the program, nobody else. */
  einspielenLaeuft: boolean;
  /** With what the next start begins, whoever makes it. */
  argumente: readonly string[];
  /** The next first page is the repair page. */
  reparaturStart: boolean;
  /** Process id of the watchdog. */
  waechter: number | undefined;
  waechterBeenden(): void;
}

export const seite = ({ port }: Pick<Huelle, 'port'>, pfad: string) =>
  `http://localhost:${port}${pfad}`;

export const REPARATUR = '/installer?reparatur=1';

/** Asks the box's own server; fails when it doesn't answer as it should. */
export async function fragen({ port }: Pick<Huelle, 'port'>, pfad: string): Promise<Response> {
  const antwort = await fetch(`http://127.0.0.1:${port}${pfad}`, {
    signal: AbortSignal.timeout(5000),
  });
  if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
  return antwort;
}
