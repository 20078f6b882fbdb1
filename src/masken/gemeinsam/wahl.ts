/** Who wears what. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { ANLASS, ANLASS_GRUPPEN, STANDARD, STANDARD_GRUPPEN } from './anlass-kostueme.ts';
import { GRUPPEN, KOSTUEME } from './kostueme.ts';

/** What the guest tapped: one costume for all, or several that are dealt out. */
export type Maskenwahl =
  | { kostuem: string }
  /** With `chef`, only the first to arrive wears the first costume. */
  | { mix: string[]; gruppe?: string; chef?: boolean };

/** The costume of whoever came into the picture at this place, counted from 0. */
export function kostuemFuer(wahl: Maskenwahl, platz: number): string | undefined {
  if ('kostuem' in wahl) return wahl.kostuem;
  const { mix, chef } = wahl;
  if (!chef || mix.length < 2 || platz === 0) return mix[platz % mix.length];
  return mix[1 + ((platz - 1) % (mix.length - 1))];
}

export const kostuemeDer = (wahl: Maskenwahl): string[] =>
  'kostuem' in wahl ? [wahl.kostuem] : wahl.mix;

export const fuerAnlass = (anlass: string): string[] => [...(eintrag(ANLASS, anlass) ?? STANDARD)];
export const gruppenFuerAnlass = (anlass: string): string[] => [
  ...(eintrag(ANLASS_GRUPPEN, anlass) ?? STANDARD_GRUPPEN),
];

/** The costumes that guests are offered: the operator's choice, else the occasion's and their own. */
export function kostuemeAus(
  masken: Partial<Settings['masken']> | undefined,
  anlass: string,
): string[] {
  const eigene = (masken?.eigene ?? []).map(({ id }) => id);
  const gewaehlt = masken?.auswahl?.length ? masken.auswahl : [...fuerAnlass(anlass), ...eigene];
  return gewaehlt.filter((id) => eintrag(KOSTUEME, id) || eigene.includes(id));
}

/** The crews that guests are offered. */
export function gruppenAus(
  masken: Partial<Settings['masken']> | undefined,
  anlass: string,
): string[] {
  if (masken?.gruppenAn === false) return [];
  const gewaehlt = masken?.gruppen?.length ? masken.gruppen : gruppenFuerAnlass(anlass);
  return gewaehlt.filter((id) => eintrag(GRUPPEN, id));
}

export function gruppenWahl(id: string): Maskenwahl | null {
  const gruppe = eintrag(GRUPPEN, id);
  return gruppe ? { mix: [...gruppe.rollen], gruppe: id, chef: gruppe.chef === true } : null;
}
