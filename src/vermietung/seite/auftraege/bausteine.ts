/** What a package is put together from, and how its price comes about. */
import { html, nothing } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { feld, wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import type { Artikel } from '../../gemeinsam/artikel.ts';
import { preistext } from './artikelworte.ts';
import { bausteineVon, type Paketentwurf, schaetzen, schaetzungstext } from './paketentwurf.ts';

/**
 * The first value of each pair goes into entwurf.summe: true means that the price is added up from
 * the parts.
 */
const PREISARTEN = [
  [false, 'Fester Preis'],
  [true, 'Summe der Bausteine'],
] as const;

/** Prints come in steps, and one step is hardly ever enough. */
const mengeZuerst = ({ einheit, schritt }: Artikel) =>
  String(einheit === 'abzug' ? 2 * (schritt || 50) : 1);

/**
 * The order of the tests matters: without any articles none are free either, and the second
 * sentence would claim that all of them are in the package.
 */
function auswahltext(artikel: readonly Artikel[], frei: readonly Artikel[]): string {
  if (artikel.length === 0) return 'Erst unter „Artikel“ anlegen';
  return frei.length === 0 ? 'Alle Artikel sind drin' : '+ Artikel ins Paket legen …';
}

/**
 * Works on the caller's draft directly and reports each change through geaendert; nothing is sent
 * from here.
 */
export function bausteinfelder(
  entwurf: Paketentwurf,
  artikel: readonly Artikel[],
  geaendert: () => void,
) {
  const setzen = (neu: Partial<Paketentwurf>) => {
    Object.assign(entwurf, neu);
    geaendert();
  };
  const drin = bausteineVon(entwurf, artikel);
  // An article already in the package is not offered again, so it can be added once and its amount
  // raised instead.
  const frei = artikel.filter(({ id }) => !entwurf.bausteine.some((b) => b.artikelId === id));
  const dazu = (e: Event) => {
    // The first option has an empty value and matches no article, so choosing it does nothing.
    const neu = frei.find(({ id }) => id === (e.target as HTMLSelectElement).value);
    if (!neu) return;
    // The amount is text, like the input that shows it. Prints in steps of 50 start with "100",
    // everything else with "1".
    const baustein = { artikelId: neu.id, menge: mengeZuerst(neu) };
    setzen({ bausteine: [...entwurf.bausteine, baustein] });
  };

  const reihe = ({ baustein, was }: (typeof drin)[number]) => {
    const pauschal = was.einheit === 'pauschal';
    // Changes the part in place, so the row keeps its object while the number is typed.
    const zaehlen = (e: Event) => {
      baustein.menge = (e.target as HTMLInputElement).value;
      geaendert();
    };
    // Removes by identity, which needs bausteineVon to hand on the draft's own objects and not
    // copies.
    const weg = () => setzen({ bausteine: entwurf.bausteine.filter((b) => b !== baustein) });
    // A flat-priced article has no amount to choose, so its input is locked. live compares with
    // what the input really holds, not with the last drawn value.
    return html`<li>
      <span>${was.name} · ${preistext(was)}</span>
      <input type="number" min="1" aria-label="Menge ${was.name}" ?disabled=${pauschal}
        .value=${live(baustein.menge)} @input=${zaehlen}>
      <button type="button" class="knopf knopf--still knopf--symbol" aria-label="${was.name} entfernen"
        @click=${weg}>×</button>
    </li>`;
  };

  // Shown with the summed price alone; the text stays in the draft when the operator switches to a
  // fixed price and back.
  const rabatt = feld(
    { art: 'text', titel: 'Rabatt %', tastatur: 'numeric', laenge: 2, hilfe: '0 bis 90' },
    entwurf.rabatt,
    (wert) => setzen({ rabatt: String(wert) }),
  );
  // live('') puts the select back on its first line after a choice. Without it lit-html would see
  // the same empty value as before and leave the chosen article standing.
  return html`<section class="bausteine">
    <h3>Bausteine aus deinen Artikeln</h3>
    <ul>${drin.map(reihe)}</ul>
    <select aria-label="Artikel ins Paket legen" ?disabled=${frei.length === 0} .value=${live('')} @change=${dazu}>
      <option value="">${auswahltext(artikel, frei)}</option>
      ${frei.map((was) => html`<option value=${was.id}>${was.name} · ${preistext(was)}</option>`)}
    </select>
    ${
      entwurf.bausteine.length > 0
        ? html`<div class="k-wahl" role="group" aria-label="Preis">
            ${wahlknoepfe<boolean>(PREISARTEN, entwurf.summe, (summe) => setzen({ summe }))}
          </div>${entwurf.summe ? rabatt : nothing}`
        : nothing
    }
    <p class="leise" role="status">${schaetzungstext(schaetzen(entwurf, artikel))}</p>
  </section>`;
}
