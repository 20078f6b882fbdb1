/*
 * Tests the settings over HTTP on a running test box, where the rules meet storage, live pages and
 * access control. Each test starts its own box, sends bodies through `setzen` and then compares
 * some of three places: the answer, `box.settings` in memory and the file on disk. Within a test
 * the requests build on each other, so their order matters.
 */
import assert from 'node:assert/strict';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { WebSocket } from 'ws';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';

/**
 * Returns the raw text, so that a test can also search it for words that must not be there.
 */
const datei = (box: Testbox) => readFileSync(box.daten.pfad('config', 'settings.json'), 'utf8');
const setzen = (box: Testbox, koerper: unknown, kopf?: Record<string, string>) =>
  box.fragen('PUT', '/api/settings', koerper, kopf);

test('a change reaches file, pages and answer; unknown keys leave no trace', async () => {
  const box = await testbox();
  const socket = new WebSocket(`${box.basis.replace('http', 'ws')}/ws?role=booth`);
  const nachrichten: { type: string; settings?: { countdown: number } }[] = [];
  socket.on('message', (roh) => nachrichten.push(JSON.parse(String(roh))));
  // The first message shows that the connection stands; it takes index 0, and the change is
  // expected at index 1.
  await new Promise((offen) => socket.once('message', offen));

  const { status, antwort } = await setzen(box, { countdown: 7, bezahlung: { an: true } });
  assert.equal(status, 200);
  assert.equal(antwort.settings.countdown, 7);
  assert.equal(JSON.parse(datei(box)).countdown, 7);
  assert.ok(!datei(box).includes('bezahlung'));
  // The answer to the PUT and the message to the pages travel on separate connections, so either
  // may come first. The loop waits only if the second message is not there yet.
  while (nachrichten.length < 2) await new Promise((weiter) => socket.once('message', weiter));
  assert.deepEqual([nachrichten[1]?.type, nachrichten[1]?.settings?.countdown], ['settings', 7]);
  socket.close();

  // After a restart the value can only come from what was stored.
  const neu = await box.neustart();
  assert.equal((await neu.fragen('GET', '/api/settings')).antwort.countdown, 7);
});

test('a refused body changes nothing, wherever in it the fault lies', async () => {
  const box = await testbox();
  const vorher = datei(box);
  // Valid fields that go along with each faulty one. If a body were applied piece by piece,
  // `eventName` would already be "Neu" by the time the fault is found.
  const gut = { eventName: 'Neu', whitelabel: true, druck: { kopien: 3, qrZiel: 'galerie' } };
  const schlecht: [unknown, number, RegExp][] = [
    [{ ...gut, optikEigen: { grund: '#808080' } }, 400, /gut lesbar/],
    [{ ...gut, marke: { domain: 'x' } }, 400, /^Die Domain sieht nicht richtig aus/],
    [{ ...gut, nachBild: { programm: '/gibt/es/nicht' } }, 400, /nicht gefunden/],
    [{ ...gut, texte: { a: 'Gr\uFFFD\uFFFDe' } }, 400, /zerstörte Zeichen/],
  ];
  for (const [koerper, status, text] of schlecht) {
    // The status stays inside `rest` because the name `status` is taken by the expected one.
    const { antwort, ...rest } = await setzen(box, koerper);
    assert.equal(rest.status, status);
    assert.match(antwort.error, text);
  }
  assert.equal(datei(box), vorher);
  assert.equal(box.settings.eventName, JSON.parse(vorher).eventName);
  assert.equal(box.settings.marke, undefined);

  // A disk that takes nothing: the booth goes on with what it had, and says that it failed.
  rmSync(box.daten.pfad('config'), { recursive: true });
  // A plain file now stands where the folder was, so nothing can be written below that path.
  writeFileSync(box.daten.pfad('config'), '');
  assert.equal((await setzen(box, gut)).status, 500);
  assert.equal(box.settings.eventName, JSON.parse(vorher).eventName);
});

test('brand level and white label follow each other', async () => {
  const box = await testbox();
  // Each row starts from the state the previous one left. `whitelabel` alone moves the level to 3
  // or 2; if both are sent, the level decides, as in the third row, where true is turned back to
  // false by level 2.
  const faelle: [unknown, number, boolean][] = [
    [{ whitelabel: true }, 3, true],
    [{ whitelabel: false }, 2, false],
    [{ whitelabel: true, marke: { stufe: 2 } }, 2, false],
    [{ whitelabel: false, marke: { stufe: 1 } }, 1, false],
    [{ marke: { stufe: 3, absenderName: 'Nordlicht' } }, 3, true],
  ];
  for (const [koerper, stufe, whitelabel] of faelle) {
    const { settings } = (await setzen(box, koerper)).antwort;
    assert.deepEqual([settings.marke.stufe, settings.whitelabel], [stufe, whitelabel]);
  }
});

