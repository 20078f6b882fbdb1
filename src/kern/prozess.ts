import type { EventEmitter } from 'node:events';

/** The events over which the server and the desktop shell talk; they share one process. */
interface Ereignisse {
  'velmaris-port': [port: number];
  'velmaris-fehler': [text: string];
  'velmaris-absturz': [text: string];
  'velmaris-beenden': [];
  'velmaris-neustart': [grund?: string];
  'velmaris-update-pruefen': [version: string];
  'velmaris-update-einspielen': [];
  'velmaris-inhalt-verfuegbar': [version: string];
  'velmaris-inhalt-bereit': [version: string];
}

const bus = process as unknown as EventEmitter;

/** Answers whether anybody listened. */
export function prozessMelden<E extends keyof Ereignisse>(name: E, ...werte: Ereignisse[E]) {
  return bus.emit(name, ...werte);
}

/** Answers the way to stop listening. */
export function prozessHoeren<E extends keyof Ereignisse>(
  name: E,
  hoerer: (...werte: Ereignisse[E]) => void,
): () => void {
  bus.on(name, hoerer as (...werte: unknown[]) => void);
  return () => void bus.off(name, hoerer as (...werte: unknown[]) => void);
}

export const prozessWirdGehoert = (name: keyof Ereignisse) => bus.listenerCount(name) > 0;
