/*
 * Starts boxes through `testbox` and asks them over HTTP and WebSocket as screens, phones and
 * strangers would; some tests call single functions such as `umgebung` or `dateiIn` without a box.
 * Each test sets up its own box or values, so none counts on another having run. Inside a test the
 * order matters: settings, files or the clock are changed between two requests, and the later
 * answers have to show it.
 */
import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import { copyFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { syncBuiltinESMExports } from 'node:module';
import { connect, createServer } from 'node:net';
import os from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';
import { WebSocket } from 'ws';
import { type Testbox, tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import { box } from '../box.ts';
import { EN_ABSAGEN } from '../gemeinsam/absagen.ts';
import { anschliessen } from './anschluss.ts';
import { adressen } from './auskunft.ts';
import { dateiIn } from './dateiname.ts';
import { umgebung } from './umgebung.ts';
import { pinPruefsumme } from './zugang.ts';

/** A page's socket that keeps what it received. */
async function verbinden(b: Testbox, rolle: string) {
  const socket = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=${rolle}`);
  const post: Record<string, unknown>[] = [];
  const wartende: (() => void)[] = [];
  socket.on('message', (text) => {
    post.push(JSON.parse(String(text)));
    // `splice(0)` empties the list while waking everybody. Whoever does not find the type wanted
    // puts itself on the list again for the next message.
    for (const weiter of wartende.splice(0)) weiter();
  });
  async function naechste(type: string) {
    // Looks through the kept messages before waiting, so one that came before the call still
    // counts. It takes out the oldest of its type and leaves the others; without a timeout of its
    // own, it waits as long as none comes.
    for (;;) {
      const i = post.findIndex((n) => n.type === type);
      if (i >= 0) return post.splice(i, 1)[0]!;
      await new Promise<void>((weiter) => wartende.push(weiter));
    }
  }
  // The listener above is already in place, so a greeting that comes at once is not missed.
  const hello = await naechste('hello');
  return { socket, hello, naechste, sende: (n: object) => socket.send(JSON.stringify(n)) };
}

test('a store that holds nothing any more comes back from its backup', async () => {
  const b = await testbox({ settings: { mosaicMode: 'photomosaic' } });
  const { projekt } = (await b.fragen('POST', '/api/projekte', { name: 'Anna & Ben' })).antwort;
  await b.fragen('POST', '/api/galerie-projekte', { name: 'Hochzeit' });
  b.beenden();
  const ort = (name: string) => b.daten.pfad('config', name);
  for (const name of ['projekte.json', 'license.json']) {
    // The good state becomes the backup, then the file itself gets `null`: valid JSON, so a store
    // that looks only for parse errors would take it for its contents.
    copyFileSync(ort(name), ort(`${name}.bak`));
    writeFileSync(ort(name), 'null');
  }
  // This one gets no backup, and the box has to start all the same.
  writeFileSync(ort('mosaik-tafel.json'), 'null');
  const galerien = JSON.parse(readFileSync(ort('galerie-projekte.json'), 'utf8'));
  // One empty entry in a list that is otherwise whole: the project behind it has to survive, hence
  // a length of 1 below and not 0 or 2.
  galerien.projekte.unshift(null);
  writeFileSync(ort('galerie-projekte.json'), JSON.stringify(galerien));

  const danach = await b.neustart();
  assert.equal(danach.zugang.license.key, b.zugang.license.key);
  assert.equal(danach.projekte.liste().liste[0]?.id, projekt.id);
  assert.equal((await danach.fragen('GET', '/api/galerie-projekte')).antwort.projekte.length, 1);
});

test('who may do what: the box itself, a key, the API password', async () => {
  const b = await testbox({ settings: { fernsteuerung: { apiPasswort: 'Küche 7' } } });
  const key = b.zugang.license.key;
  assert.match(key, /^VELMARIS-[0-9A-F]{16}$/);
  const pfad = '/api/befehl/pruefen';
  // Address, headers and expected status. An empty `X-Forwarded-For` still counts as the box
  // itself. Upper and lower case matter in the key, a key given twice is refused, and a wrong one
  // in the header is not made good by the right one in the address.
  const faelle: [string, Record<string, string>, number][] = [
    [pfad, {}, 200],
    [pfad, { 'X-Forwarded-For': '' }, 200],
    [pfad, VON_AUSSEN, 401],
    [pfad, { ...VON_AUSSEN, 'X-Velmaris-Key': key }, 200],
    [pfad, { ...VON_AUSSEN, 'X-Velmaris-Key': key.toLowerCase() }, 401],
    [`${pfad}?key=${key}`, VON_AUSSEN, 200],
    [`${pfad}?key=${key}&key=${key}`, VON_AUSSEN, 401],
    [`${pfad}?key=${key}`, { ...VON_AUSSEN, 'X-Velmaris-Key': 'falsch' }, 401],
    [`${pfad}?key=${encodeURIComponent('Küche 7')}`, VON_AUSSEN, 200],
  ];
  for (const [adresse, kopf, status] of faelle) {
    assert.equal((await b.fragen('GET', adresse, undefined, kopf)).status, status, adresse);
  }
  // Changed in the running box. From here even the right key gets 403 from outside, where a wrong
  // one got 401 before, while the box itself still gets 200.
  b.settings.fernsteuerung.lokaleApi = false;
  const zu = await b.fragen('GET', `${pfad}?key=${key}`, undefined, VON_AUSSEN);
  assert.equal(zu.status, 403);
  assert.match(zu.antwort.error, /abgeschaltet/);
  assert.equal((await b.fragen('GET', pfad)).status, 200);

  assert.equal((await b.fragen('GET', '/api/license', undefined, VON_AUSSEN)).status, 403);
  // A new key at each start would shut out everybody who had noted the old one.
  const neu = await b.neustart();
  assert.equal((await neu.fragen('GET', '/api/license')).antwort.key, key);
});

test('the kiosk PIN opens, and a wrong one locks for a moment', async (t) => {
  const b = await testbox();
  let uhr = performance.now();
  t.mock.method(performance, 'now', () => uhr); // the moment lasts, however slow the machine is
  const pruefen = (pin: unknown) => b.fragen('POST', '/api/kiosk/pin', { pin });
  // As long as no PIN is set, anything opens, and `offen` says so; with a PIN set the answer lacks
  // it.
  assert.deepEqual((await pruefen('1')).antwort, { ok: true, offen: true });
  // The settings hold a checksum made with the salt, not the PIN, so both have to be set together.
  Object.assign(b.settings.kiosk, { salz: 'ab', pin: pinPruefsumme('ab', '4711') });
  assert.deepEqual(await pruefen('4711'), { status: 200, antwort: { ok: true } });
  // The space is not trimmed away, so this is the wrong PIN that starts the lock.
  assert.deepEqual(await pruefen(' 4711'), { status: 403, antwort: { ok: false } });
  // During the lock even the right PIN gets 429. With the clock put on by 3000 ms it opens again.
  assert.equal((await pruefen('4711')).status, 429);
  uhr += 3000;
  assert.equal((await pruefen('4711')).status, 200);
});

test('pages, their lifetimes and the addresses beside them', async () => {
  const b = await testbox();
  const kopf = async (pfad: string) => {
    // Followed by itself, the redirect of `/favicon.ico` would show up as the 200 of its target.
    const antwort = await fetch(b.basis + pfad, { redirect: 'manual' });
    await antwort.arrayBuffer();
    return antwort;
  };
  const seite = await kopf('/offline');
  assert.equal(seite.status, 200);
  assert.equal(seite.headers.get('Cache-Control'), 'public, max-age=0');
  const schrift = await kopf('/schrift/anton-latin.woff2');
  assert.equal(schrift.headers.get('Cache-Control'), 'public, max-age=3600');
  // The names of the parts come from the built program, so one is read out of `cockpit.js`. If
  // none is found, the request goes to `/undefined` and the next check fails.
  const [teil] =
    /teile\/[\w-]+\.js/.exec(await (await fetch(`${b.basis}/cockpit.js`)).text()) ?? [];
  assert.match((await kopf(`/${teil}`)).headers.get('Cache-Control') ?? '', /immutable/);
  const symbol = await kopf('/favicon.ico');
  assert.deepEqual([symbol.status, symbol.headers.get('Location')], [301, '/favicon.svg']);
  const arbeiter = await fetch(`${b.basis}/sw.js`);
  assert.equal(arbeiter.headers.get('Cache-Control'), 'no-cache');
  const skript = await arbeiter.text();
  // The worker has to carry the version of this box, with no `__VL` placeholder left unfilled.
  assert.ok(skript.includes(`velmaris-${b.umgebung.appVersion}`) && !skript.includes('__VL'));
  assert.equal((await kopf('/api/settings')).headers.get('Cache-Control'), 'no-store');
  const liste = await b.fragen('GET', '/version.json');
  assert.deepEqual([liste.status, liste.antwort.laeuft], [404, b.umgebung.appVersion]);
  // A page, an unknown address, a folder, the API and a redirect: the header has to be on each of
  // these kinds of answer, errors included.
  for (const pfad of ['/offline', '/gibt-es-nicht', '/schrift', '/api/version', '/favicon.ico']) {
    const { headers } = await kopf(pfad);
    assert.match(headers.get('Content-Security-Policy') ?? '', /^frame-ancestors 'self'/, pfad);
  }
  // `Accept` makes this look like somebody opening the address in a browser, who gets a page to
  // read, though still with 404.
  const geoeffnet = await fetch(`${b.basis}/photos/weg.jpg`, { headers: { Accept: 'text/html' } });
  assert.equal(geoeffnet.status, 404);
  assert.match(
    await geoeffnet.text(),
    /frag das Team/,
    'whoever opens a dead link is told the way',
  );
});

test('phones get the program packed, and who cannot unpack it gets it as it is', async () => {
  const b = await testbox();
  const holen = (kodierung: string, kopf = {}) =>
    fetch(`${b.basis}/cockpit.js`, { headers: { 'Accept-Encoding': kodierung, ...kopf } });
  // `fetch` unpacks by itself, so both texts can be compared below, while `Content-Length` still
  // tells the packed size.
  const [gepackt, schlicht] = [await holen('gzip, br'), await holen('identity')];
  const kodierung = (antwort: Response) => antwort.headers.get('Content-Encoding');
  assert.deepEqual([kodierung(gepackt), kodierung(schlicht)], ['gzip', null]);
  const text = await schlicht.text();
  assert.equal(await gepackt.text(), text);
  assert.ok(Number(gepackt.headers.get('Content-Length')) < text.length / 2);
  // The range counts in the unpacked program. Both ends belong to it, so `0-9` is ten bytes, and
  // they arrive unpacked although gzip was allowed.
  const teil = await holen('gzip', { Range: 'bytes=0-9' });
  assert.deepEqual([teil.status, await teil.text()], [206, text.slice(0, 10)]);
});

test('the real central service hears of booths, not of servers that run alone', () => {
  // `VELMARIS_ZENTRALE` decides where it is set: `aus` wins over a bundled program, and `an` is
  // enough without one. Otherwise either name of the `MITGELIEFERT` variable switches it on.
  const FAELLE: [Record<string, string>, boolean][] = [
    [{}, false],
    [{ VELMARIS_MITGELIEFERT: '/programm' }, true],
    [{ TAVIK_MITGELIEFERT: '/programm' }, true],
    [{ VELMARIS_MITGELIEFERT: '/programm', VELMARIS_ZENTRALE: 'aus' }, false],
    [{ VELMARIS_ZENTRALE: 'an' }, true],
  ];
  for (const [env, darf] of FAELLE) {
    assert.equal(umgebung('/programm', env).zentrale, darf, JSON.stringify(env));
  }
});

test('a box started by hand finds its data folder under the earlier name of the variable', () => {
  // With `-e` the path is resolved from the working directory, so the tests have to be started in
  // the folder that holds `werkzeug`.
  const frage = "import('./werkzeug/einrichten.mjs').then((m) => console.log(m.DATENORDNER))";
  // Left in, a value from the surroundings of the test run could hide the earlier name.
  const { VELMARIS_DATA_DIR: _, ...env } = process.env;
  const gesagt = execFileSync(process.execPath, ['-e', frage], {
    env: { ...env, TAVIK_DATA_DIR: '/alte-box' },
    encoding: 'utf8',
  });
  assert.equal(gesagt.trim(), '/alte-box');
});

test('phones get the address of the network, not of a cable to the printer', (t) => {
  // 169.254 addresses are those a device gives itself when nobody assigns one. They count only
  // when there is nothing else, and 192.168 goes before 10 even when it stands last.
  const FAELLE = [
    [['169.254.7.7', '10.0.0.4'], '10.0.0.4'],
    [['169.254.7.7', '10.0.0.4', '192.168.1.4'], '192.168.1.4'],
    [['169.254.7.7'], '169.254.7.7'],
    [[], '127.0.0.1'],
  ] as const;
  // The mock reads this at each call, so the loop changes the network by assigning to it.
  let da: readonly string[] = [];
  const karten = t.mock.method(os, 'networkInterfaces', () => ({
    karte: da.map((address) => ({ family: 'IPv4', internal: false, address })),
  }));
  // Named imports from `node:os` do not follow a change to the module's object until this call
  // carries it over.
  syncBuiltinESMExports();
  for (const [adressenDa, ip] of FAELLE) {
    da = adressenDa;
    assert.equal(adressen({ umgebung: umgebung('/programm', {}) }).lanIp(), ip);
  }
  // First the real function, then the carrying over: in the other order, named imports would keep
  // the mock.
  karten.mock.restore();
  syncBuiltinESMExports();
});

test('a program below a hidden folder delivers its pages', async () => {
  // The dot is the point: a server that refuses hidden names anywhere in a path would refuse every
  // page here.
  const programm = join(tempordner(), '.velmaris');
  mkdirSync(join(programm, 'public'), { recursive: true });
  writeFileSync(join(programm, 'public', 'module.html'), 'Module');
  const u = umgebung(programm, { VELMARIS_ZENTRALE: 'aus', VELMARIS_DATA_DIR: tempordner() });
  // Port 0 lets the system choose a free one, and `starten` answers which.
  const b = box({ ...u, port: 0, portWunsch: 0 });
  const antwort = await fetch(`http://127.0.0.1:${await b.starten()}/module`);
  assert.deepEqual([antwort.status, await antwort.text()], [200, 'Module']);
  b.beenden();
});

test('nothing that a request sends reaches outside the folders, or stops the box', async () => {
  const b = await testbox();
  const geheim = join(b.daten.ordner, 'config', 'license.json');
  // Without the file, the checks below would pass merely because there is nothing to find.
  assert.ok(existsSync(geheim));
  const { hostname, port } = new URL(b.basis);
  // Written to the socket by hand, as `fetch` would resolve `..` and `%2e%2e` before sending.
  // Resolves with whatever has arrived when the connection ends, even by an error; `weg` cuts it
  // right after writing.
  const roh = (zeilen: string, dann?: 'weg') =>
    new Promise<string>((fertig) => {
      let antwort = '';
      const socket = connect(Number(port), hostname, () => {
        socket.write(zeilen, () => dann && socket.destroy());
      });
      socket.on('data', (stueck) => {
        antwort += stueck;
      });
      socket.on('close', () => fertig(antwort));
      socket.on('error', () => fertig(antwort));
    });
  // The last one has about 13,500 characters, which still fits into the 16 KiB that Node allows
  // for the head by default, so it gets as far as the box's own handling.
  const pfade = [
    '/downloads/../config/license.json',
    '/downloads/..%2fconfig%2flicense.json',
    '/downloads/%2e%2e/config/license.json',
    '/downloads/..%5cconfig%5clicense.json',
    '/downloads/%252e%252e/config/license.json',
    '//config/license.json',
    '/%00',
    '/%ff%fe',
    '/_vorlage/..%2f..%2fpackage.json',
    '/module/__proto__',
    `${'/erneut/1'.repeat(1500)}/booth.js`,
  ];
  for (const pfad of pfade) {
    // `Connection: close` makes the box end the connection; otherwise `roh` would wait on.
    const antwort = await roh(`GET ${pfad} HTTP/1.1\r\nHost: x\r\nConnection: close\r\n\r\n`);
    assert.match(antwort, /^HTTP\/1\.1 [34]/, pfad);
    assert.ok(!antwort.includes('VELMARIS-'), pfad);
  }
  await roh('GET / HTTP/1.1\r\nHost', 'weg');
  // Announces 500 bytes, sends seven and leaves, so the box is cut off while reading the body.
  await roh('POST /api/befehl HTTP/1.1\r\nHost: x\r\nContent-Length: 500\r\n\r\n{"art":', 'weg');

  // `JSON.parse` makes `__proto__` an ordinary key of its own, and the `art` inside it must not
  // pass for the command's.
  const koerper = ['[]', 'null', '{', '"x"', '{"__proto__":{"art":"starten"}}', '{"art":{}}'];
  for (const body of koerper) {
    const antwort = await fetch(`${b.basis}/api/befehl`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body,
    });
    assert.equal(antwort.status, 400, body);
  }
  const { socket } = await verbinden(b, 'booth');
  // Turning such an object into a string throws, so a bare `String()` on one of these fields would
  // do so inside the box.
  const ohneText = '{"toString":null}';
  for (const muell of [
    ...['{', 'null', '[]', '"x"', 'x'.repeat(5000)],
    `{"type":"puls","schirm":${ohneText}}`,
    `{"type":"quittung","befehlId":${ohneText},"hinweis":${ohneText}}`,
  ]) {
    socket.send(muell);
  }
  socket.send(Buffer.alloc(2_000_000));
  // The box has to drop this socket over the last, huge message, and still answer others
  // afterwards.
  await new Promise((zu) => socket.on('close', zu));
  assert.equal((await b.fragen('GET', '/api/version')).status, 200);
});

