/*
 * Checks through a restarted box that a list saved while an earlier one is being written is the
 * one that lasts.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';

test('what the operator saves while a booking is on its way to the disk is there after a restart', async () => {
  const b = await testbox();
  const { gesperrt } = b.vermietbestand;
  // The store is turned into text just before it is written.
  const tag = {
    toJSON() {
      // Replaces itself first, so that turning the list into text again doesn't trigger another
      // save.
      tag.toJSON = () => '2030-01-01';
      setImmediate(() => gesperrt.schreiben(['2030-02-02']));
      return '2030-01-01';
    },
  };
  await gesperrt.eintragen([tag as unknown as string]);
  assert.deepEqual((await b.neustart()).vermietbestand.gesperrt.lesen(), ['2030-02-02']);
});
