/** The panel at the right: the selected element, the layers, and the switches of the screen. */
import { html, render } from 'lit-html';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { element } from '../../../seite/bau.ts';
import { druckDatum, gefuellt } from '../../../vorlagen/gemeinsam/vorlage.ts';
import {
  ANIMATIONEN,
  type Gestaltungselement,
  NEUER_TEXT,
  NEUES_LOGO,
  SCHIRME,
} from '../../gemeinsam/gestaltung.ts';
import { GROESSE } from './buehne.ts';
import {
  dazu,
  designer,
  elemente,
  entfernen,
  gewaehlt,
  schieben,
  setzen,
  waehlen,
  zeigtStand,
} from './stand.ts';

/**
 * Distance from the edge as a share of the screen: 0.06 at the left and top, 0.94 at the right and
 * bottom.
 */
const RAND = 0.06;
const SCHICHTTEXT = 22;
/**
 * Each entry holds one axis only, so aligning sideways leaves the height as it was, and the other
 * way round.
 */
const AUSRICHTEN: [name: string, zeichen: string, ort: { x: number } | { y: number }][] = [
  ['Links', '⇤', { x: RAND }],
  ['Waagerecht mittig', '↔', { x: 0.5 }],
  ['Rechts', '⇥', { x: 1 - RAND }],
  ['Oben', '⤒', { y: RAND }],
  ['Senkrecht mittig', '↕', { y: 0.5 }],
  ['Unten', '⤓', { y: 1 - RAND }],
];

/** What the texts are filled with. */
export const werte = { event: 'Event', date: druckDatum(), tagline: '' };

/**
 * `dazu` refuses when the screen is full, and then nothing changes but the message. On a screen
 * without a draft it starts from the built-in elements, so more than the new one can appear among
 * the layers.
 */
function hinzufuegen(neu: Gestaltungselement): void {
  if (!dazu(neu)) meldung('Mehr als 12 Elemente je Bildschirm werden unübersichtlich.', 'fehler');
}

/**
 * The copy sits 0.08 lower so that it does not cover its source, but no lower than the edge: 0.95
 * becomes 1, not 1.03. `dazu` puts it on top and selects it.
 */
const verdoppeln = (e: Gestaltungselement) => hinzufuegen({ ...e, y: Math.min(1, e.y + 0.08) });

/**
 * Placeholders are filled before the text is cut to 22 characters, so the list shows words and no
 * half placeholder.
 */
const schichtname = ({ type, content }: Gestaltungselement) =>
  type === 'logo' ? 'Logo' : gefuellt(content, werte).slice(0, SCHICHTTEXT) || '(leerer Text)';

/**
 * `i` and `alle` follow the order of the draft, where a later element lies further in front; the
 * list on the page is turned round only afterwards.
 */
function schicht(e: Gestaltungselement, i: number, alle: readonly Gestaltungselement[]) {
  // Locked where there is no neighbour: of three layers, the one at place 2 cannot go further
  // forward, the one at place 0 not further back.
  const pfeil = (name: string, zeichen: string, um: 1 | -1) =>
    html`<button type="button" title=${name} aria-label="${schichtname(e)}: ${name}"
      ?disabled=${!alle[i + um]} @click=${() => schieben(i, um)}>${zeichen}</button>`;
  return html`<li>
    <button type="button" aria-pressed=${i === designer.wahl} @click=${() => waehlen(i)}>
      <i style="background:${e.color}"></i>${schichtname(e)}</button>
    ${pfeil('Nach vorn', '↑', 1)}${pfeil('Nach hinten', '↓', -1)}
  </li>`;
}

type Eigenschaft = keyof Gestaltungselement;
/**
 * `ohne` is the value shown while nothing is selected or the element lacks that property; showing
 * it does not write it to the draft.
 */
type Zeile = readonly [name: Eigenschaft, feld: Feld, ohne: unknown];

