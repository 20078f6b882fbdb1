/** What the remote control asks of the box, and what it tells people when that fails. */
import type { Befehl, Quittung } from '../../../kern/gemeinsam/nachrichten.ts';
import { Abgelehnt, senden, type Umstaende } from '../../../seite/netz.ts';

export const KEINE_VERBINDUNG = 'Keine Verbindung zur Box.';
const GING_NICHT = 'Hat nicht geklappt.';
/** The box answers a command within four seconds, also for a booth that doesn't. */
const BEFEHL_MS = 10_000;

/** Why something failed; empty when the sheet that asks for the key says it already. */
export function grund(fehler: unknown): string {
  if (!(fehler instanceof Abgelehnt)) return KEINE_VERBINDUNG;
  if (fehler.status === 401) return '';
  return /^HTTP \d/.test(fehler.message) ? GING_NICHT : fehler.message;
}

let fragen = () => {};
/** Says how to ask for the key, once a request lacks it. */
export function schluesselFrage(frage: () => void): void {
  fragen = frage;
}

export async function anBox<T>(
  adresse: string,
  methode = 'GET',
  daten?: unknown,
  umstaende?: Umstaende,
): Promise<T> {
  try {
    return await senden<T>(adresse, methode, daten, undefined, umstaende);
  } catch (fehler) {
    if (fehler instanceof Abgelehnt && fehler.status === 401) fragen();
    throw fehler;
  }
}

/** The booth's own answer. Never rejects. */
export const befehlen = (
  art: Befehl,
  mehr: object = {},
): Promise<Pick<Quittung, 'erfolg' | 'hinweis'>> =>
  anBox<Quittung>('/api/befehl', 'POST', { art, ...mehr }, { frist: BEFEHL_MS }).catch(
    (fehler) => ({
      erfolg: false,
      hinweis: fehler instanceof Abgelehnt && fehler.status === 401 ? '' : KEINE_VERBINDUNG,
    }),
  );
