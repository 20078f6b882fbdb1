/*
 * Answers whether a chosen day can still be had, and offers free days nearby when it is taken.
 * Submitting the question checks the field, and each answer replaces the former text and buttons.
 * A click on a day writes it into the field, then passes it to the booking form or, where there is
 * none, checks it at once. Days are compared and sorted as strings, so their text order must be
 * the calendar's.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { datumLang, istTag, tagPlus, tagVon } from '../../../gemeinsam/tage.ts';
import { datumKurz } from '../../gemeinsam/zeichnen/zeichnung.ts';
import type { Besuch } from './besuch.ts';
import type { Buchungsformular } from './formular.ts';

export const VORBEI = 'Dieser Tag liegt in der Vergangenheit.';
const UMKREIS_TAGE = 21;
const VORSCHLAEGE = 3;

/** The free days nearest to one that is taken, in the calendar's order. */
export function freieTage(
  tag: string,
  istBelegt: (tag: string) => boolean,
  heute = tagVon(),
): string[] {
  const frei: string[] = [];
  // Goes outwards with the later day first: if the 10th is taken and all around it is free, the
  // 11th, 9th and 12th are collected and come back as 9th, 11th, 12th.
  for (let abstand = 1; abstand <= UMKREIS_TAGE; abstand++) {
    for (const naher of [tagPlus(tag, abstand), tagPlus(tag, -abstand)]) {
      if (frei.length < VORSCHLAEGE && naher >= heute && !istBelegt(naher)) frei.push(naher);
    }
  }
  return frei.sort();
}

/** "Is my day still free?", at the top of the page. */
export function datumsfrage(
  { istBelegt, istReserviert, wurzel }: Besuch,
  buchung?: Buchungsformular,
): void {
  const frage = wurzel.querySelector<HTMLFormElement>('[data-ws="datum"]');
  if (!frage) return;
  const feld = frage.querySelector('input')!;
  const ausgabe = frage.querySelector('output')!;
  const vorschlaege = frage.querySelector<HTMLElement>('.ws-vorschlaege')!;

  function sagen(text: string, klasse = '', knoepfe: Markup[] = []): void {
    ausgabe.textContent = text;
    ausgabe.className = klasse;
    vorschlaege.innerHTML = knoepfe.join('');
  }
  const knopf = (tag: string, text: string) =>
    html`<button type="button" data-tag="${tag}">${text}</button>`;

  function pruefen(): void {
    const tag = feld.value;
    // An empty or broken value must be caught before the string comparison below.
    if (!istTag(tag)) {
      sagen('Bitte ein Datum wählen.');
      feld.focus();
    } else if (tag < tagVon()) {
      sagen(VORBEI, 'ws-belegt');
    } else if (istBelegt(tag)) {
      // A reserved day can still be asked for, but it is no good substitute, so it is not
      // suggested.
      const frei = freieTage(tag, (naher) => istBelegt(naher) || istReserviert(naher));
      sagen(
        `${datumLang(tag)} ist leider schon vergeben.${frei.length > 0 ? ' Diese Tage in der Nähe sind frei:' : ''}`,
        'ws-belegt',
        frei.map((naher) => knopf(naher, datumKurz(naher))),
      );
    } else {
      const anfragen = buchung ? [knopf(tag, 'Diesen Tag anfragen')] : [];
      if (istReserviert(tag)) {
        const stand = 'ist gerade reserviert. Sie können trotzdem anfragen.';
        sagen(`${datumLang(tag)} ${stand}`, 'ws-belegt', anfragen);
      } else sagen(`${datumLang(tag)} ist noch frei.`, 'ws-frei', anfragen);
    }
  }

  // The browser's own bubble would come before the answer.
  frage.noValidate = true;
  frage.addEventListener('submit', (ereignis) => {
    ereignis.preventDefault();
    pruefen();
  });
  vorschlaege.addEventListener('click', ({ target }) => {
    const tag = target instanceof HTMLElement && target.dataset.tag;
    if (!tag) return;
    feld.value = tag;
    if (buchung) buchung.zurBuchung({ tag });
    else pruefen();
  });
}
