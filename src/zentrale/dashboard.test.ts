/*
 * Tests the dashboard in a real browser: steering another box, listing boxes that went silent, and
 * editing party pages. The first two tests use a box paired with a test centre, where orders
 * travel from the page to the centre and are fetched by the box with its next pulse. The first
 * test therefore moves two things by hand, the page's clock and the box's pulse. Each test ends by
 * checking that the page collected no errors.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { paar } from '../../test/zentrale/paar.ts';

/**
 * How far the page's clock is moved when the dialog is to ask for news again.
 */
const NACHFRAGEN_MS = 3000;
const ALLE_SEITEN = { boxNurFotobox: false, werbeseitenAufBox: true };

test('from the dashboard a party starts on another box, which is then helped through its evening', async () => {
  const { b, z } = await paar({ settings: { ...ALLE_SEITEN, countdown: 6 } });
  await b.fragen('POST', '/api/projekte', { name: 'Lena & Tom' });
  await b.fragen('POST', '/api/tickets', {
    subject: 'Drucker steht',
    contact: '0170 1234567',
    message: 'Nichts kommt heraus.',
  });
  // The first pulse lets the centre know the box and its state before the dashboard asks for them.
  await b.zentrale.pulsAnZentrale();
  const { seite, fehler } = await neueSeite({ viewport: { width: 390, height: 844 } });
  // Has to come before the page loads, so that its timers obey `fastForward`.
  await seite.clock.install();
  await seite.goto(`${b.basis}/dashboard.html`);
  await seite.getByRole('button', { name: 'Steuern' }).waitFor();
  // Without a line for a moment, the box still has its neighbours, its parties and its orders.
  z.laune = 'nichts';
  await seite.clock.fastForward(30_000);
  await seite.getByText('Das ist der letzte Stand').waitFor();
  z.laune = 'gut';
  // Parties and order history fail separately, and the dialog must admit each failure in its own
  // words rather than show an empty list.
  for (const weg of ['projekte', 'fern/boxen/*/auftrag']) {
    await seite.route(`**/api/${weg}`, (anfrage) => anfrage.abort());
  }
  await seite.getByRole('button', { name: 'Steuern' }).click();
  const dialog = seite.getByRole('dialog', { name: 'Box steuern' });
  await dialog.getByText('Verlauf nicht abrufbar').waitFor();
  await dialog.getByText('Das ließ sich nicht laden').waitFor();
  await seite.unrouteAll();
  await dialog.getByRole('button', { name: 'Nochmal versuchen' }).click();
  await seite.clock.fastForward(NACHFRAGEN_MS);
  await dialog.getByText('Noch keine Aufträge').waitFor();
  const druecken = (name: string) => dialog.getByRole('button', { name, exact: true }).click();
  /** Sent, fetched by the box at one of its next pulses, carried out, and told. */
  const bisSteht = async (text: string) => {
    const steht = dialog.getByText(text).first();
    // At most 20 rounds, each with a pulse, a step of the clock and up to half a second of real
    // time for the page to draw. The wait after the loop makes the test fail if the text never
    // came.
    for (let puls = 0; puls < 20 && !(await steht.isVisible()); puls++) {
      await b.zentrale.pulsAnZentrale();
      await seite.clock.fastForward(NACHFRAGEN_MS);
      await steht.waitFor({ timeout: 500 }).catch(() => {});
    }
    await steht.waitFor();
  };

  await druecken('Feier starten');
  // Without a chosen party nothing is sent; the page asks for one.
  await gesagt(seite, 'Bitte zuerst eine Feier wählen.');
  await dialog.locator('select').selectOption('Lena & Tom');
  await druecken('Feier starten');
  await bisSteht('Projekt „Lena & Tom“ übernommen');
  await dialog.getByRole('button', { name: 'Countdown erhöhen' }).click();
  await druecken('Countdown senden');
  // The box starts at 6, so one press gives 7. The text names the party because the countdown was
  // changed there and not in the device's own settings.
  await bisSteht('Countdown der Feier „Lena & Tom“: 7 s');
  assert.equal(b.einstellungen.wirksam().countdown, 7);

  await druecken('Hilfe');
  await druecken('Diagnose lesen');
  await bisSteht('Warteschlange Cloud');
  await druecken('Tickets lesen');
  await bisSteht('Nichts kommt heraus.');
  await dialog.getByLabel('Antwort an den Kunden').fill('Bitte Papier nachlegen.');
  await druecken('Antworten');
  await bisSteht('Deine Antwort: Bitte Papier nachlegen.');
  const [ticket] = (await b.fragen('GET', '/api/tickets')).antwort;
  // The reply has to arrive in the box's own ticket, not just in the dialog's history.
  assert.deepEqual([ticket.status, ticket.messages.at(-1).from], ['beantwortet', 'support']);
  // The ticket holds the customer's phone number, which the dialog must not show.
  assert.equal(await dialog.getByText('0170').count(), 0);
  assert.deepEqual(fehler, []);
});

