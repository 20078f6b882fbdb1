/**
 * Speaks the countdown and the call to smile: with recorded files where there are some, else with the
 * voice of the device. Operators put their own recordings into the folder.
 */
import { anStation } from '../seite/stationen.ts';

type Schluessel = '1' | '2' | '3' | '4' | '5' | 'cheese' | 'ready';

interface Sprachschatz {
  code: string;
  zahlen: Record<string, string>;
  cheese: readonly string[];
  ready: string;
}
const WORTE: Record<string, Sprachschatz> = {
  de: {
    code: 'de-DE',
    zahlen: { 5: 'fünf', 4: 'vier', 3: 'drei', 2: 'zwei', 1: 'eins' },
    cheese: ['Bitte lächeln!', 'Und… Cheese!', 'Schön lächeln!'],
    ready: 'Fertig machen!',
  },
  en: {
    code: 'en-US',
    zahlen: { 5: 'five', 4: 'four', 3: 'three', 2: 'two', 1: 'one' },
    cheese: ['Say cheese!', 'And… cheese!', 'Big smile!'],
    ready: 'Get ready!',
  },
};

/**
 * The rate of whole sentences, the rate of the counted numbers, and the pitch that both share.
 */
const [TEMPO, TEMPO_ZAHL, HOEHE] = [1.05, 1.15, 1.05];
/**
 * Versions are numbered from 1, so the file ending in -8 is the last one that is asked for.
 */
const FASSUNGEN_HOECHSTENS = 8;
const NATUERLICH = /natural|neural|online|google/i;

const synthese = 'speechSynthesis' in window ? window.speechSynthesis : undefined;
let an = false;
let sprache = 'de';
let stimme = '';
let stimmen: SpeechSynthesisVoice[] = [];
let spielt: HTMLAudioElement | undefined;

function stimmenLesen(): void {
  stimmen = synthese?.getVoices() ?? [];
}
stimmenLesen();
// Browsers may load their voices late: the first reading can come back empty, and this event
// brings the list.
synthese?.addEventListener?.('voiceschanged', stimmenLesen);

const worte = (): Sprachschatz => WORTE[sprache] ?? WORTE.de!;

// The voice of the device

const passende = (): SpeechSynthesisVoice[] =>
  stimmen.filter(({ lang }) => lang.slice(0, 2) === worte().code.slice(0, 2));

/**
 * The steps go from the operator's choice over a natural sounding voice and the exact region to
 * any voice of the language. So in German a de-AT voice with "Natural" in its name wins over a
 * plain de-DE one.
 */
function besteStimme(): SpeechSynthesisVoice | undefined {
  const wahl = passende();
  return (
    wahl.find(({ name }) => name === stimme) ??
    wahl.find(({ name }) => NATUERLICH.test(name)) ??
    wahl.find(({ lang }) => lang === worte().code) ??
    wahl[0]
  );
}

function say(text: string, tempo = TEMPO): void {
  if (!synthese || !an || !text) return;
  const satz = new SpeechSynthesisUtterance(text);
  satz.lang = worte().code;
  // With null the browser picks a voice itself, guided by the language set above.
  satz.voice = besteStimme() ?? null;
  satz.rate = tempo;
  satz.pitch = HOEHE;
  // The browser queues its texts: a new one waits for the one before it, until cancel() empties
  // the queue.
  synthese.speak(satz);
}

// The recorded files

/** What is known of a file, by language and key: how many versions it has, and that it is missing. */
const fassungen = new Map<string, number>();
const fehlt = new Set<string>();

/**
 * Counts upwards to the first gap: with the files 1, 2 and 4 it stays at 2. The key is fixed
 * before the first await, so a change of language meanwhile doesn't mix the counts.
 */
async function fassungenZaehlen(schluessel: Schluessel): Promise<void> {
  const was = `${sprache}/${schluessel}`;
  if (fassungen.has(was)) return;
  // Entered before the first request, so that a second call for the same key doesn't ask again.
  fassungen.set(was, 0);
  for (let n = 1; n <= FASSUNGEN_HOECHSTENS; n++) {
    // HEAD asks for a file without loading it. A failed request counts like a missing version and
    // ends the count.
    const antwort = await fetch(`/ansagen/${was}-${n}.wav`, { method: 'HEAD' }).catch(() => null);
    if (!antwort?.ok) return;
    fassungen.set(was, n);
  }
}

async function ansagen(schluessel: string, ersatz: () => void): Promise<void> {
  if (!an) return;
  const was = `${sprache}/${schluessel}`;
  if (fehlt.has(was)) return ersatz();
  const anzahl = fassungen.get(was) ?? 0;
  // With 3 versions and a random 0.5 it is 1 + floor(1.5), so "-2". Without counted versions the
  // plain name is played.
  const fassung = anzahl > 0 ? `-${1 + Math.floor(Math.random() * anzahl)}` : '';
  const ton = new Audio(`/ansagen/${was}${fassung}.wav`);
  spielt = ton;
  try {
    await ton.play();
  } catch {
    // One that was stopped at once is not missing.
    if (spielt !== ton) return;
    // From now on this key goes straight to its substitute, until the page is loaded again.
    fehlt.add(was);
    ersatz();
  }
}

function cancel(): void {
  // Pausing makes a pending play() reject. By then spielt is cleared, so ansagen() sees a stop and
  // speaks no substitute.
  spielt?.pause();
  spielt = undefined;
  synthese?.cancel();
}

function setLang(code: string): void {
  // An unknown code leaves the language as it was; hasOwn also keeps out inherited names such as
  // toString.
  if (Object.hasOwn(WORTE, code)) sprache = code;
}

export const stimmwerk = {
  get supported(): boolean {
    return !!synthese;
  },
  get enabled(): boolean {
    return an;
  },
  setEnabled(neu: boolean): void {
    an = neu;
    if (!an) cancel();
  },
  setLang,
  /** The name of the operator's voice; empty for the best one. */
  setStimme(name: string): void {
    stimme = name;
  },
  voices(): { name: string; lang: string; modern: boolean }[] {
    stimmenLesen();
    return passende().map(({ name, lang }) => ({ name, lang, modern: NATUERLICH.test(name) }));
  },
  count(zahl: number): void {
    // A number without a word of its own, such as 10, is handed to the device as digits.
    ansagen(String(zahl), () => say(worte().zahlen[zahl] ?? String(zahl), TEMPO_ZAHL));
  },
  cheese(): void {
    const { cheese } = worte();
    // The second of the clock picks the text: with three of them, second 7 gives 7 % 3 = 1, the
    // one in the middle.
    ansagen('cheese', () => say(cheese[Math.floor(Date.now() / 1000) % cheese.length]!));
  },
  ready(): void {
    ansagen('ready', () => say(worte().ready));
  },
  say,
  cancel,
};
export type Stimmwerk = typeof stimmwerk;

declare global {
  interface Window {
    VelmarisVoice?: Stimmwerk;
  }
}
window.VelmarisVoice = stimmwerk;

for (const schluessel of ['cheese', 'ready'] as const) fassungenZaehlen(schluessel);
// The event below only tells of later changes, so the present language is read once here.
setLang(window.VelmarisI18n?.lang ?? '');
document.addEventListener('velmaris:lang', (e) => setLang((e as CustomEvent).detail?.lang));
anStation('einstellungen', ({ voice }) => {
  stimmwerk.setEnabled(voice?.enabled === true);
  stimmwerk.setStimme(voice?.stimme ?? '');
});
