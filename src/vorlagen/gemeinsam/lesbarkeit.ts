import { kontrast } from '../../gemeinsam/farbe.ts';
import type { KatalogEintrag } from './katalog.ts';
import { type TextElement, type Vorlage, ZEILEN } from './vorlage.ts';

/** How well a line stands out, and how well it must. */
export interface Lesbarkeit {
  kontrast: number;
  noetig: 3 | 4.5;
}

/** Below this a line stands on a band or a sticker that the design has set apart. */
const EIGENER_GRUND = 1.6;
const GROSS = 100;

/** The line of a resolved design that is hardest to read. */
export function schwaechsteZeile(
  vorlage: Pick<Vorlage, 'bg' | 'fg' | 'accent' | 'title' | 'line1' | 'line2' | 'layout'>,
  { farben, kunst, layout, textGrund }: KatalogEintrag,
  angepasst: Partial<Record<string, string>> = {},
): Lesbarkeit {
  const { bg, fg, accent } = vorlage;
  const { texts = {}, extras = [] } = vorlage.layout ?? {};
  const rollen: Partial<Record<string, string>> = { ...farben, ...angepasst };

  const zeilen = ZEILEN.flatMap((zeile): Lesbarkeit[] => {
    const text = texts[zeile];
    if (!kunst?.length) {
      const grund = textGrund ? textGrund[zeile] : farben.band && 'band';
      const farbe = text?.color ?? (zeile === 'title' ? fg : accent);
      return [{ kontrast: kontrast(farbe, grund === 'band' ? accent : bg), noetig: 4.5 }];
    }
    // Beside artwork a line may be a free text.
    const stelle = extras.findIndex((e) => e.art === 'text' && e.inhalt === vorlage[zeile]);
    const schrift = text ?? (extras[stelle] as TextElement | undefined);
    if (!schrift?.color || !vorlage[zeile]) return [];
    const vorher = (text ? layout.texts[zeile] : layout.extras[stelle]) as { grund?: string };
    const grund = vorher.grund && rollen[vorher.grund];
    const k = kontrast(schrift.color, grund || bg);
    if (!grund && k < EIGENER_GRUND) return [];
    return [{ kontrast: k, noetig: schrift.size >= GROSS ? 3 : 4.5 }];
  });
  return zeilen.reduce(
    (schwach, zeile) =>
      zeile.kontrast / zeile.noetig < schwach.kontrast / schwach.noetig ? zeile : schwach,
    zeilen[0] ?? { kontrast: 21, noetig: 4.5 },
  );
}
