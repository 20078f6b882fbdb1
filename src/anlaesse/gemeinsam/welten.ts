import { istHellerGrund, kontrast, TINTE, WEISS } from '../../gemeinsam/farbe.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { TEXTE } from './anlass-texte.ts';
import { SCHRIFTEN } from './welt-schriften.ts';
import { WELTEN, type Welt } from './welt-tabelle.ts';

export interface Palette {
  /** Ground, surface, button, state. */
  g: string;
  f: string;
  k: string;
  z: string;
  hellerGrund: boolean;
  /** Text on the ground. */
  h: string;
  /** Text on the button. */
  t: string;
}

/** The world of an occasion. */
export const fuer = (id: unknown): Welt | null => eintrag<Welt>(WELTEN, id) ?? null;

/** The two calls with which the waiting booth invites to an occasion. */
export const rufe = (id: unknown): string[] => [...(eintrag(TEXTE, id)?.rufe ?? [])];

/** The text colour that reads better on a colour. */
export const schriftAuf = (farbe: string) =>
  kontrast(farbe, TINTE) >= kontrast(farbe, WEISS) ? TINTE : WEISS;

export function palette({ farben: [g, f, k, z] }: Pick<Welt, 'farben'>): Palette {
  const hellerGrund = istHellerGrund(g);
  return {
    g,
    f,
    k,
    z,
    hellerGrund,
    h: hellerGrund ? TINTE : WEISS,
    t: schriftAuf(k),
  };
}

/** What a world puts into the places that every look of the guest pages fills. */
export function werte(welt: Pick<Welt, 'farben' | 'schrift' | 'versal'>) {
  const { g, f, k, z, h, hellerGrund } = palette(welt);
  const [familien, gewicht] = eintrag(SCHRIFTEN, welt.schrift) ?? SCHRIFTEN.archivo;
  const ton = (hell: string, dunkel: string) =>
    hellerGrund ? `rgba(20,20,26,${hell})` : `rgba(255,255,255,${dunkel})`;
  return {
    '--k-violett': g,
    '--k-pink': f,
    '--k-sonne': k,
    '--k-minze': z,
    // The ink of the product, also where the button carries white text.
    '--k-tinte': TINTE,
    '--vl-font-display': familien,
    '--k-versal': welt.versal ? 'uppercase' : 'none',
    '--k-gewicht': gewicht,
    '--vl-on-dark': h,
    '--vl-on-dark-muted': ton('.88', '.9'),
    '--vl-on-dark-faint': ton('.8', '.82'),
    '--vl-line-dark': ton('.45', '.4'),
  };
}
