/** The card in which the pictures of a gallery are chosen. */
import { html } from 'lit-html';
import { guard } from 'lit-html/directives/guard.js';
import { live } from 'lit-html/directives/live.js';
import { zahl } from '../../../cockpit/seite/worte.ts';
import type { Foto } from '../../../fotos/gemeinsam/foto.ts';
import { datumText } from '../../../gemeinsam/tage.ts';
import { inhaltGleich } from '../../../gemeinsam/vergleich.ts';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import { istBild, type Lage } from './lage.ts';

/**
 * Renders the card from the given `Lage` and keeps no state of its own. Each click works out a
 * complete new list of names and hands it to `aendern`; which tiles look chosen is read from
 * `p.fotos` again at every rendering. Pictures are known by their names throughout.
 */
const namen = (bilder: readonly Foto[]) => bilder.map(({ name }) => name);

/** The party whose pictures are chosen shows as long as nobody takes others. */
function feierwahl({ feiern, feierWaehlen, hier, p }: Lage) {
  // The remembered party counts only while its list still matches `p.fotos`; otherwise `jetzt` is
  // undefined and the disabled first option shows. `live` compares with the DOM, because the
  // browser changes the selection without lit-html knowing.
  const jetzt = inhaltGleich(hier.feier?.fotos, p.fotos) ? hier.feier?.feier : undefined;
  const waehlen = (e: Event) => feierWaehlen((e.target as HTMLSelectElement).value);
  return html`<select aria-label="Bilder einer Feier" @change=${waehlen}>
    <option value="" disabled .selected=${live(jetzt === undefined)}>Feier wählen</option>
    ${feiern.map(
      ({ datum = '', feier, name }) =>
        html`<option value=${feier} .selected=${live(feier === jetzt)}>${[name, datumText(datum)].filter(Boolean).join(' · ')}</option>`,
    )}
  </select>`;
}

export function bilderkarte(lage: Lage) {
  const { aendern, bilder, p } = lage;
  // `umschalten` rebuilds the choice from `bilder`: with a, b, c on the box and only c chosen, a
  // click on a gives [a, c]. A chosen name that is no longer in `bilder` drops out at that click.
  const gewaehlt = new Set(p.fotos);
  const setzen = (fotos: string[]) => aendern({ fotos });
  // The box's own order, whatever the order of the clicks
  const umschalten = (name: string) =>
    setzen(namen(bilder).filter((n) => (n === name ? !gewaehlt.has(name) : gewaehlt.has(n))));
  // Tiles are drawn inside `guard`, which compares `bilder` and `p.fotos` by identity. A list
  // changed in place would leave the old tiles standing, and anything else a tile comes to depend
  // on must join those keys.
  const kachel = (bild: Foto) => {
    const { name, time, url } = bild;
    const an = gewaehlt.has(name);
    const wann = new Date(time).toLocaleString('de-DE');
    return html`<button type="button" aria-pressed=${an ? 'true' : 'false'}
      aria-label="${an ? 'Gewählt' : 'Nicht gewählt'}: Bild vom ${wann}" @click=${() => umschalten(name)}>${
        istBild(bild)
          ? html`<img src=${kleinesBild(bild)} alt="" loading="lazy" decoding="async">`
          : html`<video src="${url}#t=0.01" muted playsinline preload="metadata"></video>`
      }</button>`;
  };
  return html`<section class="karte">
    <h2>Bilder <small class="leise">${zahl(gewaehlt.size)} von ${zahl(bilder.length)} gewählt</small></h2>
    ${
      bilder.length > 0
        ? html`<div class="knoepfe">
              <button type="button" class="knopf" @click=${() => setzen(namen(bilder))}>Alle</button>
              <button type="button" class="knopf" @click=${() => setzen([])}>Keine</button>
              ${feierwahl(lage)}
            </div>
            <div class="ge-bilder">${guard([bilder, p.fotos], () => bilder.map(kachel))}</div>`
        : html`<p class="leise">Auf der Box liegen noch keine Bilder.</p>`
    }
  </section>`;
}
