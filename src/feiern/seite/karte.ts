/** What the cards of the parties are made of, at the box and in the account. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { datumText, vonHeuteAus } from '../../gemeinsam/tage.ts';
import { grundVon } from '../../seite/netz.ts';
import type { Ort, Projekt } from '../gemeinsam/feier.ts';
import type { Feier } from './dialog.ts';
import { fragen } from './fragen.ts';
import type { Box } from './schritte.ts';
import { type Symbolname, symbol } from './symbole.ts';

/** A party as its list names it. */
export interface Listenprojekt extends Projekt {
  geaendert?: string;
}

export type Kachel = readonly [titel: string, wert: string, zeile: unknown];

/** The parties as one place keeps them, and what can be done with them there. */
export interface Ansicht<P extends Listenprojekt = Listenprojekt> {
  ort: Ort;
  projekte: readonly P[];
  aktiv?: string | null;
  boxen: readonly Box[];
  /** While it stays the same, the page does too. */
  abdruck: unknown;
  kacheln: readonly Kachel[];
  neben: string;
  /** Where the first party will go. */
  ersterSchritt: string;
  /** Ids of the boxes that get what is changed about a party; all of them when it doesn't say. */
  empfaenger?(projekt: P): Promise<readonly string[] | undefined>;
  karte(projekt: P): TemplateResult;
  /** What stands below the cards. */
  weiteres?: unknown;
  speichern(feier: Feier): Promise<void>;
}

/** What the page itself does for its cards. */
export interface Seite {
  /** Asks again and draws, whatever changed. */
  laden(): Promise<void>;
  /** Draws what is known. */
  zeichnen(): void;
  /** Opens the dialog, for a new party when none is named. */
  bearbeiten(projekt?: Listenprojekt): Promise<void>;
}

export async function versuchen(tun: () => Promise<unknown>): Promise<void> {
  try {
    await tun();
  } catch (fehler) {
    meldung(grundVon(fehler), 'fehler');
  }
}

/** A button that rests while its work goes on, and says why it failed. */
export function aktion(
  text: string,
  tun: () => Promise<unknown>,
  { art = '', zeichen }: { art?: 'haupt' | 'umriss' | ''; zeichen?: Symbolname } = {},
): TemplateResult {
  const druecken = async (e: Event) => {
    const knopf = e.currentTarget as HTMLButtonElement;
    knopf.disabled = true;
    await versuchen(tun);
    knopf.disabled = false;
  };
  return html`<button type="button" class="knopf ${art && `knopf--${art}`}"
    @click=${druecken}>${zeichen ? symbol(zeichen, 20) : nothing}${text}</button>`;
}

const offene = () => document.querySelectorAll<HTMLDetailsElement>('.mehr[open]');

document.addEventListener('click', ({ target }) => {
  for (const menue of offene()) if (!menue.contains(target as Node)) menue.open = false;
});
document.addEventListener('keydown', ({ key }) => {
  if (key !== 'Escape') return;
  for (const menue of offene()) {
    menue.open = false;
    menue.querySelector('summary')?.focus();
  }
});

export type Moeglichkeit = readonly [text: string, tun: () => Promise<unknown>];

export function mehr(moeglichkeiten: readonly Moeglichkeit[]): TemplateResult {
  const waehlen = (tun: () => Promise<unknown>) => (e: Event) => {
    (e.currentTarget as Element).closest('details')!.open = false;
    versuchen(tun);
  };
  return html`<details class="mehr">
    <summary class="knopf knopf--still" aria-label="Mehr Möglichkeiten">Mehr</summary>
    <div>${moeglichkeiten.map(
      ([text, tun]) => html`<button type="button" @click=${waehlen(tun)}>${text}</button>`,
    )}</div>
  </details>`;
}

/** How far a party has come. The first stage that is not done is where it stands. */
export function stationen(alle: readonly (readonly [name: string, fertig: boolean])[]) {
  const jetzt = alle.findIndex(([, fertig]) => !fertig);
  return html`<ol class="stationen" aria-label="Stand der Feier">${alle.map(
    ([name, fertig], n) =>
      html`<li data-stand=${fertig ? 'fertig' : n === jetzt ? 'jetzt' : 'offen'}
        aria-current=${n === jetzt ? 'step' : nothing}>${name}${
          n === jetzt
            ? nothing
            : html`<span class="nur-vorlesen">, ${fertig ? 'erledigt' : 'offen'}</span>`
        }</li>`,
  )}</ol>`;
}

const anlassName = (id = '') => window.VL_ANLAESSE?.finde(id)?.name ?? id;

export const mitPunkten = (teile: readonly (string | false | undefined)[]) =>
  teile.filter(Boolean).join(' · ');

/** Name, day and occasion, with the state at the right. */
export function kopf(projekt: Listenprojekt, zusatz: string | false, chip: unknown) {
  const { name, datum = '', anlass } = projekt;
  const tag = datumText(datum);
  const wann = tag ? `${tag} (${vonHeuteAus(datum)})` : 'ohne Datum';
  return html`<header>
    <div class="k-text"><h3>${name}</h3><span>${mitPunkten([wann, anlassName(anlass), zusatz])}</span></div>
    ${chip}
  </header>`;
}

/** Asks for the copy's name; answers what happened. */
export async function kopieren(
  { name }: Listenprojekt,
  anlegen: (name: string) => Promise<{ hinweis?: string }>,
  seite: Seite,
): Promise<void> {
  const neu = await fragen({
    titel: 'Feier kopieren',
    text: `Die Kopie übernimmt Look und Einstellungen von „${name}“.`,
    eingabe: `${name} (Kopie)`,
    ja: 'Kopie anlegen',
  });
  if (!neu) return;
  const { hinweis } = await anlegen(neu);
  meldung(mitPunkten(['Kopie angelegt', hinweis]));
  await seite.laden();
}
