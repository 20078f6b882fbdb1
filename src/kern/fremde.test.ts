/*
 * Sends real boxes what strangers might: forged headers, oversized or senseless bodies, false
 * photos and drawings with scripts. Nearly every test pairs a refusal with a similar request that
 * must succeed, so that a box refusing everything would fail too. Plain requests go through
 * `gefragt` or the test box's own helper, while a real browser is used where its behaviour decides
 * the result.
 */
import assert from 'node:assert/strict';
import { once } from 'node:events';
import { copyFileSync, writeFileSync } from 'node:fs';
import { type IncomingMessage, request } from 'node:http';
import { connect } from 'node:net';
import { hostname } from 'node:os';
import { text } from 'node:stream/consumers';
import { mock, test } from 'node:test';
import { gzipSync } from 'node:zlib';
import { WebSocket } from 'ws';
import { alsDatenadresse, TESTCLIP, testbild } from '../../test/bilder.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

/** Asks with headers that only browsers may set. */
const gefragt = (adresse: string, headers: Record<string, string>, method = 'POST') =>
  new Promise<IncomingMessage>((fertig, schief) => {
    // Resolves as soon as the response headers are in, so the caller still has to consume the
    // body.
    request(adresse, { method, headers }, fertig).on('error', schief).end();
  });
/**
 * The status is known with the headers; `resume` discards the body so that the connection does not
 * stay occupied.
 */
const mitKopf = async (...frage: Parameters<typeof gefragt>) =>
  (await gefragt(...frage)).resume().statusCode;

test('a web page from elsewhere is not the operator, in whose browser it may be open', async () => {
  const b = await testbox({ env: { VELMARIS_BASE_URL: 'https://fotos.example' } });
  const { host, port } = new URL(b.basis);
  // No case sends a key, so 200 means that the headers alone made the sender count as local. The
  // configured public name gives 401 as well, since whoever comes through it is outside.
  const faelle: [string, Record<string, string>, number][] = [
    ['the booth by address', { Origin: b.basis, 'Sec-Fetch-Site': 'same-origin' }, 200],
    ['by localhost', { Host: `localhost:${port}`, Origin: `http://localhost:${port}` }, 200],
    ['by its own name', { Host: `${hostname()}:${port}` }, 200],
    ['by IPv6', { Host: `[::1]:${port}` }, 200],
    ['by its public name', { Host: 'fotos.example', Origin: 'https://fotos.example' }, 401],
    ['through a proxy that keeps that name', { Origin: 'https://fotos.example' }, 401],
    ['through one that says no more than its own', { Via: '1.1 proxy' }, 401],
    ['a form elsewhere', { Origin: 'https://boese.example' }, 401],
    ['a sandboxed frame', { Origin: 'null' }, 401],
    ['another program here', { 'Sec-Fetch-Site': 'same-site' }, 401],
    ['a name that leads here', { Host: `boese.example:${port}` }, 401],
    ['its own page', { Host: 'boese.example', Origin: 'http://boese.example' }, 401],
  ];
  for (const [wer, kopf, status] of faelle) {
    // A case without a `Host` of its own gets the address of the box, because `kopf` is spread
    // last and overrides the default.
    const adresse = `${b.basis}/api/projekte/deaktivieren`;
    assert.equal(await mitKopf(adresse, { Host: host, ...kopf }), status, wer);
  }
  // Following a link from another site is an ordinary page visit and stays allowed. A foreign host
  // name is refused even for that.
  const link = { 'Sec-Fetch-Site': 'cross-site', 'Sec-Fetch-Dest': 'document' };
  assert.equal(await mitKopf(`${b.basis}/app-verbinden`, link, 'GET'), 200);
  assert.equal(await mitKopf(`${b.basis}/app-verbinden`, { Host: 'boese.example' }, 'GET'), 403);
});

test('a web site whose name leads to the box does not learn its Wi-Fi password', async () => {
  const wlanTeilen = { an: true, ssid: 'Fest', passwort: 'GEHEIM', nurOffline: false };
  const b = await testbox({ settings: { wlanTeilen } });
  for (const pfad of ['/api/teilen-wlan', '/api/settings', '/api/einstellungen/spec']) {
    const erfahren = async (Host: string) =>
      (await text(await gefragt(b.basis + pfad, { Host }, 'GET'))).includes('GEHEIM');
    // The second request is the counter-check: it proves that the path does carry the password,
    // without which the first result would mean nothing.
    assert.deepEqual(
      [await erfahren('boese.example'), await erfahren('127.0.0.1')],
      [false, true],
      pfad,
    );
  }
});

