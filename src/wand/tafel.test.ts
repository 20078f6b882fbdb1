/*
 * Tests the mosaic board through the HTTP interface of a test box: which field a photo gets, how
 * it is kept, swapped or spread anew, what the stickers say, and how walls hear of filled gaps.
 * `wand` starts a box with 12 columns and wraps the requests that the tests repeat. Fields are
 * counted from 0, row by row, so on this board index 5 is A6 and index 13 is B2. A board is given
 * as a string with one digit per field, 1 for those that belong to the motif.
 */
import assert from 'node:assert/strict';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { WebSocket } from 'ws';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { tempordner, testbox } from '../../test/box.ts';
import type { Ersatz } from '../box.ts';
import type { Betriebssystem } from '../kern/programm.ts';
import { ausZellen, Belegung } from './gemeinsam/raster.ts';

const image = alsDatenadresse(await testbild());

/**
 * `settings` override the defaults, `env` and `ersatz` go to the test box as they are.
 */
async function wand(settings: object = {}, env?: Record<string, string>, ersatz?: Ersatz) {
  const b = await testbox({
    settings: { mosaicMode: 'photomosaic', mosaicCols: 12, ...settings },
    env,
    ersatz,
  });
  return {
    b,
    // Without `platz` the box picks the field itself.
    hochladen: async (platz?: number, source = 'guest') =>
      (await b.fragen('POST', '/api/photos', { image, platz, source })).antwort,
    // By default a 0 followed by 71 ones: 12 × 6 fields, of which the first lies outside the
    // motif.
    festlegen: (aktiv = '0'.padEnd(72, '1'), cols = 12) =>
      b.fragen('PUT', '/api/mosaik/tafel', { cols, rows: 6, aktiv }),
    legen: (name: string, platz: unknown) => b.fragen('POST', '/api/mosaik/platz', { name, platz }),
    plaetze: async () =>
      Object.fromEntries(
        (await b.fragen('GET', '/api/photos')).antwort.map(
          (foto: { name: string; platz?: number }) => [foto.name, foto.platz],
        ),
      ),
  };
}

test('on a fixed board every photo keeps its field', async () => {
  const { b, festlegen, hochladen, legen, plaetze } = await wand();
  // Uploaded before there is a board; the `fest: 1` below is this photo, which gets its field when
  // the board is fixed.
  const frueh = (await hochladen()).photo.name;
  assert.equal((await festlegen('1')).antwort.error, 'Tafel unvollständig');
  // 78 digits are complete for 13 × 6, so it is the column count, unlike the 12 in the settings,
  // that gets refused.
  assert.match((await festlegen('1'.repeat(78), 13)).antwort.error, /^Die Spaltenzahl/);
  assert.deepEqual((await festlegen()).antwort, { ok: true, felder: 71, fest: 1 });

  const wunsch = await hochladen(5);
  assert.equal(wunsch.mosaikFeld, 'A6');
  // The same wish again: the field is taken while others are free, so the photo must land
  // elsewhere.
  const zweiter = await hochladen(5);
  assert.notEqual(zweiter.mosaikFeld, 'A6');
  assert.equal((await hochladen(undefined, 'proof')).mosaikFeld, null);

  const vorher = await plaetze();
  // Moving onto a taken field swaps the two photos; the third must not move.
  const tausch = await legen(frueh, 5);
  assert.deepEqual(tausch.antwort, { ok: true, feld: 5, getauscht: wunsch.photo.name });
  const nachher = await plaetze();
  assert.equal(nachher[frueh], 5);
  assert.equal(nachher[wunsch.photo.name], vorher[frueh]);
  assert.equal(nachher[zweiter.photo.name], vorher[zweiter.photo.name]);
  // Index 0 is the hole in the default board, and a number sent as text is not accepted.
  for (const [name, feld, error] of [
    [frueh, 0, 'Dieses Feld gehört nicht zum Motiv.'],
    [frueh, '5', 'Feld ungültig'],
    ['..', 5, 'Foto nicht gefunden'],
  ] as const) {
    assert.equal((await legen(name, feld)).antwort.error, error);
  }

  const gilt = async () => (await b.fragen('GET', '/api/mosaik/stand')).antwort.gilt;
  assert.equal(await gilt(), true);
  // The board holds only while its columns match the settings. Until then uploads get no field,
  // and setting 12 again brings it back without fixing it anew.
  b.settings.mosaicCols = 13;
  assert.equal(await gilt(), false);
  assert.equal((await hochladen(7)).mosaikFeld, null);
  b.settings.mosaicCols = 12;
  assert.equal(await gilt(), true);

  const danach = await b.neustart();
  assert.equal(danach.fotos.photoMeta(frueh).platz, 5);
  // Removing the board leaves the places stored with the photos.
  await danach.fragen('DELETE', '/api/mosaik/tafel');
  assert.equal((await danach.fragen('GET', '/api/mosaik/tafel')).antwort.tafel, null);
  assert.equal(danach.fotos.photoMeta(frueh).platz, 5);
});

