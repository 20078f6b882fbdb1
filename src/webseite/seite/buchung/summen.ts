/*
 * Turns a computed price into the markup of two totals: one for a single package with its request
 * button, one for a whole booking with a foldable list of lines. Both open with a headline amount
 * and close with the objection, if there is one, and an outlook on what follows the request. The
 * way of the request is worked out from the price, the rules and the day; it decides about the
 * deposit line and, unless a reservation or an estimate comes first, about the last sentence.
 * Nothing is kept between calls.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import {
  type Ablaufregeln,
  type Vorbehalt,
  vorbehalt,
  wegVon,
} from '../../../vermietung/gemeinsam/ablauf.ts';
import { mengeText } from '../../../vermietung/gemeinsam/artikel.ts';
import type { Ablauf } from '../../../vermietung/gemeinsam/buchung.ts';
import { anteil, summe } from '../../../vermietung/gemeinsam/preis.ts';
import { euro, type Preis, type Preiszeile } from '../../gemeinsam/preis.ts';
import type { Seitendaten } from '../../gemeinsam/seitendaten.ts';

/**
 * Stands where no amount is known, and is also added to a known one, as in "+ auf Anfrage" or
 * "Rest auf Anfrage".
 */
const AUF_ANFRAGE = 'auf Anfrage';
/** The operator's offer may name another. */
const RICHTPREIS = 'Richtpreis';
const GENAUER_PREIS = 'Den genauen Preis bestätigen wir mit der Antwort auf Ihre Anfrage.';
const ZUSAGE = 'Die Zusage sehen Sie auf Ihrem persönlichen Link.';
/** What happens after the request is sent, by the way that it goes. */
const DANACH: Readonly<Record<Ablauf, string>> = {
  anfrage: 'Unverbindlich. Bezahlt wird erst nach unserer Zusage.',
  sofort: 'Ist der Tag frei, ist er nach dem Absenden fest für Sie.',
  angebot: 'Sie bekommen ein persönliches Angebot und nehmen es mit einem Klick an.',
  anzahlung: 'Wohin die Anzahlung geht, steht nach dem Absenden auf Ihrem persönlichen Link.',
};
/**
 * Takes the place of the `angebot` sentence in `DANACH` where the rules set `perMail`.
 */
const PER_MAIL = 'Sie bekommen ein persönliches Angebot per E-Mail.';
/**
 * The reasons that hold back an immediate promise. The `Record` type demands a sentence for each,
 * so a new reason does not compile without one.
 */
const VORBEHALT: Readonly<Record<Vorbehalt, string>> = {
  reserviert: 'Der Tag ist gerade reserviert: wird er wieder frei, können wir Ihnen zusagen.',
  offen: 'Nicht alles hat schon einen Preis: den nennen wir Ihnen erst.',
  knapp: 'Nicht alles aus dem Paket ist an dem Tag frei: das prüfen wir erst.',
  kurzfristig: 'So kurzfristig prüfen wir erst kurz.',
};

type Ablaufdaten = Seitendaten['ablauf'];

/**
 * The spread comes last, so a rule of the page wins over the default. Without any rules the spread
 * adds nothing, and the request goes as a plain `anfrage` with 0 % deposit.
 */
const regelnVon = (ablauf: Ablaufdaten): Ablaufregeln => ({
  prozess: 'anfrage',
  anzahlungProzent: 0,
  vorlaufTage: 0,
  ...ablauf,
});
export const wegDer = (preis: Preis, ablauf: Ablaufdaten, tag: string): Ablauf =>
  wegVon(regelnVon(ablauf), preis, tag);

const zeile = (name: string, betrag: string, klasse = ''): Markup =>
  html`<li class="${klasse}"><span>${name}</span><span>${betrag}</span></li>`;

const kopf = (was: string, betrag: string, dazu: string | false): Markup =>
  html`<p class="ws-summe-kopf"><span>${was}</span><b>${betrag}</b>${dazu && html`<small>${dazu}</small>`}</p>`;

const einwand = (hinweis: string) =>
  hinweis && html`<p class="ws-meldung ws-belegt">${hinweis}</p>`;

/** Nothing to pay is a price too, unless a part of it has none yet. */
const hatPreis = ({ offen, summeCent }: Preis) => summeCent > 0 || !offen;

/** The price of one package as it is being put together. */
export function summeHtml(
  preis: Preis,
  hinweis: string,
  formular?: { ablauf: Ablaufdaten; tag: string },
): Markup {
  const { geschaetzt, offen, posten, summeCent } = preis;
  // The contents of the package are left out here, and so is an option that costs 0 with its price
  // settled. An option at 0 with an open price stays, and reads "auf Anfrage".
  const zeilen = posten.filter(
    ({ art, offen: auch, summeCent: cent }) =>
      art !== 'drin' && (art !== 'option' || cent !== 0 || auch),
  );
  // An offer is named `RICHTPREIS` even if the price is also an estimate. With a sum of 0 and an
  // open part the headline is only "auf Anfrage"; with 45000 cents and an open part it is the
  // amount, followed by "+ auf Anfrage". The list appears from two lines on, since a single one
  // would only repeat the headline.
  return html`
    ${kopf(
      formular?.ablauf?.prozess === 'angebot'
        ? RICHTPREIS
        : geschaetzt
          ? 'Voraussichtlich'
          : 'Ihr Preis',
      hatPreis(preis) ? euro(summeCent) : AUF_ANFRAGE,
      offen && summeCent > 0 && `+ ${AUF_ANFRAGE}`,
    )}
    ${
      zeilen.length > 1 &&
      html`<ul class="ws-posten">${zeilen.map((z) => zeile(z.name, betragVon(z), klasseVon(z)))}</ul>`
    }
    ${einwand(hinweis)}
    ${ausblick(preis, formular?.ablauf, formular?.tag ?? '')}
    ${formular && html`<button type="button" class="ws-knopf" data-konfig-anfragen>Mit dieser Auswahl anfragen</button>`}`;
}

