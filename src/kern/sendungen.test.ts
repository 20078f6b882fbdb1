/*
 * Sends photos to a running test box under a repeated `X-Sendung` and counts what is kept. The
 * first test repeats finished and simultaneous tries, the second one tries that break off halfway.
 * Both judge by the box's photo list, since a repeated answer alone would not show a duplicate.
 */
import assert from 'node:assert/strict';
import { request } from 'node:http';
import { test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox } from '../../test/box.ts';

test('what a phone sends again arrives once, also after a restart', async () => {
  let b: Testbox = await testbox();
  const image = alsDatenadresse(await testbild());
  const senden = (kennung: string, bild = image) =>
    b.fragen('POST', '/api/photos', { image: bild }, { 'X-Sendung': kennung });
  const [eins, zwei] = ['a'.repeat(24), 'b'.repeat(24)];

  const zugleich = await Promise.all([senden(eins), senden(eins), senden(eins)]);
  // A refusal is not remembered, so the same name is free for the good picture that follows.
  assert.equal((await senden(zwei, 'data:,kaputt')).status, 400);
  const anderes = await senden(zwei);
  // The new box can know the first answer only from `sendungen.json`.
  b = await b.neustart();
  const spaeter = await senden(eins);

  const namen = [...zugleich, spaeter].map(({ antwort }) => antwort.photo.name);
  assert.equal(new Set(namen).size, 1);
  assert.deepEqual(
    b.fotos.listPhotos().map(({ name }) => name),
    [anderes.antwort.photo.name, namen[0]],
  );
  // Too short to be one of a kind, so it is no name.
  for (let i = 0; i < 2; i++) await senden('kurz');
  // Four characters are below the minimum of 16, so both tries count: 2 + 2 = 4.
  assert.equal(b.fotos.listPhotos().length, 4);
});

test('a phone that walks out of the Wi-Fi while it sends begins anew', async () => {
  const b = await testbox();
  const bild = await testbild();
  const json = Buffer.from(JSON.stringify({ image: alsDatenadresse(bild) }));
  const faelle = [
    ['image/jpeg', bild, 'geht'],
    ['application/json', json, 'geht'],
    // The box does not learn that nobody is there any more.
    ['image/jpeg', bild, 'verstummt'],
  ] as const;
  const neuBeginnen = async ([typ, inhalt, wie]: (typeof faelle)[number]) => {
    // Names allow no slash, and `image-jpeg-geht` has just 15 characters, one too few without the
    // padding.
    const kennung = `${typ.replace('/', '-')}-${wie}`.padEnd(32, 'x');
    const headers = { 'Content-Type': typ, 'X-Sendung': kennung };
    const halb = request(`${b.basis}/api/photos`, {
      method: 'POST',
      headers: { ...headers, 'Content-Length': inhalt.length },
    });
    halb.on('error', () => {});
    // The second try may start only once the server has seen the first, or nothing would overlap.
    const angekommen = new Promise((da) => {
      b.server.on('request', (anfrage) => anfrage.headers['x-sendung'] === kennung && da(true));
    });
    halb.write(inhalt.subarray(0, inhalt.length / 2));
    await angekommen;
    // In the silent case the socket stays open, and the second try waits until three seconds of
    // silence end the first.
    if (wie === 'geht') halb.destroy();
    const ganz = await fetch(`${b.basis}/api/photos`, {
      method: 'POST',
      headers,
      body: new Uint8Array(inhalt),
    });
    assert.equal(ganz.status, 200);
  };
  await Promise.all(faelle.map(neuBeginnen));
  assert.equal(b.fotos.listPhotos().length, faelle.length);
});
