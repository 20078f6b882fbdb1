import assert from 'node:assert/strict';
import { existsSync, readdirSync, utimesSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { WebSocket } from 'ws';
import { alsDatenadresse, masse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { type Laune, maler } from '../../test/maler/dienst.ts';

const m = await maler();
after(m.beenden);
const foto = async (farbe: string) => alsDatenadresse(await testbild('jpeg', { farbe }));
const image = await foto('#c03050');
const AN = { aiArt: { enabled: true, endpoint: m.adresse, key: 'geheim' } };

/**
 * Fields in angaben override the defaults, so a test names just what it is about. Without kopf the
 * request counts as coming from the box itself; VON_AUSSEN makes it a guest's phone.
 */
const bestellen = (b: Testbox, angaben: object = {}, kopf = {}) =>
  b.fragen('POST', '/api/aiart/auftrag', { image, stil: 'Aquarell', ...angaben }, kopf);

/**
 * Asks every 20 ms while the order is running. An error body has no stand and so ends the loop as
 * well; there is no time limit of its own, so an order that never ends hangs the test.
 */
async function ergebnis(b: Testbox, id: string) {
  for (;;) {
    const { antwort } = await b.fragen('GET', `/api/aiart/auftrag/${id}`);
    if (antwort.stand !== 'laeuft') return antwort;
    await new Promise((weiter) => setTimeout(weiter, 20));
  }
}
const portraet = async (b: Testbox, angaben?: object) =>
  ergebnis(b, (await bestellen(b, angaben)).antwort.id);

test('a guest orders a portrait and fetches it later; only the box itself hears of its id', async () => {
  const b = await testbox({ settings: AN });
  const gehoert = { booth: [] as unknown[], handy: [] as unknown[] };
  const hoeren = async (wer: keyof typeof gehoert, headers = {}) => {
    const socket = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=${wer}`, { headers });
    // The first message proves that the connection stands. It is awaited before the collecting
    // listener is attached, so it does not appear in gehoert.
    await new Promise((offen) => socket.once('message', offen));
    socket.on('message', (roh) => gehoert[wer].push(JSON.parse(String(roh))));
  };
  await hoeren('booth');
  await hoeren('handy', VON_AUSSEN);

  const fragen = [{ id: 'ort', frage: 'Wo?', optionen: ['Paris', 'Bali'] }];
  // The prompt has one placeholder with a question behind it and one without, {xyz}, to show what
  // becomes of each.
  await b.fragen('PUT', '/api/settings', {
    aiArt: { stile: [{ name: 'Reise', prompt: 'portrait in {ort} with {xyz}' }] },
    kiDienst: { bausteine: { Reise: { fragen } } },
  });
  const { antwort } = await bestellen(b, {
    stil: 'Reise',
    antworten: { ort: 'Bali' },
    platz: { x: 0, y: '0', w: 7, h: 0.8 },
  });
  assert.match(antwort.id, /^ki_[0-9a-f]{24}$/);
  assert.equal(antwort.link, `${b.adressen.baseUrl()}/ki.html?j=${antwort.id}`);

  const fertig = await ergebnis(b, antwort.id);
  assert.deepEqual(
    [fertig.stand, fertig.stil, fertig.offline, fertig.kennText],
    ['fertig', 'Reise', false, 'Mit KI erstellt'],
  );
  // Values outside the range are pulled to its edge and text is read as a number: w 7 became 1, y
  // '0' became 0.
  assert.deepEqual(fertig.platz, { x: 0, y: 0, w: 1, h: 0.8 });
  // {ort} took the guest's answer; {xyz} vanished together with the space before it.
  assert.deepEqual(m.bestellungen.at(-1), {
    image,
    prompt: 'portrait in Bali with',
    schluessel: 'geheim',
  });
  const bild = await fetch(b.basis + fertig.bild);
  assert.equal(bild.headers.get('content-type'), 'image/jpeg');
  assert.equal((await masse(Buffer.from(await bild.arrayBuffer()))).width, 600);

  const arten = (wer: keyof typeof gehoert) =>
    gehoert[wer].map((nachricht) => (nachricht as { type: string }).type);
  // The phone's silence proves something only once the booth has heard the news, so this wait has
  // to come before the next assertion.
  while (!arten('booth').includes('ki-auftrag'))
    await new Promise((weiter) => setTimeout(weiter, 20));
  assert.ok(!arten('handy').includes('ki-auftrag'));

  // Orders do not outlive a restart: the id just used gets the same 404 as one that has expired.
  const neu = await b.neustart();
  assert.deepEqual(await neu.fragen('GET', `/api/aiart/auftrag/${antwort.id}`), {
    status: 404,
    antwort: { error: 'Nicht (mehr) da. KI-Bilder bleiben 24 Stunden.' },
  });
});

test('whatever the service does, the guest gets a sentence and the operator pays for pictures alone', async () => {
  const b = await testbox({ settings: AN });
  const stand = async () => (await b.fragen('GET', '/api/ki/stand')).antwort;
  // The painter outlives this test, and a mood left in place would reach the tests that follow.
  after(() => {
    m.laune = 'gut';
  });
  // Each row holds the mood, the sentence for the guest, the more technical one for the operator,
  // and whether the guest's order counts as offline, which holds just when no connection came
  // about.
  const faelle: [Laune, string, string, boolean][] = [
    ['500', 'KI-Dienst antwortete mit 500', 'KI-Endpoint antwortete mit 500', false],
    [
      'webseite',
      'KI-Dienst lieferte kein Bild',
      'KI-Endpoint nicht erreichbar: unverständliche Antwort',
      false,
    ],
    [
      'leer',
      'KI-Dienst lieferte kein Bild',
      'KI-Endpoint lieferte kein Bild im erwarteten Format',
      false,
    ],
    [
      'nichts',
      'Der KI-Dienst ist gerade nicht erreichbar.',
      'KI-Endpoint nicht erreichbar: keine Verbindung',
      true,
    ],
  ];
  for (const [laune, gast, betreiber, offline] of faelle) {
    m.laune = laune;
    const zuruf = await b.fragen('POST', '/api/aiart', { image, prompt: 'x' });
    assert.deepEqual(zuruf, { status: 502, antwort: { error: betreiber } });
    const { fehler, ...rest } = await portraet(b);
    assert.deepEqual([fehler, rest.offline, rest.bild], [gast, offline, null]);
  }
  // The last row was the one without a connection, and the state remembers that.
  assert.equal((await stand()).erreichbar, false);
  m.laune = 'gif';
  assert.equal((await portraet(b)).fehler, 'KI-Dienst lieferte ein unbekanntes Bildformat');
  assert.equal((await b.fragen('POST', '/api/aiart', { image })).status, 200);
  // Eight failed wishes and the refused GIF portrait added nothing; the one call answered with 200
  // makes the 1. A proFeier of 0 means no limit, hence rest null.
  assert.deepEqual((await stand()).credits, { proFeier: 0, verbraucht: 1, rest: null });
});

test('many phones at once stay within the limit of the party, and the same wish is paid once', async () => {
  const b = await testbox({
    settings: { ...AN, kiDienst: { proFeier: 3 }, eventName: 'Lena & Tom' },
  });
  const credits = async () => (await b.fragen('GET', '/api/ki/stand')).antwort.credits;
  const vorher = m.bestellungen.length;
  // Five colours make five different pictures; equal ones would be taken for the same wish and
  // share an order.
  const farben = ['#101010', '#202020', '#303030', '#404040', '#505050'];
  const wuensche = await Promise.all(
    farben.map(async (farbe) => bestellen(b, { image: await foto(farbe) })),
  );
  const angenommen = wuensche.filter(({ status }) => status === 200);
  // The quota is taken when an order is accepted, not when its picture is done; otherwise all five
  // would slip through while nothing had been counted yet.
  assert.equal(angenommen.length, 3);
  assert.deepEqual(
    wuensche.find(({ status }) => status !== 200),
    {
      status: 409,
      antwort: { error: 'Das KI-Kontingent dieser Feier ist aufgebraucht.', leer: true },
    },
  );
  for (const { antwort } of angenommen) await ergebnis(b, antwort.id);
  assert.deepEqual(await credits(), { proFeier: 3, verbraucht: 3, rest: 0 });
  assert.equal((await b.fragen('POST', '/api/aiart', { image, prompt: 'x' })).antwort.leer, true);

  // The count belongs to the event name, so a new name starts again at 0 with the same limit of 3.
  await b.fragen('PUT', '/api/settings', { eventName: 'Sommerfest' });
  const [erster, zweiter] = await Promise.all([bestellen(b), bestellen(b)]);
  assert.equal(erster.antwort.id, zweiter.antwort.id);
  while ((await credits()).verbraucht < 1) await new Promise((weiter) => setTimeout(weiter, 20));
  // Asking again after the picture was counted still leads to the first order instead of a second
  // payment.
  assert.equal((await bestellen(b)).antwort.id, erster.antwort.id);
  await ergebnis(b, erster.antwort.id);
  // The answer to the first try gets lost on its way.
  const getrennt = new Promise((weg) => {
    b.vorab.post('/api/aiart', (_, antwort, weiter) => {
      antwort.once('close', weg);
      weiter();
    });
  });
  // Holds the painter back until malen() is called, so the connection can be cut while the picture
  // is still in the making.
  const malen = m.anhalten();
  const zuruf = { method: 'POST', headers: { 'Content-Type': 'application/json' } };
  const body = JSON.stringify({ image, prompt: 'x' });
  const abbruch = new AbortController();
  const weg = fetch(`${b.basis}/api/aiart`, { ...zuruf, body, signal: abbruch.signal });
  // Three pictures for the first party, one for the doubled portrait and this one make 5.
  await bis(() => m.bestellungen.length - vorher === 5);
  abbruch.abort();
  await assert.rejects(weg);
  // The server must have noticed the cut before the painter goes on, or the answer might still
  // count as delivered.
  await getrennt;
  malen();
  while ((await credits()).verbraucht < 2) await new Promise((weiter) => setTimeout(weiter, 20));
  // The repeated call gets the picture already paid for: the count stays at 2 and the painter at 5
  // orders.
  assert.equal((await b.fragen('POST', '/api/aiart', { image, prompt: 'x' })).status, 200);
  assert.deepEqual(await credits(), { proFeier: 3, verbraucht: 2, rest: 1 });
  assert.equal(m.bestellungen.length - vorher, 5);

  // Going back to the first name brings back its used-up quota rather than a fresh one.
  await b.fragen('PUT', '/api/settings', { eventName: 'Lena & Tom' });
  assert.equal((await credits()).rest, 0);
});

test('one address has thirty wishes in ten minutes; those that were refused do not count', async () => {
  const b = await testbox({ settings: AN });
  assert.equal((await bestellen(b, { image: 'x' })).antwort.error, 'Ungültiges Bild');
  // Every object inherits a property called toString, so a careless lookup by name would find
  // something here.
  assert.equal((await bestellen(b, { stil: 'toString' })).antwort.error, 'Unbekannter Stil');
  const vomHandy = () => bestellen(b, {}, VON_AUSSEN);
  // All 33 ask for the same picture, so what is limited is accepted requests, not paintings.
  const wuensche = await Promise.all(Array.from({ length: 33 }, vomHandy));
  assert.equal(wuensche.filter(({ status }) => status === 200).length, 30);
  assert.equal((await bestellen(b)).status, 200, 'the booth has no limit');

  // A guest's other way to a picture counts too; the operator may try what there is.
  const zurufen = (kopf = {}) => b.fragen('POST', '/api/aiart', { image, prompt: 'x' }, kopf);
  assert.equal((await zurufen(VON_AUSSEN)).status, 429);
  assert.equal((await zurufen()).status, 200);
});

test('the box knocks at the service once a minute, whoever asks', async () => {
  const b = await testbox({ settings: AN });
  const pruefen = () => b.fragen('GET', '/api/ki/stand?pruefen=1');
  await Promise.all([pruefen(), pruefen()]);
  assert.equal((await pruefen()).antwort.erreichbar, true);
  // Two simultaneous checks and a third right after share one knock. No earlier test asks with
  // pruefen=1, which would add to this number.
  assert.equal(m.geklopft, 1);
});

test('portraits go after a day; files that are none stay', async (t) => {
  // Has to come before the box starts, so that its timers are the mocked ones. setTimeout stays
  // real because the polling here needs it.
  t.mock.timers.enable({ apis: ['setInterval'] });
  const b = await testbox({ settings: AN });
  const { bild } = await portraet(b);
  const ordner = b.daten.pfad('ki-auftraege');
  const [neues = ''] = readdirSync(ordner);
  // Has the form of a real id, ki_ and 24 hex digits, while fremdes does not. Both get the same
  // ancient file time, so the name alone decides which one goes.
  const altes = `ki_${'0'.repeat(24)}.png`;
  const fremdes = 'ki_notizen.png';
  for (const name of [altes, fremdes]) {
    writeFileSync(join(ordner, name), '');
    utimesSync(join(ordner, name), 0, 0);
  }
  t.mock.timers.tick(60 * 60_000);
  // The tick merely starts the clearing; the file disappears some time later.
  while (existsSync(join(ordner, altes))) await new Promise((weiter) => setTimeout(weiter, 20));
  assert.deepEqual(readdirSync(ordner).sort(), [fremdes, neues].sort());
  assert.equal((await fetch(b.basis + bild)).status, 200);
});

test('the account sees what a party has used and sets the offer, but not how styles are built', async () => {
  const bausteine = { Reise: { motiv: 'Gast' } };
  const b = await testbox({ settings: { ...AN, kiDienst: { bausteine } } });
  const auftrag = async (daten: object) =>
    (await b.fragen('POST', '/api/fern/auftrag', { art: 'ki', daten })).antwort;
  await portraet(b);
  // The empty bausteine would wipe the styles' questions and motifs if it got through; further
  // down, motiv is still there.
  const neu = { was: 'einstellen', proFeier: 40, kostenJeBild: 0.12, bausteine: {} };
  assert.equal((await auftrag(neu)).text, 'KI-Porträt eingestellt');
  const { credits, einst } = JSON.parse((await auftrag({})).text);
  assert.deepEqual(credits, { proFeier: 40, verbraucht: 1, rest: 39 });
  // The price of 0.12 comes back as 0.1, and the building blocks are left out of the answer.
  assert.deepEqual([einst.kostenJeBild, 'bausteine' in einst], [0.1, false]);
  assert.equal(b.settings.kiDienst.bausteine.Reise?.motiv, 'Gast');
  assert.equal((await auftrag({ was: 'x' })).fehler, 'Unbekannte Aktion für das KI-Porträt');
});
