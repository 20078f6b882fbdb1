/*
 * Paints the ready-made layouts in a browser page, since decoding and measuring artwork needs a
 * real canvas, and asserts on what comes back in Node. The page is opened once at load and shared
 * by the two tests that evaluate in it, while the test of rng needs no page. The list fehler is
 * compared at the very end, after both of them have painted.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../../../test/browser.ts';
import { vorlageNormieren } from '../../gemeinsam/normieren.ts';
import { ueberlappen } from '../../gemeinsam/plaetze.ts';
import type {} from '../../public/vorlagen-fertige.ts';
import { rng } from './pinsel.ts';

const basis = await seitenServer();
const { seite, fehler } = await neueSeite();
await seite.goto(`${basis}/offline.html`);
await seite.addScriptTag({ url: '/vorlagen-fertige.js', type: 'module' });
// The tests read this global straight away, so they must wait until the module has run.
await seite.waitForFunction(() => 'VelmarisTemplates' in window);

test('scattered pieces fall on the same places every time', () => {
  // Artwork scatters its pieces with fixed seeds, so a change to the generator would move them on
  // layouts already in use.
  const n = rng(7);
  assert.deepEqual(
    [n(), n(), n()].map((zahl) => zahl.toFixed(10)),
    ['0.5970560557', '0.2992647888', '0.5422919991'],
  );
});

test('every ready-made layout can be stored, and its artwork keeps off the photos', async () => {
  const vorlagen = await seite.evaluate(async () => {
    const alle = window.VelmarisTemplates.list();
    return Promise.all(
      alle.map(async (eintrag) => {
        const vorlage = window.VelmarisTemplates.toTemplate(eintrag);
        const bild = new Image();
        bild.src = vorlage.overlay!;
        await bild.decode();
        const canvas = document.createElement('canvas');
        // A quarter of print size keeps the pixel reads small: 1800 by 1200 becomes 450 by 300.
        const [b, h] = [bild.width / 4, bild.height / 4];
        canvas.width = b;
        canvas.height = h;
        const ctx = canvas.getContext('2d')!;
        ctx.drawImage(bild, 0, 0, b, h);
        const farbig = (x: number, y: number, w: number, hoch: number) =>
          ctx.getImageData(x, y, w, hoch).data.some((wert, i) => i % 4 === 3 && wert > 0);
        const { cells } = vorlage.layout!;
        // The inset of 3 pixels on each side equals 12 in print.
        const bedeckt = cells.some((z) =>
          // The corners of a rounded photo belong to the artwork.
          farbig(z.x * b + 3, z.y * h + 3, z.w * b - 6, z.h * h - 6),
        );
        return { vorlage, masse: [bild.width, bild.height], bedeckt, bemalt: farbig(0, 0, b, h) };
      }),
    );
  });
  assert.equal(vorlagen.length, 22);
  for (const { vorlage, masse, bedeckt, bemalt } of vorlagen) {
    assert.deepEqual(masse, vorlage.kind === 'strip' ? [600, 1800] : [1800, 1200], vorlage.id);
    assert.deepEqual([bedeckt, bemalt], [false, true], vorlage.id);
    const gespeichert = vorlageNormieren(vorlage)!;
    // Spreading the template over the stored one changes nothing only if storing kept each of its
    // fields as it was; added fields are allowed.
    assert.deepEqual({ ...gespeichert, ...vorlage }, gespeichert, vorlage.id);
    const { cells, extras, logo } = gespeichert.layout!;
    // The logo gives its place to what the guest answered.
    const worte = extras.filter(
      (e) => e.art === 'text' || (e.art === 'gast' && e.was !== 'antwort'),
    );
    assert.ok(
      ![...cells, ...worte].some((eins) => ueberlappen(eins, logo!)),
      `${vorlage.id}: logo`,
    );
  }
});

test('layouts are listed by occasion, and a foreign one without artwork is drawn all the same', async () => {
  const { anlaesse, party, ohne } = await seite.evaluate(() => {
    const { occasions, list, renderPreview, toTemplate } = window.VelmarisTemplates;
    // The name constructor is inherited by plain objects, so a lookup without Object.hasOwn would
    // find a function and call it as artwork.
    const fremd = { ...list()[0]!, art: 'constructor' as never };
    renderPreview(document.createElement('canvas'), fremd);
    return {
      anlaesse: occasions(),
      party: list('Party & Standard').map(({ id }) => id),
      ohne: 'overlay' in toTemplate(fremd),
    };
  });
  assert.deepEqual(
    [anlaesse.length, anlaesse[0], anlaesse[7]],
    [8, 'Hochzeit', 'Party & Standard'],
  );
  assert.deepEqual(party, ['lib_neon', 'lib_classic', 'lib_minimal']);
  assert.equal(ohne, false);
  assert.deepEqual(fehler, []);
});
