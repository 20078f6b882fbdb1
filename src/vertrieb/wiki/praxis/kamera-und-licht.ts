/*
 * Supplies the wiki article on lighting and camera settings as one typed object. The helpers from
 * bloecke.ts turn the German text into blocks while the module loads, and the results sit in the
 * object next to plain fields such as title and reading time. The drawing arrives ready-made as a
 * value and is passed on without a call. There is no function to run and no state that changes
 * afterwards, so editing the article means editing this literal.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, punkte, tabelle, tipp, zeilen } from '../bloecke.ts';
import { licht } from '../zeichnungen/licht.ts';

/**
 * Each entry of `teile` starts with its heading, and one or more blocks follow; the section on
 * camera values has three. Table rows are matched to the first row by position, so every row needs
 * three cells. The worked case at the end has to stay inside the table's limits: 1/100 s lies
 * between 1/125 s and 1/80 s, and ISO 640 between 400 and 800. Together they give 1.25 × 1.6 = 2
 * times the brightness of the start values. In `weiter`, a bare `#` string stands beside a pair of
 * path and link text.
 */
export const kameraUndLicht: Entwurf = {
  id: 'kamera-und-licht',
  titel: 'Kamera und Licht',
  kurz: 'Zwei Lampen schräg von vorn und feste Kamerawerte: So sind Gesichter hell, auch um Mitternacht.',
  minuten: 4,
  ikon: 'w-licht',
  kern: 'Gutes Licht schlägt eine teure Kamera. Stell zwei weiche Lampen links und rechts neben die Box, etwas über Augenhöhe. Die Kamera bleibt auf festen Werten, damit jedes Bild gleich aussieht.',
  grafik: licht,
  teile: [
    [
      'Licht aufstellen',
      punkte(
        'Beide Lampen gleich hell und schräg auf die Gruppe gerichtet.',
        'Ein Meter Abstand zwischen Gästen und Hintergrund, dann fällt kein Schatten darauf.',
        'Nie gegen ein Fenster fotografieren. Nachmittags wird sonst jedes Gesicht dunkel.',
      ),
    ],
    [
      'Werte für die Spiegelreflex',
      tabelle(
        ['Einstellung', 'Startwert', 'Zu dunkel?'],
        ['Blende', 'f/5,6', 'so lassen, sonst wird hinten jemand unscharf'],
        ['Belichtungszeit', '1/125 s', 'bis 1/80 s'],
        ['ISO', '400', 'auf 800'],
        ['Weißabgleich', 'fest auf die Lampen', 'nie Automatik'],
      ),
      absatz(
        'ISO, Blende und Belichtungszeit stellst du auch in den {einstellungen: Booth-Einstellungen} unter {einstellungen: Kamera} und {einstellungen: Bild} ein, nach einem Tipp auf {einstellungen: Alle zeigen}.',
      ),
      absatz(
        'Ist die Spiegelreflex die einzige Kamera der Box, lass in digiCamControl das Live-Bild offen. Dann sehen sich die Gäste schon vor dem Foto.',
      ),
    ],
    [
      'Mit der Webcam',
      absatz(
        'Eine gute Webcam reicht für Drucke in 10 × 15. Sie braucht mehr Licht, also stell die Lampen näher heran. Mach unter {einstellungen: Kamera} eine {einstellungen: Testaufnahme} und sieh dir die Augen groß an.',
      ),
      tipp(
        'Fotografiere zur Probe jemanden im weißen Hemd. Ist das Hemd eine weiße Fläche, ist es zu hell.',
      ),
    ],
  ],
  beispiel: [
    'Scheune am Abend',
    zeilen([
      ['Raum', 'dunkel, warme Lichterketten'],
      ['Lampen', 'beide auf 70 Prozent'],
      ['Kamera', 'f/5,6, 1/100 s, ISO 640'],
      ['Ergebnis', 'helle Gesichter, die Lichterketten leuchten noch'],
    ]),
  ],
  weiter: ['#ausstattung', ['/technik.html', 'Welche Technik passt']],
};
