/*
 * Three tests follow the sign-in and account pages in a browser. The first two run against a test
 * platform whose signed-in person and failures can be set through k.anmeldung, so a test changes
 * that state and then loads the page. The third serves the same pages as a box would, with
 * hand-written API routes, and checks the counters, the messages and which host names count as the
 * platform.
 */
import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { konto } from '../../test/zentrale/konto.ts';
import { paar } from '../../test/zentrale/paar.ts';

/**
 * Gives each test an account server of its own and hands its shutdown to the runner, so it is also
 * closed when an assertion fails.
 */
async function zuHause() {
  const { z } = await paar();
  const k = await konto(z);
  after(k.beenden);
  return k;
}

test('an operator signs in on the platform, sees what there is, and signs out', async () => {
  const k = await zuHause();
  // Nobody is signed in at the start, so the account page has to offer the link to the sign-in.
  k.anmeldung.person = null;
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${k.basis}/konto.html`);
  await seite.getByRole('link', { name: 'Anmelden oder Konto anlegen' }).waitFor();

  await seite.goto(`${k.basis}/anmelden.html`);
  await seite.getByRole('link', { name: 'Konto anlegen oder anmelden' }).waitFor();
  await seite.getByLabel('E-Mail').fill('kim@fotobox.example');
  // Any password will do on this page: it merely leads on to /anmelden, where the fields have to
  // be filled in again.
  await seite.getByLabel('Passwort', { exact: true }).fill('irgendwas');
  await seite.keyboard.press('Enter');
  await seite.waitForURL(`${k.basis}/anmelden`);
  // The wrong password comes first and must leave the form usable. The loop waits for the refusal
  // before it types the right one.
  for (const passwort of ['falsch', 'probe']) {
    await seite.getByLabel('E-Mail').fill('kim@fotobox.example');
    await seite.getByLabel('Passwort', { exact: true }).fill(passwort);
    await seite.getByRole('button', { name: 'Anmelden' }).click();
    if (passwort === 'falsch') await seite.getByText('passen nicht zusammen').waitFor();
  }

  const kacheln = seite.locator('#kUeberblick b');
  await kacheln.first().waitFor();
  assert.deepEqual(await kacheln.allTextContents(), ['0', '3', '2', '312']);
  assert.ok(await seite.getByText('BETREIBER').isVisible());
  await seite.getByText('Aktuelle Fassung: 1.4.0 (182 MB).').waitFor();
  await seite.getByRole('button', { name: 'Abmelden' }).click();
  await seite.waitForURL(`${k.basis}/`);
  // Read on the server's side, so signing out has ended the session there and not just changed the
  // page.
  assert.equal(k.anmeldung.person, null);
  assert.deepEqual(fehler, []);
});

test('the account shows what it knows, and says so when it knows nothing', async () => {
  const k = await zuHause();
  const { launen } = k.anmeldung;
  // An empty name has to give the bare greeting, and without the operator flag the role stays
  // hidden.
  k.anmeldung.person = { name: '', email: '', betreiber: false };
  const { seite, fehler } = await neueSeite();
  const ueberblick = seite.locator('#kUeberblick');

  // Three of the four counters fail. They must show a dash, while the box counter keeps its real
  // 0, so that unknown and none stay apart.
  for (const pfad of ['/api/bookings', '/api/inquiries', '/api/stats']) launen.set(pfad, '503');
  // A web page in place of the version data: the direct link then has to fall back to the download
  // page.
  launen.set('/version.json', 'webseite');
  await seite.goto(`${k.basis}/konto.html`);
  await ueberblick.waitFor();
  assert.deepEqual(await ueberblick.locator('b').allTextContents(), ['0', '—', '—', '—']);
  assert.equal(await seite.locator('#kName').textContent(), 'Willkommen');
  assert.ok(await seite.locator('#kRolle').isHidden());
  assert.equal(await seite.locator('#kDirekt').getAttribute('href'), '/download.html');

  // Now the last counter fails as well, and the overview goes away altogether. Waiting for the
  // network to fall quiet matters, since something that stays hidden gives no event to wait for.
  launen.set('/api/boxes', '503');
  await seite.goto(`${k.basis}/konto.html`, { waitUntil: 'networkidle' });
  assert.ok(await seite.locator('#kDa').isVisible());
  assert.ok(await ueberblick.isHidden());

  // An answer with an error code and no answer at all must lead to different sentences.
  for (const [laune, satz] of [
    ['503', 'Das Konto lässt sich gerade nicht abfragen (HTTP 503).'],
    ['nichts', 'Keine Verbindung zum Konto: '],
  ] as const) {
    launen.set('/api/konto', laune);
    await seite.goto(`${k.basis}/konto.html`);
    await seite.getByText(satz).waitFor();
  }
  assert.deepEqual(fehler, []);
});

test('a box has no sign-in, says where accounts are, and counts what it may', async () => {
  const heute = new Date().toISOString().slice(0, 10);
  // Read by the route at the time of each request, so every round of the loop can set its own
  // statistics. While undefined, the field drops out of the JSON.
  let tage: object | undefined;
  const basis = await seitenServer((app) => {
    app.get('/api/boxes', (_, r) => void r.json([{}, {}]));
    app.get('/api/status', (_, r) => void r.json({ photos: 41 }));
    app.get('/api/stats', (_, r) => void r.json({ days: tage }));
    app.get('/api/bookings', (_, r) => void r.status(410).json({ error: 'Nur im Konto' }));
  });
  const { seite, fehler } = await neueSeite();
  const zaehler = seite.locator('.vl-zahlen dd');
  // The page writes the bookings last, so once their dash has gone the other two numbers stand as
  // well.
  const gezaehlt = () =>
    seite.waitForFunction(() => document.getElementById('zBuchungen')!.textContent !== '–');
  // Without days the 41 photos from the status count. With today's entry it is 5 + 2 = 7, and an
  // entry for another day alone gives 0.
  for (const [stand, sitzungen] of [
    [undefined, '41'],
    [{ [heute]: { photo: 5, gif: 2 } }, '7'],
    [{ '2020-01-01': { photo: 5 } }, '0'],
  ] as const) {
    tage = stand;
    await seite.goto(`${basis}/anmelden`);
    await gezaehlt();
    assert.deepEqual(await zaehler.allTextContents(), ['2', sitzungen, '0']);
  }

  const meldung = seite.locator('#anmMeldung');
  const ab = seite.getByRole('button', { name: 'Ins Cockpit' });
  // Blanks count as no password, and the password is asked for before the address, although both
  // are missing here.
  await seite.getByLabel('Passwort', { exact: true }).fill('  ');
  await ab.click();
  assert.match((await meldung.textContent())!, /Passwort/);
  await seite.getByLabel('Passwort', { exact: true }).fill('geheim');
  await ab.click();
  assert.match((await meldung.textContent())!, /E-Mail/);
  await seite.getByLabel('E-Mail').fill('kim@fotobox.example');
  // Changing the role has to clear the old message.
  await seite.getByRole('tab', { name: 'Kunde' }).click();
  assert.equal(await meldung.textContent(), '');
  await ab.click();
  assert.match((await meldung.textContent())!, /Auf der Fotobox gibt es keine Anmeldung/);
  assert.equal(seite.url(), `${basis}/anmelden`);

  // Only the platform itself and its sub-domains are the platform.
  for (const [wirt, links] of [
    ['www.velmaris.invalid', 1],
    ['nichtvelmaris.invalid', 0],
    ['velmaris.invalid.example', 0],
  ] as const) {
    // The browser believes it is on the foreign host, while each request is fetched from the local
    // server by its path alone.
    await seite.route(`http://${wirt}/**`, async (weg) => {
      const { pathname } = new URL(weg.request().url());
      await weg.fulfill({ response: await weg.fetch({ url: basis + pathname }) });
    });
    await seite.goto(`http://${wirt}/anmelden.html`);
    // The link is placed before the counting starts, so after this wait its absence is final.
    await gezaehlt();
    assert.equal(await seite.locator('#anmKonto').count(), links, wirt);
  }
  assert.deepEqual(fehler, []);
});
