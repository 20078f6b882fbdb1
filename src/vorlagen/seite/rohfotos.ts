import { nachKennung } from '../../cockpit/seite/schluessel.ts';
import type { Rohliste } from '../../fotos/gemeinsam/roh.ts';
import { holen } from '../../seite/netz.ts';
import { mitSchluessel } from '../../seite/schluessel.ts';

/**
 * The latest frames that the booth has kept: photos without the sheet that was printed around them.
 * Only an operator gets them.
 */
export async function rohFotos(hoechstens: number): Promise<string[]> {
  await nachKennung();
  const { bilder } = (await holen<Rohliste>('/api/roh')) ?? { bilder: [] };
  return bilder
    .sort((a, b) => (a.name < b.name ? 1 : -1))
    .slice(0, hoechstens)
    .flatMap(({ name, n }) =>
      Array.from({ length: n }, (_, i) =>
        mitSchluessel(`/api/roh/${encodeURIComponent(name)}/${i}`),
      ),
    )
    .slice(0, hoechstens);
}
