/*
 * Drives the contact form in a real browser while a route stands in for the inquiry endpoint. The
 * test first provokes the form's own refusals, then sends the same inquiry four times against a
 * queue of prepared answers. Thanks may appear only after the last one, and the recorded bodies
 * and headers show what left the page.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';

test('an inquiry goes out once, complete, and is only thanked for when it was taken', async () => {
  const anfragen: unknown[] = [];
  // A set, because each try must carry the same id: one entry joins to 24 hex digits, while two
  // different ones would bring a comma and fail the pattern.
  const kennungen = new Set<string | undefined>();
  // Taken from the front, one for each request. The second is a 200 with a web page in it, as a
  // hotel network's login gives, and must not pass for success.
  const antworten = [
    { status: 500, body: '{}' },
    { status: 200, body: '<title>Hotel WLAN</title>' },
    { status: 429, body: '{"error":"Gerade kommen viele Anfragen. Bitte gleich noch einmal."}' },
    { status: 200, body: '{"ok":true}' },
  ];
  const { seite, fehler } = await neueSeite();
  await seite.route('**/api/inquiry', (weg) => {
    anfragen.push(weg.request().postDataJSON());
    kennungen.add(weg.request().headers()['x-sendung']);
    return weg.fulfill({ contentType: 'application/json', ...antworten.shift()! });
  });
  await seite.goto(`${await seitenServer()}/kontakt`);
  const danke = seite.getByText('Danke, das ist angekommen.');
  const status = seite.locator('[data-vl-aus="statusT"]');

  await seite.getByLabel('Name', { exact: true }).fill(' A ');
  await seite.getByLabel('E-Mail').fill('anna@example');
  await seite.getByRole('button', { name: 'Anfrage senden' }).click();
  assert.equal(await status.textContent(), 'Bitte die markierten Felder prüfen.');
  assert.ok(await seite.getByText('Diese Adresse sieht nicht vollständig aus.').isVisible());
  assert.deepEqual(anfragen, []);

  await seite.getByLabel('Name', { exact: true }).fill('Anna');
  await seite.getByLabel('E-Mail').fill(' anna@example.de ');
  await seite.getByLabel(/^Firma/).fill('Blitzlicht');
  await seite.getByRole('button', { name: '2–4' }).click();
  await seite.getByRole('button', { name: 'Demo ansehen' }).click();
  await seite.getByRole('button', { name: 'Di 14:00' }).click();
  const schicken = seite.getByRole('button', { name: 'Demo anfragen' });
  const wofuer = seite.getByLabel(/^Wichtigster/);
  // The company goes into the message as "Firma: Blitzlicht — ", which is 20 characters, so 1000
  // typed ones end up 20 over the limit.
  await wofuer.fill('o'.repeat(1000));
  await schicken.click();
  await seite.getByText('Mit der Firma ist der Text um 20 Zeichen zu lang.').waitFor();
  await wofuer.fill('');
  for (const erwartet of [1, 2]) {
    await schicken.click();
    // The button is enabled again once a try has ended, which makes it the signal for looking at
    // the result.
    await seite.waitForFunction(
      () => !document.querySelector<HTMLButtonElement>('#senden')!.disabled,
    );
    assert.ok(await danke.isHidden());
    assert.equal(anfragen.length, erwartet);
  }
  await schicken.click();
  await seite.getByText('Gerade kommen viele Anfragen.').waitFor();
  await schicken.click();
  await danke.waitFor();
  // The blanks around the address are gone, and with no text the message ends at the dash.
  assert.deepEqual(anfragen.at(-1), {
    name: 'Anna',
    contact: 'anna@example.de',
    package: 'Demo',
    message: 'Firma: Blitzlicht —',
    extras: ['Boxen: 2–4', 'Wunschtermin: Di 14:00'],
  });
  assert.equal(anfragen.length, 4);
  // By this the box knows the second try.
  assert.match([...kennungen].join(), /^[0-9a-f]{24}$/);
  assert.deepEqual(fehler, []);
});
