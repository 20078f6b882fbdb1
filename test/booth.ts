import { createHash } from 'node:crypto';
import type { Page } from 'playwright-core';
import QRCode from 'qrcode';
import { type Testbox, type TestboxOptionen, testbox } from './box.ts';
import { neueSeite } from './browser.ts';

export interface Gespeichert {
  name: string;
  type: 'image' | 'video';
  url: string;
  /** The query as the page sent it. */
  frage: string;
  art: string;
  groesse: number;
  abdruck: string;
}

/** A box whose photos and prints are only written down, and a booth screen in front of it. */
export interface Boothprobe {
  box: Testbox;
  seite: Page;
  fehler: string[];
  fotos: Gespeichert[];
  drucke: { image: string; runde: string; art: string }[];
  /** Answers of the next requests, in the place of a success. */
  antworten: { druck?: object; foto?: { status: number; antwort: object } };
  schirm(id: string): Promise<unknown>;
  einstellen(settings: object): Promise<void>;
}

export async function boothprobe(
  optionen: TestboxOptionen & { breite?: number; hoehe?: number; frage?: string } = {},
): Promise<Boothprobe> {
  const { breite = 1280, hoehe = 800, frage = '' } = optionen;
  const box = await testbox({
    ...optionen,
    settings: { countdown: 1, kamera: { blitzBildschirm: false }, ...optionen.settings },
  });
  const fotos: Gespeichert[] = [];
  const drucke: Boothprobe['drucke'] = [];
  const antworten: Boothprobe['antworten'] = {};

  box.vorab.get('/api/qr', async (anfrage, antwort) => {
    const { data, size } = anfrage.query;
    const bild = await QRCode.toBuffer(String(data), { width: Number(size), margin: 1 });
    antwort.type('png').send(bild);
  });
  box.vorab.get('/api/photos', (_, antwort) => void antwort.json(fotos));
  box.vorab.post('/api/photos', async (anfrage, antwort) => {
    const teile: Buffer[] = [];
    for await (const teil of anfrage) teile.push(teil as Buffer);
    const inhalt = Buffer.concat(teile);
    if (antworten.foto) {
      antwort.status(antworten.foto.status).json(antworten.foto.antwort);
      return;
    }
    const art = anfrage.get('content-type') ?? '';
    const name = `bild-${fotos.length + 1}`;
    fotos.unshift({
      name,
      type: art.startsWith('video') ? 'video' : 'image',
      url: `/photos/${name}`,
      frage: anfrage.url.slice(anfrage.url.indexOf('?')),
      art,
      groesse: inhalt.length,
      abdruck: createHash('sha1').update(inhalt).digest('hex'),
    });
    const shareUrl = `${box.basis}/share.html?p=${name}`;
    antwort.json({ ok: true, photo: fotos[0], shareUrl, downloadUrl: `${box.basis}/x` });
  });
  box.vorab.post('/api/print', (anfrage, antwort) => {
    drucke.push(anfrage.body);
    antwort.json({ ok: true, printer: 'Probe', ...antworten.druck });
  });

  const { seite, fehler } = await neueSeite({ viewport: { width: breite, height: hoehe } });
  await seite.goto(`${box.basis}/booth.html${frage}`);
  await seite.waitForFunction(() => Reflect.get(window, 'TEMPLATES')?.length > 0);
  return {
    box,
    seite,
    fehler,
    fotos,
    drucke,
    antworten,
    schirm: (id) => seite.waitForSelector(`[data-schirm="${id}"]`, { timeout: 20_000 }),
    async einstellen(settings) {
      await box.fragen('PUT', '/api/settings', settings);
    },
  };
}
