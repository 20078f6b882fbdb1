/*
 * Registers three GET routes over the constant product table: the whole list, one product as JSON,
 * and the product page. Both routes with an id use the same lookup and answer 404 with the same
 * sentence when it finds nothing.
 */
import { basename, dirname } from 'node:path';
import type { Box } from '../box.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { PRODUKTE } from './gemeinsam/produkte.ts';

const FEHLT = 'Produkt nicht gefunden';

/** What the program offers, for the pages that show it. */
export function katalog({ app, auslieferung }: Pick<Box, 'app' | 'auslieferung'>) {
  const finden = (gesucht: string) => PRODUKTE.find(({ id }) => id === gesucht);

  app.get('/api/products', (_, antwort) => {
    antwort.json(PRODUKTE);
  });
  app.get('/api/products/:id', (anfrage, antwort) => {
    const produkt = finden(anfrage.params.id);
    if (!produkt) throw new Ablehnung(404, FEHLT);
    antwort.json(produkt);
  });
  app.get('/p/:id', (anfrage, antwort, weiter) => {
    const seite = auslieferung.seite('product.html');
    // The id is checked before the page, so an unknown product is a 404 even where product.html is
    // absent. A known one then falls through to the next handler.
    if (!finden(anfrage.params.id)) antwort.status(404).type('text').send(FEHLT);
    else if (seite) antwort.sendFile(basename(seite), { root: dirname(seite), maxAge: 0 });
    else weiter();
  });
}
