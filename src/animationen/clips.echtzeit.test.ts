/*
 * Runs the clip tools in a real browser, on a real recording, and measures the videos that come
 * out. Each test opens a page through seiteMit, which loads the scripts under test and puts the
 * recording and a measuring function on the window. Code inside evaluate runs in that page and
 * returns plain values, which the test then compares. Recording takes real time, so lengths are
 * compared with some leeway and failed recordings are repeated. Several tests replace browser
 * functions, which affects only their own page.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { TESTCLIP } from '../../test/bilder.ts';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { mulberry32 } from './gemeinsam/zufall.ts';
import type { Musik } from './public/musik.ts';
import type { RahmenOptionen, VideoRahmen } from './public/videorahmen.ts';
import { haltezeiten, type process, type RundumOptionen } from './seite/clip/rundum.ts';
import type { slowDown } from './seite/clip/zeitlupe.ts';

/**
 * These names exist only in the page. They are declared here so that the functions handed to
 * evaluate pass the type check.
 */
declare const VLMusik: Musik;
declare const VLVideoRahmen: VideoRahmen;
declare const VelmarisSlowmo: { slowDown: typeof slowDown };
declare const VelmarisSpin360: { process: typeof process };
declare const aufnahme: Blob;
declare const messen: (clip: Blob) => Promise<Befund>;

/**
 * Plain values only, since the result has to travel from the page to the test.
 */
interface Befund {
  sekunden: number;
  groesse: [number, number];
  ton: boolean;
}

async function seiteMit(...skripte: string[]) {
  const { seite } = await neueSeite();
  const server = await seitenServer((app) => {
    app.get('/clip', (_, antwort) => antwort.sendFile(TESTCLIP));
  });
  await seite.goto(`${server}/offline.html`);
  await seite.evaluate(async (skripte) => {
    // One after the other, in the order given, so a later script can rely on an earlier one.
    for (const skript of skripte) await import(skript);
    const messen = async (clip: Blob): Promise<Befund> => {
      const video = document.createElement('video');
      // Settles on whatever comes first: the event, an error of the video or ten seconds. Later
      // calls change nothing, so the timer need not be cleared.
      const meldet = (ereignis: string) =>
        new Promise<void>((bereit, leer) => {
          video.addEventListener(ereignis, () => bereit(), { once: true });
          video.onerror = () => leer(new Error('Leeres Video'));
          setTimeout(() => leer(new Error('Leeres Video')), 10_000);
        });
      video.src = URL.createObjectURL(clip);
      await meldet('loadedmetadata');
      // A recorded file often does not say how long it is, and the browser then reports Infinity.
      // Jumping far past the end makes it look for the real one.
      if (!Number.isFinite(video.duration)) {
        video.currentTime = 1e9;
        await meldet('timeupdate');
      }
      // The name of the audio codec stands readable in the file, so finding it shows that there is
      // a sound track without playing the clip.
      const ton = /A_OPUS|Opus|mp4a/.test(await clip.text());
      return { sekunden: video.duration, groesse: [video.videoWidth, video.videoHeight], ton };
    };
    const aufnahme = await (await fetch('/clip')).blob();
    // Once on the window, both can be used by name in each later evaluate.
    Object.assign(window, { aufnahme, messen });
  }, skripte);
  return seite;
}

/** Recordings run in real time, on machines that are busy. */
function etwa(sekunden: number, soll: number, was: string) {
  // A quarter of the expected time plus 0.4 s may be missing or extra: for 2.6 s that is 1.05 s,
  // so anything between 1.55 s and 3.65 s passes.
  assert.ok(Math.abs(sekunden - soll) < 0.25 * soll + 0.4, `${was}: ${sekunden} s, not ${soll} s`);
}

/** On a machine that is too busy a recorder sees no picture at all; then it gets another try. */
async function aufgezeichnet<T>(versuch: () => Promise<T>, noch = 3): Promise<T> {
  try {
    return await versuch();
  } catch (fehler) {
    // Starting from 3, there are at most four attempts. Only the two messages of an empty or
    // unloaded video lead to another one; any other error goes to the test at once.
    if (noch === 0 || !/Leeres Video|nicht geladen/.test((fehler as Error).message)) throw fehler;
    return aufgezeichnet(versuch, noch - 1);
  }
}

