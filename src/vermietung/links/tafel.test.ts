/*
 * Checks share links from both ends: the address and text that are passed on, the operator's tab
 * in the console, and a customer's way from the short address to a booking. The first test calls
 * plain functions, while the two others each set up a box and drive a page in a browser. Their
 * steps build on each other, and waiting for visible text holds each one back until the page has
 * caught up. Both end by asserting that `fehler` stayed empty.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../../test/box.ts';
import { neueSeite } from '../../../test/browser.ts';
import { linkAdresse, linkTeilText } from '../seite/auftraege/linkworte.ts';

test('a link is shared by the address that works, in the name of the business', () => {
  const ziel = { online: '', box: 'http://192.168.1.5:3377', name: '' };
  // Without an online address the link leads to the box under /l/. With one, the code goes into
  // the query, joined by & where a query is already there, so that `n=nord` survives.
  const adresse = (online: string) => linkAdresse({ code: 'abc2345' }, { ...ziel, online });
  assert.equal(adresse(''), 'http://192.168.1.5:3377/l/abc2345');
  assert.equal(adresse('https://nord.example'), 'https://nord.example?l=abc2345');
  assert.equal(adresse('https://x.example/s?n=nord'), 'https://x.example/s?n=nord&l=abc2345');
  // The amount is in cents: 2550 is written as 25,5 €, without a closing zero.
  const rabatt = { art: 'betrag', wert: 2550, code: '' } as const;
  assert.equal(
    linkTeilText({ rabatt }, { ...ziel, name: 'Nordlicht' }),
    'Nordlicht: Hier können Sie Ihre Fotobox anfragen – mit 25,5 € Rabatt.',
  );
});

test('the operator makes a link with a discount, switches it off and deletes it', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false } });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/auftraege.html#links`);
  await seite.getByText('Noch keine Links.').waitFor();
  const druecken = (name: string) => seite.getByRole('button', { name, exact: true }).click();

  // Pressing the button too early is tried twice: first with no package chosen, then with a
  // discount whose amount is not filled in.
  await druecken('Für ein Paket');
  await druecken('Link anlegen');
  await seite.getByText('Bitte ein Paket wählen.').waitFor();
  await seite.locator('.linkformular select').selectOption('Print');
  await druecken('Betrag in Euro');
  await druecken('Link anlegen');
  await seite.getByText('Bitte einen Rabatt größer 0 eintragen.').waitFor();
  await seite.getByLabel('Euro').last().fill('25.50');
  // The card further down shows this as MESSE10, without the space and in capitals.
  await seite.getByLabel('Code (freiwillig)').fill('messe 10');
  await druecken('Link anlegen');
  await seite.getByText(/Angelegt: http.*\/l\/\w{7}/).waitFor();

  const karte = seite.getByRole('article', { name: 'Paket-Link' });
  await karte.getByText('Paket Print · 25,5 € Rabatt (MESSE10)').waitFor();
  await karte.getByRole('button', { name: 'Ausschalten' }).click();
  await karte.getByRole('button', { name: 'Einschalten' }).waitFor();
  // Deleting takes two presses, since the first one only turns the button into a question.
  await karte.getByRole('button', { name: 'Löschen' }).click();
  await karte.getByRole('button', { name: 'Wirklich löschen?' }).click();
  await seite.getByText('Noch keine Links.').waitFor();
  assert.deepEqual(fehler, []);
});

test('whoever comes through a link books with its discount on a phone, until it ends', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false } });
  const speichern = async (werte: object) =>
    (await b.fragen('POST', '/api/links', werte)).antwort.link;
  // The package is one of the examples that a new box starts with, at 649 €. Ten percent are 64.90
  // €, which leaves 584.10 €, stored as 58,410 cents.
  const link = await speichern({
    art: 'paket',
    paket: 'pkg_premium',
    datum: '2099-06-13',
    rabatt: { art: 'prozent', wert: 10 },
  });
  const { seite, fehler } = await neueSeite({ viewport: { width: 390, height: 844 } });
  await seite.goto(`${b.basis}/l/${link.code}`);
  await seite.getByText('Datum Samstag, 13. Juni 2099 · 10 % Rabatt ist eingetragen').waitFor();
  const formular = seite.locator('[data-ws="buchung"]');
  // 649 € less a tenth
  await formular.getByText('584,10 €').waitFor();
  await formular.locator('[name="name"]').fill('Anna Meier');
  await formular.locator('[name="email"]').fill('anna@beispiel.de');
  await formular.getByRole('button', { name: 'anfragen' }).click();
  await seite.getByRole('heading', { name: 'Danke, Anna!' }).waitFor();
  const [buchung] = (await b.fragen('GET', '/api/bookings')).antwort;
  assert.deepEqual(
    [buchung.date, buchung.summeCent, buchung.link],
    ['2099-06-13', 58_410, link.code],
  );
  // The one visit to the short address and the one request sent from the form make one count each.
  const { geoeffnet, angefragt } = (await b.fragen('GET', '/api/links')).antwort.links[0];
  assert.deepEqual([geoeffnet, angefragt], [1, 1]);

  // The spread carries the code along, so this replaces the link instead of making a second one.
  // The short address still redirects afterwards, and the page tells that the link has ended.
  await speichern({ ...link, bis: '2020-01-01' });
  await seite.goto(`${b.basis}/l/${link.code}`);
  await seite.getByText('Dieser Link ist abgelaufen.').waitFor();
  assert.equal(await seite.getByText('% Rabatt').count(), 0);
  assert.deepEqual(fehler, []);
});