const klasseVon = ({ art }: Preiszeile) => (art === 'rabatt' ? 'ws-abzug' : '');

/**
 * At 0 only an option with a settled price is "inklusive"; every other kind of line reads "auf
 * Anfrage". Other amounts are shown as they are, negative ones too.
 */
function betragVon({ art, offen, summeCent }: Preiszeile): string {
  if (summeCent !== 0) return euro(summeCent);
  return art === 'option' && !offen ? 'inklusive' : AUF_ANFRAGE;
}

function drinZeile({ menge, name, uebergabe }: Preiszeile): Markup {
  const text = menge > 1 ? `${menge} × ${name}` : name;
  return zeile(text, uebergabe ? 'inklusive' : 'im Paket', 'ws-leise');
}

function zusaetze(extras: readonly Preiszeile[]): Markup {
  const cent = summe(extras);
  // An extra at 0 counts as not yet priced, whatever its own `offen` says, which agrees with what
  // `betragVon` writes on its line.
  const offen = extras.some(({ summeCent }) => summeCent === 0);
  // Extras of 2000 and 0 cents give the amount for 2000 plus "+ auf Anfrage"; if the sum is 0,
  // only "auf Anfrage" remains.
  const betrag = cent ? euro(cent) + (offen ? ` + ${AUF_ANFRAGE}` : '') : AUF_ANFRAGE;
  const einzeln = extras.map((extra) => {
    // The unit `tag` shows no quantity; `trim` then removes the space that would be left before
    // the name.
    const menge = extra.einheit === 'tag' ? '' : mengeText(extra.menge, extra.einheit);
    return zeile(`${menge} ${extra.name}`.trim(), betragVon(extra), 'ws-einzeln');
  });
  return html`${zeile('Zusätze', betrag)}${einzeln}`;
}

function aufstellung(posten: readonly Preiszeile[]): Markup {
  const von = (art: Preiszeile['art']) => posten.filter((p) => p.art === art);
  const extras = von('extra');
  // Extras and discounts are taken out because they have places of their own: the other lines keep
  // their order, the extras follow under their subtotal, and discounts come last.
  const uebrige = posten.filter(({ art }) => art !== 'extra' && art !== 'rabatt');
  return html`
    ${uebrige.map((p) => (p.art === 'drin' ? drinZeile(p) : zeile(p.name, betragVon(p))))}
    ${extras.length > 0 && zusaetze(extras)}
    ${von('rabatt').map((p) => zeile(p.name, betragVon(p), klasseVon(p)))}`;
}

function schlusswort(preis: Preis, ablauf: Ablaufdaten, tag: string): string {
  // An estimate ends here, before `vorbehalt` is asked: of all the reservations only a reserved
  // day is still mentioned.
  if (preis.geschaetzt) {
    return preis.reserviert ? `${VORBEHALT.reserviert} ${GENAUER_PREIS}` : GENAUER_PREIS;
  }
  // A reason outranks the way of the request, so no sentence from `DANACH` promises a day that
  // still has to be checked.
  const grund = vorbehalt(regelnVon(ablauf), preis, tag);
  if (grund) return `${VORBEHALT[grund]} ${ZUSAGE}`;
  const weg = wegDer(preis, ablauf, tag);
  return weg === 'angebot' && ablauf?.perMail ? PER_MAIL : DANACH[weg];
}

/** What comes after the request, and the deposit that makes the day certain. */
function ausblick(preis: Preis, ablauf: Ablaufdaten, tag: string): Markup {
  const { anzahlungProzent } = regelnVon(ablauf);
  // Worked out for every price, but shown only where the way is `anzahlung`.
  const betrag = anteil(preis.summeCent, anzahlungProzent);
  return html`
    ${
      wegDer(preis, ablauf, tag) === 'anzahlung' &&
      html`<p>Anzahlung ${anzahlungProzent} %: ${euro(betrag)}. Fest ist der Termin, sobald sie da ist.</p>`
    }
    <p class="ws-klein">${schlusswort(preis, ablauf, tag)}</p>`;
}

/** What the whole booking of a day comes to; `auf` keeps its lines unfolded. */
export function gesamtHtml(
  preis: Preis,
  hinweis: string,
  ablauf: Ablaufdaten,
  tag: string,
  auf = false,
): Markup {
  const { geschaetzt, offen, posten, summeCent } = preis;
  // What the package holds is listed but not counted: 4 lines of `drin`, 2 extras and 1 discount
  // give "3 Posten" above 7 entries and the subtotal of the extras.
  const anzahl = posten.filter(({ art }) => art !== 'drin').length;
  // `filter` drops the words that do not apply: open and estimated gives "ab ca." before the
  // amount, neither gives the amount alone.
  const betrag = [offen && 'ab', geschaetzt && 'ca.', euro(summeCent)].filter(Boolean).join(' ');
  return html`
    ${kopf(
      ablauf?.prozess === 'angebot' ? RICHTPREIS : 'Gesamt',
      hatPreis(preis) ? betrag : AUF_ANFRAGE,
      offen && summeCent > 0 && `Rest ${AUF_ANFRAGE}`,
    )}
    <details ${auf && 'open'}>
      <summary>Aufstellung <small>${anzahl} Posten</small></summary>
      <ul class="ws-posten">${aufstellung(posten)}</ul>
    </details>
    ${einwand(hinweis)}
    ${ausblick(preis, ablauf, tag)}`;
}
