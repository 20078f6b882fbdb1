import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { prozessMelden } from '../../kern/prozess.ts';
import { electronLaufzeit } from './electron.ts';
import { starten } from './start.ts';

// The installed booth. Nothing may wait here: the runtime is ready only after this file has run.
const mitgeliefert = dirname(dirname(fileURLToPath(import.meta.url)));
starten(electronLaufzeit(), { mitgeliefert }).catch((fehler) => {
  console.error(fehler);
  prozessMelden('velmaris-absturz', String(fehler?.message || fehler));
});
