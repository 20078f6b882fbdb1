/**
 * The icon kit. The page holds one hidden sheet with all drawings and refers to them by name, so an
 * icon takes the colour and size of the text around it. Status lines and the page's `#toast` are
 * drawn with the same icons.
 */
import { bau } from '../bau.ts';
import { danach, wennBereit } from '../bereit.ts';
import { ZEICHNUNGEN } from '../gemeinsam/zeichnungen.ts';

/** Names of an older set under which pages and stored data still ask. */
const ANDERE_NAMEN: Record<string, keyof typeof ZEICHNUNGEN> = {
  camera: 'kamera',
  flash: 'blitz',
  printer: 'drucken',
  qr: 'qrcode',
  image: 'foto',
  layers: 'ebenen',
  gallery: 'galerie',
  mosaic: 'wand',
  share: 'teilen',
  whatsapp: 'handy',
  bell: 'funk',
  phone: 'handy',
  calendar: 'kalender',
  package: 'modul',
  settings: 'einstellungen',
  download: 'herunterladen',
  save: 'speichern',
  rocket: 'blitz',
  trash: 'verwerfen',
  edit: 'stift',
  key: 'schluessel',
  link: 'teilen',
  check: 'haken',
  x: 'kreuz',
  star: 'stern',
  heart: 'behalten',
  confetti: 'konfetti',
  sparkle: 'glanz',
  wifi: 'funk',
  user: 'personen',
  undo: 'nochmal',
  redo: 'aktualisieren',
  play: 'video',
};

const ICONS = new Map<string, string>(Object.entries(ZEICHNUNGEN));
for (const [name, ziel] of Object.entries(ANDERE_NAMEN)) ICONS.set(name, ZEICHNUNGEN[ziel]);

const STRICH =
  'fill="none" stroke="currentColor" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"';

/** The first rule of the page, so that any other rule of it wins. */
const STIL = `.ic{width:1.15em;height:1.15em;max-width:none;display:inline-block;vertical-align:-.19em;flex:none;
fill:none;stroke:currentColor;stroke-width:1.75;stroke-linecap:round;stroke-linejoin:round}`;

const ZUSTAENDE: Record<string, [icon: string, farbe: string]> = {
  gut: ['haken', '#5fbf7a'],
  schlecht: ['kreuz', '#e0705f'],
  warnung: ['warnung', '#ffc857'],
  info: ['info', 'currentColor'],
};

function unbekannt(...was: unknown[]) {
  console.warn('[icons] unbekannt:', ...was);
}

/** The markup of one icon; with a size in pixels, else as large as the text. */
export function icon(name: string, groesse?: number): string {
  if (!ICONS.has(name)) {
    unbekannt(name);
    return '';
  }
  const mass = groesse ? ` style="width:${groesse}px;height:${groesse}px"` : '';
  return `<svg class="ic" aria-hidden="true"${mass}><use href="#i-${name}"></use></svg>`;
}

/** Puts the icons in place that the markup asks for with `data-ic`; answers how many it found. */
export function anwenden(wurzel: ParentNode = document): number {
  const stellen = wurzel.querySelectorAll<HTMLElement>('[data-ic]');
  for (const stelle of stellen) {
    const name = stelle.dataset.ic ?? '';
    if (!ICONS.has(name)) {
      unbekannt(name, stelle);
      continue;
    }
    stelle.innerHTML = icon(name);
    stelle.removeAttribute('data-ic');
  }
  return stellen.length;
}

/** Turns an element into a status line: an icon for the state, then the text as plain text. */
export function zustand<E extends HTMLElement | null | undefined>(
  el: E,
  art: string,
  text?: unknown,
  zusatz?: Node,
): E {
  if (!el) return el;
  const [name, farbe] = ZUSTAENDE[art] ?? (ZUSTAENDE.info as [string, string]);
  el.innerHTML = icon(name);
  const bild = el.firstElementChild as SVGElement;
  Object.assign(bild.style, { color: farbe, verticalAlign: '-0.15em', marginRight: '6px' });
  el.append(text == null ? '' : String(text));
  if (zusatz) el.append(zusatz);
  return el;
}

/** A bold part for the end of a status line. */
export const fett = (text?: unknown) => bau('b', {}, text == null ? '' : String(text));

/** Shows a status line on the page's `#toast`; a new one takes the place of the last. */
export function meldung(art: string, text: string, ms?: number): void {
  const toast = document.getElementById('toast');
  if (!toast) {
    console.warn('[icons] kein #toast auf dieser Seite:', text);
    return;
  }
  zustand(toast, art, text);
  toast.style.display = 'block';
  danach(toast, ms || (art === 'schlecht' ? 4200 : 2600), () => {
    toast.style.display = 'none';
  });
}

const toastArt = (art: string) => (text: string, ms?: number) => meldung(art, text, ms);
export const toastGut = toastArt('gut');
export const toastFehler = toastArt('schlecht');
export const toastWarnung = toastArt('warnung');

function blattAufhaengen() {
  if (document.getElementById('velmaris-icons')) return;
  const blatt = bau('div', {
    id: 'velmaris-icons',
    'aria-hidden': 'true',
    style: 'position:absolute;width:0;height:0;overflow:hidden',
  });
  const symbole = [...ICONS].map(
    ([name, pfad]) =>
      `<symbol id="i-${name}" viewBox="0 0 24 24" ${STRICH}><path d="${pfad}"/></symbol>`,
  );
  blatt.innerHTML = `<svg>${symbole.join('')}</svg>`;
  (document.body ?? document.documentElement).append(blatt);
  if (!document.getElementById('velmaris-icons-css')) {
    document.head.prepend(bau('style', { id: 'velmaris-icons-css' }, STIL));
  }
}

export const VelmarisIcons = {
  icon,
  anwenden,
  zustand,
  fett,
  meldung,
  namen: [...ICONS.keys()],
};

declare global {
  interface Window {
    VelmarisIcons: typeof VelmarisIcons;
    icon: typeof icon;
    toastGut: typeof toastGut;
    toastFehler: typeof toastFehler;
    toastWarnung: typeof toastWarnung;
  }
}

Object.assign(window, { VelmarisIcons, icon, toastGut, toastFehler, toastWarnung });
wennBereit(() => {
  blattAufhaengen();
  anwenden();
});
