/*
 * Guides the reader from choosing a spot to the first printed test picture. Conditions for the
 * spot come as a loose list, the setup itself as ordered steps, and the television as an optional
 * extra at the end. The example puts the same work on a clock, and the imported floor plan
 * accompanies it as the graphic.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, achtung, punkte, schritte, tipp, zeilen } from '../bloecke.ts';
import { grundriss } from '../zeichnungen/grundriss.ts';

/**
 * The order in schritte carries meaning: power comes before the devices that need it, and the test
 * photo comes last because it exercises camera, printer and phone link together. The example
 * agrees with the 45 minutes in kern, running from arrival at 16:45 to 17:30, which leaves half an
 * hour before guests enter at 18:00. Moving one time means checking the others. The id is also
 * used by ablauf-eventtag.ts and ausstattung.ts.
 */
export const aufbauVorOrt: Entwurf = {
  id: 'aufbau-vor-ort',
  titel: 'Aufbau vor Ort',
  kurz: 'Der richtige Platz, die Reihenfolge beim Aufbau und die Probe, bevor der erste Gast kommt.',
  minuten: 4,
  ikon: 'w-grundriss',
  kern: 'Such einen Platz nahe der Bar, mit eigener Steckdose und zwei mal zweieinhalb Metern davor. Plane 45 Minuten ein. Fertig bist du erst, wenn ein Foto gedruckt in deiner Hand liegt.',
  grafik: grundriss,
  teile: [
    [
      'Den Platz wählen',
      punkte(
        'Dort, wo Leute ohnehin stehen: neben der Bar, nicht im Flur.',
        'Wand im Rücken der Gäste, kein Fenster.',
        'Weit genug von den Boxen des DJs, sonst versteht man sich nicht.',
      ),
    ],
    [
      'In dieser Reihenfolge',
      schritte(
        'Strom legen und die Kabel festkleben.',
        'Box und Drucker aufstellen, Lampen ausrichten.',
        'Rechner starten. Unter {projekte: Event → Heutiges Projekt} steht die Feier von heute.',
        'In der {cockpit: Box-Übersicht} den {cockpit: Event-Check} durchgehen.',
        '{cockpit: Booth starten}, ein Foto machen, drucken, mit dem Handy scannen.',
      ),
      achtung(
        'Nimm keine Steckdose, die am Lichtschalter hängt. Beim ersten Tanz geht sonst die Box aus.',
      ),
    ],
    [
      'Fernseher und WLAN',
      absatz(
        'Soll eine Wand laufen, öffne {wand-regie: Event → Live-Wand am TV} und tippe die Adresse von dort am Fernseher ein. Er muss im selben WLAN sein wie die Box.',
      ),
      tipp(
        'Mach ein Foto vom fertigen Aufbau. Beim nächsten Fest in diesem Saal sparst du die halbe Zeit.',
      ),
    ],
  ],
  beispiel: [
    'Gasthof, Einlass um 18 Uhr',
    zeilen([
      ['16:45', 'Ankunft, Platz mit dem Wirt abgesprochen'],
      ['17:00', 'Strom und Licht stehen'],
      ['17:20', 'Box läuft, Probeblatt gedruckt'],
      ['17:30', 'Requisiten liegen, Kiste ist weggeräumt'],
    ]),
  ],
  weiter: ['#ablauf-eventtag', '#kamera-und-licht'],
};
