/*
 * Runs the set-up pages against a real test box, from the first visit to the settings that the box
 * ends up with. A helper gives the box its printers through a file and opens a browser page beside
 * it. The tests then click through the pages, in places with requests that fail on purpose, and
 * compare the box's settings with a copy taken beforehand. That comparison also shows that nothing
 * else was changed along the way.
 */
import assert from 'node:assert/strict';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import { tempordner, testbox } from '../../test/box.ts';
import { gesagt, neueSeite, seitenServer } from '../../test/browser.ts';
import { schwacheTexte } from '../../test/kontrast.ts';

const DRUCKER = { drucker: ['PDF-Ausgabe', 'DNP DS620'] };

/**
 * The box learns the path of the printer list from its environment. What it prints is logged
 * beside that file, under the same path with ".log" added, which is why the path is handed back
 * too.
 */
async function neueBox(drucker: object, settings: Record<string, unknown> = {}) {
  const plan = join(tempordner(), 'plan.json');
  writeFileSync(plan, JSON.stringify(drucker));
  const box = await testbox({ settings, env: { VELMARIS_DRUCK_PRUEFUNG: plan } });
  return { box, plan, ...(await neueSeite()) };
}

test('a fresh box finds its devices, prints a test card and is ready for a wedding', async () => {
  const { box, plan, seite, fehler } = await neueBox(DRUCKER);
  await seite.goto(`${box.basis}/installer.html`);
  await seite.getByText('Du siehst das Live-Bild links.').waitFor();
  // videoWidth stays 0 until the stream has delivered its size, so this waits for a real picture
  // and not just for the element.
  await seite.waitForFunction(() => document.querySelector('video')?.videoWidth);
  await seite.getByRole('button', { name: 'Probefoto' }).click();
  await seite.getByText('Probedruck nimmt dein Probefoto.').waitFor();
  await seite.getByRole('button', { name: 'Probedruck', exact: true }).click();
  await seite.getByText('Probedruck ist raus.').waitFor();
  // One line in the log means one print, and on the photo printer, although the PDF output comes
  // first in the list.
  assert.equal(readFileSync(`${plan}.log`, 'utf8'), 'DNP DS620 OK\n');

  assert.deepEqual(await schwacheTexte(seite), []);
  await seite.getByRole('button', { name: 'Weiter' }).click();
  await seite.getByRole('radio', { name: 'Hochzeit' }).first().click();
  await seite.getByLabel('Name auf dem Bild').fill('Anna & Jonas');
  await seite.keyboard.press('Enter');
  await seite.getByText('steht.').waitFor();
  assert.equal(await seite.getByText('Achtung').count(), 0);
  const { eingerichtet, printer, eventName, anlass } = box.settings;
  assert.deepEqual(
    { eingerichtet, printer, eventName, anlass },
    { eingerichtet: true, printer: 'DNP DS620', eventName: 'Anna & Jonas', anlass: 'hochzeit' },
  );
  assert.deepEqual(fehler, []);
});

test('a second set-up keeps what nobody touched, during a party and with the printer away', async () => {
  // The saved printer is missing from the list that the box can see, so the page could be tempted
  // to replace it.
  const { box, seite } = await neueBox(
    { drucker: ['PDF-Ausgabe'] },
    { printer: 'DNP DS620', eventName: 'Verleih Müller', anlass: 'hochzeit', countdown: 9 },
  );
  await box.fragen('POST', '/api/projekte', {
    name: 'Messe',
    start: 'sofort',
    einstellungen: { anlass: 'messe' },
  });
  // Copied after the party has started, so that whatever the start changes in the settings is not
  // blamed on the set-up.
  const vorher = structuredClone(box.settings);
  const weiter = seite.getByRole('button', { name: 'Weiter' });
  let gefragt = 0;
  // The button is checked while the request is still held here, so before the page can know any
  // settings. The first request is then aborted and the second let through, which means that the
  // page has to ask again by itself.
  const vorDenEinstellungen = async (r: Route) => {
    assert.ok(await weiter.isDisabled(), 'nobody goes on before they are there');
    if (gefragt++ === 0) await r.abort();
    else await r.continue();
  };
  await seite.route('**/api/settings?geraet=1', vorDenEinstellungen, { times: 2 });
  await seite.goto(`${box.basis}/installer.html`);
  await seite.getByText('„DNP DS620“ gerade nicht').waitFor();
  await weiter.click();
  // The field shows the name from the box's own settings, not that of the running party "Messe".
  assert.equal(await seite.getByLabel('Name auf dem Bild').inputValue(), 'Verleih Müller');
  await seite.getByRole('button', { name: 'Fertig' }).click();
  await seite.getByText('steht.').waitFor();
  await seite.getByText('„Messe“. Beende die Feier').waitFor();
  assert.deepEqual(box.settings, { ...vorher, eingerichtet: true });
});

