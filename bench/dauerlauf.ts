// A party in fast motion: rounds in every mode, one after the other.
//   RUNDEN=200 npm run bench -- dauerlauf     the whole evening, some ten minutes
import type { Page } from 'playwright-core';
import type { Modus } from '../src/einstellungen/gemeinsam/vorgaben.ts';
import { boothOeffnen, type Melden, seitenspeicher } from './hilfen.ts';

const RUNDEN = Number(process.env.RUNDEN) || 50;
/**
 * The type promises at least one entry, so `MODI[0]` is a `Modus` without a check for undefined.
 */
const MODI: [Modus, ...Modus[]] = [
  'photo',
  'strip',
  'gif',
  'photo',
  'boomerang',
  'strip',
  'photo',
  'video',
];

/**
 * Goes from the start screen through one shot and back to it, so that the next round can begin
 * with the same click. Waiting for each screen keeps a click from coming too early.
 */
async function eineRunde(seite: Page, modus: Modus) {
  const schirm = (id: string) =>
    seite.waitForSelector(`[data-schirm="${id}"]`, { timeout: 60_000 });
  await seite.click('#attractScreen');
  await seite.click(`[data-mode="${modus}"]`);
  if (modus === 'video') await seite.click('#stopVideoBtn');
  else await seite.click('#shutter');
  await schirm('reviewScreen');
  await seite.click('#keepBtn');
  await schirm('qrScreen');
  await seite.click('#newRound');
  await schirm('attractScreen');
}

export default async function (melden: Melden) {
  const { browser, seite, fehler, ende } = await boothOeffnen();
  try {
    const cdp = await seite.context().newCDPSession(seite);
    let nachZwanzig = 0;
    for (let i = 1; i <= RUNDEN; i++) {
      // The remainder stays within the list; the fallback is there for the type, since an index
      // that is computed may give undefined.
      await eineRunde(seite, MODI[i % MODI.length] ?? MODI[0]);
      // Measured between two rounds, with the start screen showing, just as at the end, so both
      // values describe the same state.
      if (i === 20) nachZwanzig = await seitenspeicher(browser, cdp);
    }
    const amEnde = await seitenspeicher(browser, cdp);
    melden(`memory of the booth after ${RUNDEN} rounds / after 20`, amEnde / nachZwanzig, 1.2);
    melden(`page errors in ${RUNDEN} rounds`, fehler.length, 0);
  } finally {
    await ende();
  }
}
