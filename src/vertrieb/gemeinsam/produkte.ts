/** Something of the program that operators can have by itself. */
export interface Produkt {
  /** Part of its address, `/p/<id>`. */
  id: string;
  /**
   * Display text only. The lookups in TEXTE and ZUSAETZE go by id, so a name can change without
   * touching them.
   */
  name: string;
  /**
   * Key of a symbol, not a file name. Several products share one, as "farbe" does for fxstudio,
   * marke and whitelabel, so it can't serve to tell products apart.
   */
  icon: string;
  /** One short line under the name. */
  tag: string;
  /** The operator's page where it opens. */
  url: string;
  /**
   * Finished text rather than an amount, either "ab 39 €/Monat" or "Preis auf Anfrage". Sums and
   * sorting by price can't be built on it; the number itself stays behind in TABELLE.
   */
  price: string;
  /**
   * Page for trying the product out, which may differ from url: rental opens rental.html but shows
   * book.html. It may carry a query, as microsites does. Where the table has an empty string, the
   * property is absent from the object, not empty.
   */
  demo?: string;
  /**
   * The paragraph that comes first in the product's entry in TEXTE. It is an empty string when no
   * entry has that id.
   */
  long: string;
  /**
   * Everything after the first string of the entry in TEXTE, in the order written there. The
   * present entries have three or four points, but the type allows any number, also none.
   */
  features: readonly string[];
  /** Comes on top of a module. */
  zusatz?: true;
}

/**
 * One row of TABELLE. The labels only document the places: five strings stand in a row before the
 * price, so two swapped columns would still compile and show up only as wrong texts or addresses.
 * A new column has to be added here, in every row and in the destructuring of PRODUKTE, at the
 * same position in all three.
 */
type Zeile = [
  id: string,
  name: string,
  icon: string,
  tag: string,
  url: string,
  monat: number,
  demo: string,
];

/**
 * Marks a row without a fixed monthly price, so that the column can stay a plain number. PRODUKTE
 * compares against it before it writes the price. A price of zero can therefore not be expressed:
 * it would read "Preis auf Anfrage" too.
 */
const AUF_ANFRAGE = 0;

// biome-ignore format: reads as a table
const TABELLE: readonly Zeile[] = [
  ['booth',         'Komplette Fotobox',      'kamera',    'Das volle System: Booth, Druck, Cockpit',   'dashboard.html',             39, 'booth.html'],
  ['photowall',     'Live-Foto-Wall',         'wand',      'Fotos live auf Beamer & TV',                'mosaic.html',                19, 'mosaic.html'],
  ['selfiefinder',  'Selfie-Foto-Finder',     'suche',     'Fotos per Gesicht finden',                  'finder.html',                15, 'finder.html'],
  ['gallery',       'Event-Galerie & QR',     'galerie',   'Fotos teilen & herunterladen',              'gallery.html',               12, 'gallery.html'],
  ['galeriedesign', 'Galerie-Designer',       'galerie',   'Eigene Galerie je Event, mit Design',       'galerie-editor.html',        AUF_ANFRAGE, ''],
  ['guestbook',     'Digitales Gästebuch',    'stift',     'Grüße als Live-Zettelwand',                 'guestbook.html',             12, 'guestbook.html'],
  ['webcam',        'Web-Sofortbild-Kamera',  'selfie',    'Browser-Fotobox ohne Hardware',             'cam.html',                   15, 'cam.html'],
  ['einwegkamera',  'Einwegkamera',           'kamera',    'Jedes Gäste-Handy wird zur Einwegkamera',   'einwegkamera-konsole.html',  AUF_ANFRAGE, 'einwegkamera.html'],
  ['microsites',    'Event-Seiten',           'netz',      'Branded Event-Microsites',                  'dashboard.html',             19, 'microsite.html?slug=demo'],
  ['slideshow',     'Beamer-Slideshow',       'video',     'Vollbild-Diashow für Events',               'slideshow.html',             12, 'slideshow.html'],
  ['fxstudio',      'Effekt-Studio',          'farbe',     'Kunststile & KI-Hintergrund',               'studio.html',                15, 'studio.html'],
  ['voicebook',     'Audio-Gästebuch',        'funk',      'Grüße als Video mit echter Stimme',         'voicebook.html',             12, 'voicebook.html'],
  ['slowmo',        'Slow-Motion Booth',      'video',     'Red-Carpet-Zeitlupe mit Musik',             'slowmo.html',                15, 'slowmo.html'],
  ['rental',        'Vermietung & Buchung',   'kalender',  'Buchungsseite, Kalender & Pakete',          'rental.html',                25, 'book.html'],
  ['spin360',       '360°-Booth',             'boomerang', 'Rundum-Video als Boomerang-Clip',           'spin360.html',               19, 'spin360.html'],
  ['marke',         'Deine Marke',            'farbe',     'Dein Logo statt velmaris',                  'betreiber-konsole.html#marke', AUF_ANFRAGE, ''],
  ['whitelabel',    'White-Label',            'farbe',     'Kein velmaris, nirgends',                   'betreiber-konsole.html#marke', AUF_ANFRAGE, ''],
  ['webseite',      'Webseiten-Baukasten',    'netz',      'Abschnitte, Paket-Optionen, Links mit QR',  'webseiten-editor.html',      AUF_ANFRAGE, ''],
];

