/*
 * Drives a test box over HTTP and through a browser to pin down how the small party pages are
 * made, shown, edited and deleted. Each test starts a box of its own, fills it through the
 * operator's routes or remote jobs, and then looks at the result from the side that matters: a
 * guest, the central service or a second device. Some browser tests fake trouble by intercepting
 * requests, so a route has to be in place before the reload or click that it is meant to disturb.
 * Without ALLES the box answers its own list of pages with 410, which one test relies on.
 */
import assert from 'node:assert/strict';
import { truncateSync, utimesSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite, ohneSpeicher } from '../../test/browser.ts';
import { tagVon } from '../gemeinsam/tage.ts';

const ALLES = { boxNurFotobox: false };
const TAG_MS = 24 * 60 * 60_000;

test('each party gets an address of its own that stays, whatever changes on its page', async () => {
  const b = await testbox({ settings: ALLES });
  const anlegen = async (werte: object) =>
    (await b.fragen('POST', '/api/microsites', werte)).antwort.microsite;
  const slugs = [];
  // An empty title and one of signs alone both fall back to "event", so the second of them becomes
  // "event-2". The three cafés show the counting from 2, and sixty letters are cut to forty.
  for (const title of ['', 'Übergröße Äpfel', 'Café', 'Café', 'Café', '!?', 'x'.repeat(60)]) {
    slugs.push((await anlegen({ title })).slug);
  }
  assert.deepEqual(slugs, [
    'event',
    'uebergroesse-aepfel',
    'cafe',
    'cafe-2',
    'cafe-3',
    'event-2',
    'x'.repeat(40),
  ]);

  const logo = 'data:image/png;base64,AAAA';
  // The second change below builds on this one: what it sends wrongly or leaves out has to be told
  // apart from what was stored here.
  await b.fragen('PUT', '/api/microsites/cafe', {
    title: 'Lena & Tom',
    logo,
    password: 'sonne',
    expires: '2099-02-03',
    enabled: false,
  });
  // The slug stays "cafe" although the title changes, so links already handed out go on working.
  // The foreign logo and the impossible 31 February leave the stored values standing, "red" ends
  // as the default colour, and the missing password is kept. A missing enabled, however, turns the
  // page on again.
  const { antwort } = await b.fragen('PUT', '/api/microsites/cafe', {
    title: 'Lena',
    logo: 'http://fremd/logo.png',
    expires: '2099-02-31',
    accent: 'red',
  });
  // The time of creation depends on the clock, so it is taken out of the exact comparison and
  // checked by itself after the restart.
  const { created, ...seite } = antwort.microsite;
  assert.deepEqual(seite, {
    slug: 'cafe',
    title: 'Lena',
    headline: '',
    subtitle: '',
    accent: '#ffc857',
    logo,
    boxUrl: '',
    gallery: true,
    theme: 'glow',
    expires: '2099-02-03',
    password: 'sonne',
    sponsoren: false,
    sponsorText: '',
    enabled: true,
  });
  assert.equal((await b.fragen('PUT', '/api/microsites/fehlt', {})).status, 404);
  const neu = await b.neustart();
  // The café was the third page made, and the list keeps that order across a restart, hence index
  // 2.
  assert.equal((await neu.fragen('GET', '/api/microsites')).antwort[2].created, created);
  assert.equal((await neu.fragen('GET', '/api/microsites', undefined, VON_AUSSEN)).status, 401);
});

