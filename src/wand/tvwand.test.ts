/*
 * Tests the server side of the television wall through its HTTP routes, the remote orders and, for
 * the news sent to televisions, a WebSocket. Every test starts a box of its own, so lists and
 * folders begin empty and can be compared whole. What a route answers is checked against
 * `wndStand` or the files in the sponsors' folder where the answer alone would not prove it.
 */
import assert from 'node:assert/strict';
import { readdirSync } from 'node:fs';
import { test } from 'node:test';
import { WebSocket } from 'ws';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import type { Nachricht } from '../kern/gemeinsam/nachrichten.ts';

test('televisions hear of new settings once these are saved', async () => {
  const box = await testbox();
  // Turns an http address into a ws one by replacing the first "http".
  const socket = new WebSocket(`${box.basis.replace('http', 'ws')}/ws?role=tv`);
  const nachrichten: Nachricht[] = [];
  // The list starts only after the first message, which shows that the connection stands. It
  // therefore holds just what came later.
  await new Promise((offen) => socket.once('message', offen));
  socket.on('message', (roh) => nachrichten.push(JSON.parse(String(roh))));
  // Sends values outside the rules on purpose. The name toString is one that every plain object
  // inherits, so a careless lookup of styles would find it.
  const { antwort } = await box.fragen('PUT', '/api/settings', {
    tv: { takt: 2, favoritenAnteil: '50', stil: 'toString' },
    mosaik: { gluecksfelder: [3, 20_000, -1, 3, 3.5, 0], lueckenJetzt: 5, glueckText: 'Juhu' },
  });
  // A pace of 2 is raised to 3, the share "50" is read as a number and lowered to 30, and the
  // unknown style falls back to "kino".
  assert.deepEqual(antwort.settings.tv, {
    ...box.settings.tv,
    takt: 3,
    favoritenAnteil: 30,
    stil: 'kino',
  });
  // Too large, negative, repeated and fractional numbers drop out. 0 stays, being the first field.
  assert.deepEqual(antwort.settings.mosaik.gluecksfelder, [3, 0]);
  // `lueckenJetzt` cannot be set this way and stays 0, while the text beside it is taken over.
  assert.deepEqual(
    [antwort.settings.mosaik.lueckenJetzt, antwort.settings.mosaik.glueckText],
    [0, 'Juhu'],
  );
  const stand = await bis(() => nachrichten.find(({ type }) => type === 'tv'));
  assert.ok(stand?.type === 'tv' && stand.einst.takt === 3);
  // The news for televisions must follow that of the general settings, so only the messages before
  // it are searched.
  const davor = nachrichten.slice(0, nachrichten.indexOf(stand));
  assert.ok(davor.some(({ type }) => type === 'settings'));
  socket.close();
});

test('favourites come first in the order of their pinning, and go with their photo', async () => {
  const b = await testbox();
  const image = alsDatenadresse(await testbild('jpeg', {}));
  const namen: string[] = [];
  for (let i = 0; i < 3; i++) {
    namen.push((await b.fragen('POST', '/api/photos', { image })).antwort.photo.name);
  }
  const [a, z, c] = namen;
  const anheften = async (name: unknown, an?: boolean) =>
    (await b.fragen('PUT', '/api/tv/favorit', { name, an })).antwort;
  await anheften(a);
  // Only the last part of a path counts, so this pins z like its bare name.
  await anheften(`../photos/${z}`);
  // Pinning again moves a photo to the front without listing it twice: z, a becomes a, z.
  assert.deepEqual(await anheften(a), { ok: true, favoriten: [a, z] });
  assert.deepEqual(await anheften(z, false), { ok: true, favoriten: [a] });
  await b.fragen('DELETE', `/api/photos/${a}`);
  // The deletion of the photo alone has to empty the list; nobody unpinned it.
  assert.deepEqual(b.tvwand.wndStand().favoriten, []);
  assert.deepEqual(await anheften(a), { error: 'Foto nicht gefunden' });
  assert.deepEqual(await anheften(c), { ok: true, favoriten: [c] });
  assert.deepEqual((await b.fragen('GET', '/api/tv')).antwort.favoriten, [c]);
});

