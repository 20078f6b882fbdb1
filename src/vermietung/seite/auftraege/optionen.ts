/** What customers choose within a package: groups of choices, one group open at a time. */
import { html, nothing } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { feld } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { BILDARTEN } from '../../../seite/bilddatei.ts';
import { kurzId } from '../../../seite/kurzid.ts';
import { grundVon } from '../../../seite/netz.ts';
import type { Artikel } from '../../gemeinsam/artikel.ts';
import { bildadresse, bildHochladen } from './bilder.ts';
import {
  aufpreistext,
  type Gruppe,
  type Paketentwurf,
  vollstaendig,
  type Wahlentwurf,
} from './paketentwurf.ts';

/**
 * Counts twice: at most this many groups in a package, and at most this many choices in a group.
 * It only disables the controls that add; a draft that already holds more is still drawn in full.
 */
const HOECHSTENS = 12;

/** Groups that most operators need; a mandatory one allows one choice, the others several. */
const VORLAGEN: readonly { titel: string; wahl: readonly string[]; pflicht?: boolean }[] = [
  { titel: 'Laufzeit', wahl: ['4 Stunden', '6 Stunden', '8 Stunden'], pflicht: true },
  {
    titel: 'Drucke',
    wahl: ['Ohne Drucke', '200 Abzüge', '400 Abzüge', 'Unbegrenzt'],
    pflicht: true,
  },
  { titel: 'Deko-Set', wahl: ['Ohne', 'Klassisch', 'Boho', 'Glamour'] },
  { titel: 'Requisiten', wahl: ['Hüte und Brillen', 'Schilder', 'Verkleidung'] },
  { titel: 'Hintergrund', wahl: ['Ohne', 'Pailletten', 'Blumenwand', 'Eigenes Motiv'] },
  { titel: 'Zusatz-Module', wahl: ['Online-Galerie', 'Live-Fotowand', 'Gästebuch'] },
  { titel: 'Aufbau und Lieferung', wahl: ['Abholung', 'Lieferung und Aufbau'], pflicht: true },
];

/** The list begins with its own title and an empty group. */
const VOR_DEN_VORLAGEN = 2;

/**
 * Used directly as the callback of map in neueGruppe, so a second parameter here would receive the
 * index. Price and percentage start as empty text, not as 0, because the draft keeps what is
 * typed.
 */
const neueWahl = (titel = ''): Wahlentwurf => ({
  id: `w_${kurzId()}`,
  titel,
  text: '',
  preis: '',
  prozent: '',
  artikel: '',
  menge: 1,
  bild: '',
});

/**
 * With a template, its choices become rows at once; without one, the group starts with a single
 * unnamed choice. "Laufzeit" gives a mandatory group with three choices of which one can be taken,
 * "Deko-Set" an optional one with four that combine.
 */
function neueGruppe(vorlage?: (typeof VORLAGEN)[number]): Gruppe {
  const { titel = '', wahl = [''], pflicht = false } = vorlage ?? {};
  // The check for a template matters: pflicht falls back to false for an empty group too, which
  // would otherwise start out as one that allows several choices.
  const mehrfach = vorlage !== undefined && !pflicht;
  return { id: `opt_${kurzId()}`, titel, text: '', pflicht, mehrfach, wahl: wahl.map(neueWahl) };
}

/**
 * The row writes straight into the choice it was given and then calls geaendert. Removing is left
 * to the caller, because the list belongs to the group.
 */
