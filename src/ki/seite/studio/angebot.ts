/** What guests are offered of costumes and drawing styles. */
import { gruppenAus, kostuemeAus } from '../../../masken/gemeinsam/wahl.ts';
import type { Gaesteeinstellungen } from './gaesteeinstellungen.ts';

export const HOECHSTENS_KOSTUEME = 24;

export const angeboteneKostueme = ({ masken, anlass }: Gaesteeinstellungen): string[] =>
  kostuemeAus(masken, anlass);

/** Also while no sets are offered at all: the choice stays for when they are. */
export const angeboteneGruppen = ({ masken, anlass }: Gaesteeinstellungen): string[] =>
  gruppenAus({ ...masken, gruppenAn: true }, anlass);

export const umgeschaltet = (liste: readonly string[], id: string): string[] =>
  liste.includes(id) ? liste.filter((andere) => andere !== id) : [...liste, id];

export const mit = (liste: readonly string[], id: string): string[] =>
  liste.includes(id) ? [...liste] : [...liste, id];
