import type { Fehlerantwort } from '../kern/gemeinsam/auskunft.ts';
import { frist } from './frist.ts';
import { betreiberSchluessel } from './schluessel.ts';

/** What a header can carry; anything else would make every request of the page fail. */
const SAGBAR = /^[ -ÿ]+$/;

/** An operator's phone shows its key to the box that delivered this page, and to nobody else. */
function kopf(adresse: string): Record<string, string> {
  const schluessel = betreiberSchluessel();
  const eigene = new URL(adresse, location.href).origin === location.origin;
  return {
    Accept: 'application/json',
    ...(eigene && SAGBAR.test(schluessel) && { 'X-Velmaris-Key': schluessel }),
  };
}

/** The JSON that an address delivers, or null for every kind of failure. */
export async function holen<T = unknown>(adresse: string): Promise<T | null> {
  try {
    const antwort = await fetch(adresse, {
      headers: kopf(adresse),
      cache: 'no-store',
    });
    return antwort.ok ? ((await antwort.json()) as T) : null;
  } catch {
    return null;
  }
}

/** One reading follows the other: a silent box must not keep the next one waiting for ever. */
const LESEN_MS = 20_000;

/** The same for a screen that keeps what it has: fails instead, and waits no longer than it must. */
export async function lesen<T>(adresse: string, ms = LESEN_MS): Promise<T> {
  const antwort = await fetch(adresse, { signal: frist(ms) });
  if (!antwort.ok) throw new Error(`${adresse}: ${antwort.status}`);
  return antwort.json();
}

/** What the box says; an empty refusal where something else answers in its place. */
export const inhaltVon = <T, Absage = Fehlerantwort>(antwort: Response): Promise<T | Absage> =>
  antwort.json<T | Absage>().catch(() => ({}) as Absage);

const vorhanden = new Map<string, Promise<boolean>>();

/** Whether this box has the page that a link leads to. Asked once for each. */
export function gibtEs(link: string): Promise<boolean> {
  const seite = link.replace(/#.*/, '');
  const bekannt = vorhanden.get(seite);
  if (bekannt) return bekannt;
  const antwort = fetch(seite, { method: 'HEAD' }).then(
    ({ status }) => status !== 404,
    () => true,
  );
  vorhanden.set(seite, antwort);
  return antwort;
}

/** A request that the server refused; the message is the server's own sentence. */
export class Abgelehnt extends Error {
  constructor(
    text: string,
    readonly status: number,
    /** What to do about it, where the server knows. */
    readonly tun = '',
  ) {
    super(text);
  }
}

export interface Umstaende {
  /** Arrives even if the page closes meanwhile; browsers allow that up to 64 KB. */
  bleibt?: boolean;
  /** Fails after so many milliseconds. */
  frist?: number;
}

/** Routes differ in how they call the reason. */
interface Absage extends Fehlerantwort {
  grund?: string;
  fehler?: string;
  tun?: string;
}

/**
 * Sends JSON, or a file as it is, and answers the JSON that comes back; fails with the server's own
 * sentence. By `kennung`, the same for every try, a box that takes things in once knows what it has.
 */
export async function senden<T = void, Anfrage = unknown>(
  adresse: string,
  methode = 'POST',
  daten?: Anfrage,
  kennung?: string,
  { bleibt = false, frist: ms }: Umstaende = {},
): Promise<T> {
  const datei = daten instanceof Blob;
  const typ = datei ? daten.type : 'application/json; charset=utf-8';
  const antwort = await fetch(adresse, {
    keepalive: bleibt,
    signal: ms ? frist(ms) : null,
    method: methode,
    headers: { 'Content-Type': typ, ...kopf(adresse), ...(kennung && { 'X-Sendung': kennung }) },
    body: datei ? daten : daten === undefined ? undefined : JSON.stringify(daten),
  });
  const inhalt = await antwort.json<T & Absage>().catch(() => {
    // The login page of a foreign Wi-Fi says 200 too: the box has heard nothing.
    if (antwort.ok) throw new TypeError(`${adresse}: no answer of the box`);
    return {} as T & Absage;
  });
  if (!antwort.ok) {
    const grund = inhalt?.error || inhalt?.grund || inhalt?.fehler;
    throw new Abgelehnt(grund || `HTTP ${antwort.status}`, antwort.status, inhalt?.tun);
  }
  return inhalt;
}

/** Why a request failed, for people. What the browser says of a dead or slow connection is English. */
export const grundVon = (fehler: unknown): string =>
  fehler instanceof TypeError ||
  !(fehler instanceof Error) ||
  fehler.name === 'TimeoutError' ||
  !fehler.message
    ? 'keine Antwort'
    : fehler.message;

/** What the box said about a refusal, else a sentence of the page. */
export const grundOder = (fehler: unknown, sonst: string): string =>
  fehler instanceof Abgelehnt && !/^HTTP \d+$/.test(fehler.message) ? fehler.message : sonst;
