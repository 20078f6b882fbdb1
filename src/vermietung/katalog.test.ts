/*
 * Runs the catalogue and the blocked days through the HTTP interface of a test box. Packages refer
 * to articles by id, so what a package costs and contains is worked out from the articles that
 * exist when it is asked for. The tests follow that from saving through deleting to reading again,
 * and check how bad input is trimmed or refused.
 */
import assert from 'node:assert/strict';
import { existsSync } from 'node:fs';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import type { PaketAntwort } from './gemeinsam/paket.ts';

const b = await testbox({ settings: { boxNurFotobox: false } });
const namen = (liste: { name: string }[]) => liste.map(({ name }) => name);

test('a new box shows sample packages; deleted ones stay away', async () => {
  const beispiele = (await b.fragen('GET', '/api/packages')).antwort;
  assert.deepEqual(namen(beispiele), ['Digital', 'Print', 'Premium']);

  // An inactive package disappears only for callers from outside who send no key; the box itself
  // and an operator with the key still get it.
  const still = { ...beispiele[2], active: false };
  assert.equal((await b.fragen('POST', '/api/packages', still)).status, 200);
  const key = { ...VON_AUSSEN, 'X-Velmaris-Key': b.zugang.license.key };
  const von = async (kopf?: Record<string, string>) =>
    namen((await b.fragen('GET', '/api/packages', undefined, kopf)).antwort);
  assert.deepEqual(await von(), namen(beispiele));
  assert.deepEqual(await von(key), namen(beispiele), 'the operator on a laptop');
  assert.deepEqual(await von(VON_AUSSEN), ['Digital', 'Print']);

  for (const { id } of beispiele) await b.fragen('DELETE', `/api/packages/${id}`);
  // The restart shows that an emptied catalogue isn't filled with the samples again.
  const neu = await b.neustart();
  assert.deepEqual((await neu.fragen('GET', '/api/packages')).antwort, []);
});

test('an article keeps to its limits, and a package follows the prices of its articles', async () => {
  const c = await testbox({ settings: { boxNurFotobox: false } });
  const anlegen = async (felder: object) =>
    (await c.fragen('POST', '/api/artikel', felder)).antwort.artikel;

  // Bad values are mended, not refused: the angle brackets go, a negative price becomes 0 and an
  // unknown kind becomes 'sonstiges'. Only a name that is blank ends in a 400.
  const drucke = await anlegen({ name: ' Drucke<b> ', einheit: 'abzug', preisCent: -5, art: 'x' });
  const { id, ...rest } = drucke;
  assert.match(id, /^art_[0-9a-f]{8}$/);
  assert.deepEqual(rest, {
    name: 'Druckeb',
    art: 'sonstiges',
    einheit: 'abzug',
    preisCent: 0,
    text: '',
    bestand: 0,
    schritt: 50,
    zubuchbar: true,
    aktiv: true,
    order: 0,
  });
  assert.equal((await c.fragen('POST', '/api/artikel', { name: ' ' })).status, 400);

  const wand = await anlegen({ name: 'Blumenwand', preisCent: 10_000, einheit: 'stueck' });
  const bogen = await anlegen({ name: 'Bogen', preisCent: 5000, aktiv: false });
  const { package: paket } = (
    await c.fragen('POST', '/api/packages', {
      name: 'Deko',
      preisArt: 'summe',
      rabatt: 10,
      bausteine: [{ artikelId: wand.id }, { artikelId: bogen.id }, { artikelId: 'art_gibtsnicht' }],
      bilder: ['a/eins.jpg', '..', 'eins.jpg', 'zwei.jpg'],
      titelbild: 'drei.jpg',
      optionen: [{ titel: 'Rahmen', wahl: [{ titel: 'Gold', id: 'w_gold' }, { titel: '' }] }, {}],
    })
  ).antwort;
  // 100 € and 50 € less 10 % make 135 €. The inactive article counts too, and the unknown id adds
  // nothing.
  assert.equal(paket.price, '135 €');
  // Paths shrink to the file name, which makes 'a/eins.jpg' and 'eins.jpg' one picture. A title
  // picture that isn't in the list gives way to the first one.
  assert.deepEqual([paket.bilder, paket.titelbild], [['eins.jpg', 'zwei.jpg'], 'eins.jpg']);
  assert.deepEqual(
    paket.optionen.map((o: { wahl: { id: string }[] }) => o.wahl.map((w) => w.id)),
    [['w_gold']],
  );

  assert.equal((await c.fragen('DELETE', `/api/artikel/${bogen.id}`)).status, 200);
  const alle: PaketAntwort[] = (await c.fragen('GET', '/api/packages')).antwort;
  const gezeigt = alle.find(({ id }) => id === paket.id)!;
  // Without the deleted article, 100 € less 10 % leaves 90 €, while einzelCent stays the sum
  // before the discount.
  assert.deepEqual([gezeigt.price, gezeigt.einzelCent], ['90 €', 10_000]);
  assert.deepEqual(gezeigt.bausteineNamen, [
    { artikelId: wand.id, name: 'Blumenwand', menge: 1, einheit: 'stueck', art: 'sonstiges' },
  ]);
});

test('only days of the calendar can be blocked', async () => {
  const c = await testbox();
  const sperren = async (date: unknown) =>
    (await c.fragen('POST', '/api/blocked', { date })).status;
  assert.deepEqual(
    [await sperren('2026-13-45'), await sperren('2026-02-30'), await sperren(7)],
    [400, 400, 400],
  );
  // A refused day must not reach the store, so not even the file exists.
  assert.equal(existsSync(c.daten.pfad('config', 'blocked.json')), false);
});
