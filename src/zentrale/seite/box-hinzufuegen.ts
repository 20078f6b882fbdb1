/*
 * Asks for the name and address of another box in a dialog and registers it with the server. The
 * dialog closes with `true` only after the server has accepted the entry, and that value becomes
 * the answer to the caller.
 */
import { knopf, oeffnen } from '../../cockpit/seite/dialog.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { bau } from '../../seite/bau.ts';
import type { Boxantwort } from '../gemeinsam/boxen.ts';
import { istAdresse } from './weitere-boxen.ts';

/** People type what they read on a sticker: an address without its beginning. */
const vollstaendig = (adresse: string) =>
  adresse === '' || istAdresse(adresse) ? adresse : `http://${adresse}`;

/** Asks for another box; answers whether it stands in the list now. */
export async function boxHinzufuegen(): Promise<boolean> {
  const name = bau('input', { maxlength: 60, autocomplete: 'off' });
  const adresse = bau('input', { maxlength: 200, inputmode: 'url', autocomplete: 'off' });
  const frage = {
    titel: 'Box hinzufügen',
    text: 'Verbinde eine weitere Velmaris-Box — zum Beispiel ein zweites Gerät im Netzwerk oder unter einer eigenen Adresse.',
  };
  const da = await oeffnen<true>(frage, (schliessen) => {
    const eintragen = async () => {
      // Both are trimmed before they are looked at, so a name of blanks counts as missing. An
      // empty address is let through and left to the server.
      const neu = { name: name.value.trim(), url: vollstaendig(adresse.value.trim()) };
      if (!neu.name) {
        meldung('Bitte einen Namen angeben', 'fehler');
        name.focus();
        return;
      }
      // A failed request becomes null and ends in the same message as a refusal. The dialog stays
      // open, and what was typed is still there for another try.
      const antwort = await alsBetreiber<Boxantwort>('/api/boxes', 'POST', neu).catch(() => null);
      if (antwort?.ok) schliessen(true);
      else meldung('Fehler', 'fehler');
    };
    const knoepfe = bau(
      'div',
      { class: 'knoepfe' },
      knopf('Abbrechen', () => schliessen(null)),
      knopf('Hinzufügen', eintragen, 'haupt'),
    );
    const feld = (titel: string, eingabe: HTMLInputElement) =>
      bau('label', { class: 'feld' }, bau('span', {}, titel), eingabe);
    const felder = [feld('Name', name), feld('Adresse (URL)', adresse)];
    return { teile: [...felder, knoepfe], fokus: name };
  });
  if (da) meldung('Box hinzugefügt');
  // Cancelling closes with null, which becomes `false` here.
  return da === true;
}
