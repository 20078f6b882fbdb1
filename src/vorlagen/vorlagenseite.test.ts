/*
 * Drives the template pages in a real browser against a running test box. Most steps act through
 * the visible controls, then ask the box over HTTP whether the result arrived there. Where a
 * failure is needed, a route in the browser answers or aborts the request, so the box itself stays
 * intact. Waiting for a text or a message also keeps the steps in order, since the pages load,
 * measure and paint asynchronously.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import type {} from './seite/vorlagenseite/box.ts';

test('an operator finds a design for the party, adapts it, and the box prints it', async () => {
  // The occasion set on the box narrows the library from the start, hence 10 of 352 designs.
  const { basis, fragen } = await testbox({ settings: { anlass: 'fasching' } });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${basis}/druck-vorlagen.html#bibliothek`);
  await seite.getByText('10 von 352 Vorlagen').waitFor();
  await seite.getByRole('textbox', { name: 'Suche' }).fill('plakat streifen');
  await seite.getByRole('button', { name: /^Karneval · Plakatstreifen/ }).click();

  const name = seite.getByLabel('Name auf der Box');
  // A blank name is refused and the form stays open, so the same field can be filled again.
  await name.fill(' ');
  await seite.getByRole('button', { name: 'Speichern und verwenden' }).click();
  await gesagt(seite, 'Bitte einen Namen eingeben.');
  await name.fill('Rosenmontag');
  await seite.getByLabel('Spruch').fill('Alaaf!');
  // Without exact, a longer label that contains the word would match too.
  await seite.getByLabel('Papier', { exact: true }).fill('#123456');
  await seite.getByRole('button', { name: 'Speichern und verwenden' }).click();
  await gesagt(seite, '„Rosenmontag“ gespeichert, druckt ab dem nächsten Streifen');

  const { templates, active } = (await fragen('GET', '/api/templates')).antwort;
  // Looked up through the active id, so this proves both that the design was saved and that it
  // prints.
  const vorlage = templates.find(({ id }: { id: string }) => id === active.strip);
  assert.deepEqual(
    [vorlage.name, vorlage.line2, vorlage.bg, vorlage.shots],
    ['Rosenmontag', 'Alaaf!', '#123456', 4],
  );
  assert.deepEqual(fehler, []);
});

test('a design takes a logo of its own, but no file that is no picture', async () => {
  const { basis, fragen } = await testbox();
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${basis}/druck-vorlagen.html#bibliothek`);
  await seite.getByRole('textbox', { name: 'Suche' }).fill('titelblatt gala');
  await seite.getByRole('button', { name: /^Gala und Ball · Titelblatt/ }).click();
  const datei = seite.locator('input[type=file]');
  // A file made in memory. Name and type claim an SVG each time; the content alone decides whether
  // it loads.
  const bild = (inhalt: string) => ({
    name: 'logo.svg',
    mimeType: 'image/svg+xml',
    buffer: Buffer.from(inhalt),
  });
  await datei.setInputFiles(bild('kein Bild'));
  await gesagt(seite, 'Die Datei ist kein lesbares Bild.');
  await datei.setInputFiles(
    bild('<svg xmlns="http://www.w3.org/2000/svg" width="40" height="10"></svg>'),
  );
  // The mark appears once the picture has been measured. Saving earlier could store the design
  // without it.
  await seite.getByText('Eigene Datei ✓').waitFor();
  // A press beside the fields is still inside.
  await seite.locator('.anpassen figure').click({ position: { x: 5, y: 5 } });
  await seite.getByRole('button', { name: 'Als eigene Vorlage speichern' }).click();
  await gesagt(seite, '„Gala und Ball · Titelblatt“ liegt jetzt auf der Box');
  const { templates } = (await fragen('GET', '/api/templates')).antwort;
  // The newest template of the operator stands first in the answer, and the logo is the last
  // picture of its layout.
  const logo = templates[0].layout.images.at(-1);
  // Width and height are shares of a card of 1200 × 1800 pixels. The file is 40 × 10, so the ratio
  // must be 4: a width of 0.4 is 480 pixels and needs a height of 120.
  assert.equal(Math.round((logo.w * 1200) / (logo.h * 1800)), 4);
  assert.deepEqual(fehler, []);
});

test('a ready-made layout is taken over with one click; a refusal changes no mark', async () => {
  const { basis, fragen } = await testbox();
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${basis}/layouts.html`);
  await seite.getByRole('button', { name: 'Hochzeit Gold: Übernehmen' }).click();
  await seite.getByRole('button', { name: 'Hochzeit Gold: ✓ Aktiv' }).waitFor();
  const { active } = (await fragen('GET', '/api/templates')).antwort;
  assert.equal(active.strip, 'lib_hochzeit_gold');

  // Catches the activation alone; other requests still reach the box.
  await seite.route('**/activate', (route) =>
    route.fulfill({ status: 404, json: { error: 'Vorlage nicht gefunden' } }),
  );
  await seite.getByRole('button', { name: 'Hochzeit Blush: Übernehmen' }).click();
  await gesagt(seite, 'Vorlage nicht gefunden');
  await seite.getByRole('button', { name: 'Hochzeit Blush: Fehler' }).waitFor();
  await seite.getByRole('button', { name: 'Hochzeit Gold: ✓ Aktiv' }).waitFor();
  assert.deepEqual(fehler, []);
});

