/*
 * Opens the guestbook page in real browser pages against a test box and follows notes from the
 * form to the phones of others. A note that cannot be sent waits in the phone and goes out later,
 * into the book of the party for which it was written. The tests cut the whole connection or only
 * single routes, and hold or advance the page's clock to decide when it tries again. Changes made
 * straight at the box must reach pages that are already open.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';

test('a note shows up on every phone once, also after a dead spot', async () => {
  const b = await testbox({ settings: { eventName: 'Ida & Ben' } });
  const handy = { viewport: { width: 390, height: 844 } };
  const { seite: eins, fehler } = await neueSeite(handy);
  const { seite: zwei } = await neueSeite(handy);
  const zettel = (seite: typeof eins) => seite.locator('.zettel p').allInnerTexts();
  const netz = eins.context();
  // Both pages show the empty book before anybody writes, so whatever appears later has reached an
  // open page.
  for (const seite of [eins, zwei]) {
    // A page whose clock stands goes on thanking.
    await uhrAnhalten(seite);
    await seite.goto(`${b.basis}/guestbook.html`);
    await seite.waitForSelector('text=Ida & Ben · hinterlasst einen Gruß');
    await seite.waitForSelector('text=Noch keine Einträge');
  }
  await eins.click('#senden');
  assert.equal(await eins.innerText('#meldung'), 'Bitte eine Nachricht schreiben.');

  await eins.fill('#name', 'Opa');
  await eins.fill('#message', ' <i>Hoch</i> ');
  // This cuts off the first phone alone, as the second has a context of its own and can still
  // send.
  await netz.setOffline(true);
  await eins.click('#senden');
  await eins.waitForSelector('text=Gerade kein Netz');
  await zwei.fill('#message', 'Meanwhile');
  await zwei.click('#senden');
  await zwei.waitForSelector('text=Danke!');
  await netz.setOffline(false);
  await eins.waitForSelector('text=Danke!');
  await zwei.waitForSelector('text=– Opa');
  // What arrived last hangs on top: Opa wrote first, but his note reached the box after the other.
  // Brackets and outer spaces are gone.
  assert.deepEqual(await zettel(zwei), ['iHoch/i', 'Meanwhile']);
  // The name stays for the next note, only the message is cleared.
  assert.deepEqual(
    [await eins.inputValue('#name'), await eins.inputValue('#message')],
    ['Opa', ''],
  );
  assert.equal(await zwei.isVisible('#leer'), false);

  // What the box did not delete keeps hanging.
  await eins.route('**/api/guestbook/*', (weg) => weg.fulfill({ status: 500, json: {} }));
  // The pattern above matches addresses with an id, so only deleting fails and the list can still
  // be read.
  const weg = eins.locator('.zettel', { hasText: 'Opa' }).getByRole('button');
  await weg.click();
  await eins.waitForSelector('text=Nicht gelöscht');
  await eins.unroute('**/api/guestbook/*');
  await weg.click();
  for (const seite of [eins, zwei]) {
    await seite.waitForSelector('text=– Opa', { state: 'detached' });
  }
  // A fresh load reads the book from the box, which proves that the note is gone there and not
  // just hidden.
  await eins.reload();
  await eins.waitForSelector('.zettel');
  assert.deepEqual(await zettel(eins), ['Meanwhile']);

  // A book that could not be read is not an empty one.
  await zwei.route('**/api/guestbook', (weg) => weg.abort());
  await zwei.reload();
  await zwei.waitForSelector('text=Die Fotobox antwortet nicht.');
  await zwei.unroute('**/api/guestbook');
  // The next attempt hangs on the page's clock, which has been standing, so the book arrives only
  // once it runs.
  await zwei.clock.resume();
  await zwei.waitForSelector('text=Meanwhile');
  assert.equal(await zwei.isVisible('text=Die Fotobox antwortet nicht.'), false);
  assert.deepEqual(fehler, []);
});

