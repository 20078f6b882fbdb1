/*
 * Sends commands to a running box over HTTP and checks both the answer that the sender gets and
 * what the booth page then does. One box and one page serve all the tests, so settings, the fake
 * clock and anything else that a test leaves standing meet the next one, and the order of the
 * tests matters. Several tests hold the page at a chosen moment, such as a countdown or a lost
 * connection, ask their questions and then let it go on. Listeners for what is to come are set up
 * before the step that causes it.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { mock, test } from 'node:test';
import type { Page } from 'playwright-core';
import { bis, HOECHSTENS_MS } from '../../test/bis.ts';
import { boothprobe } from '../../test/booth.ts';
import { geduldig, gesagt } from '../../test/browser.ts';
import { QUITTUNG_MS } from '../kern/hub.ts';
import type {} from '../marke/public/vl/marke.klassisch.ts';

/**
 * Taken before the global one is replaced below; otherwise the replacement would call itself
 * without end.
 */
const { setTimeout } = globalThis;
const probe = boothprobe({
  settings: { modes: { strip: false } },
  vorab: (seite) => geduldig(seite, 3000),
}).then((booth) => {
  // Beside other tests a booth takes its time to answer the box, too.
  mock.method(globalThis, 'setTimeout', (tun: () => void, ms?: number, ...was: []) =>
    setTimeout(tun, ms === QUITTUNG_MS ? HOECHSTENS_MS : ms, ...was),
  );
  return booth;
});

/**
 * Success and hint come back as a pair, so one comparison covers both.
 */
const befehl = async (art: string, modus?: string): Promise<[boolean, string]> => {
  const { box } = await probe;
  const { antwort } = await box.fragen('POST', '/api/befehl', { art, modus });
  return [antwort.erfolg, antwort.hinweis];
};

/** The countdown stands still until the test has asked what it wants to know. */
async function countdownAnhalten(seite: Page): Promise<() => Promise<void>> {
  await seite.evaluate(() => {
    const bibliothek = window.VelmarisCountdowns!;
    // `play` hands out this promise, so the countdown lasts until it is resolved.
    const angehalten = new Promise<void>((weiter) => {
      // The function has to lie on the window, because the test can reach it there with a later
      // `evaluate`.
      Reflect.set(window, 'weiterzaehlen', () => {
        // The real library returns before the countdown goes on, so the next capture counts as
        // usual.
        window.VelmarisCountdowns = bibliothek;
        weiter();
      });
    });
    // A copy with another `play`; the rest of the library stays usable.
    window.VelmarisCountdowns = { ...bibliothek, play: () => angehalten };
  });
  return () => seite.evaluate(() => Reflect.get(window, 'weiterzaehlen')());
}

