/*
 * Drives the operator's pages in a real browser against a test box and checks both ends: what the
 * page shows, and what has arrived in `b.settings`. Each test starts its own box and page, but the
 * steps within a test build on each other, so the level, domain and name set early decide what
 * later steps find. Saving takes time, so a test waits for a message, a preview or a polled value
 * before it relies on the result.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { partytag, tagPlus } from '../gemeinsam/tage.ts';

const ALLES = { boxNurFotobox: false };

/** The box is silent at first. The page takes nothing for missing, and asks again when it is told to. */
async function mitGeduld(seite: Page, adresse: string) {
  // The first request for the settings is cut off, which brings up the retry button. The block has
  // to be lifted before the click, or the second attempt would fail as well.
  const einstellungen = '**/api/settings?geraet=1';
  await seite.route(einstellungen, (r) => r.abort());
  await seite.goto(adresse);
  const nochmal = seite.getByRole('button', { name: 'Nochmal versuchen' });
  await nochmal.waitFor();
  await seite.unroute(einstellungen);
  await nochmal.click();
}

test('a level is looked at before it holds, and what it lacks is said', async () => {
  const b = await testbox({ settings: ALLES });
  const { seite, fehler } = await neueSeite();
  const reiter = (name: string) => seite.getByRole('tab', { name }).click();
  const knopf = (name: string) => seite.getByRole('button', { name, exact: true }).click();
  await seite.goto(`${b.basis}/betreiber-konsole.html`);

  // Both conditions must hold for the same element: a new box starts with level 1 checked, not
  // merely offered.
  await seite
    .getByRole('radio', { name: 'Stufe 1' })
    .and(seite.locator('[aria-checked="true"]'))
    .waitFor();
  await knopf('Erst ansehen, dann wählen');
  await knopf('3 · White-Label');
  await seite
    .frameLocator('[title="Vorschau Fotobox"]')
    .locator('html[data-marke-stufe="3"]')
    .waitFor();
  // The preview already shows level 3, yet nothing has been stored; only the next click does that.
  assert.equal(b.settings.marke?.stufe, undefined);
  await knopf('Diese Stufe übernehmen');
  await gesagt(seite, 'Stufe „White-Label“ gewählt.');
  // The older whitelabel flag is expected to follow the chosen level.
  assert.deepEqual([b.settings.marke?.stufe, b.settings.whitelabel], [3, true]);
  await reiter('Marke');
  await seite
    .getByText('fehlt noch: Name des Betriebs, Logo, Absenderadresse, eigene Domain.')
    .waitFor();

  await reiter('Logo und Absender');
  const antwort = seite.getByLabel('Antworten gehen an');
  // The address lacks an ending such as '.de', so it is refused. The typed text has to stay in the
  // field, so that it can be corrected.
  await antwort.fill('hallo@nord');
  await antwort.press('Tab');
  await gesagt(seite, 'Nicht gespeichert: Die Antwort-Adresse ist keine gültige E-Mail-Adresse.');
  assert.equal(await antwort.inputValue(), 'hallo@nord');
  // One refused field does not hold up the others.
  await seite.getByLabel('Eigene Domain').fill('https://Fotos.Nordlicht.de/x');
  await seite.getByLabel('Eigene Domain').press('Tab');
  await gesagt(seite, 'Gespeichert.');
  // The domain arrives without scheme and path and in lower case, while the refused reply address
  // has left the stored one empty.
  assert.deepEqual(
    [b.settings.marke?.domain, b.settings.marke?.antwortAn],
    ['fotos.nordlicht.de', ''],
  );

  await reiter('Ruheschirm');
  await seite.getByLabel('Name der Feier').fill('Anna & Jonas');
  await seite.getByLabel('Name deines Betriebs').fill('Nordlicht');
  await seite.getByLabel('Laufband unten').fill('Bis 22 Uhr');
  await knopf('Marke speichern');
  await gesagt(seite, 'Gespeichert — der Booth zieht es sofort nach.');
  const { brandName, eventName, ticker } = b.settings;
  // Filling in the ticker's text is enough to switch it on; the test touches no switch for it.
  assert.deepEqual([eventName, brandName, ticker.enabled], ['Anna & Jonas', 'Nordlicht', true]);

  await reiter('Was Gäste sehen');
  await knopf('E-Mail');
  const brief = seite.frameLocator('[title="Vorschau der E-Mail"]');
  const ziel = await brief.getByRole('link', { name: 'Meine Buchung' }).getAttribute('href');
  // The link uses the operator's domain because two earlier steps have taken effect: level 3 was
  // chosen and the domain saved. Below level 3, aufloesen leaves the domain empty.
  assert.match(ziel ?? '', /^https:\/\/fotos\.nordlicht\.de\//);
  await knopf('Druck');
  // This box never got a logo, so there is nothing to print and the switch must be locked.
  assert.ok(await seite.getByRole('switch', { name: 'Logo auf den Druck' }).isDisabled());
  assert.deepEqual(fehler, []);
});

test('the counts take each day once, whatever the list that holds it', async () => {
  const b = await testbox({ settings: ALLES });
  const tag = (vor: number) => tagPlus(partytag(), -vor);
  // One photo a day for 45 days, today included, makes each count equal to its number of days. The
  // 7 days are today and the six before; a day counted twice would show as 8.
  for (let vor = 0; vor < 45; vor++) b.statistik.stats.days[tag(vor)] = { photo: 1 };
  const { seite } = await neueSeite();
  await mitGeduld(seite, `${b.basis}/betreiber-konsole.html`);
  // The exact match keeps a 7 from being found within a longer number.
  const aufnahmen = (zahl: number) =>
    seite.locator('.kennzahl').getByText(String(zahl), { exact: true });
  for (const [zeitraum, zahl] of [
    ['7 Tage', 7],
    ['30 Tage', 30],
    ['Gesamt', 45],
  ] as const) {
    await seite.getByRole('button', { name: zeitraum }).click();
    await aufnahmen(zahl).waitFor();
  }
});

test('name and level save themselves beside the logo', async () => {
  const logo = alsDatenadresse(await testbild('png'), 'image/png');
  const b = await testbox({ settings: { ...ALLES, logo } });
  const { seite, fehler } = await neueSeite();
  await mitGeduld(seite, `${b.basis}/booth-editor.html`);
  await seite.getByLabel('Markenname').fill('Nordlicht');
  await seite.getByRole('switch', { name: 'Eigene Marke statt velmaris' }).click();
  // No save button is pressed, so this message is the sign that name and level have reached the
  // box.
  await seite.getByText('Gespeichert ✓').waitFor();
  assert.deepEqual([b.settings.brandName, b.settings.marke?.stufe], ['Nordlicht', 3]);
  await seite.getByRole('switch', { name: 'Logo auf den Druck' }).click();
  // The message from the first save may still be on the page and would prove nothing here, so the
  // stored value itself is polled.
  await bis(() => b.settings.marke?.druckLogo === true);
  await seite.getByRole('button', { name: 'Logo entfernen' }).click();
  // Once the logo is gone, the name takes its place in the gallery preview.
  await seite.locator('[data-art="galerie"]').getByText('Nordlicht').waitFor();
  // An emptied name brings the product's back, in line with the check on brandName, which turns ''
  // into 'Velmaris'.
  await seite.getByLabel('Markenname').fill('');
  await seite.locator('[data-art="start"]').getByText('Velmaris').waitFor();
  assert.deepEqual(fehler, []);
});
