import type { IncomingMessage } from 'node:http';
import type { Request, RequestHandler, Response } from 'express';
import { Ablehnung } from './ablehnung.ts';
import { type Besucher, DIE_BOX } from './herkunft.ts';
import type { Mass } from './mass.ts';
import { abwechselnd } from './zeitplan.ts';

/** How long a visitor stands back while the box waits for an answer of its own. */
const VORTRITT_MS = 10;
/** What takes longer waits for a printer or a camera, and no guest should wait with it. */
const VORTRITT_HOECHSTENS_MS = 1000;

/**
 * Visitors come in by turns, one request at a time: who sends a thousand at once waits behind everybody
 * who sends one. What the box itself sends goes first.
 */
function reihum() {
  const wartende = abwechselnd<() => void>();
  const eigene = new Set<Response>();
  let laeuft = false;

  function weiterruecken() {
    laeuft = wartende.warten();
    if (!laeuft) return;
    const boxWartet = [...eigene].some(({ headersSent }) => !headersSent);
    if (boxWartet) setTimeout(naechster, VORTRITT_MS);
    else setImmediate(naechster);
  }
  function naechster() {
    const eintreten = wartende.naechstes();
    weiterruecken();
    eintreten?.();
  }
  return {
    vorgehen(antwort: Response) {
      const vorbei = () => eigene.delete(antwort);
      eigene.add(antwort);
      antwort.once('close', vorbei);
      setTimeout(vorbei, VORTRITT_HOECHSTENS_MS).unref();
    },
    anstellen(name: string, eintreten: () => void) {
      wartende.anstellen(name, eintreten);
      if (!laeuft) weiterruecken();
    },
  };
}

/** Longer than any answer takes. */
const STILLE_MS = 120_000;

/** A phone at the edge of the Wi-Fi needs that long for what it sends. */
const AUSREDEN_MS = 60_000;
/**
 * A browser reads why it was refused once its own words are out, and takes a hang-up for a dead spot: it
 * would send the same again all evening. So the box hears the rest and keeps none of it.
 */
export const ausredenLassen: RequestHandler = (anfrage, antwort, weiter) => {
  antwort.once('finish', () => {
    if (anfrage.complete) return;
    anfrage.resume();
    setTimeout(() => {
      if (!anfrage.complete) anfrage.destroy();
    }, AUSREDEN_MS).unref();
  });
  weiter();
};

/** Pictures that come as text are held in memory until their end; our own pages send the files. */
const GROSSER_TEXT = 1024 * 1024;
const TEXT_HOECHSTENS = 24 * 1024 * 1024;
const textlaenge = ({ headers }: IncomingMessage) =>
  /json/i.test(headers['content-type'] ?? '') ? Number(headers['content-length']) : 0;

/** Stands in front of everything. */
export function einlass(
  besucher: (anfrage: Request) => Besucher,
  { zugleich }: Pick<Mass, 'zugleich'>,
): RequestHandler {
  const offen = zugleich({
    hoechstens: 40,
    text: 'Das waren sehr viele Anfragen auf einmal. Bitte kurz warten.',
  });
  const grosserText = zugleich({
    hoechstens: 2,
    zusammen: 6,
    text: 'Gerade kommen sehr viele Bilder an. Bitte gleich noch einmal.',
  });
  const tuer = reihum();

  return (anfrage, antwort, weiter) => {
    const wer = besucher(anfrage);
    if (wer === DIE_BOX) {
      // Its pages ask all the time; what they send is what guests wait for.
      if (anfrage.method !== 'GET') tuer.vorgehen(antwort);
      return weiter();
    }
    // Neither sends nor reads any more, but holds what was made for it.
    anfrage.socket.setTimeout(STILLE_MS);
    tuer.anstellen(wer.name, () => {
      if (anfrage.destroyed) return;
      const laenge = textlaenge(anfrage);
      try {
        if (laenge > TEXT_HOECHSTENS) {
          throw new Ablehnung(413, 'Das ist mehr, als die Box hier annimmt.');
        }
        offen(anfrage, antwort, () => {
          if (laenge > GROSSER_TEXT) grosserText(anfrage, antwort, weiter);
          else weiter();
        });
      } catch (grund) {
        weiter(grund);
      }
    });
  };
}
