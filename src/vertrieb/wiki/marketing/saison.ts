/*
 * Sets out the year of a rental business: when parties take place, when to advertise for them and
 * what to do in the quiet months. The graphic and the table answer different questions, since one
 * shows the months of celebration and the other the earlier months of advertising. The example
 * then spreads one year's bookings over the same seasons.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, tabelle } from '../bloecke.ts';
import { saisonplan } from '../grafiken.ts';

/**
 * The two numbers after each name in saisonplan are the first and last month, counted from 1, so
 * Hochzeiten with 5 and 9 covers May to September as kern says. In these rows the start does not
 * come after the end; a season running over New Year would break that pattern. The example adds
 * up: 20 weddings, 8 company parties and 6 others give 34, so changing one figure means adjusting
 * another.
 */
export const saison: Entwurf = {
  id: 'saison',
  titel: 'Die Saison planen',
  kurz: 'Wann welche Feste gebucht werden und womit du den Januar und den Februar füllst.',
  minuten: 3,
  ikon: 'w-kalender',
  kern: 'Von Mai bis September sind Hochzeiten, im Dezember Firmenfeiern. Geworben wird ein halbes Jahr früher. Die stillen Monate sind für Technik, Bilder und Partner da.',
  grafik: saisonplan(
    [
      ['Hochzeiten', 5, 9],
      ['Abibälle', 6, 7],
      ['Sommerfeste', 6, 8],
      ['Firmenfeiern', 11, 12],
      ['Karneval', 1, 2],
    ],
    'Wann gefeiert wird. Gebucht wird Monate vorher.',
  ),
  teile: [
    [
      'Wann du wofür wirbst',
      tabelle(
        ['Monat', 'Wirb für', 'Sag dazu'],
        ['Januar', 'Hochzeiten im Sommer', 'welche Samstage noch frei sind'],
        ['März', 'Abibälle', 'was die Box je Kopf kostet'],
        ['Mai', 'Sommerfeste der Firmen', 'dass die Rechnung sofort kommt'],
        ['September', 'Weihnachtsfeiern', 'dass der Dezember zuerst voll ist'],
      ),
      absatz(
        'Sperr deinen Urlaub früh im {auftraege: Kalender} der Aufträge. Sonst sagst du im März zu, was du im August bereust.',
      ),
    ],
    [
      'Die stillen Monate',
      absatz(
        'Im Januar wird die Box zerlegt und geputzt, im Februar entstehen neue Vorlagen und Bilder für die Webseite. Runde Geburtstage, Karneval und Messen füllen einzelne Wochenenden. Gib dafür keinen Rabatt auf den Preis, sondern eine Stunde dazu: Das kostet dich wenig und der Preis bleibt, was er ist.',
      ),
    ],
  ],
  beispiel: [
    'Ein Jahr in Zahlen',
    absatz(
      'Jonas hat eine Box und 34 Feste im Jahr. 20 davon sind Hochzeiten zwischen Mai und September, 8 Firmenfeiern im November und Dezember. Die übrigen 6 verteilen sich auf Geburtstage und eine Messe. Seine Weihnachtsfeiern hat er alle im September verkauft, mit einer Mail an die Kunden vom Vorjahr.',
    ),
    fazit('Wer im September schreibt, hat im Dezember keinen freien Freitag.'),
  ],
  weiter: ['#zielgruppen', ['/anlaesse.html', 'Ideen für jeden Anlass']],
};
