/** Figures as drawn lines: a picture cannot rely on the typefaces of the computer that shows it. */
import { TINTE } from './hand.ts';

/** On a field 70 wide and 100 high, from the top. */
const ZIFFERN: Readonly<Record<string, string>> = {
  0: 'M35 11C8 11 8 89 35 89C62 89 62 11 35 11Z',
  1: 'M18 28L40 12V88',
  2: 'M13 32C14 4 58 4 58 32C58 52 30 64 13 88H60',
  3: 'M14 13H56L32 42C70 42 66 89 34 89C22 89 14 84 10 76',
  4: 'M46 88V12L10 66H62',
  5: 'M55 12H20L16 46C44 30 62 46 60 64C58 92 22 94 11 78',
  6: 'M50 12C20 28 10 50 12 66C16 96 58 96 58 66C58 42 24 42 14 60',
  7: 'M11 12H59L28 88',
  8: 'M35 47C10 44 12 11 35 11C58 11 60 44 35 47C4 50 8 89 35 89C62 89 66 50 35 47Z',
  9: 'M20 88C50 72 60 50 58 34C54 4 12 4 12 34C12 58 46 58 56 40',
};
const FELD = 70;
const HOCH = 100;

/** Heavy golden figures on a base line, centred over 0 and not wider than `breite` on each side. */
export function ziffern(zahl: string, grundlinie: number, hoehe: number, breite: number): string {
  const weite = [...zahl].length * FELD;
  const y = hoehe / HOCH;
  const x = Math.min(y, (2 * breite) / weite);
  const wege = [...zahl].map(
    (z, i) => `<path d="${ZIFFERN[z] ?? ''}" transform="translate(${i * FELD - weite / 2} 0)"/>`,
  );
  const lage = (strich: string, dicke: number) =>
    `<g fill="none" stroke="${strich}" stroke-width="${dicke}" stroke-linecap="round" stroke-linejoin="round">${wege.join('')}</g>`;
  return `<g transform="translate(0 ${grundlinie - hoehe}) scale(${x} ${y})">${lage(TINTE, 25)}${lage('#F2B92E', 15)}${lage('#FFE68A', 5)}</g>`;
}
