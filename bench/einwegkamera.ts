/*
 * Compares the computing time of the guard before a photo with that of a whole answer carrying the
 * same photo. The default export writes a data folder full of developed cameras, lets a box in a
 * process of its own serve one of the shots, and stops it. Then it opens a box on the same folder
 * in this process and calls the guard directly with a made-up request. Both figures are
 * microseconds of processor time, not of waiting, so they can be divided.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { Request, Response } from 'express';
import { box } from '../src/box.ts';
import { umgebung } from '../src/kern/umgebung.ts';
import { antwortenJeSekunde, boxStarten, type Melden, type Server, tempordner } from './hilfen.ts';

const KAMERAS = 100;
const BILDER = 100;

/** Developed cameras with ten thousand shots. */
function kameras() {
  return Array.from({ length: KAMERAS }, (_, i) => {
    // The two last letters count like digits, so all hundred codes differ: camera 50 gets A and F,
    // hence BENCAF.
    const code = `BENC${String.fromCharCode(65 + (i % 10), 65 + Math.floor(i / 10))}`;
    const bilder = Array.from({ length: BILDER }, (_, n) => ({
      d: `ewk_${code}_${1_798_000_000_000 + n}_${n.toString(16).padStart(6, '0')}.jpg`,
      g: '',
      t: n,
      art: 'foto',
      s: 'ok',
    }));
    return { id: `ewk_${i}`, code, name: code, entwickelt: true, gaeste: {}, bilder };
  });
}

/** The same box in this process, so that its guard can be asked without a request around it. */
const boxHier = (daten: string) =>
  box(umgebung(resolve('dist'), { VELMARIS_DATA_DIR: daten, VELMARIS_ZENTRALE: 'aus' }));

/** Microseconds that this process computes for something. */
function rechenzeit(mal: number, arbeit: () => void): number {
  const vorher = process.cpuUsage();
  for (let i = 0; i < mal; i++) arbeit();
  const { system, user } = process.cpuUsage(vorher);
  return (system + user) / mal;
}

/** Microseconds that the server computes for an answer. Only Linux tells. */
async function jeAntwort({ kind, port }: Server, pfad: string): Promise<number> {
  const ticks = () => {
    // The program's name stands in brackets and may hold spaces, so the counting starts behind it.
    // From there, fields 11 and 12 are the ticks spent in user and in system mode.
    const felder = readFileSync(`/proc/${kind.pid}/stat`, 'utf8').split(') ')[1]!.split(' ');
    return Number(felder[11]) + Number(felder[12]);
  };
  const [vorher, ms] = [ticks(), 2000];
  // Turns the rate back into a number of answers: 300 per second over 2000 ms are 600.
  const zahl = (await antwortenJeSekunde(port, pfad, { ms })) * (ms / 1000);
  // Takes a tick as 10 ms, that is 10,000 microseconds, which is the usual 100 ticks per second.
  return ((ticks() - vorher) * 10_000) / zahl;
}

/** What it costs to ask of every photo whether its film is developed. */
export default async function (melden: Melden) {
  if (process.platform !== 'linux') return;
  const daten = tempordner();
  for (const ordner of ['photos', 'config']) mkdirSync(join(daten, ordner));
  const alle = kameras();
  writeFileSync(join(daten, 'config', 'einwegkameras.json'), JSON.stringify(alle));
  const { d } = alle[50]!.bilder[50]!;
  writeFileSync(join(daten, 'photos', d), Buffer.alloc(20_000));

  const fremd = await boxStarten(daten);
  const antworten: number[] = [];
  for (let i = 0; i < 3; i++) antworten.push(await jeAntwort(fremd, `/photos/${d}`));
  await fremd.ende();

  const hier = boxHier(daten);
  const anfrage = {
    path: `/${d}`,
    headers: { 'x-forwarded-for': '203.0.113.7' },
    socket: { remoteAddress: '127.0.0.1' },
  } as unknown as Request;
  let durchgelassen = 0;
  const fragen = () => hier.fotos.fotoSchutz(anfrage, {} as Response, () => durchgelassen++);
  // Lets the engine warm up on the guard, so that the measured calls run on optimised code.
  rechenzeit(10_000, fragen);
  const frage = rechenzeit(200_000, fragen);
  hier.beenden();
  // The 10,000 calls for warming up and the 200,000 measured ones must all have been let through
  // by now; otherwise the time would be that of a refusal.
  if (durchgelassen !== 210_000) throw new Error('the guard kept a developed shot back');
  melden('guard of undeveloped films, whole answer = 1', frage / Math.min(...antworten), 0.05);
}
