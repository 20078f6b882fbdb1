/*
 * Checks what the console pages are built on: wording of numbers and times, secrets that survive a
 * save from another device, saving with its status display, and sections as tabs. The first test
 * calls plain functions and the second talks to a real test box. The others load a probe page from
 * a server that holds back its answer to a save, so that the test can look at the page while the
 * save is under way.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite, seitenServer } from '../../test/browser.ts';
import { leerErhalten, ohneUnberuehrte } from './gemeinsam/geheimnisse.ts';
import type {} from './public/ui/konsole.ts';
import { datum, dauer, vorZeit, zahl } from './seite/worte.ts';

test('numbers and times in words', () => {
  // vorZeit takes milliseconds and rounds: 59,499 is still 59 s, while 59,500 rounds to 60 s and
  // reads as 1 min. Hours go on up to 47 before days begin. dauer takes seconds and rounds down,
  // so 59 gives 0 min and 3660 gives 1 h 1 min. What is no number or no date gives a dash or an
  // empty text.
  const faelle: [string, string][] = [
    [vorZeit(0), 'vor 0 s'],
    [vorZeit(-1), ''],
    [vorZeit(59_499), 'vor 59 s'],
    [vorZeit(59_500), 'vor 1 min'],
    [vorZeit(89.5 * 60_000), 'vor 2 h'],
    [vorZeit(47.4 * 3_600_000), 'vor 47 h'],
    [vorZeit(47.6 * 3_600_000), 'vor 2 Tagen'],
    [dauer(59), '0 min'],
    [dauer(3660), '1 h 1 min'],
    [dauer(Number.NaN), '—'],
    [zahl(1_234_567), '1.234.567'],
    [zahl('12'), '—'],
    [datum('2027-03-05T12:00'), '05.03.2027'],
    [datum('morgen'), ''],
  ];
  for (const [ist, soll] of faelle) assert.equal(ist, soll);
});

test('a save from another device leaves out the secrets that it received empty', async () => {
  const b = await testbox({
    settings: {
      cloud: { enabled: true, url: 'https://wolke.invalid', key: 'k1', secret: 's1' },
      hashtag: { tag: 'feier', token: 't1' },
    },
  });
  const { antwort: s } = await b.fragen('GET', '/api/settings?geraet=1', undefined, VON_AUSSEN);
  s.cloud.enabled = false;
  // Filled in before leerErhalten looks, so the token is not among the empty ones and gets saved.
  s.hashtag.token = 'neu';
  const teil = ohneUnberuehrte({ cloud: s.cloud, hashtag: s.hashtag }, leerErhalten(s));
  // What came empty in this block is gone, not sent as an empty text; the box then keeps its own
  // values, as the check of key and secret shows.
  assert.deepEqual(teil.cloud, { enabled: false });
  assert.equal((await b.fragen('PUT', '/api/settings', teil)).status, 200);
  const { cloud, hashtag } = b.settings;
  assert.deepEqual(
    [cloud.enabled, cloud.key, cloud.secret, hashtag.token],
    [false, 'k1', 's1', 'neu'],
  );
});

/** A server whose answers to a save wait until the test lets them go. */
const gesendet: unknown[] = [];
/**
 * Answers the latest save. It is set anew with each one, right after the body went into the list,
 * so a test that sees the list grow can call it.
 */
let antworten: ((status: number, inhalt: object) => void) | undefined;
const server = seitenServer((app) => {
  app.get('/api/box-modus', (_, r) => void r.json({}));
  app.put('/api/settings', (anfrage, r) => {
    let text = '';
    anfrage.on('data', (teil) => {
      text += teil;
    });
    anfrage.on('end', () => {
      gesendet.push(JSON.parse(text));
      antworten = (status, inhalt) => void r.status(status).json(inhalt);
    });
  });
  app.get('/probe', (_, r) => {
    r.send(`<!doctype html><link rel="stylesheet" href="/ui/layout.css">
      <body><main class="arbeitsbereich"><div class="innen" data-ohne-reiter>
        <p>Immer da</p>
        <div class="k-abschnitt"><h2>Größe &amp; Maße</h2></div><p id="eins">Eins</p>
        <div class="k-abschnitt"><h2>Druck</h2></div><p id="zwei">Zwei</p>
        <div class="k-abschnitt"><h2>Teilen</h2></div><p id="drei">Drei</p></div></main>
      <script type="module">import '/ui/konsole.js'; import '/ui/huelle.js'; HuelleCockpit();
        window.reiter = VLKonsole.reiter({ wurzel: document.querySelector('.innen'),
          kopf: '.k-abschnitt', namen: { Teilen: 'Ausgabe' } });</script>`);
  });
});

