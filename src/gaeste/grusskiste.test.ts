/*
 * Drives the greetings box of a test box over HTTP and checks the answers, or reads its state
 * straight from `grusskiste`. What a PUT to the settings changes is stored by party, so most steps
 * set something for one party, let another begin and look at both. Requests with `VON_AUSSEN` come
 * from outside and need a key; those without it have the rights of the box itself. Tests about
 * planned parties replace `Date` alone, and moving it makes days and hours pass.
 */
import assert from 'node:assert/strict';
import { rmSync } from 'node:fs';
import { mock, test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';

/**
 * Plain text in the wrapper of a recording: it is taken as a voice although there is no sound in
 * it, and refused when it is sent as a photo.
 */
const STIMME = `data:audio/webm;codecs=opus;base64,${Buffer.from('stimme').toString('base64')}`;

/**
 * Greetings from the same address count as one phone for the limit, so a test that needs another
 * sender passes another address.
 */
const gast = (b: Testbox, koerper: object, adresse = '192.168.4.20') =>
  b.fragen('POST', '/api/gruss', koerper, { 'X-Forwarded-For': adresse });

test('the hour of the greetings counts for the party for which it was set', async () => {
  const box = await testbox({ settings: { eventName: 'Samstag' } });
  const setzen = (koerper: object) => box.fragen('PUT', '/api/settings', koerper);
  const { gruEinst, gruOffen } = box.grusskiste;
  // An hour that has just passed opens the box at once. Of the 99 letters of the heading 80 are
  // kept.
  await setzen({ gruss: { an: true, titel: 't'.repeat(99), enthuellung: Date.now() - 0.5 } });
  assert.deepEqual(
    [gruOffen(), gruEinst().fuer, gruEinst().titel.length],
    [true, 'ev:Samstag', 80],
  );

  // The new name has no entry of its own, so its hour reads 0 and the box is closed. Going back
  // finds the old entry, which an opened box does not hand on to a new name.
  await setzen({ eventName: 'Sonntag' });
  assert.deepEqual([gruOffen(), gruEinst().enthuellung], [false, 0]);
  await setzen({ eventName: 'Samstag' });
  assert.equal(gruOffen(), true);

  // Neither value has the right type, so both settings stay as they were.
  await setzen({ gruss: { enthuellung: 'bald', an: 'ja' } });
  assert.deepEqual([gruOffen(), gruEinst().an], [true, true]);
  await setzen({ eventName: 'Sonntag' });
  // The settings hold what was set last, with `fuer` still naming Samstag. Written back, they
  // reach that party's entry and leave the one of Sonntag at 0.
  await setzen({ gruss: box.settings.gruss });
  assert.equal(gruOffen(), false, 'a page that writes back what it read opens nothing');

  await setzen({ gruss: { enthuellung: 1 } });
  assert.equal(gruOffen(), true);
  // Null is stored as 0, which stands for no hour at all, whereas the 1 above is a moment long
  // past.
  await setzen({ gruss: { enthuellung: null } });
  assert.equal(gruOffen(), false);
});

test('a heading is for the party for which it was set; one for no party in particular greets the guests of all', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  const titel = async () => (await b.fragen('GET', '/api/gruss')).antwort.titel;
  const setzen = (titel: string) => b.fragen('PUT', '/api/settings', { gruss: { titel } });
  const starten = (name: string) => b.fragen('POST', '/api/projekte', { name, start: 'sofort' });

  // No party has a name yet, so this becomes the heading for all.
  await setzen('Unsere Grüße');
  await b.fragen('PUT', '/api/settings', { eventName: 'Fußballclub' });
  assert.equal(await titel(), 'Unsere Grüße');
  await setzen('Danke, Trainer Heinz!');
  assert.equal(await titel(), 'Danke, Trainer Heinz!');
  await starten('Hochzeit Lena & Tom');
  assert.equal(await titel(), 'Unsere Grüße');
  // An emptied heading is a heading of its own, since it differs from the one for all. It must not
  // fall back to that one, which the next party gets again.
  await setzen('');
  assert.equal(await titel(), '');
  await starten('Taufe Ida');
  assert.equal(await titel(), 'Unsere Grüße');
});

