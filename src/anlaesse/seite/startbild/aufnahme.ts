/*
 * Draws two cards: `effekt` for what happens around a shot, and `farbfilter` for the operator's
 * own colour looks. The controls of the first write straight into the shared state through
 * `setzen`, some of them starting a preview afterwards. A look is different: it grows in the
 * module variable `filter`, which redraws the sample picture, and enters the state's `looks` when
 * `uebernehmen` accepts it.
 */
import { html, nothing } from 'lit-html';
import { styleMap } from 'lit-html/directives/style-map.js';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { lookCss } from '../../../booth/seite/filter.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import type { EigenerFilter } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { NAMEN } from '../../gemeinsam/anlass-namen.ts';
import { FILTER_HOECHSTENS } from '../../gemeinsam/startbild.ts';
import { felder, optionen } from './felder.ts';
import { figuren } from './figuren.ts';
import { sagen } from './sagen.ts';
import { jetzt, neuZeichnen, setzen } from './verlauf.ts';
import { abschiedZeigen, effektZeigen } from './vorschau.ts';

/**
 * One list stands for two settings, the switch and the style. The empty value means off, so a
 * style that is stored but disabled shows as "Kein Effekt".
 */
function partikel() {
  const { partikel: p } = jetzt();
  return feld(
    {
      art: 'wahl',
      titel: 'Effekt über dem Bild',
      optionen: [['', 'Kein Effekt'], ...optionen(NAMEN.partikel)],
      liste: true,
    },
    p.enabled ? p.stil : '',
    (stil) => {
      // Switching off leaves the stored `stil` alone instead of overwriting it with an empty
      // string; `einbrennen` and other fields survive through the copy.
      setzen('partikel', { ...p, enabled: Boolean(stil), ...(stil ? { stil } : {}) });
      effektZeigen();
    },
  );
}

/**
 * The text itself is the switch: blanks alone turn the call off. The text is stored as typed,
 * without trimming, so a space at the end is not lost while somebody is still writing.
 */
function zuruf() {
  const { textAnim } = jetzt();
  return feld(
    { art: 'text', titel: 'Zuruf (leer: keiner)', beispiel: 'Sag Cheese!', laenge: 60 },
    textAnim.enabled ? textAnim.text : '',
    (text) => setzen('textAnim', { ...textAnim, enabled: String(text).trim() !== '', text }),
  );
}

export const effekt = () => html`<section class="karte">
  <h2>Effekte bei der Aufnahme</h2>
  ${figuren()}
  ${felder({
    art: 'wahl',
    ort: 'ergebnisAnim',
    titel: 'Bild erscheint',
    optionen: optionen(NAMEN.ergebnis),
    liste: true,
  })}
  ${partikel()}
  ${felder(
    { art: 'schalter', ort: 'partikel.einbrennen', titel: 'Effekt auch aufs Foto' },
    {
      art: 'wahl',
      ort: 'abschluss.art',
      titel: 'Verabschiedung',
      optionen: optionen(NAMEN.abschluss),
      liste: true,
      danach: abschiedZeigen,
    },
    { art: 'text', ort: 'abschluss.text', titel: 'Satz dazu', laenge: 40, beispiel: 'Danke' },
  )}
  <button type="button" class="knopf" @click=${abschiedZeigen}>Verabschiedung ansehen</button>
  ${zuruf()}
  ${felder({
    art: 'wahl',
    ort: 'textAnim.style',
    titel: 'Bewegung des Zurufs',
    optionen: optionen(NAMEN.textStil),
    liste: true,
    danach: effektZeigen,
  })}
  <button type="button" class="knopf" @click=${effektZeigen}>Effekt und Zuruf ansehen</button>
</section>`;

// Colour filters

const NEU: EigenerFilter = {
  name: '',
  hell: 100,
  kontrast: 100,
  saettigung: 100,
  waerme: 0,
  sw: false,
};
/**
 * The draft outlives redraws because it sits outside the template. It starts as the very object
 * `NEU`, so changes must replace it by a copy; writing into it would alter the defaults.
 */
let filter = NEU;

/** Sky, grass, a face, and the colours that a filter changes most. */
const PROBE = `<svg viewBox="0 0 240 150" role="img" aria-label="Probebild"><path fill="#9CCBEE" d="M0 0h240v150H0z"/><path fill="#6FA55A" d="M0 96h240v54H0z"/><path fill="#D8433B" d="M70 150q0-44 42-44t42 44z"/><path fill="#E8B48E" d="M102 92h20v22h-20z"/><ellipse cx="112" cy="72" rx="25" ry="31" fill="#F1C4A1"/><path fill="#3A2A22" d="M85 72q-2-42 27-42t27 42q-8-24-27-24T85 72z"/><path stroke="#3A2A22" stroke-width="3" stroke-linecap="round" fill="none" d="M102 70v3M122 70v3M102 86q10 8 20 0"/>${[
  '#D8433B',
  '#F2C230',
  '#2A9D8F',
  '#6C5CE7',
  '#8A8A8A',
]
  .map((farbe, i) => `<path fill="${farbe}" d="M196 ${12 + 26 * i}h32v20h-32z"/>`)
  .join('')}</svg>`;

