/** What the page of each occasion says and shows. Name and colours stand in `daten.ts`. */
import type { Bildangabe } from './bildangabe.ts';

/**
 * The order carries the meaning and the compiler cannot check it, since both halves are strings:
 * slug before text in `module`, question before answer in `fragen`.
 */
type Paar = readonly [string, string];

/**
 * All texts of one occasion page. `anlassseite.ts` places them in fixed sections, so a new field
 * shows up only once a section there reads it.
 */
export interface Anlassinhalt {
  /**
   * The full name for visitors. It forms the page title and the closing band ("Hochzeit: Termin
   * sichern"), and heads the card that leads here from the pages of other occasions, so it should
   * stay short and make sense alone.
   */
  voll: string;
  /** One evening of this kind, as its own screen would call it. */
  marke: string;
  /**
   * Main heading of the page, and also the text on the card that other occasions show for this
   * one. There it appears without the lead, so it has to work without further explanation.
   */
  h1: string;
  /**
   * Stands below the heading and is also returned by `anlassansicht` next to the title, apart from
   * the page's markup. Keep it plain text that can be read outside the page.
   */
  lead: string;
  /** What the booth's waiting screen could say. */
  screenText: string;
  /**
   * The one picture in the head of the page, and the only one there requested with `sofort`. The
   * entries below use the files ending in `-1600` for it, while the row further down uses those
   * ending in `-720`.
   */
  heroBild: Bildangabe;
  /**
   * Short points for the section about the package, shown in this order. Price and travel are not
   * mentioned here, because `PREIS_HINWEIS` stands beside the list as its note.
   */
  paket: readonly string[];
  /** Modules with what they do at this occasion. */
  module: readonly Paar[];
  /**
   * Question and answer for the section of frequent questions, in the order in which visitors read
   * them.
   */
  fragen: readonly Paar[];
  /**
   * Small line above the title of the picture section near the end of the page. It takes the
   * default look of `teil`, not the colours of the occasion.
   */
  abschlussEyebrow: string;
  /**
   * Title of that picture section, not of the band that closes the page: the band builds its own
   * from `voll`.
   */
  abschlussTitel: string;
  /**
   * Text below this title, leading over to the row of pictures. The closing band has its own text
   * in `CTA_LEAD`.
   */
  abschlussLead: string;
  /**
   * The row of pictures from the evening. Each `alt` is also printed as a badge on its picture, so
   * it must read well as a visible caption and not only for screen readers.
   */
  bilder: readonly Bildangabe[];
}

/**
 * Shared by all occasions, so that the note on the price reads the same on every page. It promises
 * no figure: hours and travel decide, and a changed wording takes effect everywhere at once.
 */
export const PREIS_HINWEIS = 'Preis auf Anfrage · abhängig von Stunden und Anfahrt';
/**
 * Text of the closing band on each occasion page. It must fit below every title of the form
 * "Geburtstag: Termin sichern", so it names no occasion.
 */
export const CTA_LEAD = 'Verfügbarkeit steht im Kalender, Angebot kommt am selben Tag.';

/**
 * The name goes without folder, prefix and ending but with its size: `foto('models-720', …)` gives
 * `web/foto-models-720.jpg`. A misspelt name is noticed only when the browser asks for the file.
 */
const foto = (name: string, alt: string): Bildangabe => ({
  datei: `web/foto-${name}.jpg`,
  alt,
  art: 'cover',
});
/**
 * For screenshots, which differ from photos in folder, prefix and format: `schirm('konsole', …)`
 * gives `shot-konsole.png`, without `web/`. They ask for `contain` instead of `cover`, since a
 * cropped screen would lose its edges.
 */
const schirm = (name: string, alt: string): Bildangabe => ({
  datei: `shot-${name}.png`,
  alt,
  art: 'contain',
});
/**
 * Video and poster are named separately, as the still is an ordinary photo and need not come from
 * the clip: `clip('neon', 'fingerrahmen-720', …)` gives `video-neon.mp4` with
 * `web/foto-fingerrahmen-720.jpg`. Two strings of the same type stand side by side here, so mind
 * their order: video first, then poster with its size.
 */
const clip = (name: string, poster: string, alt: string): Bildangabe => ({
  video: `video-${name}.mp4`,
  poster: `web/foto-${poster}.jpg`,
  alt,
});

