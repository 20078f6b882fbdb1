/*
 * Checks to which party photos, guestbook notes, survey answers and greetings belong when names
 * are corrected, parties end, the box restarts or its clock is wrong. Apart from the plain name
 * comparison at the start, the tests drive a whole test box through its routes, mostly move the
 * clock, and then compare what a guest from outside gets to see. They share one mocked clock, so
 * they must run one after another and each sets its own time first. A restart gives back a new
 * box, so `b` has to be reassigned before anything more is asked of it.
 */
import assert from 'node:assert/strict';
import { mkdirSync, renameSync, rmSync, symlinkSync, utimesSync, writeFileSync } from 'node:fs';
import { mock, test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { stetigeZeit } from '../kern/nutzung.ts';
import { istNamenskorrektur } from './namenskorrektur.ts';

const SAMSTAG = '2027-06-05';
const SONNTAG = '2027-06-06';

// Only `Date` is mocked. `performance.now()` goes on in real time, and the mocked clock stands
// still until somebody sets it.
mock.timers.enable({ apis: ['Date'], now: new Date(`${SAMSTAG}T12:00`) });
/**
 * A date and time without a zone is read as local time, so `um` means the hour on the wall
 * wherever the tests run.
 */
const um = (tag: string, uhr: string) => mock.timers.setTime(new Date(`${tag}T${uhr}`).getTime());

/**
 * Puts a file into the folder without the upload route. The file system would stamp it with the
 * real time, so `utimesSync` sets the mocked one. Forgetting the index entry and reading the
 * assignment right away ties the photo to the party that runs now, not to one that runs at a later
 * read.
 */
function knipsen(b: Testbox, name: string) {
  const datei = b.daten.pfad('photos', name);
  writeFileSync(datei, 'x');
  utimesSync(datei, new Date(), new Date());
  b.fotos.fotoIndexVergessen(name);
  b.fotos.fotoFeierLesen();
}
/** More than somebody takes to try the booth. */
function feiern(b: Testbox, wann: string) {
  // Eleven is one more than `EIN_PAAR`, so `letzteBilder` does not dismiss these photos as a few
  // test shots.
  for (let i = 0; i < 11; i++) knipsen(b, `${wann}-${i}.jpg`);
}
/**
 * Asks as a guest and names no party, so the answer is what the box shows by itself. Sorting keeps
 * the order of the list out of the comparison.
 */
const gezeigt = async (b: Testbox) =>
  (await b.fragen('GET', '/api/photos', undefined, VON_AUSSEN)).antwort
    .map(({ name }: { name: string }) => name)
    .sort();
/**
 * A changed name goes through the check given to `namenPruefen`, which decides between a
 * correction and a new party.
 */
const benennen = (b: Testbox, eventName: string) => b.fragen('PUT', '/api/settings', { eventName });

test('a slip in a name is told from another party', () => {
  for (const [neu, bisher, korrigiert] of [
    ['Hochzeit Anna & Jonas', 'Hochzeit Ana & Jonas', true],
    ['Familie Müller-Lüdenscheidt', 'familie Muller Ludenscheidt', true],
    ['Sommerfest Firma Krause', 'Sommerfest Frima Kraus', true],
    ['Anna und Jonas', 'Anna u. Jonas', true],
    ['Ida und Max', 'Ida & Max', true],
    ['Firma B', 'Firma A', false],
    ['Mia wird 8', 'Leo wird 8', false],
    ['Sommerfest 2027', 'Sommerfest 2026', false],
    ['Taufe Emil', 'Hochzeit Anna & Jonas', false],
    ['', 'Hochzeit', false],
  ] as const) {
    // Closeness alone does not decide: 'Firma A' and 'Firma B' differ in one letter and are still
    // two parties.
    assert.equal(istNamenskorrektur(neu, bisher), korrigiert, `${bisher} → ${neu}`);
  }
});

test('a name that is corrected in mid-party keeps its pictures; a new day or name begins another', async () => {
  um(SAMSTAG, '19:00');
  let b = await testbox({ settings: { eventName: 'Hochzeit Ana & Jonas' } });
  knipsen(b, 'a.jpg');
  await b.fragen('POST', '/api/mosaik/luecken', { an: true });
  // One in the morning on Sunday still counts as Saturday's party day. The correction needs that,
  // since it is accepted only if every photo of the party is from the current party day.
  um(SONNTAG, '01:00');
  await benennen(b, 'Hochzeit Anna & Jonas');
  knipsen(b, 'b.jpg');
  b = await b.neustart();
  assert.deepEqual(await gezeigt(b), ['a.jpg', 'b.jpg']);
  assert.ok(b.settings.mosaik.lueckenJetzt, 'the wall goes on, too');
  const { antwort } = await b.fragen('GET', '/api/feiern');
  assert.deepEqual(
    antwort.feiern.map(({ name }: { name: string }) => name),
    ['Hochzeit Anna & Jonas'],
  );
  feiern(b, 'nachts');
  // By noon the party day is Sunday while the photos are Saturday's. One changed letter, Anna to
  // Anne, is therefore no correction any more and begins a new party.
  um(SONNTAG, '12:00');
  await benennen(b, 'Hochzeit Anne & Jonas');
  assert.deepEqual(await gezeigt(b), []);
  await benennen(b, 'Taufe Emil');
  knipsen(b, 'c.jpg');
  assert.deepEqual(await gezeigt(b), ['c.jpg']);
});

test('an event of the account is a party of its own, also after a restart without a network', async () => {
  um(SAMSTAG, '19:00');
  let b = await testbox({ settings: { eventName: 'Unsere Box' } });
  const event = (id: string) => ({ id, name: 'Hochzeit', einstellungen: { countdown: 5 } });
  // A project that the account's event has overruled takes none of the pictures.
  await b.fragen('POST', '/api/projekte', { name: 'Alt', start: 'sofort' });
  b.einstellungen.eventUebernehmen(event('e1'));
  knipsen(b, 'a.jpg');
  assert.equal(b.fotos.feierVon('e1').name, 'Hochzeit');

  um(SAMSTAG, '22:00');
  // The stored event began on this same party day, so the start resumes it without hearing from
  // the account.
  b = await b.neustart();
  assert.deepEqual(await gezeigt(b), ['a.jpg']);
  assert.equal(b.einstellungen.wirksam().countdown, 5, 'guests go on with its looks');
  await b.fragen('POST', '/api/projekte/deaktivieren');
  assert.deepEqual(await gezeigt(b), ['a.jpg'], 'what ends is not what runs');
  b.einstellungen.eventUebernehmen(event('e1'));
  assert.deepEqual(await gezeigt(b), ['a.jpg']);

  // The account still names it when the operator takes the box away.
  feiern(b, 'nachts');
  um(SONNTAG, '08:00');
  // Naming the same event again keeps the day on which it began, Saturday. The restart at 18:00
  // finds neither that day nor a photo from Sunday, and so ends the party.
  b.einstellungen.eventUebernehmen(event('e1'));
  um(SONNTAG, '18:00');
  b = await b.neustart();
  assert.deepEqual(await gezeigt(b), [], 'the box does not keep the last party for another day');
  let gemeldet = 0;
  const { broadcast } = b.hub;
  b.hub.broadcast = (nachricht) => {
    if (nachricht.type === 'settings') gemeldet++;
    broadcast(nachricht);
  };
  // A step that fails before the change must not hold it up: both events below still come into
  // force.
  b.einstellungen.vorFeierwechsel(() => {
    throw new Error('The disk is full');
  });
  b.einstellungen.eventUebernehmen(event('e2'));
  b.einstellungen.eventUebernehmen(event('e3'));
  assert.equal(gemeldet, 2, 'screens hear of a party that looks like the last one');
  knipsen(b, 'b.jpg');
  assert.deepEqual(await gezeigt(b), ['b.jpg']);
});

test('a party that was ended by mistake has what was made until it went on', async () => {
  um(SAMSTAG, '19:00');
  const b = await testbox({ settings: { eventName: 'Unsere Box' } });
  knipsen(b, 'probe.jpg');
  const party = { name: 'Hochzeit', datum: SAMSTAG, start: 'sofort' };
  const { id } = (await b.fragen('POST', '/api/projekte', party)).antwort.projekt;
  um(SAMSTAG, '23:00');
  await b.fragen('POST', '/api/projekte/deaktivieren');
  um(SAMSTAG, '23:05');
  knipsen(b, 'a.jpg');
  await b.fragen('POST', '/api/guestbook', { message: 'Schön war es' }, VON_AUSSEN);
  await b.fragen('POST', '/api/survey', { answers: {} }, VON_AUSSEN);
  await b.fragen('POST', `/api/projekte/${id}/aktivieren`);
  // The party ended at 23:00, so only what was made from then on moves to it. `a.jpg` from 23:05
  // does, `probe.jpg` from 19:00 stays with the basic settings.
  assert.deepEqual(await gezeigt(b), ['a.jpg']);
  for (const weg of ['/api/guestbook', '/api/survey']) {
    const { antwort } = await b.fragen('GET', weg);
    assert.deepEqual(
      antwort.map(({ feier }: { feier: string }) => feier),
      [id],
      weg,
    );
  }
});

test('a log of parties that somebody has damaged keeps no box from starting', async () => {
  um(SAMSTAG, '19:00');
  let b = await testbox({ settings: { eventName: 'Freitag' } });
  await benennen(b, 'Samstag');
  const datei = b.daten.pfad('config', 'feiern.json');
  const zeile = { eigene: 'ev:Freitag', event: '', bis: Date.now() - 3_600_000 };
  for (const frueher of [[null, zeile, { eigene: 5 }], {}]) {
    b.beenden();
    writeFileSync(datei, JSON.stringify({ frueher, feiern: null }));
    b = await b.neustart();
    // The running party comes from the event name in the settings. The log could only change its
    // key through a corrected name, and this one holds none.
    assert.equal(b.fotos.feierJetzt(), 'ev:Samstag');
    const damals = Array.isArray(frueher) ? 'ev:Freitag' : 'ev:Samstag';
    assert.equal(b.fotos.feierUm(zeile.bis - 1), damals);
  }
});

test('what was made while the clock was years away belongs to the party that was due', async () => {
  // Runs once with a project planned for Saturday, which the automatic start begins, and once
  // without, where nothing is started. The late photo must be the only one shown both times.
  for (const geplant of [true, false]) {
    mock.timers.setTime(stetigeZeit());
    const b = await testbox({ settings: { eventName: 'Freitag' } });
    // Two in the morning on Saturday is still Friday's party day, so these eleven photos are from
    // the evening before.
    um(SAMSTAG, '02:00');
    feiern(b, 'freitag');
    const party = { name: 'Hochzeit', datum: SAMSTAG, start: 'tag' };
    if (geplant) await b.fragen('POST', '/api/projekte', party);
    // Until somebody sets it, the clock goes on from where the computer's start has put it.
    mock.timers.setTime(stetigeZeit());
    const { antwort } = await b.fragen('POST', '/api/photos', {
      image: alsDatenadresse(await testbild()),
    });
    um(SAMSTAG, '20:00');
    assert.equal(b.projekte.automatik(), geplant ? 'gestartet' : '');
    assert.deepEqual(await gezeigt(b), [antwort.photo.name]);
  }
});

test('photos whose drive was gone come back to their own party', async () => {
  um(SAMSTAG, '19:00');
  let b = await testbox({ settings: { eventName: 'Hochzeit' } });
  knipsen(b, 'a.jpg');
  const ordner = b.daten.pfad('photos');
  renameSync(ordner, `${ordner}-weg`);
  // A link to a folder that does not exist stands for a drive that is not mounted: the path is
  // there, but nothing can be read behind it.
  symlinkSync(`${ordner}-fehlt`, ordner);
  b = await b.neustart();
  assert.deepEqual(await gezeigt(b), []);
  rmSync(ordner);
  mkdirSync(ordner);
  um(SONNTAG, '12:00');
  await benennen(b, 'Taufe');
  b = await b.neustart();
  knipsen(b, 'b.jpg');
  rmSync(ordner, { recursive: true });
  renameSync(`${ordner}-weg`, ordner);
  b.fotos.fotoIndexVergessen();
  // A photo without an assignment counts as the running party's. Had the box dropped the entry of
  // `a.jpg` while its file was away, the photo would show up here at the christening.
  assert.deepEqual(await gezeigt(b), []);
});

test('what waited in a phone until the next party ran belongs to its own', async () => {
  um(SAMSTAG, '19:00');
  let b = await testbox({ settings: { eventName: 'Hochzeit', gruss: { an: true } } });
  const image = alsDatenadresse(await testbild());
  /** The parties of a photo, a note and a greeting that a guest sent off at that time. */
  const senden = async (uhr: string, tag = SAMSTAG) => {
    // The header carries the waiting time in milliseconds, and `gesendet` takes it off the box's
    // clock. At 11:00 on Sunday, 23:00 on Saturday makes 12 hours, or 43,200,000.
    const wartet = Date.now() - new Date(`${tag}T${uhr}`).getTime();
    const kopf = { ...VON_AUSSEN, 'X-Wartet': String(wartet) };
    const foto = await b.fragen('POST', '/api/photos?source=guest', { image }, kopf);
    const zettel = await b.fragen('POST', '/api/guestbook', { message: 'Hoch!' }, kopf);
    await b.fragen('POST', '/api/gruss', { art: 'text', text: 'Hoch!' }, kopf);
    return [
      b.fotos.fotoFeierLesen().get(foto.antwort.photo.name),
      zettel.antwort.entry.feier,
      b.grusskiste.gruListe().at(-1)?.feier,
    ];
  };
  const alleDrei = (feier: string) => [feier, feier, feier];

  um(SONNTAG, '10:00');
  const party = { name: 'Taufe', datum: SONNTAG, start: 'sofort' };
  const { id } = (await b.fragen('POST', '/api/projekte', party)).antwort.projekt;
  um(SONNTAG, '11:00');
  b = await b.neustart();
  const gemeldet: string[] = [];
  const { broadcast } = b.hub;
  b.hub.broadcast = (nachricht) => {
    gemeldet.push(nachricht.type);
    broadcast(nachricht);
  };
  assert.deepEqual(await senden('23:00'), alleDrei('ev:Hochzeit'));
  assert.deepEqual(await gezeigt(b), []);
  assert.ok(!gemeldet.includes('photo') && !gemeldet.includes('guestbook'), 'no screen shows it');
  // `Hochzeit` ended at 10:00 on Sunday. What was sent at 10:30 lies after that end and goes to
  // the running party.
  assert.deepEqual(await senden('10:30', SONNTAG), alleDrei(id));

  await b.fragen('POST', '/api/projekte/deaktivieren');
  um(SONNTAG, '11:10');
  await b.fragen('POST', `/api/projekte/${id}/aktivieren`);
  // Going on with the party also rewrites the list of ends: the basic settings' stretch from 11:00
  // to 11:10 now carries the project's key, so 11:05 finds it.
  assert.deepEqual(await senden('11:05', SONNTAG), alleDrei(id), 'it was ended by mistake');

  // These ends are stored with a time in 2031. Once the clock is back they lie in the future, and
  // `standUm` skips them; otherwise 12:59 would come before them and go to a party that is over.
  um('2031-01-01', '12:00');
  await b.fragen('POST', '/api/projekte/deaktivieren');
  await benennen(b, 'Unser Laden');
  um(SONNTAG, '13:00');
  assert.deepEqual(
    await senden('12:59', SONNTAG),
    alleDrei('ev:Unser Laden'),
    'the clock was ahead',
  );
});

test('an event page that is made after a party follows what comes, until its last day is over', async () => {
  um(SAMSTAG, '19:00');
  const b = await testbox({ settings: { boxNurFotobox: false, eventName: 'Unsere Box' } });
  await b.fragen('POST', '/api/projekte', { name: 'Hochzeit', datum: SAMSTAG, start: 'sofort' });
  um(SAMSTAG, '23:30');
  await b.fragen('POST', '/api/projekte/deaktivieren');
  const seite = { title: 'Taufe', enabled: true, expires: SONNTAG };
  const { microsite } = (await b.fragen('POST', '/api/microsites', seite)).antwort;
  // `letzteFeier` would still name the wedding that ended at 23:30, but the new page must not be
  // tied to it.
  assert.equal(microsite.feier, undefined);

  // Its last day ends with the night, like the party.
  const vorbei = async () =>
    (await b.fragen('GET', `/api/microsites/public/${microsite.slug}`)).antwort.expired;
  // The calendar already says 7 June, one day past `expires`, but the party day is still the 6th.
  // It changes between this check and the one at 06:00.
  um('2027-06-07', '03:00');
  assert.equal(await vorbei(), undefined);
  um('2027-06-07', '06:00');
  assert.equal(await vorbei(), true);
});
