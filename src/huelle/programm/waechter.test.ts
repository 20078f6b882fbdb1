/*
 * Runs the real watchdog loop against a simulated world in which waiting only adds to a counter.
 * Each test describes how a box behaves over time, nacht plays that until the watchdog ends or the
 * time limit is reached, and the test checks kills, starts and elapsed time. Log and content
 * packages live in a temporary data folder: nights that share one also share the count of
 * restarts, while a fresh folder begins at attempt one.
 */
import assert from 'node:assert/strict';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { tempordner } from '../../../test/box.ts';
import { aktiveFassung } from '../selbst-update.ts';
import { type Auftrag, bewachen, type Umwelt } from './waechter.ts';

const SEKUNDE = 1000;

/** A box in a world whose time passes at once. Times are seconds since the watchdog began. */
interface Verlauf {
  /** Whether the server answers at that time. */
  antwortet(s: number): boolean;
  /** When the process vanishes by itself. */
  stirbt?: number;
  /** When to stop looking at a box that is well. */
  bis?: number;
  /** Seconds that the computer sleeps at that time. */
  schlaeft?: [wann: number, dauer: number];
}

/**
 * Breaks out of the endless loop: bewachen doesn't return while a box is well, so the simulated
 * wait throws this once time passes bis.
 */
class Genug extends Error {}

async function nacht(daten: string, verlauf: Verlauf, beginn = 0, inhalt?: string) {
  let ms = 0;
  let getoetet = false;
  const gestartet: Auftrag[] = [];
  const { schlaeft, stirbt = Number.POSITIVE_INFINITY, bis = 1000 } = verlauf;
  const welt: Umwelt = {
    jetzt: () => beginn + ms,
    verstrichen: () => ms,
    async warten(dauer) {
      const vorher = ms / SEKUNDE;
      ms += dauer;
      // True only for the wait that crosses the moment of falling asleep, so the sleep is added
      // once. With [200, 3600] the wait from 190 s ends at 3800 s.
      if (schlaeft && vorher < schlaeft[0] && ms / SEKUNDE >= schlaeft[0]) {
        ms += schlaeft[1] * SEKUNDE;
      }
      if (ms > bis * SEKUNDE) throw new Genug();
    },
    lebt: () => !getoetet && ms / SEKUNDE < stirbt,
    toeten() {
      getoetet = true;
    },
    antwortet: async () => verlauf.antwortet(ms / SEKUNDE),
    starten: (auftrag) => void gestartet.push(auftrag),
  };
  const auftrag: Auftrag = {
    ...{ pid: 1, port: 3377, daten, exe: 'velmaris', args: ['--versteckt'], cwd: '/' },
    inhalt,
  };
  // Only the time limit is swallowed; any other error from the watchdog still fails the test.
  await bewachen(auftrag, welt).catch((fehler) => {
    if (!(fehler instanceof Genug)) throw fehler;
  });
  return { getoetet, gestartet, ms };
}

const log = (daten: string) => readFileSync(join(daten, 'config', 'waechter.log'), 'utf8');

function ordner() {
  const daten = tempordner();
  mkdirSync(join(daten, 'config'));
  return daten;
}

test('A box that answers in time is left alone; one that hangs is ended and comes back', async () => {
  // Looks come every 10 s, and silence counts from the first unanswered one. The slow start
  // reaches 70 s of silence at 80 s, but is spared because the box has run less than 90 s. The
  // sleeper's long gap counts as 15 s, which brings it to 45 s before it answers at 3840 s. The
  // one that hangs is killed at 260 s, the one that never answers at 90 s.
  const FAELLE: [string, Verlauf, 'bleibt' | 'neu'][] = [
    ['slow start', { antwortet: (s) => s > 80 }, 'bleibt'],
    ['55 s of silence', { antwortet: (s) => s < 200 || s > 255 }, 'bleibt'],
    [
      'asleep for an hour',
      { antwortet: (s) => s < 190 || s > 3830, schlaeft: [200, 3600], bis: 4500 },
      'bleibt',
    ],
    ['hangs for good', { antwortet: (s) => s < 200 }, 'neu'],
    ['never answers', { antwortet: () => false }, 'neu'],
  ];
  for (const [name, verlauf, ausgang] of FAELLE) {
    const daten = ordner();
    const { getoetet, gestartet } = await nacht(daten, verlauf);
    assert.equal(getoetet, ausgang === 'neu', name);
    assert.equal(gestartet.length, ausgang === 'neu' ? 1 : 0, name);
    if (ausgang === 'neu') {
      assert.match(log(daten), /antwortet seit \d+ s nicht — wird beendet\.\n.*Anlauf 1 von 3/);
      assert.deepEqual(gestartet[0]?.args, ['--versteckt']);
    }
  }
});

