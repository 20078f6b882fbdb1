import { gemischt, kanaele, kontrast, TINTE, WEISS } from '../../gemeinsam/farbe.ts';
import type { Welt } from './welt-tabelle.ts';
import { palette } from './welten.ts';

/** Below this two colours look like one from across a room. */
const SICHTBAR = 1.6;
const SCHWARZ = '#000000';
const deckend = (farbe: string, anteil: number) => `rgba(${kanaele(farbe).join(', ')}, ${anteil})`;

/** What the figures on the start screen are printed with: the colours of their world, no others. */
export function buehnenfarben(welt: Pick<Welt, 'farben'>) {
  const { g, k, z, hellerGrund } = palette(welt);
  // On a pale ground white would vanish.
  const h = kontrast(WEISS, g) >= SICHTBAR ? gemischt(g, WEISS, 0.9) : gemischt(k, TINTE, 0.18);
  const tinte = hellerGrund ? TINTE : gemischt(g, SCHWARZ, 0.55);
  return {
    grund: g,
    a: k,
    b: kontrast(z, g) >= SICHTBAR ? z : h,
    h,
    /** A silhouette that is only just there, on the ground as on a picture behind it. */
    t: hellerGrund ? deckend(TINTE, 0.065) : deckend(WEISS, 0.075),
    // A ground that is almost black would swallow its own ink.
    tinte: kontrast(tinte, g) >= SICHTBAR || hellerGrund ? tinte : gemischt(g, WEISS, 0.3),
    schatten: hellerGrund ? deckend(TINTE, 0.16) : deckend(SCHWARZ, 0.3),
    licht: hellerGrund ? deckend(WEISS, 0.55) : gemischt(g, WEISS, 0.13),
    tief: hellerGrund ? deckend(TINTE, 0.07) : deckend(SCHWARZ, 0.28),
    hell: hellerGrund,
  };
}
export type Buehnenfarben = ReturnType<typeof buehnenfarben>;
