/*
 * Fills a panel whose markup already exists: counts go to the elements marked data-wert, pictures
 * to the strip marked data-liste. A panel may lack either, and that part is then passed over.
 */
import { html, render } from 'lit-html';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import { aufnahmenVon, heuteVon, zahlVon } from '../mitdenken/lage.ts';
import type { Auswertung } from '../mitdenken/mitdenken.ts';
import { zahl } from '../worte.ts';

const BILDER = 4;

/** Today's figures and the newest pictures. */
export function heuteZeigen(tafel: HTMLElement, { quellen }: Auswertung): void {
  const tag = heuteVon(quellen.stats);
  const werte = {
    aufnahmen: aufnahmenVon(tag),
    drucke: zahlVon(tag, 'print'),
    gaestebuch: zahlVon(tag, 'guestbook'),
  };
  for (const [name, wert] of Object.entries(werte)) {
    tafel.querySelector(`[data-wert="${name}"]`)?.replaceChildren(zahl(wert));
  }

  const streifen = tafel.querySelector<HTMLElement>('[data-liste="fotos"]');
  if (!streifen) return;
  // Filtered before it is cut, so other kinds of recording take none of the four places. The order
  // is that of the source.
  const bilder = (quellen.fotos ?? [])
    .filter(({ type }) => type === 'image')
    .slice(0, BILDER)
    .map(kleinesBild);
  streifen.hidden = bilder.length === 0;
  render(
    bilder.map((src) => html`<img src=${src} alt="" width="160" height="160">`),
    streifen,
  );
}
