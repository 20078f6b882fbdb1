/** The screens, of which one shows at a time. */
import { element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { booth } from './stand.ts';
import { passieren } from './stationen.ts';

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

/** What scrolls there. */
const ROLLEN = '.reihe, .look-reihe, .galerie, .bogen-inhalt';
const gesehen = new Set<SchirmId>();

/** The first sight of a screen in a round begins at its top, wherever the last guest had scrolled. */
function vonVorn(id: SchirmId): void {
  if (gesehen.has(id)) return;
  gesehen.add(id);
  for (const rolle of element(id).querySelectorAll(ROLLEN)) rolle.scrollTo(0, 0);
}

const rundenId = (): string => `r${Date.now().toString(36)}`;

function neueRunde(): void {
  booth.RUNDE = rundenId() + Math.random().toString(36).slice(2, 6);
  booth.lastCapture = null;
  booth.LETZTE_ANTWORTEN = {};
  booth.LETZTE_UNTERSCHRIFT = null;
  booth.AUFNAHMEN = 0;
  booth.druckVorbei = false;
  booth.rundenVorlage = {};
  gesehen.clear();
  passieren('runde');
}

export const show = ersetzbar('show', (id: SchirmId): void => {
  const ziel = id === 'attractScreen' && booth.PAUSIERT ? 'pausenScreen' : id;
  if (booth.RUNDE === 'r0') booth.RUNDE = rundenId();
  else if (ziel === 'attractScreen') neueRunde();
  hervorholen(ziel);
  vonVorn(ziel);
  passieren('schirm', ziel);
});

export const rundeEnde = ersetzbar('rundeEnde', (): void => {
  passieren('rundeEnde');
  show('attractScreen');
});
