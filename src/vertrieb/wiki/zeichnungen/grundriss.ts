/*
 * Draws the floor plan of a room with the box, its free space and the path of the guests, as one
 * SVG figure built when the module loads.
 */
import { html } from '../../../gemeinsam/markup.ts';
import { linie, wort, zeichnung } from './blatt.ts';

/**
 * Later shapes cover earlier ones, so each label follows its area. Positions hang together by
 * hand: the cable runs from 218, the top of the socket (226 - 8), to 144, the lower edge of the
 * box (76 + 68). Moving one means moving the other.
 */
export const grundriss = zeichnung(
  'grundriss',
  'gGrund',
  'Ein Raum von oben: Die Box steht an der Wand neben einer Steckdose, davor bleiben zwei mal zweieinhalb Meter frei. Der Weg der Gäste führt an dieser Fläche vorbei, nicht hindurch.',
  270,
  [
    html`<rect x="10" y="10" width="380" height="250" rx="6" class="wg-rahmen"/>`,
    linie('M96 74L206 34V186L96 146z', 'wg-sicht'),
    html`<rect x="92" y="34" width="132" height="152" rx="8" class="wg-gestrichelt"/>`,
    html`<rect x="22" y="76" width="56" height="68" rx="8" class="wg-f-tinte"/>`,
    wort(50, 114, 'Box', 'wg-hell'),
    wort(158, 106, 'freie Fläche'),
    wort(158, 124, '2 × 2,5 m', 'wg-klein'),
    html`<rect x="22" y="36" width="56" height="26" rx="6" class="wg-f-sonne"/>`,
    wort(50, 53, 'Deko', 'wg-klein'),
    html`<circle cx="28" cy="226" r="8" class="wg-f-minze"/>`,
    linie('M28 218V144', 'wg-kabel'),
    wort(44, 231, 'Steckdose', 'wg-klein', 'start'),
    linie('M256 248V40M248 50l8-12 8 12', 'wg-laufweg'),
    wort(270, 232, 'Weg der Gäste', 'wg-klein', 'start'),
    html`<rect x="290" y="34" width="86" height="42" rx="8" class="wg-f-hell"/>`,
    wort(333, 60, 'Bar'),
    html`<rect x="290" y="112" width="86" height="70" rx="8" class="wg-f-hell"/>`,
    wort(333, 152, 'Tanzfläche'),
  ],
);
