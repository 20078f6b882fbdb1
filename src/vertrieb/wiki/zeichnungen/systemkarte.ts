/*
 * Draws the box with the devices and the account around it, as a figure shown in the article
 * soHaengtEsZusammen.
 */
import { stern, zeichnung } from './blatt.ts';

/**
 * Only the account is lose, which gives its line the extra class wg-linie--netz.
 */
export const systemkarte = zeichnung(
  'systemkarte',
  'gSys',
  'Die Box steht in der Mitte. Drucker, Gästehandys, Fernseher und dein Handy hängen direkt an ihr, das Konto im Internet nur, wenn es Netz gibt.',
  250,
  stern(
    [200, 125],
    ['Die Box', 'Rechner, Kamera'],
    [
      { x: 64, y: 40, name: 'Drucker', notiz: 'per USB', farbe: 'wg-f-sonne-hell' },
      { x: 336, y: 40, name: 'Gästehandys', notiz: 'QR und Galerie' },
      { x: 64, y: 210, name: 'Fernseher', notiz: 'Wand, Diashow' },
      { x: 336, y: 210, name: 'Dein Handy', notiz: 'Fernbedienung' },
      { x: 200, y: 30, name: 'Konto', notiz: 'nur mit Netz', farbe: 'wg-f-hell', lose: true },
    ],
  ),
);
