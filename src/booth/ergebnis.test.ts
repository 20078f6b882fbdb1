/*
 * Covers what happens to a picture once it is taken: storing, printing, filters, discarding, and
 * guests who leave too early. Nearly every test works on one shared page, so settings, templates
 * and replaced functions last until they are put back, and the order matters. Timing is forced by
 * gates that hold a request in the browser until the next step has been taken. Functions of the
 * page are swapped through its window to make a capture fail or end at a chosen moment. The
 * results are read from the uploads and print jobs that the probe records, and from the box
 * itself.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Request, Route } from 'playwright-core';
import { bis, schranke } from '../../test/bis.ts';
import { boothprobe } from '../../test/booth.ts';
import { gesagt } from '../../test/browser.ts';

const probe = boothprobe();

test('what is stored is what the guest sees, and only once', async () => {
  const { seite, fenster, box, aufnehmen, tippen, schirm, abgelegt, drucke } = await probe;
  await aufnehmen('photo');
  // Most guests take only the paper: their picture is in the gallery all the same.
  await tippen('printBtn');
  // The print does not wait for storing to be confirmed on screen, so the test waits for the mark
  // on the capture itself.
  await seite.waitForFunction((f) => f.lastCapture?.gespeichert, fenster);
  await gesagt(seite, 'Wird gedruckt auf Probe');
  assert.equal(drucke.length, 1);
  assert.equal(abgelegt.length, 1);

  const alt = await fenster.evaluate((f) => f.lastCapture?.dataUrl);
  // A filter makes it another picture, so keeping it needs a second upload, although the round is
  // the same.
  await seite.tap('.look:has-text("S/W")');
  await tippen('keepBtn');
  await schirm('qrScreen');
  assert.equal(abgelegt.length, 2);
  const [neu, gespeichert] = await fenster.evaluate((f) => [
    f.lastCapture?.dataUrl ?? '',
    f.lastCapture?.gespeichert?.photo.url ?? '',
  ]);
  assert.notEqual(neu, alt);
  // Compares the bytes of the stored file with the part of the data URL after the comma, so even
  // encoding the picture anew would show.
  const datei = Buffer.from(await (await fetch(box.basis + gespeichert)).arrayBuffer());
  assert.ok(datei.equals(Buffer.from(neu.slice(neu.indexOf(',') + 1), 'base64')));

  // A quick guest keeps the picture while it is still on its way for the print.
  await aufnehmen('photo');
  // The upload for the print is held until the guest has tapped to keep the picture too. Both have
  // to share it: the count goes from 2 to 3, not to 4.
  const getippt = schranke();
  await seite.route('**/api/photos?*', async (weg) => {
    await getippt.offen;
    await weg.continue();
  });
  await Promise.all([seite.waitForRequest('**/api/photos?*'), tippen('printBtn')]);
  await tippen('keepBtn');
  getippt.oeffnen();
  await schirm('qrScreen');
  await seite.unroute('**/api/photos?*');
  assert.equal(abgelegt.length, 3);
});

test('a photo that is still on its way does not end the round of the next one', async () => {
  const { seite, fenster, aufnehmen, tippen, schirm, abgelegt } = await probe;
  // Taps to keep the picture and returns when its upload has left but hangs. The caller gets the
  // gate and decides when the box may answer.
  const gehalten = async () => {
    const schwach = schranke();
    await seite.route('**/api/photos?*', async (weg) => {
      await schwach.offen;
      await weg.continue();
    });
    await Promise.all([seite.waitForRequest('**/api/photos?*'), tippen('keepBtn')]);
    return schwach;
  };
  await aufnehmen('photo');
  const vorher = abgelegt.length;
  const erstes = await gehalten();
  await tippen('retakeBtn');
  await aufnehmen('photo');
  assert.ok(await seite.isEnabled('#keepBtn'), 'the button is free for this photo');
  // The answer for the first photo comes while the second one is showing. It must neither open the
  // code nor lock the button for the wrong picture.
  erstes.oeffnen();
  await seite.waitForSelector('#keepBtn:enabled');
  await seite.unroute('**/api/photos?*');
  await tippen('keepBtn');
  await schirm('qrScreen');
  assert.equal(abgelegt.length - vorher, 2);

  // Another filter, too, is what the guest wants to take along.
  await aufnehmen('photo');
  const bunt = await gehalten();
  // The filter is changed while the unfiltered picture is on its way. That upload goes through,
  // but the guest must end up with the sepia one, so it is stored as well.
  await seite.tap('.look:has-text("Sepia")');
  bunt.oeffnen();
  await schirm('qrScreen');
  await seite.unroute('**/api/photos?*');
  assert.ok(await fenster.evaluate((f) => f.lastCapture?.gespeichert));
  // Two from the first half, then the colourful picture and its sepia version: 2 + 2 = 4.
  assert.equal(abgelegt.length - vorher, 4);
});

