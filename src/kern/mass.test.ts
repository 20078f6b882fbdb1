import assert from 'node:assert/strict';
import { EventEmitter, once } from 'node:events';
import { readdirSync, writeFileSync } from 'node:fs';
import type { Socket } from 'node:net';
import { test } from 'node:test';
import { setImmediate as runde } from 'node:timers/promises';
import type { Request } from 'express';
import { testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { taktgeber } from '../zentrale/takt.ts';
import { einlass } from './einlass.ts';
import { DIE_BOX, herkunft } from './herkunft.ts';
import { mass } from './mass.ts';

const HANDY = { 'X-Forwarded-For': '192.168.4.20' };

test('one visitor: a device by its address, the people behind a public one, the box itself', () => {
  const faelle: [string, Record<string, string>, string, number][] = [
    ['192.168.0.7', { 'x-forwarded-for': '1.1.1.1' }, '192.168.0.7', 1],
    ['127.0.0.1', { host: '127.0.0.1' }, 'box', Number.POSITIVE_INFINITY],
    ['127.0.0.1', { host: '127.0.0.1', origin: 'http://boese.example' }, '127.0.0.1', 1],
    ['::1', { 'x-forwarded-for': 'box, 203.0.113.7, ' }, '203.0.113.7', 20],
    ['::1', { 'x-forwarded-for': '1.1.1.1', 'cf-connecting-ip': '2.2.2.2' }, '1.1.1.1', 20],
    ['::1', { 'cf-connecting-ip': '2a02:8109:b6:1:9:8:7:6' }, '2a02:8109:b6', 20],
    ['::1', { 'x-real-ip': '2a02:8109::6' }, '2a02:8109:0', 20],
    ['::1', { via: '1.1 proxy' }, '', 20],
    ['fd12:3456::9:8', {}, 'fd12:3456::9:8', 1],
    ['fe80::9:8', {}, 'fe80::9:8', 1],
  ];
  const hosted: typeof faelle = [
    ['127.0.0.1', { host: '127.0.0.1' }, '127.0.0.1', 20],
    ['::ffff:172.17.0.1', { 'x-forwarded-for': '203.0.113.7' }, '203.0.113.7', 20],
    ['198.51.100.4', { 'x-forwarded-for': '203.0.113.7' }, '198.51.100.4', 20],
  ];
  for (const [edition, besuche] of [
    ['desktop', faelle],
    ['cloud', hosted],
  ] as const) {
    const { besucher } = herkunft({ edition, publicBase: '' });
    for (const [remoteAddress, headers, name, koepfe] of besuche) {
      const wer = besucher({ headers, socket: { remoteAddress } } as never);
      assert.deepEqual([wer.name, wer.koepfe], [name, koepfe]);
    }
  }
});

test('who gives itself ever new addresses shares what a hundred may take', () => {
  const { besucher } = herkunft({ edition: 'desktop', publicBase: '' });
  const { anteil } = mass(besucher as never, besucher as never, () => '');
  const menge = anteil({ hoechstens: 1, inMs: 60_000, text: 'genug' });
  const nehmen = (remoteAddress: string, headers = {}) => {
    const anfrage = { headers, socket: { remoteAddress } } as never;
    menge.pruefen(anfrage);
    menge.zaehlen(anfrage);
  };
  const durchProxy = (kopf: string, zahl: number) => {
    for (let i = 0; i < zahl; i++) nehmen('127.0.0.1', { [kopf]: `203.0.113.${i % 8}` });
  };
  for (let i = 0; i < 100; i++) nehmen(`fe80::${i}`);
  assert.throws(() => nehmen('fe80::100'), /genug/);
  nehmen('192.168.4.20');

  // Eight houses full of people, as the proxy tells them apart, are no reason to refuse a ninth.
  durchProxy('x-forwarded-for', 160);
  nehmen('127.0.0.1', { 'x-forwarded-for': '203.0.113.9' });
  assert.throws(() => durchProxy('x-real-ip', 101), /genug/, 'this one anybody may have written');
});

test('who guesses the API password is slowed down, and an old key is one mistake', async () => {
  let b = await testbox({ settings: { fernsteuerung: { apiPasswort: '4711' } } });
  const fragen = async (key: string, kopf: Record<string, string>) =>
    (await b.fragen('GET', '/api/befehl/pruefen', undefined, { ...kopf, 'X-Velmaris-Key': key }))
      .status;
  for (let i = 0; i < 50; i++) assert.equal(await fragen('alt', HANDY), 401);
  const erstes = await fetch(`${b.basis}/api/befehl/pruefen`, {
    headers: { ...HANDY, 'X-Velmaris-Key': '4711' },
  });
  assert.equal(erstes.status, 200);
  const Cookie = String(erstes.headers.get('set-cookie')?.split(';')[0]);

  const raten = (zahl: number, kopf: Record<string, string>) =>
    Promise.all(Array.from({ length: zahl }, (_, i) => fragen(`${i}`, kopf)));
  assert.ok((await raten(30, HANDY)).includes(429));
  assert.equal(await fragen('4711', HANDY), 429, 'its right guess tells it nothing');
  assert.equal(await fragen('4711', { ...HANDY, Cookie }), 200, 'who knew it before comes in');
  assert.equal(await fragen('4712', { ...HANDY, Cookie }), 429, 'and guesses no other one');
  assert.equal(await fragen(b.zugang.license.key, HANDY), 200, 'nobody guesses the device key');
  assert.equal(await fragen('4711', { 'X-Forwarded-For': '192.168.4.21' }), 200);

  b = await b.neustart();
  await raten(30, HANDY);
  assert.equal(await fragen('4711', HANDY), 429);
  assert.equal(await fragen('4711', { ...HANDY, Cookie }), 200, 'also after a power cut');
});

test('nobody guesses faster with many addresses, nor holds up who knows the word', async () => {
  const b = await testbox({ settings: { fernsteuerung: { apiPasswort: '4711' } } });
  const fragen = async (key: number, von = key % 250) => {
    const kopf = { 'X-Forwarded-For': `192.168.4.${von}` };
    return (await b.fragen('GET', `/api/befehl/pruefen?key=${key}`, undefined, kopf)).status;
  };
  assert.equal(await fragen(4711, 250), 200);
  const erste = await Promise.all(Array.from({ length: 500 }, (_, i) => fragen(i)));
  assert.deepEqual([...new Set(erste)], [401]);
  assert.equal(await fragen(500), 429);
  assert.equal(await fragen(4711, 251), 429, 'until tomorrow, whatever a stranger says');
  assert.equal(await fragen(4711, 250), 200);
});

const galeriecodes = () => {
  const { besucher } = herkunft({ edition: 'desktop', publicBase: '' });
  return mass(besucher as never, besucher as never, () => '').raten('galerie', 1);
};

test('strangers who guess from everywhere hold up no guest, and find nothing faster', async (t) => {
  t.mock.timers.enable({ apis: ['setTimeout'] });
  const codes = galeriecodes();
  let falsche = 0;
  const versuchen = async (von: number, stimmt = false) => {
    const headers = { 'x-forwarded-for': `203.0.113.${von}` };
    const anfrage = { headers, socket: { remoteAddress: '127.0.0.1' } } as never;
    const rest = await codes.versuchen(anfrage, 'feier', stimmt);
    if (rest !== null) falsche++;
    return rest;
  };
  const fremde = () => Array.from({ length: 8 }, (_, i) => versuchen(i));
  for (let i = 0; i < 3; i++) await Promise.all(fremde());
  const [vertippt, neu, nochEiner] = [50, 51, 52];
  await versuchen(vertippt);
  assert.equal(falsche, 25);
  const wartende = Promise.allSettled(fremde());
  const gaeste = [vertippt, neu, nochEiner].map((gast) => versuchen(gast, true));
  await runde();
  t.mock.timers.tick(3000);
  assert.deepEqual(await Promise.all(gaeste), [null, null, null], 'all of them at the next turn');
  await runde();
  assert.equal(falsche, 27, 'the first at once, and one at each turn');
  for (const ms of [3000, 3000, 1000]) t.mock.timers.tick(ms);
  await wartende;
  assert.equal(falsche, 29);
});

test('a script that comes again and again, or hangs up, takes no place from a guest', async (t) => {
  t.mock.timers.enable({ apis: ['setTimeout'] });
  const codes = galeriecodes();
  const versuchen = (von: number, stimmt = false, res?: EventEmitter) => {
    const headers = { 'x-forwarded-for': `192.168.4.${von}` };
    const anfrage = { headers, res, socket: { remoteAddress: '127.0.0.1' } } as never;
    return codes.versuchen(anfrage, 'feier', stimmt);
  };
  for (let i = 0; i < 26; i++) await versuchen(i);

  const leitung = new EventEmitter().setMaxListeners(0);
  const fort: number[] = [];
  const skript = (von: number, res?: EventEmitter) =>
    versuchen(von, false, res).catch(() => fort.push(von));
  for (let i = 100; i < 150; i++) skript(i, leitung);
  leitung.emit('close');
  await runde();
  assert.equal(fort.length, 50);
  for (let i = 150; i < 200; i++) skript(i);
  await runde();
  assert.equal(fort.length, 50, 'who has hung up keeps no place');
  const gast = versuchen(50, true);
  for (const von of fort.slice(0, 50)) skript(von);
  t.mock.timers.tick(3000);
  assert.equal(await gast, null);
});

test('no way of asking for a secret goes uncounted', async () => {
  const b = await testbox({ settings: { fernsteuerung: { apiPasswort: '4711' } } });
  const gepackt = { 'Content-Encoding': 'gzip' };
  type Frage = (wort: string, kopf: Record<string, string>) => Promise<{ status: number }>;
  const rabatt =
    (pfad: string): Frage =>
    (rabattcode, kopf) =>
      b.fragen('POST', pfad, { rabattcode }, kopf);
  const wege: [string, Frage][] = [
    ['key', (wort, kopf) => b.fragen('GET', `/api/befehl/pruefen?%6bey=${wort}`, undefined, kopf)],
    ['refused', (wort, kopf) => b.fragen('POST', `/x?key=${wort}`, {}, { ...kopf, ...gepackt })],
    ['price', rabatt('/api/vermietung/rechnen')],
    ['booking', rabatt('/api/bookings')],
    ['inquiry', rabatt('/api/inquiry')],
  ];
  for (const [i, [was, fragen]] of wege.entries()) {
    const kopf = { 'X-Forwarded-For': `192.168.4.${i + 30}` };
    let zahl = 0;
    while ((await fragen(`${zahl}`, kopf)).status !== 429) assert.ok(++zahl < 100, was);
    assert.ok(zahl >= 20, was);
  }
});

test('a phone opens a few archives at a time, and everybody else gets theirs', async () => {
  const b = await testbox();
  writeFileSync(b.daten.pfad('photos', 'a.jpg'), Buffer.alloc(30 << 20));
  const oeffnen = (kopf: Record<string, string>) =>
    fetch(`${b.basis}/api/photos.zip`, { headers: kopf });
  const offene = [];
  for (let i = 0; i < 3; i++) offene.push(await oeffnen(HANDY));
  assert.deepEqual([(await oeffnen(HANDY)).status, (await oeffnen({})).status], [429, 200]);
  await Promise.all(offene.map(({ body }) => body?.cancel()));
  while ((await oeffnen(HANDY)).status !== 200);
});

test('who left while waiting for his turn holds no place', async () => {
  const b = await testbox();
  b.app.get(
    '/api/probe',
    async (anfrage, antwort, weiter) => {
      if (anfrage.query.geht) {
        anfrage.socket.destroy();
        await once(antwort, 'close');
      }
      weiter();
    },
    b.mass.archiv,
    (_, antwort) => void antwort.json({}),
  );
  const fragen = (frage = '') => fetch(`${b.basis}/api/probe${frage}`, { headers: HANDY });
  for (let i = 0; i < 3; i++) await assert.rejects(fragen('?geht=1'));
  assert.equal((await fragen()).status, 200);
});

test('who opens archives and never reads them loses them', async () => {
  const b = await testbox();
  writeFileSync(b.daten.pfad('photos', 'a.jpg'), Buffer.alloc(30 << 20));
  const leitungen: Socket[] = [];
  b.server.on('connection', (leitung) => leitungen.push(leitung));
  const oeffnen = () => fetch(`${b.basis}/api/photos.zip`, { headers: HANDY });
  const ungelesene = [await oeffnen(), await oeffnen(), await oeffnen()];
  assert.equal((await oeffnen()).status, 429);
  const geduldet = leitungen.filter(({ timeout }) => timeout);
  assert.ok(geduldet.length >= ungelesene.length);
  for (const leitung of geduldet) leitung.emit('timeout');
  assert.equal((await oeffnen()).status, 200);
  for (const { body } of ungelesene) await assert.rejects(new Response(body).arrayBuffer());
});

test('visitors come in by turns, and the box before them all', async () => {
  const besucher = ({ ip = '' }: Request) =>
    ip === 'box' ? DIE_BOX : { name: ip, koepfe: 1, gruppe: '' };
  const tuer = einlass(
    besucher,
    mass(besucher, besucher, () => ''),
    async () => {},
  );
  const gekommen: string[] = [];
  const eintreten = (ip: string) =>
    new Promise<void>((drin) => {
      const anfrage = { ip, headers: {}, socket: { setTimeout() {} } };
      tuer(anfrage as never, new EventEmitter() as never, () => {
        gekommen.push(ip);
        drin();
      });
    });
  await Promise.all(['laut', 'laut', 'laut', 'leise', 'box'].map(eintreten));
  assert.deepEqual(gekommen, ['box', 'laut', 'leise', 'laut', 'laut']);
});

test('a picture that claims more points than anybody can show is not taken in', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  const gif = Buffer.from('R0lGODlh//////AAACwAAAAA//8AAAIBADs=', 'base64');
  const png = await testbild('png', {});
  png.writeUInt32BE(40_000, 16);
  png.writeUInt32BE(40_000, 20);
  // Its size would stand behind more notes than anybody wants to read.
  const jpeg = Buffer.concat([Buffer.from('ffd8', 'hex'), Buffer.alloc(8000, 'ffe00002', 'hex')]);
  const image = (bild: Buffer, art: string) =>
    `data:image/${art};base64,${bild.toString('base64')}`;
  for (const [art, bild] of [
    ['gif', gif],
    ['png', png],
    ['jpeg', jpeg],
  ] as const) {
    const roh = await fetch(`${b.basis}/api/photos`, {
      method: 'POST',
      headers: { 'Content-Type': `image/${art}` },
      body: new Uint8Array(bild),
    });
    assert.equal(roh.status, 400);
    const daten = image(bild, art);
    for (const [pfad, koerper] of [
      ['/api/photos', { image: daten }],
      ['/api/gruss', { art: 'foto', daten }],
      ['/api/templates', { name: 'x', kind: 'single', background: daten }],
    ] as const) {
      const { antwort, status } = await b.fragen('POST', pfad, koerper);
      assert.ok(status === 400 || status === 403, pfad);
      assert.match(antwort.error, /mehr Punkte/, pfad);
    }
  }
  assert.deepEqual(readdirSync(b.daten.pfad('photos')), []);
});

