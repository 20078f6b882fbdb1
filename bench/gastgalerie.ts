/*
 * Measures how a guest's gallery holds up when it is large. The default function fills a temporary
 * data folder, starts the box on it, makes galleries through its API and hands each result to
 * `melden` with a limit. Two of the results are ratios, so they depend less on the speed of the
 * machine: time to the first picture against a gallery of thirty, and page memory against that
 * earlier in the same scroll. The ZIP comes last, with the browser closed, and is judged by the
 * box's own memory.
 */
import { linkSync, mkdirSync, truncateSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import sharp from 'sharp';
import type { Projektaenderung } from '../src/galerie/gemeinsam/projekt.ts';
import {
  boxStarten,
  browserStarten,
  type Melden,
  mitte,
  rauschen,
  type Server,
  seitenspeicher,
  senden,
  speicher,
  tempordner,
} from './hilfen.ts';

const [VIELE, WENIGE] = [3000, 30];
/**
 * Four clips of 250,000,000 bytes make the gigabyte named in the last label.
 */
const CLIPS = 4;
const CLIP_BYTES = 250_000_000;

async function anlegen(basis: string, fotos: readonly string[]): Promise<string> {
  const projekt = { titel: 'Anna & Jonas', fotos, layout: { art: 'mosaik' } };
  return (await senden<Projektaenderung>(basis, '/api/galerie-projekte', projekt)).projekt.token;
}

/**
 * Each call opens a new context with an empty cache, so no visit profits from an earlier one.
 */
async function handy(browser: Browser): Promise<Page> {
  const kontext = await browser.newContext({
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
  });
  return kontext.newPage();
}

/** Milliseconds until a phone that was never here shows the first picture. */
async function erstesBild(browser: Browser, adresse: string): Promise<number> {
  const seite = await handy(browser);
  const beginn = performance.now();
  // Waiting for the load event instead could add the time of other pictures to that of the first.
  await seite.goto(adresse, { waitUntil: 'commit' });
  await seite.waitForSelector('.kachel:not(.laedt)');
  const ms = performance.now() - beginn;
  await seite.context().close();
  return ms;
}

/** Memory of the page at the end of the gallery against that after its first fifth. */
async function zuwachs(browser: Browser, adresse: string): Promise<number> {
  const seite = await handy(browser);
  const cdp = await seite.context().newCDPSession(seite);
  await seite.goto(adresse);
  await seite.waitForSelector('.kachel:not(.laedt)');
  // `anteil` is a share of the scrollable height, read anew at each step; three frames let the
  // page react before the next one.
  const rollen = (anteil: number) =>
    seite.evaluate(async (a) => {
      scrollTo(0, a * (document.body.scrollHeight - innerHeight));
      for (let i = 0; i < 3; i++) await new Promise(requestAnimationFrame);
    }, anteil);
  await rollen(0.02);
  // Steps of one percent pass through the tiles in between, which a single jump would skip.
  for (let i = 2; i <= 20; i++) await rollen(i / 100);
  const vorher = await seitenspeicher(browser, cdp);
  for (let i = 21; i <= 100; i++) await rollen(i / 100);
  return (await seitenspeicher(browser, cdp)) / vorher;
}

/** Megabytes that the box takes more while a guest takes a gigabyte home. */
async function beimPacken(box: Server, adresse: string): Promise<number> {
  const vorher = speicher(box.kind.pid);
  let hoechstens = vorher;
  const antwort = await fetch(adresse);
  // The chunks are dropped, so only the box's memory counts; its peak is sampled once per chunk.
  for await (const _ of antwort.body!) hoechstens = Math.max(hoechstens, speicher(box.kind.pid));
  return hoechstens - vorher;
}

export default async function (melden: Melden) {
  const daten = tempordner();
  const photos = join(daten, 'photos');
  mkdirSync(photos);
  const bild = join(daten, 'bild.jpg');
  await sharp(rauschen(1500, 1000)).jpeg().toFile(bild);
  const namen = Array.from({ length: VIELE }, (_, i) => `velmaris_${i}.jpg`);
  // Hard links give 3,000 names to one file's data; link and target must be on the same file
  // system.
  for (const name of namen) linkSync(bild, join(photos, name));
  const clips = Array.from({ length: CLIPS }, (_, i) => `clip_${i}.mp4`);
  for (const name of clips) {
    writeFileSync(join(photos, name), '');
    // Extends the empty file to full size without writing its content.
    truncateSync(join(photos, name), CLIP_BYTES);
  }

  const box = await boxStarten(daten);
  const basis = `http://127.0.0.1:${box.port}`;
  const viele = `${basis}/g/${await anlegen(basis, namen)}`;
  const wenige = `${basis}/g/${await anlegen(basis, namen.slice(0, WENIGE))}`;
  const browser = await browserStarten();
  const zeiten = { viele: [] as number[], wenige: [] as number[] };
  // Taking turns spreads a slow spell of the machine over both galleries; five times of each
  // count.
  for (let i = 0; i < 6; i++) {
    zeiten.wenige.push(await erstesBild(browser, wenige));
    zeiten.viele.push(await erstesBild(browser, viele));
  }
  // The first ones of each make the previews.
  const [erste, grund] = [mitte(zeiten.viele.slice(1)), mitte(zeiten.wenige.slice(1))];
  melden('gallery of 3,000: first picture / in one of thirty', erste / grund, 1.6);
  const zuwaechse: number[] = [];
  for (let i = 0; i < 3; i++) zuwaechse.push(await zuwachs(browser, viele));
  melden('gallery of 3,000: memory at its end / after a fifth', mitte(zuwaechse), 1.25);
  await browser.close();
  const zip = `${basis}/api/g/${await anlegen(basis, clips)}/bilder.zip`;
  melden('MB that the box takes while a guest loads a gigabyte', await beimPacken(box, zip), 60);
  await box.ende();
}