test('the box tab shows what is printed, and changes it', async () => {
  const { basis, fragen } = await testbox({ settings: { eventName: 'Lea & Tom' } });
  // The colour is unusual on purpose of the pixel check below: 12, ab and 34 in hex are 18, 171
  // and 52.
  const vorlage = { kind: 'strip', bg: '#12ab34', format: 'lesezeichen', shots: 2 };
  for (const name of ['Sommer', 'Winter']) {
    await fragen('POST', '/api/templates', { ...vorlage, id: name, name });
  }
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${basis}/druck-vorlagen.html`);
  await seite.getByRole('button', { name: 'Lesezeichen' }).click();
  await seite.getByText(/^2 von \d+$/).waitFor();
  const sommer = seite.locator('.boxvorlage', { hasText: 'Sommer' });
  await sommer.getByText('Lesezeichen · 2 Bilder').waitFor();
  // Previews are painted after their canvas is in the page, so the corner pixel is polled. Until
  // then it is transparent black and the comparison fails.
  await seite.waitForFunction(() => {
    const bild = document.querySelector<HTMLCanvasElement>('.boxvorlage canvas');
    const punkt = bild?.getContext('2d')?.getImageData(0, 0, 1, 1).data;
    return punkt?.slice(0, 3).join() === '18,171,52';
  });

  await sommer.getByRole('button', { name: 'Verwenden' }).click();
  await gesagt(seite, '„Sommer“ druckt ab dem nächsten Streifen');
  await sommer.getByText('Im Druck').waitFor();
  assert.equal((await fragen('GET', '/api/templates')).antwort.active.strip, 'Sommer');

  // Meanwhile somebody else prints with the other one: it must not go.
  await fragen('POST', '/api/templates/Winter/activate', {});
  // The first button names the template, the second confirms. Exact keeps the second search from
  // matching the first button as well.
  const loeschen = async () => {
    await seite.getByRole('button', { name: '„Winter“ löschen' }).click();
    await seite.getByRole('button', { name: 'Löschen', exact: true }).click();
  };
  await loeschen();
  await gesagt(seite, 'Aktive Vorlage kann nicht gelöscht werden');
  // Activated behind the page's back, this frees the other strip, and the same deletion now
  // succeeds.
  await fragen('POST', '/api/templates/Sommer/activate', {});
  await loeschen();
  await gesagt(seite, 'Vorlage gelöscht');
  // The filter for bookmarks is still on, so the one left is the remaining bookmark.
  assert.equal(await seite.locator('.boxvorlage').count(), 1);

  await seite.route('**/api/templates', (route) => route.abort());
  await seite.evaluate(() => window.VLBoxVorlagen.laden());
  await seite.getByRole('button', { name: 'Nochmal versuchen' }).waitFor();
  assert.equal(await seite.locator('.boxvorlage').count(), 1, 'what stood stays');
  assert.deepEqual(fehler, []);
});

test('a library that did not come is asked for again', async () => {
  const { basis } = await testbox();
  const { seite } = await neueSeite();
  // Has to be in place before the page opens, or the library would arrive.
  await seite.route('**/vorlagen-bibliothek.json', (route) => route.abort());
  await seite.goto(`${basis}/druck-vorlagen.html#bibliothek`);
  await seite.getByText('Bibliothek nicht geladen').waitFor();
  // Lifted before the press, so that a new request can get through.
  await seite.unroute('**/vorlagen-bibliothek.json');
  await seite.getByRole('button', { name: 'Nochmal versuchen' }).click();
  await seite.getByText('352 Vorlagen').waitFor();
});
