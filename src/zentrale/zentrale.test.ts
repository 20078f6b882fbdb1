import assert from 'node:assert/strict';
import { test } from 'node:test';
import { paar } from '../../test/zentrale/paar.ts';

test('a report tells the state of the box, and brings jobs whose receipts go out at once', async () => {
  const { b, letzte, z } = await paar({ settings: { eventName: 'Sommerfest' } });
  z.beilage = { event: { id: 'e1', name: 'Hochzeit', einstellungen: { countdown: 7 } } };
  const auftrag = z.auftragGeben('ausloesen', { modus: 'strip' });
  await b.zentrale.meldeAnZentrale('plan');
  await b.zentrale.meldeAnZentrale('foto');
  assert.equal(z.anfragen.length, 2, 'one report a minute, and one with the receipt');
  assert.deepEqual(
    [auftrag.status, auftrag.ergebnis],
    ['erledigt', 'Auslöser an den Booth gesendet (strip)'],
  );
  assert.equal(b.einstellungen.wirksam().countdown, 7);
  const { box, event, vorlagen, zustand } = letzte('POST /api/box/melden');
  assert.deepEqual([box.typ, event.name, zustand.kameraQuelle], ['linux', 'Sommerfest', 'webcam']);
  assert.deepEqual(Object.keys(vorlagen[0]), ['id', 'name', 'kind']);
});
