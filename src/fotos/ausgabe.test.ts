/*
 * Asks a running test box for its archives over HTTP, unpacks the bytes and compares them with
 * what lies in its photo folder. The tests put files straight into that folder or upload them, and
 * reach limits of several gigabytes with files that truncateSync stretches instead of writing. The
 * customer's stick is unpacked into a temporary folder and opened in a browser, to prove that it
 * needs no server. The last test calls the checksum and the naming directly.
 */
import assert from 'node:assert/strict';
import { createHash } from 'node:crypto';
import { mkdirSync, readFileSync, truncateSync, utimesSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { test } from 'node:test';
import { pathToFileURL } from 'node:url';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { zipLesen } from '../../test/zip.ts';
import { crc32 } from '../kern/zip.ts';
import { archivname } from './ausgabe.ts';

const summe = (bytes: Uint8Array) => createHash('sha1').update(bytes).digest('hex');

test('guests take the photos home, long clips among them, unless the operator forbids it', async () => {
  const b = await testbox();
  const holen = (kopf = {}) => fetch(`${b.basis}/api/photos.zip`, { headers: kopf });
  assert.equal((await holen()).status, 404);
  const fotos = b.daten.pfad('photos');
  writeFileSync(join(fotos, 'Größe.jpg'), await testbild());
  writeFileSync(join(fotos, 'lang.mp4'), Buffer.alloc(9_000_001, 'velmaris'));
  writeFileSync(join(fotos, 'stueck.mp4'), Buffer.alloc(4 * 1024 * 1024, 'x'));
  // The files came into the folder without an upload, and the request above has already asked for
  // the list, so it has to be read anew.
  b.fotos.fotoIndexVergessen();

  const antwort = await holen();
  const zip = Buffer.from(await antwort.arrayBuffer());
  assert.equal(Number(antwort.headers.get('content-length')), zip.length);
  const reihenfolge = b.fotos.listPhotos().map(({ name }) => name);
  // In a local file header the name starts at byte 30 and the flags at byte 6, hence 24 bytes
  // back. Bit 11, 0x0800, marks a name in UTF-8.
  assert.equal(zip.readUInt16LE(zip.indexOf('Größe.jpg') - 24), 0x0800, 'the name is in UTF-8');
  const gelesen = zipLesen(zip);
  for (const name of reihenfolge) {
    assert.equal(summe(gelesen.get(name)!), summe(readFileSync(join(fotos, name))));
  }

  // The line breaks in the middle of a clip, and once more after a picture was made anew.
  const weiter = { Range: 'bytes=5000000-', 'If-Range': antwort.headers.get('etag') ?? '' };
  const rest = await holen(weiter);
  assert.equal(rest.headers.get('content-range'), `bytes 5000000-${zip.length - 1}/${zip.length}`);
  assert.equal(summe(Buffer.from(await rest.arrayBuffer())), summe(zip.subarray(5_000_000)));
  // Only the time changes, not one byte of the picture. That alone has to make the old ETag stale,
  // so the same range request gets status 200 and the whole archive.
  utimesSync(join(fotos, 'Größe.jpg'), 1, 1);
  const neu = await holen(weiter);
  assert.deepEqual([neu.status, (await neu.arrayBuffer()).byteLength], [200, zip.length]);

  await b.fragen('PUT', '/api/settings', { gaesteRechte: { zip: false } });
  assert.equal((await holen(VON_AUSSEN)).status, 401);
  assert.equal((await holen()).status, 200);

  // A sparse file: the size of a whole evening without its bytes
  writeFileSync(join(fotos, 'abend.mp4'), '');
  truncateSync(join(fotos, 'abend.mp4'), 3_758_096_384);
  b.fotos.fotoIndexVergessen();
  assert.equal((await holen()).status, 413);
  // The one photo fits into a single part, so its address carries no teil, while the clips need
  // two. The party asked for is handed on in each address.
  const teile = await b.fragen('GET', '/api/usb-paket.zip?feier=alle');
  assert.deepEqual(
    [teile.status, teile.antwort.teile],
    [
      413,
      [
        '/api/usb-paket.zip?nur=fotos&feier=alle',
        '/api/usb-paket.zip?nur=videos&teil=1&feier=alle',
        '/api/usb-paket.zip?nur=videos&teil=2&feier=alle',
      ],
    ],
  );
});

test('a photo deleted during a download is left out, and the rest arrives whole', async () => {
  const b = await testbox();
  const fotos = b.daten.pfad('photos');
  // Too long for the connection to take it before the guest does.
  const dateien = { 'lang.mp4': 64_000_000, 'weg.jpg': 3_000_000, 'bleibt.jpg': 1000 };
  // Times fall by a second from file to file, and the list runs from newest to oldest. So the long
  // clip is sent first, and weg.jpg is still waiting when it is deleted.
  Object.entries(dateien).forEach(([name, groesse], i) => {
    writeFileSync(join(fotos, name), '');
    truncateSync(join(fotos, name), groesse);
    utimesSync(join(fotos, name), 1000 - i, 1000 - i);
  });
  b.fotos.fotoIndexVergessen();
  const antwort = await fetch(`${b.basis}/api/photos.zip`);
  assert.equal((await b.fragen('DELETE', '/api/photos/weg.jpg')).status, 200);
  const gelesen = zipLesen(Buffer.from(await antwort.arrayBuffer()));
  assert.deepEqual(
    [...gelesen].map(([name, { length }]) => [name, length]),
    [
      ['lang.mp4', 64_000_000],
      ['bleibt.jpg', 1000],
    ],
  );
});

test('photos that no archive holds come in as many parts as it takes', async () => {
  const b = await testbox();
  // From oldest to newest the sizes are 2, 1, 2 and 1 GB. The first two make 3 GB, a third would
  // make 5, so the parts hold two photos each.
  for (const [i, gb] of [2, 1, 2, 1].entries()) {
    const datei = b.daten.pfad('photos', `${i}.jpg`);
    writeFileSync(datei, '');
    truncateSync(datei, gb * 1024 ** 3);
    utimesSync(datei, i + 1, i + 1);
  }
  const { status, antwort } = await b.fragen('GET', '/api/usb-paket.zip');
  assert.deepEqual(
    [status, antwort],
    [
      413,
      {
        error: 'Mehr als 3,5 GB. Bitte in 2 Teilen laden.',
        teile: ['/api/usb-paket.zip?nur=fotos&teil=1', '/api/usb-paket.zip?nur=fotos&teil=2'],
      },
    ],
  );
  assert.equal((await b.fragen('GET', '/api/usb-paket.zip?nur=fotos&teil=3')).status, 404);
});

test("the customer's stick opens without a box", async () => {
  const b = await testbox({ settings: { eventName: 'Müller & <Söhne>' } });
  const image = alsDatenadresse(await testbild());
  for (let i = 0; i < 3; i++) await b.fragen('POST', '/api/photos', { image });
  const antwort = await fetch(`${b.basis}/api/usb-paket.zip`);
  assert.match(antwort.headers.get('content-disposition') ?? '', /usb-mu-ller-so-hne\.zip/);
  const eintraege = zipLesen(Buffer.from(await antwort.arrayBuffer()));
  assert.deepEqual([...eintraege.keys()].slice(0, 3), [
    'index.html',
    'deckblatt.html',
    'LIESMICH.txt',
  ]);
  assert.match(String(eintraege.get('LIESMICH.txt')), /^Eure Fotos: Müller & <Söhne>\r\n/);
  const stick = tempordner();
  for (const [name, daten] of eintraege) {
    mkdirSync(dirname(join(stick, name)), { recursive: true });
    writeFileSync(join(stick, name), daten);
  }

  const { seite, fehler } = await neueSeite();
  const fremd: string[] = [];
  // This has to listen before the page is opened, or requests made while loading would be missed.
  seite.on('request', (anfrage) => {
    if (!/^(file|data|blob):/.test(anfrage.url())) fremd.push(anfrage.url());
  });
  await seite.goto(pathToFileURL(join(stick, 'index.html')).href);
  assert.equal(await seite.textContent('h1'), 'Müller & <Söhne>');
  // Three photos are on the stick, so the arrow key leads from the last one round to the first.
  await seite.click('[aria-label="Foto 3"]');
  await seite.keyboard.press('ArrowRight');
  const bild = seite.locator('dialog img');
  assert.equal(await bild.getAttribute('alt'), 'Foto 1');
  assert.ok(await bild.evaluate((img: HTMLImageElement) => img.decode().then(() => true)));
  // Browsers open what lies in a folder where they would save it from a server.
  const daneben = seite.context().waitForEvent('page');
  await seite.click('#speichern');
  await (await daneben).close();
  await seite.keyboard.press('Escape');
  // The dialog showed photo 1 at the end, but the focus returns to the picture from which it was
  // opened.
  await seite.waitForFunction(() => document.activeElement?.ariaLabel === 'Foto 3');
  assert.deepEqual([fehler, fremd], [[], []]);
});

test('archives carry the checksum of the format, and the name of their event', () => {
  // The known check value of CRC-32 belongs to the text 123456789. Reaching it in two pieces also
  // proves that the second argument carries a sum on from one block to the next.
  assert.equal(crc32(Buffer.from('6789'), crc32(Buffer.from('12345'))), 0xcbf43926);
  // Nothing of this name survives as a letter or digit, so the word feier takes its place.
  assert.equal(archivname('usb', '…!', 'videos'), 'usb-feier-videos.zip');
});
