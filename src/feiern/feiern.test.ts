/*
 * Runs test boxes against a clock that the tests set, and checks to which party pictures,
 * guestbook entries and greetings belong. A test moves the time, changes the running party by a
 * request or directly in the settings, lets guests make something and then asks what is shown or
 * where it was filed. The clock is shared by all tests here, so each one that builds a box sets
 * the time first. A restart answers a new box, which has to take the place of the old one in `b`.
 * Only the comparison of names needs no box.
 */
import assert from 'node:assert/strict';
import { mkdirSync, renameSync, rmSync, symlinkSync, utimesSync, writeFileSync } from 'node:fs';
import { mock, test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { istNamenskorrektur } from './namenskorrektur.ts';

const SAMSTAG = '2027-06-05';
const SONNTAG = '2027-06-06';

// Only `Date` is replaced, so real timers go on running. The clock stands still until `um` sets
// it, and times without a zone are local ones.
mock.timers.enable({ apis: ['Date'], now: new Date(`${SAMSTAG}T12:00`) });
const um = (tag: string, uhr: string) => mock.timers.setTime(new Date(`${tag}T${uhr}`).getTime());

function knipsen(b: Testbox, name: string) {
  const datei = b.daten.pfad('photos', name);
  writeFileSync(datei, 'x');
  // The file system stamps a file with the real time, so the time of the test has to be written
  // onto it afterwards.
  utimesSync(datei, new Date(), new Date());
  b.fotos.fotoIndexVergessen(name);
  b.fotos.fotoFeierLesen();
}
/** More than somebody takes to try the booth. */
function feiern(b: Testbox, wann: string) {
  for (let i = 0; i < 11; i++) knipsen(b, `${wann}-${i}.jpg`);
}
/**
 * The names that a guest from outside gets to see, sorted so that the order of the gallery does
 * not matter.
 */
const gezeigt = async (b: Testbox) =>
  (await b.fragen('GET', '/api/photos', undefined, VON_AUSSEN)).antwort
    .map(({ name }: { name: string }) => name)
    .sort();
const benennen = (b: Testbox, eventName: string) => b.fragen('PUT', '/api/settings', { eventName });

// The number of changed letters does not decide alone: "Ana" and "Anna" are one party, but "2026"
// and "2027" also differ in a single character and are two.
test('a slip in a name is told from another party', () => {
  for (const [neu, bisher, korrigiert] of [
    ['Hochzeit Anna & Jonas', 'Hochzeit Ana & Jonas', true],
    ['Familie Müller-Lüdenscheidt', 'familie Muller Ludenscheidt', true],
    ['Sommerfest Firma Krause', 'Sommerfest Frima Krause', true],
    ['Kindergeburtstag Mia', 'Kindergeburtstag Ben', false],
    ['Mia', 'Lea', false],
    ['Anna und Jonas', 'Anna u. Jonas', true],
    ['Ida und Max', 'Ida & Max', true],
    ['Firma B', 'Firma A', false],
    ['Mia wird 8', 'Leo wird 8', false],
    ['Sommerfest 2027', 'Sommerfest 2026', false],
    ['Taufe Emil', 'Hochzeit Anna & Jonas', false],
    ['', 'Hochzeit', false],
  ] as const) {
    // The table names the new name first, while the message shows the old one first.
    assert.equal(istNamenskorrektur(neu, bisher), korrigiert, `${bisher} → ${neu}`);
  }
});

test('a name that is corrected in mid-party keeps its pictures; a new day or name begins another', async () => {
  um(SAMSTAG, '19:00');
  let b = await testbox({ settings: { eventName: 'Hochzeit Ana & Jonas' } });
  knipsen(b, 'a.jpg');
  await b.fragen('POST', '/api/mosaik/luecken', { an: true });
  // One o'clock on Sunday still belongs to Saturday's party, so the date alone must not begin
  // another one.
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
  um(SONNTAG, '12:00');
  // Again only one letter changes, but now it is noon after a night with 11 more pictures. The
  // same kind of correction therefore begins a new party with an empty gallery.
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
  // The event is not handed over again after this start, so the box has to know from its own files
  // that it still runs.
  b = await b.neustart();
  assert.deepEqual(await gezeigt(b), ['a.jpg']);
  assert.equal(b.einstellungen.wirksam().countdown, 5, 'guests go on with its looks');
  await b.fragen('POST', '/api/projekte/deaktivieren');
  assert.deepEqual(await gezeigt(b), ['a.jpg'], 'what ends is not what runs');
  b.einstellungen.eventUebernehmen(event('e1'));
  assert.deepEqual(await gezeigt(b), ['a.jpg']);

  // The account still names it when the operator takes the box away.
  feiern(b, 'nachts');
  // The account names the event again on the next morning. That must not prolong it: at 18:00 the
  // restarted box shows none of its pictures.
  um(SONNTAG, '08:00');
  b.einstellungen.eventUebernehmen(event('e1'));
  um(SONNTAG, '18:00');
  b = await b.neustart();
  assert.deepEqual(await gezeigt(b), [], 'the box does not keep the last party for another day');
  let gemeldet = 0;
  const { broadcast } = b.hub;
  // Counts the messages about settings and still passes each one on to the screens.
  b.hub.broadcast = (nachricht) => {
    if (nachricht.type === 'settings') gemeldet++;
    broadcast(nachricht);
  };
  // A listener that fails must not stop the change of party; both events below still have to take
  // over.
  b.einstellungen.vorFeierwechsel(() => {
    throw new Error('The disk is full');
  });
  b.einstellungen.eventUebernehmen(event('e2'));
  // Name and settings equal those of the event before, only the id differs, and yet this has to be
  // reported as a change.
  b.einstellungen.eventUebernehmen(event('e3'));
  assert.equal(gemeldet, 2, 'screens hear of a party that looks like the last one');
  knipsen(b, 'b.jpg');
  assert.deepEqual(await gezeigt(b), ['b.jpg']);
});

test('what guests made stays with the party at which they made it', async () => {
  um(SAMSTAG, '14:00');
  const b = await testbox({ settings: { eventName: 'Unsere Box' } });
  const planen = async (name: string, datum: string, start: string) =>
    (await b.fragen('POST', '/api/projekte', { name, datum, start })).antwort.projekt.id;
  const beenden = () => b.fragen('POST', '/api/projekte/deaktivieren');
  const bilder = (feier: string) => b.fotos.listPhotos(feier).length;

  // Started once more for a reprint, a party takes over none of the guests who came after it.
  const taufe = await planen('Taufe', SAMSTAG, 'sofort');
  feiern(b, 'taufe');
  await beenden();
  um(SAMSTAG, '20:00');
  feiern(b, 'abends');
  await b.fragen('POST', '/api/guestbook', { message: 'Schön war es' }, VON_AUSSEN);
  um(SAMSTAG, '22:30');
  await b.fragen('POST', `/api/projekte/${taufe}/aktivieren`);
  // A party without a project goes by `ev:` and the name of the box. Its 11 evening pictures stay
  // there, though the christening runs again since 22:30.
  assert.deepEqual([bilder(taufe), bilder('ev:Unsere Box')], [11, 11]);
  // The entry was written between the two runs of the christening, so its guestbook stays empty.
  assert.deepEqual((await b.fragen('GET', '/api/guestbook')).antwort, []);

  // Nobody has ended it, and its guests are still there for a brunch.
  um(SONNTAG, '13:00');
  feiern(b, 'brunch');
  um(SONNTAG, '17:00');
  // The day of this party is today, so it takes over at once. The 11 pictures of the brunch, taken
  // before, stay with the christening and make 22.
  const firma = await planen('Firma', SONNTAG, 'tag');
  assert.equal(b.fotos.feierJetzt(), firma);
  assert.deepEqual([bilder(taufe), bilder(firma)], [22, 0]);
});

test('a log of parties that somebody has damaged keeps no box from starting', async () => {
  um(SAMSTAG, '19:00');
  let b = await testbox({ settings: { eventName: 'Freitag' } });
  await benennen(b, 'Samstag');
  const datei = b.daten.pfad('config', 'feiern.json');
  const zeile = { eigene: 'ev:Freitag', event: '', bis: Date.now() - 3_600_000 };
  // The first content mixes one good line with a `null` and an incomplete entry; the second is no
  // list at all.
  for (const frueher of [[null, zeile, { eigene: 5 }], {}]) {
    b.beenden();
    writeFileSync(datei, JSON.stringify({ frueher, feiern: null }));
    b = await b.neustart();
    assert.equal(b.fotos.feierJetzt(), 'ev:Samstag');
    const damals = Array.isArray(frueher) ? 'ev:Freitag' : 'ev:Samstag';
    // One millisecond before its end the good line still counts, although its neighbours are
    // broken. Without a list nothing earlier is known, and the present party answers.
    assert.equal(b.fotos.feierUm(zeile.bis - 1), damals);
  }
});

test('photos whose drive was gone come back to their own party', async () => {
  um(SAMSTAG, '19:00');
  let b = await testbox({ settings: { eventName: 'Hochzeit' } });
  knipsen(b, 'a.jpg');
  const ordner = b.daten.pfad('photos');
  renameSync(ordner, `${ordner}-weg`);
  // A link to a target that does not exist stands in for the missing drive: the path is there, but
  // nothing can be read from it.
  symlinkSync(`${ordner}-fehlt`, ordner);
  b = await b.neustart();
  assert.deepEqual(await gezeigt(b), []);
  // This removes only the link; the pictures lie in the renamed folder.
  rmSync(ordner);
  mkdirSync(ordner);
  um(SONNTAG, '12:00');
  await benennen(b, 'Taufe');
  b = await b.neustart();
  knipsen(b, 'b.jpg');
  rmSync(ordner, { recursive: true });
  renameSync(`${ordner}-weg`, ordner);
  b.fotos.fotoIndexVergessen();
  // `b.jpg` went with its folder and `a.jpg` is back. The empty list shows that the old picture
  // was not given to the party that runs now.
  assert.deepEqual(await gezeigt(b), []);
});

test('what waited in a phone until the next party ran belongs to its own', async () => {
  um(SAMSTAG, '19:00');
  let b = await testbox({ settings: { eventName: 'Hochzeit', gruss: { an: true } } });
  const image = alsDatenadresse(await testbild());
  /** The parties of a photo, a note and a greeting that a guest sent off at that time. */
  const senden = async (uhr: string, tag = SAMSTAG) => {
    // The header tells how many milliseconds the phone has held the item back. Sent at 11:00 on
    // Sunday, something from 23:00 on Saturday has waited 12 hours, which is 43200000.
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
  // Records the kinds of messages from here on, to prove that a late item for an earlier party
  // reaches no screen.
  b.hub.broadcast = (nachricht) => {
    gemeldet.push(nachricht.type);
    broadcast(nachricht);
  };
  assert.deepEqual(await senden('23:00'), alleDrei('ev:Hochzeit'));
  assert.deepEqual(await gezeigt(b), []);
  assert.ok(!gemeldet.includes('photo') && !gemeldet.includes('guestbook'), 'no screen shows it');
  // Half past ten lies after the start of the christening at 10:00, so the same delay by phone
  // leads to the running party here.
  assert.deepEqual(await senden('10:30', SONNTAG), alleDrei(id));

  // The party changes while the clock is years ahead, and then the clock is put right. The item
  // from 12:59 seems older than the start of the party, but must still go to it.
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
  // No party runs at this moment, so the page is tied to none, not even to the one that has just
  // ended.
  assert.equal(microsite.feier, undefined);

  // Its last day ends with the night, like the party.
  const vorbei = async () =>
    (await b.fragen('GET', `/api/microsites/public/${microsite.slug}`)).antwort.expired;
  // The page expires with 6 June, yet at 03:00 on the 7th it is still open. By 06:00 it is over.
  um('2027-06-07', '03:00');
  assert.equal(await vorbei(), undefined);
  um('2027-06-07', '06:00');
  assert.equal(await vorbei(), true);
});