test('while the box is away the result stays, and the next touch keeps it', async () => {
  const { box, seite, fenster, aufnehmen, tippen, schirm } = await probe;
  const anzahl = async () => (await box.fragen('GET', '/api/photos')).antwort.length;
  const vorher = await anzahl();
  await aufnehmen('photo');
  // The box has the picture, and only its answer is lost.
  await fenster.evaluate((f) => {
    const { fetch } = f;
    // Passes each call on. The first answer to an upload is thrown away after the box has it, and
    // the real fetch is put back before the error, so only one answer is lost.
    f.fetch = async (...was) => {
      const antwort = await fetch(...was);
      if (!String(was[0]).startsWith('/api/photos?')) return antwort;
      f.fetch = fetch;
      throw new TypeError('Failed to fetch');
    };
  });
  await tippen('keepBtn');
  await gesagt(seite, 'noch einmal tippen');
  await seite.waitForSelector('#keepBtn:enabled');
  // The box goes before the picture is stored, or just before its code is made.
  for (const adresse of ['**/api/photos?*', '**/api/qr?*']) {
    await seite.route(adresse, (weg) => weg.abort());
    await Promise.all([seite.waitForEvent('requestfailed'), tippen('keepBtn')]);
    await seite.waitForSelector('#keepBtn:enabled');
    assert.match((await seite.textContent('#toast')) ?? '', /noch einmal tippen/);
    assert.equal(await seite.getAttribute('body', 'data-schirm'), 'reviewScreen');
    await seite.unroute(adresse);
  }
  await tippen('keepBtn');
  await schirm('qrScreen');
  // The picture was sent more than once, first with its answer lost and later again, yet the box
  // counts it a single time.
  assert.equal(await anzahl(), vorher + 1);

  await tippen('newRound');
  // A page with status 200 instead of a list, which has to be told apart from an empty gallery.
  await seite.route('**/api/photos', (weg) => weg.fulfill({ body: '<!doctype html>' }));
  await tippen('galleryChip');
  await gesagt(seite, 'Die Box antwortet gerade nicht');
  await seite.unroute('**/api/photos');

  // The picture that somebody left open does not stand in for the next one while that loads.
  const oeffnen = async () => {
    await tippen('galleryChip');
    await schirm('galleryScreen');
  };
  await oeffnen();
  await seite.tap('.gph');
  await seite.waitForSelector('#gBigImg[src]');
  await fenster.evaluate((f) => f.show('attractScreen'));
  await oeffnen();
  // Read right after the gallery opens. An address left over from before would show the wrong
  // picture until the new one has loaded.
  assert.equal(await seite.getAttribute('#gBigImg', 'src'), null);
  await fenster.evaluate((f) => f.show('attractScreen'));
});

