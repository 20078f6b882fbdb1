import { createHash } from 'node:crypto';
import { gzipSync } from 'node:zlib';
import type { Box } from '../box.ts';

const GILT_MS = 1000;

/** The list that hundreds of phones ask for at once: built once a second at most. */
export function fotoliste({
  app,
  auskunft,
  fotos,
  statistik,
}: Pick<Box, 'app' | 'auskunft' | 'fotos' | 'statistik'>) {
  let gebaut = { bis: 0, stand: '', etag: '', json: Buffer.alloc(0), gz: Buffer.alloc(0) };

  function bauen(stand: string) {
    const json = Buffer.from(JSON.stringify(fotos.listPhotos()));
    const summe = createHash('sha1').update(json).digest('base64').slice(0, 20);
    const gz = gzipSync(json, { level: 6 });
    return { bis: performance.now() + GILT_MS, stand, etag: `W/"${summe}"`, json, gz };
  }

  app.get('/api/photos', fotos.fremdeFeierNurBetreiber, (anfrage, antwort) => {
    const { feier } = anfrage.query;
    if (feier !== undefined) {
      antwort.type('json').end(JSON.stringify(fotos.listPhotos(String(feier))));
      return;
    }
    fotos.fotoIndexLesen();
    const stand = `${fotos.fassung}|${fotos.ablageJeFeierAn() ? fotos.feierJetzt() : '*'}`;
    if (performance.now() > gebaut.bis || stand !== gebaut.stand) gebaut = bauen(stand);

    antwort.set({ ETag: gebaut.etag, 'Cache-Control': 'no-cache', Vary: 'Accept-Encoding' });
    if (anfrage.headers['if-none-match'] === gebaut.etag) {
      antwort.status(304).end();
      return;
    }
    antwort.set('Content-Type', 'application/json');
    if (/gzip/.test(String(anfrage.headers['accept-encoding']))) {
      antwort.set('Content-Encoding', 'gzip').end(gebaut.gz);
    } else {
      antwort.end(gebaut.json);
    }
  });

  // For the operator, who would miss last night's pictures on the day after.
  const fotozahl = () => fotos.listPhotos('alle').length;
  auskunft.status('photos', fotozahl);
  statistik.fotozahl(fotozahl);
}
