/*
 * Lists the equipment for a first party, sorted by urgency: what is required, what saves trouble
 * and what can wait. The table gives price ranges, and the example picks one concrete amount for
 * each part and adds them up. The object has no grafik entry, so the article consists of text
 * blocks alone.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, punkte, tabelle, tipp, zeilen } from '../bloecke.ts';

/**
 * The total is typed in, not calculated: 550, 320, 700, 180 and 220 make 1,970 euros, so a changed
 * row needs a new sum. The closing line depends on it as well, since four evenings at 450 euros
 * bring 1,800 and the fifth brings 2,250, which passes the total. The total goes to zeilen as a
 * second argument, outside the array of items. Hardware prices in the example lie within the
 * ranges of the table.
 */
export const ausstattung: Entwurf = {
  id: 'ausstattung',
  titel: 'Die Grundausstattung',
  kurz: 'Was du für das erste Fest wirklich brauchst, was es kostet und was bis zur dritten Buchung wartet.',
  minuten: 4,
  ikon: 'w-koffer',
  kern: 'Ein Rechner mit Touchbildschirm, eine Kamera, ein Thermosublimationsdrucker und zwei Lampen: Mehr braucht das erste Fest nicht. Spar am Gehäuse, nie am Drucker.',
  teile: [
    [
      'Das muss sein',
      tabelle(
        ['Teil', 'Worauf es ankommt', 'Rahmen'],
        ['Rechner mit Touch', 'Windows, 8 GB Speicher, leiser Lüfter', '500 bis 900 €'],
        ['Kamera', 'gute Webcam oder gebrauchte Spiegelreflex', '100 bis 450 €'],
        ['Drucker', 'Thermosublimation, Blatt in unter 20 Sekunden', '600 bis 900 €'],
        ['Licht', 'zwei Flächenleuchten mit Stativ', '80 bis 200 €'],
      ),
    ],
    [
      'Das spart Ärger',
      punkte(
        'Verlängerung mit zehn Metern und breites Klebeband',
        'ein zweites USB-Kabel für den Drucker',
        'eine Rolle Papier mit Farbband als Reserve',
        'Netzteil statt Akku für die Kamera',
      ),
      tipp(
        'Schließ alles zu Hause an und öffne {onboarding: Hilfe → Erste Schritte}. Die Seite hakt selbst ab, was läuft.',
      ),
    ],
    [
      'Das kann warten',
      absatz(
        'Ein Gehäuse aus Holz, ein zweiter Drucker, ein Hintergrundsystem: schön, aber erst nach den ersten Einnahmen. Gäste erinnern sich an ihr Bild, nicht an die Kiste.',
      ),
    ],
  ],
  beispiel: [
    'Einkaufsliste für den Start',
    zeilen(
      [
        ['Touch-Rechner, gebraucht', '550 €'],
        ['Spiegelreflex mit Netzteil, gebraucht', '320 €'],
        ['Drucker', '700 €'],
        ['Zwei Leuchten, Stative, Kabel', '180 €'],
        ['Papier und Farbband für 800 Bilder', '220 €'],
      ],
      ['Zusammen', '1.970 €'],
    ),
    fazit('Bei 450 € je Abend ist die Ausstattung nach fünf Festen eingespielt.'),
  ],
  weiter: ['#kamera-und-licht', '#aufbau-vor-ort'],
};
