/** The picture at an address, ready to be drawn. */
export async function bildLaden(adresse: string): Promise<HTMLImageElement> {
  const bild = new Image();
  bild.src = adresse;
  await bild.decode().catch(() => {
    throw new Error('Bild konnte nicht geladen werden');
  });
  return bild;
}
