/*
 * Reads uncompressed archives without extra fields or comments, and fails an assertion where the
 * layout departs from that. One file `a.txt` of 5 bytes takes 30 + 5 + 5 = 40 bytes, its directory
 * entry 46 + 5 = 51, so the end record starts at 91.
 */
import assert from 'node:assert/strict';
import { crc32 } from 'node:zlib';

/** Reads an archive as other programs do, from its directory at the end; checks its headers and sums. */
export function zipLesen(zip: Buffer): Map<string, Buffer> {
  // The end record has 22 bytes when no comment follows it.
  const ende = zip.length - 22;
  assert.equal(zip.readUInt32LE(ende), 0x06054b50, 'no end of archive');
  const [zahl, laenge, beginn] = [10, 12, 16].map((feld, i) =>
    i === 0 ? zip.readUInt16LE(ende + feld) : zip.readUInt32LE(ende + feld),
  ) as [number, number, number];
  assert.equal(beginn + laenge, ende);

  const eintraege = new Map<string, Buffer>();
  let stelle = beginn;
  for (let i = 0; i < zahl; i++) {
    assert.equal(zip.readUInt32LE(stelle), 0x02014b50);
    const groesse = zip.readUInt32LE(stelle + 24);
    const namenslaenge = zip.readUInt16LE(stelle + 28);
    const kopf = zip.readUInt32LE(stelle + 42);
    assert.equal(zip.readUInt32LE(kopf), 0x04034b50);
    // These 26 bytes, from the needed version to the extra field's length, are laid out alike in
    // both headers.
    const gemeinsam = (von: number) => zip.toString('hex', von, von + 26);
    assert.equal(gemeinsam(kopf + 4), gemeinsam(stelle + 6), 'the two headers differ');
    const daten = kopf + 30 + namenslaenge;
    const name = zip.toString('utf8', stelle + 46, stelle + 46 + namenslaenge);
    // A view into `zip`, not a copy.
    const inhalt = zip.subarray(daten, daten + groesse);
    assert.equal(zip.readUInt32LE(stelle + 16), crc32(inhalt), name);
    eintraege.set(name, inhalt);
    stelle += 46 + namenslaenge;
  }
  assert.equal(stelle, ende);
  return eintraege;
}
