/** The real booth page in a frame, without its camera: it shows what is not stored yet. */
import type { VLStil } from '../../../booth/public/gaststil.ts';
import type { SchirmId } from '../../../booth/seite/schirme.ts';
import type { Willkommensbotschaft } from '../../../booth/seite/willkommen.ts';
import { element } from '../../../seite/bau.ts';
import { warten } from '../../../seite/bereit.ts';
import { zierde } from '../../../seite/zierde.ts';
import type { Startbild } from '../../gemeinsam/startbild.ts';
import { jetzt } from './verlauf.ts';

/**
 * Both members are optional because the frame may hold a page that has not defined them; callers
 * reach them with `?.`.
 */
interface Boothseite extends Window {
  show?(schirm: SchirmId): void;
  VLStil?: VLStil;
}

const LANG = 1920;
const KURZ = 1080;
const SENDEN_MS = 120;

let hoch = false;
/**
 * True once the page in the frame has reported ready. Until then messages and screen changes are
 * dropped, not queued; `beginnen` makes up for it by sending the full state.
 */
let da = false;
let uhr: ReturnType<typeof setTimeout> | undefined;
/**
 * The state last sent, compared part by part.
 */
let gezeigt: Partial<Startbild> = {};

const rahmen = () => element<HTMLIFrameElement>('vorschau');
const seite = () => rahmen().contentWindow as Boothseite | null;
const senden = (botschaft: object): void => {
  if (da) zierde('preview', () => seite()?.postMessage(botschaft, location.origin));
};

export const istHoch = (): boolean => hoch;

/** The page is laid out in the booth's real size, so that texts and distances are the booth's. */
export function massstab(): void {
  // The frame keeps the full size in pixels and is shrunk as a whole: a table 960 pixels wide
  // gives 960 / 1920 = 0.5 in landscape. The class is set before the width is read, so that a
  // layout depending on it is already in force.
  const tisch = element('tisch');
  const [breite, hoehe] = hoch ? [KURZ, LANG] : [LANG, KURZ];
  tisch.classList.toggle('hoch', hoch);
  Object.assign(rahmen().style, {
    width: `${breite}px`,
    height: `${hoehe}px`,
    scale: String(tisch.clientWidth / breite),
  });
}

export function drehen(aufrecht: boolean): void {
  hoch = aufrecht;
  massstab();
}

export const schirmZeigen = (schirm: SchirmId): void => {
  if (da) zierde('preview', () => seite()?.show?.(schirm));
};

/**
 * `mehr` is spread last, so a caller can add to the message or override parts of it.
 */
function willkommen(mehr: Partial<Willkommensbotschaft> = {}): void {
  const s = jetzt();
  const botschaft: Willkommensbotschaft = {
    typ: 'vl-willkommen',
    willkommen: s.willkommen,
    anlass: s.anlass,
    optik: s.optik,
    optikEigen: s.optikEigen,
    titel: s.attract.headline,
    aufruf: s.attract.hint,
    motive: s.motiv.liste,
    lockruf: s.lockruf,
    ...mehr,
  };
  senden(botschaft);
}

const START = [
  'willkommen',
  'anlass',
  'optik',
  'optikEigen',
  'attract',
  'motiv',
  'lockruf',
] as const;
const ZUSATZ = [
  'schirme',
  'modusReihenfolge',
  'wlanCode',
  'texte',
  'modes',
  'aktionen',
  'offer',
  'looks',
  'partikel',
  'textAnim',
  'ergebnisAnim',
] as const;

/** Shows the parts that changed since the last time. */
function nachfuehren(): void {
  const s = jetzt();
  // Comparing references is enough, because `setzen` replaces each object on the path to a change
  // and leaves the others as they were.
  const neu = (teile: readonly (keyof Startbild)[]) => teile.some((t) => s[t] !== gezeigt[t]);
  if (neu(['gaststil'])) {
    zierde('preview', () => seite()?.VLStil?.anwenden({ gaststil: s.gaststil }));
  }
  // One changed part sends the whole group, as the message carries them together.
  if (neu(START)) willkommen();
  if (neu(ZUSATZ)) {
    senden({ typ: 'vl-uxp', werte: Object.fromEntries(ZUSATZ.map((teil) => [teil, s[teil]])) });
  }
  gezeigt = s;
}

export function vorschauNeu(): void {
  clearTimeout(uhr);
  // Each change restarts the wait, so quick typing leads to one update 120 ms after the last key.
  if (da) uhr = setTimeout(nachfuehren, SENDEN_MS);
}

export const lockrufZeigen = (): void => {
  // The screen has to change first, since the call belongs to the start screen.
  schirmZeigen('attractScreen');
  willkommen({ lockrufJetzt: true });
};
export function countdownZeigen(): void {
  const { countdownStyle: stil, countdown: sekunden, countdownDesign: design } = jetzt();
  senden({ typ: 'vl-countdown', stil, sekunden, design });
}
export function abschiedZeigen(): void {
  const { abschluss, motiv } = jetzt();
  senden({ typ: 'vl-abschluss', abschluss: { ...abschluss, motive: motiv.liste } });
}
export function effektZeigen(): void {
  const { partikel, textAnim } = jetzt();
  // A text animation that is off or has no text is sent as null.
  const zuruf = textAnim.enabled && textAnim.text ? textAnim : null;
  senden({ typ: 'vl-effekt', partikel: partikel.enabled ? partikel.stil : '', zuruf });
}

/** Begins once the page in the frame has read its own settings: what is sent before would be lost. */
export function vorschauBegleiten(schirm: () => SchirmId): void {
  const beginnen = async () => {
    const dokument = rahmen().contentDocument;
    // A frame that has not navigated yet holds an empty page; the load event starts this again
    // later.
    if (!dokument?.body || dokument.URL === 'about:blank') return;
    while (!dokument.body.classList.contains('bereit')) {
      await warten(100);
      // Another page has taken its place, and tells by itself.
      if (rahmen().contentDocument !== dokument) return;
    }
    // `da` must be set first, or the sending below would be dropped. Forgetting what was shown
    // makes a freshly loaded page receive everything again.
    da = true;
    gezeigt = {};
    nachfuehren();
    if (schirm() !== 'attractScreen') schirmZeigen(schirm());
  };
  rahmen().addEventListener('load', beginnen);
  // If the page finished loading before the listener was added, no event follows, so it is started
  // by hand.
  if (rahmen().contentDocument?.readyState === 'complete') beginnen();
  new ResizeObserver(massstab).observe(element('tisch'));
  massstab();
}
