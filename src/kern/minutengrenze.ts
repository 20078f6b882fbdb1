import type { RequestHandler } from 'express';

/**
 * Guard in front of a route that anybody in the network may call: so many requests a minute, from
 * all devices together.
 */
export function minutengrenze(hoechstens: number, text?: string): RequestHandler {
  let beginn = Number.NEGATIVE_INFINITY;
  let zahl = 0;
  return (_, antwort, weiter) => {
    const jetzt = performance.now();
    if (jetzt - beginn >= 60_000) [beginn, zahl] = [jetzt, 0];
    if (++zahl <= hoechstens) weiter();
    else antwort.status(429).json({ ok: false, error: text });
  };
}
