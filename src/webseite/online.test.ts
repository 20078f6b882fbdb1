/*
 * Tests how a box puts its website online and keeps it in step with the platform, from the first
 * switch to requests, status reports and orders from the account. `aufbau` prepares box and
 * platform for most tests; calls then go through the box's own interface or straight to its sync.
 * What the box sent is read from the recorded requests, and what the platform holds from its map
 * of pages. Failures are staged by `laune`, which spoils the answers, and `verschluckt`, which
 * picks requests by their content.
 */
import assert from 'node:assert/strict';
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import type { Testbox } from '../../test/box.ts';
import { type Plattform, plattform } from '../../test/plattform/dienst.ts';
import { paar } from '../../test/zentrale/paar.ts';
import { BILD_WIRTE, PLATTFORM } from '../gemeinsam/konfiguration.ts';
import { tagPlus, tagVon } from '../gemeinsam/tage.ts';
import type { Buchung } from '../vermietung/gemeinsam/buchung.ts';
import { kurzHash } from '../vermietung/links/links.ts';
import { webseiteStati } from './buchungsstaende.ts';

const TAG = tagPlus(tagVon(), 200);
const WEBSEITE = {
  texte: { titel: 'Lächeln' },
  bilder: { titel: 'webseite-a.jpg', galerie: ['b.png'] },
};

/**
 * Each picture file holds its own name as content, so a fetched picture shows by its text which
 * one it is. The website is saved but not yet online; each test does that itself.
 */
async function aufbau(settings = {}) {
  const { b, z } = await paar({
    settings: { boxNurFotobox: false, vermietung: { name: 'Fotobox Müller' }, ...settings },
  });
  const p = plattform(z);
  mkdirSync(b.daten.pfad('bilder'), { recursive: true });
  for (const bild of ['webseite-a.jpg', 'b.png']) writeFileSync(b.daten.pfad('bilder', bild), bild);
  await b.fragen('PUT', '/api/settings', { webseite: WEBSEITE });
  // The tests leave out `an` to ask about a name without switching anything.
  const schalten = (name: string, an?: boolean) =>
    b.fragen('POST', '/api/webseite/online', { name, an });
  const stand = async () => (await b.fragen('GET', '/api/webseite/online')).antwort;
  // Bodies of the box's website requests in the order they were recorded, so `at(-1)` is the
  // latest step and a difference in length tells how many a sync took.
  const schritte = () =>
    z.anfragen.filter(({ weg }) => weg === 'POST /api/box/webseite').map(({ koerper }) => koerper);
  return { b, p, z, schalten, schritte, stand };
}

const online = (p: Plattform) => [...p.seiten].filter(([, { an }]) => an).map(([name]) => name);
const buchungen = async (b: Testbox): Promise<Buchung[]> =>
  (await b.fragen('GET', '/api/bookings')).antwort;