/**
 * Ids from the first column of TABELLE whose products get the zusatz flag. The list is typed as
 * plain strings, so a misspelt id raises no error and its product merely appears without the flag.
 * When an id in the table is renamed, it has to be renamed here and in TEXTE as well.
 */
const ZUSAETZE = ['marke', 'whitelabel', 'webseite'];

/** What each one does, then its points. */
const TEXTE: Readonly<Record<string, readonly [long: string, ...features: string[]]>> = {
  booth: [
    'Ein Rechner, eine Kamera, ein Drucker: Gäste tippen, lachen und halten Sekunden später ihr Bild in der Hand. Du richtest den Abend im Cockpit ein und siehst dort, ob Papier und Kamera bereit sind.',
    'Fotos, Streifen, GIFs und Clips',
    'Druck mit eigenen Vorlagen',
    'QR-Code zu jedem Bild',
    'Läuft ohne Internet',
  ],
  photowall: [
    'Jedes neue Bild erscheint wenige Augenblicke später auf dem Beamer oder Fernseher. Auf Wunsch setzen die Fotos des Abends nach und nach ein großes Motiv zusammen.',
    'Mosaik aus den Bildern der Gäste',
    'Läuft in jedem Browser',
    'Logo und Sponsoren auf der Wand',
  ],
  selfiefinder: [
    'Gäste machen ein Selfie und sehen die Bilder, auf denen sie zu sehen sind. Verglichen wird auf ihrem eigenen Handy, das Selfie verlässt es nicht.',
    'Keine App, kein Konto',
    'Einwilligung vor der Suche',
    'Findet auch Gruppenbilder',
  ],
  gallery: [
    'Alle Bilder des Abends stehen in einer Galerie, die sich per QR-Code öffnet. Gäste speichern einzelne Bilder oder nehmen alle auf einmal mit.',
    'Neue Bilder erscheinen von selbst',
    'Alle Fotos als ZIP',
    'Gästerechte einstellbar',
  ],
  galeriedesign: [
    'Du suchst die Bilder aus, wählst ein Design und gibst dem Kunden einen eigenen Link. Ein Zugangscode und ein Ablaufdatum schützen die Galerie.',
    'Designs für jeden Anlass',
    'Zugangscode und Ablaufdatum',
    'Suche per Selfie in der Galerie',
  ],
  guestbook: [
    'Ein Tablet am Eingang oder das eigene Handy nimmt Grüße an, die sofort als Zettel an der Wand hängen. Nach der Feier sind alle Einträge noch da.',
    'Nachricht und Name genügen',
    'Live-Zettelwand für alle',
    'Am Tablet und auf dem Handy',
  ],
  webcam: [
    'Ein Link genügt, und jedes Handy oder Notebook wird zur Sofortbildkamera. Gut für kleine Feiern und für Gäste, die nicht vor Ort sind.',
    'Ohne Installation',
    'Rahmen und Sticker',
    'Bilder landen in der Galerie',
  ],
  einwegkamera: [
    'Gäste scannen einen Code und haben eine begrenzte Zahl Auslöser auf ihrem Handy. Zu sehen gibt es die Bilder erst, wenn der Film entwickelt ist.',
    'Begrenzte Auslöser je Gast',
    'Entwicklung zum Zeitpunkt deiner Wahl',
    'Filmlooks und Abzüge',
  ],
  microsites: [
    'Jede Feier bekommt eine eigene kleine Seite mit Titel, Farbe und Logo. Gäste finden dort die Live-Galerie und laden ihre Handybilder hoch.',
    'Drei Designs',
    'Passwort und letzter Tag',
    'QR-Code zum Mitmachen',
    'Sponsoren als Banner',
  ],
  slideshow: [
    'Die Bilder des Abends laufen im Vollbild über Beamer oder Fernseher. Neue Aufnahmen reihen sich von selbst ein.',
    'Vollbild auf jedem Bildschirm',
    'Neue Bilder von selbst',
    'Läuft in jedem Browser',
  ],
  fxstudio: [
    'Aus einem Foto wird eine Zeichnung, ein Plakat oder ein Bild vor anderem Hintergrund. Ausprobiert wird vor dem Event, genutzt wird es an der Box.',
    'Kunststile im Browser',
    'Hintergrund austauschen',
    'Vorher und nachher im Vergleich',
  ],
  voicebook: [
    'Ein Foto und fünfzehn Sekunden Stimme werden zu einem kleinen Video. Das Paar hört die Grüße auch Jahre später noch.',
    'Aufnahme am Tablet oder Handy',
    'Bild und Stimme in einem Video',
    'Ansehen vor dem Absenden',
  ],
  slowmo: [
    'Konfetti, Kleid, Luftsprung: Die Box nimmt auf und spielt den Moment in Zeitlupe ab. Mit Musik wird daraus ein Clip zum Mitnehmen.',
    'Zwei- bis viermal langsamer',
    'Musik auf Wunsch',
    'Clip per QR-Code aufs Handy',
  ],
  rental: [
    'Kunden wählen einen freien Tag und ein Paket und sehen sofort, was es kostet. Du sagst zu, machst ein Angebot oder lässt Buchungen von selbst bestätigen.',
    'Kalender mit freien Tagen',
    'Pakete, Extras und Bestand',
    'Angebot und Anzahlung',
    'Eigene Seite für jeden Kunden',
  ],
  spin360: [
    'Die Kamera fährt um die Gäste, und aus der Runde wird ein Clip, der vor- und zurückläuft. Ein QR-Code bringt ihn aufs Handy.',
    'Clip läuft vor und zurück',
    'Zeitlupe und Musik',
    'Eigenes Logo im Video',
    'QR-Code zum Mitnehmen',
  ],
  marke: [
    'Auf Startbild, Drucken und Gästeseiten steht dein Logo an erster Stelle. Der Name des Programms rückt klein in die Fußzeile.',
    'Logo für hellen und dunklen Grund',
    'Auf Bildschirm, Druck und Handy',
    'Dein Name als Absender',
  ],
  whitelabel: [
    'Gäste und Kunden sehen nur deinen Namen, auf Seiten, Drucken und in E-Mails. Das Programm dahinter bleibt unsichtbar.',
    'Kein Produktname auf Gästeseiten',
    'Eigenes Symbol im Browser',
    'E-Mails in deinem Namen',
  ],
  webseite: [
    'Deine Vermietseite wächst um Abschnitte, Anlässe und Kundenstimmen. Links mit QR-Code bringen Kunden mit Paket und Rabatt direkt zur Anfrage, und du siehst, welcher Link wirkt.',
    'Weitere Abschnitte',
    'Optionen zu jedem Paket',
    'Gezählte Links mit Rabattcode',
  ],
};