test('names from outside', () => {
  // Beside separators and dots also what Windows reads differently: `c:x` names a drive, `nul` and
  // `COM1.jpg` are devices, and a dot at the end is dropped.
  const schlecht = [
    '',
    '.',
    '..',
    'a/b',
    'a\\b',
    'c:x',
    'a\u0000',
    'nul',
    'COM1.jpg',
    'x.',
    null,
    {},
  ];
  for (const name of schlecht) assert.equal(dateiIn('/o', name), null, String(name));
  for (const name of ['a.jpg', '__proto__', '..a', 'Müller & Söhne.png']) {
    assert.equal(dateiIn('/o', name), join('/o', name));
  }
});

test('a remote command is answered by the booth, and its pulse reaches the remote', async () => {
  const b = await testbox({ settings: { melden: { key: 'GEHEIM-1' } } });
  const ohne = await b.fragen('POST', '/api/befehl', { art: 'starten' });
  assert.equal(ohne.antwort.hinweis, 'Kein Booth-Bildschirm verbunden.');

  const booth = await verbinden(b, 'booth');
  const fern = await verbinden(b, 'remote');
  assert.ok(!JSON.stringify(booth.hello).includes('GEHEIM-1'));
  // What a screen reports is cut to shape before it goes on: 100 characters become 40, an unknown
  // mode becomes `null`, and 1 becomes `true`.
  booth.sende({ type: 'puls', schirm: 's'.repeat(100), modus: 'video', kamera: 1 });
  const { puls } = (await fern.naechste('puls')) as { puls: Record<string, unknown> };
  assert.deepEqual([String(puls.schirm).length, puls.modus, puls.kamera], [40, null, true]);

  // Not awaited yet: the answer waits for the booth's receipt, which is sent only further down.
  const frage = b.fragen('POST', '/api/befehl', { art: 'starten', modus: 'strip' });
  const befehl = await booth.naechste('befehl');
  assert.deepEqual([befehl.art, befehl.modus], ['starten', 'strip']);
  // Handing over the command is not yet use; the time is set once the booth reports success.
  assert.equal(b.nutzung.letzteNutzung, 0);
  booth.sende({ type: 'quittung', befehlId: befehl.befehlId, erfolg: true, hinweis: 'Los' });
  const { antwort } = await frage;
  assert.deepEqual(antwort, { befehlId: befehl.befehlId, erfolg: true, hinweis: 'Los' });
  assert.ok(b.nutzung.letzteNutzung > 0);

  const sperre = b.fragen('POST', '/api/befehl', { art: 'sperren' });
  const { befehlId } = await booth.naechste('befehl');
  booth.sende({ type: 'quittung', befehlId });
  await sperre;
  // Connects after the lock was answered, so its greeting has to tell of it.
  const zweiter = await verbinden(b, 'booth');
  assert.equal(zweiter.hello.pausiert, true);
  assert.deepEqual(b.hub.clientRoles(), { booth: 2, remote: 1 });
  booth.socket.close();
  zweiter.socket.close();
  // `naechste` takes the oldest pulse not yet read, so this also shows that no other came in
  // between.
  assert.equal((await fern.naechste('puls')).puls, null);
});

