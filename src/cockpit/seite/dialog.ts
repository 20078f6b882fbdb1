/**
 * Questions that a page asks in a dialog of its own: a short text, a choice, a text to copy. Each
 * answers when the dialog closes; null means that the operator took it back.
 */
import { bau } from '../../seite/bau.ts';
import '../../seite/doppelklick.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import stil from './dialog.css' with { type: 'text' };

interface Frage {
  titel?: string;
  /** Explanation; each line is a paragraph. */
  text?: string;
  /** While it says yes, the dialog does not close. */
  bleibt?(): boolean;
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

type Knopfart = 'haupt' | 'gefahr' | 'kreuz';

export const knopf = (text: string, tun: () => void, art: Knopfart | null = null) => {
  const k = bau('button', { type: 'button', class: art }, text);
  k.addEventListener('click', tun);
  return k;
};

/**
 * Lays a dialog over the page; what closes it is Escape, a press beside it, or the returned function.
 * Closed, it leaves the page. While `bleibt` says yes, it stays.
 */
export function auflegen(dialog: HTMLDialogElement, bleibt?: () => boolean): () => void {
  // Old browsers know no modal dialogs; there it stands open in its place.
  const modal = typeof dialog.showModal === 'function';
  const zu = () => {
    if (bleibt?.()) return;
    if (modal) dialog.close();
    else dialog.dispatchEvent(new Event('close'));
  };
  dialog.addEventListener('cancel', (e) => {
    if (bleibt?.()) e.preventDefault();
  });

  // Only a press that began beside the box counts, not the end of a drag over a text.
  let daneben = false;
  dialog.addEventListener('mousedown', (e) => {
    daneben = e.target === dialog;
  });
  dialog.addEventListener('click', (e) => {
    if (daneben && e.target === dialog) zu();
  });
  dialog.addEventListener('close', () => dialog.remove());

  document.body.append(dialog);
  if (modal) dialog.showModal();
  else dialog.setAttribute('open', '');
  return zu;
}

/** Opens a dialog whose content calls `schliessen` with the answer. */
export function oeffnen<T>(
  { titel = '', text = '', bleibt }: Frage,
  inhalt: (schliessen: (antwort: T | null) => void) => {
    teile: HTMLElement[];
    fokus?: HTMLElement;
  },
): Promise<T | null> {
  stilEinmal('vl-frage-stil', stil);
  let antwort: T | null = null;
  const dialog = bau('dialog', { class: 'vl-frage', 'aria-label': titel || 'Frage' });
  let zu = () => {};
  const { teile, fokus } = inhalt((wert) => {
    antwort = wert;
    zu();
  });
  const absaetze = text.split('\n').filter((zeile) => zeile.trim());
  dialog.append(
    bau('div', {}, bau('h2', {}, titel), ...absaetze.map((a) => bau('p', {}, a)), ...teile),
  );

  zu = auflegen(dialog, bleibt);
  fokus?.focus();
  if (fokus instanceof HTMLInputElement) fokus.select();
  return new Promise((fertig) => {
    dialog.addEventListener('close', () => fertig(antwort));
  });
}

const feldwert = (wert: unknown) => (wert == null ? '' : String(wert));

/** Asks for a short text. */
export function eingabe(frage: Eingabe = {}): Promise<string | null> {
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
      knopf(ja, uebernehmen, 'haupt'),
    );
    return { teile: [feld, knoepfe], fokus: feld };
  });
}

/** Asks whether to go on; `ja` says what happens then, as in "Löschen". */
export async function fragen(frage: Frage & { ja: string }): Promise<boolean> {
  const antwort = await oeffnen<true>(frage, (schliessen) => {
    const weiter = knopf(frage.ja, () => schliessen(true), 'haupt');
    const abbrechen = knopf('Abbrechen', () => schliessen(null));
    return { teile: [bau('div', { class: 'knoepfe' }, abbrechen, weiter)], fokus: weiter };
  });
  return antwort === true;
}

/** Offers a list, of which one is chosen. */
export function wahl<T>(frage: Wahl<T> = {}): Promise<T | null> {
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
export function zeigen(frage: Zeigen = {}): Promise<null> {
  return oeffnen<null>(frage, (schliessen) => {
    const feld = bau('input', { readonly: true, 'aria-label': frage.titel || 'Text' });
    feld.value = feldwert(frage.wert);
    const knoepfe = bau(
      'div',
      { class: 'knoepfe' },
      knopf('Schließen', () => schliessen(null), 'haupt'),
    );
    return { teile: [feld, knoepfe], fokus: feld };
  });
}

export const vlDialog = { eingabe, wahl, zeigen };
