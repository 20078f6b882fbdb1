/*
 * Plays the guest at /gruss.html on a phone-sized screen and checks what reaches the box. Network
 * failures, a slow microphone and phones without a recorder are staged in the browser, by routes,
 * replaced functions or the user agent, while the box behind it is a real one. A greeting counts
 * as arrived when the page says so and the box's list holds it once.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { masse, testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite, ohneKamera } from '../../test/browser.ts';

const HANDY = { viewport: { width: 390, height: 844 } };

test('a greeting survives a dead spot and a closed page, and arrives once', async () => {
  const b = await testbox({ settings: { gruss: { an: true, titel: 'Für Ida & Ben' } } });
  const { seite, fehler } = await neueSeite(HANDY);
  // Kept apart from the page because it outlives it: the page is closed below, and its storage
  // stays with the context.
  const netz = seite.context();
  const da = () => b.grusskiste.gruListe();
  // Falls away after a single request, so that later ones reach the box.
  await seite.route('**/api/gruss', (weg) => weg.abort(), { times: 1 });
  await seite.goto(`${b.basis}/gruss.html`);
  await seite.waitForSelector('text=Für Ida & Ben');
  await seite.click('[data-art="foto"]');
  await seite.click('#senden');
  assert.equal(await seite.innerText('#meldung'), 'Erst ein Foto aufnehmen oder wählen.');
  const buffer = await testbild('jpeg', { breite: 4000, hoehe: 3000 });
  await seite.setInputFiles('#datei', { name: 'a.jpg', mimeType: 'image/jpeg', buffer });
  await seite.fill('#satz', 'So schön');
  await seite.waitForSelector('[alt="Dein Foto"]');

  // The box gets it, but its answer does not come back.
  await seite.evaluate(() => {
    const { fetch } = window;
    window.fetch = async (...anfrage) => {
      window.fetch = fetch;
      await fetch(...anfrage);
      throw new TypeError();
    };
  });
  await seite.click('#senden');
  await seite.waitForSelector('text=Gerade kein Netz');
  await seite.waitForSelector('text=Versiegelt!');
  // The greeting was sent twice, since the page could not know that the first attempt had arrived.
  // One entry shows that the box recognised the second.
  assert.deepEqual(
    da().map(({ text }) => text),
    ['So schön'],
  );
  // While the box is sealed, the address of a file answers 403.
  await b.fragen('POST', '/api/gruss/oeffnen');
  const foto = await fetch(`${b.basis}/api/gruesse/datei/${da()[0]?.id}`);
  // The longer side is brought down from 4000 to 1600, a factor of 0.4, and 3000 × 0.4 gives 1200,
  // so the proportions hold.
  assert.deepEqual(await masse(Buffer.from(await foto.arrayBuffer())), {
    width: 1600,
    height: 1200,
    format: 'jpeg',
  });

  // The box has been opened above and still takes greetings, as the second one shows.
  await seite.click('#nochmal');
  await seite.click('[data-art="text"]');
  await seite.fill('#zeilen', 'Bleibt so!');
  await seite.fill('#name', 'Opa');
  // Cuts off the whole context, so it has to be lifted again before the new page is loaded.
  await netz.setOffline(true);
  await seite.click('#senden');
  await seite.waitForSelector('text=Gerade kein Netz');
  // Closed with the greeting still unsent: from here on it exists in the browser's storage alone.
  await seite.close();
  await netz.setOffline(false);
  // A page of the same context shares that storage, finds the waiting greeting and sends it
  // without a touch.
  const spaeter = await netz.newPage();
  await spaeter.goto(`${b.basis}/gruss.html`);
  await spaeter.waitForSelector('text=Versiegelt!');
  // The first name is empty because the field was not filled until the second greeting.
  assert.deepEqual(
    da().map(({ name, text }) => [name, text]),
    [
      ['', 'So schön'],
      ['Opa', 'Bleibt so!'],
    ],
  );
  assert.deepEqual(fehler, []);
});

