/*
 * Sends settings jobs to a test box over HTTP and checks both the sentence that comes back and the
 * settings left behind. It covers refusals, merging into blocks, values hidden by a running
 * project, what the reading job holds back, and the support's single-setting job. The steps of a
 * test share one box, so an expected text can depend on what earlier steps have set.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type Testbox, testbox } from '../../test/box.ts';

/**
 * Success and refusal arrive under different names; both come back here as one sentence, so a test
 * compares texts without looking at the status.
 */
const auftrag = async (b: Testbox, art: string, daten?: object): Promise<string> => {
  const { antwort } = await b.fragen('POST', '/api/fern/auftrag', { art, daten });
  return antwort.text ?? antwort.fehler;
};

test('the account sets what the box would take from any other device, and all of it or nothing', async () => {
  const b = await testbox({ settings: { countdown: 5 } });
  // The rows before the last must change nothing, even where valid values stand beside a bad one.
  // In the last, countdown already is 5 and is reported as not taken, while the two print values
  // go through.
  const faelle: [werte: unknown, text: string][] = [
    [null, 'Keine Einstellungen angegeben'],
    [{}, 'Nichts zu ändern'],
    [{ countdown: 4, melden: { puls: 3 } }, 'Nur an der Box selbst einstellbar: melden'],
    [
      {
        countdown: 4,
        wlanTeilen: { an: true, passwort: 'x' },
        hashtag: { token: 'x' },
        ablauf: {},
      },
      'Nicht aus der Ferne einstellbar: wlanTeilen.passwort, hashtag.token, ablauf',
    ],
    [
      { ablauf: { sprachwahl: false }, druck: { kopien: 'zwei' } },
      'druck.kopien: falscher Wert (string statt number)',
    ],
    [
      { druck: { kopien: 2 }, optikEigen: { grund: '#808080' } },
      'Auf dieser Grundfarbe ist weder weiße noch dunkle Schrift gut lesbar.',
    ],
    [
      { countdown: { s: 3 } },
      'Nichts geändert · nicht übernommen (ungültig oder schon so): countdown.s',
    ],
    [
      { countdown: 5, druck: { kopien: 2, versatzH: 1 } },
      'Geändert: druck.kopien, druck.versatzH · nicht übernommen (ungültig oder schon so): countdown',
    ],
  ];
  // A deep copy, because the box changes its settings in place and a plain reference would be
  // compared with itself.
  const vorher = structuredClone(b.settings);
  for (const [werte, text] of faelle) {
    // Looks at what the row before left behind. The last row, which does change something, is
    // therefore checked after the loop.
    assert.equal(JSON.stringify(b.settings), JSON.stringify(vorher), 'a refusal leaves no trace');
    assert.equal(await auftrag(b, 'einstellungen', { werte }), text);
  }
  const { kopien, versatzH } = b.settings.druck;
  assert.deepEqual([kopien, versatzH], [2, 1]);
  const { active } = b.settings;
  // These values lie over the box's own from here on. A countdown of 3 is stored, yet 9 stays in
  // force, so the receipt has to say so.
  const event = { active, countdown: 9, eventName: 'Lena & Tom', mosaicMode: 'logo' };
  b.einstellungen.eventUebernehmen({ name: 'Hochzeit', einstellungen: event });
  assert.equal(
    await auftrag(b, 'einstellungen', { werte: { countdown: 3 } }),
    'Geändert: countdown · das laufende Projekt „Hochzeit“ überdeckt: countdown',
  );
  assert.equal(
    await auftrag(b, 'event', { eventName: 'Gala' }),
    'Event heißt jetzt „Gala" · sichtbar erst nach dem laufenden Projekt „Hochzeit“',
  );
  // The project brings no look of its own, so this receipt has no addition.
  assert.equal(await auftrag(b, 'aussehen', { optik: 'nacht' }), 'Aussehen: Optik nacht');
  // It must differ from the active template; otherwise own and effective choice would be equal and
  // the ending would be missing.
  const andere = b.vorlagen.liste.find(({ id, kind }) => kind === 'single' && id !== active.single);
  const spaeter = ' erst nach dem laufenden Projekt „Hochzeit“';
  // Every row touches a field that the project covers, through four different jobs; just the end
  // of their sentences is the same.
  const faelleSpaeter: [art: string, daten: object][] = [
    ['einstellung', { pfad: 'countdown', wert: 4 }],
    ['mosaik', { mosaicMode: 'overlay' }],
    ['vorlage', { vorlage: andere?.id }],
    ['vorlagePush', { tpl: { name: 'Gala', kind: 'single' }, aktivieren: true }],
  ];
  for (const [art, daten] of faelleSpaeter) {
    const text = await auftrag(b, art, daten);
    assert.ok(text.endsWith(spaeter), text);
  }
});

