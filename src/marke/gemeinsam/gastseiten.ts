/**
 * Every page that guests, customers and screens at the event see, with its name for the operator.
 * All of them show the brand.
 */
export const GASTSEITEN = [
  ['booth', 'Fotobox'],
  ['gallery', 'Galerie'],
  ['share', 'Teilen'],
  ['vermietseite', 'Buchungsseite'],
  ['station', 'Teilen-Station'],
  ['tv', 'Live-Wand'],
  ['mosaic', 'Mosaik'],
  ['slideshow', 'Diashow'],
  ['pillar', 'Säule'],
  ['wartebildschirm', 'Wartebildschirm'],
  ['zweitbild', 'Zweiter Bildschirm'],
  ['ads', 'Werbe-Bildschirm'],
  ['guestbook', 'Gästebuch'],
  ['voicebook', 'Audio-Gästebuch'],
  ['slowmo', 'Slow-Motion'],
  ['spin360', '360°-Booth'],
  ['join', 'Mitmachen'],
  ['cam', 'Sofortbild-Kamera'],
  ['einwegkamera', 'Einwegkamera'],
  ['finder', 'Foto-Finder'],
  ['ki', 'KI-Porträt'],
  ['gruss', 'Gruß schreiben'],
  ['gruesse', 'Grußwand'],
  ['mein-abend', 'Mein Abend'],
  ['microsite', 'Event-Seite'],
  ['projekt-galerie', 'Galerie einer Feier'],
  ['kunden-galerie', 'Kunden-Galerie'],
  ['meine-buchung', 'Meine Buchung'],
] as const;

export type Gastseite = (typeof GASTSEITEN)[number][0];
