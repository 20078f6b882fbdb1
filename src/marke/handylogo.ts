import type { Bilddienst } from '../kern/bilddienst.ts';

/** Pages on phones show a logo no wider than 220 px, of which each may be three dots of the display. */
const KANTE = 660;
const KURZ = 60_000;
/** The logo and its light version, of the box and of the party that runs. */
const HOECHSTENS = 4;

/**
 * The operator's logo as guests' phones get it. In print size it may have millions of characters.
 * It goes out as it is until the small one is ready; drawings always do, for only browsers know all
 * that they may hold.
 */
export function handylogos(bilddienst: Bilddienst | null) {
  const kleine = new Map<string, string>();

  async function verkleinern(logo: string, daten: string) {
    try {
      const bild = await bilddienst!.logoVerkleinern(Buffer.from(daten, 'base64'), KANTE);
      const klein = `data:image/webp;base64,${bild.toString('base64')}`;
      if (klein.length < logo.length && kleine.has(logo)) kleine.set(logo, klein);
    } catch (fehler) {
      console.warn('Logo geht unverkleinert an Handys:', (fehler as Error).message);
    }
  }

  return <L extends string | null>(logo: L): L | string => {
    if (!bilddienst || !logo || logo.length < KURZ) return logo;
    const schon = kleine.get(logo);
    if (schon) return schon;
    const [, daten] = /^data:image\/(?:png|jpeg|webp);base64,(.*)$/s.exec(logo) ?? [];
    if (!daten) return logo;
    // Known from now on, so that it is worked on once.
    kleine.set(logo, logo);
    const [aeltestes = ''] = kleine.keys();
    if (kleine.size > HOECHSTENS) kleine.delete(aeltestes);
    verkleinern(logo, daten);
    return logo;
  };
}
