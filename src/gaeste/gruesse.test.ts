/*
 * Drives the greetings page at /gruesse.html in a browser against a test box that each test starts
 * for itself. Greetings go in over HTTP as a guest would send them; what comes of them is read
 * from the page, and where the page alone would prove too little, from the box's own store. Time
 * is steered on two sides: the box follows Date in this process, the page follows the browser's
 * clock, and a test that needs an hour to come must move both.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { alsDatenadresse, TESTCLIP, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';
import { partytag } from '../gemeinsam/tage.ts';

const HANDY = { viewport: { width: 390, height: 844 } };

test("the hosts' page opens by itself at its hour, and shows every greeting", async (t) => {
  const b = await testbox({ settings: { eventName: 'Gala', gruss: { an: true } } });
  const gruss = (koerper: object) => b.fragen('POST', '/api/gruss', koerper);
  await gruss({ art: 'foto', name: 'Ida', daten: alsDatenadresse(await testbild()) });
  await gruss({ art: 'text', text: 'x'.repeat(50) });
  await gruss({ art: 'text', text: 'Kurz' });

  // Like the hosts, it comes from elsewhere and shows their link alone.
  const { seite, fehler } = await neueSeite({
    ...HANDY,
    extraHTTPHeaders: { 'X-Forwarded-For': '203.0.113.7' },
  });
  // Has to stand before the first goto, so that the page's timers are made on the steered clock
  // that setSystemTime, pauseAt and runFor move further down.
  await seite.clock.install();
  await seite.goto(`${b.basis}/gruesse.html`);
  await seite.waitForSelector('text=Dieser Link ist nicht (mehr) gültig');
  // Only the query with the key is taken from the link; the test box's own address goes in front
  // of it.
  const k = new URL(await b.grusskiste.gastgeberLink()).search;
  await seite.goto(`${b.basis}/gruesse.html${k}`);
  await seite.waitForSelector('text=Noch versiegelt');
  // One photo and two texts make three. A kind that nobody has sent gets no line, so none is
  // expected for voices.
  assert.deepEqual(await seite.locator('.zahlen li').allInnerTexts(), [
    '3 Grüße',
    '1 Foto',
    '2 Texte',
  ]);
  // One hour ahead (3,600,000 ms), and set while the page is already open: the countdown must
  // appear without a reload.
  const enthuellung = Date.now() + 3_600_000;
  await b.fragen('PUT', '/api/settings', { gruss: { enthuellung } });
  await gruss({ art: 'text', text: 'Der letzte' });
  await seite.waitForSelector('.countdown');
  // Mocks Date alone. The box then believes that the hour has come, while real timers go on
  // running, without which the waits below would hang. The browser has a clock of its own and is
  // moved separately.
  t.mock.timers.enable({ apis: ['Date'], now: enthuellung });
  await seite.clock.setSystemTime(enthuellung);
  await seite.waitForSelector('text=Diashow starten');
  assert.equal(await seite.locator('.pult, .weg').count(), 0);
  const bild = seite.locator('.bild img');
  // decode() rejects for a picture that did not load, so this proves more than an img element in
  // the page. It resolves with nothing, hence the 1 to compare with.
  assert.equal(await bild.evaluate((i) => (i as HTMLImageElement).decode().then(() => 1)), 1);

  // From here the page's time stands still and moves on by runFor alone, which makes the
  // slideshow's pace exact.
  await seite.clock.pauseAt(enthuellung + 3_600_000);
  await seite.click('text=Zeilen');
  await seite.click('text=Diashow starten');
  const dia = () => seite.innerText('.zaehler');
  // Four greetings are in by now, one photo and three texts; after the click on Zeilen the three
  // texts are left.
  assert.equal(await dia(), '1 / 3');
  await seite.clock.runFor(5000);
  // Still the first after 5 seconds and the second after 7, so the change must fall between the
  // two.
  assert.equal(await dia(), '1 / 3');
  await seite.clock.runFor(2000);
  assert.equal(await dia(), '2 / 3');
  // Goes round both ends: from 2 on to 3, from 3 round to 1, and from 1 back to 3.
  for (const taste of ['ArrowRight', ' ', 'ArrowLeft']) await seite.keyboard.press(taste);
  assert.equal(await dia(), '3 / 3');
  await seite.click('[aria-label="Diashow schließen"]');
  assert.equal(await seite.isVisible('#diashow'), false);
  assert.deepEqual(fehler, []);
});

// Without the forwarding header of the test above, the page comes from the same machine, and so it
// gets the operator's controls without a key.
test('the operator steers the greetings box on the same page', async () => {
  const b = await testbox({ settings: { eventName: 'Gala' } });
  const { seite } = await neueSeite(HANDY);
  // Its buttons ask for a second touch for as long as the test needs.
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/gruesse.html`);
  await seite.click('[role="switch"]');
  await seite.waitForSelector('text=Gespeichert');
  assert.equal(b.grusskiste.gruEinst().an, true);
  await b.fragen('POST', '/api/gruss', { art: 'text', text: 'Hoch!' });

  await seite.fill('#pultstunde', '2030-05-04T21:30');
  // Leaving the field is what hands the finished hour over.
  await seite.press('#pultstunde', 'Tab');
  await seite.waitForSelector('text=Enthüllung: Samstag, 4. Mai, um 21:30 Uhr');
  // While an hour is typed, its first figure alone is one that has gone by.
  await seite.fill('#pultstunde', '2020-05-04T02:30');
  await seite.waitForSelector('text=Diese Stunde ist schon vorbei.');
  // An hour that has gone by would count as reached, so the box itself is asked whether it stayed
  // sealed.
  assert.equal(b.grusskiste.gruOffen(), false);
  const alter = await seite.innerText('.gastgeberlink a');
  await seite.click('text=Neuen Gastgeber-Link');
  await seite.click('text=Sicher?');
  await seite.waitForSelector('text=Neuer Link erstellt');
  // The message may show before the link has been drawn anew, so the link is polled until it
  // differs from the old one.
  await bis(async () => (await seite.innerText('.gastgeberlink a')) !== alter);

  // What is being typed stays, whatever comes in meanwhile.
  await seite.fill('#pultueberschrift', 'Für Ida');
  await b.fragen('POST', '/api/gruss', { art: 'text', text: 'Noch einer' });
  // Waiting for the new count proves that the page has been redrawn; read any earlier, the field
  // would pass the check untouched.
  await seite.waitForSelector('text=2 Grüße');
  assert.equal(await seite.inputValue('#pultueberschrift'), 'Für Ida');
  await seite.press('#pultueberschrift', 'Enter');
  await seite.waitForSelector('h1:text("Für Ida")');

  await seite.click('text="Enthüllen"');
  // The first touch merely asks; nothing may be unsealed before the second.
  assert.equal(b.grusskiste.gruOffen(), false);
  await seite.click('text=Wirklich jetzt?');
  // Both greetings carry such a button and click takes the first, that of 'Hoch!', which is why
  // 'Noch einer' is left at the end.
  await seite.click('[aria-label="Diesen Gruß entfernen"]');
  await seite.click('[aria-label="Nochmal tippen zum Entfernen"]');
  await seite.waitForSelector('text="1 Gruß"');
  assert.deepEqual(
    b.grusskiste.gruListe().map(({ text }) => text),
    ['Noch einer'],
  );
});

// Takes the wedding through three states: running while the greeting is written, ended with the
// next party merely planned, and replaced once that one has begun.
test('the operator opens the greetings of the last hosts, and still hands them over once the next party runs', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  const planen = async (name: string, datum: string, start: string) =>
    (await b.fragen('POST', '/api/projekte', { name, datum, start })).antwort.projekt.id;
  const hochzeit = await planen('Hochzeit', partytag(), 'sofort');
  await b.fragen('POST', '/api/gruss', { art: 'text', text: 'Alles Gute' });
  await b.fragen('POST', '/api/projekte/deaktivieren');
  const naechste = await planen('Sommerfest', partytag(), 'bereit');

  const { seite } = await neueSeite(HANDY);
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/gruesse.html`);
  const wahl = seite.locator('.feiern select');
  // No party runs now, so the choice falls on the last one and not on the one to come.
  assert.equal(await wahl.inputValue(), hochzeit);
  await seite.click('text="Enthüllen"');
  await seite.click('text=Wirklich jetzt?');
  await seite.waitForSelector('text=Alles Gute');
  assert.equal(await wahl.inputValue(), hochzeit);

  await b.fragen('POST', `/api/projekte/${naechste}/aktivieren`);
  await seite.reload();
  // After the start the running party comes first, yet the wedding must remain in the list to be
  // chosen.
  assert.equal(await wahl.inputValue(), naechste);
  await wahl.selectOption(hochzeit);
  await seite.waitForSelector('text=Der Link der Gastgeber gilt nicht mehr');
  const zip = await seite.getAttribute('text=Alles als ZIP >> nth=0', 'href');
  // The words can be found in the raw answer because the text lies uncompressed in the archive.
  assert.ok((await b.fragen('GET', zip ?? '')).antwort.includes('Alles Gute'));
});

test('a spoken greeting that was not heard in a dead spot is heard once the box is back', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  // The recording itself is the body here, so its kind stands in the address.
  await fetch(`${b.basis}/api/gruss?art=stimme`, {
    method: 'POST',
    headers: { 'Content-Type': 'audio/webm' },
    body: new Uint8Array(readFileSync(TESTCLIP)),
  });
  await b.fragen('POST', '/api/gruss/oeffnen');
  const { seite } = await neueSeite(HANDY);
  await uhrAnhalten(seite);
  await seite.route('**/api/gruesse/datei/*', (anfrage) => anfrage.abort());
  await seite.goto(`${b.basis}/gruesse.html`);
  // play() rejects while the file cannot be loaded; turned into true or false, it can be asked
  // again and again.
  const spielen = () =>
    seite.locator('audio').evaluate((ton: HTMLAudioElement) =>
      ton.play().then(
        () => true,
        () => false,
      ),
    );
  assert.equal(await spielen(), false);
  await seite.unrouteAll();
  // The page's clock is stopped, so a retry of its own comes due only when the test moves it.
  // Every round gives it one more second and then tries to play.
  await bis(async () => {
    await seite.clock.runFor(1000);
    return spielen();
  });
});
