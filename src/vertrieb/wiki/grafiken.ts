/** The graphics of the articles that are built from markup. Their parts appear in the order of `--i`. */
import { html, type Inhalt, type Markup } from '../../gemeinsam/markup.ts';
import { ikon } from './artikel.ts';
import { satz } from './bloecke.ts';
import type { Ikon } from './symbole.ts';

const bild = (name: string, inhalt: Inhalt, alt?: string): Markup =>
  html`<figure class="wiki-grafik wg-${name}"${alt && html` role="img" aria-label="${alt}"`}>${inhalt}</figure>`;

const platz = (n: number) => html` style="--i:${n}"`;
const fuss = (text?: string) => text && html`<p class="wg-fuss">${text}</p>`;

type Station = readonly [bild: Ikon, name: string, notiz: string];

/** Stations one after the other; with `zeit` along a time line. */
export const stationen = (
  name: string,
  punkte: readonly Station[],
  { art = 'pfeile', legende }: { art?: 'pfeile' | 'zeit'; legende?: string } = {},
): Markup =>
  bild(name, [
    html`<ol class="wg-reihe wg-reihe--${art}">${punkte.map(
      ([bild, was, notiz], n) =>
        html`<li${platz(n)}><span class="wg-punkt">${ikon(bild)}</span><b>${was}</b><small>${notiz}</small></li>`,
    )}</ol>`,
    fuss(legende),
  ]);

/** The steps of an editor, and the screen that the open one changes. */
export const editorreiter = (reiter: readonly string[], an: string, knopf: string, alt: string) =>
  bild(
    'reiter',
    html`<div class="wg-editor"><div class="wg-chips">${reiter.map(
      (name, n) =>
        html`<span class="wg-chip${name === an && ' wg-chip--an'}"${platz(n)}>${name}</span>`,
    )}</div><span class="wg-pfeil-rechts"></span><div class="wg-schirm"><span class="wg-schirm-punkte"><i></i><i></i><i></i></span><span class="wg-schirm-knopf">${knopf}</span></div></div>`,
    alt,
  );

const MARKEN = {
  K: ['kern', 'Kern'],
  d: ['dazu', 'passt dazu'],
  '-': ['leer', 'nicht nötig'],
} as const;

/** Occasions against modules. Each row is written as its marks: `K` core, `d` goes well, `-` none. */
export const matrix = (
  module: readonly (readonly [Ikon, string])[],
  anlaesse: Readonly<Record<string, string>>,
): Markup =>
  bild('matrix', [
    html`<div class="wg-matrix" role="table" aria-label="Welche Module zu welchem Anlass"><div class="wg-mz wg-mz--kopf" role="row"><span role="columnheader">Anlass</span>${module.map(
      ([bild, name]) => html`<span role="columnheader">${ikon(bild)}${name}</span>`,
    )}</div>${Object.entries(anlaesse).map(
      ([anlass, marken], n) =>
        html`<div class="wg-mz" role="row"${platz(n)}><span role="rowheader">${anlass}</span>${[
          ...marken,
        ].map((zeichen) => {
          const [art, name] = MARKEN[zeichen as keyof typeof MARKEN];
          return html`<span role="cell"><i class="wg-mk wg-mk--${art}"${art !== 'leer' && html` title="${name}"`}></i><span class="nur-vorlesen">${name}</span></span>`;
        })}</div>`,
    )}</div>`,
    html`<p class="wg-fuss" aria-hidden="true"><i class="wg-mk wg-mk--kern"></i> Kern <i class="wg-mk wg-mk--dazu"></i> passt dazu</p>`,
  ]);

/** A question, and where each answer leads. */
export const baum = (name: string, wurzel: string, aeste: readonly Station[]): Markup =>
  bild(
    name,
    html`<div class="wg-baum"><b class="wg-wurzel">${wurzel}</b><div class="wg-aeste">${aeste.map(
      ([bild, was, tun], n) =>
        html`<div class="wg-ast"${platz(n)}>${ikon(bild)}<b>${was}</b><span>${satz(tun)}</span></div>`,
    )}</div></div>`,
  );

/** What a sum is made of; the last block is the one that grows. */
export const bausteine = (
  name: string,
  steine: readonly (readonly [name: string, notiz: string])[],
  legende?: string,
): Markup =>
  bild(name, [
    html`<div class="wg-stapel">${steine.map(
      ([was, notiz], n) =>
        html`${n > 0 && html`<span class="wg-plus" aria-hidden="true">+</span>`}<div class="wg-stein wg-stein--${'abcd'.charAt(n)}"${platz(n)}><b>${was}</b><small>${notiz}</small></div>`,
    )}</div>`,
    fuss(legende),
  ]);

