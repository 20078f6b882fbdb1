/*
 * Builds the "about us" page from fixed texts and a few shared constants. The short lists WOCHE
 * and ROLLEN are turned into markup first, as betrieb and rollen, and the export then places these
 * two pieces among the standard blocks. Phone number, mail address, town and two of the measured
 * figures come from shared modules, so a change there reaches this page at the next build.
 */
import { KONTAKT, ORT, TELEFON } from '../../gemeinsam/konfiguration.ts';
import { html } from '../../gemeinsam/markup.ts';
import { bild, held, karten, teil, zahlen } from '../gemeinsam/bausteine.ts';
import { GERUEST } from '../gemeinsam/daten.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * The short name is the middle of the path: 'props-glas' becomes
 * /assets/web/foto-props-glas-720.jpg. Width and height are fixed at 720 by 480, so a new picture
 * should have that 3:2 shape. Spreading an undefined clip adds nothing, which leaves the key out
 * altogether instead of handing bild a clip that is undefined.
 */
const foto = (name: string, alt: string, clip?: string) =>
  bild({
    src: `/assets/web/foto-${name}-720.jpg`,
    alt,
    breite: 720,
    hoehe: 480,
    ...(clip && { clip }),
  });

/**
 * Rows appear in this order. With "as const" each row has the type of a fixed pair, so taking it
 * apart into day and text below is fully typed.
 */
const WOCHE = [
  ['Freitag', 'Kisten packen, Papier zählen, Testfoto.'],
  ['Samstag', 'Zwei Hochzeiten und ein Firmenfest.'],
  ['Montag', 'Was gestört hat, wird behoben.'],
] as const;

/**
 * In these entries bild is a plain path to an SVG, unlike the bild in the cards further down,
 * which is markup made by the function of that name. The position in the list also counts: it
 * becomes the number in the element id, so inserting a role shifts the ids after it.
 */
const ROLLEN = [
  {
    rolle: 'Entwicklung',
    kurz: 'Booth, Cockpit, Module',
    lang: 'Baut, was am Samstag läuft, und steht selbst daneben, wenn es das erste Mal läuft.',
    bild: '/assets/team/entwicklung.svg',
  },
  {
    rolle: 'Gestaltung',
    kurz: 'Vorlagen, Oberflächen, Marke',
    lang: 'Zeichnet die Druckvorlagen und achtet darauf, dass man den Bildschirm auch mit einem Glas in der Hand versteht.',
    bild: '/assets/team/gestaltung.svg',
  },
  {
    rolle: 'Support',
    kurz: 'Chat, Rückruf, Ticket',
    lang: 'Kennt die Box von innen und antwortet mit dem nächsten Schritt.',
    bild: '/assets/team/support.svg',
  },
  {
    rolle: 'Vermietbetrieb',
    kurz: 'eigene Boxen im Einsatz',
    lang: 'Fährt, baut auf und merkt sich, was unterwegs fehlte. Daraus werden neue Funktionen.',
    bild: '/assets/team/vermietbetrieb.svg',
  },
  {
    rolle: 'Hardware',
    kurz: 'Kameras, Drucker, Aufbau',
    lang: 'Prüft Kameras, Drucker und Kabel, bevor wir sie empfehlen.',
    bild: '/assets/team/hardware.svg',
  },
  {
    rolle: 'Vertrieb & Partner',
    kurz: 'Angebote, Empfehlungen',
    lang: 'Sagt ehrlich, wenn etwas anderes besser zu euch passt.',
    bild: '/assets/team/vertrieb.svg',
  },
];

/**
 * Inside the callback, bild is the path from the entry and hides the imported function of the same
 * name, so that function cannot be called here without renaming. The ids run from rolle-0 to
 * rolle-5 for the six roles. Opening and closing is left to the details element and needs no
 * script. The fixed 96 by 96 size reserves the space before the lazily loaded image arrives.
 */
const rollen = html`<div class="rollen">${ROLLEN.map(
  ({ rolle, kurz, lang, bild }, n) =>
    html`<details class="vl-karte rolle"><summary><img id="rolle-${n}" src="${bild}" alt="Rollenzeichen" width="96" height="96" loading="lazy"><b class="vl-titel-3">${rolle}</b><span aria-hidden="true">—</span><span>${kurz}</span><span class="rolle__mehr">Mehr</span></summary><p>${lang}</p></details>`,
)}</div>`;

/**
 * Takes the place of a picture in the hero, which is why it is one closed element. Each day and
 * its text are wrapped in a div, a grouping that HTML allows inside a dl.
 */
