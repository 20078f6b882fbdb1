/*
 * Checks the uploads of fonts, pictures, music and announcement clips through the box's own
 * routes, and looks into its folders and settings to see what was really kept. Each test starts a
 * box of its own, so counts begin at zero. The files are made up: the right first bytes or media
 * type, then zeros.
 */
import assert from 'node:assert/strict';
import { existsSync, readdirSync } from 'node:fs';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../test/box.ts';

/**
 * The given beginning, filled with zeros up to `laenge`. `latin1` makes each character one byte,
 * so `\x89` stays a single one. The usual 100 bytes lie above the 64 that an upload needs.
 */
const datei = (anfang: string, laenge = 100) =>
  `data:x;base64,${Buffer.concat([Buffer.from(anfang, 'latin1'), Buffer.alloc(Math.max(0, laenge - anfang.length))]).toString('base64')}`;
const PNG = datei('\x89PNG');

test('fonts are what their bytes say, twenty at most', async () => {
  const b = await testbox();
  const laden = (name: string, inhalt = datei('wOF2')) =>
    b.fragen('POST', '/api/schriften', { name, datei: inhalt });
  const faelle: [string, string, RegExp][] = [
    [' ', datei('wOF2'), /Wie soll die Schrift/],
    ['Haus', datei('wOF2', 63), /leer oder unlesbar/],
    ['Haus', PNG, /keine Schriftdatei/],
    ['Haus', datei('wOF2', 3 * 1024 * 1024 + 1), /groesser als 3 MB/],
  ];
  for (const [name, inhalt, text] of faelle) {
    const { status, antwort } = await laden(name, inhalt);
    assert.equal(status, 400);
    assert.match(antwort.error, text);
  }
  // Refusals come before anything is written, so not even the folder exists.
  assert.ok(!existsSync(b.daten.pfad('schriften')));
  await laden('Größe & Co');
  // Both names come down to `groesse-co`, so the second upload replaces the first and the list
  // keeps one entry.
  const { antwort } = await laden('grösse, co!');
  assert.deepEqual(antwort.schriften, [
    { name: 'grösse, co!', datei: 'groesse-co.woff2', groesse: 100, art: 'woff2' },
  ]);
  const geladen = await fetch(`${b.basis}/eigene-schrift/groesse-co.woff2`);
  assert.equal(geladen.headers.get('Cache-Control'), 'public, max-age=604800');
  // These 19 and `groesse-co` make the full twenty.
  for (let i = 1; i < 20; i++) await laden(`Schrift ${i}`);
  assert.equal((await laden('Eine zu viel')).status, 400);
  assert.ok(!existsSync(b.daten.pfad('schriften', 'eine-zu-viel.woff2')));
  const weg = (name: string) => b.fragen('DELETE', `/api/schriften/${encodeURIComponent(name)}`);
  // Encoded, the slashes reach the route as part of one parameter.
  assert.equal((await weg('../config/license.json')).status, 404);
  assert.equal((await weg('groesse-co.woff2')).antwort.schriften.length, 19);
  assert.equal((await b.fragen('POST', '/api/schriften', {}, VON_AUSSEN)).status, 401);
});

