/*
 * Drives the booth page in a browser with a fake camera and checks what comes out of the camera
 * path: photo frames, live layers, clips, and the change between webcam and reflex. Most tests
 * share one booth through `probe`, so settings, page globals and the open screen carry over, and a
 * test has to set what it relies on. `bild` looks at a finished frame and `kulisseLive` at the
 * live layer, both by a pixel near the corner. The last two tests start booths of their own,
 * because their scripts must be in the page before its code runs.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { alsDatenadresse, haengendesBild, testbild } from '../../test/bilder.ts';
import { boothprobe } from '../../test/booth.ts';
import { gesagt } from '../../test/browser.ts';

/**
 * Started once while the module loads; helpers and tests await this same promise, so a page global
 * swapped in one test is still swapped in the next unless it is put back.
 */
const probe = boothprobe();

/** Takes a frame and says its size and the colour of its corner. */
async function bild(): Promise<{ masse: string; ecke: string }> {
  const { fenster } = await probe;
  return fenster.evaluate(async (f) => {
    const flaeche = await f.bildHolen();
    // Two pixels in from the edge, with the alpha value dropped, so white paper reads as "255 255
    // 255".
    const [r, g, b] = flaeche.getContext('2d')!.getImageData(2, 2, 1, 1).data;
    return { masse: `${flaeche.width}×${flaeche.height}`, ecke: [r, g, b].join(' ') };
  });
}

/** Waits until the live picture has this backdrop in its corner. */
async function kulisseLive(masse: string, ecke: string): Promise<void> {
  const { seite, fenster } = await probe;
  await fenster.evaluate((f) => f.show('liveScreen'));
  await seite.waitForFunction((soll) => {
    const ebene = document.querySelector<HTMLCanvasElement>('#hintergrundLive')!;
    const [r, g, b, a] = ebene.getContext('2d')!.getImageData(2, 2, 1, 1).data;
    // Size, colour and alpha are compared as one text, such as "640×360 255 255 255 255". A layer
    // that still has its old size, or is still transparent, does not match and the wait goes on.
    return `${ebene.width}×${ebene.height} ${r} ${g} ${b} ${a}` === soll;
  }, `${masse} ${ecke}`);
  // The live screen was opened just for this look, so the caller gets the attract screen
  // afterwards.
  await fenster.evaluate((f) => f.show('attractScreen'));
}

test('costumes are measured in the picture that the guest gets, however busy the page is', async () => {
  const { fenster, schirm } = await probe;
  // Only a picture on the screen goes on while the page is busy.
  await fenster.evaluate((f) => f.show('liveScreen'));
  await schirm('liveScreen');
  const abweichung = await fenster.evaluate(async (f) => {
    const echte = f.VelmarisMasken!;
    // Stays at -1 if the costume step is never reached, which the assertion below tells apart from
    // a perfect match of 0.
    let groesste = -1;
    f.VelmarisMasken = {
      ...echte,
      // Stands in for drawing the costume. It compares the photo already on the canvas with the
      // camera picture that is handed over for measuring the faces.
      fuersFoto(stift, kamera, _wahl, lage) {
        // Meanwhile the camera shows other pictures.
        for (const bis = performance.now() + 400; performance.now() < bis; );
        // In this mode drawing yields the distance between the two pictures, so equal pixels turn
        // black.
        stift.globalCompositeOperation = 'difference';
        stift.drawImage(kamera, lage!.x, lage!.y);
        const { width, height } = stift.canvas;
        const { data } = stift.getImageData(0, 0, width, height);
        // Keeps the largest colour value. Every fourth byte is alpha, which stays at 255 for an
        // opaque picture and would hide the result, so it is skipped.
        groesste = data.reduce((g, wert, i) => (i % 4 === 3 ? g : Math.max(g, wert)), 0);
      },
    };
    f.maskenWahl = { kostuem: 'party' };
    await f.bildHolen();
    // Costume choice and module go back before the page is left, since the later tests use the
    // same page.
    f.maskenWahl = null;
    f.VelmarisMasken = echte;
    f.show('attractScreen');
    return groesste;
  });
  assert.ok(abweichung >= 0 && abweichung < 4, `differs by ${abweichung}`);
});

