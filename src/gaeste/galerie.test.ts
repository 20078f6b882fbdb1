/*
 * Drives the guest pages in a real browser: the gallery, a guest's own album with its film, a page
 * embedded in an outside site, and the consent dialog. Most of it is about moments that go wrong
 * on a phone, such as answers in the wrong order, a box out of reach or a tap that is too long
 * ago. Pages are expected to catch up by themselves, so the tests change the box or the network
 * and then wait, mostly without a reload.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import sharp from 'sharp';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import type {} from './public/consent.ts';

/** What the outside site of the test has heard. */
declare const hoehen: { height: number; page: string }[];

const HANDY = { viewport: { width: 390, height: 844 } };

/**
 * Uploads a plain landscape picture and returns the name the box gave it. Its colour matters to
 * the film test, which looks for the green value 0x9d = 157.
 */
async function foto(b: Testbox): Promise<string> {
  const create = { width: 900, height: 600, channels: 3, background: '#2a9d8f' } as const;
  const body = new Uint8Array(await sharp({ create }).jpeg().toBuffer());
  const headers = { 'Content-Type': 'image/jpeg' };
  const antwort = await fetch(`${b.basis}/api/photos`, { method: 'POST', headers, body });
  return (await antwort.json()).photo.name;
}

test('guests see each new picture by itself; the operator removes one at the box', async () => {
  const b = await testbox({ settings: { eventName: 'Anna & Jonas' } });
  const amHandy = await neueSeite(HANDY);
  const anDerBox = await neueSeite();
  // Another loopback address reaches the same server, but the box takes the visitor for a guest
  // and not for the operator in front of it.
  await amHandy.seite.goto(`${b.basis.replace('127.0.0.1', '127.0.0.2')}/gallery.html`);
  await anDerBox.seite.goto(`${b.basis}/gallery.html`);
  await amHandy.seite.getByText('Noch keine Bilder').waitFor();
  assert.equal(await amHandy.seite.isVisible('#zip'), false);

  const namen = [await foto(b), await foto(b)];
  for (const { seite } of [amHandy, anDerBox]) {
    await seite.locator('.kachel').nth(1).waitFor();
    assert.equal(await seite.isVisible('#zip'), true);
    await seite.locator('.kachel > button').first().press('Enter');
    const teilen = await seite.getAttribute('#teilen', 'href');
    // The newest picture stands first, so the first tile is the second upload; the arrow to the
    // right then leads to the older one.
    assert.equal(teilen, `/share.html?p=${namen[1]}`);
  }
  await amHandy.seite.keyboard.press('ArrowRight');
  await amHandy.seite.waitForSelector(`#teilen[href="/share.html?p=${namen[0]}"]`);
  const zip = await amHandy.seite.$eval('#zip', (knopf) => knopf.getBoundingClientRect().right);
  assert.ok(zip <= HANDY.viewport.width, 'the archive is in sight');
  // Whoever comes back from sharing is where they were.
  await amHandy.seite.click('#teilen');
  await amHandy.seite.waitForURL(/share/);
  await amHandy.seite.goBack();
  await amHandy.seite.locator('.kachel').nth(1).waitFor();

  const fuerBetreiber = '#neu:visible, .weg';
  assert.equal(await amHandy.seite.locator(fuerBetreiber).count(), 0);
  // One button for new pictures and a remove button on each of the two tiles make 3.
  assert.equal(await anDerBox.seite.locator(fuerBetreiber).count(), 3);

  // Opened on the phone again, so that the removal below hits a picture somebody is looking at.
  await amHandy.seite.locator('.kachel > button').first().press('Enter');
  // Has to be in place before the click: without a listener Playwright dismisses the dialog, and
  // nothing would be removed.
  anDerBox.seite.on('dialog', (frage) => frage.accept());
  await anDerBox.seite.click('#schliessen');
  await anDerBox.seite.locator('.kachel').first().hover();
  await anDerBox.seite.locator('.weg').first().click();
  for (const { fehler, seite } of [amHandy, anDerBox]) {
    await seite.waitForFunction(() => document.querySelectorAll('.kachel').length === 1);
    const bild = new URL((await seite.getAttribute('.kachel img', 'src')) ?? '', b.basis);
    assert.equal(bild.pathname, `/photos-klein/${namen[0]}`);
    assert.deepEqual(fehler, []);
  }

  assert.equal(await amHandy.seite.isVisible('#gross'), false, 'nobody goes on looking at it');

  // On a slow Wi-Fi one answer overtakes the other, and the newer one stays.
  const { seite } = amHandy;
  let zustellen: (() => Promise<void>) | undefined;
  // Fetches the real answer at once but keeps it back until zustellen is called, so its content is
  // that of the earlier moment.
  const aufhalten = async (weg: Route) => {
    const response = await weg.fetch();
    zustellen = () => weg.fulfill({ response });
  };
  await seite.route('**/api/photos', aufhalten, { times: 1 });
  await foto(b);
  // The second upload must wait for this. The held list then has 2 pictures and the next one 3, so
  // a late answer that won would show as 2 tiles.
  const alteZustellen = await bis(() => zustellen);
  await foto(b);
  await seite.locator('.kachel').nth(2).waitFor();
  // Listens before the delivery, as the event could otherwise pass unnoticed.
  const angekommen = seite.waitForEvent('requestfinished', (anfrage) =>
    anfrage.url().endsWith('/api/photos'),
  );
  await alteZustellen?.();
  await angekommen;
  // Gives the page a frame to act on the late answer; without it the count could be right merely
  // because nothing had happened yet.
  await seite.evaluate(() => new Promise(requestAnimationFrame));
  assert.equal(await seite.locator('.kachel').count(), 3);

  for (const { seite } of [amHandy, anDerBox]) {
    await seite.locator('.kachel > button').first().press('Enter');
  }
  // A new name starts a new party. The screen at the box goes back to an empty gallery, while the
  // guest keeps the picture that is open.
  await b.fragen('PUT', '/api/settings', { eventName: 'Die Nächsten' });
  await anDerBox.seite.getByText('Noch keine Bilder').waitFor();
  assert.equal(await anDerBox.seite.isVisible('#gross'), false);
  assert.equal(await amHandy.seite.isVisible('#gross'), true, 'it is their own phone');
});

