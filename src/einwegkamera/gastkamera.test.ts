/*
 * Plays guests with their phones against a real box, from taking a film to seeing it developed.
 * Most tests go the same way: `kameraAnlegen` makes a camera, `handy` opens a page, `filmNehmen`
 * brings it to the viewfinder and `ausloesen` shoots. Each result is then looked up on the page,
 * in the answer of the box through `stand`, or in its file through `gespeicherte`. Trouble is
 * staged by routes that drop or fake answers, by patched browser storage and by a clock under the
 * test's control. Every test that needs a box starts its own, so no cameras carry over.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { masse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { gesagt, neueSeite, ohneKamera } from '../../test/browser.ts';
import type { Gaststand, Kameraansicht } from './gemeinsam/kamera.ts';
import { erinnerung, restzeit } from './seite/gast/termin.ts';

/** A phone with a small camera, so that a shot takes no time. */
async function handy() {
  const neu = await neueSeite({ viewport: { width: 390, height: 844 } });
  // An init script runs before the page's own scripts, so the page only ever meets the wrapped
  // `getUserMedia`. The wish for video is replaced as a whole, while a wish for sound passes
  // through.
  await neu.seite.context().addInitScript(() => {
    const { mediaDevices } = navigator;
    const leihen = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = (wunsch) => leihen({ ...wunsch, video: { width: 320 } });
  });
  return neu;
}

async function kameraAnlegen(b: Testbox, angaben: object): Promise<Kameraansicht> {
  // The given fields are spread last and so win over the defaults: `{ spulen: true }` brings the
  // winding back.
  const wie = { name: 'Anna & Jonas', enthuellung: 'manuell', spulen: false, ...angaben };
  return (await b.fragen('POST', '/api/einwegkameras', wie)).antwort.set;
}

/**
 * Spells the code as a guest might type it, so every visit also tries the reading of it: `ABCDEF`
 * becomes `ab-CDEF`.
 */
const adresse = ({ basis }: Testbox, { code }: Kameraansicht) =>
  `${basis}/einwegkamera.html?code=${code.slice(0, 2).toLowerCase()}-${code.slice(2)}`;

async function filmNehmen(seite: Page, wo: string): Promise<void> {
  await seite.goto(wo);
  // Takes a film for this page's guest; `ausloesen` and `stand` rely on that having happened.
  await seite.click('#nehmen');
  await seite.waitForSelector('#kamera:not([hidden])');
}

const zaehler = (seite: Page, n: number) =>
  seite.waitForFunction((soll) => document.getElementById('zaehler')?.textContent === soll, `${n}`);

/** Waits for the picture in the viewfinder, and for the shutter to be ready. */
async function ausloesen(seite: Page, danach: number): Promise<void> {
  await seite.waitForFunction(() => document.querySelector('video')!.videoWidth > 0);
  await seite.click('#ausloeser');
  // The counter falls with the shot, except where the film is wound by hand: there it stands still
  // until the wheel has turned, so the number from before the shot is passed.
  await zaehler(seite, danach);
}

async function stand(b: Testbox, seite: Page, { code }: Kameraansicht): Promise<Gaststand> {
  // The guest's key lies in the page's storage, but the question goes out from the test itself, so
  // it is answered even while the page is offline.
  const gast = await seite.evaluate((c) => localStorage.getItem(`vl-ewk-${c}`), code);
  return (await b.fragen('GET', `/api/einwegkamera/${code}?gast=${gast}`)).antwort;
}

/** The shots as the box keeps them, once there are so many. */
async function gespeicherte(b: Testbox, anzahl: number): Promise<{ d: string; t: number }[]> {
  const datei = b.daten.pfad('config', 'einwegkameras.json');
  // Reads the first camera in the file, so a test that uses this makes just one.
  const lesen = () => JSON.parse(readFileSync(datei, 'utf8'))[0].bilder;
  await bis(async () => lesen().length === anzahl);
  return lesen();
}

