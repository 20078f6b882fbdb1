/*
 * Walks the public web site as a visitor would and checks that its links, and those that boxes and
 * the wiki hold, are answered. `rundgang` collects the pages over plain HTTP first; only then do
 * browser tabs measure each of them. Faults are gathered as text and compared with an empty list,
 * so one run names them all.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { WEBSEITE } from '../gemeinsam/konfiguration.ts';
import { WERBESEITEN } from '../kern/boxmodus-tabellen.ts';
import { vlWikiBox } from './wiki/wiki.ts';

const oeffentlich = { boxNurFotobox: false, werbeseitenAufBox: true };

/** Every page of the web site that a visitor can reach from its start, with the links on it. */
async function rundgang(basis: string) {
  const seiten = new Map<string, string[]>();
  const kaputt: string[] = [];
  const offen: [pfad: string, von: string][] = [['/', '']];
  // A target is marked when it is queued, not when it is fetched, so a page linked from twenty
  // others is still fetched once.
  const gesehen = new Set(['/']);
  while (offen.length > 0) {
    const [pfad, von] = offen.shift()!;
    const antwort = await fetch(basis + pfad);
    const text = await antwort.text();
    // This comes before the check of the body: an error page without the class `welt-a` must still
    // be reported, though its links are not followed.
    if (!antwort.ok) kaputt.push(`${von} → ${pfad}: ${antwort.status}`);
    if (!/<body[^>]*welt-a/.test(text)) continue;
    // Only links from the root count, cut before `?` and `#`, so `/a.html#b` and `/a.html` are one
    // page.
    const links = [...text.matchAll(/<a [^>]*href="(\/[^"#?]*)/g)].map(([, ziel]) => ziel!);
    seiten.set(pfad, links);
    for (const ziel of links) {
      if (gesehen.has(ziel)) continue;
      gesehen.add(ziel);
      offen.push([ziel, pfad]);
    }
  }
  return { seiten, kaputt };
}

test('every way of the public web site leads somewhere, and no page is wider than its window', async () => {
  const b = await testbox({ settings: oeffentlich });
  const { seiten, kaputt } = await rundgang(b.basis);
  // Without a lower bound, a walk that stops at the start page would pass with nothing tested.
  assert.ok(seiten.size > 50, `only ${seiten.size} pages`);

  const offen = [...seiten.keys()];
  const maengel: string[] = [];
  const messen = async () => {
    const { seite, fehler } = await neueSeite();
    // Pictures have their place before they load.
    await seite.route(/\.(jpg|png|mp4)$/, (weg) => weg.abort());
    // Four tabs take from the same list. `pop` runs without a pause in between, so no page is
    // measured twice.
    for (let pfad = offen.pop(); pfad; pfad = offen.pop()) {
      await seite.goto(b.basis + pfad, { waitUntil: 'domcontentloaded' });
      const titel = await seite.locator('h1').count();
      if (titel !== 1) maengel.push(`${pfad}: ${titel} main headings`);
      for (const width of [390, 1280]) {
        await seite.setViewportSize({ width, height: 844 });
        const ueber = await seite.evaluate(async () => {
          // What follows the window's size does so with the next frame.
          for (let bild = 0; bild < 2; bild++) await new Promise(requestAnimationFrame);
          return document.documentElement.scrollWidth - innerWidth;
        });
        if (ueber > 0) maengel.push(`${pfad} at ${width}: ${ueber} px too wide`);
      }
    }
    maengel.push(...fehler);
  };
  await Promise.all([messen(), messen(), messen(), messen()]);
  assert.deepEqual([...kaputt, ...maengel], []);
});

test('what boxes and their wiki look for on the web site is there', async () => {
  const b = await testbox({ settings: oeffentlich });
  // Each piece after the first begins with the path of a link. It ends at the quote, or at the
  // backslash by which JSON escapes that quote.
  const verweise = JSON.stringify(vlWikiBox).split(WEBSEITE).slice(1);
  const ziele = [...WERBESEITEN.values(), ...verweise.map((text) => /^[^"\\]+/.exec(text)![0])];
  assert.ok(verweise.length > 8);
  const status = async (ziel: string) => [ziel, (await fetch(b.basis + ziel)).status];
  assert.deepEqual(
    (await Promise.all([...new Set(ziele)].map(status))).filter(([, s]) => s !== 200),
    [],
  );
});
