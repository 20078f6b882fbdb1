import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { herkunft } from './herkunft.ts';

const HANDY = { 'X-Forwarded-For': '192.168.4.20' };

test('one visitor: a device by its address, the people behind a public one, the box itself', () => {
  const faelle: [string, Record<string, string>, string, number][] = [
    ['192.168.0.7', { 'x-forwarded-for': '1.1.1.1' }, '192.168.0.7', 1],
    ['127.0.0.1', { host: '127.0.0.1' }, 'box', Number.POSITIVE_INFINITY],
    ['127.0.0.1', { host: '127.0.0.1', origin: 'http://boese.example' }, '127.0.0.1', 1],
    ['::1', { 'x-forwarded-for': 'box, 203.0.113.7, ' }, '203.0.113.7', 20],
    ['::1', { 'x-forwarded-for': '1.1.1.1', 'cf-connecting-ip': '2.2.2.2' }, '1.1.1.1', 20],
    ['::1', { 'cf-connecting-ip': '2a02:8109:b6:1:9:8:7:6' }, '2a02:8109:b6:1', 20],
    ['::1', { via: '1.1 proxy' }, '', 20],
  ];
  const { besucher } = herkunft({ edition: 'desktop', publicBase: '' });
  for (const [remoteAddress, headers, name, koepfe] of faelle) {
    const wer = besucher({ headers, socket: { remoteAddress } } as never);
    assert.deepEqual([wer.name, wer.koepfe], [name, koepfe]);
  }
});

test('who guesses the API password is slowed down, and an old key is one mistake', async () => {
  const b = await testbox({ settings: { fernsteuerung: { apiPasswort: '4711' } } });
  const fragen = async (key: string, kopf: Record<string, string>) =>
    (await b.fragen('GET', '/api/befehl/pruefen', undefined, { ...kopf, 'X-Velmaris-Key': key }))
      .status;
  for (let i = 0; i < 50; i++) assert.equal(await fragen('alt', HANDY), 401);
  assert.equal(await fragen('4711', HANDY), 200);

  const raten = (zahl: number, kopf: Record<string, string>) =>
    Promise.all(Array.from({ length: zahl }, (_, i) => fragen(`${i}`, kopf)));
  assert.ok((await raten(30, HANDY)).includes(429));
  assert.equal(await fragen('4711', HANDY), 429, 'its right guess tells it nothing');
  assert.equal(await fragen('4711', { 'X-Forwarded-For': '192.168.4.21' }), 200);
});