test('a website goes online with its pictures, follows each change, moves, and goes', async () => {
  const { b, p, schalten, schritte, stand, z } = await aufbau();
  // The suggestion comes from the business name, with ü written as ue and the space as a hyphen. A
  // name that starts with a hyphen is refused with 400.
  assert.deepEqual(
    [
      (await stand()).vorschlag,
      (await schalten('-x')).status,
      (await schalten('nord')).antwort.frei,
    ],
    ['fotobox-mueller', 400, true],
  );
  // Blanks around the name and capitals are tolerated: " Nord " goes online as "nord".
  const { antwort } = await schalten(' Nord ', true);
  assert.deepEqual(
    [antwort.an, antwort.name, antwort.adresse, antwort.fehler],
    [true, 'nord', `${z.basis}/s/nord`, ''],
  );
  const { bildAdressen, webseite } = p.seiten.get('nord')!.stand!;
  assert.equal(webseite?.texte.titel, 'Lächeln');
  assert.deepEqual(Object.keys(bildAdressen), ['webseite-a.jpg', 'b.png']);
  const bild = await fetch(bildAdressen['b.png']!);
  assert.deepEqual([bild.headers.get('content-type'), await bild.text()], ['image/png', 'b.png']);

  // The address is known now, and stands in the links; from then on nothing changes.
  await b.webseitenabgleich.webseiteAbgleichen();
  // Counted after one more sync, because that one still sends the links with the new address. The
  // next has nothing to tell and makes a single request without `stand`.
  const vorher = schritte().length;
  await b.webseitenabgleich.webseiteAbgleichen();
  assert.deepEqual([schritte().length - vorher, schritte().at(-1).stand], [1, undefined]);
  // The settings go on naming b.png; with its file gone, the picture has to drop out of the
  // published addresses without stopping the sync.
  rmSync(b.daten.pfad('bilder', 'b.png'));
  await b.fragen('PUT', '/api/settings', { webseite: { ...WEBSEITE, texte: { titel: 'Neu' } } });
  await b.webseitenabgleich.webseiteAbgleichen();
  assert.equal(p.seiten.get('nord')!.stand!.webseite?.texte.titel, 'Neu');
  assert.deepEqual(Object.keys(p.seiten.get('nord')!.stand!.bildAdressen), ['webseite-a.jpg']);

  assert.equal((await schalten('sued', true)).status, 200);
  // The move tells the platform the old name, so that nord goes off as sued comes on and no second
  // page stays online.
  assert.deepEqual([schritte().at(-1).alterName, online(p)], ['nord', ['sued']]);
  // Still the two uploads of the beginning: neither the new title nor the move sends a picture
  // again.
  assert.equal(schritte().filter(({ schritt }) => schritt === 'bild').length, 2);

  // The switch counts, although a sync with the state before it is still under way.
  let antworten = () => {};
  // Holds the answer back until `antworten` is called. Resolving with false then lets the request
  // through as usual.
  p.verschluckt = () =>
    new Promise((weiter) => {
      antworten = () => weiter(false);
    });
  const bisher = schritte().length;
  const laufend = b.webseitenabgleich.webseiteAbgleichen();
  // The sync has to be caught in the middle of a request; only then may the hook be replaced, so
  // that later requests pass while this one hangs.
  await bis(() => schritte().length > bisher);
  p.verschluckt = () => false;
  const schalter = schalten('sued', false);
  // Another round trip to the box, so that the switch is under way before the held answer is
  // released.
  await stand();
  antworten();
  const [aus] = await Promise.all([schalter, laufend]);
  assert.deepEqual([aus.status, aus.antwort.an, online(p)], [200, false, []]);
});

