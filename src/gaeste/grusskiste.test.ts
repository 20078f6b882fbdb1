import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';

test('the hour of the greetings counts for the party for which it was set', async () => {
  const box = await testbox({ settings: { eventName: 'Samstag' } });
  const setzen = (koerper: object) => box.fragen('PUT', '/api/settings', koerper);
  const { gruEinst, gruOffen } = box.grusskiste;
  await setzen({ gruss: { an: true, titel: 't'.repeat(99), enthuellung: Date.now() - 0.5 } });
  assert.deepEqual(
    [gruOffen(), gruEinst().fuer, gruEinst().titel.length],
    [true, 'ev:Samstag', 80],
  );

  await setzen({ eventName: 'Sonntag' });
  assert.deepEqual([gruOffen(), gruEinst().enthuellung], [false, 0]);
  await setzen({ eventName: 'Samstag' });
  assert.equal(gruOffen(), true);

  await setzen({ gruss: { enthuellung: 'bald', an: 'ja' } });
  assert.deepEqual([gruOffen(), gruEinst().an], [true, true]);
  await setzen({ eventName: 'Sonntag' });
  await setzen({ gruss: box.settings.gruss });
  assert.equal(gruOffen(), false, 'a page that writes back what it read opens nothing');

  await setzen({ gruss: { enthuellung: 1 } });
  assert.equal(gruOffen(), true);
  await setzen({ gruss: { enthuellung: null } });
  assert.equal(gruOffen(), false);
});
