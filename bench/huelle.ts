/*
 * Measures the program that brings server and browser together, and how it recovers from being
 * killed. The first part times server and browser one after the other, then the whole program on
 * the same data folder, and reports the median of the differences. The second part kills the
 * guarded process again and again while a photo is being uploaded, and follows the watchdog
 * through its log file. A photo counts as lost only if the box had confirmed its name and it is
 * not in the photos folder at the end. State passes between the parts through files and ports, so
 * processes must have ended before the next one uses the same folder.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { readdirSync, readFileSync, rmSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import type { Photoantwort } from '../src/fotos/gemeinsam/foto.ts';
import type { leerlaufUrteil } from '../src/huelle/leerlauf.ts';
import { boxStarten, einstellen, type Melden, mitte, tempordner } from './hilfen.ts';

const browser = process.env.CHROMIUM ?? '';
const MESSUNGEN = 5;
const STUERZE = 100;
/** Hours of the watchdog pass in minutes. */
const ZEITRAFFER = '20';

/**
 * A refused or broken connection becomes undefined instead of an error, because the servers asked
 * here are often still starting or have just been killed.
 */
const fragen = async (port: number, pfad: string, optionen?: RequestInit) => {
  try {
    return await fetch(`http://127.0.0.1:${port}${pfad}`, optionen);
  } catch {
    return undefined;
  }
};

/**
 * Asks again 10 ms after each falsy answer and has no time limit of its own. A caller that must
 * not wait forever races it against a pause, as the kill loop does with 30 seconds.
 */
async function bis<T>(frage: () => Promise<T> | T): Promise<NonNullable<T>> {
  for (;;) {
    const antwort = await frage();
    if (antwort) return antwort;
    await pause(10);
  }
}

/** The booth's page has run as far as its connection to the server. */
const schirmDa = (port: number) =>
  bis(async () => {
    const antwort = await fragen(port, '/api/leerlauf');
    return (
      antwort && (await antwort.json<ReturnType<typeof leerlaufUrteil>>()).verbunden.booth === 1
    );
  });

function programm(
  daten: string,
  port: number,
  argumente: readonly string[] = [],
  env: Record<string, string> = {},
): ChildProcess {
  return spawn(process.execPath, [resolve('dist/huelle/fenster.js'), ...argumente], {
    stdio: 'ignore',
    env: {
      ...process.env,
      PORT: String(port),
      VELMARIS_DATA_DIR: daten,
      VELMARIS_ZENTRALE: 'aus',
      VELMARIS_FENSTERBROWSER: browser,
      ...env,
    },
  });
}

/** Server and browser one after the other, then the program that brings both. */
async function klickBisBild(daten: string): Promise<number> {
  const server = await boxStarten(daten);
  const profil = join(daten, 'browser', 'haupt');
  const beginn = performance.now();
  // Detached makes the browser the leader of its own process group. The negative pid in the kill
  // below then reaches its child processes too, which would otherwise live on and keep using the
  // profile.
  const chromium = spawn(
    browser,
    [
      ...[`--user-data-dir=${profil}`, '--no-sandbox', '--remote-debugging-port=0'],
      // Without a graphics card a larger window takes longer.
      '--window-size=1320,860',
      `http://localhost:${server.port}/booth`,
    ],
    { stdio: 'ignore', detached: true },
  );
  await schirmDa(server.port);
  const einzeln = server.ms + performance.now() - beginn;
  process.kill(-chromium.pid!, 'SIGKILL');
  // The data folder is used again by the program below, so the server has to be gone first.
  await server.ende();

  const port = server.port + 1;
  const start = performance.now();
  const box = programm(daten, port, [], { VELMARIS_OHNE_WAECHTER: '1' });
  await schirmDa(port);
  const zusammen = performance.now() - start;
  programm(daten, port, ['--beenden']);
  await once(box, 'exit');
  // With a server up after 400 ms, a page connected 900 ms later and the whole program taking 1700
  // ms, the answer is 1700 - 1300 = 400 ms. It can be negative when the program overlaps the two
  // starts.
  return zusammen - einzeln;
}

