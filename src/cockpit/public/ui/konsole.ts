/**
 * What the operator's console pages are made of: reading from this box and saving into it with a
 * state that everybody sees, and builders for rows, switches, chips and tabs. There are no sample
 * values: what the box does not deliver is shown as an empty state.
 */
import { bau } from '../../../seite/bau.ts';
import { holen, senden } from '../../../seite/netz.ts';
import { meldung } from '../../seite/meldung.ts';
import { reiter } from '../../seite/seitenreiter.ts';
import { autospeichern, einstellungen, speichern, standSetzen } from '../../seite/speichern.ts';
import { datum, dauer, vorZeit, zahl } from '../../seite/worte.ts';

type Inhalt = Node | null | undefined | false;

/** A new element with a class and a text. */
export function el<T extends keyof HTMLElementTagNameMap>(
  tag: T,
  klasse?: string | null,
  text?: unknown,
): HTMLElementTagNameMap[T] {
  return bau(tag, { class: klasse || null }, text == null ? null : String(text));
}

const textblock = (titel: string, text?: string) => {
  const block = el('div', 'k-text');
  block.append(el('b', null, titel));
  if (text) block.append(el('span', null, text));
  return block;
};

/** A chip that names a state: `gut`, `warn`, `fehler`, or `aus` for none of these. */
export function zustand(art: string, text: string): HTMLElement {
  return el('span', `k-zustand${art && art !== 'aus' ? ` k-zustand--${art}` : ''}`, text);
}

/** A row with a switch. It saves nothing itself. */
export function schalterzeile(
  titel: string,
  text: string | undefined,
  wert: boolean,
  beiWechsel: (an: boolean) => void,
): HTMLElement {
  const schalter = bau('button', {
    type: 'button',
    class: 'schalter',
    role: 'switch',
    'aria-checked': String(!!wert),
    'aria-label': titel,
  });
  schalter.addEventListener('click', () => {
    const an = schalter.getAttribute('aria-checked') !== 'true';
    schalter.setAttribute('aria-checked', String(an));
    beiWechsel(an);
  });
  return bau('div', { class: 'k-schalterzeile' }, textblock(titel, text), schalter);
}

/** Buttons of which one is chosen. */
export function wahl<T>(
  optionen: readonly (readonly [wert: T, text: string])[],
  jetzt: T,
  beiWahl: (wert: T) => void,
  beschriftung?: string,
): HTMLElement {
  const knoepfe = optionen.map(([wert, text]) => {
    const knopf = bau('button', { type: 'button', 'aria-pressed': String(wert === jetzt) }, text);
    knopf.addEventListener('click', () => {
      for (const k of knoepfe) k.setAttribute('aria-pressed', String(k === knopf));
      beiWahl(wert);
    });
    return knopf;
  });
  return bau('div', { class: 'k-wahl', role: 'group', 'aria-label': beschriftung }, ...knoepfe);
}

/** What stands where there is nothing yet, with the way to the first thing. */
export function leer(titel: string, text?: string, link?: string, linktext = 'Öffnen') {
  return bau(
    'div',
    { class: 'k-leer' },
    el('b', null, titel),
    text ? el('p', null, text) : null,
    link ? bau('a', { class: 'knopf knopf--umriss', href: link }, linktext) : null,
  );
}

/** A row with a title, a line below it, and something at its right end. */
export function zeile(titel: string, text?: string, rechts?: Inhalt | readonly Inhalt[]) {
  const knoten = bau('div', { class: 'k-zeile' }, textblock(titel, text));
  if (rechts) {
    const teile = [rechts].flat().filter((t): t is Node => !!t);
    knoten.append(bau('div', { class: 'k-rechts' }, ...teile));
  }
  return knoten;
}

export const VLKonsole = {
  el,
  holen,
  senden,
  einstellungen,
  standSetzen,
  speichern,
  autospeichern,
  meldung,
  zahl,
  vorZeit,
  dauer,
  datum,
  zustand,
  schalterzeile,
  wahl,
  leer,
  zeile,
  reiter,
};

declare global {
  interface Window {
    VLKonsole: typeof VLKonsole;
  }
}

window.VLKonsole = VLKonsole;