test('a page that stays open through the night shows the next party its own book', async () => {
  const b = await testbox({ settings: { eventName: 'Ida & Ben' } });
  await b.fragen('POST', '/api/guestbook', { message: 'Hoch!' });
  const { seite } = await neueSeite();
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/guestbook.html`);
  await seite.waitForSelector('.zettel');
  await seite.fill('#message', 'Liebe Ida!');
  // Only the calls for the book fail. Fully offline, the page could not learn the name of the next
  // party below.
  await seite.route('**/api/guestbook', (weg) => weg.abort());
  await seite.click('#senden');
  await seite.waitForSelector('text=Gerade kein Netz');
  await b.fragen('PUT', '/api/settings', { eventName: 'Firmenfeier' });
  await seite.waitForSelector('text=Firmenfeier · hinterlasst einen Gruß');
  await seite.unroute('**/api/guestbook');
  // Moves the page's clock on by a minute, so that the waiting note is tried again without a real
  // wait.
  await seite.clock.fastForward(60_000);
  await seite.waitForSelector('text=Danke!');
  await seite.waitForSelector('text=Noch keine Einträge');
  assert.equal(await seite.locator('.zettel').count(), 0);
  // `%26` is the ampersand of the name; a bare one would end the value at `Ida `.
  const { antwort } = await b.fragen('GET', '/api/guestbook?feier=ev:Ida %26 Ben');
  assert.equal(antwort[0].message, 'Liebe Ida!', 'what waited in the phone hangs in its own book');

  // It begins before the page has found the box again.
  const morgen = await b.neustart(Number(new URL(b.basis).port));
  await morgen.fragen('PUT', '/api/settings', { eventName: 'Mia wird 30' });
  await seite.clock.resume();
  await seite.waitForSelector('text=Mia wird 30 · hinterlasst einen Gruß');
});

test('the book of a party that is over is read and printed for its hosts', async () => {
  const b = await testbox();
  const feier = { name: 'Ida & Ben', datum: '2027-06-05', start: 'sofort' };
  const { projekt } = (await b.fragen('POST', '/api/projekte', feier)).antwort;
  await b.fragen('POST', '/api/guestbook', { message: 'Hoch!' });
  // Starting this party ends the one before, whose book is then reached by its id.
  await b.fragen('POST', '/api/projekte', { name: 'Firmenfeier', start: 'sofort' });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/projekte.html`);
  const karte = seite.getByRole('article', { name: 'Ida & Ben' });
  const buch = await karte.getByRole('link', { name: 'Gästebuch' }).getAttribute('href');
  assert.equal(buch, `/guestbook.html?feier=${projekt.id}`);
  await seite.goto(b.basis + buch);
  await seite.getByText('Ida & Ben · Samstag, 5. Juni 2027').waitFor();
  await seite.locator('.zettel').getByText('Hoch!').waitFor();
  // Nobody writes into it any more, whatever the guests of the running party do.
  assert.equal(await seite.locator('textarea').count(), 0);
  await b.fragen('POST', '/api/guestbook', { message: 'Prost, Chef' });
  // Removes the only note while the page is open, which has to notice and say that the book is
  // empty.
  await b.fragen(
    'DELETE',
    `/api/guestbook/${(await b.fragen('GET', `/api/guestbook?feier=${projekt.id}`)).antwort[0].id}`,
  );
  await seite.getByText('Zu dieser Feier gibt es keine Einträge (mehr).').waitFor();
  assert.equal(await seite.locator('.zettel').count(), 0);

  const { seite: handy } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  // The clock must be in place before the page loads, so that its timers can be run by hand
  // further down.
  await handy.clock.install();
  await handy.goto(b.basis + buch);
  const frage = handy.getByRole('dialog', { name: 'Gerätekennung' });
  await frage.getByText('Abbrechen').click();
  await handy.getByText('öffnet sich nur mit der Gerätekennung').waitFor();
  // Who declines is left in peace.
  const gefragt: string[] = [];
  // Listening starts after the refusal, so the requests of loading do not count. Timers due within
  // the next 20 seconds then fire, and none may ask the box again.
  handy.on('request', (anfrage) => gefragt.push(anfrage.url()));
  await handy.clock.runFor(20_000);
  assert.deepEqual(gefragt, []);
  assert.deepEqual(fehler, []);
});

test('a phone without room is told to keep the page open', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  // Runs before the page's own scripts, so each attempt to store a note fails as on a full phone.
  await seite.addInitScript(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('', 'QuotaExceededError');
    };
  });
  await seite.goto(`${b.basis}/guestbook.html`);
  await seite.fill('#message', 'Alles Gute!');
  await seite.context().setOffline(true);
  await seite.click('#senden');
  await seite.getByText('Lass diese Seite offen').waitFor();
  // The note was held by the open page alone, which is why the page must send it without being
  // reloaded.
  await seite.context().setOffline(false);
  await seite.locator('.zettel').getByText('Alles Gute!').waitFor();
});
