/*
 * Runs the booth in a browser whose clock stands still until a test moves it, and checks what the
 * screens do when guests come, stay or leave. A painted canvas stands in for the camera, and a
 * small object in the page holds its grey and the faces that the page is told of. The tests change
 * that object, let seconds pass and then look which screen or layer shows. They all share one
 * page, so the screen, the settings, the grey and the time that one test leaves are where the next
 * one begins, and their order matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { schranke } from '../../test/bis.ts';
import { boothprobe } from '../../test/booth.ts';
import type { SchirmId } from './seite/schirme.ts';

interface Buehne {
  /** The distances of the eyes that the camera sees, as a share of its picture. */
  gesichter: number[];
  /** The grey that fills the camera's picture. */
  grau: number;
}

/** In the page: a camera and a face model that the test holds in its hands. */
function buehneBauen(): void {
  // The tests write into this very object instead of replacing it, so the painter and the face
  // model below see new values at once.
  const buehne: Buehne = { gesichter: [], grau: 0 };
  const leinwand = Object.assign(document.createElement('canvas'), { width: 64, height: 36 });
  const stift = leinwand.getContext('2d')!;
  const strom = leinwand.captureStream(30);
  const malen = () => {
    stift.fillStyle = `rgb(${buehne.grau} ${buehne.grau} ${buehne.grau})`;
    stift.fillRect(0, 0, 64, 36);
  };
  Object.assign(window, { buehne, malen });
  // A copy of the picture takes real time, which a halted clock does not wait for.
  Reflect.deleteProperty(window, 'VideoFrame');
  // The page's own clock may stand still, the camera does not.
  const echt = Reflect.get(window, 'echteUhr') as typeof setInterval;
  // The canvas stream sends a picture only when something is drawn, so it is painted again and
  // again, also while the grey stays the same.
  echt(malen, 50);
  navigator.mediaDevices.getUserMedia = async () => strom;
  // A model that is ready at once and reports the distances the test has set, whatever the picture
  // shows.
  const masken = {
    laden: async () => true,
    bereit: () => true,
    zaehlen: () => buehne.gesichter,
  };
  // The empty setter swallows an assignment by the page, so that no real face model can take the
  // place of this one.
  Object.defineProperty(window, 'VelmarisMasken', { get: () => masken, set() {} });
}

/** In the page: whether the camera's picture has this grey already. */
function kameraZeigt(grau: number): boolean {
  const stift = document.createElement('canvas').getContext('2d')!;
  stift.drawImage(document.querySelector('video')!, 0, 0, 1, 1);
  // The whole picture is shrunk to one pixel, and its red is enough because grey has three equal
  // parts. The tolerance allows for colours that shift a little on their way through the video.
  return Math.abs(stift.getImageData(0, 0, 1, 1).data[0]! - grau) < 10;
}

const probe = (async () => {
  const booth = await boothprobe({
    async vorab(seite) {
      await seite.addInitScript(() => {
        // The real setInterval has to be kept before the clock is installed, which puts its own in
        // that place; buehneBauen() paints with the kept one.
        Object.assign(window, { echteUhr: window.setInterval.bind(window) });
      });
      await seite.clock.install({ time: new Date('2026-06-20T18:00:00') });
      await seite.addInitScript(buehneBauen);
    },
  });
  const { seite, fenster } = booth;
  // The camera has to deliver its first picture while the page's clock still runs.
  await seite.waitForFunction(() => document.querySelector('video')!.videoWidth > 0);
  // From here on the page's time passes only where a test lets it.
  await seite.clock.pauseAt(new Date('2026-06-20T18:01:00'));
  return {
    ...booth,
    async buehne(neu: Partial<Buehne>) {
      await seite.evaluate((neu) => void Object.assign(Reflect.get(window, 'buehne'), neu), neu);
      // A new grey reaches the video in real time. Without this wait the clock could run on while
      // the page still sees the old picture. Faces need none, as they are read straight from the
      // object.
      while (neu.grau !== undefined && !(await seite.evaluate(kameraZeigt, neu.grau)));
    },
    vergehen: (sekunden: number) => seite.clock.runFor(sekunden * 1000),
    jetzt: () => seite.getAttribute('body', 'data-schirm'),
    // Puts a blank picture in the place of a capture, so a result can be shown without a
    // countdown.
    ergebnisZeigen: () =>
      fenster.evaluate((f) => {
        const dataUrl = document.createElement('canvas').toDataURL('image/jpeg');
        f.lastCapture = { dataUrl, type: 'image', isStrip: false };
        Reflect.get(f, 'showReview')();
      }),
    zeigen: (id: SchirmId) => fenster.evaluate((f, id) => f.show(id), id),
    sichtbar: (id: string) => seite.isVisible(`#${id}`),
  };
})();

