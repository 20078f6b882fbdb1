import { kunst } from './kunst.ts';
import type { Studio, Werkzeug } from './studio.ts';

/** In the order in which they stand on the page; the keys 1 to 6 open them. */
export const WERKZEUGE: readonly ((studio: Studio) => Werkzeug)[] = [kunst];