test('what comes with a picture stays short', async () => {
  const b = await testbox();
  const image = `data:image/png;base64,${(await testbild('png', {})).toString('base64')}`;
  const { antwort } = await b.fragen('POST', '/api/photos', { image, source: 'x'.repeat(1 << 20) });
  assert.ok(JSON.stringify(antwort).length < 2000);
});

test('a phone that floods the gallery is stopped, and nobody else', async () => {
  const b = await testbox();
  const senden = async (kopf: Record<string, string>) =>
    (
      await fetch(`${b.basis}/api/photos`, {
        method: 'POST',
        headers: { 'Content-Type': 'video/webm', ...kopf },
        body: 'clip',
      })
    ).status;
  let zahl = 0;
  while ((await senden(HANDY)) === 200) assert.ok(++zahl < 1000);
  const andere: Record<string, string>[] = [{ 'X-Forwarded-For': '192.168.4.21' }, {}];
  assert.deepEqual(await Promise.all(andere.map(senden)), [200, 200]);
});

test('a phone that floods guestbook or survey pushes nobody else out', async () => {
  const b = await testbox();
  for (const [pfad, koerper] of [
    ['/api/guestbook', { message: 'Hoch!' }],
    ['/api/survey', { answers: { q: 'ja' } }],
  ] as const) {
    const senden = async (kopf: Record<string, string>) =>
      (await b.fragen('POST', pfad, koerper, kopf)).status;
    let zahl = 0;
    while ((await senden(HANDY)) === 200) assert.ok(++zahl < 200, pfad);
    assert.deepEqual(
      [await senden({ 'X-Forwarded-For': '192.168.4.21' }), await senden({})],
      [200, 200],
    );
  }
});

test('only the booth rings the operator, and not all the time', async () => {
  const anrufe: string[] = [];
  const client = async (_: unknown, anfrage?: RequestInit) => {
    anrufe.push(String(anfrage?.body));
    return new Response('');
  };
  const b = await testbox({
    settings: { webhook: { enabled: true, url: 'https://haken.example/' } },
    ersatz: { takt: taktgeber({ client: client as typeof fetch }) },
  });
  const warnen = async (kopf = {}) =>
    (await b.fragen('POST', '/api/betreuer-warnung', { art: 'akku', text: 'leer' }, kopf)).status;
  assert.deepEqual([await warnen(HANDY), await warnen(), await warnen()], [403, 200, 200]);
  const ausfall = await b.fragen(
    'POST',
    '/api/kamera/ausfall',
    {},
    { Origin: 'http://boese.example' },
  );
  assert.equal(ausfall.status, 403);
  assert.equal(anrufe.length, 1);
});
