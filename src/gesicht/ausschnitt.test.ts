/*
 * Checks where a photo is cut when it fills a tile of another shape, first as plain arithmetic,
 * then in a browser against a running box. The first two tests use hand-made heads, whose edges
 * are shares of the picture in the order left, top, right, bottom; shapes are width divided by
 * height. The third puts real photos into a test box, waits until heads are found and then watches
 * the tiles of the wall page. Its order matters: the photos come before the question, and the one
 * faked answer before the page loads.
 */
import assert from 'node:assert/strict';
import { copyFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join, resolve } from 'node:path';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import type SharpModul from 'sharp';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import {
  ausschnitt,
  type Bildinhalt,
  type Bildinhalte,
  jemandFehlt,
  type Kopf,
  schneidetAb,
} from './gemeinsam/ausschnitt.ts';

/**
 * This path and the next start from the working directory, so the tests have to run from the
 * folder that holds `package.json` and `node_modules`.
 */
const sharp: typeof SharpModul = createRequire(resolve('package.json'))('sharp');
const PROBEN = resolve('node_modules/@vladmandic/face-api/demo');

test('a crop of any shape leaves faces whole', () => {
  const [links, mitte, rechts]: Kopf[] = [
    [0.05, 0.2, 0.2, 0.5, 1],
    [0.4, 0.2, 0.55, 0.5, 1],
    [0.8, 0.2, 0.95, 0.5, 1],
  ];
  const faelle: [was: string, koepfe: Kopf[], bild: number, kachel: number, ganz: Kopf[]][] = [
    ['two at the left', [links!, mitte!], 1.5, 1, [links!, mitte!]],
    ['one at the right edge', [rechts!], 1.5, 0.75, [rechts!]],
    [
      'three in a narrow tile: one or two, but none in half',
      [links!, mitte!, rechts!],
      1.5,
      0.9,
      [],
    ],
    [
      'the head of an upright photo in a wide tile',
      [[0.3, 0.05, 0.7, 0.3, 1]],
      0.67,
      1.78,
      [[0.3, 0.05, 0.7, 0.3, 1]],
    ],
    ['a child below', [[0.3, 0.7, 0.6, 0.9, 1]], 0.67, 1.33, [[0.3, 0.7, 0.6, 0.9, 1]]],
  ];
  for (const [was, koepfe, bild, kachel, ganz] of faelle) {
    const quer = bild > kachel;
    // Only the longer side is cut. A picture of 1.5 in a tile of 1 shows 1 / 1.5, about 0.67 of
    // its width; position 0.5 then starts the view at 0.5 * 0.33, about 0.17.
    const sichtbar = quer ? kachel / bild : bild / kachel;
    const beginn = ausschnitt(koepfe, bild, kachel) * (1 - sichtbar);
    const drin = koepfe.map((kopf) => {
      const [von, bis] = quer ? [kopf[0], kopf[2]] : [kopf[1], kopf[3]];
      // Negative when the head lies wholly outside the view, hence the floor of 0 in the next
      // step.
      const innen = Math.min(bis, beginn + sichtbar) - Math.max(von, beginn);
      return Math.max(0, innen) / (bis - von);
    });
    assert.ok(
      drin.every((teil) => teil > 0.98 || teil < 0.02),
      `${was}: ${drin}`,
    );
    for (const kopf of ganz) assert.ok(drin[koepfe.indexOf(kopf)] ?? drin[0]! > 0.98, was);
  }
  assert.equal(ausschnitt([], 1.5, 1), 0.5, 'nobody there: the middle');
  // The two boxes reach from 0.14 to 1 in height, but only 0.67 of it is visible, so the fifth
  // value, how sure the find is, has to decide.
  const [gesicht, schulter]: Kopf[] = [
    [0.24, 0.14, 0.81, 0.51, 0.81],
    [0.18, 0.49, 0.87, 1, 0.35],
  ];
  // Comparing the upper edge is enough: a view that starts at 0 or later ends at 0.67 or later,
  // well below the chin at 0.51.
  const oben = ausschnitt([gesicht!, schulter!], 0.67, 1) * (1 - 0.67);
  assert.ok(oben < gesicht![1], 'what may be a head cuts none that surely is one');
});

