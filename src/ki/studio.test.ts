/*
 * Checks the studio's undo history and its drawing queue on their own, then the whole page in a
 * browser, down to the pixels on the stage, the photos in the gallery and the orders at a painting
 * service. `studio` opens the page at once, so the tests post their photos to the box before they
 * call it. Its reader `amFoto` first waits until the stage has finished drawing, and `farbe` goes
 * through it for the same reason.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { after, test } from 'node:test';
import { alsDatenadresse, masse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { maler } from '../../test/maler/dienst.ts';
import { kette } from './seite/studio/kette.ts';
import { LEER } from './seite/studio/studio.ts';
import { verlauf } from './seite/studio/verlauf.ts';

/**
 * A picture with several faces from the demo of the face-api package. The path is resolved from
 * the working directory, so the tests have to run in the project root.
 */
const LEUTE = resolve('node_modules/@vladmandic/face-api/demo/sample6.jpg');

test('the last sixty steps can be taken back, and a new one ends what was taken back', () => {
  const v = verlauf(LEER);
  for (let haut = 0; haut <= 60; haut++) v.schritt({ haut });
  // Sixty-one steps on top of the start: the oldest states fall out, and sixty remain at places 0
  // to 59, holding haut 1 to 60.
  assert.equal(v.stelle, 59);
  while (v.gehe(v.stelle - 1));
  assert.equal(v.jetzt.haut, 1);
  v.gehe(30);
  // At place 30 haut is 31. The step lands on place 31, keeps that haut, and cuts off the 29
  // states that lay behind.
  v.schritt({ look: 'comic' });
  assert.ok(v.amEnde);
  assert.deepEqual([v.stelle, v.jetzt.haut, v.jetzt.look], [31, 31, 'comic']);
});

test('one picture is drawn after the other, awaited ones first, and a failure stops nobody', async () => {
  const inKette = kette();
  const folge: string[] = [];
  const auftrag = (name: string) => async () => {
    folge.push(`${name} an`);
    // Leaves time for a second job to start by mistake, which would mix the 'an' and 'ab' entries.
    await new Promise((weiter) => setTimeout(weiter, 2));
    folge.push(`${name} ab`);
    if (name === 'b') throw new Error(name);
    return name;
  };
  // 'a' starts at once, as nothing is running. 'b' and 'c' carry `true` and may wait, so 'eilig'
  // overtakes them but does not interrupt 'a'.
  const alle = [
    inKette(auftrag('a'), true),
    inKette(auftrag('b'), true),
    inKette(auftrag('c'), true),
    inKette(auftrag('eilig')),
  ];
  const ergebnisse = await Promise.allSettled(alle);
  assert.deepEqual(
    folge,
    ['a', 'eilig', 'b', 'c'].flatMap((name) => [`${name} an`, `${name} ab`]),
  );
  // Results come in the order of the calls, not of the drawing: the rejected one is 'b', and 'c'
  // ran after it all the same.
  assert.deepEqual(
    ergebnisse.map(({ status }) => status),
    ['fulfilled', 'rejected', 'fulfilled', 'fulfilled'],
  );
});

const fotoDazu = (b: Testbox, bild: Buffer) =>
  b.fragen('POST', '/api/photos', { image: alsDatenadresse(bild) });

async function studio(b: Testbox) {
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  await seite.goto(`${b.basis}/ki-studio.html`);
  const knopf = (name: string | RegExp) => seite.getByRole('button', { name, exact: true });
  /** What lies on the photo, once the stage shows it. */
  const amFoto = async () => {
    // A reading taken while the stage still draws could show the state before the last press.
    await seite.locator('.st-laeuft').waitFor({ state: 'hidden' });
    const teile = seite.getByRole('group', { name: 'Am Foto' }).getByRole('button');
    return (await teile.allInnerTexts()).map((text) => text.replace(/\s*×$/, ''));
  };
  /** Colour of the result at a place, in shares of its width and height. */
  const farbe = async (x: number, y: number) => {
    await amFoto();
    // The function runs inside the page and sees no variable of the test, so the place is handed
    // in. Shares must stay below 1: at 0.5 a canvas 800 wide is read at column 400, at 1 just
    // beyond its edge.
    return seite.evaluate(
      ([x, y]) => {
        const bild = document.querySelector<HTMLCanvasElement>('#nachher')!;
        const stift = bild.getContext('2d')!;
        return [...stift.getImageData(x * bild.width, y * bild.height, 1, 1).data].slice(0, 3);
      },
      [x, y] as const,
    );
  };
  const waehlen = async (foto: string) => {
    await knopf(foto).click();
    await seite.locator(`[aria-current][aria-label="${foto}"]`).waitFor();
  };
  return { seite, fehler, knopf, amFoto, farbe, waehlen };
}