async function funklochUndLeererAkku(ohneDateien: boolean) {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { ausloeser: 5 });
  const { fehler, seite } = await handy();
  const netz = seite.context();
  if (ohneDateien) {
    await netz.addInitScript(() => {
      // Records with a `blob` are turned away and all others stored as usual, so the page has to
      // keep a picture in another form.
      const { put } = IDBObjectStore.prototype;
      IDBObjectStore.prototype.put = function (wert) {
        if (wert.blob) throw new DOMException('No files here', 'UnknownError');
        return put.call(this, wert);
      };
    });
  }
  await filmNehmen(seite, adresse(b, kamera));
  // The box takes the first one, but its answer does not come back.
  const verloren = new Promise<void>((geschehen) => {
    netz.route('**/foto?*', async (weg) => {
      // The order matters: the box gets the shot first, then the network goes, and only then does
      // the request fail, so that no retry can slip through. The route is lifted before the
      // promise resolves, which lets later tries reach the box.
      await weg.fetch();
      await netz.setOffline(true);
      await weg.abort();
      await netz.unroute('**/foto?*');
      geschehen();
    });
  });
  await ausloesen(seite, 4);
  await verloren;
  for (const rest of [3, 2]) await ausloesen(seite, rest);
  // All three wait, since the phone cannot know that the first one arrived. The box already counts
  // that one, and must recognise it when it comes again.
  await seite.waitForFunction(() => document.getElementById('wartend')?.textContent === '3');
  assert.equal((await stand(b, seite, kamera)).gemacht, 1);

  // The page goes without its `beforeunload` handlers, as with a dead battery. The browser context
  // stays open and with it the storage, from which the next page has to recover the shots.
  await seite.close({ runBeforeUnload: false });
  await netz.setOffline(false);
  const spaeter = await netz.newPage();
  // The page itself loads but hears nothing from the API, so the number of waiting shots can only
  // come from what the phone kept.
  await spaeter.route('**/api/**', (weg) => weg.abort());
  await spaeter.goto(adresse(b, kamera));
  await spaeter
    .getByText('3 Aufnahmen warten auf Netz.')
    .and(spaeter.locator(':visible'))
    .waitFor();
  await spaeter.unrouteAll();
  await spaeter.goto(adresse(b, kamera));
  const zeiten = (await gespeicherte(b, 3)).map(({ t }) => t);
  await zaehler(spaeter, 2);
  // Three different times mean that the first shot was not stored twice. `toSorted` compares as
  // text here, which gives the order of the numbers too, as the times have equally many digits.
  assert.equal(new Set(zeiten).size, 3);
  assert.deepEqual(zeiten, zeiten.toSorted());
  await spaeter.waitForSelector('#wartend', { state: 'hidden' });
  // After a fresh start the counter still has to show 5 - 3 = 2.
  await spaeter.reload();
  await zaehler(spaeter, 2);
  assert.equal((await stand(b, spaeter, kamera)).gemacht, 3);
  assert.deepEqual(fehler, []);
}
test('shots survive a dead spot, a lost answer and an empty battery, and arrive once in their order', () =>
  funklochUndLeererAkku(false));
test('so they do in a private window, where an iPhone keeps bytes but no files', () =>
  funklochUndLeererAkku(true));

test('a shot that the phone cannot read for a while holds up no other', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { ausloeser: 5 });
  const { seite } = await handy();
  await seite.addInitScript(() => {
    const { get } = IDBObjectStore.prototype;
    let erste: IDBValidKey | IDBKeyRange | undefined;
    IDBObjectStore.prototype.get = function (id) {
      // Remembers the first key read from the store `warte` and fails each read of it until
      // `lesbar` is set; other keys are read normally.
      if (this.name === 'warte') erste ??= id;
      if (id === erste && !('lesbar' in window)) throw new DOMException('', 'UnknownError');
      return get.call(this, id);
    };
  });
  await filmNehmen(seite, adresse(b, kamera));
  for (const rest of [4, 3]) await ausloesen(seite, rest);
  // One of two shots has arrived although the other cannot be read: the queue has to step over it.
  await gespeicherte(b, 1);
  // The flag comes before the event, because listeners run during `dispatchEvent` and would
  // otherwise meet the unreadable shot again.
  await seite.evaluate(() => {
    Object.assign(window, { lesbar: true });
    window.dispatchEvent(new Event('online'));
  });
  await gespeicherte(b, 2);
  await seite.waitForSelector('#wartend', { state: 'hidden' });
});

