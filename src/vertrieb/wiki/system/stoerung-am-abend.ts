/*
 * Holds the help article for faults during an event as one data object, built when the module
 * loads. baum gets the question and one row for each kind of fault, with icon, name and short
 * remedy, while the parts below give the same faults more room. wiki.ts places the object on the
 * system shelf and has it turned into search text and HTML.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, achtung, schritte, tabelle, zeilen } from '../bloecke.ts';
import { baum } from '../grafiken.ts';

/**
 * The remedy for a paper jam is told in kern, in grafik, in the numbered steps and in beispiel, so
 * a changed handling has to be changed in all of them. Its order matters: the printer is off
 * before anyone reaches in. The first array given to tabelle names the columns, and each later one
 * keeps the same two cells, symptom and remedy. In weiter a plain string and a pair of address and
 * label may stand side by side.
 */
export const stoerungAmAbend: Entwurf = {
  id: 'stoerung-am-abend',
  titel: 'Wenn am Abend etwas hakt',
  kurz: 'Papierstau, schwarze Kamera, Bildschirm hängt: der Handgriff, der hilft, während Gäste warten.',
  minuten: 3,
  ikon: 'w-werkzeug',
  kern: '**Papierstau?** Drucker ausschalten, Papierfach öffnen, das Blatt gerade herausziehen, einschalten. Die Gäste fotografieren inzwischen weiter: Kein Bild geht verloren, und jeder holt seins per QR-Code.',
  grafik: baum('stoerung', 'Was hakt?', [
    ['w-drucker', 'Der Drucker', 'Aus, Blatt heraus, an. Dann {cockpit: Probeblatt drucken}.'],
    ['w-bild', 'Die Kamera', 'USB-Kabel ziehen und neu stecken.'],
    ['booth', 'Der Bildschirm', 'Am Handy {remote: Booth neu laden}.'],
    ['w-qr', 'Das Handy lädt nicht', 'Erst ins WLAN der Box, dann scannen.'],
  ]),
  teile: [
    [
      'Papierstau beheben',
      schritte(
        'Drucker ausschalten und das Papierfach öffnen.',
        'Das gestaute Blatt mit beiden Händen gerade herausziehen.',
        'Rolle straff aufwickeln, Klappe schließen, bis sie einrastet, einschalten.',
        'An der Box Zahnrad antippen, PIN eingeben und in der {cockpit: Box-Übersicht} auf {cockpit: Probeblatt drucken} tippen.',
      ),
      achtung(
        'Nie mit Schere oder Messer in den Drucker. Ein Kratzer im Druckkopf ist auf jedem Bild zu sehen.',
      ),
    ],
    [
      'Andere Störungen',
      tabelle(
        ['Du siehst', 'Das hilft'],
        [
          'Papier ist leer',
          'Papier und Farbband zusammen tauschen, dann unter {material-planer: Material} die neue {material-planer: Rolle einlegen}',
        ],
        ['Drucker antwortet nicht', 'Strom und USB-Kabel prüfen, einschalten, eine Minute warten'],
        [
          'Kamera bleibt schwarz',
          'Kamera aus und an, Akku prüfen, dann auf {cockpit: Kamera prüfen} tippen',
        ],
        [
          'Bildschirm reagiert nicht',
          'Auf der Fernbedienung unter {remote: Mehr} auf {remote: Booth neu laden} tippen',
        ],
      ),
    ],
    [
      'Wenn es nicht weggeht',
      absatz(
        'Schalte den Druck aus und lass die Box mit QR-Code weiterlaufen. Unten auf jeder Seite mit diesem Menü, auch hier, steht {cockpit: Problem melden}: Ein Satz genügt, die technischen Angaben legt die Box selbst dazu. Ohne Netz geht die Meldung später hinaus.',
      ),
    ],
  ],
  beispiel: [
    'Papierstau um 21:40 Uhr',
    zeilen([
      ['21:40', 'Gast sagt, es kommt kein Bild'],
      ['21:41', 'Drucker aus, Blatt heraus'],
      ['21:43', 'Probeblatt ist gut'],
      ['21:44', 'Schlange druckt weiter'],
    ]),
  ],
  weiter: ['#cockpit-und-konsole', ['/support.html', 'Support erreichen']],
};
