/*
 * Sends bodies to a running box and checks how it copes with large and slow ones: forty photos at
 * once, JSON far over the limit for small bodies, and JSON that trickles in. The first test uses
 * fetch. The other two write HTTP by hand on a bare socket, because they decide when each piece
 * leaves and must catch an answer that may come before the body ends.
 */
import assert from 'node:assert/strict';
import { randomBytes } from 'node:crypto';
import { once } from 'node:events';
import { connect } from 'node:net';
import { test } from 'node:test';
import { testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';

const MB = 1024 * 1024;

test('forty phones that send a detailed photo at the same time are all served', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  // What stands behind a picture belongs to its file.
  const foto = new Uint8Array(Buffer.concat([await testbild(), randomBytes(2 * MB)]));
  const senden = async (pfad: string, handy: number) => {
    const kopf = { 'Content-Type': 'image/jpeg', 'X-Forwarded-For': `192.168.4.${handy + 20}` };
    return (await fetch(b.basis + pfad, { method: 'POST', headers: kopf, body: foto })).status;
  };
  for (const pfad of ['/api/photos?source=guest', '/api/gruss?art=foto&name=Mia']) {
    const antworten = await Promise.all(Array.from({ length: 40 }, (_, i) => senden(pfad, i)));
    assert.deepEqual([...new Set(antworten)], [200], pfad);
  }
  assert.deepEqual([b.fotos.listPhotos().length, b.grusskiste.gruListe().length], [40, 40]);
  assert.equal(b.grusskiste.gruListe()[0]?.name, 'Mia');
});

test('who sends too much text can end it, and reads why it was refused', async () => {
  const b = await testbox();
  const leitung = connect(Number(new URL(b.basis).port), '127.0.0.1');
  // Listens before the first byte goes out, since the refusal may arrive in the middle of the
  // upload and would otherwise be missed.
  const antwort = once(leitung, 'data');
  leitung.write(
    `POST /api/photos HTTP/1.1\r\nHost: box\r\nX-Forwarded-For: 192.168.4.20\r\nContent-Type: application/json\r\nContent-Length: ${20 * MB}\r\n\r\n`,
  );
  // As long as the box reads, each piece makes room for the next.
  for (let i = 0; i < 20; i++) if (!leitung.write('A'.repeat(MB))) await once(leitung, 'drain');
  leitung.destroy();
  assert.match(String(await antwort), /^HTTP\/1.1 413 /);
});

test('a picture that drips in as text loses its place', async () => {
  const b = await testbox();
  const leitung = connect(Number(new URL(b.basis).port), '127.0.0.1');
  leitung.write(
    `POST /api/photos HTTP/1.1\r\nHost: box\r\nX-Forwarded-For: 192.168.4.20\r\nContent-Type: application/json\r\nContent-Length: ${2 * MB}\r\n\r\n{"image":"`,
  );
  // A hundred bytes every 100 ms make 1 byte per ms, while `zuegig` wants 20. Each piece buys 5 ms
  // and costs 100, so the 10 s of grace are used up after about 10.5 s.
  const tropfen = setInterval(() => leitung.write('A'.repeat(100)), 100);
  const [antwort] = await once(leitung, 'data');
  clearInterval(tropfen);
  leitung.destroy();
  assert.match(String(antwort), /^HTTP\/1.1 408 [\s\S]*zu langsam/);
});