test('the studio tells when a running party keeps costumes of its own', async () => {
  const b = await testbox();
  b.einstellungen.eventUebernehmen({ name: 'Gala', einstellungen: { masken: { enabled: false } } });
  const { seite } = await studio(b);
  await seite.getByRole('tab', { name: 'Gäste' }).click();
  await seite.getByText('Gerade läuft „Gala“ mit eigener Auswahl.').waitFor();
});

test('a photo is changed with several tools, taken back, compared, and kept as a new one', async () => {
  const b = await testbox({ settings: { beauty: { enabled: true, staerke: 0.3 } } });
  await fotoDazu(b, readFileSync(LEUTE));
  const { seite, fehler, knopf, amFoto } = await studio(b);
  await seite.locator('#bild').waitFor();
  // What guests get today lies on it from the start.
  assert.deepEqual(await amFoto(), ['Haut 30 %']);
  // What lay on the photo at opening is the start and no step, so it cannot be undone.
  assert.ok(await knopf('Rückgängig').isDisabled());

  await seite.keyboard.press('2');
  const regler = seite.getByRole('slider', { name: 'Stärke' });
  await regler.fill('70');
  await seite.keyboard.press('4');
  await knopf('Krone aufs Foto setzen').click();
  await seite.getByText(/^[2-9] Gesichter · \d+ ms$/).waitFor();
  assert.deepEqual(await amFoto(), ['Haut 70 %', 'Krone']);
  await seite.keyboard.press('Control+z');
  assert.deepEqual(await amFoto(), ['Haut 70 %']);
  await seite.keyboard.press('Control+Shift+Z');
  assert.deepEqual(await amFoto(), ['Haut 70 %', 'Krone']);

  const griff = seite.getByRole('slider', { name: 'Vorher und nachher vergleichen' });
  await griff.press('ArrowRight');
  assert.equal(await griff.getAttribute('aria-valuenow'), '55');
  // Pressed and released apart, since the result stays hidden as long as the key is held.
  await seite.keyboard.down('\\');
  await seite.locator('#nachher').waitFor({ state: 'hidden' });
  await seite.keyboard.up('\\');
  await seite.locator('#nachher').waitFor();

  await knopf('In die Galerie').click();
  await gesagt(seite, 'In der Galerie. Gäste sehen es sofort.');
  await knopf('Aus dem Studio').waitFor();
  const { antwort: fotos } = await b.fragen('GET', '/api/photos');
  assert.equal(fotos.length, 2);
  const neu = await fetch(b.basis + fotos[0].url);
  const { width, height } = await masse(Buffer.from(await neu.arrayBuffer()));
  assert.deepEqual([width, height], [1920, 1537]);

  // Leads to a bare photo, not back to the 30 % it was opened with. Such a photo is then refused
  // for the gallery.
  await knopf('Alles zurücksetzen').click();
  assert.deepEqual(await amFoto(), []);
  await knopf('In die Galerie').click();
  await gesagt(seite, 'Am Foto ist noch nichts verändert');

  // On a phone the tool opens below the photo, and comes into sight.
  await seite.setViewportSize({ width: 390, height: 844 });
  await seite.getByRole('tab', { name: 'Looks' }).click();
  // Coming into sight may take a moment, so this asks repeatedly until the top of the tool lies
  // above 0.6 × 844, about 506 pixels.
  await seite.waitForFunction(
    () => document.getElementById('pult')!.getBoundingClientRect().top < innerHeight * 0.6,
  );
  assert.deepEqual(fehler, []);
});