test('a guest who steps up starts the round, and one who leaves ends it', async () => {
  const { seite, buehne, vergehen, jetzt, zeigen, einstellen } = await probe;
  await einstellen({ anwesenheit: { enabled: true, empfindlichkeit: 'hoch' } });
  await vergehen(1);
  // Somebody walks past far behind; then comes near, turns away, and comes back.
  for (const [gesichter, sekunden] of [
    [[0.03], 3],
    [[0.06], 1],
    [[], 1],
    [[0.06, 0.03], 1],
  ] as const) {
    await buehne({ gesichter: [...gesichter] });
    await vergehen(sekunden);
    assert.equal(await jetzt(), 'attractScreen', String(gesichter));
  }
  // The near face has now been there for 1 s in the loop and 1 s here, and these two in a row
  // start the round. The second before the guest turned away doesn't count.
  await vergehen(1);
  assert.equal(await jetzt(), 'startScreen');
  await buehne({ gesichter: [] });
  await vergehen(18);
  assert.equal(await jetzt(), 'startScreen');
  // 18 s without a face were too short, 22 s are enough.
  await vergehen(4);
  assert.equal(await jetzt(), 'attractScreen');
  // Whoever touches is there, also where the camera finds no face.
  await zeigen('startScreen');
  // Three touches 15 s apart make 45 s, far more than an empty place is given, so each touch has
  // to begin the wait anew.
  for (let i = 0; i < 3; i++) {
    await seite.dispatchEvent('body', 'pointerdown');
    await vergehen(15);
  }
  assert.equal(await jetzt(), 'startScreen');
  // With the 15 s after the last touch this makes 23 s.
  await vergehen(8);
  assert.equal(await jetzt(), 'attractScreen');
});

test('without guests the screen goes dark; at night only a touch wakes it', async () => {
  const { seite, buehne, vergehen, jetzt, sichtbar, einstellen } = await probe;
  const nacht = { enabled: true, von: '22:00', bis: '08:00' };
  await einstellen({
    anwesenheit: { enabled: true, verzoegerungS: 9, standby: { enabled: true, nachMin: 1, nacht } },
    playlist: { enabled: true, slides: [{ type: 'text', title: 'Torte um acht' }] },
  });
  await vergehen(30);
  assert.deepEqual([await sichtbar('adOverlay'), await sichtbar('standbyEbene')], [true, false]);
  // 30 s and 40 s make 70 s, past the one minute after which the screen goes dark; until then the
  // slides run.
  await vergehen(40);
  assert.deepEqual([await sichtbar('adOverlay'), await sichtbar('standbyEbene')], [false, true]);
  // The last digit stays open because the tests before have moved the clock on.
  assert.match((await seite.textContent('#standbyUhr')) ?? '', /^18:0\d$/);
  assert.equal(await sichtbar('attractTitle'), false, 'nobody draws what lies below');
  await buehne({ gesichter: [0.06] });
  await vergehen(2);
  assert.equal(await sichtbar('standbyEbene'), false);
  await buehne({ gesichter: [] });

  // This sets the hour without running the timers in between. 23:30 lies in a night that goes from
  // 22:00 over midnight to 08:00.
  await seite.clock.setSystemTime(new Date('2026-06-20T23:30:00'));
  await vergehen(1);
  assert.equal(await sichtbar('standbyEbene'), true);
  await buehne({ gesichter: [0.06] });
  // By day 2 s with this face were enough to wake the screen; at night 10 s change nothing.
  await vergehen(10);
  assert.equal(await sichtbar('standbyEbene'), true);
  await buehne({ gesichter: [] });
  await seite.touchscreen.tap(300, 300);
  assert.equal(await sichtbar('standbyEbene'), false);
  // The tap only woke the screen; it didn't press the start screen below, which would have led on.
  assert.equal(await jetzt(), 'attractScreen');
  await vergehen(59);
  assert.equal(await sichtbar('standbyEbene'), false);
  // 59 s after the touch the screen was still awake, after 124 s it is dark again.
  await vergehen(65);
  assert.equal(await sichtbar('standbyEbene'), true);
  await einstellen({ anwesenheit: { enabled: false }, playlist: { enabled: false } });
  assert.deepEqual([await sichtbar('standbyEbene'), await sichtbar('attractTitle')], [false, true]);
});

