/*
 * Checks in a real browser how a guest page gets its look: from the address, from the box or from
 * the look remembered in `localStorage`. A small server delivers the pages, and the shared
 * `antwort` decides what its settings route says. The tests run one after the other, so each that
 * depends on `antwort` sets it before loading a page. `stand` then reads the result from the body
 * and the storage.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { schwacheTexte } from '../../test/kontrast.ts';
import type {} from './public/optik.klassisch.ts';

/** What the box answers; a page may ask while no look is known. */
let antwort: Record<string, unknown> | null = null;
/**
 * While `antwort` is null the settings route fails with 503. `/leer` holds nothing but the script,
 * so whatever stands on its body was put there by the look.
 */
const server = seitenServer((app) => {
  app.get('/api/settings', (_, r) => void (antwort ? r.json(antwort) : r.sendStatus(503)));
  app.get('/leer', (_, r) => void r.send('<!doctype html><body><script src="/optik.js"></script>'));
});

/**
 * Runs inside the page through `evaluate`, so it may use only what the browser has and nothing
 * from this module.
 */
const stand = () => {
  const { dataset, style } = document.body;
  return {
    optik: dataset.optik,
    grund: dataset.grund,
    pink: style.getPropertyValue('--k-pink'),
    text: style.getPropertyValue('--vl-on-dark'),
    gemerkt: localStorage.getItem('vl-optik'),
  };
};

test('every text on every look can be read', async () => {
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${await server}/muster/optiken.html`);
  await seite.waitForSelector('[data-optik="eigen"] .titel');
  assert.deepEqual(await schwacheTexte(seite), []);
  assert.deepEqual(fehler, []);
});

test('a page shows the last known look at once, then the one of the box', async () => {
  const { seite } = await neueSeite();
  const adresse = `${await server}/leer`;
  antwort = { optik: 'samt', optikEigen: { grund: '#FFFFFF', knopf: '#FFC83D' } };
  await seite.goto(adresse);
  await seite.waitForFunction(() => document.body.dataset.optik === 'samt');
  // The own look's colours are kept for later and change nothing now.
  assert.deepEqual(await seite.evaluate(stand), {
    optik: 'samt',
    grund: undefined,
    pink: '',
    text: '',
    gemerkt: 'samt',
  });

  // Now the box fails, so `samt` can only come from the storage. Waiting for a quiet network makes
  // sure that the failed answer has not removed it again.
  antwort = null;
  await seite.goto(adresse, { waitUntil: 'networkidle' });
  assert.equal((await seite.evaluate(stand)).optik, 'samt');

  // The look in the address wins on this page but is not remembered: `nacht` is shown while `samt`
  // stays stored.
  antwort = { optik: 'samt' };
  await seite.goto(`${adresse}?optik=nacht`, { waitUntil: 'networkidle' });
  const { optik, gemerkt } = await seite.evaluate(stand);
  assert.deepEqual([optik, gemerkt], ['nacht', 'samt']);

  // An editor shows colours that nobody has stored yet.
  const farben = 'grund=%231A3020&knopf=%23FFC83D&versal=true';
  await seite.goto(`${adresse}?optik=eigen&${farben}`, { waitUntil: 'networkidle' });
  const eigenes = await seite.evaluate(() =>
    ['--k-violett', '--k-versal'].map((platz) => document.body.style.getPropertyValue(platz)),
  );
  assert.deepEqual(eigenes, ['#1A3020', 'uppercase']);
});

test('an own look fills the places and leaves none behind', async () => {
  const { seite } = await neueSeite();
  antwort = null;
  await seite.goto(`${await server}/leer`, { waitUntil: 'networkidle' });
  // `evaluate` passes a single argument into the page, so both values travel as one array.
  const zeigen = (optik: string, grund?: string) =>
    seite.evaluate(
      ([optik, grund]) =>
        window.VelmarisOptik.zeigen(optik, grund ? { grund, knopf: '#FFC83D' } : null),
      [optik, grund] as const,
    );

  await zeigen('eigen', '#FFFFFF');
  const hell = await seite.evaluate(stand);
  assert.deepEqual([hell.grund, hell.pink, hell.text], ['hell', '#efefef', '#14141A']);

  await zeigen('eigen', '#1A2B3C');
  const dunkel = await seite.evaluate(stand);
  assert.deepEqual([dunkel.grund, dunkel.pink, dunkel.text], [undefined, '#182330', '']);

  // No look has the name `papier`; `zeigen` falls back and returns the one it really applied. The
  // places filled by the own look before must be empty again.
  assert.equal(await zeigen('papier'), 'konfetti');
  assert.equal(await seite.evaluate(() => document.body.getAttribute('style') || ''), '');
});
