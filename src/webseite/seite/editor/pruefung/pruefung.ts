/** The page check: how good the website is, what it lacks, and the way to mend it. */
import { html, nothing, svg } from 'lit-html';
import { laedt } from '../../../../cockpit/seite/flaechen.ts';
import { zeichen } from '../../../../cockpit/seite/symbole.ts';
import { tagUndMonat } from '../../../../gemeinsam/tage.ts';
import type { Pruefergebnis } from '../../../gemeinsam/helfer/pruefen.ts';
import { freieTage } from '../../../gemeinsam/helfer/termine.ts';
import { mitZahl } from '../../../gemeinsam/helfer/worte.ts';
import { imKonto } from '../../konto.ts';
import type { Anbauer, Lage } from '../editor.ts';
import { boxadresse, ohneSchema, webadresse } from '../veroeffentlichen/stand.ts';
import { ergebnis } from './ergebnis.ts';
import { HILFEN } from './hilfen.ts';

type Punkt = Pruefergebnis['punkte'][number];

/** Of a circle with a radius of 52. */
const UMFANG = 326.7;
/**
 * From this score on the page counts as strong, and crossing it from below sets off the
 * celebration.
 */
const STARK = 90;
/**
 * From this score on the ring turns green, provided that nothing mandatory is open.
 */
const GUT = 75;
/**
 * From this many free Saturdays on, the calendar section adds its tip.
 */
const RUHIGE_ZEIT = 6;

/** What is mandatory comes first, then what matters most. */
const offeneVon = ({ punkte }: Pruefergebnis): Punkt[] =>
  punkte
    .filter(({ ok }) => !ok)
    .sort(
      (a, b) =>
        Number(b.gruppe === 'pflicht') - Number(a.gruppe === 'pflicht') || b.gewicht - a.gewicht,
    );

/**
 * Expects the open points in the order of offeneVon, since the first one is named as the most
 * useful next step. Open mandatory points take precedence over the score level.
 */
function lob({ pflichtOffen, stufe }: Pruefergebnis, [erster]: readonly Punkt[]): string {
  if (pflichtOffen > 0) {
    return `Noch ${mitZahl(pflichtOffen, 'Pflichtpunkt', 'Pflichtpunkte')} offen. Ohne sie geht die Seite nicht ins Internet.`;
  }
  // A count at the start of the title is cut off, so "5 Fotos zeigen" would read "Fotos zeigen"
  // within the sentence.
  return erster
    ? `Stufe „${stufe}“. Am meisten bringt jetzt: ${erster.titel.replace(/^\d+ /, '')}.`
    : 'Alles erledigt. Stärker wird die Seite nur noch durch echte Fotos und Bewertungen.';
}

/**
 * An open mandatory point outweighs the score: 95 with one of them open is still red. Without any,
 * 75 is green and 74 yellow.
 */
const farbeVon = ({ pflichtOffen, score }: Pruefergebnis) =>
  pflichtOffen > 0 ? '#D9442B' : score >= GUT ? '#35D0A5' : '#FFC42E';

/**
 * The offset is the share of the circumference that is still lacking: 0 at a score of 100, about
 * 81.7 at 75 and the whole 326.7 at 0. The inner circle needs the svg tag, because a nested html
 * template would create it outside the SVG namespace.
 */
const ring = (stand: Pruefergebnis) => html`<svg viewBox="0 0 120 120" aria-hidden="true">
  <circle cx="60" cy="60" r="52" />
  ${svg`<circle cx="60" cy="60" r="52" style="stroke:${farbeVon(stand)};stroke-dashoffset:${UMFANG * (1 - stand.score / 100)}" />`}
</svg>`;

function samstage({ verfuegbar }: Lage) {
  const { frei, vergeben } = freieTage(verfuegbar, new Date());
  // Free and taken days come as two lists, so sorting the merged one as text brings them back into
  // one sequence. This is calendar order as long as the days are written year first.
  const tage = [...frei, ...vergeben].sort();
  // A taken day found in neither of these lists is shown as reserved.
  const fest = [...verfuegbar.blocked, ...verfuegbar.booked];
  return html`<section class="felder">
    <h3>Nächste ${tage.length} Samstage: ${frei.length} frei</h3>
    <p class="we-tage">${tage.map((tag) =>
      frei.includes(tag)
        ? html`<span title="frei">${tagUndMonat(tag)}</span>`
        : html`<s title=${fest.includes(tag) ? 'gesperrt oder zugesagt' : 'reserviert'}>${tagUndMonat(tag)}</s>`,
    )}</p>
    ${
      frei.length >= RUHIGE_ZEIT
        ? html`<p class="leise">Viel Platz im Kalender: ein starkes Titelbild und Preise auf der Seite helfen am meisten.</p>`
        : nothing
    }
  </section>`;
}

const link = (adresse: string) =>
  html`<a href=${adresse} target="_blank" rel="noopener">${ohneSchema(adresse)}</a>`;