test('what the account may not send, or leaves out, stays as it is', async () => {
  const b = await testbox();
  // All fields are filled, so that one lost in merging would show. The password matters most: it
  // can't be sent from afar and has to survive by being left out.
  const wlan = { an: true, ssid: 'Saal', passwort: 'geheim', art: 'WPA', text: 'Kommt rein' };
  await b.fragen('PUT', '/api/settings', {
    wlanCode: wlan,
    ohneBetreuer: { an: true, papierAb: 33, akkuAb: 44 },
    texte: { 'sms.text': 'Hallo', 'mail.betreff': 'Euer Foto' },
  });
  // One field per block is sent. In the texts the dot belongs to the name itself, so "sms.text" is
  // one step below its block, although the receipt joins it like a path.
  const werte = {
    wlanCode: { ssid: 'Garten' },
    ohneBetreuer: { an: false },
    texte: { 'sms.text': 'Servus' },
  };
  assert.equal(
    await auftrag(b, 'einstellungen', { werte }),
    'Geändert: wlanCode.ssid, ohneBetreuer.an, texte.sms.text',
  );
  assert.deepEqual(b.settings.wlanCode, { ...wlan, ssid: 'Garten' });
  assert.deepEqual(b.settings.ohneBetreuer, { an: false, papierAb: 33, akkuAb: 44 });
  assert.deepEqual(b.settings.texte, { 'sms.text': 'Servus', 'mail.betreff': 'Euer Foto' });
});

test('the account reads the settings without secrets and large pictures', async () => {
  const b = await testbox();
  // With its prefix this is 5022 characters long, above the 2000 up to which a picture travels.
  const logo = `data:image/png;base64,${'A'.repeat(5000)}`;
  await b.fragen('PUT', '/api/settings', {
    logo,
    aiArt: { key: 'geheim' },
    wlanCode: { ssid: 'x', passwort: 'geheim' },
  });
  const text = await auftrag(b, 'einstellungenLesen');
  // The raw text is searched, so a secret would be found wherever it stood.
  assert.ok(!text.includes('geheim'));
  const { einstellungen, gesperrt, projekt } = JSON.parse(text);
  // The large picture leaves a marker in its place, and without a running project that entry is
  // null.
  assert.deepEqual([einstellungen.logo, projekt], ['[Bild]', null]);
  assert.deepEqual([einstellungen.wlanCode.ssid, einstellungen.druck.kopien], ['x', 1]);
  for (const block of [...gesperrt, 'spec']) assert.ok(!(block in einstellungen), block);
});

test('the support sets a few things, and none to a value that breaks the booth', async () => {
  const b = await testbox();
  const setzen = (pfad: string, wert: unknown) => auftrag(b, 'einstellung', { pfad, wert });
  assert.equal(await setzen('countdown', 5), 'Einstellung countdown: 3 → 5');
  assert.equal(await setzen('druck.maxProStunde', 9), 'Einstellung druck.maxProStunde: 60 → 9');
  // The rules leave the countdown at 5. Unchanged although something else was asked for is what
  // the job takes as a wrong value.
  assert.equal(await setzen('countdown', { a: 1 }), 'countdown: falscher Wert ({"a":1})');
  // This path is not on the support's list, so it is refused before a value is looked at.
  assert.match(await setzen('kiosk.pin', '1'), /nicht aus der Ferne gesetzt werden: kiosk\.pin$/);
  assert.equal(b.settings.countdown, 5);
});
