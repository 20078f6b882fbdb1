/*
 * Runs the mask engine in a real browser page and judges it by the pixels that it leaves on
 * canvases. Costumes of pure colours stand in for drawn ones, so that a block can be found again
 * by its colour and its position compared between live picture, mirrored photo, larger picture and
 * turned camera. Work inside `evaluate` happens in the page and hands back plain numbers or
 * strings, which the assertions outside then check. The last test needs no faces: it renders the
 * drawings one by one and looks for paint beyond their boxes.
 */
import assert from 'node:assert/strict';
import { resolve } from 'node:path';
import { test } from 'node:test';
import express from 'express';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import type { Masken } from './public/masken/masken.ts';

declare const VelmarisMasken: Masken;

/** Four people whom a package ships as a sample. */
const LEUTE = '/probe/sample6.jpg';
/**
 * Resolved against the working directory, so the tests have to be started from the folder that
 * holds `node_modules`.
 */
const PROBE = resolve('node_modules/@vladmandic/face-api/demo');

/**
 * Waits until the module has set its global, so a test may call the engine as soon as this
 * returns.
 */
async function seiteMitMasken(basis: string) {
  const { seite, fehler } = await neueSeite({ viewport: { width: 800, height: 600 } });
  await seite.goto(`${basis}/offline.html`);
  await seite.addScriptTag({ url: '/masken/masken.js', type: 'module' });
  await seite.waitForFunction(() => 'VelmarisMasken' in window);
  return { seite, fehler };
}

test('without its files the engine says so at once, and works as soon as they are there', async () => {
  // The handler reads this at each request, so the same page first gets a 404 and later the file,
  // without a reload.
  let fehlen = true;
  const basis = await seitenServer((app) => {
    app.use('/masken/mp/vision_wasm_internal.wasm', (_, antwort, weiter) => {
      if (fehlen) antwort.sendStatus(404);
      else weiter();
    });
  });
  const { seite } = await seiteMitMasken(basis);
  assert.equal(await seite.evaluate(() => VelmarisMasken.laden()), false);
  const ohne = await seite.evaluate(() => {
    const bild = document.createElement('canvas');
    const stift = bild.getContext('2d')!;
    return [
      VelmarisMasken.aufBild(bild, stift, { kostuem: 'party' }),
      VelmarisMasken.zaehlen(bild),
    ];
  });
  // The two answers differ: 0 costumes were drawn, but `null` people were counted, which keeps
  // "cannot tell" apart from "nobody there".
  assert.deepEqual(ohne, [0, null]);
  fehlen = false;
  // The same page asks again, so a failed attempt must not be remembered as final.
  assert.equal(await seite.evaluate(() => VelmarisMasken.laden()), true);
});

