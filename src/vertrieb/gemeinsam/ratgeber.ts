/** Articles for businesses that rent out photo booths. Figures are those of the earnings calculator. */
export interface Ratgeber {
  /**
   * Group of the article and source of RUBRIKEN. The value is compared as written, so a different
   * spelling or a stray space opens a group of its own.
   */
  rubrik: string;
  /** Topic and reading time. */
  kicker: string;
  /**
   * The interface has no id. The titles differ at present, but nothing enforces that, and a
   * reworded title is a different string for any code that compares it.
   */
  titel: string;
  /**
   * One string, unlike the body. Typographic quotation marks can stand in it as they are, since
   * only a straight single quote would end the literal.
   */
  teaser: string;
  /**
   * One string for each paragraph, in reading order. The present articles have three or four, so
   * nothing should count on a fixed number.
   */
  absaetze: readonly string[];
  /**
   * Short pieces of advice, each complete without the others. Every present article has three,
   * though the type would accept an empty list as well.
   */
  punkte: readonly string[];
  /**
   * A closing thought as a single string. It is required, so an article without one doesn't
   * compile.
   */
  fazit: string;
}

/**
 * The figures in the texts are typed by hand and don't follow any constant, so a changed price has
 * to be carried through the whole example. In the first article, 450 and 80 make 530 € of income.
 * Costs are 120 × 0.28 = 33.60, 2 × 40 × 0.40 = 32 and 5 × 20 = 100, together 165.60. That leaves
 * 364.40, and 364.40 / 530 is 68.75 %, given as 69 %. The licence is 39 / 4 = 9.75 € for each
 * evening, hence "knapp 10 €".
 */
