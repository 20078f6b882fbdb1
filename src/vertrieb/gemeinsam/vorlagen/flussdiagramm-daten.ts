/** What leads where: guests, operator, customers and the program itself. */

type Art = 'knopf' | 'bedingung' | 'system';
/**
 * Says what sort of station a node is, while Art says what sets off a single row. The two are
 * independent: G5 is a SYSTEM station with a row of the kind bedingung, and B5 is a SYSTEM station
 * with a row of the kind knopf.
 */
type Marke = 'BILDSCHIRM' | 'SYSTEM' | 'BEDINGUNG';

/**
 * One tab of the diagram: its headings, its stations with the ways out of them, and the rules that
 * hold beside them. A tab is not a closed graph, since rows lead into the stations of other tabs,
 * so resolving a target means searching the nodes of all tabs.
 */
export interface Reiter {
  id: string;
  name: string;
  /**
   * Counts the stations in words, SIEBEN for the seven nodes of the first tab and FÜNF for the
   * five of each other tab. Nothing derives it from knoten, so adding or removing a node means
   * changing this text by hand.
   */
  kicker: string;
  titel: string;
  unter: string;
  /**
   * The order is that of the numbers in the ids, but the way through is set by the rows and not by
   * the position. From G1 a row leads straight to G3 when only one kind of shot is switched on,
   * past G2.
   */
  knoten: readonly {
    /**
     * A letter for the tab and a number within it. It has to be unique across all tabs, because
     * rows point to it from anywhere: G6 leads to S3, and S3 to B5. Whoever renames a node must
     * change every row that names it, as the compiler does not check the link.
     */
    id: string;
    name: string;
    tut: string;
    /**
     * BEDINGUNG stands at stations that a guest or a picture may pass without a stop or not reach
     * at once, such as G3, which is skipped when switched off, and S4, which waits for the
     * internet.
     */
    marke: Marke;
    /**
     * The first three parts are all strings, so swapping two of them compiles; only art is
     * checked. The target is either the id of a node or free words for a place outside the
     * diagram, such as 'Handy des Gastes'. A mistyped id like 'G8' would therefore pass as free
     * words. An empty folge means there is nothing to add. Targets can repeat within a station, as
     * both G4 rows of G3 show, so tun is what tells the rows of one station apart.
     */
    zeilen: readonly (readonly [tun: string, ziel: string, folge: string, art: Art])[];
  }[];
  /**
   * Rules that belong to the tab as a whole and not to one row. They are wording only: the 90
   * seconds in the first tab are not tied to a setting here, so a changed behaviour of the box
   * needs a changed sentence.
   */
  regeln: readonly (readonly [titel: string, text: string])[];
}

/**
 * The rows form a graph with loops, so code that follows them must remember where it has been: G1
 * leads by G2, G3 and G4 back to G1, and K4 has a row to itself. One print runs across three tabs,
 * from G6 to S3, then to B5 as the paper counts down, and to B1 when it runs low; a reached limit
 * leads from S3 back to G6. No row leads to B4, K2 or S5, and only their own rows lead to K1 and
 * S4, so these are found through knoten and not by following targets from G1.
 */
