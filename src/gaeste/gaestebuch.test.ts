/*
 * Runs the guestbook through its HTTP routes, with a file from before parties were kept apart
 * already on the disk when the box starts. Requests with VON_AUSSEN come as a guest, those without
 * as the operator. The first test follows notes across a change of party, the second checks that
 * old notes stay out of a new one.
 */
import assert from 'node:assert/strict';
import { mkdirSync, utimesSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';

test('notes are read by everybody at their party, and counted for each', async () => {
  const ordner = tempordner();
  mkdirSync(join(ordner, 'config'));
  const alt = { id: 'g_alt', name: 'Opa', message: 'Von früher', color: '#ffc857', time: 't' };
  writeFileSync(join(ordner, 'config', 'guestbook.json'), JSON.stringify([alt]));
  const b = await testbox({ ordner, settings: { eventName: 'Samstag' } });
  const schreiben = async (koerper: object) =>
    (await b.fragen('POST', '/api/guestbook', koerper, VON_AUSSEN)).antwort;
  // Gives the notes as short lines, or the bare status when the answer is not 200, so a refusal
  // can be compared directly.
  const lesen = async (frage = '', kopf = {}) => {
    const { antwort, status } = await b.fragen('GET', `/api/guestbook${frage}`, undefined, kopf);
    return status === 200 ? antwort.map((z: typeof alt) => `${z.name}: ${z.message}`) : status;
  };

  assert.equal((await schreiben({ message: ' <> ' })).error, 'Bitte eine Nachricht schreiben');
  // The name has nothing left after cleaning and becomes Gast. The message has 601 characters: cut
  // to 500 first, then without its bracket, it ends at 499.
  const { entry } = await schreiben({ name: '<>', message: `<${'x'.repeat(600)}` });
  assert.deepEqual([entry.name, entry.message.length, entry.feier], ['Gast', 499, 'ev:Samstag']);
  assert.deepEqual(await lesen(), [`Gast: ${entry.message}`, 'Opa: Von früher']);

  await b.fragen('PUT', '/api/settings', { eventName: 'Sonntag' });
  await schreiben({ name: 'Ida', message: 'Hoch!' });
  assert.deepEqual(await lesen('', VON_AUSSEN), ['Ida: Hoch!']);
  assert.equal(await lesen('?feier=alle', VON_AUSSEN), 401);
  assert.equal((await lesen('?feier=alle')).length, 3);
  const { an, jetzt, feiern } = (await b.fragen('GET', '/api/feiern')).antwort;
  const nichts = { datum: '', fotos: 0, kiste: 0, versiegelt: 0 };
  // The old note has no party in the file, yet it counts for the first one, which makes 2 there.
  // The newer party comes first because its note stands first in the book.
  assert.deepEqual(
    [an, jetzt, feiern],
    [
      true,
      'ev:Sonntag',
      [
        { ...nichts, feier: 'ev:Sonntag', gruesse: 1, name: 'Sonntag' },
        { ...nichts, feier: 'ev:Samstag', gruesse: 2, name: 'Samstag' },
      ],
    ],
  );

  assert.equal(
    (await b.fragen('DELETE', '/api/guestbook/g_alt', undefined, VON_AUSSEN)).status,
    401,
  );
  await b.fragen('DELETE', '/api/guestbook/g_alt');
  assert.deepEqual(await lesen('?feier=ev:Samstag'), [`Gast: ${entry.message}`]);
});

test("last year's notes are not those of tonight's guests, however long the box's name", async () => {
  const ordner = tempordner();
  for (const teil of ['config', 'photos']) mkdirSync(join(ordner, teil));
  const time = '2025-06-07T20:00:00.000Z';
  const alt = { id: 'g_alt', name: 'Opa', message: 'Von früher', color: '#ffc857', time };
  writeFileSync(join(ordner, 'config', 'guestbook.json'), JSON.stringify([alt]));
  // Backdated to the time of the old note, so photos and note belong to the same evening last
  // year.
  for (let i = 0; i < 11; i++) {
    const datei = join(ordner, 'photos', `${i}.jpg`);
    writeFileSync(datei, '');
    utimesSync(datei, new Date(time), new Date(time));
  }
  const b = await testbox({ ordner, settings: { eventName: 'Sommerfest '.repeat(7) } });
  assert.deepEqual((await b.fragen('GET', '/api/guestbook')).antwort, []);
  // A file with the present time gives tonight's party a picture. Its id, made from a name of 77
  // characters, must lead the archive to that picture.
  writeFileSync(join(ordner, 'photos', 'neu.jpg'), '');
  const feier = encodeURIComponent(b.fotos.feierJetzt());
  assert.equal((await b.fragen('GET', `/api/photos.zip?feier=${feier}`)).status, 200);
});
