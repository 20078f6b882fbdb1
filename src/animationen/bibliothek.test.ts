/*
 * Drives the library page in a browser against a real test box, and checks both what the page
 * shows and what the box has stored. The tests cover choosing an animation, editing the
 * advertising slides after a failed load, and saving while a party with its own settings runs.
 * Each test starts its own box and page, so they share no state but the two slides in eigene. The
 * errors collected from the page must be empty at the end.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite, uhrAnhalten } from '../../test/browser.ts';

/**
 * Two slides that differ in their titles, so that a changed order can be seen.
 */
const eigene = {
  enabled: true,
  slides: [
    { id: 'a', type: 'text', duration: 6, title: 'Blumen Hartmann', subtitle: '', theme: 'mint' },
    { id: 'b', type: 'text', duration: 6, title: 'Taxi', subtitle: '', theme: 'dark' },
  ],
};
const titel = (folien: { title?: string }[]) => folien.map(({ title }) => title);
/**
 * The name matches as a part, so 'Countdown' finds the tab 'Countdown (38)' too.
 */
const reiter = (seite: Page, name: string) => seite.getByRole('tab', { name }).click();
/**
 * Gives back the button without clicking it, because one test only counts it.
 */
const speichern = (seite: Page) => seite.getByRole('button', { name: 'Speichern & pushen' });
/** Saves; the button says so for a moment, which lasts as long as the page's clock stands. */
async function gespeichert(seite: Page) {
  // Must come before the click, or the button could change back before the wait below sees it.
  await uhrAnhalten(seite);
  await speichern(seite).click();
  await seite.getByRole('button', { name: '✓ Gespeichert' }).waitFor();
}

test('every animation stands side by side, plays while it is seen, and is chosen with one click', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  await seite.goto(`${b.basis}/library.html`);
  const karten = seite.locator('.regal > li');
  // A card plays when its preview has an element in it; an empty preview stands still.
  const spielt = (n: number) => karten.nth(n).locator('.vorschau > *');
  // The number of cards is given apart from the label, because they can differ: 'Materialien (20)'
  // has 21 cards.
  for (const [name, zahl] of [
    ['Countdown (38)', 38],
    ['Text-Animationen (20)', 20],
    ['Materialien (20)', 21],
  ] as const) {
    await reiter(seite, name);
    // Waits until a card in sight plays. Only then does the empty preview of the last card prove
    // something, since at first none of them would be playing.
    await spielt(1).waitFor();
    assert.equal(await karten.count(), zahl);
    assert.equal(await spielt(zahl - 1).count(), 0, 'out of view');
  }
  await karten.last().scrollIntoViewIfNeeded();
  // The materials are still open, and the last of their 21 cards has the index 20.
  await spielt(20).waitFor();

  await reiter(seite, 'Countdown');
  await spielt(0).waitFor();
  await karten.last().scrollIntoViewIfNeeded();
  await spielt(37).waitFor();
  // A card that has been scrolled away does not just pause, its preview leaves the document.
  await spielt(0).waitFor({ state: 'detached' });
  await seite.getByRole('button', { name: 'Neon: Wählen' }).click();
  await seite.getByRole('button', { name: 'Neon: ✓ Aktiv' }).waitFor();
  // Choosing one style has to release the one before, so exactly one button may say that it is
  // active.
  assert.equal(await seite.getByRole('button', { name: '✓ Aktiv' }).count(), 1);
  assert.equal(b.settings.countdownStyle, 'neon');

  await reiter(seite, 'Text');
  // With the field empty, the cards show a sentence of their own instead of nothing.
  await seite.getByLabel('Beispieltext:').fill('');
  await seite.getByText('Sag Cheese!').first().waitFor();
  await seite.getByRole('button', { name: 'Neon: Wählen' }).click();
  await seite.getByRole('button', { name: 'Neon: ✓ Aktiv' }).waitFor();
  // That sentence is only for show: the stored text stays empty, and choosing a style does not
  // switch the animation on.
  assert.deepEqual(b.settings.textAnim, { enabled: false, style: 'neon', text: '' });
  // Nobody sees what was chosen as long as the sentence is off.
  await seite.getByRole('link', { name: 'Einschalten' }).click();
  await seite.getByText('Textanimation', { exact: true }).waitFor();
  assert.deepEqual(fehler, []);
});

