import { gemerkt, gemerkterText, merken, textMerken } from '../../seite/gemerkt.ts';
import type { Aussehen } from '../gemeinsam/aussehen.ts';
import {
  type EigenerLook,
  eigeneWerte,
  LOOK_PLAETZE,
  LOOKS,
  type Look,
} from '../gemeinsam/looks.ts';
import { eventslug } from './eventseite.ts';

export type Eigen = EigenerLook | null;

declare global {
  interface Window {
    vlAussehen?: Aussehen;
  }
}

/** What came with the page; under its plain name, a party's own page has to ask for its party. */
export const mitgebrachtesAussehen = (): Aussehen | undefined =>
  eventslug() && !location.pathname.startsWith('/m/') ? undefined : window.vlAussehen;

/** The look that a page's address asks for, without changing any setting. */
export const vorschauLook = (): string | null =>
  new URLSearchParams(location.search).get('optik') || null;

/** The colours that the address gives to the operator's own look. */
export function vorschauEigen(): Eigen {
  const { grund, versal, ...rest } = Object.fromEntries(new URLSearchParams(location.search));
  return grund ? { grund, versal: versal === 'true', ...rest } : null;
}

/** Puts a look onto the page, the default one in place of an unknown; answers which it was. */
export function lookZeigen(wunsch: unknown, eigen?: Eigen): Look {
  const look = LOOKS.find((l) => l === wunsch) ?? 'konfetti';
  const { body } = document;
  if (!body) return look;
  body.dataset.optik = look;
  for (const platz of LOOK_PLAETZE) body.style.removeProperty(platz);
  delete body.dataset.grund;
  const eigenes = look === 'eigen' ? eigeneWerte(eigen) : null;
  if (!eigenes) return look;
  if (eigenes.hell) body.dataset.grund = 'hell';
  for (const [platz, wert] of Object.entries(eigenes.werte)) body.style.setProperty(platz, wert);
  return look;
}

/** The same, remembered on this device. */
export function lookSetzen(wunsch: unknown, eigen?: Eigen): Look {
  const look = lookZeigen(wunsch, eigen);
  textMerken('vl-optik', look);
  if (eigen) merken('vl-optik-eigen', eigen);
  return look;
}

/** The look that this device saw last, before anything is painted. */
export const letztenLookZeigen = (): Look =>
  lookZeigen(
    vorschauLook() ?? gemerkterText('vl-optik'),
    vorschauEigen() ?? gemerkt<EigenerLook>('vl-optik-eigen'),
  );

/** They stay open while one party follows another. */
const DAUERND = /\/(ads|guestbook|mosaic|pillar|slideshow|station|voicebook|zweitbild)(\.html)?$/;
const FRAGEN_MS = 60_000;

const FEIER_NEU = 'vl-feier-neu';

/** Asks again and again on a page that nobody opens anew, and at once when the page hears of a change. */
export function dauerndFragen(fragen: () => void): void {
  if (!DAUERND.test(location.pathname)) return;
  setInterval(fragen, FRAGEN_MS);
  window.addEventListener(FEIER_NEU, fragen);
}

/** For pages that the box tells of the next party: its clothes come with its name. */
export const umziehen = (): boolean => window.dispatchEvent(new Event(FEIER_NEU));