test('the repair calls no camera dead whose program it cannot start but reach', async () => {
  const url = await seitenServer((app) => {
    // Whatever path is asked for, this server answers as a camera program that is already running.
    app.use((_, antwort) => void antwort.send('OK\nCanon EOS R6\n-\n'));
  });
  const { box, seite } = await neueBox(DRUCKER, { kamera: { quelle: 'dslr', url } });
  // The box refuses to start the program, and yet the repair page below must report the camera as
  // reachable.
  assert.equal((await box.fragen('POST', '/api/kamera/starten')).status, 409);
  await seite.goto(`${box.basis}/installer.html?reparatur=1`);
  await seite.getByText('Canon EOS R6 über digiCamControl.').waitFor();
});

test('the first visit asks five short questions, and says so when the box refuses an answer', async () => {
  const { box, seite, fehler } = await neueBox(DRUCKER, { printer: 'DNP DS620' });
  await seite.goto(`${box.basis}/admin.html`);
  await seite.waitForURL('**/einrichten.html');
  const weiter = () => seite.getByRole('button', { name: /Weiter|Fertig/ }).click();
  await seite.getByLabel('Name der Feier').fill('Anna & Jonas ');
  // Taken before anything is saved: the comparison at the end names the three changes and demands
  // that the rest is the same.
  const vorher = structuredClone(box.settings);
  // Answers the save in place of the box, so the box itself stays unchanged until the route is
  // lifted again.
  await seite.route('**/api/settings', (r) =>
    r.fulfill({ status: 500, json: { error: 'Die Platte ist voll.' } }),
  );
  await seite.keyboard.press('Enter');
  await gesagt(seite, 'Nicht gespeichert: Die Platte ist voll.');
  await seite.unroute('**/api/settings');
  await seite.getByRole('switch', { name: 'GIF' }).click();
  await weiter();
  // Options of a closed select do not count as visible, so the wait is for their presence.
  await seite.getByRole('option', { name: 'DNP DS620' }).waitFor({ state: 'attached' });
  assert.deepEqual(await schwacheTexte(seite), []);
  const gewaehlt = seite.locator('.vorlage[aria-pressed="true"]');
  const bisher = await gewaehlt.getAttribute('aria-label');
  // The choice of a template cannot reach the box now; the page must go back to marking the one
  // that is still in force.
  await seite.route('**/activate', (r) => r.abort());
  await seite.locator('.vorlage[aria-pressed="false"]').first().click();
  await gesagt(seite, 'Vorlage nicht übernommen: ');
  assert.equal(await gewaehlt.getAttribute('aria-label'), bisher, 'what the box prints on');
  await weiter();
  await seite.getByAltText('QR-Code für Gäste').waitFor();
  await weiter();
  await seite
    .getByText(
      'Feier: „Anna & Jonas" · 3 Aufnahme-Art(en) · Druck auf „DNP DS620" · QR-Code für Gäste.',
    )
    .waitFor();
  // The name was typed with a space at its end and is stored without it.
  assert.deepEqual(box.settings, {
    ...vorher,
    eventName: 'Anna & Jonas',
    modes: { ...vorher.modes, gif: false },
    eingerichtet: true,
  });
  assert.deepEqual(fehler, []);
});
