import type { Fehlerantwort } from '../../kern/gemeinsam/auskunft.ts';
import { Abgelehnt } from '../../seite/netz.ts';

/** Something that a guest sends to the box. */
export interface Sendung<Inhalt = unknown> {
  /** From `neueKennung`, the same for every try: by it the box knows what it already has. */
  kennung: string;
  /** When the guest sent it off: it belongs to the party of that time, however late it arrives. */
  seit?: number;
  /** A file as it is; anything else goes as JSON. */
  inhalt: Inhalt;
}

const PAUSE_MS = 2000;
const PAUSE_HOECHSTENS_MS = 15_000;
/** A phone that left the Wi-Fi waits for minutes before it gives up by itself. */
const GEDULD_MS = 90_000;
/** In a hall full of phones a clip takes minutes; given up too early, it would never arrive. */
const BYTES_JE_MS = 64;
/** So a tunnel says that it does not reach the box. */
const BOX_FERN = [502, 503, 504];

export function neueKennung(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(12));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

let letzte = { inhalt: '', kennung: '' };
/** The same for the same content: a customer's second try must not become a second booking. */
export function kennungFuer(inhalt: unknown): string {
  const text = JSON.stringify(inhalt);
  if (letzte.inhalt !== text) letzte = { inhalt: text, kennung: neueKennung() };
  return letzte.kennung;
}

/** Why the box refused something: its own sentence, or `ersatz` when it gave none. */
export const absage = (fehler: unknown, ersatz: string): string =>
  (fehler instanceof Abgelehnt && fehler.message) || ersatz;

/** One try; null when the box was not reached. Without a `kennung` every try counts for itself. */
export async function versuchen<T, Inhalt = unknown>(
  adresse: string,
  { inhalt, kennung, seit }: Partial<Sendung<Inhalt>>,
): Promise<T | null> {
  const datei = inhalt instanceof Blob;
  const geduld = GEDULD_MS + (datei ? inhalt.size / BYTES_JE_MS : 0);
  const abbruch = new AbortController();
  const uhr = setTimeout(() => abbruch.abort(), geduld);
  // What began in the old network will not arrive any more.
  addEventListener('online', () => abbruch.abort(), { signal: abbruch.signal });
  try {
    const antwort = await fetch(adresse, {
      method: 'POST',
      headers: {
        'Content-Type': datei ? inhalt.type : 'application/json; charset=utf-8',
        ...(kennung && { 'X-Sendung': kennung }),
        // The clock of the box may be hours off, and what is sent may name its time.
        'X-Uhr': String(Date.now()),
        ...(seit && { 'X-Wartet': String(Date.now() - seit) }),
      },
      body: datei ? inhalt : JSON.stringify(inhalt),
      signal: abbruch.signal,
    });
    // The login page of a foreign Wi-Fi is no answer of the box.
    const gesagt = await antwort.json<T & Fehlerantwort>();
    if (antwort.ok) return gesagt;
    if (BOX_FERN.includes(antwort.status)) return null;
    throw new Abgelehnt(gesagt?.error ?? '', antwort.status);
  } catch (fehler) {
    if (fehler instanceof Abgelehnt) throw fehler;
    return null;
  } finally {
    clearTimeout(uhr);
    abbruch.abort();
  }
}

/** Ends after a while, at once when the network is back or the guest looks at the page again. */
function pause(ms: number): Promise<void> {
  return new Promise((weiter) => {
    const ende = new AbortController();
    const jetzt = () => {
      ende.abort();
      clearTimeout(uhr);
      weiter();
    };
    const uhr = setTimeout(jetzt, ms);
    addEventListener('online', jetzt, { signal: ende.signal });
    document.addEventListener('visibilitychange', jetzt, { signal: ende.signal });
  });
}

/**
 * Brings it to the box, however long the network is away, and answers what the box says. Fails only
 * when the box refuses it, with the box's own sentence. `beiStille` hears of every try that did not
 * reach the box.
 */
export async function zustellen<T = Record<string, unknown>>(
  adresse: string,
  sendung: Sendung,
  beiStille: () => void = () => {},
): Promise<T> {
  for (let ms = PAUSE_MS; ; ms = Math.min(2 * ms, PAUSE_HOECHSTENS_MS)) {
    const antwort = await versuchen<T>(adresse, sendung);
    if (antwort) return antwort;
    beiStille();
    await pause(ms);
  }
}
