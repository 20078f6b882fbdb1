/*
 * Follows finished pictures through being made anew: the booth saves a sheet, its single frames
 * reach the box afterwards, and the template page composes the sheet again or brings the original
 * back. The first test goes through the whole round with a photo and a strip and compares the
 * files on disk. The second puts pictures and frames of two parties into the box and checks that
 * only the current party is offered. Both use one booth, and the first leaves its page on the
 * template page.
 */
import assert from 'node:assert/strict';
import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { bis, schranke } from '../../test/bis.ts';
import { boothprobe } from '../../test/booth.ts';
import { gesagt } from '../../test/browser.ts';

const probe = boothprobe();

test('a finished picture comes out in a mended template, and back again', async () => {
  const { box, seite, aufnehmen, tippen, schirm, fenster, fehler } = await probe;
  // Keeps the picture in review and returns the name under which the box saved it, or an empty
  // text if nothing was saved.
  const raster = async () => {
    await tippen('keepBtn');
    await schirm('qrScreen');
    return (await fenster.evaluate((f) => f.lastCapture?.gespeichert?.photo.name)) ?? '';
  };
  await aufnehmen('photo');
  // The box is away at first.
  await seite.route('**/api/photos?*', (weg) => weg.abort(), { times: 1 });
  await tippen('keepBtn');
  await gesagt(seite, 'noch einmal tippen');
  const foto = await raster();
  await tippen('newRound');
  await aufnehmen('strip');
  // Who tries a filter and goes back has the same sheet again.
  for (const filter of ['S/W', 'Original']) {
    await seite.tap(`.look:has-text("${filter}")`);
    // The next tap waits until the filtered picture has replaced the old one.
    await seite.waitForSelector('#reviewMedia:not(.wechselt)');
  }
  const streifen = await raster();
  /** The frames follow the pictures, one after another. */
  const rohDa = async () => (await box.fragen('GET', '/api/roh')).antwort.bilder;
  for (const name of [foto, streifen]) {
    // The sheet is saved before its frames have arrived, so the test has to ask until they are
    // there.
    await bis(async () => (await box.fragen('GET', `/api/roh/${name}`)).status === 200);
  }
  // Sorted on both sides, so the order in which the box lists them does not matter.
  assert.deepEqual(
    (await rohDa())
      .map((b: { name: string; art: string; n: number }) => [b.name, b.art, b.n])
      .sort(),
    [
      [foto, 'single', 1],
      [streifen, 'strip', 3],
    ].sort(),
  );

  // Latin-1 gives one character per byte, so comparing the texts compares the files exactly.
  const dateien = () =>
    [foto, streifen].map((n) => readFileSync(box.daten.pfad('photos', n), 'latin1'));
  const vorher = dateien();
  await seite.goto(`${box.basis}/druck-vorlagen.html`);
  await tippen('neu-berechnen');
  const andere = await seite
    .locator('.vl-frage label:has-text("Einzelbilder") option:not(:checked)')
    .first()
    .getAttribute('value');
  await seite.selectOption('.vl-frage label:has-text("Einzelbilder") select', andere);
  // While it works, the dialog stays.
  const { offen, oeffnen } = schranke();
  // Holds back the booth page that the recalculation loads. The work is thus certain to be
  // unfinished when Escape is pressed.
  await seite.route('**/booth.html?*', async (weg) => {
    await offen;
    await weg.continue();
  });
  await seite.tap('.vl-frage button.haupt');
  await seite.keyboard.press('Escape');
  oeffnen();
  await seite.waitForSelector('.vl-frage [role=status]:text-is("2 neu berechnet.")');
  const neu = dateien();
  // Just the template for single pictures was changed, so the photo is the one that must differ.
  assert.notEqual(neu[0], vorher[0]);
  const { antwort } = await box.fragen('GET', `/api/roh/${foto}`);
  assert.equal(antwort.mitVorlage, andere);

  // One original cannot be brought back, and the dialog does not say that all is well.
  await seite.route(`**/api/roh/${foto}/zurueck`, (weg) =>
    weg.fulfill({ status: 500, json: { error: 'Platte voll' } }),
  );
  await seite.tap('text=Rückgängig');
  await seite.waitForSelector('[role=status]:text-is("1 von 2 zurückgeholt: Platte voll")');
  await seite.unroute(`**/api/roh/${foto}/zurueck`);
  // The offer to undo must still be there after a partial failure, and the second try completes
  // it.
  await seite.tap('text=Rückgängig');
  await seite.waitForSelector('[role=status]:text-is("Originale zurückgeholt.")');
  assert.deepEqual(dateien(), vorher);
  assert.deepEqual(fehler, []);
});

test('pictures of another party are not made anew with the names of this one', async () => {
  const { box, seite, tippen } = await probe;
  const image = alsDatenadresse(await testbild());
  const knipsenBei = async (name: string): Promise<string> => {
    // The party has to start before the upload, because the picture belongs to the one that is
    // running then.
    await box.fragen('POST', '/api/projekte', { name, start: 'sofort' });
    const foto = (await box.fragen('POST', '/api/photos?source=booth', { image })).antwort.photo
      .name;
    // Lays down by hand what the booth would have sent: one frame and its description. Without
    // them the picture could not be made anew at all.
    mkdirSync(box.daten.pfad('roh', foto), { recursive: true });
    copyFileSync(box.daten.pfad('photos', foto), box.daten.pfad('roh', foto, '0.jpg'));
    const meta = { n: 1, art: 'single', vorlage: null, zeit: new Date().toISOString() };
    writeFileSync(box.daten.pfad('roh', foto, 'meta.json'), JSON.stringify(meta));
    return foto;
  };
  const samstags = await knipsenBei('Hochzeit Mia');
  await knipsenBei('Taufe Emil');
  // The second party is running by now, but the picture still belongs to the first.
  assert.equal((await box.fragen('GET', `/api/roh/${samstags}`)).antwort.feier, 'Hochzeit Mia');
  await seite.goto(`${box.basis}/druck-vorlagen.html`);
  await tippen('neu-berechnen');
  // Frames of both parties are in the box, yet the button counts one, the picture of the current
  // party.
  await seite.getByRole('button', { name: 'Alle (1)' }).waitFor();
});