test('a board fixed anew with more columns spreads the photos that are there', async () => {
  const { b, festlegen, hochladen, plaetze } = await wand();
  await festlegen('1'.repeat(72));
  // These eight lie in fields 0 to 7, which would all be in the top row of the wider board.
  for (let i = 0; i < 8; i++) await hochladen(i);
  b.settings.mosaicCols = 24;
  await hochladen();
  // Wished for while the old board no longer holds, yet it must be honoured once the new one is
  // fixed.
  const wunsch = (await hochladen(200)).photo.name;
  await b.fragen('PUT', '/api/mosaik/tafel', { cols: 24, rows: 12, aktiv: '1'.repeat(288) });
  // Field 200 lies in the lower half itself, which starts at 6 × 24 = 144. It is taken out so that
  // it can't satisfy the check for the others.
  const { [wunsch]: gewuenscht, ...felder } = await plaetze();
  assert.ok(Math.max(...Object.values(felder)) > 144, 'the lower half stays empty');
  assert.equal(gewuenscht, 200);
});

test('guests who upload at once fill the board before any field is given twice', async () => {
  const { festlegen, hochladen } = await wand();
  await festlegen('1'.repeat(8).padEnd(72, '0'));
  const felder = await Promise.all(Array.from({ length: 12 }, () => hochladen()));
  // Twelve photos on eight fields: eight different names mean that no field stayed empty while
  // another was given twice.
  assert.equal(new Set(felder.map(({ mosaikFeld }) => mosaikFeld)).size, 8);
});

test('on a full board, only what is moved or deleted changes', async () => {
  const { b, festlegen, hochladen, legen } = await wand();
  await festlegen('1'.repeat(4).padEnd(72, '0'));
  // Names in order of upload, so an index here tells a photo's age. Deleted ones stay in it, which
  // keeps the later indexes right.
  const namen: string[] = [];
  const neu = async () => void namen.push((await hochladen()).photo.name);
  for (let i = 0; i < 7; i++) await neu();
  /** The photo on each field, as walls show it. */
  const aufDerWand = async () => {
    const { antwort: fotos } = await b.fragen('GET', '/api/photos');
    const zellen = Array.from({ length: 72 }, (_, i) => ({ active: i < 4 }));
    const belegung = new Belegung<{ name: string; platz: number }>(ausZellen(12, 6, zellen), fotos);
    for (const foto of [...fotos].reverse()) belegung.setze(foto);
    return [0, 1, 2, 3].map((i) => namen.indexOf(belegung.belegt.get(i)!.name));
  };
  const vorher = await aufDerWand();
  // Of photos 0 to 6 the last four are visible; 0, 1 and 2 lie beneath them.
  assert.deepEqual(vorher.toSorted(), [3, 4, 5, 6]);

  await b.fragen('DELETE', `/api/photos/${namen[1]}`);
  assert.deepEqual(await aufDerWand(), vorher, 'a newer sticker was on top of it');

  // The photos on fields 0 and 1. Moving the first to field 1 must exchange just these two.
  const [erstes, zweites] = vorher as [number, number];
  const { antwort } = await legen(namen[erstes]!, 1);
  assert.equal(antwort.getauscht, namen[zweites]);
  const getauscht = [zweites, erstes, ...vorher.slice(2)];
  assert.deepEqual(await aufDerWand(), getauscht);

  await neu();
  // Photo 7 covers one field, and the other three still show what they did after the swap.
  const geaendert = (await aufDerWand()).filter((n, i) => n !== getauscht[i]);
  assert.deepEqual(geaendert, [7]);
});

