/** The way of a customer, from the first question to the next party: seven stages, one page each. */
import type { Schirm } from './geraete.ts';

/**
 * One stage of the way. All fields are required, so a new stage can't be added half filled. The
 * import above is for types only and leaves nothing behind at run time.
 */
export interface Station {
  /** Address of the page. */
  slug: string;
  /**
   * A single word in each stage, short enough for a label.
   */
  name: string;
  /**
   * One short sentence that makes the point of the stage; `text` explains it.
   */
  satz: string;
  /**
   * Speaks to the operator as 'ihr' and of the customer in the third person; new texts should keep
   * to that.
   */
  text: string;
  /**
   * Each entry is device, picture, alternative text and, if wanted, a caption. `geraet` turns
   * 'handy' with 'handy-anfrage' into `/assets/shot-handy-anfrage.png` at 390 by 844, so the
   * picture should have the proportions of its device. Without a fourth entry there is no caption.
   */
  schirme: readonly Schirm[];
  /** What the customer does, what the operator does, and what happens by itself. */
  wer: readonly [kunde: string, betrieb: string, programm: string];
}

/**
 * Listed in the order in which the customer meets the stages. Slugs are written out and can't be
 * worked out from a pattern: most begin with 'reise-', but the account is just 'kunde'. The
 * sentences in `wer` have no subject, because their position says who acts: in the first stage the
 * customer 'Wählt', the operator 'Bekommt' and the program 'Rechnet'. Swapping two of them still
 * passes the type check but credits the wrong side. Two stages may share a picture, as
 * 'systemzentrale' shows, each with an alternative text for its own topic.
 */
export const REISE: readonly Station[] = [
  {
    slug: 'reise-buchung',
    name: 'Anfrage',
    satz: 'Der Kunde fragt, ohne anzurufen.',
    text: 'Auf eurer Buchungsseite wählt er Tag und Paket und sieht gleich, was es kostet.',
    schirme: [['handy', 'handy-anfrage', 'Buchungsseite auf dem Handy']],
    wer: [
      'Wählt Tag und Paket, nennt Name und Ort.',
      'Bekommt die Anfrage ins Auftragsbrett.',
      'Rechnet den Preis und zeigt belegte Tage.',
    ],
  },
  {
    slug: 'reise-angebot',
    name: 'Angebot',
    satz: 'Ein Link statt eines Anhangs.',
    text: 'Jede Anfrage hat ihre eigene Seite. Dort steht, wie weit sie ist, und dort nimmt der Kunde das Angebot an.',
    schirme: [['handy', 'handy-angebot', 'Seite des Kunden, solange die Anfrage geprüft wird']],
    wer: [
      'Sieht den Stand und sagt mit einem Knopf zu.',
      'Prüft den Termin und schickt das Angebot.',
      'Hält den Tag frei, bis es entschieden ist.',
    ],
  },
  {
    slug: 'kunde',
    name: 'Kundenkonto',
    satz: 'Alles zur Feier an einem Ort.',
    text: 'Nach der Zusage bleibt derselbe Link. Ein Passwort braucht der Kunde nicht.',
    schirme: [
      ['handy', 'handy-buchung', 'Seite des Kunden nach der Zusage', 'Zugesagt'],
      ['bildschirm', 'booth-attract', 'Startbildschirm der Fotobox', 'So grüßt die Box'],
    ],
    wer: [
      'Trägt den Termin in seinen Kalender ein.',
      'Richtet die Feier ein: Name, Anlass, Vorlagen.',
      'Setzt Name und Datum auf jeden Abzug.',
    ],
  },
  {
    slug: 'reise-mailing',
    name: 'Nachricht',
    satz: 'Die Mail ist schon geschrieben.',
    text: 'Aus dem Auftrag heraus öffnet sich euer Mailprogramm mit Anrede, Stand und Link.',
    schirme: [['laptop', 'systemzentrale', 'Auftragsbrett mit Anfragen und Zusagen']],
    wer: [
      'Liest, was als Nächstes kommt.',
      'Schaut noch einmal darüber und schickt ab.',
      'Schreibt den Text passend zum Stand der Buchung.',
    ],
  },
  {
    slug: 'reise-eventtag',
    name: 'Eventtag',
    satz: 'Die Gäste kommen allein zurecht.',
    text: 'Ihr baut auf, druckt ein Probeblatt und behaltet die Box am Handy im Blick.',
    schirme: [
      ['bildschirm', 'auswahl', 'Auswahl der Aufnahmeart an der Fotobox'],
      ['handy', 'iphone-fernbedienung', 'Fernbedienung auf dem Handy'],
    ],
    wer: [
      'Feiert.',
      'Löst bei Bedarf vom Handy aus oder macht eine Pause.',
      'Nimmt auf, druckt, teilt und zählt das Papier mit.',
    ],
  },
  {
    slug: 'reise-galerie',
    name: 'Galerie',
    satz: 'Am nächsten Morgen sind die Bilder da.',
    text: 'Der Kunde öffnet seinen Link und findet darin alle Bilder des Abends.',
    schirme: [['handy', 'handy-galerie', 'Galerie der Feier auf dem Handy']],
    wer: [
      'Sieht die Bilder an, merkt sich die liebsten und lädt alle herunter.',
      'Gibt die Galerie frei.',
      'Packt die Bilder in ein Archiv.',
    ],
  },
  {
    slug: 'reise-nachfassen',
    name: 'Nachfassen',
    satz: 'Die nächste Feier kommt bestimmt.',
    text: 'Ein Link mit Rabatt bringt Gäste und Kunden zurück auf eure Buchungsseite.',
    schirme: [['laptop', 'systemzentrale', 'Auftragsbrett, in dem auch die Rabattlinks stehen']],
    wer: [
      'Gibt den Link weiter.',
      'Legt fest, wie viel Rabatt er bringt und wie lange.',
      'Zieht den Rabatt bei der Anfrage von selbst ab.',
    ],
  },
];
