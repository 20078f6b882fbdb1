/** A party's own page lies under `/m/<slug>` and keeps the party's look, whatever runs now. */
export const eventslug = () =>
  decodeURIComponent(/^\/m\/([^/]+)/.exec(location.pathname)?.[1] ?? '') ||
  (/\/microsite(\.html)?$/.test(location.pathname)
    ? (new URLSearchParams(location.search).get('slug') ?? '')
    : '');

/** Asks for the settings of the party whose page this is; on all other pages, of the running one. */
export function derFeier(adresse: string): string {
  const slug = eventslug();
  if (!slug) return adresse;
  return `${adresse}${adresse.includes('?') ? '&' : '?'}eventseite=${encodeURIComponent(slug)}`;
}
