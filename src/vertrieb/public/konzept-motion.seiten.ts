/** The landing page as a poster: few words, and everything moves. */
import { html } from '../../gemeinsam/markup.ts';
import { knoepfe, zeilen } from '../gemeinsam/bausteine.ts';
import { werbeseite } from '../gemeinsam/seite.ts';
import { KNOPF_ZUGANG } from '../gemeinsam/wege.ts';

/**
 * Each line gets an outer and an inner element, so the inner one can be moved against the outer.
 * The blank after each span keeps the lines apart as text: "Drücken. Lachen. Mitnehmen."
 */
const bogen = (zeilen: readonly string[]) =>
  zeilen.map((zeile) => html`<span class="ln"><i>${zeile}</i></span> `);

/**
 * The canvas has twice as many pixels each way as it takes up on the page, which keeps it sharp on
 * dense screens. [320, 213] is shown at 160 by 107 px, as 106.5 is rounded up. Only the height is
 * rounded, so widths should be even.
 */
const blatt = (id: string, [b, h]: readonly [number, number]) =>
  html`<canvas id="${id}" width="${b}" height="${h}" style="width:${b / 2}px;height:${Math.round(h / 2)}px"></canvas>`;

/**
 * Printed as vor, ziel, nach: the third entry reads "<10 s". Without vor the data-prefix attribute
 * is left out altogether.
 */
const ZAHLEN = [
  { ziel: 0, nach: ' €', was: 'in der Einführungsphase' },
  { ziel: 13, nach: '+', was: 'Module, einzeln zu haben' },
  { ziel: 10, vor: '<', nach: ' s', was: 'vom Blitz bis zum Abzug' },
  { ziel: 100, nach: ' %', was: 'deine Marke' },
];

/**
 * The export prints the list twice in a row, so the second run can follow the first without a gap.
 */
const BAND = ['Foto', 'Streifen', 'GIF', 'Boomerang', 'Foto-Wall', 'Gästebuch', 'Galerie'];

/**
 * The figures stand in the markup with their final values, and konzept-motion.ts starts the motion
 * only if a frame is drawn, so the page has to read correctly while standing still. Moving
 * decoration is marked aria-hidden.
 */
export default {
  'konzept-motion.html': werbeseite({
    titel: 'Fotobox-Software in Bewegung – Velmaris',
    beschreibung: 'Die Fotobox-Software als Plakat: echte Vorlagen, wenige Worte, viel Bewegung.',
    rahmen: 'zugang',
    nichtSuchen: true,
    kopf: html`<script type="module" src="/vorlagen-fertige.js"></script>`,
    inhalt: html`<div id="pre" aria-hidden="true"><b>${[...'velmaris'].map((buchstabe) => html`<i>${buchstabe}</i>`)}</b><span id="cnt">0%</span></div>
<div class="vl-sec vl-sec--ink hero"><p class="vl-eyebrow tag">Fotobox-Software</p><h1>${bogen(['Drücken.', 'Lachen.', 'Mitnehmen.'])}</h1><div class="sub"><p class="vl-lead rv">Die Box macht den Abend allein. Du baust sie auf und feierst mit.</p><div class="rv">${knoepfe(
      [
        ['Zugang anfragen', KNOPF_ZUGANG[1]],
        ['Live-Demo', '/demo.html'],
      ],
    )}</div></div>
<div class="flug" aria-hidden="true"><div class="fl fl1">${blatt('f1', [170, 510])}</div><div class="fl fl2">${blatt('f2', [300, 200])}</div><div class="fl fl3">${blatt('f3', [150, 450])}</div></div></div>
<div class="laufband" aria-hidden="true"><div>${[0, 1].map(() => BAND.map((wort) => html`<span>${wort}</span>`))}</div></div>
<section class="vl-sec vl-sec--white"><div class="vl-kopf"><h2 class="vl-titel-2 rv">Echte Vorlagen. Keine Attrappen.</h2><p class="vl-lead rv">Diese Abzüge malt gerade die Software selbst, hier in deinem Browser.</p></div><div class="blaetter" aria-hidden="true">${blatt('p1', [160, 480])}${blatt('p2', [320, 213])}${blatt('p3', [160, 480])}${blatt('p4', [320, 213])}</div></section>
<section class="vl-sec vl-sec--ink"><div class="nums">${ZAHLEN.map(({ nach, vor = '', was, ziel }) => html`<div><b data-count="${ziel}" data-suffix="${nach}"${vor && html` data-prefix="${vor}"`}>${vor}${ziel}${nach}</b><span>${was}</span></div>`)}</div></section>
<section class="vl-sec vl-sec--white ablauf">${zeilen([
      ['Aufbauen', 'Strom an, Testfoto, fertig.'],
      ['Feiern', 'Die Gäste drücken selbst, die Box druckt und verteilt.'],
      ['Mitnehmen', 'Alle Bilder in einer Datei, die Galerie unter einer Adresse.'],
    ])}</section>
<section class="vl-sec vl-sec--amber poster"><h2>${bogen(['Am Samstag', 'ist doch', 'eine Feier.'])}</h2>${knoepfe([['Gratis-Zugang anfragen', KNOPF_ZUGANG[1]]])}</section>`,
  }),
};