test('greetings stay sealed for everybody, and then open for their own hosts alone', async () => {
  const b = await testbox({ settings: { eventName: 'Samstag', gruss: { an: true } } });
  const lesen = (pfad: string, kopf = {}) => b.fragen('GET', pfad, undefined, kopf);
  const foto = alsDatenadresse(await testbild());
  // The text loses its angle brackets, while the name is listed as written. Only the file name in
  // the archive drops what a path cannot take, which leaves `Ömer -` before the id.
  await gast(b, { art: 'foto', daten: foto, name: 'Ömer 🎉/..', text: 'Wir <b>zwei</b>' });
  // Of the 300 seconds claimed, 180 are kept.
  await gast(b, { art: 'stimme', daten: STIMME, dauer: 300 });
  const { antwort } = await gast(b, { art: 'text', text: ' Alles Gute ' });
  assert.deepEqual(antwort, { ok: true, enthuellung: 0, offen: false });

  const versiegelt = (await lesen('/api/gruesse')).antwort;
  const { anzahl, fotos, stimmen, texte, liste, gastgeberLink } = versiegelt;
  assert.deepEqual([anzahl, fotos, stimmen, texte, liste], [3, 1, 1, 1, []]);
  const k = new URL(gastgeberLink).searchParams.get('k');
  // The sealed list is empty even for the box itself, so the id is read past the routes. New
  // greetings go to the end, which makes the first one the photo.
  const id = b.grusskiste.gruListe()[0]?.id ?? '';
  const sperren = [
    ['GET', `/api/gruesse/datei/${id}`, 403],
    ['GET', '/api/gruesse.zip', 403],
    ['DELETE', `/api/gruesse/${id}`, 409],
  ] as const;
  for (const [methode, pfad, status] of sperren) {
    assert.equal((await b.fragen(methode, pfad)).status, status, pfad);
  }
  assert.equal((await lesen('/api/gruesse', VON_AUSSEN)).status, 403);

  assert.equal((await b.fragen('POST', '/api/gruss/oeffnen')).antwort.offen, true);
  const gastgeber = (await lesen(`/api/gruesse?k=${k}`, VON_AUSSEN)).antwort;
  assert.equal(gastgeber.gastgeberLink, undefined);
  assert.deepEqual(
    gastgeber.liste.map((g: Record<string, unknown>) => [g.art, g.name, g.text, g.dauer]),
    [
      ['foto', 'Ömer 🎉/..', 'Wir bzwei/b', undefined],
      ['stimme', '', '', 180],
      ['text', '', 'Alles Gute', undefined],
    ],
  );
  const [{ url }] = gastgeber.liste;
  // The address from the list has to work alone, as no key is sent beside it.
  const bild = await fetch(b.basis + url, { headers: VON_AUSSEN });
  assert.deepEqual(
    [bild.headers.get('content-type'), alsDatenadresse(Buffer.from(await bild.arrayBuffer()))],
    ['image/jpeg', foto],
  );
  // The operator's own phone shows its key in a header, which a picture's address cannot carry.
  const betreiber = { ...VON_AUSSEN, 'X-Velmaris-Key': b.zugang.license.key };
  assert.equal((await lesen('/api/gruesse', betreiber)).antwort.liste[0].url, url);
  // The archive is searched as raw text, which finds the words of the greetings only while its
  // entries are stored uncompressed.
  const zip = (await lesen(`/api/gruesse.zip?k=${k}`, VON_AUSSEN)).antwort as string;
  for (const teil of ['gruesse.txt', `fotos/Ömer -${id}.jpg`, 'Ohne Namen · ', 'stimmen/gr_']) {
    assert.ok(zip.includes(teil), teil);
  }

  // The next party has a box, a key and greetings of its own.
  await b.fragen('PUT', '/api/settings', { eventName: 'Sonntag' });
  // This address still carries the key of Samstag. The key is known, but it ends for callers from
  // outside once another party has begun.
  assert.equal((await lesen(url, VON_AUSSEN)).status, 403);
  // Its operator hands over what the last hosts had no time to read.
  assert.ok((await lesen('/api/gruesse.zip?feier=ev:Samstag')).antwort.includes('Alles Gute'));
  assert.equal((await b.fragen('GET', '/api/feiern')).antwort.feiern[0].kiste, 3);
  await b.fragen('POST', '/api/gruss/oeffnen');
  const link = (await b.fragen('POST', '/api/gruss/neuer-link')).antwort.gastgeberLink;
  const neu = new URL(link).searchParams.get('k');
  const fremd = `/api/gruesse/datei/${id}?k=${neu}`;
  // A valid key opens its own party's greetings only, so a foreign id looks like one that does not
  // exist. The box itself may fetch it.
  assert.equal((await lesen(fremd, VON_AUSSEN)).status, 404);
  assert.equal((await lesen(fremd)).status, 200);
  const feier = encodeURIComponent('ev:Samstag');
  // `gruFeier` heeds the named party for the operator alone. The hosts of Sonntag get their own
  // empty list, whatever they ask for.
  const listen = [`?k=${neu}&feier=${feier}`, `?feier=${feier}`].map((frage, i) =>
    lesen(`/api/gruesse${frage}`, i === 0 ? VON_AUSSEN : {}),
  );
  const laengen = (await Promise.all(listen)).map((gelesen) => gelesen.antwort.liste.length);
  assert.deepEqual(laengen, [0, 3]);

  // A greeting whose file is gone can still be deleted, and the restart shows that the shorter
  // list was written to disk.
  rmSync(`${b.grusskiste.GRU_ORDNER}/${id}.jpg`);
  assert.equal((await lesen(fremd)).status, 404);
  assert.equal((await b.fragen('DELETE', `/api/gruesse/${id}`)).status, 200);
  assert.equal((await b.neustart()).grusskiste.gruListe().length, 2);
});