test('whatever the platform does, the page says what is true, and one website is online', async () => {
  const { b, p, schalten, stand, z } = await aufbau();
  // The page belongs to another key, so the box gets a 409 and keeps neither the name nor the
  // switch.
  p.seiten.set('meins', { key: 'fremd', an: true, aufrufe: {} });
  const vergeben = await schalten('meins', true);
  assert.deepEqual(
    [vergeben.status, vergeben.antwort.error, vergeben.antwort.an, vergeben.antwort.name],
    [409, 'Diese Adresse ist schon vergeben. Bitte eine andere wählen.', false, ''],
  );
  p.seiten.clear();
  await schalten('nord', true);

  const fern = `${new URL(z.basis).host} ist gerade nicht erreichbar. Bitte versuch es später noch einmal.`;
  // Three kinds of useless answer end in the same sentence naming the host, whereas the text that
  // comes with a 503 is passed on. Each time the box answers 502 and nord stays online, both in
  // its own state and on the platform.
  for (const [laune, fehler] of [
    ['nichts', fern],
    ['webseite', fern],
    ['unsinn', fern],
    ['503', 'Wartung'],
  ] as const) {
    z.laune = laune;
    const { antwort, status } = await schalten('sued', true);
    assert.deepEqual(
      [status, antwort.error, antwort.name, antwort.an],
      [502, fehler, 'nord', true],
    );
    assert.deepEqual(online(p), ['nord'], laune);
  }
  z.laune = 'gut';
  // A sync that succeeds also clears the error the failed attempts left behind.
  await b.webseitenabgleich.webseiteAbgleichen();
  assert.equal((await stand()).fehler, '');

  // It dies between the pictures; those that arrived need not go again.
  for (const bild of ['webseite-a.jpg', 'b.png'])
    writeFileSync(b.daten.pfad('bilder', bild), 'neu!');
  // Both files have new content, but the upload of b.png fails. The switch reports 502, yet the
  // website counts as online, since it was so before.
  p.verschluckt = ({ datei }) => datei === 'b.png';
  assert.equal((await schalten('nord', true)).status, 502);
  assert.equal((await stand()).an, true);
  p.verschluckt = () => false;
  const vorher = z.ablage.size;
  assert.equal((await schalten('nord', true)).status, 200);
  // The second try adds one picture to the store, not two: webseite-a.jpg had arrived and was
  // noted before the failure.
  assert.equal(z.ablage.size, vorher + 1);

  // It has moved the website, and dies before it says so.
  p.verschluckt = ({ stand }) => stand !== undefined;
  // The box never got the answer to its move, so it still holds nord while the platform already
  // shows sued. Its next sync settles this in favour of nord and clears `alterName`.
  assert.equal((await schalten('sued', true)).antwort.name, 'nord');
  assert.deepEqual(online(p), ['sued']);
  p.verschluckt = () => false;
  await b.webseitenabgleich.webseiteAbgleichen();
  assert.deepEqual([online(p), (await stand()).alterName], [['nord'], undefined]);
});

test('a request from the web becomes one booking, however often it comes, and its customer hears of it', async () => {
  const { b, p, schalten, schritte } = await aufbau();
  await schalten('nord', true);
  const { link } = (await b.fragen('POST', '/api/links', { name: 'Messe' })).antwort;
  // The platform gets short hashes of the link codes to check against, and has them without a sync
  // started by the test.
  const gilt = p.seiten.get('nord')!.stand!.linkPruef.map(({ h }) => h);
  assert.deepEqual(gilt, [kurzHash(`L:${link.code}`)], 'from the first moment');
  const anfrage = p.anfrageStellen('nord', {
    packageId: 'pkg_print',
    date: TAG,
    name: 'Lena <b>',
    email: 'lena@example.org',
    message: 'Mit Deko',
    link: link.code,
  });
  // Two syncs fail in different ways, first at every request, then at the picture step alone. The
  // request must survive both and still end up as exactly one booking.
  p.verschluckt = () => true;
  await assert.rejects(b.webseitenabgleich.webseiteAbgleichen());
  // A picture that can't get there keeps no customer waiting.
  writeFileSync(b.daten.pfad('bilder', 'b.png'), 'anders');
  p.verschluckt = ({ schritt }) => schritt === 'bild';
  await assert.rejects(b.webseitenabgleich.webseiteAbgleichen());
  p.verschluckt = () => false;
  const [buchung, ...weitere] = await buchungen(b);
  // The angle brackets are gone from the name, and the sum of 44900 cents matches the price shown
  // as 449 €.
  assert.deepEqual(
    [buchung?.name, buchung?.price, buchung?.status, buchung?.ueber, buchung?.summeCent, weitere],
    ['Lena b', '449 €', 'angefragt', PLATTFORM, 44900, []],
  );
  assert.equal((await b.fragen('GET', '/api/links')).antwort.links[0].angefragt, 1);

  // The power goes before the box has noted that it is here.
  rmSync(b.daten.pfad('config', 'webseite-online.json'), { force: true });
  // The first restart has the backup file to fall back on; before the second, both are deleted.
  // That the request is still known must therefore not depend on this state, and the website has
  // to be switched on again.
  const nachher = await b.neustart();
  rmSync(b.daten.pfad('config', 'webseite-online.json'), { force: true });
  rmSync(b.daten.pfad('config', 'webseite-online.json.bak'), { force: true });
  const c = await nachher.neustart();
  await c.fragen('POST', '/api/webseite/online', { name: 'nord', an: true });
  assert.equal((await buchungen(c)).length, 1);

  const zusage = { status: 'bestätigt' };
  await c.fragen('POST', `/api/bookings/${buchung!.id}/status`, zusage);
  // The first sync carries the confirmed status to the platform; the one after it has no status
  // left to report.
  await c.webseitenabgleich.webseiteAbgleichen();
  assert.deepEqual([anfrage.stand.status, anfrage.abgeholt], ['bestätigt', true]);
  await c.webseitenabgleich.webseiteAbgleichen();
  assert.deepEqual(schritte().at(-1).stati, []);
});