test('the photo has what the live picture shows, mirrored, from another camera or from one on its side', async () => {
  const basis = await seitenServer((app) => app.use('/probe', express.static(PROBE)));
  const { seite, fehler } = await seiteMitMasken(basis);
  const { live, foto, reflex, zahl, gekippt } = await seite.evaluate(async (adresse) => {
    const FARBEN = ['#ff0000', '#00ff00', '#0000ff', '#ff00ff'];
    const flaeche = (b: number, h: number) => {
      const leinwand = document.createElement('canvas');
      Object.assign(leinwand, { width: b, height: h });
      return [leinwand, leinwand.getContext('2d', { willReadFrequently: true })!] as const;
    };
    // Each person gets a block of one colour before the eyes, which is easy to find again.
    VelmarisMasken.eigeneSetzen(
      FARBEN.map((farbe) => {
        const [leinwand, stift] = flaeche(96, 44);
        stift.fillStyle = farbe;
        stift.fillRect(0, 0, 96, 44);
        return { id: farbe.slice(1), url: leinwand.toDataURL(), platz: 'augen' };
      }),
    );
    // Without `chef` the place in the order of arrival is the index here, so four people wear four
    // different colours.
    const wahl = { mix: FARBEN.map((farbe) => farbe.slice(1)) };
    /** The middle of each colour, as a share of the width, rounded to pixels of 640. */
    const bloecke = (leinwand: HTMLCanvasElement, stift: CanvasRenderingContext2D) => {
      const { width, height } = leinwand;
      const { data } = stift.getImageData(0, 0, width, height);
      return FARBEN.map((farbe) => {
        const soll = [1, 3, 5].map((i) => Number.parseInt(farbe.slice(i, i + 2), 16));
        let [zahl, x, y] = [0, 0, 0];
        for (let i = 0; i < data.length; i += 4) {
          // Leaves out blended edge pixels and the photo's own colours: a pixel must be nearly
          // opaque and within 3 of the wanted value in all three channels.
          if (data[i + 3]! < 250 || soll.some((wert, k) => Math.abs(data[i + k]! - wert) > 3))
            continue;
          zahl += 1;
          x += (i / 4) % width;
          y += Math.floor(i / 4 / width);
        }
        // A colour that is nowhere to be found gives 0 / 0 = NaN. Comparisons with NaN are false,
        // so the wait below goes on and the assertions fail instead of passing by accident.
        return { x: x / zahl, y: y / zahl };
      });
    };

    const bild = new Image();
    bild.src = adresse;
    await bild.decode();
    await VelmarisMasken.laden();
    await VelmarisMasken.vorladen(wahl.mix);

    const [kamera, licht] = flaeche(640, 480);
    const video = document.createElement('video');
    video.muted = true;
    video.srcObject = kamera.captureStream(10);
    const malen = () => licht.drawImage(bild, 0, 0, 640, 480);
    malen();
    // A canvas stream delivers a new frame when its canvas is painted, so the still photo is drawn
    // again and again to act as a running camera.
    const takt = setInterval(malen, 100);
    await video.play();
    const [ebene] = flaeche(640, 480);
    VelmarisMasken.live({ video, leinwand: ebene, wahl: () => wahl });
    while (VelmarisMasken.gesichter < 4) await new Promise((weiter) => setTimeout(weiter, 100));
    // As the booth takes it: mirrored about the middle.
    const [foto, stift] = flaeche(640, 480);
    stift.translate(320, 240);
    stift.scale(-1, 1);
    stift.drawImage(video, -320, -240);
    // The place and scale must be those of the `drawImage` above, or the costumes would sit beside
    // the faces.
    VelmarisMasken.fuersFoto(stift, video, wahl, { x: -320, y: -240, s: 1 });
    // Undoes the mirroring: a block at 100 in the video lands at 540 in the photo, and 640 - 540
    // is 100 again.
    const imFoto = bloecke(foto, stift).map(({ x, y }) => ({ x: 640 - x, y }));
    // The smoothed points of the live picture settle, as fast as this machine finds faces.
    const lebend = () => bloecke(ebene, ebene.getContext('2d')!);
    const da = (punkte: { x: number; y: number }[]) =>
      punkte.every(({ x, y }, i) => Math.hypot(imFoto[i]!.x - x, imFoto[i]!.y - y) < 3);
    let live = lebend();
    // Gives up after a minute without failing here; the last positions then go to the assertions
    // below.
    for (const ende = performance.now() + 60_000; !da(live) && performance.now() < ende; ) {
      await new Promise(requestAnimationFrame);
      live = lebend();
    }

    // A reflex with a larger, upright picture of the same scene.
    const [gross, gemalt] = flaeche(1280, 1600);
    gemalt.drawImage(bild, 0, 300, 1280, 960);
    const zahl = VelmarisMasken.aufBild(gross, gemalt, wahl);
    // Back to the scale of the live picture: the scene was drawn twice as large and 300 lower, so
    // y = 780 becomes 240.
    const reflex = bloecke(gross, gemalt).map(({ x, y }) => ({ x: x / 2, y: (y - 300) / 2 }));
    clearInterval(takt);
    // However the camera hangs, its picture is turned upright before anybody is looked for.
    const gekippt = ([90, 180, 270] as const).map((drehung) => {
      // A quarter turn swaps width and height; a half turn keeps them.
      const [lage, hoch] = drehung === 180 ? [640, 480] : [480, 640];
      const [kippe, gemalt] = flaeche(lage, hoch);
      gemalt.translate(lage / 2, hoch / 2);
      gemalt.rotate((-drehung * Math.PI) / 180);
      gemalt.drawImage(bild, -320, -240, 640, 480);
      const [foto, stift] = flaeche(640, 480);
      stift.translate(320, 240);
      // Turns the other way than the camera picture above, so the two cancel out and the blocks
      // land upright, where they can be compared with the live ones directly.
      stift.rotate((drehung * Math.PI) / 180);
      VelmarisMasken.stopp();
      VelmarisMasken.aufhaengen(drehung);
      // One look goes over the whole picture, the next two over its parts.
      for (let blick = 0; blick < 3; blick++) {
        // Removes the blocks of the look before, which would otherwise shift the measured middles.
        // The square is drawn in turned coordinates and is large enough to cover the canvas at any
        // of the three angles.
        stift.clearRect(-320, -320, 640, 640);
        VelmarisMasken.fuersFoto(stift, kippe, wahl, { x: -lage / 2, y: -hoch / 2, s: 1 });
      }
      return bloecke(foto, stift);
    });
    return { live, foto: imFoto, reflex, zahl, gekippt };
  }, LEUTE);

  assert.equal(zahl, 4);
  for (const [i, { x, y }] of live.entries()) {
    for (const bild of [foto, reflex]) {
      const weg = Math.hypot(bild[i]!.x - x, bild[i]!.y - y);
      assert.ok(weg < 4, `person ${i} wears it ${weg.toFixed(1)} px beside the live picture`);
    }
    for (const [n, bild] of gekippt.entries()) {
      // Takes the nearest block of whatever colour, since who gets which colour is not the point
      // here. All four colours must still be found, because one NaN makes the minimum NaN.
      const weg = Math.min(...bild.map((block) => Math.hypot(block.x - x, block.y - y)));
      assert.ok(weg < 6, `person ${i}, turned by ${90 + 90 * n}: ${weg.toFixed(1)} px away`);
    }
  }
  assert.deepEqual(fehler, []);
});

