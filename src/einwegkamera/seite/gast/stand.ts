/** What the guest's phone knows of its camera. */
import { toast } from '../../../gaeste/seite/toast.ts';
import { neueKennung } from '../../../gaeste/seite/zustellen.ts';
import { element } from '../../../seite/bau.ts';
import { danach } from '../../../seite/bereit.ts';
import { geduldEndet } from '../../../seite/frist.ts';
import { gemerkterText, textMerken } from '../../../seite/gemerkt.ts';
import { Abgelehnt, senden } from '../../../seite/netz.ts';
import type { Gaststand } from '../../gemeinsam/kamera.ts';
import { wartend } from './schlange.ts';

const ausAdresse = (name: string) => new URLSearchParams(location.search).get(name) ?? '';
export const code = ausAdresse('code')
  .toUpperCase()
  .replace(/[^A-Z0-9]/g, '');

const GEMERKT = `vl-ewk-${code}`;

export const stand = {
  /** As the box said last; null before its first answer. */
  kamera: null as Gaststand | null,
  /** Names the guest to the box; empty before the guest has a film. Icons of home screens bring it along. */
  gast: gemerkterText(GEMERKT) || ausAdresse('gast').replace(/[^0-9a-f]/g, ''),
  /** The film has to be wound before the next shot. */
  spulen: false,
};

export function gastMerken(gast: string): void {
  stand.gast = gast;
  textMerken(GEMERKT, gast);
}

/** Shots left, without those that are still on their way. A shared film is counted by the box alone. */
export function uebrig(): number {
  const { modus, uebrig = 0 } = stand.kamera ?? {};
  return modus === 'gast' ? Math.max(0, uebrig - wartend(code)) : uebrig;
}

/** Whether the box takes shots. What the operator developed by hand is out of the camera. */
export const nimmtAuf = ({ enthuellung, entwickelt, offen }: Gaststand): boolean =>
  offen && !(entwickelt && enthuellung === 'manuell');

const anzeigen: (() => void)[] = [];
/** Shows something of the state, now and whenever it changed. */
export const anzeigenMit = (malen: () => void) => anzeigen.push(malen);
export function auffrischen(): void {
  for (const malen of anzeigen) malen();
}

/** In a hall full of phones an answer takes its time, but no guest looks at a blank page for minutes. */
const GEDULD_MS = 12_000;

export const adresse = (pfad = '') => {
  const gast = stand.gast && `?gast=${stand.gast}`;
  return `/api/einwegkamera/${code}${pfad}${gast}`;
};

/** Fails when the box stays silent. */
function beizeiten<T>(antwort: Promise<T>, ms = GEDULD_MS): Promise<T> {
  const stille = geduldEndet(ms).then(() => {
    throw new TypeError('no answer');
  });
  return Promise.race([antwort, stille]);
}

/** What the box says of the film. */
export const standHolen = () => beizeiten(senden<Gaststand>(adresse(), 'GET'));

/** What the guest asked for without hearing back. */
const unbeantwortet = new Map<string, string>();

/** Asks the box for a film or a print. Whoever asks again after a lost answer gets the same one. */
export async function bestellen<T>(
  pfad: string,
  angaben: object,
  { ms = GEDULD_MS, was = pfad } = {},
): Promise<T> {
  const kennung = unbeantwortet.get(was) ?? neueKennung();
  unbeantwortet.set(was, kennung);
  // An answer that comes too late is lost as well: nobody takes it any more.
  const antwort = await beizeiten(senden<T>(adresse(pfad), 'POST', angaben, kennung), ms);
  unbeantwortet.delete(was);
  return antwort;
}

/** Why something failed, as a guest is told. */
export function grund(fehler: unknown): string {
  if (!(fehler instanceof Abgelehnt)) {
    return 'Keine Verbindung zur Box. Bitte kurz warten und noch einmal tippen.';
  }
  const { message, status } = fehler;
  return status < 500 && !message.startsWith('HTTP ')
    ? message
    : 'Das hat gerade nicht geklappt. Bitte gleich noch einmal.';
}

const SCHIRME = ['start', 'kamera', 'labor', 'film', 'nachricht'] as const;
type Schirm = (typeof SCHIRME)[number];

export const zeigt = (schirm: Schirm) => !element(schirm).hidden;

/** One screen at a time; whoever is left hears of it. */
export function zeige(schirm: Schirm): void {
  for (const id of SCHIRME) element(id).hidden = id !== schirm;
  // Guests meet the camera on one of two screens, and choose their language there.
  element(schirm).querySelector('.kopfzeile')?.append(element('velmarisLangBox'));
  auffrischen();
}

/** Each sentence finds its English by itself. */
export function nachricht(titel: string, ...saetze: string[]): void {
  element('nachrichtTitel').textContent = titel;
  element('nachrichtText').replaceChildren(...saetze.flatMap((satz) => [satz, ' ']));
  zeige('nachricht');
}

export const melden = (text: string, ms = 2800): void => toast(text, ms);

const HINWEISE_HOECHSTENS = 2;
const HINWEIS_MS = 2600;
let hinweise = 0;
/** Tells in the viewfinder what to do; whoever was told twice knows. */
export function hinweis(text: string): void {
  if (++hinweise <= HINWEISE_HOECHSTENS) imSucherSagen(text);
}

/** The same for a guest who has just pressed something. */
export function imSucherSagen(text: string): void {
  const blase = element('hinweis');
  blase.textContent = text;
  blase.hidden = false;
  danach(blase, HINWEIS_MS, () => {
    blase.hidden = true;
  });
}
