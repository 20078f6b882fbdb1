/**
 * English for guest pages that speak German by themselves: whatever text appears in the page is exchanged
 * when the table knows it, and comes back with the German language. What people write stays as it is,
 * below `translate="no"`.
 */
import { bau } from '../../seite/bau.ts';
import { i18n } from '../public/sprache.ts';
import { MUSTER, SAETZE } from './englisch.ts';

const MERKMALE = ['placeholder', 'aria-label', 'alt'] as const;

function englisch(deutsch: string): string | undefined {
  const satz = deutsch.replace(/\s+/g, ' ').trim();
  if (Object.hasOwn(SAETZE, satz)) return SAETZE[satz];
  const [muster, ziel] = MUSTER.find(([muster]) => muster.test(satz)) ?? [];
  return muster && ziel ? satz.replace(muster, ziel as string) : undefined;
}

/** A sentence in the guest's language, for what stands outside the page. */
export const auchEnglisch = (deutsch: string): string =>
  (i18n.lang === 'en' && englisch(deutsch)) || deutsch;

/** A name that people gave, to stand where the page has words of its own. */
export const unuebersetzt = (name: string): HTMLElement => bau('span', { translate: 'no' }, name);

interface Stelle {
  deutsch: string;
  englisch: string;
}
type Ort = { lesen(): string; schreiben(text: string): void };

/** What the page itself said at each place that speaks English now. */
const stellen = new WeakMap<Node, Map<string, Stelle>>();

function sprechen(knoten: Node, merkmal: string, { lesen, schreiben }: Ort): void {
  const hier = stellen.get(knoten) ?? new Map<string, Stelle>();
  const bekannt = hier.get(merkmal);
  const jetzt = lesen();
  if (i18n.lang === 'de') {
    if (bekannt?.englisch === jetzt) schreiben(bekannt.deutsch);
    hier.delete(merkmal);
    return;
  }
  const neu = englisch(jetzt);
  if (neu === undefined || neu === jetzt) return;
  const [, davor = '', danach = ''] = /^(\s*).*?(\s*)$/s.exec(jetzt) ?? [];
  const text = davor + neu + danach;
  stellen.set(knoten, hier.set(merkmal, { deutsch: jetzt, englisch: text }));
  schreiben(text);
}

function uebersetzen(wurzel: Node): void {
  const element = wurzel instanceof Element ? wurzel : wurzel.parentElement;
  if (element?.closest('[translate="no"], script, style')) return;
  if (wurzel instanceof Text) {
    sprechen(wurzel, '', {
      lesen: () => wurzel.data,
      schreiben: (text) => {
        wurzel.data = text;
      },
    });
  }
  if (wurzel instanceof Element) {
    for (const merkmal of MERKMALE) {
      if (!wurzel.hasAttribute(merkmal)) continue;
      sprechen(wurzel, merkmal, {
        lesen: () => wurzel.getAttribute(merkmal) ?? '',
        schreiben: (text) => wurzel.setAttribute(merkmal, text),
      });
    }
  }
  for (const kind of wurzel.childNodes) uebersetzen(kind);
}

new MutationObserver((aenderungen) => {
  for (const { addedNodes, target, type } of aenderungen) {
    for (const knoten of type === 'childList' ? addedNodes : [target]) uebersetzen(knoten);
  }
}).observe(document.body, {
  subtree: true,
  childList: true,
  characterData: true,
  attributeFilter: [...MERKMALE],
});
document.addEventListener('velmaris:lang', () => uebersetzen(document.body));
uebersetzen(document.body);
