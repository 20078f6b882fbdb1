/*
 * Keeps the packages that customers can book: everybody may read them, while storing and deleting
 * need the operator's key. `saeubern` turns a request into a complete package, checking its
 * building blocks and options against the articles that exist now. The list is stored sorted by
 * `order`. Prices are worked out again from the current articles whenever the list is read, so a
 * changed article needs no new save of the packages.
 */
import { randomBytes } from 'node:crypto';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import {
  alsSatz,
  bilddatei,
  einsVon,
  immerSatz,
  liste,
  rClean,
  sonst,
  zahlwert,
} from '../gemeinsam/pruefen.ts';
import { ganze } from './ganze.ts';
import {
  type Paket,
  type PaketAntwort,
  type Paketaenderung,
  PUNKTE_HOECHSTENS,
} from './gemeinsam/paket.ts';
import { paketeMitPreis, paketRechnen, preistext } from './gemeinsam/paketpreis.ts';
import { paketOptionenSaeubern } from './optionen.ts';

/** One operator runs one box. */
export const OPERATOR_ID = 'self';
const BAUSTEINE_HOECHSTENS = 30;
const BILDER_HOECHSTENS = 8;

// biome-ignore format: reads as a table
const BEISPIELE: [id: string, name: string, price: string, hours: number, features: string[]][] = [
  ['pkg_digital', 'Digital', '299 €', 4, ['Unbegrenzte Fotos, GIFs & Boomerangs', 'Live-Galerie & Sofort-Sharing per QR', 'Auf- und Abbau inklusive']],
  ['pkg_print',   'Print',   '449 €', 4, ['Alles aus Digital', 'Sofortdruck vor Ort', 'Individuelles Druck-Layout', 'Requisiten-Box']],
  ['pkg_premium', 'Premium', '649 €', 6, ['Alles aus Print', 'Digitales Gästebuch', 'Betreuung vor Ort', 'Online-Galerie 6 Monate']],
];

/**
 * A picture named twice keeps its first place. Where `liste` yields nothing, the set is simply
 * empty, so no fallback is needed.
 */
const paketBilderSaeubern = (wert: unknown): string[] => [
  ...new Set(liste(BILDER_HOECHSTENS, bilddatei, Boolean)(wert)),
];

/** The packages that customers book. */
export function pakete({
  app,
  daten,
  sobaldOffen,
  vermietbestand: { artikel, pakete: lager },
  zugang,
}: Pick<Box, 'app' | 'daten' | 'sobaldOffen' | 'vermietbestand' | 'zugang'>) {
  /** A new box shows what packages can look like. An operator who deleted all of them gets none back. */
  function seedPackages() {
    // The fallback null tells a missing file from a stored empty list, which is an array and ends
    // the function here.
    const vorhanden = daten.loadJson<unknown>(daten.pfad('config', 'packages.json'), null);
    if (Array.isArray(vorhanden)) return;
    lager.schreiben(
      BEISPIELE.map(([id, name, price, hours, features], order) => ({
        id,
        operatorId: OPERATOR_ID,
        name,
        price,
        hours,
        features,
        active: true,
        order,
      })),
    );
  }
  sobaldOffen(seedPackages);

  // Apart from the id, nothing is taken over from the stored package: a field left out falls back
  // to its default. Whoever changes one field has to send all the others along.
  function saeubern(eingabe: unknown, bisher: readonly Paket[]): Paket {
    const alleArtikel = artikel.lesen();
    const gibtEs = (id: string) => alleArtikel.some((a) => a.id === id);
    const baustein = immerSatz({
      artikelId: (wert) => rClean(wert, 30),
      menge: ganze(1, 10_000, 1),
    });
    const paket = immerSatz<Required<Paket>>({
      // An id is kept only if a stored package has it. Any other gets a new random one, so a
      // request cannot choose its own.
      id: (wert) =>
        bisher.find(({ id }) => id === wert)?.id ?? `pkg_${randomBytes(4).toString('hex')}`,
      operatorId: () => OPERATOR_ID,
      name: (wert) => rClean(wert, 60) || 'Paket',
      price: (wert) => rClean(wert, 80),
      hours: sonst(zahlwert(0, 48), 0),
      features: sonst(
        liste(PUNKTE_HOECHSTENS, (wert) => rClean(wert, 90), Boolean),
        [],
      ),
      // A missing value means visible, and only false hides the package. `beliebt` works the other
      // way round and needs a real true.
      active: (wert) => wert !== false,
      order: sonst(zahlwert(Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY), 0),
      beliebt: (wert) => wert === true,
      bausteine: sonst(
        liste(BAUSTEINE_HOECHSTENS, baustein, ({ artikelId }) => gibtEs(artikelId)),
        [],
      ),
      preisArt: sonst(einsVon('fest', 'summe'), 'fest'),
      rabatt: ganze(0, 90),
      optionen: (wert) => paketOptionenSaeubern(wert, gibtEs),
      bilder: paketBilderSaeubern,
      titelbild: bilddatei,
    })(eingabe);
    // The title picture must be among the package's pictures. With a.jpg and b.jpg in the list and
    // c.jpg as title, a.jpg takes over.
    if (!paket.bilder.includes(paket.titelbild)) paket.titelbild = paket.bilder[0] ?? '';
    // The price text comes last because it is worked out from the finished package, not from the
    // raw input.
    return { ...paket, price: preistext(paket, paketRechnen(paket, alleArtikel)) };
  }

  app.get('/api/packages', (anfrage, antwort: Response<PaketAntwort[]>) => {
    const auchStille = zugang.istBetreiber(anfrage);
    // Records without `active` count as visible, in line with how a package is stored.
    const sichtbare = lager.lesen().filter(({ active }) => active !== false || auchStille);
    antwort
      .set('Access-Control-Allow-Origin', '*')
      .json(paketeMitPreis(sichtbare, artikel.lesen()));
  });

  app.post('/api/packages', zugang.requireKey, (anfrage, antwort: Response<Paketaenderung>) => {
    const bisher = lager.lesen();
    const paket = saeubern(alsSatz(anfrage.body), bisher);
    const stelle = bisher.findIndex(({ id }) => id === paket.id);
    // Both ways make a new array, so the sorting below, which works in place, leaves the list that
    // was read as it is. Equal `order` values keep their sequence: a new package with 0 added to
    // 0, 1, 2 lands second.
    const alle = stelle < 0 ? [...bisher, paket] : bisher.with(stelle, paket);
    lager.schreiben(alle.sort((a, b) => a.order - b.order));
    antwort.json({ ok: true, package: paket });
  });

  app.delete('/api/packages/:id', zugang.requireKey, (anfrage, antwort) => {
    // An unknown id leaves the list as it was and is still answered with ok, so deleting twice
    // does no harm.
    lager.schreiben(lager.lesen().filter(({ id }) => id !== anfrage.params.id));
    antwort.json({ ok: true });
  });
}
