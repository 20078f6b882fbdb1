import type { Maske } from './einstellungen.ts';

/** The operator's own pictures, as the costumes' `eigeneSetzen` takes them. */
export const eigeneBilder = (eigene: readonly Maske[] = []) =>
  eigene.map(({ id, name, platz, datei }) => ({
    id,
    name,
    platz,
    // A later picture of the same name has the same file name, and browsers keep files.
    url: `/eigene-bilder/${encodeURIComponent(datei)}?v=${encodeURIComponent(id)}`,
  }));
