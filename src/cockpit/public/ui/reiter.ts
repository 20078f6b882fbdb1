/**
 * Turns the sections of a long operator page into tabs: one bar above them, one section visible at
 * a time. Nothing is removed or rebuilt, so the page is complete without this module, only long.
 */
import { bau } from '../../../seite/bau.ts';
import { wennBereit } from '../../../seite/bereit.ts';
import { reiterGemerkt, reiterMerken, reiterVerbinden } from '../../../seite/reiterleiste.ts';

export interface Gruppe {
  titel: string;
  /** The elements that this tab shows and hides. */
  teile: HTMLElement[];
}

declare global {
  interface Window {
    VelmarisReiter: { gruppen: typeof gruppen };
  }
}

const ABSCHNITTSZEILE = '.k-abschnitt';
const UEBERSCHRIFT = 'h1, h2, h3, h4, legend';
/** How long a page may take to fill before it is judged too short for tabs. */
const ZWEITER_BLICK = 1200;

/** For every bar on the page: shows the group that holds an element. */
const findeGruppe = new WeakMap<Element, (ziel: Element | null) => void>();

const kinder = (behaelter: Element) =>
  [...behaelter.children].filter(
    (k): k is HTMLElement => k instanceof HTMLElement && !k.matches('script, style, template'),
  );

const eigeneLeiste = (behaelter: Element) => behaelter.querySelector(':scope > .reiter--seite');

const hatTitel = (knoten: HTMLElement) =>
  !!knoten.dataset.titel ||
  knoten.matches(UEBERSCHRIFT) ||
  knoten.querySelector(UEBERSCHRIFT) !== null;

function titelVon(knoten: HTMLElement): string {
  const traeger = knoten.matches('h1, h2, h3, h4')
    ? knoten
    : (knoten.querySelector(`${UEBERSCHRIFT}, b, strong`) ?? knoten);
  const titel = knoten.dataset.titel || traeger.textContent || '';
  return titel.replace(/\s+/g, ' ').trim().slice(0, 28) || 'Abschnitt';
}

const seiteIstLang = () => document.documentElement.scrollHeight > innerHeight + 8;

/** The element that the address names behind "#", if it names one. */
function ankerziel(): Element | null {
  try {
    return document.getElementById(decodeURIComponent(location.hash.slice(1)));
  } catch {
    return null;
  }
}

function bauen(teile: readonly Gruppe[], vor: Element, wort: string): number {
  const zusatz = `:${wort}`;
  const knoepfe = teile.map(({ titel }) => bau('button', { type: 'button', role: 'tab' }, titel));
  const leiste = bau(
    'div',
    { class: 'reiter reiter--seite', role: 'tablist', 'aria-label': 'Abschnitte' },
    ...knoepfe,
  );
  const merken = (n: number) => reiterMerken(String(n), zusatz);
  const zeigen = reiterVerbinden(
    knoepfe,
    (n) => {
      teile.forEach((gruppe, i) => {
        for (const teil of gruppe.teile) teil.hidden = i !== n;
      });
      // Previews and charts measure themselves again, now that they can be seen.
      window.dispatchEvent(new Event('resize'));
    },
    merken,
  );
  const gruppeMit = (ziel: Element | null) =>
    teile.findIndex((g) => g.teile.some((teil) => ziel !== null && teil.contains(ziel)));

  for (const { titel, teile: elemente } of teile) {
    for (const teil of elemente) teil.dataset.reiterTeil = '';
    const [kopf] = elemente;
    const ganz = kopf?.querySelector('h2, h3')?.textContent === titel;
    if (kopf?.matches(ABSCHNITTSZEILE)) kopf.classList.toggle('k-reiter-kopf', ganz);
  }
  findeGruppe.set(leiste, (ziel) => {
    const n = gruppeMit(ziel);
    if (n < 0) return;
    merken(n);
    zeigen(n);
  });
  vor.before(leiste);

  const anfang = gruppeMit(ankerziel());
  const gemerkt = Number(reiterGemerkt(zusatz) ?? 0);
  zeigen(anfang >= 0 ? anfang : teile[gemerkt] ? gemerkt : 0);
  return teile.length;
}

/** Sections that begin with a heading row; `immer` also for two sections on a short page. */
function ausZeilen(behaelter: HTMLElement, wort: string, immer: boolean): number {
  if (eigeneLeiste(behaelter)) return 0;
  const teile: Gruppe[] = [];
  const vorspann: HTMLElement[] = [];
  for (const kind of kinder(behaelter)) {
    if (kind.matches(ABSCHNITTSZEILE) && hatTitel(kind)) {
      teile.push({ titel: titelVon(kind), teile: [kind] });
    } else {
      (teile.at(-1)?.teile ?? vorspann).push(kind);
    }
  }
  const rest = vorspann.filter((k) => !k.matches('.k-einleitung, header, .reiterleiste'));
  if (teile.length > 0 && rest[0]?.querySelector('h2, h3, h4')) {
    teile.unshift({ titel: titelVon(rest[0]), teile: rest });
  }
  const vor = teile[0]?.teile[0];
  if (!vor || teile.length < 2) return 0;
  if (teile.length === 2 && !immer && !seiteIstLang()) {
    if (behaelter.dataset.reiterSpaeter === undefined) {
      behaelter.dataset.reiterSpaeter = '';
      setTimeout(() => ausZeilen(behaelter, wort, seiteIstLang()), ZWEITER_BLICK);
    }
    return 0;
  }
  return bauen(teile, vor, wort);
}

/** Every child with a heading is a section; the others, such as a save bar, stay in sight. */
function ausKindern(behaelter: HTMLElement, wort: string): number {
  const teile = kinder(behaelter)
    .filter((k) => !k.matches('.panel-head, .k-einleitung, header'))
    .filter((k) => k.dataset.titel || k.querySelector(UEBERSCHRIFT))
    .map((k) => ({ titel: titelVon(k), teile: [k] }));
  const vor = teile[0]?.teile[0];
  if (!vor || teile.length < 2 || eigeneLeiste(behaelter)) return 0;
  return bauen(teile, vor, wort);
}

/** For pages that draw their sections themselves; may be called again after each drawing. */
export function gruppen(
  behaelter: Element,
  teile: readonly Gruppe[],
  vor: Element,
  wort = 'eigen',
): number {
  eigeneLeiste(behaelter)?.remove();
  if (teile.length < 2) {
    for (const teil of teile.flatMap((g) => g.teile)) teil.hidden = false;
    return 0;
  }
  return bauen(teile, vor, wort);
}

function seiteTeilen() {
  const alle = (auswahl: string) => [...document.querySelectorAll<HTMLElement>(auswahl)];
  const zahlen = [
    ...alle('[data-reiter-kinder]').map((b, i) => ausKindern(b, `k${i}`)),
    ...alle('[data-reiter-zeilen]').map((b, i) => ausZeilen(b, `z${i}`, true)),
    ...alle('main .innen, .arbeitsbereich .innen')
      .slice(0, 1)
      .filter((b) => b.dataset.ohneReiter === undefined)
      .map((b) => ausZeilen(b, 'seite', false)),
  ];
  const summe = zahlen.reduce((a, b) => a + b, 0);
  if (summe > 0) document.body.dataset.reiter = String(summe);
}

window.addEventListener('hashchange', () => {
  for (const leiste of document.querySelectorAll('.reiter--seite')) {
    findeGruppe.get(leiste)?.(ankerziel());
  }
});

wennBereit(seiteTeilen);
window.VelmarisReiter = { gruppen };
window.dispatchEvent(new Event('vl-reiter-bereit'));
