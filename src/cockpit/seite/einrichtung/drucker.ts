/*
 * Keeps the printer row of the checklist: which printers the box reports, which one is chosen, and
 * how its test print went. A search fills the list and picks a printer, then the row is drawn from
 * the shared variables; a choice or a test print changes those and draws it again. Until a search
 * has ended, drawing does nothing. The chosen name can also be set from outside, which by itself
 * draws nothing.
 */
import type { Druckerliste } from '../../../druck/gemeinsam/druck.ts';
import { drucken, ersatzsatz } from '../../../druck/seite/probedruck.ts';
import { karte } from '../../../druck/seite/probekarte.ts';
import { grundVon, holen } from '../../../seite/netz.ts';
import { feld } from '../felder.ts';
import { uebertragen } from '../speichern.ts';
import { knopf, type Punkt } from './pruefliste.ts';

/** Printers that people rent out with booths. */
const FOTODRUCKER =
  /dnp|ds-?rx|ds620|ds820|selphy|mitsubishi|hiti|citizen|kodak|sinfonia|canon cp/i;

/** Finds the printer and proves it with a card that holds the operator's own probe photo. */
export function druckerwahl(setzen: (punkt: Punkt) => void, probefoto: () => string) {
  let gefunden: string[] = [];
  let geladen = false;
  /** Windows, or the box itself, did not say which there are. */
  let unbekannt = false;
  // Empty means without a printer. A name may stand here that the last search did not find;
  // `bereit` then warns about it.
  let gewaehlt = '';
  // Outcome of the last test print. It takes the place of the general hint until another printer
  // is picked from the list.
  let probe: Punkt | undefined;

  function zeigen() {
    if (!geladen) return;
    if (gefunden.length === 0) {
      const grund = unbekannt
        ? 'Die Druckerliste ist gerade nicht abrufbar.'
        : 'Windows meldet keinen Drucker.';
      const text = `${grund} Ohne Drucker laufen QR-Code und Galerie trotzdem.`;
      setzen({ zustand: 'achtung', text, tat: knopf('Erneut suchen', suchen) });
      return;
    }
    const wahl = feld(
      {
        art: 'wahl',
        titel: 'Drucker wählen',
        liste: true,
        optionen: [['', 'Ohne Drucker'], ...gefunden.map((name) => [name, name] as const)],
      },
      gewaehlt,
      (name) => {
        // The old result belongs to the printer chosen before, so it goes before the row is drawn
        // again.
        gewaehlt = String(name);
        probe = undefined;
        zeigen();
      },
    );
    if (!gewaehlt) {
      const text = `${gefunden.length} gefunden, keiner gewählt. Gäste bekommen ihr Bild dann nur per QR-Code.`;
      setzen({ zustand: 'achtung', text, tat: wahl });
      return;
    }
    setzen({ ...(probe ?? bereit()), tat: [wahl, knopf('Probedruck', probedrucken)] });
  }

  const bereit = (): Punkt =>
    gefunden.includes(gewaehlt)
      ? {
          zustand: 'gut',
          text: probefoto()
            ? 'Probedruck nimmt dein Probefoto.'
            : 'Probedruck druckt eine Testkarte.',
        }
      : {
          zustand: 'achtung',
          text: `Windows meldet „${gewaehlt}“ gerade nicht. Strom und USB-Kabel prüfen.`,
        };

  // Saves the printer as the box's setting first, then prints. Both failures end in the same catch
  // and show up in the row.
  async function probedrucken() {
    const name = gewaehlt;
    const melden = (zustand: Punkt['zustand'], text: string) => {
      // Somebody may pick another printer while this one is busy; its late result must not appear
      // under the new name.
      if (name !== gewaehlt) return;
      probe = { zustand, text };
      zeigen();
    };
    melden('laeuft', 'Probedruck wird gesendet …');
    try {
      // The box refuses to print while printing is off.
      await uebertragen({ printing: true, printer: name });
      const { ersatz, drucker } = await drucken(name, () => karte(name, probefoto()));
      // A card that went to a substitute proves nothing about the chosen printer, so the row
      // counts as failed.
      if (ersatz) melden('fehlt', ersatzsatz(name, drucker));
      else melden('gut', 'Probedruck ist raus. Liegt die Karte im Ausgabefach, ist alles bereit.');
    } catch (fehler) {
      melden('fehlt', `Probedruck nicht möglich: ${grundVon(fehler)}`);
    }
  }

  async function suchen() {
    // Holds back `zeigen`, so that a test print ending meanwhile does not overwrite the message
    // about the search.
    geladen = false;
    setzen({
      zustand: 'laeuft',
      text: 'Windows wird nach Druckern gefragt (dauert bis zu 8 Sekunden) …',
    });
    const liste = await holen<Druckerliste>('/api/printers');
    gefunden = liste?.printers ?? [];
    // Tells an empty list that Windows really gave from one that could not be fetched; only the
    // explanation differs.
    unbekannt = !liste || Boolean(liste.error);
    const selected = liste?.selected ?? '';
    // A choice already made survives a new search. Otherwise the box's stored printer counts if it
    // is listed, then the first name that looks like a photo printer, then none. With „Büro“ and
    // „ds620“ found and nothing stored, „ds620“ is chosen.
    gewaehlt ||= gefunden.includes(selected)
      ? selected
      : (gefunden.find((name) => FOTODRUCKER.test(name)) ?? '');
    geladen = true;
    zeigen();
  }

  return {
    suchen,
    zeigen,
    get gewaehlt() {
      return gewaehlt;
    },
    set gewaehlt(name) {
      gewaehlt = name;
    },
  };
}
