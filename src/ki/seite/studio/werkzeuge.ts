import { gaeste } from './gaeste.ts';
import { haut } from './haut.ts';
import { kunst } from './kunst.ts';
import type { Studio, Werkzeug } from './studio.ts';
import { verkleiden } from './verkleiden.ts';
import { vorlagen } from './vorlagen.ts';
import { zeichenstile } from './zeichenstile.ts';

/** In the order in which they stand on the page; the keys 1 to 6 open them. */
export const WERKZEUGE: readonly ((studio: Studio) => Werkzeug)[] = [
  vorlagen,
  haut,
  zeichenstile,
  verkleiden,
  kunst,
  gaeste,
];
