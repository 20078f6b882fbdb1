/*
 * Drives the sheets in a real browser and checks what a visitor reads and clicks: filters, step
 * counters, arrows, tile shapes and search results. The browser tests open their sheet through one
 * helper and compare its error list with an empty one at the very end, so that the clicks before
 * are covered too. Texts and counts are read once, without waiting, so a sheet must have updated
 * itself by the time a click returns. The last test needs no browser: it reads the HTML of a
 * running box and fetches the addresses found there.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite, seitenServer } from '../../test/browser.ts';

/**
 * Names given to `druecken` are matched whole and with their case, and a click fails when two
 * buttons share the name.
 */
async function blatt(name: string) {
  const basis = await seitenServer(() => {});
  const { seite, fehler } = await neueSeite({ reducedMotion: 'reduce' });
  await seite.goto(`${basis}/${name}.html`);
  const druecken = (knopf: string) =>
    seite.getByRole('button', { name: knopf, exact: true }).click();
  return { seite, fehler, druecken };
}

test('the template gallery filters sheets and screens, and paints what the booth prints', async () => {
  const { seite, fehler, druecken } = await blatt('vorlagen-store');
  const stand = seite.getByRole('status');
  assert.equal(await stand.textContent(), '82 VON 82 BEISPIELEN · BIBLIOTHEK 82');
  // Painting may come after the load, so one pixel of the first canvas is waited for. Its fourth
  // value is the alpha: 0 on an untouched canvas, 255 once something opaque covers the spot.
  await seite.waitForFunction(() => {
    const bild = document.querySelector<HTMLCanvasElement>('[data-blatt] canvas');
    return bild?.getContext('2d')?.getImageData(40, 20, 1, 1).data[3] === 255;
  });
  await druecken('GEBURTSTAG');
  // Without the anchor, 18 or 78 hits would pass as 8 too.
  assert.match((await stand.textContent())!, /^8 VON 82/);
  // The same strips are found upright and lying.
  await druecken('STREIFEN QUER');
  assert.match((await stand.textContent())!, /^8 VON 82/);
  await druecken('SWEET 16');
  await druecken('SCREEN');
  assert.ok(await seite.getByText('NICHTS IN DIESER KOMBINATION').isVisible());
  for (const gruppe of ['Anlass', 'Format']) {
    await druecken('Zurücksetzen');
    // No chip may leave the gallery empty. The pattern wants a zero and then a space at the very
    // start, so '10 VON' passes; the chip's text names the one that failed.
    for (const chip of await seite.getByRole('group', { name: gruppe }).getByRole('button').all()) {
      await chip.click();
      assert.doesNotMatch((await stand.textContent())!, /^0 /, (await chip.textContent())!);
    }
  }

  await druecken('Bildschirm-Vorlagen');
  assert.equal(await stand.textContent(), '90 VON 90 BILDSCHIRM-VORLAGEN · 10 EVENTTYPEN');
  for (const [knopf, zahl] of [
    ['COUNTDOWN', 30],
    ['HOCHZEIT', 9],
  ] as const) {
    await druecken(knopf);
    assert.equal(await seite.locator('.store__buehne').count(), zahl);
  }
  await druecken('Zurücksetzen');
  assert.equal(await seite.locator('.store__buehne').count(), 90);
  assert.deepEqual(fehler, []);
});

test('the click-through leads through every module and holds at both ends', async () => {
  const { seite, fehler, druecken } = await blatt('gast-ablauf');
  const stand = seite.getByRole('status');
  assert.equal(await stand.textContent(), 'FOTOBOX · SCHRITT 1 VON 8 · 16:9 · 1920 × 1080');
  const gezaehlt: number[] = [];
  const weiter = seite.getByRole('button', { name: 'Weiter', exact: true });
  for (const modul of await seite.locator('.ablauf__module button').all()) {
    await modul.click();
    // Counting starts at 1 because a module has to open on its first step. Eight steps take seven
    // clicks until `Weiter` is disabled, and the status must then read 'SCHRITT 8 VON 8 '; the
    // space at the end keeps 8 from matching 80.
    let schritte = 1;
    for (; await weiter.isEnabled(); schritte++) await weiter.dispatchEvent('click');
    assert.match((await stand.textContent())!, new RegExp(`SCHRITT ${schritte} VON ${schritte} `));
    gezaehlt.push(schritte);
  }
  assert.equal(gezaehlt.length, 9);
  assert.equal(
    gezaehlt.reduce((a, b) => a + b),
    46,
  );

  // A button of the drawn screen may lead back; any other leads one step on.
  await seite.locator('.ablauf__module button').first().click();
  // Five buttons lead from step 1 to step 6, and `Nochmal` leads back to step 3.
  for (const knopf of ['Berühren', 'Foto', 'Auslösen', 'Weiter', 'Weiter', 'Nochmal']) {
    await druecken(knopf);
  }
  assert.match((await stand.textContent())!, /SCHRITT 3 VON 8/);
  await druecken('Telefon');
  const [schirm, platz] = await seite.evaluate(() =>
    ['.ablauf__geraet', '#ablaufbuehne'].map(
      (e) => document.querySelector(e)!.getBoundingClientRect().height,
    ),
  );
  assert.ok(schirm! <= platz!, 'the phone fits its place');
  assert.deepEqual(fehler, []);
});

