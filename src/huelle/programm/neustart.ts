import { join } from 'node:path';
import { prozessHoeren } from '../../kern/prozess.ts';
import { erlauben, HOECHSTENS } from '../../kern/wiederanlauf.ts';
import { zurueckfallen } from '../selbst-update.ts';
import type { Huelle } from './huelle.ts';
import { istBoothseite } from './kiosk.ts';
import { waechterStarten } from './waechter.ts';

function neuStarten({ argumente, laufzeit }: Huelle, code: number) {
  laufzeit.neuStarten(argumente);
  laufzeit.abbrechen(code);
}

/** The watchdog stays: it looks whether the box really comes back. */
function nachAbsturz(huelle: Huelle, grund: string) {
  const { datenordner, nachgeladen } = huelle;
  const { erlaubt, zahl } = erlauben(datenordner, 'programm', grund);
  // The next start runs another server, so it happens whatever the brake says.
  if (nachgeladen && !(nachgeladen.bewaehrt && erlaubt)) {
    const { version } = nachgeladen;
    zurueckfallen(datenordner, `Absturz nach dem Start: ${grund}`, version);
    console.error(
      `Absturz in der nachgeladenen Fassung ${version} — zurueck auf die letzte gute: ${grund}`,
    );
    huelle.waechterBeenden();
    neuStarten(huelle, 1);
    return;
  }
  const folge = erlaubt
    ? `Wiederanlauf ${zahl} von ${HOECHSTENS}`
    : 'zu oft, die Box bleibt stehen';
  console.error(`Absturz: ${grund} — ${folge}`);
  if (erlaubt) neuStarten(huelle, 1);
  else huelle.laufzeit.abbrechen(1);
}

/** Restarts the box when its server crashes, and when the remote support asks for it. */
export function neustartsAnschliessen(huelle: Huelle): void {
  prozessHoeren('velmaris-absturz', (grund) => nachAbsturz(huelle, grund));
  prozessHoeren('velmaris-neustart', () => {
    console.log('Neustart auf Anforderung der Fernwartung');
    huelle.waechterBeenden();
    neuStarten(huelle, 0);
  });
}

/** Has the box looked after, from now on as it is now. */
export function bewachen(huelle: Huelle) {
  if (process.env.VELMARIS_OHNE_WAECHTER === '1' || huelle.beendenGewollt) return;
  huelle.waechterBeenden();
  try {
    huelle.waechter = waechterStarten(join(huelle.mitgeliefert, 'huelle', 'waechter.js'), {
      port: huelle.port,
      daten: huelle.datenordner,
      exe: process.execPath,
      args: huelle.argumente,
      cwd: process.cwd(),
      inhalt: huelle.nachgeladen?.version,
    });
  } catch (fehler) {
    console.error(`Waechter nicht gestartet: ${(fehler as Error).message}`);
  }
}

/** What a person said to one start, and no restart in the middle of a party may repeat. */
const EINMALIG = ['--versteckt', '--reparieren'];

/** Guests stand before the main window, also without a kiosk: after a fault they get their page back. */
export const AM_BOOTH = '--booth';

/** The main window shows a page of the box: whatever starts the box anew brings it back as it is. */
export function fensterMerken(huelle: Huelle, adresse: string): void {
  const bleibende = huelle.argumente.filter((a) => a !== AM_BOOTH && !EINMALIG.includes(a));
  const neue = istBoothseite(adresse, huelle.port) ? [...bleibende, AM_BOOTH] : bleibende;
  if (neue.join() === huelle.argumente.join()) return;
  huelle.argumente = neue;
  bewachen(huelle);
}

/** From the first moment on: a start that breaks off leaves no dead box. */
export function bewachenLassen(huelle: Huelle): void {
  bewachen(huelle);
  // Who ends without an error meant it, by Ctrl+C too.
  process.once('exit', (code) => {
    if (code === 0) huelle.waechterBeenden();
  });
  prozessHoeren('velmaris-port', (port) => {
    if (port === huelle.port) return;
    // Another program holds the wanted port. Asked there, a healthy box would seem to be silent.
    huelle.port = port;
    bewachen(huelle);
  });
}
