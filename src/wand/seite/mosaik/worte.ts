/** What an operator reads who asks for a photomosaic and has given it nothing to show. */
export const OHNE_BILD =
  'Weder Motiv noch Logo gesetzt: Die Wand bleibt leer, bis du ein Motiv wählst.';
