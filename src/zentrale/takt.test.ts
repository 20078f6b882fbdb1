/*
 * Checks the pacing of outgoing requests, and with it the waiting photos, the address of the
 * central service and the choice of web site pictures. The pacing tests replace the HTTP client by
 * a list of prepared answers, so no request leaves the machine. The other tests start a test box
 * and read its zentralstand directly.
 */
import assert from 'node:assert/strict';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { tempordner, testbox } from '../../test/box.ts';
import { ALTE_WIRTE, ZENTRALE } from '../gemeinsam/konfiguration.ts';
import { retryAfterMs, taktgeber } from './takt.ts';

const FERN = 'https://dienst.example/api/x';

/** A pacing whose answers come from a list; a number is a status. */
function taktMit(antworten: (number | Response)[], aus = false) {
  const client = async () => {
    // Once the list is used up, every further request gets a 200 with an empty JSON object.
    const naechste = antworten.shift() ?? 200;
    return typeof naechste === 'number' ? new Response('{}', { status: naechste }) : naechste;
  };
  const takt = taktgeber({ aus, client, ECHT: new Set(['echt.example']) });
  // A host appears here only after its first pause, so an empty record means that nothing was
  // throttled.
  const wirt = () => takt.stand().wirte as Record<string, { pauseS: number; gespart: number }>;
  return { takt, wirt };
}

test('a host that throttles is left alone for a while', async (t) => {
  // Pauses are measured with performance.now, so moving this number lets them pass without
  // waiting.
  let jetzt = 1000;
  t.mock.method(performance, 'now', () => jetzt);
  const { takt, wirt } = taktMit([429, 429, 200, 429]);
  assert.equal((await takt.fetch(FERN)).status, 429);
  // Refused before the client is called: the second 429 stays in the list for the next real
  // request, and the refusal counts as gespart.
  await assert.rejects(takt.fetch(FERN), {
    code: 'ZENTRALE_PAUSE',
    message: /^Pause nach HTTP 429/,
  });
  const pause = () => wirt()['dienst.example']!.pauseS;
  // The first step is 60 s, spread by 0.9 to 1.3, which gives 54 to 78 s. The 80 s added below
  // outlast any such pause.
  assert.ok(pause() >= 54 && pause() <= 78);
  assert.equal(wirt()['dienst.example']!.gespart, 1);
  jetzt += 80_000;
  await takt.fetch(FERN);
  // The second step is 120 s, spread to between 108 and 156 s, so 160 s are enough to get past it.
  assert.ok(pause() >= 108 && pause() <= 156, 'the second pause is twice as long');
  jetzt += 160_000;
  await takt.fetch(FERN);
  await takt.fetch(FERN);
  // The 200 set the step back to the first, so the 429 after it costs about 60 s again and not
  // 240.
  assert.ok(pause() <= 78, 'a good answer begins anew');
  assert.equal((await takt.fetch(FERN, {}, true)).status, 200, 'who needs help waits for nothing');
});

test('what counts as throttling', async () => {
  const mit = (status: number, kopf: Record<string, string>) =>
    new Response('x', { status, headers: kopf });
  const html = { 'Content-Type': 'text/HTML; charset=utf-8' };
  // The last value says whether the answer must start a pause. HTML counts only where JSON is
  // expected, below /api/ or at a .json path, and hosts in the local network are never paused,
  // even for a 429.
  const faelle: [string, Response, boolean][] = [
    [FERN, mit(503, {}), false],
    [FERN, mit(503, { 'Retry-After': '120' }), true],
    [FERN, mit(200, html), true],
    ['https://dienst.example/feed/version.json', mit(403, html), true],
    ['https://dienst.example/seite', mit(200, html), false],
    ['http://192.168.4.1/api/x', mit(429, {}), false],
    ['http://172.20.0.1/api/x', mit(429, {}), false],
  ];
  for (const [ziel, antwort, bremst] of faelle) {
    // A fresh pacing for each case, since a pause left by one would refuse the next request to the
    // same host.
    const { takt, wirt } = taktMit([antwort]);
    await takt.fetch(ziel);
    assert.equal(Object.keys(wirt()).length === 1, bremst, ziel);
  }
  // A negative wait is raised to 0, and text that is neither number nor date gives 0 as well.
  assert.equal(retryAfterMs('-5'), 0);
  assert.equal(retryAfterMs('Unsinn'), 0);
});

