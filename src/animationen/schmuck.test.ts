/*
 * Runs the particle, text, material and playlist libraries in a real browser page and checks what
 * they paint or leave in the document. Each test opens its own page through seiteMit, with one
 * library loaded and the clock standing still, so time passes only where the test calls runFor.
 * Callbacks given to evaluate run in the page: they see its globals and their argument, but no
 * variables of the test. Results that must outlast one call are therefore kept on window and
 * fetched by a later evaluate.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import type { Materialien } from './public/materialien.ts';
import type { Partikel } from './public/partikel.ts';
import type { Playlist } from './public/playlist.ts';
import type { TextAnim } from './public/textanim.ts';

/**
 * These four names exist only in the page, once its script has been imported; here they merely
 * give the callbacks their types.
 */
declare const VelmarisPartikel: Partikel;
declare const VelmarisTextAnim: TextAnim;
declare const VelmarisMaterials: Materialien;
declare const VelmarisPlaylist: Playlist;
/** An empty area over the whole window. */
declare const feld: HTMLElement;

/**
 * Started once for the whole file; every page awaits the same address.
 */
const adresse = seitenServer();

/** A page with one of the libraries, whose time the test turns on by hand. */
async function seiteMit(skript: string): Promise<Page> {
  const { seite } = await neueSeite({ viewport: { width: 1280, height: 720 } });
  // The clock has to be in place before the page loads, so that its scripts get the controlled
  // timers from the start.
  await seite.clock.install();
  await seite.goto(`${await adresse}/offline.html`);
  // Until here the clock still runs, and it can only be paused at a moment ahead of it. A minute
  // leaves room for loading.
  await seite.clock.pauseAt(Date.now() + 60_000);
  await seite.evaluate(async (skript) => {
    await import(skript);
    // An element's id is also a global of the page, which is how the callbacks reach feld. It
    // covers 1280 × 720, so counts that follow from the area stay fixed.
    document.body.innerHTML = '<div id="feld" style="position:fixed;inset:0"></div>';
  }, skript);
  return seite;
}

test('particles fill the screen by its size, move at one speed and burn into a photo', async () => {
  const seite = await seiteMit('/partikel.js');
  await seite.evaluate(() => {
    const { translate } = CanvasRenderingContext2D.prototype;
    // Counts calls of translate in place of particles, then passes them on. It must be a function
    // with its own this, the context being painted on.
    CanvasRenderingContext2D.prototype.translate = function (x, y) {
      Object.assign(window, { gemalt: Reflect.get(window, 'gemalt') + 1 });
      translate.call(this, x, y);
    };
  });
  /** Particles painted in one display frame, after these styles were started. */
  const gemalt = async (...stile: string[]) => {
    await seite.evaluate((stile) => {
      // Set to zero before the start, because adding to a missing counter would give NaN.
      Object.assign(window, { gemalt: 0 });
      for (const stil of stile) VelmarisPartikel.start(feld, stil);
    }, stile);
    await seite.clock.runFor(16);
    return seite.evaluate(() => {
      // Without stopping here, the particles of this style could be counted again with the next
      // one.
      VelmarisPartikel.stop();
      return Reflect.get(window, 'gemalt');
    });
  };
  assert.equal(await gemalt('bokeh'), 35);
  assert.equal(await gemalt('schnee', 'schnee', 'schnee'), 66);
  assert.equal(await gemalt('sternschnuppen'), 58);

  // A new canvas is fully transparent, all its bytes zero, so a single byte above zero proves that
  // something was painted.
  const eingebrannt = () =>
    seite.evaluate(() => {
      const bild = document.createElement('canvas');
      const stift = bild.getContext('2d')!;
      VelmarisPartikel.zeichnen(stift, bild.width, bild.height);
      return stift.getImageData(0, 0, bild.width, bild.height).data.some((wert) => wert > 0);
    });
  assert.equal(await eingebrannt(), false);
  // Painting into a photo has to work while the field itself is hidden.
  await seite.evaluate(() => {
    feld.hidden = true;
    VelmarisPartikel.start(feld, 'bokeh');
  });
  await seite.clock.runFor(100);
  assert.equal(await eingebrannt(), true);
});

