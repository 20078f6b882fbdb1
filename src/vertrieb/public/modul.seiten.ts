/*
 * Builds the modul.html shell, whose main holds only a noscript list of the modules until a script
 * takes over. Each card joins price and name from MODULE with the lead from INHALT under the same
 * slug, so a module without an entry there throws while the page is built.
 */
import { html } from '../../gemeinsam/markup.ts';
import { knoepfe, teil } from '../gemeinsam/bausteine.ts';
import { eur, MODULE } from '../gemeinsam/daten.ts';
import { INHALT } from '../gemeinsam/modulinhalt.ts';
import { textkarten } from '../gemeinsam/modulseite.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/** Only a script can tell which module the address names; without one, all of them stand here. */
const alle = html`<noscript><section class="vl-sec"><h1 class="vl-titel-1">Alle Module</h1></section>${teil(
  {},
  textkarten(
    MODULE.map(({ slug, name, preis }) => ({
      marke: `ab ${eur(preis)}/Monat`,
      titel: name,
      text: INHALT[slug]!.lead,
    })),
  ),
  html`<br>`,
  knoepfe([
    ['14 Tage kostenlos testen', '/kontakt'],
    ['Preise', '/preise'],
  ]),
)}</noscript>`;

export default {
  'modul.html': werbeseite({
    titel: 'Modul – velmaris',
    beschreibung: 'Ein Modul von velmaris: was es tut, was es kostet, woran ihr denken müsst.',
    rahmen: 'schale',
    inhalt: html`<main id="seite">${alle}</main>`,
  }),
};
