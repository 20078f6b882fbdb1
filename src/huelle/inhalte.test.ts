/*
 * Follows a content package from the raw archive through signature check, unpacking and activation
 * to the fall back after a crash. Helpers build small archives and sign them with a key pair made
 * for this run, whose public half is handed to the code under test. The first tests call the
 * update functions directly on a temporary folder. Later ones start a test box against a local
 * server that plays the publisher, and the last looks at the list of boxes.
 */
import assert from 'node:assert/strict';
import { createHash, generateKeyPairSync, sign } from 'node:crypto';
import fs, { existsSync, mkdirSync, readdirSync, readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { syncBuiltinESMExports } from 'node:module';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { deflateRawSync } from 'node:zlib';
import { bis } from '../../test/bis.ts';
import { tempordner, testbox } from '../../test/box.ts';
import { prozessHoeren } from '../kern/prozess.ts';
import {
  aktiveFassung,
  bewaehrtMarkieren,
  type Inhaltspaket,
  istGesperrt,
  schnellEinspielen,
  signaturText,
  zipLesen,
  zurueckfallen,
} from './selbst-update.ts';

/** A small archive as the packer writes it: packed entries, sizes in the directory at its end. */
function zip(dateien: Record<string, string>, { verfahren = 8, kommentar = '' } = {}): Buffer {
  const stuecke: Buffer[] = [];
  const verzeichnis: Buffer[] = [];
  let stelle = 0;
  for (const [name, text] of Object.entries(dateien)) {
    // Any method other than 0 is packed the same way. An entry marked 12 therefore holds ordinary
    // deflate data, and it is the number that must make the reader refuse it.
    const daten = verfahren === 0 ? Buffer.from(text) : deflateRawSync(text);
    // Only the signature and the name length are filled in here. Method and sizes stay zero, so a
    // reader that trusts this header instead of the directory fails these tests.
    const lokal = Buffer.alloc(30);
    lokal.writeUInt32LE(0x04034b50, 0);
    lokal.writeUInt16LE(Buffer.byteLength(name), 26);
    stuecke.push(lokal, Buffer.from(name), daten);
    const kopf = Buffer.alloc(46);
    kopf.writeUInt32LE(0x02014b50, 0);
    kopf.writeUInt16LE(verfahren, 10);
    kopf.writeUInt32LE(daten.length, 20);
    kopf.writeUInt16LE(Buffer.byteLength(name), 28);
    kopf.writeUInt32LE(stelle, 42);
    verzeichnis.push(kopf, Buffer.from(name));
    // Offsets count bytes, not characters: `a/ü.txt` has 7 characters but takes 8 bytes, so the
    // next entry begins 38 bytes plus the packed data further on.
    stelle += 30 + Buffer.byteLength(name) + daten.length;
  }
  // The comment length in this record stays zero even when a comment follows, so the reader has to
  // find the record by its signature.
  const ende = Buffer.alloc(22);
  ende.writeUInt32LE(0x06054b50, 0);
  ende.writeUInt16LE(Object.keys(dateien).length, 10);
  ende.writeUInt32LE(stelle, 16);
  return Buffer.concat([...stuecke, ...verzeichnis, ende, Buffer.from(kommentar)]);
}

const { publicKey, privateKey } = generateKeyPairSync('ed25519');
const schluessel = publicKey.export({ type: 'spki', format: 'pem' }).toString();
/**
 * Backslashes and slashes are mixed on purpose of the check: both must end up as folders. The
 * first entry is a folder itself, which is why installs report 3 files for 4 entries.
 */
const SEITEN = {
  'public\\': '',
  'server.js': '//',
  'public\\booth.html': 'b',
  'public/admin.html': 'a',
};

/**
 * `mehr` is merged before signing, so a package with extra or replaced fields still carries a
 * matching signature. To get a bad one, a test changes the finished package.
 */
function paket(version: string, archiv: Buffer, mehr: Partial<Inhaltspaket> = {}): Inhaltspaket {
  const sha256 = createHash('sha256').update(archiv).digest('hex');
  const eintrag = { version, url: 'http://x/p.zip', sha256, ...mehr };
  // Ed25519 does its own hashing, so no digest is named.
  const signatur = sign(null, Buffer.from(signaturText(eintrag)), privateKey).toString('base64');
  return { ...eintrag, signatur };
}

async function einspielen(ordner: string, version: string, dateien = SEITEN, laufend?: string) {
  const archiv = zip(dateien);
  // Answers with the archive whatever address is asked, so nothing goes over the network.
  const fetch = async () => new Response(new Uint8Array(archiv));
  return schnellEinspielen(ordner, paket(version, archiv), undefined, {
    fetch,
    schluessel,
    laufend,
  });
}

test('archives: entries, long comments, and what is wrong with others', () => {
  // The long comment pushes the end record 60,000 bytes away from the end of the file, where a
  // short search backwards would miss it.
  const lang = zip({ 'a/ü.txt': 'hallo', 'b/': '' }, { kommentar: 'x'.repeat(60_000) });
  assert.deepEqual(
    zipLesen(lang).map(({ name, inhalt }) => [name, inhalt.toString()]),
    [
      ['a/ü.txt', 'hallo'],
      ['b/', ''],
    ],
  );
  assert.throws(() => zipLesen(Buffer.from('kurz')), /Kein ZIP/);
  assert.throws(() => zipLesen(zip({ x: 'y' }, { verfahren: 12 })), /Packverfahren 12 bei x/);
});

test('only a signed, whole and complete package becomes active', async () => {
  const ordner = tempordner();
  const archiv = zip(SEITEN);
  // Counts downloads, to show that the first three refusals happen before anything is fetched.
  let geladen = 0;
  const fetch = async () => {
    geladen++;
    return new Response(new Uint8Array(archiv));
  };
  const gut = paket('1.2.3', archiv);
  const spielen = (p: Inhaltspaket) =>
    schnellEinspielen(ordner, p, undefined, { fetch, schluessel });
  await assert.rejects(spielen({ ...gut, signatur: undefined }), /nicht vom Hersteller signiert/);
  await assert.rejects(spielen({ ...gut, version: '9.9.9' }), /nicht vom Hersteller signiert/);
  // The signature is valid here. The version itself is refused, as it becomes a folder name and
  // would lead out of `app`.
  await assert.rejects(spielen(paket('../../x', archiv)), /Unvollständige Angaben/);
  assert.equal(geladen, 0);
  // Signed for other bytes than `fetch` delivers, so this one fails after the download, at the
  // checksum.
  await assert.rejects(spielen(paket('1.2.3', Buffer.from('anderes'))), /Prüfsumme stimmt nicht/);
  await assert.rejects(
    spielen(paket('1.2.3', archiv, { dateien: ['fehlt.txt'] })),
    /Im Paket fehlt/,
  );
  assert.equal(aktiveFassung(ordner), null);
  assert.equal((await spielen(gut)).dateien, 3);
  assert.equal(readFileSync(join(ordner, 'app/1.2.3/public/booth.html'), 'utf8'), 'b');

  // The leading steps upwards are dropped and the file lands inside the version's own folder. A
  // name that is nothing but `..` fails the whole package instead.
  await einspielen(ordner, '1.2.4', { ...SEITEN, '../../../boese.txt': 'x' } as typeof SEITEN);
  assert.ok(existsSync(join(ordner, 'app/1.2.4/boese.txt')));
  assert.ok(!existsSync(join(ordner, 'boese.txt')));
  const halb = { ...SEITEN, '..': 'x' };
  await assert.rejects(einspielen(ordner, '1.2.5', halb), /Verdächtiger Pfad/);
  assert.ok(!existsSync(join(ordner, 'app/1.2.5.neu')), 'what failed takes no room');
});

test('the road back stays open, and what crashed here never returns', async () => {
  const ordner = tempordner();
  // Lists the version folders alone, leaving out `aktiv.json` and the log. The order is that of
  // text, so 1.30.0 comes before 1.9.0.
  const da = () =>
    readdirSync(join(ordner, 'app'))
      .filter((n) => /^\d/.test(n))
      .sort();
  await einspielen(ordner, '1.9.0');
  assert.deepEqual([bewaehrtMarkieren(ordner), bewaehrtMarkieren(ordner)], [true, false]);
  await einspielen(ordner, '1.26.0', SEITEN, '1.9.0');
  // The pages are still served from 1.9.0, so it has to survive two installs in a row, while
  // 1.26.0, never run in between, makes room.
  await einspielen(ordner, '1.30.0', SEITEN, '1.9.0');
  assert.deepEqual(da(), ['1.30.0', '1.9.0'], 'the folder that serves the pages stays');
  // The return value is the version that was left, not the one now active. The lock holds for
  // exactly that version, so 1.30.1 remains installable.
  assert.equal(zurueckfallen(ordner, 'Absturz'), '1.30.0');
  assert.equal(aktiveFassung(ordner)?.version, '1.9.0');
  assert.deepEqual([istGesperrt(ordner, '1.30.0'), istGesperrt(ordner, '1.30.1')], [true, false]);
  // With 1.9.0 given up too, no loaded version is left and the one that came with the program
  // takes over. A further call has nothing to leave and returns null.
  zurueckfallen(ordner, 'wieder');
  assert.equal(aktiveFassung(ordner), null);
  assert.equal(zurueckfallen(ordner, 'nichts da'), null);
  const log = readFileSync(join(ordner, 'app/rueckfall.log'), 'utf8').trim().split('\n');
  assert.match(log[1]!, /^\S+Z {2}1\.9\.0 -> mitgeliefert {2}wieder$/);

  // A folder in use cannot be set aside; its mark stands beside it.
  await einspielen(ordner, '1.31.0');
  bewaehrtMarkieren(ordner);
  // This folder marks 1.31.0 as broken although 1.31.0 itself is still in place and proven.
  // Falling back from 1.32.0 must therefore pass it over.
  mkdirSync(join(ordner, 'app/1.31.0.kaputt-1'));
  await einspielen(ordner, '1.32.0');
  zurueckfallen(ordner, 'Absturz');
  assert.equal(aktiveFassung(ordner), null);
});

test('a power cut while an old package is deleted leaves no half of it to go back to', async (t) => {
  const ordner = tempordner();
  // Installing 1.2.4 a second time must not push out 1.2.3, the version to go back to.
  for (const version of ['1.2.3', '1.2.4', '1.2.4']) await einspielen(ordner, version);
  assert.deepEqual(readdirSync(join(ordner, 'app')).sort(), ['1.2.3', '1.2.4', 'aktiv.json']);
  const { rmSync } = fs;
  // Imitates the cut: for 1.2.3 it deletes just the `public` folder and then throws. Other paths
  // are really deleted.
  const ausfall = t.mock.method(fs, 'rmSync', (pfad: string, optionen: fs.RmOptions) => {
    if (!pfad.endsWith('1.2.3')) return rmSync(pfad, optionen);
    rmSync(join(pfad, 'public'), optionen);
    throw new Error('Strom weg');
  });
  // Named imports from `node:fs` do not notice a replaced method until this call. It is needed
  // again after the restore, or later tests would keep the mock.
  syncBuiltinESMExports();
  await einspielen(ordner, '1.2.5');
  ausfall.mock.restore();
  syncBuiltinESMExports();
  assert.ok(existsSync(join(ordner, 'app/1.2.3')));
  // The mock never touches `server.js`, so its absence shows that it was removed in a step of its
  // own, which keeps the remains from passing as a whole version.
  assert.ok(!existsSync(join(ordner, 'app/1.2.3/server.js')));
});

/** The publisher's server: its list of versions, and one package. */
async function hersteller(archiv: Buffer) {
  // Tests replace `feed` on this object while the server runs, and the next request gets the new
  // list. `url` is filled in once the port is known.
  const hier = { feed: {}, url: '' };
  const server = createServer((anfrage, antwort) => {
    antwort.end(anfrage.url?.startsWith('/p.zip') ? archiv : JSON.stringify(hier.feed));
  }).listen(0, '127.0.0.1');
  after(() => server.close());
  await new Promise((bereit) => server.once('listening', bereit));
  hier.url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/version.json`;
  return hier;
}

test('a package that is installed but does not run is offered to the shell again', async () => {
  const archiv = zip(SEITEN);
  const dort = await hersteller(archiv);
  dort.feed = { inhalt: paket('99.0.0', archiv, { url: '/p.zip' }) };
  const b = await testbox({
    settings: { update: { url: dort.url } },
    env: { VELMARIS_INHALT_TAKT_MS: '30' },
    ersatz: { inhaltSchluessel: schluessel },
  });
  await bis(() => aktiveFassung(b.daten.ordner));
  // Listening begins when the package is already active, so whatever is heard was announced after
  // the install.
  const angeboten: string[] = [];
  prozessHoeren('velmaris-inhalt-bereit', (version) => void angeboten.push(version));
  await bis(() => angeboten.includes('99.0.0'));
});

test('the box finds a package in the feed and installs it when asked', async () => {
  const archiv = zip(SEITEN);
  const dort = await hersteller(archiv);
  const b = await testbox({
    settings: { update: { url: dort.url } },
    ersatz: { inhaltSchluessel: schluessel },
  });
  const pruefen = async () => (await b.fragen('GET', '/api/inhalt?pruefen=1')).antwort;
  const spielen = () => b.fragen('POST', '/api/inhalt/einspielen');
  assert.equal((await pruefen()).meldung, 'Alles aktuell.');
  // The package needs program 98.0.0, more than the box has. It is shown as available but marked
  // as coming with the installer, and installing it is refused.
  dort.feed = { inhalt: paket('99.0.0', archiv, { url: '/p.zip', brauchtProgramm: '98.0.0' }) };
  assert.equal((await pruefen()).verfuegbar.nurMitInstaller, true);
  assert.equal((await spielen()).status, 409);
  const inhalt = paket('99.0.0', archiv, { url: '/p.zip' });
  // The package may also stand under `platforms` instead of at the top of the feed; both places
  // must be found.
  dort.feed = { version: '99.0.0', platforms: { inhalt } };
  assert.equal((await pruefen()).meldung, 'Fassung 99.0.0 liegt bereit.');
  assert.equal((await spielen()).antwort.dateien, 3);
  const danach = (await b.fragen('GET', '/api/inhalt')).antwort;
  // Installing does not change what runs: `laeuft` keeps the old version while `nachgeladen`
  // already names the new one.
  assert.deepEqual([danach.laeuft, danach.nachgeladen], [b.umgebung.appVersion, '99.0.0']);
  // The fall back locks 99.0.0, so the same feed entry is now reported as crashed instead of
  // ready.
  zurueckfallen(b.daten.ordner, 'Absturz');
  assert.match((await pruefen()).meldung, /schon einmal abgestürzt/);
});

test('the list of boxes begins with this one, which stays', async () => {
  const b = await testbox({ settings: { eventName: 'Sommerfest' } });
  const { antwort } = await b.fragen('GET', '/api/boxes');
  assert.deepEqual([antwort.length, antwort[0].id, antwort[0].event], [1, 'self', 'Sommerfest']);
  assert.equal((await b.fragen('DELETE', '/api/boxes/self')).status, 400);
  // Deleting an unknown box succeeds, so repeating a delete does no harm.
  assert.equal((await b.fragen('DELETE', '/api/boxes/box_nix')).antwort.ok, true);
});
