import type { ErrorRequestHandler } from 'express';

/**
 * A request that is refused. Throw it anywhere below a route: the last handler of the server turns
 * it into the reply, so routes need no `try` of their own.
 */
export class Ablehnung extends Error {
  readonly status: number;
  /** Further fields of the reply, such as `tun` with the next step. */
  readonly felder: Record<string, unknown>;

  constructor(status: number, text: string, felder: Record<string, unknown> = {}) {
    super(text);
    this.status = status;
    this.felder = felder;
  }
}

const GESPERRT =
  'Die Fotobox darf in ihrem Datenordner nichts speichern. Bitte sagt dem Team Bescheid.';
const WEG = 'Die Fotobox kommt gerade nicht an ihren Speicher. Bitte sagt dem Team Bescheid.';
/** Guests read this at the booth, while the picture that could not be kept still shows. */
const NICHT_GESPEICHERT = new Map([
  ['ENOSPC', 'Der Speicher der Fotobox ist voll. Bitte sagt dem Team Bescheid.'],
  ['EROFS', GESPERRT],
  ['EACCES', GESPERRT],
  ['EPERM', GESPERRT],
  ['ENOENT', WEG],
  ['EIO', WEG],
  ['EBUSY', WEG],
]);

/** Told of every error that ended a request and was no refusal of ours. */
export type Fehlerzeuge = (fehler: Error, methode: string, pfad: string) => void;

export function fehlerantwort(zeuge: () => Fehlerzeuge | undefined): ErrorRequestHandler {
  return (fehler, anfrage, antwort, weiter) => {
    if (!(fehler instanceof Ablehnung)) {
      const echt = fehler instanceof Error ? fehler : new Error(String(fehler));
      zeuge()?.(echt, anfrage.method, anfrage.path);
    }
    if (antwort.headersSent) return weiter(fehler);
    if (fehler instanceof Ablehnung) {
      antwort.status(fehler.status).json({ error: fehler.message, ...fehler.felder });
      return;
    }
    const eigener = Number(fehler?.status ?? fehler?.statusCode);
    const nichtGespeichert = NICHT_GESPEICHERT.get(fehler?.code);
    if (nichtGespeichert && !eigener) {
      console.error(`${anfrage.method} ${anfrage.path}: ${fehler.message}`);
      antwort.status(507).json({ error: nichtGespeichert });
      return;
    }
    const status = eigener >= 400 && eigener <= 599 ? eigener : 500;
    if (status === 500) console.error(`${anfrage.method} ${anfrage.path}:`, fehler);
    const text = status === 500 ? 'Interner Fehler' : String(fehler?.message || 'Fehler');
    antwort.status(status).json({ error: text });
  };
}
