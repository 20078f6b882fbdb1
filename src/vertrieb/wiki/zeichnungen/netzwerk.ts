/*
 * Draws one operator among five partners; stern supplies lines and boxes, zeichnung the frame.
 */
import { stern, zeichnung } from './blatt.ts';

/**
 * Boxes are 126 wide, so x = 64 starts them at 1 and 336 ends them at 399, just inside the sheet.
 */
export const netzwerk = zeichnung(
  'netzwerk',
  'gNetz',
  'Du in der Mitte, um dich herum fünf Partner, die Feiern vor dir kennen: Location, Planerin, DJ, Fotografin und Catering.',
  250,
  stern(
    [200, 135],
    ['Du', 'und deine Box'],
    [
      { x: 64, y: 50, name: 'Location', notiz: 'kennt jeden Termin', farbe: 'wg-f-sonne-hell' },
      { x: 336, y: 50, name: 'Planerin', notiz: 'empfiehlt früh' },
      { x: 64, y: 215, name: 'DJ', notiz: 'ist am Abend dabei' },
      { x: 336, y: 215, name: 'Fotografin', notiz: 'geht vor der Party' },
      { x: 200, y: 30, name: 'Catering', notiz: 'hat die Firmen' },
    ],
  ),
);
