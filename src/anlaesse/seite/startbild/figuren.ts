/*
 * Shows the grid of figure buttons and the sentence naming the chosen ones. What is chosen lives
 * in the editor state as `motiv.liste`; the order of the buttons is kept apart from it in this
 * module, so that a tap changes the state without moving a button. A tap runs through `umschalten`
 * to `setzen`, which draws the editor again.
 */
import { html } from 'lit-html';
import { ref } from 'lit-html/directives/ref.js';
import { bemessen } from '../../../seite/leinwand.ts';
import {
  FIGUREN,
  FIGUREN_NAMEN,
  type FigurId,
  istFigur,
} from '../../gemeinsam/figuren-kennungen.ts';
import { FIGUREN_HOECHSTENS } from '../../gemeinsam/startbild.ts';
import { zeichne } from '../figuren/zeichnen.ts';
import { sagen } from './sagen.ts';
import { jetzt, setzen } from './verlauf.ts';

const FARBE: Partial<Record<FigurId, string>> = {
  herz: '#FF3D7F',
  tanne: '#2EB886',
  blume: '#2EB886',
  ballon: '#6B3DF5',
  note: '#6B3DF5',
  fledermaus: '#6B3DF5',
};

/**
 * A tap leaves this order alone; `figurenSortieren` has to be called for chosen figures to move to
 * the front.
 */
let reihenfolge: readonly FigurId[] = FIGUREN;

/** The chosen ones come first. Only now and then: no button moves under a finger. */
export function figurenSortieren(): void {
  const gewaehlt = jetzt().motiv.liste.filter(istFigur);
  reihenfolge = [...gewaehlt, ...FIGUREN.filter((id) => !gewaehlt.includes(id))];
  document.querySelector('.figuren')?.scrollTo(0, 0);
}

/**
 * A new callback arises at each drawing, so lit calls it again each time, also with undefined for
 * the old one. The id noted on the canvas skips needless painting, yet repaints when sorting hands
 * the same canvas another figure.
 */
const malen = (id: FigurId) =>
  ref((leinwand) => {
    if (!(leinwand instanceof HTMLCanvasElement) || leinwand.dataset.figur === id) return;
    leinwand.dataset.figur = id;
    zeichne(bemessen(leinwand, 72, 72), id, 36, 36, 56, FARBE[id] ?? '#F2A900');
  });

function umschalten(id: FigurId) {
  const { liste } = jetzt().motiv;
  // Taking away comes before the limit, so a full list can still be changed. The sentence below
  // spells out the number and must follow `FIGUREN_HOECHSTENS`.
  if (liste.includes(id)) return setzen('motiv', { liste: liste.filter((f) => f !== id) });
  if (liste.length >= FIGUREN_HOECHSTENS) {
    return sagen('Drei Figuren sind das Höchste. Tipp erst eine gewählte ab.', 'fehler');
  }
  setzen('motiv', { liste: [...liste, id] });
}

/**
 * An id without a known name appears as it is. An empty list gives an empty text, which `figuren`
 * turns into the confetti sentence.
 */
export const figurenNamen = (): string =>
  jetzt()
    .motiv.liste.map((id) => (istFigur(id) ? FIGUREN_NAMEN[id] : id))
    .join(', ');

export function figuren() {
  const { liste } = jetzt().motiv;
  const namen = figurenNamen();
  return html`<h3>Figuren</h3>
    <div class="figuren" role="group" aria-label="Figuren">${reihenfolge.map(
      (id) => html`<button type="button" title=${FIGUREN_NAMEN[id]} aria-label=${FIGUREN_NAMEN[id]}
        aria-pressed=${liste.includes(id) ? 'true' : 'false'} @click=${() => umschalten(id)}
        ><canvas ${malen(id)}></canvas></button>`,
    )}</div>
    <p class="leise" role="status">${
      namen ? `${namen}.` : 'Keine Figuren: beim Auslösen fliegt Konfetti.'
    }</p>`;
}
