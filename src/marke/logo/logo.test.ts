/*
 * Drives the logo editor in a real browser page against a test box and then looks at what was
 * kept. Pictures are made on the spot with sharp and enter through the upload field or through a
 * direct call of the editor. They come out as data URLs in the box's settings, in a preview or in
 * the editor's answer, where single pixels are read back. Each test opens its own box and page, so
 * none depends on another. Settings may only be read after the page has reported the save, because
 * saving runs on after the click.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import sharp from 'sharp';
import { bis } from '../../../test/bis.ts';
import { testbox } from '../../../test/box.ts';
import { gesagt, neueSeite } from '../../../test/browser.ts';
import type {} from '../public/vl/logo-editor.ts';

/** A dark sign and a dark word, with air around them. */
const zeichnung = (grund: string, extra = '') =>
  Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="900" height="500">${extra}
    <rect width="900" height="500" fill="${grund}"/><circle cx="200" cy="250" r="90" fill="#123a5c"/>
    <path d="M380 180h400v140h-400z" fill="#17171c"/></svg>`);
const logo = (name: string, mimeType: string, buffer: Buffer) => ({ name, mimeType, buffer });

/**
 * With ">> input" added, this reaches the file field inside the label.
 */
const HOCHLADEN = 'text="Logo hochladen"';
/**
 * Decodes the base64 part of a data URL and returns one pixel as four numbers. The added alpha
 * channel gives a picture without transparency a fourth value of 255, so all formats compare
 * alike.
 */
const pixel = async (adresse: string, links: number, oben: number) => {
  const bild = sharp(Buffer.from(adresse.split(',')[1]!, 'base64')).ensureAlpha();
  return [
    ...(await bild.extract({ left: links, top: oben, width: 1, height: 1 }).raw().toBuffer()),
  ];
};

test('a JPEG in a white box becomes the logo of light and dark surfaces, and can be taken back', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  await seite.goto(`${b.basis}/booth-editor.html`);
  // JPEG has no transparency, so the white around the drawing is really part of the picture.
  const jpeg = await sharp(zeichnung('#fff')).jpeg().toBuffer();
  await seite.setInputFiles(`${HOCHLADEN} >> input`, logo('logo.jpg', 'image/jpeg', jpeg));
  const editor = seite.locator('.vl-logo-editor');
  const innen = editor.getByLabel('Auch Innenflächen');
  await innen.uncheck();
  await editor.getByText('Ganzes Bild').click();
  // One step back by key and one by button; only both together bring back the tick that was
  // removed first.
  await seite.keyboard.press('Control+z');
  await editor.getByText('Rückgängig').click();
  assert.equal(await innen.isChecked(), true);
  await editor.getByText('Logo übernehmen').click();
  await gesagt(seite, 'Logo gespeichert');

  const { marke, logo: hell } = b.settings;
  assert.ok(hell && marke?.logoHell && marke.symbol);
  assert.equal((await pixel(hell, 1, 1))[3], 0);
  // Well inside the word even after cropping, as the word is 400 wide and 140 high. Its red of 23
  // would become 227 with mirrored lightness, hence the limits 40 and 215 with room for JPEG
  // noise.
  const wort = [500, 100] as const;
  const [[dunkel = 0], [licht = 0]] = [
    await pixel(hell, ...wort),
    await pixel(marke.logoHell, ...wort),
  ];
  assert.ok(dunkel < 40 && licht > 215, `${dunkel} ${licht}`);
  // The sign alone fills the phone's icon.
  assert.ok((await pixel(marke.symbol, 96, 30))[2]! < 120);
  // The upload is kept byte for byte, so a later edit starts from it and not from the finished
  // logo.
  assert.equal(marke.logoOriginal, `data:image/jpeg;base64,${jpeg.toString('base64')}`);
  // Nobody ticked these two boxes; the editor proposed both by itself.
  assert.deepEqual([marke.logoEdit?.frei, marke.logoEdit?.symbolTeil], [true, true]);

  await seite.getByText('Logo bearbeiten').click();
  await editor.getByText('Alles zurück zum Original').waitFor();
  await seite.keyboard.press('Escape');
  await seite.getByText('Logo entfernen').click();
  await gesagt(seite, 'Logo entfernt.');
  // The original has to go together with the logo, or a removed picture would stay in the
  // settings.
  assert.deepEqual([b.settings.logo, b.settings.marke?.logoOriginal], [null, null]);
  assert.deepEqual(fehler, []);
});

test('a logo on a card on a table is cut out of the frame that somebody draws on the card', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/booth-editor.html`);
  // Stripes of two colours, each 20 wide, so that no single colour rules the edge of the photo.
  const tisch = `<pattern id="t" width="40" height="40" patternUnits="userSpaceOnUse">
    <path d="M0 0h20v40h-20z" fill="#753"/><path d="M20 0h20v40h-20z" fill="#ca8"/></pattern>`;
  const foto = await sharp(
    Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600">${tisch}
      <path d="M0 0h800v600h-800z" fill="url(#t)"/><path d="M200 150h400v300h-400z" fill="#eee"/>
      <circle cx="400" cy="300" r="60" fill="#a02"/></svg>`),
  ).toBuffer();
  const bild = `data:image/png;base64,${(await sharp(foto).png().toBuffer()).toString('base64')}`;
  // The promise settles only when the editor is done. Without void, evaluate would wait for it and
  // the test would never reach the handles.
  await seite.evaluate((was) => void window.VlLogoEditor.oeffnen(was), bild);
  await seite.getByText('Der Grund ist nicht einfarbig').waitFor();
  // Shares of the picture. The card spans 0.25 to 0.75 in both directions and the red disc 0.4 to
  // 0.6 at most, so a frame from 0.35 to 0.65 has its whole edge on the card.
  const griffe = { nw: [0.35, 0.35], se: [0.65, 0.65] } as const;
  for (const [name, [x, y]] of Object.entries(griffe)) {
    const flaeche = (await seite.locator('.le-bild').boundingBox())!;
    await seite.locator(`[data-griff=${name}]`).hover();
    await seite.mouse.down();
    await seite.mouse.move(flaeche.x + x * flaeche.width, flaeche.y + y * flaeche.height);
    await seite.mouse.up();
  }
  // The card's #eee is 238 in each channel, above the 230 from which the text says white.
  await seite.getByLabel('Weißer Kasten als Grund').waitFor();
  const hell = seite.locator('[data-art=hell] img');
  const frei = async () => (await pixel((await hell.getAttribute('src'))!, 5, 5))[3] === 0;
  // The new cut arrives a moment after the drag, so the preview is asked again until its corner is
  // clear.
  await bis(frei);
});

test('a picture that the settings would not keep is kept as its copy', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/booth-editor.html`);
  const gif = await sharp(zeichnung('#fff')).resize(90).gif().toBuffer();
  // As a printing house exports it.
  const grund = { width: 9000, height: 5600, channels: 3 as const, background: '#fff' };
  const riesig = await sharp({ create: grund }).png({ palette: true }).toBuffer();
  for (const bild of [logo('a.gif', 'image/gif', gif), logo('b.png', 'image/png', riesig)]) {
    await seite.setInputFiles(`${HOCHLADEN} >> input`, bild);
    await seite.getByText('Logo übernehmen').click();
    await gesagt(seite, 'Logo gespeichert');
    // Only the look is compared, not the bytes, because here a copy is stored in place of the
    // upload.
    assert.deepEqual(await pixel(b.settings.marke!.logoOriginal!, 1, 1), [255, 255, 255, 255]);
  }
});