test('a text is shown in its style, letter by letter where that moves letters', async () => {
  const seite = await seiteMit('/textanim.js');
  const zeigen = (optionen: object) =>
    seite.evaluate((optionen) => {
      // The animation is stopped at once, so what is read below is what play builds immediately
      // and stop leaves standing. stop is also called detached from its object here.
      const { stop } = VelmarisTextAnim.play(feld, optionen);
      stop();
      const letters = [...feld.querySelectorAll<HTMLElement>('.l')];
      return {
        klasse: feld.firstElementChild?.className,
        text: feld.textContent,
        letters: letters.map((l) => l.textContent + l.style.getPropertyValue('--i')),
        stile: document.querySelectorAll('#tta-css').length,
      };
    }, optionen);
  const sonst = { klasse: 'tta-stage tta-fade', text: 'Say Cheese!', letters: [], stile: 1 };
  // An unknown style falls back to fade and an empty text to the library's own sentence.
  assert.deepEqual(await zeigen({ style: 'laser', text: '' }), sonst);
  assert.deepEqual((await zeigen({ text: 'x'.repeat(70) })).text, 'x'.repeat(60));
  // Letters are counted by whole characters: the emoji takes two UTF-16 units but must stay one
  // letter with one number, so the last index is 3 and not 4.
  assert.deepEqual((await zeigen({ style: 'split', text: 'O 🎉!' })).letters, [
    'O0',
    ' 1',
    '🎉2',
    '!3',
  ]);

  // Counts how many different stage elements play puts into the field within six seconds. The set
  // holds elements by identity, so a stage seen twice counts once.
  const zahl = async (optionen: object) => {
    await seite.evaluate((optionen) => {
      Object.assign(window, { buehnen: new Set() });
      const lauf = VelmarisTextAnim.play(feld, optionen);
      const merken = () => Reflect.get(window, 'buehnen').add(feld.firstElementChild);
      // The first stage is already there before the observer begins, and has to be noted by hand.
      merken();
      new MutationObserver(merken).observe(feld, { childList: true });
      setTimeout(lauf.stop, 6000);
    }, optionen);
    // Runs far beyond the stop at 6000 ms: a loop that went on after it would raise the count.
    await seite.clock.runFor(20_000);
    return seite.evaluate(() => Reflect.get(window, 'buehnen').size);
  };
  assert.equal(await zahl({ duration: 0 }), 3);
  assert.equal(await zahl({ loop: false }), 1);
});

