/**
 * Opens and closes the groups of the header by click and keyboard, which by pointing works without
 * a script, and makes the page's building blocks do what they do.
 */
import { einrichten } from '../../seite/schale/bausteine.ts';

/**
 * n is the group's place on the page and makes the panel's id, such as vl-mehr-0, unless it
 * already has one. A group without a separate button and panel is left alone.
 */
function beleben(gruppe: HTMLElement, n: number) {
  const knopf = gruppe.querySelector<HTMLElement>(':scope > span');
  const tafel = gruppe.querySelector('.vlpanel');
  if (!knopf || !tafel || knopf === tafel) return;
  knopf.setAttribute('role', 'button');
  knopf.tabIndex = 0;
  tafel.id ||= `vl-mehr-${n}`;
  knopf.setAttribute('aria-controls', tafel.id);

  const stellen = (offen: boolean, zu: boolean) => {
    gruppe.classList.toggle('vl-auf', offen);
    gruppe.classList.toggle('vl-zu', zu);
    knopf.setAttribute('aria-expanded', String(offen));
  };
  // Prevents the space bar from scrolling the page. Passing false as the second value lifts an
  // earlier forced close, so a click after Escape opens the group again.
  const umschalten = (ereignis: Event) => {
    ereignis.preventDefault();
    ereignis.stopPropagation();
    stellen(!gruppe.classList.contains('vl-auf'), false);
  };
  knopf.setAttribute('aria-expanded', 'false');
  knopf.addEventListener('click', umschalten);
  knopf.addEventListener('keydown', (taste) => {
    if (taste.key === 'Enter' || taste.key === ' ') umschalten(taste);
    // The focus goes back to the button, then the same key press bubbles up to the document and
    // closes the group.
    if (taste.key === 'Escape') knopf.focus();
  });
  document.addEventListener('keydown', ({ key }) => {
    if (key === 'Escape') stellen(false, true);
  });
  document.addEventListener('click', ({ target }) => {
    if (!gruppe.contains(target as Node)) stellen(false, true);
  });
  // The mark vl-zu outlasts Escape while the pointer still rests on the group; once it leaves,
  // pointing may open the group again.
  gruppe.addEventListener('pointerleave', () => gruppe.classList.remove('vl-zu'));
}

document.querySelectorAll<HTMLElement>('.vlmore').forEach(beleben);
einrichten();