test('a drawing stays one, without its program; what is no picture is named', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/booth-editor.html`);
  const svg = zeichnung('none', '<script>document.title = "fremd"</script>').toString();
  // Not awaited yet: the answer comes only after the click on the button below.
  const antwort = seite.evaluate(async (text) => {
    const datei = new File([text], 'logo.svg', { type: 'image/svg+xml' });
    return window.VlLogoEditor.oeffnen(datei, { stand: { zuschnitt: false } });
  }, svg);
  await seite.getByText('Logo übernehmen').click();
  const fertig = await antwort;
  assert.ok(fertig?.svgBehalten);
  assert.deepEqual(fertig.befunde, ['Skript entfernt']);
  const inhalt = Buffer.from(fertig.dataUrl.split(',')[1]!, 'base64').toString();
  // A circle element in the result proves that the drawing was not turned into pixels.
  assert.ok(inhalt.includes('<circle') && !inhalt.includes('script'));

  // With no type given, only the name, here in capitals, and the first bytes can tell what it is.
  const pdf = logo('Angebot.PDF', '', Buffer.from('%PDF'));
  await seite.setInputFiles(`${HOCHLADEN} >> input`, pdf);
  await seite.getByText('Das ist eine PDF — die kann der Browser nicht öffnen.').waitFor();
  await seite.getByText('Verstanden').click();
  assert.equal(b.settings.logo, null);
});
