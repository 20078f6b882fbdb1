/*
 * Checks the page's photo booth with a camera in the browser: a shot that succeeds, one broken off
 * by scrolling, and three ways of having no camera. A script put in before the page loads wraps
 * the camera request and keeps each track, so that a test can see whether the camera was really
 * turned off. Time stands still in the first two tests and is moved on by hand. Whether a print is
 * the sample or a real picture is told from a single pixel.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { neueSeite, seitenServer } from '../../../test/browser.ts';

declare global {
  interface Window {
    /** Every track that the page has asked for. */
    spuren: MediaStreamTrack[];
    /** Lets a camera that is asked for come; only where the test holds it back. */
    freigeben?: () => void;
  }
}

/** Notes the tracks of the camera; `zoegernd` holds them back until the test lets them go. */
async function mitKamera(seite: Page, zoegernd = false): Promise<void> {
  // Init scripts run before the page's own, so the booth already meets the wrapped request.
  await seite.addInitScript((warten) => {
    window.spuren = [];
    const geraete = navigator.mediaDevices;
    const fragen = geraete.getUserMedia.bind(geraete);
    geraete.getUserMedia = async (wunsch) => {
      // The request hangs here until the test calls `freigeben`, like a visitor who has not yet
      // answered the browser's question.
      if (warten) await new Promise<void>((los) => (window.freigeben = los));
      const strom = await fragen(wunsch);
      window.spuren.push(...strom.getTracks());
      return strom;
    };
  }, zoegernd);
}

/** Opens the page, where no countdown goes on unless the test lets it. */
async function stillOeffnen(seite: Page): Promise<void> {
  // The clock has to be replaced before the page loads, or its timers would run on real time.
  await seite.clock.install();
  await seite.goto(`${await seitenServer()}/muster/kameraszene`);
  await seite.clock.pauseAt(Date.now() + 3_600_000);
}

const kameraAus = (seite: Page) =>
  seite.waitForFunction(
    () => window.spuren.length > 0 && window.spuren.every((s) => s.readyState === 'ended'),
  );

/** The print's first pixel: the sample is nearly black there, the fake camera is not. */
const istBeispiel = (seite: Page) =>
  seite.locator('.abzug canvas').evaluate((leinwand: HTMLCanvasElement) => {
    const [r, g, b] = leinwand.getContext('2d')!.getImageData(0, 0, 1, 1).data;
    // The sample starts with #2a2620, whose brightest channel is 42 and thus under 60.
    return Math.max(r!, g!, b!) < 60;
  });

const hinunter = (seite: Page) => seite.evaluate(() => scrollTo(0, document.body.scrollHeight));

test('a shot shows the visitor, turns the camera off, and sends nothing', async () => {
  const { seite, fehler } = await neueSeite();
  await mitKamera(seite);
  await stillOeffnen(seite);
  const unterwegs: string[] = [];
  // Listening starts after the page has loaded, so only requests made during the shots are noted.
  seite.on('request', (anfrage) => unterwegs.push(anfrage.url()));
  for (const name of ['Foto machen', 'Noch einmal']) {
    await seite.getByRole('button', { name }).click();
    await seite.getByText('Gleich …').waitFor();
    assert.ok(await seite.locator('.abzug').isHidden());
    // The booth waits 700 ms and then counts three numbers of 820 ms each, 3160 ms together; 3200
    // gets just past that.
    await seite.clock.runFor(3200);
    await seite.locator('.abzug.da').waitFor();
    assert.equal(await istBeispiel(seite), false);
    await kameraAus(seite);
  }
  assert.deepEqual(unterwegs, []);
  assert.deepEqual(fehler, []);
});

test('scrolling away ends a shot: camera off, sample print, shutter free', async () => {
  for (const zoegernd of [false, true]) {
    const { seite, fehler } = await neueSeite({ viewport: { width: 390, height: 844 } });
    await mitKamera(seite, zoegernd);
    await stillOeffnen(seite);
    await seite.getByRole('button', { name: 'Foto machen' }).click();
    if (zoegernd) await seite.getByText('Kamera wird gefragt').waitFor();
    else {
      await seite.getByText('Gleich …').waitFor();
      // 800 ms is past the first wait of 700, so the shot is broken off in the middle of the
      // countdown.
      await seite.clock.runFor(800);
      await seite.locator('.zaehler.an').waitFor();
    }
    await hinunter(seite);
    await seite.locator('.abzug.da').waitFor();
    assert.ok(await seite.getByRole('button', { name: 'Noch einmal' }).isEnabled());
    assert.equal(await istBeispiel(seite), true);
    // A camera that comes only now is turned off at once.
    await seite.evaluate(() => window.freigeben?.());
    await kameraAus(seite);
    assert.deepEqual(fehler, []);
  }
});

test('without a camera there is a sample print, and a line says why', async () => {
  const adresse = `${await seitenServer()}/muster/kameraszene`;
  const faelle: [string, () => void, RegExp][] = [
    [
      'refused',
      () => {
        navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('no'));
      },
      /^Ohne Kamera geht es auch/,
    ],
    [
      'none',
      () => Object.defineProperty(navigator, 'mediaDevices', { value: undefined }),
      /^Dieses Gerät meldet keine Kamera/,
    ],
    [
      'insecure',
      () => Object.defineProperty(window, 'isSecureContext', { value: false }),
      /nur über HTTPS frei/,
    ],
  ];
  for (const [name, vorher, satz] of faelle) {
    // With reduced motion there is no countdown and no flash, so the print comes without a clock
    // to move.
    const { seite } = await neueSeite({ reducedMotion: 'reduce' });
    await seite.addInitScript(vorher);
    await seite.goto(adresse);
    await seite.getByRole('button', { name: 'Foto machen' }).click();
    await seite.locator('.abzug.da').waitFor();
    assert.match((await seite.locator('.ausloeser-hinweis').textContent()) ?? '', satz, name);
    assert.equal(await istBeispiel(seite), true, name);
  }
});
