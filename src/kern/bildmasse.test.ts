/*
 * Checks that pictures too costly to unpack are recognised from their bytes alone, using headers
 * written or patched by hand, so that a few bytes can claim a huge size. Every such picture goes
 * two ways, as a file and as pieces of a buffer, and both must judge alike. A second test makes
 * opening for reading fail, and shows that a new picture is still checked and kept.
 */
import assert from 'node:assert/strict';
import { existsSync, promises, writeFileSync } from 'node:fs';
import { syncBuiltinESMExports } from 'node:module';
import { join } from 'node:path';
import { test } from 'node:test';
import { testbild } from '../../test/bilder.ts';
import { tempordner } from '../../test/box.ts';
import { aufnahmeSchreiben, bildkopf, bildPruefen, istZuGross } from './bildmasse.ts';

const hex = (text: string) => Buffer.from(text.replaceAll(' ', ''), 'hex');
/**
 * 3000 × 2000 points in three colours; `art` c2 sends them in passes. The first colour may be finer than the
 * others.
 */
const rahmen = (art = 'c2', masse = '07d0 0bb8', erste = '11') =>
  hex(`ff${art} 0011 08 ${masse} 03 01${erste}00 021100 031100`);
/** 8000 × 6000 points. */
const GROSS = '1770 1f40';
/**
 * The fifth byte counts the colours in the pass; when it equals the frame's 3, all come at once.
 * The `ff00` behind the header is picture data and must not pass for a mark.
 */
const durchgang = (farben = 1) => hex(`ffda 0008 0${farben} 0100 003f00 00ff00d7`);
const mal = (zahl: number, ...teile: Buffer[]) => Array.from({ length: zahl }, () => teile).flat();
const ANFANG = hex('ffd8 ffe0 0004 0000');
const ENDE = hex('ffd9');

/** Says that it has `breite` × `breite` points, and has a first frame of `erstes` × `erstes` behind a note. */
function gif(breite: number, erstes: number): Buffer {
  const bild = hex(
    '474946383961 0000 0000 800000 000000 ffffff 21fe 02 4869 00 2c 0000 0000 0000 0000',
  );
  // The colour table fills bytes 13 to 18 and the note 19 to 24, so the frame starts at 25, with
  // its width at 30 and its height at 32.
  for (const [stelle, wert] of [
    [6, breite],
    [8, breite],
    [30, erstes],
    [32, erstes],
  ] as const) {
    bild.writeUInt16LE(wert, stelle);
  }
  return bild;
}

test('a picture that takes too long to unpack is told by its bytes, wherever it lies', async () => {
  const png = await testbild('png', { breite: 4, hoehe: 4 });
  // In passes, 4000 × 4000 makes 16 million points, above the limit of 12, while 2000 × 4000 makes
  // 8. Line by line, 50 are allowed.
  const grosses = (breite: number, stufen: number) => {
    const bild = Buffer.from(png);
    bild.writeUInt32BE(breite, 16);
    bild.writeUInt32BE(4000, 20);
    bild[28] = stufen;
    return bild;
  };
  // 8000 × 6000 is 48 million points, over the 30 allowed in passes. With `22` the colours hold 4
  // + 1 + 1 of 12 values, so half, and 24 million pass.
  const faelle: [string, Buffer[], boolean][] = [
    ['a camera’s', [ANFANG, rahmen(), ...mal(10, durchgang()), ENDE], false],
    [
      'with a film behind it',
      [ANFANG, rahmen(), durchgang(), ENDE, ...mal(50, durchgang())],
      false,
    ],
    ['large, with all its colours', [ANFANG, rahmen('c2', GROSS), durchgang(), ENDE], true],
    ['large, as cameras write it', [ANFANG, rahmen('c2', GROSS, '22'), durchgang(), ENDE], false],
    ['huge, as cameras write it', [ANFANG, rahmen('c2', 'ffff ffff', '22'), durchgang()], true],
    ['all colours at once', [ANFANG, rahmen('c0'), durchgang(3), ...mal(50, durchgang())], false],
    ['arithmetically coded', [ANFANG, rahmen('c9'), durchgang(3), ENDE], true],
    ['more than it says', [gif(1, 5000)], true],
    ['as much as it says', [gif(3000, 3000)], false],
    ['endless', [ANFANG, rahmen(), ...mal(41, durchgang()), ENDE], true],
    ['endless, its colours apart', [ANFANG, rahmen('c0'), ...mal(41, durchgang())], true],
    ['endless behind damage', [ANFANG, hex('0102 ff00'), rahmen(), ...mal(41, durchgang())], true],
    ['endless tables', [ANFANG, rahmen(), ...mal(2000, hex('ffc4 0002')), durchgang()], true],
    ['huge, and broken off', [ANFANG, hex('ffc2 0011 08 ffff ffff 03 0111')], true],
    ['lines one after the other', [grosses(4000, 0)], false],
    ['lines in passes', [grosses(4000, 1)], true],
    ['few lines in passes', [grosses(2000, 1)], false],
  ];
  const datei = join(tempordner(), 'bild');
  for (const [was, teile, zuGross] of faelle) {
    const bild = Buffer.concat(teile);
    writeFileSync(datei, bild);
    assert.equal(istZuGross(await bildkopf(datei)), zuGross, was);
    const imText = () => bildPruefen((stelle, laenge) => bild.subarray(stelle, stelle + laenge));
    if (zuGross) assert.throws(imText, was);
    else imText();
  }
});

test('a picture that a virus scanner keeps from all others is taken, and never counts as none', async (t) => {
  const oeffnen = promises.open;
  const open = t.mock.method(promises, 'open', (async (datei, wie, rechte) => {
    if (wie === 'r') throw Object.assign(new Error('held'), { code: 'EBUSY' });
    return oeffnen(datei, wie, rechte);
  }) as typeof oeffnen);
  // `bildmasse.ts` imports `open` by name, and that binding follows the replaced property only
  // after this call.
  syncBuiltinESMExports();
  t.after(() => {
    open.mock.restore();
    syncBuiltinESMExports();
  });

  const datei = join(tempordner(), 'bild.jpg');
  await aufnahmeSchreiben(datei, await testbild());
  // The error must reach the caller, since `null` would mean that the file is no picture. It also
  // shows that the mock was in force while the line above succeeded.
  await assert.rejects(bildkopf(datei), { code: 'EBUSY' });

  const keines = join(tempordner(), 'text.jpg');
  await assert.rejects(aufnahmeSchreiben(keines, 'a text'), { status: 400 });
  assert.ok(!existsSync(keines));
});