/**
 * The local address appears only outside the account. Without a web address the second line tells
 * where to publish instead.
 */
function orte(lage: Lage) {
  const online = webadresse(lage);
  return html`<section class="hinweis we-orte">
    ${imKonto ? nothing : html`<p>Auf diesem Gerät und in deinem WLAN: ${link(boxadresse(lage))}</p>`}
    <p>${online ? html`Im Internet: ${link(online)}` : 'Ins Internet bringst du sie unter „Im Internet“.'}</p>
  </section>`;
}

/**
 * The three variables live as long as the card does and so outlast each redraw, while the check
 * result is computed afresh every time.
 */
export const pruefung: Anbauer = (editor) => {
  /** The open point that the operator looks at. */
  let gemerkt = '';
  // Starting at 100 keeps a page that is already strong from celebrating on its first drawing.
  // Only a later step such as 85 to 91 does.
  let bisher = 100;
  let feiert = false;

  /** Once, when the page has become a strong one. */
  function feiern(score: number): void {
    // Falling below the mark also ends a celebration still running, and the next crossing starts a
    // new one.
    if (score < STARK) feiert = false;
    else if (bisher < STARK) feiert = true;
    // Has to come after the comparison, which needs the score of the previous drawing.
    bisher = score;
  }

  function offen(punkt: Punkt, auf: boolean) {
    const { gruppe, hilfe, hinweis, id, titel, ziel } = punkt;
    const pflicht = gruppe === 'pflicht';
    // Remembers the id and not the point itself, because the next drawing works with new objects.
    // Clicking the open point again leaves it open.
    const waehlen = () => {
      gemerkt = id;
      editor.zeichnen();
    };
    // For a point without a help both stay undefined, and only the button that leads to the field
    // is drawn.
    const [text, tun] = hilfe ? HILFEN[hilfe] : [];
    return html`<li class=${auf ? 'offen' : ''}>
      <button type="button" class="we-punkt" aria-expanded=${auf} @click=${waehlen}>
        <i class=${pflicht ? 'pflicht' : ''}>${zeichen(pflicht ? 'warn' : 'funke')}</i>${titel}${pflicht ? ' fehlt' : ''}
      </button>
      <div ?hidden=${!auf}>
        <p>${hinweis}</p>
        <div class="knoepfe">
          ${
            tun
              ? html`<button type="button" class="knopf knopf--haupt" @click=${() => tun(editor)}>${text}</button>`
              : nothing
          }
          <button type="button" class="knopf knopf--umriss" @click=${() => editor.zumFeld(ziel)}
            >${ziel === 'kPakete' ? 'Zu den Paketen' : 'Zeigen'}</button>
        </div>
      </div>
    </li>`;
  }

  function inhalt() {
    // The check waits until the online state has been loaded; kurz below keeps to the same
    // condition.
    if (!editor.lage.online) return laedt(6);
    const stand = ergebnis(editor);
    const offene = offeneVon(stand);
    const fertige = stand.punkte.filter(({ ok }) => ok);
    // Once the chosen point is done it is no longer in the list, and the most important remaining
    // one opens instead.
    const auf = offene.find(({ id }) => id === gemerkt) ?? offene[0];
    // Must run before the template, which reads the flag it sets.
    feiern(stand.score);
    // The end of the animation clears the flag without drawing; the class then goes with the next
    // redraw.
    return html`
      <div class="we-score ${feiert ? 'feiert' : ''}" @animationend=${() => {
        feiert = false;
      }}>
        <div>${ring(stand)}<b>${stand.score}</b><small>von 100</small></div>
        <p role="status">${lob(stand, offene)}</p>
      </div>
      ${
        offene.length > 0
          ? html`<ul class="we-punkte">${offene.map((punkt) => offen(punkt, punkt === auf))}</ul>`
          : nothing
      }
      ${
        fertige.length > 0
          ? html`<details class="we-fertig">
              <summary>${fertige.length} von ${stand.punkte.length} erledigt</summary>
              <ul>${fertige.map(({ titel }) => html`<li>${zeichen('haken')}${titel}</li>`)}</ul>
            </details>`
          : nothing
      }
      ${samstage(editor.lage)} ${orte(editor.lage)}`;
  }

  return {
    gruppe: 'Start',
    eintrag: 'Seiten-Check',
    karte: {
      id: 'kStart',
      titel: 'Seiten-Check',
      // Runs the check by itself and leaves the celebration alone, so drawing the short text
      // cannot use up the step across the mark.
      kurz() {
        if (!editor.lage.online) return '';
        const { pflichtOffen, score } = ergebnis(editor);
        const pflicht = pflichtOffen > 0 ? `, ${pflichtOffen} Pflicht offen` : '';
        return { text: `${score} von 100${pflicht}`, warnt: pflichtOffen > 0 };
      },
      inhalt,
    },
  };
};
