/*
 * Holds the sales article on offering three rental packages, built as a single constant when the
 * module loads. The same three offers run through a price graphic, a comparison table and a worked
 * phone call, while block helpers wrap the text of each. Prices are plain strings and nothing
 * calculates or cross-checks them. Whoever changes an offer has to carry the change through all of
 * these places by hand.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, punkte, tabelle, tipp, zeilen } from '../bloecke.ts';
import { pakete } from '../grafiken.ts';

/**
 * Digital, Print and Premium in the graphic are the columns Klein, Mitte and Groß of the table,
 * linked by nothing but their order. Moving a package in one place means moving it in the other;
 * printing, for instance, is „nein“ for Klein and first appears with Print. The heading of the
 * example is a sum: 449 € for Print plus 80 € for the extra hour gives 529 €, starting from an
 * enquiry at 299 €. A new price for Digital, Print or the hour therefore changes that heading too.
 */
export const paketeSchnueren: Entwurf = {
  id: 'pakete-schnueren',
  titel: 'Pakete schnüren',
  kurz: 'Drei Pakete, die sich in einem Satz erklären lassen, und das mittlere wird am meisten gebucht.',
  minuten: 4,
  ikon: 'w-paket',
  kern: 'Biete genau drei Pakete an. Das kleine macht den Einstieg leicht, das große lässt das mittlere günstig wirken, und das mittlere ist das, was du verkaufen willst.',
  grafik: pakete(
    [
      ['Digital', '299 €', '4 Stunden, Bilder aufs Handy'],
      ['Print', '449 €', '4 Stunden, Sofortdruck, Requisiten'],
      ['Premium', '649 €', '6 Stunden, Gästebuch, Betreuung'],
    ],
    'Beliebt',
  ),
  teile: [
    [
      'Was in welches Paket gehört',
      tabelle(
        ['Leistung', 'Klein', 'Mitte', 'Groß'],
        ['Auf- und Abbau', 'ja', 'ja', 'ja'],
        ['Galerie und QR-Code', 'ja', 'ja', 'ja'],
        ['Druck vor Ort', 'nein', 'ja', 'ja'],
        ['Betreuung', 'nein', 'nein', 'ja'],
      ),
    ],
    [
      'Im System eintragen',
      absatz(
        'Unter {auftraege: Aufträge & Kunden} im Konto öffnest du {auftraege: Pakete}. Schreib je Zeile einen Vorteil, nicht ein Gerät: „Bilder sofort in der Hand“ statt „Drucker DS620“. Namen dürfen schlicht sein, Hauptsache, der Kunde kann sie am Telefon wiederholen. Beim mittleren Paket schaltest du {auftraege: Als „Beliebt“ markieren und vorwählen} ein.',
      ),
    ],
    [
      'Extras dazu',
      punkte(
        'weitere Stunde',
        'Hintergrund nach Wunsch',
        'Wand auf dem Fernseher',
        'Fahrt ab 30 Kilometern',
      ),
      tipp(
        'Extras legst du unter {auftraege: Artikel} an. Mehr als fünf machen die Entscheidung schwer.',
      ),
    ],
  ],
  beispiel: [
    'Aus 299 werden 529 Euro',
    zeilen([
      ['Anfrage', 'Digital für 299 €'],
      ['Frage am Telefon', 'Soll Oma ein Bild mitnehmen?'],
      ['Gebucht', 'Print für 449 €'],
      ['Extra', 'eine Stunde länger für 80 €'],
    ]),
    fazit('Nicht der Preis hat überzeugt, sondern das Bild am Kühlschrank der Oma.'),
  ],
  weiter: ['#preise-kalkulieren', '#module-kombinieren'],
};
