import { datumLang, wochentagUndMonat } from '../../../gemeinsam/tage.ts';
import { bau, element } from '../../../seite/bau.ts';
import type { Ablauf } from '../../gemeinsam/buchung.ts';
import type { Vermietung } from '../../gemeinsam/einstellungen.ts';
import { anteil } from '../../gemeinsam/preis.ts';
import { istKurzfristig } from '../../gemeinsam/zeiten.ts';
import { zeigen } from '../worte.ts';
import { euro, type Rechnung } from './rechnung.ts';
import type { Schritt } from './texte.ts';
import type { Wahl } from './wahl.ts';

const zeile = (was: string, betrag: string, art = '') =>
  bau('div', { class: art }, bau('dt', {}, was), bau('dd', {}, betrag));

function hinweis(tag: string, ablauf: Ablauf, knapp = false, vorlaufTage = 0): string {
  if (ablauf !== 'sofort' || !tag) return '';
  if (knapp) {
    return 'Nicht alles aus dem Paket ist an dem Tag frei: das prüfen wir erst. Du siehst die Zusage in deinem Buchungslink.';
  }
  return istKurzfristig(tag, vorlaufTage)
    ? 'So kurzfristig prüfen wir erst kurz. Du siehst die Zusage in deinem Buchungslink.'
    : 'Der Tag ist frei: nach dem Absenden ist er fest für dich.';
}

/** What the booking costs and why. */
export function bonZeigen(
  { knapp, offen, summeCent, zeilen }: Rechnung,
  tag: string,
  ablauf: Ablauf,
  { anzahlungProzent = 0, vorlaufTage }: Partial<Vermietung>,
): void {
  const gesamt = ablauf === 'angebot' ? 'Richtpreis' : 'Gesamt';
  const anzahlung = ablauf === 'anzahlung' && summeCent > 0 && anzahlungProzent > 0;
  element('zeilen').replaceChildren(
    zeile('Termin', datumLang(tag) || 'noch offen'),
    ...zeilen.map(([was, betrag]) => zeile(was, betrag)),
    ...(summeCent > 0
      ? [zeile(offen ? `${gesamt}, ohne „auf Anfrage"` : gesamt, euro(summeCent), 'summe')]
      : []),
    ...(anzahlung
      ? [zeile(`Anzahlung ${anzahlungProzent} %`, euro(anteil(summeCent, anzahlungProzent)))]
      : []),
  );
  zeigen('bonHinweis', hinweis(tag, ablauf, knapp, vorlaufTage));
}

const WEITER: Partial<Record<Schritt, string>> = {
  schrittTag: 'Tag wählen',
  schrittPaket: 'Paket wählen',
};

/** The bar at the foot of a phone; its button leads to what is still open. */
export function leisteZeigen({ paket, tag }: Wahl, summeCent: number, naechster: Schritt): void {
  // Where the operator shows no booking section, it would lead nowhere.
  element('leiste').hidden = element('anfrage').hidden;
  element('leisteWahl').textContent = tag
    ? [wochentagUndMonat(tag), paket?.name].filter(Boolean).join(' · ')
    : 'Noch kein Tag gewählt';
  element('leisteSumme').textContent = summeCent > 0 ? euro(summeCent) : '';
  element('leisteWeiter').textContent = WEITER[naechster] ?? 'Weiter';
}
