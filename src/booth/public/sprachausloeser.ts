/**
 * Takes a photo when the guests call "Cheese!". It listens on the start screens only, and a tile says
 * so: the browser may send what it hears to a service of its own.
 */
import { bau } from '../../seite/bau.ts';
import { warnen } from '../seite/ohnebetreuer.ts';
import { attractStarten, startFlow } from '../seite/rundgang.ts';
import { istAktiv } from '../seite/schirme.ts';
import { booth, boxGesperrt, VORSCHAU } from '../seite/stand.ts';
import { anStation } from '../seite/stationen.ts';
import { satz } from '../seite/texte.ts';

/** As speech recognition writes the call; a word that it never yields is useless here. */
const RUFE = [
  'cheese',
  'chees',
  'chies',
  'tschies',
  'tschis',
  'jees',
  'k(?:ä|ae)se',
  'l(?:ä|ae)cheln',
  'foto',
  'photo',
];
/** Whole words, with umlauts as letters. */
const RUF = new RegExp(`(?:^|[^\\p{L}\\d])(?:${RUFE.join('|')})(?![\\p{L}\\d])`, 'iu');
/** A recognition that fails at once must not run in a tight circle. */
const PAUSE_MS = 800;
/** Errors of a recognition that works: nobody spoke, or the page itself had enough. */
const HARMLOS = ['no-speech', 'aborted'];
/** After so many others in a row nobody is there who could understand the guests. */
const FEHLER_HOECHSTENS = 3;
/** The internet may only have been away for a moment. */
const NOCHMAL_NACH_MS = 10 * 60_000;

interface Erkennung extends EventTarget {
  lang: string;
  continuous: boolean;
  interimResults: boolean;
  start(): void;
  stop(): void;
  onstart: (() => void) | null;
  onend: (() => void) | null;
  onerror: ((e: { error: string }) => void) | null;
  onresult:
    | ((e: { resultIndex: number; results: ArrayLike<ArrayLike<{ transcript: string }>> }) => void)
    | null;
}
type Erkennungsart = new () => Erkennung;
const erkennungsart = (): Erkennungsart | undefined =>
  Reflect.get(window, 'SpeechRecognition') ?? Reflect.get(window, 'webkitSpeechRecognition');

let gewuenscht = false;
let treffer = () => {};
let fehler = 0;
let letzter = 0;
const taub = (): boolean =>
  fehler >= FEHLER_HOECHSTENS && performance.now() - letzter < NOCHMAL_NACH_MS;
let erkennung: Erkennung | undefined;
let neustart: ReturnType<typeof setTimeout> | undefined;

const kachel = bau(
  'div',
  { role: 'status', hidden: true },
  bau('i'),
  bau('span', {}, satz('Sag'), ' ', bau('b', {}, 'CHEESE!')),
  satz('Spracherkennung läuft', bau('small')),
);
kachel.id = 'sprachKachel';
document.body.append(kachel);

const horchtZeigen = (horcht: boolean): void => {
  kachel.dataset.horcht = horcht ? 'ja' : 'nein';
};

function horchen(): void {
  const Art = erkennungsart();
  if (!Art || !gewuenscht || erkennung) return;
  const lauf = new Art();
  erkennung = lauf;
  lauf.lang = window.VelmarisI18n?.lang === 'en' ? 'en-US' : 'de-DE';
  lauf.continuous = true;
  lauf.interimResults = true;
  lauf.onstart = () => erkennung === lauf && horchtZeigen(true);
  lauf.onresult = ({ resultIndex, results }) => {
    fehler = 0;
    const neue = Array.from(results).slice(resultIndex);
    const gehoert = neue.map((ergebnis) => `${ergebnis[0]?.transcript ?? ''} `).join('');
    // A long "Cheeeese" comes more than once.
    if (erkennung !== lauf || !RUF.test(gehoert)) return;
    aus();
    treffer();
  };
  lauf.onerror = ({ error }) => {
    if (erkennung !== lauf) return;
    horchtZeigen(false);
    fehler = HARMLOS.includes(error) ? 0 : fehler + 1;
    letzter = performance.now();
    if (taub()) {
      warnen(
        'sprache',
        0,
        'Rufen löst kein Foto aus: Die Spracherkennung antwortet nicht. Prüfe Mikrofon und Internet. Die Box versucht es in zehn Minuten wieder, oder sobald du den Sprachauslöser aus- und wieder einschaltest.',
      );
    }
    if (taub() || error === 'not-allowed' || error === 'service-not-allowed') aus();
  };
  lauf.onend = () => {
    if (erkennung !== lauf) return;
    erkennung = undefined;
    horchtZeigen(false);
    neustart = setTimeout(horchen, PAUSE_MS);
  };
  try {
    lauf.start();
  } catch {
    erkennung = undefined;
  }
}

function an(beiTreffer: () => void = () => {}): boolean {
  if (!erkennungsart() || taub()) return false;
  treffer = beiTreffer;
  gewuenscht = true;
  kachel.hidden = false;
  if (!erkennung) horchtZeigen(false);
  horchen();
  return true;
}

function aus(): void {
  gewuenscht = false;
  clearTimeout(neustart);
  const alte = erkennung;
  erkennung = undefined;
  kachel.hidden = true;
  try {
    alte?.stop();
  } catch {
    // It had ended by itself.
  }
}

export const sprachausloeser = {
  get verfuegbar(): boolean {
    return !!erkennungsart();
  },
  get aktiv(): boolean {
    return gewuenscht;
  },
  an,
  aus,
};
export type Sprachausloeser = typeof sprachausloeser;

declare global {
  interface Window {
    VelmarisSprachausloeser?: Sprachausloeser;
  }
}
window.VelmarisSprachausloeser = sprachausloeser;

function fotoStarten(): void {
  // Where no single photo is to be had, a call is worth a touch.
  if (booth.SETTINGS.modes?.photo === false || boxGesperrt()) attractStarten();
  else {
    booth.mode = 'photo';
    startFlow();
  }
}

function anwenden(): void {
  const wartet = !VORSCHAU && (istAktiv('attractScreen') || istAktiv('startScreen'));
  const { enabled } = booth.SETTINGS.sprachausloeser ?? {};
  if (!enabled) fehler = 0;
  if (enabled && wartet) an(fotoStarten);
  else aus();
}
anStation('einstellungen', anwenden);
anStation('schirm', anwenden);
