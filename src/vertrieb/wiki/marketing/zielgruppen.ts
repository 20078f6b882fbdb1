/*
 * Helps the reader choose a first customer group and stick to it. A table compares the groups by
 * booking time and wishes, the sections after it turn that choice into a website, links and polite
 * refusals, and the example follows one landlady through two years. Its graphic is an imported
 * drawing, while the text blocks are built by helpers on loading.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, tabelle, tipp } from '../bloecke.ts';
import { zielscheibe } from '../zeichnungen/zielscheibe.ts';

/**
 * Several articles point at this id through #zielgruppen, among them firmenkunden.ts,
 * gefunden-werden.ts, kooperationen.ts and saison.ts, so it cannot be renamed on its own. The
 * first array given to tabelle holds the column titles, and each later row has the same three
 * cells in that order; a missing cell would shift a wish under the wrong heading. The three
 * weddings in the example lead to the three companies of the second year.
 */
export const zielgruppen: Entwurf = {
  id: 'zielgruppen',
  titel: 'Für wen du vermietest',
  kurz: 'Brautpaare, Firmen, Geburtstage: wer wann bucht, was er fragt und womit du ihn gewinnst.',
  minuten: 4,
  ikon: 'w-ziel',
  kern: 'Such dir eine Gruppe aus, die du zuerst gewinnen willst, und sprich nur sie an. Hochzeiten füllen die Samstage, Firmen den Rest der Woche. Beides zugleich klappt erst ab der zweiten Box.',
  grafik: zielscheibe,
  teile: [
    [
      'Wer was will',
      tabelle(
        ['Gruppe', 'Bucht', 'Will vor allem'],
        ['Brautpaare', '6 bis 12 Monate vorher', 'dass nichts schiefgeht'],
        ['Firmen', '4 bis 10 Wochen vorher', 'Rechnung, Logo, keine Arbeit'],
        ['Geburtstage', '2 bis 6 Wochen vorher', 'einen klaren Preis'],
        ['Vereine', 'nach der Sitzung', 'einen Rabatt und jemanden, den man kennt'],
      ),
    ],
    [
      'Eine Gruppe zuerst',
      absatz(
        'Deine Webseite, deine Bilder und dein erster Satz richten sich an diese eine Gruppe. Ein Brautpaar bucht nicht, wo Bilder vom Betriebsfest stehen. Leg für jede weitere Gruppe eine eigene Seite und einen eigenen Link an.',
      ),
      tipp(
        'Unter {auftraege: Links} gibt es {auftraege: Für einen Anlass}: Wer darauf tippt, sieht sofort das Passende.',
      ),
    ],
    [
      'Wen du ablehnst',
      absatz(
        'Feste ohne festen Ort, ohne Strom oder mit „Könnt ihr auch umsonst, dafür machen wir Werbung“. Ein freundliches Nein kostet zwei Minuten, ein schlechter Abend die ganze Nacht.',
      ),
    ],
  ],
  beispiel: [
    'Ein Jahr mit einer Box',
    absatz(
      'Mara vermietet in einer Kleinstadt. Im ersten Jahr spricht sie nur Brautpaare an und füllt 18 Samstage. Auf drei Hochzeiten sitzen Leute, die im Büro die Weihnachtsfeier planen. Im zweiten Jahr bucht sie deshalb jede dieser drei Firmen, ohne dass sie Werbung gemacht hätte.',
    ),
    fazit('Die nächste Zielgruppe steht schon vor deiner Box.'),
  ],
  weiter: ['#firmenkunden', '#gefunden-werden'],
};
