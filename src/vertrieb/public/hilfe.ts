/** The operator's help: a topic or a search on the left, the ways that are needed in a hurry beside it. */
import { html, nothing, render } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { bau, element } from '../../seite/bau.ts';
import { reiterVerbinden } from '../../seite/reiterleiste.ts';
import { type Hilfegruppe, hilfeFinden, hilfezahl, zerlegen } from '../gemeinsam/hilfe.ts';

HuelleCockpit({ titel: 'Hilfe', beiwerk: 'Antworten zur Box' });

/**
 * Number of the first tab. Group tabs count from 1, so tab n shows `gruppen[n - 1]`.
 */
const ALLE = 0;
const liste = element('liste');

const hinweis = (text: string) => html`<p class="hinweis hi-leer">${text}</p>`;

/**
 * Relies on `zerlegen` putting the hits at odd places: the pieces "Der ", "Druck", "er" get a mark
 * around the middle one.
 */
const markiert = (text: string, suche: string) =>
  zerlegen(text, suche).map((teil, n) => (n % 2 ? html`<mark>${teil}</mark>` : teil));

function hilfe(gruppen: readonly Hilfegruppe[]) {
  const suche = element<HTMLInputElement>('suche');
  const alle = hilfezahl(gruppen);
  let thema = 1;

  function zeichnen() {
    const wort = suche.value.trim();
    // Topic 3 becomes `slice(2, 3)`, a list of one group, so one topic and all topics take the
    // same path.
    const gezeigt = hilfeFinden(thema === ALLE ? gruppen : gruppen.slice(thema - 1, thema), wort);
    const zahl = hilfezahl(gezeigt);
    const erster = gezeigt[0]?.artikel[0];
    // With a search word the first hit is open and the others are closed. `live` compares with the
    // element itself, since a reader can toggle `details` without lit noticing.
    const gruppe = ({ name, artikel }: Hilfegruppe) =>
      html`${thema === ALLE ? html`<h2 class="hi-gruppe">${name}</h2>` : nothing}${artikel.map(
        (a) => html`<details class="hi-art" .open=${live(wort !== '' && a === erster)}>
          <summary>${markiert(a.q, wort)}</summary><p>${markiert(a.a, wort)}</p></details>`,
      )}`;
    const nichts = `Nichts gefunden zu „${wort}“. Versuch ein anderes Wort oder wähle oben „Alle“.`;
    render(zahl === 0 ? hinweis(nichts) : gezeigt.map(gruppe), liste);
    element('treffer').textContent =
      wort || thema !== ALLE
        ? `${zahl} ${zahl === 1 ? 'Antwort' : 'Antworten'}`
        : `${alle} Antworten in ${gruppen.length} Themen`;
  }

  const reiter = [
    ['Alle', alle] as const,
    ...gruppen.map((g) => [g.name, g.artikel.length] as const),
  ];
  const knoepfe = reiter.map(([name, zahl]) =>
    bau('button', { type: 'button', role: 'tab' }, name, ' ', bau('small', {}, String(zahl))),
  );
  element('themen').append(...knoepfe);
  const waehlen = reiterVerbinden(knoepfe, (n) => {
    thema = n;
    zeichnen();
  });

  // Typing searches all topics, whichever tab was chosen. Clearing the field redraws and stays on
  // the current tab.
  suche.addEventListener('input', () => {
    if (suche.value.trim()) waehlen(ALLE);
    else zeichnen();
  });
  // The field is filled before `waehlen`, because drawing reads it. Without `q` the first topic
  // opens; an empty `?q=` already leads to "Alle".
  const frage = new URLSearchParams(location.search).get('q');
  suche.value = frage ?? '';
  waehlen(frage === null ? 1 : ALLE);
}

// A missing list and an empty one both end at the notice.
if (window.vlHilfe?.length) hilfe(window.vlHilfe);
else {
  render(hinweis('Die Hilfetexte konnten nicht geladen werden (/vl/hilfe-inhalt.js fehlt)'), liste);
}
