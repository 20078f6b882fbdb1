/*
 * Checks how an open guest gallery keeps up with the box: new pictures, a first picture, a picture
 * replaced under the same name, and a live script that failed to load. Each test starts its own
 * box, writes picture files straight into its folder and creates the gallery through the
 * operator's interface. The guest's page then has to find out by itself, so the tests wait for
 * what appears in it.
 */
import assert from 'node:assert/strict';
import { writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';

test('new pictures of a running party wait until the guest wants them', async () => {
  const b = await testbox();
  const bild = await testbild();
  // The file is written past the box, so its index has to be dropped; otherwise the box could go
  // on answering from what it knew before.
  const ablegen = (name: string) => {
    writeFileSync(b.daten.pfad('photos', name), bild);
    b.fotos.fotoIndexVergessen();
  };
  ablegen('a.jpg');
  const { antwort } = await b.fragen('POST', '/api/galerie-projekte', { fotos: ['a.jpg'] });
  const { id, token } = antwort.projekt;
  const { seite, fehler } = await neueSeite({ viewport: { width: 390, height: 844 } });
  // Init scripts run before those of the page, so the value is in place when the page's own code
  // starts.
  await seite.addInitScript(() => Reflect.set(window, 'VL_LIVE_MS', 100));
  // The clock of the box is years behind that of the phone.
  await seite.clock.setSystemTime(Date.now() + 1e11);
  await seite.goto(`${b.basis}/g/${token}`);
  const kacheln = () =>
    seite.locator('#bilder .kachel').evaluateAll((alle) => alle.map((k) => k.textContent));
  await seite.locator('#bilder .kachel').waitFor();

  for (const name of ['b.jpg', 'c.jpg']) ablegen(name);
  await b.fragen('PATCH', `/api/galerie-projekte/${id}`, { fotos: ['a.jpg', 'b.jpg', 'c.jpg'] });
  const pille = seite.getByRole('button', { name: '2 neue Bilder' });
  await pille.waitFor();
  // The button announces the two pictures, but the grid must still be the old one: nothing may
  // move under the guest's finger before the tap.
  assert.equal((await kacheln()).length, 1);
  // A search, too, brings the page others while a guest looks at one: the heart is for the one in sight.
  await seite.locator('#bilder .kachel').click();
  // Clicks from within the page, because Playwright's own click waits until nothing covers the
  // button, and a picture is open at this moment.
  await pille.evaluate((knopf: HTMLElement) => knopf.click());
  await seite.click('#herz');
  // `a.jpg` was the first tile when it was opened and is the last one once the two newer ones have
  // come. A heart that went by the place in the list would store another name.
  const favoriten = await seite.evaluate((t) => localStorage.getItem(`vl-fav-${t}`), token);
  assert.equal(favoriten, '["a.jpg"]');
  await seite.keyboard.press('Escape');
  await seite.getByText('NEU', { exact: true }).nth(1).waitFor();
  // Newest first: the two added pictures lead and carry the mark, the one the guest already knew
  // follows without it.
  assert.deepEqual(
    (await kacheln()).map((text) => text?.includes('NEU')),
    [true, true, false],
  );
  assert.equal(await seite.textContent('#zahl'), '3 Bilder');
  // Looking for new pictures is no new visit.
  assert.equal((await b.fragen('GET', '/api/galerie-projekte')).antwort.projekte[0].aufrufe, 1);
  assert.deepEqual(fehler, []);
});

test('a gallery opened before its first picture gets its title picture with it', async () => {
  const b = await testbox();
  // The head asks for a picture while the gallery has none, so the page has to start without it
  // and add it later.
  const { antwort } = await b.fragen('POST', '/api/galerie-projekte', { kopf: { art: 'bild' } });
  const { id, token } = antwort.projekt;
  const { seite, fehler } = await neueSeite({ viewport: { width: 390, height: 844 } });
  await seite.addInitScript(() => Reflect.set(window, 'VL_LIVE_MS', 100));
  await seite.goto(`${b.basis}/g/${token}`);
  await seite.getByText('Noch keine Bilder').waitFor();
  writeFileSync(b.daten.pfad('photos', 'a.jpg'), await testbild());
  b.fotos.fotoIndexVergessen();
  await b.fragen('PATCH', `/api/galerie-projekte/${id}`, { fotos: ['a.jpg'] });
  await seite.getByRole('button', { name: '1 neues Bild' }).click();
  await seite.locator('#heldbild[src*="a.jpg"]').waitFor();
  await seite.getByRole('button', { name: 'Bilder ansehen' }).waitFor();
  assert.deepEqual(fehler, []);
});

test('a picture that was made anew is also passed on anew', async () => {
  const b = await testbox();
  const ablegen = async (farbe: string) => {
    const bild = await testbild('jpeg', { farbe });
    writeFileSync(b.daten.pfad('photos', 'a.jpg'), bild);
    b.fotos.fotoIndexVergessen('a.jpg');
    return bild.toString('base64');
  };
  const { seite } = await neueSeite();
  // A function can be exposed to a page under one name only once. The exposed one therefore calls
  // whatever this variable holds at that moment, and `weitergeben` puts a new receiver in for each
  // round.
  let geteilt = (_: string) => {};
  await seite.exposeFunction('geteilt', (bild: string) => geteilt(bild));
  // Stands in for the share dialog of the system, which a test cannot operate, and hands the bytes
  // of the first file out as base64. That makes them comparable with what `ablegen` returned. All
  // bytes are passed as single arguments, which suits only small test pictures.
  await seite.addInitScript(() => {
    navigator.canShare = () => true;
    navigator.share = async (daten?: ShareData) => {
      const bytes = new Uint8Array((await daten?.files?.[0]?.arrayBuffer()) ?? []);
      Reflect.get(window, 'geteilt')(btoa(String.fromCharCode(...bytes)));
    };
  });
  const altes = await ablegen('#c03050');
  const { antwort } = await b.fragen('POST', '/api/galerie-projekte', { fotos: ['a.jpg'] });
  const weitergeben = async () => {
    await seite.goto(`${b.basis}/g/${antwort.projekt.token}`);
    await seite.locator('#bilder .kachel').click();
    // The receiver has to be in place before the click, or the shared picture could arrive at the
    // one of the round before.
    const bild = new Promise<string>((fertig) => {
      geteilt = fertig;
    });
    await seite.click('#bildteilen');
    return bild;
  };
  assert.equal(await weitergeben(), altes);
  const neues = await ablegen('#2040d0');
  // Guests who open it together get the same answer, for a second.
  await bis(async () => (await weitergeben()) === neues);
});

test('a phone that missed what tells of new pictures gets it, also where a browser asks at no address twice', async () => {
  const b = await testbox();
  const { token } = (await b.fragen('POST', '/api/galerie-projekte', {})).antwort.projekt;
  const { seite, fehler } = await neueSeite();
  // Has to come before the page loads, so that its timers run only when the test moves the clock.
  await uhrAnhalten(seite);
  // Cuts off exactly this address, and for the whole test. The page can get the script only by
  // asking under a different one, for instance with something appended.
  await seite.route(`${b.basis}/galerie-live.js`, (anfrage) => anfrage.abort());
  await seite.goto(`${b.basis}/g/${token}`);
  // Each round gives the page one more second for its next try; the button in the document shows
  // that the script has run at last.
  await bis(async () => {
    await seite.clock.runFor(1000);
    return (await seite.locator('#pille').count()) === 1;
  });
  assert.deepEqual(fehler, []);
});