test('a greeting that cannot be kept is refused in words, and does not count', async () => {
  const b = await testbox();
  assert.equal((await gast(b, { art: 'text', text: 'x' })).status, 403);
  await b.fragen('PUT', '/api/settings', { gruss: { an: true } });
  // These 9,437,184 letters stand for 7,077,888 bytes, about 6.75 MiB.
  const gross = `data:audio/mp4;base64,${'A'.repeat(9 * 1024 * 1024)}`;
  // Each case holds body, status and words. Without brackets and spaces nothing is left of ` <> `,
  // and an SVG is refused although it is an image type.
  const faelle = [
    [{ art: 'video' }, 400, 'Unbekannte Art'],
    [{ art: 'text', text: ' <> ' }, 400, 'Bitte ein paar Worte schreiben.'],
    [{ art: 'foto', daten: STIMME }, 400, 'Das Foto kam nicht an. Bitte noch einmal.'],
    [
      { art: 'foto', daten: 'data:image/svg+xml;base64,PHN2Zz4=' },
      400,
      'Das Foto kam nicht an. Bitte noch einmal.',
    ],
    [{ art: 'stimme' }, 400, 'Die Sprachnachricht kam nicht an. Bitte noch einmal.'],
    [{ art: 'stimme', daten: gross }, 413, 'Die Datei ist zu groß.'],
  ] as const;
  for (const [koerper, status, error] of faelle) {
    assert.deepEqual(await gast(b, koerper), { status, antwort: { error } });
  }
  const ausDerAdresse = await fetch(`${b.basis}/api/gruss?art=text&text=Hi`, { method: 'POST' });
  assert.equal(ausDerAdresse.status, 400, 'any web page can make a browser send this');
  // Each phone has a limit of its own, and those of a whole phone network share a larger one.
  const status = async (adresse?: string) =>
    (await gast(b, { art: 'text', text: 'Hoch!' }, adresse)).status;
  // Sent at once, so that the limit must also hold while other greetings are still on their way.
  // The sorted end shows that exactly one of the 13 was refused.
  const zugleich = await Promise.all(Array.from({ length: 13 }, () => status()));
  assert.deepEqual(zugleich.sort().slice(-2), [200, 429]);
  for (let i = 0; i < 13; i++) assert.equal(await status('203.0.113.8'), 200);
  // Twelve from the first phone and 13 from the other address.
  assert.equal(b.grusskiste.gruStand().anzahl, 25);
});

