import type { Server } from 'node:http';
import type { Socket } from 'node:net';
import type { RequestHandler } from 'express';
import { EIGENE_ADRESSEN } from './herkunft.ts';

/**
 * Browsers wait for an answer before they ask again on the same line. Whoever sends thousands of requests
 * in one piece holds up everybody until the box has read them all, so it hangs up.
 */
export interface Leitungswache {
  /** Stands in front of everything. */
  readonly davor: RequestHandler;
  /** Answers no new lines of those on whom the box has just hung up. */
  anbinden(server: Server): void;
}

/** Of two, one may be answered already. */
const OFFEN_JE_LEITUNG = 2;
/** What has arrived by then is read all the same: a line every now and then does no harm. */
const AUFGELEGT_MS = 10_000;

export function leitungswache(): Leitungswache {
  const offene = new WeakMap<Socket, number>();
  /** Until when, by address. */
  const aufgelegt = new Map<string, number>();

  function auflegen(leitung: Socket) {
    const { remoteAddress = '' } = leitung;
    leitung.destroy();
    // The engine makes an error for each of the thousands, and their stacks would take most of the time.
    const { stackTraceLimit } = Error;
    leitung.prependOnceListener('close', () => {
      Error.stackTraceLimit = 0;
    });
    leitung.once('close', () => {
      Error.stackTraceLimit = stackTraceLimit;
    });
    // A proxy on the box speaks for many, and so does its own browser for the booth.
    if (EIGENE_ADRESSEN.includes(remoteAddress)) return;
    const jetzt = performance.now();
    for (const [adresse, bis] of aufgelegt) if (bis <= jetzt) aufgelegt.delete(adresse);
    aufgelegt.set(remoteAddress, jetzt + AUFGELEGT_MS);
  }

  return {
    davor({ socket }, antwort, weiter) {
      if (socket.destroyed) return;
      const zahl = (offene.get(socket) ?? 0) + 1;
      if (zahl > OFFEN_JE_LEITUNG) return auflegen(socket);
      offene.set(socket, zahl);
      antwort.once('close', () => offene.set(socket, (offene.get(socket) ?? 1) - 1));
      weiter();
    },
    anbinden(server) {
      server.on('connection', (leitung: Socket) => {
        const bis = aufgelegt.get(leitung.remoteAddress ?? '') ?? 0;
        if (bis > performance.now()) leitung.destroy();
      });
    },
  };
}
