import type { Vorlage } from './vorlage.ts';

/** Makes the font description that a canvas takes, for a size in print pixels. */
export type SchriftFunktion = (groesse: number, fett?: boolean) => string;

const schnitt =
  (familien: string, normal: number, fett: number, stil = ''): SchriftFunktion =>
  (groesse, istFett) =>
    `${stil}${istFett ? fett : normal} ${groesse}px ${familien}`;

export const PRINT_FONTS = {
  // These families stand in every page's own font sheet or in the operating system.
  serif: schnitt('Fraunces, Georgia, serif', 600, 700, 'italic '),
  sans: schnitt('"Space Grotesk", sans-serif', 400, 700),
  display: schnitt('Anton, "Arial Narrow", sans-serif', 400, 400),
  mono: schnitt('"Courier New", monospace', 400, 700),
  clean: schnitt('"Helvetica Neue", Arial, sans-serif', 400, 700),
  classic: schnitt('Georgia, serif', 400, 700),
  // These are for prints alone and come from /schrift/druck/.
  schreib: schnitt('"Pinyon Script", cursive', 400, 400),
  hand: schnitt('Caveat, cursive', 500, 700),
  antiqua: schnitt('"Cormorant Garamond", Georgia, serif', 500, 700, 'italic '),
  versal: schnitt('"Cormorant Garamond", Georgia, serif', 600, 700),
  rund: schnitt('Fredoka, sans-serif', 600, 700),
  retro: schnitt('Shrikhand, cursive', 400, 400),
  fraktur: schnitt('UnifrakturMaguntia, serif', 400, 400),
  gotisch: schnitt('"Pirata One", serif', 400, 400),
  deko: schnitt('"Poiret One", sans-serif', 400, 400),
  plakat: schnitt('"Abril Fatface", serif', 400, 400),
} as const;
export type DruckSchrift = keyof typeof PRINT_FONTS;

export const DRUCK_SCHLUESSEL = [
  'schreib',
  'hand',
  'antiqua',
  'versal',
  'rund',
  'retro',
  'fraktur',
  'gotisch',
  'deko',
  'plakat',
] as const satisfies readonly DruckSchrift[];

export interface Schnitt {
  familie: string;
  gewicht: number;
  stil: 'normal' | 'italic';
  datei: string;
}

const druckSchnitt = (
  familie: string,
  gewicht: number,
  stil: Schnitt['stil'] = 'normal',
): Schnitt => ({
  familie,
  gewicht,
  stil,
  datei: `${familie.toLowerCase().replaceAll(' ', '-')}-latin-${gewicht}-${stil}`,
});

export const DRUCK_SCHNITTE: readonly Schnitt[] = [
  druckSchnitt('Pinyon Script', 400),
  druckSchnitt('Caveat', 500),
  druckSchnitt('Caveat', 700),
  druckSchnitt('Cormorant Garamond', 500, 'italic'),
  druckSchnitt('Cormorant Garamond', 700, 'italic'),
  druckSchnitt('Cormorant Garamond', 600),
  druckSchnitt('Cormorant Garamond', 700),
  druckSchnitt('Fredoka', 600),
  druckSchnitt('Fredoka', 700),
  druckSchnitt('Shrikhand', 400),
  druckSchnitt('UnifrakturMaguntia', 400),
  druckSchnitt('Pirata One', 400),
  druckSchnitt('Poiret One', 400),
  druckSchnitt('Abril Fatface', 400),
];

export interface Ziffernschnitt extends Schnitt {
  /** Brings the figures to the height of the capitals. */
  groesse: string;
}

/**
 * Cormorant has old figures, whose 1 looks like an I, and a canvas cannot ask for its others. These
 * stand in their place.
 */
export const ZIFFERN: readonly Ziffernschnitt[] = (
  [
    [500, 'italic', 'instrument-serif-latin-400-italic', '92%'],
    [700, 'italic', 'instrument-serif-latin-400-italic', '92%'],
    [600, 'normal', 'cinzel-latin-500-normal', '88%'],
    [700, 'normal', 'cinzel-latin-600-normal', '88%'],
  ] as const
).map(([gewicht, stil, datei, groesse]) => ({
  familie: 'Cormorant Garamond',
  gewicht,
  stil,
  datei,
  groesse,
}));

const EIGEN = 'eigen:';

export const istDruckSchrift = (wert: unknown): wert is DruckSchrift =>
  typeof wert === 'string' && Object.hasOwn(PRINT_FONTS, wert);

/** The name of the operator font that a key stands for, if it stands for one. */
export const eigeneSchriftVon = (schluessel: unknown): string | null =>
  typeof schluessel === 'string' && schluessel.startsWith(EIGEN)
    ? schluessel.slice(EIGEN.length)
    : null;

/** The family name of an operator font; a quote would end it too early. */
export const eigeneFamilie = (name: string): string => name.replaceAll('"', '');

export function schriftFunktion(schluessel: unknown): SchriftFunktion | null {
  const eigene = eigeneSchriftVon(schluessel);
  if (eigene !== null) return schnitt(`"${eigeneFamilie(eigene)}", sans-serif`, 400, 700);
  return istDruckSchrift(schluessel) ? PRINT_FONTS[schluessel] : null;
}

type MitLayout = Pick<Vorlage, 'layout'> | null | undefined;

function beschriftetes(vorlage: MitLayout) {
  const { texts = {}, extras = [] } = vorlage?.layout ?? {};
  return [texts.title, texts.line1, texts.line2, ...extras].flatMap((e) =>
    e && 'font' in e ? [e] : [],
  );
}

/** Families of the operator fonts that a template uses. */
export const eigeneDerVorlage = (vorlage: MitLayout): string[] =>
  beschriftetes(vorlage).flatMap(({ font }) => {
    const eigene = eigeneSchriftVon(font);
    return eigene === null ? [] : [eigeneFamilie(eigene)];
  });

/** The font descriptions that must have loaded before this template is drawn. */
export function schriftenDerVorlage(vorlage?: MitLayout): string[] {
  const gedruckte = beschriftetes(vorlage).flatMap((e) => {
    const druck = DRUCK_SCHLUESSEL.find((s) => s === e.font);
    return druck ? [PRINT_FONTS[druck](40, 'bold' in e && e.bold)] : [];
  });
  const eigene = eigeneDerVorlage(vorlage).map((familie) => `40px "${familie}"`);
  return [...new Set([...gedruckte, ...eigene])];
}
