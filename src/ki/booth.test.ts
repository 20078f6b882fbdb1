/*
 * Plays guests at the booth who have their photo turned into a portrait, against a painting
 * service that the tests start themselves. One booth (`probe`) and one service (`m`) serve all the
 * tests, so settings, counted pictures and `m.bestellungen` carry over and the order of the tests
 * matters. `m.anhalten` holds an answer back until the function it returns is called, and
 * `m.laune` sets how the service behaves. The helpers order a portrait, wait for the end and read
 * the picture that the booth holds.
 */
import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { masse } from '../../test/bilder.ts';
import { boothprobe } from '../../test/booth.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { type Laune, maler } from '../../test/maler/dienst.ts';

const m = await maler();
after(m.beenden);
/**
 * `ort` is the placeholder in the prompt of `Reise`, so this style asks a question and `Comic`
 * does not.
 */
const fragen = [{ id: 'ort', frage: 'Wo?', optionen: ['Paris', 'Bali'] }];
const probe = boothprobe({
  settings: {
    aiArt: {
      enabled: true,
      endpoint: m.adresse,
      stile: [
        { name: 'Reise', prompt: 'in {ort}' },
        { name: 'Comic', prompt: 'comic' },
      ],
    },
    kiDienst: { bausteine: { Reise: { fragen } } },
  },
});

/**
 * Taps the given texts one after another in the dialogs that come up. 'Ja, verwandeln' followed by
 * 'Abbrechen' agrees and then leaves the question; without texts a dialog that opens is left
 * standing.
 */
async function verwandeln(stil: string, ...antworten: string[]) {
  const { seite } = await probe;
  await seite.tap('#kiBtn');
  await seite.tap(`#kiStilRow button:text-is("${stil}")`);
  for (const antwort of antworten) await seite.tap(`[role="alertdialog"] >> text="${antwort}"`);
}
const bild = async () => (await probe).fenster.evaluate((f) => f.lastCapture?.dataUrl ?? '');
/** How far two pictures are apart, from 0 to 255, in a band of them. */
const abstand = async (a: string, b: string, [von, bis]: readonly [number, number]) =>
  (await probe).fenster.evaluate(
    async (_, { bilder, bis, von }) => {
      // Both bands are drawn to 64 by 64 pixels, so pictures of different sizes can be compared.
      const punkte = bilder.map(async (src) => {
        const bild = Object.assign(new Image(), { src });
        await bild.decode();
        const { naturalHeight: h, naturalWidth: w } = bild;
        const stift = Object.assign(document.createElement('canvas'), {
          width: 64,
          height: 64,
        }).getContext('2d')!;
        // `von` and `bis` are shares of the height: 0.96 to 1 is the lowest 4 percent over the
        // full width.
        stift.drawImage(bild, 0, h * von, w, h * (bis - von), 0, 0, 64, 64);
        return stift.getImageData(0, 0, 64, 64).data;
      });
      const [eins, zwei] = await Promise.all(punkte);
      // The mean runs over four channels. Between opaque pictures alpha adds nothing: 20 apart in
      // red, green and blue gives 60 / 4 = 15.
      return eins!.reduce((summe, wert, i) => summe + Math.abs(wert - zwei![i]!), 0) / eins!.length;
    },
    { bilder: [a, b], von, bis },
  );
/**
 * The waiting view goes away after a failure as well, so the picture read here may still be the
 * photo.
 */
const fertig = async () => {
  await (await probe).seite.waitForSelector('#kiWarten', { state: 'hidden' });
  return bild();
};

