import type { Server } from 'node:http';
import type { Socket } from 'node:net';
import type { RequestHandler } from 'express';
import { EIGENE_ADRESSEN } from './herkunft.ts';

/**
 * Whoever sends thousands of requests in one piece holds up everybody until the box has read them all, so
 * it hangs up. Browsers wait for an answer before they ask again on the same line.
 */
export interface Leitungswache {
  /** Stands in front of everything. */
  readonly davor: RequestHandler;
  /** Answers no new lines of those on whom the box has just hung up. */
  anbinden(server: Server): void;
}

/** Older telephones ask for a few pictures at once; they get them one after the other. */
const WARTEND_HOECHSTENS = 30;
/** What has arrived by then is read all the same: a line every now and then does no harm. */
const AUFGELEGT_MS = 10_000;

export function leitungswache(): Leitungswache {
  /** What waits for the request before it, by line; only lines on which one is open have a list. */
  const wartende = new WeakMap<Socket, (() => void)[]>();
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
      const eintreten = () => {
        antwort.once('close', () => {
          const naechster = wartende.get(socket)?.shift();
          if (naechster) naechster();
          else wartende.delete(socket);
        });
        weiter();
      };
      const schlange = wartende.get(socket);
      if (!schlange) {
        wartende.set(socket, []);
        eintreten();
      } else if (schlange.length < WARTEND_HOECHSTENS) schlange.push(eintreten);
      else {
        wartende.delete(socket);
        auflegen(socket);
      }
    },
    anbinden(server) {
      server.on('connection', (leitung: Socket) => {
        const bis = aufgelegt.get(leitung.remoteAddress ?? '') ?? 0;
        if (bis > performance.now()) leitung.destroy();
      });
    },
  };
}
