/*
 * Checks in a real page what the guest styles put on the start screen. Each test starts a booth of
 * its own, changes settings while it runs and reads the result from the layer `.gs-schicht` or
 * from measured boxes. The first test is one long visit whose steps build on each other, from the
 * language to a photo, its deletion and the removal of the style, so their order matters. The
 * second tries long and short names in two styles on three screen sizes.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';

test('a calm style shows the last pictures and the name of the party, and goes without a trace', async () => {
  const { box, seite, tippen, schirm, aufnehmen, einstellen, fehler } = await boothprobe({
    settings: { gaststil: 'neutral' },
  });
  const titel = () => seite.textContent('.gs-schicht h1');
  assert.equal(await titel(), 'Bereit fürs Foto?');
  await seite.waitForSelector('.gs-stapel p:visible');
  await seite.tap('#boxSprache >> text=EN');
  assert.equal(await titel(), 'Ready for a photo?');
  await seite.tap('#boxSprache >> text=DE');

  // Guests need the Wi-Fi in every style.
  await einstellen({ wlanCode: { an: true, ssid: 'Gäste' } });
  assert.equal(await seite.isVisible('#vlpWlan'), true);

  // Applied again, the layer stays as it stands.
  await einstellen({ eventName: 'Anna & Jonas' });
  // Marks the element itself. A layer that was built anew would lack `alt`, so finding it after
  // the next setting proves that the element was kept.
  await seite.evaluate(() => Object.assign(document.querySelector('.gs-schicht')!, { alt: true }));
  await einstellen({ tagline: 'Neu' });
  const noch = () =>
    seite.evaluate(() => Reflect.get(document.querySelector('.gs-schicht')!, 'alt'));
  assert.deepEqual([await titel(), await noch()], ['Anna & Jonas', true]);

  await aufnehmen('photo');
  await tippen('keepBtn');
  await schirm('qrScreen');
  assert.match((await seite.getAttribute('.gs-endbild img', 'src')) ?? '', /^data:image\/jpeg/);
  await tippen('newRound');
  await seite.waitForSelector('figcaption:text-is("gerade eben")');
  // The end screen has to let go of its picture once the next round begins.
  assert.equal(await seite.locator('.gs-endbild img[src]').count(), 0);

  // A photo that was deleted shows no longer, also when no guest comes.
  const [{ name }] = (await box.fragen('GET', '/api/photos')).antwort;
  // With the one photo gone, the stack has to show the same paragraph as before the first photo.
  await box.fragen('DELETE', `/api/photos/${name}`);
  await seite.waitForSelector('.gs-stapel p:visible');

  // Called directly with a name that the check of the setting does not list. Layer and body
  // attribute have to go, and the built-in hint has to show again.
  await seite.evaluate(() => window.VLStil!.anwenden({ gaststil: 'retro' }));
  assert.equal(await seite.locator('.gs-schicht, body[data-gaststil]').count(), 0);
  assert.equal(await seite.isVisible('#touchHint'), true);
  assert.deepEqual(fehler, []);
});

test('no name of a party breaks its words or pushes the button onto the gallery', async () => {
  const { seite, einstellen } = await boothprobe({
    settings: { gaststil: 'neutral', offer: { gallery: true } },
  });
  // Returns the broken words, plus 'no room' if the column collides with its neighbours. An empty
  // list means that all fits, and a failed comparison names the culprits.
  const bruch = () =>
    seite.evaluate(() => {
      const text = document.querySelector('.gs-spalte h1')!.firstChild!;
      // Hyphens separate words too, so a line may end after 'Müller-' without counting as a break.
      const worte = [...text.textContent!.matchAll(/[^\s-]+/g)];
      const gebrochen = worte.filter(({ index, 0: wort }) => {
        const bereich = document.createRange();
        bereich.setStart(text, index);
        bereich.setEnd(text, index + wort.length);
        // A range has a rectangle for each line it touches, so more than one means that the word
        // was split.
        return bereich.getClientRects().length > 1;
      });
      const unten = (wahl: string) => document.querySelector(wahl)!.getBoundingClientRect();
      // Coordinates grow downwards: the button has to end before the gallery chip begins, and the
      // column may begin only below the language choice.
      const frei = unten('.gs-knopf').bottom <= unten('#galleryChipWrap').top;
      const ganz = unten('.gs-spalte').top >= unten('#boxSprache').bottom;
      return [...gebrochen.map(String), ...(frei && ganz ? [] : ['no room'])];
    });
  for (const eventName of [
    'Jahresauftakt',
    'Hochzeitsgesellschaft Müller-Lüdenscheidt',
    'Das große Sommerfest der Freiwilligen Feuerwehr Bad Tölz und aller ihrer Freunde',
  ]) {
    await einstellen({ eventName });
    for (const gaststil of ['neutral', 'papier']) {
      await einstellen({ gaststil });
      for (const [width, height] of [
        [1280, 800],
        [1024, 768],
        [800, 1280],
      ] as const) {
        await seite.setViewportSize({ width, height });
        assert.deepEqual(await bruch(), [], `${eventName}, ${gaststil}, ${width}×${height}`);
      }
    }
  }
});