test('the remote control starts, prints, pauses and sends home', async () => {
  const { fenster, schirm, seite, drucke, druckantwort, fehler } = await probe;
  // Ending something when nothing runs counts as success, while printing without a picture and a
  // mode that is switched off are refused.
  assert.deepEqual(await befehl('abbrechen'), [true, 'Nichts zu beenden.']);
  assert.deepEqual(await befehl('drucken'), [false, 'Es gibt gerade kein Bild zum Drucken.']);
  assert.deepEqual(await befehl('starten', 'strip'), [
    false,
    'Diese Aufnahmeart ist abgeschaltet.',
  ]);
  // Must come before the start, or the countdown could be over before the questions are asked.
  const weiterzaehlen = await countdownAnhalten(seite);
  // Two at once start one capture.
  assert.deepEqual(await befehl('starten', 'photo'), [true, 'Countdown läuft.']);
  assert.deepEqual(await befehl('starten', 'photo'), [false, 'Gerade läuft eine Aufnahme.']);
  await schirm('countScreen');
  assert.deepEqual(await befehl('heim'), [false, 'Gerade läuft eine Aufnahme.']);
  await weiterzaehlen();
  await schirm('reviewScreen');

  const leer = { ok: false, error: 'Druck fehlgeschlagen: Papier ist leer.' };
  // Changed in place, because the probe holds this same object.
  Object.assign(druckantwort, leer);
  assert.deepEqual(await befehl('drucken'), [false, leer.error]);
  Object.assign(druckantwort, { ok: true });
  assert.deepEqual(await befehl('drucken'), [true, 'Wird gedruckt.']);
  await gesagt(seite, 'Wird gedruckt auf Probe');
  // The print that failed for lack of paper has reached the printer's side as well, so both
  // attempts count.
  assert.equal(drucke.length, 2);

  // A pause waits for the end of the round.
  const runde = await fenster.evaluate((f) => f.RUNDE);
  assert.deepEqual(await befehl('sperren'), [true, 'Pause.']);
  // The command is accepted at once, yet the guest keeps the review; going home is what brings up
  // the pause screen.
  assert.equal(await seite.getAttribute('body', 'data-schirm'), 'reviewScreen');
  await befehl('heim');
  await schirm('pausenScreen');
  // Pausing does not begin a new round. The number changes on the way back to the start screen, as
  // checked below.
  assert.equal(await fenster.evaluate((f) => f.RUNDE), runde);
  assert.deepEqual(await befehl('starten'), [false, 'Die Box ist pausiert.']);
  assert.deepEqual(await befehl('entsperren'), [true, "Weiter geht's."]);
  await schirm('attractScreen');
  const naechste = await fenster.evaluate((f) => f.RUNDE);
  assert.notEqual(naechste, runde);

  // From the code of one guest it starts the round of the next.
  await fenster.evaluate((f) => f.show('qrScreen'));
  // The round number shows that the guest before is done with: it differs from `naechste` although
  // nobody went home in between.
  assert.deepEqual(await befehl('starten', 'photo'), [true, 'Countdown läuft.']);
  assert.notEqual(await fenster.evaluate((f) => f.RUNDE), naechste);
  await schirm('reviewScreen');
  assert.deepEqual(fehler, []);
});

test('without a webcam the reflex takes photos, and clips are refused', async () => {
  const { box, seite, fenster, einstellen, schirm } = await probe;
  await einstellen({ kamera: { quelle: 'dslr' } });
  // A handle leaves the stream in the page, since a live stream cannot be carried over to the test
  // as a value.
  const kamera = await fenster.evaluateHandle((f) => f.stream);
  await fenster.evaluate((f) => {
    f.stream = null;
  });
  // Whoever has seen the flash turns away: it comes once the reflex has taken its picture.
  await seite.evaluate(() => document.getElementById('flash')!.classList.remove('an'));
  let zuFrueh = 0;
  // Stands in for the reflex and counts, at the moment of release, how many flashes are lit.
  box.vorab.post('/api/kamera/ausloesen', async (_, antwort) => {
    zuFrueh = await seite.locator('#flash.an').count();
    antwort.json({ ok: true, photo: { url: '/icon-512.png' } });
  });
  // A boomerang needs the stream that was just taken away; a photo can come from the reflex.
  assert.deepEqual(await befehl('starten', 'boomerang'), [false, 'Keine Kamera bereit.']);
  assert.deepEqual(await befehl('starten', 'photo'), [true, 'Countdown läuft.']);
  await schirm('reviewScreen');
  // No flash while the picture was being taken, and one by the time of the review.
  assert.deepEqual([zuFrueh, await seite.locator('#flash.an').count()], [0, 1]);
  // Later tests photograph with the webcam again and need its stream.
  await fenster.evaluate((f, stream) => {
    f.stream = stream;
  }, kamera);
});

