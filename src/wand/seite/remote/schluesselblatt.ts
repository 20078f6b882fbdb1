/*
 * Asks for the operator's key, has the box check it and stores it only when the box agrees.
 * `einwand` turns each outcome into a text, and an empty text means success; `verbinden` shows it,
 * and on success stores the key, closes the sheet and calls `danach`. The module's `offen` lets
 * one sheet exist at a time.
 */
import { html } from 'lit-html';
import type { Quittung } from '../../../kern/gemeinsam/auskunft.ts';
import {
  betreiberSchluessel,
  getippterSchluessel,
  schluesselMerken,
} from '../../../seite/schluessel.ts';
import { blatt } from './blatt.ts';
import { KEINE_VERBINDUNG } from './box.ts';

const PASST_NICHT = 'Dieser Schlüssel passt nicht.';

/** Why the box does not take a key; empty when it does. */
async function einwand(schluessel: string): Promise<string> {
  if (!schluessel) return 'Bitte den Schlüssel eintippen.';
  let headers: Headers;
  try {
    // The constructor throws on characters that a header can't carry, such as "€". Caught here,
    // that counts as a wrong key and not as a lost connection.
    headers = new Headers({ 'X-Velmaris-Key': schluessel });
  } catch {
    return PASST_NICHT;
  }
  try {
    const antwort = await fetch('/api/befehl/pruefen', { headers, cache: 'no-store' });
    if (antwort.status === 403) return 'Die Fernsteuerung ist im Cockpit abgeschaltet.';
    const { ok }: Quittung = await antwort.json();
    return ok ? '' : PASST_NICHT;
  } catch {
    return KEINE_VERBINDUNG;
  }
}

let offen = false;

/** Several requests may lack the key at once; the operator is asked one time. */
export function schluesselblatt(danach: () => void): void {
  // The `danach` of a call that comes while the sheet is open is dropped.
  if (offen) return;
  offen = true;
  let fehler = '';
  async function verbinden(e: Event) {
    e.preventDefault();
    const schluessel = new FormData(e.target as HTMLFormElement).get('schluessel');
    const neuer = getippterSchluessel(String(schluessel ?? ''));
    fehler = await einwand(neuer);
    dieses.neu();
    if (fehler) return;
    // Stored before `danach` runs, so that whatever it starts finds the new key.
    schluesselMerken(neuer);
    dieses.zu();
    danach();
  }
  const dieses = blatt(
    'Mit der Box verbinden',
    () => html`<form @submit=${verbinden}>
      <h2>Mit der Box verbinden</h2>
      <p>Fotografiere an der Box unter „Alle Einstellungen“ den QR-Code der Fernbedienung ab. Oder den Lizenz-Schlüssel hier eintippen.</p>
      <input name="schluessel" aria-label="Lizenz-Schlüssel" placeholder="VELMARIS-…" value=${betreiberSchluessel()}
        autocomplete="off" autocapitalize="characters" spellcheck="false">
      <p class="schlecht" role="alert">${fehler}</p>
      <button class="knopf">Verbinden</button>
    </form>`,
    () => {
      offen = false;
    },
  );
}
