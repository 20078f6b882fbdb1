import { NAMEN } from '../../gemeinsam/anlass-namen.ts';

export type SzeneId = keyof typeof NAMEN.szene;

export interface Optionen {
  szene: SzeneId;
  /** Addresses of photos to show; drawn figures take their place when there are none. */
  fotos: readonly string[];
  tempo: number;
  /** False: a plain ground instead of the live picture. */
  kamera: boolean;
  unterzeile: string;
  /** Figures of the occasion. */
  motive: readonly string[];
}

const SZENEN = Object.keys(NAMEN.szene) as SzeneId[];
const texte = (wert: unknown): string[] =>
  Array.isArray(wert) ? wert.filter((teil) => typeof teil === 'string') : [];

/** Whatever comes from settings or a message, as the scenes can use it. */
export function optionen(roh: Partial<Record<keyof Optionen, unknown>> | null = {}): Optionen {
  const { szene, fotos, tempo, kamera, unterzeile, motive } = roh ?? {};
  return {
    szene: SZENEN.find((id) => id === szene) ?? 'konfetti',
    fotos: texte(fotos),
    tempo: Math.min(2, Math.max(0.5, Number(tempo) || 1)),
    kamera: kamera !== false,
    unterzeile: typeof unterzeile === 'string' ? unterzeile.slice(0, 80) : '',
    motive: texte(motive),
  };
}