test('A box that restarts itself needs no second one', async () => {
  const daten = ordner();
  // Gone at the look at 300 s, but the port answers after the 15 s of grace, so another process
  // must be serving it.
  const { gestartet } = await nacht(daten, { antwortet: () => true, stirbt: 300 });
  assert.equal(gestartet.length, 0);
  assert.match(log(daten), /die App laeuft aber wieder/);
});

test('A hundred kills: the box is back within forty seconds, unless it fell too often', async () => {
  const daten = ordner();
  // Longer than the log's limit of 256 * 1024 characters, so the size check below fails if the old
  // text is kept.
  writeFileSync(join(daten, 'config', 'waechter.log'), 'x'.repeat(300_000));
  const anlaeufe: number[] = [];
  let uhr = Date.now();
  // Fixed, so that a failure comes again.
  let zufall = 7;
  for (let sturz = 0; sturz < 100; sturz++) {
    zufall = (zufall * 48_271) % 2_147_483_647;
    const stirbt = 1 + (zufall % 500);
    const { gestartet, ms } = await nacht(daten, { antwortet: (s) => s < stirbt, stirbt }, uhr);
    const zurueck = uhr + ms;
    // Works out the brake's verdict independently: fewer than three granted starts in the last 600
    // s allow another. Refused ones aren't recorded, and the 700 s pause after a refusal empties
    // the window.
    const imFenster = anlaeufe.filter((zeit) => zurueck - zeit < 600 * SEKUNDE).length;
    assert.equal(gestartet.length, imFenster < 3 ? 1 : 0, `kill ${sturz}`);
    assert.ok(ms - stirbt * SEKUNDE <= 40 * SEKUNDE);
    if (gestartet.length > 0) anlaeufe.push(zurueck);
    // Somebody starts it by hand when it stays down.
    uhr = zurueck + (gestartet.length > 0 ? 0 : 700 * SEKUNDE);
  }
  // Both bounds matter: they show that the brake let many starts through and also refused some.
  assert.ok(anlaeufe.length > 50 && anlaeufe.length < 100);
  assert.ok(log(daten).length < 270_000, 'the log starts afresh when it is long');
  assert.match(log(daten), /die Box bleibt stehen/);
});

test('A content package that hangs or ends the program gives way, and the box is back each time', async () => {
  const daten = ordner();
  const paket = (version: string) => join(daten, 'app', version);
  for (const version of ['2.0.0', '2.0.1']) {
    mkdirSync(paket(version), { recursive: true });
    writeFileSync(join(paket(version), 'server.js'), '');
  }
  writeFileSync(join(paket('2.0.0'), '.bewaehrt'), '');
  writeFileSync(join(daten, 'app', 'aktiv.json'), '{"version":"2.0.1"}');
  const danach: (string | undefined)[] = [];
  for (let sturz = 0; sturz < 4; sturz++) {
    const inhalt = aktiveFassung(daten)?.version;
    const verlauf =
      sturz === 0 ? { antwortet: () => false } : { antwortet: () => false, stirbt: 5 };
    // The nights begin 0 to 3 ms apart, so all four restarts fall into one ten-minute window. The
    // first drops the unproven 2.0.1, the next two keep 2.0.0, and the fourth exceeds the limit of
    // three, which drops 2.0.0 too but still starts the box.
    const { gestartet } = await nacht(daten, verlauf, sturz, inhalt);
    assert.equal(gestartet.length, 1);
    danach.push(aktiveFassung(daten)?.version);
  }
  // One that has proven itself stays until the brake refuses.
  assert.deepEqual(danach, ['2.0.0', '2.0.0', '2.0.0', undefined]);
});