test('the album keeps what a guest opened and shows what this party has of it', async () => {
  const b = await testbox({ settings: { eventName: 'Anna & Jonas' } });
  const { fehler, seite } = await neueSeite(HANDY);
  const name = await foto(b);
  await foto(b);
  // Installed before the page loads, so that its timers run on the clock the test controls.
  await seite.clock.install();
  await seite.goto(`${b.basis}/mein-abend.html`);
  await seite.getByText('Noch keine Bilder in deinem Abend').waitFor();
  // An entry from another evening, which this box does not have. It stays in the phone's memory
  // but is neither shown nor counted.
  const andere = [{ n: 'gestern.jpg', v: 'hoch', t: 1 }];
  await seite.evaluate((a) => localStorage.setItem('vl-mein-abend', JSON.stringify(a)), andere);
  // The same link opened twice still makes one entry.
  for (let i = 0; i < 2; i++) await seite.goto(`${b.basis}/mein-abend.html?p=${name}`);
  await seite.waitForSelector('.kachel');
  await seite.locator('.kachel').getByText('QR', { exact: true }).waitFor();
  assert.equal(await seite.innerText('#zahl'), '1 Bild');
  const gemerkt = await seite.evaluate(() => localStorage.getItem('vl-mein-abend') ?? '');
  const namen = JSON.parse(gemerkt).map(({ n }: { n: string }) => n);
  assert.deepEqual(namen, ['gestern.jpg', name]);

  // A landscape photo in which nobody would be cut off fills the upright film.
  await seite.clock.pauseAt(Date.now() + 3_600_000);
  await seite.click('#rueckblick');
  await bis(async () => {
    await seite.clock.runFor(200);
    return seite.evaluate(() => {
      // Reads one pixel at each of two heights and takes the green channel. The picture has 157
      // there, so both above 130 means that it covers both points and leaves no dark bands at
      // them.
      const stift = document.querySelector<HTMLCanvasElement>('#leinwand')!.getContext('2d')!;
      const gruen = (y: number) => stift.getImageData(40, y, 1, 1).data[1]!;
      return gruen(640) > 130 && gruen(200) > 130;
    });
  });
  // Closing it during a recording leaves the button ready.
  await seite.click('#filmSichern');
  await seite.getByText('Film wird aufgenommen …').waitFor();
  await seite.click('#filmZu');
  await seite.click('#rueckblick');
  await bis(() => seite.isEnabled('#filmSichern'));
  assert.deepEqual(fehler, []);
});

