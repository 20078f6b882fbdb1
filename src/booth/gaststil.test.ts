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
  assert.equal(await seite.locator('.gs-endbild img[src]').count(), 0);

  // A photo that was deleted shows no longer, also when no guest comes.
  const [{ name }] = (await box.fragen('GET', '/api/photos')).antwort;
  await box.fragen('DELETE', `/api/photos/${name}`);
  await seite.waitForSelector('.gs-stapel p:visible');

  await seite.evaluate(() => Reflect.get(window, 'VLStil').anwenden({ gaststil: 'retro' }));
  assert.equal(await seite.locator('.gs-schicht, body[data-gaststil]').count(), 0);
  assert.equal(await seite.isVisible('#touchHint'), true);
  assert.deepEqual(fehler, []);
});
