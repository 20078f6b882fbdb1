/** Whether two values say the same in JSON, as the box stores and sends them. */
export const inhaltGleich = (a: unknown, b: unknown): boolean =>
  a === b || JSON.stringify(a) === JSON.stringify(b);

/** The parts of a state that somebody changed: another device may have changed the others meanwhile. */
export const geaendert = <T extends object>(neu: T, bisher: Partial<T>): Partial<T> =>
  Object.fromEntries(
    Object.entries(neu).filter(([name, wert]) => !inhaltGleich(wert, bisher[name as keyof T])),
  ) as Partial<T>;
