/*
 * Plays the operator of one booth page: cancelling from the PIN sheet during a capture, entering
 * the PIN, opening the menu by a hidden gesture, and being warned of low paper and battery. The
 * page comes from a single probe that the tests share, so they have to run in order. Each builds
 * on what the one before left behind, such as the PIN set at the start or the screen last shown.
 * Requests are watched, held off or answered by routes in the browser, and the box is asked
 * directly for what it has stored.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';

const PIN = '4711';
/**
 * The promise is kept without waiting, and each test awaits the same one, so there is one booth
 * for them together.
 */
const probe = boothprobe();

test('who cancels while guests still hold still leaves them the booth', async () => {
  const { einstellen, fenster, schirm, seite, tippen } = await probe;
  await einstellen({ kiosk: { pin: PIN } });
  await fenster.evaluate((f) => f.proceedToCapture());
  await tippen('shutter');
  await schirm('countScreen');
  await fenster.evaluate((f) => f.VLPlus.zumMenue());
  await seite.fill('.pin-feld', PIN);
  await seite.keyboard.press('Enter');
  await seite.waitForSelector('.pin-blatt p:text-is("Stimmt. Einen Moment …")');
  // Listens before Escape is pressed, so that an upload that is answered at once is not missed.
  const gerettet = seite.waitForResponse('**/api/photos?*');
  // The PIN has been accepted and the page is about to leave. Escape has to call that off,
  // although the picture is still being stored.
  await seite.keyboard.press('Escape');
  await gerettet;
  // Fails when the page goes away.
  await fenster.evaluate(() => new Promise((weiter) => setTimeout(weiter, 500)));
  await fenster.evaluate((f) => f.show('attractScreen'));
});

test('the gear asks for the PIN and says in words what is wrong', async () => {
  const { seite, tippen } = await probe;
  const eingeben = async (pin: string) => {
    for (const z of pin) await seite.tap(`.ziffer:text-is("${z}")`);
    await seite.keyboard.press('Enter');
  };
  await tippen('zahnrad');
  await seite.waitForSelector('.pin-feld:focus');
  await seite.context().setOffline(true);
  await eingeben(PIN);
  await seite.waitForSelector('[role=alert]:text-is("Keine Verbindung zur Box.")');
  // A failed try empties the field. Otherwise the next four digits would be added to the first
  // four.
  assert.equal(await seite.inputValue('.pin-feld'), '');
  await seite.context().setOffline(false);
  await eingeben(PIN);
  await seite.waitForURL('**/cockpit.html');

  // A booth that has not heard yet whether there is a PIN lets nobody in either.
  await seite.route('**/api/settings', (frage) => frage.abort());
  await seite.goBack();
  await seite.waitForSelector('body.bereit');
  await tippen('zahnrad');
  // Wrong in the last digit only, and answered by the box itself, while the answers further down
  // are made up by a route.
  await eingeben('4712');
  await seite.waitForSelector('[role=alert]:text-is("PIN stimmt nicht.")');
  // The box's own pause may be over before a slow computer has typed four digits.
  await seite.route('**/api/kiosk/pin', (frage) => frage.fulfill({ status: 429, json: {} }));
  // The right PIN this time, but the answer has no text of its own, so the page has to say it in
  // its own words.
  await eingeben(PIN);
  await seite.waitForSelector('[role=alert]:text-is("Zu viele Versuche. Kurz warten.")');
  const error = 'Zu viele Versuche. Bitte in 9 Minuten noch einmal.';
  // The route added last is asked first, so this one covers the one above. A sentence that the box
  // sends is shown word for word.
  await seite.route('**/api/kiosk/pin', (frage) => frage.fulfill({ status: 429, json: { error } }));
  await eingeben(PIN);
  await seite.waitForSelector(`[role=alert]:text-is("${error}")`);
  await seite.unrouteAll();
  await seite.keyboard.press('Escape');
  assert.equal(await seite.locator('.pin-blatt[open]').count(), 0);
});

