/*
 * Tests the figure library in a real browser page, through the global object that it sets up
 * there. A helper opens the page, loads the script and puts its own display frames in place of the
 * browser's, so that motion advances only when a test plays frames. The tests then draw on
 * canvases, read back pixels or transforms inside the page and return plain values, which are
 * asserted here. All but the last share one page and its queue of waiting frames, so each must
 * leave no frame waiting for the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { BrowserContextOptions } from 'playwright-core';
import { neueSeite, seitenServer } from '../../../../test/browser.ts';
import type { Motive } from '../../public/motive.ts';

/**
 * A promise, awaited for each page, so the server is started once for the whole module.
 */
const adresse = seitenServer();

/** A page with the library and display frames that the test turns on by hand. */
async function seiteMitFiguren(optionen: BrowserContextOptions = {}) {
  const { seite } = await neueSeite(optionen);
  await seite.goto(`${await adresse}/offline.html`);
  await seite.addScriptTag({ url: '/motive.js', type: 'module' });
  // The library is a module script, so the global name is awaited before anything uses it.
  await seite.waitForFunction(() => 'VelmarisMotive' in window);
  await seite.evaluate(() => {
    // Callbacks waiting for the next frame, by handle. An empty map means that nothing is moving
    // any more.
    const wartend = new Map<number, FrameRequestCallback>();
    let nummer = 0;
    const hilfen = {
      requestAnimationFrame(malen: FrameRequestCallback) {
        // Counting up first makes 1 the lowest handle, so a caller may test a handle for truth, as
        // with the browser's own.
        wartend.set(++nummer, malen);
        return nummer;
      },
      cancelAnimationFrame: (bild: number) => wartend.delete(bild),
      /** Plays display frames until nobody asks for one; answers how many there were. */
      bilder(hoechstens: number) {
        let gespielt = 0;
        for (; wartend.size && gespielt < hoechstens; gespielt++) {
          // The queue is copied and emptied before the callbacks run. A callback that asks for its
          // next frame then lands in the next round; looping over the live map would visit it at
          // once and might never end.
          const jetzt = [...wartend.values()];
          wartend.clear();
          // Each callback gets time 0, so the tests hold only for motion that advances by frames
          // and not by the clock.
          for (const malen of jetzt) malen(0);
        }
        return gespielt;
      },
      leinwand(breite: number, hoehe: number) {
        const leinwand = document.createElement('canvas');
        // Sets only the displayed size; the pixel size stays at the default 300 × 150 until the
        // library changes it.
        leinwand.style.cssText = `position:fixed;width:${breite}px;height:${hoehe}px;max-width:none`;
        document.body.append(leinwand);
        return leinwand;
      },
      /** Counts the painted pixels. */
      bemalt(leinwand: HTMLCanvasElement) {
        const stift = leinwand.getContext('2d')!;
        const { data } = stift.getImageData(0, 0, leinwand.width, leinwand.height);
        // Every fourth byte is the alpha value, so a pixel counts once, however faint it is.
        return data.filter((wert, i) => i % 4 === 3 && wert > 0).length;
      },
    };
    Object.assign(window, hilfen);
  });
  return seite;
}
/**
 * Opened once on loading and awaited by several tests; if it fails, they all fail.
 */
const offen = seiteMitFiguren();

/**
 * Types only. These names exist in the page, where the callbacks of `evaluate` run without access
 * to this module's variables.
 */
declare const VelmarisMotive: Motive;
declare const bilder: (hoechstens: number) => number;
declare const leinwand: (breite: number, hoehe: number) => HTMLCanvasElement;
declare const bemalt: (leinwand: HTMLCanvasElement) => number;

test('every figure fills its box, keeps to it and leaves the surface as it was', async () => {
  const seite = await offen;
  const fehler = await seite.evaluate(() => {
    return [...VelmarisMotive.liste, 'lachen', 'kamera'].flatMap((id) => {
      // The box is the middle 100 of 160 pixels.
      const bild = document.createElement('canvas');
      bild.width = bild.height = 160;
      const stift = bild.getContext('2d')!;
      // Values other than the defaults, so that a painter that fails to restore them is noticed.
      stift.lineWidth = 7;
      stift.setLineDash([3, 4]);
      VelmarisMotive.zeichne(stift, id, 80, 80, 100, '#ff0000');
      const { data } = stift.getImageData(0, 0, 160, 160);
      // The edges start reversed, so the first painted pixel sets them all. An empty figure keeps
      // 0 - 160 as its extent and is reported as too small.
      let [innen, aussen, oben, unten, links, rechts] = [0, 0, 160, 0, 160, 0];
      for (let i = 3; i < data.length; i += 4) {
        if (!data[i]) continue;
        // A row has 160 × 4 = 640 bytes. Byte 643, the alpha of the first pixel in the second row,
        // gives x 0 and y 1.
        const [x, y] = [((i - 3) / 4) % 160, Math.floor(i / 640)];
        // The box covers pixels 30 to 129; four more on each side are tolerated.
        if (x < 26 || x > 133 || y < 26 || y > 133) aussen++;
        else innen++;
        [oben, unten] = [Math.min(oben, y), Math.max(unten, y)];
        [links, rechts] = [Math.min(links, x), Math.max(rechts, x)];
      }
      const spur = stift.lineWidth !== 7 || stift.getLineDash().length !== 2;
      return [
        innen < 1200 && `${id} is too thin: ${innen}`,
        Math.max(unten - oben, rechts - links) < 85 && `${id} is too small`,
        aussen > 0 && id !== 'faecher' && `${id} reaches out of its box: ${aussen}`,
        (spur || !stift.getTransform().isIdentity) && `${id} changes the surface`,
      ].filter(Boolean);
    });
  });
  assert.deepEqual(fehler, []);
});

