/*
 * Tests the way of a photo through a running test box: upload, list, messages, previews and
 * deletion. Most tests send pictures over HTTP, either as raw bytes with hochladen or as a data
 * address in JSON, and then compare the answers with what lies in the photos folder. Some lay
 * files into that folder directly, to get past the checks of an upload. Each test starts a box of
 * its own.
 */
import assert from 'node:assert/strict';
import {
  existsSync,
  readdirSync,
  readFileSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { request } from 'node:http';
import { test } from 'node:test';
import { WebSocket } from 'ws';
import { alsDatenadresse, masse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import type { Nachricht } from '../kern/gemeinsam/nachrichten.ts';
import { crc32 } from '../kern/zip.ts';

/**
 * Sends the picture as the raw body, with all wishes in the query. The status is handed back too,
 * since several tests expect a refusal.
 */
async function hochladen(b: Testbox, bild: Buffer, query = '', typ = 'image/jpeg') {
  const antwort = await fetch(`${b.basis}/api/photos?${query}`, {
    method: 'POST',
    headers: { 'Content-Type': typ },
    body: new Uint8Array(bild),
  });
  return { status: antwort.status, antwort: await antwort.json() };
}

test('a photo is taken in, told, found, and forgotten', async () => {
  const b = await testbox();
  const bild = await testbild();
  const socket = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=mosaic`);
  const nachrichten: Nachricht[] = [];
  // Listening starts before the connection is open, so the greeting cannot be missed, and the
  // upload waits until it is.
  socket.on('message', (daten) => nachrichten.push(JSON.parse(String(daten))));
  await new Promise((offen) => socket.once('open', offen));

  // The type carries a parameter and must still count as JPEG. The mode turns up in the statistics
  // below, and the round in the short address that leads to the photo.
  const { status, antwort } = await hochladen(
    b,
    bild,
    'source=booth&mode=strip&platz=12&runde=rabc1',
    'image/jpeg; charset=binary',
  );
  assert.equal(status, 200);
  const { name } = antwort.photo;
  assert.match(name, /^velmaris_\d{13}_[0-9a-f]{6}\.jpg$/);
  // The whole answer is compared, so an additional field would fail as well. Name and time cannot
  // be foretold and are taken from the answer itself.
  assert.deepEqual(antwort, {
    ok: true,
    photo: {
      name,
      url: `/photos/${name}`,
      type: 'image',
      time: antwort.photo.time,
      klein: `/photos-klein/${name}`,
      platz: 12,
      source: 'booth',
    },
    downloadUrl: `${b.adressen.baseUrl()}/photos/${name}`,
    shareUrl: `${b.adressen.baseUrl()}/share.html?p=${name}`,
    cloudGalerie: null,
    mosaikFeld: null,
  });
  assert.deepEqual(readFileSync(b.daten.pfad('photos', name)), bild);

  // The upload's answer and the message name the source, but the list leaves it out.
  const { source: _, ...eintrag } = antwort.photo;
  assert.deepEqual((await b.fragen('GET', '/api/photos')).antwort, [eintrag]);
  assert.equal((await b.fragen('GET', '/api/stats')).antwort.totals.strip, 1);
  // Not followed, because the target in the header is what counts.
  const druckQr = await fetch(`${b.basis}/b/rabc1`, { redirect: 'manual' });
  assert.equal(druckQr.headers.get('location'), `/share.html?p=${name}`);

  assert.equal(
    (await b.fragen('DELETE', `/api/photos/${name}`, undefined, VON_AUSSEN)).status,
    401,
  );
  // Only the last part of the path is used: the request deletes the photo itself, which is why the
  // plain name finds nothing afterwards.
  const weg = encodeURIComponent(`../config/${name}`);
  assert.equal((await b.fragen('DELETE', `/api/photos/${weg}`)).status, 200);
  assert.equal((await b.fragen('DELETE', `/api/photos/${name}`)).status, 404);
  assert.deepEqual((await b.fragen('GET', '/api/photos')).antwort, []);
  // Deleting also frees the place on the wall.
  assert.equal(b.plaetze.wandPlaetzeLesen().size, 0);
  // With its photo gone, the round's address answers like one whose picture is still on its way.
  const wartet = await fetch(`${b.basis}/b/rabc1`);
  assert.match(await wartet.text(), /Dein Bild ist gleich da/);

  // Messages travel apart from the answers, so the last one has to be waited for.
  await bis(() => nachrichten.some(({ type }) => type === 'remove'));
  const gesagt = nachrichten.map((n) => {
    if (n.type === 'photo') return `photo ${n.photo.source}`;
    return n.type === 'remove' ? `remove ${n.name}` : n.type;
  });
  // The exact list also shows that neither the refused deletion nor the one that found nothing was
  // announced.
  assert.deepEqual(gesagt, ['hello', 'photo booth', `remove ${name}`]);
  socket.close();
});

/** A photo from before the clock was set back, and two from after it: the newest has to stand first. */
async function nachUhrsprung(b: Testbox, stunden: number) {
  // The first file is dated the given hours ahead, so both uploads look older by the clock
  // although they came later.
  const bild = await testbild();
  const vorher = b.daten.pfad('photos', 'vorher.jpg');
  const damals = new Date(Date.now() + stunden * 3_600_000);
  writeFileSync(vorher, bild);
  utimesSync(vorher, damals, damals);
  const namen = ['vorher.jpg'];
  for (let i = 0; i < 2; i++) namen.unshift((await hochladen(b, bild)).antwort.photo.name);
  const { antwort } = await b.fragen('GET', '/api/photos');
  assert.deepEqual(
    antwort.map(({ name }: { name: string }) => name),
    namen,
  );
}

test('after the clock was set back, the newest photo still stands first', async () => {
  const b = await testbox();
  await nachUhrsprung(b, 1);
  // The inode tells whether the preview is still the same file: one built anew and moved into
  // place would have another.
  const gross = async () => statSync((await b.vorschau.vorschauRechnen('vorher.jpg', 1200))!).ino;
  const erstes = await gross();
  await b.fragen('GET', '/api/photos');
  assert.equal(await gross(), erstes, 'not made anew for everybody who looks');
});

test('a party goes on in order on a computer that has forgotten the year', async () => {
  const b = await testbox();
  await b.fragen('POST', '/api/projekte', { name: 'Hochzeit', start: 'sofort' });
  // A hundred thousand hours are more than eleven years.
  await nachUhrsprung(b, 100_000);
});

test('what is no picture is refused and leaves nothing behind', async () => {
  const b = await testbox();
  const jpeg = alsDatenadresse(await testbild());
  // In the query of an upload '12' becomes the number 12, but in JSON the text is dropped while
  // the photo is still accepted.
  const gut = await b.fragen('POST', '/api/photos', { image: jpeg, platz: '12', source: 'guest' });
  assert.equal(gut.status, 200);
  assert.equal(gut.antwort.photo.platz, undefined, 'a wish in JSON is a number or nothing');

  // No picture, a type that is not taken, no data, data that is no base64, and a value that is not
  // even text: all get the same answer.
  for (const koerper of [
    {},
    { image: 'data:image/bmp;base64,AAAA' },
    { image: 'data:image/jpeg;base64,' },
    { image: 'data:image/jpeg;base64,!!!!' },
    { image: 7 },
  ]) {
    const { status, antwort } = await b.fragen('POST', '/api/photos', koerper);
    assert.deepEqual([status, antwort], [400, { error: 'Ungültige Bilddaten' }]);
  }
  assert.equal((await hochladen(b, Buffer.from('<svg/>'), '', 'image/svg+xml')).status, 400);
  assert.equal((await hochladen(b, Buffer.alloc(0))).status, 400);
  // The one file is the good picture from the beginning.
  assert.equal(readdirSync(b.daten.pfad('photos')).length, 1);
});

test('a guest who walks out of the Wi-Fi leaves no half photo', async () => {
  const b = await testbox();
  const ordner = b.daten.pfad('photos');
  let gemeldet = 0;
  // Counts reported errors. A guest who breaks off must not appear as one.
  b.fehlerzeuge(() => gemeldet++);
  // Two million bytes are promised and one million sent, so the upload hangs open until it is
  // destroyed.
  const gast = request(`${b.basis}/api/photos`, {
    method: 'POST',
    headers: { 'Content-Type': 'image/jpeg', 'Content-Length': 2_000_000 },
  });
  // Destroying the request raises an error on it, which would end the test run if nobody listened.
  gast.on('error', () => {}).write(Buffer.alloc(1_000_000));
  // The half file is already in the folder, but the list must not show it.
  await bis(() => readdirSync(ordner).length === 1);
  assert.deepEqual((await b.fragen('GET', '/api/photos')).antwort, []);
  gast.destroy();
  await bis(() => readdirSync(ordner).length === 0);
  assert.equal(gemeldet, 0);
});

test('every party sees its own photos only', async () => {
  const b = await testbox({ settings: { eventName: 'Hochzeit' } });
  const bild = await testbild();
  const namen = async (query = '') =>
    (await b.fragen('GET', `/api/photos${query}`)).antwort.map((f: { name: string }) => f.name);
  const hochzeit = (await hochladen(b, bild)).antwort.photo.name;

  // Laid into the folder by hand just before the next party begins
  const spaet = 'spaet.jpg';
  // No list has been read since the file arrived, so it still has no party when the name changes.
  // It has to go to the wedding that is ending, not to the company that follows.
  writeFileSync(b.daten.pfad('photos', spaet), bild);
  await b.fragen('PUT', '/api/settings', { eventName: 'Firmenfest' });
  const firma = (await hochladen(b, bild)).antwort.photo.name;
  assert.deepEqual(await namen(), [firma]);
  assert.deepEqual(await namen('?feier=ev:Hochzeit'), [spaet, hochzeit]);
  assert.deepEqual(await namen('?feier=alle'), [firma, spaet, hochzeit]);
  // Even an empty party in the query is refused from outside.
  assert.equal((await b.fragen('GET', '/api/photos?feier=', undefined, VON_AUSSEN)).status, 401);

  // The parties of the photos must come back from the disk. With the old name the box finds the
  // wedding's pictures again.
  const danach = await b.neustart();
  danach.settings.eventName = 'Hochzeit';
  const liste = (await danach.fragen('GET', '/api/photos')).antwort;
  assert.deepEqual(
    liste.map((f: { name: string }) => f.name),
    [spaet, hochzeit],
  );
  // Without a division by party the list holds all three photos.
  danach.settings.ablageJeFeier = false;
  assert.equal((await danach.fragen('GET', '/api/photos')).antwort.length, 3);
});

test('the list travels compressed, and only when it has changed', async () => {
  const b = await testbox();
  await hochladen(b, await testbild());
  const fragen = (kopf: Record<string, string>) =>
    fetch(`${b.basis}/api/photos`, { headers: kopf });
  const erste = await fragen({ 'Accept-Encoding': 'gzip' });
  const klar = await fragen({ 'Accept-Encoding': 'identity' });
  assert.equal(erste.headers.get('content-encoding'), 'gzip');
  assert.equal(klar.headers.get('content-encoding'), null);
  // fetch has unpacked the first answer, so both texts must be the same.
  assert.equal(await erste.text(), await klar.text());
  const etag = erste.headers.get('etag') ?? '';
  // The mark from the compressed answer is valid here too, and one more photo makes it stale.
  assert.equal((await fragen({ 'If-None-Match': etag })).status, 304);
  await hochladen(b, await testbild());
  const neu = await fragen({ 'If-None-Match': etag });
  assert.equal(((await neu.json()) as unknown[]).length, 2);
});

/** A few bytes whose head promises 268 million pixels. */
function riesenbild(): Buffer {
  // Four bytes of name, two numbers of four bytes each, and five more bytes make 17. 16,383 times
  // 16,383 are 268,402,689 pixels, though no pixel data follows.
  const kopf = Buffer.alloc(17);
  kopf.write('IHDR');
  kopf.writeUInt32BE(16_383, 4);
  kopf.writeUInt32BE(16_383, 8);
  kopf.set([8, 2, 0, 0, 0], 12);
  // Padded to eight digits, so that each number fills four bytes. Unpadded, the single digit of
  // zero would give no byte at all.
  const zahl = (wert: number) => Buffer.from(wert.toString(16).padStart(8, '0'), 'hex');
  const anfang = Buffer.from('89504e470d0a1a0a0000000d', 'hex');
  const daten = Buffer.from('IDAT');
  return Buffer.concat([anfang, kopf, zahl(crc32(kopf)), zahl(0), daten, zahl(crc32(daten))]);
}

test('phones get small pictures, upright and never enlarged', async () => {
  const b = await testbox();
  const holen = async (pfad: string) => {
    const antwort = await fetch(b.basis + pfad);
    return { status: antwort.status, bild: Buffer.from(await antwort.arrayBuffer()) };
  };
  const gross = await hochladen(b, await testbild('png', { breite: 1600 }), '', 'image/png');
  const { klein, name } = gross.antwort.photo;
  // 1600 pixels shrink to 480 with the proportions kept; the query below asks for the larger size.
  assert.deepEqual(await masse((await holen(klein)).bild), {
    width: 480,
    height: 120,
    format: 'jpeg',
  });
  assert.equal((await masse((await holen(`${klein}?b=1200`)).bild)).width, 1200);
  assert.ok(existsSync((await b.vorschau.vorschauRechnen(name, 1200)) ?? ''));

  // At 300 pixels the picture is narrower than the small size and keeps its width.
  const schmal = await hochladen(b, await testbild('jpeg', { breite: 300 }));
  assert.equal((await masse((await holen(schmal.antwort.photo.klein)).bild)).width, 300);
  // The first preview has yet to be made, the second was made above. The finished one has to win
  // although it is asked for later.
  const erster = await Promise.race([
    b.vorschau.vorschauRechnen(schmal.antwort.photo.name, 1200),
    b.vorschau.vorschauRechnen(name, 480),
  ]);
  assert.equal(erster, b.vorschau.vorschauDatei(name, 480), 'what is there waits for no other');

  assert.equal((await hochladen(b, Buffer.from('no picture at all'))).status, 400);
  assert.equal((await hochladen(b, riesenbild(), '', 'image/png')).status, 400);
  // Laid into the folder by hand, since the upload has just refused the same bytes.
  writeFileSync(b.daten.pfad('photos', 'bombe.png'), riesenbild());
  assert.equal((await holen('/photos-klein/bombe.png')).status, 404, 'nobody unpacks that');
  // Four letters pass as a video, but there is no small picture of it, neither in the answer nor
  // at its address.
  const clip = await hochladen(b, Buffer.from('clip'), '', 'video/webm');
  assert.equal(clip.antwort.photo.klein, undefined);
  assert.equal((await holen(`/photos-klein/${clip.antwort.photo.name}`)).status, 404);

  // The small picture must go with the photo, although it had already been made.
  await b.fragen('DELETE', `/api/photos/${name}`);
  assert.equal((await holen(klein)).status, 404);
});

test('a picture that is not developed yet is shown to the operator alone', async () => {
  const b = await testbox();
  const name = 'ewk_ABC_1_0000ff.jpg';
  writeFileSync(b.daten.pfad('photos', name), await testbild());
  // The rule matches this exact spelling only, so the other ways to write the name below have to
  // be caught by the box.
  b.fotos.verdecken((gefragt) => gefragt === name);
  assert.deepEqual((await b.fragen('GET', '/api/photos')).antwort, []);
  // Windows can reach a long file name by a short alias of this form. The files really exist here,
  // so a refusal cannot come from their being absent.
  const kurznamen = ['EWK_AB~1.JPG', 'ew4f2a~1.jpg'];
  for (const kurz of kurznamen) writeFileSync(b.daten.pfad('photos', kurz), await testbild());
  // The same photo by other spellings: an encoded letter, an encoded slash with a step back, a
  // doubled slash, and the preview.
  for (const pfad of [
    ...kurznamen.map((kurz) => `/photos/${kurz}`),
    `/photos/${name}`,
    `/photos/%65wk_ABC_1_0000ff.jpg`,
    `/photos/x%2f..%2f${name}`,
    `/photos//${name}`,
    `/photos-klein/${name}`,
    `/photos-klein/x%2f${name}`,
  ]) {
    // Any refusal will do; what matters is that the picture is not handed out.
    assert.notEqual((await b.fragen('GET', pfad, undefined, VON_AUSSEN)).status, 200, pfad);
  }
  assert.equal((await b.fragen('GET', `/photos/${name}`)).status, 200);
});
