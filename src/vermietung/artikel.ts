/*
 * Keeps the list of articles that can be rented out or charged for, and serves it over HTTP. What
 * an operator sends is rebuilt field by field into a complete article, then either replaces the
 * one with the same id or joins the end of the list. Reading is open to anybody, and for a given
 * day adds how many pieces are still free. Deleting also takes the article out of the packages
 * that contain it.
 */
import { randomBytes } from 'node:crypto';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, einsVon, form, immerSatz, rClean, sonst } from '../gemeinsam/pruefen.ts';
import { istTag } from '../gemeinsam/tage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { artikelBelegt, nochFrei } from './belegung.ts';
import { ganze } from './ganze.ts';
import {
  ARTIKEL_ARTEN,
  ARTIKEL_EINHEITEN,
  type Artikel,
  type ArtikelAntwort,
  type Artikelaenderung,
} from './gemeinsam/artikel.ts';
import { GANZER_TAG } from './gemeinsam/zeiten.ts';

/**
 * Step for articles charged by 'abzug' when the operator gives none.
 */
const SCHRITT_ABZUEGE = 50;

/**
 * Unusable values fall back to a default instead of being refused, and fields not named here do
 * not get in.
 */
const ausEingabe = immerSatz<Artikel>({
  // A missing or malformed id gets a new one, which makes the article a new entry.
  id: (wert) => form(/^art_[a-z0-9]{6,16}$/)(wert) ?? `art_${randomBytes(4).toString('hex')}`,
  name: (wert) => rClean(wert, 60).trim(),
  art: sonst(einsVon(...ARTIKEL_ARTEN), 'sonstiges'),
  einheit: sonst(einsVon(...ARTIKEL_EINHEITEN), 'pauschal'),
  preisCent: ganze(0, 1_000_000),
  text: (wert) => rClean(wert, 140),
  bestand: ganze(0, 999),
  schritt: ganze(1, 1000, 1),
  // Only a literal false switches this off; a missing field counts as yes.
  zubuchbar: (wert) => wert !== false,
  aktiv: (wert) => wert !== false,
  order: ganze(0, 9999),
});

/** An article as an operator sent it. */
export function artikelSaeubern(wert: unknown): Artikel {
  const artikel = ausEingabe(wert);
  if (artikel.einheit !== 'abzug') return artikel;
  // Reads the raw input again, because after the first pass a missing step is already 1 and looks
  // like one that was sent. Without a step, an 'abzug' article thus gets 50, while a sent 1 stays
  // 1.
  return { ...artikel, schritt: ganze(1, 1000, SCHRITT_ABZUEGE)(alsSatz(wert).schritt) };
}

/** What the operator rents out or charges for. */
export function artikelverwaltung({
  app,
  vermietbestand,
  zugang,
}: Pick<Box, 'app' | 'vermietbestand' | 'zugang'>) {
  const { artikel: lager, buchungen, pakete } = vermietbestand;

  app.get('/api/artikel', (anfrage, antwort: Response<ArtikelAntwort[]>) => {
    const { datum, oeffentlich } = anfrage.query;
    const alle = lager.lesen().toSorted((a, b) => a.order - b.order);
    // The operator also sees inactive articles, unless he asks for the public view with
    // oeffentlich=1.
    const auchStille = zugang.istBetreiber(anfrage) && oeffentlich !== '1';
    // The day is reckoned as if somebody wanted all of it. Without a valid date, no article
    // carries a free count.
    const belegt = istTag(datum)
      ? artikelBelegt({ id: '', date: datum, ...GANZER_TAG }, buchungen.lesen())
      : undefined;
    // An article with a stock of 0 gets no free count, even when a day is given.
    const sichtbare: ArtikelAntwort[] = alle
      .filter(({ aktiv }) => aktiv !== false || auchStille)
      .map((a) => (belegt && a.bestand > 0 ? { ...a, frei: nochFrei(a, belegt) } : a));
    antwort.set('Access-Control-Allow-Origin', '*').json(sichtbare);
  });

  app.post('/api/artikel', zugang.requireKey, (anfrage, antwort: Response<Artikelaenderung>) => {
    const artikel = artikelSaeubern(anfrage.body);
    if (!artikel.name) throw new Ablehnung(400, 'Der Artikel braucht einen Namen');
    const alle = lager.lesen();
    const stelle = alle.findIndex(({ id }) => id === artikel.id);
    // A new article goes last: with seven in the list it gets order 7. A known one keeps its place
    // in the list but takes every field from the request, so one left out falls back to its
    // default.
    if (stelle < 0) artikel.order = alle.length;
    lager.schreiben(stelle < 0 ? [...alle, artikel] : alle.with(stelle, artikel));
    antwort.json({ ok: true, artikel });
  });

  app.delete('/api/artikel/:id', zugang.requireKey, (anfrage, antwort) => {
    const { id } = anfrage.params;
    const alle = lager.lesen();
    if (!alle.some((artikel) => artikel.id === id)) {
      throw new Ablehnung(404, 'Artikel nicht gefunden');
    }
    lager.schreiben(alle.filter((artikel) => artikel.id !== id));
    const steckt = (b: { artikelId: string }) => b.artikelId === id;
    const bisher = pakete.lesen();
    // Packages are written only if one of them contains the article. Those without any parts keep
    // the field undefined.
    if (bisher.some(({ bausteine }) => bausteine?.some(steckt))) {
      pakete.schreiben(
        bisher.map((paket) => ({
          ...paket,
          bausteine: paket.bausteine?.filter((baustein) => !steckt(baustein)),
        })),
      );
    }
    antwort.json({ ok: true });
  });
}
