import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from './browser.ts';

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
