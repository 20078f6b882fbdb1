import { html, type Markup } from '../../gemeinsam/markup.ts';
import { type Block, blank, link, satz } from './bloecke.ts';
import { ikonAdresse } from './gemeinsam/ikon.ts';
import { worte } from './gemeinsam/suche.ts';
import type { Ikon } from './symbole.ts';

/** A heading and what stands below it. */
export type Abschnitt = readonly [titel: string, ...bloecke: Block[]];

/** An article as its author writes it. */
export interface Entwurf {
  id: string;
  titel: string;
  /** One sentence below the title and in the results of the search. */
  kurz: string;
  minuten: number;
  ikon: Ikon;
  /** The answer in a few sentences, for whoever reads no further. */
  kern: string;
  grafik?: Markup;
  teile: readonly Abschnitt[];
  beispiel: Abschnitt;
  /** Other articles by id, or pages of the public web site with their name. */
  weiter: readonly (`#${string}` | readonly [seite: `/${string}`, name: string])[];
}

export const ikon = (name: Ikon): Markup =>
  html`<svg class="ikon" aria-hidden="true" focusable="false"><use href="${ikonAdresse(name)}"></use></svg>`;

const inhalt = (bloecke: readonly Block[]) => bloecke.map((block) => block.html);

export const alsHtml = (
  { kern, grafik, teile, beispiel: [titel, ...bloecke], weiter }: Entwurf,
  zu: (id: string) => Pick<Entwurf, 'titel' | 'ikon'>,
): string =>
  String(
    html`<div class="wiki-kern"><b>Kurz gesagt</b><p>${satz(kern)}</p></div>${grafik}${teile.map(
      ([ueber, ...darin]) =>
        html`<section class="wiki-teil" id="${worte(ueber).join('-')}"><h2>${ueber}</h2>${inhalt(darin)}</section>`,
    )}<section class="wiki-teil wiki-beispiel" id="beispiel"><span class="wiki-beispiel-marke">Beispiel</span><h2>${titel}</h2>${inhalt(bloecke)}</section><nav class="wiki-weiter" aria-label="Weiterlesen"><b>Weiterlesen</b>${weiter.map(
      (ziel) => {
        if (typeof ziel !== 'string') return link(ziel[0], ziel[1]);
        const anderer = zu(ziel.slice(1));
        return link(ziel, [ikon(anderer.ikon), anderer.titel]);
      },
    )}</nav>`,
  );

/** All words of an article that its reader sees as text, in reading order. */
export const alsSuchtext = ({ kern, teile, beispiel }: Entwurf): string =>
  [
    blank(kern),
    ...[...teile, beispiel].flatMap(([titel, ...bloecke]) => [
      titel,
      ...bloecke.map((b) => b.text),
    ]),
  ].join(' ');
