/*
 * Advises which add-ons suit which kind of party and warns against booking too many. A grid of
 * events and modules gives the quick answer, the sections describe the modules and the right
 * amount, and a company party shows the choice in practice. Grid, text and example are written
 * separately but tell the same story, so a changed recommendation has to be followed through all
 * three.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, punkte, tipp, zeilen } from '../bloecke.ts';
import { matrix } from '../grafiken.ts';

export const moduleKombinieren: Entwurf = {
  id: 'module-kombinieren',
  titel: 'Welche Module zu welchem Event',
  kurz: 'Wand, Gästebuch, Einwegkamera: was zu welcher Feier passt und was du besser weglässt.',
  minuten: 3,
  ikon: 'modul',
  kern: 'Die Fotobox trägt den Abend. Nimm höchstens zwei Dinge dazu, sonst verteilen sich die Gäste. Zur Hochzeit passt das Gästebuch, zur Firmenfeier die Wand.',
  grafik: matrix(
    [
      ['booth', 'Box'],
      ['photowall', 'Wand'],
      ['guestbook', 'Gäste\u00adbuch'],
      ['w-handy', 'Einweg\u00adkamera'],
      ['slideshow', 'Dia\u00adshow'],
      ['spin360', '360°'],
    ],
    {
      Hochzeit: 'KdKdd-',
      Firmenfeier: 'KK--dd',
      Geburtstag: 'K-ddd-',
      Abiball: 'Kd-d-K',
      Messe: 'Kd---d',
    },
  ),
  teile: [
    [
      'Was die Module können',
      punkte(
        '**Wand:** Jeder Fernseher zeigt die Bilder live. Die Adresse steht unter {wand-regie: Event → Live-Wand am TV}.',
        '**Gästebuch:** Gäste hinterlassen Grüße vom eigenen Handy. Zettel erscheinen auf einem Tablet am Eingang.',
        '**Einwegkamera:** Jedes Handy bekommt ein paar Aufnahmen, entwickelt wird am nächsten Morgen. Zu finden unter {einwegkamera-konsole: Event → Einwegkamera}.',
        '**Mosaik:** Aus allen Fotos wächst ein großes Motiv. {mosaik-planer: Event → Mosaik planen} rechnet die Größe aus.',
      ),
    ],
    [
      'Wie viel ist genug',
      absatz(
        'Unter 60 Gästen reicht die Box mit der Galerie. Ab 100 lohnt sich eine Wand, weil sie Leute zur Box holt. Was die Module kosten, steht auf der Seite [Preise](/preise.html).',
      ),
      tipp(
        'Biete das zweite Modul erst an, wenn der Kunde von seinem Fest erzählt hat. Dann passt es.',
      ),
    ],
  ],
  beispiel: [
    'Sommerfest mit 150 Mitarbeitern',
    zeilen([
      ['Kern', 'Fotobox mit Druck'],
      ['Dazu', 'Wand auf dem Fernseher an der Bar'],
      ['Weggelassen', 'Gästebuch, weil niemand Grüße an die Firma schreibt'],
    ]),
    fazit('Zwei Module, die jeder sieht, schlagen fünf, die keiner findet.'),
  ],
  weiter: ['#pakete-schnueren', ['/module.html', 'Alle Module ansehen']],
};
