/*
 * Checks the Wi-Fi codes a guest sees, after a photo on the QR screen and beforehand on the start
 * screens. Both tests use one page whose box shares its Wi-Fi; the second changes only settings
 * that the first doesn't need.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';

const probe = boothprobe({
  settings: { wlanTeilen: { an: true, ssid: 'Fotobox', passwort: 'feier2026' } },
});
/**
 * Takes the content of a QR code from the `data` parameter of its image address, so no picture has
 * to be decoded. The base serves only to make relative addresses parse.
 */
const inhalt = (adresse: string | null) =>
  new URL(adresse ?? '', 'http://box').searchParams.get('data') ?? '';

test('without internet the guest gets the way into the Wi-Fi and to the picture on the box', async () => {
  const { seite, schirm, aufnehmen, tippen, fenster } = await probe;
  await aufnehmen('photo');
  await tippen('keepBtn');
  await schirm('qrScreen');
  await seite.waitForSelector('.wlan-schritte');
  assert.equal(await seite.isVisible('#dlQr'), false);
  const codes = await seite
    .locator('.wlan-schritte img')
    .evaluateAll((bilder) => bilder.map((bild) => bild.getAttribute('src')));
  assert.equal(inhalt(codes[0]!), 'WIFI:T:WPA;S:Fotobox;P:feier2026;;');
  const name = await fenster.evaluate((f) => f.lastCapture?.gespeichert?.photo.name);
  // The second code names the box by a numeric address and carries the name under which this very
  // photo was stored.
  assert.match(inhalt(codes[1]!), new RegExp(`^http://[\\d.]+:\\d+/share\\.html\\?p=${name}$`));
  await tippen('newRound');
  await seite.waitForSelector('.wlan-schritte', { state: 'detached' });

  // A code that leads to no picture of the box stays as it is.
  const gefragt = seite.waitForResponse('**/api/teilen-wlan');
  // Puts a foreign address into the code before the screen is shown, as the page decides then
  // whether to offer the Wi-Fi steps.
  await fenster.evaluate((f) => {
    document.querySelector<HTMLImageElement>('#dlQr')!.src =
      '/api/qr?data=https%3A%2F%2Fx.de%2Fa.jpg';
    f.show('qrScreen');
  });
  await gefragt;
  // The page has read that answer before it reads another.
  await seite.evaluate(async () => void (await (await fetch('/api/teilen-wlan')).json()));
  assert.equal(await seite.isVisible('#dlQr'), true);
});

test('the start screens show the Wi-Fi code and the modes as the operator wants them', async () => {
  const { seite, fenster, einstellen, fehler } = await probe;
  await fenster.evaluate((f) => f.show('attractScreen'));
  await einstellen({
    modusReihenfolge: ['gif', 'photo'],
    wlanCode: { an: true, ssid: 'Gäste;1', passwort: 'a:b', art: 'WPA', text: '' },
  });
  const modi = await seite
    .locator('#modusRow button')
    .evaluateAll((k) => k.map((e) => (e as HTMLElement).dataset.mode));
  // The setting names only gif and photo; the modes it leaves out follow behind them and don't
  // disappear.
  assert.deepEqual(modi, ['gif', 'photo', 'strip', 'boomerang', 'video']);
  assert.equal(await seite.innerText('#vlpWlan div'), 'Ins WLAN\nGäste;1 · a:b');
  // Semicolon and colon separate the fields of a Wi-Fi code, so inside a value they get a
  // backslash: `Gäste;1` becomes `Gäste\;1` and `a:b` becomes `a\:b`. The text for reading shows
  // them plain.
  assert.equal(
    inhalt(await seite.getAttribute('#vlpWlan img', 'src')),
    'WIFI:T:WPA;S:Gäste\\;1;P:a\\:b;;',
  );
  await einstellen({
    wlanCode: { an: true, ssid: 'Offen', passwort: 'x', art: 'offen', text: 'Netz' },
  });
  // An open network shows no password, although one is still set.
  assert.equal(await seite.innerText('#vlpWlan div'), 'Netz\nOffen');
  await einstellen({ wlanCode: { an: false } });
  assert.equal(await seite.locator('#vlpWlan').count(), 0);
  assert.deepEqual(fehler, []);
});
