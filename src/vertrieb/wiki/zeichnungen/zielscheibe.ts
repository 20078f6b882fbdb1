/*
 * Draws a target whose rings stand for groups of customers, each joined to its label.
 */
import { html } from '../../../gemeinsam/markup.ts';
import { linie, wort, zeichnung } from './blatt.ts';

/**
 * Radius, fill, height of the label, name and note. The largest ring comes first, since each
 * circle is painted over the one before.
 */
const RINGE = [
  [104, 'wg-f-hell', 218, 'Vereine und Schulen', 'füllen die leeren Tage'],
  [70, 'wg-f-sonne-hell', 168, 'Runde Geburtstage', 'buchen kurzfristig'],
  [36, 'wg-f-pink', 118, 'Firmen', 'kommen jedes Jahr wieder'],
] as const;

/**
 * Leader lines start 12 units inside a ring's edge: radius 104 gives x = 116 + 104 - 12 = 208.
 */
export const zielscheibe = zeichnung(
  'zielscheibe',
  'gZiel',
  'Eine Zielscheibe: In der Mitte Hochzeiten, um sie herum Firmen, runde Geburtstage, außen Vereine und Schulen.',
  250,
  [
    ...RINGE.map(
      ([r, farbe]) => html`<circle cx="116" cy="125" r="${r}" class="${farbe} wg-strich"/>`,
    ),
    html`<circle cx="116" cy="125" r="12" class="wg-f-tinte"/>`,
    linie('M116 125L236 62'),
    wort(242, 60, 'Hochzeiten', '', 'start'),
    wort(242, 76, 'dein Kern am Samstag', 'wg-klein', 'start'),
    ...RINGE.map(([r, , y, name, notiz]) => [
      linie(`M${116 + r - 12} 125L236 ${y}`),
      wort(242, y - 2, name, '', 'start'),
      wort(242, y + 14, notiz, 'wg-klein', 'start'),
    ]),
  ],
);