test('an unknown id gives a star, and colour, ink and turn reach the figure', async () => {
  const seite = await offen;
  const gleich = await seite.evaluate(() => {
    const bild = (id: string, farbe: string, drehung?: number, tinte?: string) => {
      const leinwand = document.createElement('canvas');
      leinwand.width = leinwand.height = 64;
      const stift = leinwand.getContext('2d')!;
      VelmarisMotive.zeichne(stift, id, 32, 32, 56, farbe, drehung, tinte);
      return leinwand.toDataURL();
    };
    const krug = bild('krug', 'red');
    // White ink would leave nothing of them but a disc.
    const mitWeiss = ['fussball', 'uhr', 'zielscheibe', 'kassette'];
    // `toString` is a name that every plain object inherits, so the lookup must not take it for a
    // figure.
    return {
      weisseTinte: mitWeiss.every((id) => bild(id, 'red', 0, '#FFFFFF') === bild(id, 'red')),
      unbekannt: bild('toString', 'red') === bild('stern', 'red'),
      ohneTinte: krug === bild('krug', 'red', 0, '') && krug === bild('krug', 'red', 0, '#1B1030'),
      farbe: krug === bild('krug', 'blue'),
      tinte: krug === bild('krug', 'red', 0, 'blue'),
      drehung: krug === bild('krug', 'red', 1),
    };
  });
  const erwartet = {
    weisseTinte: true,
    unbekannt: true,
    ohneTinte: true,
    farbe: false,
    tinte: false,
    drehung: false,
  };
  assert.deepEqual(gleich, erwartet);
});

test('figures rise from their places until they are stopped', async () => {
  const seite = await offen;
  const lauf = await seite.evaluate(() => {
    const flaeche = leinwand(1000, 500);
    const stift = flaeche.getContext('2d')!;
    const orte: number[][] = [];
    // A canvas hands out the same context each time, so this replacement also catches the
    // library's calls and notes their places instead of painting.
    stift.drawImage = () => {
      const { e, f } = stift.getTransform();
      orte.push([Math.round(e * 10) / 10, Math.round(f * 10) / 10]);
    };
    const treiben = VelmarisMotive.treiben(flaeche, { motive: ['herz'], tempo: 9 });
    // The first places are there before any frame is played; `splice` also empties the list for
    // the next reading.
    const anfang = orte.splice(0);
    bilder(1);
    const danach = orte.splice(0);
    treiben.stop();
    return { zahl: treiben.zahl, anfang, danach, weitere: bilder(5) };
  });
  assert.equal(lauf.zahl, 14);
  assert.deepEqual(lauf.anfang.slice(0, 2), [
    [0, 0],
    [631.9, 236.5],
  ]);
  // At the fastest pace the second figure rises by 2 × (0.25 + 3 / 22) pixels a frame.
  assert.deepEqual(lauf.danach[1], [631.8, 235.7]);
  assert.equal(lauf.weitere, 0);
});

test('a burst covers the picture and is gone after three seconds', async () => {
  const seite = await offen;
  const arten = await seite.evaluate(() =>
    ['fontaene', 'regen', 'knall', 'unbekannt'].map((art) => {
      const flaeche = leinwand(400, 300);
      const stoss = VelmarisMotive.stoss(flaeche, { motive: ['drache'], art });
      const vorher = bemalt(flaeche);
      bilder(20);
      // Where they fly is left to chance.
      const mitten = bemalt(flaeche) > 1000;
      // Plays until no frame is waiting. With the 20 before, at most 180 frames are allowed, three
      // seconds at 60 a second.
      const rest = bilder(1000);
      return { zahl: stoss.zahl, vorher, mitten, kurz: rest <= 160, nachher: bemalt(flaeche) };
    }),
  );
  const erwartet = { zahl: 36, vorher: 0, mitten: true, kurz: true, nachher: 0 };
  assert.deepEqual(arten, [erwartet, erwartet, erwartet, erwartet]);
});

test('with reduced motion figures stand still and no burst comes', async () => {
  // Needs a page of its own, since reduced motion is set when the page is opened.
  const seite = await seiteMitFiguren({ reducedMotion: 'reduce' });
  const ruhe = await seite.evaluate(() => {
    const [treibend, geworfen] = [leinwand(1920, 300), leinwand(1920, 300)];
    // A width still at 300 shows that the burst did not even resize its canvas.
    return {
      treibend: VelmarisMotive.treiben(treibend, {}).zahl,
      gemalt: bemalt(treibend) > 2000,
      geworfen: VelmarisMotive.stoss(geworfen, {}).zahl,
      unberuehrt: geworfen.width === 300,
      bilder: bilder(5),
    };
  });
  assert.deepEqual(ruhe, { treibend: 26, gemalt: true, geworfen: 0, unberuehrt: true, bilder: 0 });
});