test('nothing refuses a request from the web; the operator reads what stands against it', async () => {
  const { b } = await aufbau();
  const { artikel } = (
    await b.fragen('POST', '/api/artikel', {
      name: 'Bogen',
      einheit: 'stueck',
      preisCent: 5000,
      bestand: 1,
    })
  ).antwort;
  await b.fragen('POST', '/api/blocked', { date: TAG });
  // Fields given by a case override the defaults, so each call names just what differs from a
  // plain request for the print package on a blocked day.
  const anlegen = (felder: object) =>
    b.webanfragen({ id: 'a', packageId: 'pkg_print', date: TAG, message: 'Hallo', ...felder });

  // The objection stands in brackets on a line of its own, ahead of the customer's words.
  assert.equal(anlegen({}).message, '[Der Tag ist inzwischen gesperrt.]\nHallo');
  // February has no 31st, so the date ends up empty and no blocked day is mentioned. The price
  // stays empty too, and without a message no line break follows the note.
  const weg = anlegen({ packageId: 'pkg_weg', message: '', date: '2027-02-31' });
  assert.deepEqual(
    [weg.message, weg.date, weg.price],
    ['[Das gewählte Paket gibt es nicht mehr.]', '', ''],
  );
  // Three pieces are wanted and one is in stock. The booking comes about all the same, with a note
  // that names the article, and the sum covers the package alone.
  const zuViel = anlegen({ date: tagPlus(TAG, 1), artikel: [{ id: artikel.id, menge: 3 }] });
  assert.match(zuViel.message, /^\[.*Bogen.*\]\nHallo$/);
  assert.deepEqual([zuViel.summeCent, zuViel.price], [44900, '449 €']);

  const { antwort } = await b.fragen('GET', '/api/packages');
  const print = antwort.find(({ id }: { id: string }) => id === 'pkg_print');
  await b.fragen('POST', '/api/packages', { ...print, active: false });
  // A package switched off keeps its name but gives no price. What remains is one piece at 5000
  // cents, a missing `menge` counting as one, plus the words for a price on request.
  const still = anlegen({ date: tagPlus(TAG, 2), artikel: [{ id: artikel.id }] });
  assert.deepEqual([still.packageName, still.price], ['Print', '50 € + auf Anfrage']);

  // The copy has promised an offer, so the operator's card has to make one.
  await b.fragen('PUT', '/api/settings', { vermietung: { prozess: 'angebot' } });
  assert.equal(anlegen({}).prozess, 'angebot');
});

