/** Pages about the program itself: getting it, help with it, its templates, and the law. */
import { version } from '../../../package.json';
import { KONTAKT, TELEFON, WEBSEITE } from '../../gemeinsam/konfiguration.ts';
import { html } from '../../gemeinsam/markup.ts';
import {
  aufruf,
  bild,
  fragen,
  held,
  karten,
  knoepfe,
  punkte,
  schritte,
  teil,
  zahlen,
  zeilen,
} from '../gemeinsam/bausteine.ts';
import { GERUEST } from '../gemeinsam/daten.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * The file name follows the version in package.json: a version 2.3.1 would give
 * Velmaris-2.3.1.exe. Raising the version therefore changes the name in the table and the target
 * of every download button in one go, and the download folder has to hold a file of exactly that
 * name once the pages are published.
 */
const DATEI = `Velmaris-${version}.exe`;
/**
 * A full address, unlike the other page links here, which are plain paths. The slash after
 * WEBSEITE is added at this point, so the configured value has to end without one. Three links use
 * it: the main button and the Windows card on the download page, and the button beside the current
 * version on the support page.
 */
const WINDOWS = `${WEBSEITE}/downloads/${DATEI}`;

/**
 * The table is built once when the module loads and used in two places: as the picture of the
 * download page's opening section and as the content of the version section on the support page. A
 * row added here shows up in both. Version and file name come from the same source, so the two
 * rows cannot disagree; the system and the languages are plain text and need changing by hand.
 */
const FASSUNG = zeilen([
  ['Version', version],
  ['Läuft auf', 'Windows 10 oder neuer'],
  ['Datei', DATEI],
  ['Sprachen', 'Deutsch und Englisch'],
]);

/**
 * The order is the order of work: the camera and printer have to be connected and chosen before
 * the test sheet can show whether the margin fits. Both the download page and the support page
 * hand this list to schritte(), so a change reaches both. The support page's description speaks of
 * six steps in fixed text, which has to change when an entry is added or removed. With as const
 * each entry stays a pair of title and explanation instead of a loose array of strings.
 */
const INSTALLATION = [
  ['Herunterladen', 'Eine Datei, ohne Anmeldung.'],
  ['Starten', 'Windows fragt einmal nach. Danach läuft die Installation allein.'],
  ['Kamera anschließen', 'Webcam oder Systemkamera. Das Bild erscheint sofort.'],
  ['Drucker wählen', 'Die Liste zeigt, was Windows kennt.'],
  ['Probeblatt drucken', 'Sitzt der Rand, sitzt alles.'],
  ['Feier anlegen', 'Name, Tag, Vorlage. Fertig.'],
] as const;

/**
 * Used on the support page only; the button for requirements on the download page leads there. The
 * same facts also stand in other texts: Windows 10 in FASSUNG and on the Windows card, and macOS
 * without printing on the macOS card. Whoever changes a requirement here has to change those as
 * well, since nothing ties them together.
 */
const VORAUSSETZUNGEN = [
  ['Betriebssystem', 'Windows 10 oder neuer; macOS ohne Druck'],
  ['Rechner', 'Vier Kerne, 8 GB Speicher, 20 GB frei'],
  ['Bildschirm', 'Ab 1280 × 800, mit Touch'],
  ['Kamera', 'Webcam oder Systemkamera mit USB'],
  ['Drucker', 'Fotodrucker mit Windows-Treiber'],
] as const;

/** Ten drawn layouts: where photos and words stand on the sheet. */
const BLAETTER: readonly (readonly [name: string, fotos: readonly (readonly number[])[]])[] = [
  ['Ein Bild', [[6, 6, 88, 46]]],
  [
    'Zwei oben',
    [
      [6, 6, 42, 40],
      [52, 6, 42, 40],
    ],
  ],
  [
    'Drei in Reihe',
    [
      [6, 12, 28, 34],
      [36, 12, 28, 34],
      [66, 12, 28, 34],
    ],
  ],
  [
    'Vier im Quadrat',
    [
      [6, 5, 32, 25],
      [40, 5, 32, 25],
      [6, 32, 32, 25],
      [40, 32, 32, 25],
    ],
  ],
  [
    'Groß und klein',
    [
      [6, 6, 56, 52],
      [65, 6, 29, 25],
      [65, 33, 29, 25],
    ],
  ],
  ['Querformat', [[0, 0, 100, 50]]],
  ['Polaroid', [[14, 6, 72, 44]]],
  ['Rand links', [[30, 6, 64, 52]]],
  [
    'Filmstreifen',
    [
      [6, 14, 20, 36],
      [29, 14, 20, 36],
      [52, 14, 20, 36],
      [75, 14, 20, 36],
    ],
  ],
  ['Vollbild', [[0, 0, 100, 64]]],
];

