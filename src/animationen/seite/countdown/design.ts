import { hat } from '../../../gemeinsam/nachschlagen.ts';

/** How the operator wants the number and its end to look. Values outside their form are ignored. */
export interface CountdownDesign {
  /** `#RRGGBB` */
  zahl?: string;
  /** `#RRGGBB` */
  akzent?: string;
  schrift?: string;
  /** 0.5 to 1.3 */
  groesse?: number;
  symbol?: string;
  cheese?: string;
  /** Figures of the occasion, at most four. */
  motive?: readonly string[];
  /** The first figure stands for the laughing face even where no occasion dresses the page. */
  anlassFigur?: boolean;
}

export const SCHRIFTEN = {
  archivo: "'Archivo',system-ui,sans-serif",
  anton: "'Anton','Archivo',Impact,sans-serif",
  fraunces: "'Fraunces',Georgia,serif",
  grotesk: "'Space Grotesk','Archivo',sans-serif",
};

/** What stands in the number's place when the picture is taken. */
export const SYMBOLE = {
  lachen: '😄',
  kamera: '📸',
  herz: '❤️',
  stern: '⭐',
  ohne: '',
};

export const CHEESE = ['konfetti', 'feder', 'blitz', 'herzen', 'sterne', 'ruhig'] as const;
export type Cheese = (typeof CHEESE)[number];

const istFarbe = (wert: unknown): wert is string =>
  typeof wert === 'string' && /^#[0-9a-f]{6}$/i.test(wert);

export function designAnlegen(buehne: HTMLElement, design: CountdownDesign): void {
  const { zahl, akzent, schrift, groesse } = design;
  if (istFarbe(zahl)) buehne.style.setProperty('--cd-zahl', zahl);
  if (istFarbe(akzent)) buehne.style.setProperty('--cd-akzent', akzent);
  if (hat(SCHRIFTEN, schrift)) buehne.style.setProperty('--cd-schrift', SCHRIFTEN[schrift]);
  if (typeof groesse === 'number' && groesse >= 0.5 && groesse <= 1.3) {
    buehne.style.setProperty('--cd-groesse', String(groesse));
  }
}
