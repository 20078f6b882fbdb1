/*
 * Opens the customer pages in a real browser, against a small server with fixed answers, and
 * checks two things: that no text is too weak against its ground, and which look wins when the
 * box, the page, the address and the browser's memory disagree. Both tests share the one server,
 * whose promise is awaited wherever an address is built.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { schwacheTexte } from '../../test/kontrast.ts';
import { OPTIKEN } from '../gaeste/gemeinsam/optiken.ts';
import type {} from './public/vl/kunden-optik.klassisch.ts';

const HELL = { grund: '#FFFFFF', knopf: '#FFC83D', schrift: 'fraunces' };
const DUNKEL = { grund: '#1A2B3C', knopf: '#FFC83D' };

const vermietung = {
  name: 'Lichtblick',
  ort: 'Hannover',
  inklusive: ['Aufbau'],
  text: 'Für alle.',
};
const pakete = ['Digital', 'Print'].map((name, i) => ({
  id: name,
  name,
  price: '299 €',
  hours: 4,
  features: ['Alles dabei'],
  beliebt: i === 1,
  preisCent: 29900,
  einzelCent: 39900,
  bausteineNamen: [{ artikelId: 'a', name: 'Drucke', menge: 100, einheit: 'abzug', art: 'druck' }],
}));
const lampion = {
  id: 'l',
  name: 'Lampion',
  text: 'Warm',
  art: 'deko',
  einheit: 'stueck',
  preisCent: 900,
};
const server = seitenServer((app) => {
  app.get('/api/settings', (_, r) => void r.json({ vermietung, optik: 'eigen', optikEigen: HELL }));
  app.get('/api/packages', (_, r) => void r.json(pakete));
  app.get('/api/availability', (_, r) => void r.json({ booked: [], blocked: [] }));
  app.get('/api/artikel', (_, r) => void r.json([lampion]));
  app.get('/api/photos', (_, r) => void r.json([]));
  app.get('/api/meine-buchung/:token', (_, r) => {
    const betrieb = { name: 'Lichtblick', ort: '', kontakt: '0511 123456', logo: null };
    // The offer must still be open when the test runs, or the page wouldn't show the button that
    // the first test waits for.
    const angebot = { preisCent: 40000, text: 'Gern', bis: '2099-01-01' };
    const leer = { extras: [], posten: [], galleryLink: '', location: '', fotos: 0 };
    const kundin = { name: 'Ada', date: '2099-01-01', packageName: 'Print', price: '400 €' };
    const aussehen = { optik: 'eigen', optikEigen: HELL };
    const stand = { status: 'angeboten', prozess: 'anfrage', createdAt: '2027-01-01', angebot };
    r.json({ ...leer, ...kundin, ...aussehen, ...stand, betrieb, anzahlung: null });
  });
  // A page with nothing but the script, so that no other code sets a look before the test does.
  app.get('/leer', (_, r) => {
    r.send('<!doctype html><body><script src="/vl/kunden-optik.js"></script>');
  });
});

test('the booking page can be read in every look, and all customer pages on a light ground', async () => {
  const { seite, fehler } = await neueSeite({ reducedMotion: 'reduce' });
  for (const optik of OPTIKEN) {
    // Both templates are tried with the box's own colours; every other look is measured in one.
    for (const vorlage of optik === 'eigen' ? ['schritte', 'vergleich'] : ['schritte']) {
      await seite.goto(
        `${await server}/vermietseite.html?vorschau=1&optik=${optik}&vorlage=${vorlage}`,
      );
      // Contrast is measured only once the page has stopped being busy, as texts that come later
      // would be missed.
      await seite.waitForSelector('body:not([aria-busy])');
      assert.deepEqual(await schwacheTexte(seite), [], optik);
    }
  }
  for (const [adresse, fertig] of [
    ['meine-buchung.html?t=x', 'Angebot annehmen'],
    ['kunden-galerie.html', 'Hier erscheinen die Bilder'],
  ] as const) {
    await seite.goto(`${await server}/${adresse}`);
    await seite.getByText(fertig).waitFor();
    // The server sends a white ground among the own colours, and the page has to recognise it as
    // light.
    assert.equal(await seite.getAttribute('body', 'data-grund'), 'hell');
    assert.deepEqual(await schwacheTexte(seite), [], adresse);
  }
  assert.deepEqual(fehler, []);
});

test('customer pages wear the look of the box, and a page of its own colours changes no other', async () => {
  const { seite } = await neueSeite();
  // The inner function runs in the browser and can't see variables of the test, so the values
  // travel as an argument. It returns the look chosen, the look on the body, one of the own
  // colours and the look remembered.
  const setzen = (optik: string, eigen: object | null, vorzug?: string) =>
    seite.evaluate(
      ([optik, eigen, vorzug]) => {
        const gesetzt = window.KundenOptik!.setzen({ optik, optikEigen: eigen }, vorzug);
        const pink = document.body.style.getPropertyValue('--k-pink');
        return [gesetzt, document.body.dataset.optik, pink, localStorage.getItem('vl-optik')];
      },
      [optik, eigen, vorzug] as const,
    );
  await seite.goto(`${await server}/leer`);
  assert.deepEqual(await setzen('eigen', DUNKEL), ['eigen', 'eigen', '#182330', 'eigen']);
  // A page's preference beats the look of the box, clears the own colours and isn't remembered:
  // the store still says 'eigen'.
  assert.deepEqual(await setzen('eigen', DUNKEL, 'vorhang'), ['samt', 'samt', '', 'eigen']);
  // An unknown preference falls back to the look of the box, but the store isn't touched here
  // either.
  assert.deepEqual(await setzen('nacht', null, 'unbekannt'), ['nacht', 'nacht', '', 'eigen']);
  // 'rot' is no usable colour value, so the look keeps its name and none of the bad set is
  // applied.
  assert.deepEqual(await setzen('eigen', { ...DUNKEL, knopf: 'rot' }), [
    'eigen',
    'eigen',
    '',
    'eigen',
  ]);
  // Called without a preference, this is remembered, which the last two steps rely on.
  await setzen('studio', DUNKEL);

  await seite.goto(`${await server}/leer?optik=samt`);
  // The look in the address beats both the box and the preference, and leaves the memory alone.
  assert.deepEqual(await setzen('nacht', null, 'klar'), ['samt', 'samt', '', 'studio']);
  await seite.goto(`${await server}/leer`);
  // Nobody calls setzen after this load, so the script itself has put on the remembered look.
  assert.equal(await seite.getAttribute('body', 'data-optik'), 'studio');
});
