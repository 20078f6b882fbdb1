/*
 * Gathers advice on props, backdrops and decoration into one article without a graphic. Real props
 * come first, then the backdrop behind the guests, then drawn-on costumes as an alternative to a
 * box of things. The example packs a box for a wedding and so turns the general number of props
 * into a concrete list.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, punkte, tabelle, tipp, zeilen } from '../bloecke.ts';

/**
 * The counts in the example add up to the twenty pieces promised in kurz and kern: 5 hats, 6 pairs
 * of glasses, 6 signs and 3 boas. Changing one row means balancing another or editing both
 * sentences. Details such as the two top hats are part of the hat count, not extra pieces. In
 * teile and beispiel the first element is the heading, and the blocks follow it in reading order.
 */
export const dekoRequisiten: Entwurf = {
  id: 'deko-requisiten',
  titel: 'Requisiten, Hintergrund und Deko',
  kurz: 'Zwanzig gute Teile statt einer Kiste Kram, und ein Hintergrund, der zum Kleid passt.',
  minuten: 3,
  ikon: 'w-stern',
  kern: 'Zwanzig stabile Requisiten reichen für jedes Fest. Wähle einen ruhigen Hintergrund in einer Farbe, damit die Menschen auffallen. Alles andere leiht sich die Stimmung selbst.',
  teile: [
    [
      'Was Gäste wirklich nehmen',
      punkte(
        'Hüte und große Brillen, weil man sie in zwei Sekunden aufhat',
        'Schilder mit kurzen Sprüchen, beidseitig bedruckt',
        'Federboas und Ketten für Gruppen',
      ),
      absatz(
        'Perücken und Masken lass zu Hause. Sie rutschen, verdecken Gesichter und keiner setzt sie nach dem Dritten noch auf.',
      ),
    ],
    [
      'Der Hintergrund',
      tabelle(
        ['Hintergrund', 'Passt zu', 'Achte auf'],
        ['Stoff, einfarbig', 'jedem Fest', 'Falten vorher ausdampfen'],
        ['Pailletten', 'Geburtstag, Silvester', 'Lampen flacher stellen, sonst blendet es'],
        ['Blumenwand', 'Hochzeit', 'zwei Leute für den Aufbau'],
      ),
    ],
    [
      'Verkleiden ohne Kiste',
      absatz(
        'Die Box kann Hüte und Brillen auch ins Bild zeichnen. Unter {ki-studio: Gestalten → KI-Studio} probierst du sie im Reiter {ki-studio: Verkleiden} an einem Foto aus und bietest sie den Gästen an.',
      ),
      tipp(
        'Leg die Requisiten auf einen eigenen Tisch links der Box. Wer wartet, verkleidet sich schon.',
      ),
    ],
  ],
  beispiel: [
    'Kiste für eine Hochzeit',
    zeilen([
      ['Hüte', '5, davon 2 Zylinder'],
      ['Brillen', '6, ohne Gläser'],
      ['Schilder', '6, zwei mit den Namen des Paares'],
      ['Boas', '3, in der Farbe der Tischdeko'],
    ]),
  ],
  weiter: ['#pakete-schnueren', ['/anlaesse.html', 'Ideen für jeden Anlass']],
};