export const vlRatgeber: readonly Ratgeber[] = [
  {
    rubrik: 'Kalkulation',
    kicker: 'Kalkulation · 8 min',
    titel: 'Was ein Abend wirklich einbringt',
    teaser:
      'Der Mietpreis ist nicht der Verdienst. Zwischen beiden stehen Papier, Fahrt und eure Zeit.',
    absaetze: [
      'Rechnet jeden Abend einzeln. Einnahmen sind der Mietpreis und was ihr dazu verkauft: eine weitere Stunde, Abzüge, das Gästebuch. Davon gehen die Kosten ab, die es ohne diesen Abend nicht gäbe.',
      'Ein Beispiel zum Nachrechnen: 450 € Miete und 80 € Zusatzverkauf sind 530 €. 120 Drucke zu 28 ct kosten 33,60 €, 40 km einfache Strecke bei 0,40 € je Kilometer hin und zurück 32 €, fünf Stunden Betreuung zu 20 € weitere 100 €. Es bleiben 364,40 €, also 69 % der Einnahmen.',
      'Die Software kostet 39 € im Monat, nicht je Abend. Bei vier Abenden im Monat sind das knapp 10 € je Abend. Mehr Abende machen diesen Teil kleiner, mehr Fahrt macht ihn unwichtig.',
      'Eine zweite Box lohnt sich, sobald ihr Anfragen für denselben Samstag absagt. Ihre Lizenz ist mit dem ersten Abend bezahlt. Rechnet aber die Hardware dazu, und wer sie aufbaut.',
    ],
    punkte: [
      'Gebt die Anfahrt als eigene Zeile an, dann müsst ihr sie nicht im Mietpreis verstecken.',
      'Notiert nach jedem Abend die Zahl der Drucke. Nach fünf Abenden kennt ihr euren Verbrauch.',
      'Zieht eure eigene Zeit immer ab, auch wenn ihr sie euch nicht auszahlt.',
    ],
    fazit:
      'Ein guter Preis ist einer, bei dem ihr auch den zehnten Abend im Monat noch gern macht.',
  },
  {
    rubrik: 'Aufbau',
    kicker: 'Aufbau · 6 min',
    titel: 'Der Platz, an dem die Box stehen sollte',
    teaser:
      'Zwei mal zwei Meter, eine Steckdose und kein Fenster dahinter. Der Rest ist Feinschliff.',
    absaetze: [
      'Plant zwei Meter Breite und zweieinhalb Meter Tiefe. Vor der Box stehen Gruppen, und hinter ihnen soll niemand durchs Bild laufen. Neben der Bar wartet man gern, neben der Toilette nicht.',
      'Nehmt eine eigene Steckdose, die nicht am Licht der Tanzfläche hängt. Ein Kabel mit zehn Metern und Klebeband gehören in die Kiste. Geht der Strom kurz weg, startet die Box von selbst wieder.',
      'Licht kommt von vorn. Ein Fenster im Rücken der Gäste macht am Nachmittag dunkle Gesichter. Macht das Testfoto zu der Uhrzeit, zu der gefeiert wird, oder dreht die Box gleich richtig.',
      'Das WLAN der Location ist an vielen Abenden überlastet. Die Box braucht es nicht: Aufnahme und Druck laufen ohne, und die Gäste laden ihre Bilder über das WLAN der Box.',
    ],
    punkte: [
      'Druckt eine Probe, bevor die ersten Gäste kommen.',
      'Legt Papier und Farbband für den ganzen Abend neben den Drucker.',
      'Macht ein Foto vom fertigen Aufbau. Beim nächsten Mal geht es doppelt so schnell.',
    ],
    fazit: 'Wer eine halbe Stunde früher da ist, hat den ganzen Abend Ruhe.',
  },
  {
    rubrik: 'Kundengespräch',
    kicker: 'Verkauf · 5 min',
    titel: 'Was Kunden fragen, und was sie meinen',
    teaser: '„Was kostet das?“ heißt meistens: „Kann ich euch vertrauen?“',
    absaetze: [
      '„Was kostet das?“ ist die erste Frage, weil sie leicht zu stellen ist. Nennt eine Zahl und sagt, was darin steckt. Wer erst nach dem Datum fragt und dann ein Angebot schickt, verliert die Hälfte unterwegs.',
      '„Und wenn etwas kaputtgeht?“ fragt jemand, der schon eine schlechte Feier erlebt hat. Erzählt, was ihr dabeihabt: Ersatzpapier, ein zweites Kabel, eine Nummer, die abends jemand abnimmt.',
      '„Bekommen wir die Bilder?“ ist die wichtigste Frage. Zeigt die Galerie einer anderen Feier, mit Erlaubnis. Danach redet niemand mehr über den Preis.',
    ],
    punkte: [
      'Antwortet am selben Tag. Die meisten fragen drei Anbieter und nehmen den ersten, der freundlich antwortet.',
      'Bietet zwei Pakete an, nicht sieben.',
      'Fragt zum Schluss, was an der Feier auf keinen Fall schiefgehen darf.',
    ],
    fazit: 'Verkauft den Abend. Die Technik darf man ruhig übersehen.',
  },
  {
    rubrik: 'Recht',
    kicker: 'Recht · 4 min',
    titel: 'Bilder von Gästen: fragen, aufbewahren, löschen',
    teaser: 'Wer vorher fragt, muss hinterher nichts erklären. Die Box fragt für euch.',
    absaetze: [
      'Auf Fotos sind Menschen zu erkennen, also sind es persönliche Daten. Verantwortlich ist, wer die Feier ausrichtet; ihr verarbeitet die Bilder in seinem Auftrag. Haltet das in einem kurzen Vertrag fest.',
      'Schaltet die Einwilligung auf dem Bildschirm ein, wenn die Bilder in eine Galerie oder auf eine Wand gehen. Ohne Haken macht die Box dann kein Foto.',
      'Legt fest, wann gelöscht wird, und sagt es vorher. Bei der Suche nach dem eigenen Gesicht vergleicht die Box oder das Handy des Gastes. Ein Dienst im Netz ist nicht beteiligt.',
    ],
    punkte: [
      'Hängt einen Satz neben die Box: Was passiert mit dem Bild, und wen fragt man?',
      'Löscht auf Wunsch sofort. Ein Bild weniger stört niemanden.',
      'Das hier ersetzt keine Beratung. Für Firmenfeiern fragt deren Datenschutz.',
    ],
    fazit: 'Behandelt jedes Bild so, als wärt ihr selbst darauf.',
  },
  {
    rubrik: 'Technik',
    kicker: 'Technik · 7 min',
    titel: 'Webcam oder Systemkamera?',
    teaser: 'Die eine ist in zwei Minuten fertig, die andere macht das schönere Bild.',
    absaetze: [
      'Eine gute Webcam ist hell, klein und hängt an einem Kabel. Für Druck im Format 10×15 reicht sie, solange Licht da ist. Im dunklen Saal rauscht das Bild.',
      'Eine Systemkamera zeichnet Haut und Stoff feiner und kommt mit wenig Licht zurecht. Dafür braucht sie ein Netzteil statt Akku, ein festes Objektiv und ein Programm, das sie mit der Box verbindet.',
      'Fangt mit der Webcam und einem guten Licht an. Wechselt, wenn ihr Hochzeiten im Kerzenlicht macht oder Kunden große Abzüge wollen.',
    ],
    punkte: [
      'Stellt Belichtung und Schärfe fest ein. Automatik sucht genau dann, wenn ausgelöst wird.',
      'Nehmt ein kurzes, dickes USB-Kabel und klebt den Stecker fest.',
      'Ein größeres Licht macht mehr aus als die teurere Kamera.',
    ],
    fazit: 'Das beste Bild ist das, das den ganzen Abend lang gelingt.',
  },
];

/**
 * The Set drops repeated groups and keeps the order in which they first occur, so the order of the
 * articles decides the order here: Alle, Kalkulation, Aufbau, Kundengespräch, Recht, Technik.
 * "Alle" is put in front by hand and is no article's rubrik, so a plain comparison with rubrik
 * finds nothing for it. It also stands outside the Set: an article with that very rubrik would
 * make the word appear twice. The list is built once on loading, and a new group needs no entry
 * here.
 */
export const RUBRIKEN = ['Alle', ...new Set(vlRatgeber.map(({ rubrik }) => rubrik))];
