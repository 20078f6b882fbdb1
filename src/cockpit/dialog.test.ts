/*
 * Drives the dialog script in a real browser, on a probe page that holds one button and that
 * script. A test opens a question inside the page, keeps the promise of its answer, acts on the
 * dialog as a user would, and then compares the answer. The button behind the dialog shows where
 * the focus returns and whether stray clicks get through. The tests share one server, but each
 * opens a page of its own.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator } from 'playwright-core';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import type {} from './public/ui/dialog.ts';

const server = seitenServer((app) => {
  app.get('/probe', (_, r) => {
    r.send(`<!doctype html><body><button id="vorher">Vorher</button>
      <script type="module" src="/ui/dialog.js"></script>`);
  });
});

test('a question keeps the focus, refuses what does not fit and gives the focus back', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await server}/probe`);
  await seite.focus('#vorher');
  // Not awaited here: the promise settles when the dialog is answered, so waiting now would block
  // the steps that answer it.
  const antwort = seite.evaluate(() =>
    window.vlDialog.eingabe({ titel: 'Fehldrucke', text: 'Eins\n\nZwei', muster: '[1-9]\\d{0,4}' }),
  );
  const feld = seite.getByRole('textbox', { name: 'Fehldrucke' });
  await feld.waitFor();
  // The blank line in the text splits it into two paragraphs.
  assert.equal(await seite.locator('dialog p').count(), 2);
  // The pattern takes 1 to 99999: blanks hold no digit, 0 fails on its first character, and 123456
  // has one digit too many.
  for (const falsch of ['   ', '0', '123456']) {
    await feld.fill(falsch);
    await seite.keyboard.press('Enter');
    assert.ok(await feld.isVisible(), falsch);
  }
  for (let i = 0; i < 4; i++) {
    await seite.keyboard.press('Tab');
    assert.notEqual(await seite.evaluate(() => document.activeElement?.id), 'vorher');
  }
  // The spaces are trimmed before the pattern is applied, so " 12 " passes and answers "12".
  await feld.fill(' 12 ');
  await seite.keyboard.press('Enter');
  assert.equal(await antwort, '12');
  assert.equal(await seite.evaluate(() => document.activeElement?.id), 'vorher');
  assert.equal(await seite.locator('dialog').count(), 0);
});

test('a choice answers its value; every other way out answers nothing', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await server}/probe`);
  const fragen = () =>
    seite.evaluate(() =>
      window.vlDialog.wahl({ titel: 'Drucker', optionen: [{ wert: { nr: 2 }, text: 'Zweiter' }] }),
    );
  // The option's value is an object, to show that it comes back whole and not as text; null stands
  // for no answer.
  const wege: [was: string, tun: () => Promise<void>, erwartet: unknown][] = [
    ['option', () => seite.getByRole('button', { name: 'Zweiter' }).click(), { nr: 2 }],
    ['cancel', () => seite.getByRole('button', { name: 'Abbrechen' }).click(), null],
    ['Escape', () => seite.keyboard.press('Escape'), null],
    ['beside the box', () => seite.mouse.click(5, 5), null],
  ];
  for (const [was, tun, erwartet] of wege) {
    const antwort = fragen();
    await seite.locator('dialog').waitFor();
    await tun();
    assert.deepEqual(await antwort, erwartet, was);
  }
});

test('who presses twice on whatever they want still reads the question, and answers it alone', async () => {
  const { seite } = await neueSeite({ hasTouch: true });
  const doppeltippen = async (ziel: Locator) => {
    // To an iPhone each tap is the first.
    await seite.evaluate(() => {
      // With the click count fixed at 1, the page cannot tell a second tap by its detail.
      Object.defineProperty(MouseEvent.prototype, 'detail', { configurable: true, get: () => 1 });
    });
    const { x = 0, y = 0 } = (await ziel.boundingBox()) ?? {};
    // The two taps land 4 px and 3 px apart, so 5 px in all, as a finger would not hit the same
    // spot twice.
    await seite.touchscreen.tap(x + 5, y + 5);
    await seite.touchscreen.tap(x + 9, y + 8);
  };
  for (const zweimal of [(ziel: Locator) => ziel.dblclick(), doppeltippen]) {
    // Loading the page anew for each way of pressing clears the click counter and the changed
    // prototype.
    await seite.goto(`${await server}/probe`);
    const knopf = seite.locator('#vorher');
    await knopf.evaluate((dieser) => {
      dieser.onclick = () => {
        // Each click that reaches the button adds an x, so "xx" would mean that the second press
        // went through.
        dieser.dataset.mal = `${dieser.dataset.mal ?? ''}x`;
        window.vlDialog.wahl({ optionen: [{ wert: 7, text: 'Sieben' }] });
      };
    });
    await zweimal(knopf);
    const sieben = seite.getByRole('button', { name: 'Sieben' });
    await sieben.waitFor();
    // What lies below the answer is not meant by its second click.
    await knopf.evaluate((dieser) => {
      // The button now fills the window under the dialog, so a second click that outlives the
      // dialog would hit it and add another x.
      dieser.style.cssText = 'position: fixed; inset: 0';
    });
    await zweimal(sieben);
    await sieben.waitFor({ state: 'detached' });
    assert.equal(await knopf.getAttribute('data-mal'), 'x');
  }
});

test('a browser without modal dialogs asks in place', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await server}/probe`);
  const antwort = seite.evaluate(() => {
    // Without these two methods on the prototype, the script has to show and remove the dialog by
    // other means.
    Object.assign(HTMLDialogElement.prototype, { showModal: undefined, close: undefined });
    return window.vlDialog.wahl({ optionen: [{ wert: 7, text: 'Sieben' }] });
  });
  await seite.getByRole('button', { name: 'Sieben' }).click();
  assert.equal(await antwort, 7);
  assert.equal(await seite.locator('dialog').count(), 0);
});