test('screens hear of new settings without the pictures, and read those where they show them', async () => {
  const b = await testbox();
  const logo = `data:image/png;base64,${'A'.repeat(2_000_000)}`;
  const schirm = await verbinden(b, 'booth');
  const neu = { countdown: 7, logo, marke: { logoHell: logo, logoOriginal: logo, stufe: 2 } };
  await b.fragen('PUT', '/api/settings', neu);
  const spaeter = await verbinden(b, 'booth');
  // Two ways to the same settings: the message to a screen already there, and the greeting of one
  // that comes later. Each has to stay far below the two million characters of a single logo.
  for (const nachricht of [await schirm.naechste('settings'), spaeter.hello]) {
    assert.ok(JSON.stringify(nachricht).length < 100_000);
    const { countdown, marke } = nachricht.settings as typeof neu;
    assert.deepEqual([countdown, marke.stufe], [7, 2]);
  }
  const { antwort } = await b.fragen('GET', '/api/settings');
  assert.deepEqual([antwort.logo, antwort.marke.logoHell], [logo, logo]);
  // The original is left out even here, where the other pictures come in full.
  assert.equal(antwort.marke.logoOriginal, undefined);
  schirm.socket.close();
  spaeter.socket.close();
});

test('a busy port: the box moves on, unless the occupant is a box itself', async () => {
  const b = await testbox();
  // The port is held by the box `b`, so a second one gives up with exit code 0, which does not
  // count as a failure.
  await assert.rejects(anschliessen(createServer() as never, b.umgebung.port), { exitCode: 0 });
  const fremd = createServer((socket) => socket.end());
  await new Promise<void>((bereit) => fremd.listen(0, '0.0.0.0', bereit));
  const besetzt = (fremd.address() as { port: number }).port;
  const neu = createServer();
  const port = await anschliessen(neu as never, besetzt);
  // With 40000 taken, anything from 40001 to 40010 will do, as a neighbouring port may be busy
  // too.
  assert.ok(port > besetzt && port <= besetzt + 10);
  neu.close();
  fremd.close();
});

