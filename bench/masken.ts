import { resolve } from 'node:path';
import { context } from 'esbuild';
import type {} from '../src/masken/public/masken/masken.ts';
import { browserStarten, type Melden, seitenspeicher } from './hilfen.ts';

const SEKUNDEN = 6;
const RUNDEN = Number(process.env.RUNDEN) || 200;

/** What the page keeps for the measurement. */
type Fenster = { kosten: { ms: number; bilder: number }; kamera: HTMLVideoElement };

/** Runs in the page before its scripts: adds up what display frames and answers of workers cost. */
function zeitenNehmen() {
  const kosten = { ms: 0, bilder: 0 };
  Object.assign(window, { kosten });
  const messen = (tun: (ereignis: never) => void) => (ereignis: unknown) => {
    const beginn = performance.now();
    tun(ereignis as never);
    // A canvas paints later, when somebody looks; that time counts too.
    document.querySelector<HTMLCanvasElement>('#ebene')?.getContext('2d')?.getImageData(0, 0, 1, 1);
    kosten.ms += performance.now() - beginn;
  };
  const bild = window.requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (tun) => {
    kosten.bilder += 1;
    return bild(messen(tun));
  };
  const { set } = Object.getOwnPropertyDescriptor(Worker.prototype, 'onmessage')!;
  Object.defineProperty(Worker.prototype, 'onmessage', {
    set(tun) {
      set?.call(this, messen(tun));
    },
  });
}

/** Runs in the page: four people in front of a camera of 640×480, each with a costume. */
async function tragen({ foto, sekunden }: { foto: string; sekunden: number }) {
  const masken = window.VelmarisMasken!;
  const { kosten } = window as unknown as Fenster;
  const bild = new Image();
  bild.src = foto;
  await bild.decode();
  const kamera = document.createElement('canvas');
  Object.assign(kamera, { width: 640, height: 480 });
  const stift = kamera.getContext('2d')!;
  const video = document.createElement('video');
  Object.assign(video, { muted: true, srcObject: kamera.captureStream(30) });
  let i = 0;
  // They sway, so that every answer moves the costumes.
  setInterval(() => stift.drawImage(bild, 4 * Math.sin(i++ / 5), 0, 640, 480), 33);
  await video.play();
  Object.assign(window, { kamera: video });
  const ebene = document.createElement('canvas');
  ebene.id = 'ebene';
  document.body.append(ebene);

  const wahl = masken.gruppenWahl('koenigshof')!;
  await masken.vorladen('mix' in wahl ? wahl.mix : []);
  masken.live({ video, leinwand: ebene, wahl: () => wahl });
  while (masken.gesichter < 4) await new Promise((weiter) => setTimeout(weiter, 50));
  Object.assign(kosten, { ms: 0, bilder: 0 });
  const erkennung: number[] = [];
  for (let s = 0; s < sekunden; s++) {
    await new Promise((weiter) => setTimeout(weiter, 1000));
    erkennung.push(masken.messwerte().msErkennung);
  }
  const { ms, bilder } = kosten;
  return { jeBild: ms / bilder, erkennung: erkennung.sort((a, b) => a - b)[sekunden >> 1] ?? 0 };
}

/**
 * Runs in the page: draws pictures of the camera until the browser has as many of them as it ever
 * keeps. Without a graphics chip that is some hundred MB, whoever draws them.
 */
async function vorratFuellen() {
  const { kamera } = window as unknown as Fenster;
  const stift = new OffscreenCanvas(640, 480).getContext('2d')!;
  for (let i = 0; i < 500; i++) {
    await new Promise((weiter) => kamera.requestVideoFrameCallback(weiter));
    stift.drawImage(kamera, 0, 0);
  }
}

/** Runs in the page: rounds with another costume each, a photo from the camera and one from a reflex. */
async function runden(anzahl: number) {
  const masken = window.VelmarisMasken!;
  const { kamera: video } = window as unknown as Fenster;
  const ebene = document.querySelector<HTMLCanvasElement>('#ebene')!;
  const kostueme = Object.keys(masken.KOSTUEME);
  for (let i = 0; i < anzahl; i++) {
    const wahl = { kostuem: kostueme[i % kostueme.length]! };
    masken.live({ video, leinwand: ebene, wahl: () => wahl });
    const foto = document.createElement('canvas');
    Object.assign(foto, { width: 640, height: 480 });
    const stift = foto.getContext('2d')!;
    stift.drawImage(video, 0, 0);
    masken.fuersFoto(stift, video, wahl, { x: 0, y: 0, s: 1 });
    if (i % 4 === 0) masken.aufBild(foto, stift, wahl);
    foto.toDataURL('image/jpeg', 0.92);
    await new Promise((weiter) => setTimeout(weiter, 50));
    masken.stopp();
  }
}

export default async function (melden: Melden) {
  const server = await context({});
  const { port } = await server.serve({ servedir: 'dist/public', host: '127.0.0.1' });
  const browser = await browserStarten();
  try {
    const seite = await browser.newPage();
    await seite.addInitScript(zeitenNehmen);
    const foto = resolve('node_modules/@vladmandic/face-api/demo/sample6.jpg');
    await seite.route('**/leute.jpg', (anfrage) => anfrage.fulfill({ path: foto }));
    await seite.goto(`http://127.0.0.1:${port}/offline.html`);
    await seite.addScriptTag({ url: '/masken/masken.js', type: 'module' });
    await seite.waitForFunction(() => 'VelmarisMasken' in window);
    const werte = await seite.evaluate(tragen, { foto: '/leute.jpg', sekunden: SEKUNDEN });
    melden(
      'costumes on four faces: drawing and tracking per frame / the model',
      werte.jeBild / werte.erkennung,
      0.25,
    );
    if (process.env.EINZELN) console.table(werte);

    const cdp = await seite.context().newCDPSession(seite);
    // Every costume is drawn once, and the photo's hands are found for the first time.
    await seite.evaluate(runden, 60);
    await seite.evaluate(vorratFuellen);
    const vorher = await seitenspeicher(browser, cdp);
    await seite.evaluate(runden, RUNDEN);
    const nachher = await seitenspeicher(browser, cdp);
    melden(`memory after ${RUNDEN} more rounds with costumes / before`, nachher / vorher, 1.1);
  } finally {
    await browser.close();
    await server.dispose();
  }
}
