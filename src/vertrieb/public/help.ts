/** The older help page: articles by category, each with an address of its own behind the #. */
import { bau, element } from '../../seite/bau.ts';
import { type Anleitung, ARTICLES } from '../seite/anleitungen.ts';

const nav = element('nav');
const suche = element<HTMLInputElement>('suche');
let offen = '';

const verweis = ({ id, title }: Anleitung) =>
  bau(
    'a',
    { class: 'art-link', href: `#${id}`, 'aria-current': id === offen ? 'page' : null },
    title,
  );

function buildNav(filter = ''): void {
  const gesucht = filter.toLowerCase();
  const passende = ARTICLES.filter(({ title, html }) =>
    `${title} ${html}`.toLowerCase().includes(gesucht),
  );
  // A Set keeps the order of first appearance, so categories follow ARTICLES: articles in A, B, A
  // give the headings A and B, with both A articles under the first.
  nav.replaceChildren(
    ...[...new Set(passende.map(({ cat }) => cat))].flatMap((cat) => [
      bau('p', { class: 'cat' }, cat),
      ...passende.filter((artikel) => artikel.cat === cat).map(verweis),
    ]),
  );
}

function openArticle(id: string): void {
  const artikel = ARTICLES.find((a) => a.id === id);
  // An unknown id leaves article, navigation and address as they are.
  if (!artikel) return;
  offen = id;
  element('pfad').textContent = `Anleitungen › ${artikel.cat}`;
  element('artikel').innerHTML = artikel.html;
  // Comes after `offen` is set, because `verweis` marks the current link by it.
  buildNav(suche.value.trim());
  // On a phone the article stands below the whole navigation.
  if (location.hash) element('pfad').scrollIntoView();
  // `replaceState` fires no `hashchange`, so this doesn't open the article a second time.
  history.replaceState(null, '', `#${id}`);
}

const genannt = () => location.hash.slice(1) || 'start';
window.addEventListener('hashchange', () => openArticle(genannt()));
suche.addEventListener('input', () => buildNav(suche.value.trim()));
// Drawn first, so the navigation stands even if the address names no article.
buildNav();
openArticle(genannt());
