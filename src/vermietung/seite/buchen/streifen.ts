import { zeichne } from '../../../anlaesse/seite/figuren/zeichnen.ts';
import { bau } from '../../../seite/bau.ts';

type Figur = readonly [id: string, x: number, y: number, groesse: number, drehung?: number];

/** What guests do in a photo booth, as shares of the picture's edge. */
const BILDER: readonly (readonly Figur[])[] = [
  [
    ['lachen', 0.5, 0.62, 0.6],
    ['zylinder', 0.53, 0.22, 0.46, 0.12],
  ],
  [
    ['lachen', 0.31, 0.6, 0.5, -0.1],
    ['krone', 0.27, 0.28, 0.34, -0.16],
    ['lachen', 0.72, 0.66, 0.5, 0.1],
    ['sonnenbrille', 0.73, 0.6, 0.42, 0.1],
  ],
  [
    ['lachen', 0.48, 0.6, 0.6, -0.08],
    ['cowboyhut', 0.44, 0.27, 0.56, -0.1],
    ['herz', 0.84, 0.24, 0.2, 0.2],
  ],
];
const HAUT = '#FFC857';
const REQUISITE = '#FF5D8F';
const KANTE = 360;

/** A strip from the booth, with the business's name printed on it. */
export function fotostreifen(name: string): HTMLElement {
  const bilder = BILDER.map((figuren) => {
    const bild = bau('canvas', { width: KANTE, height: KANTE });
    const stift = bild.getContext('2d');
    for (const [id, x, y, groesse, drehung] of stift ? figuren : []) {
      const farbe = id === 'lachen' ? HAUT : REQUISITE;
      zeichne(stift!, id, x * KANTE, y * KANTE, groesse * KANTE, farbe, drehung);
    }
    return bild;
  });
  return bau('div', { class: 'fotostreifen' }, ...bilder, bau('b', {}, name));
}
