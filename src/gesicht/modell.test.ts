/*
 * Offers the box a network that is not one of the originals, first through the command and then as
 * a file put in its folder. The command has to fail and leave no folder behind. After a restart
 * with the damaged file in place, the box must still name the network that comes with the program.
 */
import assert from 'node:assert/strict';
import { execFile } from 'node:child_process';
import { existsSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { tempordner, testbox } from '../../test/box.ts';
import { MODELL_DATEI, MODELL_KOPF } from './gemeinsam/modell.ts';
import { MODELLORDNER, ORIGINALE } from './gemeinsam/originale.ts';

test('only the very network that is meant comes into use, by command or by hand', async () => {
  const daten = tempordner();
  const [{ datei }] = ORIGINALE;
  const b = await testbox({ ordner: daten });
  const umgebung = { ...process.env, VELMARIS_DATA_DIR: daten };
  const befehl = ['werkzeug/gesichtsmodell.mjs', `${b.basis}/gesicht/modelle/${MODELL_DATEI}`];
  // Success gives no error and so resolves to `undefined`, which fails the check for exit code 1
  // as well.
  const ende = await new Promise<unknown>((fertig) => {
    execFile(process.execPath, befehl, { env: umgebung }, (fehler) => fertig(fehler?.code));
  });
  assert.equal(ende, 1);
  assert.ok(!existsSync(join(daten, MODELLORDNER)));

  mkdirSync(join(daten, MODELLORDNER));
  writeFileSync(join(daten, MODELLORDNER, datei), 'beschädigt');
  // Files in the folder are hashed only when the box starts, so the damaged one counts from here
  // on.
  const wieder = await b.neustart();
  const antwort = await fetch(`${wieder.basis}/gesicht/modelle/${MODELL_DATEI}`, {
    method: 'HEAD',
  });
  assert.equal(antwort.headers.get(MODELL_KOPF), 'mitgeliefert-1');
});
