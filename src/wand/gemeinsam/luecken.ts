export type Farbe = readonly [r: number, g: number, b: number];

/** What each gap that a photo fills already costs it, so that the sky isn't one picture. */
const WIEDERHOLUNG = 1800;

/** For each gap the photo whose mean colour fits best: its place in the list of photos. */
export function fuellerWaehlen(luecken: readonly Farbe[], fotos: readonly Farbe[]): number[] {
  const malus = new Float64Array(fotos.length);
  return luecken.map(([r, g, b]) => {
    let [bestes, kleinste] = [0, Number.POSITIVE_INFINITY];
    fotos.forEach((foto, i) => {
      const abstand = (foto[0] - r) ** 2 + (foto[1] - g) ** 2 + (foto[2] - b) ** 2 + malus[i]!;
      if (abstand < kleinste) [bestes, kleinste] = [i, abstand];
    });
    malus[bestes]! += WIEDERHOLUNG;
    return bestes;
  });
}
