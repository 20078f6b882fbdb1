/** Sheets that each show one corner of the program, with its own screens. */
import { html, type Inhalt } from '../../gemeinsam/markup.ts';
import { karten, paar, punkte, schritte, teil, zeilen } from '../gemeinsam/bausteine.ts';
import { blatt, geraet, geraete } from '../gemeinsam/vorlagen/geraete.ts';
import { REISE, type Station } from '../gemeinsam/vorlagen/reise.ts';

/**
 * The pair of label and address that the sheets for iPad, iPhone and remote control share among
 * their closing links. The const assertion keeps it a fixed pair; without it the type would be a
 * list of strings of any length.
 */
const TESTEN = ['14 Tage testen', '/kontakt'] as const;

/**
 * Draws the numbered row of stations above the screens and marks the current one, for screen
 * readers as well. The comparison is by identity, so the caller has to pass the very object out of
 * REISE: a copy with the same slug would leave the row without a mark. For the other stations the
 * expression gives false, which html has to leave out of the tag.
 */
const reiseleiste = (hier: Station) =>
  html`<nav aria-label="Stationen der Kundenreise"><ol class="reise">${REISE.map(
    (station, i) =>
      html`<li><a href="/${station.slug}"${station === hier && html` aria-current="page"`}>${i + 1} · ${station.name}</a></li>`,
  )}</ol></nav>`;

/**
 * Made to be passed to REISE.map: the second parameter is the position in the list, and the result
 * is a pair of file name and page, ready for Object.fromEntries. The position feeds both the
 * printed number and the choice of the next station, so calling it for a filtered or sorted list
 * would number the pages wrongly.
 */
function reiseseite(station: Station, i: number): [string, string] {
  const { slug, name, satz, text, schirme, wer } = station;
  // The remainder closes the circle. With seven stations the third, i = 2, leads to index 3, and
  // the last, i = 6, gives 7 % 7 = 0 and so leads back to the first. That stays inside the list
  // for every position, which is what the assertion relies on.
  const naechste = REISE[(i + 1) % REISE.length]!;
  // The parts are told apart by their place alone: customer, operator, program. Data in another
  // order would put the sentences beside the wrong labels below.
  const [kunde, betrieb, programm] = wer;
  // The slug becomes the file name here and the address in the row, in the closing link and on the
  // cards of the overview, so it is changed in one place, in REISE. The total is read from the
  // list as well. The word for seven in the overview's texts is written out, though, and has to be
  // changed by hand when a station comes or goes.
  return [
    `${slug}.html`,
    blatt({
      titel: `velmaris · Reise ${i + 1}: ${name}`,
      beschreibung: `${satz} Station ${i + 1} von ${REISE.length} der Kundenreise.`,
      auge: `KUNDENREISE · ${i + 1} VON ${REISE.length}`,
      ueberschrift: satz,
      text,
      inhalt: [
        teil({ grund: 'white' }, reiseleiste(station), geraete(...schirme)),
        teil(
          { titel: 'Wer tut was?' },
          zeilen([
            ['Der Kunde', kunde],
            ['Ihr', betrieb],
            ['Das Programm', programm],
          ]),
        ),
      ],
      danach: [
        `Weiter mit: ${naechste.name}`,
        naechste.satz,
        ['Nächste Station', `/${naechste.slug}`],
        ['Alle Stationen', '/kundenreise'],
      ],
    }),
  ];
}

/**
 * Each name becomes two ids for the painting script: hochzeit gives anl-hochzeit-karte and
 * anl-hochzeit-streifen. A new entry therefore needs both a card and a strip under these names.
 * The number three also stands in words in the sheet's text, in its section title and in the mail
 * below.
 */
const VORSCHLAEGE = ['hochzeit', 'verlobung', 'gala'] as const;

/** A card and its strip, which the page's script paints as the booth prints them. */
const abzug = (anlass: string): Inhalt =>
  html`<div class="abzug"><span data-blatt="anl-${anlass}-karte"></span><span data-blatt="anl-${anlass}-streifen"></span></div>`;

