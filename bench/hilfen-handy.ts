// How a page feels to a visitor with a phone of a few years ago, on a line of 10 Mbit/s.
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Browser } from 'playwright-core';

type Fenster = Window & { verschoben: number };

const ersteWorte = () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime;

async function handy(browser: Browser) {
  const kontext = await browser.newContext({
    viewport: { width: 390, height: 844 },
    isMobile: true,
  });
  const seite = await kontext.newPage();
  const cdp = await kontext.newCDPSession(seite);
  await cdp.send('Network.enable');
  await cdp.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 20,
    downloadThroughput: 10e6 / 8,
    uploadThroughput: 10e6 / 8,
  });
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  return { kontext, seite, cdp };
}

/** Serves two lines of bare text, to compare with. */
export async function blosserWirt() {
  const server = createServer((_, antwort) => {
    antwort.setHeader('Content-Type', 'text/html').end('<h1>Fotobox mieten</h1><p>Hallo</p>');
  }).listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  return { adresse: `http://127.0.0.1:${port}`, ende: () => server.close() };
}

/** How long the phone takes for them. */
export async function blosserText(browser: Browser, adresse: string): Promise<number> {
  const { kontext, seite } = await handy(browser);
  await seite.goto(adresse);
  const ms = await (await seite.waitForFunction(ersteWorte)).jsonValue();
  await kontext.close();
  return Number(ms);
}

/** When a page could be read, and how much it moved. */
interface Besuch {
  lesbar: number;
  verschoben: number;
  /** In all, without pictures. */
  bytes: number;
  /** With pictures, before the first scroll. */
  ersterBlick: number;
}

/** The phone opens a page and reads it to the end. */
export async function besuchen(
  browser: Browser,
  adresse: string,
  fertig: () => boolean = () => true,
): Promise<Besuch> {
  const { cdp, kontext, seite } = await handy(browser);
  await seite.addInitScript(() => {
    const fenster = window as unknown as Fenster;
    fenster.verschoben = 0;
    new PerformanceObserver((liste) => {
      const eintraege = liste.getEntries() as (PerformanceEntry & {
        hadRecentInput: boolean;
        value: number;
      })[];
      for (const e of eintraege) if (!e.hadRecentInput) fenster.verschoben += e.value;
    }).observe({ type: 'layout-shift', buffered: true });
  });
  const bilder = new Set<string>();
  let bytes = 0;
  let mitBildern = 0;
  cdp.on('Network.responseReceived', ({ requestId, response, type }) => {
    if (type === 'Image' || !response.url.startsWith('http')) bilder.add(requestId);
  });
  cdp.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    mitBildern += encodedDataLength;
    if (!bilder.has(requestId)) bytes += encodedDataLength;
  });
  await seite.goto(adresse);
  await seite.waitForFunction(fertig);
  await seite.evaluate(() => document.fonts.ready.then(() => true));
  const ersterBlick = mitBildern;
  await seite.evaluate(async () => {
    for (let y = 0; y < document.body.scrollHeight; y += 700) {
      scrollTo({ top: y, behavior: 'instant' });
      await new Promise((weiter) => setTimeout(weiter, 60));
    }
  });
  const lesbar = Number(await seite.evaluate(ersteWorte));
  const verschoben = await seite.evaluate(() => (window as unknown as Fenster).verschoben);
  await kontext.close();
  return { lesbar, verschoben, bytes, ersterBlick };
}