/**
 * Draws a sheet in units of the viewBox, 100 wide and 66 high; each photo is x, y, width, height.
 * For the two-photo sheet the first runs from 6 to 48 and the second from 52 to 94, leaving 4
 * between them and 6 at each side. SVG paints in order, so the white ground comes first and the
 * dark text bar last. The bar covers y 59 to 62: photos should end above it, and only the
 * full-sheet layout, 64 high, runs beneath. Colours repeat after four photos, so n % 4 stays
 * within the list.
 */
const blatt = ([name, fotos]: (typeof BLAETTER)[number]) =>
  html`<figure class="blatt"><svg viewBox="0 0 100 66" role="img" aria-label="Layout ${name}"><rect width="100" height="66" fill="#fff"/>${fotos.map(([x, y, b, h], n) => html`<rect x="${x}" y="${y}" width="${b}" height="${h}" fill="${['#6c5ce7', '#ff5d8f', '#38b6a5', '#ffc857'][n % 4]!}"/>`)}<rect x="30" y="59" width="40" height="3" rx="1.5" fill="#14141a"/></svg><figcaption>${name}</figcaption></figure>`;

/**
 * Gives both legal pages the same build: title, a card with the notice and contact, the outline of
 * the coming text, then mehr. The notice stands here once, so changing it changes both pages.
 * frage is the label of the button to the contact page, not a heading. gliederung becomes a bullet
 * list in the given order. mehr has the return type of html, so a caller with nothing to add
 * passes an empty template, as the imprint does, while the privacy page passes a whole section.
 * The main element is created here and need not come from the caller.
 */
const rechtsseite = (
  titel: string,
  frage: string,
  gliederung: readonly string[],
  mehr: ReturnType<typeof html>,
) =>
  html`<main>${[
    html`<section class="vl-sec vl-held vl-held--allein"><div class="vl-held__text"><h1 class="vl-titel-1">${titel}</h1></div></section>`,
    teil(
      {},
      html`<div class="vl-karte"><b class="vl-titel-3">Noch nicht freigegeben</b><p>Dieser Text wird gerade geprüft. Bis dahin beantworten wir jede Frage unter <a href="mailto:${KONTAKT}">${KONTAKT}</a>.</p>${knoepfe([[frage, '/kontakt']])}</div><br><br><h2 class="vl-titel-3">Was hier stehen wird</h2><br>${punkte(gliederung)}`,
    ),
    mehr,
  ]}</main>`;

/**
 * Each key is a page's file name, each value its finished page. On the template, download and
 * support pages the sections alternate between a white ground and the default one, so inserting a
 * section means switching those after it. The number of print templates comes from GERUEST, but
 * the 65 strips, 17 single pictures and the word for ten layouts are fixed text; the last has to
 * match the entries in BLAETTER. A card without ziel, such as the iPad one, simply names no link.
 * Both legal pages set nichtSuchen and the frame schale.
 */
