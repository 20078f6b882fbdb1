/**
 * Tells the hole in a letter from a letter on a plate. Both are patches of the same colour inside a
 * figure, but the ground shines through the one, and the other is part of the logo.
 */

/** What a pixel is: nothing, part of a figure, or a patch of another colour inside one. */
const AUSSEN = 0;
const FIGUR = 1;
const FLECK = 2;

/** A hole is as wide as its rows reach; letters and what stands between them have gaps. */
const LUECKENHAFT = 0.15;
/** How much of its outline a plate fills. Rings and fine drawings leave more open. */
const MASSIV = 0.55;
/** Of the picture; what is smaller is grain. */
const WINZIG = 1 / 50_000;

interface Gebiet {
  art: number;
  zahl: number;
  /** Where its pixels stand in the common list. */
  ab: number;
  /** The number of the figure around a patch. */
  um: number;
}

/** How much is missing between the first and the last pixel of each row or column. */
function luecken(punkte: Int32Array, reihe: (i: number) => number, stelle: (i: number) => number) {
  const spannen = new Map<number, [von: number, bis: number]>();
  for (const i of punkte) {
    const [r, s] = [reihe(i), stelle(i)];
    const spanne = spannen.get(r);
    if (!spanne) spannen.set(r, [s, s]);
    else if (s < spanne[0]) spanne[0] = s;
    else if (s > spanne[1]) spanne[1] = s;
  }
  let breite = 0;
  for (const [von, bis] of spannen.values()) breite += bis - von + 1;
  return breite / punkte.length - 1;
}

/** Marks every pixel of the plates, with all that stands on them. */
export function tafeln(arten: Uint8Array, width: number): Uint8Array {
  const nummern = new Int32Array(arten.length).fill(-1);
  const punkte = new Int32Array(arten.length);
  const nachbarn = [-1, 1, -width, width];
  const gebiete: Gebiet[] = [];
  let ende = 0;
  for (let start = 0; start < arten.length; start++) {
    const art = arten[start]!;
    if (art === AUSSEN || nummern[start]! >= 0) continue;
    const nummer = gebiete.length;
    const ab = ende;
    punkte[ende++] = start;
    nummern[start] = nummer;
    for (let k = ab; k < ende; k++) {
      const i = punkte[k]!;
      for (let j = 0; j < 4; j++) {
        const n = i + nachbarn[j]!;
        if (arten[n] !== art || nummern[n]! >= 0) continue;
        nummern[n] = nummer;
        punkte[ende++] = n;
      }
    }
    // Its first pixel is one of its highest, and what lies over that is around all of it.
    gebiete.push({ art, zahl: ende - ab, ab, um: nummern[start - width] ?? -1 });
  }

  const flecken = gebiete.filter(({ art, um }) => art === FLECK && gebiete[um]?.art === FIGUR);
  const innen = new Map<number, number>();
  for (const { um, zahl } of flecken) innen.set(um, (innen.get(um) ?? 0) + zahl);
  const platten = new Set<number>();
  for (const { ab, um, zahl } of flecken) {
    const figur = gebiete[um]!.zahl;
    if (platten.has(um) || zahl < WINZIG * arten.length) continue;
    if (figur < MASSIV * (figur + innen.get(um)!)) continue;
    const eigene = punkte.subarray(ab, ab + zahl);
    const [x, y] = [(i: number) => i % width, (i: number) => Math.floor(i / width)];
    if (Math.max(luecken(eigene, y, x), luecken(eigene, x, y)) > LUECKENHAFT) platten.add(um);
  }

  const marken = new Uint8Array(arten.length);
  gebiete.forEach(({ ab, um, zahl }, nummer) => {
    // What stands on a plate may hold a piece of its colour, as the hole of a white O does.
    const auf = platten.has(nummer) || platten.has(um) || platten.has(gebiete[um]?.um ?? -1);
    if (auf) for (let k = ab; k < ab + zahl; k++) marken[punkte[k]!] = 1;
  });
  return marken;
}

/** Spreads from the picture's edge over all that is no figure; the rest of it are patches. */
export function gebietsarten(
  width: number,
  laenge: number,
  istFigur: (i: number) => boolean,
): Uint8Array {
  const arten = new Uint8Array(laenge);
  for (let i = 0; i < laenge; i++) arten[i] = istFigur(i) ? FIGUR : FLECK;
  const stapel = new Int32Array(laenge);
  let zahl = 0;
  const aufnehmen = (i: number) => {
    if (arten[i] !== FLECK) return;
    arten[i] = AUSSEN;
    stapel[zahl++] = i;
  };
  for (let x = 0; x < width; x++) {
    aufnehmen(x);
    aufnehmen(laenge - 1 - x);
  }
  for (let i = 0; i < laenge; i += width) {
    aufnehmen(i);
    aufnehmen(i + width - 1);
  }
  while (zahl > 0) {
    const i = stapel[--zahl]!;
    aufnehmen(i - 1);
    aufnehmen(i + 1);
    aufnehmen(i - width);
    aufnehmen(i + width);
  }
  return arten;
}
