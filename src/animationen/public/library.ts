/** The animation library: everything that the booth can show, to look at and to choose from. */
import { einstellungen } from '../../cockpit/seite/speichern.ts';
import { bau, element } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import { reiterVerbinden } from '../../seite/reiterleiste.ts';
import { folieneditor } from '../seite/bibliothek/folien.ts';
import { REGALE } from '../seite/bibliothek/regale.ts';
import { regalZeigen } from '../seite/bibliothek/regalseite.ts';
import type { Stand } from '../seite/bibliothek/stand.ts';

const panel = element('panel');
const reiter = [...document.querySelectorAll<HTMLElement>('[data-cat]')];

/** Without an answer the page works with what the booth shows from the factory. */
const [gelesen] = await Promise.all([
  holen<Stand>('/api/settings'),
  // For the party that may lie over them
  einstellungen().catch(() => {}),
]);
const stand: Stand = gelesen ?? {};

let aufhoeren = () => {};
const zeigen = reiterVerbinden(reiter, (n) => {
  aufhoeren();
  // A place of its own: what still comes in for the old tab is drawn where nobody sees it.
  const ort = bau('div');
  panel.replaceChildren(ort);
  panel.setAttribute('aria-label', reiter[n]?.textContent ?? '');
  const regal = REGALE[reiter[n]?.dataset.cat ?? ''];
  aufhoeren = regal ? regalZeigen(ort, regal, stand) : folieneditor(ort);
});
/** A link may name a tab: `#ad`. */
const gefragt = reiter.findIndex(({ dataset }) => `#${dataset.cat}` === location.hash);
zeigen(Math.max(0, gefragt));
