/**
 * What the operator's console pages are made of: reading from this box and saving into it with a
 * state that everybody sees, and builders for rows, switches, chips and tabs. There are no sample
 * values: what the box does not deliver is shown as an empty state.
 */
import { html, nothing, render, type TemplateResult } from 'lit-html';
import { bau } from '../../../seite/bau.ts';
import { holen, senden } from '../../../seite/netz.ts';
import { feld, wahlknoepfe } from '../../seite/felder.ts';
import * as kit from '../../seite/flaechen.ts';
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

/** What a template draws, for scripts that put their page together by hand. */
function alsElement(vorlage: TemplateResult): HTMLElement {
  const ort = document.createDocumentFragment();
  render(vorlage, ort);
  return ort.firstElementChild as HTMLElement;
}

/** The same for a control, which shows from then on what was chosen in it. */
function bedienbar<T>(
  steuerung: (wert: T, aendern: (wert: T) => void) => TemplateResult,
  anfang: T,
  beiWechsel: (wert: T) => void,
): HTMLElement {
  const ort = document.createDocumentFragment();
  const zeichnen = (wert: T) =>
    render(
      steuerung(wert, (neu) => {
        zeichnen(neu);
        beiWechsel(neu);
      }),
      ort,
    );
  zeichnen(anfang);
  return ort.firstElementChild as HTMLElement;
}

export const zustand = (art: string, text: string) => alsElement(kit.zustand(art, text));
export const leer = (...worte: Parameters<typeof kit.leer>) => alsElement(kit.leer(...worte));
export const zeile = (titel: string, text?: string, rechts?: Inhalt | readonly Inhalt[]) =>
  alsElement(kit.zeile(titel, text, rechts));

/** A row with a switch. It saves nothing itself. */
export const schalterzeile = (
  titel: string,
  text: string | undefined,
  wert: boolean,
  beiWechsel: (an: boolean) => void,
) =>
  bedienbar<unknown>(
    (an, aendern) => feld({ art: 'schalter', titel, hilfe: text }, an, aendern),
    wert,
    (an) => beiWechsel(an === true),
  );

/** Buttons of which one is chosen. */
export const wahl = <T>(
  optionen: readonly (readonly [wert: T, text: string])[],
  jetzt: T,
  beiWahl: (wert: T) => void,
  beschriftung?: string,
) =>
  bedienbar(
    (wert, aendern) =>
      html`<div class="k-wahl" role="group" aria-label=${beschriftung ?? nothing}>
        ${wahlknoepfe(optionen, wert, aendern)}
      </div>`,
    jetzt,
    beiWahl,
  );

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
