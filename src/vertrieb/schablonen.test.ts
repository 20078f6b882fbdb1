/*
 * Checks that the contents for modules and occasions fit the lists in `daten.ts`, and that two
 * template pages show them properly. The first test compares plain data. The second takes one
 * browser page through several addresses, so `fehler` collects over all visits and is asserted
 * empty once at the end.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, SEITEN, seitenServer } from '../../test/browser.ts';
import { INHALT as ANLASSINHALT } from './gemeinsam/anlassinhalt.ts';
import { ANLAESSE, MODULE, modulNach } from './gemeinsam/daten.ts';
import { INHALT as MODULINHALT } from './gemeinsam/modulinhalt.ts';

test('every module and occasion has its contents, and names only what there is', () => {
  // `deepEqual` on arrays also compares order, so contents must stand in the same sequence as
  // their list; a new module needs its entry at the same position.
  assert.deepEqual(
    Object.keys(MODULINHALT),
    MODULE.map(({ slug }) => slug),
  );
  assert.deepEqual(
    Object.keys(ANLASSINHALT),
    ANLAESSE.map(({ slug }) => slug),
  );
  for (const { module } of Object.values(ANLASSINHALT)) {
    // A slug that `modulNach` does not find fails the test with that slug as its message.
    for (const [slug] of module) assert.ok(modulNach(slug), slug);
  }
});

test('one page serves every module and occasion that has none of its own, and says when there is none', async () => {
  // Many addresses share one file here, so the test server needs these two routes. The page has to
  // work out its subject from the address.
  const basis = await seitenServer((app) => {
    app.get('/module/:slug', (_, r) => r.sendFile(`${SEITEN}/modul.html`));
    app.get('/anlaesse/:slug', (_, r) => r.sendFile(`${SEITEN}/anlass.html`));
  });
  const { seite, fehler } = await neueSeite();
  const ueberschriften = () => seite.locator('h2').allTextContents();

  // Opened with a slash at the end, which the canonical address must not have.
  await seite.goto(`${basis}/module/galerie/`);
  assert.equal(await seite.title(), 'Event-Galerie & QR – velmaris');
  assert.match(
    (await seite.locator('link[rel="canonical"]').getAttribute('href'))!,
    /\/module\/galerie$/,
  );
  assert.deepEqual(await seite.locator('.vl-sec:has-text("Passt dazu") h3').allTextContents(), [
    'Selfie-Foto-Finder',
    'Digitales Gästebuch',
  ]);

  await seite.goto(`${basis}/module/einwegkamera`);
  // This module's page has to leave that section out, heading included.
  assert.ok(!(await ueberschriften()).includes('Woran ihr denken müsst'));
  // The first answer starts open, the others closed.
  assert.deepEqual(
    await seite
      .locator('.vl-akk__kopf')
      .evaluateAll((k) => k.map((e) => e.getAttribute('aria-expanded'))),
    ['true', 'false', 'false', 'false'],
  );
  await seite.getByRole('button', { name: '12 Bilder' }).click();
  const ausloeser = seite.getByRole('button', { name: 'Abdrücken' });
  // Twelve clicks use up the film of 12 chosen above. The button must keep its name until the last
  // one, since it is looked up by name for each click.
  for (let n = 0; n < 12; n++) await ausloeser.click();
  assert.ok(await seite.getByRole('button', { name: 'Film voll' }).isDisabled());
  await seite.getByRole('button', { name: 'Film entwickeln' }).click();
  assert.ok((await ueberschriften()).includes('12 Abzüge entwickelt'));
  assert.equal(await seite.getByAltText(/^Abzug/).count(), 12);

  await seite.goto(`${basis}/anlaesse/silvester`);
  assert.ok((await ueberschriften()).includes('Silvester & Party: Termin sichern'));
  // Unknown slugs still get a page, with a title of its own and exactly one main heading.
  for (const [pfad, titel] of [
    ['module/keins', 'Modul nicht gefunden – velmaris'],
    ['anlaesse/ostern', 'Anlass nicht gefunden – velmaris'],
  ]) {
    await seite.goto(`${basis}/${pfad}`);
    assert.equal(await seite.title(), titel);
    assert.equal(await seite.locator('h1').count(), 1);
  }
  assert.deepEqual(fehler, []);
});