test('a server that runs alone asks the real central service for help, and for nothing else', async () => {
  const fragen = (sofort: boolean, aus = false) =>
    taktMit([], aus).takt.fetch('https://echt.example/', {}, sofort);
  await assert.rejects(fragen(false), { code: 'ZENTRALE_AUS' });
  assert.equal((await fragen(true)).status, 200);
  // aus outranks sofort: even a call for help is refused.
  await assert.rejects(fragen(true, true), { code: 'ZENTRALE_AUS' });
});

test('the pulse keeps its distance, and hurries while somebody steers the box', () => {
  const { takt } = taktMit([]);
  const zwischen = (ms: number, von: number, bis: number) =>
    assert.ok(ms >= von && ms <= bis, `${ms}`);
  assert.equal(takt.pulsAbstandMs('x', FERN), 0);
  // In the local network the setting applies exactly, with neither minimum nor spread.
  assert.equal(takt.pulsAbstandMs(3, 'http://127.0.0.1:8080'), 3000);
  // 3 s are raised to the minimum of 20 s, then spread by 15 percent either way: 17 to 23 s.
  zwischen(takt.pulsAbstandMs(3, FERN), 17_000, 23_000);
  takt.eilig();
  // While somebody is steering, the setting of 60 s is ignored: 5 s, spread to between 4.25 and
  // 5.75 s.
  zwischen(takt.pulsAbstandMs(60, FERN), 4250, 5750);
  assert.deepEqual(
    [takt.pulsUntergrenzeS(FERN), takt.pulsUntergrenzeS('http://10.0.0.2')],
    [10, 1],
  );
});

test('photos that wait for the cloud gallery survive, without face features', async () => {
  const ordner = tempordner();
  const datei = join(ordner, 'config', 'wolke-warteschlange.json');
  // The first entry must lose its face features and stay; the second has no name and is dropped.
  const alt = [{ name: 'a.jpg', mime: 'image/jpeg', zeit: 'z', gesichter: [1] }, { gesichter: [] }];
  mkdirSync(join(ordner, 'config'));
  // Written before the box starts, because the queue is read from the file once, during start-up.
  writeFileSync(datei, JSON.stringify(alt));
  const b = await testbox({ ordner });
  const rein = [{ name: 'a.jpg', mime: 'image/jpeg', zeit: 'z' }];
  assert.deepEqual(b.zentralstand.warteschlange, rein);
  // The file must be cleaned too, not just the queue in memory.
  assert.deepEqual(JSON.parse(readFileSync(datei, 'utf8')), rein);
  assert.equal((await b.fragen('GET', '/api/status')).antwort.warteschlange, 1);
});

test('the central service is asked where its reports go, unless it has moved away', async () => {
  const { settings, zentralstand } = await testbox();
  // The second case keeps its port and the leading path /x: only blanks and the trailing report
  // path are cut off, and the scheme may be in capitals.
  const faelle = [
    [settings.melden.url, ZENTRALE],
    [' HTTP://10.0.0.2:80/x/api/box/melden/ ', 'HTTP://10.0.0.2:80/x'],
    [`https://www.${ALTE_WIRTE[0]}/api/box/melden`, ZENTRALE],
    ['zentrale', ZENTRALE],
  ] as const;
  for (const [url, basis] of faelle) {
    settings.melden = { ...settings.melden, url };
    assert.equal(zentralstand.zentraleBasis(), basis, url);
  }
});

test('only pictures of the own platform are fetched for the web site', async () => {
  const { zentralstand } = await testbox();
  const gut = 'https://bilder.velmaris.invalid/x.jpg';
  // The name must match a fixed pattern that allows no slash, the scheme must be https and the
  // host must match in full, so a host that merely begins like the right one is refused.
  const faelle: [string, unknown, boolean][] = [
    ['webseite-a.jpg', gut, true],
    ['webseite-../a.jpg', gut, false],
    ['andere.jpg', gut, false],
    ['webseite-a.jpg', 'http://bilder.velmaris.invalid/x.jpg', false],
    ['webseite-a.jpg', 'https://velmaris.invalid.evil.example/x.jpg', false],
    ['webseite-a.jpg', null, false],
  ];
  for (const [name, adresse, fehlt] of faelle) {
    assert.equal(zentralstand.webseiteBildFehlt(name, adresse), fehlt, `${name} ${adresse}`);
  }
  const viele = Object.fromEntries(
    Array.from({ length: 250 }, (_, i) => [`webseite-${i}.jpg`, gut]),
  );
  // Of 250 missing pictures only the first 200 are considered in one call.
  assert.equal(zentralstand.webseiteBilderFehlend(viele).length, 200);
});
