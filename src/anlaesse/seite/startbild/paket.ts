/*
 * Carries the start screen between boxes as a JSON file. Saving reads the settings from the box,
 * not from the editor state; loading unpacks a chosen file, stores it on the box and then reloads
 * the page. Both report through one sentence held in this module and shown in the card itself.
 */
import { html } from 'lit-html';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { einstellungen } from '../../../cockpit/seite/speichern.ts';
import { herunterladen } from '../../../seite/herunterladen.ts';
import { grundVon } from '../../../seite/netz.ts';
import { auspacken, paket } from '../../gemeinsam/startbild.ts';
import { entwurfVergessen, neuZeichnen, verlassenErlauben } from './verlauf.ts';

/**
 * Kept apart from the sentence beside the save button, so neither overwrites the other.
 */
let satz = '';
const sagen = (text: string) => {
  satz = text;
  neuZeichnen();
};

async function sichern(): Promise<void> {
  try {
    const geraet = await einstellungen(true);
    // Empty settings count as a failure: the throw leads to the catch below, and no file is handed
    // out.
    if (Object.keys(geraet).length === 0) throw new Error();
    const inhalt = JSON.stringify(paket(geraet, new Date()), null, 1);
    herunterladen(
      new Blob([inhalt], { type: 'application/json' }),
      `startbildschirm-${geraet.anlass || 'eigen'}.velmaris.json`,
    );
    sagen('Gespeichert. Ungespeicherte Änderungen hier sind nicht in der Datei, erst speichern.');
  } catch {
    sagen('Sichern ging nicht.');
  }
}

async function laden(e: Event): Promise<void> {
  const eingabe = e.target as HTMLInputElement;
  const [datei] = eingabe.files ?? [];
  // Clearing the input lets the same file be chosen again, as the browser reports no change
  // otherwise. The file has to be taken out first.
  eingabe.value = '';
  if (!datei) return;
  try {
    // Unpacking comes before the request, so a file it rejects never reaches the box.
    await alsBetreiber('/api/settings', 'PUT', auspacken(await datei.text()));
    // The order matters: only after the box has accepted the file is the draft dropped, and the
    // state then counts as saved, so that `offen` is false when the page reloads.
    entwurfVergessen();
    verlassenErlauben();
    sagen('Geladen und gespeichert. Der Editor lädt neu …');
    // The short delay leaves time to read the sentence.
    setTimeout(() => location.reload(), 900);
  } catch (fehler) {
    // Text that is not JSON raises a SyntaxError and gets its own sentence; other failures give
    // their own reason.
    sagen(
      fehler instanceof SyntaxError ? 'Das ist keine Startbildschirm-Datei.' : grundVon(fehler),
    );
  }
}

/** The whole start screen as a file, for the operator's other boxes. */
export const paketkarte = () => html`<section class="karte">
  <h2>Auf andere Boxen übertragen</h2>
  <p>Sichert den ganzen Startbildschirm (Anlass, Optik, Texte, Animation, Countdown, Effekte, Knöpfe, Hintergrund, Reihenfolge, WLAN) als Datei. Auf einer anderen Box hier laden und speichern.</p>
  <div class="knoepfe">
    <button type="button" class="knopf" @click=${sichern}>Als Datei sichern</button>
    <label class="knopf knopf--umriss">Datei laden
      <input type="file" accept="application/json,.json" @change=${laden}></label>
  </div>
  <p class="leise" role="status">${satz}</p>
</section>`;