test('stickers carry the name of their field', async () => {
  const plan = join(tempordner(), 'plan.json');
  writeFileSync(plan, '{}');
  const { b, festlegen, hochladen } = await wand(
    { printer: 'DNP', mosaik: { gluecksfelder: [13] } },
    { VELMARIS_DRUCK_PRUEFUNG: plan },
  );
  // The running party wants them, whatever the device says.
  b.einstellungen.eventUebernehmen({ id: 'e1', einstellungen: { mosaicSticker: true } });
  await hochladen();
  await festlegen();
  // Index 13 is 12 + 1, so row B, column 2; it is also the lucky field set above, hence the star
  // on its label. Index 14 has none.
  await hochladen(13);
  await hochladen(14);
  // A2 is index 1, the first field of a motif that leaves out index 0.
  assert.deepEqual((await b.fragen('POST', '/api/mosaik/testkachel', {})).antwort, {
    ok: true,
    feld: 'A2',
  });
  assert.deepEqual(readFileSync(`${plan}.log`, 'utf8').trim().split('\n'), [
    'DNP OK',
    'DNP ETIKETT B2 ★',
    'DNP ETIKETT B3',
    'DNP ETIKETT TEST · A2',
  ]);
});

test('stickers are printed one after the other, however many guests upload at once', async () => {
  let [laufend, zusammen, fertig] = [0, 0, 0];
  const system: Betriebssystem = {
    name: 'win32',
    // Stands in for the printing script: `zusammen` keeps the highest number of runs under way at
    // once, and the pause gives a second run time to overlap. The first run reports a paper jam,
    // which must not hold up those behind it.
    async skript() {
      zusammen = Math.max(zusammen, ++laufend);
      await new Promise((weiter) => setTimeout(weiter, 10));
      laufend--;
      fertig++;
      return fertig === 1
        ? { code: 1, ausgabe: '', fehler: 'Papierstau' }
        : { code: 0, ausgabe: '', fehler: '' };
    },
  };
  const { b, hochladen } = await wand({ mosaicSticker: true, printer: 'DNP' }, {}, { system });
  await Promise.all([1, 2, 3, 4].map(() => hochladen()));
  assert.equal((await b.fragen('POST', '/api/mosaik/testkachel', {})).status, 200);
  // Four uploads and the test tile make five runs, never two together; the failed one is not
  // repeated.
  assert.deepEqual([fertig, zusammen], [5, 1]);
});

test('walls fill their gaps without losing the motif of the event', async () => {
  const { b } = await wand();
  b.einstellungen.eventUebernehmen({ id: 'e1', einstellungen: { mosaicMode: 'logo' } });
  const socket = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=mosaic`);
  const nachricht = async () => {
    const roh = await new Promise((da) => socket.once('message', da));
    return JSON.parse(String(roh));
  };
  // The first message after connecting is not about the gaps and is thrown away.
  await nachricht();
  for (const an of [true, false]) {
    // Listening starts before the request, since the message may arrive ahead of the answer and
    // would then be missed.
    const gemeldet = nachricht();
    const { antwort } = await b.fragen('POST', '/api/mosaik/luecken', { an });
    assert.deepEqual(antwort, { ok: true, an });
    const { settings, type } = await gemeldet;
    // The message must carry the event's `logo`, not the `photomosaic` from the box's own
    // settings.
    assert.deepEqual([type, settings.mosaicMode], ['settings', 'logo']);
    assert.equal(settings.mosaik.lueckenJetzt > 0, an);
    assert.equal((await b.fragen('GET', '/api/mosaik/stand')).antwort.lueckenJetzt, an);
  }
  await b.fragen('POST', '/api/mosaik/luecken', { an: true });
  // Reads the saved file, so it shows what would outlast a restart.
  const gefuellt = () =>
    b.daten.loadJson(b.daten.pfad('config', 'settings.json'), b.settings).mosaik.lueckenJetzt > 0;
  await b.fragen('PUT', '/api/settings', { eventName: 'Danach' });
  assert.equal(gefuellt(), true, 'the running party has a name of its own');
  b.einstellungen.eventUebernehmen(null);
  assert.equal(gefuellt(), false, 'an event of the account is a party of its own');
  await b.fragen('POST', '/api/mosaik/luecken', { an: true });
  await b.fragen('PUT', '/api/settings', { eventName: 'Neu', optikEigen: { grund: '#808080' } });
  assert.equal(gefuellt(), true, 'a refused request changes nothing');
  // A project that starts at once is a new party too, so the gaps are open again.
  await b.fragen('POST', '/api/projekte', { name: 'Mia wird sechs', start: 'sofort' });
  assert.equal(gefuellt(), false);
  socket.close();
});
