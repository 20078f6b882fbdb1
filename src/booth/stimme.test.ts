/*
 * Drives one booth page through spoken calls and announcements, with the browser's speech and
 * media playback replaced before the page loads. The replacement writes what was spoken to
 * `gesagt` and each started recognition to `laeufe`; the tests read the former and call the
 * handlers on the newest entry of the latter. All tests share that page, so settings, screen and
 * lock carry over from one to the next.
 */
import assert from 'node:assert/strict';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';

/** In the page: a device that speaks and listens, and writes down what happens to it. */
function geraetBauen(): void {
  const gesagt: string[] = [];
  const laeufe: { lang: string; onresult?(e: object): void; onend?(): void }[] = [];
  Object.assign(window, { gesagt, laeufe });
  // Sounds outside `/ansagen/` resolve without a trace, so `gesagt` holds announcements only. The
  // fetch takes the place of playing: a recording the server doesn't deliver rejects and is not
  // written down.
  HTMLMediaElement.prototype.play = async function () {
    const { pathname } = new URL(this.src || 'about:blank', location.href);
    if (!pathname.startsWith('/ansagen/')) return;
    const { ok } = await fetch(pathname);
    if (!ok) throw new Error('fehlt');
    gesagt.push(pathname);
  };
  speechSynthesis.speak = ({ text, lang }) => void gesagt.push(`${lang}: ${text}`);
  class Erkennung {
    lang = '';
    onstart?(): void;
    start() {
      // Pushed on every start, even if the page starts the same object again, so the length counts
      // runs and not objects.
      laeufe.push(this);
      this.onstart?.();
    }
    stop() {}
  }
  Object.assign(window, { SpeechRecognition: Erkennung });
}

const probe = boothprobe({ vorab: (seite) => seite.addInitScript(geraetBauen) });

test('a call starts a photo, but only on the screens before it', async () => {
  const { seite, schirm, einstellen, fenster, fehler } = await probe;
  // Hands the newest run a result in the browser's shape: a list of results, each a list of
  // alternatives with a `transcript`.
  const hoeren = (text: string) =>
    seite.evaluate((transcript) => {
      const lauf = (Reflect.get(window, 'laeufe') as { onresult(e: object): void }[]).at(-1)!;
      lauf.onresult({ resultIndex: 0, results: [[{ transcript }]] });
    }, text);
  assert.equal(await seite.isVisible('#sprachKachel'), false);
  await einstellen({ sprachausloeser: { enabled: true } });
  assert.equal(await seite.getAttribute('#sprachKachel', 'data-horcht'), 'ja');
  for (const wort of ['Käsekuchen', 'photograph', 'Grüße']) await hoeren(wort);
  await schirm('attractScreen');
  // Capitals, punctuation and words in front don't matter here, whereas `Käsekuchen` and
  // `photograph` above, which merely begin with a shorter word, left the screen as it was.
  await hoeren('und jetzt LÄCHELN!');
  await schirm('liveScreen');
  assert.equal(await seite.isVisible('#sprachKachel'), false);
  await hoeren('cheese');
  await schirm('liveScreen');
  await fenster.evaluate((f) => f.show('attractScreen'));
  assert.equal(await seite.isVisible('#sprachKachel'), true);
  // A booth for strips gives nobody a single photo.
  await einstellen({ modes: { photo: false } });
  // With photo mode off, the word that started a photo before leads to the start screen instead.
  await hoeren('cheese');
  await schirm('startScreen');
  // And a locked box gives nobody any.
  await einstellen({ modes: { photo: true } });
  await fenster.evaluate((f) => {
    f.show('attractScreen');
    // Set after the screen is shown, so the lock has to be noticed when the word is heard.
    Object.assign(f, { UPDATE_STAND: { gesperrt: true } });
  });
  await hoeren('cheese');
  await schirm('sperrScreen');
  await fenster.evaluate((f) => {
    // Lifted again because the following tests use the same page.
    Object.assign(f, { UPDATE_STAND: null });
    f.show('attractScreen');
  });
  assert.deepEqual(fehler, []);
});

