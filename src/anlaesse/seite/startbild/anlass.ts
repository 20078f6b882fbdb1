/*
 * Lets the operator search for an occasion and apply it to the start screen settings. `treffer`
 * picks the occasions from the search word or the open group, `anlass` draws them as buttons, and
 * a press goes to `uebernehmen`, which replaces the current state. The word and the group live in
 * module variables outside that state, so a change to them has to call `neuZeichnen` itself.
 */
import { html, nothing } from 'lit-html';
import { feld, wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import {
  ANLAESSE,
  type Anlass,
  finde,
  GRUPPEN,
  type Gruppe,
  NAMEN,
} from '../../gemeinsam/anlaesse.ts';
import { mitAnlass } from '../../gemeinsam/startbild.ts';
import { hinweis } from './felder.ts';
import { figurenSortieren } from './figuren.ts';
import { sagen } from './sagen.ts';
import { ersetzen, jetzt, neuZeichnen } from './verlauf.ts';

/**
 * Caps the buttons for a search and for an open group alike.
 */
const HOECHSTENS = 24;
/** Where a long name may break: at the seam of its words. */
const NAHT =
  /([a-zäöüß]{3})(?=geburtstag|abschied|party|fest|hochzeit|feier|abend|weihe|empfang|treffen|gesellen|raschungs|firmation)/gi;

let suche = '';
/**
 * Undefined means that nobody has picked a group; the chosen occasion's group then stands in, and
 * failing that the first one in `GRUPPEN`.
 */
let gruppe: Gruppe | undefined;

/** The group of the chosen occasion opens with the page. */
export const gruppeOeffnen = (): void => {
  gruppe = finde(jetzt().anlass)?.gruppe;
};

/**
 * A search word outranks the group and looks through all occasions; a word of blanks counts as
 * none. That is why picking a group in `anlass` also empties `suche`: otherwise the word would
 * still decide the result.
 */
function treffer(): readonly Anlass[] {
  const wort = suche.trim().toLowerCase();
  const offen = gruppe ?? finde(jetzt().anlass)?.gruppe ?? GRUPPEN[0][0];
  const passt = (a: Anlass) => (wort ? a.name.toLowerCase().includes(wort) : a.gruppe === offen);
  return ANLAESSE.filter(passt).slice(0, HOECHSTENS);
}

/**
 * An id that `finde` does not know changes nothing. Otherwise the new state is built from the
 * current one and put in place before the figures are sorted.
 */
function uebernehmen(id: string): void {
  const anlass = finde(id);
  if (!anlass) return;
  ersetzen(mitAnlass(jetzt(), anlass));
  figurenSortieren();
  sagen('Anlass übernommen, noch nicht gespeichert.');
}

/**
 * Sums up the current settings, not just the occasion, so later changes to the scene or countdown
 * show here too. An id without an entry in `NAMEN` appears as it is.
 */
function stand(): string {
  const { anlass, optik, willkommen, countdownStyle, countdownDesign, partikel } = jetzt();
  const gewaehlt = finde(anlass);
  if (!gewaehlt) return 'Kein Anlass gewählt.';
  const name = (art: keyof typeof NAMEN, id: string) =>
    (NAMEN[art] as Record<string, string>)[id] ?? id;
  const effekt = partikel.enabled ? `Effekt ${name('partikel', partikel.stil)}` : 'kein Effekt';
  return (
    `Gewählt: ${gewaehlt.name}. Optik ${name('optik', optik)}, ` +
    `Szene ${name('szene', willkommen.szene)}, Countdown ${name('countdown', countdownStyle)} ` +
    `mit ${name('cheese', countdownDesign.cheese)}, ${effekt}.`
  );
}

/**
 * The soft hyphen from `NAHT` goes into the button label alone: "Sommerfest" may break before
 * "fest", while the search still compares the plain name.
 */
export function anlass() {
  const gefunden = treffer();
  return html`<section class="karte">
    <h2>Anlass</h2>
    ${feld({ art: 'text', titel: 'Suchen', beispiel: 'z. B. Hochzeit' }, suche, (wort) => {
      suche = String(wort);
      neuZeichnen();
    })}
    ${feld(
      { art: 'wahl', titel: 'Art der Feier', optionen: GRUPPEN, liste: true },
      gruppe ?? finde(jetzt().anlass)?.gruppe ?? GRUPPEN[0][0],
      (neu) => {
        gruppe = neu as Gruppe;
        suche = '';
        neuZeichnen();
      },
    )}
    <div class="chips" role="group" aria-label="Anlass">${wahlknoepfe(
      gefunden.map(({ id, name }) => [id as string, name.replace(NAHT, '$1\u00AD')] as const),
      jetzt().anlass,
      uebernehmen,
    )}</div>
    ${
      gefunden.length > 0
        ? nothing
        : hinweis(
            `Kein Anlass mit „${suche.trim()}". Such nach einem anderen Wort oder wähl oben eine Art der Feier.`,
          )
    }
    <p class="leise" role="status">${stand()}</p>
  </section>`;
}
