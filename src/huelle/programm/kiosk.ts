import type { Tastengruppe } from './laufzeit.ts';

/**
 * Keys that lead a guest out of the booth. Typing, copying and the arrow keys stay, since guests write
 * in the guestbook. Modifiers that a row does not name do not matter.
 */
export const KIOSK_TASTEN: readonly Tastengruppe[] = [
  {
    mit: [],
    tasten: [
      ...['F1', 'F3', 'F5', 'F6', 'F7', 'F10', 'F11', 'F12', 'ContextMenu'],
      ...['BrowserBack', 'BrowserForward', 'BrowserRefresh', 'BrowserHome'],
    ],
  },
  { mit: ['alt'], tasten: ['F4', 'ArrowLeft', 'ArrowRight', 'Home'] },
  { mit: ['strg'], tasten: [...'RWNTPOSULJHFG', '+', '-', '=', '0'] },
  { mit: ['strg', 'umschalt'], tasten: ['I', 'J', 'C', 'R', 'N', 'Delete'] },
];

export interface Taste {
  key: string;
  alt: boolean;
  strg: boolean;
  umschalt: boolean;
}

/** Also runs inside a page, from its own text: it may use nothing but its arguments. */
export function istGesperrt(taste: Taste, gruppen: readonly Tastengruppe[]): boolean {
  const name = taste.key.toLowerCase();
  return gruppen.some(
    ({ mit, tasten }) =>
      mit.every((zusatz) => taste[zusatz]) && tasten.some((t) => t.toLowerCase() === name),
  );
}

/** The address in its parts; nothing when it is none. */
function teile(adresse: string): URL | undefined {
  try {
    return new URL(adresse);
  } catch {
    return undefined;
  }
}

/** Whether a page of the kiosk may lead there: only to the box itself. */
export function istEigeneSeite(adresse: string, port: number): boolean {
  const ziel = teile(adresse);
  return (
    ziel?.protocol === 'http:' &&
    ['localhost', '127.0.0.1'].includes(ziel.hostname) &&
    Number(ziel.port || 80) === port
  );
}

/**
 * Whether it is the page on which this box's guests take their photos. With a query it is an editor's
 * preview, which has no camera and no way out.
 */
export function istBoothseite(adresse: string, port: number): boolean {
  if (!istEigeneSeite(adresse, port)) return false;
  const { pathname, search } = new URL(adresse);
  return /^\/booth(\.html)?$/.test(pathname) && !search;
}

export function istHiesigeSeite(adresse: string): boolean {
  const ziel = teile(adresse);
  return ziel?.protocol === 'http:' && ziel.hostname === 'localhost';
}

/** Other kinds of address could start programs of the operator's computer. */
const NACH_AUSSEN = ['http:', 'https:', 'mailto:', 'tel:'];

export const darfNachAussen = (adresse: string) =>
  NACH_AUSSEN.includes(teile(adresse)?.protocol ?? '');
