/*
 * Draws the choices that belong to a package as fieldsets of cards to tick. optionenHtml walks
 * through the options and hands each one the ids already chosen for it; optionenfeld then builds
 * one radio or checkbox card per choice through wahlkarte. Nothing is kept between calls: the
 * chosen ids, the group name and the picture lookup come from the caller.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import type { Paketkarte } from '../buendel.ts';
import { figur, figurArt } from '../figuren.ts';
import { aufpreisText, type Optionswahl } from '../preis.ts';

type Option = Paketkarte['optionen'][number];

/** One choice that a visitor ticks, drawn as a card. */
export const wahlkarte = (
  feld: Markup,
  { bild, text, titel, zusatz }: { bild?: Markup; titel: string; text?: string; zusatz?: string },
): Markup => html`
  <label class="ws-wahl">${feld}
    ${bild}
    <span class="ws-wahl-worte"><b>${titel}</b>${text && html`<small>${text}</small>`}</span>
    ${zusatz && html`<span class="ws-wahl-preis">${zusatz}</span>`}
  </label>`;

function optionenfeld(
  { id, mehrfach, pflicht, text, titel, wahl }: Option,
  gewaehlt: readonly string[],
  gruppe: string,
  bild: (datei: string) => string,
) {
  // One choice with a picture is enough to give all cards of the option a picture area, and a
  // choice without one then gets a drawn figure there. With no picture at all, a small figure
  // stands in the legend instead.
  const mitBildern = wahl.some((w) => bild(w.bild));
  // Read from the option's title and its choices' titles together; it serves as the fallback for a
  // choice whose own title yields no figure.
  const art = figurArt([titel, ...wahl.map((w) => w.titel)].join(' '));
  const karten = wahl.map((w) => {
    const adresse = bild(w.bild);
    const skizze = adresse
      ? html`<img class="ws-wahl-bild" src="${adresse}" alt="" loading="lazy">`
      : html`<span class="ws-wahl-bild ws-ohne-bild">${figur(figurArt(w.titel, art))}</span>`;
    // Radio buttons exclude each other by name, so the name joins area and option.
    return wahlkarte(
      html`<input type="${mehrfach ? 'checkbox' : 'radio'}" name="${gruppe}-${id}" value="${w.id}" data-option="${id}" ${gewaehlt.includes(w.id) && 'checked'}>`,
      {
        titel: w.titel,
        text: w.text,
        zusatz: aufpreisText(w),
        ...(mitBildern && { bild: skizze }),
      },
    );
  });
  return html`
    <fieldset class="ws-option" data-option="${id}">
      <legend>
        ${!mitBildern && figur(art, 'ws-figur--klein')}${titel}
        ${!pflicht && html`<small>freiwillig</small>`}
        ${mehrfach && html`<small>mehrere möglich</small>`}
      </legend>
      ${text && html`<p>${text}</p>`}
      <div class="ws-wahlen ${mitBildern && 'ws-wahlen--bilder'}">${karten}</div>
    </fieldset>`;
}

/**
 * What can be chosen of a package. `gruppe` keeps the fields of several such areas on one page apart;
 * `bild` gives the address of a picture by its file name.
 */
export const optionenHtml = (
  { optionen }: Pick<Paketkarte, 'optionen'>,
  wahl: Optionswahl,
  gruppe: string,
  bild: (datei: string) => string,
): Markup => html`${optionen.map((o) => optionenfeld(o, wahl[o.id] ?? [], gruppe, bild))}`;