/**
 * No recipient stands before the question mark, so the mail program opens a draft and the operator
 * fills in the customer. Subject and body are encoded one by one, because a bare & in the text
 * would begin a new field and line breaks cannot stand in a link: \n becomes %0A, and the question
 * mark in the subject becomes %3F. Encoding the whole link at once would also destroy the
 * separators between the fields.
 */
const RUECKFRAGE = `mailto:?subject=${encodeURIComponent('Eure Fotobox: Passt es so?')}&body=${encodeURIComponent(
  'Hallo,\n\nso sehen Startbildschirm und Abzüge eurer Feier aus. Welche der drei Vorlagen gefällt euch? Stimmen Name und Datum?\n',
)}`;

/**
 * Pairs of picture name and the name shown to readers. The sheet for the remote control turns each
 * into a phone: the pair for Samt becomes a picture described as "Fernbedienung in der Optik Samt"
 * with "Samt" as caption. The order here is the order on the page. Its texts, and the closing
 * words of the iPhone sheet, speak of six, so a seventh pair means changing those sentences too.
 */
const OPTIKEN = [
  ['iphone-fernbedienung', 'Konfetti'],
  ['fernbedienung-samt', 'Samt'],
  ['fernbedienung-studio', 'Studio'],
  ['fernbedienung-nacht', 'Nacht'],
  ['fernbedienung-schlicht', 'Schlicht'],
  ['fernbedienung-eigen', 'Eigene Farben'],
] as const;

/**
 * The station pages are spread in first, so a key written out below would silently replace a
 * station with the same slug. A new slug must therefore not be kundenreise, ipad or another name
 * used here. Screens are given by position: kind of device, picture name, description and, where
 * wanted, a caption. geraete takes several as separate arguments, geraet takes a single one for
 * use beside a text. An empty object as first argument of teil makes a section without title or
 * ground of its own.
 */