/** The fields of the selected element; without one they stand there and wait. */
function eigenschaften(e: Gestaltungselement | undefined): Zeile[] {
  const gesperrt = !e;
  // Tempo is locked without an animation as well as without an element.
  const still = !e || e.anim === 'none';
  // The order here is the order in the panel, and each name is the property that `setzen` writes.
  // Only texts open the content field; for a logo it stays locked.
  return [
    [
      'content',
      {
        art: 'text',
        titel: 'Text-Inhalt ({event}, {date}, {tagline})',
        beispiel: 'Text eingeben',
        laenge: 120,
        gesperrt: e?.type !== 'text',
      },
      '',
    ],
    [
      'size',
      {
        art: 'regler',
        titel: 'Größe',
        ...GROESSE,
        einheit: 'px',
        gesperrt,
        hilfe: e ? '' : '– Element antippen –',
      },
      60,
    ],
    ['color', { art: 'farbe', titel: 'Farbe', gesperrt }, '#f6f1e7'],
    [
      'font',
      {
        art: 'wahl',
        titel: 'Schrift',
        gesperrt,
        optionen: [
          ['display', 'Elegant (Serif)'],
          ['ui', 'Klar (Sans)'],
        ],
      },
      'display',
    ],
    [
      'anim',
      {
        art: 'wahl',
        titel: 'Animation',
        gesperrt,
        optionen: Object.entries(ANIMATIONEN).map(([id, [name]]) => [id, name]),
      },
      'none',
    ],
    [
      'speed',
      {
        art: 'regler',
        titel: 'Tempo',
        min: 0.25,
        max: 3,
        schritt: 0.05,
        einheit: '×',
        gesperrt: still,
        hilfe: still ? '(nur mit Animation)' : '',
      },
      1,
    ],
  ];
}

/**
 * Shows a share of the screen as whole percent and stores it as a share again: 0.333 is shown as
 * 33, and entering 40 stores 0.4. The rounding is for display only, so the draft keeps its exact
 * place until somebody enters a number.
 */
function stelle(achse: 'x' | 'y', titel: string, e: Gestaltungselement | undefined) {
  const was: Feld = { art: 'zahl', titel, min: 0, max: 100, einheit: '%', gesperrt: !e };
  return feld(was, e ? Math.round(100 * e[achse]) : '', (prozent) =>
    setzen({ [achse]: Number(prozent) / 100 }),
  );
}

// Runs again at each `zeichnen`, so the panel holds no state of its own: a click changes the
// draft, and the draft draws the panel anew.
zeigtStand(() => {
  const { name, hinweis } = SCHIRME[designer.schirm];
  const e = gewaehlt();
  const alle = elemente();
  // Fields call `setzen` without a kind, which makes the property's name the kind: several changes
  // of the size in a row are one step back. The align buttons pass an empty kind, so each click is
  // a step of its own. `reverse` turns only the fresh array from `map`, never the draft, and puts
  // the front layer at the top of the list.
  render(
    html`<section>
        <h2>${name}</h2>
        <p class="leise">${hinweis}</p>
        <div class="knoepfe">
          <button type="button" class="knopf" @click=${() => hinzufuegen(NEUER_TEXT)}>+ Text</button>
          <button type="button" class="knopf" @click=${() => hinzufuegen(NEUES_LOGO)}>+ Logo</button>
        </div>
      </section>
      <section>
        <h3>Schichten${alle.length > 0 ? ` (${alle.length})` : ''}</h3>
        <ul class="ebenen">${alle.map(schicht).reverse()}</ul>
      </section>
      <section>
        ${eigenschaften(e).map(([feldname, was, ohne]) =>
          feld(was, e?.[feldname] ?? ohne, (wert) => setzen({ [feldname]: wert })),
        )}
      </section>
      <section>
        <h3>Ausrichten</h3>
        <div class="kanten">${AUSRICHTEN.map(
          ([titel, zeichen, ort]) =>
            html`<button type="button" class="knopf knopf--umriss knopf--symbol" title=${titel}
              aria-label=${titel} ?disabled=${!e} @click=${() => setzen(ort, '')}>${zeichen}</button>`,
        )}</div>
        <div class="stellen">${stelle('x', 'Links', e)}${stelle('y', 'Oben', e)}</div>
        <div class="knoepfe">
          <button type="button" class="knopf knopf--umriss" ?disabled=${!e}
            @click=${() => e && verdoppeln(e)}>Verdoppeln</button>
          <button type="button" class="knopf knopf--gefahr" ?disabled=${!e}
            @click=${entfernen}>Entfernen</button>
        </div>
      </section>`,
    element('tafel-gestaltung'),
  );
});
