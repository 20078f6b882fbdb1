// A party in fast motion: rounds in every mode, one after the other.
//   RUNDEN=200 npm run bench -- dauerlauf     the whole evening, some ten minutes
import { readFileSync } from 'node:fs';
import { boothOeffnen } from './hilfen.mjs';

/**
 * An unset variable gives NaN, which falls back to 50, as does a 0.
 */
const RUNDEN = Number(process.env.RUNDEN) || 50;
const MODI = ['photo', 'strip', 'gif', 'photo', 'boomerang', 'strip', 'photo', 'video'];

/** Memory of the page's process in MB, after everything unused is gone. */
async function speicher(browser, cdp) {
  // Collects the garbage first, so that objects waiting to be freed do not count as growth.
  await cdp.send('HeapProfiler.collectGarbage');
  const leitung = await browser.newBrowserCDPSession();
  const { processInfo } = await leitung.send('SystemInfo.getProcessInfo');
  await leitung.detach();
  // The browser names its processes, and Linux tells under /proc how much of each lies in memory,
  // in kB.
  const seiten = processInfo
    .filter((p) => p.type === 'renderer')
    .map((p) => Number(/VmRSS:\s+(\d+)/.exec(readFileSync(`/proc/${p.id}/status`, 'utf8'))[1]));
  // Several renderers may be running; the largest one stands for the booth.
  return Math.max(...seiten) / 1024;
}

async function eineRunde(seite, modus) {
  const schirm = (id) => seite.waitForSelector(`[data-schirm="${id}"]`, { timeout: 60_000 });
  await seite.click('#attractScreen');
  await seite.click(`[data-mode="${modus}"]`);
  // A video is ended with its own button, whereas the other modes need the shutter.
  if (modus === 'video') await seite.click('#stopVideoBtn');
  else await seite.click('#shutter');
  await schirm('reviewScreen');
  await seite.click('#keepBtn');
  await schirm('qrScreen');
  await seite.click('#newRound');
  await schirm('attractScreen');
}

export default async function (melden) {
  const { browser, seite, fehler, ende } = await boothOeffnen();
  try {
    const cdp = await seite.context().newCDPSession(seite);
    let nachZwanzig = 0;
    for (let i = 1; i <= RUNDEN; i++) {
      // Counting starts at 1, so the first round is a strip, and round 8 comes back to the photo
      // at index 0.
      await eineRunde(seite, MODI[i % MODI.length]);
      if (i === 20) nachZwanzig = await speicher(browser, cdp);
    }
    const amEnde = await speicher(browser, cdp);
    // The first 20 rounds count as warming up; with 50 rounds, the ratio shows what the other 30
    // added.
    melden(`memory of the booth after ${RUNDEN} rounds / after 20`, amEnde / nachZwanzig, 1.2);
    melden(`page errors in ${RUNDEN} rounds`, fehler.length, 0);
  } finally {
    await ende();
  }
}
