import { type Flaeche, flaeche } from '../../../seite/leinwand.ts';
import { type Palette, palette } from '../../../seite/palette.ts';
import { leinwandAuf } from '../countdown/buehne.ts';
import { figurenmaler, TINTE } from '../figurenmaler.ts';

/** What the pictures behind and before the number are drawn with. */
export interface Zeichenzeug extends Flaeche {
  farben: Palette;
  /** Accent, pink, mint, white: for pieces that take their colours in turn. */
  bunt: readonly string[];
  /** Paints a figure; nothing on a page without the figure painter. */
  figur(id: string, x: number, y: number, g: number, farbe: string, drehung?: number): void;
}

/** Lays a canvas over the countdown's stage: at level 1 behind the number, at 5 in front. */
export function zeichenzeug(buehne: HTMLElement, ebene: 1 | 5, klasse = 'tkc-moment'): Zeichenzeug {
  const platz = flaeche(leinwandAuf(buehne, klasse, ebene), buehne);
  const farben = palette(buehne);
  return {
    ...platz,
    farben,
    bunt: [farben.akzent, farben.pink, farben.minze, farben.weiss],
    figur(id, x, y, g, farbe, drehung = 0) {
      figurenmaler()?.zeichne(platz.stift, id, x, y, g, farbe, drehung, TINTE);
    },
  };
}

/** Eases out to 1; what lies outside 0 to 1 is held at its ends. */
export const auslaufen = (x: number): number => 1 - (1 - Math.min(1, Math.max(0, x))) ** 3;
