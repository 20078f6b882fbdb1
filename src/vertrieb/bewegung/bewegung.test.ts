import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { BrowserContextOptions } from 'playwright-core';
import { bis } from '../../../test/bis.ts';
import { neueSeite, seitenServer } from '../../../test/browser.ts';

const SEITEN = [
  'landing',
  'demo',
  'konzept-motion',
  'faq',
  'betreiber-website',
  'editionen',
  'funktionen',
  'muster/bewegung',
];

/** Words and pictures of the page that nobody can see, though they aren't meant to be hidden. */
function verborgen(): string[] {
  return [...document.querySelectorAll('main :is(h1, h2, h3, p, img, summary)')]
    .filter(
      (e) =>
        !e.closest(
          '[hidden], [aria-hidden="true"], noscript, .schau, details, .vl-akk__inhalt, html:not(.vl-js) .demo__felder',
        ),
    )
    .filter((e) => !e.checkVisibility({ opacityProperty: true, visibilityProperty: true }))
    .map((e) => `${e.tagName} ${e.textContent}`);
}

test('with less motion, and without scripts, every page stands complete at once', async () => {
  const basis = await seitenServer();
  const arten: BrowserContextOptions[] = [
    { reducedMotion: 'reduce' },
    { javaScriptEnabled: false, reducedMotion: 'reduce' },
  ];
  for (const art of arten) {
    const { seite, fehler } = await neueSeite(art);
    await seite.route('**/vorlagen-fertige.js', (weg) => weg.abort());
    for (const name of SEITEN) {
      await seite.goto(`${basis}/${name}`);
      assert.deepEqual(await seite.evaluate(verborgen), [], `${name} ${JSON.stringify(art)}`);
    }
    assert.deepEqual(fehler, []);
  }
});

test('what comes in while scrolling is there in the end', async () => {
  const basis = await seitenServer();
  const { seite, fehler } = await neueSeite();
  for (const name of ['landing', 'muster/bewegung']) {
    await seite.goto(`${basis}/${name}`);
    const hoehe = await seite.evaluate(() => document.body.scrollHeight);
    for (let y = 0; y < hoehe; y += 500) {
      await seite.evaluate(async (top) => {
        scrollTo({ top, behavior: 'instant' });
        // What has come into the window is noticed after the next frame.
        for (let bild = 0; bild < 2; bild++) await new Promise(requestAnimationFrame);
      }, y);
    }
    await seite.waitForFunction(`(${verborgen})().length === 0`);
  }
  assert.deepEqual(fehler, []);
});

test('who jumps to a section sees it come in at once', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await seitenServer()}/landing`);
  /** Jumps there, and counts what goes on waiting to come in though it is well in the window. */
  const wartende = async (id: string) => {
    document.getElementById(id)?.scrollIntoView({ behavior: 'instant' });
    // Both watchers report within a picture or two, and what they start begins after that.
    for (let bild = 0; bild < 4; bild++) await new Promise(requestAnimationFrame);
    await new Promise((weiter) => setTimeout(weiter));
    return document
      .getAnimations()
      .filter(({ playState }) => playState === 'paused')
      .map(({ effect }) => (effect as KeyframeEffect).target!.getBoundingClientRect().top)
      .filter((oben) => oben > 0 && oben < innerHeight / 2).length;
  };
  for (const id of ['anlaesse', 'module', 'editionen', 'buchen']) {
    assert.equal(await seite.evaluate(wartende, id), 0, id);
  }
});

test('the changer of screens goes on by itself until somebody chooses', async () => {
  const { seite } = await neueSeite();
  await seite.clock.install({ time: 0 });
  await seite.clock.pauseAt(1000);
  await seite.goto(`${await seitenServer()}/muster/bewegung`);
  const jetzt = () => seite.locator('.schau-waehler [aria-selected="true"]').textContent();
  await seite.locator('.schau').evaluate((e) => e.scrollIntoView({ block: 'center' }));
  await seite.mouse.move(2, 2);
  assert.equal(await jetzt(), 'Startbild');
  await bis(async () => {
    await seite.clock.runFor(1000);
    return (await jetzt()) === 'Vorlagen';
  });
  // By key: while the page still settles, a mouse would enter and leave by itself, and set it going.
  await seite.getByRole('tab', { name: 'Startbild' }).press('Enter');
  await seite.clock.runFor(12_000);
  assert.equal(await jetzt(), 'Startbild');
});

test('the booth works with the scrolling, forwards and back', async () => {
  const { seite, fehler } = await neueSeite({ viewport: { width: 1280, height: 800 } });
  await seite.goto(`${await seitenServer()}/muster/bewegung`);
  const schritt = (name: string) =>
    seite.waitForFunction((gesucht) => {
      const an = [...document.querySelectorAll('.ablauf-schritt.an')];
      return an.length === 1 && an[0]?.textContent === gesucht;
    }, name);
  /** Puts the scene's top this far from the window's top, as a share of its height. */
  const rollen = (anteil: number) =>
    seite.locator('[data-buehne]').evaluate((buehne, teil) => {
      scrollBy(0, buehne.getBoundingClientRect().top - teil * innerHeight);
    }, anteil);
  await rollen(0.5);
  await schritt('Countdown');
  await rollen(0);
  await schritt('Abzug');
  await rollen(0.5);
  await schritt('Countdown');
  assert.deepEqual(fehler, []);
});