function wahlzeile(
  wahl: Wahlentwurf,
  artikel: readonly Artikel[],
  paketCent: number,
  { geaendert, weg }: { geaendert: () => void; weg: () => void },
) {
  // Stores the raw text. It is read as a number only when the surcharge is shown or the package is
  // put together for saving, so a lone minus sign survives while somebody types. The select uses
  // this too, since only its value is read.
  const setzen = (name: 'titel' | 'preis' | 'prozent' | 'artikel') => (e: Event) => {
    wahl[name] = (e.target as HTMLInputElement).value;
    geaendert();
  };
  const bildWaehlen = async (e: Event) => {
    const eingabe = e.target as HTMLInputElement;
    // The file has to be taken out before the input is emptied, because emptying it clears its
    // file list as well.
    const [datei] = eingabe.files ?? [];
    // Without this, choosing the same file a second time would fire no change event, for instance
    // to retry after a failed upload.
    eingabe.value = '';
    if (!datei) return;
    try {
      // The choice gets its new picture only once the upload is through. If that fails, the old
      // picture stays and the draft does not count as changed.
      wahl.bild = await bildHochladen(datei, 'option');
      geaendert();
    } catch (fehler) {
      meldung(grundVon(fehler), 'fehler');
    }
  };
  const name = wahl.titel || 'Wahl';
  // The inputs use live, which compares with what the field holds now and not with what was drawn
  // last. The line at the bottom is worked out again at each drawing, so the surcharge follows the
  // typing.
  return html`<li>
    <label class="wahlbild" title=${wahl.bild ? 'Bild ersetzen' : 'Bild hinzufügen'}>
      ${wahl.bild ? html`<img src=${bildadresse(wahl.bild)} alt="">` : html`<span>+ Bild</span>`}
      <input type="file" accept=${BILDARTEN} aria-label="${name}: Bild" @change=${bildWaehlen}>
    </label>
    <input maxlength="60" placeholder="z. B. 6 Stunden" aria-label="Wahl"
      .value=${live(wahl.titel)} @input=${setzen('titel')}>
    <input placeholder="± €" aria-label="${name}: Aufpreis in Euro"
      .value=${live(wahl.preis)} @input=${setzen('preis')}>
    <input placeholder="± %" aria-label="${name}: Aufpreis in Prozent"
      .value=${live(wahl.prozent)} @input=${setzen('prozent')}>
    <select aria-label="${name}: Artikel dazu" @change=${setzen('artikel')}>
      <option value="">kein Artikel</option>
      ${artikel.map((a) => html`<option value=${a.id} .selected=${a.id === wahl.artikel}>${a.name}</option>`)}
    </select>
    <button type="button" class="knopf knopf--still knopf--symbol" aria-label="${name} entfernen"
      @click=${weg}>×</button>
    <small>${aufpreistext(wahl, paketCent)}</small>
  </li>`;
}

function gruppenfelder(
  gruppe: Gruppe,
  artikel: readonly Artikel[],
  paketCent: number,
  { geaendert, weg }: { geaendert: () => void; weg: () => void },
) {
  // Changes the group in place. The chips, the removal of a group and the list of options all
  // compare by object, so a copy would no longer be recognised as the open group.
  const setzen = (neu: Partial<Gruppe>) => {
    Object.assign(gruppe, neu);
    geaendert();
  };
  const schalter = (titel: string, name: 'pflicht' | 'mehrfach') =>
    feld({ art: 'schalter', titel }, gruppe[name], (an) => setzen({ [name]: an === true }));
  const zeile = (wahl: Wahlentwurf) =>
    wahlzeile(wahl, artikel, paketCent, {
      geaendert,
      // Compares objects, not titles: of two choices with the same name, only the one clicked
      // goes. When the last one goes, the group counts as incomplete and the warning appears.
      weg: () => setzen({ wahl: gruppe.wahl.filter((w) => w !== wahl) }),
    });
  // The rows are keyed by the choice object itself, so a row's fields stay with their choice when
  // one above it is removed.
  return html`<div class="gruppe">
    ${feld({ art: 'text', titel: 'Name der Gruppe', laenge: 60 }, gruppe.titel, (titel) =>
      setzen({ titel: String(titel) }),
    )}
    ${schalter('Pflicht: eins muss gewählt sein', 'pflicht')}
    ${schalter('Mehrere gleichzeitig wählbar', 'mehrfach')}
    <ul class="wahlen">${repeat(gruppe.wahl, (wahl) => wahl, zeile)}</ul>
    <div class="knoepfe">
      <button type="button" class="knopf knopf--umriss" ?disabled=${gruppe.wahl.length >= HOECHSTENS}
        @click=${() => setzen({ wahl: [...gruppe.wahl, neueWahl()] })}>+ Wahl</button>
      <button type="button" class="knopf knopf--still" @click=${weg}>Gruppe löschen</button>
    </div>
    ${
      vollstaendig(gruppe)
        ? nothing
        : html`<p class="hinweis hinweis--warn">Ohne Namen und mindestens eine benannte Wahl wird diese Gruppe nicht gespeichert.</p>`
    }
    <p class="leise">Aufpreis in Euro (negativ = Nachlass) oder in Prozent vom Paketpreis. Leer heißt: inklusive. Wird gespeichert mit „Speichern“ unten.</p>
  </div>`;
}