test('a phone asks until the box answers; a guest who asks again has taken one film', async () => {
  const b = await testbox();
  // With room for a single guest, a second request that counted as a new guest would be refused.
  // The last click therefore succeeds only if the box knows the guest again.
  const kamera = await kameraAnlegen(b, { maxGaeste: 1 });
  const { seite } = await handy();
  await seite.clock.install();
  await seite.route('**/api/einwegkamera/*', (weg) => weg.abort(), { times: 1 });
  await seite.route(
    '**/gast',
    async (weg) => {
      // The box gives out the film, but the phone never hears of it.
      await weg.fetch();
      await weg.abort();
    },
    { times: 1 },
  );
  await seite.goto(adresse(b, kamera));
  await seite.getByText('Kein Netz').waitFor();
  // The page's clock jumps ahead, so the next try comes without real waiting. The route that
  // blocked the first one is used up by then.
  await seite.clock.runFor(15_000);
  await seite.click('#nehmen');
  await gesagt(seite, 'Keine Verbindung zur Box.');
  await seite.click('#nehmen');
  await seite.waitForSelector('#kamera:not([hidden])');
});

test('a phone that keeps nothing, or forgets nothing, still sends each shot once', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { ausloeser: 5 });
  // With `put` broken nothing can be kept, with `delete` broken a sent shot cannot be removed. The
  // first must not lose a shot, the second must not send one again.
  for (const kaputt of ['put', 'delete'] as const) {
    const { seite } = await handy();
    await seite.addInitScript((operation) => {
      IDBObjectStore.prototype[operation] = () => {
        throw new Error('storage is broken');
      };
    }, kaputt);
    let gesendet = 0;
    await seite.route('**/foto?*', (weg) => {
      gesendet++;
      return weg.continue();
    });
    await filmNehmen(seite, adresse(b, kamera));
    // Each round has a new guest with a film of its own, so the counter starts from 5 again and
    // `gemacht` reaches 2 both times.
    for (const rest of [4, 3]) await ausloesen(seite, rest);
    await bis(async () => (await stand(b, seite, kamera)).gemacht === 2);
    await seite.waitForSelector('#wartend', { state: 'hidden' });
    // Counts requests rather than stored shots, since the box could hide a repeated one by
    // recognising it.
    assert.equal(gesendet, 2, kaputt);
  }
});

test('what the box cannot take now stays, what it refuses goes with a word', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { ausloeser: 9 });
  const { seite } = await handy();
  await filmNehmen(seite, adresse(b, kamera));
  const antworten = [
    { status: 500, json: { error: 'Aufnahme ließ sich nicht speichern' } },
    // Somebody else's network, or a tunnel without a box behind it
    { status: 200, body: '<h1>Willkommen im Hotel</h1>' },
  ];
  await seite.route('**/foto?*', async (weg) => {
    // Each request uses up one prepared answer; once the list is empty, `shift` gives undefined
    // and the requests reach the box.
    const antwort = antworten.shift();
    await (antwort ? weg.fulfill(antwort) : weg.continue());
  });
  await ausloesen(seite, 8);
  // One answer left means that the first shot has met the error 500. Only then does it say
  // something that the box has counted none.
  await bis(async () => antworten.length === 1);
  assert.equal((await stand(b, seite, kamera)).gemacht, 0);
  // The next request meets the foreign page with status 200. That status alone must not pass for a
  // receipt, or a shot would be dropped and the count would stay below 2.
  await ausloesen(seite, 7);
  await bis(async () => (await stand(b, seite, kamera)).gemacht === 2);

  await b.fragen('PUT', `/api/einwegkameras/${kamera.id}`, { offen: false });
  // Clicked directly instead of through `ausloesen`, because the outcome to wait for is a refusal
  // and not a number on the counter.
  await seite.click('#ausloeser');
  await gesagt(seite, 'Diese Kamera ist geschlossen.');
  await seite
    .getByText('Diese Kamera nimmt keine Bilder mehr an. Die Bilder kommen, wenn')
    .waitFor();

  // Developed by hand, the film is out of the camera, though it had shots left.
  await b.fragen('PUT', `/api/einwegkameras/${kamera.id}`, { offen: true });
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  await seite.reload();
  await seite.waitForSelector('#streifen button');
  assert.equal(await seite.isVisible('#zurKamera'), false);
});

