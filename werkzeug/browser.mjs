// The browser that tests and measurements drive. Without windows of its own it takes half the time.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { WURZEL } from './einrichten.mjs';

/** The best for tests first. */
const ORTE = JSON.parse(readFileSync(`${WURZEL}src/kern/browserorte.json`, 'utf8'));

function installieren(paket) {
  /** @type {import('node:child_process').SpawnSyncOptions} */
  const optionen = {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  };
  spawnSync('apt-get', ['update', '-qq'], optionen);
  spawnSync('apt-get', ['install', '-y', '-qq', '--no-install-recommends', paket], optionen);
}

/** Puts its path into `CHROMIUM`, unless that says one. On Debian, root installs what is missing. */
export function browserHolen() {
  if (process.env.CHROMIUM) return;
  const [bester] = ORTE;
  if (!existsSync(bester) && existsSync('/etc/debian_version') && process.getuid?.() === 0) {
    console.log('Installing Chromium …');
    installieren('chromium-headless-shell');
  }
  const gefunden = ORTE.find((ort) => existsSync(ort));
  if (!gefunden) throw new Error('No Chromium found. Install it or set CHROMIUM to its path.');
  process.env.CHROMIUM = gefunden;
}

/** One that has windows. */
export function fensterbrowser() {
  const gefunden = ORTE.find((ort) => !ort.includes('headless') && existsSync(ort));
  if (!gefunden) throw new Error('No Chromium or Chrome with windows found.');
  return gefunden;
}
