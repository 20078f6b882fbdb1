/*
 * Checks that reading a body stops at the size limit and also cancels the source.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { textVon } from './netzantwort.ts';

test('an answer without an end is put down', async () => {
  let zu = false;
  const endlos = new ReadableStream({
    // At 1 MiB a pull, the seventeenth piece passes the 16 MiB limit.
    pull: (leitung) => leitung.enqueue(new Uint8Array(1 << 20)),
    cancel() {
      zu = true;
    },
  });
  await assert.rejects(textVon(new Response(endlos)), /Mehr, als die Box annimmt/);
  assert.ok(zu);
});