test('a box for its own Wi-Fi alone answers nobody from outside, with or without a key', async () => {
  const b = await testbox({ settings: { netz: { nurWlan: true } } });
  // The valid key is sent along to show that it does not lift the restriction: the answer stays
  // 403.
  const kopf = { ...VON_AUSSEN, 'X-Velmaris-Key': b.zugang.license.key };
  for (const pfad of ['/', '/gallery.html', '/api/photos', '/photos/x.jpg']) {
    assert.equal(await mitKopf(b.basis + pfad, kopf, 'GET'), 403, pfad);
  }
  assert.equal(await mitKopf(`${b.basis}/gallery.html`, {}, 'GET'), 200);
  const wand = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=tv`, {
    headers: VON_AUSSEN,
  });
  // A refused handshake reaches the client as an `error` event whose message holds the HTTP
  // status.
  const [grund] = await once(wand, 'error');
  assert.match(String(grund), /401/);
});

test('whoever has a booth page open is a booth, and no foreign page listens', async () => {
  const b = await testbox();
  const warnen = async (kopf: object) =>
    (await b.fragen('POST', '/api/betreuer-warnung', { art: 'papier' }, { ...kopf })).status;
  const ws = b.basis.replace('http', 'ws');
  const verbinden = async (rolle: string, headers = {}) => {
    const socket = new WebSocket(`${ws}/ws?role=${rolle}`, { headers });
    // A refused handshake rejects this promise, which the `tv` case with the foreign origin relies
    // on.
    const offen = new Promise((ja, nein) => socket.on('open', ja).on('error', nein));
    const befehl = new Promise<{ befehlId: string }>((da) => {
      socket.on('message', (text) => {
        const nachricht = JSON.parse(String(text));
        if (nachricht.type === 'befehl') da(nachricht);
      });
    });
    await offen;
    // The receipt has to repeat the `befehlId` of the command, so it waits until that command has
    // arrived.
    const quittieren = async (hinweis: string) => {
      const { befehlId } = await befehl;
      socket.send(JSON.stringify({ type: 'quittung', befehlId, erfolg: true, hinweis }));
    };
    return { socket, quittieren };
  };
  await assert.rejects(verbinden('tv', { Origin: 'https://boese.example' }), /401/);

  // A booth on the box itself does not vouch for visitors from outside; they get through once a
  // booth page of their own is connected.
  await verbinden('booth');
  assert.equal(await warnen(VON_AUSSEN), 403);
  const tablet = await verbinden('booth', VON_AUSSEN);
  assert.equal(await warnen(VON_AUSSEN), 200);
  // Not awaited yet: the route answers only after the receipt, so waiting here would block the
  // line that sends it.
  const frage = b.fragen('POST', '/api/befehl', { art: 'heim' });
  await tablet.quittieren('Tablet');
  assert.equal((await frage).antwort.hinweis, 'Tablet');

  // The role comes from the address and becomes a key in `clientRoles`. The connection is
  // accepted, but the name must be cut to 40 characters or fewer.
  await verbinden('x'.repeat(100_000));
  assert.ok(Object.keys(b.hub.clientRoles()).every((rolle) => rolle.length <= 40));
});

test('a body costs the box no more than its route needs', async () => {
  const b = await testbox();
  const senden = async (pfad: string, body: string | Uint8Array<ArrayBuffer>, kopf = {}) => {
    const headers = { 'Content-Type': 'application/json', ...kopf };
    const antwort = await fetch(b.basis + pfad, { method: 'POST', headers, body });
    await antwort.arrayBuffer();
    return antwort.status;
  };
  const viel = JSON.stringify({ name: 'x'.repeat(100_000) });
  // About 3 MB of text that would unfold into more than a million empty arrays, costing far more
  // memory than its length suggests.
  const kleinteilig = `{"image":[${'[],'.repeat(1 << 20)}0]}`;
  const gepackt = { 'Content-Encoding': 'gzip' };
  assert.equal(await senden('/api/survey', new Uint8Array(gzipSync(viel)), gepackt), 415);
  // The same refusal on a path without a route shows that packed bodies are turned away before
  // routing.
  assert.equal(await senden('/gibt-es-nicht', new Uint8Array(gzipSync(viel)), gepackt), 415);
  assert.equal(await senden('/api/survey', viel, VON_AUSSEN), 413);
  // The same body gives 401 from outside and 400 locally, so the key is checked before anything is
  // said about the content.
  assert.equal(await senden('/api/bilder', viel, VON_AUSSEN), 401, 'the guard comes first');
  assert.equal(await senden('/api/bilder', viel), 400, 'read, and refused for what it says');
  assert.equal(await senden('/api/photos', kleinteilig), 413);
  // The zeros behind the picture add 2 MB, which base64 turns into about 2.8 MB. Such a photo in
  // one long string must still be accepted.
  const image = alsDatenadresse(Buffer.concat([await testbild(), Buffer.alloc(2 << 20)]));
  assert.equal(await senden('/api/photos', JSON.stringify({ image })), 200);
});

test('what no page would send is no fault of the box', async () => {
  const b = await testbox({ settings: { kiosk: { salz: 's', pin: 'p' } } });
  // Survives JSON as an own property that is no function, so turning the object into a string
  // throws a `TypeError`. A route that does so unchecked would answer 500.
  const unsinn = { toString: 1 };
  const image = `data:image/png;base64,${(await testbild('png', {})).toString('base64')}`;
  for (const [pfad, koerper] of [
    ['/api/stats/event', { type: unsinn }],
    ['/api/kiosk/pin', { pin: unsinn }],
    ['/api/photos', { image, source: unsinn }],
    ['/api/print', { image, printer: unsinn, runde: unsinn }],
  ] as const) {
    const { status } = await b.fragen('POST', pfad, koerper, VON_AUSSEN);
    assert.ok(status < 500, `${pfad}: ${status}`);
  }
  // 300 characters are more than common file systems allow in a name; the resulting error must end
  // as a plain 404.
  assert.equal((await b.fragen('GET', `/${'a'.repeat(300)}`)).status, 404);
});

test('whoever sends too much reads why, and is not listened to for ever', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/gallery.html`);
  // Runs inside the page, which cannot see the test's variables, so the headers are handed over as
  // an argument. If the box hung up during the 8 MB upload, `fetch` would throw and there would be
  // no message to read.
  const gelesen = await seite.evaluate(async (kopf) => {
    const headers = { 'Content-Type': 'application/json', ...kopf };
    const body = JSON.stringify({ source: 'x'.repeat(8 << 20) });
    const antwort = await fetch('/api/photos', { method: 'POST', headers, body });
    return (await antwort.json()).error;
  }, VON_AUSSEN);
  assert.equal(gelesen, 'Das ist mehr, als die Box hier annimmt.');

  // The box will cut this connection; without the listener a reset would surface as an uncaught
  // error.
  const leitung = connect(Number(new URL(b.basis).port), '127.0.0.1').on('error', () => {});
  const zu = new Promise((fertig) => leitung.once('close', fertig));
  // Has to come before the request, so that the box's timer for the rest of the body is already a
  // faked one.
  mock.timers.enable({ apis: ['setTimeout'] });
  // Announces a body of about 100 GB that never arrives, so the 413 must follow from the headers
  // alone.
  leitung.write(
    'POST /api/photos HTTP/1.1\r\nHost: box\r\nContent-Type: image/jpeg\r\nContent-Length: 99999999999\r\n\r\n',
  );
  const [antwort] = await once(leitung, 'data');
  assert.match(String(antwort), /^HTTP\/1.1 413 /);
  leitung.write('more');
  // Ten minutes at once, well past the 60 seconds that `ausredenLassen` grants. If the box kept
  // the connection open, the next line would wait for ever.
  mock.timers.tick(600_000);
  await zu;
  mock.timers.reset();
});

