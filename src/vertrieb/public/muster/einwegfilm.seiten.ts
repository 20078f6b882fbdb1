/*
 * Builds a sample page with one empty section; its id demo is what einwegfilm.ts looks up to place
 * the camera.
 */
import { html } from '../../../gemeinsam/markup.ts';
import { werbeseite } from '../../gemeinsam/seite.ts';

export default {
  'muster/einwegfilm.html': werbeseite({
    titel: 'Einwegkamera zum Ausprobieren – velmaris',
    beschreibung: 'Ein Film zum Knipsen und Entwickeln, ganz in der Seite.',
    nichtSuchen: true,
    rahmen: 'schale',
    inhalt: html`<main><section class="vl-sec vl-sec--white" id="demo"></section></main>`,
  }),
};
