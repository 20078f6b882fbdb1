/** Screens of the running program, each in the device that shows it. */
import { html, type Inhalt, type Markup } from '../../../gemeinsam/markup.ts';
import { aufruf, held } from '../bausteine.ts';
import { werbeseite } from '../seite.ts';
import type { Ziel } from '../wege.ts';

const GERAETE = {
  handy: [390, 844],
  ipad: [1024, 768],
  bildschirm: [1280, 720],
  laptop: [1440, 900],
} as const;

/** A screen by the name of its picture, what it shows, and a line below it. */
export type Schirm = readonly [
  geraet: keyof typeof GERAETE,
  bild: string,
  alt: string,
  zeile?: string,
];

export const geraet = ([art, bild, alt, zeile]: Schirm): Markup => {
  const [breite, hoehe] = GERAETE[art];
  return html`<figure class="geraet geraet--${art}"><img src="/assets/shot-${bild}.png" alt="${alt}" width="${breite}" height="${hoehe}" loading="lazy" decoding="async">${zeile && html`<figcaption>${zeile}</figcaption>`}</figure>`;
};

export const geraete = (...schirme: readonly Schirm[]): Markup =>
  html`<div class="geraete">${schirme.map(geraet)}</div>`;

export interface Blatt {
  titel: string;
  beschreibung: string;
  auge: string;
  ueberschrift: string;
  text: string;
  inhalt: Inhalt;
  danach: readonly [titel: string, text: string, ...ziele: Ziel[]];
}

/** A sheet that shows one thing and says where to go on. */
export const blatt = ({
  titel,
  beschreibung,
  auge,
  ueberschrift,
  text,
  inhalt,
  danach: [frage, antwort, ...ziele],
}: Blatt): string =>
  werbeseite({
    titel,
    beschreibung,
    kopf: html`<link rel="stylesheet" href="/vl/geraete.css">`,
    inhalt: html`${[held({ auge, titel: ueberschrift, text }), inhalt, aufruf(frage, antwort, ziele)]}`,
  });
