/*
 * Paints templates in a real browser and checks colours, text widths and loading against a small
 * server with routes of its own. Most checks run in one shared page, whose caches of pictures and
 * fonts live on from test to test; only the test of failed loading opens a second, fresh one.
 * Functions given to `evaluate` run inside the page and see nothing of this module but their
 * arguments. The last test also checks the list of errors kept for the shared page, so it belongs
 * at the end.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { neueSeite, seitenServer } from '../../../test/browser.ts';
import { anlassKatalog } from '../gemeinsam/anlassdruck.ts';
import type { Vorlage } from '../gemeinsam/vorlage.ts';
import type {} from '../public/vorlagen-maler.ts';

/** What the box does not answer once, although it is there. */
const ausfaelle = new Set<string>();
const basis = await seitenServer((app) => {
  app.use((anfrage, antwort, weiter) => {
    // `delete` is true only if the path was in the set, so a path fails for one request and is
    // answered normally from then on.
    if (ausfaelle.delete(anfrage.path)) antwort.sendStatus(503);
    else weiter();
  });
  app.get('/api/schriften', (_, antwort) => {
    // A word that begins with a digit makes the family name invalid in CSS unless it is quoted, so
    // this name also tests the quoting.
    antwort.json({ schriften: [{ name: 'Haus 2 Schrift', datei: 'haus.woff2' }] });
  });
  app.get('/rot.svg', (_, antwort) => {
    antwort
      .type('svg')
      .send(
        '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><path fill="red" d="M0 0h9v9H0z"/></svg>',
      );
  });
  app.get('/eigene-schrift/haus.woff2', (_, antwort) =>
    antwort.redirect('/schrift/welten/western.woff2'),
  );
});
async function malseite() {
  const neu = await neueSeite();
  await neu.seite.goto(`${basis}/offline.html`);
  await neu.seite.addStyleTag({ url: '/schrift/schrift.css' });
  await neu.seite.addScriptTag({ url: '/vorlagen-maler.js', type: 'module' });
  // The painter arrives as a module that sets globals; tests may call them only once they exist.
  await neu.seite.waitForFunction(() => 'VLVorlage' in window);
  return neu;
}
const { seite, fehler } = await malseite();

const farbbild = (farbe: string, b = 30, h = 10) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="${b}" height="${h}"><rect width="100%" height="100%" fill="${farbe}"/></svg>`)}`;

/** The colours of a painted template at some places, given as fractions of the sheet. */
const gemalt = (vorlage: Partial<Vorlage>, fotos: string[], orte: [number, number][]) =>
  seite.evaluate(
    async ({ vorlage, fotos, orte }) => {
      const canvas = document.createElement('canvas');
      await window.VLVorlage.zeichnen(canvas, vorlage as Vorlage, fotos, 0.1);
      const ctx = canvas.getContext('2d')!;
      const hex = (n: number) => n.toString(16).padStart(2, '0');
      const farben = orte.map(([x, y]) => {
        // Places are fractions, so they hold at any scale: 0.25 of a canvas 180 pixels wide reads
        // column 45.
        const punkt = ctx.getImageData(x * canvas.width, y * canvas.height, 1, 1).data;
        return `#${[...punkt.slice(0, 3)].map(hex).join('')}`;
      });
      return { masse: [canvas.width, canvas.height], farben };
    },
    { vorlage, fotos, orte },
  );

test('a template is painted layer by layer, at any scale', async () => {
  const vorlage: Partial<Vorlage> = {
    bg: '#ffffff',
    fg: '#000000',
    accent: '#000000',
    title: '{event}',
    layout: {
      cells: [
        { x: 0, y: 0, w: 0.5, h: 0.5, rahmen: '#0000ff', rahmenB: 40 },
        { x: 0.5, y: 0, w: 0.5, h: 0.5 },
        // Turned by a quarter: 0.2 × 1800 wide becomes that high.
        { x: 0.4, y: 0.7, w: 0.2, h: 0.05, r: 90, z: 60 },
      ],
      texts: {},
      images: [
        { src: farbbild('#ffff00'), x: 0.5, y: 0, w: 0.25, h: 0.5 },
        { src: 'data:image/png;base64,kaputt', x: 0, y: 0, w: 1, h: 1 },
      ],
      qr: null,
      extras: [{ x: 0, y: 0.5, w: 0.1, h: 0.5, art: 'form', figur: 'rechteck', fill: '#00ffff' }],
    },
  };
  // The broken photo is dropped before the cells are served, which leaves red and green. Cells
  // take them in turn: cell 0 red, cell 1 green, cell 2 red again.
  const fotos = [farbbild('#ff0000'), 'data:image/png;base64,kaputt', farbbild('#00ff00')];
  const { masse, farben } = await gemalt(vorlage, fotos, [
    [0.25, 0.25],
    [0.005, 0.25],
    [0.6, 0.25],
    [0.9, 0.25],
    [0.5, 0.85],
    [0.05, 0.9],
    [0.9, 0.9],
  ]);
  // A sheet of 1800 × 1200 print pixels at scale 0.1.
  assert.deepEqual(masse, [180, 120]);
  // In the order of the places: photo; frame, 4 pixels wide at this scale; picture above cell 1;
  // cell 1 beside it; turned cell; shape; bare paper. The turned cell has its middle at 870 and is
  // 360 high, so it reaches from 690 to 1050 and covers 0.85 × 1200 = 1020; unturned it would end
  // at 900. The broken picture over the whole sheet must leave no trace.
  assert.deepEqual(farben, [
    '#ff0000',
    '#0000ff',
    '#ffff00',
    '#00ff00',
    '#ff0000',
    '#00ffff',
    '#ffffff',
  ]);
  // No photo loads here, and the place lies in cell 1, right of the yellow picture.
  const ohneFoto = await gemalt(vorlage, ['/gibt-es-nicht.jpg'], [[0.9, 0.02]]);
  assert.notEqual(ohneFoto.farben[0], '#ffffff', 'the placeholder stands in');
});

