/*
 * Measures how much later the dashboard becomes usable when the box knows fifty others, some of
 * them silent or answering nonsense. Small servers in this process play the neighbours, and their
 * addresses go into the settings folder of one box, while a second box knows just itself. A
 * browser then opens both dashboards and a page of bare text in turn, seven times over. The middle
 * values give two ratios: one for the cost of the neighbours, one for the whole page.
 */
import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { createServer, type Server as Wirt } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import {
  boxStarten,
  browserStarten,
  type Melden,
  mitte,
  type Server,
  tempordner,
} from './hilfen.ts';
import { blosserWirt } from './hilfen-handy.ts';

const BOXEN = 50;
const STUMM = 10;
const UNSINN = 5;

/** One of the operator's other boxes, as a bad evening has it. */
async function nachbar(n: number): Promise<Wirt> {
  const server = createServer((_, antwort) => {
    // Takes the request and leaves it open, so whoever asks has to rely on a time limit of their
    // own. This holds for neighbours 0 to 9; 10 to 14 send HTML, and 15 to 49 proper JSON.
    if (n < STUMM) return;
    // The dashboard comes from another port and thus another origin; without this header, its
    // scripts could not read the answer.
    antwort.setHeader('Access-Control-Allow-Origin', '*');
    antwort.end(n < STUMM + UNSINN ? '<h1>Router</h1>' : '{"base":"http://box"}');
  }).listen(0, '127.0.0.1');
  // The system picks the port, and `address()` knows it once the server is listening.
  await once(server, 'listening');
  return server;
}

function ordner(nachbarn: readonly Wirt[]): string {
  const daten = tempordner();
  mkdirSync(join(daten, 'config'));
  const schreiben = (datei: string, inhalt: object) =>
    writeFileSync(join(daten, 'config', datei), JSON.stringify(inhalt));
  schreiben('settings.json', { boxNurFotobox: false, werbeseitenAufBox: true });
  const adressen = nachbarn.map(
    (server) => `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
  );
  // The box itself is always in the list, so without neighbours the dashboard still has an entry.
  schreiben('boxes.json', [
    { id: 'self', name: 'Diese Box', url: '' },
    ...adressen.map((url, n) => ({ id: `box_${n}`, name: `Box ${n}`, url })),
  ]);
  return daten;
}

/** Until the cards stand there and a finger reaches them. */
async function bisBedienbar(
  browser: Browser,
  adresse: string,
  fertig: () => unknown,
): Promise<number> {
  // A fresh context starts with an empty cache, so no round profits from the one before.
  const kontext = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const seite = await kontext.newPage();
  await seite.goto(adresse, { waitUntil: 'commit' });
  // `fertig` is asked again until it gives something truthy. That is a time counted from the start
  // of the navigation, so no clock is needed out here.
  const ms = Number(await (await seite.waitForFunction(fertig)).jsonValue());
  await kontext.close();
  return ms;
}

/**
 * The loading screen may either be gone or be marked as finished; the time is given once a card is
 * there as well.
 */
const karten = () =>
  document.querySelector('.boxkarte') &&
  !document.querySelector('#ladeschirm:not(.fertig)') &&
  performance.now();
const text = () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime;

export default async function (melden: Melden) {
  const nachbarn = await Promise.all(Array.from({ length: BOXEN }, (_, n) => nachbar(n)));
  const [viele, eine] = [await boxStarten(ordner(nachbarn)), await boxStarten(ordner([]))];
  const bloss = await blosserWirt();
  const browser = await browserStarten();
  const zeiten = { viele: [] as number[], eine: [] as number[], text: [] as number[] };
  const dashboard = ({ port }: Server) => `http://127.0.0.1:${port}/dashboard.html`;
  for (let runde = 0; runde < 7; runde++) {
    zeiten.viele.push(await bisBedienbar(browser, dashboard(viele), karten));
    zeiten.eine.push(await bisBedienbar(browser, dashboard(eine), karten));
    zeiten.text.push(await bisBedienbar(browser, bloss.adresse, text));
  }
  await browser.close();
  for (const { ende } of [viele, eine, bloss]) await ende();
  for (const server of nachbarn) {
    server.close();
    // The silent neighbours still hold open requests, which `close` alone would wait for.
    server.closeAllConnections();
  }
  const was = `Dashboard, ${BOXEN} boxes, ${STUMM} silent and ${UNSINN} talking nonsense`;
  melden(`${was}: usable / with one box`, mitte(zeiten.viele) / mitte(zeiten.eine), 1.7);
  // Bare text takes some 60 ms; the page may take a second.
  melden('The same / bare text', mitte(zeiten.viele) / mitte(zeiten.text), 16);
}
