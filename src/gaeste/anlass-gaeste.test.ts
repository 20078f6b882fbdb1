/*
 * Opens guest pages in a real browser and checks which look and which world of an occasion they
 * put on. The first test uses a page of a real box, the other two a small server that answers from
 * `antwort` and `optik`. The tests change these two variables while pages are open, so their order
 * matters: the last one leaves another look behind than the second one expects.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite, seitenServer } from '../../test/browser.ts';

/**
 * `--x` is there to be refused: the page must take over the other values but not this one.
 */
const WELT = {
  id: 'kommunion',
  hell: true,
  muster: 'url("data:image/svg+xml,%3Csvg/%3E")',
  schrift: 'antiqua',
  werte: { '--k-violett': '#F6F3EC', '--vl-font-display': "'VL Antiqua', serif", '--x': '1' },
};

/** What the box answers; null while it cannot be reached. */
let antwort: object | null = WELT;
let optik = 'samt';
const server = seitenServer((app) => {
  app.get('/api/settings', (_, r) => void r.json({ optik }));
  app.get('/api/anlass-welt', (_, r) => void (antwort ? r.json(antwort) : r.sendStatus(503)));
  app.get(['/seite', '/pillar'], (anfrage, r) => {
    // With `?booth=1` the page has the start screen of the booth, and then it must wear no world,
    // not even a remembered one.
    const inhalt = anfrage.query.booth ? '<div id="attractScreen"></div>' : '';
    r.send(`<!doctype html><body><script src="/optik.js"></script>
      <script src="/anlass-gaeste.js"></script><h1>Hallo</h1>${inhalt}`);
  });
});

test('the first thing that a guest sees has the look of the party, however slow the line is', async () => {
  const b = await testbox({ settings: { optik: 'samt' } });
  const { seite } = await neueSeite();
  // The handler never answers, so each API call hangs and the look cannot come from there.
  await seite.route('**/api/**', () => {});
  // Goes on as soon as the response begins, so that the loop below can watch the page while it is
  // being built.
  await seite.goto(`${b.basis}/gallery.html`, { waitUntil: 'commit' });
  const optiken = await seite.evaluate(async () => {
    const gesehen = new Set<string | undefined>();
    while (!document.querySelector('main')) {
      await new Promise(requestAnimationFrame);
      if (document.body?.firstElementChild?.nextElementSibling)
        gesehen.add(document.body.dataset.optik);
    }
    // Adds the final value even if the loop never ran. A single moment without the look would
    // leave a second entry in the set.
    return [...gesehen.add(document.body.dataset.optik)];
  });
  assert.deepEqual(optiken, ['samt']);
});

test('a guest page wears the world of the occasion while there is one', async () => {
  const { seite, fehler } = await neueSeite();
  const laden = (frage = '') => server.then((b) => seite.goto(`${b}/seite${frage}`));
  const stand = async () => {
    await seite.waitForLoadState('networkidle');
    return seite.evaluate(() => {
      const { dataset, style } = document.body;
      const grund = style.getPropertyValue('--k-violett');
      return [dataset.welt, dataset.grund, grund, style.getPropertyValue('--x'), dataset.optik];
    });
  };
  const angelegt = ['kommunion', 'hell', '#F6F3EC', '', 'samt'];
  const ohne = [undefined, undefined, '', '', 'samt'];

  await laden();
  await seite.waitForFunction(() => document.body.dataset.optik && document.body.dataset.welt);
  assert.deepEqual(await stand(), angelegt);
  assert.deepEqual(
    await seite.evaluate(() => [...document.fonts].map((schrift) => schrift.family)),
    ['VL Antiqua'],
  );

  // Without the box the last world stays.
  antwort = null;
  await laden();
  assert.deepEqual(await stand(), angelegt);
  await laden('?booth=1');
  assert.deepEqual(await stand(), ohne);

  // The guest comes back to the page after the operator chose another look.
  await laden();
  // An empty answer differs from none: the box is there and has no world, so the remembered one
  // must go as well.
  antwort = {};
  await seite.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await seite.waitForFunction(() => !document.body.dataset.welt);
  assert.deepEqual(await stand(), ohne);
  assert.equal(await seite.evaluate(() => localStorage.getItem('vl-welt')), 'null');
  assert.deepEqual(fehler, []);
});

test('a screen that stays open wears the look and the world of the next party', async () => {
  antwort = WELT;
  const { seite } = await neueSeite();
  // Has to come before the page loads, so that its timers run on this clock and a minute can be
  // skipped.
  await seite.clock.install();
  await seite.goto(`${await server}/pillar`);
  const traegt = (kleid: string) =>
    seite.waitForFunction((kleid) => {
      const { optik, welt } = document.body.dataset;
      // A missing world turns into the text `undefined`, which is what the last check waits for.
      return `${optik} ${welt}` === kleid;
    }, kleid);
  await traegt('samt kommunion');
  [antwort, optik] = [{}, 'schlicht'];
  await seite.clock.fastForward(60_000);
  await traegt('schlicht undefined');
});
