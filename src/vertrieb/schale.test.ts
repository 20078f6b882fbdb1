/*
 * Checks the page script and the headers of public pages in a real browser: toasts and icons, the
 * grouped navigation, the phone menu and the folding header with its accordions. Each test opens a
 * page of its own, with a fixed window size wherever the layout matters. Where something opens,
 * closes or folds with a delay, the test waits for that state before it goes on.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import type {} from './public/vl/vl.klassisch.ts';

test('toasts of the page script stack and leave one after the other; icons get their file', async () => {
  const basis = await seitenServer((app) => {
    app.get('/probe', (_, r) => {
      r.send(`<!doctype html><link rel="stylesheet" href="/ui/layout.css"><script src="/vl/vl.js"></script>
        <body><i data-symbol="druck"></i><i data-symbol=""></i>`);
    });
  });
  const { seite } = await neueSeite();
  // The clock is replaced before the page loads, so that the script's timers run on it. Once
  // paused, time moves only through `runFor`.
  await seite.clock.install();
  await seite.goto(`${basis}/probe`);
  await seite.clock.pauseAt(Date.now() + 3_600_000);
  const toasts = seite.locator('[role="status"] > .vl-meldung');
  // A duration of 0 falls back to 2600 ms, so this toast starts to fade at 2600 and is removed 250
  // ms later, at 2850. `void` keeps the element from being passed back out of the page.
  await seite.evaluate(() => void window.vl.meldung('Eins', 'gut', 0));
  await seite.clock.runFor(1000);
  await seite.evaluate(() => void window.vl.meldung('Zwei'));
  await seite.clock.runFor(100);
  assert.deepEqual(await toasts.allTextContents(), ['Eins', 'Zwei']);
  assert.ok(await toasts.first().evaluate((t) => t.matches('.vl-meldung--gut.is-da')));
  // The clock now stands at 1000 + 100 + 1800 = 2900 ms. The first toast left at 2850; the second
  // came at 1000 and stays until 3850.
  await seite.clock.runFor(1800);
  assert.deepEqual(await toasts.allTextContents(), ['Zwei']);

  const bilder = await seite.$$eval('[data-symbol]', (alle) =>
    alle.map((e) => (e as HTMLElement).style.getPropertyValue('--vl-symbol')),
  );
  assert.deepEqual(bilder, ['url("/assets/icons/druck.svg")', '']);
  // The address set by the script must also lead to a file that the server delivers.
  assert.equal((await fetch(`${basis}/assets/icons/druck.svg`)).status, 200);
});

test('a public page shows its place in six groups, that open by click and close by Escape', async () => {
  const { seite, fehler } = await neueSeite({ viewport: { width: 1280, height: 800 } });
  await seite.goto(`${await seitenServer()}/system`);
  const gruppen = seite.locator('.vllinks > *');
  // Reads only the first child of each group, because the text of the whole group would include
  // its panel.
  assert.deepEqual(
    await gruppen.evaluateAll((alle) => alle.map((g) => g.firstChild?.textContent)),
    ['Produkt', 'Preise', 'Für Vermieter', 'Hilfe', 'Anlässe', 'Über uns'],
  );
  assert.equal(await seite.locator('.vllinks > .on').count(), 1);
  // Name and description are separate elements, so their texts join without a space.
  assert.equal(
    await seite.locator('.vllinks [aria-current]').textContent(),
    'SystemWas die Software ist, Aufbau, Betrieb',
  );

  const hilfe = seite.getByRole('button', { name: 'Hilfe', exact: true });
  const artikel = seite.locator('.vlpanel', { hasText: 'Ratgeber' }).last();
  await hilfe.click();
  await artikel.waitFor({ state: 'visible' });
  assert.equal(await hilfe.getAttribute('aria-expanded'), 'true');
  for (const tafel of await seite.locator('.vlpanel').all()) {
    // Closed panels are measured too. They must be hidden in a way that keeps their box: with
    // `display: none` there would be no box, and taking `x` from null would throw.
    const { x, width } = (await tafel.boundingBox())!;
    assert.ok(x >= 0 && x + width <= 1280, 'a panel leaves the window');
  }
  await seite.keyboard.press('Escape');
  await artikel.waitFor({ state: 'hidden' });
  assert.deepEqual(fehler, []);
});

test('on a phone the open menu also leads into the account', async () => {
  const { seite } = await neueSeite({ viewport: { width: 390, height: 700 } });
  await seite.goto(`${await seitenServer()}/system`);
  await seite.getByText('Menü', { exact: true }).click();
  // A trial click checks that the link is visible and not covered, without following it.
  await seite.getByRole('link', { name: 'Anmelden' }).click({ trial: true });
  const { y, height } = (await seite.locator('.vlnav').boundingBox())!;
  assert.ok(y + height <= 700, 'the menu is higher than the screen');
});

test('the header of the shell folds on a narrow window and gives the focus back', async () => {
  // 1160 pixels is the widest window that still folds; one pixel more, further down, must close
  // the open panel by itself.
  const { seite } = await neueSeite({ viewport: { width: 1160, height: 800 } });
  await seite.goto(`${await seitenServer()}/vl/pruefblatt`);
  assert.equal(await seite.locator('.vl-kopfleiste, .vl-fuss').count(), 2);
  const schalter = seite.locator('.vl-burger');
  const tafel = seite.locator('#vl-klapptafel');
  await schalter.click();
  await tafel.waitFor({ state: 'visible' });
  await seite.keyboard.press('Escape');
  await tafel.waitFor({ state: 'hidden' });
  // Closing by Escape must return the focus to the button that opened the panel, or keyboard users
  // lose their place.
  assert.ok(await schalter.evaluate((s) => s === document.activeElement));
  await schalter.click();
  await seite.setViewportSize({ width: 1161, height: 800 });
  // The page reacts to the new width in its own time, so the test waits for the class to go.
  await seite.waitForFunction(() => !document.body.matches('.vl-klapp-offen'));
  await seite.getByRole('button', { name: 'Mehr' }).click();
  const mehr = seite.locator('.vl-mehr__tafel');
  assert.ok(await mehr.evaluate((t) => t.scrollWidth <= t.clientWidth), 'texts leave the panel');

  const koepfe = seite.locator('.vl-akk__kopf');
  const offen = () =>
    koepfe.evaluateAll((alle) => alle.map((k) => k.getAttribute('aria-expanded')));
  await koepfe.nth(0).click();
  await koepfe.nth(1).click();
  // Opening the second entry closed the first; clicking an open one closes it and leaves none
  // open.
  assert.deepEqual(await offen(), ['false', 'true']);
  await koepfe.nth(1).click();
  assert.deepEqual(await offen(), ['false', 'false']);
});
