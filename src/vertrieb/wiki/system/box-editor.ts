/*
 * Explains how to adapt the screens of the box to a party, from choosing the occasion to saving.
 * The article is one constant, filled at load time by block helpers and by a graphic that imitates
 * the editor's row of tabs. Its sections move from the quick route through the preview to the
 * customer's logo, and a wedding serves as the example. Labels from the program are quoted inside
 * the text, so they have to follow the program's own wording.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, schritte, tipp, zeilen } from '../bloecke.ts';
import { editorreiter } from '../grafiken.ts';

/**
 * The second argument of `editorreiter`, „Anlass“, repeats an entry of the tab list and must be
 * spelled the same. The last argument describes the picture in words and names the number of tabs,
 * the first tab and the button, so it changes together with the other three. `kurz` speaks of six
 * steps as well. Inside the texts, a reference in braces has a key before the colon and the
 * visible label after it. The logo section uses the key `booth-editor` where the rest uses
 * `willkommen-editor`, because logos are set in another place.
 */
export const boxEditor: Entwurf = {
  id: 'box-editor',
  titel: 'Den Box-Editor nutzen',
  kurz: 'Startbild, Auswahl, Countdown und Knöpfe in sechs Schritten auf das Fest zuschneiden.',
  minuten: 4,
  ikon: 'w-pinsel',
  kern: 'Öffne {willkommen-editor: Gestalten → Startbildschirm} und wähle den Anlass. Farben, Texte und Countdown passen dann schon. Ändere danach nur, was dir nicht gefällt, und tippe auf {willkommen-editor: Speichern}.',
  grafik: editorreiter(
    ['Anlass', 'Start', 'Auswahl', 'Countdown', 'Aufnahme', 'Ergebnis'],
    'Anlass',
    'Speichern',
    'Oben stehen die sechs Schritte des Editors, der erste heißt Anlass. Daneben zeigt ein Bildschirm, was der Gast sieht, darunter liegt der Knopf Speichern.',
  ),
  teile: [
    [
      'In fünf Minuten fertig',
      schritte(
        'Unter {willkommen-editor: Anlass} die Art der Feier antippen, zum Beispiel Hochzeit.',
        'Unter {willkommen-editor: Start} das Startbild ansehen und den Satz lesen, den die Gäste sehen.',
        'Unter {willkommen-editor: Auswahl} abschalten, was niemand braucht. Zwei Arten sind schneller gewählt als fünf.',
        'Unter {willkommen-editor: Ergebnis} festlegen, welcher Knopf der große ist.',
        'Auf {willkommen-editor: Speichern} tippen. Die Box übernimmt es beim nächsten Laden.',
      ),
    ],
    [
      'Vorher ansehen',
      absatz(
        'Die Vorschau daneben ist die echte Box ohne Kamera. {willkommen-editor: Box hoch} zeigt sie hochkant, {willkommen-editor: Groß ansehen} so, wie sie auf dem Fest steht. Lies die Texte einmal aus zwei Metern Abstand.',
      ),
    ],
    [
      'Das Logo des Kunden',
      absatz(
        'Logos stehen nicht hier, sondern unter {booth-editor: Gestalten → Marke & Logo}. Ein Foto vom Briefkopf genügt, der weiße Kasten verschwindet von selbst.',
      ),
      tipp(
        'Steht dasselbe Fest bald wieder an, leg es als Feier an. Dann kommt das Aussehen am Tag selbst zurück.',
      ),
    ],
  ],
  beispiel: [
    'Lena und Tom, Hochzeit mit 80 Gästen',
    zeilen([
      ['Anlass', 'Hochzeit'],
      ['Satz auf dem Startbild', 'Schön, dass ihr da seid'],
      ['Auswahl', 'Foto und Streifen'],
      ['Countdown', '5 Sekunden'],
      ['Großer Knopf', 'Drucken'],
    ]),
    fazit('Vier Handgriffe, und die Box sieht aus, als gehöre sie dem Brautpaar.'),
  ],
  weiter: ['#der-gast-an-der-box', ['/betreiber.html', 'Velmaris für Betreiber']],
};