test('a screen that its guest has left goes back to the start, whatever shows', async () => {
  const { buehne, vergehen, jetzt, zeigen, fenster } = await probe;
  const schirme: SchirmId[] = ['galleryScreen', 'startScreen', 'consentScreen', 'qrScreen'];
  for (const schirm of schirme) {
    await zeigen(schirm);
    await vergehen(88);
    assert.equal(await jetzt(), schirm);
    // 88 s and 4 s enclose the limit, which lies at about 90 s for each of these screens.
    await vergehen(4);
    assert.equal(await jetzt(), 'attractScreen', schirm);
  }
  // A guest who moves is still there.
  await zeigen('qrScreen');
  await vergehen(80);
  await buehne({ grau: 200 });
  // 160 s on this screen are far over the limit, so the movement halfway has begun the wait anew.
  await vergehen(80);
  assert.equal(await jetzt(), 'qrScreen');
  // But dancers behind an empty place don't keep a stranger's picture for ever.
  for (const grau of [0, 200, 0]) {
    await buehne({ grau });
    // The grey changes every 45 s, so stillness can't be what ends the screen. After 160 s and
    // another 135 s the movement no longer holds it.
    await vergehen(45);
  }
  assert.equal(await jetzt(), 'attractScreen');
  // The operator wants the code to stay.
  await zeigen('qrScreen');
  const bleiben = (sekunden: number) =>
    fenster.evaluate(
      (f, s) => void Object.assign(f.SETTINGS.teilen, { bleibtSekunden: s }),
      sekunden,
    );
  await bleiben(300);
  await vergehen(200);
  assert.equal(await jetzt(), 'qrScreen');
  // 200 s have passed already, more than a screen gets without the operator's wish, so it ends
  // almost at once.
  await bleiben(0);
  await vergehen(2);
  assert.equal(await jetzt(), 'attractScreen');
});

test('slides run over the start screen alone, however still a guest stands', async () => {
  const { seite, vergehen, jetzt, sichtbar, zeigen, ergebnisZeigen, einstellen } = await probe;
  await einstellen({ playlist: { enabled: true, slides: [{ type: 'text', title: 'Torte' }] } });
  await ergebnisZeigen();
  for (const schirm of ['liveScreen', 'reviewScreen', 'qrScreen'] as const) {
    await zeigen(schirm);
    await vergehen(60);
    assert.equal(await sichtbar('adOverlay'), false, schirm);
  }
  // The code has now stood for 60 s and 35 s. The booth went back after about 90 s, and the slides
  // are already running.
  await vergehen(35);
  assert.deepEqual([await jetzt(), await sichtbar('adOverlay')], ['attractScreen', true]);
  // The touch that ends them presses nothing below.
  await seite.touchscreen.tap(300, 300);
  assert.deepEqual([await jetzt(), await sichtbar('adOverlay')], ['attractScreen', false]);
  await vergehen(20);
  assert.equal(await sichtbar('adOverlay'), true);
  // The remote control takes a photo without a touch.
  await zeigen('liveScreen');
  assert.equal(await sichtbar('adOverlay'), false);
  await einstellen({ playlist: { enabled: false } });
});