export default {
  'vorlagen.html': werbeseite({
    titel: 'Vorlagen-System und Druck-Designer | velmaris',
    beschreibung: `${GERUEST.druckvorlagen} Druckvorlagen für Fotos und Streifen. Jede lässt sich im Designer ändern.`,
    stichworte: 'Fotobox Vorlagen, Druck-Designer, Fotostreifen, 10x15',
    inhalt: html`${[
      held({
        auge: 'VORLAGEN',
        titel: 'Was in der Hand bleibt',
        text: 'Der Abzug hängt noch am Kühlschrank, wenn die Feier lange vorbei ist. Deshalb darf er gut aussehen.',
        knoepfe: [
          ['Vorlagen ansehen', '/vorlagen-store'],
          ['Layout anfragen', '/kontakt'],
        ],
        bild: html`<div>${bild({ src: '/assets/web/foto-sofortbilder-720.jpg', alt: 'Abzug mit zwei lachenden Gästen', breite: 720, hoehe: 480, art: 'abzug', schief: true, sofort: true })}<p class="vl-notiz">10×15 · 13×18 · 15×20 · 5×15 STREIFEN</p></div>`,
      }),
      teil(
        { grund: 'white', titel: 'Zehn Layouts für das Fotoformat' },
        html`<div class="blaetter">${BLAETTER.map(blatt)}</div>`,
      ),
      teil(
        {
          titel: 'Streifen',
          text: '65 Layouts, einzeln oder als Doppelstreifen mit Schnittkante: ein Blatt, zwei Gäste.',
        },
        zahlen([
          [String(GERUEST.druckvorlagen), 'Vorlagen insgesamt'],
          ['65', 'Streifen'],
          ['17', 'Einzelbilder'],
        ]),
      ),
      teil(
        { grund: 'white', titel: 'Woraus eine Vorlage besteht' },
        karten([
          {
            symbol: 'vorlage',
            titel: 'Fotoplätze',
            text: 'So viele, wie ihr Aufnahmen wollt, in jeder Größe.',
          },
          {
            symbol: 'gaestebuch',
            titel: 'Texte',
            text: 'Name und Datum füllen sich aus der Feier.',
          },
          { symbol: 'qr', titel: 'Logo und Code', text: 'Euer Zeichen und der Weg zum Bild.' },
        ]),
      ),
      teil(
        { titel: 'Jede Vorlage ist ein Anfang' },
        knoepfe([
          ['Designer öffnen', '/layout-editor.html'],
          ['Layout anfragen', '/kontakt'],
        ]),
      ),
    ]}`,
  }),
  'download.html': werbeseite({
    titel: 'Download für Windows, macOS und iPad | velmaris',
    beschreibung:
      'Die Fotobox-Software für Windows laden. macOS und iPad nutzen die Box im Browser.',
    stichworte: 'Fotobox Software Download, Windows, macOS, iPad',
    inhalt: html`${[
      held({
        auge: 'DOWNLOAD',
        titel: 'In zwanzig Minuten zum ersten Foto',
        text: 'Eine Datei für Windows, ohne Anmeldung. Kamera anschließen, Vorlage wählen, auslösen.',
        knoepfe: [
          ['Für Windows laden', WINDOWS],
          ['Voraussetzungen', '/support'],
        ],
        bild: FASSUNG,
      }),
      teil(
        { grund: 'white', titel: 'Worauf sie läuft' },
        karten(
          [
            {
              schild: 'VERFÜGBAR',
              titel: 'Windows',
              text: 'Windows 10 oder neuer. Mit Druck, Kiosk und Wächter.',
              ziel: ['Laden', WINDOWS],
            },
            {
              schild: 'AUF ANFRAGE',
              titel: 'macOS',
              text: 'Alles außer Druck. Wir richten es mit euch ein.',
              ziel: ['Anfragen', '/kontakt'],
            },
            {
              schild: 'IM BROWSER',
              titel: 'iPad',
              text: 'Als zweiter Bildschirm oder Fernbedienung, ohne App.',
            },
            {
              schild: 'IM BROWSER',
              titel: 'Web-Kamera',
              text: 'Die Fotobox ohne Hardware, auf jedem Handy.',
              ziel: ['Ansehen', '/module/web-kamera'],
            },
          ],
          4,
        ),
      ),
      teil({ titel: 'So installiert ihr sie' }, schritte(INSTALLATION)),
      teil(
        { grund: 'white', titel: 'Aus der Einrichtung' },
        html`<div class="vl-raster vl-raster--2">${[
          bild({
            src: '/assets/shot-cockpit.png',
            alt: 'Übersicht nach der Installation',
            breite: 1440,
            hoehe: 900,
            art: 'schirm',
          }),
          bild({
            src: '/assets/shot-editor-vorlage.png',
            alt: 'Vorlage wählen',
            breite: 1440,
            hoehe: 900,
            art: 'schirm',
          }),
        ]}</div>`,
      ),
      teil(
        { titel: 'Neues in dieser Fassung' },
        punkte([
          'Jede Feier bringt ihre eigenen Einstellungen mit',
          'Die Box erklärt Störungen und sagt den nächsten Schritt',
          'Masken folgen auch Gruppen',
        ]),
      ),
      teil(
        { grund: 'white', titel: 'Updates und Dateien' },
        zeilen([
          [
            'Aktualisierung',
            'Von selbst, wenn die Box ruht. Nie während einer Feier, und immer mit dem Weg zurück.',
          ],
          ['Vorlagen-Paket', 'Im Programm enthalten'],
          ['Bildschirm-Sets', 'Im Programm enthalten'],
          ['Logo und Zeichen', 'Auf Anfrage'],
          ['Checklisten', 'Im Hilfe-Center'],
        ]),
      ),
      aufruf('Etwas klemmt?', 'Wir helfen beim Einrichten.', [['Support', '/support']]),
    ]}`,
  }),
  'support.html': werbeseite({
    titel: 'Support – Hilfe während des Events | velmaris',
    beschreibung:
      'Installation in sechs Schritten, Voraussetzungen und Hilfe, wenn es am Samstagabend klemmt.',
    stichworte: 'Fotobox Hilfe, Support, Installation, Notfall',
    inhalt: html`${[
      held({
        auge: 'SUPPORT',
        titel: 'Samstag, 23:10 Uhr, der Drucker blinkt',
        text: 'Meistens hilft der nächste Satz auf dem Bildschirm. Wenn nicht, helfen wir.',
        knoepfe: [
          ['Support kontaktieren', '/kontakt'],
          ['Tickets im Cockpit', '/anmelden'],
        ],
      }),
      teil({ grund: 'white', titel: 'Installation' }, schritte(INSTALLATION)),
      teil({ titel: 'Was ihr braucht' }, zeilen(VORAUSSETZUNGEN)),
      teil(
        { grund: 'white', titel: 'Die aktuelle Fassung' },
        FASSUNG,
        html`<br>`,
        knoepfe([
          ['Für Windows laden', WINDOWS],
          ['Was neu ist', '/download'],
        ]),
      ),
      teil(
        { titel: 'Am Tag der Feier' },
        fragen([
          [
            'Der Drucker druckt nicht.',
            'Papier und Farbband prüfen, Klappe schließen, zehn Sekunden warten. Die Box druckt dann weiter, was in der Reihe steht.',
          ],
          [
            'Das Bild ist schwarz.',
            'Stecker der Kamera ziehen und wieder einstecken. Erscheint es nicht, die Box einmal neu starten: Das dauert eine Minute, kein Foto geht verloren.',
          ],
          [
            'Gäste kommen nicht an ihre Bilder.',
            'Das Handy muss im WLAN der Box sein. Der Code am Bildschirm verbindet und öffnet das Bild.',
          ],
          [
            'Die Box reagiert nicht.',
            'Eine Minute warten, der Wächter startet sie neu. Danach erst den Netzschalter nehmen.',
          ],
        ]),
      ),
      aufruf(
        'Es brennt?',
        `Ruft an: ${TELEFON}. Für laufende Events gilt die Notfallnummer aus dem Cockpit, auch am Wochenende.`,
        [
          ['Nachricht schreiben', '/kontakt'],
          ['Hilfe-Center', '/hilfe'],
        ],
      ),
    ]}`,
  }),
  'impressum.html': werbeseite({
    titel: 'Impressum – velmaris',
    beschreibung: 'Wer diese Seiten herausgibt.',
    nichtSuchen: true,
    rahmen: 'schale',
    inhalt: rechtsseite(
      'Impressum',
      'Kontakt aufnehmen',
      [
        'Name und Rechtsform',
        'Anschrift',
        'Vertretung',
        'Telefon und E-Mail',
        'Register und Nummer',
        'Umsatzsteuer-Nummer',
        'Verantwortlich für den Inhalt',
      ],
      html``,
    ),
  }),
  'datenschutz.html': werbeseite({
    titel: 'Datenschutz – velmaris',
    beschreibung: 'Was mit Daten und Bildern geschieht.',
    nichtSuchen: true,
    rahmen: 'schale',
    inhalt: rechtsseite(
      'Datenschutz',
      'Frage stellen',
      [
        'Verantwortliche Stelle',
        'Besuch dieser Seiten',
        'Anfragen',
        'Konto',
        'Bilder auf der Box',
        'Galerien',
        'Dienste anderer',
        'Eure Rechte',
      ],
      teil(
        { grund: 'white', titel: 'Was das Programm dafür tut' },
        html`<ul class="vl-raster vl-raster--4" data-vl-staffel>${(
          [
            ['Bilder bleiben auf der Box', 'Ins Netz geht nur, was ihr freigebt.'],
            ['Gesichter auch', 'Die Suche nach dem eigenen Bild rechnet vor Ort.'],
            ['Gefragt wird vorher', 'Die Einwilligung steht auf dem Bildschirm, in zwei Sätzen.'],
            [
              'Geschlossen wird pünktlich',
              'Nach der Frist zeigt der Link zur Galerie nichts mehr.',
            ],
          ] as const
        ).map(
          ([titel, text]) =>
            html`<li class="vl-karte vl-flug"><h3 class="vl-titel-3">${titel}</h3><p>${text}</p></li>`,
        )}</ul>`,
      ),
    ),
  }),
};