test('guests see a page on its last day, behind its code, and never a script in an address', async (t) => {
  // Just the date is frozen, so real timers and requests go on. Noon keeps today and yesterday
  // well away from midnight.
  t.mock.timers.enable({ apis: ['Date'], now: new Date('2027-06-05T12:00') });
  const b = await testbox({ settings: ALLES });
  const heute = tagVon();
  const gestern = tagVon(new Date(Date.now() - TAG_MS));
  // The code goes into the address unescaped, so the words used here must need no escaping.
  const sehen = async (slug: string, pw = '') =>
    (await b.fragen('GET', `/api/microsites/public/${slug}?pw=${pw}`, undefined, VON_AUSSEN))
      .antwort;
  // Each key becomes the title and, being plain small letters, the slug as well.
  for (const [title, werte] of Object.entries({
    heute: { expires: heute, password: 'sonne', boxUrl: 'javascript:alert(1)//' },
    gestern: { expires: gestern, password: 'sonne' },
    aus: { enabled: false },
  })) {
    await b.fragen('POST', '/api/microsites', { title, ...werte });
  }
  // No code and a wrong code get the same answer, which gives away nothing but slug and title.
  const zu = { slug: 'heute', title: 'heute', locked: true };
  assert.deepEqual([await sehen('heute'), await sehen('heute', 'regen')], [zu, zu]);
  // The address starts with "javascript:" and not with http or https, so base comes back empty.
  // The password is missing even for a guest who knows it.
  const offen = await sehen('heute', 'sonne');
  assert.deepEqual([offen.base, 'password' in offen], ['', false]);
  // Asked without its code, the page still says that it is over: expiry is looked at before the
  // lock.
  assert.deepEqual(await sehen('gestern'), { slug: 'gestern', title: 'gestern', expired: true });
  // A page that is switched off cannot be told from one that does not exist.
  assert.deepEqual(
    [await sehen('aus'), await sehen('fehlt')].map((a) => a.error),
    ['Nicht gefunden', 'Nicht gefunden'],
  );
});

test('the account edits the pages from afar, and never learns their codes', async () => {
  // No ALLES here: the box's own list is closed with 410, while the same pages stay within reach
  // of remote jobs.
  const b = await testbox();
  const auftrag = async (was: string, daten: object = {}) =>
    (await b.fragen('POST', '/api/fern/auftrag', { art: 'eventseite', daten: { was, ...daten } }))
      .antwort;
  assert.equal((await b.fragen('GET', '/api/microsites')).status, 410);

  // The prefix has 22 characters, so the logo comes to 150,022 and lies just above the 150,000
  // that may travel. The list therefore has to give null for it and still report hatLogo.
  const logo = `data:image/png;base64,${'A'.repeat(150_000)}`;
  const werte = { title: 'Lena & Tom', password: 'sonne', boxUrl: 'http://box', logo };
  assert.equal(
    (await auftrag('speichern', { werte })).text,
    'Event-Seite „Lena & Tom“ angelegt · /m/lena-tom',
  );
  // Two fields are sent. The address of the box and the password must survive, because a remote
  // save is laid over the stored page.
  await auftrag('speichern', { slug: 'lena-tom', werte: { title: 'Lena', enabled: false } });
  const { seiten } = JSON.parse((await auftrag('liste')).text);
  const [{ created, ...seite }] = seiten;
  assert.deepEqual(
    [seite.title, seite.enabled, seite.boxUrl, seite.logo, seite.hatLogo, seite.hatPasswort],
    ['Lena', false, 'http://box', null, true, true],
  );
  assert.ok(!('password' in seite));

  assert.equal(
    (await auftrag('speichern', { slug: 'weg' })).fehler,
    'Diese Event-Seite gibt es auf der Box nicht mehr',
  );
  assert.equal((await auftrag('')).fehler, 'Unbekannte Aktion für Event-Seiten');
  // Deleting a second time is an error for a remote job, so the account learns that the page was
  // already gone.
  assert.equal(
    (await auftrag('loeschen', { slug: 'lena-tom' })).text,
    'Event-Seite /m/lena-tom entfernt',
  );
  assert.equal(
    (await auftrag('loeschen', { slug: 'lena-tom' })).fehler,
    'Diese Event-Seite gibt es auf der Box nicht',
  );
});

