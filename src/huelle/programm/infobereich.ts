/*
 * Builds the tray symbol with its menu and switches the start at login. The runtime gets closures
 * over the shared shell state, so an entry works with the port and the windows as they are at the
 * click. The result is kept in the shell, where null means that no picture could be used.
 */
import { join } from 'node:path';
import { fensterZeigen } from './hauptfenster.ts';
import { type Huelle, seite } from './huelle.ts';

export const autostartSetzen = ({ laufzeit }: Pick<Huelle, 'laufzeit'>, an: boolean) =>
  laufzeit.autostart.setzen(an, an ? ['--versteckt'] : []);

/** The symbol beside the clock: the way back to a hidden window, and the one place to quit. */
export function infobereichAufbauen(huelle: Huelle): void {
  const { laufzeit, mitgeliefert } = huelle;
  const bilder = [
    { datei: join(mitgeliefert, 'installer', 'velmaris.ico') },
    { datei: join(mitgeliefert, 'public', 'icon-192.png'), kante: 16 },
    { datei: join(mitgeliefert, 'public', 'icon-512.png'), kante: 16 },
  ];
  huelle.infobereich = laufzeit.infobereich(bilder, {
    hinweis: 'Velmaris – Fotobox läuft',
    doppelklick: () => fensterZeigen(huelle),
    menue: () => [
      { text: 'Cockpit öffnen', klick: () => fensterZeigen(huelle, '/cockpit') },
      { text: 'Fotobox öffnen', klick: () => fensterZeigen(huelle, '/booth') },
      { text: 'Mosaik-Wand', klick: () => laufzeit.aussenOeffnen(seite(huelle, '/mosaic')) },
      'trenner',
      {
        text: 'Mit Windows starten',
        haken: laufzeit.autostart.an(),
        // Asks for the state again, since the tick was drawn earlier.
        klick: () => autostartSetzen(huelle, !laufzeit.autostart.an()),
      },
      'trenner',
      {
        text: 'Velmaris beenden',
        klick() {
          // Must come first: ending asks the windows, and this is what keeps them from refusing.
          huelle.beendenGewollt = true;
          laufzeit.beenden();
        },
      },
    ],
  });
  if (!huelle.infobereich) {
    console.log(
      'Kein Symbol für den Infobereich gefunden — das Fensterkreuz beendet wieder normal.',
    );
  }
}
