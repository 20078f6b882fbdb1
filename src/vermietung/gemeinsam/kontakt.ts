/** The mail address in what somebody left to be reached by, as in "ada@example.org, 0170 1234567". */
export const mailadresseIn = (kontakt: string): string | undefined =>
  /[^\s<>,;:]+@[^\s<>,;:/]+/.exec(kontakt)?.[0];
