/*
 * Keeps the latest hints and whether the list is unfolded, and redraws from both. New hints and
 * clicks on the button lead to the same drawing function, so an unfolded list stays unfolded when
 * fresh hints arrive.
 */
import { html, render } from 'lit-html';
import { element } from '../../../seite/bau.ts';
import { zustand } from '../../public/ui/konsole.ts';
import type { Hinweis } from '../mitdenken/hinweise.ts';
import { hinweisliste } from '../mitdenken/hinweiskarte.ts';
import { sichtbar } from '../mitdenken/mitdenken.ts';
import { zeichen } from '../symbole.ts';
import { dringlichkeit } from './worte.ts';

const ZUERST = 3;

const nichtsZuTun = () => html`<div class="k-leer">
  ${zeichen('haken')}<b>Nichts zu tun.</b>
  <p>Die Box prüft weiter und meldet sich hier und an der Glocke, sobald etwas ansteht.</p>
</div>`;

/** What to do now: the three most urgent hints, and the others on request. */
export function zuTun(): (hinweise: readonly Hinweis[]) => void {
  const ort = element('hinweise');
  const mehr = element('mehrKnopf');
  let alle = false;
  let hinweise: Hinweis[] = [];

  function zeichnen() {
    // Five hints give "2 weitere zeigen"; with three or fewer the button is hidden.
    const weitere = hinweise.length - ZUERST;
    const stand = hinweise.length > 0 ? [zustand(...dringlichkeit(hinweise))] : [];
    element('zuTunStand').replaceChildren(...stand);
    render(
      hinweise.length > 0
        ? hinweisliste(alle ? hinweise : hinweise.slice(0, ZUERST))
        : nichtsZuTun(),
      ort,
    );
    mehr.hidden = weitere <= 0;
    mehr.textContent = alle ? 'Weniger zeigen' : `${weitere} weitere zeigen`;
  }

  mehr.addEventListener('click', () => {
    alle = !alle;
    zeichnen();
  });
  return (neue) => {
    // Grey places stand there until the first answer.
    if (ort.hasAttribute('aria-busy')) ort.replaceChildren();
    // Makes the clearing happen once. Later the nodes belong to Lit, which could no longer update
    // them if they were removed from outside.
    ort.removeAttribute('aria-busy');
    hinweise = sichtbar(neue);
    zeichnen();
  };
}
