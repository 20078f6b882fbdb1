/**
 * The language of the booth. German is what the page says by itself; English comes from the tables,
 * and a text without an entry stays German: better than an empty button.
 */
import { zierde } from '../../seite/zierde.ts';
import { beiwerk } from './beiwerk.ts';
import { EN_MUSTER, EN_SCHLUESSEL, EN_TEXT } from './englisch.ts';
import { anStation, passieren } from './stationen.ts';

export const SPRACHEN = { de: 'Deutsch', en: 'English' } as const;
export type Sprache = keyof typeof SPRACHEN;

export const bekannt = (code: unknown): code is Sprache =>
  typeof code === 'string' && Object.hasOwn(SPRACHEN, code);

let sprache: Sprache = 'de';
let vorgabe: Sprache = 'de';
let eigene: Record<string, unknown> = {};

function L(text: string): string {
  if (sprache === 'de' || typeof text !== 'string') return text;
  const satz = text.trim();
  if (Object.hasOwn(EN_TEXT, satz)) return EN_TEXT[satz] ?? text;
  const [muster, englisch] = EN_MUSTER.find(([muster]) => muster.test(satz)) ?? [];
  return muster && englisch ? satz.replace(muster, englisch) : text;
}

/** What an element said before anything was written over it. */
const urtexte = { text: new WeakMap(), inhalt: new WeakMap(), schild: new WeakMap() };

function urtext(art: keyof typeof urtexte, e: Element, lesen: () => string): string {
  const merker: WeakMap<Element, string> = urtexte[art];
  if (!merker.has(e)) merker.set(e, lesen());
  return merker.get(e) ?? '';
}

function anwenden(wurzel: ParentNode = document, texte?: Record<string, unknown>): number {
  if (texte && typeof texte === 'object') eigene = texte;
  const englisch = sprache === 'en';
  let anzahl = 0;
  for (const e of wurzel.querySelectorAll('[data-l]')) {
    // Markup already: a name in it has come as text.
    e.innerHTML = L(urtext('inhalt', e, () => e.innerHTML.trim()));
  }
  for (const e of wurzel.querySelectorAll<HTMLElement>('[data-t]')) {
    const schluessel = e.dataset.t ?? '';
    const ur = urtext('text', e, () => e.textContent ?? '');
    const wert = Object.hasOwn(eigene, schluessel) ? eigene[schluessel] : '';
    const eigener = typeof wert === 'string' && wert.trim() ? wert : '';
    if (eigener) anzahl++;
    // A sentence with its own translation gives way to the operator's words alone.
    if (e.dataset.l !== undefined && (englisch || !eigener)) continue;
    e.textContent = (englisch && EN_SCHLUESSEL[schluessel]) || eigener || ur;
  }
  for (const e of wurzel.querySelectorAll('[data-l-label]')) {
    const schild = L(urtext('schild', e, () => e.getAttribute('aria-label') ?? ''));
    e.setAttribute('aria-label', schild);
    if (e.hasAttribute('title')) e.setAttribute('title', schild);
  }
  return anzahl;
}

function setzen(code: string): void {
  if (!bekannt(code)) return;
  const neu = code !== sprache;
  sprache = code;
  document.documentElement.lang = code;
  // It remembers its language in the browser, and would start the next evening in this guest's.
  zierde('Sprache der Gästeseiten', () => {
    const schicht = beiwerk('VelmarisI18n');
    if (schicht && schicht.lang !== code) schicht.setLang(code);
  });
  zierde('Sprache der Ansagen', () => beiwerk('VelmarisVoice')?.setLang(code));
  if (!neu) return;
  anwenden();
  passieren('sprache');
  document.dispatchEvent(new CustomEvent('velmaris:box-sprache', { detail: { sprache: code } }));
}

export const boothSprache = {
  L,
  anwenden,
  setzen,
  /** Back to the operator's language: every guest starts afresh. */
  zuruecksetzen: (): void => setzen(vorgabe),
  get sprache(): Sprache {
    return sprache;
  },
  EN_SCHLUESSEL,
  EN_TEXT,
};

/** The operator's language, to which the booth returns after every round. */
export const vorgabeSprache = (): Sprache => vorgabe;
export function vorgabeSetzen(neu: Sprache): void {
  vorgabe = neu;
  setzen(neu);
}

anStation('runde', boothSprache.zuruecksetzen);
