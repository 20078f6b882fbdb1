/**
 * Where the box has a module once more. Many browsers never ask again for one that they missed, nor for
 * the parts that it brings: these come along from here, too.
 */
export function erneut(adresse: string): string {
  const [, mal = 0, pfad = adresse] = /^\/erneut\/(\d+)(\/.*)$/.exec(adresse) ?? [];
  return `/erneut/${Number(mal) + 1}${pfad}`;
}

const zuletzt = new Map<string, string>();

/** Loads a module of the box by its address, after a failure from where the browser asks for it again. */
export async function modulHolen<Modul>(adresse: string): Promise<Modul> {
  const wo = zuletzt.get(adresse) ?? adresse;
  try {
    return await import(wo);
  } catch (fehler) {
    zuletzt.set(adresse, erneut(wo));
    throw fehler;
  }
}
