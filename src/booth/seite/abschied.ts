/** The moment between two guests: a short thank-you over everything, which takes no touches. */

import { ersetzbar } from '../../seite/ersetzbar.ts';
import { neuStarten } from '../../seite/zierde.ts';
import { beiwerk, nebenbei } from './beiwerk.ts';
import { neu } from './dom.ts';
import { booth } from './stand.ts';

export interface Abschluss {
  art?: string;
  text?: string;
  motive?: string[];
}

const ARTEN = ['figuren', 'vorhang', 'stempel', 'welle'] as const;
const DAUER_MS = 2200;

const leinwand = neu('canvas');
const text = neu('div', 'danke-text');
const schicht = neu('div', '', neu('div', 'danke-schleier'), leinwand, text);
schicht.id = 'dankeSchicht';
schicht.setAttribute('aria-hidden', 'true');

let figuren: { stop(): void } | undefined;
let ende: ReturnType<typeof setTimeout> | undefined;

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

  aufhoeren();
  if (!schicht.isConnected) document.body.append(schicht);
  const worte = abschluss.text?.trim() || 'Danke';
  text.textContent = worte;
  const laengstes = Math.max(...worte.split(/\s+/).map((wort) => wort.length));
  text.style.setProperty('--zeichen', String(laengstes));
  schicht.dataset.art = art;
  neuStarten(schicht, 'an', `danke-${art}`);

  const motive = Array.isArray(abschluss.motive)
    ? abschluss.motive
    : (booth.SETTINGS.motiv?.liste ?? []);
  if (motive.length && (art === 'figuren' || art === 'stempel')) {
    nebenbei('Figuren zum Abschied', () => {
      figuren = beiwerk('VelmarisMotive')?.stoss(leinwand, {
        motive,
        art: art === 'figuren' ? 'regen' : 'knall',
      });
    });
  }
  ende = setTimeout(aufhoeren, DAUER_MS);
});
