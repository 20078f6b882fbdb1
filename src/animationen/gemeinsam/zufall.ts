/** Generators that give the same row of numbers for the same seed, on every machine. */
export type Zufall = () => number;

/** From 0 to 1, by steps of one in 2^31. */
export function folge(saat: number): Zufall {
  let s = saat || 123456;
  return () => {
    s = (Math.imul(s, 1103515245) + 12345) & 0x7fffffff;
    return s / 0x7fffffff;
  };
}

/** The generator known as mulberry32: from 0 up to 1, by steps of one in 2^32. */
export function mulberry32(saat: number): Zufall {
  let s = saat;
  return () => {
    s = (s + 0x6d2b79f5) | 0;
    let t = Math.imul(s ^ (s >>> 15), 1 | s);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32;
  };
}
