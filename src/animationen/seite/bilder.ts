/** The picture at an address, ready to be drawn. */
export function bildLaden(adresse: string): Promise<HTMLImageElement> {
  return new Promise((fertig, scheitern) => {
    const bild = new Image();
    bild.onload = () => fertig(bild);
    bild.onerror = () => scheitern(new Error('Bild konnte nicht geladen werden'));
    bild.src = adresse;
  });
}

/** A logo is decoration: one that does not load is left out. */
export const logoLaden = (adresse?: string | null): Promise<HTMLImageElement | undefined> =>
  adresse ? bildLaden(adresse).catch(() => undefined) : Promise.resolve(undefined);
