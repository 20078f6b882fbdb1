/** The drawing styles, in the order of their buttons. */
export const ZEICHENSTILE = [
  { id: 'comic', name: 'Comic' },
  { id: 'skizze', name: 'Skizze' },
  { id: 'popart', name: 'Pop-Art' },
  { id: 'altfoto', name: 'Altes Foto' },
  { id: 'neon', name: 'Neon' },
] as const;

export type Zeichenstil = (typeof ZEICHENSTILE)[number]['id'];
export const ZEICHENSTIL_IDS = ZEICHENSTILE.map(({ id }) => id);
