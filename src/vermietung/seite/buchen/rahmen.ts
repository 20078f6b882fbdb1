import { element } from '../../../seite/bau.ts';
import type { Ablauf } from '../../gemeinsam/buchung.ts';
import type { Vermietung } from '../../gemeinsam/einstellungen.ts';
import { ABLAUF_TEXT, NUR_NACHRICHT, VORLAGEN, type Vorlagenname } from './texte.ts';

/** The first of these names that the table knows. */
const bekannt = <T extends string>(
  tabelle: Readonly<Record<T, unknown>>,
  namen: readonly (string | null | undefined)[],
): T | undefined =>
  namen.find((name): name is T => typeof name === 'string' && Object.hasOwn(tabelle, name));

/** What the operator shows of the page, and in which typeface. */
export function gestaltung({ schrift, sichtbar = {} }: Partial<Vermietung>): void {
  const { body } = document;
  if (schrift === 'serif') body.dataset.schrift = 'serif';
  element('hero').hidden = sichtbar.hero === false;
  element('anfrage').hidden = sichtbar.anfrage === false;
  body.classList.toggle('pakete-knapp', sichtbar.pakete === false);
}

/** Puts the steps into the order of the first template that there is; answers its name. */
export function vorlageAnwenden(...namen: (string | null | undefined)[]): Vorlagenname {
  const vorlage = bekannt(VORLAGEN, namen) ?? 'schritte';
  document.body.dataset.vorlage = vorlage;
  const { extras, paket, reihe } = VORLAGEN[vorlage];
  element('schritte').append(...reihe.map((schritt) => element(schritt)));
  element('paketTitel').textContent = paket;
  element('extrasTitel').textContent = extras;
  return vorlage;
}

/** The same for the way from a request to a booking. */
export function ablaufAnwenden(...namen: (string | null | undefined)[]): Ablauf {
  const ablauf = bekannt(ABLAUF_TEXT, namen) ?? 'anfrage';
  document.body.dataset.ablauf = ablauf;
  return ablauf;
}

/** Words the page by the way that the request will go; without one there is nothing to book. */
export function wegZeigen(weg?: Ablauf): void {
  const { abschnitt, klein, knopf, summe } = weg ? ABLAUF_TEXT[weg] : NUR_NACHRICHT;
  element('abschnitt').textContent = abschnitt;
  element('bonTitel').textContent = summe;
  element('bon').ariaLabel = summe;
  element('klein').textContent = klein;
  const senden = element<HTMLButtonElement>('senden');
  // While it sends, it says so.
  if (!senden.disabled) senden.textContent = knopf;
}

/** Counts the steps that show. */
export function nummern(): void {
  const sichtbar = document.querySelectorAll('.schritt:not([hidden]) .nummer');
  for (const [i, nummer] of [...sichtbar].entries()) nummer.textContent = String(i + 1);
}
