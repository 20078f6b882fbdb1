/** What moves on the public pages, each once. */
import { html } from '../../../gemeinsam/markup.ts';
import { bild, held, karten, teil } from '../../gemeinsam/bausteine.ts';
import { druckszene } from '../../gemeinsam/druckszene.ts';
import { werbeseite } from '../../gemeinsam/seite.ts';

/**
 * The name is only the middle of the path: tanz becomes /assets/web/foto-tanz-720.jpg.
 */
const foto = (name: string) => `/assets/web/foto-${name}-720.jpg`;

/**
 * The order counts, as the first entry is the one shown at the start.
 */
const SCHIRME = [
  ['Startbild', 'shot-booth-attract.png'],
  ['Vorlagen', 'shot-editor-vorlage.png'],
  ['Konsole', 'shot-konsole.png'],
] as const;

/**
 * Pictures and buttons come from two passes over the same list, so picture n belongs to button n.
 * The first of each is marked in the markup itself, which gives the page a chosen screen before a
 * script runs. aria-selected needs the word true or false, hence String().
 */
const schau = html`<div class="schau"><div class="schau-stapel">${SCHIRME.map(
  ([name, datei], n) =>
    html`<div class="schau-bild${n === 0 && ' ist-da'}"><img src="/assets/${datei}" alt="${name}"></div>`,
)}</div><div class="schau-waehler" role="tablist" aria-label="Bildschirm">${SCHIRME.map(
  ([name], n) =>
    html`<button type="button" role="tab" class="vl-btn vl-btn--ghost${n === 0 && ' ist-da'}" aria-selected="${String(n === 0)}">${name}</button>`,
)}</div></div>`;

/**
 * The photo models appears three times: on the screen, as the print and, marked neu, on the wall.
 * That makes one picture seem to travel from box to wall, so swap it in all three places. The name
 * check in the wall has to match too, or no picture is marked.
 */
const buehne = html`<div class="buehne3" data-buehne>
<div class="box3"><div class="box3__koerper"><i class="box3__licht"></i><div class="box3__schirm"><img src="${foto('models')}" alt="Gäste vor der Fotobox"><span class="zaehler3" aria-hidden="true">3</span><i class="blitz3"></i></div><i class="box3__schlitz"></i></div><div class="abzug3"><img src="${foto('models')}" alt="Der Abzug"></div></div>
<div class="wand3-gitter">${['tanz', 'unicorn', 'partydeko', 'props-glas', 'models', 'garland', 'fingerrahmen', 'booth-kiosk', 'sofortbilder'].map((name) => html`<img src="${foto(name)}" alt=""${name === 'models' && html` class="neu"`}>`)}</div>
<ol class="ablauf">${['Bereit', 'Countdown', 'Blitz', 'Abzug'].map((name) => html`<li class="ablauf-schritt">${name}</li>`)}</ol></div>`;

/**
 * Each section shows one kind of movement. The markup carries only classes and data attributes;
 * the scripts that move it are loaded by bewegung.ts.
 */
export default {
  'muster/bewegung.html': werbeseite({
    titel: 'Was sich bewegt – velmaris',
    beschreibung: 'Alle Bewegungen der öffentlichen Seiten auf einem Blatt.',
    nichtSuchen: true,
    inhalt: html`${[
      held({
        titel: 'Was sich bewegt',
        text: 'Roll langsam nach unten. Wer im Gerät weniger Bewegung eingestellt hat, sieht alles gleich fertig.',
      }),
      teil({ grund: 'white', titel: 'Bildschirme, die wechseln' }, schau),
      teil({ grund: 'ink', titel: 'Die Box arbeitet beim Rollen' }, buehne),
      teil(
        { titel: 'Teile, die auftauchen' },
        html`<div class="vl-raster">${['Eins', 'Zwei', 'Drei', 'Vier', 'Fünf', 'Sechs'].map((titel) => html`<div class="vl-karte mk-karte"><h3 class="vl-titel-3">${titel}</h3><p>Mit etwas Abstand zum Nachbarn.</p></div>`)}</div>`,
      ),
      teil(
        { grund: 'white', titel: 'Bilder, die sich entwickeln' },
        html`<div class="vl-duo"><div class="enthuellen">${bild({ src: foto('garland'), alt: 'Drei Freundinnen mit Blumenkränzen', breite: 720, hoehe: 480 })}</div>${druckszene}</div>`,
      ),
      html`<div class="apfel">${teil(
        { titel: 'Teile einer Produktseite' },
        html`<div class="kommt">${karten([{ titel: 'Kommt', text: 'Sobald man es sieht.' }])}</div>`,
        html`<div class="parallax" data-parallax="0.12" aria-hidden="true"><span class="vl-symbol">✦</span></div>`,
      )}</div>`,
    ]}`,
  }),
};