test('three quick changes are one save, and only its answer says that it is kept', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await server}/probe`);
  // The loop assigns the outer variable that the callback reads. The callback runs once the pause
  // of 50 ms is over, so the one save carries the last name.
  const stand = await seite.evaluate(() => {
    let name = '';
    const { geaendert } = window.VLKonsole.autospeichern(() => ({ eventName: name }), 50);
    for (name of ['A', 'An', 'Anna']) geaendert();
    return document.querySelector('.k-speicherstand')?.textContent;
  });
  assert.equal(stand, 'Ungespeichert');
  await seite.waitForFunction(
    () => document.querySelector('.k-speicherstand')?.textContent === 'Speichert …',
  );
  // The list lives as long as the file, so the counts 0, 1 and 2 in this test rely on no earlier
  // test having saved.
  while (gesendet.length === 0) await seite.waitForTimeout(10);
  assert.deepEqual(gesendet, [{ eventName: 'Anna' }]);
  antworten?.(200, { ok: true });
  await seite.waitForSelector('.k-speicherstand[data-stand="gut"]');

  // Ctrl+S saves at once, also without a change; a refusal is told in the server's words.
  await seite.keyboard.press('Control+s');
  while (gesendet.length === 1) await seite.waitForTimeout(10);
  antworten?.(400, { error: 'Text enthält zerstörte Zeichen.' });
  await seite.waitForSelector('.k-speicherstand[data-stand="fehler"]');
  await gesagt(seite, 'Nicht gespeichert: Text enthält zerstörte Zeichen.');

  // What changed while a save was on its way is not saved by its answer.
  const danach = seite.evaluate(async () => {
    const { speichern, standSetzen } = window.VLKonsole;
    const fertig = speichern({ eventName: 'Ben' });
    // Marks a new change while the save is still open; the success that follows must not overwrite
    // it.
    standSetzen('offen', 'Ungespeichert');
    await fertig;
    return document.querySelector('.k-speicherstand')?.textContent;
  });
  while (gesendet.length === 2) await seite.waitForTimeout(10);
  antworten?.(200, { ok: true });
  assert.equal(await danach, 'Ungespeichert');
});

test('the sections of a console page are tabs with addresses of their own', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await server}/probe#reiter-druck`);
  const sichtbar = () =>
    seite.$$eval('.innen > p:not([hidden])', (alle) => alle.map((e) => e.textContent));
  // The paragraph before the first heading belongs to no section and is shown with each tab.
  assert.deepEqual(await sichtbar(), ['Immer da', 'Zwei']);
  await seite.getByRole('tab', { name: 'Druck' }).focus();
  // From the second of three tabs, the first press reaches the last one and the second wraps round
  // to the first.
  await seite.keyboard.press('ArrowRight');
  await seite.keyboard.press('ArrowRight');
  assert.deepEqual(await sichtbar(), ['Immer da', 'Eins']);
  // The address is made from the heading: ö becomes oe, ß becomes ss, and the "&" with its spaces
  // shrinks to one hyphen.
  assert.equal(new URL(seite.url()).hash, '#reiter-groesse-masse');
  await seite.keyboard.press('End');
  // Opened without a part after "#", the page still shows the tab chosen last, so the choice is
  // remembered outside the address.
  await seite.goto(`${await server}/probe`);
  assert.deepEqual(await sichtbar(), ['Immer da', 'Drei']);
});