test('a guest opens the page with its code and finds the pictures of the party', async () => {
  const b = await testbox({ settings: ALLES });
  // Markup in the title tests two places: the title element that the server writes, and the
  // heading that the browser shows as plain text.
  await b.fragen('POST', '/api/microsites', { title: 'Lena & <b>Tom</b>', password: 'sonne' });
  await b.fragen('POST', '/api/photos', { image: alsDatenadresse(await testbild()) });
  const { antwort } = await b.fragen('GET', '/m/lena-b-tom-b');
  assert.match(antwort, /<title>Lena &amp; &lt;b&gt;Tom&lt;\/b&gt;</, 'what a chat shows');
  const { seite, fehler } = await neueSeite({ viewport: { width: 390, height: 844 } });
  await seite.goto(`${b.basis}/m/lena-b-tom-b`);
  await seite.getByPlaceholder('Passwort').fill('regen');
  await seite.keyboard.press('Enter');
  await seite.getByText('Falsches Passwort.').waitFor();
  await seite.getByPlaceholder('Passwort').fill('sonne');
  await seite.getByRole('button', { name: 'Ansehen' }).click();
  await seite.getByRole('heading', { name: 'Lena & <b>Tom</b>' }).waitFor();
  await seite.locator('.kachel img').waitFor();
  const alle = seite.getByRole('link', { name: 'Alle Fotos herunterladen' });
  const error = 'Deine Bilder werden schon geladen.';
  await seite.route('**/fotos.zip*', (weg) => weg.fulfill({ status: 429, json: { error } }));
  // The wait is set up before the click and awaited after it, since the open dialog holds the
  // click back. Inside this test the name hides the imported helper.
  const gesagt = seite.waitForEvent('dialog').then(async (hinweis) => {
    // The click ends only when the page goes on.
    await hinweis.dismiss();
    return hinweis.message();
  });
  await alle.click();
  assert.match(await gesagt, new RegExp(error));
  const hochladen = seite.getByRole('link', { name: 'Foto hochladen' });
  assert.equal(await hochladen.count(), 1);
  assert.equal(await hochladen.locator('img').isVisible(), false, 'no phone scans itself');
  await b.fragen('PUT', '/api/settings', { offer: { guestUpload: false } });

  // At the edge of the Wi-Fi the party is still there, and so are its pictures.
  const oeffentlich = '**/api/microsites/public/**';
  // One request fails and the next gets through, so the pictures appear only if the page asks
  // again by itself.
  await seite.route(oeffentlich, (weg) => weg.abort(), { times: 1 });
  await seite.reload();
  await seite.locator('.kachel img').waitFor();
  assert.equal(await hochladen.count(), 0, 'an upload that is switched off');
  // This time the page answers and its pictures do not. It must say so, and not claim that there
  // are none yet.
  await seite.route('**/public/*/fotos*', (weg) => weg.abort());
  await seite.reload();
  await seite.getByText('Die Bilder kommen gerade nicht an.').waitFor();
  assert.equal(await seite.getByText('Noch keine Bilder').isVisible(), false);
  await seite.goto(`${b.basis}/m/fehlt`);
  await seite.getByText('Event nicht gefunden').waitFor();
  assert.deepEqual(fehler, []);
});

test('a page that stays open through the night leads nobody to the next party', async () => {
  const b = await testbox({ settings: ALLES });
  // The party has to run before its page is made, because a page that names no party takes over
  // the running one at that moment.
  await b.fragen('POST', '/api/projekte', { name: 'Fest', start: 'sofort' });
  await b.fragen('POST', '/api/microsites', { title: 'Fest' });
  const { seite } = await neueSeite({ viewport: { width: 390, height: 844 } });
  await seite.goto(`${b.basis}/m/fest`);
  const hochladen = seite.getByRole('link', { name: 'Foto hochladen' });
  await hochladen.waitFor();
  await b.fragen('POST', '/api/projekte', { name: 'Firmenlauf', start: 'sofort' });
  // The event stands in for a phone being woken in the morning. The page has to ask again, learn
  // that its party is no longer running, and take the upload link away.
  await seite.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await hochladen.waitFor({ state: 'detached' });
});

