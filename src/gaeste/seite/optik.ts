import { gemerkt, gemerkterText, merken, textMerken } from '../../seite/gemerkt.ts';
import type { Aussehen } from '../gemeinsam/aussehen.ts';
import {
  type EigeneOptik,
  eigeneWerte,
  OPTIKEN,
  OPTIKPLAETZE,
  type Optik,
} from '../gemeinsam/optiken.ts';
import { eventslug } from './eventseite.ts';

export type Eigen = EigeneOptik | null;

declare global {
  interface Window {
    vlAussehen?: Aussehen;
  }
}

/** What came with the page; under its plain name, a party's own page has to ask for its party. */
export const mitgebrachtesAussehen = (): Aussehen | undefined =>
  eventslug() && !location.pathname.startsWith('/m/') ? undefined : window.vlAussehen;

/** The look that a page's address asks for, without changing any setting. */
export const vorschauOptik = (): string | null =>
  new URLSearchParams(location.search).get('optik') || null;

/** The colours that the address gives to the operator's own look. */
export function vorschauEigen(): Eigen {
  const { grund, versal, ...rest } = Object.fromEntries(new URLSearchParams(location.search));
  return grund ? { grund, versal: versal === 'true', ...rest } : null;
}

/** Puts a look onto the page, the default one in place of an unknown; answers which it was. */
export function optikZeigen(wunsch: unknown, eigen?: Eigen): Optik {
  const optik = OPTIKEN.find((l) => l === wunsch) ?? 'konfetti';
  const { body } = document;
  if (!body) return optik;
  body.dataset.optik = optik;
  for (const platz of OPTIKPLAETZE) body.style.removeProperty(platz);
  delete body.dataset.grund;
  const eigenes = optik === 'eigen' ? eigeneWerte(eigen) : null;
  if (!eigenes) return optik;
  if (eigenes.hell) body.dataset.grund = 'hell';
  for (const [platz, wert] of Object.entries(eigenes.werte)) body.style.setProperty(platz, wert);
  return optik;
}

/** The same, remembered on this device. */
export function optikSetzen(wunsch: unknown, eigen?: Eigen): Optik {
  const optik = optikZeigen(wunsch, eigen);
  textMerken('vl-optik', optik);
  if (eigen) merken('vl-optik-eigen', eigen);
  return optik;
}

/** The look that this device saw last, before anything is painted. */
export const letzteOptikZeigen = (): Optik =>
  optikZeigen(
    vorschauOptik() ?? gemerkterText('vl-optik'),
    vorschauEigen() ?? gemerkt<EigeneOptik>('vl-optik-eigen'),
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
