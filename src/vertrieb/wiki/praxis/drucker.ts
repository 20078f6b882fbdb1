/*
 * Covers paper from three sides: changing a roll, estimating how much an evening needs and
 * limiting what single guests print. The graphic splits the need of one evening into parts, the
 * table gives figures for other sizes of party, and the example turns a roll into a price per
 * picture. That price is the basis for the paper row in preise-kalkulieren.ts.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, achtung, fazit, schritte, tabelle, tipp, zeilen } from '../bloecke.ts';
import { bausteine } from '../grafiken.ts';

/**
 * For 100 guests the graphic takes one and a half sheets each, so 150, then adds 20 for a late
 * night and 10 for tests and misprints. That makes 180, and a roll of 400 covers two such evenings
 * with 40 sheets left. In the example 112 euros divided by 400 give 28 cents, and 160 sheets cost
 * 44.80. The step of tapping {material-planer: Rolle einlegen} comes after the flap is closed,
 * because counting starts from there; tapping it early would count against a roll that is not yet
 * in place.
 */
export const drucker: Entwurf = {
  id: 'drucker',
  titel: 'Drucker und Papier',
  kurz: 'Rolle einlegen, Verbrauch schätzen und genug Papier mitnehmen, damit um elf nicht Schluss ist.',
  minuten: 4,
  ikon: 'w-drucker',
  kern: 'Nimm einen Thermosublimationsdrucker und rechne mit anderthalb Blatt je Gast. Papier und Farbband gehören zusammen und werden immer zusammen gewechselt. Eine Ersatzrolle fährt bei jedem Fest mit.',
  grafik: bausteine(
    'druckrechnung',
    [
      ['150 Blatt', 'für 100 Gäste'],
      ['20 Blatt', 'wenn es spät wird'],
      ['10 Blatt', 'Proben, Fehldrucke'],
      ['Eine Rolle', 'als Reserve'],
    ],
    'Eine Rolle mit 400 Bildern reicht für zwei solche Abende.',
  ),
  teile: [
    [
      'Rolle wechseln',
      schritte(
        'Warten, bis der Drucker still ist, dann die Klappe öffnen.',
        'Altes Farbband und Papierrest herausnehmen, auch wenn noch etwas darauf ist.',
        'Neues Band und neue Rolle einlegen und die Klappe schließen, bis sie einrastet.',
        'Unter {material-planer: Box → Material} auf {material-planer: Rolle einlegen} tippen. Ab dann zählt die Box mit und warnt dich.',
      ),
      achtung(
        'Fass das Papier nur am Rand an. Ein Fingerabdruck wird auf dem Bild zum hellen Fleck.',
      ),
    ],
    [
      'Wie viel Papier du brauchst',
      tabelle(
        ['Fest', 'Gäste', 'Blatt'],
        ['Geburtstag', '50', '80'],
        ['Hochzeit', '100', '160'],
        ['Firmenfeier', '200', '250'],
      ),
      tipp(
        'Streifen sparen Papier: {einstellungen: Zwei Streifen pro Blatt} druckt zwei auf einmal. Die Zeile findest du über die Suche der {einstellungen: Booth-Einstellungen}.',
      ),
    ],
    [
      'Drucke begrenzen',
      absatz(
        'Drucken einzelne Gäste zwanzigmal, setz in den {einstellungen: Booth-Einstellungen} unter {einstellungen: Druck} eine Grenze {einstellungen: Pro Gast}. Das Bild aufs Handy bleibt frei. Bei Papierstau hilft [Wenn am Abend etwas hakt](#stoerung-am-abend).',
      ),
    ],
  ],
  beispiel: [
    'Was ein Bild kostet',
    zeilen([
      ['Rolle mit Farbband', '112 € für 400 Bilder'],
      ['Ein Bild', '28 Cent'],
      ['Hochzeit mit 160 Blatt', '44,80 €'],
    ]),
    fazit('Papier ist der kleinste Posten des Abends. Spar nicht an der Reserve.'),
  ],
  weiter: ['#preise-kalkulieren', '#druck-und-vorlagen'],
};