test('a box that went silent this evening is named first, and one that talks nonsense does no harm', async () => {
  const { b, z } = await paar({ settings: { ...ALLE_SEITEN, countdown: 6 } });
  const vor = (minuten: number) => new Date(Date.now() - minuten * 60_000).toISOString();
  // Writes straight into the centre's records; the cast lets in values the type would forbid, such
  // as an object for a name.
  const melden = (id: string, name: unknown, lastSeen: string, zustand?: unknown) =>
    z.boxen.set(id, { id, name, lastSeen, zustand } as never);
  melden('PROBE-garten', 'Garten', vor(120), { countdown: 8 });
  // Three days of silence, 3 * 24 * 60 = 4320 minutes, is too long ago to count as a failure of
  // this evening, so this box must be missing from the line checked below.
  melden('PROBE-lager', 'Lager', vor(3 * 24 * 60));
  melden('PROBE-wirr', { kaffee: 42 }, 'gestern', { countdown: 'Kaffee' });
  const { seite, fehler } = await neueSeite();
  await seite.route('**/api/stats', (anfrage) => anfrage.abort());
  await seite.goto(`${b.basis}/dashboard.html`);
  // The figures can't be loaded, so a dash must stand there and not a zero.
  await seite.locator('.kennzahl', { hasText: 'Aufnahmen gesamt' }).getByText('—').waitFor();
  const stumme = seite.locator('#ausfaelle .k-text span');
  // 120 minutes are told as 2 h. The box whose last sign is the word 'gestern' has no usable time
  // and isn't listed either.
  assert.equal(await stumme.textContent(), 'Garten, zuletzt vor 2 h');

  // The countdown to send begins with the other box's own, and with this one's while that is unknown.
  for (const [name, countdown] of [
    ['Garten', '8'],
    ['Box ohne Namen', '6'],
  ] as const) {
    const zeile = seite.locator('#fern .k-zeile', { hasText: name });
    await zeile.getByRole('button', { name: 'Steuern' }).click();
    const feld = seite.getByRole('spinbutton', { name: 'Countdown' });
    await bis(async () => (await feld.inputValue()) === countdown);
    await seite.getByRole('button', { name: 'Schließen' }).click();
  }
  assert.deepEqual(fehler, []);
});

test('a party page that is switched off stays off when its words change', async () => {
  const b = await testbox({ settings: ALLE_SEITEN });
  const stand = async () => (await b.fragen('GET', '/api/microsites')).antwort;
  // Includes values the edit below leaves alone, to show that saving the form doesn't lose them.
  await b.fragen('POST', '/api/microsites', {
    title: 'Sommerfest',
    enabled: false,
    boxUrl: 'http://192.168.1.7:3377',
    logo: 'data:image/png;base64,AAAA',
    password: 'sonne',
  });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/dashboard.html`);
  const karte = seite.getByRole('article', { name: 'Sommerfest' });
  await karte.getByRole('button', { name: 'Bearbeiten' }).click();
  const dialog = seite.getByRole('dialog');
  // A title of blanks counts as empty and keeps the dialog open, so the test can go on in it.
  await dialog.getByLabel('Event-Titel').fill(' ');
  await dialog.getByRole('button', { name: 'Speichern' }).click();
  await gesagt(seite, 'Bitte einen Titel angeben');
  await dialog.getByLabel('Event-Titel').fill('Herbstfest');
  await dialog.getByLabel('Passwort (optional)').fill('');
  await dialog.getByRole('button', { name: 'Speichern' }).click();
  await seite.getByRole('article', { name: 'Herbstfest' }).waitFor();
  const [{ boxUrl, enabled, logo, password, slug }] = await stand();
  // The address part stays 'sommerfest' despite the new title, so links already handed out keep
  // working. Only the emptied password changes along with the title.
  assert.deepEqual(
    [slug, enabled, boxUrl, logo, password],
    ['sommerfest', false, 'http://192.168.1.7:3377', 'data:image/png;base64,AAAA', ''],
  );

  await seite.getByRole('button', { name: 'Event-Seite erstellen' }).click();
  await dialog.getByLabel('Event-Titel').fill('Neu');
  await dialog.getByRole('button', { name: 'Speichern' }).click();
  // A new page is live by default; the switched-off state of the page edited before must not carry
  // over into it.
  await seite.getByRole('article', { name: 'Neu' }).getByText('live').waitFor();
  assert.deepEqual(fehler, []);
});
