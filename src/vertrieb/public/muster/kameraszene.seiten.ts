/** The page as a photo booth, and the booth taken apart. */
import { html, Markup } from '../../../gemeinsam/markup.ts';
import { teil } from '../../gemeinsam/bausteine.ts';
import { werbeseite } from '../../gemeinsam/seite.ts';

/**
 * One record feeds both the drawing and the legend. All positions are units of the 600 by 490
 * viewBox.
 */
interface Bauteil {
  name: string;
  text: string;
  /** Where it sits in the booth, and how far it moves when the booth is taken apart. */
  mitte: readonly [x: number, y: number];
  /**
   * Used to set the number above the part: half of it is the way from the middle to the top edge.
   */
  hoehe: number;
  weg: readonly [x: number, y: number];
  /**
   * SVG drawn at the assembled position. mitte and hoehe repeat its geometry by hand, so change
   * them together: the screen's rect starts at y 184 and is 116 high, which puts its middle at 184
   * + 58 = 242.
   */
  form: string;
}

/**
 * The order is part of the data: the housing must come first, and the position gives each part its
 * number. The keys link a part in the drawing (data-teil) with its legend entry (data-pos).
 */
const TEILE: Record<string, Bauteil> = {
  gehaeuse: {
    name: 'Gehäuse',
    text: 'Trägt alles und lässt sich zu zweit heben.',
    mitte: [300, 255],
    hoehe: 390,
    weg: [0, 0],
    form: '<rect x="190" y="60" width="220" height="390" rx="26" fill="#24242d"/>',
  },
  licht: {
    name: 'Licht',
    text: 'Weich und von vorn, damit niemand blinzelt.',
    mitte: [300, 92],
    hoehe: 24,
    weg: [-207, -20],
    form: '<rect x="212" y="80" width="176" height="24" rx="12" fill="#ffc857"/>',
  },
  kamera: {
    name: 'Kamera',
    text: 'Webcam oder Spiegelreflex.',
    mitte: [300, 140],
    hoehe: 48,
    weg: [170, -10],
    form: '<circle cx="300" cy="140" r="24" fill="#0b0b0f" stroke="#a5a2ab" stroke-width="4"/><circle cx="300" cy="140" r="9" fill="#6c5ce7"/>',
  },
  schirm: {
    name: 'Bildschirm',
    text: 'Ein großer Knopf, ein Countdown, ein Ergebnis.',
    mitte: [300, 242],
    hoehe: 116,
    weg: [-207, 10],
    form: '<rect x="212" y="184" width="176" height="116" rx="10" fill="#6c5ce7"/><circle cx="300" cy="242" r="26" fill="#ffc857"/>',
  },
  rechner: {
    name: 'Rechner',
    text: 'Hier läuft velmaris, ohne Netz, den ganzen Abend.',
    mitte: [300, 337],
    hoehe: 38,
    weg: [200, -20],
    form: '<rect x="222" y="318" width="156" height="38" rx="8" fill="#38b6a5"/><circle cx="358" cy="337" r="5" fill="#fff"/>',
  },
  drucker: {
    name: 'Drucker',
    text: 'Zehn Sekunden später hält der Gast sein Bild.',
    mitte: [300, 400],
    hoehe: 56,
    weg: [-205, 40],
    form: '<rect x="216" y="372" width="168" height="56" rx="8" fill="#d6d3cc"/><rect x="238" y="394" width="124" height="7" rx="3" fill="#14141a"/>',
  },
};

/**
 * The group stays where form draws it; the offset is only written down as data-dx and data-dy.
 * Markup wraps the string so that its tags stand as SVG and not as text, so form should remain
 * fixed text.
 */
const gruppe = ([id, { form, weg }]: readonly [string, Bauteil]) =>
  html`<g class="teil" data-teil="${id}" data-dx="${weg[0]}" data-dy="${weg[1]}">${new Markup(form)}</g>`;

/**
 * Small l is relative in a path, so weg goes in unchanged: the camera's line starts at 300, 140
 * and ends at 470, 130.
 */
const fuehrung = ({ mitte: [x, y], weg: [dx, dy] }: Bauteil) =>
  html`<path class="fuehrung" d="M${x} ${y}l${dx} ${dy}" stroke="#85838b" stroke-width="2" stroke-dasharray="5 5"/>`;

/**
 * Numbers are placed for the booth taken apart, since weg is already added in.
 */
const nummer = ({ hoehe, mitte: [x, y], weg: [dx, dy] }: Bauteil, n: number) => {
  // For the light: 92 - 20 - 12 - 22 = 38. Its moved top edge is at 60 and the circle of radius 15
  // reaches down to 53, which leaves a gap of 7.
  const oben = y + dy - hoehe / 2 - 22;
  // Text sits on its baseline, so 5 more units bring the digit to the middle of the circle.
  return html`<g class="pos"><circle cx="${x + dx}" cy="${oben}" r="15" fill="#14141a"/><text x="${x + dx}" y="${oben + 5}" text-anchor="middle" fill="#fff" font-size="15" font-weight="700">${n + 1}</text></g>`;
};

const [kasten, ...inneres] = Object.entries(TEILE);
/**
 * SVG paints in document order: housing, dashed lines, inner parts, numbers. Were the housing
 * drawn later, it would cover the parts inside it.
 */
const zeichnung = html`<svg data-explosion viewBox="0 0 600 490" role="img" aria-label="Die Fotobox und ihre Teile">${kasten && gruppe(kasten)}${inneres.map(([, teil]) => fuehrung(teil))}${inneres.map(gruppe)}${Object.values(TEILE).map(nummer)}</svg>`;

/**
 * playsinline keeps phone browsers from opening the video in full screen, and muted helps it to
 * start without a further tap.
 */
const geraet = html`<div class="geraet" data-booth>
<div class="sucher"><video muted playsinline aria-label="Bild der Kamera"></video><span class="zaehler" aria-hidden="true">3</span></div>
<figure class="abzug"><canvas width="720" height="720" role="img" aria-label="Abzug"></canvas><figcaption>velmaris · Probe</figcaption></figure>
<div class="geraet__fuss"><button type="button" class="vl-btn vl-btn--primary vl-btn--touch ausloeser"><span data-text>Foto machen</span></button><p class="ausloeser-hinweis" role="status">Der Browser fragt nach der Kamera. Sie ist nur für diese eine Aufnahme an.</p></div>
</div>`;

/**
 * The legend runs over TEILE in the same order as the numbers, so the list's own counting matches
 * the drawing. tabindex lets the keyboard reach entries that would otherwise take no focus.
 */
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
