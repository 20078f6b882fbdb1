/*
 * Checks to which party pictures, greetings and host links belong while a box passes through
 * evenings, mornings, noons and whole weeks. The clock is mocked for the whole process, so a test
 * sets its time before it opens a box and then moves it by hand. The actions go through one set of
 * helpers that ask for the current box on each call, because a restart puts a new one in its
 * place. A table of situations comes first, single rules follow, and at the end random weekends
 * are played on a box and on a model of it side by side.
 */
import assert from 'node:assert/strict';
import { utimesSync, writeFileSync } from 'node:fs';
import { mock, test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { brett, um, wuerfel } from '../../test/brett.ts';
import { OHNE_NAMEN } from '../gemeinsam/eventname.ts';
import { partytag, tagPlus, tagVon } from '../gemeinsam/tage.ts';

/**
 * Days are kept as ISO text, so they can be put before a time of day and compared as strings. The
 * names match the calendar of 2027, and the last two lie exactly one week after the first two.
 */
const [FREITAG, SAMSTAG, SONNTAG, MONTAG, NAECHSTER_FREITAG, NAECHSTER_SAMSTAG] = [
  '2027-06-04',
  '2027-06-05',
  '2027-06-06',
  '2027-06-07',
  '2027-06-11',
  '2027-06-12',
] as const;
const STUNDE_MS = 60 * 60_000;

// Just Date is mocked: timeouts stay real, so requests to the box still get done while the clock
// stands. A time without a zone is read as local time, which suits rules about noon and morning.
mock.timers.enable({ apis: ['Date'], now: new Date(`${FREITAG}T12:00`) });
const image = alsDatenadresse(await testbild());

/** What guests, hosts and the operator of one box do; each answers the party that it came to. */
function leute(b: () => Testbox) {
  let handys = 0;
  /** A guest's phone, perhaps after some time without network. */
  function kopf(wartet: number) {
    // Each call is another phone. The third part is worked out before the count goes up: count 255
    // gives 4 and 255 at the end, count 256 gives 5 and 0.
    const adresse = `192.168.${(handys >> 8) + 4}.${handys++ & 255}`;
    // Spreading 0 adds nothing, so a phone that did not wait sends no header at all instead of a
    // zero.
    return { 'X-Forwarded-For': adresse, ...(wartet && { 'X-Wartet': `${wartet}` }) };
  }
  return {
    // Uploads a picture and returns the party that the box files it under. A wait of some
    // milliseconds puts the picture that far back, both in the header and in the time of the file.
    async foto(wartet = 0) {
      const { name } = (await b().fragen('POST', '/api/photos', { image }, kopf(wartet))).antwort
        .photo;
      // The disk goes by the real clock.
      const zeit = new Date(Date.now() - wartet);
      utimesSync(b().daten.pfad('photos', name), zeit, zeit);
      // The entry is dropped once the file has its new time and before the parties are read, so
      // that the answer rests on the mocked time and not on the moment of the upload.
      b().fotos.fotoIndexVergessen(name);
      return b().fotos.fotoFeierLesen().get(name);
    },
    /** Many at once, without their way through the box. */
    stapel(zahl: number) {
      // The names are made of the mocked millisecond and a counter. A second batch in the same
      // millisecond would write over the first, so the clock has to move between two batches.
      for (let i = 0; i < zahl; i++) {
        const datei = b().daten.pfad('photos', `${Date.now()}-${i}.jpg`);
        writeFileSync(datei, '');
        utimesSync(datei, new Date(), new Date());
      }
      b().fotos.fotoIndexVergessen();
      b().fotos.fotoFeierLesen();
    },
    // The box does not answer with the party here, so it is read from the last entry of the list.
    // That holds as long as nobody else sends a greeting in between.
    async gruss(wartet = 0) {
      const gruss = { art: 'text', text: 'Hoch!' };
      assert.equal((await b().fragen('POST', '/api/gruss', gruss, kopf(wartet))).status, 200);
      return b().grusskiste.gruListe().at(-1)?.feier;
    },
    /** Whose greetings the hosts get with their link; nothing once it is void. */
    async lesen(link: string) {
      // Of the link just the query matters, since it carries what lets the hosts in. It is sent as
      // a request from outside, where being in the box's own network cannot help.
      const frage = `/api/gruesse${new URL(link).search}`;
      const { antwort, status } = await b().fragen('GET', frage, undefined, VON_AUSSEN);
      return status === 200 ? antwort : undefined;
    },
    starten: (id: string) => b().fragen('POST', `/api/projekte/${id}/aktivieren`),
    beenden: () => b().fragen('POST', '/api/projekte/deaktivieren'),
    benennen: (eventName: string) => b().fragen('PUT', '/api/settings', { eventName }),
  };
}

type Schritt =
  'starten' | 'beenden' | 'foto' | 'feiern' | 'neustart' | 'benennen' | 'automatik' | 'konto';
/**
 * An entry without a step just moves the clock, for situations in which time passes and nobody
 * does anything.
 */
type Ablauf = readonly (readonly [tag: string, uhr: string, schritt?: Schritt])[];
/**
 * The batch at 22:00 has eleven pictures, one more than the ten that still count as a few.
 */
const SAMSTAGABEND: Ablauf = [
  [SAMSTAG, '18:00', 'starten'],
  [SAMSTAG, '22:00', 'feiern'],
];
const ENDE: Ablauf = [...SAMSTAGABEND, [SAMSTAG, '23:30', 'beenden']];

/** P is Saturday's party, B the name of the box, N another one. */
const LAGEN: readonly (readonly [
  lage: string,
  ablauf: Ablauf,
  fotos: string,
  gruesse: string,
  link: 'beginnt' | 'gilt' | 'vorbei',
  letzteBilder: string,
])[] = [
  [
    'tried out on Friday, then guests without a project',
    [
      [FREITAG, '15:00', 'starten'],
      [FREITAG, '15:05', 'foto'],
      [FREITAG, '15:10', 'beenden'],
      [FREITAG, '20:00', 'foto'],
    ],
    ...(['B', 'B', 'beginnt', 'B'] as const),
  ],
  [
    'it runs since the eve, when most pictures were taken',
    [
      [FREITAG, '15:00', 'foto'],
      [FREITAG, '18:00', 'starten'],
      [FREITAG, '22:00', 'feiern'],
      [SAMSTAG, '22:00'],
    ],
    ...(['P', 'P', 'gilt', 'P'] as const),
  ],
  ['it runs', [...SAMSTAGABEND, [SAMSTAG, '23:00', 'neustart']], 'P', 'P', 'gilt', 'P'],
  [
    'it ended by itself',
    [
      [SAMSTAG, '18:00', 'automatik'],
      [SAMSTAG, '22:00', 'feiern'],
      [SONNTAG, '12:30', 'automatik'],
      [SONNTAG, '15:00'],
    ],
    ...(['B', 'P', 'gilt', 'P'] as const),
  ],
  [
    'ended by hand, then one more photo',
    [...ENDE, [SAMSTAG, '23:35', 'foto']],
    'B',
    'P',
    'gilt',
    'P',
  ],
  ['a photo at breakfast', [...ENDE, [SONNTAG, '09:30', 'foto']], 'B', 'P', 'gilt', 'P'],
  ['a test photo on Monday', [...ENDE, [MONTAG, '09:30', 'foto']], 'B', 'P', 'gilt', 'P'],
  [
    'a week later, under the same name',
    [...ENDE, [NAECHSTER_SAMSTAG, '20:00', 'foto']],
    ...(['B', 'B', 'gilt', 'P'] as const),
  ],
  [
    'a week later, under a new name',
    [...ENDE, [NAECHSTER_SAMSTAG, '18:00', 'benennen'], [NAECHSTER_SAMSTAG, '20:00', 'foto']],
    ...(['N', 'N', 'vorbei', 'P'] as const),
  ],
  [
    'an event of the account, power off in the night, then no network',
    [
      [SAMSTAG, '18:00', 'konto'],
      [SAMSTAG, '22:00', 'feiern'],
      [SONNTAG, '13:00', 'neustart'],
    ],
    ...(['B', 'P', 'gilt', 'P'] as const),
  ],
  [
    'packed on Friday, after one more photo',
    [...ENDE, [SAMSTAG, '23:35', 'foto'], [NAECHSTER_FREITAG, '14:00']],
    ...(['B', 'B', 'gilt', 'P'] as const),
  ],
  [
    'the box was switched off until the next weekend',
    [
      [SAMSTAG, '18:00', 'automatik'],
      [SAMSTAG, '22:00', 'feiern'],
      [NAECHSTER_SAMSTAG, '17:00', 'neustart'],
      [NAECHSTER_SAMSTAG, '17:00', 'automatik'],
    ],
    ...(['B', 'B', 'gilt', 'P'] as const),
  ],
  [
    'somebody ends it before the next guests come',
    [
      ...SAMSTAGABEND,
      [NAECHSTER_SAMSTAG, '17:00', 'foto'],
      [NAECHSTER_SAMSTAG, '17:05', 'beenden'],
    ],
    ...(['B', 'B', 'gilt', 'P'] as const),
  ],
];

// Each row gets a box of its own, plays its steps and is then asked five things: last pictures,
// greeting, photo, late arrivals and link. Greetings may differ from photos: after the end a new
// photo is the box's own (B), while a greeting still means Saturday's party (P) for some days.
test('a party lasts until the next one begins', async () => {
  for (const [lage, ablauf, fotos, gruesse, link, letzteBilder] of LAGEN) {
    // The row before has left the clock days later, so it goes back to Friday noon before the new
    // box is made.
    mock.timers.setTime(new Date(`${FREITAG}T12:00`).getTime());
    // The helpers get a function and not the box itself. After a restart in the middle of a row
    // they would otherwise go on talking to the old one.
    let b = await testbox({ settings: { eventName: 'Unsere Box', gruss: { an: true } } });
    const { beenden, benennen, foto, gruss, lesen, stapel, starten } = leute(() => b);
    // An event of the account is not created as a project beforehand: it arrives under the fixed
    // id e1 in the middle of the row, but its link is already made here.
    const amKonto = ablauf.some(([, , schritt]) => schritt === 'konto');
    const feier = { name: 'Hochzeit', datum: SAMSTAG, start: 'tag' };
    const id = amKonto ? 'e1' : (await b.fragen('POST', '/api/projekte', feier)).antwort.projekt.id;
    const gastgeberLink = await b.grusskiste.gastgeberLink(id);
    // Whatever is neither the party nor the first one under the box's name counts as N, also
    // undefined and a later party under the same name. So a B says as well that no new party has
    // begun under that name.
    const wer = (schluessel?: string) =>
      schluessel === id ? 'P' : schluessel === 'ev:Unsere Box' ? 'B' : 'N';

    for (const [tag, uhr, schritt] of ablauf) {
      mock.timers.setTime(new Date(`${tag}T${uhr}`).getTime());
      if (schritt === 'starten') await starten(id);
      if (schritt === 'beenden') await beenden();
      if (schritt === 'foto') await foto();
      if (schritt === 'feiern') stapel(11);
      if (schritt === 'benennen') await benennen('Taufe');
      if (schritt === 'automatik') b.projekte.automatik();
      if (schritt === 'konto')
        b.einstellungen.eventUebernehmen({ id, name: 'Hochzeit', einstellungen: {} });
      if (schritt === 'neustart') b = await b.neustart();
    }
    // Asked first, before the checks below add a greeting and pictures of their own.
    assert.equal(wer(b.fotos.feierGemeint('letzte')), letzteBilder, `${lage}: last pictures`);
    assert.equal(wer(await gruss()), gruesse, `${lage}: greetings`);
    assert.equal(wer(await foto()), fotos, `${lage}: photos`);
    // In the row where the party is still to come, the clock stands on Friday, so Saturday 21:00
    // would lie ahead and the wait would be negative.
    if (link !== 'beginnt') {
      // At Saturday 21:00 the party ran in each remaining row. With the clock at 22:00 on that day
      // the wait is one hour, or 3,600,000 ms.
      const seitAbends = Date.now() - new Date(`${SAMSTAG}T21:00`).getTime();
      assert.equal(wer(await foto(seitAbends)), 'P', `${lage}: a late photo`);
      assert.equal(wer(await gruss(seitAbends)), 'P', `${lage}: a late greeting`);
    }
    const gelesen = await lesen(gastgeberLink);
    // A void link leaves undefined here, which becomes 'vorbei' below; a readable one is told
    // apart by whether it still names a beginning.
    const gilt = gelesen && (gelesen.beginnt ? 'beginnt' : 'gilt');
    assert.equal(gilt ?? 'vorbei', link, `${lage}: the hosts' link`);
    // Counted after the late greeting above, so the hosts have to see that one, too.
    const ihre = b.grusskiste.gruListe().filter(({ feier }) => feier === id).length;
    if (gelesen) assert.deepEqual([gelesen.feier, gelesen.anzahl], [id, ihre], lage);
  }
});

// With Sunday as its day, an event that ends on Saturday counts as tried out. Once the day is
// Saturday, the same stretch of time counts as celebrated, and later greetings go to it again. So
// this is worked out from the history when asked, not fixed when the event ends.
test('a party that ran under a wrong date is itself again once the date is right', async () => {
  mock.timers.setTime(new Date(`${SAMSTAG}T18:00`).getTime());
  const b = await testbox({ settings: { eventName: 'Unsere Box', gruss: { an: true } } });
  const { beenden, foto, gruss, lesen } = leute(() => b);
  const feier = { name: 'Hochzeit', datum: SONNTAG, start: 'sofort' };
  const { id } = (await b.fragen('POST', '/api/projekte', feier)).antwort.projekt;
  const link = await b.grusskiste.gastgeberLink(id);
  await foto();
  await beenden();
  await b.fragen('PUT', `/api/projekte/${id}`, { datum: SAMSTAG });
  // The elements are evaluated in order: the greeting is sent first, so the link must already
  // count it.
  assert.deepEqual([await gruss(), (await lesen(link))?.anzahl], [id, 1]);
});

test('a late greeting reaches the last hosts, and stays sealed while the next party is tried out', async () => {
  mock.timers.setTime(new Date(`${SAMSTAG}T18:00`).getTime());
  // Nobody has named this box.
  const b = await testbox({ settings: { gruss: { an: true } } });
  const { beenden, gruss, lesen } = leute(() => b);
  const planen = async (name: string, datum: string) =>
    (await b.fragen('POST', '/api/projekte', { name, datum, start: 'sofort' })).antwort.projekt.id;
  const id = await planen('Hochzeit', SAMSTAG);
  const link = await b.grusskiste.gastgeberLink(id);
  const abends = new Date(`${SAMSTAG}T23:30`).getTime();
  mock.timers.setTime(abends);
  await beenden();
  mock.timers.setTime(new Date(`${MONTAG}T10:00`).getTime());
  await planen('Taufe', NAECHSTER_SAMSTAG);
  // This wait puts the greeting one millisecond after the end of the wedding. No event ran then,
  // but the wedding was still meant. That the next party is being tried out on arrival must not
  // matter.
  assert.equal(await gruss(Date.now() - abends - 1), id);
  const { anzahl, offen } = await lesen(link);
  assert.deepEqual([anzahl, offen], [1, false]);
});

/** A box in the evening of Friday, and the people around it. */
async function freitagabend(eventName = 'Abiball') {
  mock.timers.setTime(um(FREITAG, '20:00'));
  let b = await testbox({ settings: { eventName, gruss: { an: true } } });
  const sie = leute(() => b);
  return {
    ...sie,
    // Handed out as a function, since restarting replaces the variable. Tests have to call it anew
    // each time instead of keeping its result.
    b: () => b,
    async neustart() {
      b = await b.neustart();
    },
    /** More than somebody takes to try the booth. */
    feiern: () => sie.stapel(11),
    async planen(name: string, datum: string, start = 'bereit'): Promise<string> {
      return (await b.fragen('POST', '/api/projekte', { name, datum, start })).antwort.projekt.id;
    },
    // Without a day the event arrives with an empty one, which stands for a day that nobody has
    // said.
    konto: (id: string, datum = '') =>
      b.einstellungen.eventUebernehmen({ id, name: 'Hochzeit', datum, einstellungen: {} }),
    heissen: (feier = '') => b.fotos.feierName(feier),
    gezeigt: async () =>
      (await b.fragen('GET', '/api/photos', undefined, VON_AUSSEN)).antwort.length,
  };
}
/**
 * Moves just the clock. Where a test needs the box to start or end a party by itself, it calls the
 * automatic step after this.
 */
const zeit = (tag: string, uhr: string) => mock.timers.setTime(um(tag, uhr));

test('who comes after noon under the same name begins a new party; at breakfast they see their night', async () => {
  const { b, feiern, foto, gezeigt, gruss, heissen, planen } = await freitagabend();
  feiern();
  zeit(SAMSTAG, '09:30');
  assert.equal(await gezeigt(), 11);
  const hochzeit = await planen('Hochzeit', SAMSTAG, 'tag');
  zeit(SAMSTAG, '12:00');
  b().projekte.automatik();
  feiern();
  zeit(SONNTAG, '12:00');
  b().projekte.automatik();
  zeit(SONNTAG, '12:20');
  assert.equal(await gezeigt(), 0);
  assert.equal(heissen(await foto()), 'Abiball · 6. Juni');
  // The photo above already belongs to the box's new party, yet the greeting goes to the wedding:
  // a picture under the box's name takes over from an earlier party under that name, not from an
  // event.
  assert.equal(await gruss(), hochzeit);

  // Nothing is prepared a week later.
  zeit(NAECHSTER_SAMSTAG, '19:00');
  // The wedding's guests had gone by Sunday noon, 6 June, and five days later, on 11 June at noon,
  // nobody means them any more.
  assert.notEqual(await gruss(), hochzeit);
  feiern();
  const ihre = b().fotos.feierJetzt();
  const link = await b().grusskiste.gastgeberLink(ihre);
  zeit('2027-06-13', '13:00');
  assert.equal(await gezeigt(), 0);
  assert.notEqual(b().fotos.feierJetzt(), ihre);
  assert.equal((await leute(b).lesen(link))?.feier, ihre);
  assert.equal(heissen(ihre), 'Abiball · 12. Juni');
});

test('the hosts of a party on a box without a name read their greetings on the next day', async () => {
  const { b, feiern, gruss, heissen, lesen } = await freitagabend('');
  feiern();
  const feier = await gruss();
  const link = await b().grusskiste.gastgeberLink(feier);
  zeit(SAMSTAG, '13:00');
  // The party ended at noon, but nobody has been photographed since, so it is still the one that
  // is meant. The eleven pictures further down change that.
  assert.equal(await gruss(), feier);
  assert.equal((await lesen(link))?.anzahl, 2);
  feiern();
  assert.equal(heissen(await gruss()), 'Ohne Projekt · 5. Juni');
});

test('screens learn that another party has begun, and not who was there before', async () => {
  const { b, feiern } = await freitagabend();
  const stand = async () => (await b().fragen('GET', '/api/settings')).antwort._feier;
  const heute = await stand();
  assert.doesNotMatch(heute.id, /Abiball/, 'the next guests may read it, too');
  // Without these eleven pictures the party would not be over at noon: up to ten count as a trial,
  // and the same party would go on.
  feiern();
  zeit(SAMSTAG, '12:00');
  assert.notEqual((await stand()).id, heute.id);
});

test('who names the guests of the evening only while they are there takes nothing from them', async () => {
  for (const bisher of ['Abiball', OHNE_NAMEN]) {
    const { b, benennen, feiern, foto, gezeigt, heissen } = await freitagabend(bisher);
    feiern();
    zeit(SAMSTAG, '19:00');
    await foto();
    await b().fragen('POST', '/api/guestbook', { message: 'Hoch!' });
    zeit(SAMSTAG, '19:30');
    // One picture since this morning and no more than a few from before today: the guests are
    // there, so the name becomes theirs, and their picture and guestbook entry stay in view.
    await benennen('Lena & Tom');
    assert.equal(await gezeigt(), 1, bisher);
    assert.equal((await b().fragen('GET', '/api/guestbook')).antwort.length, 1);
    const ihre = b().fotos.feierJetzt();
    assert.equal(heissen(ihre), 'Lena & Tom');
    feiern();
    // In the morning, the next guests are meant.
    zeit(SONNTAG, '10:00');
    // Twelve pictures now date from before this party day, so the name is for the next guests even
    // though it is not yet noon.
    await benennen('Taufe Emil');
    assert.equal(await gezeigt(), 0);
    assert.equal(heissen(ihre), 'Lena & Tom');
  }
});

test('only two parties under one name have their day behind it', async () => {
  const { b, benennen, feiern, heissen } = await freitagabend();
  feiern();
  zeit(SAMSTAG, '20:00');
  feiern();
  await benennen('Lena & Tom');
  const erste = b().fotos.feierJetzt();
  // Nobody has named the next ones.
  zeit(NAECHSTER_SAMSTAG, '20:00');
  feiern();
  // Both are looked up when the second party exists, because only then does the first one need its
  // day behind the name. The index that map passes along is ignored by heissen.
  const namen = [erste, b().fotos.feierJetzt()].map(heissen);
  assert.deepEqual(namen, ['Lena & Tom · 5. Juni', 'Lena & Tom · 12. Juni']);
});

test('an event that nobody has ended is over all the same, and its card says so', async () => {
  const { b, feiern, planen, starten } = await freitagabend();
  const ids = [];
  for (const tag of [FREITAG, SAMSTAG]) ids.push(await planen(tag, tag));
  // Saturday's event is tried out first and Friday's started last, so Friday's is the one left in
  // force that nobody ends.
  for (const id of ids.toReversed()) {
    await starten(id);
    feiern();
    // Gives the second batch other file names than the first and puts a moment between the two
    // starts.
    mock.timers.tick(1000);
  }
  const vorbei = async () =>
    (await b().fragen('GET', '/api/projekte')).antwort.liste.map(
      ({ vorbei }: { vorbei: boolean }) => vorbei,
    );
  zeit(SAMSTAG, '11:00');
  assert.deepEqual(await vorbei(), [false, false]);
  zeit(SAMSTAG, '12:00');
  // Friday's event is over at noon after its day. Saturday's had eleven pictures on Friday as
  // well, but its own day decides, and that lasts until Sunday noon.
  assert.deepEqual(await vorbei(), [true, false]);
});

// The end is found by setting the clock back six hours: 10:00 counts as 04:00 and still belongs to
// Friday, 12:00 counts as 06:00 and belongs to Saturday. From then on Friday's eleven pictures lie
// before the day, and those from breakfast do not prolong anything.
test('a party without a project ends at noon, however many came for breakfast', async () => {
  const { feiern, gezeigt } = await freitagabend('Unsere Box');
  feiern();
  zeit(SAMSTAG, '10:00');
  feiern();
  assert.equal(await gezeigt(), 22);
  zeit(SAMSTAG, '12:00');
  assert.equal(await gezeigt(), 0);
});

test('a new name is that of the next guests, also while the event of the last ones still runs', async () => {
  const { b, beenden, benennen, feiern, gruss, planen, starten } = await freitagabend();
  const hochzeit = await planen('Hochzeit', SAMSTAG);
  zeit(SAMSTAG, '18:00');
  await starten(hochzeit);
  feiern();
  zeit(SONNTAG, '14:00');
  await b().fragen('PUT', '/api/settings?geraet=1', { eventName: 'Taufe Emil' });
  await beenden();
  // An event goes by the name that the box had when it began, here Abiball. The box now has
  // another one, so the wedding is no longer meant, although its guests left just today.
  assert.equal(await gruss(), 'ev:Taufe Emil');
  await benennen('Firma A');
  const a = b().fotos.feierJetzt();
  await benennen('Firma B');
  assert.notEqual(b().fotos.feierJetzt(), a);
});

// As long as there is no picture, a new name is taken as that of the same guests. The link made
// under the misspelled name therefore has to stay valid.
test('a slip in the name that is mended before the first picture changes no party', async () => {
  const { b, benennen, foto, lesen } = await freitagabend('Ana & Jonas');
  const feier = b().fotos.feierJetzt();
  const link = await b().grusskiste.gastgeberLink(feier);
  await benennen('Anna & Jonas');
  zeit(SAMSTAG, '20:00');
  assert.equal(await foto(), feier);
  assert.equal((await lesen(link))?.feier, feier);
});

test('an event of the account goes on after a start without network, until its guests have gone', async () => {
  // The right day, no day, and one of last year must end alike. With Saturday, noon on Sunday
  // decides. The other two go by pictures: on Saturday there is one from before, on Sunday more
  // than ten, so the event is over at noon.
  for (const datum of [SAMSTAG, '', '2026-06-05']) {
    const { b, feiern, foto, konto, neustart } = await freitagabend();
    konto('e1', datum);
    await foto();
    zeit(SAMSTAG, '18:00');
    await neustart();
    assert.equal(b().fotos.feierJetzt(), 'e1', datum);
    feiern();
    zeit(SONNTAG, '02:00');
    await neustart();
    assert.equal(b().fotos.feierJetzt(), 'e1', datum);
    zeit(SONNTAG, '12:00');
    await neustart();
    assert.equal(b().fotos.feierJetzt(), 'ev:Abiball', datum);
  }
});

test('what was prepared for greetings outlives a trial, and no hour opens them by itself', async () => {
  const { b, feiern, gruss, lesen } = await freitagabend('Unsere Box');
  const enthuellung = um(SONNTAG, '11:00');
  await b().fragen('PUT', '/api/settings', { gruss: { titel: 'Für Ida', enthuellung } });
  const link = await b().grusskiste.gastgeberLink();
  feiern();
  zeit(SAMSTAG, '18:00');
  // Friday's eleven pictures brought no greeting, so that evening may have been a trial. The
  // greeting goes to the party that runs now, which also takes over title, hour and link.
  const ihre = await gruss();
  assert.notEqual(ihre, 'ev:Unsere Box');
  const gelesen = await lesen(link);
  assert.deepEqual(
    [gelesen.feier, gelesen.titel, gelesen.enthuellung, gelesen.anzahl],
    [ihre, 'Für Ida', enthuellung, 1],
  );
  feiern();

  // Whoever comes next has a box of his own, and without an hour it stays sealed.
  zeit(SONNTAG, '18:00');
  feiern();
  const naechste = await gruss();
  // The hour was 11:00 on Sunday, so the first box is open by now. The next one has not inherited
  // that hour.
  assert.deepEqual([await gruss(), b().grusskiste.gruOffen(ihre)], [naechste, true]);
  zeit('2027-07-30', '18:00');
  assert.equal(b().grusskiste.gruOffen(naechste), false);
});

test('who prints for the last guests once more takes no link from the next ones', async () => {
  const { b, beenden, feiern, gruss, lesen, planen, starten } = await freitagabend();
  const [hochzeit, taufe] = [
    await planen('Hochzeit', SAMSTAG),
    await planen('Taufe', '2026-06-06'),
  ];
  zeit(SAMSTAG, '18:00');
  await starten(hochzeit);
  feiern();
  zeit(SONNTAG, '14:00');
  await starten(taufe);
  const link = await b().grusskiste.gastgeberLink(taufe);
  feiern();
  zeit(SONNTAG, '20:00');
  await beenden();
  // It still has last year's date.
  assert.equal(await gruss(), taufe);
  zeit(MONTAG, '10:00');
  // The wedding runs for a second time, and that begins no party: of each event just its first
  // stretch counts. The christening stays the last one, and its link stays valid during the
  // reprint and after it.
  await starten(hochzeit);
  const { feier, offen } = await lesen(link);
  assert.deepEqual([feier, offen], [taufe, false]);
  await beenden();
  assert.equal((await lesen(link))?.feier, taufe);
  assert.equal(await gruss(), taufe);
});

test('hour and link of the greetings are set in the days after, with nothing planned or named', async () => {
  const { b, feiern, gruss, lesen } = await freitagabend('Velmaris Event');
  feiern();
  const ihre = await gruss();
  // The guests went on Saturday at noon, and five days later is 10 June at 12:00. At 10:00 they
  // are still just meant, so title and hour go to them and not to the party that runs.
  zeit('2027-06-10', '10:00');
  assert.notEqual(b().fotos.feierJetzt(), ihre);
  const enthuellung = um(NAECHSTER_FREITAG, '18:00');
  await b().fragen('PUT', '/api/settings', { gruss: { titel: 'Unsere Grüße', enthuellung } });
  const gelesen = await lesen(await b().grusskiste.gastgeberLink());
  assert.deepEqual([gelesen.feier, gelesen.enthuellung, gelesen.offen], [ihre, enthuellung, false]);
});

test('on ten weekends nothing goes astray on a whole box', async () => {
  const zufall = wuerfel(5);
  // Needs a list that is not empty and a draw below 1, otherwise the index would miss the list.
  const einer = <T>(liste: readonly T[]) => liste[Math.floor(zufall() * liste.length)] as T;
  for (let woche = 0; woche < 10; woche++) {
    const freitag = tagPlus(FREITAG, 7 * woche);
    mock.timers.setTime(um(freitag, '10:00'));
    let b = await testbox({ settings: { eventName: 'Unsere Box', gruss: { an: true } } });
    const { beenden, benennen, foto, gruss, lesen, stapel, starten } = leute(() => b);
    const tage = new Map<string, string>();
    const links = new Map<string, string>();
    for (const datum of [freitag, tagPlus(freitag, 1), tagPlus(freitag, 2)]) {
      const feier = { name: `Feier am ${datum}`, datum };
      const { id } = (await b.fragen('POST', '/api/projekte', feier)).antwort.projekt;
      tage.set(id, datum);
      links.set(id, await b.grusskiste.gastgeberLink(id));
    }
    // The model is told of the same events as the box, at the same mocked time. An action that
    // reaches just one of them makes all later comparisons worthless.
    const tafel = brett(tage);
    /** Parties that have a greeting: the others under the box's name may have been trials. */
    const begruesst = new Set<string>();
    // The answer of the box is not used: the call lets it notice the current time, as the model
    // does one line earlier.
    const nachsehen = () => {
      tafel.nachsehen(Date.now());
      b.fotos.feierJetzt();
    };
    const geknipst = async () => {
      tafel.knipsen(Date.now());
      assert.equal(await foto(), tafel.um(Date.now()).laeuft);
    };

    const SCHRITTE = {
      foto: geknipst,
      // Ten on both sides and then one that is compared: together eleven, enough to turn a trial
      // into a party in one step.
      async fotos() {
        for (let i = 0; i < 10; i++) tafel.knipsen(Date.now());
        stapel(10);
        await geknipst();
      },
      async gruss() {
        const { laeuft, meint } = tafel.um(Date.now());
        // A party under the box's name that has no greeting yet may have been a trial, so its
        // greeting goes to whatever runs. Once it has one, later greetings follow whom people
        // mean.
        const probe = meint.startsWith('ev:') && !begruesst.has(meint);
        const feier = probe ? laeuft : meint;
        assert.equal(await gruss(), feier);
        begruesst.add(feier);
      },
      async spaetes() {
        // Between zero and twenty whole hours plus one millisecond, so the moment asked for always
        // lies in the past.
        const wartet = Math.round(zufall() * 20) * STUNDE_MS + 1;
        const damals = tafel.um(Date.now() - wartet).laeuft;
        assert.equal(b.fotos.feierUm(Date.now() - wartet), damals);
      },
      async link() {
        const { begann, event, letzte } = tafel.stand();
        for (const [id, link] of links) {
          // A link holds for a party still to come, the one in force and the last one. Just the
          // first kind names its day as the beginning; a void link must give undefined for both
          // values.
          const kommt = (tage.get(id) ?? '') >= partytag() && id !== event && !begann[id];
          const gilt = kommt || id === event || id === letzte;
          const gelesen = await lesen(link);
          const soll = gilt ? [id, kommt ? tage.get(id) : undefined] : [undefined, undefined];
          assert.deepEqual([gelesen?.feier, gelesen?.beginnt], soll);
        }
      },
      async umschalten() {
        // An empty id means that the running event is ended; otherwise one of the three is
        // started, whatever its day.
        const id = tafel.stand().event ? '' : einer([...tage.keys()]);
        if (id) await starten(id);
        else await beenden();
        tafel.umschalten(Date.now(), id);
      },
      async benennen() {
        if (tafel.stand().event) return;
        // The mocked time serves as the name, so none comes twice and each one stands for new
        // guests.
        const name = `${Date.now()}`;
        await benennen(name);
        tafel.benennen(Date.now(), name);
      },
      // The model is not told, because a restart must not change whose anything is.
      async neustart() {
        b = await b.neustart();
      },
    };
    const HAEUFIG = ['foto', 'fotos', 'fotos', 'gruss', 'spaetes', 'link', 'umschalten'] as const;
    const bis = um(tagPlus(freitag, 4), '10:00');
    while (Date.now() < bis) {
      const naechster = Date.now() + Math.ceil(zufall() * 8 * STUNDE_MS);
      // The party day changes at 06:00 and a party without a project ends at 12:00, so both sides
      // are made to look at exactly these times. A step is at most eight hours long, so neither
      // time of the day before can lie in between.
      for (const uhr of ['06:00', '12:00']) {
        const zeit = um(tagVon(new Date(naechster)), uhr);
        if (zeit <= Date.now() || zeit > naechster) continue;
        mock.timers.setTime(zeit);
        nachsehen();
      }
      mock.timers.setTime(naechster);
      nachsehen();
      // Eight equal chances: seven for the frequent steps and one shared by restart and renaming,
      // which makes one in sixteen for each of those two.
      const schritt = einer([...HAEUFIG, einer(['neustart', 'benennen'] as const)]);
      await SCHRITTE[schritt]().catch((fehler) => {
        throw new Error(`week ${woche}, ${new Date()}: ${schritt}: ${fehler.message}`);
      });
      // Moves on by a second so that the next step has its own millisecond, on which file names
      // and box names depend.
      mock.timers.tick(1000);
      nachsehen();
    }
  }
});
