/**
 * The building blocks of the public pages, for the build and for pages that fill themselves. Each
 * answers markup; how it looks stands in /vl/primitives.css.
 */
import { html, type Inhalt, type Markup } from '../../gemeinsam/markup.ts';
import type { Ziel } from './wege.ts';

export interface Bild {
  src: string;
  /** What it shows; empty for a picture that only decorates. */
  alt: string;
  breite: number;
  hoehe: number;
  art?: 'abzug' | 'schirm' | 'foto';
  schief?: boolean;
  unterschrift?: string;
  /** Seen as soon as the page opens, so it is not left for later. */
  sofort?: boolean;
  /** A short clip without sound, with the picture before it; the picture alone when unset. */
  clip?: string;
}

const klassen = (...namen: (string | false | undefined)[]) => namen.filter(Boolean).join(' ');

export const bild = ({
  src,
  alt,
  breite,
  hoehe,
  art = 'foto',
  schief,
  unterschrift,
  sofort,
  clip,
}: Bild): Markup =>
  html`<figure class="${klassen('vl-bild', `vl-bild--${art}`, schief && 'vl-bild--schief')}">${
    clip
      ? html`<video data-loop loading="lazy" src="${clip}" poster="${src}" width="${breite}" height="${hoehe}" aria-label="${alt}" muted playsinline preload="none"></video>`
      : html`<img src="${src}" alt="${alt}" width="${breite}" height="${hoehe}" decoding="async"${sofort ? html` fetchpriority="high"` : html` loading="lazy"`}>`
  }${unterschrift && html`<figcaption>${unterschrift}</figcaption>`}</figure>`;

const knopf = ([text, ziel]: Ziel, art: string) =>
  html`<a class="vl-btn vl-btn--touch vl-btn--${art}" href="${ziel}">${text}</a>`;

/** One main way, then the others. */
export const knoepfe = ([haupt, ...andere]: readonly Ziel[]): Markup =>
  html`<div class="vl-reihe">${haupt && knopf(haupt, 'primary')}${andere.map((ziel) => knopf(ziel, 'ghost'))}</div>`;

export interface Held {
  auge?: string;
  titel: string;
  text: string;
  knoepfe?: readonly Ziel[];
  bild?: Inhalt;
  grund?: 'ink';
}

/** The opening of a page: its one main heading, and beside it what it is about. */
export const held = ({
  auge,
  titel,
  text,
  knoepfe: ziele = [],
  bild: zeigt,
  grund,
}: Held): Markup =>
  html`<section class="${klassen('vl-sec vl-held', !zeigt && 'vl-held--allein', grund && `vl-sec--${grund}`)}"><div class="vl-held__text">${auge && html`<p class="vl-eyebrow">${auge}</p>`}<h1 class="vl-titel-1">${titel}</h1><p class="vl-lead">${text}</p>${ziele.length > 0 && knoepfe(ziele)}</div>${zeigt}</section>`;

export interface Teil {
  auge?: string;
  titel?: string;
  text?: string;
  /** A short note beside the heading, where no text stands below it. */
  notiz?: string;
  grund?: 'ink' | 'white' | 'amber';
  kompakt?: boolean;
  id?: string;
}

/** A section with its heading, on a ground of its own if it needs one. */
export const teil = (
  { auge, titel, text, notiz, grund, kompakt, id }: Teil,
  ...inhalt: Inhalt[]
): Markup =>
  html`<section class="${klassen('vl-sec', grund && `vl-sec--${grund}`, kompakt && 'vl-sec--kompakt')}"${id && html` id="${id}"`}>${
    (auge || titel || text) &&
    html`<div class="vl-kopf">${auge && html`<p class="vl-eyebrow">${auge}</p>`}${titel && html`<h2 class="vl-titel-2">${titel}</h2>`}${text ? html`<p class="vl-lead">${text}</p>` : notiz && html`<p class="vl-kopf__note">${notiz}</p>`}</div>`
  }${inhalt}</section>`;

