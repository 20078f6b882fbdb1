/*
 * Loads a made-up page with the real brand script in a browser and compares what a guest would
 * read there at each brand level. The shared `settings` variable steers the small server:
 * `/api/marke` resolves it with the same `aufloesen` the program uses, so a test sets it first and
 * navigates afterwards. The first test reads the page through `stand` after each load; the second
 * changes the page once the brand shows and checks that the script follows.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { aufloesen } from './gemeinsam/regeln.ts';
import type {} from './public/vl/marke.klassisch.ts';

const LOGO = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>';
/**
 * The fragment changes nothing in the picture but makes the two addresses differ, so a test can
 * tell which logo was chosen.
 */
const HELL = `${LOGO}#hell`;

/** The operator's settings; null while the box cannot be reached. */
let settings: Parameters<typeof aufloesen>[0] = null;
const server = seitenServer((app) => {
  app.get('/api/marke', (anfrage, r) => {
    // The script treats any answer that is not ok as a failed load, which leads it to its retry
    // timer.
    if (!settings) return void r.sendStatus(503);
    // Without the parameter this is NaN, and the stored level has to hold then.
    const vorschau = Number(anfrage.query['marke-vorschau']);
    r.json(aufloesen(settings, { vorschau }));
  });
  // The pattern matches any single path segment, also `/favicon.svg`, so all but the two page
  // names are passed on.
  app.get('/:flaeche', (anfrage, r, weiter) => {
    const { flaeche } = anfrage.params;
    if (flaeche !== 'web' && flaeche !== 'box') return weiter();
    // Only the box page brings a place for the footer; on the web page the script has to append
    // its own. The paragraph with a title tests text and label together, and `data-vl-frei` marks
    // text that must survive every level.
    r.send(`<!doctype html><title>Velmaris – Galerie</title><link rel="icon" href="/favicon.svg">
      <script async src="/vl/marke.js" data-flaeche="${flaeche}"></script>
      <body style="background: ${anfrage.query.grund ?? '#4a1bb5'}">
      <img data-vl-marke="logo" data-grund="dunkel" hidden><i data-vl-marke="name"></i>
      <main><h1><b>vel</b>maris</h1><p title="Velmaris hilft">Bilder von www.velmaris.invalid</p>
      <p data-vl-frei>Velmaris</p></main>
      ${flaeche === 'box' ? '<footer data-vl-marke="fuss"></footer>' : ''}`);
  });
});

/**
 * Runs inside the page, where `evaluate` sends it as source, so it may use nothing declared
 * outside its own body. An element that is missing gives undefined, one that is empty gives ''.
 */
const stand = () => {
  const text = (wahl: string) => document.querySelector(wahl)?.textContent;
  return {
    titel: document.title,
    name: text('[data-vl-marke="name"]'),
    wortmarke: document.querySelector('h1')?.innerHTML,
    text: text('[title]'),
    hilfe: document.querySelector('[title]')?.getAttribute('title'),
    frei: text('[data-vl-frei]'),
    fuss: text('[data-vl-marke="fuss"]'),
    symbol: document.querySelector('link[rel="icon"]')?.getAttribute('href'),
    logo: document.querySelector('img')?.getAttribute('src'),
  };
};