test('whoever is sent home while choosing a frame has the photo all the same', async () => {
  const { abgelegt, box, einstellen, schirm, seite } = await probe;
  // Two templates, so that there is something to choose between.
  const karten = box.vorlagen.liste.filter(({ kind }) => kind === 'single').slice(0, 2);
  await einstellen({
    auswahl: { aktiv: true, vorlagen: karten.map(({ id }) => id), sekunden: 30 },
  });
  const vorher = abgelegt.length;
  assert.deepEqual(await befehl('starten', 'photo'), [true, 'Countdown läuft.']);
  await schirm('wahlScreen');
  assert.deepEqual(await befehl('heim'), [false, 'Gerade läuft eine Aufnahme.']);
  // Unlike the command above, this way gives no refusal: the wish to go home is kept until the
  // guest has chosen.
  await box.fragen('POST', '/api/control', { action: 'home', target: 'booth' });
  // Follows on the same line, so the booth has heard both.
  await befehl('heim');
  await seite.tap('.wahlkarte');
  // The choice leads straight to the start screen, and the count below shows that the photo was
  // stored on the way.
  await schirm('attractScreen');
  assert.equal(abgelegt.length, vorher + 1);
  // Otherwise later captures would stop at the choice of frames.
  await einstellen({ auswahl: { aktiv: false } });
});

test('the booth follows settings and comes back by itself after the box was away', async () => {
  const { seite, fenster, einstellen } = await probe;
  await einstellen({ attract: { headline: 'Sommerfest Firma Nord', hint: 'Kommt her' } });
  // The last word of the headline is set in bold.
  assert.equal(await seite.innerHTML('#attractTitle'), 'Sommerfest Firma <b>Nord</b>');
  assert.equal(await seite.textContent('#attractHint'), 'Kommt her');
  // The brand of one party would name it on the screens and prints of the next.
  const markenlogo = () => seite.evaluate(() => window.VlMarke.daten?.logo);
  // The second pass takes the logo away again, which shows that a removal arrives just as a new
  // one does.
  for (const logo of ['data:image/png;base64,AA==', null]) {
    await einstellen({ logo });
    assert.equal(await markenlogo(), logo);
  }

  // Closed on both sides, so that the box knows too; and for as long as the test asks.
  const weg = await fenster.evaluateHandle(async (f) => {
    // The page's own `connectWs` is held back behind a promise, so it cannot reconnect before the
    // test has seen the box without a booth.
    const verbinden = Reflect.get(f, 'connectWs');
    let frei = () => {};
    const gefragt = new Promise<void>((weiter) => {
      frei = weiter;
    });
    Reflect.set(f, 'connectWs', () => gefragt.then(verbinden));
    // Listening starts before `close`, so the event cannot be missed.
    const zu = new Promise((weiter) => f.boothWs?.addEventListener('close', weiter));
    f.boothWs?.close();
    await zu;
    // The release function stays in the page and is called through this handle.
    return { frei };
  });
  assert.deepEqual(await befehl('heim'), [false, 'Kein Booth-Bildschirm verbunden.']);
  await weg.evaluate(({ frei }) => frei());
  // A command sent before the socket is open would again find no booth.
  await seite.waitForFunction((f) => f.boothWs?.readyState === WebSocket.OPEN, fenster);
  assert.deepEqual(await befehl('heim'), [true, 'Zurück zum Start.']);
});

test('the start screen has the version of the logo that is read on the ground of its occasion', async () => {
  const { seite, einstellen } = await probe;
  const [logo, logoHell] = ['data:image/png;base64,AA==', 'data:image/png;base64,AAAA'];
  // Each row is an occasion, a look and the logo expected with them: the light version for `samt`,
  // the usual one for `studio`.
  const faelle = [
    ['hochzeit', 'samt', logoHell],
    ['taufe', 'studio', logo],
  ] as const;
  for (const [anlass, optik, gezeigt] of faelle) {
    await einstellen({ logo, marke: { logoHell }, anlass, optik });
    // Being in the page with the right address is enough; whether such a tiny picture is visible
    // does not matter.
    await seite.locator(`#attractLogo[src="${gezeigt}"]`).waitFor({ state: 'attached' });
  }
  await einstellen({ logo: null, anlass: '', optik: 'konfetti' });
});

