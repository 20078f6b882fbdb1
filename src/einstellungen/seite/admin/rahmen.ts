/** Where somebody is on the console, and the menus that lead elsewhere. */
import { html, nothing } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { feierhinweisZu } from '../../../cockpit/seite/feierhinweis.ts';
import { kuerzen } from '../../../gemeinsam/pruefen.ts';
import { gemerkterText, textMerken } from '../../../seite/gemerkt.ts';
import { ALLE_BEREICHE, BEREICHE, type Bereich, kartenVon } from './bereiche.ts';
import { karteZeigen, orteVon } from './karte.ts';
import { geraet, sinnbild, zeichnen } from './konsole.ts';

const ABLAGE = 'velmarisPanel';
/** From so many cards on, a section shows one at a time. */
const EINZELN_AB = 3;
/**
 * Serves both as the label of the first chip and as the value for the choice "all cards", so no
 * card may bear this title.
 */
const ALLE_KARTEN = 'Alles';

const WERKZEUGE = [
  ['Bildschirm-Designer', '/screen-editor.html'],
  ['Druck-Layouts', '/layout-editor.html'],
  ['Bibliothek', '/library.html'],
  ['Studio', '/studio.html'],
  ['Anleitungen', '/hilfe.html'],
] as const;

/**
 * Gives undefined for null and for an unknown id, which lets the callers fall back to something
 * else.
 */
const finden = (id: string | null) => ALLE_BEREICHE.find((bereich) => bereich.id === id);

const suche = new URLSearchParams(location.search);
/** A section that a link asks for: `?panel=aufnahme` or `#panel-aufnahme`. */
export const panelInAdresse =
  suche.get('panel') ?? /^#panel-(\w+)/.exec(location.hash)?.[1] ?? null;
/**
 * The address comes first, then the section remembered from last time, then the first of all. An
 * id that no section has falls through to the next.
 */
let offen =
  finden(panelInAdresse) ?? finden(gemerkterText(ABLAGE)) ?? (ALLE_BEREICHE[0] as Bereich);
/** The card last chosen in each section; a link may ask for one with `&karte=`. */
const gewaehlt = new Map<string, string>();
const karteInAdresse = suche.get('karte');
// Belongs to the section that really opened, so this has to run after `offen` is settled.
if (karteInAdresse) gewaehlt.set(offen.id, karteInAdresse);
let megaOffen = false;

/** Leads to a section, and there to one of its cards. */
export function oeffnen(id: string, karte?: string): void {
  const ziel = finden(id);
  // An unknown id changes nothing: the open section, the menu and what is remembered stay as they
  // are.
  if (!ziel) return;
  offen = ziel;
  // Without a card the section's earlier choice stands. The choice lives only as long as the page;
  // just the section is remembered beyond it.
  if (karte !== undefined) gewaehlt.set(id, karte);
  textMerken(ABLAGE, id);
  megaOffen = false;
  scrollTo(0, 0);
  zeichnen();
  // On a phone the bar of cards scrolls in itself.
  requestAnimationFrame(() => {
    // The bar is there only in sections that show one card at a time, so there may be nothing to
    // scroll.
    const hier = document.querySelector('#unternav > .hier');
    hier?.scrollIntoView({ block: 'nearest', inline: 'center' });
  });
}

const NAME_HOECHSTENS = 26;
/**
 * A title of 26 characters stays whole; one of 27 is shortened with a limit of 25, which leaves
 * room for the ellipsis. Trimming avoids a blank before it.
 */
const kurz = (titel: string) =>
  titel.length > NAME_HOECHSTENS ? `${kuerzen(titel, NAME_HOECHSTENS - 1).trim()}…` : titel;

const leistenpunkt = ({ id, name, symbol }: Bereich) =>
  html`<button type="button" class="punkt-zeile ${id === offen.id ? 'aktiv' : ''}" data-panel=${id}
    aria-current=${id === offen.id ? 'page' : nothing} @click=${() => oeffnen(id)}>
    ${sinnbild(symbol)}<span>${name}</span></button>`;

