const HOECHSTENS = 60;

/** Steps that can be taken back and done again; the oldest ones are forgotten. */
export function verlauf<T extends object>(anfang: T) {
  let schritte: readonly T[] = [];
  let stelle = -1;
  let jetzt = anfang;
  return {
    get jetzt(): Readonly<T> {
      return jetzt;
    },
    get stelle() {
      return stelle;
    },
    get amEnde() {
      return stelle === schritte.length - 1;
    },
    /** Shows values that become a step later, or never. */
    vorlaeufig(teil: Partial<T>): void {
      jetzt = { ...jetzt, ...teil };
    },
    schritt(teil: Partial<T>): void {
      jetzt = { ...jetzt, ...teil };
      schritte = [...schritte.slice(0, stelle + 1), jetzt].slice(-HOECHSTENS);
      stelle = schritte.length - 1;
    },
    /** Answers false where there is no such step. */
    gehe(n: number): boolean {
      const dort = schritte[n];
      if (!dort) return false;
      stelle = n;
      jetzt = dort;
      return true;
    },
  };
}
