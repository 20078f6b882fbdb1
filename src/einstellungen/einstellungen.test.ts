/*
 * Checks which settings a box ends up with: stored values mixed over the defaults, old files
 * migrated, and an event laid on top while it runs. The first two tests call the mixing and
 * migrating functions directly. The others start a whole box with testbox, talk to it through its
 * routes and restart it where the point is what comes back from the disk.
 */
import assert from 'node:assert/strict';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import { ALTE_WIRTE, ZENTRALE } from '../gemeinsam/konfiguration.ts';
import { datenordner } from '../kern/speicher.ts';
import { DEFAULT_SETTINGS } from './gemeinsam/vorgaben.ts';
import { einstellungenMischen, migrieren } from './laden.ts';

test('what is stored lies over the defaults, one level deep', () => {
  const s = einstellungenMischen(DEFAULT_SETTINGS, {
    hashtag: { tag: 'hochzeit' },
    anwesenheit: { standby: { enabled: true } },
    logo: null,
    active: null,
    looks: [{ name: 'Warm' }],
    unbekannt: 1,
    ['__proto__']: { polluted: true },
  });
  assert.deepEqual([s.hashtag.tag, s.hashtag.intervallSek], ['hochzeit', 180]);
  // Below the first level nothing is mixed: the stored standby replaces the default one whole, so
  // enabled is all it holds.
  assert.deepEqual(s.anwesenheit.standby, { enabled: true });
  // A stored null counts as a choice for logo, while active falls back to its default.
  assert.deepEqual([s.logo, s.active], [null, DEFAULT_SETTINGS.active]);
  assert.equal((s as { unbekannt?: number }).unbekannt, 1);
  // The computed key above makes __proto__ an own property, as JSON.parse would. A fresh object
  // shows whether mixing it in reached the prototype that all objects share.
  assert.equal(({} as { polluted?: boolean }).polluted, undefined);
  // Writing into the result must not reach the shared defaults, or one box would change them for
  // the next.
  s.gif.bilder = 99;
  assert.equal(DEFAULT_SETTINGS.gif.bilder, 6);
});

test('old files are brought up to date, step by step', () => {
  const daten = datenordner(tempordner());
  const alt = `https://box.${ALTE_WIRTE[0]}/api`;
  const v0 = migrieren(
    { melden: { url: alt, puls: 3 }, update: { url: 'https://meine.example' } },
    daten,
  );
  assert.deepEqual(v0.melden, { url: `${ZENTRALE}/api/box/melden`, puls: 20 });
  assert.deepEqual(v0.update, { url: 'https://meine.example' });
  const v2 = migrieren(
    { schema: 2, melden: { url: alt, puls: 3 }, druck: { limitAktiv: false } },
    daten,
  );
  const druck = { limitAktiv: true };
  // At schema 2 the address is left alone, even an old one, but the later steps still raise puls
  // to 20 and switch limitAktiv on.
  assert.deepEqual(v2, { schema: 5, melden: { url: alt, puls: 20 }, druck });
  assert.equal(migrieren({ schema: 7 }, daten).schema, 5);
});

test('what a party keeps of the settings is brought up to date with them, once', async () => {
  const b = await testbox();
  const feier = { name: 'Gala', start: 'sofort', ausAktuell: false };
  const einstellungen = { bewegungsstart: { enabled: true, schwelle: 9 } };
  await b.fragen('POST', '/api/projekte', { ...feier, einstellungen });
  const datei = b.daten.pfad('config', 'projekte.json');
  const { schema, ...alt } = JSON.parse(readFileSync(datei, 'utf8'));
  assert.equal(schema, b.settings.schema);
  // Stamped with the current schema, the party is not migrated again: bewegungsstart alone does
  // not switch anwesenheit on.
  assert.equal((await b.neustart()).einstellungen.wirksam().anwesenheit.enabled, false);
  writeFileSync(datei, JSON.stringify(alt));
  const neu = (await b.neustart()).einstellungen.wirksam();
  // With the stamp gone the migration runs, and the enabled bewegungsstart turns anwesenheit on;
  // its schwelle of 9 stays.
  assert.deepEqual([neu.anwesenheit.enabled, neu.bewegungsstart.schwelle], [true, 9]);
});

test('neither a damaged settings file nor a full disk stops the start', async (t) => {
  const b = await testbox({
    settings: { eventName: 'GrÃ¼ne Hochzeit', bewegungsstart: { enabled: true } },
  });
  // The name above is UTF-8 read as Latin-1: the two bytes of ü, C3 and BC, became Ã and ¼.
  // Loading puts them back together.
  assert.equal(b.settings.eventName, 'Grüne Hochzeit');
  assert.equal(b.settings.anwesenheit.enabled, true);
  const datei = b.daten.pfad('config', 'settings.json');
  writeFileSync(datei, readFileSync(datei).subarray(0, 900));
  const neu = await b.neustart();
  assert.equal(neu.settings.eventName, 'Grüne Hochzeit');
  assert.equal(neu.daten.selbstreparaturen[0]?.wie, 'Sicherung eingespielt');

  const klage = t.mock.method(console, 'error', () => {});
  rmSync(neu.daten.pfad('config', 'license.json'));
  for (const store of ['settings', 'templates', 'license']) {
    // A directory under the name of the temporary file makes writing that file fail, whatever
    // rights the test runs with.
    mkdirSync(neu.daten.pfad('config', `${store}.json.tmp`)); // no store can be written
  }
  const voll = await neu.neustart();
  assert.equal((await voll.fragen('GET', '/api/settings')).antwort.eventName, 'Grüne Hochzeit');
  assert.equal(klage.mock.callCount(), 3);
});

