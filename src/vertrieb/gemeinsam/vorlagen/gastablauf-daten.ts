/** What guests see and press in nine modules, step by step, in the words of the program. */

type Deko = 'fall' | 'ring' | 'spin' | 'welle' | 'zettel' | 'strich' | 'scan';

/** Without a target a button leads one step on; a quiet one is `sec`, one that settles it `gruen`. */
type Knopf = readonly [name: string, art?: 'pri' | 'sec' | 'gruen', ziel?: number];

/**
 * One mock screen. Apart from `titel` and `knoepfe` everything is optional, and the page draws a
 * part only when its field is set, in a fixed order: kicker, digit or title, `unter`, photo,
 * tiles, gallery, code, buttons. The order in which an entry writes its fields has no effect.
 */
interface Schirm {
  /**
   * Small line above the title. It carries a state as well as a heading, such as 'REC' while a
   * clip is recorded, '0:15' for the voice message or 'NOCH 27' on the film.
   */
  kicker?: string;
  /**
   * Required, yet the device shows it only when there is no `ziffer`: the digit takes its place.
   * The countdown with `titel` 'Gleich!' and `ziffer` '3' therefore shows just the 3.
   */
  titel: string;
  /**
   * Stands under the title or the digit and above the photo.
   */
  unter?: string;
  /**
   * Ends up in the `data-deko` attribute of the screen; without it the attribute is empty. A new
   * value needs an entry in `Deko` first, so a misspelt one fails the type check.
   */
  deko?: Deko;
  /** A digit of a countdown. */
  ziffer?: string;
  /**
   * Lays an extra flash element over the screen. It doesn't replace the title, which is drawn as
   * well, as in the step with 'Cheese!'.
   */
  blitz?: boolean;
  /** Name of a photo of the guests. */
  bild?: string;
  /**
   * The second entry is the file name of an icon without its ending: 'foto' loads
   * `/assets/icons/foto.svg`. A tile has no target of its own. Whichever one the visitor presses,
   * the page goes one step on, so tiles belong on a step that has a successor.
   */
  kacheln?: readonly (readonly [name: string, zeichen: string])[];
  /**
   * Only a switch. The pictures come from a fixed list in the component, so each step with a
   * gallery shows the same ones, whatever module it belongs to.
   */
  galerie?: boolean;
  /**
   * Only a switch as well. The code drawn holds the address of the page being viewed, so nothing
   * about the target is kept in the data.
   */
  qr?: boolean;
  /** Nothing to press: the program goes on by itself. */
  knoepfe: readonly Knopf[];
}

/**
 * Adds to the screen what stands beside the device. Since the fields of both lie flat in one
 * object, the page reads `s.titel` for the device and `s.name` for the text next to it; a new
 * field must not share a name with one in `Schirm`.
 */
export interface Schritt extends Schirm {
  /**
   * Heading beside the device, label of the step's dot for screen readers ('Schritt 1:
   * Startbildschirm') and entry in the list shown without scripts. It isn't the title on the
   * device.
   */
  name: string;
  /**
   * One or two sentences on what happens in this step. Together with `name` it is all that a
   * reader without scripts learns of the step, so it has to make sense without the picture.
   */
  zeile: string;
  /**
   * Pairs that become a definition list beside the device. An empty list is allowed and leaves
   * that list empty. Readers without scripts don't get the notes, so nothing essential should
   * stand only here.
   */
  notizen: readonly (readonly [titel: string, text: string])[];
}

/**
 * One module with its steps. Buttons refer to steps by their position in the same module, counted
 * from 0, and can't lead into another module.
 */
export interface Ablauf {
  /**
   * Must be unique. The component looks the module up with `find`, so of two equal ids only the
   * first could be opened, while both buttons would appear pressed. The component starts with
   * 'booth', so that id has to exist.
   */
  id: string;
  /**
   * Label of the module button and heading in the version without scripts. The line above the
   * device shows it in capitals, so 'Fotobox' becomes 'FOTOBOX'.
   */
  name: string;
  /**
   * Belongs to the whole module: it stays the same under the notes while the visitor moves from
   * step to step.
   */
  technik: string;
  /**
   * Needs at least one entry, because the component reads step 0 as soon as a module is chosen.
   * The position is the address that buttons use, so inserting or removing a step means checking
   * the targets in this module. In the Fotobox 'Nochmal' leads to 2, the Sucher; a step added
   * before the Auswahl would make the same 2 mean the Auswahl.
   */
  schritte: readonly Schritt[];
}