export const leiste = (fuss: unknown) => html`
  <a class="marke" href="/cockpit.html" aria-label="Zur Übersicht">
    <img src="/assets/velmaris-mark.svg" alt="" width="30" height="30">
    <span>Alle Einstellungen<small>Expertenansicht der Box</small></span></a>
  <a class="punkt-zeile" href="/cockpit.html">${sinnbild('zurueck')}<span>Zur Übersicht</span></a>
  ${Object.entries(BEREICHE).map(
    ([gruppe, bereiche]) => html`<p class="gruppe">${gruppe}</p>${bereiche.map(leistenpunkt)}`,
  )}
  <a class="punkt-zeile" href="/hilfe.html">${sinnbild('info')}<span>Anleitungen</span></a>
  ${fuss}`;

export function megamenue() {
  // One column per section, with a button for each of its cards. A section without cards gets a
  // single button, so that it can still be reached from the list below its head.
  const spalte = (bereich: Bereich) => {
    const { id, name, symbol } = bereich;
    const karten = kartenVon(bereich);
    return html`<div>
      <button type="button" class="mega-kopf" @click=${() => oeffnen(id)}>${sinnbild(symbol)}${name}</button>
      ${karten.map(
        ({ titel }) =>
          html`<button type="button" @click=${() => oeffnen(id, titel)}>${titel}</button>`,
      )}
      ${karten.length === 0 ? html`<button type="button" @click=${() => oeffnen(id)}>Öffnen</button>` : nothing}
    </div>`;
  };
  return megaOffen
    ? html`${ALLE_BEREICHE.map(spalte)}
        <div>
          <b class="mega-kopf">${sinnbild('modul')}Werkzeuge</b>
          ${WERKZEUGE.map(([name, seite]) => html`<a href=${seite}>${name}</a>`)}
        </div>`
    : nothing;
}

/** The menu opens at its button and closes with it, beside it, and with Escape. */
export function megaVerdrahten(knopf: HTMLElement, mega: HTMLElement): void {
  const setzen = (an: boolean) => {
    // Each click beside the menu asks to close it, so without this check every such click would
    // cause a redraw.
    if (an === megaOffen) return;
    megaOffen = an;
    zeichnen();
  };
  // This click goes on to the document as well. The handler there leaves clicks on the button
  // alone, or the menu would close in the moment it opens.
  knopf.addEventListener('click', () => setzen(!megaOffen));
  document.addEventListener('click', ({ target }) => {
    const ziel = target as Node;
    // What was pressed in the menu may already be gone from the page.
    if (ziel.isConnected && !mega.contains(ziel) && !knopf.contains(ziel)) setzen(false);
  });
  document.addEventListener('keydown', ({ key }) => {
    // Only an open menu reacts; otherwise Escape would pull the focus to the button from wherever
    // somebody is typing.
    if (key !== 'Escape' || !megaOffen) return;
    setzen(false);
    knopf.focus();
  });
}

export const istMegaOffen = () => megaOffen;

export function bereichZeigen() {
  const karten = kartenVon(offen);
  const einzeln = karten.length >= EINZELN_AB;
  // With two cards both are shown and there is no bar. With three, the one last chosen is shown,
  // or the first if none was.
  const jetzt = einzeln ? (gewaehlt.get(offen.id) ?? karten[0]?.titel) : ALLE_KARTEN;
  const zuZeigen = karten.filter(({ titel }) => jetzt === ALLE_KARTEN || jetzt === titel);
  // A chip goes through `oeffnen` like any menu entry, so "Alles" is kept as the section's choice
  // just like a card's title.
  const knopf = (titel: string) =>
    html`<button type="button" class=${titel === jetzt ? 'hier' : ''} aria-pressed=${titel === jetzt ? 'true' : 'false'}
      @click=${() => oeffnen(offen.id, titel)}>${kurz(titel)}</button>`;
  // Cards are keyed by title, so a card keeps its own nodes when others come or go around it;
  // titles must therefore differ within a section. The notice above them gets only the settings of
  // the cards on show.
  return html`
    ${
      einzeln
        ? html`<nav class="chips" id="unternav" aria-label="Karten dieses Bereichs">
            ${[ALLE_KARTEN, ...karten.map(({ titel }) => titel)].map(knopf)}</nav>`
        : nothing
    }
    <section class="panel active" id="panel-${offen.id}">
      <header class="panel-head"><h1>${offen.titel[0]}<em>${offen.titel[1]}</em> <small>${offen.zusatz?.()}</small></h1><p>${offen.satz}</p></header>
      ${feierhinweisZu(geraet, zuZeigen.flatMap(orteVon))}
      ${offen.oben?.()}
      ${repeat(zuZeigen, ({ titel }) => titel, karteZeigen)}
    </section>`;
}