test('a capture that fails leaves the guest at the live picture, ready for another', async () => {
  const { seite, fenster, aufnehmen, tippen, fehler } = await probe;
  await fenster.evaluate((f) => {
    const echt = Reflect.get(f, 'bildHolen');
    // Fails for one call only: the real function is put back first, so the photo taken afterwards
    // works again.
    Reflect.set(f, 'bildHolen', () => {
      Reflect.set(f, 'bildHolen', echt);
      return Promise.reject(new Error('Kabel lose'));
    });
    f.mode = 'strip';
    f.show('liveScreen');
  });
  await tippen('shutter');
  await gesagt(seite, 'nicht geklappt');
  assert.equal(await seite.getAttribute('body', 'data-schirm'), 'liveScreen');
  // The fields for the pictures of the strip must go as well, or they would lie over the live
  // picture.
  assert.equal(await seite.isVisible('#serie'), false);
  await aufnehmen('photo');
  assert.deepEqual(fehler, []);
});

test('a capture that the operator sends home comes back to no later guest', async () => {
  const { seite, fenster, schirm, tippen } = await probe;
  await fenster.evaluate((f) => {
    const echt = Reflect.get(f, 'grabFrame');
    let bilder = 0;
    Reflect.set(f, 'grabFrame', (...was: unknown[]) => {
      bilder += 1;
      // During the second picture the page is sent home, and the frame is handed over all the
      // same. The capture has to notice by itself that it is no longer wanted.
      if (bilder === 2) {
        Reflect.set(f, 'grabFrame', echt);
        f.show('attractScreen');
      }
      return echt(...was);
    });
    f.mode = 'gif';
    f.show('liveScreen');
  });
  await tippen('shutter');
  await schirm('attractScreen');
  await seite.waitForSelector('#serie', { state: 'hidden' });
  // Looked at again once the series has been cleared away, because a late result would change the
  // screen only then.
  assert.equal(await seite.getAttribute('body', 'data-schirm'), 'attractScreen');
});

test('who is sent home before or after the shot is not called back', async () => {
  const { seite, fenster, schirm, tippen } = await probe;
  // During the operator's announcement; the fields of the strip show for as long as it is taken.
  await fenster.evaluate((f) => {
    const echt = Reflect.get(f, 'ansageVideoSpielen');
    // Stands in for the announcement once, and sends the guest home before it returns to the
    // capture.
    Reflect.set(f, 'ansageVideoSpielen', async () => {
      Reflect.set(f, 'ansageVideoSpielen', echt);
      f.show('attractScreen');
    });
    f.mode = 'strip';
    f.show('liveScreen');
  });
  await tippen('shutter');
  await seite.waitForSelector('#serie', { state: 'hidden' });
  await schirm('attractScreen');

  // While the layouts are composed that the guest may choose from.
  const danach = await fenster.evaluate(async (f) => {
    const [eine] = f.TEMPLATES.filter(({ kind }) => kind === 'single');
    const { auswahl } = f.SETTINGS;
    // A second template under another id, so that there are two layouts to choose from.
    f.TEMPLATES = [...f.TEMPLATES, { ...eine!, id: 'andere' }];
    f.SETTINGS.auswahl = { aktiv: true, vorlagen: [eine!.id, 'andere'], sekunden: 3 };
    const echt = f.composeSingle;
    Object.assign(f, {
      composeSingle(...was: Parameters<typeof echt>) {
        // The guest is sent home in the middle of composing, and the layout is still delivered.
        // Opening the choice after that would call them back.
        f.show('attractScreen');
        return echt(...was);
      },
    });
    await Reflect.get(f, 'vorlageWaehlen')('single', [document.createElement('canvas')]);
    Object.assign(f, { composeSingle: echt });
    f.SETTINGS.auswahl = auswahl;
    // Read after the choice has returned, when any late change of screen would have been made.
    return document.body.dataset.schirm;
  });
  assert.equal(danach, 'attractScreen');
});