/**
 * Puts one step together, so that the lists below read as name, line, screen and then any number
 * of notes. The screen's fields are spread into the step itself, which is where the page looks for
 * them. The notes are a rest parameter: each further pair becomes one note, and with none the list
 * is empty rather than undefined, so the component can map it without a check.
 */
const schritt = (
  name: string,
  zeile: string,
  schirm: Schirm,
  ...notizen: Schritt['notizen']
): Schritt => ({ name, zeile, ...schirm, notizen });

/**
 * The five steps that both clip modules share. `sekunden` appears in three places: with 4 the
 * button reads 'Aufnehmen (4s)', the line speaks of 4 Sekunden and the digit is '4'. `aufruf` is
 * the line of the first step, `rechnet` the title while the clip is made, `optionen` the note on
 * the settings. Targets are fixed: 'Ansehen' names 3, its own position, and so stays where it is,
 * while '↺ Neu' names 0. A step added here changes both modules, and these numbers must follow.
 */
const clip = (
  titel: string,
  sekunden: number,
  aufruf: string,
  rechnet: string,
  optionen: string,
): Schritt[] => [
  schritt(
    'Tempo wählen',
    aufruf,
    { titel, unter: '3× langsam', bild: 'tanz', knoepfe: [[`Aufnehmen (${sekunden}s)`]] },
    ['Was der Gast einstellt', optionen],
  ),
  schritt(
    'Aufnahme',
    `Die Kamera läuft ${sekunden} Sekunden und hört von selbst auf.`,
    { kicker: 'REC', titel: 'Los!', ziffer: String(sekunden), deko: 'ring', knoepfe: [] },
    ['Kein Stopp nötig', 'Alle Clips sind gleich lang, so bleibt die Schlange in Bewegung.'],
  ),
  schritt(
    'Zeitlupe entsteht',
    'Das Gerät rechnet den Clip selbst, ohne Internet.',
    { titel: rechnet, deko: 'spin', knoepfe: [] },
    ['Geht etwas schief', 'Der Gast liest, dass es nicht geklappt hat, und nimmt neu auf.'],
  ),
  schritt(
    'Ansehen',
    'Gefällt der Clip, geht er in die Galerie. Sonst beginnt der Gast von vorn.',
    {
      titel: 'Dein Clip',
      bild: 'tanz',
      knoepfe: [
        ['In die Galerie', 'gruen'],
        ['Ansehen', 'sec', 3],
        ['↺ Neu', 'sec', 0],
      ],
    },
    [
      'Ohne Verbindung',
      'Der Clip bleibt da. Ein zweiter Druck auf „In die Galerie“ schickt ihn ab.',
    ],
  ),
  schritt(
    'Mitnehmen',
    'Der Clip läuft auf der Wand, und der Code bringt ihn aufs Handy.',
    {
      titel: 'In der Galerie & auf der Wall!',
      unter: 'Clip aufs Handy',
      qr: true,
      knoepfe: [['↺ Neu', 'pri', 0]],
    },
    ['Der Code', 'Er führt zu genau diesem Clip, mit Speichern und Teilen.'],
  ),
];

/**
 * The order here is the order of the module buttons and of the list without scripts. A button
 * without a target leads one step on: 'Behalten & teilen' at position 5 of the Fotobox opens 6,
 * the QR-Code. A button that changes nothing on the screen names its own position, as 'Drucken'
 * does with 5; left out, it would move on. The whole list is turned into JSON for the browser, so
 * it can hold only plain values: a function would be dropped and a date would arrive as a string.
 */
