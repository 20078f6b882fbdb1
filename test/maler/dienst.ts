import { createServer } from 'node:http';
import { createRequire } from 'node:module';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { setTimeout as warten } from 'node:timers/promises';
import express, { type Express, type RequestHandler } from 'express';
import type SharpModul from 'sharp';
import { alsText } from '../../src/gemeinsam/pruefen.ts';
import { alsDatenadresse } from '../bilder.ts';
import { LAUNEN as STOERUNGEN } from '../zentrale/dienst.ts';

const sharp: typeof SharpModul = createRequire(resolve('package.json'))('sharp');

/** How the service answers: as it should, or as a bad evening has it. */
export const LAUNEN = {
  ...STOERUNGEN,
  '500': (_, antwort) => void antwort.status(500).json({ error: 'Out of memory' }),
  /** An answer that holds everything but a picture. */
  leer: (_, antwort) => void antwort.json({ image: null }),
  gif: (_, antwort) => void antwort.json({ image: 'data:image/gif;base64,R0lGODlhAQABAAAAACw=' }),
  /** It says that this is a picture. */
  unsinn: (_, antwort) => void antwort.json({ image: 'data:image/png;base64,bm9uc2Vuc2U=' }),
} satisfies Record<string, RequestHandler>;
export type Laune = keyof typeof LAUNEN;

export interface Bestellung {
  image: string;
  prompt: string;
  schluessel: string;
}

/** An image service to try booths with. It answers each picture with the same one, painted over. */
export interface Maler {
  readonly app: Express;
  /** The address that the operator enters. */
  readonly adresse: string;
  laune: Laune;
  /** How long it takes over a picture. */
  dauerMs: number;
  /** From now on it finishes no picture until the answer is called. */
  anhalten(): () => void;
  /** All orders since the start, also those that got no proper answer. */
  readonly bestellungen: Bestellung[];
  /** How many times somebody has only knocked. */
  geklopft: number;
  beenden(): void;
}

const LAENGSTE_SEITE = 1600;

/** Fewer colours in larger patches; each wording has a tone of its own. */
async function uebermalt({ image, prompt }: Bestellung): Promise<string> {
  const foto = Buffer.from(image.slice(image.indexOf(',') + 1), 'base64');
  const ton = [...prompt].reduce((summe, zeichen) => summe + zeichen.charCodeAt(0), 0) % 360;
  const flaechen = await sharp(foto)
    .rotate()
    .resize(LAENGSTE_SEITE, LAENGSTE_SEITE, { fit: 'inside', withoutEnlargement: true })
    .median(7)
    .modulate({ saturation: 1.8, hue: ton })
    .png({ palette: true, colours: 14, dither: 0 })
    .toBuffer();
  return alsDatenadresse(await sharp(flaechen).jpeg({ quality: 88 }).toBuffer());
}

export async function maler({ port = 0 } = {}): Promise<Maler> {
  const app = express().disable('x-powered-by');
  const server = createServer(app);
  await new Promise<void>((offen, fehler) => {
    server.once('error', fehler).listen(port, '127.0.0.1', offen);
  });
  let pause: Promise<void> | undefined;
  const m: Maler = {
    app,
    adresse: `http://127.0.0.1:${(server.address() as AddressInfo).port}/malen`,
    laune: 'gut',
    dauerMs: 0,
    anhalten() {
      let weiter = () => {};
      pause = new Promise((los) => {
        weiter = los;
      });
      return weiter;
    },
    bestellungen: [],
    geklopft: 0,
    beenden() {
      server.close();
      server.closeAllConnections();
    },
  };

  app.head('/malen', (_, antwort) => {
    m.geklopft++;
    antwort.sendStatus(405);
  });
  app.post('/malen', express.json({ limit: '60mb' }), async (anfrage, antwort, weiter) => {
    const bestellung: Bestellung = {
      image: alsText(anfrage.body?.image),
      prompt: alsText(anfrage.body?.prompt),
      schluessel: alsText(anfrage.headers.authorization).replace('Bearer ', ''),
    };
    m.bestellungen.push(bestellung);
    await warten(m.dauerMs);
    await pause;
    if (m.laune !== 'gut') return (LAUNEN[m.laune] as RequestHandler)(anfrage, antwort, weiter);
    antwort.json({ image: await uebermalt(bestellung) });
  });
  return m;
}
