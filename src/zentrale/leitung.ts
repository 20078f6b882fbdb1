import type { Box } from '../box.ts';
import { alsSatz, zahlAmAnfang } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { textVon } from '../kern/netzantwort.ts';

/** The central service was reached, but did not take the request. */
export class Absage extends Error {
  readonly status: number;
  /** Its own sentence about it; empty when it gave none. */
  readonly grund: string;
  /** The seconds that it asked to wait; 0 when it did not say. */
  readonly warteS: number;

  constructor(antwort: Response, text: string) {
    super(`${antwort.status} ${text.slice(0, 160)}`);
    const { error, fehler } = alsSatz(gelesen(text));
    this.status = antwort.status;
    this.grund = String(error || fehler || '');
    this.warteS = Math.max(0, zahlAmAnfang(antwort.headers.get('retry-after')) || 0);
  }

  /** Whether the same request would be refused tomorrow too. */
  get endgueltig(): boolean {
    return this.status >= 400 && this.status < 500 && ![408, 429].includes(this.status);
  }
}

/**
 * Tells when the service fails twice running at the same thing: then the others go first, since it may
 * be that thing's fault. Without a line, nothing is.
 */
export function dienstfehler() {
  let zuletzt: unknown;
  return (woran: unknown, grund: unknown): boolean => {
    const gescheitert = grund instanceof Absage && grund.status >= 500;
    const wieder = gescheitert && zuletzt === woran;
    zuletzt = gescheitert && !wieder ? woran : undefined;
    return wieder;
  };
}

export interface Frage {
  methode?: string;
  /** Sent as JSON; bytes as they are. */
  koerper?: unknown;
  kopf?: Record<string, string>;
  geduldMs?: number;
  /** Goes out also while the service wants quiet. */
  sofort?: boolean;
}

export interface Beilage {
  name: string;
  mime: string;
  groesse: number;
  /** Read only once the service has said where to: without a line, nobody carries pictures about. */
  inhalt(): Buffer | Promise<Buffer>;
}

/** The way to the central service, for every feature that has something to ask or to tell there. */
export interface Leitung {
  /** The key of the operator's account; empty while he has given none. */
  schluessel(): string;
  /** Whether the operator has switched the service on and given a key. */
  verbunden(): boolean;
  /**
   * Answers what came back as JSON: an empty record for an empty answer, `null` for anything else.
   * Rejects with an `Absage`, or with the network's own error.
   */
  fragen(ziel: string, frage?: Frage): Promise<unknown>;
  /** Puts a file into the storage that the service has named; answers its address there. */
  ablegen(uploadUrl: unknown, datei: Beilage): Promise<string>;
  /**
   * Passes a request of this box's own pages on, with the key that no page knows. Rejects with a
   * refusal that a route can leave to its caller.
   */
  anZentrale(pfad: string, methode: 'GET' | 'POST', koerper?: unknown): Promise<unknown>;
}

const GEDULD_MS = 15_000;
/** A line that is slower than this many bytes per millisecond counts as none. */
const LANGSAMSTENS = 20;

function gelesen(text: string): unknown {
  try {
    return text.trim() ? JSON.parse(text) : {};
  } catch {
    return null;
  }
}

/** What the operator hears of a request that the service refused. */
function weitergeben(grund: unknown): Ablehnung {
  if (!(grund instanceof Absage)) {
    return new Ablehnung(
      502,
      'Die Zentrale ist gerade nicht erreichbar. Diese Box braucht dafür Internet.',
    );
  }
  const { status } = grund;
  const weiter = status === 401 ? 403 : status < 500 ? status : 502;
  return new Ablehnung(weiter, grund.grund || `Die Zentrale antwortet mit HTTP ${status}`);
}

export function leitung({
  settings,
  takt,
  zentralstand,
}: Pick<Box, 'settings' | 'takt' | 'zentralstand'>): Leitung {
  const schluessel = () => String(settings.melden.key ?? '').trim();
  const selbst: Leitung = {
    schluessel,
    verbunden: () => Boolean(settings.melden.enabled && settings.melden.url && schluessel()),
    async fragen(ziel, { methode = 'POST', koerper, kopf, geduldMs = GEDULD_MS, sofort } = {}) {
      const optionen = {
        method: methode,
        headers: { 'Content-Type': 'application/json', ...kopf },
        body:
          koerper instanceof Uint8Array
            ? (koerper as RequestInit['body'])
            : JSON.stringify(koerper),
        signal: AbortSignal.timeout(geduldMs),
      };
      const antwort = await takt.fetch(ziel, optionen, sofort);
      const text = await textVon(antwort);
      if (!antwort.ok) throw new Absage(antwort, text);
      // The login page of a hotel's Wi-Fi answers every request, and with success.
      const html = /text\/html/i.test(antwort.headers.get('content-type') ?? '');
      if (text.trim() && (html || text.trimStart().startsWith('<'))) {
        throw new Error('Prüfseite statt JSON');
      }
      return gelesen(text);
    },
    async ablegen(uploadUrl, { groesse, inhalt, mime, name }) {
      if (!uploadUrl) throw new Error('Keine Upload-Adresse erhalten');
      const abgelegt = await selbst.fragen(`${uploadUrl}?filename=${encodeURIComponent(name)}`, {
        methode: 'PUT',
        koerper: await inhalt(),
        kopf: { 'Content-Type': mime },
        geduldMs: 30_000 + Math.round(groesse / LANGSAMSTENS),
      });
      const { url } = alsSatz(alsSatz(abgelegt).file);
      if (!url) throw new Error('Die Ablage nennt keine Bildadresse');
      return String(url);
    },
    async anZentrale(pfad, methode, koerper) {
      const key = schluessel();
      if (!key) {
        throw new Ablehnung(
          409,
          'Diese Box hat noch keinen Produktschlüssel. Ohne ihn weiß die Zentrale nicht, welche Boxen dir gehören.',
        );
      }
      try {
        return await selbst.fragen(zentralstand.zentraleBasis() + pfad, {
          methode,
          koerper,
          kopf: { 'x-velmaris-key': key },
        });
      } catch (grund) {
        throw weitergeben(grund);
      }
    },
  };
  return selbst;
}
