import { html, nothing } from 'lit-html';
import type { Einstellungsfeld } from '../../../cockpit/seite/entwurf.ts';
import { giltAb } from '../../../cockpit/seite/feierhinweis.ts';
import { mitEnter } from '../../../cockpit/seite/felder.ts';
import type { Schluessel } from '../../gemeinsam/vorgaben.ts';
import { geraet, taste } from './konsole.ts';

/** A button that stores some of the settings. */
export interface Speichern {
  text: string;
  /** Said once the box has taken them. */
  gut: string;
  was: readonly Schluessel[];
  /** Puts in order what will be sent; throws what speaks against sending it. */
  vorher?(): void;
}

export interface Teil {
  titel?: string;
  text?: string;
  felder?: readonly Einstellungsfeld[] | (() => readonly Einstellungsfeld[]);
  /** What no field can say, below the fields. */
  eigenes?: () => unknown;
  speichern?: Speichern;
}

export interface Karte {
  titel: string;
  /** Stands behind the title, like a number of answers. */
  zusatz?: () => string;
  text?: string;
  teile: readonly Teil[];
  /** Whether this box has it at all. */
  da?: () => boolean;
}

/** Whatever shapes the evening goes to all screens together. */
export const ALLES: Speichern = {
  text: 'Live an alle Bildschirme pushen',
  gut: 'Live an alle Bildschirme gepusht',
  was: [
    'eventName',
    'tagline',
    'countdown',
    'countdownStyle',
    'textAnim',
    'modes',
    'mosaicMode',
    'mosaicCols',
    'mosaicStrength',
    'mosaicSticker',
    'mosaicTarget',
    'ticker',
    'greenscreen',
    'survey',
    'faceFinder',
    'arFilters',
    'aiArt',
    'voice',
    'sprachausloeser',
    'videoRahmen',
  ],
};

const gehoertZu =
  ({ was }: Speichern) =>
  (ort: string) =>
    was.some((schluessel) => schluessel === ort.split('.')[0]);

/** How the fields are called that were shown so far. */
const titelVon = new Map<string, string>();

/** Stores what was touched of these settings, and nothing else. */
export function speicherknopf(speichern: Speichern) {
  const sichern = async () => {
    speichern.vorher?.();
    const geaendert = geraet.offeneOrte.filter(gehoertZu(speichern));
    const geblieben = await geraet.speichern(gehoertZu(speichern));
    if (geblieben.length > 0) {
      const felder = geblieben.map((ort) => `„${titelVon.get(ort) ?? ort}“`);
      throw new Error(`Die Box hat nicht angenommen: ${felder.join(', ')}`);
    }
    return giltAb(geaendert, speichern.gut);
  };
  const offen = geraet.offeneOrte.some(gehoertZu(speichern));
  return taste(speichern.text, sichern, offen ? 'knopf--haupt' : '');
}

const felderVon = ({ felder = [] }: Teil) => (typeof felder === 'function' ? felder() : felder);

/** The settings that a card changes. */
export const orteVon = ({ teile }: Karte) => teile.flatMap(felderVon).map(({ ort }) => ort);

const teilZeigen = (teil: Teil) => {
  const { titel, text, eigenes, speichern } = teil;
  const liste = felderVon(teil);
  for (const { ort, titel: name } of liste) titelVon.set(ort, name);
  return html`<div class="teil">
    ${titel ? html`<h3>${titel}</h3>` : nothing}
    ${text ? html`<p class="leise">${text}</p>` : nothing}
    ${liste.length > 0 ? html`<div class="felder">${geraet.felder(liste)}</div>` : nothing}
    ${eigenes?.() ?? nothing}
    ${speichern ? html`<div class="knoepfe" data-enter>${speicherknopf(speichern)}</div>` : nothing}
  </div>`;
};

export const karteZeigen = ({ titel, zusatz, text, teile }: Karte) =>
  html`<section class="karte card" @keydown=${mitEnter}>
    <h2>${titel}${zusatz ? html` <small>${zusatz()}</small>` : nothing}</h2>
    ${text ? html`<p>${text}</p>` : nothing}
    ${teile.map(teilZeigen)}
  </section>`;
