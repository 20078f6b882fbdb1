/*
 * Draws sheets in a browser page and searches their pixels for defects, so that overlaps and weak
 * contrast are found as they would appear in print. One page is opened at the top and shared by
 * the tests. Within it, maengel draws a resolved sheet several times with different parts left
 * out, compares the results and returns its findings as sentences. alleMaengel first sets the
 * sample name and date in the page, then goes through the sheets one after the other. A test
 * passes when the collected list is empty.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../../test/browser.ts';
import { anlassKatalog } from '../gemeinsam/anlassdruck.ts';
import { aufloesen, blattAufloesen, type KatalogEintrag } from '../gemeinsam/katalog.ts';
import { vorlageNormieren } from '../gemeinsam/normieren.ts';
import { schriftenDerVorlage } from '../gemeinsam/schriften.ts';
import type { Vorlage } from '../gemeinsam/vorlage.ts';
import type {} from '../public/vorlagen-maler.ts';
import { bibliothek } from './bibliothek/bibliothek.ts';

const basis = await seitenServer();
const { seite } = await neueSeite();
// The page has to be open before the two tags are added, since their addresses are relative to it.
await seite.goto(`${basis}/offline.html`);
await seite.addStyleTag({ url: '/schrift/schrift.css' });
await seite.addScriptTag({ url: '/vorlagen-maler.js', type: 'module' });
// Holds everything back until the module has put its global on the window; the functions below use
// it without asking.
await seite.waitForFunction(() => 'VLVorlage' in window);

/** What goes wrong on a sheet once it is drawn with a name, an answer and a signature. */
const maengel = (blatt: Omit<Vorlage, 'id'>): Promise<string[]> =>
  seite.evaluate(async (vorlage: Partial<Vorlage> & Omit<Vorlage, 'id'>) => {
    // Canvas pixels for one print pixel. The tolerances below count canvas pixels, so they change
    // their meaning with this number: 5 of them are 25 in print.
    const MASS = 0.2;
    const { cells, texts, images, extras, logo } = vorlage.layout!;
    // Spread beneath each layout that is drawn, so a drawing holds only the parts it was given.
    const leer = { cells: [], texts: {}, images: [], qr: null, extras: [] };
    // A solid black block in place of a signature. It claims its whole area, where thin strokes
    // could slip past a neighbour unnoticed.
    const voll = document.createElement('canvas');
    voll.width = 600;
    voll.height = 200;
    voll.getContext('2d')!.fillRect(0, 0, 600, 200);
    const malen = async (layout: object, farben: object = {}) => {
      const canvas = document.createElement('canvas');
      const v = { ...vorlage, ...farben, layout: { ...leer, ...layout } };
      await window.VLVorlage.zeichnen(canvas, v, [], MASS, ({ was }) =>
        was === 'antwort' ? 'Tanzen bis zum Morgen' : voll,
      );
      const { width: b, height: h } = canvas;
      return { b, h, d: canvas.getContext('2d')!.getImageData(0, 0, b, h).data };
    };
    const gefunden = new Set<string>();

    // Art over a photo is what looks the same on black paper as on white.
    const vorn = { images: images.filter(({ z = 30 }) => z > (cells[0]?.z ?? 10)) };
    // Bare paper differs by 255 between the two drawings, opaque art by 0. Art of opacity 0.2
    // leaves 204 and counts as covering under the limit of 215; at 0.1 it leaves about 230 and
    // passes.
    const [weiss, schwarz] = [
      await malen(vorn, { bg: '#ffffff' }),
      await malen(vorn, { bg: '#000000' }),
    ];
    const { b, h } = weiss;
    cells.forEach((zelle, i) => {
      const [zb, zh] = [zelle.w * b, zelle.h * h];
      // Frames may overlap the edge of a photo. In a cell of 100 by 60 the margin is 0.045 × 60 +
      // 1 = 3.7 pixels, and only the upper two thirds are searched, down to 40; art may lie on the
      // rest.
      const rand = 0.045 * Math.min(zb, zh) + 1;
      let bedeckt = 0;
      for (let y = zelle.y * h + rand; y < zelle.y * h + (2 / 3) * zh; y++) {
        // A cell may begin left of the sheet; a negative column would read pixels of the row
        // above.
        for (let x = Math.max(0, zelle.x * b + rand); x < zelle.x * b + zb - rand; x++) {
          const p = 4 * (Math.floor(y) * b + Math.floor(x));
          if (weiss.d[p]! - schwarz.d[p]! < 215) bedeckt++;
        }
      }
      if (bedeckt > 2) gefunden.add(`art lies on the faces of photo ${i + 1} (${bedeckt})`);
    });

    // Every text, drawn alone in black on white, must neither meet another one nor vanish.
    const grund = await malen({ cells, images });
    // Relative luminance, from 0 for black to 1 for white, with a plain power of 2.2 for the sRGB
    // curve.
    const helle = (d: Uint8ClampedArray, p: number) =>
      0.2126 * (d[p]! / 255) ** 2.2 +
      0.7152 * (d[p + 1]! / 255) ** 2.2 +
      0.0722 * (d[p + 2]! / 255) ** 2.2;
    // Expects six digits: "#ff8000" splits into 255, 128 and 0. A short form would yield too few
    // channels and no usable number.
    const hex = (farbe: string) =>
      helle(
        Uint8ClampedArray.from(farbe.match(/\w\w/g)!, (f) => Number.parseInt(f, 16)),
        0,
      );
    const schwarzeTinte = { bg: '#ffffff', fg: '#000000', accent: '#000000' };
    // Which piece has put ink on a pixel, by pixel index; it fills up as the pieces are drawn in
    // turn.
    const belegt = new Map<number, string>();
    // Each piece carries its real colour for the contrast and a black version for finding its
    // shape. Plain shapes and fixed wording are left out, as they may belong to the artwork. The
    // logo, a filled rectangle over its whole box, must stay last: its exception for the answer
    // works only if the answer is already entered.
    const stuecke = [
      ...Object.entries(texts).map(([name, t]) => ({
        name,
        farbe: t.color ?? (name === 'title' ? vorlage.fg : vorlage.accent),
        layout: { texts: { [name]: { ...t, color: '#000000' } } },
      })),
      ...extras.flatMap((e) =>
        e.art === 'form' || (e.art === 'text' && !e.inhalt.startsWith('{'))
          ? []
          : [
              {
                name: e.art === 'gast' ? e.was : e.inhalt,
                farbe: e.color ?? vorlage.fg,
                layout: { extras: [{ ...e, color: '#000000' }] },
              },
            ],
      ),
      ...(logo
        ? [
            {
              name: 'the logo',
              farbe: vorlage.fg,
              layout: { extras: [{ ...logo, art: 'form', figur: 'rechteck', fill: '#000000' }] },
            },
          ]
        : []),
    ];
    const aufFoto = (x: number, y: number) =>
      cells.some((c) => x > c.x * b && x < (c.x + c.w) * b && y > c.y * h && y < (c.y + c.h) * h);
    for (const { name, farbe, layout } of stuecke) {
      const { d } = await malen(layout, schwarzeTinte);
      const tinte = hex(farbe);
      let [schwach, punkte] = [0, 0];
      for (let i = 0; i < b * h; i++) {
        // Skips paper and the faint edges of letters, so that only solid ink is judged.
        if (d[4 * i]! > 150) continue;
        punkte++;
        const [x, y] = [i % b, Math.floor(i / b)];
        // Ink in the outermost five pixels counts as cut off, even if the letter is still whole.
        if (Math.min(x, y, b - 1 - x, h - 1 - y) < 5) gefunden.add(`${name} is cut off`);
        if (name === 'the logo' && aufFoto(x, y)) gefunden.add('the logo lies on a photo');
        const unter = helle(grund.d, 4 * i);
        const [hell, dunkel] = [Math.max(unter, tinte), Math.min(unter, tinte)];
        // Contrast ratio as WCAG defines it. White ink on a ground of luminance 0.4 gives 1.05 /
        // 0.45 = 2.3 and is weak; on 0.3 it gives 3 and passes.
        if ((hell + 0.05) / (dunkel + 0.05) < 2.6) schwach++;
        // Looking one row up and down as well means that lines which merely touch are reported
        // too. A piece meets its own ink here, hence the comparison of names.
        for (const nachbar of [i, i - b, i + b]) {
          const anderes = belegt.get(nachbar);
          // The logo gives its place to what the guest answered.
          if (name === 'the logo' && anderes === 'antwort') continue;
          if (anderes && anderes !== name) gefunden.add(`${name} runs into ${anderes}`);
        }
        belegt.set(i, name);
      }
      if (!punkte) gefunden.add(`${name} is missing`);
      // Up to 2 % of weak pixels are tolerated: of 1000, 20 pass and 21 are reported.
      if (schwach > 0.02 * punkte) gefunden.add(`${name} lies on art (${schwach} of ${punkte})`);
    }
    if (!stuecke.some(({ name }) => name === 'unterschrift')) gefunden.add('no signature');
    // Only ids with this prefix must have a logo; the library's begin with "bib-" and may do
    // without.
    if (!logo && vorlage.id?.startsWith('anl-')) gefunden.add('no place for a logo');
    return [...gefunden];
  }, blatt);

