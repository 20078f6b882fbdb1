/*
 * Lets guests keep photos while the box reports a full disk, and checks that they arrive once
 * there is room. Until then they wait in the page's IndexedDB, each bound to the party at which it
 * was taken. Both tests share one box and one page, so the second goes on where the first has
 * ended, and each has to put the real disk check back before photos can arrive.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { bis, schranke } from '../../test/bis.ts';
import { boothprobe } from '../../test/booth.ts';
import { gesagt } from '../../test/browser.ts';

const probe = boothprobe({
  settings: { aktionen: { liste: ['verwerfen', 'drucken', 'teilen'], gross: 'teilen' } },
});

test('a sheet that comes out late takes nothing from what its guest kept since', async () => {
  const { box, seite, fenster, aufnehmen, tippen } = await probe;
  const anzahl = async (): Promise<number> =>
    (await box.fragen('GET', '/api/photos')).antwort.length;
  // Counted first, since the test looks at what is added and not at the total.
  const vorher = await anzahl();
  const { voll } = box.speicherplatz;
  box.speicherplatz.voll = async () => true;
  // Holds the print request back until the gate opens, so that the guest can go on in the
  // meantime.
  const papier = schranke();
  await seite.route('**/api/print', async (weg) => {
    await papier.offen;
    await weg.continue();
  });
  await aufnehmen('photo');
  // The wait is set up before the tap; the other way round, a quick request could be missed.
  await Promise.all([seite.waitForRequest('**/api/print'), tippen('printBtn')]);
  // Another look after printing makes the kept picture a different one from the printed one, hence
  // two more photos at the end.
  await seite.tap('.look:has-text("S/W")');
  await tippen('keepBtn');
  await gesagt(seite, 'Der Speicher der Fotobox ist voll');
  papier.oeffnen();
  await gesagt(seite, 'Wird gedruckt');
  await seite.waitForSelector('#printBtn:enabled');
  box.speicherplatz.voll = voll;
  await bis(async () => {
    // What waits comes with the settings, too.
    await fenster.evaluate((f) => f.loadConfig());
    return (await anzahl()) === vorher + 2;
  });
});

test('on a full disk, what guests kept outlives the menu and reaches the party where it was taken', async () => {
  const { box, seite, fenster, aufnehmen, tippen, fehler } = await probe;
  // Starts a party at once and answers its id, by which the photos are counted later.
  const beginnen = async (name: string): Promise<string> =>
    (await box.fragen('POST', '/api/projekte', { name, start: 'sofort' })).antwort.projekt.id;
  const bilderVon = async (feier: string): Promise<number> =>
    (await box.fragen('GET', `/api/photos?feier=${feier}`)).antwort.length;

  const samstags = await beginnen('Hochzeit Mia');
  const { voll } = box.speicherplatz;
  box.speicherplatz.voll = async () => true;
  const behalten = async () => {
    await aufnehmen('photo');
    await tippen('keepBtn');
    await gesagt(seite, 'Der Speicher der Fotobox ist voll');
    // The button has to be ready again before the next tap, or that tap could be lost.
    await seite.waitForSelector('#keepBtn:enabled');
  };
  await behalten();
  await tippen('verwerfenBtn');
  await behalten();
  // Read while the second kept picture is still the last capture; the photo taken below replaces
  // it.
  const code = await fenster.evaluate((f) => f.lastCapture?.code);
  await fenster.evaluate((f) => f.show('attractScreen'));
  // This one still shows when the next party begins, and the menu takes the page away.
  await aufnehmen('photo');
  await seite.waitForSelector('#lookReihe');
  const sonntags = await beginnen('Taufe Emil');
  // Made anew, it would carry the name of that one.
  await seite.waitForSelector('#lookReihe', { state: 'hidden' });
  await tippen('zahnrad');
  await seite.waitForURL('**/cockpit.html');
  // Nothing has reached the box yet, and leaving the page has ended its memory, so only what the
  // browser stored can still arrive.
  assert.equal(await bilderVon(samstags), 0);

  box.speicherplatz.voll = voll;
  await seite.goto(`${box.basis}/booth.html`);
  // Two, not three: the last photo was never kept. Both go to the first party although the second
  // is now running.
  await bis(async () => (await bilderVon(samstags)) === 2);
  // Not following the redirect keeps its location header readable.
  const { headers } = await fetch(`${box.basis}/b/${code}`, { redirect: 'manual' });
  assert.match(headers.get('location') ?? '', /share/, 'a printed code leads to it');

  // They are there once, and the page has forgotten them.
  const wartend = () =>
    seite.evaluate(
      () =>
        new Promise<number>((fertig) => {
          // Opened without a version, the database comes as the page left it.
          const offen = indexedDB.open('vl-booth');
          offen.onsuccess = () => {
            const lager = offen.result.transaction('wartende').objectStore('wartende');
            const zahl = lager.count();
            zahl.onsuccess = () => fertig(zahl.result);
          };
        }),
    );
  await bis(async () => (await wartend()) === 0);
  // Counted again after the store is empty, which would show a photo that was sent twice or to the
  // wrong party.
  assert.deepEqual([await bilderVon(samstags), await bilderVon(sonntags)], [2, 0]);
  assert.deepEqual(fehler, []);
});
