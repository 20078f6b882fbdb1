/*
 * Starts a testbox for each test, sends requests to its routes and compares the answers. The first
 * test fills in articles, packages and links, then sets the open answer against the bundle for the
 * web platform. The second takes the editor's draft through storing, refusal and dropping; its
 * steps build on one another.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../test/box.ts';

test('one answer holds all that the web site shows, and online nobody reads a code from it', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false, brandName: 'Velmaris' } });
  const senden = (pfad: string, koerper: object) => b.fragen('POST', pfad, koerper);
  const lesen = async () => (await b.fragen('GET', '/api/webseite', undefined, VON_AUSSEN)).antwort;
  const { artikel } = (await senden('/api/artikel', { name: 'Deko', preisCent: 5000 })).antwort;
  await senden('/api/artikel', { name: 'Still', aktiv: false });
  const { package: paket } = (
    await senden('/api/packages', {
      name: 'Eigenes',
      price: '299 €',
      order: -1,
      bilder: ['a.jpg'],
      bausteine: [{ artikelId: artikel.id, menge: 2 }],
      optionen: [
        {
          titel: 'Farbe',
          wahl: [{ titel: 'Rot', artikel: artikel.id, menge: 3, bild: 'rot.jpg' }],
        },
      ],
    })
  ).antwort;
  await senden('/api/packages', { name: 'Versteckt', active: false, bilder: ['geheim.jpg'] });
  const { link } = (
    await senden('/api/links', {
      anlass: 'hochzeit',
      bis: '2020-01-01',
      rabatt: { art: 'prozent', wert: 10, code: 'ALT10' },
    })
  ).antwort;

  // The link made above ended in 2020, so `rabattcodes` is false although a code exists. Its
  // occasion still counts, which is why `anlassInfo` knows hochzeit. `eigenerName` makes nothing
  // of the brand name set above, so `betrieb` stays empty.
  const vorher = await lesen();
  assert.deepEqual(vorher.betrieb, { name: '', ort: '' });
  assert.deepEqual([vorher.rabattcodes, vorher.webseite], [false, null]);
  assert.equal(vorher.anlassInfo.hochzeit.name, 'Hochzeit');
  assert.deepEqual(
    vorher.artikel.map((a: object) => Object.keys(a).sort().join()),
    ['art,bestand,einheit,id,name,preisCent,schritt,text'],
  );
  // Order -1 puts the new package before the three that this test did not create; the inactive one
  // is missing. '299 €' becomes 29900, and two articles at 5000 make 10000 for `einzelCent`.
  const [karte, ...andere] = vorher.pakete;
  assert.deepEqual(
    [karte.preisCent, karte.einzelCent, karte.bausteine[0].menge, andere.length],
    [29900, 10000, 2, 3],
  );
  assert.ok(!('artikel' in karte.optionen[0].wahl[0]));
  assert.equal(karte.id, paket.id);
  assert.deepEqual(b.webseitendaten.webseiteZusatzBilder(), ['a.jpg', 'rot.jpg']);

  // This link has no end date, so it counts. `linkPruef` lists the ended one too, with its state,
  // whereas `codePruef` carries the 500 alone.
  await senden('/api/links', { rabatt: { art: 'betrag', wert: 500, code: 'NEU5' } });
  assert.equal((await lesen()).rabattcodes, true);
  const online = b.webseitendaten.online();
  assert.deepEqual(
    online.linkPruef.map(({ zustand }) => zustand),
    ['gueltig', 'abgelaufen'],
  );
  assert.deepEqual(
    online.codePruef.map(({ wert }) => wert),
    [500],
  );
  assert.doesNotMatch(JSON.stringify(online), new RegExp(`ALT10|NEU5|${link.code}`));
});

test('the editor finds its draft again, until it is dropped', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false } });
  const entwurf = async () => (await b.fragen('GET', '/api/webseite/entwurf')).antwort.entwurf;
  assert.equal(await entwurf(), null);
  assert.equal((await b.fragen('PUT', '/api/webseite/entwurf', { webseite: 'x' })).status, 400);
  for (const titel of ['Erster', 'Zweiter']) {
    const webseite = { texte: { titel } };
    await b.fragen('PUT', '/api/webseite/entwurf', { webseite, betrieb: { name: '<Nord>' } });
  }
  // An empty `von` says that the window saw no draft. One is stored, so both methods get 409 and
  // 'Zweiter' survives.
  for (const methode of ['PUT', 'DELETE']) {
    const veraltet = { webseite: {}, von: '' };
    const { status } = await b.fragen(methode, '/api/webseite/entwurf', veraltet);
    assert.equal(status, 409, 'a window that has not seen the draft leaves it alone');
  }
  const { betrieb, webseite } = await entwurf();
  assert.deepEqual([webseite.texte.titel, betrieb], ['Zweiter', { name: 'Nord', ort: '' }]);
  await b.fragen('DELETE', '/api/webseite/entwurf');
  assert.equal(await entwurf(), null);
  assert.equal((await b.fragen('DELETE', '/api/webseite/entwurf')).status, 200);

  const speichern = (von?: string) =>
    b.fragen('PUT', '/api/webseite/entwurf', { webseite: {}, von });
  const { zeit: von } = (await speichern()).antwort;
  // Both name the same `zeit`. Whichever comes first changes it, to none or to a new one, so the
  // other gets 409; the order is open, hence the sort.
  const zugleich = await Promise.all([
    b.fragen('DELETE', '/api/webseite/entwurf', { von }),
    speichern(von),
  ]);
  assert.deepEqual(
    zugleich.map(({ status }) => status).sort(),
    [200, 409],
    'of two windows at one moment, one hears of the other',
  );
});
