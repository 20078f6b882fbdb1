/**
 * A retired address leads on to the page that took over its job. Its one link says where; with
 * `data-mit` the query and the fragment go along, and `data-bereich` names the section that the
 * start-screen editor opens.
 */
import { kurzMerken } from '../gemerkt.ts';

const link = document.querySelector<HTMLAnchorElement>('a[href]');
if (link) {
  const { mit, bereich } = link.dataset;
  if (bereich) kurzMerken('vl-we-bereich', bereich);
  location.replace(link.href + (mit === undefined ? '' : location.search + location.hash));
}