test('the central service opens the greetings box, but never reads in it', async () => {
  const b = await testbox({ settings: { eventName: 'Gala', gruss: { an: true } } });
  await gast(b, { art: 'text', text: 'Geheim' });
  const auftrag = async (daten: object) =>
    (await b.fragen('POST', '/api/fern/auftrag', { art: 'gruss', daten })).antwort;
  // An order without `was` is answered with the state of the box, as JSON in a text.
  const zahlen = (await auftrag({})).text;
  assert.equal(JSON.parse(zahlen).texte, 1);
  assert.ok(!zahlen.includes('Geheim'));
  const enthuellung = Date.now() + 3_600_000;
  await auftrag({ was: 'einstellen', titel: 'Für Ida', enthuellung });
  assert.deepEqual([b.grusskiste.gruStand().titel, b.grusskiste.gruOffen()], ['Für Ida', false]);
  // Under its new name the party needs its hour once more.
  await b.fragen('PUT', '/api/settings', { eventName: 'Große Gala' });
  // Somebody has written at the Gala, so its hour stays there: settings move to a new name only
  // from a closed box without greetings.
  await auftrag({ was: 'einstellen', enthuellung });
  assert.equal(b.grusskiste.gruStand().enthuellung, enthuellung);
  assert.equal((await auftrag({ was: 'oeffnen' })).text, 'Gruß-Kiste geöffnet');
  assert.equal(b.grusskiste.gruOffen(), true);
  assert.equal((await auftrag({ was: 'lesen' })).fehler, 'Unbekannte Aktion für die Gruß-Kiste');
});

test('the greetings of a planned party are set up ahead, and the last hosts notice nothing', async () => {
  // Timers stay real, because the requests to the box still have to run.
  mock.timers.enable({ apis: ['Date'], now: new Date('2027-06-06T14:00') });
  const um = (zeit: string) => mock.timers.setTime(new Date(zeit).getTime());
  let b = await testbox({ settings: { eventName: 'Unsere Box', gruss: { an: true } } });
  const planen = async (name: string, datum: string) =>
    (await b.fragen('POST', '/api/projekte', { name, datum })).antwort.projekt.id as string;
  const lesen = async (link: string) =>
    (await b.fragen('GET', `/api/gruesse${new URL(link).search}`, undefined, VON_AUSSEN)).antwort;
  const setzen = (gruss: object) => b.fragen('PUT', '/api/settings', { gruss });

  const samstag = await planen('Hochzeit', '2027-06-06');
  await b.fragen('POST', `/api/projekte/${samstag}/aktivieren`);
  await setzen({ titel: 'Für das Paar' });
  await gast(b, { art: 'text', text: 'Hoch!' });
  const paar = await b.grusskiste.gastgeberLink();
  await b.fragen('POST', '/api/projekte/deaktivieren');
  // No party is active any more, but people still mean the last one, so this opens the box of the
  // Hochzeit.
  await b.fragen('POST', '/api/gruss/oeffnen');

  um('2027-06-10T10:00');
  const firma = await planen('Sommerfest', '2027-06-12');
  // Who prepares a party also tries the booth.
  await b.fragen('POST', '/api/photos', { image: alsDatenadresse(await testbild()) });
  const stunde = new Date('2027-06-13T11:00').getTime();
  // No party is named here. As the last box is open already, `gruGemeinte` turns to the party
  // being prepared, and so does the link below.
  await setzen({ titel: 'Für die Firma', enthuellung: stunde });
  for (const pfad of ['/api/settings', '/api/settings?geraet=1', '/api/status']) {
    const { antwort } = await b.fragen('GET', pfad, undefined, VON_AUSSEN);
    assert.deepEqual((antwort.settings ?? antwort).gruss, { an: true }, 'guests learn who is next');
  }
  const chefin = await b.grusskiste.gastgeberLink();
  const { beginnt, offen, titel } = await lesen(chefin);
  assert.deepEqual([beginnt, offen, titel], ['2027-06-12', false, 'Für die Firma']);
  // A party for which nothing was set gets the heading for all, which is empty here, and none of
  // the headings of others.
  assert.equal(b.grusskiste.gruEinst('ev:Taufe').titel, '');
  const { liste, ...paare } = await lesen(paar);
  assert.deepEqual([paare.offen, paare.titel, liste.length], [true, 'Für das Paar', 1]);
  assert.equal((await b.fragen('GET', '/api/gruss')).antwort.titel, 'Für das Paar');

  // Who tries it out before its day opens the box, too.
  await b.fragen('POST', `/api/projekte/${firma}/aktivieren`);
  // Opening stores the present moment, 10 June, as the hour. Left like that, it would read as 0
  // from 12 June on, because it lies before the party's date.
  await b.fragen('POST', '/api/gruss/oeffnen');
  assert.equal((await lesen(chefin)).offen, true);
  await b.fragen('POST', '/api/projekte/deaktivieren');
  // Opening has overwritten the planned hour, so it is entered again and must then survive the
  // restart.
  await setzen({ enthuellung: stunde });
  b = await b.neustart();
  um('2027-06-12T18:00');
  await b.fragen('POST', `/api/projekte/${firma}/aktivieren`);
  const jetzt = (await b.fragen('GET', '/api/gruss')).antwort;
  // It is the evening of 12 June and the hour is 11:00 on the 13th, so the box is still sealed.
  assert.deepEqual([jetzt.titel, jetzt.enthuellung, jetzt.offen], ['Für die Firma', stunde, false]);
  assert.equal((await lesen(paar)).error, 'Nur mit dem Link der Gastgeber.');

  // The operator reaches all boxes of a weekend, and that of the hosts before.
  await planen('Brunch', '2027-06-14');
  await planen('Taufe', '2027-06-13');
  const { feiern } = (await b.fragen('GET', '/api/gruesse')).antwort;
  const namen = feiern.map(({ name }: { name: string }) => name);
  // Sorted by date: the Brunch was planned before the Taufe but comes after it.
  assert.deepEqual(namen, ['Hochzeit', 'Sommerfest', 'Taufe', 'Brunch']);
  // Otherwise the clock would stand still for the tests that follow.
  mock.timers.reset();
});

