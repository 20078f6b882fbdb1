import { once } from 'node:events';
import { existsSync } from 'node:fs';
import { connect } from 'node:net';
import { DATENORDNER, paketeHolen } from './einrichten.mjs';

/** Whether a booth runs on the data folder. */
export async function laeuftSchon() {
  const { modul } = await import('./modul.mjs');
  const { tuerZu } = await modul('kern/anschluss.ts');
  const frage = connect(tuerZu(DATENORDNER));
  try {
    await once(frage, 'connect');
    return true;
  } catch {
    return false;
  } finally {
    frage.destroy();
  }
}

/** Builds a program before its start. Beside a running booth it stays: its guests would lose their pages. */
export async function frischBauen(programm) {
  paketeHolen();
  if (!existsSync(programm) || !(await laeuftSchon())) {
    const { bauen } = await import('./bau.mjs');
    await bauen();
  }
  // The bundler would stay in memory for as long as the booth runs.
  await (await import('esbuild')).stop();
}