test('an announcement that the browser can only play as sound leaves no guest in the dark', async () => {
  const { seite, fenster } = await probe;
  const ton = 'dist/public/ansagen/de/1.wav';
  // Sound in the place of a video: the browser can play it, but it has no picture. The function
  // has to report false, so that its caller does not take it for a film that was shown.
  await seite.route('**/ansage-videos/telefon.mov', (weg) => weg.fulfill({ path: ton }));
  const gespielt = await fenster.evaluate(async (f) => {
    f.SETTINGS.ansageVideo = { bereit: 'telefon.mov' };
    const gespielt = await Reflect.get(f, 'ansageVideoSpielen')('bereit');
    f.SETTINGS.ansageVideo = { bereit: null };
    return gespielt;
  });
  assert.equal(gespielt, false);
});

test('what an add-on puts in the place of an operation is what the booth calls', async () => {
  const { seite, fenster, einstellen, schirm, tippen } = await probe;
  const namen =
    'show startFlow proceedToCapture rundeEnde rundenKennung tpl L toast lookRegel rohAufnahme lookNeueRunde lookCss lookSetzen lookAufFoto filterKnoepfe maskenEinrichten composeSingle finishPhoto vlAlsDatei kiKnopfZeigen kiEinwilligung kiVerwandeln';
  const gerufen = await fenster.evaluateHandle((f, namen) => {
    // Starts with all the names, and each wrapper strikes out its own when it is called. What is
    // left at the end was called past the window, where an add-on could not replace it.
    const offen = new Set(namen.split(' '));
    for (const name of offen) {
      const bisher = Reflect.get(f, name);
      Reflect.set(f, name, (...was: unknown[]) => {
        offen.delete(name);
        // Hands the arguments and the result through unchanged, so the booth behaves as before
        // while it is being watched.
        return bisher(...was);
      });
    }
    return offen;
  }, namen);
  const abend = { name: 'Abend', hell: 90, kontrast: 110, saettigung: 100, waerme: 20, sw: false };
  // A look and the AI pictures are switched on, since otherwise their operations would have no
  // reason to be called.
  await einstellen({ looks: [abend], aiArt: { enabled: true, endpoint: 'http://127.0.0.1:9' } });
  await fenster.evaluate((f) => f.show('attractScreen'));
  await tippen('attractScreen');
  await seite.tap('[data-mode="photo"]');
  await tippen('shutter');
  await schirm('reviewScreen');
  await seite.tap('.look:has-text("Abend")');
  await tippen('printBtn');
  await gesagt(seite, 'Wird gedruckt auf Probe');
  await tippen('kiBtn');
  await seite.tap('#kiStilRow button');
  await seite.tap('[role="alertdialog"] button');
  await tippen('keepBtn');
  await schirm('qrScreen');
  await tippen('newRound');
  assert.deepEqual(await gerufen.evaluate((offen) => [...offen]), []);
  // Looks and AI are switched off again for the tests that follow on the same page.
  await einstellen({ looks: [], aiArt: { enabled: false } });
});

test('a question that a guest has left open is not put to the next one', async () => {
  const { seite, fenster, einstellen, aufnehmen } = await probe;
  await einstellen({ aiArt: { enabled: true, endpoint: 'http://127.0.0.1:9' } });
  await aufnehmen('photo');
  await seite.tap('#kiBtn');
  await seite.tap('#kiStilRow button');
  await seite.waitForSelector('[role="alertdialog"]');
  // The question is still open when the page goes home. The next guest comes to a result of their
  // own and must not find it there.
  await fenster.evaluate((f) => f.show('attractScreen'));
  await aufnehmen('photo');
  assert.equal(await seite.locator('[role="alertdialog"]').count(), 0);

  // On a tablet, which hears no more of it than that it is on, there would be nothing to choose.
  const knopf = seite.locator('#kiBtn');
  assert.ok(await knopf.isVisible());
  await fenster.evaluate((f) => {
    // Changed only in the page, not on the box, and the button is then worked out anew. Being
    // switched on is not enough to show it without anything to choose.
    Object.assign(f.SETTINGS, { aiArt: { enabled: true, endpoint: '', key: '' } });
    Reflect.get(f, 'kiKnopfZeigen')();
  });
  await knopf.waitFor({ state: 'hidden' });
  await einstellen({ aiArt: { enabled: false } });
});

