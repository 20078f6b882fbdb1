import type { Rohliste } from '../../fotos/gemeinsam/roh.ts';

/**
 * The latest frames that the booth has kept: photos without the sheet that was printed around them.
 * Another device is refused them.
 */
export async function rohFotos(hoechstens: number): Promise<string[]> {
  const antwort = await fetch('/api/roh');
  if (!antwort.ok) return [];
  const { bilder }: Rohliste = await antwort.json();
  return bilder
    .sort((a, b) => (a.name < b.name ? 1 : -1))
    .slice(0, hoechstens)
    .flatMap(({ name, n }) =>
      Array.from({ length: n }, (_, i) => `/api/roh/${encodeURIComponent(name)}/${i}`),
    )
    .slice(0, hoechstens);
}
