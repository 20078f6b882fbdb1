/**
 * Questions that a page asks in a dialog of its own: a short text, a choice, a text to copy. Each
 * answers when the dialog closes; null means that the operator took it back.
 */
import { bau } from '../../../seite/bau.ts';

interface Frage {
  titel?: string;
  /** Explanation; each line is a paragraph. */
  text?: string;
}

export interface Eingabe extends Frage {
  wert?: unknown;
  typ?: string;
  /** What the whole answer must match. */
  muster?: RegExp | string;
  /** Text of the button that confirms. */
  ja?: string;
}

export interface Wahl<T> extends Frage {
  optionen?: readonly { wert: T; text: string }[];
}

export interface Zeigen extends Frage {
  wert?: unknown;
}

/** Also for pages without the operator's style sheet, hence the values behind the names. */
const STIL = `
.vl-frage{--papier:var(--vl-paper,#f6f1e7);--tinte:var(--vl-tinte,#14141a);--akzent:var(--vl-amber,#ffc857);
  width:440px;max-width:calc(100vw - 32px);max-height:calc(100dvh - 32px);padding:0;border:0;
  border-radius:16px;background:var(--papier);color:var(--tinte);
  font:400 1rem/1.5 Archivo,system-ui,sans-serif;box-shadow:0 24px 64px rgb(20 20 26/32%)}
.vl-frage::backdrop{background:rgb(20 20 26/56%)}
.vl-frage>div{display:grid;gap:12px;padding:24px}
.vl-frage h2{margin:0;font-size:1.25rem;font-weight:750;line-height:1.25;overflow-wrap:anywhere}
.vl-frage h2:empty{display:none}
.vl-frage p{margin:0}
.vl-frage input{box-sizing:border-box;width:100%;min-height:48px;padding:8px 12px;
  border:1px solid var(--tinte);border-radius:8px;background:#fff;color:var(--tinte);font:inherit}
.vl-frage button{min-height:44px;padding:8px 16px;border:1px solid var(--tinte);border-radius:12px;
  background:transparent;color:var(--tinte);font:650 .9375rem/1.25 Archivo,system-ui,sans-serif;cursor:pointer}
.vl-frage button:hover{background:rgb(20 20 26/8%)}
.vl-frage button.haupt{background:var(--akzent)}
.vl-frage :focus-visible{outline:3px solid var(--vl-fokus,#4a3bc4);outline-offset:2px}
.vl-frage .auswahl{display:grid;gap:8px;max-height:50vh;overflow-y:auto;padding:4px;margin:0 -4px}
.vl-frage .auswahl button{text-align:left;overflow-wrap:anywhere}
.vl-frage .knoepfe{display:flex;flex-wrap:wrap;justify-content:flex-end;gap:8px}
`;

function stilEinmal() {
  if (document.getElementById('vl-frage-stil')) return;
  document.head.append(bau('style', { id: 'vl-frage-stil' }, STIL));
}

const knopf = (text: string, tun: () => void, haupt = false) => {
  const k = bau('button', { type: 'button', class: haupt ? 'haupt' : null }, text);
  k.addEventListener('click', tun);
  return k;
};

/** Opens a dialog whose content calls `schliessen` with the answer. */
function oeffnen<T>(
  { titel = '', text = '' }: Frage,
  inhalt: (schliessen: (antwort: T | null) => void) => {
    teile: HTMLElement[];
    fokus?: HTMLElement;
  },
): Promise<T | null> {
  stilEinmal();
  let antwort: T | null = null;
  const dialog = bau('dialog', { class: 'vl-frage', 'aria-label': titel || 'Frage' });
  const { teile, fokus } = inhalt((wert) => {
    antwort = wert;
    dialog.close();
  });
  const absaetze = text.split('\n').filter((zeile) => zeile.trim());
  dialog.append(
    bau('div', {}, bau('h2', {}, titel), ...absaetze.map((a) => bau('p', {}, a)), ...teile),
  );

  // Only a press that began beside the box counts, not the end of a drag over a text.
  let daneben = false;
  dialog.addEventListener('mousedown', (e) => {
    daneben = e.target === dialog;
  });
  dialog.addEventListener('click', (e) => {
    if (daneben && e.target === dialog) dialog.close();
  });

  document.body.append(dialog);
  dialog.showModal();
  fokus?.focus();
  if (fokus instanceof HTMLInputElement) fokus.select();
  return new Promise((fertig) => {
    dialog.addEventListener('close', () => {
      dialog.remove();
      fertig(antwort);
    });
  });
}

const feldwert = (wert: unknown) => (wert == null ? '' : String(wert));

/** Asks for a short text. */
function eingabe(frage: Eingabe = {}): Promise<string | null> {
  const { titel, wert, typ = 'text', muster, ja = 'Übernehmen' } = frage;
  const passt = typeof muster === 'string' ? new RegExp(`^(?:${muster})$`) : muster;
  return oeffnen<string>(frage, (schliessen) => {
    const feld = bau('input', {
      type: typ,
      inputmode: typ === 'number' ? 'numeric' : null,
      'aria-label': titel || 'Eingabe',
    });
    feld.value = feldwert(wert);
    const uebernehmen = () => {
      const text = feld.value.trim();
      if (text && (!passt || text.search(passt) >= 0)) return schliessen(text);
      feld.focus();
      if (text) feld.select();
    };
    feld.addEventListener('keydown', (e) => {
      if (e.key !== 'Enter') return;
      e.preventDefault();
      uebernehmen();
    });
    const knoepfe = bau(
      'div',
      { class: 'knoepfe' },
      knopf('Abbrechen', () => schliessen(null)),
      knopf(ja, uebernehmen, true),
    );
    return { teile: [feld, knoepfe], fokus: feld };
  });
}

/** Offers a list, of which one is chosen. */
function wahl<T>(frage: Wahl<T> = {}): Promise<T | null> {
  return oeffnen<T>(frage, (schliessen) => {
    const optionen = (frage.optionen ?? []).map(({ wert, text }) =>
      knopf(text, () => schliessen(wert)),
    );
    const abbrechen = knopf('Abbrechen', () => schliessen(null));
    return {
      teile: [
        bau('div', { class: 'auswahl' }, ...optionen),
        bau('div', { class: 'knoepfe' }, abbrechen),
      ],
      fokus: optionen[0] ?? abbrechen,
    };
  });
}

/** Shows a text to copy. */
function zeigen(frage: Zeigen = {}): Promise<null> {
  return oeffnen<null>(frage, (schliessen) => {
    const feld = bau('input', { readonly: true, 'aria-label': frage.titel || 'Text' });
    feld.value = feldwert(frage.wert);
    const knoepfe = bau(
      'div',
      { class: 'knoepfe' },
      knopf('Schließen', () => schliessen(null), true),
    );
    return { teile: [feld, knoepfe], fokus: feld };
  });
}

export const vlDialog = { eingabe, wahl, zeigen };

declare global {
  interface Window {
    vlDialog: typeof vlDialog;
  }
}

window.vlDialog = vlDialog;