/** Everything that can be had by itself, in the order of every list. */
export const PRODUKTE: readonly Produkt[] = TABELLE.map(
  ([id, name, icon, tag, url, monat, demo]) => {
    // Splits an entry into its opening paragraph and the rest. For gallery, long becomes the
    // sentence about the QR code and features the three points after it. An id without an entry
    // falls back to an empty list, which leaves long empty and features without items, so a
    // forgotten text doesn't stop the list from being built but leaves a gap on the page.
    const [long = '', ...features] = TEXTE[id] ?? [];
    // The two conditional spreads decide whether a property exists at all. Spreading an empty
    // string or false adds no keys, so galeriedesign ends up without demo and booth without
    // zusatz. The const assertion keeps the flag at the literal type true, which Produkt demands;
    // a widened boolean would not fit. Traced for marke: the price column holds AUF_ANFRAGE, so
    // price is "Preis auf Anfrage", demo is left out, and zusatz is true.
    return {
      id,
      name,
      icon,
      tag,
      url,
      price: monat === AUF_ANFRAGE ? 'Preis auf Anfrage' : `ab ${monat} €/Monat`,
      ...(demo && { demo }),
      long,
      features,
      ...(ZUSAETZE.includes(id) && { zusatz: true as const }),
    };
  },
);
