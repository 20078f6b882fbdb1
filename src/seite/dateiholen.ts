/**
 * A picture, clip or table of the box as a file, to share or to keep. Fails for everything else that
 * answers, such as the login page of a foreign Wi-Fi, which says 200 too.
 */
export async function dateiHolen(
  adresse: string,
  name: string,
  anfrage?: RequestInit,
): Promise<File> {
  const antwort = await fetch(adresse, anfrage);
  const inhalt = await antwort.blob();
  if (!antwort.ok || inhalt.type.startsWith('text/html')) {
    throw new TypeError(`${adresse}: no file of the box`);
  }
  return new File([inhalt], name, { type: inhalt.type || 'image/jpeg' });
}
