/** Asks a guest once before a page looks at their face, and remembers a yes on this phone. */
import { bau } from '../../seite/bau.ts';
import { gemerkterText, textMerken } from '../../seite/gemerkt.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import type {} from './sprache.ts';

interface Frage {
  /** What the consent is for; each purpose is asked by itself. */
  key?: string;
  /** Take the place of the built-in texts, and are shown as given. */
  title?: string;
  text?: string;
}

/**
 * German is the fallback for any language without an entry here, and its keys fix which texts a
 * dialog must be given.
 */
const TEXTE = {
  de: {
    title: 'Kurz zur Gesichtserkennung',
    text: 'Für diese Funktion wird dein Gesicht analysiert. Das passiert ausschließlich lokal auf diesem Gerät – es werden keine Gesichtsdaten dauerhaft gespeichert oder an einen Server gesendet. Bist du einverstanden?',
    ja: 'Einverstanden',
    nein: 'Nein danke',
  },
  en: {
    title: 'About face recognition',
    text: 'This feature analyses your face. It happens only locally on this device – no face data is stored permanently or sent to any server. Do you agree?',
    ja: 'I agree',
    nein: 'No thanks',
  },
} as const;

const STIL = `
  .vl-einwilligung { width: min(440px, 100vw - 32px); max-height: calc(100dvh - 32px); padding: 24px;
    border: 0; border-radius: 20px; background: var(--vl-white, #fff); color: var(--vl-tinte, #14141a);
    font: 400 1rem/1.5 var(--vl-schrift, system-ui, sans-serif); overflow: auto; }
  .vl-einwilligung::backdrop { background: rgb(12 11 14 / 78%); backdrop-filter: blur(6px);
    -webkit-backdrop-filter: blur(6px); }
  .vl-einwilligung #velmarisLangBox { margin: 0 0 12px auto; }
  .vl-einwilligung h2 { margin: 0 0 12px; font-size: 1.375rem; line-height: 1.2; -webkit-hyphens: auto;
    hyphens: auto; }
  .vl-einwilligung p { margin: 0 0 24px; overflow-wrap: anywhere; }
  .vl-einwilligung div { display: grid; grid-template-columns: 1fr 1fr; gap: 12px; }
  .vl-einwilligung button { min-height: 56px; padding: 8px; border: 2px solid currentColor;
    border-radius: 16px; background: none; color: inherit; font: inherit; font-weight: 700;
    cursor: pointer; }
  /* On white paper, where many a look's own button would vanish */
  .vl-einwilligung .ja { border-color: var(--vl-tinte, #14141a); background: var(--vl-tinte, #14141a);
    color: var(--vl-white, #fff); }`;

/**
 * Calls without a key share the purpose "face", so a yes to one counts for the others;
 * "fotofinder" gives velmarisConsent_fotofinder and is asked apart.
 */
const merkname = (key = 'face') => `velmarisConsent_${key}`;

/**
 * Resolves to true or false once a button is clicked. The texts come as a function, because they
 * are fetched anew whenever the language changes while the dialog is open.
 */
function fragen(texte: () => Record<keyof typeof TEXTE.de, string>): Promise<boolean> {
  stilEinmal('vlEinwilligung', STIL);
  return new Promise((antworten) => {
    // The click handler uses constants declared further down; that works because it runs only
    // after all of them are set.
    const knopf = (antwort: boolean) => {
      const k = bau('button', { type: 'button', class: antwort ? 'ja' : 'nein' });
      k.onclick = () => {
        // This listener hangs on the document, so it would outlive the dialog and go on labelling
        // removed elements.
        document.removeEventListener('velmaris:lang', beschriften);
        // The language box has to go back to its place before the dialog is removed, or it would
        // leave the page with it.
        if (sprachwahl) platz.replaceWith(sprachwahl);
        dialog.remove();
        antworten(antwort);
      };
      return k;
    };
    const [titel, frage, nein, ja] = [bau('h2'), bau('p'), knopf(false), knopf(true)];
    // The page behind is out of reach, and nobody can agree to what they cannot read.
    const sprachwahl = document.getElementById('velmarisLangBox');
    // An empty comment node marks where the language box stood, since building the dialog moves
    // the box itself and not a copy.
    const platz = document.createComment('');
    sprachwahl?.before(platz);
    const dialog = bau(
      'dialog',
      { class: 'vl-einwilligung', role: 'dialog' },
      ...(sprachwahl ? [sprachwahl] : []),
      titel,
      frage,
      bau('div', {}, nein, ja),
    );
    const beschriften = () => {
      const t = texte();
      dialog.setAttribute('aria-label', t.title);
      titel.textContent = t.title;
      frage.textContent = t.text;
      nein.textContent = t.nein;
      ja.textContent = t.ja;
    };
    beschriften();
    document.addEventListener('velmaris:lang', beschriften);
    // It stays until the guest has chosen.
    dialog.oncancel = (ereignis) => ereignis.preventDefault();
    // Answering removes the dialog from the document, so it opens again only when it was closed
    // without an answer.
    dialog.onclose = () => dialog.isConnected && dialog.showModal();
    document.body.append(dialog);
    // showModal throws on a dialog that is not yet in the document, hence the append first.
    dialog.showModal();
  });
}

export const VelmarisConsent = {
  // Only a yes is remembered. After a no the promise gives false, and the next call asks again.
  async require({ key, title, text }: Frage = {}): Promise<boolean> {
    if (gemerkterText(merkname(key)) === 'yes') return true;
    const ja = await fragen(() => {
      const texte = TEXTE[window.VelmarisI18n?.lang] ?? TEXTE.de;
      // An empty title or text counts as none given and leaves the built-in one in place.
      return { ...texte, title: title || texte.title, text: text || texte.text };
    });
    if (ja) textMerken(merkname(key), 'yes');
    return ja;
  },
  reset(key?: string): void {
    // Access to localStorage can throw where the browser blocks it; the caller is not bothered
    // with that.
    try {
      localStorage.removeItem(merkname(key));
    } catch {}
  },
};

declare global {
  interface Window {
    VelmarisConsent: typeof VelmarisConsent;
  }
}
window.VelmarisConsent = VelmarisConsent;
