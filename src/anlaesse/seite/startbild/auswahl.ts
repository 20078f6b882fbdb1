/*
 * Sets which kinds of shot guests can choose, in which order they stand and what their buttons
 * say. `ablauf` draws the switches and, through `reihenfolge`, the sortable list; `einwilligung`
 * holds the wording of consent and gallery. Switches, order and texts are separate settings, so
 * turning a kind off keeps its place and its words.
 */
import { html } from 'lit-html';
import { MODUS_NAMEN as KURZE_NAMEN, MODI as VORGABE } from '../../../booth/gemeinsam/arten.ts';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { MODI, type Modus } from '../../gemeinsam/startbild.ts';
import { beschriftung, pfeile } from './felder.ts';
import { sagen } from './sagen.ts';
import { jetzt, setzen } from './verlauf.ts';

/** Beside each other, the two that print need the longer word. */
export const MODUS_NAMEN: Readonly<Record<Modus, string>> = {
  ...KURZE_NAMEN,
  photo: 'Einzelfoto',
  strip: 'Fotostreifen',
};

/**
 * Returns the kinds that are switched on, not their number; `ablauf` takes the length.
 */
export const moduszahl = (): Modus[] => MODI.filter((modus) => jetzt().modes[modus]);

function umschalten(modus: Modus, an: boolean) {
  // Refuses to turn off the last one. With photo alone on, photo off is refused; with photo and
  // strip on, strip differs from photo and the change goes through.
  if (!an && moduszahl().every((m) => m === modus)) {
    return sagen('Mindestens eine Aufnahme-Art muss an bleiben.', 'fehler');
  }
  setzen(`modes.${modus}`, an);
}

function reihenfolge() {
  // The stored order may name unknown kinds or lack some. Unknown ones are dropped, and missing
  // ones follow at the end in their default order: a stored `strip` alone gives `strip` and then
  // the rest. Drawing does not write this back; the completed list is stored once an arrow moves
  // an entry.
  const gewaehlt = jetzt().modusReihenfolge.filter((m): m is Modus => VORGABE.includes(m as Modus));
  const alle = [...gewaehlt, ...VORGABE.filter((m) => !gewaehlt.includes(m))];
  return html`<ol class="zeilen">${alle.map(
    (modus) =>
      html`<li><span>${MODUS_NAMEN[modus]}</span>${pfeile(
        alle,
        modus,
        [`${MODUS_NAMEN[modus]} nach oben`, `${MODUS_NAMEN[modus]} nach unten`],
        (neu) => setzen('modusReihenfolge', neu),
      )}</li>`,
  )}</ol>`;
}

export function ablauf() {
  const an = moduszahl().length;
  return html`<section class="karte">
      <h2>Auswahl</h2>
      ${MODI.map(
        (modus) => html`<div class="modus">
          ${feld({ art: 'schalter', titel: MODUS_NAMEN[modus] }, jetzt().modes[modus], (neu) =>
            umschalten(modus, Boolean(neu)),
          )}
          ${beschriftung(`modus.${modus}.name`, 'Name auf dem Knopf', 16, 'startScreen')}
          ${beschriftung(`modus.${modus}.unter`, 'Unterzeile', 34, 'startScreen')}
        </div>`,
      )}
      <p class="leise" role="status">${
        an === 1
          ? 'Nur eine Art ist an: die Auswahl entfällt, der Gast ist einen Tipp schneller beim Foto.'
          : `${an} Arten stehen zur Wahl.`
      }</p>
    </section>
    <section class="karte">
      <h2>Reihenfolge auf dem Auswahlschirm</h2>
      ${reihenfolge()}
    </section>`;
}

async function zuruecksetzen(): Promise<void> {
  const ja = await fragen({
    titel: 'Alle eigenen Beschriftungen löschen und die Vorgaben nehmen?',
    text: 'Wirksam wird es mit Speichern.',
    ja: 'Löschen',
  });
  if (!ja) return;
  // The word at the shutter belongs to the countdown.
  const { 'countdown.cheese': cheese } = jetzt().texte;
  // The texts are read after the answer, so the state at that moment counts. Replacing the whole
  // object removes all other keys; an empty shutter word is not kept either.
  setzen('texte', cheese ? { 'countdown.cheese': cheese } : {});
}

export const einwilligung = () => html`<section class="karte">
  <h2>Einwilligung und Galerie</h2>
  ${beschriftung('einwilligung.titel', 'Einwilligung, Titel', 40, 'consentScreen')}
  ${beschriftung('einwilligung.weiter', 'Zustimmen', 16, 'consentScreen')}
  ${beschriftung('einwilligung.nochmal', 'Ablehnen', 16, 'consentScreen')}
  ${beschriftung('galerie.scanHinweis', 'Hinweis in der Galerie', 40, 'galleryScreen')}
  <button type="button" class="knopf knopf--umriss" @click=${zuruecksetzen}>Alle Beschriftungen auf Vorgabe</button>
</section>`;
