/** What the booth does for its operator, beside the guests' rounds. */
import { anfangErgaenzen, entwuerfeZeigen } from '../seite/anfangszusatz.ts';
import { zugangAnwenden, zugangVerdrahten, zumMenue } from '../seite/betreiber.ts';
import { NUR_RECHNEN, rechnerStarten } from '../seite/neuberechnen.ts';
import { warnungenAnwenden, warnungenStarten } from '../seite/ohnebetreuer.ts';
import { rohbilderBehalten } from '../seite/rohbilder.ts';
import { VORSCHAU } from '../seite/stand.ts';
import { anStation } from '../seite/stationen.ts';

export interface VLPlus {
  /** Follows the settings; runs whenever they have changed. */
  anwenden(): void;
  /** Leads into the operator's pages, past the PIN when one is set. */
  zumMenue(): void;
}

declare global {
  interface Window {
    VLPlus: VLPlus;
  }
}

function anwenden(): void {
  if (NUR_RECHNEN) return;
  zugangAnwenden();
  anfangErgaenzen();
  warnungenAnwenden();
}

window.VLPlus = { anwenden, zumMenue };
anStation('einstellungen', () => window.VLPlus.anwenden());
if (NUR_RECHNEN) rechnerStarten();
else {
  rohbilderBehalten();
  zugangVerdrahten();
  warnungenStarten();
  setTimeout(anwenden);
  if (VORSCHAU) entwuerfeZeigen();
}