test('a recognition that nobody stands behind takes its tile away and tells the operator', async () => {
  const { box, seite, einstellen, fenster } = await probe;
  await einstellen({ sprachausloeser: { enabled: true } });
  // Plays one failed run, error first and end second. It then waits frame by frame until the page
  // has started another run or hidden the tile; otherwise the next failure could hit a run that is
  // already over.
  const scheitern = (error: string) =>
    seite.evaluate(async (error) => {
      type Lauf = { onerror(e: object): void; onend(): void };
      const laeufe = Reflect.get(window, 'laeufe') as Lauf[];
      const { length } = laeufe;
      laeufe.at(-1)!.onerror({ error });
      laeufe.at(-1)!.onend();
      while (laeufe.length === length && document.querySelector('#sprachKachel:not([hidden])')) {
        await new Promise(requestAnimationFrame);
      }
    }, error);
  // A quiet room is no failure.
  for (const error of ['network', 'network', 'no-speech', 'network', 'network']) {
    // Failures count only in a row: network brings 1 and 2, `no-speech` starts afresh, and two
    // more bring 1 and 2 again. The next one below is the third and hides the tile.
    await scheitern(error);
    assert.equal(await seite.isVisible('#sprachKachel'), true);
  }
  // Listening begins before the failure, since the request may be answered before `scheitern`
  // returns.
  const gewarnt = seite.waitForResponse('**/api/betreuer-warnung');
  await scheitern('network');
  // Showing the screen again must not bring the tile back by itself.
  await fenster.evaluate((f) => f.show('attractScreen'));
  assert.equal(await seite.isVisible('#sprachKachel'), false);
  await gewarnt;
  const { warnungen } = (await box.fragen('GET', '/api/betreuer-warnung')).antwort;
  assert.match(warnungen[0].text, /Spracherkennung antwortet nicht/);
  // Switching the setting off and on gives the recognition a new chance at once, without waiting.
  for (const enabled of [false, true]) await einstellen({ sprachausloeser: { enabled } });
  assert.equal(await seite.isVisible('#sprachKachel'), true);

  // An hour without internet costs no evening.
  for (let i = 0; i < 3; i++) await scheitern('network');
  assert.equal(await seite.isVisible('#sprachKachel'), false);
  await fenster.evaluate((f) => {
    const jetzt = f.performance.now();
    // Puts the page's clock eleven minutes ahead and stops it there until the page is reloaded. By
    // then the pause after three failures has to be over.
    f.performance.now = () => jetzt + 11 * 60_000;
    f.show('attractScreen');
  });
  assert.equal(await seite.isVisible('#sprachKachel'), true);
});

test("the booth speaks with its recordings, the operator's before its own, and else by itself", async () => {
  const { box, seite, einstellen } = await probe;
  // Runs one call and waits until something was spoken. `splice(0)` empties the list, so each
  // answer holds only what its own call caused.
  const sagen = async (wie: string) => {
    await seite.evaluate(`VelmarisVoice.${wie}`);
    await seite.waitForFunction('gesagt.length > 0');
    return seite.evaluate('gesagt.splice(0).join()');
  };
  // The voice is still off, so this must stay silent; a spoken 2 would turn up in front of the 3
  // in the next answer.
  await seite.evaluate('VelmarisVoice.count(2)');
  await einstellen({ voice: { enabled: true } });
  assert.equal(await sagen('count(3)'), '/ansagen/de/3.wav');
  assert.equal(await sagen('count(7)'), 'de-DE: 7');
  await seite.evaluate(() => window.BoothSprache.setzen('en'));
  assert.equal(await sagen('cheese()'), '/ansagen/en/cheese.wav');

  const ordner = box.daten.pfad('ansagen', 'de');
  mkdirSync(ordner, { recursive: true });
  // The content is no real audio, which is enough because the replaced `play` checks only that the
  // file is delivered.
  writeFileSync(join(ordner, 'cheese-1.wav'), 'eigene');
  // The page counts the operator's recordings until one is missing.
  await Promise.all([seite.waitForRequest('**/cheese-2.wav'), seite.reload()]);
  await seite.waitForSelector('body.bereit');
  // The reload has run the init script again, so `gesagt` is empty, but the voice works only once
  // the page has its settings back.
  await seite.waitForFunction('VelmarisVoice.enabled');
  assert.equal(await sagen('cheese()'), '/ansagen/de/cheese-1.wav');
});