test('a guest agrees once, answers, gets a portrait, and another one of the same photo', async () => {
  const { seite, fenster, aufnehmen, tippen, schirm, abgelegt, fehler } = await probe;
  await aufnehmen('photo');
  const foto = await bild();
  await verwandeln('Reise');
  await seite.tap('#boxSprache >> text=EN');
  const frage = seite.getByRole('alertdialog');
  await frage.getByText('The result carries the note “Mit KI erstellt”.').waitFor();
  await seite.tap('#boxSprache >> text=DE');
  await frage.getByText('Lieber ohne KI').tap();
  // Saying no is not remembered, so consent is asked for again. Cancelling at the answers must not
  // send an order either.
  await verwandeln('Reise', 'Ja, verwandeln', 'Abbrechen');
  assert.equal(m.bestellungen.length, 0);

  // The service is held so that the code for the phone can be read while the portrait is still
  // being made.
  const malen = m.anhalten();
  await verwandeln('Reise', 'Bali');
  const code = await seite.getAttribute('.ki-code img', 'src');
  malen();
  const portraet = await fertig();
  // The names below the photo were never painted over.
  assert.ok((await abstand(portraet, foto, [0.96, 1])) < 2);
  // The band of the names had to stay below 2; more than 5 in the middle shows that something was
  // painted there.
  assert.ok((await abstand(portraet, foto, [0.2, 0.6])) > 5);
  assert.equal(await seite.textContent('#kiBtn .text'), 'Original zurück');
  await tippen('kiBtn');
  assert.equal(await bild(), foto);
  // What was stored early is not what the guest wants to keep.
  await fenster.evaluate((f) => Object.assign(f.lastCapture ?? {}, { gespeichert: { ok: true } }));
  await verwandeln('Comic');
  await fertig();
  assert.deepEqual(
    m.bestellungen.map(({ prompt }) => prompt),
    ['in Bali', 'comic'],
  );
  // Both orders carry the same photo: the second must not start from the first portrait.
  const [erstes, zweites] = m.bestellungen.map(({ image }) => image);
  assert.equal(erstes, zweites);
  const kamera = await fenster.evaluate((f) => f.lastRoh?.frames[0]?.width);
  const { width } = await masse(Buffer.from(erstes!.replace(/^.*,/, ''), 'base64'));
  assert.equal(width, kamera, 'the photo alone, without its sheet');
  await tippen('keepBtn');
  await schirm('qrScreen');
  assert.equal(abgelegt.length, 1);

  // The address of the code's image carries the guest's link in its `data` parameter. The base
  // just makes a relative address parse, and further down the query of the link is all that is
  // used.
  const link = new URL(new URL(code ?? '', 'http://box').searchParams.get('data') ?? '');
  const { seite: handy } = await neueSeite({ viewport: { width: 390, height: 844 } });
  // A tunnel may have lost the box for a moment.
  await handy.clock.install();
  // Fails one time, so the next request gets through. The clock is installed before the page
  // loads; moving it on by 4 seconds lets the page ask again without real waiting.
  await handy.route('**/bild', (weg) => weg.fulfill({ status: 503 }), { times: 1 });
  const verfehlt = handy.waitForResponse('**/bild');
  await handy.goto(`${(await probe).box.basis}/ki.html${link.search}`);
  await verfehlt;
  await handy.clock.runFor(4000);
  const [datei] = await Promise.all([handy.waitForEvent('download'), handy.click('#speichern')]);
  assert.equal(datei.suggestedFilename(), 'ki-portraet.jpg');
  assert.deepEqual(fehler, []);
});

