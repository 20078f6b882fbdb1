import type { Box } from '../box.ts';
import { alsSatz } from '../gemeinsam/pruefen.ts';
import { inhaltVon } from '../kern/netzantwort.ts';

/** The image service refused. */
export class Absage extends Error {
  constructor(readonly status: number) {
    super(`Status ${status}`);
  }
}

/** There was nobody to ask, or no answer in time. */
export class NichtErreichbar extends Error {}

/** The outside service that paints. Its address and key never leave the server. */
export interface Malerei {
  /** Whatever came back as the picture. The message of an error says for people what went wrong. */
  malen(image: string, prompt: string): Promise<unknown>;
  /** Knocks at the service's door, at most once a minute. */
  anklopfen(): Promise<void>;
  /** Whether the service could be reached last; `null` while nobody knows. */
  readonly erreichbar: boolean | null;
  merken(erreichbar: boolean): void;
}

export const istBild = (wert: unknown): wert is string =>
  typeof wert === 'string' && wert.startsWith('data:image/');

const MALEN_MS = 90_000;
const ANKLOPFEN_MS = 4000;
const ANKLOPFEN_ALLE_MS = 60_000;
const ANTWORT_HOECHSTENS = 60 * 1024 * 1024;

const grundVon = (grund: Error) =>
  grund instanceof TypeError ? 'keine Verbindung' : grund.message;

export function malerei({ settings, takt }: Pick<Box, 'settings' | 'takt'>): Malerei {
  let erreichbar: boolean | null = null;
  let gefragt = Number.NEGATIVE_INFINITY;
  function merken(ok: boolean) {
    erreichbar = ok;
    gefragt = performance.now();
  }

  async function fragen(auftrag: object, signal: AbortSignal): Promise<Response> {
    const { endpoint, key } = settings.aiArt;
    const headers = {
      'Content-Type': 'application/json',
      ...(key && { Authorization: `Bearer ${key}` }),
    };
    const body = JSON.stringify(auftrag);
    try {
      return await takt.fetch(endpoint, { method: 'POST', headers, body, signal });
    } catch (grund) {
      throw new NichtErreichbar(grundVon(grund as Error));
    }
  }

  return {
    get erreichbar() {
      return erreichbar;
    },
    merken,
    async malen(image, prompt) {
      const signal = AbortSignal.timeout(MALEN_MS);
      try {
        const antwort = await fragen({ image, prompt }, signal);
        if (!antwort.ok) {
          await antwort.body?.cancel();
          throw new Absage(antwort.status);
        }
        const text = String(await inhaltVon(antwort, ANTWORT_HOECHSTENS));
        return alsSatz(JSON.parse(text)).image;
      } catch (grund) {
        if (signal.aborted) throw new NichtErreichbar('keine Antwort in 90 Sekunden');
        throw grund instanceof SyntaxError ? new Error('unverständliche Antwort') : grund;
      }
    },
    async anklopfen() {
      if (!settings.aiArt.endpoint || performance.now() - gefragt <= ANKLOPFEN_ALLE_MS) return;
      // Who asks meanwhile must not knock a second time.
      gefragt = performance.now();
      const signal = AbortSignal.timeout(ANKLOPFEN_MS);
      const da = takt.fetch(settings.aiArt.endpoint, { method: 'HEAD', signal });
      merken(
        await da.then(
          () => true,
          () => false,
        ),
      );
    },
  };
}