test('a result offers what the operator listed, and never nothing', async () => {
  const { seite, einstellen, aufnehmen } = await probe;
  // Sets the list, takes a photo and returns the ids of the visible buttons in the order of the
  // page.
  const angebot = async (liste: string[]) => {
    await einstellen({ aktionen: { liste, gross: 'drucken' } });
    await aufnehmen('photo');
    return seite.locator('#aktionsReihe button:visible').evaluateAll((k) => k.map(({ id }) => id));
  };
  assert.deepEqual(await angebot(['drucken', 'nochmal']), ['printBtn', 'retakeBtn']);
  await einstellen({ printing: false });
  // With printing off nothing of the list would remain, so the button for keeping the picture
  // steps in.
  assert.deepEqual(await angebot(['drucken']), ['keepBtn']);
  await einstellen({ printing: true });
  // Puts back the list that the following tests rely on, among them those that retake and print.
  await einstellen({ aktionen: { liste: ['nochmal', 'drucken', 'teilen'], gross: 'teilen' } });
});

test('each tap on the print button gives a sheet', async () => {
  const { seite, aufnehmen, tippen, drucke } = await probe;
  await aufnehmen('photo');
  const vorher = drucke.length;
  for (const blatt of [1, 2, 3]) {
    await tippen('printBtn');
    // Waits for exactly this many sheets. A tap that printed twice would pass the number, and the
    // wait would not end well.
    await bis(() => drucke.length - vorher === blatt);
    // The button is locked while a sheet is on its way, so the next tap has to wait for it.
    await seite.waitForSelector('#printBtn:enabled');
  }
  await gesagt(seite, 'Wird gedruckt auf Probe');
  await tippen('retakeBtn');
  assert.equal(await seite.isVisible('#toast'), false, 'the guests see themselves');
});

test('what becomes of a sheet is said to nobody who poses or answers questions', async () => {
  const { seite, fenster, aufnehmen, tippen, drucke } = await probe;
  for (const schirm of ['liveScreen', 'consentScreen'] as const) {
    await aufnehmen('photo');
    const { offen, oeffnen } = schranke();
    await seite.route('**/api/print', async (weg) => {
      await offen;
      await weg.continue();
    });
    const blaetter = drucke.length;
    await Promise.all([seite.waitForRequest('**/api/print'), tippen('printBtn')]);
    // The guest moves on while the print is still held, so its answer arrives on a screen where it
    // has no business.
    await fenster.evaluate((f, schirm) => f.show(schirm), schirm);
    oeffnen();
    await bis(() => drucke.length > blaetter);
    // The button is on a screen that is hidden now, so it is enough that it is there and enabled.
    // By then the answer has been dealt with.
    await seite.waitForSelector('#printBtn:enabled', { state: 'attached' });
    assert.equal(await seite.isVisible('#toast'), false, schirm);
    await seite.unroute('**/api/print');
  }
});

test('who poses again before the sheet is there leaves the printed picture its frames', async () => {
  const { box, seite, aufnehmen, tippen } = await probe;
  const { offen, oeffnen } = schranke();
  await seite.route('**/api/print', async (weg) => {
    await offen;
    await weg.continue();
  });
  await aufnehmen('photo');
  // Set up before the tap, because the upload comes somewhere in the course of the print and must
  // not be missed.
  const abgelegt = seite.waitForResponse('**/api/photos?source=booth*');
  await tippen('printBtn');
  await aufnehmen('photo');
  oeffnen();
  const { photo } = await (await abgelegt).json();
  // The raw frames are looked up under the name of the printed photo. They have to be there
  // although a second photo was taken before the print went through.
  await bis(async () => (await box.fragen('GET', `/api/roh/${photo.name}`)).status === 200);
  await seite.unroute('**/api/print');
});

