/**
 * What follows a number in a row that is the same on every machine. The product leaves the range of
 * exact whole numbers, and its rounding is part of the row: exact arithmetic would give another one.
 */
export const folgezahl = (zahl: number): number => (zahl * 1103515245 + 12345) & 0x7fffffff;
