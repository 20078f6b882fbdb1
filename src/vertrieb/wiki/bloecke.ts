/**
 * What an article is put together from. Texts are written as people type them:
 *
 *   **wichtig**                        bold
 *   [Pakete schnüren](#pakete-…)       another article
 *   [Preise](/preise.html)             a page of the public web site
 *   {material-planer: Rolle einlegen}  a name as it stands on that page of this program
 */
import { WEBSEITE } from '../../gemeinsam/konfiguration.ts';
import { alsText, html, type Inhalt, Markup } from '../../gemeinsam/markup.ts';

/** A part of an article: as it is shown, and the words that the search reads. */
export interface Block {
  html: Markup;
  text: string;
}

const ZEICHEN = /\*\*(.+?)\*\*|\{[a-z-]+: ([^}]+)\}|\[([^\]]+)\]\(([#/][^)]+)\)/g;

export const link = (ziel: string, inhalt: Inhalt): Markup =>
  ziel.startsWith('#')
    ? html`<a href="${ziel}">${inhalt}</a>`
    : html`<a href="${WEBSEITE + ziel}" target="_blank" rel="noopener">${inhalt}</a>`;

export const satz = (text: string): Markup =>
  new Markup(
    alsText(text).replace(ZEICHEN, (_, fett, name, wort, ziel) =>
      ziel ? String(link(ziel, new Markup(wort))) : `<b>${fett ?? name}</b>`,
    ),
  );

export const blank = (text: string): string =>
  text.replace(ZEICHEN, (_, fett, name, wort) => fett ?? name ?? wort);

const block = (markup: Markup, ...texte: string[]): Block => ({
  html: markup,
  text: texte.map(blank).join(' '),
});

export const absatz = (text: string): Block => block(html`<p>${satz(text)}</p>`, text);

export const punkte = (...texte: string[]): Block =>
  block(html`<ul class="liste">${texte.map((t) => html`<li>${satz(t)}</li>`)}</ul>`, ...texte);

export const schritte = (...texte: string[]): Block =>
  block(
    html`<ol class="wiki-schritte">${texte.map((t) => html`<li>${satz(t)}</li>`)}</ol>`,
    ...texte,
  );

export const tabelle = (kopf: readonly string[], ...zeilen: readonly string[][]): Block =>
  block(
    html`<div class="wiki-tabelle"><table><thead><tr>${kopf.map((k) => html`<th scope="col">${k}</th>`)}</tr></thead><tbody>${zeilen.map(
      ([name = '', ...zellen]) =>
        html`<tr><th scope="row">${satz(name)}</th>${zellen.map((z) => html`<td>${satz(z)}</td>`)}</tr>`,
    )}</tbody></table></div>`,
    ...zeilen.flat(),
  );

const kasten = (art: string, marke: string) => (text: string) =>
  block(html`<p class="wiki-kasten wiki-kasten--${art}"><b>${marke}</b> ${satz(text)}</p>`, text);
export const tipp = kasten('tipp', 'Tipp');
export const achtung = kasten('achtung', 'Achtung');

type Zeile = readonly [was: string, wert: string];

const reihe = ([was, wert]: Zeile, n: number, klasse?: Markup) =>
  html`<div${klasse} style="--i:${n}"><dt>${satz(was)}</dt><dd>${satz(wert)}</dd></div>`;

/** Label and value, one under the other; a sum stands out at the end. */
export const zeilen = (alle: readonly Zeile[], summe?: Zeile): Block =>
  block(
    html`<dl class="wiki-zeilen">${alle.map((z, n) => reihe(z, n))}${summe && reihe(summe, alle.length, html` class="wiki-summe"`)}</dl>`,
    ...alle.flat(),
  );

/** A text to send; what has to be filled in stands in square brackets. */
export const muster = (text: string): Block => ({
  html: html`<div class="wiki-muster"><span>Mustertext zum Übernehmen</span><button class="wiki-kopieren" type="button" hidden>Kopieren</button><pre>${text}</pre></div>`,
  text,
});

export const fazit = (text: string): Block =>
  block(html`<p class="wiki-fazit">${satz(text)}</p>`, text);