/**
 * Draws one slider of the draft. With the values of `NEU`, brightness, contrast and saturation
 * start in the middle of their ranges, warmth at its lower end.
 */
const regler = (titel: string, name: 'hell' | 'kontrast' | 'saettigung' | 'waerme') => {
  const [min, max] = {
    hell: [50, 150],
    kontrast: [50, 150],
    saettigung: [0, 200],
    waerme: [0, 100],
  }[name] as [number, number];
  // The draft is not part of the state, so the redraw has to be asked for here; it also refreshes
  // the sample picture.
  return feld({ art: 'regler', titel, min, max, einheit: '%' }, filter[name], (wert) => {
    filter = { ...filter, [name]: wert };
    neuZeichnen();
  });
};

/**
 * Adds the draft to the looks or overwrites the one of the same name. The draft is kept
 * afterwards, so a variant needs just a new name and a few changes.
 */
function uebernehmen() {
  const { looks } = jetzt();
  const name = filter.name.trim();
  if (!name) {
    sagen('Der Look braucht einen Namen.', 'fehler');
    document.querySelector<HTMLElement>('#filter-name input')?.focus();
    return;
  }
  // Upper and lower case do not count: with "Abendrot" at index 0, the draft "abendrot " is
  // trimmed, finds 0 and replaces that entry in its place, taking over the new spelling.
  const gleicher = looks.findIndex((l) => l.name.toLowerCase() === name.toLowerCase());
  // The limit concerns additions alone; with a full list an existing look can still be
  // overwritten.
  if (gleicher < 0 && looks.length >= FILTER_HOECHSTENS) {
    return sagen('Es sind schon acht Looks. Bitte erst einen entfernen.', 'fehler');
  }
  const neu = { ...filter, name };
  setzen('looks', gleicher < 0 ? [...looks, neu] : looks.map((l, i) => (i === gleicher ? neu : l)));
  sagen('Look übernommen, noch nicht gespeichert.');
}

/**
 * Compares the exact spelling, unlike `uebernehmen`, and takes out all entries that match. The
 * draft stays as it is, even if it bears the same name.
 */
function entfernen(name: string): void {
  setzen(
    'looks',
    jetzt().looks.filter((l) => l.name !== name),
  );
  sagen('Look entfernt, noch nicht gespeichert.');
}

/**
 * `PROBE` is markup built from literals in this module and needs `unsafeHTML`, since lit would
 * otherwise show it as text. Names typed by the operator go through ordinary bindings and are
 * escaped.
 */
export function farbfilter() {
  const { looks: eigene } = jetzt();
  return html`<section class="karte">
    <h2>Farb-Looks</h2>
    <p>Eigene Looks stehen an der Box neben den sechs eingebauten. Höchstens acht.</p>
    <div class="probe" style=${styleMap({ filter: lookCss(filter) })}>${unsafeHTML(PROBE)}</div>
    <div id="filter-name">${feld(
      { art: 'text', titel: 'Name', laenge: 18, beispiel: 'zum Beispiel: Abendrot' },
      filter.name,
      (name) => {
        filter = { ...filter, name: String(name) };
        neuZeichnen();
      },
    )}</div>
    ${regler('Helligkeit', 'hell')}${regler('Kontrast', 'kontrast')}
    ${regler('Sättigung', 'saettigung')}${regler('Wärme', 'waerme')}
    ${feld({ art: 'schalter', titel: 'Schwarzweiß' }, filter.sw, (sw) => {
      filter = { ...filter, sw: Boolean(sw) };
      neuZeichnen();
    })}
    <button type="button" class="knopf" @click=${uebernehmen}>Look übernehmen</button>
    ${
      eigene.length > 0
        ? html`<ul class="zeilen">${eigene.map(
            (l) => html`<li><span>${l.name}</span>
              <button type="button" class="knopf knopf--still" aria-label="${l.name} entfernen"
                @click=${() => entfernen(l.name)}>entfernen</button></li>`,
          )}</ul>`
        : nothing
    }
    <p class="leise" role="status">${
      eigene.length > 0
        ? `${eigene.length} von ${FILTER_HOECHSTENS} eigenen Looks. Gespeichert wird mit dem Knopf rechts.`
        : 'Noch kein eigener Look.'
    }</p>
  </section>`;
}