/** Sheets with the same artwork and typefaces differ in their colours alone. */
const verschiedene = (eintraege: readonly KatalogEintrag[]) =>
  new Map(eintraege.map((e) => [JSON.stringify([e.kunst, schriftenDerVorlage(e)]), e])).values();

/**
 * Runs strictly in sequence, because the sample name and date are state of the shared page. Fonts
 * are awaited first, as the findings depend on the exact shape of the letters.
 */
async function alleMaengel(
  eintraege: readonly KatalogEintrag[],
  loesen: (eintrag: KatalogEintrag) => Omit<Vorlage, 'id'>,
): Promise<string[]> {
  await seite.evaluate(() => window.VLVorlage.schriftenBereit());
  const alle: string[] = [];
  // A short name and a long one, so that both the normal size and the shrinking and wrapping of
  // text are tried.
  for (const [name, tag] of [
    ['Anna & Jonas', '2027-01-01'],
    ['Familie Müller-Lüdenscheidt', '2026-12-31'],
  ] as const) {
    await seite.evaluate(([event, am]) => window.VLVorlage.beispiel(event, am), [
      name,
      tag,
    ] as const);
    // Of entries that differ in colour alone, the last one is drawn.
    for (const eintrag of verschiedene(eintraege)) {
      const gefunden = await maengel(loesen(eintrag));
      alle.push(...gefunden.map((mangel) => `${eintrag.id}, ${name}: ${mangel}`));
    }
  }
  return alle;
}

