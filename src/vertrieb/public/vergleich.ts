/*
 * Runs the theme and provider buttons of the comparison page. The state is the current theme and
 * the set of providers switched off; a click changes it, redraws the lists concerned and then puts
 * the focus back.
 */
import { element } from '../../seite/bau.ts';
import { anbieterVon, chips, THEMEN, zeilen } from '../gemeinsam/vergleich.ts';
import { beiKlick, fuellen } from '../seite/schleife.ts';
import { zeigen } from '../seite/stellen.ts';

const tabelle = element('tabelle');
const aus = new Set<string>();
let thema = THEMEN[0]!;

function themenZeichnen() {
  const namen = THEMEN.map(({ label }) => label);
  fuellen(
    'kategorien',
    chips(namen, (name) => name === thema.label),
  );
}

function gegnerZeichnen() {
  const namen = anbieterVon(thema);
  fuellen(
    'gegner',
    chips(namen, (name) => !aus.has(name)),
  );
  // Columns go by position: the first name belongs to a, the second to b. Switching one off sets a
  // class on the table and leaves the rows in place.
  ['a', 'b'].forEach((spalte, n) => {
    tabelle.classList.toggle(`ohne-${spalte}`, aus.has(namen[n] ?? ''));
  });
}

const fokus = (liste: string, n: number) =>
  document
    .querySelectorAll<HTMLElement>(`sc-for[data-vl-attr-list="${liste}"] > button`)
    [n]?.focus();

beiKlick('kategorien', (_, n) => {
  thema = THEMEN[n]!;
  themenZeichnen();
  // The count that fuellen returns decides whether the notice for an empty theme is shown.
  zeigen('nichts', fuellen('zeilen', zeilen(thema)) === 0);
  // Has to come after the redraw, because fokus looks up the button by its position in the
  // refilled list.
  fokus('kategorien', n);
});
beiKlick('gegner', ({ label }, n) => {
  const name = String(label);
  // Set.delete returns true if the name was there, so this one line toggles: the first click adds
  // the name, the second takes it out.
  if (!aus.delete(name)) aus.add(name);
  gegnerZeichnen();
  fokus('gegner', n);
});
// A row without a remark has nothing to unfold.
tabelle.addEventListener('click', (klick) => {
  // The listener sits on the table, so it also covers rows filled in later. closest is needed
  // because the click usually lands on a span inside the summary.
  if ((klick.target as Element).closest('.gegen__zeile:not(.mit) > summary'))
    klick.preventDefault();
});
themenZeichnen();
gegnerZeichnen();
