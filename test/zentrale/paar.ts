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
  // Nor does the one follow by itself that takes the receipts along.
  const { nach } = b.plan;
  b.plan.nach = (ms, aufgabe) => {
    if (aufgabe !== b.zentrale.pulsAnZentrale) nach(ms, aufgabe);
  };
  const letzte = (weg: string) => z.anfragen.findLast((anfrage) => anfrage.weg === weg)?.koerper;
  return { b, z, letzte };
}
