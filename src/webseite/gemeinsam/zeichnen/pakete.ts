/*
 * Draws the section with the packages and the cards for occasions. pakete turns each package of
 * the page data into an article through karte, which gathers pictures, price, saving, contents and
 * options; anlasskarte draws a single occasion in a similar way. Both cards link to the target in
 * z.anfrage and go without a button where there is none.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { mengeText } from '../../../vermietung/gemeinsam/artikel.ts';
import { stundenzahl } from '../../../vermietung/gemeinsam/zeiten.ts';
import type { Paketkarte } from '../buendel.ts';
import { figur, paketArt } from '../figuren.ts';
import { euro } from '../preis.ts';
import { foto, kopfzeile, type Zeichnung } from './zeichnung.ts';

const KLEINE_BILDER = 6;

export const preisOderAnfrage = ({ price }: Pick<Paketkarte, 'price'>): string =>
  price || 'Preis auf Anfrage';

function paketBilder({ bild }: Zeichnung, paket: Paketkarte): Markup {
  // Files for which the lookup gives no address drop out here, so the counts and positions below
  // refer to pictures that can be shown.
  const bilder = paket.bilder.map(bild).filter(Boolean);
  const titelbild = bild(paket.titelbild);
  // The title picture leads only if it is among the package's own pictures; otherwise the first of
  // them does. Without any picture a figure takes the place.
  const haupt = bilder.includes(titelbild) ? titelbild : bilder[0];
  if (!haupt) return html`<div class="ws-paket-bild ws-ohne-bild">${figur(paketArt(paket))}</div>`;
  const kleine = bilder.slice(0, KLEINE_BILDER).map(
    (adresse, n) => html`
      <button type="button" data-paket-bild="${adresse}" aria-label="Bild ${n + 1}" aria-pressed="${String(adresse === haupt)}">
        <img src="${adresse}" alt="" loading="lazy">
      </button>`,
  );
  return html`
    <div class="ws-paket-bild">
      <img src="${haupt}" alt="${paket.name}" data-paket-hauptbild loading="lazy">
    </div>
    ${
      bilder.length > 1 &&
      html`<div class="ws-paket-bilder" role="group" aria-label="Weitere Bilder zu ${paket.name}">${kleine}</div>`
    }`;
}

/**
 * An amount whose text comes out empty is left off together with its brackets.
 */
const drin = ({ bausteine }: Paketkarte) =>
  bausteine.length > 0 &&
  html`<ul class="ws-drin">${bausteine.map(({ einheit, menge, name }) => {
    const zahl = mengeText(menge, einheit);
    return html`<li>${name}${zahl && ` (${zahl})`}</li>`;
  })}</ul>`;

/**
 * Gives false, which draws nothing, unless the package has a price and its parts cost more singly.
 * Amounts are in cents: 30000 singly against 25000 as a package is a saving of 5000, shown as 50
 * €.
 */
function ersparnis({ einzelCent, preisCent }: Paketkarte) {
  return (
    preisCent > 0 &&
    einzelCent > preisCent &&
    html`<p class="ws-einzeln"><s>einzeln ${euro(einzelCent)}</s> · Sie sparen ${euro(einzelCent - preisCent)}</p>`
  );
}

function karte(z: Zeichnung, paket: Paketkarte): Markup {
  const { beliebt, features, hours, id, name, optionen } = paket;
  // Finds a duration that the price text names already, such as "4 Std. 449 €" or "3h", so that
  // the card does not say it twice. A price such as "449 €" does not match, and the hours are
  // added after it.
  const genannt = /\d\s*-?(?:h\b|std|stunde)/i.test(paket.price);
  const dauer =
    hours && !genannt ? ` für ${stundenzahl(hours)} ${hours === 1 ? 'Stunde' : 'Stunden'}` : '';
  const wahl = optionen.length > 0;
  return html`
    <article class="ws-paket ${beliebt && 'ws-paket--beliebt'}" data-paket-karte="${id}">
      ${beliebt && html`<p class="ws-band">Beliebt</p>`}
      ${paketBilder(z, paket)}
      <div class="ws-paket-kopf">
        <h3>${name}</h3>
        <p class="ws-preis"><b>${preisOderAnfrage(paket)}</b>${dauer}</p>
        ${ersparnis(paket)}
      </div>
      <div class="ws-paket-inhalt">
        ${drin(paket)}
        ${features.length > 0 && html`<ul class="ws-merkmale">${features.map((f) => html`<li>${f}</li>`)}</ul>`}
        ${
          wahl &&
          html`<p class="ws-waehlbar">${figur('modul', 'ws-figur--klein')}Wählbar: ${optionen
            .map(({ titel }) => titel)
            .join(', ')}</p>`
        }
      </div>
      ${
        z.anfrage &&
        html`<a class="ws-knopf ${!beliebt && 'ws-knopf--rand'}" href="${z.anfrage}" data-paket="${id}">${name} ${wahl ? 'zusammenstellen' : 'anfragen'}</a>`
      }
    </article>`;
}

export const pakete = (z: Zeichnung): Markup | undefined => {
  const alle = z.daten.pakete ?? [];
  // Gives undefined instead of an empty grid, so that a caller can tell that there is nothing to
  // show and leave out the heading too.
  if (alle.length === 0) return undefined;
  return html`${kopfzeile('Pakete', 'Pakete und *Preise*')}
    <div class="ws-pakete">${alle.map((paket) => karte(z, paket))}</div>`;
};

/**
 * Figure for an occasion without a picture, by its group; a group that is not listed gets
 * 'kamera'.
 */
const GRUPPENFIGUR: Readonly<Record<string, string>> = {
  privat: 'deko',
  saison: 'deko',
  firma: 'modul',
  schule: 'premium',
  buehne: 'hintergrund',
  tradition: 'requisiten',
  motto: 'requisiten',
};

/** What the operator rents the booth for. */
export function anlasskarte(
  z: Zeichnung,
  { gruppe, name, unterzeile }: { gruppe: string; name: string; unterzeile: string },
  datei = '',
): Markup {
  const bild = foto(z, datei, name);
  return html`
    <article class="ws-anlass">
      ${
        bild
          ? html`<div class="ws-anlass-bild">${bild}</div>`
          : html`<div class="ws-anlass-bild ws-ohne-bild">${figur(GRUPPENFIGUR[gruppe] ?? 'kamera')}</div>`
      }
      <h3>${name}</h3>
      ${unterzeile && html`<p>${unterzeile}</p>`}
      ${
        z.anfrage &&
        html`<a class="ws-knopf ws-knopf--rand" href="${z.anfrage}" data-anlass="${name}">Für ${name} anfragen</a>`
      }
    </article>`;
}