test('a sheet of several pictures that is as wide as a card goes to no printer that cuts strips', async () => {
  const { fenster, aufnehmen, tippen, drucke } = await probe;
  // The same capture with only the format of its template changed. It is the format that decides
  // the kind of print job, not the number of pictures: a strip of 2x6 goes out as a strip, a card
  // of 4x6 as a single.
  for (const [format, art] of [
    ['streifen-2x6', 'strip'],
    ['hoch-4x6', 'single'],
  ] as const) {
    await aufnehmen('strip');
    await fenster.evaluate((f, format) => {
      f.lastCapture!.vorlage = { ...f.lastCapture!.vorlage!, format };
    }, format);
    const vorher = drucke.length;
    await tippen('printBtn');
    await bis(() => drucke.length > vorher);
    assert.equal(drucke.at(-1)?.art, art, format);
  }
});

test('a refused print takes no picture into the gallery, and the guest can still discard it', async () => {
  const { seite, abgelegt, einstellen, aufnehmen, tippen, druckantwort } = await probe;
  await einstellen({ aktionen: { liste: ['verwerfen', 'drucken'], gross: 'drucken' } });
  const vorher = abgelegt.length;
  await aufnehmen('photo');
  // The probe answers prints from this very object, so its fields are changed in place and not the
  // object replaced.
  Object.assign(druckantwort, { ok: false, error: 'Das Papier ist leer.' });
  await tippen('printBtn');
  await gesagt(seite, 'Das Papier ist leer.');
  await tippen('verwerfenBtn');
  await gesagt(seite, 'nichts gespeichert');
  // A print that was refused has not stored anything either, which is why the guest may still be
  // told that nothing was kept.
  assert.equal(abgelegt.length, vorher);
  Object.assign(druckantwort, { ok: true });
  await einstellen({ aktionen: { liste: ['nochmal', 'drucken', 'teilen'], gross: 'teilen' } });
});

test('the code on each sheet leads to the picture on it', async () => {
  const { box, seite, fenster, einstellen, aufnehmen, tippen } = await probe;
  await einstellen({ druck: { qrImmer: true } });
  const codes: string[] = [];
  // Reads along with the requests and picks out the short code. The address is decoded first,
  // since it travels inside the query of another one.
  const mitlesen = (anfrage: Request) => {
    const code = /\/b\/(\w+)/.exec(decodeURIComponent(anfrage.url()))?.[1];
    if (code) codes.push(code);
  };
  seite.on('request', mitlesen);
  const gespeichert: string[] = [];
  // Prints, then notes the name under which the capture was stored. That name is what the code on
  // this sheet has to lead to.
  const drucken = async () => {
    await tippen('printBtn');
    const name = await seite.waitForFunction(
      (f) => f.lastCapture?.gespeichert?.photo.name,
      fenster,
    );
    gespeichert.push(String(await name.jsonValue()));
    await seite.waitForSelector('#printBtn:enabled');
  };
  await aufnehmen('photo');
  await drucken();
  await tippen('retakeBtn');
  await aufnehmen('photo');
  await drucken();
  // Another filter after the print makes a new picture. The code on the sheet must go on leading
  // to the one that was printed.
  await seite.tap('.look:has-text("S/W")');
  await tippen('keepBtn');
  await seite.waitForSelector('#qrScreen.active');
  seite.off('request', mitlesen);
  const ziele = codes.map(async (code) => {
    // The redirect is not followed, as its target is what is wanted here.
    const { headers } = await fetch(`${box.basis}/b/${code}`, { redirect: 'manual' });
    return headers.get('location');
  });
  // Two sheets, two codes, in the same order. A third code, or one that leads to the
  // black-and-white picture, would make the lists differ.
  assert.deepEqual(
    await Promise.all(ziele),
    gespeichert.map((name) => `/share.html?p=${encodeURIComponent(name)}`),
  );
  await einstellen({ druck: { qrImmer: false } });
});

