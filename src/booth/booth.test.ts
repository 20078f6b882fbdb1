import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';

test('a guest touches the screen, takes a photo, keeps it and leaves', async () => {
  const { seite, schirm, fotos, fehler } = await boothprobe();
  const tippen = (id: string) => seite.click(`#${id}`);

  await tippen('attractScreen');
  await seite.click('[data-mode="photo"]');
  await schirm('liveScreen');
  await seite.waitForFunction(() => Reflect.get(window, 'stream'));
  await tippen('shutter');
  await schirm('reviewScreen');
  const masse = await seite.evaluate(async () => {
    const bild = document.querySelector<HTMLImageElement>('#reviewMedia')!;
    await bild.decode();
    return [bild.naturalWidth, bild.naturalHeight];
  });
  assert.deepEqual(masse, [1800, 1200]);

  await tippen('keepBtn');
  await schirm('qrScreen');
  assert.equal(fotos.length, 1);
  assert.match(fotos[0]!.frage, /^\?source=booth&mode=photo&runde=r[a-z0-9]{8,}$/);
  assert.equal(fotos[0]!.art, 'image/jpeg');
  const ziel = await seite.getAttribute('#dlQr', 'src');
  assert.match(decodeURIComponent(ziel ?? ''), /share\.html\?p=bild-1$/);

  await tippen('newRound');
  await schirm('attractScreen');
  assert.deepEqual(fehler, []);
});
