/*
 * Walks one operator through the studio page in a browser, against a test box of its own. Buttons
 * are pressed and waited for; then the status line and the middle pixel of the canvas tell what
 * came of it. The steps build on each other: the picture painted early on is what the later
 * failures must leave alone.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

test('an operator paints a photo and hands it on; what fails leaves it as it was', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite({ viewport: { width: 1200, height: 800 } });
  await seite.goto(`${b.basis}/studio.html`);
  await seite.waitForSelector('#kiStile button');
  const stand = () => seite.textContent('#stand');
  /** Presses a button and waits for the work to end. */
  const druecken = async (auswahl: string) => {
    await seite.click(auswahl);
    await seite.waitForSelector('#studio:not([aria-busy])');
  };
  const farbe = () =>
    seite.$eval('#buehne canvas', (bild) => {
      const { width, height } = bild as HTMLCanvasElement;
      // A canvas hands out one kind of context, so this works as long as the one on show is not
      // itself a WebGL surface.
      const stift = (bild as HTMLCanvasElement).getContext('2d')!;
      return [...stift.getImageData(width / 2, height / 2, 1, 1).data].join(' ');
    });

  await druecken('#stile button');
  assert.equal(await stand(), 'Bitte zuerst ein Foto wählen.');

  await seite.setInputFiles('#datei', {
    name: 'foto.png',
    mimeType: 'image/png',
    buffer: await testbild('png', { breite: 2800, hoehe: 2100, farbe: '#ffffff' }),
  });
  await seite.waitForSelector('#buehne canvas');
  // The photo is 2800 wide, so the stage holds it at half its size.
  assert.equal(await seite.$eval('#buehne canvas', (c) => (c as HTMLCanvasElement).width), 1400);
  const stil = (name: string) => `#stile button:text-is("${name}")`;
  await druecken(stil('Duoton'));
  assert.equal(await farbe(), '255 200 87 255');
  // The second style is painted from the photo, not from the first one.
  await druecken(stil('Pop-Art'));
  assert.equal(await farbe(), '255 255 255 255');
  assert.equal(await seite.locator('#stile [aria-pressed="true"]').textContent(), 'Pop-Art');

  const gemalt = await farbe();
  await druecken('#kiStile button');
  assert.match((await stand()) ?? '', /nicht eingerichtet/);
  // The handler reads `voll` when a request comes, not now, so it may be declared further down.
  // With `voll` false the request goes on to the real route.
  b.vorab.post('/api/photos', (_, antwort, weiter) => {
    if (voll) antwort.status(507).json({ error: 'Die Platte ist voll.' });
    else weiter();
  });
  let voll = true;
  await druecken('#galerie');
  assert.equal(await stand(), 'Die Platte ist voll.');
  assert.equal(await farbe(), gemalt);
  voll = false;
  await druecken('#galerie');
  assert.equal(await stand(), 'In der Galerie & auf der Foto-Wall!');
  // One photo after two attempts: the refused one left none behind.
  const { antwort } = await b.fragen('GET', '/api/photos');
  assert.equal(antwort.length, 1);
  assert.deepEqual(fehler, []);
});