test('an album opened out of reach gets its pictures, its name and the search by itself', async () => {
  const settings = { eventName: 'Anna & Jonas', faceFinder: { enabled: true } };
  const b = await testbox({ settings });
  // The search is offered but must not start a real face calculation in the test.
  b.gesichtsrechner.fensterAus(() => Promise.reject(new Error('nobody searches')));
  const name = await foto(b);
  const { fehler, seite } = await neueSeite(HANDY);
  await seite.route('**/api/**', (weg) => weg.abort());
  await seite.goto(`${b.basis}/mein-abend.html?p=${name}`);
  await seite.getByText('Die Fotobox antwortet nicht.').waitFor();
  // No reload follows: the pictures, the name and the search have to appear because the page asks
  // again.
  await seite.unroute('**/api/**');
  await seite.waitForSelector('.kachel');
  await seite.getByText('Anna & Jonas').waitFor();
  await seite.getByText('Finde deine Bilder').waitFor();

  // A film without pictures is none, and the phone says why as long as the box is away.
  const box = /\/(api|photos)/;
  await seite.route(box, (weg) => weg.abort());
  await seite.click('#rueckblick');
  await seite.getByText('Die Fotobox antwortet nicht.').waitFor();
  await seite.unroute(box);
  // Phones open their share sheet only right after a tap, and a film takes longer than that.
  await seite.evaluate(() => {
    // Refuses without a recent tap, as browsers do, and otherwise leaves the name of the shared
    // file on the body for the test to read.
    const share = async ({ files }: ShareData) => {
      if (!navigator.userActivation.isActive) throw new DOMException('', 'NotAllowedError');
      document.body.dataset.geteilt = files?.[0]?.name;
    };
    Object.assign(navigator, { canShare: () => true, share });
  });
  await seite.click('#rueckblick');
  // The first click may start a recording that outlasts its own tap. Clicking again gives a fresh
  // one, with which the finished film can be shared.
  await bis(async () => {
    await seite.click('#filmSichern');
    return seite.evaluate(() => document.body.dataset.geteilt?.startsWith('mein-abend.'));
  });

  // The album still comes, but not the picture that is to be shared.
  await seite.click('#filmZu');
  await seite.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  // Blocks the picture files alone, so the failure comes from fetching the photo to share and not
  // from the album.
  await seite.route('**/photos/**', (weg) => weg.abort());
  await seite.click('#teilen');
  await seite.getByText('Die Fotobox antwortet nicht.').waitFor();
  await seite.unroute('**/photos/**');
  await seite.click('#teilen');
  await seite.waitForFunction((n) => document.body.dataset.geteilt === n, name);
  assert.deepEqual(fehler, []);
});

