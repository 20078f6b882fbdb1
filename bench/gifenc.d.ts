/** The part of it that is measured. */
declare module 'gifenc' {
  type Palette = number[][];
  export function applyPalette(punkte: Uint8ClampedArray, palette: Palette): Uint8Array;
  export function GIFEncoder(): {
    writeFrame(
      bild: Uint8Array,
      breite: number,
      hoehe: number,
      optionen: { palette: Palette; delay: number },
    ): void;
    finish(): void;
    bytesView(): Uint8Array<ArrayBuffer>;
  };
}