test('materials keep to their size and draw the same pattern every time', async () => {
  const seite = await seiteMit('/materialien.js');
  // Lays a material on an evenly grey photo and answers plain numbers, since a canvas can't leave
  // the page.
  const auflegen = (id: string, b: number, h: number) =>
    seite.evaluate(
      ([id, b, h]) => {
        const foto = document.createElement('canvas');
        [foto.width, foto.height] = [b, h];
        const stift = foto.getContext('2d')!;
        stift.fillStyle = 'rgb(100 100 100)';
        stift.fillRect(0, 0, b, h);
        const bild = VelmarisMaterials.apply(foto, id);
        const danach = bild.getContext('2d')!;
        const { data } = danach.getImageData(0, 0, bild.width, bild.height);
        // Pixels lie row by row with four bytes each: in a picture 300 wide, (2, 1) starts at 4 *
        // (300 + 2) = 1208.
        const punkt = (x: number, y: number) => [
          ...data.slice(4 * (y * bild.width + x)).slice(0, 4),
        ];
        // summe depends on the order of the bytes as well as their values, and the remainder keeps
        // it small enough to stay exact. pinsel reads the state that the material left on the
        // context.
        return {
          masse: [bild.width, bild.height],
          ecke: punkt(0, 0),
          reihe: [0, 1, 2, 3, 4, 5].map((x) => punkt(x, 0)[0]!),
          summe: data.reduce((summe, wert, i) => (summe * 31 + wert + i) % 1_000_003, 0),
          pinsel: [danach.globalCompositeOperation, danach.shadowBlur, danach.getLineDash().length],
        };
      },
      [id, b, h] as const,
    );
  // The longer side is held to 1600 and the other follows: 1200 * 1600 / 1800 = 1066.7 becomes
  // 1067. Smaller pictures and unknown ids keep their size.
  const groessen: [string, number, number, number[]][] = [
    ['', 1800, 1200, [1600, 1067]],
    ['gold', 600, 1800, [533, 1600]],
    ['nichts', 640, 480, [640, 480]],
    // Too small for a single step of its pattern
    ['filmstrip', 5, 5, [5, 5]],
  ];
  for (const [id, b, h, masse] of groessen) {
    assert.deepEqual((await auflegen(id, b, h)).masse, masse, id);
  }
  const ids = await seite.evaluate(() => VelmarisMaterials.list().map(({ id }) => id));
  for (const id of ids) {
    // Each call starts from a new photo, so equal sums mean that the pattern depends on nothing
    // left over from the run before.
    const [erst, dann] = [await auflegen(id, 300, 200), await auflegen(id, 300, 200)];
    assert.equal(erst.summe, dann.summe, id);
    assert.deepEqual(erst.pinsel, ['source-over', 0, 0], `${id} leaves its brush to the next`);
    // Alpha of the top left pixel: these two materials cut the corner away, all others must leave
    // it opaque.
    assert.equal(erst.ecke[3], ['ticket', 'roundshadow'].includes(id) ? 0 : 255, id);
    assert.notEqual(erst.summe, (await auflegen('', 300, 200)).summe, id);
  }

  // The generator works with whole numbers, beyond what a double holds.
  let s = 5n;
  const korn = Array.from({ length: 6 }, () => {
    // The product can pass 2^53, where doubles lose digits; the mask keeps the lowest 31 bits.
    // From 5 the first step gives 5517588570, masked 1222621274.
    s = (s * 1103515245n + 12345n) & 0x7fffffffn;
    // Shifts the grey of 100 by at most 23 either way. The first value is 0.5693 of the range, so
    // 100 + 0.0693 * 46 rounds to 103.
    return Math.round(100 + (Number(s) / 2147483647 - 0.5) * 46);
  });
  assert.deepEqual((await auflegen('grain', 300, 200)).reihe, korn);
});

test('slides stand for their time and start again after the last', async () => {
  const seite = await seiteMit('/playlist.js');
  await seite.evaluate(() => {
    const gezeigt: string[] = [];
    Object.assign(window, { gezeigt });
    const beginn = Date.now();
    // The durations cover both limits and the default: 1 is raised to 2 seconds, 90 is cut to 60
    // and 0 becomes 6. The changes thus fall at 2, 62 and 68. The null entry is dropped before
    // counting, so "zwei" has index 1.
    const folien = [
      { title: '<b>eins</b>', duration: 1 },
      null,
      { title: 'zwei', duration: 90, theme: 'lila' },
      { type: 'image', image: 'data:,', caption: '', duration: 0 },
    ];
    // The text is read inside onCycle, so the slide must already stand in the field by then. Its
    // tags have to show as plain text.
    const lauf = VelmarisPlaylist.play(feld, folien, {
      onCycle: (i) =>
        gezeigt.push(`${i}: ${Math.round((Date.now() - beginn) / 1000)} ${feld.textContent}`),
    });
    // Falls between the restart at 68 and the next change at 70, so exactly four entries are
    // expected although the clock runs on to 200.
    setTimeout(lauf.stop, 69_000);
  });
  await seite.clock.runFor(200_000);
  assert.deepEqual(await seite.evaluate(() => Reflect.get(window, 'gezeigt')), [
    '0: 0 <b>eins</b>',
    '1: 2 zwei',
    '2: 62 ',
    '0: 68 <b>eins</b>',
  ]);
  // A list without a usable slide must still answer something that can be stopped, and leave the
  // field empty.
  const leer = () => {
    VelmarisPlaylist.play(feld, [null]).stop();
    return feld.childElementCount;
  };
  assert.equal(await seite.evaluate(leer), 0);
});