test('every arrow of the flow diagram leads to a node that exists', async () => {
  const { seite, fehler } = await blatt('flow-diagramm');
  const knoten = new Set<string>();
  const ziele = new Set<string>();
  for (const reiter of await seite.getByRole('group').getByRole('button').all()) {
    await reiter.click();
    for (const id of await seite.locator('.fluss__wer > b').allTextContents()) knoten.add(id);
    for (const ziel of await seite.locator('.fluss li li > b').allTextContents()) ziele.add(ziel);
  }
  // With a selector that finds nothing, the check below would pass on empty sets; the fixed count
  // rules that out.
  assert.equal(knoten.size, 22);
  // Targets are compared only after all tabs were read, since an arrow may point to a node of
  // another tab. Texts that are not one capital letter and one digit are no node names and drop
  // out.
  const kennungen = [...ziele].filter((ziel) => /^[A-Z]\d$/.test(ziel));
  assert.deepEqual(
    kennungen.filter((ziel) => !knoten.has(ziel)),
    [],
  );
  assert.deepEqual(fehler, []);
});

test('the wall keeps its newest tiles, all of them whole and none over another', async () => {
  const { seite, fehler } = await blatt('mosaik-raster');
  const stand = seite.locator('.raster__stand span');
  const neues = ['+ Neuer Streifen', '+ Neues Foto'].map((name) =>
    seite.getByRole('button', { name }),
  );
  // Every fourth click adds a strip, the others a photo: 10 strips and 30 photos.
  for (let i = 0; i < 40; i++) await neues[i % 4 ? 1 : 0]!.dispatchEvent('click');
  assert.equal(await stand.first().textContent(), '48 AUFNAHMEN · 12 IM RASTER');
  for (const menge of ['6', '12', '24', '48']) {
    await seite.getByRole('button', { name: menge, exact: true }).first().click();
    const { ausserhalb, verzerrt, zahl } = await seite.evaluate(() => {
      const wand = document.querySelector('.raster__wand')!.getBoundingClientRect();
      const bilder = [...document.querySelectorAll('.raster__wand figure > span')];
      const kaesten = bilder.map((bild) => bild.getBoundingClientRect());
      return {
        zahl: bilder.length,
        ausserhalb: kaesten.filter((k) => k.bottom > wand.bottom || k.right > wand.right).length,
        verzerrt: kaesten.filter(({ width: b, height: h }, i) => {
          // A strip must be 2 wide to 3 high, a photo 3 to 2, with 2 percent to spare for
          // rounding. A strip of 100 × 146 pixels is about 2.7 percent off and counts as
          // distorted.
          const soll = bilder[i]!.classList.contains('S') ? 2 / 3 : 3 / 2;
          return Math.abs(b / h / soll - 1) > 0.02;
        }).length,
      };
    });
    assert.deepEqual([zahl, ausserhalb, verzerrt], [Number(menge), 0, 0]);
  }
  assert.deepEqual(fehler, []);
});

test('the questions follow topic and search; what a search has opened stays open', async () => {
  const { seite, fehler, druecken } = await blatt('faq');
  const fragen = seite.locator('#faqList details:visible');
  const suche = seite.getByLabel('FAQ durchsuchen');
  assert.equal(await fragen.count(), 12);
  assert.equal(await seite.locator('details[open]').count(), 0);
  await suche.fill('  WHITE-label ');
  assert.equal(await fragen.count(), 1);
  await druecken('Technik');
  assert.equal(await fragen.count(), 0);
  assert.ok(await seite.getByText('Nichts gefunden').isVisible());
  await suche.fill('');
  await druecken('Alle');
  assert.equal(await fragen.count(), 12);
  // Nothing was open at the start, so the one open answer is the one that the search found.
  assert.equal(await seite.locator('details[open]').count(), 1);
  assert.ok(await seite.getByText('Nichts gefunden').isHidden());
  assert.deepEqual(fehler, []);
});

test('no link and no picture of a sheet leads into nothing', async () => {
  const { basis } = await testbox({
    settings: { boxNurFotobox: false, werbeseitenAufBox: true },
  });
  const blaetter =
    'kundenreise kunde kundenvorschau ipad iphone fernbedienung mosaik-wand gast-ablauf flow-diagramm mosaik-raster vorlagen-store';
  const ziele = new Set<string>();
  for (const name of blaetter.split(' ')) {
    const text = await (await fetch(`${basis}/${name}`)).text();
    const inhalt = text.slice(text.indexOf('<main'), text.indexOf('</main>'));
    // Only paths from the root are taken; an address containing a brace is a placeholder that a
    // script fills in later, and is passed over.
    for (const [, ziel] of inhalt.matchAll(/(?:href|src)="(\/[^"{]*)"/g)) ziele.add(ziel!);
  }
  assert.ok(ziele.size > 30);
  const antworten = [...ziele].map(async (ziel) => [ziel, (await fetch(basis + ziel)).status]);
  assert.deepEqual(
    (await Promise.all(antworten)).filter(([, status]) => status !== 200),
    [],
  );
});