test('what is set for one party changes nothing for others, however far ahead they are', async () => {
  mock.timers.enable({ apis: ['Date'], now: new Date('2027-06-05T20:00') });
  // Nobody has named tonight's party.
  const b = await testbox({ settings: { eventName: '', gruss: { an: true } } });
  const planen = async (name: string, datum: string) =>
    (await b.fragen('POST', '/api/projekte', { name, datum })).antwort.projekt.id as string;
  // An empty `feier` asks for the party without a name, a missing one leaves the choice to the
  // box.
  const kiste = async (feier?: string) =>
    (await b.fragen('GET', `/api/gruesse${feier === undefined ? '' : `?feier=${feier}`}`)).antwort;
  const feste = [await planen('Hochzeit', '2027-06-12'), await planen('Abiball', '2027-06-19')];
  const silvester = await planen('Silvester', '2027-12-31');
  const bisher = await Promise.all([...feste, silvester].map(kiste));

  await gast(b, { art: 'text', text: 'Hoch!' });
  const { feier } = await kiste();
  const stunde = new Date('2027-08-01T12:00').getTime();
  // `feier` is empty here and must count as named. Taken for missing, it would leave the choice to
  // `gruGemeinte`.
  await b.fragen('PUT', '/api/settings', { gruss: { feier, enthuellung: stunde } });
  await b.fragen('POST', '/api/gruss/neuer-link', { feier });
  assert.deepEqual([feier, (await kiste('')).enthuellung], ['', stunde]);
  // Whole answers are compared, so a changed hour, heading or hosts' link of another party would
  // show.
  assert.deepEqual(await Promise.all([...feste, silvester].map(kiste)), bisher);

  // From elsewhere, nobody sees whose box stands on the page.
  const auftrag = async (daten: object) =>
    (await b.fragen('POST', '/api/fern/auftrag', { art: 'gruss', daten })).antwort.text;
  // The answer names the party because it is not the one that runs now.
  const antwort = await auftrag({ was: 'einstellen', enthuellung: stunde, feier: feste[0] });
  assert.equal(antwort, 'Gruß-Kiste eingestellt für „Hochzeit“');
  assert.equal(JSON.parse(await auftrag({ feier: feste[0] })).enthuellung, stunde);

  for (const [i, tag] of ['2027-06-12', '2027-06-19'].entries()) {
    mock.timers.setTime(new Date(`${tag}T20:00`).getTime());
    await b.fragen('POST', `/api/projekte/${feste[i]}/aktivieren`);
    await gast(b, { art: 'text', text: 'Hoch!' });
  }
  const namen = async () => (await kiste()).feiern.map(({ name }: { name: string }) => name);
  assert.deepEqual(await namen(), ['Ohne Projekt', 'Hochzeit', 'Abiball', 'Silvester']);
  mock.timers.setTime(stunde);
  // The clock stands exactly on the hour, which counts as come. The party without a name has left
  // the list, while the Hochzeit with the same hour stays.
  assert.deepEqual(await namen(), ['Hochzeit', 'Abiball', 'Silvester']);
  mock.timers.reset();
});
