import { json, type Request, type RequestHandler } from 'express';
import { Ablehnung } from './ablehnung.ts';
import { bildPruefen } from './bildmasse.ts';
import { bildsatz, bildsatzAus } from './bildtext.ts';

const KLEIN = 64 * 1024;
/** Lists of thousands of pictures, or a web site's texts. */
const KLEIN_VOM_BETREIBER = 1024 * 1024;
const GROSS = 60 * 1024 * 1024;
const ZU_GROSS = 'Das ist mehr, als die Box hier annimmt.';

const BILDANFANG = /data:image\/(?:png|jpeg|gif|webp);base64,$/;
const KOMMA = ';base64,';

/** A picture within a text, logos and templates among them, must be one that browsers can unpack. */
function keineRiesen(text: Buffer): void {
  for (let i = text.indexOf(KOMMA); i >= 0; i = text.indexOf(KOMMA, i + 1)) {
    const anfang = i + KOMMA.length;
    if (!BILDANFANG.test(text.toString('latin1', Math.max(0, anfang - 30), anfang))) continue;
    bildPruefen((stelle, laenge) => {
      const von = anfang + Math.floor(stelle / 3) * 4;
      const bis = anfang + Math.ceil((stelle + laenge) / 3) * 4;
      const bytes = Buffer.from(text.toString('latin1', von, bis), 'base64');
      return bytes.subarray(stelle % 3, (stelle % 3) + laenge);
    });
  }
}

const bis = (limit: number) =>
  json({ limit, verify: (_anfrage, _antwort, text) => keineRiesen(text) });
const kleines = bis(KLEIN);
const kleinesVomBetreiber = bis(KLEIN_VOM_BETREIBER);
const ungelesen = new WeakSet<Request>();

/**
 * In front of all routes: reads small JSON. A larger one stays unread until a route asks for it with
 * `grossesJson`; a route that does not is refused as soon as it looks into the body.
 */
export const koerper =
  (istBetreiber: (anfrage: Request) => boolean): RequestHandler =>
  (anfrage, antwort, weiter) => {
    if (anfrage.method === 'GET') return weiter();
    // No page compresses what it sends, and a few packed bytes can hold up the box for half a minute.
    if ((anfrage.headers['content-encoding'] ?? 'identity') !== 'identity') {
      throw new Ablehnung(415, 'Komprimierte Anfragen nimmt die Box nicht an.');
    }
    const laenge = anfrage.is('json') ? Number(anfrage.headers['content-length']) : 0;
    if (!(laenge > KLEIN)) return kleines(anfrage, antwort, weiter);
    if (laenge <= KLEIN_VOM_BETREIBER && istBetreiber(anfrage)) {
      return kleinesVomBetreiber(anfrage, antwort, weiter);
    }
    ungelesen.add(anfrage);
    Object.defineProperty(anfrage, 'body', {
      configurable: true,
      get() {
        throw new Ablehnung(413, ZU_GROSS);
      },
      set(value) {
        Object.defineProperty(anfrage, 'body', { value, writable: true });
      },
    });
    weiter();
  };

/** Stands behind a route's guard, where fonts, pictures and clips arrive as text. */
export const grossesJson: RequestHandler = bis(GROSS);

const TEXT_BYTES_JE_MS = 20;
const SCHONFRIST_MS = 10_000;
/** What comes as text takes one of a few places until its end; whoever lets it drip loses that place. */
async function* zuegig(stuecke: AsyncIterable<Buffer>): AsyncGenerator<Buffer> {
  let frist = performance.now() + SCHONFRIST_MS;
  for await (const stueck of stuecke) {
    if (performance.now() > frist) {
      throw new Ablehnung(408, 'Die Übertragung ist zu langsam. Bitte näher an die Box gehen.');
    }
    frist += stueck.length / TEXT_BYTES_JE_MS;
    yield stueck;
  }
}

/**
 * The same for routes that anybody may call, which take one picture as text: the body becomes a
 * `Bildsatz`, and all its other fields together are as short as other JSON.
 */
export const bildJson =
  (feld?: string): RequestHandler =>
  async (anfrage, _, weiter) => {
    if (ungelesen.has(anfrage)) {
      const zuGross = new Ablehnung(413, ZU_GROSS);
      const inhalt = zuegig(empfangen(anfrage, GROSS, { leer: zuGross, zuGross }));
      anfrage.body = await bildsatzAus(inhalt, { feld, restHoechstens: KLEIN }).catch((grund) => {
        if (grund instanceof Ablehnung) throw grund;
        throw grund instanceof RangeError ? zuGross : new Ablehnung(400, grund.message);
      });
    } else anfrage.body = bildsatz(anfrage.body, feld);
    weiter();
  };

/**
 * A file as it comes in: a hundred guests at once must not have to fit into memory. Refuses one that
 * is too large or empty.
 */
export async function* empfangen(
  anfrage: Request,
  hoechstens: number,
  { leer, zuGross }: { leer: Ablehnung; zuGross: Ablehnung },
): AsyncGenerator<Buffer> {
  let bytes = 0;
  try {
    // A refusal must still find its way to who is sending.
    for await (const stueck of anfrage.iterator({ destroyOnReturn: false })) {
      bytes += stueck.length;
      if (bytes > hoechstens) throw zuGross;
      yield stueck;
    }
  } catch (grund) {
    // A guest who walks out of the Wi-Fi is no fault of the box.
    throw grund instanceof Ablehnung ? grund : new Ablehnung(400, 'Die Übertragung brach ab.');
  }
  if (bytes === 0) throw leer;
}
