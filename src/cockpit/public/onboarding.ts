/*
 * Draws a checklist of setup steps with a progress ring and repeats its check through
 * solangeSichtbar. Each round, pruefen reads the box's sources, turns every entry of SCHRITTE into
 * a Zeile and hands the list to zeichnen, which renders the page and returns the number of
 * finished steps. Only bisher carries that number into the next round, so that a rise can be
 * announced.
 */
import { html, nothing, render } from 'lit-html';
import { antwortfolge } from '../../seite/antwortfolge.ts';
import { element } from '../../seite/bau.ts';
import { solangeSichtbar } from '../seite/frisch.ts';
import { meldung } from '../seite/meldung.ts';
import { ohneToteLinks } from '../seite/mitdenken/mitdenken.ts';
import { quellen } from '../seite/mitdenken/quellen.ts';
import { SCHRITTE, type Schritt } from '../seite/schritte.ts';
import { zeichen } from '../seite/symbole.ts';
import { HuelleCockpit } from './ui/huelle.ts';

HuelleCockpit({ titel: 'Erste Schritte', beiwerk: 'Bis zur ersten Feier' });

const TAKT = 8000;
/** Length of the ring. */
const RING = 263.9;

/**
 * Without a link, schrittzeile draws the row with no button.
 */
type Zeile = Omit<Schritt, 'erledigt' | 'link'> & { fertig: boolean; link?: string };

const schrittzeile = ({ titel, text, zeit, fertig, knopf, link, fenster }: Zeile) => html`
  <div class="k-schritt ${fertig ? 'erledigt' : ''}">
    ${zeichen('haken')}
    <div class="k-text">
      <b>${titel}</b>
      <span>${text} ${fertig ? nothing : html`<i>etwa ${zeit}</i>`}</span>
    </div>
    ${
      link &&
      html`<a class="knopf knopf--${fertig ? 'umriss' : 'haupt'}" href=${link}
        target=${fenster ? '_blank' : nothing} rel=${fenster ? 'noopener' : nothing}
        >${fertig ? 'Ansehen' : knopf}</a>`
    }
  </div>`;

function standworte(offen: number | undefined): [titel: string, text: string] {
  const unterwegs =
    'Erledigte Schritte erkennt die Seite von selbst — auch wenn du sie in einem anderen Fenster machst.';
  // Undefined means that nothing is known yet, which must not be mixed up with 0, where every step
  // is done.
  if (offen === undefined) return ['Wird geprüft …', unterwegs];
  return offen === 0
    ? [
        'Alles bereit. Viel Spaß bei der Feier!',
        'Vor jedem Event zeigt der „Event-Check“ in der Übersicht, ob alles läuft.',
      ]
    : [`Noch ${offen} Schritt${offen === 1 ? '' : 'e'} bis zur ersten Feier`, unterwegs];
}

function zeichnen(zeilen: readonly Zeile[] = []) {
  const fertig = zeilen.filter((zeile) => zeile.fertig).length;
  const alle = SCHRITTE.length;
  // An empty list comes only from the drawing before the first answer, so it counts as unknown
  // instead of as all steps open.
  const [titel, text] = standworte(zeilen.length > 0 ? alle - fertig : undefined);
  // The dash offset is the part of the ring left undrawn: with 3 of 4 steps done it is 263.9 * (1
  // - 3/4), about 66.
  render(
    html`<header class="k-einleitung">
        <h1>Erste Schritte</h1>
        <p>Sieben Schritte bis zur ersten Feier. Die Haken setzt die Box selbst, sobald ein Schritt wirklich erledigt ist — du musst nichts abhaken.</p>
      </header>
      <section class="karte fortschritt">
        <div class="ring">
          <svg viewBox="0 0 100 100" aria-hidden="true">
            <circle cx="50" cy="50" r="42"/>
            <circle cx="50" cy="50" r="42" stroke-dasharray=${RING} stroke-dashoffset=${RING * (1 - fertig / alle)}/>
          </svg>
          <b>${fertig}/${alle}</b>
        </div>
        <div role="status"><h2>${titel}</h2><p>${text}</p></div>
      </section>
      <div class="schritte">${zeilen.map(schrittzeile)}</div>`,
    element('seite'),
  );
  return fertig;
}

let bisher: number | undefined;
const neueFrage = antwortfolge();

async function pruefen() {
  // Taken before the first wait, so that zaehlt can tell after both waits whether this round may
  // still draw.
  const zaehlt = neueFrage();
  const stand = await quellen('s', 'gilt', 'stats', 'kamera', 'papier');
  // While the box does not answer, nobody knows what is done.
  if (!stand.s) return;
  // One result gives both flag and text: "X" becomes "Erledigt · X", while an empty result leaves
  // the step open with its own text.
  const zeilen = SCHRITTE.map(({ erledigt, ...schritt }): Zeile => {
    const ergebnis = erledigt(stand);
    return {
      ...schritt,
      text: ergebnis ? `Erledigt · ${ergebnis}` : schritt.text,
      fertig: Boolean(ergebnis),
    };
  });
  await ohneToteLinks(zeilen);
  if (!zaehlt()) return;
  const fertig = zeichnen(zeilen);
  // The first full round only sets bisher, so steps finished before the visit raise no message.
  // Going from 2 to 3 does; a fall is silent.
  if (bisher !== undefined && fertig > bisher) meldung('Schritt erledigt ✓');
  bisher = fertig;
}

zeichnen();
pruefen();
solangeSichtbar(TAKT, pruefen);
