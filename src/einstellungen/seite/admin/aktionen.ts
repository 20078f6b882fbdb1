/*
 * Draws the card on which the buttons shown after a capture are ticked and put in order. The list
 * stored at one settings path is the only state: the rows are drawn from it, and ticking or moving
 * writes a whole new list back through `geraet`. A place in that list is a place on the page, and
 * the actions that are not ticked follow below it.
 */
import { html } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { toastWarnung } from '../../../seite/public/icons.ts';
import type { Karte } from './karte.ts';
import { geraet } from './konsole.ts';

const ORT = 'aktionen.liste';
const AKTIONEN: Readonly<Record<string, readonly [titel: string, text: string]>> = {
  nochmal: ['↺ Nochmal', 'Zurück zur Aufnahme'],
  drucken: ['Drucken', 'Nur wenn ein Drucker eingerichtet ist'],
  teilen: ['Behalten & teilen', 'Speichern und QR-Code zeigen'],
  wand: ['An die Wand', 'Speichern ohne QR – für die Foto-Wall'],
  verwerfen: ['Verwerfen', 'Zurück zum Start, nichts wird gespeichert'],
};
const GROSS = ['teilen', 'drucken', 'wand', 'nochmal', 'verwerfen'];

const gewaehlte = () => geraet.wert(ORT) as readonly string[];

function umschalten(name: string) {
  const liste = gewaehlte();
  // A newly ticked action goes to the end, so the order already chosen stays as it is.
  const neu = liste.includes(name) ? liste.filter((n) => n !== name) : [...liste, name];
  if (neu.length === 0) toastWarnung('Ein Knopf muss bleiben – sonst kommt der Gast nicht weiter');
  // Unticking the last action does not store an empty list: with only 'drucken' ticked, removing
  // it stores 'teilen'.
  geraet.setzen(ORT, neu.length > 0 ? neu : ['teilen']);
}

/** Changes places with the next one. */
function tauschen(stelle: number) {
  const liste = [...gewaehlte()];
  // The copy above is needed because `splice` changes its array in place. With teilen, drucken,
  // wand and place 1, the result is teilen, wand, drucken.
  liste.splice(stelle, 2, ...liste.slice(stelle, stelle + 2).reverse());
  geraet.setzen(ORT, liste);
}

function zeile(name: string) {
  const liste = gewaehlte();
  // A stored name that the table does not know still gets a row, labelled with the name itself.
  const [titel, text] = AKTIONEN[name] ?? [name, ''];
  const stelle = liste.indexOf(name);
  // `von` is the upper of the two places, so moving up from place 2 and down from place 1 are the
  // same swap.
  const pfeil = (zeichen: string, wort: string, von: number, geht: boolean) =>
    html`<button type="button" class="knopf knopf--umriss knopf--symbol" aria-label="${titel}: ${wort}"
      ?disabled=${!geht} @click=${() => tauschen(von)}>${zeichen}</button>`;
  return html`<div class="k-zeile">
    <label class="ankreuz aktion">
      <input type="checkbox" .checked=${stelle >= 0} @click=${(e: Event) => {
        // Drawn anew from the list, which may keep what was meant to go.
        e.preventDefault();
        umschalten(name);
      }}>
      <span class="k-text"><b>${titel}</b><span>${text}</span></span></label>
    ${pfeil('↑', 'nach oben', stelle - 1, stelle > 0)}
    ${pfeil('↓', 'nach unten', stelle, stelle >= 0 && stelle < liste.length - 1)}
  </div>`;
}

function editor() {
  const liste = gewaehlte();
  const uebrige = Object.keys(AKTIONEN).filter((name) => !liste.includes(name));
  // Each row keeps its controls, and with them the focus, when it changes its place.
  return html`<div>${repeat([...liste, ...uebrige], (name) => name, zeile)}</div>`;
}

export const KNOEPFE: Karte = {
  titel: 'Knöpfe nach der Aufnahme',
  teile: [
    {
      felder: [
        einstellungsfeld('aktionen.gross', 'Großer Knopf', {
          optionen: GROSS.map((name) => [name, AKTIONEN[name]?.[0] ?? name]),
        }),
      ],
      eigenes: editor,
      speichern: {
        text: 'Knöpfe live pushen',
        gut: 'Knöpfe live an den Booth gepusht',
        was: ['aktionen'],
      },
    },
  ],
};