test('the hidden corner opens the menu by holding or by five quick taps', async () => {
  const { seite, box, finger, schirm } = await probe;
  const { status } = await box.fragen('PUT', '/api/settings', { betreiberZugang: 'geste' });
  assert.equal(status, 200);
  await seite.tap('.hinweis-blatt button');
  await seite.waitForFunction(() => Reflect.get(window, 'SETTINGS').betreiberHinweis === true);
  assert.equal(await seite.isVisible('#zahnrad'), false);

  await seite.clock.install();
  // From here on time stands still for the page, and only runFor moves it. That makes 2900 and
  // 3000 ms exact on a slow computer too.
  await seite.clock.pauseAt(Date.now() + 60_000);
  const offen = () => seite.locator('.pin-blatt[open]').count();
  const tipp = () => seite.touchscreen.tap(20, 20);
  // Puts the finger down in the corner, lets the time pass, lifts it, and says how many PIN sheets
  // are open.
  const halten = async (ms: number) => {
    await finger({ x: 20, y: 20 });
    await seite.clock.runFor(ms);
    await finger();
    return offen();
  };
  assert.equal(await halten(2900), 0);
  await seite.clock.runFor(3100);
  assert.equal(await halten(3000), 1);
  // Nobody enters a PIN: the guests get their screen back.
  await seite.clock.runFor(30_000);
  assert.equal(await offen(), 0);

  for (let i = 0; i < 4; i++) await tipp();
  // Four taps, a pause of 3100 ms and a fifth tap are not quick enough. That fifth one starts a
  // new row, so the four after it make 1 + 4 = 5 and open the menu.
  await seite.clock.runFor(3100);
  await tipp();
  assert.equal(await offen(), 0);
  for (let i = 0; i < 4; i++) await tipp();
  assert.equal(await offen(), 1);
  await tipp();
  assert.equal(await offen(), 1, 'a tap too many leaves it open');
  await seite.keyboard.press('Escape');
  // None of it was a guest who wants to start.
  await schirm('attractScreen');
  // The page is shared, and the next test needs its timers running again.
  await seite.clock.resume();
});

test('a booth without an attendant warns of low paper and power, and hides a vain button', async () => {
  const { seite, box, fehler } = await probe;
  // Such a script runs before those of the page, but only from the next load on, hence the reload.
  // The battery begins on the charger, so its 19.6 % give no warning yet.
  await seite.addInitScript(() => {
    const akku = Object.assign(new EventTarget(), { charging: true, level: 0.196 });
    Object.assign(navigator, { getBattery: async () => akku });
    Object.assign(window, { akku });
  });
  await seite.reload();
  // Puts in a roll of so many sheets and books some of them as used: 100 with 100 used leaves
  // none.
  const rolle = async (nenn: number, verbraucht = 0) => {
    const { antwort } = await box.fragen('POST', '/api/papier', { nenn });
    const { id } = antwort.rollen.find((r: { aktiv: boolean }) => r.aktiv);
    await box.fragen('POST', `/api/papier/${id}`, { nachtragen: verbraucht });
  };
  /** Lets the booth follow the settings, until its print button is there or gone. */
  const einstellen = async (settings: object, drucken: boolean) => {
    await box.fragen('PUT', '/api/settings', settings);
    await seite.waitForFunction(
      (da) => (getComputedStyle(document.getElementById('printBtn')!).display !== 'none') === da,
      drucken,
    );
  };
  // To be called before the step that causes the warning, and awaited after it. The result is what
  // the page sent, not what the box answered.
  const naechsteWarnung = async () => {
    const antwort = await seite.waitForResponse('**/api/betreuer-warnung');
    return antwort.request().postDataJSON();
  };

  await rolle(100, 100);
  const leer = naechsteWarnung();
  await einstellen({ ohneBetreuer: { an: true, papierAb: 15, akkuAb: 20 } }, false);
  assert.deepEqual(await leer, {
    art: 'papier-leer',
    wert: 0,
    text: 'Papier ist leer. Gäste bekommen ihre Bilder weiter per QR, „Drucken“ ist ausgeblendet.',
  });

  // With the limit at 15, a roll of 16 is still enough and brings the print button back. Only the
  // next roll, of 15, is worth a warning.
  await rolle(16);
  await einstellen({ eventName: 'Sechzehn Blatt' }, true);
  const knapp = naechsteWarnung();
  await rolle(15);
  await einstellen({ eventName: 'Fünfzehn Blatt' }, true);
  assert.deepEqual(await knapp, { art: 'papier', wert: 15, text: 'Noch 15 Blatt Papier.' });

  const akku = naechsteWarnung();
  await seite.evaluate(() => {
    const akku = Reflect.get(window, 'akku');
    // Off the charger the level counts: 0.196 is rounded to 20 %, which is the limit set above.
    akku.charging = false;
    akku.dispatchEvent(new Event('chargingchange'));
  });
  const text = 'Akku bei 20 %. Netzteil anschließen.';
  assert.deepEqual(await akku, { art: 'akku', wert: 20, text });

  // Each is said once in half an hour.
  await rolle(100, 100);
  await einstellen({ eventName: 'Wieder leer' }, false);
  // Without the watch over the paper the button is back, although the roll is still empty.
  await einstellen({ ohneBetreuer: { an: false } }, true);
  const { antwort } = await box.fragen('GET', '/api/betreuer-warnung');
  const arten = antwort.warnungen.map((w: { art: string }) => w.art);
  // The latest comes first. The second empty roll has added no entry of its own.
  assert.deepEqual(arten, ['akku', 'papier', 'papier-leer']);
  assert.deepEqual(fehler, []);
});
