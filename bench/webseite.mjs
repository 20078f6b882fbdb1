import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { join } from 'node:path';
import sharp from 'sharp';
import { boxStarten, browserStarten, mitte, tempordner } from './hilfen.mjs';

const STILE = ['konfetti', 'samt', 'studio', 'nacht', 'schlicht', 'eigen'];
const LAYOUTS = ['klassisch', 'geteilt', 'galerie', 'ruhig'];
const BILDER = Array.from({ length: 20 }, (_, i) => `bild${i}.jpg`);

async function bilderordner() {
  const daten = tempordner();
  mkdirSync(join(daten, 'bilder'));
  const noise = { type: 'gaussian', mean: 128, sigma: 30 };
  const create = { width: 1600, height: 1067, channels: 3, noise, background: '#000' };
  const bild = await sharp({ create }).jpeg({ quality: 80 }).toBuffer();
  for (const name of BILDER) writeFileSync(join(daten, 'bilder', name), bild);
  return daten;
}

const webseite = (stil, layout) => ({
  stil,
  layout,
  abschnitte: ['ablauf', 'pakete', 'galerie', 'ueber', 'fragen', 'buchung', 'kontakt'].map(
    (id) => ({ id, an: true }),
  ),
  texte: {
    titel: 'Die Fotobox, an der alle *hängen bleiben*',
    unter: 'Wir bauen auf, Ihre Gäste drücken ab. Gedruckt in acht Sekunden, online noch nachts.',
    ueberText: 'Angefangen haben wir 2017 mit einer selbst gebauten Kiste. '.repeat(8),
  },
  bilder: { titel: BILDER[0], ueber: BILDER[1], galerie: BILDER.slice(2) },
  kontakt: { telefon: '0251 1234567', email: 'hallo@beispiel.de' },
});

const ersteWorte = () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime;

/** A phone of a few years ago, on a line of 10 Mbit/s. */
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

/** How long the same phone takes for two lines of bare text. */
async function blosserText(browser, basis) {
  const { kontext, seite } = await handy(browser);
  await seite.goto(basis);
  const ms = await seite.waitForFunction(ersteWorte).then((wert) => wert.jsonValue());
  await kontext.close();
  return ms;
}

/** The phone opens the website and reads it to the end. */
async function besuchen(browser, basis) {
  const { cdp, kontext, seite } = await handy(browser);
  await seite.addInitScript(() => {
    window.verschoben = 0;
    new PerformanceObserver((liste) => {
      for (const e of liste.getEntries()) if (!e.hadRecentInput) window.verschoben += e.value;
    }).observe({ type: 'layout-shift', buffered: true });
  });
  const zaehlt = new Set();
  let bytes = 0;
  cdp.on('Network.responseReceived', ({ requestId, response, type }) => {
    if (type !== 'Image' && response.url.startsWith('http')) zaehlt.add(requestId);
  });
  cdp.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (zaehlt.has(requestId)) bytes += encodedDataLength;
  });
  await seite.goto(`${basis}/seite.html`);
  await seite.waitForFunction(() => !document.querySelector('#seite').dataset.stand);
  await seite.evaluate(async () => {
    await document.fonts.ready;
    for (let y = 0; y < document.body.scrollHeight; y += 700) {
      scrollTo({ top: y, behavior: 'instant' });
      await new Promise((weiter) => setTimeout(weiter, 60));
    }
  });
  const lesbar = await seite.evaluate(ersteWorte);
  const verschoben = await seite.evaluate(() => window.verschoben);
  await kontext.close();
  return { lesbar, verschoben, bytes };
}

export default async function (melden) {
  const box = await boxStarten(await bilderordner());
  const basis = `http://127.0.0.1:${box.port}`;
  const browser = await browserStarten();
  const bloss = createServer((_, antwort) => {
    antwort.setHeader('Content-Type', 'text/html').end('<h1>Fotobox mieten</h1><p>Hallo</p>');
  }).listen(0, '127.0.0.1');
  await once(bloss, 'listening');
  const besuche = [];
  for (const [n, stil] of [...STILE, ...STILE].entries()) {
    await fetch(`${basis}/api/settings`, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ webseite: webseite(stil, LAYOUTS[n % LAYOUTS.length]) }),
    });
    const text = await blosserText(browser, `http://127.0.0.1:${bloss.address().port}`);
    const besuch = { ...(await besuchen(browser, basis)), text };
    if (process.env.EINZELN) console.log(stil, LAYOUTS[n % LAYOUTS.length], besuch);
    besuche.push(besuch);
  }
  await browser.close();
  box.ende();
  bloss.close();
  const von = (was) => besuche.map((besuch) => besuch[was]);
  melden(
    'Website with 20 pictures: until a phone can read it / bare text',
    mitte(von('lesbar')) / mitte(von('text')),
    // Bare text takes about 100 ms; the website may take 500.
    5,
  );
  melden('The same: layout shift, in the worst style', Math.max(...von('verschoben')), 0.05);
  melden(
    'The same: KB without pictures, in the heaviest style',
    Math.max(...von('bytes')) / 1000,
    150,
  );
}
