/** The cards of the steps and of the questions. */
import { html, nothing } from 'lit-html';
import { feld } from '../../../../cockpit/seite/felder.ts';
import { element } from '../../../../seite/bau.ts';
import { mitZahl } from '../../../gemeinsam/helfer/worte.ts';
import type { Anbauer, Editor } from '../editor.ts';

/**
 * The add button is disabled at this number; `hinzufuegen` does not check it again.
 */
const FRAGEN_HOECHSTENS = 10;

/** A text field that writes into one entry of the website as somebody types. */
export const textfeld = <K extends string>(
  editor: Editor,
  von: Record<K, string>,
  name: K,
  titel: string,
  laenge: number,
  mehr: { zeilen?: number; hilfe?: string } = {},
) =>
  feld({ art: 'text', titel, laenge, ...mehr }, von[name], (wert) => {
    // Writes into the entry that was passed in at drawing time, so after entries are replaced the
    // fields have to be drawn again.
    von[name] = String(wert);
    editor.geaendert();
  });

export const ablauf: Anbauer = (editor) => {
  // A function and not a stored list: an undo may replace the website's data, and each call then
  // reads the current steps.
  const schritte = () => editor.lage.webseite.ablauf;
  return {
    karte: {
      id: 'kAblauf',
      titel: 'So läuft es',
      teil: 'ablauf',
      kurz: () => mitZahl(schritte().length, 'Schritt', 'Schritte'),
      // Steps can only be reworded here; their number stays as it is. The heading counts from 1,
      // so the entry at index 0 is "Schritt 1".
      inhalt: () =>
        schritte().map(
          (schritt, n) => html`<div class="we-kasten felder">
            ${textfeld(editor, schritt, 't', `Schritt ${n + 1}`, 60)}
            ${textfeld(editor, schritt, 's', 'Beschreibung', 200, { zeilen: 2 })}
          </div>`,
        ),
    },
  };
};

export const fragen: Anbauer = (editor) => {
  const alle = () => editor.lage.webseite.fragen;

  function hinzufuegen(): void {
    alle().push({ f: '', a: '' });
    editor.geaendert();
    // Needs the card to be redrawn by `geaendert` already: only then is the last input the one of
    // the new question. Before that, the focus would land in the question above, or nowhere if
    // there was none.
    [...element('kFragen').querySelectorAll('input')].at(-1)?.focus();
  }
  function entfernen(stelle: number): void {
    // `stelle` comes from the last drawing, and the questions after it move up by one, so the
    // redraw through `geaendert` is what keeps the next click on the right entry.
    alle().splice(stelle, 1);
    editor.geaendert();
  }

  return {
    karte: {
      id: 'kFragen',
      titel: 'Häufige Fragen',
      teil: 'fragen',
      kurz: () => mitZahl(alle().length, 'Frage', 'Fragen'),
      // The hint shows only while the list is empty. Each remove button carries the index of its
      // own question.
      inhalt: () => html`
        ${
          alle().length === 0
            ? html`<p class="leise">Noch keine Fragen. Schreib die auf, die Kunden dir am Telefon am häufigsten stellen: Wie lange dauert der Aufbau? Wie viel Platz braucht die Box? Gibt es Strom vor Ort?</p>`
            : nothing
        }
        ${alle().map(
          (frage, n) => html`<div class="we-kasten felder">
            ${textfeld(editor, frage, 'f', 'Frage', 160)}
            ${textfeld(editor, frage, 'a', 'Antwort', 800, { zeilen: 3 })}
            <button type="button" class="knopf knopf--still" @click=${() => entfernen(n)}>Frage entfernen</button>
          </div>`,
        )}
        <button type="button" class="knopf knopf--umriss" ?disabled=${alle().length >= FRAGEN_HOECHSTENS}
          @click=${hinzufuegen}>Frage hinzufügen</button>`,
    },
  };
};