/** Three packages side by side; the ribbon names the middle one. */
export const pakete = (
  alle: readonly (readonly [name: string, preis: string, darin: string])[],
  band: string,
): Markup =>
  bild(
    'pakete',
    html`<div class="wg-pakete">${alle.map(
      ([name, preis, darin], n) =>
        html`<div class="wg-paket${n === 1 && ' wg-paket--top'}"${platz(n)}>${n === 1 && html`<span class="wg-band">${band}</span>`}<b>${name}</b><strong>${preis}</strong><small>${darin}</small></div>`,
    )}</div>`,
  );

export const vertragsblatt = (titel: string, punkte: readonly string[], unterschrift: string) =>
  bild(
    'vertrag',
    html`<div class="wg-papier"><b class="wg-papier-titel">${titel}</b><ul>${punkte.map(
      (punkt, n) => html`<li${platz(n)}><i class="wg-haken" aria-hidden="true"></i>${punkt}</li>`,
    )}</ul><span class="wg-unterschrift">${unterschrift}</span></div>`,
  );

export const kofferplan = (
  faecher: Readonly<Record<'drucker' | 'papier' | 'kabel' | 'deko' | 'klein', string>>,
): Markup =>
  bild(
    'koffer',
    html`<div class="wg-koffer">${Object.entries(faecher).map(
      ([fach, inhalt], n) =>
        html`<span class="wg-fach wg-fach--${fach}"${platz(n)}>${inhalt}</span>`,
    )}</div>`,
  );

/** The start page of a web site, the pages below it, and those below them. */
export const seitenplan = (
  start: string,
  seiten: readonly string[],
  blaetter: readonly string[],
): Markup => {
  const reihe = (namen: readonly string[], art: string, ab: number) =>
    html`<div class="wg-plan-reihe">${namen.map((name, n) => html`<span class="wg-seite${art}"${platz(ab + n)}>${name}</span>`)}</div>`;
  return bild(
    'seitenplan',
    html`<div class="wg-plan"><span class="wg-seite wg-seite--start"${platz(0)}>${start}</span>${reihe(seiten, '', 1)}${reihe(blaetter, ' wg-seite--blatt', 4)}</div>`,
  );
};

/** Seven days; what is posted on a day, and the day of the event. */
export const wochenplan = (
  tage: readonly (readonly [tag: string, was?: string, art?: 'post' | 'event'])[],
  legende: string,
): Markup =>
  bild('wochenplan', [
    html`<div class="wg-woche">${tage.map(
      ([tag, was, art], n) =>
        html`<div class="wg-tag${art && ` wg-tag--${art}`}"${platz(n)}><b>${tag}</b><span>${was}</span></div>`,
    )}</div>`,
    fuss(legende),
  ]);

const MONATE = ['Jan', 'Feb', 'Mär', 'Apr', 'Mai', 'Jun', 'Jul', 'Aug', 'Sep', 'Okt', 'Nov', 'Dez'];

/** When which kind of event is booked, from month to month (1 to 12). */
export const saisonplan = (
  arten: readonly (readonly [name: string, von: number, bis: number])[],
  legende: string,
): Markup =>
  bild(
    'saison',
    [
      html`<div class="wg-saison" aria-hidden="true"><div class="wg-monate"><span></span>${MONATE.map((m) => html`<span>${m}</span>`)}</div>${arten.map(
        ([name, von, bis], n) =>
          html`<div class="wg-zeile"${platz(n)}><b>${name}</b><i class="wg-balken wg-balken--${'abcde'.charAt(n)}" style="--von:${von + 1};--bis:${bis + 2}"></i></div>`,
      )}</div>`,
      fuss(legende),
    ],
    `Saison: ${arten.map(([name, von, bis]) => `${name} ${MONATE[von - 1]} bis ${MONATE[bis - 1]}`).join(', ')}.`,
  );

/** Where the customer's brand stands at an event. */
export const markenflaechen = (flaechen: readonly Station[], legende: string): Markup =>
  bild('markenflaechen', [
    html`<div class="wg-marke">${flaechen.map(
      ([bild, name, notiz], n) =>
        html`<div class="wg-flaeche wg-flaeche--${n}"${platz(n)}>${ikon(bild)}<span class="wg-logo">Logo</span><b>${name}</b><small>${notiz}</small></div>`,
    )}</div>`,
    fuss(legende),
  ]);
