/** The start page. It stands twice in the tree: as itself, and as the pattern that editors open. */
import { html } from '../../gemeinsam/markup.ts';
import {
  aufruf,
  bild,
  held,
  karten,
  paar,
  punkte,
  schritte,
  teil,
  zahlen,
} from '../gemeinsam/bausteine.ts';
import { GERUEST, MODULE } from '../gemeinsam/daten.ts';
import { modulkarte } from '../gemeinsam/modulseite.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * The name is the middle part of the file name: 'tanz' becomes /assets/web/foto-tanz-720.jpg.
 * Width and height are the same for each picture, so a new file needs the format 720 by 480 to
 * match them. Without a caption the spread adds nothing, and the key `unterschrift` is then absent
 * altogether instead of being present as undefined.
 */
const foto = (name: string, alt: string, unterschrift?: string) =>
  bild({
    src: `/assets/web/foto-${name}-720.jpg`,
    alt,
    breite: 720,
    hoehe: 480,
    ...(unterschrift && { unterschrift }),
  });

/**
 * Film and still picture have separate names, because a clip may borrow any photo: `clip('neon',
 * 'fingerrahmen', 'Zeitlupe')` joins video-neon.mp4 with foto-fingerrahmen-720.jpg. Swapping the
 * first two arguments compiles, since both are strings, but points to other files. The title
 * serves as alternative text and as visible caption.
 */
const clip = (name: string, bildname: string, titel: string) =>
  bild({
    src: `/assets/web/foto-${bildname}-720.jpg`,
    clip: `/assets/web/video-${name}.mp4`,
    alt: titel,
    breite: 720,
    hoehe: 480,
    unterschrift: titel,
  });

/**
 * Title and text of each step, shown in this order. The heading of the section that uses the list
 * says "Vier Teile", so a fifth entry would need a new heading as well.
 */
const TEILE = [
  ['Kamera und Licht', 'Webcam oder Systemkamera, davor ein weiches Licht.'],
  ['Bildschirm', 'Ein großer Knopf, ein Countdown, ein Ergebnis.'],
  ['Rechner', 'Hier läuft velmaris. Ohne Netz, ohne Konto, den ganzen Abend.'],
  ['Drucker', 'Zehn Sekunden später hält der Gast sein Bild in der Hand.'],
] as const;

/**
 * Plain words for the moving band. They are not tied to the figures from GERUEST, so a new kind of
 * recording has to be added here by hand if it is to appear in the band.
 */
const LAUFBAND = [
  'Foto',
  'Streifen',
  'GIF',
  'Boomerang',
  'Clip',
  'Gästebuch',
  'Foto-Wall',
  'Galerie',
];

/**
 * The eight words are written twice, which gives sixteen spans in two equal halves; a band shifted
 * by exactly one half therefore looks the same as at the start. The numbers 0 and 1 only cause the
 * repetition and are not used. Screen readers skip the band, as it would read out the same words
 * twice.
 */
const laufband = html`<div class="laufband" aria-hidden="true"><div>${[0, 1].map(() => LAUFBAND.map((wort) => html`<span>${wort}</span>`))}</div></div>`;

/**
 * The body of the page, built once when the module loads and shared by both exported pages. The
 * figures at the top come from GERUEST, except the '0', which is written by hand, and pass through
 * `String` because `zahlen` is given text. `MODULE.slice(1, 8)` leaves out the first module and
 * takes the next seven; with the tile for all modules that makes eight, two full rows of four. The
 * count on that tile is `GERUEST.module`, not the length of the list, so the two have to be kept
 * in step.
 */