test('no sheet covers faces, and everything written on it has a place of its own', async () => {
  assert.deepEqual(await alleMaengel(anlassKatalog(), blattAufloesen), []);
});

test('the same holds for the designs of the library', async () => {
  const { vorlagen, anlaesse, stile } = bibliothek();
  // 24 occasions with 8 layouts each; a new occasion adds 8, a new layout 24.
  assert.equal(vorlagen.length, 192);
  assert.equal(new Set(vorlagen.map(({ id }) => id)).size, 192);
  for (const eintrag of vorlagen) {
    assert.ok(anlaesse.some(({ id }) => id === eintrag.anlass) && eintrag.name.length <= 60);
    assert.ok(stile.some(({ id }) => id === eintrag.stil));
    const vorlage = aufloesen(eintrag);
    const gespeichert = vorlageNormieren(vorlage)!;
    // Normalising must return the layout unchanged. Comparing the JSON text makes the order of the
    // keys count as well.
    assert.equal(JSON.stringify(gespeichert.layout), JSON.stringify(vorlage.layout), eintrag.id);
    const { fotos = 1 } = eintrag;
    assert.equal(gespeichert.shots, fotos > 1 ? fotos : undefined, `${eintrag.id} prints a series`);
  }
  // The pixel search covers these five occasions, 40 designs before equal artwork is dropped; the
  // checks above run on all 192.
  const fuenf = ['hochzeit', 'geburtstag', 'halloween', 'ostern', 'messe'];
  const probe = vorlagen.filter(({ anlass }) => fuenf.includes(anlass!));
  assert.deepEqual(await alleMaengel(probe, aufloesen), []);
});
