import assert from 'node:assert/strict';
import { readdirSync, readFileSync } from 'node:fs';
import { test } from 'node:test';
import { testbox } from './box.ts';
import { neueSeite, seitenServer } from './browser.ts';

test('every page that menus, lists and buttons name is there', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false, werbeseitenAufBox: true } });
  const genannt = new Map<string, string>();
  // The articles and the table of the web site also name pages that stand there alone.
  const quellen = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    (d) => /(?<!\.test)\.(ts|html)$/.test(d) && !/^vertrieb|boxmodus-tabellen/.test(d),
  );
  for (const datei of quellen) {
    for (const [, pfad = ''] of readFileSync(`src/${datei}`, 'utf8').matchAll(
      /["'`](\/[\w/-]+\.html)/g,
    )) {
      genannt.set(pfad, datei);
    }
  }
  assert.ok(genannt.size > 50);
  const tot: string[] = [];
  for (const [pfad, datei] of genannt) {
    const { status } = await b.fragen('GET', pfad);
    if (status !== 200) tot.push(`${pfad} (${datei}): ${status}`);
  }
  assert.deepEqual(tot, []);
});

test('the page typefaces load', async () => {
  const basis = await seitenServer();
  const { seite } = await neueSeite();
  await seite.goto(`${basis}/offline.html`);
  await seite.addStyleTag({ url: '/schrift/schrift.css' });
  const geladen = await seite.evaluate(async () => {
    const familien = ['Archivo', 'Anton', 'Fraunces', 'Space Grotesk'];
    const gefunden = await Promise.all(familien.map((f) => document.fonts.load(`600 20px "${f}"`)));
    return familien.filter((_, i) => gefunden[i]?.length);
  });
  assert.deepEqual(geladen, ['Archivo', 'Anton', 'Fraunces', 'Space Grotesk']);
});

test('parts of operator and guest pages look the same when an editor shows both', async () => {
  const TEILE = `<h2>Titel</h2><p class="leise">Klein</p><input><button class="knopf">Knopf</button>
    <div class="karte"><p>Text</p></div>`;
  const basis = await seitenServer((app) => {
    app.get('/probe', ({ query }, antwort) => {
      const blaetter = String(query.blaetter).split(' ');
      antwort.send(`<!doctype html>
        ${blaetter.map((b) => `<link rel="stylesheet" href="${b}">`).join('')}
        <body class="${query.welt}">${TEILE}<div class="welt-c" data-optik="samt">${TEILE}</div>`);
    });
  });
  const { seite } = await neueSeite();
  const aussehen = async (wo: string, welt: string, ...blaetter: string[]) => {
    await seite.goto(`${basis}/probe?welt=${welt}&blaetter=${blaetter.join('+')}`);
    return seite.$$eval(wo, (alle) =>
      alle.map((e) => {
        const { font, color, backgroundColor, border, padding, margin } = getComputedStyle(e);
        return {
          was: e.className || e.tagName,
          font,
          color,
          backgroundColor,
          border,
          padding,
          margin,
        };
      }),
    );
  };
  const betreiber = 'body > :not(.welt-c), body > .karte > p';
  const [b, g] = ['/ui/layout.css', '/style.css'];
  assert.deepEqual(
    await aussehen(betreiber, 'welt-b', b, g),
    await aussehen(betreiber, 'welt-b', b),
  );
  const gast = 'body > .welt-c *';
  assert.deepEqual(await aussehen(gast, 'welt-b', b, g), await aussehen(gast, 'welt-c', g));
});
