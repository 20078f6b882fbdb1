/*
 * Starts the booth under plain Node by building the Chromium runtime from environment variables
 * and defaults and handing it to `starten`.
 */
import { mkdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { prozessMelden } from '../../kern/prozess.ts';
import { chromiumLaufzeit } from './chromium.ts';
import { starten } from './start.ts';

// The booth as a program on any machine with Node and Chromium: npm run fenster.
const mitgeliefert = dirname(dirname(fileURLToPath(import.meta.url)));
/**
 * An empty variable counts as unset and gives the default as well.
 */
const datenordner = process.env.VELMARIS_DATA_DIR || join(mitgeliefert, '..', 'daten');
mkdirSync(dirname(datenordner), { recursive: true });
const laufzeit = chromiumLaufzeit({
  datenordner,
  browser: process.env.VELMARIS_FENSTERBROWSER || 'chromium',
  fassung: JSON.parse(readFileSync(join(mitgeliefert, 'package.json'), 'utf8')).version,
});
starten(laufzeit, { mitgeliefert }).catch((fehler) => {
  console.error(fehler);
  // Reports the failed start as a process message, using the thrown value itself when it has no
  // message.
  prozessMelden('velmaris-absturz', String(fehler?.message || fehler));
});