export const ABLAEUFE: readonly Ablauf[] = [
  {
    id: 'booth',
    name: 'Fotobox',
    technik:
      'Der Booth läuft im Browser der Box. Gespeichert wird ein Bild erst, wenn der Gast es behält.',
    schritte: [
      schritt(
        'Startbildschirm',
        'Die Box lädt ein, bis jemand sie berührt.',
        {
          kicker: 'ANNA & JONAS',
          titel: 'BERÜHREN ZUM STARTEN',
          deko: 'fall',
          knoepfe: [['Berühren']],
        },
        ['Farben und Figuren', 'Sie kommen vom Anlass, den ihr für die Feier gewählt habt.'],
        ['Ohne Berührung', 'Auf Wunsch begrüßt die Box Gäste, sobald sie davorstehen.'],
      ),
      schritt(
        'Auswahl',
        'Der Gast wählt, was er mitnehmen will.',
        {
          titel: 'Was darf’s sein?',
          kacheln: [
            ['Foto', 'foto'],
            ['Streifen', 'streifen'],
            ['Boomerang', 'boomerang'],
            ['GIF', 'gif'],
            ['Videobox', 'video'],
          ],
          knoepfe: [['Zurück', 'sec', 0]],
        },
        ['Nur eine Art an?', 'Dann entfällt dieser Schritt.'],
        ['Fragen und Einwilligung', 'Sind sie eingeschaltet, kommen sie gleich danach.'],
      ),
      schritt(
        'Sucher',
        'Der Gast sieht sich im Livebild und löst selbst aus.',
        {
          titel: 'Antippen und lächeln',
          bild: 'booth-kiosk',
          knoepfe: [['Auslösen'], ['Abbrechen', 'sec', 0]],
        },
        [
          'Wer noch auslösen kann',
          'Die Fernbedienung am Handy und jeder Taster, der als Tastatur gilt.',
        ],
      ),
      schritt(
        'Countdown',
        'Drei Sekunden zum Aufstellen.',
        { titel: 'Gleich!', ziffer: '3', deko: 'ring', knoepfe: [] },
        ['Länge', 'Eine bis zehn Sekunden, wie ihr es einstellt.'],
      ),
      schritt(
        'Aufnahme',
        'Der Bildschirm blitzt weiß, die Kamera löst aus.',
        { titel: 'Cheese!', blitz: true, knoepfe: [] },
        ['Streifen', 'Countdown und Blitz wiederholen sich, bis alle Bilder da sind.'],
      ),
      schritt(
        'Ergebnis',
        'Drucken, noch einmal oder behalten.',
        {
          titel: 'Dein Bild',
          bild: 'booth-kiosk',
          knoepfe: [
            ['Behalten & teilen', 'gruen'],
            ['Drucken', 'sec', 5],
            ['Nochmal', 'sec', 2],
          ],
        },
        ['Drucken', 'Der Abzug läuft, der Gast bleibt hier und kann noch teilen.'],
        ['Niemand mehr da?', 'Nach 90 Sekunden ohne Regung räumt die Box den Bildschirm.'],
      ),
      schritt(
        'QR-Code',
        'Das Bild ist gespeichert. Der Code bringt es aufs Handy.',
        { titel: 'Scan mich – dein Bild!', qr: true, knoepfe: [['Nächste Runde!']] },
        ['Ohne App', 'Die Seite öffnet im Browser: speichern, WhatsApp, E-Mail, SMS.'],
      ),
      schritt(
        'Abschied',
        'Ein kurzer Dank, dann ist die Box frei.',
        { titel: 'Danke fürs Mitfeiern', deko: 'fall', knoepfe: [] },
        [
          'Zwei Sekunden',
          'Der Dank liegt über dem Startbildschirm. Wer schon tippt, beginnt sofort.',
        ],
      ),
    ],
  },
  {
    id: 'buch',
    name: 'Digitales Gästebuch',
    technik: 'Jeder neue Eintrag erscheint sofort auf allen Handys, die das Gästebuch offen haben.',
    schritte: [
      schritt(
        'Code am Tisch',
        'Der Gast scannt den Aufsteller mit dem eigenen Handy.',
        { kicker: 'GÄSTEBUCH', titel: 'Scannen und eintragen', qr: true, knoepfe: [['Gescannt']] },
        ['Aufsteller', 'Die Box zeichnet ihn zum Ausdrucken, mit eurem Code.'],
      ),
      schritt(
        'Gruß schreiben',
        'Nachricht und Name, mehr nicht.',
        {
          titel: 'Das Gästebuch',
          unter: 'Hinterlasst einen Gruß – für immer festgehalten.',
          deko: 'strich',
          knoepfe: [['Eintragen', 'gruen']],
        },
        ['Platz', 'Bis zu 500 Zeichen.'],
      ),
      schritt(
        'Eingetragen',
        'Der Knopf bedankt sich.',
        { titel: 'Danke!', deko: 'zettel', knoepfe: [] },
        ['Leere Nachricht', 'Die Seite bittet um ein paar Worte, statt sie abzuschicken.'],
      ),
      schritt(
        'Alle Grüße',
        'Der neue Zettel hängt oben, darunter die der anderen.',
        { titel: 'Das Gästebuch', deko: 'zettel', knoepfe: [['Noch ein Gruß', 'pri', 1]] },
        ['Aufräumen', 'Ihr könnt einzelne Einträge löschen.'],
      ),
    ],
  },
  {
    id: 'finder',
    name: 'Selfie-Foto-Finder',
    technik:
      'Der Abgleich läuft im Browser des Gastes. Das Selfie wird weder gespeichert noch hochgeladen.',
    schritte: [
      schritt(
        'Einverständnis',
        'Bevor ein Gesicht ausgewertet wird, fragt die Seite.',
        {
          titel: 'Bist du einverstanden?',
          unter: 'Nichts davon wird gespeichert oder hochgeladen.',
          knoepfe: [['Einverstanden', 'gruen']],
        },
        ['Euer Text', 'Den Wortlaut der Frage könnt ihr ändern.'],
      ),
      schritt(
        'Selfie',
        'Ein Rahmen hilft, bis das Gesicht gut zu sehen ist.',
        {
          titel: 'Finde deine Fotos',
          unter: 'Passt! Jetzt auslösen',
          bild: 'models',
          knoepfe: [['Selfie aufnehmen']],
        },
        ['Ohne Kamerazugriff', 'Der Gast nimmt das Selfie mit der Kamera-App auf.'],
      ),
      schritt(
        'Suche',
        'Die Bilder der Feier werden eines nach dem anderen verglichen.',
        { titel: 'Erkenne dein Gesicht …', deko: 'scan', knoepfe: [] },
        [
          'Kein Gesicht erkannt',
          'Dann sagt die Seite, woran es liegt, und der Gast versucht es neu.',
        ],
      ),
      schritt(
        'Treffer',
        'Nur die Bilder, auf denen der Gast zu sehen ist.',
        {
          titel: 'Deine Fotos',
          galerie: true,
          knoepfe: [['Bild öffnen'], ['↺ Neues Selfie', 'sec', 1]],
        },
        ['Nichts gefunden', 'Ein anderes Selfie hilft oft, die ganze Galerie immer.'],
      ),
      schritt(
        'Mitnehmen',
        'Dieselbe Seite, zu der auch der QR-Code der Box führt.',
        {
          titel: 'Dein Bild vom Event',
          bild: 'models',
          knoepfe: [
            ['Aufs Handy speichern', 'gruen', 4],
            ['Zurück', 'sec', 3],
          ],
        },
        ['Teilen', 'WhatsApp, E-Mail und SMS, soweit ihr sie anbietet.'],
      ),
    ],
  },
  {
    id: 'audio',
    name: 'Audio-Gästebuch',
    technik:
      'Aus Foto und Stimme macht das Handy ein Video. Es liegt danach bei den Bildern der Feier.',
    schritte: [
      schritt(
        'Foto',
        'Zum Gruß gehört ein Gesicht.',
        { titel: 'Das Audio-Gästebuch', unter: 'Zuerst ein Foto wählen', knoepfe: [['Foto']] },
        ['Woher', 'Neu aufgenommen oder aus der Galerie des Handys.'],
      ),
      schritt(
        'Bereit',
        'Das Foto steht, jetzt fehlt die Stimme.',
        {
          titel: 'Sprich deine Grüße ein',
          bild: 'props-glas',
          knoepfe: [['Aufnehmen'], ['Anderes Foto', 'sec', 0]],
        },
        ['Mikrofon', 'Gibt das Handy es nicht frei, sagt die Seite das gleich.'],
      ),
      schritt(
        'Aufnahme',
        'Höchstens 15 Sekunden, mit laufender Uhr.',
        { kicker: '0:15', titel: 'Ich höre …', deko: 'welle', knoepfe: [['■ Stopp']] },
        ['Zeit um?', 'Dann endet die Aufnahme von selbst.'],
      ),
      schritt(
        'Anhören',
        'Ansehen, abschicken oder verwerfen.',
        {
          titel: 'Aufnahme fertig',
          bild: 'props-glas',
          knoepfe: [
            ['Ins Gästebuch', 'gruen'],
            ['▶ Ansehen', 'sec', 3],
            ['↺ Neu', 'sec', 0],
          ],
        },
        ['WLAN weg?', 'Der Gruß wartet auf dem Handy und geht ab, sobald die Box wieder da ist.'],
      ),
      schritt(
        'Gespeichert',
        'Der Gruß ist bei euch.',
        {
          titel: 'Danke! Dein Video-Gruß ist gespeichert.',
          deko: 'zettel',
          knoepfe: [['↺ Neu', 'pri', 0]],
        },
        ['Für das Paar', 'Die Videos lassen sich mit der Galerie herunterladen.'],
      ),
    ],
  },
  {
    id: 'dreh',
    name: '360°-Booth',
    technik: 'Ein Handy oder Tablet am Dreharm genügt. Auch fertige Videos lassen sich hochladen.',
    schritte: clip(
      'Der 360°-Booth',
      4,
      'Der Arm dreht sich, der Gast steht in der Mitte.',
      'Rechne 360°-Clip …',
      'Zwei- bis vierfache Zeitlupe, Boomerang, Speed-Ramp, Musik und euer Branding.',
    ),
  },
  {
    id: 'slow',
    name: 'Slow-Motion Booth',
    technik: 'Drei Sekunden Aufnahme werden im Browser zur Zeitlupe, auf Wunsch mit Musik.',
    schritte: clip(
      'Der Red-Carpet',
      3,
      'Konfetti werfen, springen, Haare schütteln.',
      'Rechne Zeitlupe …',
      'Zwei-, drei- oder vierfache Zeitlupe, mit oder ohne Musik.',
    ),
  },
  {
    id: 'effekt',
    name: 'Effekt-Studio',
    technik: 'Kostüme folgen dem Gesicht im Livebild. Gerechnet wird auf der Box, ohne Cloud.',
    schritte: [
      schritt(
        'Kostüm',
        'Im Sucher wählt der Gast, was er trägt.',
        {
          titel: 'Wer willst du sein?',
          kacheln: [
            ['Party', 'effekt'],
            ['Krone', 'effekt'],
            ['Gentleman', 'effekt'],
            ['Cowboy', 'effekt'],
          ],
          knoepfe: [['Ohne Kostüm', 'sec']],
        },
        ['Passend zum Anlass', 'Die Box schlägt vor, was zur Feier gehört.'],
      ),
      schritt(
        'Sucher',
        'Hut und Brille sitzen, auch wenn sich der Gast bewegt.',
        {
          titel: 'Antippen und lächeln',
          bild: 'unicorn',
          knoepfe: [['Auslösen'], ['Anderes Kostüm', 'sec', 0]],
        },
        ['Mehrere Gäste', 'Jedes Gesicht bekommt sein Kostüm.'],
      ),
      schritt(
        'Countdown',
        'Wie bei jedem Foto.',
        { titel: 'Gleich!', ziffer: '3', deko: 'ring', knoepfe: [] },
        ['Im Bild', 'Das Kostüm ist auf dem fertigen Foto und auf dem Abzug.'],
      ),
      schritt(
        'Look',
        'Nach der Aufnahme probiert der Gast Farben am eigenen Bild.',
        {
          titel: 'Dein Look',
          bild: 'unicorn',
          kacheln: [
            ['Original', 'foto'],
            ['Glam', 'effekt'],
            ['S/W', 'effekt'],
            ['Film', 'effekt'],
          ],
          knoepfe: [['So lassen', 'sec']],
        },
        ['Eigene Looks', 'Bis zu acht legt ihr selbst an.'],
        ['Lieber fest?', 'Ihr könnt den Look auch vorgeben.'],
      ),
      schritt(
        'Behalten',
        'Von hier geht es weiter wie an der Fotobox.',
        {
          titel: 'Dein Bild',
          bild: 'unicorn',
          knoepfe: [
            ['Behalten & teilen', 'gruen', 4],
            ['Nochmal', 'sec', 1],
          ],
        },
        ['Danach', 'QR-Code, Druck und Galerie sind dieselben.'],
      ),
    ],
  },
  {
    id: 'einweg',
    name: 'Einwegkamera am Handy',
    technik: 'Die Bilder liegen verdeckt auf der Box, bis der Film entwickelt wird.',
    schritte: [
      schritt(
        'Kamera nehmen',
        'Ein Code führt zur Kamera, der Name kommt auf den Film.',
        {
          kicker: 'EINWEGKAMERA',
          titel: 'Deine Kamera',
          deko: 'strich',
          knoepfe: [['Kamera nehmen']],
        },
        ['Aussehen', 'Sieben Gehäuse, eines davon in eurer Farbe.'],
      ),
      schritt(
        'Knipsen',
        'Jeder Druck zählt, Löschen gibt es nicht.',
        {
          kicker: 'NOCH 27',
          titel: 'Abdrücken',
          bild: 'partydeko',
          knoepfe: [['Auslösen'], ['Noch eins', 'sec', 1]],
        },
        ['Wie früher', 'Auf Wunsch spult der Gast nach jedem Bild weiter.'],
      ),
      schritt(
        'Im Labor',
        'Niemand sieht die Bilder, auch der Gast nicht.',
        {
          titel: 'Dein Film ist im Labor',
          deko: 'spin',
          knoepfe: [['Weiter knipsen', 'sec', 1], ['Am Morgen danach']],
        },
        ['Wann entwickelt wird', 'Sofort, zu einer festen Zeit oder wenn ihr es auslöst.'],
      ),
      schritt(
        'Entwickelt',
        'Der ganze Film auf einmal.',
        { titel: 'Dein Film', galerie: true, knoepfe: [['Bild öffnen'], ['Zur Kamera', 'sec', 1]] },
        ['Freigabe', 'Auf Wunsch seht ihr jedes Bild, bevor es die Gäste sehen.'],
      ),
      schritt(
        'Bild',
        'Teilen, sichern oder an der Box drucken.',
        {
          titel: 'Dein Bild',
          bild: 'partydeko',
          knoepfe: [
            ['Teilen', 'gruen', 4],
            ['Abzug drucken', 'sec', 4],
            ['Zurück', 'sec', 3],
          ],
        },
        ['Abzüge', 'Ihr bestimmt, wie viele jeder Gast hat.'],
      ),
    ],
  },
  {
    id: 'webcam',
    name: 'Web-Sofortbild-Kamera',
    technik:
      'Das Handy ist die Kamera, die Box hängt das Bild an die Wand. Eine App braucht es nicht.',
    schritte: [
      schritt(
        'Auslösen',
        'Das Handy wird zur Sofortbildkamera.',
        {
          titel: 'Drück den gelben Knopf',
          unter: 'Dein Sofortbild kommt unten raus.',
          bild: 'fingerrahmen',
          knoepfe: [['Auslösen']],
        },
        ['Filter und Kostüme', 'Sie stehen unter dem Sucher, soweit das Handy sie schafft.'],
      ),
      schritt(
        'Entwickeln',
        'Das Bild wird langsam klar. Reiben hilft.',
        {
          titel: 'Reib drüber',
          unter: 'dann geht das Entwickeln schneller',
          deko: 'strich',
          knoepfe: [
            ['An die Wand', 'gruen'],
            ['Nochmal', 'sec', 0],
          ],
        },
        ['Verzieren', 'Sticker, ein anderer Rahmen und ein Satz auf dem Rand.'],
      ),
      schritt(
        'Platz wählen',
        'Läuft ein Mosaik, sucht sich der Gast sein Feld aus.',
        {
          titel: 'Such dir einen Platz',
          galerie: true,
          knoepfe: [['Hier festmachen'], ['Irgendwo hin', 'sec']],
        },
        ['Ohne Mosaik', 'Das Bild hängt gleich ganz vorn.'],
      ),
      schritt(
        'Hängt',
        'Der Gast sieht sich auf der großen Wand.',
        { titel: 'Hängt!', bild: 'fingerrahmen', knoepfe: [['Noch ein Sofortbild', 'pri', 0]] },
        [
          'Ein Bild muss weg?',
          'Ihr löscht es in der Galerie, dann verschwindet es auch von der Wand.',
        ],
      ),
    ],
  },
];
