// Makes a fresh clone usable: installs the packages once per state of the lock file.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

export const WURZEL = fileURLToPath(new URL('..', import.meta.url));

const { VELMARIS_DATA_DIR, TAVIK_DATA_DIR } = process.env;
/** Where the booth keeps everything; also found under the variable's earlier name. */
export const DATENORDNER = VELMARIS_DATA_DIR || TAVIK_DATA_DIR || `${WURZEL}daten`;
/** What a booth runs with. On Linux, the memory of large pictures then goes back to the system at once. */
export const boxumgebung = () => ({
  MALLOC_MMAP_THRESHOLD_: '262144',
  ...process.env,
  VELMARIS_DATA_DIR: DATENORDNER,
});

/** Runs a program with inherited output; ends this process when it fails. */
export function lauf(befehl, argumente, optionen = {}) {
  const { status, error } = spawnSync(befehl, argumente, {
    cwd: WURZEL,
    stdio: 'inherit',
    shell: process.platform === 'win32' && befehl === 'npm',
    ...optionen,
  });
  if (error) console.error(`${befehl}: ${error.message}`);
  if (status !== 0) process.exit(status ?? 1);
}

export function paketeHolen() {
  const marke = `${WURZEL}node_modules/.stand`;
  const stand = createHash('sha256')
    .update(readFileSync(`${WURZEL}package-lock.json`))
    .digest('hex');
  if (existsSync(marke) && readFileSync(marke, 'utf8') === stand) return;
  console.log('Installing packages …');
  lauf('npm', ['ci', '--no-audit', '--no-fund', '--prefer-offline', '--loglevel=error']);
  writeFileSync(marke, stand);
}