export default {
  ...Object.fromEntries(REISE.map(reiseseite)),

  'kundenreise.html': blatt({
    titel: 'velmaris · Kundenreise',
    beschreibung: 'Sieben Stationen von der ersten Anfrage bis zur nächsten Feier.',
    auge: 'KUNDENREISE',
    ueberschrift: 'Von der Frage bis zur nächsten Feier',
    text: 'Sieben Stationen, ein Link für den Kunden und ein Brett für euch.',
    inhalt: teil(
      { grund: 'white' },
      karten(
        REISE.map(({ slug, name, satz }, i) => ({
          schild: `STATION ${i + 1}`,
          titel: name,
          text: satz,
          ziel: ['Ansehen', `/${slug}`],
        })),
      ),
    ),
    danach: [
      'Und auf eurer Seite?',
      'Anfragen, Boxen und Termine liegen an einem Ort.',
      ['Für Vermieter', '/fuer-vermieter'],
      ['Zentrale', '/zentrale'],
      ['Modul Vermietung', '/module/vermietung'],
    ],
  }),

  'kundenvorschau.html': blatt({
    titel: 'Kundenvorschau – Galerie und Ausdruck vorab sehen | velmaris',
    beschreibung: 'Was euer Kunde vor der Feier sehen kann: Bildschirme, Abzüge und Galerie.',
    auge: 'KUNDENVORSCHAU',
    ueberschrift: 'Die Feier vorher zeigen',
    text: 'Vier Momente, die Galerie am Tag danach und drei Vorlagen zur Wahl.',
    inhalt: [
      teil(
        { grund: 'white', titel: 'Vier Momente der Feier' },
        geraete(
          ['bildschirm', 'booth-attract', 'Startbildschirm der Fotobox', 'Die Box lädt ein'],
          ['bildschirm', 'auswahl', 'Auswahl der Aufnahmeart', 'Die Gäste wählen'],
          ['bildschirm', 'mosaik', 'Wand mit den Bildern der Feier', 'Die Wand füllt sich'],
          ['bildschirm', 'webkamera', 'Sofortbildkamera im Browser', 'Wer sitzt, knipst am Handy'],
        ),
      ),
      teil(
        {},
        paar(
          {
            titel: 'Am Tag danach',
            text: 'Der Kunde öffnet seinen Link, merkt sich die liebsten Bilder und lädt alle herunter.',
          },
          geraet(['handy', 'handy-galerie', 'Galerie auf dem Handy']),
        ),
      ),
      teil(
        {
          grund: 'white',
          titel: 'Drei Vorlagen zur Wahl',
          text: 'Gezeichnet wie gedruckt, mit Beispielfotos.',
        },
        html`<div class="abzuege">${VORSCHLAEGE.map(abzug)}</div>`,
      ),
      teil(
        { titel: 'Passt es so?', text: 'Eine kurze Rückfrage erspart das Umstellen am Abend.' },
        html`<a class="vl-btn vl-btn--primary vl-btn--touch" href="${RUECKFRAGE}">Nachricht an den Kunden öffnen</a>`,
      ),
    ],
    danach: [
      'Mehr zur Auswahl',
      'In der Galerie stehen alle Vorlagen, nach Anlass geordnet.',
      ['Vorlagen ansehen', '/vorlagen-store'],
      ['Kundenreise', '/kundenreise'],
    ],
  }),

  'ipad.html': blatt({
    titel: 'Web Fotobox und iPad-App',
    beschreibung: 'Dieselbe Fotobox auf Touchscreen, iPad und Telefon, ohne App-Store.',
    auge: 'WEB-FOTOBOX',
    ueberschrift: 'Eine Fotobox, drei Größen',
    text: 'Der Booth läuft im Browser. Auf dem iPad legt ihr ihn auf den Home-Bildschirm, dann startet er wie eine App.',
    inhalt: [
      teil(
        { grund: 'white' },
        geraete(
          ['bildschirm', 'auswahl', 'Booth auf dem Touchscreen', 'Touchscreen der Box'],
          ['ipad', 'auswahl-ipad', 'Booth auf dem iPad', 'iPad'],
          ['handy', 'auswahl-handy', 'Booth auf dem Telefon', 'Telefon'],
        ),
      ),
      teil(
        { titel: 'Das iPad als Fotobox' },
        schritte([
          [
            'Sichere Verbindung',
            'In der Fernbedienung unter „Dieses Gerät als Fotobox“ einschalten.',
          ],
          ['Zertifikat erlauben', 'Einmal je iPad. Danach gibt der Browser die Kamera frei.'],
          [
            'Auf den Home-Bildschirm',
            'Über „Teilen“ ablegen, dann läuft der Booth ohne Adressleiste.',
          ],
          ['Geführter Zugriff', 'So bleiben die Gäste im Booth.'],
        ]),
      ),
      teil(
        { grund: 'white', titel: 'Gut zu wissen' },
        punkte([
          'Der Rechner der Box bleibt an: Er speichert, druckt und teilt.',
          'Beide sind im selben WLAN, Internet braucht es nicht.',
          'Das iPad fotografiert mit seiner eigenen Kamera.',
        ]),
      ),
    ],
    danach: [
      'Probiert es mit eurem iPad',
      'Die Software läuft auf Windows, alles andere im Browser.',
      TESTEN,
      ['Download', '/download'],
    ],
  }),

  'iphone.html': blatt({
    titel: 'iPhone-Apps – Admin, Betreiber und Fernbedienung | velmaris',
    beschreibung: 'Auslösen, Betrieb und Verwaltung am Telefon, jeweils als Seite im Browser.',
    auge: 'AM TELEFON',
    ueberschrift: 'Drei Aufgaben, ein Telefon',
    text: 'Jede Seite lässt sich auf den Home-Bildschirm legen. Installieren müsst ihr nichts.',
    inhalt: [
      teil(
        { grund: 'white' },
        geraete(
          ['handy', 'iphone-fernbedienung', 'Fernbedienung der Fotobox', 'Fernbedienung'],
          ['handy', 'handy-cockpit', 'Übersicht der Box auf dem Handy', 'Betrieb'],
          ['handy', 'handy-verwaltung', 'Anmeldung der Verwaltung', 'Verwaltung des Herstellers'],
        ),
      ),
      teil(
        { titel: 'Auslösen mit einem Taster' },
        paar(
          {
            titel: 'Jeder, der als Tastatur gilt',
            text: 'Verbindet ihn per Bluetooth oder USB mit dem Telefon und öffnet die Fernbedienung.',
          },
          zeilen([
            ['Geht', 'Leertaste, Enter, Pfeil rechts, Bild ab'],
            ['Geht nicht', 'Selfie-Auslöser, die als Lautstärketaste senden'],
          ]),
        ),
      ),
    ],
    danach: [
      'Die Fernbedienung in sechs Farben',
      'Sie trägt, was eure Gäste an der Box sehen.',
      ['Ansehen', '/fernbedienung'],
      TESTEN,
    ],
  }),

  'fernbedienung.html': blatt({
    titel: 'Fernbedienung Designs',
    beschreibung: 'Die Fernbedienung der Fotobox in sechs Farben und was sie kann.',
    auge: 'FERNBEDIENUNG',
    ueberschrift: 'Ein Knopf, den man im Dunkeln findet',
    text: 'Die Fernbedienung hat dieselben Farben wie die Box. Stellt ihr eine Optik um, ziehen beide mit.',
    inhalt: [
      teil(
        { grund: 'white', titel: 'Sechs Farben' },
        geraete(
          ...OPTIKEN.map(
            ([bild, name]) => ['handy', bild, `Fernbedienung in der Optik ${name}`, name] as const,
          ),
        ),
      ),
      teil(
        { titel: 'Im Einsatz' },
        karten([
          {
            symbol: 'foto',
            titel: 'Auslösen',
            text: 'Foto, Streifen, GIF oder Boomerang, auch aus der Menge heraus.',
          },
          {
            symbol: 'fernbedienung',
            titel: 'Pause',
            text: 'Während der Rede wartet die Box und sagt es den Gästen.',
          },
          {
            symbol: 'druck',
            titel: 'Nochmal drucken',
            text: 'Das letzte Bild kommt noch einmal aus dem Drucker.',
          },
        ]),
      ),
    ],
    danach: [
      'Probiert sie an eurer Box',
      'Telefon ins WLAN der Box, Code scannen, auslösen.',
      TESTEN,
      ['Am Telefon', '/iphone'],
    ],
  }),

  'mosaik-wand.html': blatt({
    titel: 'MOSAIK-WAND – Ein Motiv, das aus euren Aufnahmen entsteht | velmaris',
    beschreibung: 'Aus den Bildern der Feier wird ein großes Motiv. Welche Bilder, bestimmt ihr.',
    auge: 'MOSAIK-WAND',
    ueberschrift: 'Ein Motiv, das aus euren Aufnahmen entsteht',
    text: 'Von Weitem ein Bild, von Nahem die ganze Feier.',
    inhalt: [
      teil(
        { grund: 'ink' },
        geraete(['bildschirm', 'mosaik-motiv', 'Motiv aus den Bildern der Feier']),
      ),
      teil(
        { titel: 'Welche Bilder kommen auf die Wand?' },
        karten(
          [
            {
              schild: 'NUR DIE FOTOBOX',
              titel: 'Gäste-Upload aus',
              text: 'Auf der Wand hängt, was vor der Box entstanden ist.',
            },
            {
              schild: 'ALLE QUELLEN',
              titel: 'Gäste-Upload an',
              text: 'Dazu kommen Bilder von den Handys der Gäste und aus der Sofortbildkamera.',
            },
          ],
          2,
        ),
      ),
      teil(
        { grund: 'white', titel: 'Ihr behaltet das letzte Wort' },
        zeilen([
          ['Ein Bild soll weg', 'In der Galerie löschen, dann verschwindet es auch von der Wand.'],
          ['Einwegkamera', 'Auf Wunsch seht ihr jedes Bild, bevor es hängt.'],
          ['Beiträge mit Hashtag', 'Erst freigeben, dann drucken.'],
        ]),
      ),
      teil(
        {},
        paar(
          {
            titel: 'Vorher ausgerechnet',
            text: 'Unter „Mosaik planen“ steht, wie viele Bilder das Motiv braucht und ob ein Abend dafür reicht.',
          },
          geraet(['laptop', 'mosaik-planer', 'Seite „Mosaik planen“ im Cockpit']),
        ),
      ),
    ],
    danach: [
      'Lieber ein Raster?',
      'Die Wand zeigt auch einfach die neuesten Bilder.',
      ['Raster ausprobieren', '/mosaik-raster'],
      ['Modul Live-Foto-Wall', '/module/foto-wall'],
    ],
  }),
};
