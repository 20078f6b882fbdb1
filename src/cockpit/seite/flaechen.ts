/** What a page is drawn from: places for data that comes, fails, is missing, or is far too much. */
import { html, nothing, render, type TemplateResult } from 'lit-html';
import { AsyncDirective, directive } from 'lit-html/async-directive.js';
import { grundVon } from '../../seite/netz.ts';

/** A chip that names a state: `gut`, `warn`, `fehler`, or `aus` for none of these. */
export const zustand = (art: string, text: string) =>
  html`<span class=${art && art !== 'aus' ? `k-zustand k-zustand--${art}` : 'k-zustand'}>${text}</span>`;

/** A row with a title, a line below it, and something at its right end. */
export const zeile = (titel: string, text?: string, rechts?: unknown) =>
  html`<div class="k-zeile">
    <div class="k-text"><b>${titel}</b>${text ? html`<span>${text}</span>` : nothing}</div>
    ${rechts ? html`<div class="k-rechts">${rechts}</div>` : nothing}
  </div>`;

/** Nothing there yet, with the way to the first thing. */
export const leer = (titel: string, text = '', link = '', linktext = 'Öffnen') =>
  html`<div class="k-leer">
    <b>${titel}</b>
    ${text ? html`<p>${text}</p>` : nothing}
    ${link ? html`<a class="knopf knopf--umriss" href=${link}>${linktext}</a>` : nothing}
  </div>`;

/** Grey places for as many rows as will come, so that nothing jumps. */
export const laedt = (zeilen = 3) =>
  html`<div class="stapel" role="status" aria-label="Wird geladen …">
    ${Array.from({ length: zeilen }, () => html`<div class="geist"></div>`)}
  </div>`;

/** Why there is nothing to see, with another try. */
export const fehlschlag = (grund: unknown, nochmal: () => void) =>
  html`<div class="hinweis hinweis--fehler" role="alert">
    <span>Das ließ sich nicht laden: ${grundVon(grund)}</span>
    <button type="button" class="knopf knopf--umriss" @click=${nochmal}>Nochmal versuchen</button>
  </div>`;

/**
 * A place that asks for its data and draws them: grey rows until they are there, the reason if they
 * don't come. `neu` draws again what is there, `laden` asks again and keeps the old until others come.
 */
export function datenflaeche<T>(
  ort: HTMLElement,
  fragen: () => Promise<T>,
  zeigen: (daten: T) => unknown,
  zeilen?: number,
) {
  let daten: { da: T } | undefined;
  let gescheitert: { grund: unknown } | undefined;
  const neu = () => {
    const warum = gescheitert ? fehlschlag(gescheitert.grund, laden) : nothing;
    const ohne = gescheitert ? nothing : laedt(zeilen);
    render([warum, daten ? zeigen(daten.da) : ohne], ort);
  };
  const laden = async () => {
    gescheitert = undefined;
    neu();
    try {
      daten = { da: await fragen() };
    } catch (grund) {
      gescheitert = { grund };
    }
    neu();
  };
  ort.replaceChildren();
  laden();
  return { neu, laden };
}

class Liste extends AsyncDirective {
  private mehr = 0;

  override render<T>(
    eintraege: readonly T[],
    zeile: (eintrag: T, stelle: number) => unknown,
    zuerst = 20,
  ): TemplateResult {
    const sichtbar = zuerst + this.mehr;
    const rest = eintraege.length - sichtbar;
    const weitere = () => {
      this.mehr += zuerst * 2;
      this.setValue(this.render(eintraege, zeile, zuerst));
    };
    return html`${eintraege.slice(0, sichtbar).map(zeile)}
      ${
        rest > 0
          ? html`<button type="button" class="knopf knopf--still" @click=${weitere}>
              ${rest.toLocaleString('de-DE')} weitere zeigen</button>`
          : nothing
      }`;
  }
}

const mehrListe = directive(Liste);

/** The first rows of a list, and the others on request. */
export const liste = <T>(
  eintraege: readonly T[],
  zeile: (eintrag: T, stelle: number) => unknown,
  zuerst?: number,
) => mehrListe(eintraege, zeile as (eintrag: unknown, stelle: number) => unknown, zuerst);
