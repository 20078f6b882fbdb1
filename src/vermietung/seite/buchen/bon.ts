/*
 * Writes a finished reckoning into the page: the bill with its hint, and the bar at the foot. No
 * price is worked out here except the deposit, which is a share of the total. Both functions
 * overwrite what stood there, so they can be called again after each change of the choice.
 */
import { datumLang, wochentagUndMonat } from '../../../gemeinsam/tage.ts';
import { bau, element } from '../../../seite/bau.ts';
import { type Ablaufregeln, type Vorbehalt, vorbehalt } from '../../gemeinsam/ablauf.ts';
import type { Ablauf } from '../../gemeinsam/buchung.ts';
import { anteil } from '../../gemeinsam/preis.ts';
import { zeigen } from '../worte.ts';
import { euro, type Rechnung } from './rechnung.ts';
import { type Schritt, WEITER } from './texte.ts';
import type { Wahl } from './wahl.ts';

const zeile = (was: string, betrag: string, art = '') =>
  bau('div', { class: art }, bau('dt', {}, was), bau('dd', {}, betrag));

/**
 * Keyed by the answer of `vorbehalt`; the Record type demands a sentence for each reason.
 */
const VORBEHALT: Readonly<Record<Vorbehalt, string>> = {
  reserviert: 'Der Tag ist gerade reserviert: wird er wieder frei, können wir dir zusagen.',
  offen: 'Nicht alles hat schon einen Preis: den sagen wir dir erst.',
  knapp: 'Nicht alles aus dem Paket ist an dem Tag frei: das prüfen wir erst.',
  kurzfristig: 'So kurzfristig prüfen wir erst kurz.',
};

/**
 * The first that applies wins: an objection, then a reservation under the rules, then the promise
 * of an immediate booking. The promise must come last, since it holds only when nothing speaks
 * against it.
 */
function hinweis({ einwand, ...preis }: Rechnung, tag: string, regeln: Ablaufregeln): string {
  if (einwand) return `${einwand}.`;
  const grund = vorbehalt(regeln, preis, tag);
  if (grund) return `${VORBEHALT[grund]} Du siehst die Zusage in deinem Buchungslink.`;
  // Without a day there is nothing to promise, even where bookings are confirmed at once.
  const sofort = regeln.prozess === 'sofort' && tag !== '';
  return sofort ? 'Der Tag ist frei: nach dem Absenden ist er fest für dich.' : '';
}

/** What the booking costs and why. `weg` is the way that it goes under the operator's rules. */
export function bonZeigen(
  preis: Rechnung,
  tag: string,
  { regeln, weg }: { regeln: Ablaufregeln; weg?: Ablauf },
): void {
  const { offen, summeCent, zeilen } = preis;
  const { anzahlungProzent } = regeln;
  // On the way of an offer the sum is only a guide price, and the label says so.
  const gesamt = weg === 'angebot' ? 'Richtpreis' : 'Gesamt';
  // The date row is always there, with "noch offen" until a day is chosen. At a sum of 0 both the
  // total and the deposit are left out, so no "0 €" appears beside items whose price is still
  // open.
  element('zeilen').replaceChildren(
    zeile('Termin', datumLang(tag) || 'noch offen'),
    ...zeilen.map(([was, betrag]) => zeile(was, betrag)),
    ...(summeCent > 0
      ? [zeile(offen ? `${gesamt}, ohne „auf Anfrage"` : gesamt, euro(summeCent), 'summe')]
      : []),
    ...(weg === 'anzahlung' && summeCent > 0
      ? [zeile(`Anzahlung ${anzahlungProzent} %`, euro(anteil(summeCent, anzahlungProzent)))]
      : []),
  );
  zeigen('bonHinweis', weg ? hinweis(preis, tag, regeln) : '');
  // Switched both ways, so the mark goes away once the objection does.
  element('bonHinweis').classList.toggle('einwand', preis.einwand !== undefined);
}

/** The bar at the foot of a phone; its button leads to what is still open. */
export function leisteZeigen({ paket, tag }: Wahl, summeCent: number, naechster: Schritt): void {
  // Where the operator shows no booking section, it would lead nowhere.
  element('leiste').hidden = element('anfrage').hidden;
  // Day and package are joined by a dot; without a package the day stands alone, with no dot after
  // it.
  element('leisteWahl').textContent = tag
    ? [wochentagUndMonat(tag), paket?.name].filter(Boolean).join(' · ')
    : 'Noch kein Tag gewählt';
  element('leisteSumme').textContent = summeCent > 0 ? euro(summeCent) : '';
  element('leisteWeiter').textContent = WEITER[naechster];
}
