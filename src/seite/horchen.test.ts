/*
 * Plays a box that accepts the line but hangs up at the first word, so only a page that speaks
 * unasked ever connects again.
 */
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';

test('a phone that the box gave up in a dead spot notices, and hears of new pictures again', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  await uhrAnhalten(seite);
  let leitungen = 0;
  await seite.routeWebSocket(/\/ws/, (leitung) => {
    leitungen++;
    // The farewell was lost; only what the phone says is answered so.
    leitung.onMessage(() => leitung.close());
  });
  await seite.goto(`${b.basis}/gallery.html`);
  await bis(async () => {
    await seite.clock.runFor(1000);
    return leitungen > 1;
  });
});
