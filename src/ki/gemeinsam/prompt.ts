import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { kuerzen, type Satz } from '../../gemeinsam/pruefen.ts';
import type { KiBaustein } from './einstellungen.ts';

const PROMPT_HOECHSTENS = 400;

/**
 * What the image service reads for a style. Guests never write into it: each placeholder `{id}` takes
 * one of the answers that the operator has set for that question, the first if none was chosen.
 */
export function kidPrompt(
  prompt: string,
  fragen: NonNullable<KiBaustein['fragen']>,
  antworten: Satz,
): string {
  const antwortAuf = (gesucht: string) => {
    const optionen = fragen.find(({ id }) => id === gesucht)?.optionen ?? [];
    return optionen.find((option) => option === eintrag(antworten, gesucht)) ?? optionen[0] ?? '';
  };
  const text = prompt.replace(/\{([a-z0-9_]{1,20})\}/g, (_, id: string) => antwortAuf(id));
  return kuerzen(text.replace(/\s+/g, ' ').trim(), PROMPT_HOECHSTENS);
}
