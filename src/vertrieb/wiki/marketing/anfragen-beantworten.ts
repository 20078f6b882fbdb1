/*
 * Builds one wiki article about answering rental enquiries, as an object checked against Entwurf.
 * The helper calls run once, when the module is loaded, and their results sit in the object beside
 * plain strings: a graphic of stages, three titled sections and a sample mail. The object is the
 * sole export, so an edit here changes text and data, not behaviour.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, muster, punkte, tipp } from '../bloecke.ts';
import { stationen } from '../grafiken.ts';

/**
 * The graphic follows one group of ten enquiries down to four bookings (10, 8, 5, 4), and its
 * legend sets a single booking against that, so the figures have to be changed together. The text
 * given to muster is a template literal without substitutions: its line breaks and blank lines
 * belong to the mail, and indenting it would put spaces into it. The 449 euros for Paket Print
 * also open the calculation in preise-kalkulieren.ts, so a new price has to be entered in both.
 */
export const anfragenBeantworten: Entwurf = {
  id: 'anfragen-beantworten',
  titel: 'Anfragen schnell beantworten',
  kurz: 'Wer innerhalb einer Stunde antwortet, bekommt den Termin. Hier steht der Text dazu.',
  minuten: 4,
  ikon: 'w-brief',
  kern: 'Antworte in der ersten Stunde, und zwar mit einer Antwort: Der Tag ist frei, das kostet es, so geht es weiter. Der Kunde hat drei Anbieter gefragt und nimmt meist den ersten, der klar ist.',
  grafik: stationen(
    'trichter',
    [
      ['w-brief', '10 Anfragen', 'kommen an'],
      ['w-uhr', '8 Antworten', 'am selben Tag'],
      ['w-handy', '5 Gespräche', 'mit klarem Preis'],
      ['w-handschlag', '4 Buchungen', 'fest im Kalender'],
    ],
    { legende: 'Wer erst am nächsten Tag antwortet, bucht davon eine.' },
  ),
  teile: [
    [
      'Was in die Antwort gehört',
      punkte(
        'der Name des Kunden und sein Datum',
        'ein Paket mit Preis, nicht alle drei',
        'was er als Nächstes tun soll',
      ),
      absatz(
        'Lange Beschreibungen der Technik liest niemand. Ein Bild vom letzten Fest sagt mehr.',
      ),
    ],
    [
      'Im System',
      absatz(
        'Neue Anfragen stehen im Konto unter {auftraege: Aufträge & Kunden}. Mit {auftraege: Antworten} öffnet sich die Mail, mit {auftraege: Anrufen} das Telefon. Sagst du zu, ist der Tag auf deiner Buchungsseite sofort vergeben.',
      ),
      tipp(
        'Leg dir den Mustertext als Kürzel aufs Handy. Dann antwortest du auch an der Supermarktkasse.',
      ),
    ],
    [
      'Wenn keine Antwort kommt',
      absatz(
        'Frag nach zwei Tagen einmal freundlich nach, und nach einer Woche gibst du den Tag frei. Schreib das auch: Ein Termin, der weggehen kann, wird schneller fest.',
      ),
    ],
  ],
  beispiel: [
    'Antwort auf eine Hochzeitsanfrage',
    muster(`Hallo [Name],

herzlichen Glückwunsch! Am [Datum] ist die Fotobox noch frei.

Für eure Feier passt das Paket Print: 4 Stunden, Sofortdruck, Requisiten, Auf- und Abbau, zusammen 449 Euro.

Hier könnt ihr den Termin festhalten: [Link]
Ich reserviere ihn euch bis Sonntag.

Viele Grüße
[Dein Name]`),
  ],
  weiter: ['#pakete-schnueren', '#vermietung-im-system'],
};