test('a print that runs ends before the booth goes back', async () => {
  const { seite, vergehen, jetzt, tippen, ergebnisZeigen } = await probe;
  await ergebnisZeigen();
  // Holds the print request back until the test opens it, so the print lasts as long as the test
  // likes.
  const drucker = schranke();
  await seite.route('**/api/print', async (weg) => {
    await drucker.offen;
    await weg.continue();
  });
  // The wait is set up before the tap, or a quick request could slip by unseen.
  const unterwegs = seite.waitForRequest('**/api/print');
  await tippen('printBtn');
  await unterwegs;
  await vergehen(120);
  assert.equal(await jetzt(), 'reviewScreen');
  drucker.oeffnen();
  // The button can be pressed again once the page has done with the print; only then may the wait
  // be measured.
  await seite.waitForSelector('#printBtn:enabled');
  await vergehen(85);
  assert.equal(await jetzt(), 'reviewScreen');
  // 85 s and 8 s, counted from the end of the print and not from the last touch.
  await vergehen(8);
  assert.equal(await jetzt(), 'attractScreen');
});

test('movement before the start screen starts a round, a single flicker does not', async () => {
  const { buehne, vergehen, jetzt, zeigen, tippen, einstellen, fehler } = await probe;
  await zeigen('attractScreen');
  await einstellen({ bewegungsstart: { enabled: true, schwelle: 12 } });
  const bewegen = async (grau: number) => {
    await buehne({ grau });
    await vergehen(0.6);
  };
  // The test before left the grey at 0, so this changes, rests, changes and rests: never two
  // changes in a row.
  for (const grau of [200, 200, 0, 0]) await bewegen(grau);
  assert.equal(await jetzt(), 'attractScreen');
  // Two changes in a row, 0.6 s apart, are a movement.
  for (const grau of [200, 0]) await bewegen(grau);
  assert.equal(await jetzt(), 'startScreen');

  // Who goes back and stays has said no; who comes later is somebody else.
  await tippen('toAttract');
  for (const grau of [200, 0, 200, 0]) await bewegen(grau);
  assert.equal(await jetzt(), 'attractScreen');
  // After 31 quiet seconds two changes are enough again, where four did nothing right after the
  // way back.
  await vergehen(31);
  for (const grau of [200, 0]) await bewegen(grau);
  assert.equal(await jetzt(), 'startScreen');
  assert.deepEqual(fehler, []);
});

test('a start screen that nobody touches speaks its own language again and knows the day', async () => {
  const { seite, einstellen, vergehen, zeigen } = await probe;
  const sprache = () => seite.getAttribute('html', 'lang');
  await einstellen({ gaststil: 'neutral', bewegungsstart: { enabled: false } });
  await zeigen('attractScreen');
  await seite.tap('#boxSprache >> text=EN');
  await vergehen(80);
  assert.equal(await sprache(), 'en');
  await vergehen(15);
  assert.equal(await sprache(), 'de');

  const tag = () => seite.textContent('.gs-klein');
  // The second test set the clock to 23:30, and the seconds run since then add up to about 26
  // minutes. Some four minutes more in the tests before would already turn the day here.
  assert.equal(await tag(), 'Samstag, 20. Juni');
  // The jump runs a due timer at most once, so the page has to read the date again and can't count
  // the hours.
  await seite.clock.fastForward('24:00:00');
  assert.equal(await tag(), 'Sonntag, 21. Juni');
});