test('a shot that waited for the network comes into the film that was developed meanwhile', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { ausloeser: 5 });
  const { seite } = await handy();
  await filmNehmen(seite, adresse(b, kamera));
  await ausloesen(seite, 4);
  // The first shot has to be at the box before the route is blocked, or both would wait.
  await bis(async () => (await stand(b, seite, kamera)).gemacht === 1);
  await seite.route('**/foto?*', (weg) => weg.abort());
  await ausloesen(seite, 3);
  await seite.waitForSelector('#wartend:not([hidden])');
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  await seite.unroute('**/foto?*');
  await seite.goto(adresse(b, kamera));
  // `nth` counts from 0, so this waits for the second picture, the one that was held back.
  await seite.locator('#streifen button').nth(1).waitFor();
});

test('the film is wound by the thumb, fills up, rests in the lab and develops once before the eyes', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { ausloeser: 3, spulen: true, look: 'silber' });
  const { fehler, seite } = await handy();
  await filmNehmen(seite, adresse(b, kamera));
  const ausloeser = seite.locator('#ausloeser');
  // Still 3 after the shot, because the film has not been wound on yet.
  await ausloesen(seite, 3);
  // The hint goes by itself; its words stay.
  await seite.getByText('Daumen aufs Rad und weiterspulen').waitFor({ state: 'attached' });
  assert.equal(await ausloeser.isDisabled(), true);
  // Pressed all the same, it says why it rests.
  await seite.waitForSelector('#hinweis', { state: 'hidden' });
  // `force` skips Playwright's wait for an enabled button, which would not end while the film is
  // unwound.
  await ausloeser.click({ force: true });
  await seite.waitForSelector('#hinweis:not([hidden])');
  // A plain click winds the film all the way; the drag further down tries the other way.
  await seite.click('#rad');
  await zaehler(seite, 2);
  await seite.click('#dose');
  await seite.getByText('1 Bild im Kasten.').waitFor();
  // Coming back to the page makes it ask the box. The test waits for that answer before it goes
  // on, so that a fresh state arrives while the guest is in the lab and must not block the way
  // back to the camera.
  const gefragt = seite.waitForResponse('**/api/einwegkamera/*');
  await seite.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await gefragt;
  await seite.click('#weiterknipsen');
  await ausloesen(seite, 2);
  await seite.waitForSelector('#rad:enabled');
  const rad = (await seite.locator('#rad').boundingBox())!;
  await seite.mouse.move(rad.x + 20, rad.y + 80);
  await seite.mouse.down();
  // Up and down counts the same, and nine notches are 126 pixels.
  for (const y of [20, 80, 75]) await seite.mouse.move(rad.x + 20, rad.y + y);
  // The thumb has gone 60 up, 60 down and 5 up, 125 pixels in all and one short of the nine
  // notches. The next 5 make 130, which is enough.
  assert.equal(await ausloeser.isDisabled(), true);
  await seite.mouse.move(rad.x + 20, rad.y + 70);
  await seite.mouse.up();
  await zaehler(seite, 1);
  await ausloeser.click();
  await seite.getByText('Film voll. Ab ins Labor.').waitFor();
  assert.equal(await seite.isVisible('#weiterknipsen'), false);

  await gespeicherte(b, 3);
  // The guest leaves the page before the developing, so the return is the first sight of the
  // finished film. The reload after it must show the pictures without the effect.
  await seite.goto(`${b.basis}/api/version`);
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  await seite.goto(adresse(b, kamera));
  await seite.waitForSelector('#streifen.entwickelt-sich button');
  await seite.reload();
  await seite.waitForSelector('#streifen:not(.entwickelt-sich) button');
  await seite.getByLabel('Bild 3 ansehen').click();
  // From the last picture the arrow leads round to the first.
  await seite.keyboard.press('ArrowRight');
  assert.equal(await seite.textContent('#bildzahl'), '1 / 3');
  const album = await seite.evaluate(() => JSON.parse(localStorage.getItem('vl-mein-abend')!));
  assert.equal(album.length, 3);
  assert.deepEqual(fehler, []);
});

