import assert from 'node:assert/strict';
import { setTimeout as pause } from 'node:timers/promises';

/** What is not true by then never will be, also on a busy machine. */
export const HOECHSTENS_MS = 15_000;

/** Waits until something is true that comes by itself, in the box or on a page; answers it. */
export async function bis<T>(wahr: () => T | Promise<T>): Promise<T> {
  const ende = performance.now() + HOECHSTENS_MS;
  for (;;) {
    const antwort = await wahr();
    if (antwort) return antwort;
    assert.ok(performance.now() < ende, `never: ${wahr}`);
    await pause(10);
  }
}

/** A barrier at which others wait until the test lifts it. */
export function schranke(): { offen: Promise<void>; oeffnen(): void } {
  let oeffnen = () => {};
  const offen = new Promise<void>((weiter) => {
    oeffnen = weiter;
  });
  return { offen, oeffnen };
}