test('the codes on a printed portrait and on its photo lead to each of them', async () => {
  const { box, seite, fenster, aufnehmen, tippen, abgelegt, lookRegel } = await probe;
  await fenster.evaluate((f) => f.show('attractScreen'));
  await lookRegel('Gar nicht');
  await aufnehmen('photo');
  // The start screen came in between, so the next guest has to agree anew.
  await verwandeln('Comic', 'Ja, verwandeln');
  await fertig();
  const { width } = await masse(
    Buffer.from(m.bestellungen.at(-1)!.image.replace(/^.*,/, ''), 'base64'),
  );
  const kamera = await seite.evaluate(
    () => document.querySelector<HTMLVideoElement>('#cam')!.videoWidth,
  );
  assert.equal(width, kamera, 'the photo alone also where guests choose no filter');
  await lookRegel('Nach dem Foto');
  const drucken = async () => {
    await tippen('printBtn');
    const name = await seite.waitForFunction(
      (f) => f.lastCapture?.gespeichert?.photo.name,
      fenster,
    );
    return `/share.html?p=${await name.jsonValue()}`;
  };
  const blaetter = [await drucken()];
  await seite.waitForSelector('#printBtn:enabled');
  // Brings the photo back, so `blaetter` holds the portrait first and the photo second.
  await tippen('kiBtn');
  blaetter.push(await drucken());
  const ziele = abgelegt.slice(-2).map(async (frage) => {
    const code = new URLSearchParams(frage).get('runde');
    // The redirect is not followed, so that its target can be read from `location`.
    const { headers } = await fetch(`${box.basis}/b/${code}`, { redirect: 'manual' });
    return headers.get('location');
  });
  assert.deepEqual(await Promise.all(ziele), blaetter);
});

test('a portrait comes to nobody but the guest who waits for it', async () => {
  const { seite, fenster, aufnehmen } = await probe;
  const malen = m.anhalten();
  await fenster.evaluate((f) => f.show('attractScreen'));
  await aufnehmen('photo');
  await verwandeln('Comic', 'Ja, verwandeln');
  await seite.waitForSelector('.ki-code img');
  // The guest leaves while the picture is held, and the next one takes a photo before it is let
  // go. The late portrait must neither replace that photo nor leave an original to go back to.
  await fenster.evaluate((f) => f.show('attractScreen'));
  await aufnehmen('photo');
  const foto = await bild();
  malen();
  await seite.waitForSelector('#kiWarten canvas', { state: 'detached' });
  assert.equal(await bild(), foto);
  assert.equal(await fenster.evaluate((f) => f.kiOriginal), null);
});

test('without the service the guest keeps a picture and reads one sentence', async () => {
  const { seite, fenster, einstellen, aufnehmen, tippen } = await probe;
  // `m` is shared, so its mood is put back even when an assertion fails halfway.
  after(() => {
    m.laune = 'gut';
  });
  // Mood of the service, whether the box may use its own style, whether the photo gets replaced,
  // and the sentence. The own style steps in when nobody can be reached; after a 500 or nonsense
  // the photo stays although `offlineStil` is on.
  const faelle: [Laune, boolean, boolean, string][] = [
    ['500', true, false, 'Das KI-Porträt hat diesmal nicht geklappt.'],
    ['unsinn', true, false, 'KI-Porträt fehlgeschlagen'],
    ['nichts', false, false, 'Der KI-Dienst ist gerade nicht erreichbar.'],
    ['nichts', true, true, 'Gerade kein Internet. Hier ein Stil, der direkt auf der Box entsteht.'],
  ];
  await fenster.evaluate((f) => f.show('attractScreen'));
  await aufnehmen('photo');
  const foto = await bild();
  // All rounds belong to one guest, so consent is asked for in the first.
  let gefragt = false;
  for (const [laune, offlineStil, ersetzt, satz] of faelle) {
    m.laune = laune;
    await einstellen({ kiDienst: { offlineStil } });
    await verwandeln('Comic', ...(gefragt ? [] : ['Ja, verwandeln']));
    gefragt = true;
    await gesagt(seite, satz);
    assert.equal((await fertig()) !== foto, ersetzt, laune);
  }
  m.laune = 'gut';
  // Portraits were already made in the tests before, so a limit of 1 is used up and the button
  // goes away.
  await einstellen({ kiDienst: { proFeier: 1 } });
  await seite.waitForSelector('#kiBtn', { state: 'hidden' });
  await einstellen({ aiArt: { endpoint: '' }, kiDienst: { proFeier: 0 } });
  // The last round left a replaced picture, so this tap first brings the photo back.
  await tippen('kiBtn');
  await verwandeln('Comic');
  await gesagt(seite, 'Hier ein Stil, der direkt auf der Box entsteht.');
  assert.notEqual(await fertig(), foto);
});
