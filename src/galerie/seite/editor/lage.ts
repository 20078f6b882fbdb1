/** What the cards of the gallery editor share. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import type { Feierzahl } from '../../../feiern/gemeinsam/antworten.ts';
import type { Foto } from '../../../fotos/gemeinsam/foto.ts';
import type { Projektansicht, Projektliste } from '../../gemeinsam/projekt.ts';
import type { Aenderung } from './kopie.ts';

export type Texte = Pick<Projektansicht, 'titel' | 'untertitel' | 'oberzeile'>;

export interface Lage {
  readonly p: Projektansicht;
  /** The texts as they stand in their fields, also while the box trims them. */
  readonly texte: Texte;
  readonly bilder: readonly Foto[];
  /** The parties at which they were taken, the newest first. */
  readonly feiern: readonly Feierzahl[];
  /** Takes the pictures of one party, and no others. */
  feierWaehlen(feier: string): Promise<void>;
  readonly faceFinder: Projektliste['faceFinder'] | undefined;
  /** What the operator ticked or began, as long as the gallery is open. */
  readonly hier: {
    einwilligung: boolean;
    wartet: boolean;
    code: string | null;
    /** The party that was chosen last, and its pictures. */
    feier?: { feier: string; fotos: readonly string[] };
  };
  /** Changes the gallery and shows it, here and in the preview; see `Kopie.aendern`. */
  aendern(felder: Aenderung, sofort?: boolean): void;
  tippen(texte: Partial<Texte>): void;
  status(text: string, art?: 'fehler'): void;
  zeichnen(): void;
}

interface Gruppe<T> {
  titel: string;
  /** The card is already called so. */
  stumm?: boolean;
  notiz?: string;
  /** How its choices stand: `kacheln` or `chips`. */
  art?: 'kacheln' | 'chips';
  optionen: readonly { wert: T; inhalt: unknown; hinweis?: string; klasse?: string }[];
  jetzt: T | undefined;
  waehlen(wert: T): void;
}

/** Choices of which at most one holds. */
export function gruppe<T>(was: Gruppe<T>): TemplateResult {
  const { art = 'chips', jetzt, notiz, optionen, stumm = false, titel, waehlen } = was;
  return html`<fieldset class="ge-gruppe">
    <legend class=${stumm ? 'nur-vorlesen' : ''}>${titel}${notiz ? html` <small>${notiz}</small>` : nothing}</legend>
    <div class="ge-${art}">${optionen.map(
      ({ wert, inhalt, hinweis, klasse = '' }) =>
        html`<label class=${klasse} title=${hinweis ?? nothing}>
          <input type="radio" name=${titel} class="nur-vorlesen" .checked=${live(wert === jetzt)}
            @change=${() => waehlen(wert)}>${inhalt}</label>`,
    )}</div>
  </fieldset>`;
}

/** A name with one line below it. */
export const benannt = (name: string, text: string) =>
  html`<span class="ge-name"><b>${name}</b><small>${text}</small></span>`;

export const eintraege = <K extends string, T>(tabelle: Readonly<Record<K, T>>) =>
  Object.entries(tabelle) as [K, T][];

export const istBild = ({ type }: Foto) => type !== 'video';
