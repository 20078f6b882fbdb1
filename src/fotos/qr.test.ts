/*
 * Checks over HTTP when the box offers its Wi-Fi, how wide its QR pictures come out and where the
 * link of a round leads. Each test builds a box of its own with `testbox`, changes its settings or
 * state directly where needed, and compares the answers that follow.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { masse } from '../../test/bilder.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';

const FREMDES_HANDY = { 'X-Forwarded-For': '192.168.4.99' };

test('guests without internet join the Wi-Fi of the box, and nobody else learns of it', async () => {
  // Semicolon and colon have a meaning of their own in a Wi-Fi code, so both must come out behind
  // a backslash.
  const wlanTeilen = { an: true, ssid: 'Box;1', passwort: 'a:b', nurOffline: true };
  const b = await testbox({ settings: { wlanTeilen } });
  const fragen = async (kopf = {}) =>
    (await b.fragen('GET', '/api/teilen-wlan', undefined, kopf)).antwort;
  assert.deepEqual(await fragen(), {
    zeigen: true,
    online: false,
    wartend: 0,
    lokal: `http://${b.adressen.lanIp()}:${b.umgebung.port}`,
    ssid: 'Box;1',
    wlanQr: 'WIFI:T:WPA;S:Box\\;1;P:a\\:b;;',
  });
  const aussen = await fragen(VON_AUSSEN);
  assert.deepEqual([aussen.zeigen, aussen.ssid, aussen.wlanQr], [false, undefined, undefined]);

  b.settings.wlanTeilen = { ...wlanTeilen, passwort: '' };
  assert.equal((await fragen()).wlanQr, 'WIFI:T:nopass;S:Box\\;1;;');
  // All three set and nothing queued counts as online, and `nurOffline` then hides the Wi-Fi.
  Object.assign(b.settings.melden, { enabled: true, key: 'k', fotos: true });
  assert.equal((await fragen()).zeigen, false, 'the online gallery serves the picture');
  // A single waiting picture counts as offline again, so the offer returns.
  b.zentralstand.warteschlange = [{ name: 'x.jpg', mime: 'image/jpeg', zeit: '' }];
  assert.deepEqual([(await fragen()).zeigen, (await fragen()).wartend], [true, 1]);
});

test('every page gets its QR codes from the box', async () => {
  const b = await testbox();
  const breite = async (query: string) => {
    const antwort = await fetch(`${b.basis}/api/qr?${query}`);
    return (await masse(Buffer.from(await antwort.arrayBuffer()))).width;
  };
  // No size gives 480, 5000 is cut to 1200, and `zz` falls back to the default colour.
  assert.deepEqual(
    await Promise.all(['', 'size=5000', 'data=x&dark=zz'].map(breite)),
    [480, 1200, 480],
  );
  assert.equal((await b.fragen('GET', `/api/qr?data=${'x'.repeat(5000)}`)).status, 400);
});

test('a print leads to the last picture of its round', async () => {
  const b = await testbox();
  const bild = async (runde: string, kopf = {}) => {
    const antwort = await fetch(`${b.basis}/api/photos?runde=${runde}`, {
      method: 'POST',
      headers: { 'Content-Type': 'video/webm', ...kopf },
      body: 'clip',
    });
    return (await antwort.json()).photo.name;
  };
  const ziel = async (box: typeof b, runde: string) =>
    (await fetch(`${box.basis}/b/${runde}`, { redirect: 'manual' })).headers.get('location');
  await bild('r1');
  const nochmal = await bild('r1');
  await bild('R2');
  await bild('r1', VON_AUSSEN);
  // Sent one after the other; the first name is kept, because the second sender must not displace
  // it.
  const [tablet] = [await bild('r3', VON_AUSSEN), await bild('r3', FREMDES_HANDY)];
  const danach = await b.neustart();
  assert.equal(
    await ziel(danach, 'r1'),
    `/share.html?p=${nochmal}`,
    'no stranger leads it elsewhere',
  );
  assert.equal(await ziel(danach, 'r3'), `/share.html?p=${tablet}`);
  assert.equal(await ziel(danach, 'R2'), null);
  // The link must not fall back to the earlier picture of r1 either.
  danach.fotos.verdecken((name) => name === nochmal);
  assert.equal(await ziel(danach, 'r1'), null, 'not developed yet');
});
