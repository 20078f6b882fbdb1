import type { EventEmitter } from 'node:events';

/** A page of this box that nobody sees, in the desktop shell or in a browser. */
export interface Rechenfenster {
  offen(): boolean;
  /** Evaluates an expression in the page and waits for its result. */
  auswerten(ausdruck: string): Promise<unknown>;
  schliessen(): void;
}

export type Fensteroeffner = (adresse: string) => Promise<Rechenfenster>;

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
  /** The shell tells how it opens a page of the box that nobody sees. */
  'velmaris-rechenfenster': [oeffner: Fensteroeffner];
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
