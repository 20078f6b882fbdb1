/*
 * Drives the section editor of the website in a real browser against a box started for the test,
 * and checks the reordering of sections on its own first. The long browser test is one chain: each
 * step starts from the order of sections the step before it left, and the undo presses count on
 * exactly those steps. Texts on the page serve as the signal to go on, since the lists and saved
 * files are read at one moment without waiting. The last test opens the editor for the account
 * instead, with the platform's answers played by routes.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { masse, testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite, zweimalDruecken } from '../../test/browser.ts';
import { vorgabe } from './gemeinsam/vorgabe.ts';
import { umgestellt } from './seite/editor/abschnitte/reihenfolge.ts';

/**
 * The form in which Playwright takes a file from memory. The type is only what the browser is
 * told, so a text can pose as a JPEG.
 */
const datei = (name: string, buffer: Buffer, mimeType = 'image/jpeg') => ({
  name,
  mimeType,
  buffer,
});

test('a section lands above or below the one it was dropped on', () => {
  const liste = [...'abcd'].map((id) => ({ id }));
  // Each row gives the moved section, the one it is dropped on, whether it goes below, and the
  // order afterwards. With `a` below `c`, `a` leaves first and `bcd` becomes `bcad`. Dropping a
  // section on itself, or on an id that is not in the list, changes nothing.
  for (const [id, ziel, darunter, danach] of [
    ['a', 'c', true, 'bcad'],
    ['a', 'c', false, 'bacd'],
    ['d', 'a', false, 'dabc'],
    ['b', 'b', true, 'abcd'],
    ['b', 'weg', true, 'abcd'],
  ] as const) {
    const ids = umgestellt(liste, id, ziel, darunter).map((eintrag) => eintrag.id);
    assert.equal(ids.join(''), danach);
  }
});

test('the operator arranges sections and pictures, and every step has a way back', async () => {
  const { basis, fragen } = await testbox({
    settings: { boxNurFotobox: false, webseite: vorgabe() },
  });
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  const knopf = (name: string | RegExp) => seite.getByRole('button', { name, exact: true });
  const vorschau = seite.frameLocator('#vorschau');
  const namen = seite.locator('.we-abschnitte .we-abschnitt > span');
  // Reads the first three names at once, without waiting for them, so the page must have settled
  // before it is called.
  const anfang = async () => (await namen.allInnerTexts()).slice(0, 3).join();
  const zurueck = () => knopf('Rückgängig (Strg+Z)').click();

  await seite.goto(`${basis}/webseiten-editor.html`);
  // The section chosen here decides where the new one goes: right behind it, not at the end of the
  // list.
  await knopf('So läuft es').click();
  await knopf('+ Abschnitt hinzufügen').click();
  await seite.locator('.we-katalog').getByText('Freitext').click();
  await seite.getByText('Freitext eingefügt. Noch nicht gespeichert.').waitFor();
  await seite.getByRole('textbox', { name: 'Überschrift' }).fill('Unsere *Box*');
  await vorschau.getByRole('heading', { name: 'Unsere Box' }).waitFor();
  assert.equal(await anfang(), 'So läuft es,Unsere Box,Pakete und Preise');

  // The focus goes along with a section that is moved by keys, until it is at the end.
  await knopf('Unsere Box nach oben').press('Enter');
  assert.equal(await anfang(), 'Unsere Box,So läuft es,Pakete und Preise');
  assert.equal(
    await seite.evaluate(() => document.activeElement?.textContent?.trim()),
    'Unsere Box Freitext',
  );
  // Both places are measured before the button goes down. The drop is at the lower edge of the
  // third entry, which means below it, and the steps in between give the page real movements to
  // follow.
  const [von, nach] = [await namen.nth(0).boundingBox(), await namen.nth(2).boundingBox()];
  await seite.mouse.move(von!.x + 5, von!.y + 5);
  await seite.mouse.down();
  await seite.mouse.move(nach!.x + 5, nach!.y + nach!.height, { steps: 4 });
  await seite.mouse.up();
  assert.equal(await anfang(), 'So läuft es,Pakete und Preise,Unsere Box');
  assert.equal(await zweimalDruecken(knopf('Entfernen')), 'Wirklich entfernen?');
  assert.equal(await anfang(), 'So läuft es,Pakete und Preise,Galerie');
  // One press takes back one step: this one the removal, the next one the drag. The move by keys
  // before them stays.
  await zurueck();
  assert.equal(await anfang(), 'So läuft es,Pakete und Preise,Unsere Box');
  await zurueck();
  assert.equal(await anfang(), 'Unsere Box,So läuft es,Pakete und Preise');

  // One of the chosen files is no picture: those before it are in, those after it are not lost.
  await knopf('Galerie').click();
  await seite
    .getByLabel('Fotos hinzufügen')
    .setInputFiles([
      datei('handy.jpg', await testbild('jpeg', { breite: 3000, hoehe: 4000, lage: 6 })),
      datei('brief.jpg', Buffer.from('Liebe Grüße')),
      datei('klein.png', await testbild('png'), 'image/png'),
    ]);
  await seite
    .getByText('Das ist kein Bild, das der Browser lesen kann. (1 von 3 hochgeladen)')
    .waitFor();
  await knopf('Weiter mit den übrigen').click();
  // The file that is no picture got no place in the gallery, so photo 2 is `klein.png`, the third
  // file chosen.
  await knopf('Foto 2 bearbeiten').click();
  await knopf('Quadrat').click();
  await seite.getByLabel('Was ist zu sehen?').fill('Ein roter Vorhang');
  await knopf('Übernehmen').click();
  const bild = vorschau.getByRole('img', { name: 'Ein roter Vorhang' });
  await bild.waitFor();
  // Waits for the note that the draft is saved, then measures the files the box really serves
  // under the names in that draft.
  const gespeichert = async () => {
    await seite.getByText(/^Entwurf gesichert \d/).waitFor();
    const { webseite } = (await fragen('GET', '/api/webseite/entwurf')).antwort.entwurf;
    return Promise.all(
      webseite.bilder.galerie.map(async (name: string) => {
        const antwort = await fetch(`${basis}/eigene-bilder/${name}`);
        const { format, height, width } = await masse(Buffer.from(await antwort.arrayBuffer()));
        return `${format} ${width} × ${height}`;
      }),
    );
  };
  // The phone photo of 3000 × 4000 comes out lying and reduced, which shows that `lage` turned it.
  // The square takes the shorter side of 600 × 400. After the undo, the uncut file must still be
  // there on the box.
  assert.deepEqual(await gespeichert(), ['jpeg 2000 × 1500', 'jpeg 400 × 400']);
  await zurueck();
  await bild.waitFor({ state: 'detached' });
  assert.deepEqual(await gespeichert(), ['jpeg 2000 × 1500', 'jpeg 600 × 400']);
  assert.deepEqual(fehler, []);
});

