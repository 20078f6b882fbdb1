/*
 * Checks that a change which cannot be written leaves no trace, in memory or on the disk. Both
 * tests stand in for a full disk with obstacles in the file system, so they need no special
 * device. The first drives a whole box over its routes and compares its lists before the failure,
 * after it and after a restart. The second works on a single store whose file is already damaged
 * and whose backup is the last good copy.
 */
import assert from 'node:assert/strict';
import { mkdirSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { type Testbox, tempordner, testbox } from '../../test/box.ts';
import { ablage } from './ablage.ts';
import { datenordner } from './speicher.ts';
import { zeitplan } from './zeitplan.ts';

type Wunsch = [methode: string, pfad: string, koerper?: object];

test('what a full disk refuses has not happened, on no page and not after the restart', async () => {
  const ordner = tempordner();
  for (const name of ['config', 'photos']) mkdirSync(join(ordner, name));
  writeFileSync(join(ordner, 'photos', 'a.jpg'), 'x');
  // Written before the box starts, so that it finds them waiting. The middle one is discarded
  // later, so an entry put back in the wrong place would show up in the comparison.
  const warten = ['1', '2', '3'].map((id) => ({ id, mime: 'image/jpeg', daten: '' }));
  writeFileSync(join(ordner, 'config', 'hashtag.json'), JSON.stringify({ warten }));
  let b = await testbox({ ordner, settings: { boxNurFotobox: false } });

  const anlegen = async (pfad: string, koerper: object) =>
    (await b.fragen('POST', pfad, koerper)).antwort;
  // These must succeed while the folder is still there: their ids and codes build the addresses of
  // the changes below.
  const seite = await anlegen('/api/microsites', { title: 'Anna & Ben' });
  const galerie = await anlegen('/api/galerie-projekte', { name: 'Hochzeit' });
  const { link } = await anlegen('/api/links', { art: 'anfrage' });
  const { set } = await anlegen('/api/einwegkameras', { name: 'Tisch 1' });
  const { entry } = await anlegen('/api/guestbook', { message: 'Hoch!' });
  const { gast } = await anlegen(`/api/einwegkamera/${set.code}/gast`, { name: 'Ida' });

  const eineSeite = `/api/microsites/${seite.microsite.slug}`;
  const eineGalerie = `/api/galerie-projekte/${galerie.projekt.id}`;
  const eineKamera = `/api/einwegkameras/${set.id}`;
  // Several of these aim at the same entry, such as a new title and then a deletion of one page.
  // Sent together, they also test that changes standing on one another are taken back in the right
  // order.
  const wuensche: Wunsch[] = [
    ['PUT', eineSeite, { title: 'Ben & Anna' }],
    ['DELETE', eineSeite],
    ['POST', '/api/microsites', { title: 'Clara' }],
    ['PATCH', eineGalerie, { name: 'Taufe' }],
    ['POST', `${eineGalerie}/neuer-link`],
    ['DELETE', eineGalerie],
    ['POST', '/api/galerie-projekte', { name: 'Taufe' }],
    ['POST', '/api/links', { art: 'anfrage' }],
    ['DELETE', `/api/links/${link.code}`],
    ['PUT', eineKamera, { name: 'Tisch 2', offen: false }],
    ['POST', `${eineKamera}/entwickeln`],
    ['POST', `/api/einwegkamera/${set.code}/gast`, { name: 'Max' }],
    ['POST', `/api/einwegkamera/${set.code}/gast`, { name: 'Eva', gast }],
    ['DELETE', eineKamera],
    ['POST', '/api/einwegkameras', { name: 'Tisch 3' }],
    ['POST', '/api/guestbook', { message: 'Prost!' }],
    ['DELETE', `/api/guestbook/${entry.id}`],
    ['POST', '/api/hashtag/verwerfen', { id: '2' }],
    ['POST', '/api/mosaik/platz', { name: 'a.jpg', platz: 5 }],
  ];
  const stand = async (box: Testbox) => {
    const listen = 'microsites galerie-projekte links einwegkameras guestbook hashtag photos';
    const gelesen = listen.split(' ').map((name) => box.fragen('GET', `/api/${name}`));
    // A restart may give the box another port, and with it other addresses.
    const alle = JSON.stringify((await Promise.all(gelesen)).map(({ antwort }) => antwort));
    return JSON.parse(alle.replace(/http:\/\/[\w.:]+/g, ''));
  };

  const vorher = await stand(b);
  // Moved rather than deleted: writes find no folder, while the old files stay intact for the
  // restart.
  renameSync(join(ordner, 'config'), join(ordner, 'weg'));
  const antworten = await Promise.all(wuensche.map((wunsch) => b.fragen(...wunsch)));
  // Compares the accepted changes with an empty list, so a failure names the routes that wrongly
  // said yes.
  assert.deepEqual(
    wuensche.filter((_, i) => antworten[i]!.status < 400),
    [],
  );
  // This shows what the running box holds in memory; the same check after the restart shows what
  // the disk holds.
  assert.deepEqual(await stand(b), vorher);

  // Has to happen before the restart, or the new box would find none of its stores.
  renameSync(join(ordner, 'weg'), join(ordner, 'config'));
  b = await b.neustart();
  assert.deepEqual(await stand(b), vorher);
});

test('a store that the power cut has damaged keeps its backup while the disk is full', async () => {
  const ordner = tempordner();
  // Beside it there is room for the backup's name, and for no longer one.
  const datei = join(ordner, `${'x'.repeat(240)}.json`);
  // Twenty NUL bytes are not JSON, so loadJson has to fall back on the backup. The file name has
  // 245 characters, and 249 with ".bak", close to the 255 that common file systems allow.
  writeFileSync(datei, '\0'.repeat(20));
  writeFileSync(`${datei}.bak`, '["Hoch!"]');
  // A folder with something in it cannot be replaced by renaming a file onto it, so this name is
  // taken for good.
  mkdirSync(join(`${datei}.kaputt`, 'belegt'), { recursive: true });

  const daten = datenordner(ordner);
  const zettel = daten.loadJson<string[]>(datei, []);
  assert.deepEqual(zettel, ['Hoch!']);
  // A box's own timers keep no process running, and here nothing else does.
  const nach = (ms: number, aufgabe: () => unknown) => void setTimeout(aufgabe, ms);
  // sichern waits on nach even with a delay of 0, so a timer that let the process end would leave
  // the promise below unsettled.
  const plan = { ...zeitplan(), nach };
  const buch = ablage({ daten, plan }, { datei, inhalt: () => [...zettel, 'Prost!'] });
  await assert.rejects(buch.sichern());
  // A fresh data folder reads from the disk alone. Had the failed write first copied the damaged
  // file over the backup, this would give the empty default.
  assert.deepEqual(datenordner(ordner).loadJson(datei, []), ['Hoch!']);
});
