/**
 * Fills the repeated sections of a page. A section is written once, as the pattern in an `sc-for`;
 * `{{ m.name }}` in it stands for a field of an entry. Nothing is computed, and every value goes in as text.
 */
import { type Eintrag, einsetzen, platzhalter } from '../gemeinsam/muster.ts';

export type Klick = (eintrag: Eintrag, index: number, element: HTMLElement) => void;

interface Liste {
  element: HTMLElement;
  muster: string;
  als: string;
  eintraege: readonly Eintrag[];
  klick?: Klick;
}

const FELD = 'data-feld';
const listen = new Map<string, Liste>();

/** Lays its content out as if it were not there. */
const durchsichtig = (element: HTMLElement) => element.style.setProperty('display', 'contents');

/** What stands in a `template` is the pattern, and the rest stays until the list is filled. */
function musterVon(element: HTMLElement): string {
  const vorlage = element.querySelector<HTMLTemplateElement>(':scope > template');
  const muster = (vorlage ?? element).innerHTML;
  if (vorlage) vorlage.remove();
  else element.replaceChildren();
  return muster;
}

/** Finds the lists of the page that are not known yet; their raw pattern is never shown. */
export function sammeln() {
  for (const element of document.querySelectorAll<HTMLElement>('sc-for[data-vl-attr-list]')) {
    const name = element.dataset.vlAttrList;
    if (!name || listen.has(name) || element.parentElement?.closest('sc-for')) continue;
    const als = element.getAttribute('as') || 'm';
    const muster = felderMerken(musterVon(element), als);
    listen.set(name, { element, muster, als, eintraege: [] });
    durchsichtig(element);
  }
}

/** The field that an attribute names, as a placeholder of the entry or bare. */
function feldVon(element: Element, als: string, attribut: string): string | undefined {
  const text = element.getAttribute(attribut) ?? '';
  const [, feld] = platzhalter(als).exec(text) ?? [];
  return feld ?? (element.getAttribute(`data-vl-attr-${attribut}`) || undefined);
}

const alsEintrag = (wert: unknown): Eintrag =>
  typeof wert === 'object' && wert !== null ? (wert as Eintrag) : { text: String(wert ?? '') };

function innereSchleifen(kopie: DocumentFragment, eintrag: Eintrag) {
  for (const element of kopie.querySelectorAll<HTMLElement>('sc-for')) {
    const feld = element.getAttribute(FELD);
    const werte = feld && (eintrag[feld] ?? []);
    if (!Array.isArray(werte)) continue;
    const muster = element.innerHTML;
    const innen = element.getAttribute('as') || 'w';
    element.innerHTML = werte.map((w) => einsetzen(muster, innen, alsEintrag(w))).join('');
    durchsichtig(element);
  }
}

const gilt = (wert: unknown) => Boolean(wert) && wert !== 'false' && wert !== '0';

function bedingungen(kopie: DocumentFragment, eintrag: Eintrag) {
  for (const zweig of kopie.querySelectorAll('sc-if')) {
    if (gilt(eintrag[zweig.getAttribute(FELD) ?? ''])) zweig.replaceWith(...zweig.childNodes);
    else zweig.remove();
  }
}

/** Notes on inner loops and branches which field they ask, before a value takes its name's place. */
function felderMerken(muster: string, als: string): string {
  const vorlage = document.createElement('template');
  vorlage.innerHTML = muster;
  for (const element of vorlage.content.querySelectorAll('sc-if, sc-for')) {
    const feld = feldVon(element, als, element.localName === 'sc-if' ? 'value' : 'list');
    if (feld) element.setAttribute(FELD, feld);
  }
  return vorlage.innerHTML;
}

function kopieren({ muster, als, klick }: Liste, eintrag: Eintrag, index: number): Node[] {
  const vorlage = document.createElement('template');
  vorlage.innerHTML = einsetzen(muster, als, eintrag);
  innereSchleifen(vorlage.content, eintrag);
  bedingungen(vorlage.content, eintrag);
  const knoten = [...vorlage.content.childNodes];
  for (const element of knoten.filter((k) => k instanceof HTMLElement)) {
    element.dataset.vlIndex = String(index);
    if (!klick) continue;
    element.style.cursor = 'pointer';
    if (element.matches('button, a, [role]')) continue;
    element.setAttribute('role', 'button');
    element.tabIndex = 0;
  }
  return knoten;
}

/** Shows one copy of a list's pattern for each entry; answers how many. */
export function fuellen(name: string, eintraege: readonly Eintrag[] = []): number {
  sammeln();
  const liste = listen.get(name);
  if (!liste) return 0;
  liste.eintraege = eintraege;
  liste.element.replaceChildren(...eintraege.flatMap((e, i) => kopieren(liste, e, i)));
  return eintraege.length;
}

function melden(liste: Liste, ziel: EventTarget | null) {
  const element = (ziel as Element | null)?.closest<HTMLElement>('[data-vl-index]');
  if (!element || !liste.element.contains(element)) return;
  const index = Number.parseInt(element.dataset.vlIndex ?? '', 10);
  const eintrag = liste.eintraege[index];
  if (eintrag) liste.klick?.(eintrag, index, element);
}

/** Tells of a click on an entry, or Enter or Space; the last one that asked is told. */
export function beiKlick(name: string, klick: Klick): void {
  sammeln();
  const liste = listen.get(name);
  if (!liste) return;
  liste.klick = klick;
  const { element } = liste;
  if (element.dataset.vlVerdrahtet) return;
  element.dataset.vlVerdrahtet = '1';
  element.addEventListener('click', ({ target }) => melden(liste, target));
  element.addEventListener('keydown', (taste) => {
    if (taste.key !== 'Enter' && taste.key !== ' ') return;
    taste.preventDefault();
    melden(liste, taste.target);
  });
}

export function vorhanden(): string[] {
  sammeln();
  return [...listen.keys()];
}
