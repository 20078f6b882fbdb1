/*
 * Draws the field in which a visitor chooses between delivery and pickup. uebergabeHtml takes the
 * rules that uebergabeRegeln finds in the page data, decides whether there is anything to ask, and
 * puts together radio cards from wahlkarte with inputs for distance and days. lieferpreis words
 * the delivery price both for the card and for the distance block.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { euro } from '../preis.ts';
import { type Uebergaberegeln, uebergabeRegeln } from '../uebergabe.ts';
import { wahlkarte } from './optionen.ts';
import type { Zeichnung } from './zeichnung.ts';

/**
 * Prices are in cents, and a missing price gets words instead of 0 €: 'auf Anfrage' for a flat
 * price, 'nach Entfernung' for one by distance. With kmCent 100 and freiKm 20 the text is "1 € je
 * km, 20 km frei".
 */
function lieferpreis({ art, freiKm, kmCent, preisCent }: Uebergaberegeln['lieferung']): string {
  if (art === 'inklusive') return 'inklusive';
  if (art === 'pauschal') return preisCent ? `+ ${euro(preisCent)}` : 'auf Anfrage';
  if (!kmCent) return 'nach Entfernung';
  return `${euro(kmCent)} je km${freiKm ? `, ${freiKm} km frei` : ''}`;
}

/** Delivery or pickup; nothing where there is nothing to choose or to say. */
export function uebergabeHtml({
  daten,
  heute,
}: Pick<Zeichnung, 'daten' | 'heute'>): Markup | false {
  const regeln = uebergabeRegeln(daten);
  if (!regeln) return false;
  const { abholung, lieferung } = regeln;
  const nachKm = lieferung.an && lieferung.art === 'km';
  // Delivery alone, at an inclusive or flat price, asks nothing of the visitor, so the field is
  // left out.
  if (!abholung.an && !nachKm) return false;
  // Only with both on offer are there radio cards. Delivery is then ticked beforehand, and the
  // pickup block starts hidden to match; with pickup alone that block is visible from the start.
  const beides = lieferung.an && abholung.an;
  const art = (wert: string, titel: string, zusatz: string, an = false) =>
    wahlkarte(html`<input type="radio" name="uebergabe" value="${wert}" ${an && 'checked'}>`, {
      titel,
      zusatz,
    });
  // min keeps days before today out of the date picker.
  const tag = (name: string, text: string) =>
    html`<label class="ws-feld">${text}<input type="date" name="${name}" min="${heute}"></label>`;
  const wo = [
    abholung.adresse && `Abholadresse: ${abholung.adresse}`,
    abholung.zeiten && `Abholzeiten: ${abholung.zeiten}`,
  ].filter(Boolean);

  return html`
    <fieldset class="ws-uebergabe" data-ws="uebergabe">
      <legend>${beides ? 'Lieferung oder Abholung' : lieferung.an ? 'Lieferung' : 'Abholung'}</legend>
      ${
        beides &&
        html`<div class="ws-wahlen">
          ${art('lieferung', 'Lieferung', lieferpreis(lieferung), true)}
          ${art('abholung', 'Abholung', abholung.nachlassCent ? euro(-abholung.nachlassCent) : '')}
        </div>`
      }
      ${
        nachKm &&
        html`<div data-ue="lieferung">
          <label class="ws-feld">Entfernung in km
            <input type="number" name="km" min="0" max="5000" step="1" inputmode="numeric" data-max-km="${lieferung.maxKm}">
          </label>
          <p>${lieferpreis(lieferung)}${lieferung.maxKm > 0 && `, höchstens ${lieferung.maxKm} km`}</p>
        </div>`
      }
      ${
        abholung.an &&
        html`<div data-ue="abholung" ${beides && 'hidden'}>
          <div class="ws-felder">${tag('abholTag', 'Abholtag')}${tag('rueckgabeTag', 'Rückgabetag')}</div>
          ${wo.length > 0 && html`<p>${wo.join(' · ')}</p>`}
        </div>`
      }
      <p class="ws-meldung" data-ue-hinweis role="status" hidden></p>
    </fieldset>`;
}
