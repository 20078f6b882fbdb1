/** The mail address in what somebody left to be reached by, as in "ada@example.org, 0170 1234567." */
export const mailadresseIn = (kontakt: string): string | undefined =>
  /[^\s<>,;:]+@[^\s<>,;:/]*[^\s<>,;:/.!?)]/.exec(kontakt)?.[0];

/** What a phone dials. The zero in "+49 (0)511 …" is only for callers from the same country. */
export const rufnummer = (text: string): string =>
  text.replace(/((?:\+|00)\d{1,3}[\s/-]*)\(0\)/, '$1').replace(/[^\d+]/g, '');

const MINDESTENS_ZIFFERN = 6;

/** Whether the operator can answer: by mail, or by telephone. */
export const istErreichbar = (kontakt: string): boolean =>
  /@.+\.[^.]{2,}$/.test(mailadresseIn(kontakt) ?? '') ||
  kontakt.replace(/\D/g, '').length >= MINDESTENS_ZIFFERN;
