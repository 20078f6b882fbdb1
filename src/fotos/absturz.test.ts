/*
 * Runs the server as a process of its own, kills it twice in the middle of uploads, and then opens
 * the same folder with a test box. Photos whose upload was answered must still be listed with the
 * same bytes, and whatever is listed must equal something that was sent in full.
 */
import assert from 'node:assert/strict';
import { randomBytes } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { tempordner, testbox } from '../../test/box.ts';
import { serverStarten } from '../../test/prozess.ts';

test('pulling the plug during uploads loses no stored photo and leaves no broken one', async () => {
  const ordner = tempordner();
  const gesendet: Buffer[] = [];
  const bestaetigt = new Map<string, Buffer>();

  // The count runs on over both rounds, so the second kill waits for eight answers in all.
  for (const genug of [1, 8]) {
    const { kind, basis } = await serverStarten(ordner);
    const gast = async () => {
      // Ends when the killed server makes fetch fail, which allSettled below takes in.
      for (;;) {
        const bild = randomBytes(500_000 + Math.floor(Math.random() * 1_000_000));
        // Noted before sending: a photo may be stored although its answer never arrived.
        gesendet.push(bild);
        const antwort = await fetch(`${basis}/api/photos?source=guest&platz=7`, {
          method: 'POST',
          headers: { 'Content-Type': 'video/webm' },
          body: bild,
        });
        bestaetigt.set((await antwort.json()).photo.name, bild);
      }
    };
    const gaeste = Promise.allSettled(Array.from({ length: 6 }, gast));
    while (bestaetigt.size < genug) await new Promise((weiter) => setTimeout(weiter, 5));
    kind.kill('SIGKILL');
    await gaeste;
  }

  const b = await testbox({ ordner });
  await bis(() => !readdirSync(join(ordner, 'photos')).some((name) => name.endsWith('.tmp')));
  const liste: { name: string }[] = (await b.fragen('GET', '/api/photos')).antwort;
  const namen = new Set(liste.map(({ name }) => name));
  for (const [name, bild] of bestaetigt) {
    assert.ok(namen.has(name), `${name} is gone`);
    assert.ok(readFileSync(join(ordner, 'photos', name)).equals(bild), `${name} has changed`);
  }
  for (const name of namen) {
    const bytes = readFileSync(join(ordner, 'photos', name));
    assert.ok(
      gesendet.some((bild) => bild.equals(bytes)),
      `${name} is half a picture`,
    );
  }
});