test('without a lock on the page the phone takes the picture, and the film is in it all the same', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { look: 'silber', video: { an: true, sek: 3 } });
  const { seite } = await handy();
  await ohneKamera(seite);
  await filmNehmen(seite, adresse(b, kamera));
  await seite.getByText('Durch den Auslöser').waitFor();
  assert.equal(await seite.isVisible('#modus'), false);
  // The wait for the file chooser is set up before the click that opens it, so the event cannot be
  // missed.
  const gewaehlt = seite.waitForEvent('filechooser');
  await seite.click('#ausloeser');
  const buffer = await testbild('jpeg', { breite: 4000, hoehe: 3000, lage: 6 });
  await (await gewaehlt).setFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer });
  await zaehler(seite, 26);
  const [schuss] = await gespeicherte(b, 1);
  const foto = await fetch(`${b.basis}/photos/${schuss?.d}`);
  const bild = Buffer.from(await foto.arrayBuffer());
  // Orientation 6 turns the 4000 by 3000 picture upright to 3000 by 4000. With the long edge
  // brought to 2048, the short one is 3000 × 2048 / 4000 = 1536.
  assert.deepEqual(await masse(bild), { width: 1536, height: 2048, format: 'jpeg' });
});

test('the lab counts down to the hour, and the calendar gets it too', () => {
  // Hours run on past 24 instead of turning into days. Below one hour they are left out, and the
  // spare 400 ms do not show.
  assert.equal(restzeit(((26 * 60 + 5) * 60 + 9) * 1000), '26:05:09');
  assert.equal(restzeit((4 * 60 + 7) * 1000 + 400), '04:07');
  const termin = erinnerung({
    kennung: 'AB-c',
    name: 'Anna; Jonas\nBEGIN:VALARM',
    zeit: new Date('2027-03-05T09:00:00.500Z'),
    adresse: 'http://box/x',
  }).split('\r\n');
  // A line break inside the name would start a calendar line of its own. The fixed number of lines
  // shows that it did not, and in the summary the break and the semicolon have become spaces.
  assert.equal(termin.length, 13);
  assert.deepEqual(termin.slice(6, 9), [
    'DTSTART:20270305T090000Z',
    'DTEND:20270305T093000Z',
    'SUMMARY:Dein Film ist entwickelt: Anna  Jonas BEGIN:VALARM',
  ]);
});

test('a phone ahead of the box asks again now and then, until the film is developed', async () => {
  const b = await testbox();
  const enthuellenAm = new Date(Date.now() + 3_600_000).toISOString();
  const kamera = await kameraAnlegen(b, { enthuellung: 'zeit', enthuellenAm });
  const { seite } = await handy();
  await seite.clock.install();
  await filmNehmen(seite, adresse(b, kamera));
  await ausloesen(seite, 26);
  await gespeicherte(b, 1);
  // Opening the lab asks the box as well. That answer is awaited here, so the count below starts
  // after it.
  await Promise.all([seite.waitForResponse('**/api/einwegkamera/*'), seite.click('#dose')]);
  let gefragt = 0;
  await seite.route('**/api/einwegkamera/*', (weg) => {
    gefragt++;
    return weg.continue();
  });
  const antwort = seite.waitForResponse('**/api/einwegkamera/*');
  // The page's clock now stands an hour past the chosen time, while for the box that time is still
  // an hour away and the film stays undeveloped.
  await seite.clock.pauseAt(Date.now() + 2 * 3_600_000);
  await antwort;
  // As long as the page could ask ten times
  for (let i = 0; i < 10; i++) await seite.evaluate(() => fetch('/api/info').then((a) => a.text()));
  assert.ok(gefragt <= 2, 'at its hour, and twice a minute');
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  // Half a minute on the page's clock has to be enough for the next question, which now finds the
  // film developed.
  await seite.clock.runFor(30_000);
  await seite.waitForSelector('#streifen button');
});