test('a typeface that is brought anew under its name is the one of the next print', async () => {
  const { box, seite } = await probe;
  const bringen = async (datei: string) => {
    // Reads from `dist`, so the public files must have been built before the test runs.
    const inhalt = readFileSync(`dist/public/schrift/welten/${datei}.woff2`, 'base64');
    const { status } = await box.fragen('POST', '/api/schriften', { name: 'Haus', datei: inhalt });
    assert.equal(status, 200);
  };
  // Runs in the page. The old face is told apart by identity, because both have the same family
  // name; on the first call `alte` is null and any match will do.
  const da = (alte: unknown) =>
    [...document.fonts].find((schrift) => schrift.family.includes('Haus') && schrift !== alte);
  await bringen('antiqua');
  // The result is a handle to the very font object, which the second wait passes back in to be
  // skipped.
  const alte = await seite.waitForFunction(da, null);
  await bringen('fraktur');
  await seite.waitForFunction(da, alte);
});

test('the next party does not find what a guest of the last one left standing', async () => {
  const { box, seite, einstellen, fenster } = await probe;
  // From here on the page's timers follow a fake clock, also in the tests below.
  await seite.clock.install();
  const name = 'Mia wird sechs';
  // In the second case the name stays and the event alone changes, so a comparison of names would
  // not notice it.
  const wechsel = {
    'under another name': () => einstellen({ eventName: name }),
    'under the same name': async () => void box.einstellungen.eventUebernehmen({ id: 'm', name }),
  };
  for (const [wie, wechseln] of Object.entries(wechsel)) {
    await fenster.evaluate((f) => f.show('consentScreen'));
    const gelesen = seite.waitForResponse('**/api/settings');
    await wechseln();
    await gelesen;
    // The change of party does not tear the screen away at once; it goes after a time without a
    // touch.
    assert.equal(await seite.getAttribute('body', 'data-schirm'), 'consentScreen', wie);
    await bis(async () => {
      // Two minutes pass in one step, repeated until the start screen is there.
      await seite.clock.fastForward(120_000);
      return (await seite.getAttribute('body', 'data-schirm')) === 'attractScreen';
    });
  }
});

test('settings that a dead spot swallowed arrive all the same', async () => {
  const { box, seite, fenster } = await probe;
  // Just the first request fails; the next one gets through.
  await seite.route('**/api/settings', (weg) => weg.abort(), { times: 1 });
  const verpasst = seite.waitForEvent('requestfailed');
  await box.fragen('PUT', '/api/settings', { eventName: 'Gala' });
  await verpasst;
  await bis(async () => {
    // Nothing is sent again from the test's side, so the page has to ask anew by its own timer.
    await seite.clock.fastForward(10_000);
    return fenster.evaluate((f) => f.SETTINGS.eventName === 'Gala');
  });
});

test('whoever is just being photographed gets the picture before the screens load anew', async () => {
  const { abgelegt, box, schirm, seite } = await probe;
  const weiterzaehlen = await countdownAnhalten(seite);
  assert.deepEqual(await befehl('starten', 'photo'), [true, 'Countdown läuft.']);
  await schirm('countScreen');
  const vorher = abgelegt.length;
  const neu = seite.waitForEvent('domcontentloaded');
  // The order to reload comes in the middle of the held countdown, where carrying it out at once
  // would lose the picture.
  await box.fragen('POST', '/api/fern/auftrag', { art: 'neuladen' });
  // Follows on the same line, so the booth has heard both.
  await befehl('heim');
  await weiterzaehlen();
  await neu;
  // Counted after the reload, so the picture had been stored before the page went away.
  assert.equal(abgelegt.length, vorher + 1);
});
