/*
 * Draws the extra sections of the page, with one builder for each kind, gathered in the table at
 * the end. A builder gets the drawing context and the fields of one entry, and gives back markup,
 * or undefined when the entry has nothing worth showing. Pictures and jump targets are asked of
 * the context, so a missing picture or a target the page lacks drops out of the markup while the
 * rest of the section stays.
 */
import { html } from '../../../gemeinsam/markup.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import type { Zusatz } from '../abschnitte.ts';
import type { Zusatztyp } from '../tabellen.ts';
import type { Bau } from './feste.ts';
import { anlasskarte, preisOderAnfrage } from './pakete.ts';
import { knopf } from './rahmen.ts';
import { absatz, betont, foto, kopfzeile } from './zeichnung.ts';

const aufmacher: Bau<[Zusatz<'aufmacher'>]> = (
  z,
  { bild, knopf: aufschrift, text, titel, ziel },
) => {
  // `foto` gives false where there is no picture, so this one value is both the markup and the
  // condition for the class, the picture and the veil over it.
  const hinten = foto(z, bild);
  if (!titel && !text && !hinten) return undefined;
  return html`
    <div class="ws-banner ${hinten && 'ws-mit-bild'}">
      ${hinten && html`<div class="ws-bild">${hinten}</div><div class="ws-schleier"></div>`}
      <div class="ws-innen">
        ${titel && html`<h2>${betont(titel)}</h2>`}
        ${absatz(text, 'ws-text')}
        ${aufschrift && z.zeigt(ziel) && knopf(`#${ziel}`, aufschrift)}
      </div>
    </div>`;
};

const freitext: Bau<[Zusatz<'freitext'>]> = (
  z,
  { bild, knopf: aufschrift, seite, text, titel, ziel },
) => {
  // A picture alone is not enough here, unlike in `aufmacher`, where it carries the section by
  // itself.
  if (!titel && !text) return undefined;
  // Without a picture the class becomes `ws-paar--ohne`, whatever side `seite` names.
  const daneben = foto(z, bild);
  return html`
    <div class="ws-paar ws-paar--${daneben ? seite : 'ohne'}">
      ${daneben && html`<div class="ws-bild">${daneben}</div>`}
      <div>
        ${titel && html`<h2>${betont(titel)}</h2>`}
        ${absatz(text, 'ws-text')}
        ${aufschrift && z.zeigt(ziel) && knopf(`#${ziel}`, aufschrift, 'ws-knopf--rand')}
      </div>
    </div>`;
};

const konfigurator: Bau<[Zusatz<'konfigurator'>]> = ({ daten }, { paket, text, titel }) => {
  // An empty `paket` keeps all packages. A set one keeps just its match, so the section disappears
  // once that package is gone from the data.
  const pakete = (daten.pakete ?? []).filter(({ id }) => !paket || id === paket);
  if (pakete.length === 0) return undefined;
  // Two packages with the ids a and b give `data-pakete="a,b"` and a choice between them; a single
  // one gets no choice. The places for options and sum are left empty here.
  return html`${kopfzeile('Preis', titel || 'Stellen Sie Ihr *Paket* zusammen', text)}
    <div class="ws-konfig" data-ws="konfig" data-pakete="${pakete.map(({ id }) => id).join(',')}">
      <div>
        ${
          pakete.length > 1 &&
          html`<div class="ws-konfig-pakete" role="radiogroup" aria-label="Paket">${pakete.map(
            (p) =>
              html`<button type="button" role="radio" aria-checked="false" data-konfig-paket="${p.id}"><b>${p.name}</b><span>${preisOderAnfrage(p)}</span></button>`,
          )}</div>`
        }
        <div class="ws-optionen" data-konfig-optionen></div>
      </div>
      <div class="ws-summe" data-konfig-summe aria-live="polite"></div>
    </div>`;
};

const anlaesse: Bau<[Zusatz<'anlaesse'>]> = (z, { bilder, liste, text, titel }) => {
  // An id without an entry in `anlassInfo` yields an empty list, which `flatMap` swallows, so the
  // cards keep the order of `liste` without gaps.
  const karten = liste.flatMap((id) => {
    const info = eintrag(z.daten.anlassInfo ?? {}, id);
    return info ? anlasskarte(z, info, eintrag(bilder, id)) : [];
  });
  if (karten.length === 0) return undefined;
  return html`${kopfzeile('Anlässe', titel || 'Für jeden *Anlass*', text)}
    <div class="ws-anlaesse">${karten}</div>`;
};

const stimmen: Bau<[Zusatz<'stimmen'>]> = (_, { liste, text, titel }) => {
  // Trimming serves the test alone; the words are drawn as they were entered.
  const echte = liste.filter((stimme) => stimme.text.trim());
  if (echte.length === 0) return undefined;
  return html`${kopfzeile('Stimmen', titel || 'Das sagen unsere *Kunden*', text)}
    <div class="ws-stimmen">${echte.map(
      ({ anlass, name, text: worte }) => html`
        <figure>
          <blockquote>${worte}</blockquote>
          ${
            (name || anlass) &&
            html`<figcaption>${name && html`<b>${name}</b>`}${anlass && html`<span>${anlass}</span>`}</figcaption>`
          }
        </figure>`,
    )}</div>`;
};

/**
 * The mapped type makes the compiler demand a builder for each `Zusatztyp`, and ties it to the
 * fields of that very kind.
 */
export const BAU_NEU: { readonly [T in Zusatztyp]: Bau<[Zusatz<T>]> } = {
  aufmacher,
  konfigurator,
  anlaesse,
  stimmen,
  freitext,
};