test('in the account a picture goes to the platform, and the key of the box does not', async () => {
  const { basis } = await testbox({ settings: { boxNurFotobox: false } });
  const { seite } = await neueSeite();
  await seite.addInitScript(() => localStorage.setItem('velmarisKey', 'VELMARIS-GEHEIM'));
  await seite.route('**/api/konto/webseite**', (route) =>
    route.fulfill({ json: { webseite: vorgabe(), betrieb: { name: '', ort: '' }, entwurf: null } }),
  );
  // Playwright asks the route registered last first. The wider pattern above matches this address
  // too, so this one has to come after it.
  await seite.route('**/api/konto/webseite/bild', (route) =>
    route.fulfill({ json: { uploadUrl: 'https://ablage.example/neu?id=1' } }),
  );
  const url = `${basis}/vl/marke.svg`;
  // The wait is set up before the upload can start, and it takes a PUT only, so a preflight to the
  // same host does not end it.
  const [gesendet] = await Promise.all([
    seite.waitForRequest((r) => r.url().startsWith('https://ablage') && r.method() === 'PUT'),
    (async () => {
      // The page may read an answer from another origin only with this header.
      await seite.route('https://ablage.example/**', (route) =>
        route.fulfill({ json: { file: { url } }, headers: { 'Access-Control-Allow-Origin': '*' } }),
      );
      await seite.goto(`${basis}/webseiten-editor.html?ort=cockpit`);
      await seite.getByRole('button', { name: 'Kopfbereich' }).click();
      const foto = datei('foto.png', await testbild('png'), 'image/png');
      await seite.getByLabel('Titelbild wählen').setInputFiles(foto);
    })(),
  ]);
  // The upload address already has a query, so the file name is added with `&`. The PNG leaves the
  // browser as a JPEG.
  assert.match(gesendet.url(), /neu\?id=1&filename=webseite-titel-[a-z0-9]+\.jpg$/);
  const { 'content-type': typ, 'x-velmaris-key': schluessel } = await gesendet.allHeaders();
  assert.deepEqual([typ, schluessel], ['image/jpeg', undefined]);
  await seite.getByText('Bild ist drin. Noch nicht gespeichert.').waitFor();
  // The picture shown is the address from the platform's answer, not a local copy of the chosen
  // file.
  assert.equal(await seite.locator('#kAufmacher img').getAttribute('src'), url);
});
