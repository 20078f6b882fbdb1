/** What the booth does for its operator: his way into the menu, and warnings when he is away. */
import { anfangErgaenzen, entwurfZeigen } from '../seite/anfangszusatz.ts';
import { zugangAnwenden, zugangVerdrahten, zumMenue } from '../seite/betreiber.ts';
import { warnungenAnwenden, warnungenStarten } from '../seite/ohnebetreuer.ts';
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

/** A page that only composes stored pictures again has no guests and no operator before it. */
const NUR_RECHNEN = new URLSearchParams(location.search).has('neuberechnen');

function anwenden(): void {
  if (NUR_RECHNEN) return;
  zugangAnwenden();
  anfangErgaenzen();
  warnungenAnwenden();
}

window.VLPlus = { anwenden, zumMenue };
anStation('einstellungen', () => window.VLPlus.anwenden());
if (!NUR_RECHNEN) {
  zugangVerdrahten();
  warnungenStarten();
  setTimeout(anwenden);
  if (VORSCHAU) window.addEventListener('message', entwurfZeigen);
}
