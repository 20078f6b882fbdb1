/** A section is dropped above or below another one; `ziel` itself changes nothing. */
export function umgestellt<T extends { id: string }>(
  liste: readonly T[],
  id: string,
  ziel: string,
  darunter: boolean,
): T[] {
  const gezogen = liste.find((eintrag) => eintrag.id === id);
  const rest = liste.filter((eintrag) => eintrag !== gezogen);
  const stelle = rest.findIndex((eintrag) => eintrag.id === ziel);
  if (!gezogen || stelle < 0) return [...liste];
  const ab = stelle + (darunter ? 1 : 0);
  return [...rest.slice(0, ab), gezogen, ...rest.slice(ab)];
}
