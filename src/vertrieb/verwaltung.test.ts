/*
 * Plays one sign-in story in a single browser tab: a refused guest, an unrequested callback, an
 * admitted member, an emptied release list, lost tokens and signing out. The steps share the tab's
 * sessionStorage and the host's state in `k.wirt`, so their order matters.
 */
import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { neueSeite } from '../../test/browser.ts';
import { konto } from '../../test/zentrale/konto.ts';
import { paar } from '../../test/zentrale/paar.ts';

test('only admitted members see the releases, for as long as their sign-in holds', async () => {
  const { z } = await paar();
  const k = await konto(z);
  after(k.beenden);
  const adresse = `${k.basis}/verwaltung.html`;
  const { seite, fehler } = await neueSeite();
  const anmelden = async (mitglied: string) => {
    await seite.getByRole('button', { name: /anmelden$/ }).click();
    await seite.getByRole('button', { name: mitglied }).click();
  };
  const gemerkt = () => seite.evaluate(() => Object.keys(sessionStorage));
  const bereich = seite.getByRole('heading', { name: 'Deine Verwaltung.' });

  await seite.goto(adresse);
  await anmelden('gast@example.de');
  await seite.getByText('Dieses Konto hat keinen Zutritt zur Verwaltung.').waitFor();
  assert.deepEqual(await gemerkt(), []);
  assert.equal(seite.url(), adresse);
  assert.ok(await bereich.isHidden());

  // A callback that this tab never asked for gets no token.
  const marken = k.wirt.marken.size;
  // Going from the page to the same address with a hash would not load it again; the detour over a
  // blank page makes it start afresh with the callback.
  await seite.goto('about:blank');
  await seite.goto(`${adresse}#code=abc&state=def`);
  await seite.getByText('Sicherheitsprüfung fehlgeschlagen. Bitte erneut anmelden.').waitFor();
  assert.equal(k.wirt.marken.size, marken);

  // The tags in the version must come out as literal text. The new entry heads the list, yet the
  // star and `.fassung` stay with 1.4.0.
  k.wirt.ausgaben.push({ version: '1.5.0 <b>Probe</b>', released: '2027-01-08' });
  await anmelden('verwaltung@velmaris.invalid');
  await bereich.waitFor();
  const zeilen = seite.locator('#verBody li');
  await zeilen.first().waitFor();
  assert.deepEqual(await zeilen.allTextContents(), [
    '1.5.0 <b>Probe</b>2027-01-08',
    '1.4.0★ aktuell',
    '1.3.22026-11-02',
  ]);
  assert.equal(await seite.locator('.fassung').textContent(), '1.4.0 2026-12-14');

  k.wirt.ausgaben.length = 0;
  await seite.reload();
  await seite.getByText('Noch keine Version hinterlegt.').waitFor();

  // The tab still remembers its sign-in, but the host no longer knows the token. After the reload
  // the page has to forget it by itself, hence the wait for an empty storage.
  k.wirt.marken.clear();
  await seite.reload();
  await seite.waitForFunction(() => sessionStorage.length === 0);
  assert.ok(await bereich.isHidden());

  await anmelden('verwaltung@velmaris.invalid');
  await seite.getByRole('link', { name: 'abmelden' }).click();
  await seite.waitForURL(`${k.basis}/index.html`);
  assert.deepEqual(await gemerkt(), []);
  assert.deepEqual(fehler, []);
});
