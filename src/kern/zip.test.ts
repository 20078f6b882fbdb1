/*
 * Checks offsets beyond 32 bits through headers alone; sizes are only announced, so no large data
 * is needed.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { verzeichnis } from './zip.ts';

test('an archive of more than four gigabytes says in eight bytes where its later files lie', () => {
  const v = verzeichnis();
  const groesse = 3_000_000_000;
  const koepfe = ['a.mp4', 'b.mp4', 'c.mp4'].map((name) => v.eintrag(name, groesse, 0).length);
  const [kopf = 0] = koepfe;
  const ende = v.ende();
  const dritter = ende.indexOf('c.mp4');
  assert.equal(ende.readUInt32LE(dritter - 4), 0xffffffff);
  // Five bytes of name and four of id and length come first; two entries make 2 × 3,000,000,035.
  assert.equal(Number(ende.readBigUInt64LE(dritter + 5 + 4)), 2 * (kopf + groesse));
  const fern = ende.indexOf(Buffer.from([0x50, 0x4b, 6, 6]));
  assert.equal(Number(ende.readBigUInt64LE(fern + 48)), 3 * (kopf + groesse));
  // Four bytes of offset, then two of comment length, close the archive.
  assert.equal(ende.readUInt32LE(ende.length - 6), 0xffffffff);
  assert.throws(() => v.eintrag('d.mp4', 2 ** 32, 0), /zu groß/);
});