/**
 * The key is the slug in the address and must equal the slug of an occasion in `ANLAESSE`. The
 * type accepts any string, so a mistyped key passes the compiler and its page is reported as not
 * found. Conversely, an occasion without an entry here breaks the cards in `andereAnlaesse`, which
 * rely on one. Module slugs must be known to `modulNach`, or their card is missing. Each entry
 * brings four modules for the row of four. The page for unknown addresses speaks of six occasions,
 * so that sentence changes along with the number of entries.
 */
export const INHALT: Readonly<Record<string, Anlassinhalt>> = {
  hochzeit: {
    voll: 'Hochzeit',
    marke: 'Hochzeit · Alte Scheune',
    h1: 'Die Bilder, die der Fotograf nicht macht',
    lead: 'Der Fotograf geht um elf. Danach wird es lustig. Die Box bleibt, bis der Letzte die Krawatte um den Kopf trägt.',
    screenText: 'Schön, dass ihr da seid',
    heroBild: foto('rahmen-pink-1600', 'Ein Paar mit Blumenkranz vor der Fotobox'),
    paket: [
      'Fünf Stunden mit Aufbau und Abbau',
      'Drucke in eurem Layout, ohne Limit',
      'Requisiten, die zu eurer Feier passen',
      'Galerie für alle Gäste, sechs Monate',
    ],
    module: [
      ['gaestebuch', 'Grüße, die ihr am ersten Jahrestag wieder lest.'],
      ['galerie', 'Am Sonntag liegen alle Bilder unter einer Adresse.'],
      ['foto-finder', 'Tante Gisela findet sich mit einem Selfie.'],
      ['foto-wall', 'Neben der Tanzfläche, für alle, die gerade sitzen.'],
    ],
    fragen: [
      [
        'Wie viel Platz braucht die Box?',
        'Zwei mal zwei Meter und eine Steckdose. Am besten dort, wo man vorbeikommt, aber nicht neben dem Lautsprecher.',
      ],
      [
        'Passen die Drucke zu unserer Einladung?',
        'Ja. Schickt uns Schrift und Farben, ihr bekommt vorher ein Probeblatt zu sehen.',
      ],
      [
        'Was ist mit den Großeltern?',
        'Ein großer Knopf, ein Countdown, ein Abzug in der Hand. Mehr muss niemand können.',
      ],
    ],
    abschlussEyebrow: 'VOM ABEND',
    abschlussTitel: 'Zwischen Torte und Tanz',
    abschlussLead: 'So sieht es aus, wenn niemand an die Kamera denkt.',
    bilder: [
      foto('garland-720', 'Drei Freundinnen mit Blumen im Haar'),
      foto('sofortbilder-720', 'Zwei Gäste vor gelbem Hintergrund'),
      clip('neon', 'fingerrahmen-720', 'Wunderkerzen um Mitternacht'),
    ],
  },
  firmenevent: {
    voll: 'Firmenevent & Messe',
    marke: 'Sommerfest · Standort Nord',
    h1: 'Euer Logo auf jedem Lachen',
    lead: 'Kollegen, die sich sonst nur aus Terminen kennen, stehen plötzlich zusammen vor der Kamera. Das Bild hängt am Montag in der Küche.',
    screenText: 'Danke für dieses Jahr',
    heroBild: foto('models-1600', 'Drei Gäste in Abendkleidung'),
    paket: [
      'Vier bis acht Stunden mit Betreuung',
      'Druck und Bildschirm in eurer Marke',
      'Einwilligung auf dem Bildschirm',
      'Auswertung am nächsten Werktag',
    ],
    module: [
      ['effekt-studio', 'Das Team als Gemälde, mit Logo am Rand.'],
      ['event-seiten', 'Eine Seite je Veranstaltung, hinter einem Code.'],
      ['slow-motion', 'Der Weg über den roten Teppich, in Zeitlupe.'],
      ['slideshow', 'Auf der Leinwand, bis die Rede beginnt.'],
    ],
    fragen: [
      [
        'Was sagt unser Datenschutz dazu?',
        'Die Bilder liegen auf der Box. Wer sie veröffentlichen will, fragt die Gäste auf dem Bildschirm, und das Löschdatum steht vorher fest.',
      ],
      [
        'Geht das am Messestand?',
        'Ja. Die Box braucht kein Netz der Messe. Wer mag, sammelt dabei Adressen mit Einwilligung.',
      ],
      [
        'Bekommen wir eine Rechnung auf die Firma?',
        'Natürlich, mit Bestellnummer und Zahlungsziel.',
      ],
    ],
    abschlussEyebrow: 'VOM ABEND',
    abschlussTitel: 'Mit eurem Namen darauf',
    abschlussLead: 'Marke und Ablauf stellt ihr vorher ein.',
    bilder: [
      foto('models-720', 'Gäste mit Sektglas'),
      schirm('konsole', 'Konsole mit Zahlen zum Event'),
      schirm('editor-branding', 'Bildschirm im Firmendesign'),
    ],
  },
  geburtstag: {
    voll: 'Geburtstag',
    marke: 'Geburtstag · 40 Jahre Mara',
    h1: 'Alle drauf, auch die, die sonst fotografieren',
    lead: 'Vom Kindergeburtstag bis zur Sechzig: Die Box steht im Wohnzimmer und macht aus der Warteschlange am Buffet ein Gruppenbild.',
    screenText: 'Heute wird gefeiert',
    heroBild: foto('unicorn-1600', 'Drei Gäste mit Einhörnern und Ballons'),
    paket: [
      'Drei oder vier Stunden',
      'Ein Abzug für jeden auf dem Bild',
      'Hüte, Brillen, Einhörner',
      'Alle Bilder am nächsten Morgen',
    ],
    module: [
      ['effekt-studio', 'Kostüme, die dem Gesicht folgen. Kinder stehen dreimal an.'],
      ['foto-wall', 'Alte Fotos und neue im Wechsel.'],
      ['audio-gaestebuch', 'Glückwünsche mit Stimme, auch von denen, die absagen mussten.'],
      ['galerie', 'Eine Adresse für die Familiengruppe.'],
    ],
    fragen: [
      [
        'Passt das in ein Wohnzimmer?',
        'Meistens. Zwei Meter vor der Box genügen, wenn das Sofa einmal rückt.',
      ],
      ['Können Kinder das allein?', 'Ab vier Jahren. Ein Tritt davor hilft.'],
      [
        'Muss jemand dabeibleiben?',
        'Nein. Wir bauen auf, zeigen euch zwei Knöpfe und holen die Box am nächsten Tag.',
      ],
    ],
    abschlussEyebrow: 'VOM ABEND',
    abschlussTitel: 'Mit Hut und ohne Hemmung',
    abschlussLead: 'Nach dem zweiten Bild fragt niemand mehr nach der Frisur.',
    bilder: [
      foto('unicorn-720', 'Einhörner und Ballons'),
      foto('props-glas-720', 'Krone und Herzbrille'),
      clip('props', 'tanz-720', 'Drei Gäste tanzen'),
    ],
  },
  abiball: {
    voll: 'Abiball & Abschluss',
    marke: 'Abiball · Jahrgang 2027',
    h1: 'Dreizehn Jahre, ein Streifen',
    lead: 'Ein Abend, an dem alle noch einmal zusammenstehen. Die Box macht aus jedem Grüppchen einen Abzug und aus allen ein Album.',
    screenText: 'Wir haben es geschafft',
    heroBild: foto('tanz-1600', 'Vier Abiturienten mit Hüten'),
    paket: [
      'Fünf Stunden, auch für 400 Gäste',
      'Streifen mit eurem Motto',
      'Zweite Box gegen die Schlange',
      'Galerie für Schüler und Eltern',
    ],
    module: [
      ['foto-wall', 'Der ganze Jahrgang an der Wand der Turnhalle.'],
      ['foto-finder', 'Aus 900 Bildern die eigenen zwölf, in einer Minute.'],
      ['slow-motion', 'Hüte in die Luft, in Zeitlupe.'],
      ['event-seiten', 'Eine Seite für den Jahrgang, hinter einem Code.'],
    ],
    fragen: [
      [
        'Wie schnell geht es bei 400 Leuten?',
        'Rechnet mit zwei Minuten je Gruppe. Ab 250 Gästen empfehlen wir zwei Boxen.',
      ],
      [
        'Wer darf die Bilder sehen?',
        'Ihr entscheidet: alle mit Code, nur der Jahrgang oder erst nach eurer Auswahl.',
      ],
      [
        'Können wir das aus der Kasse zahlen?',
        'Ja, auf Wunsch in zwei Teilen: bei der Zusage und nach dem Ball.',
      ],
    ],
    abschlussEyebrow: 'VOM ABEND',
    abschlussTitel: 'Vor dem großen Auseinandergehen',
    abschlussLead: 'Der Abzug hängt noch im ersten WG-Zimmer.',
    bilder: [
      foto('tanz-720', 'Hüte und Konfetti'),
      foto('fingerrahmen-720', 'Zwei Freunde mit Wunderkerze'),
      clip('paar-props', 'props-glas-720', 'Zwei Gäste mit Krone und Brille'),
    ],
  },
  weihnachtsfeier: {
    voll: 'Weihnachtsfeier',
    marke: 'Weihnachtsfeier · Werkstatt Süd',
    h1: 'Der Chef mit Zipfelmütze, schwarz auf weiß',
    lead: 'Zwischen Ansprache und Nachtisch ist eine Stunde, in der niemand weiß, wohin mit sich. Dort stellen wir die Box hin.',
    screenText: 'Frohes Fest, ihr Lieben',
    heroBild: foto('partydeko-1600', 'Drei Kollegen mit Mützen und Glas'),
    paket: [
      'Vier Stunden am Abend',
      'Abzüge als Weihnachtskarte',
      'Mützen, Geweihe, falsche Bärte',
      'Galerie nur für das Team',
    ],
    module: [
      ['slideshow', 'Das Jahr in Bildern, während gegessen wird.'],
      ['gaestebuch', 'Wünsche fürs nächste Jahr, auch ohne Namen.'],
      ['galerie', 'Am Montag eine Nachricht an alle, mit einem Link.'],
      ['effekt-studio', 'Die Abteilung als Schneekugel.'],
    ],
    fragen: [
      [
        'Wann sollten wir buchen?',
        'Die Freitage im Dezember sind im September weg. Für einen Dienstag reicht auch November.',
      ],
      [
        'Bleiben die Bilder im Haus?',
        'Ja. Die Galerie öffnet nur mit Code und schließt nach der Frist.',
      ],
      [
        'Gibt es Karten mit unserem Logo?',
        'Die Vorlage sieht aus wie eure Weihnachtspost. Wir richten sie vorher ein.',
      ],
    ],
    abschlussEyebrow: 'VOM ABEND',
    abschlussTitel: 'Nach der Ansprache',
    abschlussLead: 'Das Bild, das im neuen Jahr am Drucker hängt.',
    bilder: [
      foto('partydeko-720', 'Kollegen mit Mützen'),
      foto('sofortbilder-720', 'Zwei Gäste vor gelbem Hintergrund'),
      schirm('galerie', 'Galerie des Abends'),
    ],
  },
  silvester: {
    voll: 'Silvester & Party',
    marke: 'Silvester · 2026 auf 2027',
    h1: 'Das erste Bild des neuen Jahres',
    lead: 'Um Mitternacht sind alle draußen. Um zehn nach stehen sie vor der Box. Sie hält bis zum Morgen durch, auch wenn niemand mehr nach ihr sieht.',
    screenText: 'Auf ein gutes Neues',
    heroBild: foto('fingerrahmen-1600', 'Zwei Gäste mit Wunderkerze und Glas'),
    paket: [
      'Von neun bis in den Morgen',
      'Countdown auf Mitternacht',
      'Wunderkerzen und Konfetti im Bild',
      'Clips für den Neujahrsgruß',
    ],
    module: [
      ['slow-motion', 'Konfetti um Mitternacht, langsam und golden.'],
      ['foto-wall', 'Die Bilder des alten Jahres, bis das neue da ist.'],
      ['360-booth', 'Die längste Schlange des Abends.'],
      ['galerie', 'Neujahrsgrüße gehen direkt vom Handy hinaus.'],
    ],
    fragen: [
      [
        'Läuft die Box wirklich die ganze Nacht?',
        'Ja. Sie passt auf sich selbst auf und startet neu, falls etwas hängt. Papier reicht für 400 Abzüge.',
      ],
      [
        'Was kostet die Nacht?',
        'Silvester liegt über einem gewöhnlichen Samstag. Der Rechner zeigt, womit ihr rechnen könnt.',
      ],
      ['Geht das draußen?', 'Unter einem Dach ja. Regen und Sekt mag sie nicht.'],
    ],
    abschlussEyebrow: 'VOM ABEND',
    abschlussTitel: 'Zehn nach zwölf',
    abschlussLead: 'Bevor jemand gute Vorsätze hat.',
    bilder: [
      foto('fingerrahmen-720', 'Wunderkerze und Glas'),
      schirm('mosaik', 'Mosaik-Wand mit Partybildern'),
      clip('neon', 'fingerrahmen-720', 'Goldenes Konfetti'),
    ],
  },
};