test('pictures are kept by purpose, the newest of each', async () => {
  const b = await testbox();
  const laden = (name: string, zweck?: string, inhalt = PNG) =>
    b.fragen('POST', '/api/bilder', { name, zweck, datei: inhalt });
  assert.match((await laden('x', 'anderes')).antwort.error, /^Unbekannter Zweck \(erlaubt: hint/);
  // Begins like a webp, but bytes 8 to 11 say otherwise.
  assert.match((await laden('x', 'marke', datei('RIFF1234WAVE'))).antwort.error, /kein Bild/);
  const { antwort } = await laden('Großer Auftritt', 'marke');
  assert.equal(antwort.bild.datei, 'marke-grosser-auftritt.png');
  // What tells these names apart is not in the file's.
  const lang = 'Sommerfest der Freiwilligen Feuerwehr Bild';
  for (const name of ['Море', 'Лес', `${lang} 1`, `${lang} 2`]) await laden(name, 'marke');
  // The same name again replaces its own file: one picture and these four stay five.
  const { length } = (await laden('Лес', 'marke')).antwort.bilder;
  assert.equal(length, 5);
  await laden('Paket', 'paket');
  // Without a purpose they become backgrounds. They share their limit of 60 with the five `marke`
  // pictures, which are older and drop out.
  for (let i = 0; i < 60; i++) await laden(`H ${i}`);
  const liste = (await b.fragen('GET', '/api/bilder')).antwort.bilder;
  // 60 and the one package picture, whose group stands ahead of the others.
  assert.deepEqual([liste.length, liste[0].zweck, liste[1].name], [61, 'paket', 'H 0']);
});

const ton = (typ: string) => ({
  daten: `data:${typ};base64,${Buffer.alloc(500).toString('base64')}`,
});
const musik = '/api/videorahmen/musik';

test('a party prepared with other music, or none, plays what is there', async () => {
  const b = await testbox();
  const gespielt = async () => (await b.fragen('GET', '/api/settings')).antwort.videoRahmen.musik;
  await b.fragen('POST', '/api/projekte', { name: 'Taufe', start: 'sofort' });
  const alte = (await b.fragen('POST', musik, ton('audio/mpeg'))).antwort.musik;
  assert.equal(await gespielt(), alte);
  await b.fragen('POST', '/api/projekte', { name: 'Hochzeit', start: 'sofort' });
  // The new party must not bring back another value for `musik`, since there is just the one file.
  assert.equal(await gespielt(), alte);
  const neue = (await b.fragen('POST', musik, ton('audio/ogg'))).antwort.musik;
  assert.equal(await gespielt(), neue);
  await b.fragen('DELETE', musik);
  assert.equal(await gespielt(), null);
});

test('one music file, one clip for a moment', async () => {
  const b = await testbox();
  // Music is taken without parameters after the type; clips, further down, may have them.
  assert.equal((await b.fragen('POST', musik, ton('audio/webm;codecs=opus'))).antwort.ok, false);
  const erste = (await b.fragen('POST', musik, ton('audio/mpeg'))).antwort;
  // File names carry the time in milliseconds; two uploads within the same one would be named
  // alike.
  await new Promise((weiter) => setTimeout(weiter, 2));
  const zweite = (await b.fragen('POST', musik, ton('audio/OGG'))).antwort;
  assert.notEqual(erste.musik, zweite.musik);
  assert.deepEqual(readdirSync(b.daten.pfad('musik')), [zweite.musik]);
  assert.equal(b.settings.videoRahmen.musik, zweite.musik);
  // Sent together, they are worked off one after the other. Which comes last is left open, so the
  // folder is compared with the settings.
  await Promise.all(['audio/wav', 'audio/aac'].map((typ) => b.fragen('POST', musik, ton(typ))));
  assert.deepEqual(readdirSync(b.daten.pfad('musik')), [b.settings.videoRahmen.musik]);
  await b.fragen('DELETE', musik);
  assert.deepEqual(
    [readdirSync(b.daten.pfad('musik')).length, b.settings.videoRahmen.musik],
    [0, null],
  );

  // The moment is looked up before the upload, so an empty body gives 404 here, not 400.
  assert.equal((await b.fragen('POST', '/api/ansage-video/start', {})).status, 404);
  const clip = await b.fragen(
    'POST',
    '/api/ansage-video/bereit',
    ton('video/webm;codecs=vp8,opus'),
  );
  // The moment, the time in base 36 and the extension; the codecs, comma and all, leave no trace.
  assert.match(clip.antwort.datei, /^bereit-\w+\.webm$/);
  assert.equal(b.settings.ansageVideo.bereit, clip.antwort.datei);
});
