/*
 * Lets the operator choose a level on a row of cards and shows in a table what remains of the
 * product at each level. Pressing a card hands its number to konsole.sofort, and no choice is kept
 * here: cards, table and warning ask gewaehlteStufe again on a redraw. In the table, entry i of a
 * surface belongs to level i + 1, so those lists and STUFEN must both run in the order 1, 2, 3.
 */
import { html, nothing } from 'lit-html';
import { eigenerName } from '../../gemeinsam/name.ts';
import { aufloesen, FLAECHEN, STUFEN, type Stufe } from '../../gemeinsam/regeln.ts';
import { gewaehlteStufe, type Konsole } from './konsole.ts';

/**
 * The Record type demands a text for each level, so a new level does not compile without one. At
 * level 3 the strip shows the business name alone.
 */
const BLEIBT: Record<Stufe, string> = { 1: 'velmaris', 2: 'läuft mit velmaris', 3: '' };
const SCHRITTE: Record<string, number> = { ArrowRight: 1, ArrowLeft: -1 };

/** The arrow keys lead around the cards; only a press chooses one. */
function wandern(e: KeyboardEvent) {
  const schritt = SCHRITTE[e.key];
  const karten = [...(e.currentTarget as Element).children] as HTMLElement[];
  // This is -1 while the focus is on none of the cards, and the keys then do nothing.
  const jetzt = karten.indexOf(document.activeElement as HTMLElement);
  // Leaving before preventDefault keeps the browser's own action for other keys, such as Tab or
  // Enter.
  if (!schritt || jetzt < 0) return;
  e.preventDefault();
  // The row wraps at both ends. With three cards, right from the last gives 3 % 3 = 0, the first;
  // left from the first gives -1 % 3 = -1, which at() reads as the last.
  karten.at((jetzt + schritt) % karten.length)?.focus();
}

/** What the chosen level still lacks. */
function luecken(konsole: Konsole): string {
  const stufe = gewaehlteStufe(konsole);
  // The saved brand is resolved as it would look at the chosen level, so the gaps named are those
  // of that level. With none, the joined text is empty and the caller shows no warning.
  const { name, offen } = aufloesen(konsole.gespeichert, { vorschau: stufe });
  return [
    offen.length > 0 && `Für vollständiges White-Label fehlt noch: ${offen.join(', ')}.`,
    stufe > 1 &&
      !name &&
      'Trag unten beim Ruheschirm den Namen deines Betriebs ein — sonst steht ab Stufe 2 an manchen Stellen gar kein Name.',
  ]
    .filter(Boolean)
    .join(' ');
}

export function stufen(konsole: Konsole) {
  const karte = ({ kurz, name, nr }: (typeof STUFEN)[number]) => {
    // The name is the saved one, so a name still being typed does not show on the cards.
    const betrieb = eigenerName(konsole.gespeichert.brandName) || 'Dein Name';
    return html`<button type="button" role="radio" class="stufe" aria-checked=${String(nr === gewaehlteStufe(konsole))}
      @click=${() => konsole.sofort('marke.stufe', nr, `Stufe „${name}“ gewählt.`)}>
      <small>Stufe ${nr}</small><b>${name}</b>
      <span class="leistchen"><b>${betrieb}</b><i>${BLEIBT[nr]}</i></span>
      <span>${kurz}</span>
    </button>`;
  };
  return () => {
    const fehlt = luecken(konsole);
    return html`<div class="stapel">
      <div class="stufen" role="radiogroup" aria-label="Wie viel Velmaris deine Gäste sehen" @keydown=${wandern}>
        ${STUFEN.map(karte)}
      </div>
      ${fehlt ? html`<p class="hinweis hinweis--warn" role="status">${fehlt}</p>` : nothing}
      <p><button type="button" class="knopf knopf--umriss" @click=${() => konsole.oeffnen('was-gaeste-sehen')}>Erst ansehen, dann wählen</button></p>
    </div>`;
  };
}

/** What remains of the product on each surface. */
export const flaechen = (konsole: Konsole) => () =>
  html`<div class="karte">
    <h2>Was von Velmaris übrig bleibt</h2>
    <div class="tabelle flaechen"><table>
      <thead><tr><th>Fläche</th>${STUFEN.map(
        ({ name, nr }) =>
          html`<th ?data-gewaehlt=${nr === gewaehlteStufe(konsole)}>${nr} · ${name}</th>`,
      )}</tr></thead>
      <tbody>${FLAECHEN.map(
        ({ name, velmaris, wo }) =>
          html`<tr><th scope="row">${name}<small>${wo}</small></th>${velmaris.map(
            (rest, i) => html`<td ?data-gewaehlt=${i + 1 === gewaehlteStufe(konsole)}>${rest}</td>`,
          )}</tr>`,
      )}</tbody>
    </table></div>
  </div>`;
