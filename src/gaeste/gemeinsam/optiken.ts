import { istHellerGrund, kanaele, TINTE, WEISS } from '../../gemeinsam/farbe.ts';
import { farbe as farbwert } from '../../gemeinsam/pruefen.ts';

/** The looks of everything that guests see. Their colours stand in seite/optiken.css. */
export const OPTIKNAMEN = {
  konfetti: 'Konfetti',
  samt: 'Samt',
  studio: 'Studio',
  nacht: 'Nacht',
  schlicht: 'Schlicht',
  eigen: 'Eigene',
} as const;
export type Optik = keyof typeof OPTIKNAMEN;
export const OPTIKEN = Object.keys(OPTIKNAMEN) as readonly Optik[];

/** Typefaces that an operator may choose for the own look: family list and weight. */
export const OPTIKSCHRIFTEN = {
  archivo: ["'Archivo', system-ui, sans-serif", 800],
  anton: ["'Anton', 'Archivo', Impact, sans-serif", 400],
  fraunces: ["'Fraunces', Georgia, serif", 500],
  grotesk: ["'Space Grotesk', 'Archivo', sans-serif", 700],
} as const satisfies Record<string, readonly [string, number]>;
export type Optikschrift = keyof typeof OPTIKSCHRIFTEN;

/** The custom properties that the world of an occasion fills. */
export const WELT_PLAETZE = [
  '--k-violett',
  '--k-pink',
  '--k-sonne',
  '--k-minze',
  '--k-tinte',
  '--vl-font-display',
  '--k-versal',
  '--k-gewicht',
  '--vl-on-dark',
  '--vl-on-dark-muted',
  '--vl-on-dark-faint',
  '--vl-line-dark',
] as const;
/** Those that a look fills. */
export const OPTIKPLAETZE = [...WELT_PLAETZE, '--vl-ink-soft', '--vl-auf-haupt'] as const;
export type Optikplatz = (typeof OPTIKPLAETZE)[number];

export interface EigeneOptik {
  grund?: string;
  knopf?: string;
  schrift?: string;
  versal?: boolean;
}

/** A colour moved towards the ink by a share from 0 to 1. */
function zurTinte(farbe: string, anteil: number): string {
  const ziel = kanaele(TINTE);
  const gemischt = kanaele(farbe).map((c, i) =>
    Math.round(c * (1 - anteil) + (ziel[i] ?? 0) * anteil),
  );
  return `#${gemischt.map((c) => c.toString(16).padStart(2, '0')).join('')}`;
}

/** What the operator's own look puts into the places; nothing without two readable colours. */
export function eigeneWerte(
  eigen: EigeneOptik | null | undefined,
): { hell: boolean; werte: Partial<Record<Optikplatz, string>> } | null {
  const { schrift, versal } = eigen ?? {};
  const [grund, knopf] = [farbwert(eigen?.grund), farbwert(eigen?.knopf)];
  if (!grund || !knopf) return null;
  const hell = istHellerGrund(grund);
  const [familie, gewicht] =
    schrift && Object.hasOwn(OPTIKSCHRIFTEN, schrift)
      ? OPTIKSCHRIFTEN[schrift as Optikschrift]
      : OPTIKSCHRIFTEN.archivo;
  return {
    hell,
    werte: {
      '--k-violett': grund,
      '--k-pink': zurTinte(grund, hell ? 0.07 : 0.35),
      '--k-sonne': knopf,
      '--k-minze': knopf,
      '--k-tinte': TINTE,
      '--vl-font-display': familie,
      '--k-gewicht': String(gewicht),
      '--k-versal': versal ? 'uppercase' : 'none',
      // Ink on a dark button could not be read.
      ...(!istHellerGrund(knopf) && { '--vl-auf-haupt': WEISS }),
      // On a dark ground the stylesheet's light texts hold.
      ...(hell && {
        '--vl-on-dark': TINTE,
        '--vl-on-dark-muted': 'rgba(20,20,26,.88)',
        '--vl-on-dark-faint': 'rgba(20,20,26,.8)',
        '--vl-line-dark': 'rgba(20,20,26,.45)',
        '--vl-ink-soft': zurTinte(grund, 0.06),
      }),
    },
  };
}
