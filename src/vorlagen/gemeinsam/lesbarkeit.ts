import { kontrast } from '../../gemeinsam/farbe.ts';
import type { KatalogEintrag } from './katalog.ts';
import { type Vorlage, ZEILEN } from './vorlage.ts';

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
  const texte = vorlage.layout?.texts ?? {};
  const rollen: Partial<Record<string, string>> = { ...farben, ...angepasst };

  const zeilen = ZEILEN.flatMap((zeile): Lesbarkeit[] => {
    const text = texte[zeile];
    if (!kunst?.length) {
      const grund = textGrund ? textGrund[zeile] : farben.band && 'band';
      const farbe = text?.color ?? (zeile === 'title' ? fg : accent);
      return [{ kontrast: kontrast(farbe, grund === 'band' ? accent : bg), noetig: 4.5 }];
    }
    if (!text?.color || !vorlage[zeile]) return [];
    const eigener = (layout.texts[zeile] as { grund?: string } | undefined)?.grund;
    const k = kontrast(text.color, (eigener && rollen[eigener]) || bg);
    if (!eigener && k < EIGENER_GRUND) return [];
    return [{ kontrast: k, noetig: text.size >= GROSS ? 3 : 4.5 }];
  });
  return zeilen.reduce(
    (schwach, zeile) =>
      zeile.kontrast / zeile.noetig < schwach.kontrast / schwach.noetig ? zeile : schwach,
    zeilen[0] ?? { kontrast: 21, noetig: 4.5 },
  );
}
