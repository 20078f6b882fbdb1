import type { Box } from '../box.ts';
import { ZENTRALE } from '../gemeinsam/konfiguration.ts';

/** Decides how often, and when, the box asks hosts outside its own network. */
export interface Takt {
  /**
   * Every outgoing request of the server runs through this. Fails at once while a host rests. `sofort`
   * neither waits nor slows the others down: for somebody who needs help, and for single pictures and
   * other people's services, whose odd answers say nothing about the next request.
   */
  fetch(ziel: string | URL, optionen?: RequestInit, sofort?: boolean): Promise<Response>;
  /** Milliseconds until the next pulse; 0 for none. */
  pulsAbstandMs(eingestelltS: unknown, zentraleUrl: string): number;
  /** Lowest pulse setting that is accepted for a central service. */
  pulsUntergrenzeS(zentraleUrl: string): number;
  /** Somebody is steering the box: ask more often for a while. */
  eilig(): void;
  stand(): Record<string, unknown>;
}

const PULS_MIN_S = 20;
const EILIG_S = 5;
const EILIG_DAUER_MS = 90_000;
const STUFEN_MS = [60, 120, 240, 480, 900].map((s) => s * 1000);
const PAUSE_MAX_MS = 30 * 60_000;

interface Wirt {
  stufe: number;
  bis: number;
  grund: string;
  gesperrt: number;
  gespart: number;
}

export interface TaktOptionen {
  /** Whether the real central service may be asked. */
  echt?: boolean;
  /** Nor does it hear of somebody who needs help. */
  aus?: boolean;
  /** Hosts of the real central service. */
  ECHT?: ReadonlySet<string>;
  client?: typeof globalThis.fetch;
}

const taktfehler = (code: string, text: string) => Object.assign(new Error(text), { code });

function wirtVon(ziel: string | URL): string {
  try {
    return new URL(ziel).hostname.toLowerCase();
  } catch {
    return '';
  }
}

function istLokal(wirt: string): boolean {
  return (
    ['', 'localhost', '::1', '[::1]'].includes(wirt) ||
    /^(127|10)\.|^192\.168\.|^172\.(1[6-9]|2\d|3[01])\./.test(wirt)
  );
}

/** Many boxes must not ask in step. */
const streuen = (ms: number, von = 0.85, bis = 1.15) =>
  Math.round(ms * (von + Math.random() * (bis - von)));

export function retryAfterMs(kopf: string | null): number {
  if (!kopf) return 0;
  const sekunden = Number(kopf);
  const ms = Number.isNaN(sekunden) ? Date.parse(kopf) - Date.now() : sekunden * 1000;
  return Math.max(0, ms || 0);
}

/** Why an answer means "ask less often", or nothing when it does not. */
function gebremst(antwort: Response, ziel: string | URL): string {
  if (antwort.status === 429) return 'HTTP 429';
  if (antwort.status === 503 && retryAfterMs(antwort.headers.get('retry-after')) > 0) {
    return 'HTTP 503';
  }
  const { pathname } = new URL(ziel);
  const wartetAufJson = pathname.startsWith('/api/') || pathname.endsWith('.json');
  const html = /text\/html/i.test(antwort.headers.get('content-type') ?? '');
  return wartetAufJson && html ? 'Prüfseite statt JSON' : '';
}

export function taktgeber({
  echt = false,
  aus = false,
  ECHT = new Set([new URL(ZENTRALE).hostname]),
  client = globalThis.fetch,
}: TaktOptionen = {}): Takt {
  const zustand = new Map<string, Wirt>();
  let eiligBis = 0;

  const pauseRestMs = (wirt: string) =>
    Math.max(0, (zustand.get(wirt)?.bis ?? 0) - performance.now());

  function pauseSetzen(wirt: string, grund: string, mindestensMs: number) {
    const w = zustand.get(wirt) ?? { stufe: 0, bis: 0, grund: '', gesperrt: 0, gespart: 0 };
    zustand.set(wirt, w);
    const stufe = STUFEN_MS[Math.min(w.stufe, STUFEN_MS.length - 1)]!;
    const dauer = Math.min(PAUSE_MAX_MS, Math.max(streuen(stufe, 0.9, 1.3), mindestensMs));
    w.stufe++;
    w.bis = performance.now() + dauer;
    w.grund = grund;
    w.gesperrt++;
    const sekunden = Math.round(dauer / 1000);
    console.log(`Zentrale bremst (${grund}) — ${wirt} wird ${sekunden} s nicht gefragt.`);
  }

  return {
    async fetch(ziel, optionen, sofort = false) {
      const wirt = wirtVon(ziel);
      if (istLokal(wirt)) return client(ziel, optionen);
      if (!echt && ECHT.has(wirt) && (aus || !sofort)) {
        throw taktfehler(
          'ZENTRALE_AUS',
          'Prüf-Instanz fragt die echte Zentrale nicht (VELMARIS_ZENTRALE=an schaltet es ein)',
        );
      }
      if (sofort) return client(ziel, optionen);
      const rest = pauseRestMs(wirt);
      const bekannt = zustand.get(wirt);
      if (bekannt && rest > 0) {
        bekannt.gespart++;
        const sekunden = Math.ceil(rest / 1000);
        throw taktfehler('ZENTRALE_PAUSE', `Pause nach ${bekannt.grund}, noch ${sekunden} s`);
      }
      const antwort = await client(ziel, optionen);
      // Who only knocks expects no JSON.
      const grund = optionen?.method === 'HEAD' ? '' : gebremst(antwort, ziel);
      if (grund) pauseSetzen(wirt, grund, retryAfterMs(antwort.headers.get('retry-after')));
      else if (bekannt && antwort.ok) bekannt.stufe = 0;
      return antwort;
    },
    pulsAbstandMs(eingestelltS, zentraleUrl) {
      const p = Number(eingestelltS) || 0;
      if (p <= 0) return 0;
      if (istLokal(wirtVon(zentraleUrl))) return p * 1000;
      if (performance.now() < eiligBis) return streuen(EILIG_S * 1000);
      return streuen(Math.max(PULS_MIN_S, p) * 1000);
    },
    pulsUntergrenzeS: (zentraleUrl) => (istLokal(wirtVon(zentraleUrl)) ? 1 : 10),
    eilig() {
      eiligBis = performance.now() + EILIG_DAUER_MS;
    },
    stand: () => ({
      echteBox: echt,
      pulsMinS: PULS_MIN_S,
      wirte: Object.fromEntries(
        [...zustand].map(([wirt, w]) => [
          wirt,
          {
            pauseS: Math.ceil(pauseRestMs(wirt) / 1000),
            grund: w.grund,
            gebremst: w.gesperrt,
            gespart: w.gespart,
          },
        ]),
      ),
    }),
  };
}

export function taktstand({ app, zugang, takt }: Pick<Box, 'app' | 'zugang' | 'takt'>) {
  app.get('/api/zentrale-takt', zugang.requireKey, (_, antwort) => {
    antwort.json(takt.stand());
  });
}