test('a new occasion brings its print sheets, an explicit choice still wins', async () => {
  const box = await testbox();
  const aktiv = async (koerper: unknown) => (await setzen(box, koerper)).antwort.settings.active;
  // A copy taken before any change, used below both for comparison and as an explicit choice.
  const neutral = { ...box.settings.active };
  const hochzeit = await aktiv({ anlass: 'hochzeit' });
  assert.notDeepEqual(hochzeit, neutral);
  await aktiv({ active: neutral });
  // Sending the occasion that is already set is no change, so the sheets chosen by hand stay.
  assert.deepEqual(await aktiv({ anlass: 'hochzeit' }), neutral);
  // Only `single` was chosen explicitly here and must survive the new occasion. The expected
  // `strip` is read back through an empty request, which changes nothing.
  assert.deepEqual(await aktiv({ active: { single: neutral.single }, anlass: 'gala' }), {
    strip: (await aktiv({})).strip,
    single: neutral.single,
  });
  // Clearing the occasion brings the neutral sheets back.
  assert.deepEqual(await aktiv({ anlass: '' }), neutral);
});

test('from another device: only with the key, and without secrets in the answer', async () => {
  const box = await testbox();
  assert.equal((await setzen(box, { countdown: 5 }, VON_AUSSEN)).status, 401);
  const mitKey = { ...VON_AUSSEN, 'X-Velmaris-Key': box.zugang.license.key };
  const geheim = {
    cloud: { key: 'geheim-1', secret: 'geheim-2' },
    aiArt: { key: 'geheim-3' },
    hashtag: { token: 'geheim-4' },
    kiosk: { pin: ' 4711 ' },
  };
  const { status, antwort } = await setzen(box, geheim, mitKey);
  assert.equal(status, 200);
  // The answer says only that a PIN is set. The next two checks search the whole answer, so a
  // secret turning up under any other key would be noticed as well.
  assert.deepEqual(antwort.settings.kiosk, { enabled: false, gesetzt: true });
  assert.ok(!JSON.stringify(antwort).includes('geheim'));
  assert.ok(!JSON.stringify(antwort).includes(box.settings.kiosk.pin));
  assert.equal(box.settings.cloud.secret, 'geheim-2');
  // The PIN was sent with blanks around it and is accepted without them, which shows that it was
  // trimmed before being stored.
  assert.equal((await box.fragen('POST', '/api/kiosk/pin', { pin: '4711' })).status, 200);
});

test('a page may write back everything that it read, also while an event runs', async () => {
  const box = await testbox();
  // Fills keys whose stored form differs from what was sent, or which hold secrets, because those
  // are the likeliest to change when they are read and written back.
  await setzen(box, {
    anlass: 'hochzeit',
    logo: 'data:image/png;base64,AA',
    looks: [{ name: 'Glam', hell: 120 }],
    playlist: { slides: [{ title: 'Hallo' }] },
    profile: { liste: [{ name: 'Schnell' }] },
    vermietung: { name: 'Nordlicht', sichtbar: { hero: false } },
    webseite: { texte: { titel: 'Wir' } },
    melden: { key: 'ABC' },
    cloud: { secret: 'geheim' },
    kiosk: { pin: '4711' },
    front: { elements: [{ type: 'text', content: 'Los' }] },
  });
  // Lays the settings of an event over those of the box, so that the round trip is also tried in
  // that state.
  box.einstellungen.eventUebernehmen({ name: 'Gala', einstellungen: { countdown: 9 } });
  const vorher = structuredClone(box.settings);
  const gelesen = (await box.fragen('GET', '/api/settings?geraet=1')).antwort;
  assert.equal((await setzen(box, gelesen)).status, 200);
  // Covers the secrets too: whatever the answer shows in their place must not overwrite them.
  assert.deepEqual(box.settings, vorher);
});

test('it is known which paths a request can set', async () => {
  const { nimmt } = (await testbox()).regelwerk;
  const pfade = ['countdown', 'druck.qrImmer', 'kiosk.pin', 'texte.mail.betreff', 'tv.takt'];
  const andere = ['bezahlung.preis', 'druck.kopien', 'kiosk.gpu', 'front.farbe', '__proto__.x'];
  // `filter` keeps the order, so one comparison proves that the first list is accepted in full and
  // nothing of the second. In "texte.mail.betreff" the part after the first dot is a single key
  // that contains a dot itself.
  assert.deepEqual([...pfade, ...andere].filter(nimmt), pfade);
});

test('hostile bodies meet an answer, not the object behind them', async () => {
  const box = await testbox();
  const vorher = structuredClone(box.settings);
  const headers = { 'Content-Type': 'application/json' };
  // Written as raw JSON because `__proto__` in an object literal would set the prototype and be
  // lost on the way, whereas `JSON.parse` makes it an ordinary own key.
  const koerper = [
    '{"__proto__":{"countdown":9},"constructor":{"prototype":{}}}',
    '{"druck":{"__proto__":{"qrImmer":true}},"wand":{"zeigen":{"__proto__":1}}}',
    '{"eventName":{"toString":1},"looks":[{"name":{"toString":1}}],"lockruf":{"pause":{"valueOf":1}}}',
    '{"survey":{"questions":[{"label":[[{"toString":1}]]}]}}',
    '[1,2]',
  ];
  for (const body of koerper) {
    const { status } = await fetch(`${box.basis}/api/settings`, { method: 'PUT', body, headers });
    // Such bodies are not refused: what doesn't fit is ignored, even a list in place of an object,
    // and the settings stay as they were.
    assert.equal(status, 200, body);
  }
  assert.deepEqual(box.settings, vorher);
  // A fresh object would show `countdown` if the shared prototype of all objects had been changed.
  assert.equal(({} as { countdown?: number }).countdown, undefined);
});
