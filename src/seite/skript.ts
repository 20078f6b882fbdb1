/** Loads a classic script into the page. */
export function skriptLaden(adresse: string): Promise<void> {
  return new Promise((fertig, scheitern) => {
    const skript = document.createElement('script');
    skript.src = adresse;
    skript.onload = () => fertig();
    skript.onerror = () => scheitern(new Error(`${adresse} fehlt`));
    document.head.append(skript);
  });
}
