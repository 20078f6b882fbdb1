/*
 * Runs the hotfolder against real temporary folders, with a plan path in place of a printer. One
 * box gets a folder of files that must be taken or left alone, another has its own photo folder
 * set as hotfolder. Later steps complete a stalled picture and move the clock on, to show what
 * happens to one whose end never comes.
 */
import assert from 'node:assert/strict';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { test } from 'node:test';
import { testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { tempordner, testbox } from '../../test/box.ts';

test('files of other programs are printed, shown and put away', async (t) => {
  const bild = await testbild();
  const [eigener, plan] = [tempordner(), join(tempordner(), 'plan.json')];
  const legen = (name: string, inhalt = bild) => writeFileSync(join(eigener, name), inhalt);
  legen('Brautpaar 1.JPG');
  legen('angelegt.jpg', Buffer.alloc(0));
  legen('halb.part');
  legen('stockt.jpg', bild.subarray(0, -200));
  // A very old file date must not pass for a long rest: waiting is counted from the box's first
  // look.
  utimesSync(join(eigener, 'stockt.jpg'), 0, 0);
  legen('._Brautpaar 1.JPG');
  mkdirSync(join(eigener, 'ordner.jpg'));

  const imKreis = await testbox();
  const foto = imKreis.daten.pfad('photos', 'foto.jpg');
  writeFileSync(foto, bild);
  Object.assign(imKreis.settings.hotfolder, { enabled: true, pfad: dirname(foto) });

  // The plan file is never written, so no printer counts as broken and the log says OK.
  const b = await testbox({
    settings: { hotfolder: { enabled: true, pfad: eigener }, printer: 'DNP' },
    env: { VELMARIS_DRUCK_PRUEFUNG: plan },
  });
  writeFileSync(b.daten.pfad('photos', '._alt.jpg'), bild);
  // The count is recorded after the move and the gallery copy, but the queued print may still be
  // running, hence the second wait below.
  await bis(() => b.statistik.stats.days[b.statistik.tagesZahlen().tag]?.hotfolder);
  assert.deepEqual(readdirSync(eigener).sort(), [
    '._Brautpaar 1.JPG',
    'angelegt.jpg',
    'gedruckt',
    'halb.part',
    'ordner.jpg',
    'stockt.jpg',
  ]);
  assert.match(readdirSync(join(eigener, 'gedruckt')).join(), /^\d+_Brautpaar 1\.JPG$/);
  const [kopie, ...weitere] = b.fotos.listPhotos();
  assert.match(kopie?.name ?? '', /^velmaris_\d+_[0-9a-f]{6}\.jpg$/);
  assert.equal(weitere.length, 0);
  await bis(() => existsSync(`${plan}.log`));
  assert.equal(readFileSync(`${plan}.log`, 'utf8'), 'DNP OK\n');
  assert.ok(existsSync(foto), 'the photos themselves are no hotfolder');

  legen('stockt.jpg');
  legen('Panorama.png', Buffer.from(bild).fill('x'));
  await bis(() => !existsSync(join(eigener, 'stockt.jpg')));
  assert.ok(existsSync(join(eigener, 'Panorama.png')), 'half a picture is waited for');
  // Bound before the mock replaces it; otherwise the mock would call itself without end.
  const echt = performance.now.bind(performance);
  t.mock.method(performance, 'now', () => echt() + 5 * 60_000);
  await bis(() => b.stoerungen.stoerungen().length > 0);
  const [stoerung] = b.stoerungen.stoerungen();
  assert.match(
    stoerung?.text ?? '',
    /^„Panorama.png“ .* fehlt in der Galerie: Ungültige Bilddaten$/,
  );
});
