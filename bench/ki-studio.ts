/*
 * Measures how quickly the studio page answers while it holds a photo of 4000 by 3000 pixels. The
 * default function uploads the photo, has a crown put on it and then runs the measuring functions
 * inside the page, which hand back milliseconds. Two ratios go to `melden`: the slider's delay
 * against a fixed limit, and the page's longest silence during a download against a plain drawing
 * on the same machine.
 */
import { resolve } from 'node:path';
import sharp from 'sharp';
import { boxStarten, browserStarten, type Melden, mitte, senden } from './hilfen.ts';

/** The longest that a finger may wait for the picture that its slider changes. */
const ANTWORT_MS = 100;

/** People, as a camera of twelve megapixels has them. */
async function foto(): Promise<string> {
  const leute = resolve('node_modules/@vladmandic/face-api/demo/sample4.jpg');
  const bild = await sharp(leute).resize(4000, 3000, { fit: 'cover' }).jpeg().toBuffer();
  return `data:image/jpeg;base64,${bild.toString('base64')}`;
}

/** Runs in the page: moves the slider, and waits each time for the picture's pixels. */
async function ziehen() {
  const regler = document.querySelector<HTMLInputElement>('#pult input[type="range"]')!;
  const nachher = document.querySelector<HTMLCanvasElement>('#nachher')!;
  const zeiten: number[] = [];
  for (let wert = 20; wert <= 90; wert += 5) {
    const beginn = performance.now();
    regler.valueAsNumber = wert;
    regler.dispatchEvent(new Event('input', { bubbles: true }));
    // Reading even one pixel makes the browser finish the drawing queued on this canvas, so that
    // work falls inside the measured time.
    nachher.getContext('2d')!.getImageData(0, 0, 1, 1);
    zeiten.push(performance.now() - beginn);
    await new Promise((weiter) => setTimeout(weiter, 30));
  }
  regler.dispatchEvent(new Event('change', { bubbles: true }));
  return zeiten;
}

/**
 * Functions given to `evaluate` cannot see this module's variables, so `horchen` leaves its result
 * on the window for a later call.
 */
type Fenster = { stille(): number };

/** Runs in the page: how long it did not answer at most until `stille` is asked for. */
function horchen() {
  const { port1, port2 } = new MessageChannel();
  let zuletzt = performance.now();
  let laengste = 0;
  // Each message sends the next one, so they follow closely while the page is idle. A task that
  // blocks for 300 ms holds the next message back and shows as a gap of about 300.
  port1.onmessage = () => {
    const jetzt = performance.now();
    laengste = Math.max(laengste, jetzt - zuletzt);
    zuletzt = jetzt;
    port2.postMessage(0);
  };
  port2.postMessage(0);
  (window as unknown as Fenster).stille = () => {
    // Ends the endless exchange; otherwise the loops of earlier rounds would run on beside the new
    // one.
    port1.close();
    return laengste;
  };
}

/** Runs in the page: the photo drawn once in the result's size, and its pixels read. */
async function nurZeichnen() {
  const bild = new Image();
  // Turns the address of the small picture into that of the large one: `a-klein.jpg?v=3` becomes
  // `a.jpg`.
  bild.src = document
    .querySelector<HTMLImageElement>('[aria-current] img')!
    .src.replace(/-klein|\?.*/g, '');
  await bild.decode();
  const flaeche = document.createElement('canvas');
  Object.assign(flaeche, { width: 2400, height: 1800 });
  const stift = flaeche.getContext('2d', { willReadFrequently: true })!;
  stift.imageSmoothingQuality = 'high';
  const zeiten: number[] = [];
  for (let i = 0; i < 5; i++) {
    const beginn = performance.now();
    stift.drawImage(bild, 0, 0, 2400, 1800);
    stift.getImageData(0, 0, 2400, 1800);
    zeiten.push(performance.now() - beginn);
  }
  return zeiten;
}

export default async function (melden: Melden) {
  const box = await boxStarten();
  const browser = await browserStarten();
  try {
    const basis = `http://127.0.0.1:${box.port}`;
    await senden(basis, '/api/photos', { image: await foto() });
    const seite = await browser.newPage({ viewport: { width: 1440, height: 900 } });
    await seite.goto(`${basis}/ki-studio.html`);
    await seite.locator('#bild').waitFor();
    // Also passes at once when no such element exists.
    const fertig = () => seite.locator('.st-laeuft').waitFor({ state: 'hidden' });
    await seite.keyboard.press('4');
    await seite.getByRole('button', { name: 'Krone aufs Foto setzen' }).click();
    await fertig();
    await seite.keyboard.press('2');

    const zeiten = await seite.evaluate(ziehen);
    melden(
      'studio, 12 megapixels: skin slider with costumes on / 100 ms',
      mitte(zeiten) / ANTWORT_MS,
      1,
    );
    await fertig();

    const pausen: number[] = [];
    for (let i = 0; i < 5; i++) {
      await seite.evaluate(horchen);
      // Starts to wait before the click, since a download that began earlier would be missed.
      const datei = seite.waitForEvent('download');
      await seite.getByRole('button', { name: 'Ergebnis herunterladen' }).click();
      await datei;
      pausen.push(await seite.evaluate(() => (window as unknown as Fenster).stille()));
    }
    const bloss = await seite.evaluate(nurZeichnen);
    if (process.env.EINZELN) console.log({ zeiten, pausen, bloss });
    melden(
      '  its full result: the longest silence of the page / one bare drawing',
      mitte(pausen) / mitte(bloss),
      2,
    );
  } finally {
    await browser.close();
    await box.ende();
  }
}
