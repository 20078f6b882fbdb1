import { basename, dirname } from 'node:path';
import type { RequestHandler } from 'express';
import type { Auslieferung } from './auslieferung.ts';

/**
 * The last answer of all, for somebody who opens an address that leads nowhere: an old link, or a
 * code that was read wrong. Scripts and pictures get the framework's own short one.
 */
export const nichtDa =
  (auslieferung: () => Auslieferung): RequestHandler =>
  (anfrage, antwort, weiter) => {
    const wirdGeoeffnet =
      ['GET', 'HEAD'].includes(anfrage.method) && anfrage.get('Accept')?.includes('text/html');
    const seite = wirdGeoeffnet && auslieferung().seite('nicht-da.html');
    if (!seite) return weiter();
    antwort.status(404).set('Cache-Control', 'no-store');
    antwort.sendFile(basename(seite), { root: dirname(seite), cacheControl: false });
  };