test('costumes whose models did not arrive are there for a later guest', async () => {
  const { einstellen, fenster, seite } = await probe;
  // Swaps the costume module for a copy whose loading ends at once with the given answer. `live`
  // does nothing, because no models are there to draw with.
  const laden = (geht: boolean) =>
    fenster.evaluate((f, geht) => {
      f.VelmarisMasken = { ...f.VelmarisMasken!, live() {}, laden: async () => geht };
    }, geht);
  const reihe = (versteckt: boolean) =>
    seite.waitForFunction(
      (soll) => document.querySelector<HTMLElement>('#maskenRow')!.hidden === soll,
      versteckt,
    );
  // A handle leaves the module in the page. Its functions could not be copied out to the test and
  // back.
  const echte = await fenster.evaluateHandle((f) => f.VelmarisMasken);
  // The failing loader has to be in place before the setting turns the costumes on, or the real
  // one would be asked.
  await laden(false);
  await einstellen({ masken: { enabled: true } });
  await reihe(true);
  await laden(true);
  // Between the loader that works and the row that appears, the test does no more than return to
  // the attract screen, so that is where the new try is expected.
  await fenster.evaluate((f) => f.show('attractScreen'));
  await reihe(false);
  // Playwright resolves the handle to the very object it was taken from, so the page has its own
  // module again.
  await seite.evaluate((echte) => {
    window.VelmarisMasken = echte;
  }, echte);
  await einstellen({ masken: { enabled: false } });
});

