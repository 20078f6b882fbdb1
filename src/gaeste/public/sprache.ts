/**
 * The language of the guest pages: swaps the texts marked in the markup (`data-i18n`,
 * `data-i18n-html`, `data-i18n-ph`), remembers the guest's choice, and offers it: where the page has an
 * element `velmarisLangBox` for it, else at the top right.
 */
import { bau } from '../../seite/bau.ts';
import { gemerkterText, textMerken } from '../../seite/gemerkt.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import { type Schluessel, type Sprache, WOERTERBUCH } from '../seite/woerterbuch.ts';

export interface VelmarisI18n {
  readonly lang: Sprache;
  t(schluessel: Schluessel): string;
  apply(wurzel?: ParentNode): void;
  setLang(code: string): void;
  /** The operator's own texts, which hold in every language. */
  setEigene(texte: unknown): void;
}

declare global {
  interface Window {
    VelmarisI18n: VelmarisI18n;
    t: VelmarisI18n['t'];
    /** Set before this script runs by a page that has a language bar of its own. */
    VL_SPRACHWAHL_EIGEN?: boolean;
  }
}

const SPRACHEN: readonly (readonly [Sprache, string])[] = [
  ['de', 'DE'],
  ['en', 'EN'],
];
const GEMERKT = 'velmarisLang';

const bekannt = (code: string | null): code is Sprache =>
  code !== null && Object.hasOwn(WOERTERBUCH, code);

const anfang = new URLSearchParams(location.search).get('lang') || gemerkterText(GEMERKT);
let sprache: Sprache = bekannt(anfang) ? anfang : 'de';
let eigene: Record<string, string> = {};

function t(schluessel: string): string {
  if (Object.hasOwn(eigene, schluessel)) return eigene[schluessel] ?? '';
  const texte: Record<string, string> = WOERTERBUCH[sprache];
  const deutsch: Record<string, string> = WOERTERBUCH.de;
  return texte[schluessel] || deutsch[schluessel] || schluessel;
}

function apply(wurzel: ParentNode = document): void {
  const jedes = (merkmal: string, setzen: (element: Element, text: string) => void) => {
    for (const element of wurzel.querySelectorAll(`[${merkmal}]`)) {
      setzen(element, t(element.getAttribute(merkmal) ?? ''));
    }
  };
  jedes('data-i18n', (element, text) => {
    element.textContent = text;
  });
  jedes('data-i18n-html', (element, text) => {
    element.innerHTML = text;
  });
  jedes('data-i18n-ph', (element, text) => element.setAttribute('placeholder', text));
  document.documentElement.lang = sprache;
}

function setLang(code: string): void {
  if (!bekannt(code)) return;
  sprache = code;
  textMerken(GEMERKT, code);
  apply();
  auswahlBauen();
  document.dispatchEvent(new CustomEvent('velmaris:lang', { detail: { lang: code } }));
}

const STIL = `
  #velmarisLangBox { display: flex; flex: none; gap: 4px; width: max-content; padding: 4px;
    border-radius: 999px; background: var(--k-tinte, #1B1030);
    border: 2px solid var(--k-tinte, #1B1030); }
  body > #velmarisLangBox { position: absolute; top: 14px; right: max(14px, env(safe-area-inset-right));
    z-index: 9999; }
  #velmarisLangBox button { min-width: 56px; min-height: 56px; padding: 0 14px; border: 0;
    border-radius: 999px; background: transparent; color: #fff; cursor: pointer;
    font: bold 0.95rem/1 var(--vl-schrift, system-ui, sans-serif); letter-spacing: 0.05em; }
  #velmarisLangBox button[aria-pressed="true"] { background: var(--k-sonne, #FFC83D);
    color: var(--vl-auf-haupt, #1B1030); }
  @media (max-width: 600px), (max-height: 500px) {
    body > #velmarisLangBox { top: 8px; right: max(8px, env(safe-area-inset-right)); }
    #velmarisLangBox button { min-width: 44px; min-height: 44px; padding: 0 10px; }
  }`;

function auswahlBauen(): void {
  if (SPRACHEN.length < 2 || window.VL_SPRACHWAHL_EIGEN) return;
  stilEinmal('velmarisLangStil', STIL);
  const platz = document.getElementById('velmarisLangBox');
  let kasten = platz;
  if (!kasten) {
    const beschriftung = { role: 'group', 'aria-label': 'Sprache / Language' };
    kasten = bau('div', { id: 'velmarisLangBox', ...beschriftung });
    // Who cannot read the page meets the choice first, also by keyboard.
    document.body.prepend(kasten);
  }
  // The focus stays on the chosen language although its button is a new one.
  const imFokus = kasten.contains(document.activeElement);
  kasten.replaceChildren(
    ...SPRACHEN.map(([code, name]) => {
      const gedrueckt = String(code === sprache);
      const knopf = bau('button', { type: 'button', 'aria-pressed': gedrueckt }, name);
      knopf.onclick = () => setLang(code);
      return knopf;
    }),
  );
  if (imFokus) kasten.querySelector<HTMLElement>('[aria-pressed="true"]')?.focus();
  if (!platz) platzLassen(kasten);
}

/** On a phone the page's content starts below the language choice. */
function platzLassen(kasten: HTMLElement): void {
  if (!matchMedia('(max-width: 720px)').matches) return;
  const noetig = kasten.offsetTop + kasten.offsetHeight + 8;
  const vorhanden = Number.parseFloat(getComputedStyle(document.body).paddingTop) || 0;
  if (vorhanden < noetig) document.body.style.paddingTop = `${noetig}px`;
}

export const i18n: VelmarisI18n = {
  get lang() {
    return sprache;
  },
  t,
  apply,
  setLang,
  setEigene(texte) {
    eigene = texte !== null && typeof texte === 'object' ? { ...texte } : {};
    apply();
  },
};
window.t = t;
window.VelmarisI18n = i18n;

function beginnen(): void {
  apply();
  auswahlBauen();
}
if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', beginnen);
else beginnen();