test('the code opens the page also in a browser that keeps nothing', async () => {
  const b = await testbox({ settings: ALLES });
  await b.fragen('POST', '/api/microsites', { title: 'Fest', password: 'sonne' });
  await b.fragen('POST', '/api/photos', { image: alsDatenadresse(await testbild()) });
  const { seite } = await neueSeite({ viewport: { width: 390, height: 844 } });
  // Storage has to be gone before the page loads. The code must then reach the request for the
  // pictures without having been kept anywhere.
  await ohneSpeicher(seite);
  await seite.goto(`${b.basis}/m/fest`);
  await seite.getByPlaceholder('Passwort').fill('sonne');
  await seite.keyboard.press('Enter');
  await seite.locator('.kachel img').waitFor();
});

test('an evening of more than four gigabytes is taken home in one file', async () => {
  const b = await testbox({ settings: ALLES });
  await b.fragen('POST', '/api/microsites', { title: 'Fest' });
  for (const [name, groesse] of [
    ['bild.jpg', 1000],
    ['film.mp4', 3e9],
    ['rede.mp4', 3e9],
  ] as const) {
    // Sparse files, the small one first: the archive begins at once.
    const datei = b.daten.pfad('photos', name);
    writeFileSync(datei, '');
    truncateSync(datei, groesse);
    // Times are in seconds: the picture gets 8,999,999,000 and both films 6,000,000,000, which
    // makes the smallest file the newest.
    utimesSync(datei, 9e9 - groesse, 9e9 - groesse);
  }
  // The files were put into the folder past the upload route, so the index of photos has to be
  // dropped before they are asked for.
  b.fotos.fotoIndexVergessen();
  const antwort = await fetch(`${b.basis}/api/microsites/public/fest/fotos.zip`);
  // Two films of 3e9 bytes pass the 4,294,967,295 that a plain ZIP size field can hold. The header
  // alone proves the size, and cancelling the body spares the transfer.
  assert.ok(Number(antwort.headers.get('content-length')) > 6e9);
  await antwort.body?.cancel();
});

test('who edits a page keeps what another device changed, and the list outlasts a silent box', async () => {
  const b = await testbox({ settings: ALLES });
  const fest = { title: 'Sommerfest', subtitle: 'Ab 18 Uhr' };
  await b.fragen('POST', '/api/microsites', fest);
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/dashboard.html`);
  // The name matches as part of a word and in any case, so the same locator finds the card as
  // "Sommerfest" and later as "Herbstfest".
  const knopf = (name: string) =>
    seite.getByRole('article', { name: 'fest' }).getByRole('button', { name });
  await knopf('Bearbeiten').waitFor();
  // The dashboard has already drawn its list when this change arrives, so what it holds is out of
  // date by the time the form opens.
  await b.fragen('PUT', '/api/microsites/sommerfest', { ...fest, subtitle: 'Ab 20 Uhr' });
  await knopf('Bearbeiten').click();
  await seite.getByLabel('Event-Titel').fill('Herbstfest');
  await seite.getByRole('button', { name: 'Speichern' }).click();
  await gesagt(seite, 'Gespeichert');
  const [{ subtitle, title }] = (await b.fragen('GET', '/api/microsites')).antwort;
  assert.deepEqual([title, subtitle], ['Herbstfest', 'Ab 20 Uhr']);

  // The list must have been read again after saving before the next line cuts it off, or that
  // reading would be the one to fail.
  await seite.getByText('Herbstfest').waitFor();
  // The pattern fits the address of the list and not those with a slug behind it. After the error
  // the card must still stand.
  await seite.route('**/api/microsites', (weg) => weg.abort());
  await knopf('Löschen').click();
  await seite.getByRole('dialog').getByRole('button', { name: 'Löschen' }).click();
  await gesagt(seite, 'Fehler: keine Antwort');
  assert.ok(await knopf('Löschen').isVisible());
});