test('a wall shows a photo whole rather than without somebody', () => {
  const kopf = (links: number, oben: number): Kopf => [links, oben, links + 0.15, oben + 0.25, 1];
  // The heads alone don't decide. The couple spans 0.4 and fits into the visible 0.67, the group
  // spans 0.96 and doesn't; but an empty list, a sheet and a strip count as cut even where each
  // known head would fit.
  const faelle: [was: string, inhalt: Bildinhalt, bild: number, ab: boolean][] = [
    ['a couple in the middle', { koepfe: [kopf(0.3, 0.2), kopf(0.55, 0.2)] }, 1.5, false],
    [
      'a group to both edges',
      { koepfe: [kopf(0.02, 0.2), kopf(0.5, 0.2), kopf(0.83, 0.2)] },
      1.5,
      true,
    ],
    ['a head that the box did not see', { koepfe: [] }, 1.5, true],
    ['a face as high as the picture', { koepfe: [[0, 0.05, 1, 0.95, 1]] }, 0.67, true],
    ['the names on a sheet', { koepfe: [kopf(0.4, 0.2)], blatt: true }, 1.5, true],
    ['a strip, of which one picture would show', { koepfe: [kopf(0.4, 0.05)] }, 0.33, true],
    ['almost the shape of the tile', { koepfe: [kopf(0, 0)] }, 1.04, false],
  ];
  for (const [was, inhalt, bild, ab] of faelle) assert.equal(schneidetAb(inhalt, bild, 1), ab, was);
  const oben = [kopf(0.4, 0.02)];
  const imFilm = [1, 1.15].map((naeher) => jemandFehlt(oben, 0.67, 0.56, naeher));
  assert.deepEqual(imFilm, [false, true], 'a film moves closer, until a head at the edge is cut');
  assert.equal(ausschnitt([], 0.33, 1), 0, 'elsewhere a strip shows its first picture');
});

test('the box finds real heads, and the tiles of a wall follow them as soon as it knows', async () => {
  const b = await testbox();
  const gruppe = join(PROBEN, 'sample6.jpg');
  copyFileSync(gruppe, b.daten.pfad('photos', 'gruppe.jpg'));
  // At the right end of a wall, four people who fit into no square, and two of them
  const ausschnitte = {
    'rand.jpg': { left: 0, top: 200, width: 1920, height: 1000 },
    'paar.jpg': { left: 960, top: 0, width: 960, height: 1500 },
  };
  for (const [name, teil] of Object.entries(ausschnitte)) {
    const leute = await sharp(gruppe).extract(teil).toBuffer();
    const wand = sharp(leute).extend({ left: 900, background: '#887766' });
    await wand.toFile(b.daten.pfad('photos', name));
  }
  b.fotos.fotoIndexVergessen();
  b.fotos.verdecken((name) => name === 'gruppe.jpg');
  // Asks for a hidden picture, a visible one and a name that leads out of the folder; only the
  // visible one may be answered.
  const fragen = async () =>
    (await b.fragen('GET', '/api/koepfe?b=gruppe.jpg&b=rand.jpg&b=../x')).antwort as Bildinhalte;
  let koepfe = await fragen();
  // An answer may come before the heads are known, so the question is repeated until the picture
  // appears in it.
  while (!koepfe['rand.jpg']) koepfe = await fragen();
  assert.deepEqual(Object.keys(koepfe), ['rand.jpg'], 'nothing of a hidden picture');
  assert.ok(koepfe['rand.jpg'].koepfe.length >= 3);
  // The added strip takes 900 of 2820 pixels, about 0.32 of the width, so real heads begin to the
  // right of it.
  assert.ok(koepfe['rand.jpg'].koepfe.every(([links]) => links > 0.35));

  const { fehler, seite } = await neueSeite();
  const nochNicht = (weg: Route) => weg.fulfill({ json: {} });
  // The page's first question gets an empty answer and later ones reach the box, so the tiles can
  // only follow the heads if the page asks again.
  await seite.route('**/api/koepfe*', nochNicht, { times: 1 });
  await seite.goto(`${b.basis}/mosaic.html`);
  const kachel = (name: string) => seite.locator(`.kachel img[src*="${name}"]`);
  await bis(async () => {
    // The first number is the horizontal position in percent; above 70 the view has clearly left
    // the middle for the pair at the right.
    const ort = await kachel('paar').evaluate((img) => img.style.objectPosition);
    return Number.parseFloat(ort) > 70;
  });
  await bis(() => kachel('rand').evaluate((img) => img.style.objectFit === 'contain'));
  assert.notEqual(await kachel('rand').evaluate((img) => img.style.backgroundImage), '');
  assert.deepEqual(fehler, []);
});
