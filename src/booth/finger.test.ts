/*
 * Sends raw touches to a real booth page and checks which of them count as a press. One booth is
 * started when the module loads, and the tests share it through the promise `probe`, so settings
 * and the open screen carry over from one test to the next. Touches go through the DevTools
 * protocol with one point per message, which lets fingers go down and up separately. `aufsetzen`
 * and `abheben` share the stack of fingers that are down, and `mitte` supplies the points to
 * touch.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';

type Punkt = readonly [x: number, y: number];

/** A booth that is touched by fingers, each of which goes down and up by itself. */
const probe = boothprobe().then(async (booth) => {
  const { seite } = booth;
  const glas = await seite.context().newCDPSession(seite);
  const senden = (type: 'touchStart' | 'touchEnd', id: number, [x, y]: Punkt) =>
    glas.send('Input.dispatchTouchEvent', { type, touchPoints: [{ id, x, y }] });
  // The fingers that are down. The id of a finger is its place in this stack, counted from 1.
  const unten: Punkt[] = [];
  const mitte = async (id: string): Promise<Punkt> => {
    // A screen that has only just come takes no touches yet.
    await seite.waitForFunction((id) => {
      const { x, y, width, height } = document.getElementById(id)!.getBoundingClientRect();
      // The centre may hit a child of the element, so `closest` climbs up to it. While something
      // else lies there, the result is empty and the wait goes on.
      return document.elementFromPoint(x + width / 2, y + height / 2)?.closest(`#${id}`);
    }, id);
    const { x, y, width, height } = (await seite.locator(`#${id}`).boundingBox())!;
    return [x + width / 2, y + height / 2];
  };
  const jetzt = () => seite.getAttribute('body', 'data-schirm');
  return {
    ...booth,
    mitte,
    jetzt,
    async aufsetzen(...punkte: Punkt[]) {
      // `push` returns the new length, which becomes the id: 1 for the first finger, 2 for the
      // second.
      for (const punkt of punkte) await senden('touchStart', unten.push(punkt), punkt);
    },
    /** Lifts the newest finger first. */
    async abheben(anzahl = unten.length) {
      // The length is read before `pop` shortens the stack, so each finger goes up with the id it
      // came down with: of three, 3, then 2, then 1.
      for (let i = 0; i < anzahl; i++) await senden('touchEnd', unten.length, unten.pop()!);
    },
  };
});

test('a touch that closes a sheet presses nothing below it', async () => {
  const { seite, fenster, jetzt, mitte, aufsetzen, abheben, aufnehmen, einstellen } = await probe;
  await einstellen({ kiosk: { pin: '2468' } });
  await einstellen({ aktionen: { liste: ['verwerfen', 'drucken', 'teilen'], gross: 'teilen' } });
  await aufnehmen('photo');
  // Measured before the sheet opens, since `mitte` waits until the point hits the button itself.
  const verwerfen = await mitte('verwerfenBtn');
  await fenster.evaluate((f) => f.VLPlus.zumMenue());
  const blatt = seite.locator('.pin-blatt');
  await blatt.waitFor();
  // What has only just opened stays open for a moment. The next finger comes before the browser's click.
  while (await blatt.isVisible()) {
    // Started together without waiting for replies. Each call runs to its first `await` at once,
    // so the order is: finger 1 down, finger 1 up, the next finger down, again with id 1.
    await Promise.all([aufsetzen(verwerfen), abheben(), aufsetzen([20, 300])]);
    await abheben();
  }
  assert.equal(await jetzt(), 'reviewScreen');
  // The counter-check: without the sheet, the same point does press the button.
  await aufsetzen(verwerfen);
  await abheben();
  assert.equal(await jetzt(), 'attractScreen');
});

test('a flat hand presses once, and a hand that rests keeps nobody from the shutter', async () => {
  const { fenster, seite, jetzt, mitte, aufsetzen, abheben, schirm, einstellen } = await probe;
  const [x, y] = await mitte('touchHint');
  await aufsetzen([x, y], [x - 60, y - 40], [x - 20, y - 50], [x + 20, y - 50], [x + 60, y - 30]);
  await abheben();
  assert.equal(await jetzt(), 'startScreen');

  await fenster.evaluate((f) => f.show('liveScreen'));
  // The resting hand is finger 1, the one on the shutter finger 2, so `abheben(1)` lifts just the
  // latter.
  await aufsetzen([40, 300]);
  await aufsetzen(await mitte('shutter'));
  await abheben(1);
  await schirm('reviewScreen');
  await abheben();

  // Two at once: the first decides.
  await aufsetzen(await mitte('printBtn'), await mitte('verwerfenBtn'));
  await abheben();
  await schirm('attractScreen');
  await einstellen({
    survey: { enabled: true, consent: { enabled: true, text: '' }, questions: [] },
  });
  await fenster.evaluate((f) => Reflect.get(f, 'startFlow')());
  const haken = await mitte('consentRow');
  // Two fingers 30 pixels apart on one row: two presses would tick the box and untick it again.
  await aufsetzen(haken, [haken[0] + 30, haken[1]]);
  await abheben();
  assert.equal(await seite.isChecked('#consentBox'), true);
});

test('who still taps when the photo comes presses nothing on it', async () => {
  const { fenster } = await probe;
  const nimmtAn = await fenster.evaluate((f) => {
    f.show('reviewScreen');
    const schirm = f.document.getElementById('reviewScreen')!;
    const [ruhe] = schirm.getAnimations();
    // Sets the clock of the animation instead of waiting: before its start and at 700 ms the
    // screen takes no touches, at 1100 ms it does.
    return [-1, 700, 1100].map((ms) => {
      ruhe!.currentTime = ms;
      return f.getComputedStyle(schirm).pointerEvents !== 'none';
    });
  });
  assert.deepEqual(nimmtAn, [false, false, true]);
});
