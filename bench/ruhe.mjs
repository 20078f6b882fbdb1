// How much a booth costs while nobody is there.
//   SEKUNDEN=60 npm run bench -- ruhe     a longer look
import { chromium } from 'playwright-core';
import { boxStarten } from './hilfen.mjs';

const SEKUNDEN = Number(process.env.SEKUNDEN) || 20;

/** Share of one core that a page takes. Putting its layers together is the graphics chip's work. */
async function kernanteil(adresse, bereit) {
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'],
  });
  try {
    const seite = await browser.newPage({ viewport: { width: 1920, height: 1080 } });
    await seite.goto(adresse);
    await bereit?.(seite);
    // What a browser does at its start is no rest.
    await seite.waitForTimeout(8000);
    const zentrale = await browser.newBrowserCDPSession();
    const rechenzeit = async () => {
      const { processInfo } = await zentrale.send('SystemInfo.getProcessInfo');
      return processInfo.filter((p) => p.type === 'renderer').reduce((n, p) => n + p.cpuTime, 0);
    };
    const [beginn, vorher] = [performance.now(), await rechenzeit()];
    await seite.waitForTimeout(SEKUNDEN * 1000);
    return ((await rechenzeit()) - vorher) / ((performance.now() - beginn) / 1000);
  } finally {
    await browser.close();
  }
}

export default async function (melden) {
  const box = await boxStarten();
  try {
    const leer = await kernanteil('about:blank');
    const booth = await kernanteil(`http://127.0.0.1:${box.port}/booth.html`, async (seite) => {
      await seite.waitForFunction(() => window.stream && document.body.matches('.bereit'));
    });
    melden('resting booth at 1920×1080 / one core, beyond an empty page', booth - leer, 0.1);
  } finally {
    box.ende();
  }
}
