/** The moment between two guests: a short thank-you over everything, which takes no touches. */
import { bau } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { neuStarten, zierde } from '../../seite/zierde.ts';
import { beiwerk } from './beiwerk.ts';
import { wortlaenge } from './dom.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';
import { eigenerText, L } from './texte.ts';

/**
 * Each field may be missing: `ohne` as the kind turns the goodbye off, and an unknown or missing
 * kind becomes `figuren`.
 */
export interface Abschluss {
  art?: string;
  text?: string;
  motive?: string[];
}

const ARTEN = ['figuren', 'vorhang', 'stempel', 'welle'] as const;
const DAUER_MS = 2200;

const leinwand = bau('canvas');
const text = bau('div', { class: 'danke-text' });
const schicht = bau('div', {}, bau('div', { class: 'danke-schleier' }), leinwand, text);
schicht.id = 'dankeSchicht';
schicht.setAttribute('aria-hidden', 'true');

/**
 * Both belong to the goodbye now showing; there is one layer, so there is one of each.
 */
let figuren: { stop(): void } | undefined;
let ende: ReturnType<typeof setTimeout> | undefined;

/**
 * Runs when the time is up and before each new start, so it must also work when nothing is
 * showing. The layer stays in the document, only without its classes.
 */
function aufhoeren(): void {
  clearTimeout(ende);
  figuren?.stop();
  figuren = undefined;
  schicht.className = '';
}

export const abschied = ersetzbar('abschied', (wunsch?: Abschluss): void => {
  const abschluss: Abschluss = wunsch ?? booth.SETTINGS.abschluss ?? {};
  if (abschluss.art === 'ohne' || booth.PAUSIERT) return;
  const art = ARTEN.find((a) => a === abschluss.art) ?? 'figuren';

  // Otherwise the timer of a goodbye still running would end this one too early.
  aufhoeren();
  if (!schicht.isConnected) document.body.append(schicht);
  const worte = L(abschluss.text?.trim() || eigenerText('ergebnis.danke') || 'Danke');
  text.textContent = worte;
  text.style.setProperty('--zeichen', String(wortlaenge(worte)));
  schicht.dataset.art = art;
  neuStarten(schicht, 'an', `danke-${art}`);

  // An empty list counts as a choice: no figures then, rather than those from the settings.
  const motive = Array.isArray(abschluss.motive)
    ? abschluss.motive
    : (booth.SETTINGS.motiv?.liste ?? []);
  if (motive.length && (art === 'figuren' || art === 'stempel')) {
    zierde('Figuren zum Abschied', () => {
      figuren = beiwerk('VelmarisMotive')?.stoss(leinwand, {
        motive,
        art: art === 'figuren' ? 'regen' : 'knall',
      });
    });
  }
  ende = setTimeout(aufhoeren, DAUER_MS);
});

// Without a wish, the settings at that moment decide.
anStation('rundeEnde', () => abschied());
