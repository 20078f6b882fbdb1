/*
 * Checks addresses against the source text and appearance in a browser. The first two tests
 * collect addresses from the files under `src` with a regular expression and hold them against a
 * test box: one asks for each page, the other compares with the registered routes. The last two
 * open pages in a browser, once to load fonts and once to compare computed styles. `src` is a
 * relative path, so the tests have to run from the project's root.
 */
import assert from 'node:assert/strict';
import { readdirSync, readFileSync } from 'node:fs';
import { test } from 'node:test';
import { testbox } from './box.ts';
import { neueSeite, seitenServer } from './browser.ts';

/** What is written about addresses in these sources, and in which of them. */
function genannteAdressen(form: RegExp, gehoertDazu: (datei: string) => boolean) {
  // Keyed by address, so a repeated one is checked once and a failure names the file that was read
  // last.
  const genannt = new Map<string, string>();
  for (const datei of readdirSync('src', { recursive: true, encoding: 'utf8' })) {
    // The lookbehind lets `menu.ts` and `menu.html` through but not `menu.test.ts`.
    if (!/(?<!\.test)\.(ts|html)$/.test(datei) || !gehoertDazu(datei)) continue;
    for (const [, pfad = ''] of readFileSync(`src/${datei}`, 'utf8').matchAll(form)) {
      genannt.set(pfad, datei);
    }
  }
  // If the pattern or the file filter stopped matching, the callers would find nothing wrong and
  // pass; this makes them fail instead.
  assert.ok(genannt.size > 50);
  return genannt;
}

test('every page that menus, lists and buttons name is there', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false, werbeseitenAufBox: true } });
  // The articles and the table of the web site also name pages that stand there alone.
  const genannt = genannteAdressen(
    /["'`](\/[\w/-]+\.html)/g,
    (datei) => !/^vertrieb|boxmodus-tabellen/.test(datei),
  );
  const tot: string[] = [];
  for (const [pfad, datei] of genannt) {
    const { status } = await b.fragen('GET', pfad);
    if (status !== 200) tot.push(`${pfad} (${datei}): ${status}`);
  }
  assert.deepEqual(tot, []);
});

test('every address that a page asks is answered', async () => {
  const b = await testbox();
  // Middleware has no route, and a path may be one string or a list; `[…].flat()` levels all
  // three, a missing one to nothing. `/api/boxes/:id` becomes '', 'api', 'boxes', ':id'.
  const wege = [b.vorab, b.weiche, b.app].flatMap(({ stack }) =>
    stack.flatMap(({ route }) => [route?.path ?? []].flat().map((weg) => String(weg).split('/'))),
  );
  assert.ok(wege.length > 200);
  // The number of segments must agree. A route segment with `:` takes anything, and `*` in the
  // asked address stands for a value known only at run time.
  const passt = (teile: readonly string[]) =>
    wege.some(
      (weg) =>
        weg.length === teile.length &&
        weg.every((teil, i) => teil.startsWith(':') || teile[i] === '*' || teil === teile[i]),
    );
  const genannt = genannteAdressen(
    /["'`(](\/api\/(?:\$\{[^}]*\}|[^"'`?#\s)$])*)/g,
    (datei) => /(^|\/)(public|seite|gemeinsam)\//.test(datei) && !datei.includes('/muster/'),
  );
  const tot = [...genannt].filter(([pfad]) => {
    // The account's own addresses are those of the central service.
    if (/^\/api\/(auth|konto)\b/.test(pfad)) return false;
    // What follows a name without a slash belongs to the query.
    const teile = pfad.replace(/(?<!\/)\$\{.*/, '').split('/');
    // An address that ends in a slash, to be continued in code, has an empty last segment, which
    // becomes `*` as well. So does the empty one before the first slash, which still fits.
    return !passt(teile.map((teil) => (teil === '' || teil.startsWith('${') ? '*' : teil)));
  });
  assert.deepEqual(tot, []);
});

test('the page typefaces load', async () => {
  const basis = await seitenServer();
  const { seite } = await neueSeite();
  await seite.goto(`${basis}/offline.html`);
  await seite.addStyleTag({ url: '/schrift/schrift.css' });
  const geladen = await seite.evaluate(async () => {
    const familien = ['Archivo', 'Anton', 'Fraunces', 'Space Grotesk'];
    // `load` gives an empty list when no font face matches, so a family without one drops out
    // below.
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
    // `+` in a query is decoded as a space, which is where the route splits the list.
    await seite.goto(`${basis}/probe?welt=${welt}&blaetter=${blaetter.join('+')}`);
    return seite.$$eval(wo, (alle) =>
      alle.map((e) => {
        // Plain strings are taken out because the result has to travel from the browser to the
        // test.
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
  // Adding the guest stylesheet must change nothing on the operator's parts.
  assert.deepEqual(
    await aussehen(betreiber, 'welt-b', b, g),
    await aussehen(betreiber, 'welt-b', b),
  );
  // The other direction: guest parts inside an operator page must look as they do with the guest
  // stylesheet alone.
  const gast = 'body > .welt-c *';
  assert.deepEqual(await aussehen(gast, 'welt-b', b, g), await aussehen(gast, 'welt-c', g));
});
