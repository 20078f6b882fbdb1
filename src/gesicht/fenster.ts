import { existsSync } from 'node:fs';
import ORTE from '../kern/browserorte.json';
import type { Fensteroeffner } from '../kern/prozess.ts';

/** For a server without a desktop shell: the machine's own Chromium or Chrome, without a window. */
export const imChromium: Fensteroeffner = async (adresse) => {
  const { chromium } = await import('playwright-core');
  const executablePath = process.env.CHROMIUM || ORTE.find((ort) => existsSync(ort));
  const browser = await chromium.launch({
    // The library knows more places of Chrome.
    ...(executablePath ? { executablePath } : { channel: 'chrome' }),
    args: ['--disable-background-networking'],
  });
  const schliessen = () => void browser.close().catch(() => {});
  try {
    const seite = await browser.newPage();
    await seite.goto(adresse);
    return {
      offen: () => browser.isConnected(),
      auswerten: (ausdruck) => seite.evaluate(ausdruck),
      schliessen,
    };
  } catch (fehler) {
    schliessen();
    throw fehler;
  }
};
