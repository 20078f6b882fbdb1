/*
 * Tests the picture effects inside a browser page, because they need canvas, video, workers and
 * WebGL. Each test opens its own page on one shared server and loads what it tests there. The
 * functions given to evaluate run in that page and cannot reach variables of this module; they
 * hand back plain values, which are then asserted in Node.
 */
import assert from 'node:assert/strict';
import { resolve } from 'node:path';
import { test } from 'node:test';
import express from 'express';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import type { Effekte } from './public/effekte.ts';
import type { Haut } from './public/haut.ts';
import type { Zeichenstile } from './public/masken/looks.ts';

/**
 * These declarations only give types to globals that the loaded scripts create in the page. In
 * Node they do not exist.
 */
declare const VelmarisFX: Effekte;
declare const VelmarisLooks: Zeichenstile;
declare const VelmarisHaut: Haut;

/**
 * The sample photo comes from the demo folder of an installed package. The result is awaited in
 * each test, so all of them use the same server.
 */
const basis = seitenServer((app) =>
  app.use('/probe', express.static(resolve('node_modules/@vladmandic/face-api/demo'))),
);

async function seiteMit(skript: string, global: string) {
  const { seite } = await neueSeite();
  await seite.goto(`${await basis}/offline.html`);
  await seite.addScriptTag({ url: skript, type: 'module' });
  // Waiting for the global makes sure the module has run before a test uses it. The name goes in
  // as an argument because the function runs in the page.
  await seite.waitForFunction((name) => name in window, global);
  return seite;
}

test('a drawing shows the picture the right way up, live as in the photo', async () => {
  const seite = await seiteMit('/masken/looks.js', 'VelmarisLooks');
  const { foto, live, aus, gleich } = await seite.evaluate(async () => {
    const kamera = document.createElement('canvas');
    Object.assign(kamera, { width: 120, height: 80 });
    const stift = kamera.getContext('2d')!;
    // Only the lower left quarter is red. A picture turned upside down or mirrored would therefore
    // show other colours at the two sampled points.
    const malen = () => {
      stift.fillStyle = 'rgb(100 150 200)';
      stift.fillRect(0, 0, 120, 80);
      stift.fillStyle = 'rgb(200 60 40)';
      stift.fillRect(0, 40, 60, 40);
    };
    malen();
    /** The colours of the upper and the lower left quarter. */
    const farben = (bild: CanvasImageSource) => {
      const probe = document.createElement('canvas');
      Object.assign(probe, { width: 120, height: 80 });
      const c = probe.getContext('2d')!;
      c.drawImage(bild, 0, 0, 120, 80);
      // The points (30, 20) and (30, 60) lie in the middle of the two left quarters, away from the
      // edge where the colours meet.
      return [20, 60].map((y) => [...c.getImageData(30, y, 1, 1).data].join(' '));
    };
    const foto = farben(VelmarisLooks.anwenden(kamera, 'comic'));
    // Without a style the very same canvas has to come back, not a copy.
    const gleich = VelmarisLooks.anwenden(kamera, null) === kamera;

    const video = document.createElement('video');
    video.muted = true;
    video.srcObject = kamera.captureStream(10);
    // A captured canvas delivers frames when it is painted, so it is painted again and again to
    // keep the video running.
    const takt = setInterval(malen, 50);
    await video.play();
    const ebene = document.createElement('canvas');
    VelmarisLooks.live(video, ebene, 'comic');
    // A new canvas is 300 wide; taking on the 120 of the video shows that the live drawing has
    // begun. The extra frame after it leaves time for the picture itself.
    while (ebene.width !== 120) await new Promise(requestAnimationFrame);
    await new Promise(requestAnimationFrame);
    const live = farben(ebene);
    clearInterval(takt);
    VelmarisLooks.live(video, ebene, null);
    return { foto, live, aus: ebene.hidden, gleich };
  });
  // Upper colour first, lower second. The live layer must match the photo exactly.
  assert.deepEqual(foto, ['102 153 204 255', '255 51 0 255']);
  assert.deepEqual(live, foto);
  assert.ok(aus && gleich);
});

