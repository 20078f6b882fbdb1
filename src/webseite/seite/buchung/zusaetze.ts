/*
 * Ties the article rows of the form to the quantities in `mengen`, the map taken from the visit.
 * Buttons, ticks and typing write into that map, and `anzeigen` writes it back into the rows, so
 * the map and not the fields is what `artikelWahl` answers from. Call `anzeigen` when the package
 * changes, since it also clears what the new package already holds.
 */
import {
  getippteMenge,
  hoechstens,
  mengeText,
  schrittVon,
} from '../../../vermietung/gemeinsam/artikel.ts';
import { ganzMarkieren, mitEnterFertig } from '../../../vermietung/seite/mengenfeld.ts';
import type { Artikelkarte } from '../../gemeinsam/preis.ts';
import type { Besuch } from './besuch.ts';

export interface Zusatz {
  a: Artikelkarte;
  menge: number;
}

export interface Zusaetze {
  /** What the visitor adds to the package. */
  artikelWahl(): Zusatz[];
  /** Shows every quantity. What the chosen package holds already is not offered again. */
  anzeigen(paketId: string): void;
}

/** The articles that can be booked on top of a package. */
export function zusaetze(
  { formular, mengen, paketVon, z }: Besuch,
  geaendert: () => void,
): Zusaetze {
  // Articles without a row in the form are dropped here, so later code can rely on `zeile`; the
  // controls inside a row may still be missing.
  const zeilen = (z.daten.artikel ?? []).flatMap((a) => {
    const finde = <T extends HTMLElement>(wahl: string) => zeile?.querySelector<T>(wahl);
    const zeile = formular?.querySelector<HTMLElement>(`[data-zeile="${CSS.escape(a.id)}"]`);
    if (!zeile) return [];
    return {
      a,
      zeile,
      haken: finde<HTMLInputElement>('[data-artikel]'),
      minus: finde<HTMLButtonElement>('[data-minus]'),
      plus: finde<HTMLButtonElement>('[data-plus]'),
      zahl: finde<HTMLInputElement>('[data-menge]'),
    };
  });
  /** The field in which a quantity is being typed: it is written anew once that is over. */
  let getippt: HTMLInputElement | undefined;
  const mengeVon = (a: Artikelkarte) => mengen.get(a.id) ?? 0;

  for (const { a, haken, minus, plus, zahl } of zeilen) {
    const aendern = (um: number) => () => {
      // A click on a button ends the typing, so `anzeigen` may write the field again.
      getippt = undefined;
      // Never goes below 0: from 3 with a step of 5, minus gives 0.
      mengen.set(a.id, Math.max(0, mengeVon(a) + um));
      geaendert();
    };
    minus?.addEventListener('click', aendern(-schrittVon(a)));
    plus?.addEventListener('click', aendern(schrittVon(a)));
    haken?.addEventListener('change', () => mengen.set(a.id, haken.checked ? 1 : 0));
    zahl?.addEventListener('focus', ganzMarkieren);
    zahl?.addEventListener('input', () => {
      getippt = zahl;
      mengen.set(a.id, getippteMenge(zahl.value, a));
      geaendert();
    });
    zahl?.addEventListener('blur', () => {
      // Cleared before `geaendert`, so that a redraw started from there can replace the typed text
      // with the proper form.
      getippt = undefined;
      geaendert();
    });
    zahl?.addEventListener('keydown', mitEnterFertig);
  }

  return {
    artikelWahl: () =>
      zeilen.map(({ a }) => ({ a, menge: mengeVon(a) })).filter(({ menge }) => menge > 0),
    anzeigen(paketId) {
      const drin = paketVon(paketId)?.bausteine.map(({ artikelId }) => artikelId) ?? [];
      for (const { a, haken, minus, plus, zahl, zeile } of zeilen) {
        zeile.hidden = drin.includes(a.id);
        // The quantity is lost for good: choosing a package without this article later shows it
        // again at 0.
        if (zeile.hidden) mengen.set(a.id, 0);
        const menge = mengeVon(a);
        zeile.classList.toggle('an', menge > 0);
        if (haken) haken.checked = menge > 0;
        // Rewriting the field while somebody types would change the text under the cursor.
        if (zahl && zahl !== getippt) zahl.value = menge ? mengeText(menge, a.einheit) : '';
        if (minus) minus.disabled = menge === 0;
        // With a step of 5 and a limit of 12, plus still works at 7 and is disabled at 8.
        if (plus) plus.disabled = menge + schrittVon(a) > hoechstens(a);
      }
      // When the package holds every article, the whole group disappears instead of standing there
      // empty.
      const liste = zeilen[0]?.zeile.closest('fieldset');
      if (liste) liste.hidden = zeilen.every(({ zeile }) => zeile.hidden);
    },
  };
}
