/** The page as a photo booth, and the booth taken apart. */
import { html, Markup } from '../../../gemeinsam/markup.ts';
import { teil } from '../../gemeinsam/bausteine.ts';
import { werbeseite } from '../../gemeinsam/seite.ts';

interface Bauteil {
  name: string;
  text: string;
  /** Where it lies when the booth is taken apart, and where its number stands. */
  weg: readonly [x: number, y: number];
  nummer: readonly [x: number, y: number];
  form: string;
}

const TEILE: Record<string, Bauteil> = {
  gehaeuse: {
    name: 'Gehäuse',
    text: 'Trägt alles und lässt sich zu zweit heben.',
    weg: [0, 0],
    nummer: [300, 470],
    form: '<rect x="190" y="60" width="220" height="390" rx="26" fill="#24242d"/>',
  },
  licht: {
    name: 'Licht',
    text: 'Weich und von vorn, damit niemand blinzelt.',
    weg: [-150, -20],
    nummer: [72, 80],
    form: '<rect x="212" y="80" width="176" height="24" rx="12" fill="#ffc857"/>',
  },
  kamera: {
    name: 'Kamera',
    text: 'Webcam oder Spiegelreflex.',
    weg: [170, -10],
    nummer: [530, 140],
    form: '<circle cx="300" cy="140" r="24" fill="#0b0b0f" stroke="#a5a2ab" stroke-width="4"/><circle cx="300" cy="140" r="9" fill="#6c5ce7"/>',
  },
  schirm: {
    name: 'Bildschirm',
    text: 'Ein großer Knopf, ein Countdown, ein Ergebnis.',
    weg: [-168, 10],
    nummer: [22, 250],
    form: '<rect x="212" y="184" width="176" height="116" rx="10" fill="#6c5ce7"/><circle cx="300" cy="242" r="26" fill="#ffc857"/>',
  },
  rechner: {
    name: 'Rechner',
    text: 'Hier läuft velmaris, ohne Netz, den ganzen Abend.',
    weg: [170, -20],
    nummer: [574, 320],
    form: '<rect x="222" y="318" width="156" height="38" rx="8" fill="#38b6a5"/><circle cx="358" cy="337" r="5" fill="#fff"/>',
  },
  drucker: {
    name: 'Drucker',
    text: 'Zehn Sekunden später hält der Gast sein Bild.',
    weg: [-150, 40],
    nummer: [38, 430],
    form: '<rect x="216" y="372" width="168" height="56" rx="8" fill="#d6d3cc"/><rect x="238" y="394" width="124" height="7" rx="3" fill="#14141a"/>',
  },
};

const zeichnung = html`<svg data-explosion viewBox="0 0 600 500" role="img" aria-label="Die Fotobox und ihre Teile">${Object.entries(
  TEILE,
).map(
  (
    [
      id,
      {
        form,
        nummer: [x, y],
        weg: [dx, dy],
      },
    ],
    n,
  ) =>
    html`<g class="teil" data-teil="${id}" data-dx="${dx}" data-dy="${dy}">${new Markup(form)}</g><g class="pos"><circle cx="${x}" cy="${y}" r="15" fill="#14141a"/><text x="${x}" y="${y + 5}" text-anchor="middle" fill="#fff" font-size="15" font-weight="700">${n + 1}</text></g>`,
)}</svg>`;

const geraet = html`<div class="geraet" data-booth>
<div class="sucher"><video muted playsinline aria-label="Bild der Kamera"></video><span class="zaehler" aria-hidden="true">3</span></div>
<figure class="abzug"><canvas width="720" height="720" role="img" aria-label="Abzug"></canvas><figcaption>velmaris · Probe</figcaption></figure>
<div class="geraet__fuss"><button type="button" class="vl-btn vl-btn--primary vl-btn--touch ausloeser"><span data-text>Foto machen</span></button><p class="ausloeser-hinweis" role="status">Der Browser fragt nach der Kamera. Sie ist nur für diese eine Aufnahme an.</p></div>
</div>`;

export default {
  'muster/kameraszene.html': werbeseite({
    titel: 'Die Seite als Fotobox – velmaris',
    beschreibung: 'Ein Foto mit der eigenen Kamera, und die Fotobox in Teilen.',
    nichtSuchen: true,
    inhalt: html`<div class="blitz" aria-hidden="true"></div><section class="vl-sec vl-sec--ink vl-sec--kompakt"><div class="vl-kopf"><h1 class="vl-titel-2">Diese Seite ist eine Fotobox</h1><p class="vl-lead">Drück auf den Auslöser. Das Bild bleibt in deinem Browser.</p></div>${geraet}</section>${teil(
      { grund: 'white', titel: 'Was in der Box steckt' },
      html`<div class="vl-duo">${zeichnung}<ol class="legende">${Object.entries(TEILE).map(
        ([id, { name, text }]) =>
          html`<li data-pos="${id}" tabindex="0"><b>${name}</b> ${text}</li>`,
      )}</ol></div>`,
    )}${teil({ titel: 'Noch ein Abschnitt', text: 'Damit sich die Seite weit genug rollen lässt.' })}`,
  }),
};