export function optionsfelder(
  entwurf: Paketentwurf,
  artikel: readonly Artikel[],
  paketCent: number,
  geaendert: () => void,
) {
  const { optionen } = entwurf;
  // Falls back to the first group when no id matches, as in a fresh draft or after the open group
  // was deleted. It is undefined only when there are no groups, and then the hint is drawn.
  const gruppe = optionen.find(({ id }) => id === entwurf.offen) ?? optionen[0];
  const dazu = (e: Event) => {
    const liste = e.target as HTMLSelectElement;
    // Position 0 is the list's own title and 1 the empty group. Position 3 gives VORLAGEN[1],
    // "Drucke"; position 1 gives VORLAGEN[-1], which is undefined and so makes an empty group. The
    // options below must keep the order of VORLAGEN.
    const neu = neueGruppe(VORLAGEN[liste.selectedIndex - VOR_DEN_VORLAGEN]);
    // Back to the title, so that the list reads as a button again and the same template can be
    // chosen twice in a row.
    liste.selectedIndex = 0;
    optionen.push(neu);
    entwurf.offen = neu.id;
    geaendert();
    // Comes after geaendert, since the new group's fields must be in the page before the first of
    // them can take the focus.
    liste.closest('.optionen')?.querySelector<HTMLInputElement>('.gruppe input')?.focus();
  };
  const weg = () => {
    // Puts a new array into the draft and leaves offen alone; the id it holds then matches
    // nothing, and the first remaining group opens.
    entwurf.optionen = optionen.filter((g) => g !== gruppe);
    geaendert();
  };
  const oeffnen = (id: string) => {
    entwurf.offen = id;
    geaendert();
  };

  // The open group is keyed by its id, so switching groups builds its fields anew instead of
  // reusing inputs that still hold the focus or state of another group.
  return html`<section class="optionen">
    <h3>Optionen, die der Kunde wählt <small>nur auf deiner Webseite</small></h3>
    <div class="chips">
      ${optionen.map(
        (g) => html`<button type="button" aria-pressed=${g === gruppe ? 'true' : 'false'}
          @click=${() => oeffnen(g.id)}>${g.titel || 'Ohne Namen'} · ${g.wahl.length}</button>`,
      )}
      <select aria-label="Gruppe hinzufügen" ?disabled=${optionen.length >= HOECHSTENS} @change=${dazu}>
        <option>+ Gruppe …</option>
        <option>Leere Gruppe</option>
        ${VORLAGEN.map(({ titel }) => html`<option>${titel}</option>`)}
      </select>
    </div>
    ${
      gruppe
        ? keyed(gruppe.id, gruppenfelder(gruppe, artikel, paketCent, { geaendert, weg }))
        : html`<p class="leise">Noch keine Optionen. Mit „+ Gruppe“ zum Beispiel Laufzeit, Drucke oder Requisiten anlegen. Preise trägst du selbst ein.</p>`
    }
  </section>`;
}
