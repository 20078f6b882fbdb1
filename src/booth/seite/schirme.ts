/** The screens, of which one shows at a time, and the way of a guest through them. */
import type { Modus } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { abschied } from './abschied.ts';
import { startVideoRecording } from './aufnahme.ts';
import { beiwerk } from './beiwerk.ts';
import { bildfeldAus } from './bildfeld.ts';
import { buildSurvey } from './einwilligung.ts';
import { ergebnisLeeren } from './ergebnis.ts';
import { lookNeueRunde } from './looks.ts';
import { maskenZuruecksetzen } from './masken.ts';
import { boxGesperrt, sperreZeigen } from './sperre.ts';
import { booth } from './stand.ts';

const SCHIRME = [
  'attractScreen',
  'galleryScreen',
  'startScreen',
  'consentScreen',
  'liveScreen',
  'videoRecScreen',
  'countScreen',
  'pausenScreen',
  'sperrScreen',
  'wahlScreen',
  'reviewScreen',
  'qrScreen',
] as const;
export type SchirmId = (typeof SCHIRME)[number];

export const istAktiv = (id: SchirmId): boolean => document.body.dataset.schirm === id;

/** The active screen as the remote controls know it: "attract", "live", "videoRec" … */
export const aktiverSchirm = (): string =>
  (document.body.dataset.schirm ?? '').replace(/Screen$/, '');

/** Puts a screen in front, and nothing else: the countdown belongs to the round that runs. */
export function hervorholen(id: SchirmId): void {
  for (const schirm of SCHIRME) element(schirm).classList.toggle('active', schirm === id);
  document.body.dataset.schirm = id;
}

const rundenId = (): string => `r${Date.now().toString(36)}`;

function neueRunde(): void {
  booth.RUNDE = rundenId() + Math.random().toString(36).slice(2, 6);
  booth.lastCapture = null;
  booth.LETZTE_ANTWORTEN = {};
  booth.LETZTE_UNTERSCHRIFT = null;
  booth.druckVorbei = false;
  booth.rundenVorlage = {};
  ergebnisLeeren();
  beiwerk('BoothSprache')?.zuruecksetzen();
  lookNeueRunde();
}

export const show = ersetzbar('show', (id: SchirmId): void => {
  const ziel = id === 'attractScreen' && booth.PAUSIERT ? 'pausenScreen' : id;
  if (ziel === 'attractScreen' || ziel === 'reviewScreen') bildfeldAus();
  if (ziel === 'attractScreen') {
    maskenZuruecksetzen();
    if (booth.RUNDE !== 'r0') neueRunde();
  }
  if (booth.RUNDE === 'r0') booth.RUNDE = rundenId();
  hervorholen(ziel);
});

export const rundeEnde = ersetzbar('rundeEnde', (): void => {
  abschied();
  show('attractScreen');
});

/** A guest has come: by touch, by moving, by standing in front. */
const attractStarten = ersetzbar('attractStarten', () => {
  if (boxGesperrt()) return sperreZeigen();
  const modi = [...document.querySelectorAll<HTMLElement>('#modusRow .mode-btn')];
  const offen = modi.filter((k) => !k.hidden);
  // A screen without a choice is skipped.
  if (offen.length === 1 && element('profilRow').hidden) {
    booth.mode = offen[0]?.dataset.mode as Modus;
    return startFlow();
  }
  show('startScreen');
});

export const startFlow = ersetzbar('startFlow', () => {
  const { survey } = booth.SETTINGS;
  if (!survey?.enabled || !(survey.consent?.enabled || survey.questions?.length)) {
    return proceedToCapture();
  }
  buildSurvey();
  show('consentScreen');
});

export const proceedToCapture = ersetzbar('proceedToCapture', (): void => {
  if (booth.mode === 'video') startVideoRecording();
  else show('liveScreen');
});

export function schirmeVerdrahten(): void {
  const anfang = element('attractScreen');
  anfang.addEventListener('click', () => attractStarten());
  anfang.addEventListener('keydown', (e) => {
    if (e.target !== anfang || (e.key !== 'Enter' && e.key !== ' ')) return;
    e.preventDefault();
    attractStarten();
  });
  for (const id of ['toAttract', 'backBtn', 'consentCancel']) {
    element(id).addEventListener('click', () => show('attractScreen'));
  }
  for (const k of document.querySelectorAll<HTMLElement>('.mode-btn[data-mode]')) {
    k.addEventListener('click', () => {
      booth.mode = k.dataset.mode as Modus;
      startFlow();
    });
  }
}