test('a template is drawn in its own typefaces', async () => {
  const breiten = await seite.evaluate(async () => {
    const ctx = document.createElement('canvas').getContext('2d')!;
    const breite = (schrift: string) => {
      ctx.font = schrift;
      return Math.round(ctx.measureText('Hochzeitsgäste').width);
    };
    const zeile = { x: 0, y: 0, size: 40 };
    const texts = {
      title: { ...zeile, font: 'schreib' },
      line1: { ...zeile, font: 'eigen:Haus 2 Schrift' },
    };
    const layout = { cells: [], texts, images: [], qr: null, extras: [] };
    // The first to need the operator's font reads the box's list, and who paints next waits for it too.
    window.schriftenBereit({ layout });
    await window.VLVorlage.zeichnen(document.createElement('canvas'), {
      layout,
    } as Partial<Vorlage> as Vorlage);
    const echt = ['schreib', 'eigen:Haus 2 Schrift', 'serif'].map((s) =>
      breite(window.schriftFunktion(s)!(40)),
    );
    // Asking once more must not register the operator's font a second time; the count below stays
    // 1.
    await window.schriftenAnmelden();
    const eigene = [...document.fonts].filter((f) => f.family.includes('Haus'));
    return {
      angemeldet: eigene.length,
      ersatz: [breite('40px cursive'), breite('40px sans-serif'), breite('italic 600 40px serif')],
      echt,
    };
  });
  assert.equal(breiten.angemeldet, 1);
  // Equal widths would mean that the browser had measured with its generic font instead.
  for (const i of [0, 1, 2]) assert.notEqual(breiten.echt[i], breiten.ersatz[i]);
});

test('what did not come for one print comes for the next', async () => {
  const breiten = (von: Page, drucke: number) =>
    von.evaluate(async (drucke) => {
      const zeile = { x: 0, y: 0, size: 40 };
      const texts = {
        title: { ...zeile, font: 'versal' },
        line1: { ...zeile, font: 'eigen:Haus 2 Schrift' },
      };
      const layout = { cells: [], texts, images: [], qr: null, extras: [] };
      while (drucke--) await window.schriftenBereit({ layout });
      const ctx = document.createElement('canvas').getContext('2d')!;
      return [texts.title.font, texts.line1.font].flatMap((schrift) => {
        ctx.font = window.schriftFunktion(schrift)!(40);
        return ['Anna', '17'].map((text) => ctx.measureText(text).width);
      });
    }, drucke);
  // The shared page gets its fonts without any failure and so gives the widths to reach.
  const erwartet = await breiten(seite, 1);
  // A new page, since the shared one already holds these fonts. It is loaded before the failures
  // are set, so that they hit the prints and not the loading of the page.
  const spaeter = await malseite();
  for (const weg of [
    '/api/schriften',
    '/eigene-schrift/haus.woff2',
    '/schrift/druck/cormorant-garamond-latin-600-normal.woff2',
    '/rot.svg',
  ]) {
    ausfaelle.add(weg);
  }
  // The list names the font's file, so the two can fail one after the other: the first print lacks
  // the list, the second the file, and the third has both.
  assert.deepEqual(await breiten(spaeter.seite, 3), erwartet);

  const foto = async () => {
    const layout = {
      cells: [{ x: 0, y: 0, w: 1, h: 1 }],
      texts: {},
      images: [],
      qr: null,
      extras: [],
    };
    return (await gemalt({ bg: '#ffffff', layout }, ['/rot.svg'], [[0.5, 0.5]])).farben[0];
  };
  // The first try meets the 503 and shows the placeholder. `bildLaden` forgets a failed address,
  // so the second try asks again and gets the red picture.
  assert.notEqual(await foto(), '#ff0000');
  assert.equal(await foto(), '#ff0000');
});

test('the artwork of every sheet is a picture that a browser draws', async () => {
  const kunst = anlassKatalog().flatMap(({ id, kunst = [] }) => kunst.map(({ svg }) => [id, svg]));
  const kaputt = await seite.evaluate(async (alle) => {
    const laden = async ([id, svg]: string[]) => {
      const bild = new Image();
      bild.src = `data:image/svg+xml,${encodeURIComponent(svg!)}`;
      // A failure becomes the sheet's id instead of a rejection, so one bad picture doesn't hide
      // the others and the assertion names them all.
      return bild.decode().then(
        () => [],
        () => [id],
      );
    };
    return (await Promise.all(alle.map(laden))).flat();
  }, kunst);
  assert.deepEqual(kaputt, []);
  assert.deepEqual(fehler, []);
});