test('skin is smoothed around the faces that the detector finds', async () => {
  const seite = await seiteMit('/haut.js', 'VelmarisHaut');
  const { ohne, gesichter, geaendert } = await seite.evaluate(async () => {
    const bild = new Image();
    bild.src = '/probe/sample6.jpg';
    await bild.decode();
    const flaeche = document.createElement('canvas');
    Object.assign(flaeche, { width: 640, height: 480 });
    const stift = flaeche.getContext('2d', { willReadFrequently: true })!;
    stift.drawImage(bild, 0, 0, 640, 480);
    // This has to happen before the detector's script is added: without it, the search must give
    // an empty list rather than fail.
    const ohne = await VelmarisHaut.gesichterFinden(flaeche);

    const skript = document.createElement('script');
    skript.src = '/faceapi/face-api.min.js';
    document.head.append(skript);
    // The listener is added in the same task as the script, so the load event cannot have passed
    // already.
    await new Promise((da) => skript.addEventListener('load', da));
    const api = Reflect.get(window, 'faceapi');
    api.tf.removeBackend('wasm');
    await api.tf.setBackend('cpu');
    await api.nets.tinyFaceDetector.loadFromUri('/faceapi/model');
    const gesichter = await VelmarisHaut.gesichterFinden(flaeche);
    // getImageData returns a copy, so these bytes keep the state from before the canvas is
    // smoothed in place.
    const vorher = stift.getImageData(0, 0, 640, 480).data;
    VelmarisHaut.glaetten(flaeche, { gesichter });
    const nachher = stift.getImageData(0, 0, 640, 480).data;
    /** How many of ten thousand bytes in these rows changed. */
    const anteil = (von: number, bis: number) => {
      let zahl = 0;
      // A row is 640 pixels of 4 bytes, which makes 2560. Rows 60 to 240 are 460,800 bytes, so the
      // limit of 300 in ten thousand asks for more than about 13,800 changed ones.
      for (let i = von * 2560; i < bis * 2560; i++) if (vorher[i] !== nachher[i]) zahl += 1;
      return Math.round((zahl / ((bis - von) * 2560)) * 10_000);
    };
    return { ohne, gesichter, geaendert: [anteil(60, 240), anteil(340, 480)] };
  });
  assert.deepEqual(ohne, []);
  assert.equal(gesichter.length, 4);
  assert.ok(geaendert[0]! > 300, `faces: ${geaendert[0]}`);
  // Arms and legs are skin too, but far from every face.
  assert.equal(geaendert[1], 0);
});

test('skin is smoothed alike where a canvas knows no filter', async () => {
  const seite = await seiteMit('/haut.js', 'VelmarisHaut');
  const [geaendert, abstand] = await seite.evaluate(() => {
    // Three equal canvases: the first stays untouched, the second is smoothed with the canvas
    // filter, the third without it.
    const flaechen = [0, 1, 2].map(() => {
      const flaeche = Object.assign(document.createElement('canvas'), { width: 400, height: 300 });
      const stift = flaeche.getContext('2d', { willReadFrequently: true })!;
      // 1200 tiles of 10 by 10 pixels fill 40 columns and 30 rows. Each seventh is darker, which
      // gives the smoothing edges to work on: tile 42 is dark and sits at x 20, y 10.
      for (let i = 0; i < 1200; i++) {
        stift.fillStyle = i % 7 ? 'rgb(214 160 132)' : 'rgb(190 134 108)';
        stift.fillRect((i % 40) * 10, Math.floor(i / 40) * 10, 10, 10);
      }
      return flaeche;
    });
    VelmarisHaut.glaetten(flaechen[1]!, { staerke: 1 });
    // The order matters: the second canvas must be done before the property goes, the third after.
    // The deletion affects this test's page alone.
    Reflect.deleteProperty(CanvasRenderingContext2D.prototype, 'filter');
    VelmarisHaut.glaetten(flaechen[2]!, { staerke: 1 });
    const [vorher, mit, ohne] = flaechen.map(
      (flaeche) => flaeche.getContext('2d')!.getImageData(20, 20, 360, 260).data,
    );
    // The mean difference per byte, with the unchanging alpha bytes counted in.
    const unterschied = (a: Uint8ClampedArray, b: Uint8ClampedArray) =>
      a.reduce((summe, wert, i) => summe + Math.abs(wert - b[i]!), 0) / a.length;
    return [unterschied(vorher!, mit!), unterschied(mit!, ohne!)] as const;
  });
  assert.ok(geaendert > 1, `smoothed by ${geaendert}`);
  // The two ways may differ by less than a tenth of what smoothing changed: after a change of 5,
  // by less than 0.5.
  assert.ok(abstand < 0.1 * geaendert, `${abstand} apart, after a change of ${geaendert}`);
});

