import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { mengeText } from '../../../vermietung/gemeinsam/artikel.ts';
import { anteil, summe } from '../../../vermietung/gemeinsam/preis.ts';
import { istKurzfristig } from '../../../vermietung/gemeinsam/zeiten.ts';
import { euro, type Preis, type Preiszeile } from '../../gemeinsam/preis.ts';
import type { Seitendaten } from '../../gemeinsam/seitendaten.ts';

const AUF_ANFRAGE = 'auf Anfrage';
const GENAUER_PREIS = 'Den genauen Preis bestätigen wir mit der Antwort auf Ihre Anfrage.';
const UNVERBINDLICH = 'Unverbindlich. Bezahlt wird erst nach unserer Zusage.';
const ZUSAGE = 'Die Zusage sehen Sie auf Ihrem persönlichen Link.';

const zeile = (name: string, betrag: string, klasse = ''): Markup =>
  html`<li class="${klasse}"><span>${name}</span><span>${betrag}</span></li>`;

const kopf = (was: string, betrag: string, dazu: string | false): Markup =>
  html`<p class="ws-summe-kopf"><span>${was}</span><b>${betrag}</b>${dazu && html`<small>${dazu}</small>`}</p>`;

const einwand = (hinweis: string) =>
  hinweis && html`<p class="ws-meldung ws-belegt">${hinweis}</p>`;

/** Nothing to pay is a price too, unless a part of it has none yet. */
const hatPreis = ({ offen, summeCent }: Preis) => summeCent > 0 || !offen;

/** The price of one package as it is being put together. */
export function summeHtml(preis: Preis, hinweis: string, mitFormular: boolean): Markup {
  const { geschaetzt, offen, posten, summeCent } = preis;
  const zeilen = posten.filter(
    ({ art, summeCent: cent }) => art !== 'drin' && (art !== 'option' || cent !== 0),
  );
  return html`
    ${kopf(
      geschaetzt ? 'Voraussichtlich' : 'Ihr Preis',
      hatPreis(preis) ? euro(summeCent) : AUF_ANFRAGE,
      offen && summeCent > 0 && `+ ${AUF_ANFRAGE}`,
    )}
    ${
      zeilen.length > 1 &&
      html`<ul class="ws-posten">${zeilen.map((z) => zeile(z.name, betragVon(z), klasseVon(z)))}</ul>`
    }
    ${einwand(hinweis)}
    <p class="ws-klein">${geschaetzt ? GENAUER_PREIS : UNVERBINDLICH}</p>
    ${mitFormular && html`<button type="button" class="ws-knopf" data-konfig-anfragen>Mit dieser Auswahl anfragen</button>`}`;
}

const klasseVon = ({ art }: Preiszeile) => (art === 'rabatt' ? 'ws-abzug' : '');

function betragVon({ art, summeCent }: Preiszeile): string {
  if (summeCent !== 0) return euro(summeCent);
  return art === 'option' ? 'inklusive' : AUF_ANFRAGE;
}

function drinZeile({ menge, name, uebergabe }: Preiszeile): Markup {
  const text = menge > 1 ? `${menge} × ${name}` : name;
  return zeile(text, uebergabe ? 'inklusive' : 'im Paket', 'ws-leise');
}

function zusaetze(extras: readonly Preiszeile[]): Markup {
  const cent = summe(extras);
  const offen = extras.some(({ summeCent }) => summeCent === 0);
  const betrag = cent ? euro(cent) + (offen ? ` + ${AUF_ANFRAGE}` : '') : AUF_ANFRAGE;
  const einzeln = extras.map((extra) => {
    const menge = extra.einheit === 'tag' ? '' : mengeText(extra.menge, extra.einheit);
    return zeile(`${menge} ${extra.name}`.trim(), betragVon(extra), 'ws-einzeln');
  });
  return html`${zeile('Zusätze', betrag)}${einzeln}`;
}

function aufstellung(posten: readonly Preiszeile[]): Markup {
  const von = (art: Preiszeile['art']) => posten.filter((p) => p.art === art);
  const extras = von('extra');
  const uebrige = posten.filter(({ art }) => art !== 'extra' && art !== 'rabatt');
  return html`
    ${uebrige.map((p) => (p.art === 'drin' ? drinZeile(p) : zeile(p.name, betragVon(p))))}
    ${extras.length > 0 && zusaetze(extras)}
    ${von('rabatt').map((p) => zeile(p.name, betragVon(p), klasseVon(p)))}`;
}

function schlusswort(
  { geschaetzt, knapp }: Preis,
  { prozess, vorlaufTage = 0 }: NonNullable<Seitendaten['ablauf']>,
  tag: string,
): string {
  if (geschaetzt) return GENAUER_PREIS;
  if (prozess === 'angebot') {
    return 'Sie bekommen ein persönliches Angebot und nehmen es mit einem Klick an.';
  }
  if (prozess !== 'sofort') return UNVERBINDLICH;
  if (knapp.length > 0) {
    return `Nicht alles aus dem Paket ist an dem Tag frei: das prüfen wir erst. ${ZUSAGE}`;
  }
  return tag && istKurzfristig(tag, vorlaufTage)
    ? `So kurzfristig prüfen wir erst kurz. ${ZUSAGE}`
    : 'Ist der Tag frei, ist er nach dem Absenden fest für Sie.';
}

/** What the whole booking of a day comes to; `auf` keeps its lines unfolded. */
export function gesamtHtml(
  preis: Preis,
  hinweis: string,
  ablauf: Seitendaten['ablauf'],
  tag: string,
  auf = false,
): Markup {
  const { geschaetzt, offen, posten, summeCent } = preis;
  const { anzahlungProzent = 0, prozess } = ablauf ?? {};
  const anzahl = posten.filter(({ art }) => art !== 'drin').length;
  const betrag = [offen && 'ab', geschaetzt && 'ca.', euro(summeCent)].filter(Boolean).join(' ');
  return html`
    ${kopf(
      prozess === 'angebot' ? 'Richtpreis' : 'Gesamt',
      hatPreis(preis) ? betrag : AUF_ANFRAGE,
      offen && summeCent > 0 && `Rest ${AUF_ANFRAGE}`,
    )}
    <details ${auf && 'open'}>
      <summary>Aufstellung <small>${anzahl} Posten</small></summary>
      <ul class="ws-posten">${aufstellung(posten)}</ul>
    </details>
    ${einwand(hinweis)}
    ${
      prozess === 'anzahlung' &&
      anzahlungProzent > 0 &&
      summeCent > 0 &&
      html`<p>Anzahlung ${anzahlungProzent} %: ${euro(anteil(summeCent, anzahlungProzent))}. Fest ist der Termin, sobald sie da ist.</p>`
    }
    <p class="ws-klein">${schlusswort(preis, ablauf ?? {}, tag)}</p>`;
}