test('music comes in whole passes and is the same every time', async () => {
  // Pins the first number for the seed 0, so a change to the generator is noticed here.
  assert.equal(mulberry32(0)(), 0.26642920868471265);
  const seite = await seiteMit('/musik.js');
  const dauer = (stil: string, sekunden: number) =>
    seite.evaluate(
      async ([stil, sekunden]) => {
        const [a, b] = [
          await VLMusik.puffer(stil, sekunden, 22_050),
          await VLMusik.puffer(stil, sekunden, 22_050),
        ];
        const [links, nochmal] = [a.getChannelData(0), b.getChannelData(0)];
        // Reduced step by step, because spreading some 347,000 samples (15.738 s at 22,050 per
        // second) into Math.max could exceed the limit for arguments.
        const laut = links.reduce((summe, wert) => Math.max(summe, Math.abs(wert)), 0);
        return {
          sekunden: Number(a.duration.toFixed(3)),
          gleich: links.every((wert, i) => wert === nochmal[i]),
          hoerbar: laut > 0.05 && laut < 1.2,
        };
      },
      [stil, sekunden] as const,
    );
  // Style, seconds asked for and seconds received. The music is never cut: 'party' gives 15.738 s
  // for 8, which is twice 7.869 s, as one pass would be too short. Asking for 0 still gives a
  // whole pass.
  const faelle: [string, number, number][] = [
    ['party', 8, 15.738],
    ['ruhig', 8, 11.429],
    ['feierlich', 0, 13.333],
    ['retro', 8, 14.545],
    ['polka', 1, 7.869],
  ];
  for (const [stil, gefragt, sekunden] of faelle) {
    assert.deepEqual(await dauer(stil, gefragt), { sekunden, gleich: true, hoerbar: true }, stil);
  }
});

test('a clip gets its cards and its music, or stays as it was', async () => {
  const seite = await seiteMit('/musik.js', '/videorahmen.js');
  const rahmen = (optionen: RahmenOptionen) =>
    seite.evaluate(async (optionen) => {
      const fertig = await VLVideoRahmen.veredeln(aufnahme, optionen);
      // Tells by identity whether the clip was handed back untouched. This has to happen in the
      // page, where both are still the same object.
      return fertig === aufnahme ? 'unchanged' : messen(fertig);
    }, optionen);
  // None of these asks for a card that would be shown, so the clip must not be recorded again.
  for (const nichts of [
    {},
    { titel: 'Jola & Fenn', vorspann: false, abspann: false },
    { musikStil: 'polka' },
  ]) {
    assert.equal(await rahmen(nichts), 'unchanged');
  }
  const gerahmt = (optionen: RahmenOptionen) =>
    aufgezeichnet(() => rahmen(optionen)) as Promise<Befund>;
  const beide = await gerahmt({ titel: 'Jola & Fenn', sek: 0.5, musikStil: 'retro' });
  etwa(beide.sekunden, 2.6, 'two cards');
  assert.deepEqual([beide.groesse, beide.ton], [[320, 240], true]);
  // A logo that is no picture does not stop the card. Of the 1.8 s expected, 0.8 s are the opening
  // card and 1 s is the clip.
  const eine = await gerahmt({ logo: 'data:,kaputt', abspann: false, sek: 0.8 });
  etwa(eine.sekunden, 1.8, 'one card');
  assert.equal(eine.ton, false);

  await assert.rejects(rahmen({ musikUrl: '/fehlt.mp3' }), /Musik nicht abrufbar \(HTTP 404\)/);
  // Called without aufgezeichnet, which would take this message for a busy machine and try again.
  const keinVideo = seite.evaluate(async () => {
    await VLVideoRahmen.veredeln(new Blob(['?']), { titel: 'x' });
  });
  await assert.rejects(keinVideo, /Video konnte nicht geladen werden/);

  // Playing never begins here, so only a timeout can end the wait. Timers run 20 times faster to
  // keep the test short; the real setTimeout is taken out first, or the replacement would call
  // itself. The changes stay in the page, so this case comes last.
  const haengt = seite.evaluate(async () => {
    HTMLVideoElement.prototype.play = () => new Promise(() => {});
    const { setTimeout } = window;
    Object.assign(window, { setTimeout: (tun: () => void, ms = 0) => setTimeout(tun, ms / 20) });
    await VLVideoRahmen.veredeln(aufnahme, { titel: 'x' });
  });
  await assert.rejects(haengt, /Video bricht ab/);
});

