/** Where the drawing of an icon stands, by the name that articles and shelves use. */
export const ikonAdresse = (name: string): string =>
  name.startsWith('w-') ? `/ui/wiki-ikonen.svg#${name}` : `/ui/ikonen.svg#i-${name}`;
