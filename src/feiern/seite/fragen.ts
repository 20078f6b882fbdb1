import { knopf, oeffnen } from '../../cockpit/seite/dialog.ts';
import { bau } from '../../seite/bau.ts';

interface Frage {
  titel?: string;
  text?: string;
  /** Text of the button that confirms. */
  ja?: string;
  /** Text of the other one. */
  nein?: string;
  /** What it does cannot be taken back. */
  gefahr?: boolean;
  /** Asks for a text too, and starts with this one. */
  eingabe?: string;
}

/** Answers true or the text, once confirmed; null when the operator took it back. */
export function fragen(frage: Frage & { eingabe: string }): Promise<string | null>;
export function fragen(frage?: Frage): Promise<true | string | null>;
export function fragen(frage: Frage = {}): Promise<true | string | null> {
  const {
    titel = 'Sicher?',
    text = '',
    ja = 'OK',
    nein = 'Abbrechen',
    gefahr = false,
    eingabe,
  } = frage;
  return oeffnen<true | string>({ titel, text }, (schliessen) => {
    const kreuz = knopf('×', () => schliessen(null), 'kreuz');
    kreuz.setAttribute('aria-label', 'Schließen');
    const feld =
      eingabe === undefined
        ? null
        : bau('input', {
            maxlength: 80,
            autocomplete: 'off',
            'aria-label': frage.titel || 'Eingabe',
          });
    const bestaetigen = () => {
      const antwort = feld ? feld.value.trim() : true;
      if (antwort) schliessen(antwort);
      else feld?.focus();
    };
    if (feld) {
      feld.value = eingabe ?? '';
      feld.addEventListener('keydown', (e) => {
        if (e.key !== 'Enter') return;
        e.preventDefault();
        bestaetigen();
      });
    }
    const abbrechen = knopf(nein, () => schliessen(null));
    const weiter = knopf(ja, bestaetigen, gefahr ? 'gefahr' : 'haupt');
    return {
      teile: [...(feld ? [feld] : []), bau('div', { class: 'knoepfe' }, abbrechen, weiter), kreuz],
      fokus: feld ?? abbrechen,
    };
  });
}