test('people are told from the room behind them, beside the page', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await basis}/offline.html`);
  const [oben, mitte] = await seite.evaluate(async () => {
    const bild = new Image();
    bild.src = '/probe/sample6.jpg';
    await bild.decode();
    const klein = await createImageBitmap(bild, { resizeWidth: 256, resizeHeight: 205 });
    const arbeiter = new Worker('/masken/menschen.js');
    const antwort = new Promise<MessageEvent<ImageBitmap>>((da) => {
      arbeiter.onmessage = da;
    });
    // The bitmap is handed over, not copied, and cannot be used here afterwards. The answer's
    // handler is set before this, so no reply is missed.
    arbeiter.postMessage(klein, [klein]);
    // The canvas keeps its default size of 300 by 150. That cuts off the lower part of the mask,
    // but the rows measured below end at 150.
    const stift = document.createElement('canvas').getContext('2d')!;
    stift.drawImage((await antwort).data, 0, 0);
    /** How much of these rows is people, in per cent. */
    const anteil = (von: number, bis: number) => {
      const { data } = stift.getImageData(0, von, 256, bis - von);
      // Only each fourth byte counts, the alpha value: the mask is read by how opaque it is, not
      // by its colour.
      const deckung = data.reduce((summe, wert, i) => (i % 4 === 3 ? summe + wert : summe), 0);
      return Math.round((deckung / (255 * 256 * (bis - von))) * 100);
    };
    return [anteil(0, 20), anteil(110, 150)];
  });
  assert.ok(oben! < 10 && mitte! > 60, `${oben} % above their heads, ${mitte} % at their chests`);
});

test('people are found again after the system has taken the graphics chip away', async () => {
  const seite = await seiteMit('/effekte.js', 'VelmarisFX');
  const modelle = await seite.evaluate(async () => {
    let modelle = 0;
    /** Stands in for the real model, which takes long to load. */
    class SelfieSegmentation {
      empfangen = (_: { segmentationMask: HTMLCanvasElement }) => {};
      constructor() {
        modelle += 1;
      }
      setOptions() {}
      async initialize() {}
      onResults(empfangen: typeof this.empfangen) {
        this.empfangen = empfangen;
      }
      async send({ image }: { image: HTMLCanvasElement }) {
        this.empfangen({ segmentationMask: image });
      }
    }
    Object.assign(window, { SelfieSegmentation });
    const neue = () => Object.assign(document.createElement('canvas'), { width: 9, height: 9 });
    const freistellen = () => VelmarisFX.replaceBackground(neue());
    await freistellen();
    // The second call must reuse the model of the first, which is why the count is expected to be
    // 1 at this point.
    await freistellen();
    const vorher = modelle;
    // Who takes too many surfaces on the chip loses the oldest.
    const viele: unknown[] = [];
    // Browsers limit the number of live WebGL contexts and drop the oldest. The list holds on to
    // the new ones so that they are not collected, and the loop ends when a second model is built
    // or after 100 tries.
    while (modelle === vorher && viele.length < 100) {
      viele.push(neue().getContext('webgl'));
      // A pause of one task lets the page hear of a lost context before the next call.
      await new Promise((weiter) => setTimeout(weiter));
      await freistellen();
    }
    return [vorher, modelle];
  });
  assert.deepEqual(modelle, [1, 2]);
});
