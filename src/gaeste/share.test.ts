/*
 * Drives the share page of a single photo in a real browser against a test box of its own for each
 * test. A photo goes in through the API, the page is opened under its name, and what the guest
 * sees, saves or passes on is compared, partly with the share count that the box keeps. The
 * browser's share functions, the network and the clock are replaced where a test needs a certain
 * phone or a dead spot. Such replacements have to be in place before the step that meets them.
 */
import assert from 'node:assert/strict';
import { rmSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';
import type { Albumbild } from './seite/abend.ts';

const HANDY = { viewport: { width: 390, height: 844 } };

/**
 * Uploads a generated picture and answers the name that the box gave it; the page's address is
 * built from that.
 */
async function foto(b: Testbox): Promise<string> {
  const image = alsDatenadresse(await testbild());
  return (await b.fragen('POST', '/api/photos', { image })).antwort.photo.name;
}
/** The page does not wait until a share is counted, so the test does. */
async function geteilt(b: Testbox, erwartet: number): Promise<void> {
  // The figure may be absent from the totals, which counts as 0 here.
  const zahl = async () => (await b.fragen('GET', '/api/stats')).antwort.totals.share ?? 0;
  // Waits for "at least", then compares exactly: a share that was counted twice ends the wait and
  // fails below with both numbers, instead of running out of time.
  await bis(async () => (await zahl()) >= erwartet);
  assert.equal(await zahl(), erwartet);
}

test('a guest sees the photo of the code, keeps it and passes it on', async () => {
  // The settings come back in the checks below: without `sms` there is no such button in the list,
  // the blanks around the message are cut off, its markup stays plain text, and a subject of
  // blanks only gives way to the standard one.
  const b = await testbox({
    settings: {
      brandName: 'Nordlicht',
      offer: { sms: false },
      texte: { 'sms.text': ' Guck <b>mal</b>! ', 'mail.betreff': '  ' },
    },
  });
  const name = await foto(b);
  const { seite, fehler } = await neueSeite(HANDY);
  // Null as long as the page has stored nothing, because the text 'null' is parsed then.
  const album = () =>
    seite.evaluate((): Albumbild[] => JSON.parse(localStorage.getItem('vl-mein-abend') ?? 'null'));
  const adresse = `${b.basis}/share.html?p=${name}`;
  await seite.goto(`${b.basis}/share.html`);
  assert.match(await seite.innerText('main'), /braucht die Kennung eines Bildes/);
  assert.equal(await album(), null);

  // 400 older entries and two visits to the same photo. The first entry left is '1.jpg', so only
  // '0.jpg' had to go: the photo was added once. Had the second visit added it again, '2.jpg'
  // would be the first.
  const viele = Array.from({ length: 400 }, (_, t) => ({ n: `${t}.jpg`, v: 'hoch', t }));
  await seite.evaluate((a) => localStorage.setItem('vl-mein-abend', JSON.stringify(a)), viele);
  for (let i = 0; i < 2; i++) await seite.goto(adresse);
  const [erstes, letztes] = [(await album())[0], (await album()).at(-1)];
  assert.deepEqual([erstes?.n, letztes?.n, letztes?.v], ['1.jpg', name, 'qr']);

  await seite.waitForSelector('body.da');
  const groesse = await seite.$eval('#foto', async (bild: HTMLImageElement) => {
    await bild.decode();
    return bild.naturalWidth;
  });
  assert.equal(groesse, 600);
  // Held sideways, and enlarged to twice the size
  await seite.setViewportSize({ width: 332, height: 195 });
  // The window is only 195 high here, yet the picture has to stay more than 200 wide.
  const { width } = (await seite.locator('#foto').boundingBox())!;
  assert.ok(width > 200, `${width}`);
  await seite.setViewportSize(HANDY.viewport);
  assert.equal(await seite.innerText('h1'), 'NORDLICHT');
  assert.deepEqual(await seite.locator('.wege > :visible').allInnerTexts(), [
    '💾 Aufs Handy speichern',
    '📤 Teilen / AirDrop',
    'Der Link öffnet sich nur im WLAN der Feier. Für Freunde woanders: Bild speichern und verschicken.',
    'WhatsApp',
    '✉️ E-Mail',
    'Mein Abend: alle meine Bilder',
  ]);
  // A link without an address fails right here, since an empty string is no valid URL.
  // `searchParams` undoes the encoding, so the texts can be compared as they were written.
  const ziel = async (id: string) => new URL((await seite.getAttribute(id, 'href')) ?? '');
  const nachricht = `Guck <b>mal</b>! ${adresse}`;
  assert.equal((await ziel('#whatsapp')).searchParams.get('text'), nachricht);
  const mail = (await ziel('#mail')).searchParams;
  assert.deepEqual(
    [mail.get('subject'), mail.get('body')],
    ['Dein Foto von der Fotobox', nachricht],
  );

  // The wait has to begin before the click, or a quick download would be over before anyone
  // listens.
  const [datei] = await Promise.all([seite.waitForEvent('download'), seite.click('#speichern')]);
  assert.equal(datei.suggestedFilename(), name);
  assert.equal(await datei.failure(), null);
  await geteilt(b, 1);
  assert.deepEqual(fehler, []);
});

test('whatever an address names, the guest finds a next step', async () => {
  const b = await testbox();
  const geloescht = await foto(b);
  await b.fragen('DELETE', `/api/photos/${geloescht}`);
  const { seite } = await neueSeite(HANDY);
  // What does not belong in a file name is dropped before the box is asked: 'a/b c<i>.JPG' becomes
  // 'abci.JPG'. Where nothing usable is left, no file is asked for at all. The ending decides
  // between picture and clip, in capitals too.
  const faelle = [
    // address, the file that is asked for, the next step
    [geloescht, `foto /photos/${geloescht}`, '#nochmal'],
    ['a/b c<i>.JPG', 'foto /photos/abci.JPG', '#nochmal'],
    ['x.WEBM', 'clip /photos/x.WEBM', '#nochmal'],
    ['x.mp4', 'clip /photos/x.mp4', '#nochmal'],
    ['../..', '', '#hinweis'],
    ['%<>', '', '#hinweis'],
  ] as const;
  for (const [p, datei, schritt] of faelle) {
    await seite.goto(`${b.basis}/share.html?p=${encodeURIComponent(p)}`);
    await seite.waitForSelector(`body.da ${schritt}`);
    // Only elements that were given a `src` count, so the joined text is empty when the page asked
    // for nothing.
    const gefragt = await seite.$$eval('#foto[src], #clip[src]', (bilder) =>
      bilder.map((bild) => `${bild.id} ${new URL((bild as HTMLImageElement).src).pathname}`),
    );
    assert.equal(gefragt.join(), datei, p);
    assert.equal(await seite.isVisible('#speichern'), false, p);
    assert.equal(await seite.isVisible('#whatsapp'), schritt === '#nochmal', p);
  }
});

test("the phone's share sheet gets the photo itself where it can", async () => {
  const b = await testbox();
  const name = await foto(b);
  const { seite } = await neueSeite(HANDY);
  // Plays one phone: `kann` gives it a share sheet, `dateien` lets that take files, `ab` closes it
  // again like a guest who changed their mind. Answers what the sheet or an alert was given. Each
  // call loads the page anew, and with it go the replacements of the call before.
  const teilen = async (p: string, telefon: { kann: boolean; dateien?: boolean; ab?: boolean }) => {
    await seite.goto(`${b.basis}/share.html?p=${p}`);
    await seite.waitForSelector('body.da');
    return seite.evaluate(async ({ kann, dateien, ab }) => {
      const geschehen: unknown[] = [];
      const share = async ({ files, title, url }: ShareData) => {
        geschehen.push(title, url ?? files?.map((f) => `${f.name} ${f.type}`).join());
        if (ab) throw new DOMException('', 'AbortError');
      };
      Object.assign(window, { alert: (text: string) => geschehen.push(text) });
      Object.defineProperty(navigator, 'share', { value: kann ? share : undefined });
      Object.defineProperty(navigator, 'canShare', { value: () => dateien === true });
      document.getElementById('teilen')?.click();
      // The page may reach the sheet only some time after the click, so this waits for the first
      // thing that is recorded.
      while (geschehen.length === 0) await new Promise((weiter) => setTimeout(weiter, 10));
      return geschehen;
    }, telefon);
  };
  const link = (p: string) => ['Mein Foto', `${b.basis}/share.html?p=${p}`];
  const datei = ['Mein Foto', `${name} image/jpeg`];

  assert.deepEqual(await teilen(name, { kann: true, dateien: true, ab: true }), datei);
  const [nichts] = await teilen(name, { kann: false });
  assert.match(String(nichts), /^Teilen wird von diesem Browser nicht unterstützt/);
  // Neither the closed sheet nor the browser without one counts as a share.
  await geteilt(b, 0);

  assert.deepEqual(await teilen(name, { kann: true, dateien: true }), datei);
  assert.deepEqual(await teilen(name, { kann: true }), link(name));
  // An error page is no photo.
  assert.deepEqual(await teilen('weg.jpg', { kann: true, dateien: true }), link('weg.jpg'));
  // The photo, its link and the link of the missing photo: three shares.
  await geteilt(b, 3);
});

test('on an iPhone the picture finds its way among the photos', async () => {
  const b = await testbox();
  const name = await foto(b);
  const { seite } = await neueSeite({ ...HANDY, userAgent: 'Mozilla/5.0 (iPhone)' });
  const adresse = `${b.basis}/share.html?p=${name}`;
  await seite.goto(adresse);
  await seite.getByText('Halte das Bild gedrückt und sichere es in deinen Fotos.').waitFor();

  // So a page stands on a secure address.
  await seite.addInitScript(() => {
    const share = async ({ files }: ShareData) => {
      Object.assign(window, { geteilt: files?.[0]?.name, groesse: files?.[0]?.size });
    };
    Object.defineProperty(navigator, 'share', { value: share });
    Object.defineProperty(navigator, 'canShare', { value: () => true });
  });
  await seite.goto(adresse);
  await seite.waitForSelector('body.da');
  assert.equal(await seite.isVisible('#apfelweg'), false);
  await seite.click('#speichern');
  await seite.waitForFunction((name) => Reflect.get(window, 'geteilt') === name, name);
  await geteilt(b, 1);

  // Made anew meanwhile, the picture on the screen is the one that is saved.
  const neues = await testbild('jpeg', { breite: 900 });
  writeFileSync(b.daten.pfad('photos', name), neues);
  await bis(async () => {
    // Sent again with every round, since the page may not be listening yet at the first.
    b.hub.broadcast({ type: 'photo-neu', name, v: 1 });
    return (await seite.getAttribute('#foto', 'src'))?.includes('?v=');
  });
  await seite.click('#speichern');
  await seite.waitForFunction((mass) => Reflect.get(window, 'groesse') === mass, neues.length);
});

test('a photo that was deleted while the phone slept is gone once it hears the box again', async () => {
  const b = await testbox();
  const name = await foto(b);
  const { seite } = await neueSeite(HANDY);
  await seite.route('**/photos/*', (weg) => weg.fulfill({ status: 502 }));
  await seite.goto(`${b.basis}/share.html?p=${name}`);
  await seite.waitForSelector('#hinweis:has-text("Keine Verbindung")');
  await seite.unroute('**/photos/*');
  // To be called before the page is opened, so that the reply cannot slip by.
  const geschaut = () =>
    seite.waitForResponse(
      (antwort) => antwort.request().method() === 'HEAD' && antwort.url().endsWith(name),
    );
  const erstes = geschaut();
  await seite.goto(`${b.basis}/share.html?p=${name}`);
  // The page's own look at the photo has to be over before the file goes. Otherwise that look
  // could already find it missing, and the restart would prove nothing.
  await erstes;
  await seite.waitForSelector('#foto[src]:visible');
  rmSync(b.daten.pfad('photos', name));
  // On the same port, so that the open page finds the box again under its old address.
  await b.neustart(Number(new URL(b.basis).port));
  await seite.waitForSelector('#hinweis:has-text("Gerade nicht zu sehen")');
});

test('what a phone cannot show is saved all the same, also after a dead spot', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  await uhrAnhalten(seite);
  await seite.route('**/photos/*', (weg) => weg.abort());
  await seite.goto(`${b.basis}/share.html?p=clip.mp4`);
  await seite.getByText('Keine Verbindung').waitFor();
  // The route added last is asked first, so this one replaces the dead network. A body of '?' is
  // no video that could be played.
  await seite.route('**/photos/*', (weg) => weg.fulfill({ contentType: 'video/mp4', body: '?' }));
  await bis(async () => {
    // The page's clock stands still, so every round moves it on by a second until the page has
    // tried again.
    await seite.clock.runFor(1000);
    return seite.getByText('Nur zum Mitnehmen').isVisible();
  });
  await seite.waitForSelector('#speichern:visible');
});