/**
 * The secrets share one marker, so a single pattern finds them in an answer. Two stand again under
 * spec, a second place from which they could get out.
 */
const GEHEIM = {
  kiosk: { pin: 'GEHEIM-a', salz: 'GEHEIM-b', enabled: true },
  fernsteuerung: { apiPasswort: 'GEHEIM-c' },
  aiArt: { key: 'GEHEIM-d' },
  cloud: { key: 'GEHEIM-e', secret: 'GEHEIM-f' },
  melden: { key: 'GEHEIM-g' },
  hashtag: { token: 'GEHEIM-h' },
  wlanTeilen: { ssid: 'Fotobox', passwort: 'GEHEIM-i' },
  kiDienst: { preise: [{ name: 'GEHEIM-j', bilder: 1, preis: 2 }] },
  webhook: { url: 'https://GEHEIM-k', secret: 'GEHEIM-l', geheimnis: 'GEHEIM-m' },
  nachBild: { argumente: '--token GEHEIM-n' },
  spec: {
    'system-diagnose.fernsteuerung.api-passwort': 'GEHEIM-c',
    'ausgabe-teilen.offline.wlan-passwort': 'GEHEIM-i',
  },
};

test('no secret leaves the box', async () => {
  const b = await testbox({ settings: GEHEIM });
  const von = async (pfad: string, kopf = {}) =>
    (await b.fragen('GET', pfad, undefined, kopf)).antwort;
  const party = { name: 'Gala', start: 'sofort' };
  const { projekt } = (await b.fragen('POST', '/api/projekte', party)).antwort;
  const antworten = {
    projekt: await von(`/api/projekte/${projekt.id}`, VON_AUSSEN),
    aussen: await von('/api/settings', VON_AUSSEN),
    geraetAussen: await von('/api/settings?geraet=1', VON_AUSSEN),
    status: await von('/api/status'),
  };
  for (const [wer, antwort] of Object.entries(antworten)) {
    assert.doesNotMatch(JSON.stringify(antwort), /GEHEIM/, wer);
  }
  const hier = await von('/api/settings');
  assert.deepEqual(hier.kiosk, { enabled: true, gesetzt: true });
  assert.deepEqual(
    [hier.fernsteuerung.apiPasswort, hier.fernsteuerung.passwortGesetzt],
    ['', true],
  );
  assert.equal(hier.wlanTeilen.passwort, 'GEHEIM-i', 'the booth makes a code of it');
  assert.equal(hier.webhook.url, 'https://GEHEIM-k', 'the operator edits it here');
  assert.equal(hier.spec['system-diagnose.fernsteuerung.api-passwort'], '••••••');
  // Covering works on the answer alone. Done on the live settings, it would overwrite the real
  // password with dots.
  assert.equal(b.settings.spec?.['system-diagnose.fernsteuerung.api-passwort'], 'GEHEIM-c');
});

test('an event lies over the device and leaves it as it was', async () => {
  const b = await testbox({ settings: { printer: 'DS620' } });
  const { einstellungen } = b;
  const kennungen: string[] = [];
  einstellungen.beiEvent((kennung) => kennungen.push(kennung));
  const feier = {
    _id: 'e1',
    name: 'Anna & Ben',
    einstellungen: {
      modes: { photo: true },
      printer: 'fremd',
      lookFeier: { wahl: 'aus' },
      logo: null,
      druckGrenzen: null,
    },
  };
  assert.equal(einstellungen.eventUebernehmen(feier), true);
  assert.equal(einstellungen.eventUebernehmen(structuredClone(feier)), false);
  const lesen = async (pfad: string) => (await b.fragen('GET', pfad)).antwort;
  const wirksam = await lesen('/api/settings');
  assert.deepEqual(wirksam.modes, { photo: true });
  assert.equal(wirksam.printer, 'DS620');
  assert.deepEqual(wirksam.druckGrenzen, DEFAULT_SETTINGS.druckGrenzen, 'prints ask for it');
  // logo is listed although null, because its default is null too; printer and druckGrenzen are
  // missing. The order is that of EVENT_EINSTELLUNGEN, not of the event.
  assert.deepEqual(wirksam._event, {
    id: 'e1',
    name: 'Anna & Ben',
    felder: ['modes', 'logo', 'lookFeier'],
  });
  const geraet = await lesen('/api/settings?geraet=1');
  assert.deepEqual(geraet.modes, DEFAULT_SETTINGS.modes);
  einstellungen.eventUebernehmen(null);
  assert.deepEqual((await lesen('/api/settings')).modes, DEFAULT_SETTINGS.modes);
  // Listeners hear of both takeovers, also the one that changed nothing, but not of the event
  // being taken away.
  assert.deepEqual(kennungen, ['e1', 'e1']);
});
