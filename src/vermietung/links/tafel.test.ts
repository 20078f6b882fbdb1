import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../../test/box.ts';
import { neueSeite } from '../../../test/browser.ts';
import { linkAdresse, linkTeilText } from '../seite/auftraege/linkworte.ts';

test('a link is shared by the address that works, in the name of the business', () => {
  const ziel = { online: '', box: 'http://192.168.1.5:3377', name: '' };
  const adresse = (online: string) => linkAdresse({ code: 'abc2345' }, { ...ziel, online });
  assert.equal(adresse(''), 'http://192.168.1.5:3377/l/abc2345');
  assert.equal(adresse('https://nord.example'), 'https://nord.example?l=abc2345');
  assert.equal(adresse('https://x.example/s?n=nord'), 'https://x.example/s?n=nord&l=abc2345');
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

  await druecken('Für ein Paket');
  await druecken('Link anlegen');
  await seite.getByText('Bitte ein Paket wählen.').waitFor();
  await seite.locator('.linkformular select').selectOption('Print');
  await druecken('Betrag in Euro');
  await druecken('Link anlegen');
  await seite.getByText('Bitte einen Rabatt größer 0 eintragen.').waitFor();
  await seite.getByLabel('Euro').last().fill('25.50');
  await seite.getByLabel('Code (freiwillig)').fill('messe 10');
  await druecken('Link anlegen');
  await seite.getByText(/Angelegt: http.*\/l\/\w{7}/).waitFor();

  const karte = seite.getByRole('article', { name: 'Paket-Link' });
  await karte.getByText('Paket Print · 25,5 € Rabatt (MESSE10)').waitFor();
  await karte.getByRole('button', { name: 'Ausschalten' }).click();
  await karte.getByRole('button', { name: 'Einschalten' }).waitFor();
  await karte.getByRole('button', { name: 'Löschen' }).click();
  await karte.getByRole('button', { name: 'Wirklich löschen?' }).click();
  await seite.getByText('Noch keine Links.').waitFor();
  assert.deepEqual(fehler, []);
});
