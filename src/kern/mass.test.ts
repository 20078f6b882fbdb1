/*
 * Checks how the box tells visitors apart and how much each may take: over time, at once, and when
 * guessing words. Some tests call `herkunft`, `mass` and `einlass` directly with bare request
 * objects; the others talk to a running box over HTTP. There the forwarded address in the headers
 * makes a request come from a phone, and a request without headers counts as the box itself. Many
 * of them first use up one visitor's share and then show that another visitor is still served.
 */
import assert from 'node:assert/strict';
import { EventEmitter, once } from 'node:events';
import { readdirSync, writeFileSync } from 'node:fs';
import type { Socket } from 'node:net';
import { test } from 'node:test';
import type { Request } from 'express';
import { testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { taktgeber } from '../zentrale/takt.ts';
import { einlass } from './einlass.ts';
import { DIE_BOX, herkunft } from './herkunft.ts';
import { mass } from './mass.ts';

const HANDY = { 'X-Forwarded-For': '192.168.4.20' };

test('one visitor: a device by its address, the people behind a public one, the box itself', () => {
  // Each row holds the socket's address, the headers, and the expected name and number of heads.
  // Forwarding headers count only when the socket's address is one a proxy on the box would have;
  // the first row ignores them. The last filled entry of a list wins, and a public IPv6 address is
  // cut to its first three groups, because one household has many.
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
  // In the cloud edition loopback is never the box itself, so even a bare local request is a
  // visitor with 20 heads.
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
  const { anteil } = mass(besucher as never, besucher as never);
  const menge = anteil({ hoechstens: 1, inMs: 60_000, text: 'genug' });
  // Checks before it counts, as `jede` does, so a refused request takes nothing from the share.
  const nehmen = (remoteAddress: string, headers = {}) => {
    const anfrage = { headers, socket: { remoteAddress } } as never;
    menge.pruefen(anfrage);
    menge.zaehlen(anfrage);
  };
  const durchProxy = (kopf: string, zahl: number) => {
    for (let i = 0; i < zahl; i++) nehmen('127.0.0.1', { [kopf]: `203.0.113.${i % 8}` });
  };
  // Each address takes its single permitted one, which also fills the group's account of 100 heads
  // times 1. The next address is new and has taken nothing, yet the group refuses it.
  for (let i = 0; i < 100; i++) nehmen(`fe80::${i}`);
  assert.throws(() => nehmen('fe80::100'), /genug/);
  nehmen('192.168.4.20');

  // Eight houses full of people, as the proxy tells them apart, are no reason to refuse a ninth.
  durchProxy('x-forwarded-for', 160);
  // The 160 before were 20 for each of eight addresses, exactly the share of 20 heads. A ninth
  // still gets in, so no account for a hundred heads stands behind these names.
  nehmen('127.0.0.1', { 'x-forwarded-for': '203.0.113.9' });
  assert.throws(() => durchProxy('x-real-ip', 101), /genug/, 'this one anybody may have written');
});

test('who guesses the API password has to wait, and an old key is one mistake', async () => {
  const b = await testbox({ settings: { fernsteuerung: { apiPasswort: '4711' } } });
  const fragen = async (key: string, von = '192.168.4.20') =>
    (await b.fragen('GET', `/api/befehl/pruefen?key=${key}`, undefined, { 'X-Forwarded-For': von }))
      .status;
  // The same wrong word is stored once, so these twenty count as one mistake. The six different
  // ones below make it seven, and the request with the encoded `key` is the eighth and last.
  for (let i = 0; i < 20; i++) assert.equal(await fragen('alt'), 401);
  for (let i = 0; i < 6; i++) assert.equal(await fragen(`${i}`), 401);
  // It counts wherever it is tried.
  await b.fragen('POST', '/x?%6bey=7', {}, { ...HANDY, 'Content-Encoding': 'gzip' });
  // `raten` looks at the number of mistakes before it looks at whether the word is right, so even
  // the correct password is refused until the oldest mistakes expire.
  assert.equal(await fragen('4711'), 429, 'its right guess tells it nothing');
  assert.equal(await fragen(b.zugang.license.key), 200, 'nobody guesses the device key');
  assert.equal(await fragen('4711', '192.168.4.21'), 200);
});

test('no way of asking for a discount code goes uncounted', async () => {
  const b = await testbox();
  for (const [i, weg] of ['vermietung/rechnen', 'bookings', 'inquiry'].entries()) {
    // Every way gets its own address, so that tries on one cannot use up the share of the next.
    const kopf = { 'X-Forwarded-For': `192.168.4.${i + 30}` };
    const fragen = async (rabattcode: string) =>
      (await b.fragen('POST', `/api/${weg}`, { rabattcode }, kopf)).status;
    let zahl = 0;
    // Each try sends a new code, because a repeated one could count as a single mistake. The upper
    // bound ends the loop if no refusal ever comes.
    while ((await fragen(`${zahl}`)) !== 429) assert.ok(++zahl < 100, weg);
    assert.ok(zahl >= 20, weg);
  }
});

test('a phone opens a few archives at a time, and everybody else gets theirs', async () => {
  const b = await testbox();
  // Thirty MB are too much to vanish into the buffers between box and client, so an archive whose
  // body nobody reads stays open and keeps its place.
  writeFileSync(b.daten.pfad('photos', 'a.jpg'), Buffer.alloc(30 << 20));
  const oeffnen = (kopf: Record<string, string>) =>
    fetch(`${b.basis}/api/photos.zip`, { headers: kopf });
  const offene = [];
  for (let i = 0; i < 3; i++) offene.push(await oeffnen(HANDY));
  assert.deepEqual([(await oeffnen(HANDY)).status, (await oeffnen({})).status], [429, 200]);
  await Promise.all(offene.map(({ body }) => body?.cancel()));
  // The box learns of a cancelled download only when the connection closes, a little later, so
  // this asks until a place is free.
  while ((await oeffnen(HANDY)).status !== 200);
});

test('who left while waiting for his turn holds no place', async () => {
  const b = await testbox();
  b.app.get(
    '/api/probe',
    async (anfrage, antwort, weiter) => {
      // Cuts the line and waits for the answer's `close` before `archiv` gets its turn. A place
      // taken after that event would never be given back, and three such visitors would fill the
      // phone's share.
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
  // Only lines on which the box has set an idle limit are of interest. Emitting `timeout` by hand
  // spares the test the real wait.
  const geduldet = leitungen.filter(({ timeout }) => timeout);
  assert.ok(geduldet.length >= ungelesene.length);
  for (const leitung of geduldet) leitung.emit('timeout');
  assert.equal((await oeffnen()).status, 200);
  for (const { body } of ungelesene) await assert.rejects(new Response(body).arrayBuffer());
});

test('visitors come in by turns, and the box before them all', async () => {
  const besucher = ({ ip = '' }: Request) =>
    ip === 'box' ? DIE_BOX : { name: ip, koepfe: 1, gruppe: '' };
  const tuer = einlass(besucher, mass(besucher, besucher));
  const gekommen: string[] = [];
  const eintreten = (ip: string) =>
    new Promise<void>((drin) => {
      const anfrage = { ip, headers: {}, socket: { setTimeout() {} } };
      // The answers never emit `close`, so nobody leaves during the test, and the order shows
      // admission alone.
      tuer(anfrage as never, new EventEmitter() as never, () => {
        gekommen.push(ip);
        drin();
      });
    });
  await Promise.all(['laut', 'laut', 'laut', 'leise', 'box'].map(eintreten));
  // All five ask in the same tick. The box comes first, then one of each visitor by turns, so the
  // single `leise` passes two of the three `laut` that asked before it.
  assert.deepEqual(gekommen, ['box', 'laut', 'leise', 'laut', 'laut']);
});

test('a picture that claims more points than anybody can show is not taken in', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  const gif = Buffer.from('R0lGODlh//////AAACwAAAAA//8AAAIBADs=', 'base64');
  const png = await testbild('png', {});
  // A PNG keeps its width at byte 16 and its height at byte 20. The file stays small but now
  // claims 40,000 by 40,000, which is 1.6 thousand million points.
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
      // The JSON reader answers 403 by default when its `verify` function throws, while a route
      // may refuse with 400. Both are fine as long as the sender reads the reason.
      assert.ok(status === 400 || status === 403, pfad);
      assert.match(antwort.error, /mehr Punkte/, pfad);
    }
  }
  // A refused upload must leave nothing behind in the folder, not even a half-written file.
  assert.deepEqual(readdirSync(b.daten.pfad('photos')), []);
});

test('what comes with a picture stays short', async () => {
  const b = await testbox();
  const image = `data:image/png;base64,${(await testbild('png', {})).toString('base64')}`;
  const { antwort } = await b.fragen('POST', '/api/photos', { image, source: 'x'.repeat(1 << 20) });
  // Whether the long field is refused or shortened is left open; the answer just must not carry a
  // megabyte back.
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
  // Takes the place of fetch and notes each call, so that no message leaves the machine and the
  // calls can be counted.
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
  // The phone is refused. Both warnings from the box are accepted, but the count at the end shows
  // that only one of them rang.
  assert.deepEqual([await warnen(HANDY), await warnen(), await warnen()], [403, 200, 200]);
  // It comes from the box's own address, but the foreign `Origin` shows that some other web site
  // sent it, so it is not treated as the booth.
  const ausfall = await b.fragen(
    'POST',
    '/api/kamera/ausfall',
    {},
    { Origin: 'http://boese.example' },
  );
  assert.equal(ausfall.status, 403);
  assert.equal(anrufe.length, 1);
});