test('a page in an outside frame drops its header and tells how tall it is', async () => {
  const innen = await seitenServer();
  // A server of its own means another origin, so the frame can tell its height only by message.
  // The assignment without a declaration makes hoehen a global that the test can read.
  const aussen = await seitenServer((app) => {
    app.get('/fremd', (_, antwort) => {
      antwort.send(`<!doctype html><script>
        hoehen = [];
        onmessage = ({ data }) => data.type === 'velmaris:height' && hoehen.push(data);
        </script><iframe width="400" height="50" src="${innen}/gallery.html?bg=transparent"></iframe>`);
    });
  });
  const { seite } = await neueSeite();
  // The same address outside a frame keeps its header, so it is the frame and not the parameter
  // that removes it.
  await seite.goto(`${innen}/gallery.html?bg=transparent`);
  assert.equal(await seite.isVisible('header'), true);

  await seite.goto(`${aussen}/fremd`);
  const rahmen = seite.frames()[1]!;
  await rahmen.waitForSelector('main', { state: 'attached' });
  assert.equal(await rahmen.isVisible('header'), false);
  const grund = await rahmen.evaluate(() => getComputedStyle(document.body).backgroundColor);
  assert.equal(grund, 'rgba(0, 0, 0, 0)');
  await seite.waitForFunction(() => hoehen.length);
  // First growing, then shrinking. The frame is fitted to about 1234 in between, so a page that
  // measured its frame instead of its content would stay there and miss 300. The tolerance of 250
  // leaves room for what surrounds main, yet is far below the 934 between both heights.
  for (const hoehe of [1234, 300]) {
    await rahmen.$eval('main', (main, h) => main.setAttribute('style', `height: ${h}px`), hoehe);
    await seite.waitForFunction((h) => Math.abs(hoehen.at(-1)!.height - h) < 250, hoehe);
    // The site around it fits the frame to what it hears.
    await seite.$eval('iframe', (r) => r.setAttribute('height', `${hoehen.at(-1)!.height}`));
  }
  assert.equal(await seite.evaluate(() => hoehen[0]?.page), '/gallery.html?bg=transparent');
});

test('a consent is asked for once for each purpose, in the guest’s language', async () => {
  const basis = await seitenServer((app) => {
    app.get('/frage', (_, antwort) => {
      antwort.send(`<!doctype html><body><script type="module" src="/sprache.js"></script>
        <script type="module" src="/consent.js"></script>`);
    });
  });
  const { seite } = await neueSeite(HANDY);
  await seite.goto(`${basis}/frage?lang=en`);
  /** Asks, and answers with the button of this name if there is a dialog. */
  const fragen = async (frage: object, knopf?: string) => {
    // Not awaited here, because the promise stays open until the button below has been clicked.
    const antwort = seite.evaluate((f) => window.VelmarisConsent.require(f), frage);
    if (knopf) await seite.getByRole('button', { name: knopf }).click();
    return antwort;
  };
  // A refusal is not remembered, so the next call asks again. After the consent no button is
  // given, and the call has to answer without a dialog; it also shows that face is the purpose
  // meant when none is named.
  assert.equal(await fragen({}, 'No thanks'), false);
  assert.equal(await fragen({}, 'I agree'), true);
  assert.equal(await fragen({ key: 'face' }), true);

  // Another purpose needs a consent of its own. The text has to appear with its tags as plain
  // characters, not as bold type.
  const eigene = seite.evaluate(() =>
    window.VelmarisConsent.require({ key: 'finder', text: '<b>Ja?</b>' }),
  );
  await seite.getByText('<b>Ja?</b>').waitFor();
  // Escape is no answer: after two of them the dialog is still there and the promise still open,
  // so the button can settle it.
  await seite.keyboard.press('Escape');
  await seite.keyboard.press('Escape');
  await seite.getByRole('button', { name: 'I agree' }).click();
  assert.equal(await eigene, true);
  // Forgets this one purpose, so the question comes again and can now be refused.
  await seite.evaluate(() => window.VelmarisConsent.reset('finder'));
  assert.equal(await fragen({ key: 'finder' }, 'No thanks'), false);

  // Who reads no German changes the language in front of the question.
  await seite.evaluate(() => window.VelmarisI18n.setLang('de'));
  // Started without a button, since the language has to change while the question is open. The
  // English button proves that the open dialog was translated and the same promise went on.
  const deutsche = fragen({ key: 'masken' });
  await seite.getByRole('heading', { name: 'Kurz zur Gesichtserkennung' }).waitFor();
  await seite.getByRole('button', { name: 'EN', exact: true }).click();
  await seite.getByRole('button', { name: 'I agree' }).click();
  assert.equal(await deutsche, true);
  assert.equal(await seite.isVisible('#velmarisLangBox'), true);
});
