/*
 * Filters the guide's articles by topic in the browser. Buttons and articles are collected once on
 * load, and each click sets every one of them anew, so no earlier choice needs remembering.
 */
import { element } from '../../seite/bau.ts';
import { schreiben, zeigen } from '../seite/stellen.ts';

const knoepfe = [...element('themen').querySelectorAll('button')];
const artikel = [...element('artikel').querySelectorAll('details')];

/** Shows the articles of a topic, closed and numbered anew. */
function waehlen(gewaehlt: HTMLElement) {
  for (const knopf of knoepfe) {
    knopf.classList.toggle('on', knopf === gewaehlt);
    knopf.setAttribute('aria-pressed', String(knopf === gewaehlt));
  }
  const rubrik = gewaehlt.textContent;
  for (const block of artikel) {
    block.open = false;
    // The first button shows everything; for the others the button text must equal the article's
    // data-rubrik.
    block.hidden = gewaehlt !== knoepfe[0] && block.dataset.rubrik !== rubrik;
  }
  const da = artikel.filter((block) => !block.hidden);
  da.forEach((block, n) => {
    // Numbers count visible articles only: the third one left reads 03.
    block.querySelector('.artikel__nr')!.textContent = String(n + 1).padStart(2, '0');
  });
  schreiben({ trefferText: `${da.length} Artikel` });
  zeigen('leer', da.length === 0);
}

for (const knopf of knoepfe) knopf.addEventListener('click', () => waehlen(knopf));
