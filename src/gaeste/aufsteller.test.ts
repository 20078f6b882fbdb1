/*
 * Walks through the page for table cards and posters in one long session with a test box. The
 * steps build on each other: the address comes first, because the print button stays disabled
 * until it is known, then the four formats, a reload, and settings changed from outside. What goes
 * to the printer is judged by the #druck area and by a PDF of the page.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

test('each format prints on one sheet of its paper, with the code of the chosen page', async () => {
  const b = await testbox({ settings: { eventName: 'Anna & Jonas' } });
  const { fehler, seite } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  const waehlen = (name: string) => seite.getByRole('button', { name, exact: true }).click();
  // Init scripts run on each load, so the replacement also holds after the reload further down.
  // The marker tells that the page has called print, without a dialog that would hold up the run.
  await seite.addInitScript(() => {
    window.print = () => document.body.setAttribute('data-gedruckt', '');
  });
  // No sheet leads to an address that the box has not told.
  await seite.route('**/api/info', (weg) => weg.abort());
  await seite.goto(`${b.basis}/aufsteller.html`);
  await seite.getByText('Das ließ sich nicht laden').waitFor();
  assert.equal(await seite.isDisabled('#drucken'), true);
  await seite.unroute('**/api/info');
  // A loopback address would lead a phone to itself, so the page treats it as no network. An
  // address in the local net is enough to go on.
  b.adressen.baseUrl = () => 'http://127.0.0.1:3377';
  await waehlen('Nochmal versuchen');
  await seite.getByText('Die Box hat gerade kein Netz').waitFor();
  b.adressen.baseUrl = () => 'http://192.168.7.7:3377';
  await waehlen('Nochmal versuchen');
  await seite.getByText('Dieser Link geht nur im WLAN der Box.').waitFor();

  await waehlen('Foto hochladen');
  await seite.fill('input[maxlength="60"]', 'Knips mit!');
  const formate = [
    ['Tischkarten A6, 4 je Blatt', 4, [595, 842]],
    ['Zeltkarte zum Falten', 2, [842, 595]],
    ['Aufsteller A5', 1, [420, 595]],
    ['Plakat A4', 1, [595, 842]],
  ] as const;
  for (const [name, karten, blatt] of formate) {
    await waehlen(name);
    await waehlen('Drucken oder als PDF');
    await seite.waitForSelector('[data-gedruckt]');
    const ueberschriften = await seite.locator('#druck h2').allTextContents();
    assert.deepEqual(ueberschriften, Array(karten).fill('Knips mit!'));
    const pdf = (await seite.pdf({ preferCSSPageSize: true })).toString('latin1');
    const seiten = [...pdf.matchAll(/\/MediaBox \[0 0 ([\d.]+) ([\d.]+)\]/g)];
    // PDF sizes are in points of 1/72 inch: A4 with 210 by 297 mm gives 595 by 842, and the 148 mm
    // of A5 give about 419.5, rounded to 420.
    const masse = seiten.map(([, breite, hoehe]) =>
      [breite, hoehe].map((m) => Math.round(Number(m))),
    );
    // One pair in the list means one page, so cards that spill over to a second sheet fail here as
    // well.
    assert.deepEqual(masse, [blatt], name);
    // Otherwise the next round would find the old marker and read #druck before its own print.
    await seite.evaluate(() => document.body.removeAttribute('data-gedruckt'));
  }
  const code = new URL((await seite.getAttribute('#druck img', 'src')) ?? '', b.basis);
  assert.equal(new URL(code.searchParams.get('data') ?? '').pathname, '/cam.html');

  // Another visit finds the choice again; each page has words of its own.
  await seite.reload();
  await seite.locator('.buehne h2', { hasText: 'Knips mit!' }).waitFor();
  await waehlen('Galerie');
  assert.equal(await seite.innerText('.buehne h2'), 'Alle Fotos vom Abend');
  const ausDemMenue = await seite.locator('#druck h2').first().textContent();
  assert.equal(ausDemMenue, 'Alle Fotos vom Abend', 'without the button');
  assert.doesNotMatch(await seite.innerText('.buehne'), /morgen/, 'the link ends with the party');

  await b.fragen('PUT', '/api/settings', { wlanTeilen: { an: true, ssid: 'Fest' } });
  const zuerst = 'Zuerst ins WLAN „Fest“, dann scannen. Ansehen, herunterladen, teilen.';
  await seite.locator('.buehne .unter', { hasText: zuerst }).first().waitFor();

  // The next party may begin while the page is open, or be prepared days before.
  const name = seite.getByLabel('Name der Feier');
  assert.equal(await name.inputValue(), 'Anna & Jonas');
  await b.fragen('PUT', '/api/settings', { eventName: 'Firma Krause' });
  await seite.locator('.buehne .event', { hasText: 'Firma Krause' }).first().waitFor();
  // A name typed here takes precedence over the one from the settings.
  await name.fill('Taufe Ida');
  await seite.locator('.buehne .event', { hasText: 'Taufe Ida' }).first().waitFor();
  assert.deepEqual(fehler, []);
});
