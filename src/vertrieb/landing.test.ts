/*
 * Two browser tests of the landing page on a real test box. One sends a request for access, first
 * refused and then accepted, and reads it back through the box's API. The other runs the opening
 * with a frozen clock, once with the setting on and once with it off.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

const OFFEN = { settings: { boxNurFotobox: false, werbeseitenAufBox: true } };

test('who asks for access is found in the box, and only then thanked', async () => {
  const b = await testbox(OFFEN);
  const { seite, fehler } = await neueSeite();
  const meldungen: string[] = [];
  // A listener has to answer the dialog itself, otherwise the page would stand still behind it.
  seite.on('dialog', (dialog) => {
    meldungen.push(dialog.message());
    return dialog.accept();
  });
  await seite.goto(`${b.basis}/landing`);
  await seite.locator('[data-pkg="Suite"]').click();
  // A name of blanks alone must be refused, and what was typed in the other field must survive
  // that.
  await seite.getByLabel('Name *').fill('   ');
  await seite.getByLabel('E-Mail oder Telefon *').fill('mia@example.de');
  const senden = seite.getByRole('button', { name: 'Anfrage absenden' });
  await senden.click();
  await seite.waitForFunction(
    () => !document.querySelector<HTMLButtonElement>('#senden')!.disabled,
  );
  assert.deepEqual(meldungen, ['Hoppla – bitte versuche es erneut oder schreib uns direkt.']);
  assert.equal(await seite.getByLabel('E-Mail oder Telefon *').inputValue(), 'mia@example.de');

  await seite.getByLabel('Name *').fill('Mia');
  await senden.click();
  await seite.getByText('Danke – Anfrage ist da!').waitFor();
  const { antwort } = await b.fragen('GET', '/api/inquiries');
  // The empty remainder shows that the refused try left no record behind.
  const [{ contact, message, name, package: edition }, ...weitere] = antwort;
  assert.deepEqual([name, contact, edition, message], ['Mia', 'mia@example.de', 'Suite', '']);
  assert.equal(weitere.length, 0);
  // Every layout twice, so that the band has no seam.
  await seite.locator('#lsTrack img').nth(43).waitFor({ state: 'attached' });
  assert.deepEqual(fehler, []);
});

test('the opening plays once, and not where it is switched off', async () => {
  const b = await testbox(OFFEN);
  for (const intro of [true, false]) {
    const { seite } = await neueSeite();
    const vorspann = seite.locator('#intro');
    // Installed and paused before the page loads, so its timers move only when runFor pushes them.
    await seite.clock.install({ time: 0 });
    await seite.clock.pauseAt(1000);
    await seite.route('**/vorlagen-fertige.js', (weg) => weg.abort());
    await seite.route('**/api/settings', (weg) => weg.fulfill({ json: { intro } }));
    await seite.goto(`${b.basis}/landing`);
    if (intro) {
      await vorspann.waitFor();
      await seite.clock.runFor(2500);
    }
    await vorspann.waitFor({ state: 'detached' });
    await seite.reload();
    // True for an absent element as well, so it fits both rounds: after the reload the opening is
    // either gone or hidden.
    assert.ok(await vorspann.isHidden());
  }
});
