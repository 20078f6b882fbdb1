/** The mail address in what somebody left to be reached by, as in "ada@example.org, 0170 1234567". */
export const mailadresseIn = (kontakt: string): string | undefined =>
  /[^\s<>,;:]+@[^\s<>,;:/]+/.exec(kontakt)?.[0];

const MINDESTENS_ZIFFERN = 6;

/** Whether the operator can answer: by mail, or by telephone. */
export const istErreichbar = (kontakt: string): boolean =>
  /@.+\.[^.]{2,}$/.test(mailadresseIn(kontakt) ?? '') ||
  kontakt.replace(/\D/g, '').length >= MINDESTENS_ZIFFERN;
