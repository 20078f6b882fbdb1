import type { Maske } from './einstellungen.ts';

/** The operator's own pictures, as the costumes' `eigeneSetzen` takes them. */
export const eigeneBilder = (eigene: readonly Maske[] = []) =>
  eigene.map(({ id, name, platz, datei }) => ({
    id,
    name,
    platz,
    url: `/eigene-bilder/${encodeURIComponent(datei)}`,
  }));