test('what calls itself a photo and is none is neither taken in nor unpacked', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  // An SVG sent as `image/jpeg`: the content has to decide, not the declared type.
  const zeichnung = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>';
  for (const pfad of ['/api/photos', '/api/gruss?art=foto']) {
    const headers = { ...VON_AUSSEN, 'Content-Type': 'image/jpeg' };
    const antwort = await fetch(b.basis + pfad, { method: 'POST', headers, body: zeichnung });
    assert.deepEqual(
      [antwort.status, await antwort.json()],
      [400, { error: 'Ungültige Bilddaten' }],
    );
  }
  // Half taken in when the power went, or brought by an older version.
  writeFileSync(b.daten.pfad('photos', 'x.jpg'), zeichnung);
  // The file was put straight into the folder, past the check on upload. The path for small
  // pictures must hand it out unchanged instead of rendering it.
  const klein = await fetch(`${b.basis}/photos-klein/x.jpg`);
  assert.equal(await klein.text(), zeichnung);
});

test('a drawing that an operator brought runs nothing when it is opened', async () => {
  const bild =
    '<svg xmlns="http://www.w3.org/2000/svg"><script>document.title = "lief"</script></svg>';
  const logo = `data:image/svg+xml;base64,${Buffer.from(bild).toString('base64')}`;
  const b = await testbox({ settings: { logo, marke: { stufe: 3 }, whitelabel: true } });
  writeFileSync(b.daten.pfad('photos', 'x.svg'), bild);
  const { seite } = await neueSeite();
  // Opened as a document of its own, an SVG may run scripts, which it could not do inside an
  // `img`. The content type is checked too, because an error page would also leave the title
  // untouched.
  for (const pfad of ['/photos/x.svg', '/api/marke/symbol']) {
    const antwort = await seite.goto(b.basis + pfad);
    assert.match(antwort?.headers()['content-type'] ?? '', /svg/, pfad);
    assert.notEqual(await seite.title(), 'lief', pfad);
  }
});

test('a clip opened by its own address plays', async () => {
  const b = await testbox();
  copyFileSync(TESTCLIP, b.daten.pfad('photos', 'clip.webm'));
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/photos/clip.webm`);
  // The browser builds a page with a `video` element around the file. `videoWidth` stays 0 until
  // the clip's metadata is read, so 320 shows that it really loaded.
  await seite.waitForFunction(() => document.querySelector('video')?.videoWidth === 320);
});
