/** The drawn looks, in the order of their buttons. */
export const LOOKS = [
  { id: 'comic', name: 'Comic' },
  { id: 'skizze', name: 'Skizze' },
  { id: 'popart', name: 'Pop-Art' },
  { id: 'altfoto', name: 'Altes Foto' },
  { id: 'neon', name: 'Neon' },
] as const;

export type LookId = (typeof LOOKS)[number]['id'];
export const LOOK_IDS = LOOKS.map(({ id }) => id);
