// How a page feels to a visitor with a phone of a few years ago, on a line of 10 Mbit/s.
import { once } from 'node:events';
import { createServer } from 'node:http';

const ersteWorte = () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime;

async function handy(browser) {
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
  return { adresse: `http://127.0.0.1:${server.address().port}`, ende: () => server.close() };
}

/** How long the phone takes for them. */
export async function blosserText(browser, adresse) {
  const { kontext, seite } = await handy(browser);
  await seite.goto(adresse);
  const ms = await seite.waitForFunction(ersteWorte).then((wert) => wert.jsonValue());
  await kontext.close();
  return ms;
}

/**
 * The phone opens a page and reads it to the end. Answers when it could be read, how much it moved, and
 * the bytes: without pictures in all, and with them before the first scroll.
 */
export async function besuchen(browser, adresse, { fertig = () => true } = {}) {
  const { cdp, kontext, seite } = await handy(browser);
  await seite.addInitScript(() => {
    window.verschoben = 0;
    new PerformanceObserver((liste) => {
      for (const e of liste.getEntries()) if (!e.hadRecentInput) window.verschoben += e.value;
    }).observe({ type: 'layout-shift', buffered: true });
  });
  const bilder = new Set();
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
  await seite.evaluate(() => document.fonts.ready);
  const ersterBlick = mitBildern;
  await seite.evaluate(async () => {
    for (let y = 0; y < document.body.scrollHeight; y += 700) {
      scrollTo({ top: y, behavior: 'instant' });
      await new Promise((weiter) => setTimeout(weiter, 60));
    }
  });
  const lesbar = await seite.evaluate(ersteWorte);
  const verschoben = await seite.evaluate(() => window.verschoben);
  await kontext.close();
  return { lesbar, verschoben, bytes, ersterBlick };
}