test('a camera that was left open over night shows the developed film at the first tap', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { enthuellung: 'zeit' });
  const { seite } = await handy();
  await filmNehmen(seite, adresse(b, kamera));
  await ausloesen(seite, kamera.ausloeser - 1);
  await gespeicherte(b, 1);
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  // The page was not reloaded and still shows the camera as it was, so the tap itself has to bring
  // the new state.
  await seite.click('#dose');
  await seite.waitForSelector('#streifen button');
});

test('who takes a camera gets one, also where the pictures of others show at once', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { modus: 'gemeinsam', enthuellung: 'sofort' });
  // Sent without a guest's key, this puts somebody else's picture into the shared film before the
  // new guest arrives.
  await fetch(`${b.basis}/api/einwegkamera/${kamera.code}/foto`, {
    method: 'POST',
    headers: { 'Content-Type': 'image/jpeg' },
    body: new Uint8Array(await testbild()),
  });
  const { seite } = await handy();
  // `filmNehmen` waits for the viewfinder, so the picture that is already there must not take its
  // place. Only the reload leads to the strip.
  await filmNehmen(seite, adresse(b, kamera));
  await seite.reload();
  await seite.waitForSelector('#streifen button');
});

test('who comes with a new phone after the developing does not wait for pictures', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, {});
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  const { seite } = await handy();
  await seite.goto(adresse(b, kamera));
  await seite.click('#nehmen');
  await seite.getByText('Auf diesem Film ist kein Bild.').waitFor();
});

test('an English guest reads how many pictures the host still looks at', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, { freigabe: true });
  const { seite } = await handy();
  // The address already has a query, so the language is added with `&`.
  await filmNehmen(seite, `${adresse(b, kamera)}&lang=en`);
  await ausloesen(seite, kamera.ausloeser - 1);
  await gespeicherte(b, 1);
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  await seite.reload();
  await seite.getByText('0 shots · Anna & Jonas · 1 still being checked').waitFor();
});

test('a guest passes on the picture in sight, whatever has come into the film since', async () => {
  const b = await testbox();
  const kamera = await kameraAnlegen(b, {
    modus: 'gemeinsam',
    nachreichenStunden: 1,
    galerieLink: 'http://192.168.178.20:3377/g/abc',
  });
  const buffer = await testbild();
  // Brings a picture in nobody's name; `t` is the time it was taken and decides its place in the
  // film.
  const bringen = (t: number) =>
    fetch(`${b.basis}/api/einwegkamera/${kamera.code}/foto?t=${t}&quelle=galerie`, {
      method: 'POST',
      headers: { 'Content-Type': 'image/jpeg' },
      body: new Uint8Array(buffer),
    });
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  await bringen(Date.now());
  const { seite } = await handy();
  // Stands in for the phone's share sheet and writes the name of the shared file on the body,
  // where a selector can find it.
  await seite.addInitScript(() => {
    navigator.canShare = () => true;
    navigator.share = async (was) => {
      document.body.dataset.geteilt = was?.files?.[0]?.name;
    };
  });
  await seite.goto(adresse(b, kamera));
  await seite.click('#nehmen');
  // At the party, the box has another address than where the gallery was chosen.
  await seite.waitForSelector('#alleBilder[href="/g/abc"]');
  const bilder = seite.locator('#streifen button');
  await bilder.click();
  // The download name identifies the picture in sight, whatever its position.
  const gesehen = await seite.getAttribute('#sichern', 'download');
  // On a bad line, an earlier one comes after it; then the guest's own late one has the film drawn anew.
  await bringen(1);
  await seite.setInputFiles('#handygalerie', { name: 'a.jpg', mimeType: 'image/jpeg', buffer });
  // The third button proves that both later pictures are in the strip. The picture with time 1
  // went in ahead, so a page that remembered only a position would now share the wrong one.
  await bilder.nth(2).waitFor();
  await seite.click('#teilen');
  await seite.waitForSelector(`[data-geteilt="${gesehen}"]`);
});