test('sponsors keep what a change leaves out; their logos are pictures and nothing else', async () => {
  const b = await testbox();
  const sponsor = async (angaben: object) => b.fragen('POST', '/api/tv/sponsor', angaben);
  const png = await testbild('png', {});
  const logo = alsDatenadresse(png, 'image/png');
  // The angle brackets go and the ends are trimmed, but the letter between the brackets stays,
  // hence the name bBlumen Bo below.
  const [neu] = (await sponsor({ name: ' <b>Blumen Bo ', text: 'Alles Gute', logo })).antwort
    .sponsoren;
  assert.match(neu.id, /^sp_[0-9a-f]{10}$/);
  const { id } = neu;
  const adresse = `/api/tv/sponsor/${id}/logo`;
  assert.deepEqual(neu, {
    id,
    name: 'bBlumen Bo',
    text: 'Alles Gute',
    an: true,
    logo: `${adresse}?v=1`,
  });
  // Fetched without a key, as a television does.
  const geladen = await fetch(b.basis + adresse);
  assert.deepEqual(
    ['content-type', 'cache-control', 'x-content-type-options'].map((k) => geladen.headers.get(k)),
    ['image/png', 'public, max-age=86400', 'nosniff'],
  );
  assert.deepEqual(Buffer.from(await geladen.arrayBuffer()), png);

  // Only `an` is sent; name, text and logo must survive, and the logo's version must not rise.
  const [aus] = (await sponsor({ id, an: false })).antwort.sponsoren;
  assert.deepEqual(aus, { ...neu, an: false });
  const jpg = alsDatenadresse(await testbild('jpeg', {}));
  // A new logo raises the version in its address. The folder then holds only the JPEG, so the
  // former PNG has been removed.
  assert.equal((await sponsor({ id, logo: jpg })).antwort.sponsoren[0].logo, `${adresse}?v=2`);
  assert.deepEqual(readdirSync(b.daten.pfad('sponsoren')), [`${id}.jpg`]);

  // Three million base64 characters stand for 2.25 million bytes, which is more than 2 MB.
  const gross = `data:image/png;base64,${'A'.repeat(3_000_000)}`;
  // The name made of brackets alone is empty after cleaning and counts as none given.
  const faelle: [object, number, string][] = [
    [{ name: '<>' }, 400, 'Bitte einen Namen angeben.'],
    [{ id: 'sp_weg' }, 404, 'Diesen Sponsor gibt es auf der Box nicht mehr.'],
    [{ id, logo: 'data:image/svg+xml;base64,AAAA' }, 400, 'Logo bitte als PNG, JPG oder WebP.'],
    [{ id, logo: gross }, 413, 'Logo höchstens 2 MB.'],
  ];
  for (const [angaben, status, error] of faelle) {
    assert.deepEqual(await sponsor(angaben), { status, antwort: { error } });
  }
  // One sponsor is already there, so these twelve requests at once would make thirteen. Exactly
  // one must be refused, even though they overlap.
  await Promise.all(Array.from({ length: 12 }, (_, i) => sponsor({ name: `S${i}` })));
  assert.equal(b.tvwand.wndStand().sponsoren.length, 12);
  assert.deepEqual(await sponsor({ name: 'zu viel' }), {
    status: 400,
    antwort: { error: 'Höchstens 12 Sponsoren.' },
  });
  // Remote orders go through the same functions as the routes, and the answer's text shows the
  // name after the change.
  const fern = async (daten: object) =>
    (await b.fragen('POST', '/api/fern/auftrag', { art: 'tv', daten })).antwort;
  assert.deepEqual(await fern({ was: 'sponsor', sponsor: { id, name: 'Bo' } }), {
    ok: true,
    text: 'Sponsor „Bo“ gespeichert',
  });
  assert.deepEqual(await fern({ was: 'sponsorWeg', id }), {
    ok: true,
    text: 'Sponsor „Bo“ entfernt',
  });
  // The other sponsors never had a logo, so the folder must be empty once this one has gone.
  assert.deepEqual(readdirSync(b.daten.pfad('sponsoren')), []);
  assert.deepEqual(await b.fragen('DELETE', `/api/tv/sponsor/${id}`), {
    status: 404,
    antwort: { error: 'Nicht gefunden' },
  });
});
