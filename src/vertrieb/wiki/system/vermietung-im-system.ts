/*
 * Holds the help article that follows a rental from the first enquiry to the finished order, as
 * data built once when the module loads. Its parts keep the order of the work: set up, answer,
 * take the deposit, close the order. wiki.ts puts it on the system shelf and derives search text
 * and HTML from it.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, schritte, tipp, zeilen } from '../bloecke.ts';

/**
 * There is no grafik here, which the type allows. Links inside running text are written as a label
 * in square brackets and a target in round ones, while weiter takes the target alone or paired
 * with a label. The closing line of beispiel depends on its rows: from 20:10 to 20:25 are the
 * fifteen minutes it names, so times and sentence change together.
 */
export const vermietungImSystem: Entwurf = {
  id: 'vermietung-im-system',
  titel: 'Buchungsseite, Kalender und Aufträge',
  kurz: 'Wie aus einer Anfrage ein fester Termin wird, ohne Zettel und ohne doppelte Buchung.',
  minuten: 3,
  ikon: 'rental',
  kern: 'Kunden fragen auf deiner Buchungsseite einen freien Tag an. Du findest die Anfrage unter {auftraege: Aufträge & Kunden} im Konto und tippst auf {auftraege: Zusagen}. Der Tag ist dann für alle anderen gesperrt.',
  teile: [
    [
      'Einmal einrichten',
      schritte(
        'Unter {auftraege: Pakete} Namen und Preise eintragen. Wie du sie schneidest, steht in [Pakete schnüren](#pakete-schnueren).',
        'Unter {auftraege: Ablauf & Vorlage} wählen, wie gebucht wird. Fang mit {auftraege: Anfrage, du sagst zu} an.',
        'Im {auftraege: Kalender} die Tage sperren, an denen du nicht kannst.',
        'Unter {auftraege: Links} einen Link anlegen und in dein Profil setzen.',
      ),
    ],
    [
      'Eine Anfrage bearbeiten',
      absatz(
        'Lies zuerst die Nachricht, dann den Tag. Passt beides, sagst du zu und schickst den {auftraege: Kunden-Link}: Dort sieht der Kunde den Stand und später seine Bilder. Verhandelst du oft, stell den Ablauf auf {auftraege: Persönliches Angebot}. Gute Worte dafür stehen in [Anfragen schnell beantworten](#anfragen-beantworten).',
      ),
      tipp(
        'Gib jedem Partner einen eigenen Link. Nach der Saison siehst du, wer dir Kunden bringt.',
      ),
    ],
    [
      'Wenn Geld ankommt',
      absatz(
        'Ist die Anzahlung da, tippe beim Auftrag auf {auftraege: Anzahlung ist da, zusagen}. Damit ist der Termin fest, und der Kunde liest es auf seiner Seite.',
      ),
    ],
    [
      'Nach dem Fest',
      absatz(
        'Trag beim Auftrag den {auftraege: Link zur Galerie} ein: Der Kunde findet ihn auf seiner Seite, und die Mail nimmt ihn mit. Dann tippe auf {auftraege: Als erledigt markieren}. So bleibt oben nur stehen, was noch Arbeit macht.',
      ),
    ],
  ],
  beispiel: [
    'Von der Anfrage zum Termin',
    zeilen([
      ['Montag, 20:10', 'Anfrage für den 14. Juni, Paket Print'],
      ['Montag, 20:25', 'zugesagt, Kunden-Link verschickt'],
      ['14. Juni', 'Box steht, Feier startet von selbst'],
      ['16. Juni', 'Galerie verschickt, Auftrag erledigt'],
    ]),
    fazit('Fünfzehn Minuten bis zur Zusage: So schnell antwortet sonst kaum jemand.'),
  ],
  weiter: ['#pakete-schnueren', ['/vermietung.html', 'Vermieten mit Velmaris']],
};
