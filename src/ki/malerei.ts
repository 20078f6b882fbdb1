import type { Box } from '../box.ts';
import { type Bildtext, bildsatzAus } from '../kern/bildtext.ts';
import { stueckeVon } from '../kern/netzantwort.ts';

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
  malen(image: Bildtext, prompt: string): Promise<Bildtext | undefined>;
  /** Knocks at the service's door, at most once a minute. */
  anklopfen(): Promise<void>;
  /** Whether the service could be reached last; `null` while nobody knows. */
  readonly erreichbar: boolean | null;
  merken(erreichbar: boolean): void;
}

export const istBild = (text: Bildtext | undefined): text is Bildtext =>
  text?.anfang.startsWith('data:image/') === true;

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

  async function fragen(body: Blob, signal: AbortSignal): Promise<Response> {
    const { endpoint, key } = settings.aiArt;
    const headers = {
      'Content-Type': 'application/json',
      ...(key && { Authorization: `Bearer ${key}` }),
    };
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
        const rest = JSON.stringify({ prompt }).slice(1);
        const auftrag = new Blob(['{"image":"', image.inhalt, '",', rest]);
        const antwort = await fragen(auftrag, signal);
        if (!antwort.ok) {
          await antwort.body?.cancel();
          throw new Absage(antwort.status);
        }
        return (await bildsatzAus(stueckeVon(antwort, ANTWORT_HOECHSTENS))).image;
      } catch (grund) {
        if (signal.aborted) throw new NichtErreichbar('keine Antwort in 90 Sekunden');
        if (grund instanceof SyntaxError) throw new Error('unverständliche Antwort');
        throw grund instanceof TypeError ? new Error(grundVon(grund)) : grund;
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