test('an own picture stays on the device, and what is none is refused', async () => {
  const b = await testbox();
  const { seite, fehler, knopf, farbe } = await studio(b);
  await seite.getByText('Foto hierher ziehen').waitFor();
  await knopf('In die Galerie').click();
  await gesagt(seite, 'Erst ein Foto wählen');
  const datei = (name: string, mimeType: string, buffer: Buffer) =>
    seite.locator('#datei').setInputFiles({ name, mimeType, buffer });
  await datei('brief.txt', 'text/plain', Buffer.from('Hallo'));
  await gesagt(seite, 'Das ist kein Bild');
  await datei('rot.jpg', 'image/jpeg', await testbild('jpeg', { farbe: '#ff0000' }));
  await knopf('Dein Bild „rot.jpg“').waitFor();
  await seite.locator('#bild').waitFor();
  const rot = await farbe(0.5, 0.5);
  // JPEG changes colours slightly, so a clear red is enough instead of exactly 255, 0, 0.
  assert.ok(rot[0]! > 240 && rot[1]! < 15, String(rot));
  // Unlike the text file this one claims to be a JPEG, and its bytes are no picture. The red one
  // must stay on the stage.
  await datei('kaputt.jpg', 'image/jpeg', Buffer.from('Hallo'));
  await gesagt(seite, 'Das Bild ließ sich nicht laden');
  assert.deepEqual(await farbe(0.5, 0.5), rot);
  assert.deepEqual((await b.fragen('GET', '/api/photos')).antwort, []);
  assert.deepEqual(fehler, []);
});

test('a style is tried by the way that guests go, and what it painted belongs to its photo', async () => {
  const m = await maler();
  after(m.beenden);
  const b = await testbox({ settings: { aiArt: { stile: [] } } });
  await fotoDazu(b, await testbild('jpeg', { farbe: '#2050c0', breite: 2000, hoehe: 1000 }));
  // Posted last, hence the newest; the blue one before it is 'Foto von der Box'.
  await fotoDazu(b, await testbild('jpeg', { farbe: '#20c050' }));
  const { seite, fehler, knopf, amFoto, waehlen } = await studio(b);
  // The tiles show whatever photo is chosen.
  const kachel = seite.locator('.st-kachelbild img').first();
  const vorher = await kachel.getAttribute('src');
  await waehlen('Foto von der Box');
  // The former source has to vanish before the next is read, or the check could pass on the old
  // tile.
  await seite.locator(`.st-kachelbild img[src="${vorher}"]`).first().waitFor({ state: 'detached' });
  assert.match((await kachel.getAttribute('src')) ?? '', /^data:image\/jpeg/);
  await waehlen('Neuestes Foto der Box');

  await seite.keyboard.press('5');
  await seite.getByText('Noch kein Stil').waitFor();
  await knopf('+ Aquarell').click();
  assert.ok(await knopf('+ Aquarell').isDisabled());
  await knopf('+ Eigener').click();
  // The focus is in its name: the digit is typed, and opens no other tool.
  await seite.keyboard.type('2D');

  const malen = knopf('Malen').first();
  await malen.click();
  await gesagt(seite, 'Erst die Adresse des Bild-Dienstes eintragen');
  // Types without choosing a field: the refusal before has put the focus into the one for the
  // address.
  await seite.keyboard.type(m.adresse);
  await malen.click();
  await gesagt(seite, 'Erst unten „Kunst anbieten“ einschalten.');
  assert.equal(m.bestellungen.length, 0);
  assert.equal(b.settings.aiArt.endpoint, m.adresse);
  // The own style has a name but no prompt yet, and is not among the stored ones.
  assert.deepEqual(
    b.settings.aiArt.stile.map(({ name }) => name),
    ['Aquarell'],
  );

  await seite.getByRole('switch', { name: 'Kunst anbieten' }).click();
  await waehlen('Foto von der Box');
  await malen.click();
  await gesagt(seite, ' s. So lange wartet auch der Gast.');
  assert.deepEqual(await amFoto(), ['Kunst: Aquarell']);
  // Defaults let a missing order fail in the checks below instead of in the destructuring.
  const [{ image = '', prompt = '' } = {}] = m.bestellungen;
  assert.match(prompt, /same positions$/);
  const gesendet = await masse(Buffer.from(image.slice(image.indexOf(',') + 1), 'base64'));
  // The photo was posted with 2000 by 1000; the service gets it scaled by 0.384, which makes 768
  // by 384.
  assert.deepEqual([gesendet.width, gesendet.height], [768, 384]);

  await waehlen('Neuestes Foto der Box');
  assert.deepEqual(await amFoto(), []);
  m.laune = 'unsinn';
  await malen.click();
  await seite.locator('.k-meldung[data-art="fehler"]').waitFor({ state: 'attached' });
  assert.deepEqual(await amFoto(), []);
  assert.deepEqual(fehler, []);
});