test('a sheet counts for the guest who asked for it, however late its code comes', async () => {
  const { seite, fenster, abgelegt, drucke, einstellen, aufnehmen, tippen } = await probe;
  const aktionen = { liste: ['verwerfen', 'drucken'], gross: 'drucken' };
  await einstellen({ druck: { qrImmer: true }, aktionen });
  await aufnehmen('photo');
  const runde = await fenster.evaluate((f) => f.RUNDE);
  const [bilder, blaetter] = [abgelegt.length, drucke.length];
  const langsam = schranke();
  // Holds the code for the sheet. The print needs it first, so sheet and picture are still to come
  // when the guest taps to discard.
  await seite.route('**/api/qr?*', async (weg) => {
    await langsam.offen;
    await weg.continue();
  });
  await Promise.all([seite.waitForRequest('**/api/qr?*'), tippen('printBtn')]);
  await tippen('verwerfenBtn');
  // The guest has asked for a sheet whose code leads to the picture, so it can no longer be
  // discarded, even before the print is through.
  await gesagt(seite, 'Dein Bild ist schon gespeichert');
  await fenster.evaluate((f) => f.show('liveScreen'));
  langsam.oeffnen();
  await bis(() => abgelegt.length > bilder && drucke.length > blaetter);
  await seite.waitForSelector('#printBtn:enabled', { state: 'attached' });
  assert.equal(await seite.isVisible('#toast'), false, 'the next guest reads nothing of it');
  // The round was noted before the print. Taken at the moment of sending, it might be that of
  // whoever stands there now.
  assert.equal(drucke.at(-1)?.runde, runde);
  assert.match(abgelegt.at(-1) ?? '', new RegExp(`runde=${runde}\\d+$`), 'its code leads to it');
  await seite.unroute('**/api/qr?*');
  await einstellen({ druck: { qrImmer: false } });
});

test('the prints of a round run out, and come back for the next guest', async () => {
  const { seite, fenster, einstellen, aufnehmen, tippen, schirm, druckantwort } = await probe;
  await einstellen({ druckGrenzen: { proRunde: 1, beiGrenze: 'verstecken' } });
  // The answer to a print says how many are left in this round. With 0 the button has to
  // disappear.
  Object.assign(druckantwort, { restRunde: 0 });
  await aufnehmen('photo');
  await tippen('printBtn');
  await seite.waitForSelector('#printBtn', { state: 'hidden' });
  // Taking the picture again is no new round.
  await aufnehmen('photo');
  assert.equal(await seite.isVisible('#printBtn'), false);
  // Going back to the start ends the round, and with it the count. Taking another photo alone did
  // not.
  await fenster.evaluate((f) => f.show('attractScreen'));
  await schirm('attractScreen');
  await aufnehmen('photo');
  assert.equal(await seite.isVisible('#printBtn'), true);
});

test("without a printer the system's dialog gets a page as large as the paper", async () => {
  const { seite, einstellen, aufnehmen, tippen } = await probe;
  await einstellen({ printer: '', druck: { streifenDoppelt: true } });
  await aufnehmen('strip');
  // Such a script also runs in frames that are added later, so the frame for printing gets it
  // without a reload. It leaves a mark instead of opening the dialog.
  await seite.addInitScript(() => {
    window.print = () => document.body.setAttribute('data-gedruckt', '');
  });
  await tippen('printBtn');
  const blatt = seite.frameLocator('iframe');
  await blatt.locator('[data-gedruckt]').waitFor({ state: 'attached' });
  // Two strips side by side need the whole card, so the page is 4 by 6 inches and has no margin
  // that would shrink them.
  assert.match((await blatt.locator('style').textContent()) ?? '', /size: 4in 6in; margin: 0/);
});

