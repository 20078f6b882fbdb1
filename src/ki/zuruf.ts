/*
 * Answers `POST /api/aiart` by having a picture painted while the request stays open, then streams
 * it back as JSON. The handler makes a key of picture and shortened prompt; if `werke` holds a job
 * with that key, the request joins it, otherwise `beginnen` takes a place from the quota and
 * starts one. `malen` turns failures of the service into refusals and gives the place back however
 * it ends.
 */
import { pipeline } from 'node:stream/promises';
import type { Request, RequestHandler } from 'express';
import type { Box } from '../box.ts';
import { alsText, kuerzen } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Bildsatz, Bildtext } from '../kern/bildtext.ts';
import { bildJson } from '../kern/koerper.ts';
import type { Kontingent, Platz } from './kontingent.ts';
import { Absage, istBild, type Malerei } from './malerei.ts';

interface Werk {
  merkmal: string;
  bild: Promise<Bildtext>;
}

const PROMPT_HOECHSTENS = 300;
const GRUND_HOECHSTENS = 120;
/** So long a picture whose way back was lost waits to be asked for again. */
const ABHOLEN_MS = 5 * 60_000;

/** Pictures for who waits with the request open: the operator in his studio. */
export function zuruf(
  { app, plan }: Pick<Box, 'app' | 'plan'>,
  dienst: Malerei,
  { belegen }: Kontingent,
  { davor, angenommen }: { davor: RequestHandler[]; angenommen: (anfrage: Request) => void },
) {
  /** What is being painted or has not arrived yet: who asks for the same again gets it, paid once. */
  const werke = new Set<Werk>();

  async function malen(image: Bildtext, prompt: string, platz: Platz): Promise<Bildtext> {
    try {
      const bild = await dienst.malen(image, prompt);
      if (!bild?.inhalt.size) {
        throw new Ablehnung(502, 'KI-Endpoint lieferte kein Bild im erwarteten Format');
      }
      // Counted once a picture with content is there, so a failed attempt uses up nothing.
      platz.verbrauchen();
      return bild;
    } catch (grund) {
      if (grund instanceof Ablehnung) throw grund;
      if (grund instanceof Absage) {
        throw new Ablehnung(502, `KI-Endpoint antwortete mit ${grund.status}`);
      }
      const warum = kuerzen((grund as Error).message, GRUND_HOECHSTENS);
      throw new Ablehnung(502, `KI-Endpoint nicht erreichbar: ${warum}`);
    } finally {
      platz.freigeben();
    }
  }

  function beginnen(merkmal: string, image: Bildtext, prompt: string): Werk {
    const werk = { merkmal, bild: malen(image, prompt, belegen()) };
    const vergessen = () => void werke.delete(werk);
    werke.add(werk);
    // A finished picture stays for five minutes, a failed one goes at once, so that the next
    // request starts anew instead of getting the old error.
    werk.bild.then(() => plan.nach(ABHOLEN_MS, vergessen), vergessen);
    return werk;
  }

  app.post('/api/aiart', ...davor, bildJson(), ...davor, async (anfrage, antwort) => {
    const { image, prompt }: Bildsatz = anfrage.body;
    if (!istBild(image)) throw new Ablehnung(400, 'Ungültiges Bild');
    const wunsch = kuerzen(alsText(prompt), PROMPT_HOECHSTENS);
    const merkmal = `${image.merkmal} ${wunsch}`;
    // Between this search and the entry in `werke` nothing is awaited, so two equal requests
    // cannot both begin.
    const werk = [...werke].find((w) => w.merkmal === merkmal) ?? beginnen(merkmal, image, wunsch);
    angenommen(anfrage);
    const { inhalt } = await werk.bild;
    // If the connection breaks before the answer is out, `finish` does not come and the picture
    // stays to be fetched.
    antwort.once('finish', () => werke.delete(werk));
    const json = new Blob(['{"ok":true,"image":"', inhalt, '"}']);
    await pipeline(json.stream(), antwort.type('json'));
  });
}
