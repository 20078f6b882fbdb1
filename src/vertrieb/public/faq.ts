/** Narrows the questions down to a topic and to what is typed. */
import { element } from '../../seite/bau.ts';

const suche = element<HTMLInputElement>('q');
const themen = [...element('cats').querySelectorAll<HTMLElement>('.chip')];
const fragen = [...element('faqList').querySelectorAll('details')];
let thema = 'alle';

/**
 * An empty search matches every question, because `includes('')` is true; then the topic alone
 * narrows the list.
 */
function filtern(): void {
  const gesucht = suche.value.trim().toLowerCase();
  for (const frage of fragen) {
    const passt =
      frage.textContent.toLowerCase().includes(gesucht) &&
      (thema === 'alle' || frage.dataset.cat === thema);
    frage.classList.toggle('hide', !passt);
    // Hits open only while something is typed, and clearing the field leaves them open.
    if (passt && gesucht) frage.open = true;
  }
  // Reads the classes the loop has just set, so it must come after it.
  element('noHit').hidden = fragen.some((frage) => !frage.classList.contains('hide'));
}

suche.addEventListener('input', filtern);
for (const knopf of themen) {
  knopf.addEventListener('click', () => {
    for (const anderer of themen) {
      anderer.classList.toggle('active', anderer === knopf);
      anderer.setAttribute('aria-pressed', String(anderer === knopf));
    }
    thema = knopf.dataset.cat!;
    filtern();
  });
}