const betrieb = html`<aside class="betrieb"><p class="vl-eyebrow">AUS DEM EIGENEN VERMIETBETRIEB</p><dl>${WOCHE.map(([tag, was]) => html`<div><dt>${tag}</dt><dd>${was}</dd></div>`)}</dl><p class="betrieb__ort"><i aria-hidden="true"></i><span>Werkstatt und Server stehen in ${ORT}.</span></p></aside>`;

/**
 * The module figure is one less than GERUEST.module, so a count of 20 would be shown as 19; both
 * counts are turned into strings to match the other entries, which are typed by hand. For the tel
 * link the spaces are taken out of the number, so '01 23 45' becomes '012345', while the visible
 * text keeps them. Other separators, such as a slash or a hyphen, would stay in the link. Of the
 * two calls to foto, the second also passes a clip.
 */
export default {
  'team.html': werbeseite({
    titel: 'Über uns – Software aus dem eigenen Vermietbetrieb | velmaris',
    beschreibung:
      'Wir vermieten selbst Fotoboxen. Was uns an einem Samstag fehlt, steht ein paar Wochen später in der Software.',
    stichworte: 'velmaris, Über uns, Fotobox Vermietung, Software',
    inhalt: html`${[
      held({
        grund: 'ink',
        auge: 'ÜBER UNS',
        titel: 'Wir vermieten selbst — deshalb gibt es velmaris',
        text: 'Angefangen hat es mit einer Box im Kofferraum und einem Programm, das um elf Uhr abends stehen blieb. Das nächste haben wir selbst geschrieben.',
        bild: betrieb,
      }),
      teil(
        { titel: 'Woran wir uns halten' },
        karten(
          [
            {
              titel: 'Offline zuerst',
              text: 'Was auf der Feier gebraucht wird, läuft ohne Netz.',
            },
            {
              titel: 'Keine Bezahlschranke für Grundlagen',
              text: 'Aufnehmen, drucken und mitnehmen gehört zu jeder Box.',
            },
            {
              titel: 'Updates, wenn ihr wollt',
              text: 'Nie während einer Feier, und immer mit dem Weg zurück.',
            },
            {
              titel: 'Daten sind geliehen',
              text: 'Bilder gehören den Gästen. Wir geben sie zurück oder löschen sie.',
            },
          ],
          4,
        ),
      ),
      teil(
        { grund: 'white', titel: 'Gemessen' },
        zahlen([
          [String(GERUEST.module - 1), 'MODULE'],
          [String(GERUEST.druckvorlagen), 'DRUCKVORLAGEN'],
          ['2', 'SPRACHEN (DE/EN)'],
          ['0', 'FREMDAUFRUFE'],
          ['100 %', 'OFFLINE LAUFFÄHIG'],
          ['60 fps', 'AUF DEN GÄSTE-SCHIRMEN'],
        ]),
        html`<p class="standort"><b>STANDORT</b> ${ORT}</p>`,
      ),
      teil({ titel: 'Die Leute dahinter' }, rollen),
      teil(
        { grund: 'amber', titel: 'Lieber einmal telefonieren?' },
        html`<p class="vl-lead">Mo–Fr 9–18 Uhr: <a href="tel:${TELEFON.replaceAll(' ', '')}">${TELEFON}</a> oder <a href="mailto:${KONTAKT}">${KONTAKT}</a></p><br><a class="vl-btn vl-btn--primary vl-btn--touch" href="/kontakt">Kontakt</a>`,
      ),
      teil(
        {
          grund: 'white',
          auge: 'AUS UNSEREM BETRIEB',
          titel: 'Womit wir selbst arbeiten',
          text: 'Dieselbe Software, dieselbe Kiste, dieselben Kabel wie bei euch.',
        },
        karten([
          {
            bild: bild({
              src: '/assets/shot-cockpit.png',
              alt: 'Cockpit mit der nächsten Feier',
              breite: 1440,
              hoehe: 900,
            }),
            titel: 'Cockpit im Alltag',
            text: 'Papier, Buchungen und Störungen auf einer Seite.',
          },
          {
            bild: foto('props-glas', 'Zwei Gäste vor der Fotobox'),
            titel: 'Box am Standort',
            text: 'Steht, druckt und meldet sich, wenn etwas fehlt.',
          },
          {
            bild: foto(
              'booth-kiosk',
              'Probelauf vor der Kamera',
              '/assets/web/video-spiegelbox.mp4',
            ),
            titel: 'Aufbau vor dem Event',
            text: 'Zwanzig Minuten, wenn die Kiste gepackt ist.',
          },
        ]),
      ),
    ]}`,
  }),
};
