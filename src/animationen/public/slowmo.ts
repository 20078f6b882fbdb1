/** The station for slow-motion clips. */
import { element } from '../../seite/bau.ts';
import { sagen } from '../../seite/sagen.ts';
import { slowDown } from '../seite/clip/zeitlupe.ts';
import { auswahl, schalter, station } from '../seite/clipseite/clipseite.ts';

const zeitlupe = { slowDown };

declare global {
  interface Window {
    VelmarisSlowmo?: typeof zeitlupe;
  }
}
window.VelmarisSlowmo = zeitlupe;

let faktor = 0.33;
let musik = true;

// A page without this element gets only the global above, and no station is set up.
if (document.getElementById('aufnehmen')) {
  auswahl('tempo', (wert) => {
    faktor = wert;
  });
  schalter('musik', (an) => {
    musik = an;
    sagen(element('musik'), an ? '' : 'Musik aus');
  });
  station({
    kamera: { facingMode: 'user', width: { ideal: 720 } },
    ohneKamera: 'Die Kamera ist gerade nicht bereit.',
    rat: 'Bitte kurz Bescheid geben.',
    sekunden: 3,
    // Reads both choices when a recording is processed, not when the station is set up, so a tempo
    // or music switch changed until then still counts; untouched, they are 0.33 and music on.
    machen: (aufnahme) => slowDown(aufnahme, faktor, musik),
    rechnet: 'Rechne Zeitlupe …',
    fertig: 'Zeitlupe fertig!',
    art: 'Zeitlupe',
    herkunft: 'source=slowmo&mode=video',
  });
}