test('a logo on a face can be read in a mirrored photo, too', async () => {
  const basis = await seitenServer((app) => app.use('/probe', express.static(PROBE)));
  const { seite } = await seiteMitMasken(basis);
  const ordnung = await seite.evaluate(async (adresse) => {
    const flaeche = (b: number, h: number) => {
      const leinwand = Object.assign(document.createElement('canvas'), { width: b, height: h });
      return [leinwand, leinwand.getContext('2d', { willReadFrequently: true })!] as const;
    };
    const [logo, farbe] = flaeche(96, 44);
    // Red fills the left half and green the right, so the order of the colours tells whether the
    // logo reads the right way round.
    for (const [i, wort] of ['#ff0000', '#00ff00'].entries()) {
      farbe.fillStyle = wort;
      farbe.fillRect(48 * i, 0, 48, 44);
    }
    VelmarisMasken.eigeneSetzen([{ id: 'logo', url: logo.toDataURL(), platz: 'augen' }]);
    const bild = new Image();
    bild.src = adresse;
    await bild.decode();
    await VelmarisMasken.laden();
    await VelmarisMasken.vorladen(['logo']);
    return [1, -1].map((richtung) => {
      const [foto, stift] = flaeche(bild.naturalWidth, bild.naturalHeight);
      // For -1 this maps x to width - x, so the picture is mirrored but stays on the canvas.
      stift.setTransform(richtung, 0, 0, 1, richtung < 0 ? foto.width : 0, 0);
      VelmarisMasken.aufBild(bild, stift, { kostuem: 'logo' });
      const { data } = stift.getImageData(0, 0, foto.width, foto.height);
      // Holds the leftmost column of red and of green, starting one past the last column. If
      // nothing is drawn both stay equal, which gives "green, red" and fails.
      const erste = [foto.width, foto.width];
      for (let i = 0; i < data.length; i += 4) {
        const kanal = data[i]! > 250 ? 0 : data[i + 1]! > 250 ? 1 : -1;
        if (kanal >= 0) erste[kanal] = Math.min(erste[kanal]!, (i / 4) % foto.width);
      }
      return erste[0]! < erste[1]! ? 'red, green' : 'green, red';
    });
  }, LEUTE);
  assert.deepEqual(ordnung, ['red, green', 'red, green']);
});

test('no drawing is cut off by its box', async () => {
  const { seite } = await seiteMitMasken(await seitenServer());
  const abgeschnitten = await seite.evaluate(async () => {
    const RAND = 12;
    const { TEILE, HAND } = window.VL_MASKEN_GRAFIK!;
    const schlecht: string[] = [];
    for (const [id, { box, svg }] of [...Object.entries(TEILE), ...Object.entries(HAND)]) {
      const [x, y, b, h] = box;
      // One unit of the drawing is one pixel, with the margin on all sides: a box of 100 by 50
      // gives a canvas of 124 by 74, and its corner lies at (12, 12).
      const [weit, hoch] = [b + 2 * RAND, h + 2 * RAND];
      const bild = new Image();
      bild.src = `data:image/svg+xml,${encodeURIComponent(
        `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${x - RAND} ${y - RAND} ${weit} ${hoch}" width="${weit}" height="${hoch}">${svg}</svg>`,
      )}`;
      await bild.decode();
      const leinwand = document.createElement('canvas');
      Object.assign(leinwand, { width: weit, height: hoch });
      const stift = leinwand.getContext('2d', { willReadFrequently: true })!;
      stift.drawImage(bild, 0, 0);
      const { data } = stift.getImageData(0, 0, weit, hoch);
      let [innen, aussen] = [0, 0];
      // Starts at 3 to step through the alpha bytes; `i - 3` below leads back to the pixel's first
      // byte.
      for (let i = 3; i < data.length; i += 4) {
        if (data[i]! < 40) continue;
        const [px, py] = [((i - 3) / 4) % weit, Math.floor((i - 3) / 4 / weit)];
        // Allows one pixel of soft edge around the box: at a width of 100 the columns 11 to 112
        // count as inside, though the box itself covers 12 to 111.
        const drin = px >= RAND - 1 && py >= RAND - 1 && px <= RAND + b && py <= RAND + h;
        if (drin) innen += 1;
        else aussen += 1;
      }
      // The lower limit catches a drawing that comes out blank or nearly so, which would have
      // nothing outside its box either.
      if (aussen > 0 || innen < 500) schlecht.push(`${id}: ${aussen} px outside, ${innen} inside`);
    }
    return schlecht;
  });
  assert.deepEqual(abgeschnitten, []);
});