test('a reflex that fails costs no guest the photo, and is left alone for a while', async () => {
  const { seite, einstellen } = await probe;
  await einstellen({ kamera: { quelle: 'dslr' } });
  // Holds the last part of each address asked for, in order, so the list shows whether the reflex
  // was tried at all.
  const versuche: string[] = [];
  await seite.route('**/api/kamera/*', (weg) => {
    versuche.push(weg.request().url().replace(/.*\//, ''));
    if (weg.request().url().endsWith('ausfall')) {
      // The reason passed on is the error text from the 502 answer below.
      assert.deepEqual(weg.request().postDataJSON(), { grund: 'Akku leer' });
      return weg.fulfill({ json: { ok: true } });
    }
    return weg.fulfill({ status: 502, json: { error: 'Akku leer' } });
  });
  // The box is told of the failure while the guest's photo goes on.
  const mitMeldung = async () => {
    // The wait begins before the photo is taken. Begun afterwards, it could miss an answer that
    // has already come.
    const meldung = seite.waitForResponse('**/api/kamera/ausfall');
    const { masse } = await bild();
    await meldung;
    return masse;
  };
  // 640×360 is the size of the webcam's picture, so the webcam has stepped in for the reflex.
  assert.equal(await mitMeldung(), '640×360');
  // Taken without waiting for a report, since none may come: the list below still holds just the
  // first attempt and its report.
  assert.equal((await bild()).masse, '640×360');
  assert.deepEqual(versuche, ['ausloesen', 'ausfall']);
  // Ends the pause at once. The next photo asks the reflex again, which adds a second pair to the
  // list.
  await seite.evaluate(() => window.VL_KAMERA_SCHONZEIT_ENDE());
  await mitMeldung();
  assert.deepEqual(versuche.slice(2), ['ausloesen', 'ausfall']);
  await seite.unroute('**/api/kamera/*');
  await einstellen({ kamera: { quelle: 'webcam' } });
});

test('the photo of a reflex stands as its guests saw themselves, however the camera hangs', async () => {
  const { seite, fenster, einstellen } = await probe;
  // Each row gives mirroring, turn, the camera's file, and whether the box says that the file is
  // upright already. The files are begun together when the array is built and awaited one per
  // round.
  for (const [spiegeln, drehen, datei, aufrecht] of [
    [true, 90, haengendesBild(90), false],
    [true, 180, haengendesBild(180), false],
    [false, 90, haengendesBild(270), false],
    // It carries a note of how the camera hung.
    [true, 270, haengendesBild(270, 6), true],
    [true, 180, haengendesBild(180, 3), true],
  ] as const) {
    const body = await datei;
    // One route plays both parts: the release answers with the address of a photo, and that
    // address ends in .jpg and comes back here for the file.
    await seite.route('**/api/kamera/*', (weg) =>
      weg.request().url().includes('.jpg')
        ? weg.fulfill({ body, contentType: 'image/jpeg' })
        : weg.fulfill({ json: { ok: true, aufrecht, photo: { url: '/api/kamera/foto.jpg' } } }),
    );
    await einstellen({ kamera: { quelle: 'dslr' }, vorschau: { drehen, spiegeln } });
    const gesehen = await fenster.evaluate(async (f) => {
      // An earlier failure could still have the reflex resting, and then the webcam would give the
      // picture.
      f.VL_KAMERA_SCHONZEIT_ENDE();
      const flaeche = await f.bildHolen();
      // Column 200 lies inside the picture at either width, 400 or 600. The test file is red at
      // its upper edge, so red near the top and not near the bottom means that it stands upright.
      const rot = (y: number) => flaeche.getContext('2d')!.getImageData(200, y, 1, 1).data[0]! > 99;
      return [flaeche.width, flaeche.height, rot(9), rot(flaeche.height - 9)];
    });
    // A half turn keeps 600×400, a quarter turn swaps the sides to 400×600.
    const masse = drehen === 180 ? [600, 400] : [400, 600];
    assert.deepEqual(gesehen, [...masse, true, false], `${drehen}° ${spiegeln} ${aufrecht}`);
    await seite.unroute('**/api/kamera/*');
  }
  await einstellen({ kamera: { quelle: 'webcam' }, vorschau: { drehen: 0, spiegeln: true } });
});

test('the picture is turned as the camera hangs, and its background replaced', async () => {
  const { einstellen, aufnehmen, seite } = await probe;
  // The fake camera shows a green room.
  await einstellen({ greenscreen: { enabled: true, key: '#00c800', similarity: 60 } });
  assert.equal((await bild()).ecke, '255 255 255');
  await kulisseLive('640×360', '255 255 255 255');
  // Only the turn is sent. The white backdrop is still expected afterwards, so the greenscreen
  // settings must survive a change of another part.
  await einstellen({ vorschau: { drehen: 90 } });
  await kulisseLive('360×640', '255 255 255 255');
  await einstellen({ greenscreen: { enabled: false } });
  const { masse, ecke } = await bild();
  assert.equal(masse, '360×640');
  assert.notEqual(ecke, '255 255 255');
  await aufnehmen('boomerang');
  // The width is 0 until the clip's metadata has loaded, which keeps the wait going. After that
  // the size itself is the result and can be read from the handle.
  const clip = await seite.waitForFunction(() => {
    const { videoWidth, videoHeight } = document.querySelector<HTMLVideoElement>('#reviewVideo')!;
    return videoWidth && `${videoWidth}×${videoHeight}`;
  });
  assert.equal(await clip.jsonValue(), '360×640');
});

test('a clip shows the costumes that the guests saw on themselves', async () => {
  const { einstellen, aufnehmen, fenster, seite } = await probe;
  // The test before leaves the camera turned by 90 degrees.
  await einstellen({ greenscreen: { enabled: false }, vorschau: { drehen: 0 } });
  // Paints the live costume layer red by hand, so the clip can be checked without a face or a
  // model. The chosen costume tells the recording that there is something to lay over the picture.
  await fenster.evaluate((f) => {
    const ebene = f.document.querySelector<HTMLCanvasElement>('#maskenLive')!;
    const stift = ebene.getContext('2d')!;
    stift.fillStyle = '#ff0000';
    stift.fillRect(0, 0, ebene.width, ebene.height);
    f.maskenWahl = { kostuem: 'party' };
  });
  await aufnehmen('boomerang');
  await seite.waitForFunction(() => {
    const stift = document.createElement('canvas').getContext('2d')!;
    // Shrinks the frame to 9×9 and reads its middle. The limits are wide because video compression
    // shifts the colours.
    stift.drawImage(document.querySelector<HTMLVideoElement>('#reviewVideo')!, 0, 0, 9, 9);
    const [r, g, b] = stift.getImageData(4, 4, 1, 1).data;
    return r! > 200 && g! < 60 && b! < 60;
  });
  await fenster.evaluate((f) => f.show('attractScreen'));
});

test('a costume in the colour of the cloth stays, and so does a filter that hides the cloth', async () => {
  const { einstellen, lookRegel, fenster } = await probe;
  await einstellen({
    greenscreen: { enabled: true, key: '#00c800', similarity: 60 },
    vorschau: { drehen: 0 },
  });
  // In black and white the cloth is grey and no longer matches the key. A white corner therefore
  // shows that the cloth is found in the unfiltered picture.
  await lookRegel('Gar nicht', 'S/W');
  assert.equal((await bild()).ecke, '255 255 255');
  await fenster.evaluate((f) => {
    const fuersFoto = (stift: CanvasRenderingContext2D) => {
      // The context may come mirrored or moved. Without the reset the square might miss the corner
      // where `bild` looks.
      stift.resetTransform();
      stift.fillStyle = '#00c800';
      stift.fillRect(0, 0, 9, 9);
    };
    Object.assign(f, {
      VelmarisMasken: { ...f.VelmarisMasken, fuersFoto },
      maskenWahl: { kostuem: 'party' },
    });
  });
  // Hex c8 is 200, so the costume comes through in exactly the colour of the key: neither the
  // replaced background nor the filter has touched it.
  assert.equal((await bild()).ecke, '0 200 0');
  await fenster.evaluate((f) => {
    f.maskenWahl = null;
  });
  await lookRegel('Nach dem Foto');
});

test('people stand in front of a dark ground when nobody chose a background', async () => {
  const { einstellen, fenster } = await probe;
  await einstellen({ greenscreen: { enabled: true, ki: true }, vorschau: { drehen: 0 } });
  // Nobody is in the fake camera's picture.
  assert.equal((await bild()).ecke, '18 16 13');
  // Set straight on the page's settings, without the box. The same corner must then no longer show
  // the dark ground.
  await fenster.evaluate((f) => Object.assign(f.SETTINGS.greenscreen, { _gastAus: true }));
  assert.notEqual((await bild()).ecke, '18 16 13');
});

test('guests are offered the backgrounds that the operator brought along, before the delivered ones', async () => {
  const { box, einstellen, fenster, seite } = await probe;
  const datei = alsDatenadresse(await testbild('png', { farbe: '#123456' }), 'image/png');
  await einstellen({ greenscreen: { enabled: true, ki: false, key: '#00c800', similarity: 60 } });
  await box.fragen('POST', '/api/bilder', { name: 'Unser Garten', zweck: 'hintergrund', datei });
  await fenster.evaluate((f) => {
    f.mode = 'photo';
    f.show('liveScreen');
  });
  // The second place in the row is part of the selector, so a background of the operator's that
  // came further back would not be found.
  await seite.tap('#hgRow > :nth-child(2):text("Unser Garten")');
  // #123456 in decimal: 12 is 18, 34 is 52, 56 is 86.
  await kulisseLive('640×360', '18 52 86 255');
  // A clip is recorded before the room, also after the settings have come again.
  await fenster.evaluate((f) => {
    f.mode = 'boomerang';
    f.show('liveScreen');
    // `Reflect.get` reaches a function of the page that its typed window does not list.
    Reflect.get(f, 'applySettings')();
  });
  assert.equal(await seite.isVisible('#hgRow'), false);
  await fenster.evaluate((f) => {
    f.mode = 'photo';
    f.show('attractScreen');
  });
});

test('a guest keeps the chosen background when the settings come again, the next one does not', async () => {
  const { einstellen, fenster, seite } = await probe;
  // Empty when nothing is marked; two marked entries would come out joined by a comma and fail the
  // comparison.
  const gewaehlt = async () => (await seite.locator('#hgRow .active').allTextContents()).join();
  await einstellen({ greenscreen: { enabled: true, ki: false } });
  await fenster.evaluate((f) => f.show('liveScreen'));
  await seite.tap('#hgRow >> text=Konfetti');
  // Any changed setting will do, for the page then receives its settings again while the guest is
  // still there.
  await einstellen({ eventName: 'Sommerfest' });
  assert.equal(await gewaehlt(), 'Konfetti');
  // Midnight has passed: the page applies its settings once more, without the box.
  await fenster.evaluate((f) => Reflect.get(f, 'applySettings')());
  await fenster.evaluate((f) => f.show('attractScreen'));
  assert.equal(await gewaehlt(), '');
  await fenster.evaluate((f) => f.show('liveScreen'));
  // Doing without a backdrop is a choice as well and has to outlast new settings, unlike the empty
  // state in which the next guest starts.
  await seite.tap('#hgRow >> text=Wie im Raum');
  await einstellen({ eventName: 'Gala' });
  assert.equal(await gewaehlt(), 'Wie im Raum');
  await fenster.evaluate((f) => f.show('attractScreen'));
});

test('a camera that is lost in the countdown gives no empty sheet, and the next photo works', async () => {
  const { einstellen, fenster, tippen, seite, aufnehmen } = await probe;
  await einstellen({ greenscreen: { enabled: false } });
  // The returned object lives in the page and its closure holds the real functions, so the test
  // can undo the damage later.
  const weg = await fenster.evaluateHandle((f) => {
    const { mediaDevices } = f.navigator;
    const echt = mediaDevices.getUserMedia;
    // From here on the page cannot open a camera again, which keeps the loss from healing itself.
    mediaDevices.getUserMedia = () => Promise.reject(new Error('Kabel gezogen'));
    const countdowns = f.VelmarisCountdowns!;
    // The countdown ends at once and reports the track as ended, as when a cable is pulled. The
    // event is sent by hand because stopping a track from script does not fire it.
    const play = async () => void f.stream?.getTracks()[0]?.dispatchEvent(new Event('ended'));
    f.VelmarisCountdowns = { ...countdowns, play };
    return {
      zurueck() {
        mediaDevices.getUserMedia = echt;
        f.VelmarisCountdowns = countdowns;
      },
    };
  });
  await fenster.evaluate((f) => {
    f.mode = 'photo';
    f.show('liveScreen');
  });
  await tippen('shutter');
  await gesagt(seite, 'nicht geklappt');
  // The guest stays at the live picture and is not shown a review without a photo.
  assert.equal(await seite.getAttribute('body', 'data-schirm'), 'liveScreen');
  await seite.waitForSelector('#liveFehler');
  assert.equal(await seite.isVisible('#toast'), false, 'one notice says what is wrong');
  await fenster.evaluate((f) => f.show('attractScreen'));
  assert.equal(await seite.isVisible('#camError'), true);
  // A reflex takes photos without it.
  await einstellen({ kamera: { quelle: 'dslr' } });
  assert.equal(await seite.isVisible('#camError'), false);
  await einstellen({ kamera: { quelle: 'webcam' } });

  await weg.evaluate(({ zurueck }) => {
    zurueck();
    // Sent by hand, since no real device is plugged in; it is the page's cue to look for a camera
    // again.
    navigator.mediaDevices.dispatchEvent(new Event('devicechange'));
  });
  await seite.waitForFunction(() => document.querySelector<HTMLVideoElement>('#cam')!.videoWidth);
  await aufnehmen('photo');
});

test('a camera that hangs makes way for another, and takes over again once it is back', async () => {
  // The replaced camera and clock must be there before the page first asks for them, hence the
  // init script and a booth of its own.
  const { seite } = await boothprobe({
    vorab: (seite) =>
      seite.addInitScript(() => {
        const { mediaDevices } = navigator;
        const andere = mediaDevices.getUserMedia.bind(mediaDevices);
        // Keeps the browser's own timer. Without it `bald` would call itself once it has taken the
        // name.
        const { setTimeout } = window;
        // Nobody here waits for the patience that a real camera gets.
        const bald = (tun: () => void, ms = 0) => setTimeout(tun, ms === 5000 ? 200 : ms);
        // The timeline's clock runs thirty times as fast. The 200 ms of the shortened timer read
        // as 6000 on it, which is more than the 5000 it replaces.
        const zeit = { get: () => 30 * performance.now() };
        Object.defineProperty(document.timeline, 'currentTime', zeit);
        const eigene = document.createElement('canvas');
        // The width tells the cameras apart: 64 is this canvas, 640 the browser's fake camera.
        eigene.width = 64;
        const stift = eigene.getContext('2d')!;
        let haengt = false;
        // A captured canvas gives a new frame only when something is drawn. Once the drawing
        // stops, the track is still live but its picture stands still, which is what a hanging
        // camera looks like.
        setInterval(() => haengt || stift.fillRect(0, 0, 1, 1), 50);
        let anlaeufe = 0;
        mediaDevices.getUserMedia = async (wunsch) => {
          anlaeufe += 1;
          // The first call gets the canvas, the second fails as if the device were busy, and from
          // the third on the fake camera answers. The page therefore has to try more than once to
          // find a replacement.
          if (anlaeufe === 2) throw new DOMException('', 'NotReadableError');
          return anlaeufe === 1 ? eigene.captureStream() : andere(wunsch);
        };
        Object.assign(window, {
          setTimeout: bald,
          haengen() {
            haengt = true;
          },
          einstecken() {
            haengt = false;
            // From now on the canvas is what any request gets, so the page must ask anew to reach
            // a width of 64 again.
            mediaDevices.getUserMedia = async () => eigene.captureStream();
            mediaDevices.dispatchEvent(new Event('devicechange'));
          },
        });
      }),
  });
  const zeigt = (breite: number) =>
    seite.waitForFunction(
      (soll) => document.querySelector<HTMLVideoElement>('#cam')!.videoWidth === soll,
      breite,
    );
  await seite.evaluate('haengen()');
  await zeigt(640);
  await seite.evaluate('einstecken()');
  await zeigt(64);
});

test('guests see themselves through the reflex where it is the only camera', async () => {
  const bild = await testbild('jpeg', { farbe: '#123456' });
  const { seite, fenster, aufnehmen, einstellen, schirm, tippen } = await boothprobe({
    frage: '?nur-reflex',
    settings: { kamera: { quelle: 'dslr' } },
    async vorab(seite) {
      await seite.addInitScript(() => {
        // The request stays open until the test calls `keineDa`, so the page cannot know yet
        // whether a webcam will come.
        navigator.mediaDevices.getUserMedia = () =>
          new Promise((_, ohne) => {
            Object.assign(window, { keineDa: () => ohne(new Error('Keine Kamera')) });
          });
      });
      // Set up before the page loads, so that its very first request to the reflex is answered
      // here.
      await seite.route('**/api/kamera/*', (weg) =>
        weg.request().url().includes('.jpg')
          ? weg.fulfill({ body: bild, contentType: 'image/jpeg' })
          : weg.fulfill({ json: { ok: true, photo: { url: '/api/kamera/foto.jpg' } } }),
      );
    },
  });
  const zeigt = (blau: number) =>
    seite.waitForFunction((soll) => {
      const stift = document.createElement('canvas').getContext('2d')!;
      // A video without a picture draws nothing and leaves the canvas blank, so a blue value of 0
      // also stands for a preview that has stopped.
      stift.drawImage(document.querySelector<HTMLVideoElement>('#cam')!, 0, 0, 9, 9);
      return Math.abs(stift.getImageData(4, 4, 1, 1).data[2]! - soll) < 9;
    }, blau);
  const angebot = seite.locator('#startScreen .mode-btn:visible');
  const anfangen = async () => {
    await tippen('attractScreen');
    await schirm('startScreen');
    // Buttons without a mode of their own, such as those of the profiles, are told by their text.
    return angebot.evaluateAll((k) => k.map((e) => e.dataset.mode ?? e.textContent));
  };
  // Another camera may take its time.
  assert.ok((await anfangen()).includes('gif'));
  await tippen('toAttract');
  await seite.evaluate('keineDa()');
  // The reflex takes no clips, so the booth offers none.
  assert.deepEqual(await anfangen(), ['photo', 'strip']);
  await tippen('toAttract');
  // One profile that a reflex can serve and one that it cannot; just the first may be offered.
  const liste = ['photo', 'gif'].map((modus) => ({ name: modus, modus }));
  await einstellen({ profile: { enabled: true, liste } });
  assert.deepEqual(await anfangen(), ['📸photo']);
  await angebot.first().tap();
  await zeigt(0x56);
  await aufnehmen('photo');
  await zeigt(0);
  // The next guest stands before the camera.
  await fenster.evaluate((f) => f.show('liveScreen'));
  await zeigt(0x56);
  // Nobody gets a photo any more, and the operator is told.
  await seite.route('**/api/kamera/ausloesen', (weg) =>
    weg.fulfill({ status: 502, json: { error: 'Akku leer' } }),
  );
  // Listening and taking the photo start together so that the report is not missed. The photo
  // fails for good, as no webcam can step in, and that error is swallowed here.
  const [meldung] = await Promise.all([
    seite.waitForRequest('**/api/kamera/ausfall'),
    fenster.evaluate((f) => f.bildHolen().catch(() => null)),
  ]);
  assert.deepEqual(meldung.postDataJSON(), { grund: 'Akku leer', ohneErsatz: true });
});
