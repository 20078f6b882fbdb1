/*
 * Explains how to work out a price from the cost of one evening. A table gives the rate for each
 * item, and the example applies these rates to a wedding, ending with the profit as a separate
 * row. None of the sums are computed in code: amounts are typed in as strings, so a changed rate
 * has to be carried through by hand.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, punkte, tabelle, tipp, zeilen } from '../bloecke.ts';
import { bausteine } from '../grafiken.ts';

/**
 * Each example row follows from the table: 160 sheets at 28 cents make 44.80, 160 kilometres at 40
 * cents make 64.00 and 5 hours at 20 euros make 100.00. The distance is 40 kilometres driven four
 * times, for delivery and for collection. With 33.00 for equipment, 449.00 leaves 207.20, above
 * the 150 euros that kern sets as the lower limit. The 28 cents come from the roll price in
 * drucker.ts.
 */
export const preiseKalkulieren: Entwurf = {
  id: 'preise-kalkulieren',
  titel: 'Preise kalkulieren',
  kurz: 'Was ein Abend dich wirklich kostet und welcher Preis übrig lässt, wovon du leben kannst.',
  minuten: 5,
  ikon: 'w-euro',
  kern: 'Rechne vom Abend her: Papier, Fahrt und deine Stunden, dazu ein Anteil für die Technik. Was danach übrig bleibt, ist dein Gewinn. Liegt er unter 150 Euro, ist der Preis zu niedrig.',
  grafik: bausteine(
    'preisbausteine',
    [
      ['Material', 'Papier, Farbband'],
      ['Fahrt', 'hin und zurück'],
      ['Deine Zeit', 'auch Packen zählt'],
      ['Gewinn', 'bleibt übrig'],
    ],
    'Vergiss die Zeit nicht, die niemand sieht: Packen, Putzen, Mails.',
  ),
  teile: [
    [
      'Kosten, die jeder Abend hat',
      tabelle(
        ['Posten', 'So rechnest du'],
        ['Papier', 'Blatt mal 28 Cent'],
        ['Fahrt', 'alle Kilometer mal 40 Cent'],
        ['Zeit', 'Stunden mal 20 €, auch die eigene'],
        ['Technik', 'Anschaffung geteilt durch 60 Abende'],
      ),
    ],
    [
      'Vom Preis zum Paket',
      absatz(
        'Nenn einen runden Preis und sag, was darin steckt. Schau dir drei Anbieter in deiner Nähe an, aber unterbiete sie nicht. Wer der Billigste ist, bekommt die Kunden, die am längsten verhandeln.',
      ),
      tipp('Mit dem [Verdienstrechner](/rechner.html) spielst du einen ganzen Monat durch.'),
    ],
    [
      'Wann du teurer werden darfst',
      punkte(
        'an Samstagen von Mai bis September',
        'wenn du zwei Anfragen für denselben Tag hast',
        'für Firmen, die ihr Logo auf dem Bild wollen',
        'nach zwanzig guten Bewertungen',
      ),
    ],
  ],
  beispiel: [
    'Hochzeit, 40 Kilometer entfernt',
    zeilen(
      [
        ['Paket Print', '449,00 €'],
        ['Papier, 160 Blatt', '−44,80 €'],
        ['Fahrt, 160 Kilometer', '−64,00 €'],
        ['Zeit, 5 Stunden', '−100,00 €'],
        ['Technik', '−33,00 €'],
      ],
      ['Gewinn', '207,20 €'],
    ),
    fazit('Zweimal hin und zurück kostet mehr als das Papier. Nimm ab 30 Kilometern Fahrtgeld.'),
  ],
  weiter: ['#pakete-schnueren', '#drucker'],
};
