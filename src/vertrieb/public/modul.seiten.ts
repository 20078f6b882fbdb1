import { html } from '../../gemeinsam/markup.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

export default {
  'modul.html': werbeseite({
    titel: 'Modul – velmaris',
    beschreibung: 'Ein Modul von velmaris: was es tut, was es kostet, woran ihr denken müsst.',
    rahmen: 'schale',
    inhalt: html`<main id="seite"></main>`,
  }),
};
