/*
 * Checks the sums that visitors see on the price page, in the earnings calculator and on the
 * partner page. Two tests click through real pages and read the outputs by their `data-vl-aus`
 * names; the one between them calls `verdiensttexte` directly, with no browser. All texts pass
 * through `glatt` before they are compared. The browser tests finish by asserting that `fehler`
 * stayed empty.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { STARTWERTE, verdiensttexte } from './gemeinsam/verdiensttexte.ts';

/**
 * Turns non-breaking spaces into plain ones, so that the expected amounts can be typed normally.
 */
const glatt = (texte: readonly string[]) => texte.map((text) => text.replaceAll('\u00a0', ' '));
/**
 * Returns the texts in the order of the names, whichever is read first; of several outputs with
 * one name the first counts.
 */
const lesen = async (seite: Page, ...namen: string[]) =>
  glatt(
    await Promise.all(
      namen.map((name) => seite.locator(`[data-vl-aus="${name}"]`).first().innerText()),
    ),
  );

test('a visitor puts a plan together and sees at once what it costs', async () => {
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${await seitenServer()}/preise`);
  const stand = () =>
    lesen(seite, 'boxen', 'basisLabel', 'summeT', 'periodeT', 'aktivT', 'jeEventT');
  assert.deepEqual(await stand(), [
    '1',
    '1 Box × 39 €',
    '39 €',
    'pro Monat',
    '0 von 13 aktiv',
    '7 €',
  ]);
  const leer = seite.getByText('Noch keine Module gewählt');
  assert.ok(await leer.isVisible());

  // One box is the lower limit: the click leaves the count at 1, as the next comparison shows.
  await seite.getByRole('button', { name: 'Eine Box weniger' }).click();
  await seite.getByRole('button', { name: /Live-Foto-Wall/ }).click();
  await seite.getByRole('button', { name: '16', exact: true }).click();
  await seite.getByRole('button', { name: /Jährlich/ }).click();
  assert.deepEqual(await stand(), [
    '1',
    '1 Box × 39 €',
    '580 €',
    'pro Jahr',
    '1 von 13 aktiv',
    '4 €',
  ]);
  // A year costs ten months: 580 € is 10 × 58 €, and the two free months make 2 × 58 = 116 €.
  assert.deepEqual(await lesen(seite, 'sparenT', 'zahlHinweis'), [
    '116 €',
    'Jährlich im Voraus — zwei Monate sind geschenkt.',
  ]);
  assert.ok(await leer.isHidden());

  await seite.getByRole('button', { name: 'Agentur & Messe' }).click();
  // Yearly payment stays chosen: 4.000 € is 10 × 400 €, of which 5 × 39 = 195 € are boxes and 205
  // € modules.
  assert.deepEqual((await stand()).slice(0, 3), ['5', '5 Boxen × 39 €', '4.000 €']);
  assert.deepEqual(fehler, []);
});

test('the earnings calculator says in words what the numbers mean', () => {
  // Each case holds the changed start values, the monthly price of the modules, the five expected
  // texts and the expected bar. In the third, the licence costs 6 × 39 + 205 = 439 €, so one event
  // of 364 € leaves -75 € and it takes a second to cover it.
  const faelle: [Partial<typeof STARTWERTE>, number, string[], number][] = [
    [
      {},
      0,
      ['364 €', '1.419 €', '1 Event', '1', 'Die Lizenz ist nach 1 Event im Monat bezahlt.'],
      69,
    ],
    [
      { stunden: 12, lohn: 60 },
      0,
      [
        '-256 €',
        '-1.061 €',
        '—',
        '—',
        'Bei diesen Werten deckt ein Event seine eigenen Kosten noch nicht.',
      ],
      0,
    ],
    [
      { events: 1, boxen: 6 },
      205,
      ['364 €', '-75 €', '1 Event', '1', 'Ab 2 Events im Monat trägt sich die Lizenz.'],
      69,
    ],
  ];
  for (const [werte, paket, soll, fuellung] of faelle) {
    const { texte, balken } = verdiensttexte(
      { ...STARTWERTE, ...werte } as typeof STARTWERTE,
      paket,
    );
    const namen = ['dbT', 'monatT', 'zweiteT', 'breakEvenT', 'hinweis'];
    assert.deepEqual(glatt(namen.map((name) => texte[name]!)), soll);
    assert.equal(balken, fuellung);
  }
});

test('sliders and tiers reckon while they are moved', async () => {
  const basis = await seitenServer();
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${basis}/rechner`);
  await seite.getByRole('slider', { name: /Boxen im Einsatz/ }).fill('6');
  await seite.getByRole('button', { name: /Volles Set/ }).click();
  // The same licence as in the third case above, this time reached through the controls.
  assert.deepEqual(await lesen(seite, 'lizenzT', 'hinweis'), [
    '439 €',
    'Die Lizenz ist nach 2 Events im Monat bezahlt.',
  ]);
  await seite.goto(`${basis}/partner`);
  await seite.getByRole('button', { name: '10 Kunden' }).click();
  // The sums hang together: 12 × 65 = 780 € a year, shared by 10 customers 78 € each.
  assert.deepEqual(await lesen(seite, 'zeileKunden', 'monatSumme', 'jahrSumme', 'auszahlung'), [
    '10 vermittelte Kunden',
    '65 €',
    '780 €',
    '78 € je Kunde',
  ]);
  assert.deepEqual(fehler, []);
});
