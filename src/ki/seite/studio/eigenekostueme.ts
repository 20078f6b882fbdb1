/** Pictures of the operator's own that guests wear, such as a hat with the company's logo. */
import { html } from 'lit-html';
import { feld } from '../../../cockpit/seite/felder.ts';
import { zeile } from '../../../cockpit/seite/flaechen.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { alsKennung } from '../../../gemeinsam/pruefen.ts';
import type { Maske } from '../../../masken/gemeinsam/einstellungen.ts';
import { PLAETZE } from '../../../masken/gemeinsam/kostueme.ts';
import type { Bildantwort } from '../../../medien/gemeinsam/dateien.ts';
import { element } from '../../../seite/bau.ts';
import { dateiAlsAdresse } from '../../../seite/bilddatei.ts';
import { grundVon } from '../../../seite/netz.ts';
import type { Studio } from './studio.ts';

/**
 * The message in waehlen spells this number out, and the one in hochladen does so for the size;
 * they have to change together.
 */
const HOECHSTENS = 12;
const HOECHSTENS_BYTES = 4 * 1024 * 1024;
const ORTE = Object.entries(PLAETZE).map(([id, { name }]) => [id, name] as const);

/**
 * Holds the form's entries between renderings and returns the function that draws it. The way of a
 * picture is waehlen, hochladen, aufnehmen.
 */
export function eigeneKostueme(studio: Studio) {
  let name = '';
  let platz = 'kopf';
  let laedt = false;
  const eigene = () => studio.einstellungen.masken.eigene;

  /** The box names a picture's file after it, so nearly equal names would share one. */
  const vergeben = () => eigene().some((bild) => alsKennung(bild.name) === alsKennung(name));

  // Everything that can be known without the file is checked before the file dialog opens: a name,
  // room in the list, and a name that is not taken. Only then is the hidden file field clicked.
  function waehlen() {
    const namensfeld = element('eigenname').querySelector('input');
    if (!name.trim()) {
      meldung('Erst einen Namen für den Knopf eingeben', 'warn');
      namensfeld?.focus();
    } else if (eigene().length >= HOECHSTENS) {
      meldung('Mehr als 12 eigene Bilder gehen nicht', 'warn');
    } else if (vergeben()) {
      meldung('Ein Bild mit diesem Namen gibt es schon', 'warn');
      namensfeld?.focus();
    } else element('eigenbild').click();
  }

  async function hochladen(e: Event) {
    const feld = e.target as HTMLInputElement;
    const [datei] = feld.files ?? [];
    // Emptied so that choosing the same file again counts as a change. The file has to be taken
    // out first, since this clears the field's list.
    feld.value = '';
    if (!datei) return;
    // Checked before the file is read and sent; exactly 4 MB still passes.
    if (datei.size > HOECHSTENS_BYTES) return meldung('Das Bild ist größer als 4 MB', 'fehler');
    laedt = true;
    studio.tafelnAuffrischen();
    try {
      const { bild } = await alsBetreiber<Bildantwort>('/api/bilder', 'POST', {
        name: name.trim(),
        zweck: 'maske',
        datei: await dateiAlsAdresse(datei),
      });
      // Joins the list only after the upload has succeeded, because the entry needs the file name
      // from the answer.
      aufnehmen({
        id: `eigen-${Date.now().toString(36)}`,
        name: name.trim(),
        datei: bild.datei,
        platz,
      });
    } catch (fehler) {
      meldung(grundVon(fehler) || 'Hochladen ging nicht', 'fehler');
    } finally {
      laedt = false;
      studio.tafelnAuffrischen();
    }
  }

  function aufnehmen(neu: Maske) {
    // When stellen does not report success, the typed name stays in the form and the photo stays
    // as it is.
    const geht = studio.stellen(({ masken }) => {
      masken.eigene = [...masken.eigene, neu];
      // An empty selection stays empty. Adding the new id to it would turn it into a selection of
      // this one costume alone.
      if (masken.auswahl.length > 0) masken.auswahl = [...masken.auswahl, neu.id];
    });
    if (!geht) return;
    name = '';
    // Puts the new costume on the photo and takes a set off in the same step.
    studio.schritt({ kostuem: neu.id, gruppe: null });
  }

  async function entfernen({ id, datei }: Maske) {
    // Gone from the list is what counts; a file left behind does no harm.
    await alsBetreiber(`/api/bilder/${encodeURIComponent(datei)}`, 'DELETE').catch(() => {});
    // The id has to leave both lists, or the selection would name a costume that no longer exists.
    studio.stellen(({ masken }) => {
      masken.eigene = masken.eigene.filter((bild) => bild.id !== id);
      masken.auswahl = masken.auswahl.filter((kostuem) => kostuem !== id);
    });
    // A photo that wears something else is left alone.
    if (studio.amFoto.kostuem === id) studio.schritt({ kostuem: null });
  }

  // A place that PLAETZE does not know is shown with the name of the head's place.
  const bildzeile = (bild: Maske) =>
    zeile(
      bild.name,
      (PLAETZE[bild.platz] ?? PLAETZE.kopf)?.name,
      html`<button type="button" class="knopf knopf--still" aria-label="„${bild.name}“ entfernen"
        @click=${() => entfernen(bild)}>Entfernen</button>`,
    );

  // The file field stays hidden and is reached by its id from waehlen, so the visible button can
  // refuse before any dialog opens. While an upload runs, that button is disabled.
  return () => html`<details>
    <summary>Eigenes Bild als Kostüm${eigene().length > 0 ? ` (${eigene().length})` : ''}</summary>
    <div class="felder">
      <p class="leise">PNG mit durchsichtigem Grund, zum Beispiel ein Hut mit Firmenlogo. Die Box setzt es an den gewählten Platz.</p>
      <div id="eigenname">${feld(
        { art: 'text', titel: 'Name auf dem Knopf', laenge: 30 },
        name,
        (neu) => {
          name = String(neu);
        },
      )}</div>
      ${feld({ art: 'wahl', titel: 'Platz am Kopf', optionen: ORTE, liste: true }, platz, (neu) => {
        platz = String(neu);
      })}
      <input id="eigenbild" type="file" accept="image/png,image/webp" hidden @change=${hochladen}>
      <button type="button" class="knopf" ?disabled=${laedt} aria-busy=${laedt ? 'true' : 'false'}
        @click=${waehlen}>Bild wählen</button>
      <div>${eigene().map(bildzeile)}</div>
    </div>
  </details>`;
}
