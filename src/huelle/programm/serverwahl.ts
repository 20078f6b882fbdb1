import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import {
  type AktiveFassung,
  aktiveFassung,
  alsZahl,
  BEWAEHRUNG_MS,
  bewaehrtMarkieren,
  zurueckfallen,
} from '../selbst-update.ts';
import { fragen, type Huelle } from './huelle.ts';
import { bewachen } from './neustart.ts';

const fassungVon = (ordner: string): string =>
  JSON.parse(readFileSync(join(ordner, 'package.json'), 'utf8')).version;

/**
 * Loads the server into this process: the newest content package's, else the shipped one. A package
 * that doesn't load is set aside for good.
 */
export async function serverStarten(
  huelle: Huelle,
  laden: (ordner: string) => Promise<unknown>,
): Promise<void> {
  const { datenordner, mitgeliefert } = huelle;
  const eigene = fassungVon(mitgeliefert);
  const aktiv = aktiveFassung(datenordner);
  if (aktiv && alsZahl(aktiv.version) > alsZahl(eigene)) {
    const { version, ordner } = aktiv;
    // It may crash or hang while it loads, too.
    huelle.nachgeladen = aktiv;
    bewachen(huelle);
    try {
      await laden(ordner);
      console.log(`Inhalte ${version} aus dem Schnellweg geladen.`);
      if (!aktiv.bewaehrt) bewaehren(huelle, aktiv);
    } catch (fehler) {
      const { message } = fehler as Error;
      zurueckfallen(datenordner, message, version);
      console.error(
        `Nachgeladene Fassung ${version} startet nicht — zurück auf ${eigene}: ${message}`,
      );
      huelle.nachgeladen = null;
      bewachen(huelle);
    }
  }
  if (!huelle.nachgeladen) await laden(mitgeliefert);
  process.env.VELMARIS_INHALT_DIR = huelle.nachgeladen?.ordner ?? mitgeliefert;
}

/** Marks a content package as good once its server still answers after the proving time. */
function bewaehren(huelle: Huelle, fassung: AktiveFassung) {
  const ms = Number(process.env.VELMARIS_BEWAEHRUNG_MS) || BEWAEHRUNG_MS;
  setTimeout(async () => {
    try {
      await fragen(huelle, '/api/version');
      if (!bewaehrtMarkieren(huelle.datenordner, fassung.version)) return;
      fassung.bewaehrt = true;
      console.log(`Inhalte ${fassung.version} haben sich bewaehrt.`);
    } catch {}
  }, ms).unref();
}