test('guests read why nothing can be kept, in either language', async () => {
  const b = await testbox();
  b.app.get('/api/probe/:code', ({ params }) => {
    // `params` holds the `code` from the address, so the error looks like one from a failed write.
    throw Object.assign(new Error('write failed'), params);
  });
  for (const code of ['ENOSPC', 'EROFS', 'EACCES', 'ENOENT']) {
    const { antwort, status } = await b.fragen('GET', `/api/probe/${code}`);
    assert.equal(status, 507);
    assert.match(antwort.error, /Bitte sagt dem Team Bescheid/);
    // The German sentence is the key to the English one, so rewording it in one place alone fails
    // here.
    assert.ok(EN_ABSAGEN[antwort.error], antwort.error);
  }
});

test('remembered errors survive in a log that cannot grow without end', async () => {
  const b = await testbox();
  const { fehlerMerken } = b.fehler;
  const log = b.daten.pfad('config', 'fehler.log');
  for (let i = 1; i <= 21; i++) fehlerMerken(`Fehler ${i} ${'x'.repeat(300)}`);
  assert.equal(b.fehler.letzteFehler.length, 20);
  assert.equal(b.fehler.letzterFehler.length, 200);
  // An empty text clears the last error but adds no line, so the log still has 21.
  fehlerMerken('');
  assert.equal(b.fehler.letzterFehler, '');
  assert.equal(readFileSync(log, 'utf8').trim().split('\n').length, 21);
  // At 512 KiB the next error moves the log aside as `.alt`; a new one is not there yet, which
  // leaves its name free for the folder below.
  writeFileSync(log, 'x'.repeat(512 * 1024));
  fehlerMerken('voll');
  assert.ok(existsSync(`${log}.alt`) && !existsSync(log));
  // A folder in the log's place makes writing fail. The error must still be remembered, and
  // `fehlerMerken` must not throw.
  mkdirSync(log);
  fehlerMerken('nicht schreibbar');
  assert.equal(b.fehler.letzterFehler, 'nicht schreibbar');
});
