/*
 * Plays a guest on a phone-sized page against a test box, from the chosen picture or film to the
 * stored video. The first test goes the whole way through recording, reloading and sending; the
 * other two hand in a finished film through the file field. What counts at the end is what the box
 * lists, or how often the page asked it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbild } from '../../test/bilder.ts';
import { bis, schranke } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite, ohneKamera } from '../../test/browser.ts';

const HANDY = { viewport: { width: 390, height: 844 } };

/** Whether the phone keeps the recording, whatever becomes of the page. */
async function clipAufgehoben(): Promise<boolean> {
  // Declared in here because the function is carried into the page as text and could not reach a
  // helper outside it.
  const antwort = <T>(anfrage: IDBRequest<T>) =>
    new Promise<T>((fertig) => {
      anfrage.onsuccess = () => fertig(anfrage.result);
    });
  const datenbank = await antwort(indexedDB.open('vl-gast'));
  const faecher = datenbank.transaction('faecher').objectStore('faecher');
  const fach = await antwort(faecher.get('voicebook'));
  datenbank.close();
  // Without an entry this answers false, so it can be asked again until the recording has been
  // written.
  return Boolean(fach?.inhalt.stand.clip);
}

test("a photo and a guest's voice become a clip of the party", async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite(HANDY);
  await seite.goto(`${b.basis}/voicebook.html`);
  assert.equal(await seite.isDisabled('#aufnehmen'), true);
  const buffer = await testbild();
  await seite.setInputFiles('#datei', { name: 'a.jpg', mimeType: 'image/jpeg', buffer });
  // A guest stops after two seconds, however late the test would hear of them.
  const gestoppt = seite.waitForFunction(() => {
    // Comparing as text works while both have the same shape: '0:14' is still greater, '0:13' is
    // not. Look and click happen in one go within the page.
    const gesprochen = document.querySelector('#rest')!.textContent! <= '0:13';
    if (gesprochen) document.querySelector<HTMLElement>('#aufnehmen')!.click();
    return gesprochen;
  });
  await seite.click('#aufnehmen');
  await gestoppt;
  await seite.waitForSelector('text=Aufnahme fertig');
  // The phone ends the page before the guest has sent it.
  await bis(() => seite.evaluate(clipAufgehoben));
  await seite.reload();
  await seite.click('#ansehen');
  const film = await seite.$eval('#kino video', async (video: HTMLVideoElement) => {
    // Below 2 there is no frame yet and the size may still read 0. No event can slip in between
    // this check and the listener.
    if (video.readyState < 2) await new Promise((da) => video.addEventListener('loadeddata', da));
    return [video.videoWidth, video.videoHeight];
  });
  assert.deepEqual(film, [720, 720]);
  await seite.click('text=Schließen');
  await seite.click('#senden');
  await seite.waitForSelector('text=Danke! Dein Video-Gruß ist gespeichert.');
  assert.equal(await seite.isVisible('#fertig'), false);
  assert.match(b.fotos.listPhotos()[0]?.name ?? '', /\.mp4$/);
  assert.deepEqual(fehler, []);
});

test("without a microphone in the browser, the phone's camera films the greeting", async () => {
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  await ohneKamera(seite);
  await seite.goto(`${b.basis}/voicebook.html`);
  assert.equal(await seite.isVisible('#aufnehmen'), false);
  const film = { name: 'a.mov', mimeType: 'video/quicktime', buffer: Buffer.from('film') };
  await seite.setInputFiles('#film', film);
  await seite.click('#senden');
  await seite.waitForSelector('text=Danke!');
  assert.match(b.fotos.listPhotos()[0]?.name ?? '', /\.mp4$/);
});

test('a long film on a slow line is not given up and begun again', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  // Must come before the page loads, so that its timers run on the clock the test winds on.
  await seite.clock.install();
  await ohneKamera(seite);
  await seite.goto(`${b.basis}/voicebook.html`);
  const film = { name: 'a.mp4', mimeType: 'video/mp4', buffer: Buffer.alloc(10 * 1024 * 1024) };
  await seite.setInputFiles('#film', film);
  const leitung = schranke();
  let versuche = 0;
  await seite.route('**/api/photos?*', async (weg) => {
    // Counted before the barrier, so an attempt that is still held back counts too.
    versuche++;
    await leitung.offen;
    await weg.continue();
  });
  const unterwegs = seite.waitForRequest('**/api/photos?*');
  await seite.click('#senden');
  await unterwegs;
  // Three minutes pass for the page while its upload hangs; a shorter time limit would give up
  // here and raise the count to 2.
  await seite.clock.runFor(180_000);
  leitung.oeffnen();
  await seite.waitForSelector('text=Danke!');
  assert.equal(versuche, 1);
});
