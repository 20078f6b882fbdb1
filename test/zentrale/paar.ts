import assert from 'node:assert/strict';
import { after } from 'node:test';
import { taktgeber } from '../../src/zentrale/takt.ts';
import { type TestboxOptionen, testbox } from '../box.ts';
import { zentrale } from './dienst.ts';

/** A box and a central service that know each other. The pulse beats only when a test says so. */
export async function paar({ settings, ...optionen }: TestboxOptionen = {}) {
  const z = await zentrale();
  after(z.beenden);
  const melden = { enabled: true, url: `${z.basis}/api/box/melden`, key: 'probe', puls: 120 };
  const takt = { ...taktgeber(), pulsAbstandMs: () => 0 };
  const b = await testbox({
    ersatz: { takt },
    settings: { ...settings, melden: { ...melden, ...(settings?.melden as object) } },
    ...optionen,
  });
  const letzte = (weg: string) => z.anfragen.findLast((anfrage) => anfrage.weg === weg)?.koerper;
  return { b, z, letzte };
}

/** Waits for what the box does by itself after its answer. */
export async function bis(wahr: () => boolean) {
  const ende = performance.now() + 5000;
  while (!wahr() && performance.now() < ende) await new Promise((weiter) => setTimeout(weiter, 5));
  assert.ok(wahr(), String(wahr));
}