test('slides that could not be read are never overwritten', async () => {
  const b = await testbox({ settings: { playlist: eigene } });
  const { seite, fehler } = await neueSeite();
  // Set before the page opens, so that its very first request for the settings fails.
  await seite.route('**/api/settings*', (r) => r.fulfill({ status: 500, json: {} }));
  await seite.goto(`${b.basis}/library.html`);
  await reiter(seite, 'Werbe-Playlist');
  await seite.getByText('Das ließ sich nicht laden').waitFor();
  // Without a save button, an empty list cannot replace the slides which the box still has.
  assert.equal(await speichern(seite).count(), 0);
  // From here the box answers itself, and trying again brings both slides back without a reload.
  await seite.unroute('**/api/settings*');
  await seite.getByRole('button', { name: 'Nochmal versuchen' }).click();
  await seite.getByText('Slides (2)').waitFor();

  // Moves 'Blumen Hartmann' below 'Taxi'. The new slide is added at the end, which gives the order
  // checked below.
  await seite.getByRole('button', { name: 'Nach unten' }).first().click();
  await seite.getByRole('button', { name: '+ Text-Slide' }).click();
  await seite.getByPlaceholder('Überschrift').last().fill('Gruß & Kuss');
  await seite.getByLabel('Dauer').last().fill('90');
  await gespeichert(seite);
  const { slides } = b.settings.playlist;
  assert.deepEqual(titel(slides), ['Taxi', 'Blumen Hartmann', 'Gruß & Kuss']);
  // The 90 seconds typed in are stored as 60.
  assert.equal(slides[2]?.duration, 60);
  assert.deepEqual(fehler, []);
});

test('beside a running party the device keeps its own slides and texts, and a refusal says why', async () => {
  const b = await testbox({ settings: { playlist: eigene, textAnim: { text: 'Bitte lächeln' } } });
  // The party brings its own slides and texts. They count in wirksam(), while b.settings still
  // holds those of the device, and the test compares the two.
  b.einstellungen.eventUebernehmen({
    name: 'Lena & Tom',
    einstellungen: {
      playlist: { enabled: true, slides: [{ type: 'text', title: 'Lena & Tom' }] },
      textAnim: { enabled: true, style: 'fade', text: 'Lena & Tom' },
    },
  });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/library.html`);
  await reiter(seite, 'Text');
  await seite.getByRole('button', { name: 'Neon: Wählen' }).click();
  await seite.getByRole('button', { name: 'Neon: ✓ Aktiv' }).waitFor();
  // The field shows the sentence of the party. Choosing a style must not carry it over into the
  // settings of the device.
  assert.equal(await seite.getByLabel('Beispieltext:').inputValue(), 'Lena & Tom');
  assert.equal(b.settings.textAnim.text, 'Bitte lächeln');
  await reiter(seite, 'Werbe-Playlist');
  await seite.getByText('Gerade läuft „Lena & Tom“').waitFor();
  await seite.getByPlaceholder('Überschrift').first().fill('Blumen Hartmann GmbH');
  await gespeichert(seite);
  // The change went to the device's own slides; the party still shows its single slide.
  assert.deepEqual(titel(b.settings.playlist.slides), ['Blumen Hartmann GmbH', 'Taxi']);
  assert.deepEqual(titel(b.einstellungen.wirksam().playlist.slides), ['Lena & Tom']);

  // A second page whose requests carry the headers of a visitor from outside. Saving makes it ask
  // for something, and cancelling that counts as a refusal.
  const { seite: handy } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  await handy.goto(`${b.basis}/library.html`);
  await reiter(handy, 'Werbe-Playlist');
  await handy.getByPlaceholder('Überschrift').first().fill('Fremdes');
  await speichern(handy).click();
  await handy.getByRole('button', { name: 'Abbrechen' }).click();
  await gesagt(handy, 'Konnte nicht speichern: ');
  // The refused text stays in the form, so nothing typed is lost, while the box keeps its slides.
  assert.equal(await handy.getByPlaceholder('Überschrift').first().inputValue(), 'Fremdes');
  assert.deepEqual(titel(b.settings.playlist.slides), ['Blumen Hartmann GmbH', 'Taxi']);
  assert.deepEqual(fehler, []);
});
