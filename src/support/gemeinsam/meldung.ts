/** What a problem report can be about; the first is chosen to begin with. */
export const KATEGORIEN = {
  absturz: 'Absturz oder Hänger',
  kamera: 'Kamera',
  drucker: 'Drucker',
  teilen: 'Teilen und Galerie',
  bedienung: 'Bedienung',
  idee: 'Idee oder Wunsch',
  anderes: 'Sonstiges',
} as const;
export type Kategorie = keyof typeof KATEGORIEN;

export const TEXT_HOECHSTENS = 3000;
export const KONTAKT_HOECHSTENS = 120;