test('the platform hears of a booking that is long over, or gone, once', () => {
  const buchung = { anfrageId: 'a', ueber: PLATTFORM, date: '2027-01-01', status: 'bestätigt' };
  const alle = [{ ...buchung, packageName: 'Print', galleryLink: 'http://x' } as Buchung];
  const am = (heute: string, gemerkt = {}) => webseiteStati(alle, gemerkt, heute);
  // From 1 January to 1 April 2027 are 90 days, and the booking is still reported. A day later,
  // further down, it counts as gone. The gallery address is not passed on here.
  assert.deepEqual(am('2027-04-01'), [
    { id: 'a', status: 'bestätigt', datum: '2027-01-01', paket: 'Print', galerie: '' },
  ]);
  // What was reported is remembered as one string of status, day, package and gallery, in this
  // order. The same string again means there is nothing to say.
  assert.deepEqual(am('2027-04-01', { a: 'bestätigt|2027-01-01|Print|' }), []);
  // An offer is told to the platform as a request that is still open.
  const [angeboten] = webseiteStati([{ ...alle[0]!, status: 'angeboten' }], {}, '2026-12-01');
  assert.equal(angeboten && 'status' in angeboten && angeboten.status, 'angefragt');
  // The booking is now 91 days past, and b is remembered without a booking, so both are reported
  // as gone. For c that has been said already.
  assert.deepEqual(am('2027-04-02', { b: 'x', c: 'weg' }), [
    { id: 'a', weg: true },
    { id: 'b', weg: true },
  ]);
  assert.deepEqual(am('2027-04-02', { a: 'weg' }), []);
});

test('the account publishes through the box, and switches the website off', async () => {
  const { b, p, schalten, schritte, stand } = await aufbau();
  await schalten('nord', true);
  // This draft is there to be discarded: publishing from the account must leave none behind.
  await b.fragen('PUT', '/api/webseite/entwurf', { webseite: { texte: { titel: 'Halb' } } });
  const auftrag = (daten: object) =>
    b.fragen('POST', '/api/fern/auftrag', { art: 'webseite', daten });
  assert.equal((await auftrag({})).antwort.fehler, 'Webseite fehlt');
  const { fetch: echt } = b.takt;
  const bild = Buffer.concat([Buffer.from('FFD8FF', 'hex'), Buffer.alloc(100)]);
  // Addresses with https get the prepared picture; everything else still uses the real fetch, so
  // the traffic with the test platform goes on.
  b.takt.fetch = async (ziel, optionen) =>
    String(ziel).startsWith('https:') ? new Response(bild) : echt(ziel, optionen);
  // Remembered before the order, because the box answers first and loads the picture afterwards; a
  // changed `zuletzt` shows that the sync is through.
  const { zuletzt } = await stand();
  const { antwort } = await auftrag({
    webseite: { texte: { titel: 'Vom Konto' }, bilder: { titel: 'webseite-c.jpg' } },
    betrieb: { name: 'Süd' },
    bildAdressen: {
      'webseite-c.jpg': `https://${BILD_WIRTE[0]}/c.jpg`,
      'webseite-d.jpg': 'https://fremd.example/d.jpg',
    },
  });
  // One picture counts, webseite-c.jpg. The other comes from a different host and is not named by
  // the website, so it is not fetched.
  assert.equal(antwort.text, 'Webseite übernommen: Vom Konto · Bilder werden nachgeladen (1)');
  assert.equal((await b.fragen('GET', '/api/webseite/entwurf')).antwort.entwurf, null);
  await bis(async () => (await stand()).zuletzt !== zuletzt);
  const { betrieb, bildAdressen, webseite } = p.seiten.get('nord')!.stand!;
  assert.deepEqual(
    [webseite?.texte.titel, betrieb.name, Object.keys(bildAdressen)],
    ['Vom Konto', 'Süd', ['webseite-c.jpg']],
  );

  // The account's wish reaches the box with one sync and is carried out. The following sync
  // returns its `um` value as the receipt.
  p.wunsch = { um: 'heute', an: false, name: 'nord' };
  await b.webseitenabgleich.webseiteAbgleichen();
  assert.equal((await stand()).an, false);
  await b.webseitenabgleich.webseiteAbgleichen();
  assert.deepEqual([schritte().at(-1).cockpitOnlineUebernommen, online(p)], ['heute', []]);
});