/** The name of a photo, if the box lived long enough to say that it has it. */
async function aufnehmen(port: number): Promise<string | undefined> {
  await bis(() => fragen(port, '/api/version'));
  const antwort = await fragen(port, '/api/photos?source=booth', {
    method: 'POST',
    headers: { 'Content-Type': 'image/png' },
    body: new Uint8Array(readFileSync('dist/public/icon-192.png')),
  });
  // The kill can hit between the headers and the body. An answer that cannot be read in full
  // counts as no confirmation.
  const gesagt = antwort?.ok
    ? await antwort.json<Photoantwort>().catch(() => undefined)
    : undefined;
  return gesagt?.photo.name;
}

/** Kills the box at random moments while photos arrive; answers what went wrong. */
async function stuerze(daten: string) {
  const port = 20_000 + Math.floor(Math.random() * 20_000);
  const log = join(daten, 'config', 'waechter.log');
  const starten = () => programm(daten, port, ['--versteckt'], { VELMARIS_ZEITRAFFER: ZEITRAFFER });
  // Takes the first group of the last match in the log, or undefined while there is no log or no
  // match yet.
  const letzte = (muster: RegExp) => {
    try {
      return [...readFileSync(log, 'utf8').matchAll(muster)].at(-1)?.[1];
    } catch {
      return undefined;
    }
  };
  // The killed process stays the last one in the log until its successor is written there, so the
  // old pid is passed in and skipped. In the first round it is undefined, and any pid will do.
  const bewacht = (ausser?: string) =>
    bis(() => {
      const pid = letzte(/passt auf Prozess (\d+)/g);
      return pid === ausser ? undefined : pid;
    });
  const angenommen: string[] = [];
  let tot = 0;
  let pid: string | undefined;
  starten();
  for (let sturz = 0; sturz < STUERZE; sturz++) {
    pid = await bewacht(pid);
    // The clock starts before the upload, so the kill falls somewhere within 1.5 seconds: before
    // the box answers, in the middle of the photo or after it was confirmed.
    const wann = pause(Math.random() * 1500);
    const aufnahme = aufnehmen(port);
    await wann;
    process.kill(Number(pid), 'SIGKILL');
    // A confirmation that was already on its way gets 200 ms to arrive. Without one the photo is
    // not held against the box.
    const name = await Promise.race([aufnahme, pause(200)]);
    if (name) angenommen.push(name);
    // Back by itself, or down because it fell too often; then somebody starts it.
    const vorher = letzte(/(.*(?:neu gestartet|bleibt stehen).*)/g);
    const ausgang = await Promise.race([
      bis(() => {
        const zeile = letzte(/(.*(?:neu gestartet|bleibt stehen).*)/g);
        return zeile !== vorher && zeile;
      }),
      pause(30_000),
    ]);
    // Undefined means that 30 seconds passed without a new line in the log. A box that stopped by
    // its own decision is started again too, but does not count as dead.
    if (!ausgang) tot++;
    if (!ausgang || ausgang.includes('bleibt stehen')) {
      rmSync(join(daten, 'config', 'wiederanlauf.json'), { force: true });
      starten();
    }
  }
  // After the last kill the box must be back and answering before the folder is read.
  await bewacht(pid);
  await bis(() => fragen(port, '/api/version'));
  const da = readdirSync(join(daten, 'photos'));
  programm(daten, port, ['--beenden']);
  return { tot, verloren: angenommen.filter((name) => !da.includes(name)).length, angenommen };
}

export default async function (melden: Melden) {
  const daten = tempordner();
  const server = await boxStarten(daten);
  await einstellen(`http://127.0.0.1:${server.port}`, { kiosk: { enabled: true } });
  await server.ende();
  const zeiten: number[] = [];
  for (let i = 0; i < MESSUNGEN; i++) zeiten.push(await klickBisBild(daten));
  melden('click to first screen, beyond server and browser (ms)', mitte(zeiten), 1000);

  const { tot, verloren, angenommen } = await stuerze(tempordner());
  melden(`${STUERZE} kills: not back`, tot, 0);
  melden(`photos lost of ${angenommen.length} accepted`, verloren, 0);
}
