import { createHash } from 'node:crypto';
import { gzipSync } from 'node:zlib';
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';

const GILT_MS = 1000;

export interface Fotoliste {
  /** Answers with the photos of a party; without a wish, of the running one. */
  senden(anfrage: Request, antwort: Response, feier?: string): void;
}

/** The list that hundreds of phones ask for at once: built once a second at most for each party. */
export function fotoliste({
  app,
  auskunft,
  fotos,
  statistik,
}: Pick<Box, 'app' | 'auskunft' | 'fotos' | 'statistik'>): Fotoliste {
  const gebaute = new Map<string, ReturnType<typeof bauen>>();

  function bauen(feier: string) {
    const json = Buffer.from(JSON.stringify(fotos.listPhotos(feier)));
    const summe = createHash('sha1').update(json).digest('base64').slice(0, 20);
    const gz = gzipSync(json, { level: 6 });
    const { fassung } = fotos;
    return { bis: performance.now() + GILT_MS, fassung, etag: `W/"${summe}"`, json, gz };
  }

  function aktuelle(feier: string) {
    fotos.fotoIndexLesen();
    for (const [welche, { bis, fassung }] of gebaute) {
      if (performance.now() > bis || fassung !== fotos.fassung) gebaute.delete(welche);
    }
    const liste = gebaute.get(feier) ?? bauen(feier);
    gebaute.set(feier, liste);
    return liste;
  }

  const senden: Fotoliste['senden'] = (anfrage, antwort, feier) => {
    const { etag, gz, json } = aktuelle(
      fotos.ablageJeFeierAn() ? fotos.feierGemeint(feier) : 'alle',
    );
    antwort.set({ ETag: etag, 'Cache-Control': 'no-cache', Vary: 'Accept-Encoding' });
    if (anfrage.headers['if-none-match'] === etag) {
      antwort.status(304).end();
      return;
    }
    antwort.set('Content-Type', 'application/json');
    if (/gzip/.test(String(anfrage.headers['accept-encoding']))) {
      antwort.set('Content-Encoding', 'gzip').end(gz);
    } else {
      antwort.end(json);
    }
  };

  app.get('/api/photos', fotos.fremdeFeierNurBetreiber, (anfrage, antwort) => {
    const { feier } = anfrage.query;
    senden(anfrage, antwort, feier === undefined ? undefined : String(feier));
  });

  // For the operator, who would miss last night's pictures on the day after.
  const fotozahl = () => fotos.listPhotos('alle').length;
  auskunft.status('photos', fotozahl);
  statistik.fotozahl(fotozahl);

  return { senden };
}
