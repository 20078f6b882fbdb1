/*
 * Draws the booking form: choice of package, extra articles, handover, personal details and the
 * button. Small helpers build the labelled fields and article lines, and `buchung` puts them
 * together and leaves out groups that have no data. The markup is only the starting state. Empty
 * places marked with `data-ws` wait for options, sum and messages, and the button starts disabled,
 * so a script in the browser has to bring the form to life. Field names and data attributes are
 * what ties the two together and can't be renamed on one side alone.
 */
import { html, type Inhalt, type Markup } from '../../../gemeinsam/markup.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { EINHEITEN } from '../../../vermietung/gemeinsam/artikel.ts';
import { type Ablauf, NACHRICHT_HOECHSTENS } from '../../../vermietung/gemeinsam/buchung.ts';
import { type Artikelkarte, euro } from '../preis.ts';
import { wahlkarte } from './optionen.ts';
import { preisOderAnfrage } from './pakete.ts';
import { uebergabeHtml } from './uebergabefeld.ts';
import { kopfzeile, telLink, type Zeichnung } from './zeichnung.ts';

/** What the form's button says, by the way that the request goes. */
export const ABSENDEN: Readonly<Record<Ablauf, string>> = {
  anfrage: 'Unverbindlich anfragen',
  sofort: 'Verbindlich buchen',
  angebot: 'Angebot anfordern',
  anzahlung: 'Termin reservieren',
};

/**
 * Draws one extra that can be booked. A flat one is either taken or not and gets a checkbox; the
 * others get a number field between two buttons. All controls carry the article's id in their data
 * attributes, so that a click can be matched to its line.
 */
function artikelzeile({ einheit, id, name, preisCent, text }: Artikelkarte): Markup {
  // False for flat articles, so no unit follows their price.
  const je = einheit !== 'pauschal' && ` je ${EINHEITEN[einheit].einzeln}`;
  const steuerung =
    einheit === 'pauschal'
      ? html`<input type="checkbox" data-artikel="${id}" aria-label="${name} dazubuchen">`
      : html`<span class="ws-menge">
          <button type="button" data-minus="${id}" aria-label="${name}: weniger">−</button>
          <input data-menge="${id}" placeholder="0" inputmode="numeric" autocomplete="off" aria-label="${name}: Menge">
          <button type="button" data-plus="${id}" aria-label="${name}: mehr">+</button>
        </span>`;
  // A touch anywhere on the line ticks the box.
  const zeile = einheit === 'pauschal' ? 'label' : 'div';
  // The tag itself is filled in, and opening and closing tag take it from the same variable. A
  // price of 0 is shown as `auf Anfrage`, not as free.
  return html`
    <${zeile} class="ws-artikel" data-zeile="${id}">
      <span class="ws-wahl-worte"><b>${name}</b>${text && html`<small>${text}</small>`}</span>
      <span class="ws-wahl-preis">${preisCent ? html`+ ${euro(preisCent)}${je}` : 'auf Anfrage'}</span>
      ${steuerung}
    </${zeile}>`;
}

/**
 * Describes one input for `feld`. `neben` is the small print beside the label, `art` the input
 * type, which is `text` if left out, and `hoechstens` the longest entry in characters.
 */
interface Feld {
  text: string;
  neben?: string;
  art?: string;
  hoechstens?: number;
  muss?: boolean;
  /** Further attributes. */
  mehr?: Markup;
}

/**
 * The label encloses its input, which links the two without an id. It is separate from `feld` so
 * that the message, a `textarea`, can have the same frame.
 */
const beschriftet = ({ neben, text }: Feld, eingabe: Inhalt) =>
  html`<label class="ws-feld"><span>${text}${neben && html` <small>${neben}</small>`}</span>${eingabe}</label>`;

/**
 * `name` is the key under which the form hands over the value. Attributes whose setting is missing
 * are left out altogether.
 */
const feld = (name: string, f: Feld): Markup =>
  beschriftet(
    f,
    html`<input type="${f.art ?? 'text'}" name="${name}" ${f.hoechstens && html`maxlength="${f.hoechstens}"`} ${f.muss && 'required'} ${f.mehr}>`,
  );

/** Stands in place of the form where no script can send it. */
const ohneSkript = ({ w: { kontakt } }: Zeichnung) => html`
  <noscript><p>Das Anfrageformular braucht JavaScript. ${
    (kontakt.telefon || kontakt.email) && 'Sie erreichen uns auch direkt:'
  }
    ${kontakt.telefon && html`<a href="${telLink(kontakt.telefon)}">${kontakt.telefon}</a>`}
    ${kontakt.email && html`<a href="mailto:${kontakt.email}">${kontakt.email}</a>`}
  </p></noscript>`;

