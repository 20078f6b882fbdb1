/*
 * Puts a bell with a counter and a folding panel of hints into a page's header. All drawing goes
 * through `zeichnen`, which reads the shared `hinweise` and `offen`. New hints come in through
 * `zeigen`, called after the first load and on each reported change; unfolding the panel and the
 * timer merely ask for a reload.
 */
import { html, nothing, render } from 'lit-html';
import { bau } from '../../../seite/bau.ts';
import { solangeSichtbar } from '../frisch.ts';
import { zeichen } from '../symbole.ts';
import type { Hinweis } from './hinweise.ts';
import { hinweisliste } from './hinweiskarte.ts';
import { type Auswertung, beiAenderung, laden, sichtbar } from './mitdenken.ts';

const TAKT = 30_000;
const HOECHSTENS = 6;

/** How urgent the most urgent one is. */
const dringendste = (hinweise: readonly Hinweis[]) =>
  (['fehler', 'warn'] as const).find((art) => hinweise.some((h) => h.art === art)) ?? 'tipp';

/**
 * 9 stays "9", 10 becomes "9+"; the button's label still tells the exact number.
 */
const zahlwort = (n: number) => (n > 9 ? '9+' : String(n));

/** The bell in a page's header: how many hints the box has now, and the first of them unfolded. */
export function glocke(kopf: HTMLElement | null | undefined): void {
  // A second call for the same header changes nothing, so listeners and timer are not doubled.
  if (!kopf || kopf.querySelector('.md-glocke')) return;
  const halter = bau('div', { class: 'md-glockenplatz' });
  /** Undefined until the box has answered. */
  let hinweise: Hinweis[] | undefined;
  let offen = false;

  // The answer is dropped here, so it reaches the bell by way of `beiAenderung`. A failure leaves
  // the last hints standing.
  const still = () => void laden(true).catch(() => {});
  const setzen = (neu: boolean) => {
    offen = neu;
    zeichnen();
  };
  const tafel = () => html`
    <header>
      <b>Was die Box bemerkt hat</b>
      <a href="/cockpit.html">Übersicht →</a>
    </header>
    ${
      hinweise?.length === 0
        ? html`<p class="md-ruhig">${zeichen('haken')}
            <span>Alles im Lot. Die Box meldet sich, sobald etwas zu tun ist.</span></p>`
        : nothing
    }
    ${hinweisliste((hinweise ?? []).slice(0, HOECHSTENS))}`;

  function zeichnen() {
    const n = hinweise?.length ?? 0;
    // Before the first answer the label claims no number; after it, zero reads "Keine Hinweise".
    const name = hinweise ? `${n || 'Keine'} Hinweise` : 'Hinweise';
    render(
      html`<button type="button" class="md-glocke" aria-haspopup="dialog" aria-label=${name}
          title=${name} aria-expanded=${offen ? 'true' : 'false'}
          @click=${() => {
            setzen(!offen);
            if (offen) still();
          }}>
          ${zeichen('glocke')}
          <span class="md-zahl" data-art=${dringendste(hinweise ?? [])} ?hidden=${n === 0}>${zahlwort(n)}</span>
        </button>
        <div class="md-tafel" role="dialog" aria-label="Hinweise der Box" ?hidden=${!offen}>${offen ? tafel() : nothing}</div>`,
      halter,
    );
  }

  // By the path of the click: a card that was put off has left the page by then.
  document.addEventListener('click', (e) => {
    if (offen && !e.composedPath().includes(halter)) setzen(false);
  });
  document.addEventListener('keydown', (e) => {
    // A dialog that is still open when the key arrives here has the first claim on Escape.
    if (e.key !== 'Escape' || !offen || document.querySelector('dialog[open]')) return;
    setzen(false);
    halter.querySelector<HTMLElement>('.md-glocke')?.focus();
  });
  const zeigen = (ergebnis: Auswertung) => {
    hinweise = sichtbar(ergebnis.hinweise);
    zeichnen();
  };
  beiAenderung(zeigen);

  const abstand = kopf.querySelector(':scope > .abstand');
  // Directly behind the header's own spacer if something follows it, otherwise at the end.
  if (abstand?.nextElementSibling) abstand.after(halter);
  else kopf.append(halter);
  zeichnen();
  laden().then(zeigen, () => {});
  solangeSichtbar(TAKT, still);
}
