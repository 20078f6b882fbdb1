import { stilEinmal } from '../../seite/zierde.ts';
import { familie, SCHRIFT_DATEI } from '../gemeinsam/welt-schriften.ts';
import stil from './welt.css' with { type: 'text' };

/** The worlds' own typefaces; the browser fetches only those that a text uses. */
const schriften = () =>
  Object.keys(SCHRIFT_DATEI).map(
    (schrift) =>
      `@font-face{font-family:"${familie(schrift)}";src:url("/schrift/welten/${schrift}.woff2") format("woff2");font-display:swap}`,
  );

/** Puts the worlds' typefaces and stylesheet on the page, once. */
export const stilAnlegen = (): void => stilEinmal('vlWeltStil', [...schriften(), stil].join('\n'));

/** The typefaces alone, for pages that dress only a part of themselves like a world. */
export const schriftenAnlegen = (): void => stilEinmal('vlWeltSchriften', schriften().join('\n'));