test('what a guest printed or kept reaches a box that was away, and the menu takes none from its guest', async () => {
  const { box, seite, fenster, abgelegt, aufnehmen, tippen, einstellen } = await probe;
  const liste = ['verwerfen', 'nochmal', 'drucken', 'teilen'];
  // The test before took the printer away, so it is named again here.
  await einstellen({ printer: 'Probe', aktionen: { liste, gross: 'teilen' } });
  const anzahl = async () => (await box.fragen('GET', '/api/photos')).antwort.length;
  const anfangs = await anzahl();
  await aufnehmen('photo');
  await tippen('printBtn');
  await gesagt(seite, 'Wird gedruckt');
  await tippen('verwerfenBtn');
  await gesagt(seite, 'Dein Bild ist schon gespeichert');
  await bis(async () => (await anzahl()) === anfangs + 1);

  const vorher = anfangs + 1;
  await aufnehmen('photo');
  const gegangen = schranke();
  // Holds the upload until the guest has gone, and then lets it fail. With times: 1 only the first
  // try is hit, and later ones reach the box.
  const vergebens = async (weg: Route) => {
    await gegangen.offen;
    await weg.abort();
  };
  await seite.route('**/api/photos?*', vergebens, { times: 1 });
  await Promise.all([seite.waitForRequest('**/api/photos?*'), tippen('printBtn')]);
  const runde = await fenster.evaluate((f) => f.RUNDE);
  await fenster.evaluate((f) => f.show('attractScreen'));
  // Installed before the upload fails, so that the wait for the next try already runs on this
  // clock and can be skipped.
  await seite.clock.install();
  gegangen.oeffnen();
  // Moves the time on by ten seconds with each look, until the box has one picture more.
  await bis(async () => {
    await seite.clock.fastForward(10_000);
    return (await anzahl()) === vorher + 1;
  });
  // The later try still carries the round of the guest who took the picture, not the one that
  // began when they left.
  assert.match(abgelegt.at(-1) ?? '', new RegExp(`runde=${runde}\\d+$`));

  // Two wanted to keep theirs and left: one discarded it, the other one left it to the next guest.
  await seite.route('**/api/photos?*', (weg) => weg.abort());
  // The first guest discards the picture after the failure, the second one takes another. Only the
  // second picture is still owed to the box.
  for (const danach of ['verwerfenBtn', 'retakeBtn']) {
    await aufnehmen('photo');
    await tippen('keepBtn');
    await gesagt(seite, 'noch einmal tippen');
    await seite.waitForSelector('#keepBtn:enabled');
    await tippen(danach);
  }
  // Meanwhile a proxy answers in the place of the box.
  await seite.unroute('**/api/photos?*');
  // A refusal with a page instead of an answer of the box must not count as final, or the waiting
  // picture would be given up.
  await seite.route('**/api/photos?*', (weg) => weg.fulfill({ status: 400, body: '<html>' }));
  // Two minutes are enough for the next try to fall due, and it runs into the proxy.
  await Promise.all([seite.waitForResponse('**/api/photos?*'), seite.clock.fastForward(120_000)]);
  await seite.unroute('**/api/photos?*');
  await bis(async () => {
    await seite.clock.fastForward(10_000);
    // One more than before, not two: the picture that was discarded stays away.
    return (await anzahl()) === vorher + 2;
  });

  // One is at a slow printer when the operator comes, one is still waiting, and the next one shows.
  await seite.route('**/api/print', () => {}, { times: 1 });
  await aufnehmen('photo');
  await Promise.all([seite.waitForRequest('**/api/print'), tippen('printBtn')]);
  await fenster.evaluate((f) => f.show('attractScreen'));
  // The upload of the second guest fails once, so their picture is waiting for its next try.
  await seite.route('**/api/photos?*', (weg) => weg.abort(), { times: 1 });
  await aufnehmen('photo');
  await tippen('keepBtn');
  await gesagt(seite, 'noch einmal tippen');
  await seite.waitForSelector('#keepBtn:enabled');
  await aufnehmen('photo');
  await tippen('zahnrad');
  await seite.waitForURL('**/cockpit.html');
  // Two from before and three now: the one at the printer, the one waiting and the one on the
  // screen. The count is taken once, without waiting, so they have to be stored before the page
  // leaves for the menu.
  assert.equal(await anzahl(), vorher + 5);
});