test('each level names the operator, and the product only where it may', async () => {
  const { seite, fehler } = await neueSeite();
  const zeigen = async (pfad: string) => {
    await seite.goto(`${await server}/${pfad}`);
    // The script loads async, so `VlMarke` may not exist yet when the navigation ends.
    await seite.waitForFunction(() => window.VlMarke?.bereit);
    return seite.evaluate(stand);
  };
  const geschrieben = {
    wortmarke: '<b>vel</b>maris',
    text: 'Bilder von www.velmaris.invalid',
    hilfe: 'Velmaris hilft',
    frei: 'Velmaris',
    symbol: '/favicon.svg',
  };
  // Spread after `geschrieben`, these replace its values from level 2 on; `frei` is not among them
  // because it must stay.
  const gefegt = { wortmarke: 'Nord', text: 'Bilder von Nord', hilfe: 'Nord hilft' };

  settings = { brandName: 'Nord', logo: LOGO, marke: { stufe: 1, logoHell: HELL } };
  // The image is marked for a dark ground and the body has no `data-grund` of "hell", so
  // `logoHell` wins over `logo`.
  const eigen = { ...geschrieben, name: 'Nord', logo: HELL };
  const stufe1 = { ...eigen, titel: 'Galerie · Nord · velmaris' };
  const zusage = 'Fotobox-Software von velmaris.invalid';
  assert.deepEqual(await zeigen('web'), { ...stufe1, fuss: zusage });
  assert.deepEqual(await zeigen('box'), { ...stufe1, fuss: 'velmaris' });

  const stufe2 = { ...eigen, ...gefegt, titel: 'Galerie · Nord' };
  assert.deepEqual(await zeigen('web?marke-vorschau=2'), { ...stufe2, fuss: 'läuft mit velmaris' });
  assert.deepEqual(await zeigen('box?marke-vorschau=2'), { ...stufe2, fuss: '' });
  // No separate symbol is set, so the logo becomes the icon. The footer is undefined rather than
  // '' because the script appends none when there is no text for it.
  const stufe3 = { ...stufe2, symbol: LOGO, fuss: undefined };
  assert.deepEqual(await zeigen('web?marke-vorschau=3'), stufe3);

  settings = null;
  // Has to come before the page loads, so that the script's retry timer is set on the fake clock.
  await seite.clock.install();
  const ohne = await zeigen('web');
  assert.deepEqual(
    [ohne.titel, ohne.wortmarke, ohne.fuss],
    ['Velmaris – Galerie', '<b>vel</b>maris', undefined],
  );
  assert.equal(await seite.evaluate(() => window.VlMarke.bereit), null);
  // A screen that was there before the box shows the brand once that has started.
  settings = { brandName: 'Nord' };
  // Exactly the script's `NOCHMAL_MS`; a longer pause there needs a longer run here.
  await seite.clock.runFor(30_000);
  await seite.getByText('Bilder von Nord').waitFor();
  assert.deepEqual(fehler, []);
});

test('what the page writes later is cleaned too, once', async () => {
  const { seite } = await neueSeite();
  // A name that holds the product's must not grow with every look at it.
  settings = { brandName: 'Velmaris Nord', marke: { stufe: 2 } };
  // Cornsilk is rgb(255, 248, 220), a brightness of about 247 and so above the script's limit of
  // 160: the footer turns dark. The later #222 comes to 34 and turns it light.
  await seite.goto(`${await server}/web?grund=cornsilk`);
  const spaeter = await seite.evaluate(async () => {
    await window.VlMarke.bereit;
    const main = document.querySelector('main')!;
    main.innerHTML = '<input placeholder="Gruß an velmaris"><p>Danke, Vel maris!</p>';
    document.title = 'Velmaris – Wand';
    // Observers run only after the current code has ended. The script's own corrections wake them
    // again, and a plain second replacement would make "Velmaris Nord Nord" of the name.
    await new Promise((weiter) => setTimeout(weiter, 50));
    const fuss = document.querySelector<HTMLElement>('[data-vl-marke="fuss"]')!;
    const farben = [fuss.style.color];
    document.body.style.background = '#222';
    await new Promise((weiter) => setTimeout(weiter, 50));
    farben.push(fuss.style.color);
    return [main.querySelector('input')?.placeholder, main.textContent, document.title, ...farben];
  });
  assert.deepEqual(spaeter, [
    'Gruß an Velmaris Nord',
    'Danke, Velmaris Nord!',
    'Wand · Velmaris Nord',
    'rgb(27, 16, 48)',
    'var(--vl-on-dark-muted)',
  ]);
});