export interface Karte {
  titel: string;
  text: string;
  schild?: string;
  /** Name of a line icon. */
  symbol?: string;
  ziel?: Ziel;
  bild?: Inhalt;
}

export const karten = (liste: readonly Karte[], spalten: 2 | 3 | 4 = 3): Markup =>
  html`<ul class="${klassen('vl-raster', spalten !== 3 && `vl-raster--${spalten}`)}">${liste.map(
    ({ titel, text, schild, symbol, ziel, bild: zeigt }) =>
      html`<li class="vl-karte">${zeigt}${schild && html`<span class="vl-badge">${schild}</span>`}${symbol && html`<span class="vl-symbol" data-symbol="${symbol}" style="--vl-symbol:url(/assets/icons/${symbol}.svg)" aria-hidden="true"></span>`}<h3 class="vl-titel-3">${titel}</h3><p>${text}</p>${ziel && html`<a class="vl-weiter" href="${ziel[1]}">${ziel[0]}</a>`}</li>`,
  )}</ul>`;

/** Text beside what shows it; `gedreht` puts the picture first on a wide window. */
export const paar = (
  { auge, titel, text, ziel }: { auge?: string; titel: string; text: Inhalt; ziel?: Ziel },
  zeigt: Inhalt,
  gedreht = false,
): Markup =>
  html`<div class="${klassen('vl-duo', gedreht && 'vl-duo--gedreht')}"><div class="vl-duo__text">${auge && html`<p class="vl-eyebrow">${auge}</p>`}<h2 class="vl-titel-2">${titel}</h2>${typeof text === 'string' ? html`<p class="vl-text">${text}</p>` : text}${ziel && html`<a class="vl-weiter" href="${ziel[1]}">${ziel[0]}</a>`}</div>${zeigt}</div>`;

export const zahlen = (liste: readonly (readonly [zahl: string, was: string])[]): Markup =>
  html`<dl class="vl-zahlen">${liste.map(([zahl, was]) => html`<div><dt>${was}</dt><dd>${zahl}</dd></div>`)}</dl>`;

export const schritte = (liste: readonly (readonly [titel: string, text: string])[]): Markup =>
  html`<ol class="vl-schritte">${liste.map(([titel, text]) => html`<li><h3 class="vl-titel-3">${titel}</h3><p>${text}</p></li>`)}</ol>`;

export const punkte = (liste: readonly string[]): Markup =>
  html`<ul class="vl-punkte">${liste.map((punkt) => html`<li>${punkt}</li>`)}</ul>`;

export const zeilen = (liste: readonly (readonly [was: string, wert: string])[]): Markup =>
  html`<dl class="vl-zeilen">${liste.map(([was, wert]) => html`<div><dt>${was}</dt><dd>${wert}</dd></div>`)}</dl>`;

/** Questions whose answers unfold, one at a time or each by itself; without scripts they stand open. */
export const fragen = (
  liste: readonly (readonly [frage: string, antwort: Inhalt])[],
  mehrere = false,
  ersteOffen = false,
): Markup =>
  html`<div class="${klassen('vl-akk', mehrere && 'vl-akk--mehrere')}">${liste.map(
    ([frage, antwort], n) =>
      html`<div class="vl-akk__zeile"><button type="button" class="vl-akk__kopf" aria-expanded="${String(ersteOffen && n === 0)}">${frage}</button><div class="vl-akk__inhalt"><div class="vl-akk__text"><p>${antwort}</p></div></div></div>`,
  )}</div>`;

/** The last word of a page: one sentence and the next step. */
export const aufruf = (titel: string, text: string, ziele: readonly Ziel[]): Markup =>
  teil(
    { grund: 'amber' },
    html`<div class="vl-aufruf"><h2 class="vl-titel-2">${titel}</h2><p class="vl-lead">${text}</p>${knoepfe(ziele)}</div>`,
  );
