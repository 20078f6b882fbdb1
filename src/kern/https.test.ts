import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import { rmSync, writeFileSync } from 'node:fs';
import { get } from 'node:https';
import { syncBuiltinESMExports } from 'node:module';
import os from 'node:os';
import { test } from 'node:test';
import { WebSocket } from 'ws';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import type { Betriebssystem } from './programm.ts';

/** A computer that says Windows and makes its certificates with openssl. */
function windows(): Betriebssystem & { laeufe: number } {
  return {
    name: 'win32',
    laeufe: 0,
    // The count is kept through `this`, so the function must be called as a method of the object.
    // It shows how often a certificate was issued.
    async skript(text, { werte = {} } = {}) {
      this.laeufe++;
      assert.ok(!text.includes(werte.VL_KENNWORT!), 'the password must not stand in the script');
      const { VL_PFX: pfx = '', VL_CER: cer = '', VL_KENNWORT = '', VL_ALTERNATIV = '' } = werte;
      const namen = VL_ALTERNATIV.replaceAll('IPAddress=', 'IP:')
        .replaceAll('DNS=', 'DNS:')
        .replaceAll('&', ',');
      const openssl = (...argumente: string[]) =>
        execFileSync('openssl', argumente, { stdio: 'pipe' });
      const [key, pem] = [`${pfx}.key`, `${pfx}.pem`];
      openssl(
        ...['req', '-x509', '-newkey', 'rsa:2048', '-nodes', '-days', '1095', '-subj'],
        ...[
          '/CN=Velmaris Fotobox',
          '-addext',
          `subjectAltName=${namen}`,
          '-keyout',
          key,
          '-out',
          pem,
        ],
      );
      // The same certificate is stored twice: here alone in DER form, and below together with its
      // key in a file that the password locks.
      openssl('x509', '-in', pem, '-outform', 'DER', '-out', cer);
      openssl(
        'pkcs12',
        '-export',
        '-inkey',
        key,
        '-in',
        pem,
        '-out',
        pfx,
        '-passout',
        `pass:${VL_KENNWORT}`,
      );
      // The reported end has to agree with the `-days 1095` given to openssl above.
      const ende = new Date(Date.now() + 1095 * 24 * 3600_000).toISOString();
      return { code: 0, ausgabe: `${ende}\r\n`, fehler: '' };
    },
  };
}

test('a tablet gets a secure address, and the certificate serves for years', async () => {
  const system = windows();
  // Below the ports that the system gives to others.
  const port = 20_000 + Math.floor(Math.random() * 12_000);
  const b = await testbox({ settings: { https: { port } }, ersatz: { system } });
  const ohne = await b.fragen('GET', '/zertifikat.cer');
  assert.equal(ohne.status, 404);
  // Both requests go out before either is answered, so they meet a start that is still under way.
  // They must share it, which the single run below proves.
  const [a, zweite] = await Promise.all([
    b.fragen('POST', '/api/https/einschalten'),
    b.fragen('POST', '/api/https/einschalten'),
  ]);
  assert.deepEqual([a.antwort.an, a.antwort.fehler, zweite.antwort.an], [true, null, true]);
  assert.equal(system.laeufe, 1);

  const status = await new Promise((fertig, schief) => {
    // The certificate is signed by itself, so the client has to be told to accept it.
    get(`https://localhost:${port}/api/version`, { rejectUnauthorized: false }, (antwort) => {
      antwort.resume();
      fertig(antwort.statusCode);
    }).on('error', schief);
  });
  assert.equal(status, 200);
  const rolle = await new Promise((fertig, schief) => {
    new WebSocket(`wss://localhost:${port}/ws?role=tv`, { rejectUnauthorized: false })
      .on('message', (text) => fertig(JSON.parse(String(text)).role))
      .on('error', schief);
  });
  assert.equal(rolle, 'tv');

  const verbindung = (await b.fragen('GET', '/api/app/verbindung')).antwort;
  assert.match(verbindung.fp, /^[0-9A-F]{64}$/);
  const seite = (await b.fragen('GET', '/app-verbinden')).antwort as string;
  // The link stands encoded inside another address, so `&fp=` is looked for as `%26fp%3D`.
  assert.ok(seite.includes(encodeURIComponent(`&fp=${verbindung.fp}`)));
  assert.deepEqual(await b.fragen('GET', '/app-verbinden', undefined, VON_AUSSEN), {
    status: 403,
    antwort: 'Nur am Rechner der Box.',
  });

  // The server is already listening when the address changes, so this passes only if the address
  // is read at each call.
  b.adressen.lanIp = () => '192.168.7.7';
  const spaet = (await b.fragen('GET', '/api/app/verbindung')).antwort;
  assert.equal(spaet.https, `https://192.168.7.7:${port}`, 'the network came after the box');

  const neu = await b.neustart();
  await neu.fragen('POST', '/api/https/einschalten');
  assert.equal(system.laeufe, 1);
  const zettel = neu.daten.pfad('config', 'velmaris-zertifikat.json');
  const { namen } = neu.daten.loadJson(zettel, { namen: [] });
  // Six days of validity left must count as too few. The names are carried over unchanged, so the
  // end date alone can cause the second run.
  const bald = new Date(Date.now() + 6 * 24 * 3600_000).toISOString();
  writeFileSync(zettel, JSON.stringify({ namen, laeuftAb: bald }));
  const spaeter = await neu.neustart();
  await spaeter.fragen('POST', '/api/https/einschalten');
  assert.equal(system.laeufe, 2);

  // Without this file the next start draws a new password, which does not open the stored
  // certificate.
  rmSync(spaeter.daten.pfad('config', 'zertifikat-kennwort.json'));
  const ohneKennwort = await (await spaeter.neustart()).fragen('POST', '/api/https/einschalten');
  assert.equal(ohneKennwort.antwort.an, true, 'a file that no password opens is made again');
});

test('a box that starts before its Wi-Fi keeps the certificate that a tablet trusts', async (t) => {
  let address = '';
  const karten = t.mock.method(os, 'networkInterfaces', () => ({
    wlan: address ? [{ family: 'IPv4', internal: false, address }] : [],
  }));
  // Named imports of built-in modules do not follow a replaced method by themselves; this call
  // passes the mock on to them.
  syncBuiltinESMExports();
  const system = windows();
  const port = 20_000 + Math.floor(Math.random() * 12_000);
  let b = await testbox({ settings: { https: { port } }, ersatz: { system } });
  for (const [ip, laeufe] of [
    ['192.168.7.7', 1],
    ['', 1],
    ['192.168.7.7', 1],
    ['10.0.0.4', 2],
  ] as const) {
    address = ip;
    b = await b.neustart();
    assert.equal((await b.fragen('POST', '/api/https/einschalten')).antwort.an, true);
    assert.equal(system.laeufe, laeufe, ip);
  }
  // Both steps are needed, or later tests would still see the invented network card.
  karten.mock.restore();
  syncBuiltinESMExports();
});

test('without Windows the box says so and goes on over HTTP', async () => {
  const b = await testbox();
  const { antwort } = await b.fragen('POST', '/api/https/einschalten');
  assert.equal(antwort.an, false);
  assert.match(antwort.fehler, /nur unter Windows/);
  // The wish is saved before the start is tried, so it stays on although the start failed.
  assert.equal((await b.fragen('GET', '/api/https/status')).antwort.eingeschaltet, true);
});