export const REITER: readonly Reiter[] = [
  {
    id: 'gast',
    name: 'Gast an der Box',
    kicker: 'SIEBEN STATIONEN',
    titel: 'Vom Berühren bis zum Bild in der Hand',
    unter: 'Der Weg an der Fotobox, so wie er eingestellt ist, wenn ihr sie auspackt.',
    knoten: [
      {
        id: 'G1',
        name: 'Startbildschirm',
        tut: 'Lädt ein und zeigt die letzten Bilder der Feier.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Berühren', 'G2', 'Eine neue Runde beginnt.', 'knopf'],
          ['Galerie', 'Galerie an der Box', 'Alle Bilder, jedes mit eigenem QR-Code.', 'knopf'],
          ['Nur eine Aufnahmeart an', 'G3', 'Die Auswahl entfällt.', 'bedingung'],
        ],
      },
      {
        id: 'G2',
        name: 'Was darf’s sein?',
        tut: 'Foto, Streifen, Boomerang, GIF oder Videobox.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Aufnahmeart', 'G3', '', 'knopf'],
          ['Zurück', 'G1', '', 'knopf'],
        ],
      },
      {
        id: 'G3',
        name: 'Fragen und Einwilligung',
        tut: 'Kommt nur, wenn ihr sie eingeschaltet habt.',
        marke: 'BEDINGUNG',
        zeilen: [
          ['Ausgeschaltet', 'G4', 'Der Gast merkt nichts davon.', 'bedingung'],
          [
            'Weiter zum Foto',
            'G4',
            'Ohne Haken bei der Einwilligung geht es nicht weiter.',
            'knopf',
          ],
          ['Abbrechen', 'G1', 'Keine Antwort bleibt zurück.', 'knopf'],
        ],
      },
      {
        id: 'G4',
        name: 'Sucher',
        tut: 'Livebild mit Kostümen und Hintergründen, soweit ihr sie anbietet.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Auslösen', 'G5', 'Auch vom Handy oder mit einem Taster.', 'knopf'],
          ['Abbrechen', 'G1', '', 'knopf'],
        ],
      },
      {
        id: 'G5',
        name: 'Countdown und Aufnahme',
        tut: 'Zählt herunter, blitzt, löst aus und setzt die Vorlage darum.',
        marke: 'SYSTEM',
        zeilen: [
          ['Bild ist da', 'G6', '', 'system'],
          [
            'Kamera streikt',
            'G4',
            'Der Gast liest es und versucht es gleich noch einmal.',
            'bedingung',
          ],
        ],
      },
      {
        id: 'G6',
        name: 'Ergebnis',
        tut: 'Das fertige Bild, mit Looks zum Ausprobieren.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Behalten & teilen', 'G7', 'Jetzt wird gespeichert.', 'knopf'],
          ['Drucken', 'S3', 'Der Gast bleibt am Ergebnis.', 'knopf'],
          ['Nochmal', 'G4', 'Das erste Bild wird nicht gespeichert.', 'knopf'],
        ],
      },
      {
        id: 'G7',
        name: 'Scan mich – dein Bild!',
        tut: 'Der Code bringt das Bild aufs Handy.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Nächste Runde!', 'G1', 'Ein kurzer Dank, dann ist die Box frei.', 'knopf'],
          ['Code gescannt', 'K3', 'Öffnet sich im Browser des Handys.', 'system'],
        ],
      },
    ],
    regeln: [
      [
        'Wer geht, lässt nichts stehen',
        'Nach 90 Sekunden ohne Regung kehrt die Box zum Start zurück.',
      ],
      [
        'Ein Bild, eine Runde',
        'Antworten, Unterschrift und Bild des vorigen Gastes sind dann vergessen.',
      ],
      ['Verwerfen heißt verwerfen', 'Was nicht behalten wird, liegt nirgends.'],
      ['Clips werden nicht gedruckt', 'Bei Boomerang, GIF und Video fehlt der Druckknopf.'],
      ['Grenzen', 'Abzüge je Bild und je Feier legt ihr fest.'],
      ['Sprache', 'Der Gast stellt sie um, die nächste Runde beginnt wieder in eurer.'],
    ],
  },
  {
    id: 'betreiber',
    name: 'Betreiber',
    kicker: 'FÜNF ORTE',
    titel: 'Was ihr wo einstellt',
    unter: 'Alles läuft im Browser: an der Box, am Laptop im selben Netz oder am Handy.',
    knoten: [
      {
        id: 'B1',
        name: 'Box-Übersicht',
        tut: 'Zeigt, ob Kamera, Drucker, Papier und Netz bereit sind.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Heutiges Projekt', 'B2', '', 'knopf'],
          ['Booth öffnen', 'G1', '', 'knopf'],
          ['Etwas fehlt', 'B5', 'Die Übersicht sagt, was zu tun ist.', 'bedingung'],
        ],
      },
      {
        id: 'B2',
        name: 'Heutiges Projekt',
        tut: 'Name, Tag und Anlass der Feier.',
        marke: 'BILDSCHIRM',
        zeilen: [
          [
            'Anlass wählen',
            'B3',
            'Startbildschirm, Countdown und Druckvorlagen stellen sich um.',
            'knopf',
          ],
          ['Feier starten', 'G1', 'Ab jetzt gehören neue Bilder zu ihr.', 'knopf'],
        ],
      },
      {
        id: 'B3',
        name: 'Gestalten',
        tut: 'Vorlagen, Druck-Editor, Startbildschirm, Marke und Logo.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Speichern', 'S2', 'Der Booth zeigt es, ohne neu zu starten.', 'knopf'],
          ['Testdruck', 'S3', 'Zählt nicht gegen die Grenzen der Gäste.', 'knopf'],
        ],
      },
      {
        id: 'B4',
        name: 'Fernbedienung',
        tut: 'Löst vom Handy aus und hält die Box an.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Auslösen', 'G5', '', 'knopf'],
          ['Pause', 'G1', 'Gäste lesen: „Gleich geht’s weiter“.', 'knopf'],
          ['Nochmal drucken', 'S3', '', 'knopf'],
        ],
      },
      {
        id: 'B5',
        name: 'Material',
        tut: 'Rechnet mit jedem Abzug herunter, wie viel Papier noch da ist.',
        marke: 'SYSTEM',
        zeilen: [
          ['Rolle eingelegt', 'B1', 'Die Zählung beginnt neu.', 'knopf'],
          ['Papier geht aus', 'B1', 'Die Übersicht warnt, bevor es so weit ist.', 'bedingung'],
        ],
      },
    ],
    regeln: [
      [
        'Gäste kommen nicht hinein',
        'Wer etwas ändern will, braucht den Schlüssel der Box oder sitzt an ihr.',
      ],
      [
        'Die Feier geht vor',
        'Was für sie eingestellt ist, gilt bis zu ihrem Ende, danach wieder eure Vorgabe.',
      ],
      ['Ohne Internet', 'Alles hier geht im Netz der Box.'],
      ['Nichts geht still verloren', 'Klappt das Speichern nicht, steht es da.'],
    ],
  },
  {
    id: 'kunde',
    name: 'Kunde & Gäste',
    kicker: 'FÜNF SEITEN AM HANDY',
    titel: 'Vor, während und nach der Feier',
    unter: 'Jede Seite öffnet sich über einen Link oder Code. Eine App braucht niemand.',
    knoten: [
      {
        id: 'K1',
        name: 'Meine Buchung',
        tut: 'Der Kunde sieht Angebot, Termin und später seine Bilder.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Angebot annehmen', 'K1', 'Der Termin ist fest.', 'knopf'],
          ['Bilder sind da', 'K5', '', 'bedingung'],
        ],
      },
      {
        id: 'K2',
        name: 'Mitmachen',
        tut: 'Gäste schicken Bilder vom eigenen Handy auf die Wand.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Ab an die Wand!', 'S1', 'Das Bild hängt, sobald es auf der Box ist.', 'knopf'],
          ['Ausgeschaltet', 'G1', 'Die Seite schickt die Gäste zur Fotobox.', 'bedingung'],
        ],
      },
      {
        id: 'K3',
        name: 'Dein Bild',
        tut: 'Die Seite hinter dem QR-Code.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Aufs Handy speichern', 'Handy des Gastes', '', 'knopf'],
          ['WhatsApp, E-Mail, SMS', 'Handy des Gastes', 'Nur was ihr anbietet.', 'knopf'],
          ['Mein Abend', 'K4', '', 'knopf'],
        ],
      },
      {
        id: 'K4',
        name: 'Mein Abend',
        tut: 'Sammelt, was ein Gast geöffnet oder geschickt hat.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Rückblick ansehen', 'K4', 'Ein kurzer Film aus den eigenen Bildern.', 'knopf'],
          ['Ganze Galerie', 'K5', '', 'knopf'],
        ],
      },
      {
        id: 'K5',
        name: 'Galerie',
        tut: 'Alle Bilder, mit Herz für die liebsten.',
        marke: 'BILDSCHIRM',
        zeilen: [
          ['Alles laden', 'Archiv mit allen Bildern', 'Wenn ihr es erlaubt.', 'knopf'],
          ['Herz', 'K5', 'Die Favoriten merkt sich das Handy.', 'knopf'],
        ],
      },
    ],
    regeln: [
      ['Im WLAN der Feier', 'Die Seiten kommen von der Box selbst.'],
      ['Von zu Hause', 'Mit der Cloud-Galerie gehen die Bilder auch danach.'],
      [
        'Bricht das WLAN ab',
        'Ein abgeschicktes Bild wartet auf dem Handy, bis die Box wieder da ist.',
      ],
      ['Gesichter', 'Der Foto-Finder vergleicht auf dem Handy des Gastes.'],
    ],
  },
  {
    id: 'system',
    name: 'System intern',
    kicker: 'FÜNF ABLÄUFE IM HINTERGRUND',
    titel: 'Was die Box tut, während gefeiert wird',
    unter: 'Kein Gast wartet auf einen dieser Schritte länger als nötig.',
    knoten: [
      {
        id: 'S1',
        name: 'Bild annehmen',
        tut: 'Schreibt es auf die Platte, erst dann bekommt der Gast eine Antwort.',
        marke: 'SYSTEM',
        zeilen: [
          ['Gespeichert', 'S2', '', 'system'],
          ['Zweimal geschickt', 'S1', 'Zählt einmal.', 'bedingung'],
        ],
      },
      {
        id: 'S2',
        name: 'Bescheid sagen',
        tut: 'Alle offenen Seiten erfahren sofort, was neu ist.',
        marke: 'SYSTEM',
        zeilen: [
          ['Neues Bild', 'Wand, Fernseher und Galerie', '', 'system'],
          ['Neue Einstellung', 'G1', 'Der Booth übernimmt sie.', 'system'],
        ],
      },
      {
        id: 'S3',
        name: 'Druckauftrag',
        tut: 'Prüft die Grenzen und gibt das Blatt an den Drucker.',
        marke: 'SYSTEM',
        zeilen: [
          ['Gedruckt', 'B5', 'Das Papier zählt herunter.', 'system'],
          ['Drucker streikt', 'Zweiter Drucker', 'Wenn einer eingerichtet ist.', 'bedingung'],
          ['Grenze erreicht', 'G6', 'Der Gast liest, warum nicht gedruckt wird.', 'bedingung'],
        ],
      },
      {
        id: 'S4',
        name: 'Cloud-Galerie',
        tut: 'Bringt jedes Bild ins Netz, sobald eines da ist.',
        marke: 'BEDINGUNG',
        zeilen: [
          [
            'Kein Internet',
            'S4',
            'Die Bilder stehen auf einer Liste und gehen später.',
            'bedingung',
          ],
          ['Angekommen', 'K5', 'Gäste öffnen sie von zu Hause.', 'system'],
        ],
      },
      {
        id: 'S5',
        name: 'Zentrale',
        tut: 'Meldet euch im Konto, wie es der Box geht.',
        marke: 'SYSTEM',
        zeilen: [
          ['Auftrag im Konto', 'B1', 'Die Box holt ihn ab und meldet, was daraus wurde.', 'system'],
        ],
      },
    ],
    regeln: [
      ['Strom weg', 'Was gespeichert war, ist nach dem Start wieder da.'],
      ['Die Box ruft an', 'Von außen ist sie nicht zu erreichen, sie fragt selbst nach.'],
      ['Ein Fehler, ein Hinweis', 'Was schiefgeht, steht in der Übersicht, nicht vor den Gästen.'],
      ['Offline zuerst', 'Aufnehmen, drucken und teilen gehen ohne Internet.'],
    ],
  },
];
