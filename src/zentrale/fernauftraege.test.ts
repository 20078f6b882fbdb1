import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { type Testbox, testbox } from '../../test/box.ts';
import { alsSatz } from '../gemeinsam/pruefen.ts';

test('a job runs once, even when the box dies over it', async () => {
  const laeufe: string[] = [];
  const anmelden = (b: Testbox) => {
    b.fernauftraege.anmelden('gut', alsSatz, () => {
      laeufe.push('gut');
      return 'fertig';
    });
    b.fernauftraege.anmelden('stecker', alsSatz, () => {
      laeufe.push(readFileSync(b.daten.pfad('config', 'fernauftraege.json'), 'utf8'));
      return new Promise<string>(() => {});
    });
    b.fernauftraege.anmelden('lesen', alsSatz, () => {
      laeufe.push('lesen');
      return { wert: 1 };
    });
  };
  const b = await testbox();
  anmelden(b);
  const gut = { id: 'a1', art: 'gut' };
  const erste = await Promise.all([gut, gut].map(b.fernauftraege.auftragAbarbeiten));
  assert.deepEqual(erste, [erste[0], { id: 'a1', ok: true, text: 'fertig' }]);
  await b.fernauftraege.auftragAbarbeiten({ id: 'a3', art: 'lesen' });
  b.fernauftraege.auftragAbarbeiten({ id: 'a2', art: 'stecker' });
  while (laeufe.length < 3) await new Promise((weiter) => setTimeout(weiter, 5));
  assert.match(laeufe[2]!, /"a2"/, 'it is written down before it begins');

  const danach = await b.neustart();
  anmelden(danach);
  const { auftragAbarbeiten } = danach.fernauftraege;
  assert.deepEqual(await auftragAbarbeiten(gut), erste[0]);
  const { ok, text } = await auftragAbarbeiten({ id: 'a2', art: 'stecker' });
  assert.ok(!ok && text.includes('neu gestartet'));
  assert.equal(laeufe.length, 3);
  const gelesen = await auftragAbarbeiten({ id: 'a3', art: 'lesen' });
  assert.deepEqual(Object.keys(JSON.parse(gelesen.text)), ['gelesen', 'wert']);
});

test('a job can be tried on the box itself', async () => {
  const b = await testbox();
  const senden = async (art: string, daten?: object) => {
    const { status, antwort } = await b.fragen('POST', '/api/fern/auftrag', { art, daten });
    return [status, antwort.text ?? antwort.fehler];
  };
  const verbunden = ' – gilt, sobald der Booth-Bildschirm verbunden ist';
  assert.deepEqual(
    [
      await senden('ausloesen', { modus: 'gif' }),
      await senden('sperren'),
      await senden('constructor'),
    ],
    [
      [200, 'Auslöser an den Booth gesendet'],
      [200, `Box für Gäste gesperrt${verbunden}`],
      [400, 'Unbekannter Auftrag: constructor'],
    ],
  );
  assert.equal(b.hub.boothPausiert, true);
});