/**
 * The form has `novalidate`, so the browser doesn't stop it with messages of its own; `required`
 * and `maxlength` stay in the markup. `required` on the first radio button is enough, since it
 * applies to the whole group of the same name. The field for a discount code appears if either
 * `rabattcodes` or `codePruef` is set.
 */
export function buchung(z: Zeichnung): Markup {
  // Empty lists stand in for missing ones, so the checks on `length` below need no special case.
  const { ablauf, anfrageUrl, artikel = [], codePruef, pakete = [], rabattcodes } = z.daten;
  // Without a package there is nothing to book; only the web platform has a page for such a request.
  const absenden = pakete.length > 0 ? eintrag(ABSENDEN, ablauf?.prozess) : undefined;
  // Texts that the operator left empty are replaced in the heading below.
  const { buchungText, buchungTitel } = z.w.texte;
  // The operator's own text comes first. Without one, a personal link is promised only if there
  // are packages or an `anfrageUrl`; otherwise the text speaks of an answer by e-mail.
  return html`
    ${kopfzeile(
      'Anfrage',
      buchungTitel || 'Termin anfragen',
      buchungText ||
        (pakete.length > 0 || anfrageUrl
          ? 'Sie bekommen sofort einen persönlichen Link, auf dem Sie den Stand Ihrer Anfrage sehen.'
          : 'Schreiben Sie uns, was Sie vorhaben. Wir melden uns per E-Mail bei Ihnen.'),
    )}
    <form class="ws-formular" data-ws="buchung" novalidate>${ohneSkript(z)}
      <div class="ws-falle" aria-hidden="true">
        <label>Webseite <input type="text" name="website" tabindex="-1" autocomplete="off"></label>
      </div>
      ${
        pakete.length > 0 &&
        html`<fieldset>
          <legend>Paket</legend>
          <div class="ws-wahlen">${pakete.map((paket, n) =>
            wahlkarte(
              html`<input type="radio" name="paket" value="${paket.id}" ${n === 0 && 'required'}>`,
              { titel: paket.name, zusatz: preisOderAnfrage(paket) },
            ),
          )}</div>
        </fieldset>`
      }
      ${
        artikel.length > 0 &&
        html`<fieldset>
          <legend>Dazu buchen <small>(freiwillig)</small></legend>
          <div class="ws-artikelliste">${artikel.map(artikelzeile)}</div>
        </fieldset>`
      }
      <div class="ws-optionen" data-ws="optionen"></div>
      ${uebergabeHtml(z)}
      <div class="ws-summe" data-ws="summe" aria-live="polite" hidden></div>
      <div class="ws-felder">
        ${feld('date', { text: 'Datum der Feier', art: 'date', muss: true, mehr: html`min="${z.heute}"` })}
        ${feld('location', {
          text: 'Ort der Feier',
          hoechstens: 120,
          mehr: html`placeholder="Stadt oder Location"`,
        })}
        ${feld('name', {
          text: 'Ihr Name',
          hoechstens: 80,
          muss: true,
          mehr: html`autocomplete="name"`,
        })}
        ${feld('email', {
          text: 'E-Mail',
          art: 'email',
          hoechstens: 120,
          muss: true,
          mehr: html`autocomplete="email"`,
        })}
        ${feld('phone', {
          text: 'Telefon',
          neben: '(freiwillig)',
          art: 'tel',
          hoechstens: 40,
          mehr: html`autocomplete="tel"`,
        })}
        ${feld('zeit', {
          text: 'Uhrzeit',
          neben: '(ungefähr, freiwillig)',
          hoechstens: 40,
          mehr: html`placeholder="z. B. 19 bis 1 Uhr"`,
        })}
        ${beschriftet(
          { text: 'Nachricht', neben: '(freiwillig)' },
          html`<textarea name="message" rows="4" maxlength="${NACHRICHT_HOECHSTENS}" placeholder="Anlass, Gästezahl, Wünsche"></textarea>`,
        )}
        ${
          (rabattcodes || codePruef) &&
          html`<div>
            ${feld('rabattcode', {
              text: 'Rabattcode',
              neben: '(falls vorhanden)',
              hoechstens: 24,
              mehr: html`autocomplete="off" spellcheck="false"`,
            })}
            <p class="ws-meldung ws-belegt" data-ws="code" role="status"></p>
          </div>`
        }
      </div>
      <div class="ws-absenden">
        <button class="ws-knopf" disabled>${absenden ?? ABSENDEN.anfrage}</button>
        <p>Ihre Angaben verwenden wir nur, um Ihre Anfrage zu bearbeiten. Mehr dazu im <a href="#datenschutz">Datenschutz</a>.</p>
      </div>
      <p class="ws-meldung" role="status"></p>
    </form>`;
}
