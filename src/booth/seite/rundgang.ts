/** The way of a guest from the start screen to the camera. */
import type { Modus } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { startVideoRecording, waehlbar } from './aufnahme.ts';
import { antwortenAnnehmen, buildSurvey } from './einwilligung.ts';
import { show } from './schirme.ts';
import { booth, boxGesperrt } from './stand.ts';
import { anStation, passieren } from './stationen.ts';

const modusknoepfe = () => [...document.querySelectorAll<HTMLElement>('#modusRow .mode-btn')];

/** Offers what the operator wants and the camera can do. */
function modiZeigen(): void {
  for (const k of modusknoepfe()) {
    const modus = k.dataset.mode as Modus;
    k.hidden = booth.SETTINGS.modes?.[modus] === false || !waehlbar(modus);
  }
}

/** A guest has come: by touch, by moving, by standing in front. */
export const attractStarten = ersetzbar('attractStarten', () => {
  if (boxGesperrt()) return show('sperrScreen');
  // A camera may have been plugged in or pulled out since the last guest.
  modiZeigen();
  const offen = modusknoepfe().filter((k) => !k.hidden);
  // A screen without a choice is skipped, also when the operator has left nothing to choose.
  if (offen.length <= 1 && element('profilRow').hidden) {
    booth.mode = (offen[0]?.dataset.mode ?? 'photo') as Modus;
    return startFlow();
  }
  show('startScreen');
});

export const startFlow = ersetzbar('startFlow', () => {
  const { consent, enabled, questions, unterschrift } = booth.SETTINGS.survey ?? {};
  if (!enabled || !(consent?.enabled || questions?.length || unterschrift)) {
    return proceedToCapture();
  }
  buildSurvey();
  show('consentScreen');
});

export const proceedToCapture = ersetzbar('proceedToCapture', (): void => {
  if (booth.mode === 'video') startVideoRecording();
  else show('liveScreen');
});

anStation('einstellungen', ({ ablauf }) => {
  modiZeigen();
  element('backBtn').hidden = ablauf?.abbrechenKnopf === false;
});

export function rundgangVerdrahten(): void {
  const anfang = element('attractScreen');
  anfang.addEventListener('click', () => attractStarten());
  anfang.addEventListener('keydown', (e) => {
    if (e.target !== anfang || (e.key !== 'Enter' && e.key !== ' ')) return;
    e.preventDefault();
    attractStarten();
  });
  for (const k of document.querySelectorAll<HTMLElement>('.mode-btn[data-mode]')) {
    k.addEventListener('click', () => {
      booth.mode = k.dataset.mode as Modus;
      startFlow();
    });
  }
  for (const id of ['toAttract', 'backBtn', 'consentCancel']) {
    element(id).addEventListener('click', () => {
      passieren('umkehr');
      show('attractScreen');
    });
  }
  element('consentGo').addEventListener('click', () => {
    if (antwortenAnnehmen()) proceedToCapture();
  });
  element('retakeBtn').addEventListener('click', () => proceedToCapture());
}