const inhalt = html`${[
  held({
    auge: 'SOFTWARE FÜR FOTOBOXEN',
    titel: 'Die Fotobox, die den Abend allein schafft',
    text: 'Aufnehmen, drucken, aufs Handy schicken, an die Wand werfen. Ihr baut sie auf und feiert mit.',
    knoepfe: [
      ['14 Tage kostenlos testen', '/kontakt'],
      ['System ansehen', '/system'],
    ],
    bild: bild({
      src: '/assets/web/foto-booth-kiosk-1600.jpg',
      alt: 'Drei Gäste lachen vor der Fotobox',
      breite: 1600,
      hoehe: 1066,
      art: 'abzug',
      schief: true,
      sofort: true,
    }),
  }),
  html`<div class="vl-sec kennzahlen">${zahlen([
    [String(GERUEST.aufnahmearten), 'Aufnahmearten'],
    [String(GERUEST.ausgabewege), 'Wege zum Gast'],
    [String(GERUEST.druckvorlagen), 'Druckvorlagen'],
    ['0', 'Klicks, bis sie nach einem Gast wieder bereit ist'],
  ])}</div>`,
  teil(
    { grund: 'white', titel: 'Nehmt die Software, oder gleich die ganze Box' },
    karten(
      [
        {
          schild: 'SOFTWARE',
          titel: 'Für den Rechner, den ihr habt',
          text: 'Installieren, Kamera und Drucker anschließen, Vorlage wählen. Nach zwanzig Minuten steht das erste Foto auf Papier.',
          ziel: ['Software laden', '/download'],
        },
        {
          schild: 'HARDWARE',
          titel: 'Fertig zusammengestellt',
          text: 'Wir sagen euch, welche Teile zusammenpassen, oder stellen sie zusammen und schicken sie euch eingerichtet.',
          ziel: ['Box anfragen', '/kontakt'],
        },
      ],
      2,
    ),
  ),
  teil({ grund: 'ink', titel: 'Vier Teile, ein Stecker' }, schritte(TEILE)),
  laufband,
  teil(
    { titel: 'Was dabei herauskommt' },
    html`<div class="vl-raster galerie">${[
      foto('props-glas', 'Krone und Herzbrille'),
      foto('tanz', 'Vier Abiturienten mit Hüten'),
      foto('unicorn', 'Einhörner und Ballons'),
      foto('partydeko', 'Kollegen mit Zipfelmützen'),
      foto('garland', 'Drei Freundinnen mit Blumenkränzen'),
      foto('fingerrahmen', 'Wunderkerze um Mitternacht'),
    ]}</div>`,
  ),
  teil(
    { grund: 'white', titel: 'Und was sich bewegt' },
    html`<div class="vl-raster vl-raster--4">${[
      clip('spiegelbox', 'booth-kiosk', 'Startbild'),
      clip('paar-props', 'props-glas', 'Boomerang'),
      clip('props', 'unicorn', '360°-Clip'),
      clip('neon', 'fingerrahmen', 'Zeitlupe'),
    ]}</div>`,
  ),
  teil(
    { titel: 'Ein Abend in vier Phasen' },
    schritte([
      ['Aufbauen', 'Strom an, Testfoto, fertig. Die Box weiß, welche Feier heute ist.'],
      ['Locken', 'Solange niemand davorsteht, winkt sie mit Bildern des Abends.'],
      ['Feiern', 'Drücken, lachen, mitnehmen. Danach steht sie wieder am Anfang.'],
      ['Mitnehmen', 'Alle Bilder in einer Datei, die Galerie unter einer Adresse.'],
    ]),
  ),
  teil(
    { grund: 'ink' },
    paar(
      {
        auge: 'OFFLINE',
        titel: 'Das WLAN der Scheune ist uns egal',
        text: punkte([
          'Aufnahme, Druck und Download brauchen kein Internet',
          'Die Gäste laden ihre Bilder über das WLAN der Box',
          'Was ins Netz soll, geht hinaus, sobald wieder eines da ist',
          'Nach einem Stromausfall ist sie in einer Minute zurück',
        ]),
      },
      bild({
        src: '/assets/shot-booth-attract.png',
        alt: 'Startbild der Box: Berühren zum Starten',
        breite: 1280,
        hoehe: 720,
        art: 'schirm',
      }),
    ),
  ),
  teil(
    {
      grund: 'white',
      titel: 'Dazu, was der Kunde sich wünscht',
      text: 'Module kosten einmal im Monat, egal wie viele Boxen ihr habt.',
    },
    html`<div class="vl-raster vl-raster--4">${MODULE.slice(1, 8).map((modul) => modulkarte(modul, modul.kurz))}<a class="vl-karte vl-karte--klick alle" href="/module"><h3 class="vl-titel-3">Alle ${GERUEST.module} Module</h3><p>Auch Zeitlupe, 360° und Vermietung.</p><span class="vl-weiter">Ansehen</span></a></div>`,
  ),
  teil(
    { titel: 'Für wen das ist' },
    karten([
      {
        titel: 'Vermieter',
        text: 'Von der Anfrage bis zur Galerie an einem Ort, mit Preisen, die sich selbst ausrechnen.',
        ziel: ['Für Vermieter', '/fuer-vermieter'],
      },
      {
        titel: 'Locations und Studios',
        text: 'Eine Box, die jeden Tag von selbst angeht und abends Bescheid sagt, was fehlt.',
        ziel: ['Referenzen', '/referenzen'],
      },
      {
        titel: 'Agenturen',
        text: 'Euer Name, euer Logo, eure Farben auf jedem Bildschirm und jedem Abzug.',
        ziel: ['Anlässe', '/anlaesse'],
      },
    ]),
  ),
  aufruf(
    'Am Samstag ist doch eine Feier',
    'Testet sie dort. 14 Tage, alle Module, ohne Kreditkarte.',
    [
      ['Jetzt testen', '/kontakt'],
      ['Preise ansehen', '/preise'],
    ],
  ),
]}`;

/**
 * Title, description, keywords and body are the same for both pages; the flag is the single
 * difference, so a change made here or in `inhalt` reaches both.
 */
const seite = (nichtSuchen: boolean) =>
  werbeseite({
    titel: 'velmaris – Fotobox-Software für Vermieter | Booth, Druck, Galerie',
    beschreibung:
      'Software für Fotoboxen: aufnehmen, drucken, teilen, vermieten. Läuft ohne Internet auf dem Rechner, den ihr schon habt.',
    stichworte: 'Fotobox Software, Photobooth, Sofortdruck, Galerie, Vermietung',
    inhalt,
    nichtSuchen,
  });

/**
 * The start page passes false and the pattern true, so the copy with the same text carries the
 * flag and the real page doesn't. Swapping the two values would put the flag on the start page
 * itself.
 */
export default { 'index.html': seite(false), '_muster.html': seite(true) };