test('a voice is recorded where the phone lends its microphone, and only there offered', async () => {
  const b = await testbox({ settings: { gruss: { an: true, titel: 'Für Ida & Ben' } } });
  // Deliberately low, for the check further down that the send button still fits on the screen.
  const { seite } = await neueSeite({ viewport: { width: 320, height: 460 } });
  // Runs before the page's own scripts. It counts how often the microphone is asked for and keeps
  // the latest track, by which the test sees whether it was let go.
  await seite.addInitScript(() => {
    const { mediaDevices } = navigator;
    const leihen = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (wunsch) => {
      document.body.dataset.geliehen = `${Number(document.body.dataset.geliehen ?? 0) + 1}`;
      const strom = await leihen(wunsch);
      Reflect.set(window, 'spur', strom.getTracks()[0]);
      return strom;
    };
  });
  await seite.goto(`${b.basis}/gruss.html`);
  await seite.waitForSelector('text=Für Ida & Ben');
  await seite.click('[data-art="stimme"]');
  // Nobody is recorded who has gone back before the microphone is there.
  await seite.locator('#aufnahme').evaluate((knopf: HTMLElement) => {
    // Both clicks happen in one go, before the promise of the microphone can settle.
    knopf.click();
    document.getElementById('zurueck')?.click();
  });
  // A microphone that comes too late must be switched off at once, or it would go on listening
  // with no recording on the screen.
  await seite.waitForFunction(() => Reflect.get(window, 'spur')?.readyState === 'ended');
  assert.equal(await seite.getAttribute('#aufnahme', 'aria-label'), 'Aufnahme starten');
  await seite.click('[data-art="stimme"]');
  // An impatient guest taps again before the microphone is there.
  await seite.locator('#aufnahme').evaluate((knopf: HTMLElement) => {
    knopf.click();
    knopf.click();
  });
  // One request from the abandoned attempt and one from this double tap: the second tap must not
  // ask again.
  assert.equal(await seite.getAttribute('body', 'data-geliehen'), '2');
  // Lets at least one second be recorded, on which the check of the duration below relies.
  await seite.waitForFunction(() => document.querySelector('#zeit')?.textContent !== '0:00');
  await seite.click('#senden');
  assert.equal(await seite.innerText('#meldung'), 'Erst die Aufnahme beenden.');
  await seite.click('#aufnahme');
  await seite.waitForSelector('#anhoeren:not([hidden])');
  const unten = await seite.evaluate(
    () => document.getElementById('senden')!.getBoundingClientRect().bottom,
  );
  assert.ok(unten <= 460, 'who has spoken sees the button that sends it');
  await seite.click('#senden');
  await seite.waitForSelector('text=Versiegelt!');
  const [gruss] = b.grusskiste.gruListe();
  assert.equal(gruss?.art, 'stimme');
  assert.match(gruss.mime ?? '', /^audio\/(mp4|wav)$/, 'a kind that every phone plays');
  assert.ok(Number(gruss?.dauer) >= 1);

  // User agent, number of kinds offered, and whether a recording can be handed over as a file
  // instead. Without that way the voice is not offered at all, which leaves two kinds.
  for (const [userAgent, arten, rekorder] of [
    ['Mozilla/5.0 (iPhone)', 2, false],
    ['Mozilla/5.0 (Linux; Android 9)', 3, true],
  ] as const) {
    const { seite } = await neueSeite({ ...HANDY, userAgent });
    // Has to come before the page loads, which decides by it what to offer.
    await ohneKamera(seite);
    await seite.goto(`${b.basis}/gruss.html`);
    await seite.waitForSelector('#sprechen', { state: 'hidden' });
    assert.equal(await seite.locator('[data-art]:visible').count(), arten, userAgent);
    if (!rekorder) continue;
    await seite.click('[data-art="stimme"]');
    // Some phones name the kind audio/x-m4a, which the box's table does not hold; it must arrive
    // as audio/mp4.
    const ton = { name: 'a.m4a', mimeType: 'audio/x-m4a', buffer: Buffer.from('ton') };
    await seite.setInputFiles('#tondatei', ton);
    await seite.waitForSelector('#anhoeren:not([hidden])');
    await seite.click('#senden');
    await seite.waitForSelector('text=Versiegelt!');
    // The box is still that of the recording above, so this voice is its second greeting.
    assert.equal(b.grusskiste.gruListe()[1]?.mime, 'audio/mp4');
  }
});

test('who changes the language reads the hour of the greetings in it, too', async () => {
  const enthuellung = Date.now() + 3 * 24 * 60 * 60_000;
  const b = await testbox({ settings: { gruss: { an: true, enthuellung } } });
  const { seite } = await neueSeite(HANDY);
  await seite.goto(`${b.basis}/gruss.html`);
  // The weekday depends on the day of the test. German ones end in "tag" except Mittwoch, which
  // therefore needs a pattern of its own.
  await seite.getByText(/^Versiegelt bis \w+tag, |^Versiegelt bis Mittwoch, /).waitFor();
  await seite.click('#velmarisLangBox >> text=EN');
  await seite.getByText(/^Sealed until \w+day, \w+ \d+ at /).waitFor();
});

test('a closed greetings box says so', async () => {
  // Without settings of its own the box starts with greetings switched off.
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  await seite.goto(`${b.basis}/gruss.html`);
  await seite.waitForSelector('text=Gerade geschlossen');
  assert.equal(await seite.locator('[data-art]:visible').count(), 0);
});

test('a page that stays open from a party without greetings takes those of the next one', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  await seite.goto(`${b.basis}/gruss.html`);
  await seite.waitForSelector('text=Gerade geschlossen');
  // There is no reload after this: the open page has to learn of the change by itself.
  await b.fragen('PUT', '/api/settings', { gruss: { an: true, titel: 'Für Mia' } });
  await seite.waitForSelector('text=Für Mia');
  // The click waits for a button that is visible and enabled, so it also proves that the kinds are
  // offered now.
  await seite.click('[data-art="text"]');
});