test('slow motion makes a clip longer', async () => {
  const seite = await seiteMit('/slowmo.js');
  const { sekunden, groesse, ton } = await aufgezeichnet(() =>
    seite.evaluate(async () => messen(await VelmarisSlowmo.slowDown(aufnahme, 0.5, true))),
  );
  etwa(sekunden, 2.1, 'half the speed');
  assert.deepEqual([groesse, ton], [[320, 240], true]);

  const typ = await aufgezeichnet(() =>
    seite.evaluate(async () => {
      const { MediaRecorder } = window;
      // Stands for a browser that claims to support no type at all and then records MP4 anyway.
      // The result must carry the type of the recorder and not a guess.
      window.MediaRecorder = class extends MediaRecorder {
        static override isTypeSupported = () => false;
        constructor(stream: MediaStream) {
          super(stream, { mimeType: 'video/mp4' });
        }
      };
      try {
        // The await is needed, or finally would put the real recorder back while the clip is still
        // being made.
        return (await VelmarisSlowmo.slowDown(aufnahme, 0.4)).type;
      } finally {
        window.MediaRecorder = MediaRecorder;
      }
    }),
  );
  assert.equal(typ, 'video/mp4');

  // A recorder gives up when its stream gets another track.
  const halb = seite.evaluate(async () => {
    // The original is kept and called with the canvas as this, since the replacement would
    // otherwise call itself.
    const { captureStream } = HTMLCanvasElement.prototype;
    HTMLCanvasElement.prototype.captureStream = function (rate) {
      const stream = captureStream.call(this, rate);
      const [andere] = captureStream.call(document.createElement('canvas')).getVideoTracks();
      // After 900 ms the recording is under way, as half the speed takes about 2 s. The half clip
      // must lead to an error and not be passed on as finished.
      setTimeout(() => stream.addTrack(andere!), 900);
      return stream;
    };
    await VelmarisSlowmo.slowDown(aufnahme, 0.5);
  });
  await assert.rejects(halb, /Die Aufzeichnung bricht ab/);
});

test('clips are of the kind that most phones play, and recorded with sound only where there is some', async () => {
  const seite = await seiteMit('/slowmo.js');
  // Finds out which type is chosen without recording anything: the false recorder throws the type
  // it was given, and the message comes back as the result. The text in kennt is a pattern for the
  // types this browser claims to know.
  const gefragt = (kennt: string, musik: boolean) =>
    seite.evaluate(
      async ([kennt, musik]) => {
        window.MediaRecorder = class {
          static isTypeSupported = (art: string) => new RegExp(kennt).test(art);
          constructor(_: MediaStream, { mimeType }: MediaRecorderOptions) {
            throw new Error(mimeType);
          }
        } as unknown as typeof MediaRecorder;
        return VelmarisSlowmo.slowDown(aufnahme, 0.5, musik).catch((e: Error) => e.message);
      },
      [kennt, musik] as const,
    );
  // The empty pattern matches any type, so the first choice wins. The other one also matches
  // 'video/webm;codecs=vp8,opus', because it is only searched for within the text.
  const [alles, nurWebm] = ['', 'webm;codecs=vp8'];
  for (const [kennt, musik, art] of [
    [alles, false, 'video/mp4;codecs=avc1'],
    [alles, true, 'video/mp4;codecs=avc1,mp4a.40.2'],
    [nurWebm, false, 'video/webm;codecs=vp8'],
    [nurWebm, true, 'video/webm;codecs=vp8,opus'],
  ] as const) {
    assert.equal(await gefragt(kennt, musik), art);
  }
});

test('a turn around the guests plays back and forth', async () => {
  // Looks at the first, the middle and the last of 113 frames; index 56 has as many frames before
  // it as after it.
  const anEndenUndMitte = (slow: number, rampe: number) => {
    const zeiten = haltezeiten(113, slow, rampe);
    return [zeiten[0], zeiten[56], zeiten[112]];
  };
  // Without a ramp the frames are held equally long. With 0.8 the middle is held for 240 instead
  // of 120 and the ends for only 58, so the turn is slowest halfway.
  assert.deepEqual(anEndenUndMitte(0.33, 0), [120, 120, 120]);
  assert.deepEqual(anEndenUndMitte(0.33, 0.8), [58, 240, 58]);
  assert.deepEqual(anEndenUndMitte(1, 0.8), [20, 80, 20]);

  const seite = await seiteMit('/spin360.js');
  const rundum = (optionen: RundumOptionen) =>
    aufgezeichnet(() =>
      seite.evaluate(
        async (optionen) => messen(await VelmarisSpin360.process(aufnahme, optionen)),
        optionen,
      ),
    );
  // 14 frames, each 40 ms
  const einfach = await rundum({ slow: 1, boomerang: false, loops: 1, brandText: 'Jola & Fenn' });
  // 14 frames of 40 ms are 560 ms, rounded to 0.6 s.
  etwa(einfach.sekunden, 0.6, 'once');
  // With boomerang and loops left out, the turn runs there and back twice: four passes of 0.56 s
  // are about 2.2 s.
  const hinUndHer = await rundum({ slow: 1, music: true });
  etwa(hinUndHer.sekunden, 2.3, 'twice there and back');
  assert.deepEqual([hinUndHer.groesse, hinUndHer.ton], [[320, 240], true]);
});
