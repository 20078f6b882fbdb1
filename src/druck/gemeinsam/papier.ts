/** A roll of paper with its ribbon, as it is stored. */
export interface Rolle {
  id: string;
  drucker: string;
  format: string;
  charge: string;
  /** Pictures as the pack says. */
  nenn: number;
  /** Test sheets planned when it was loaded, and those booked by hand. */
  tests: number;
  /** Misprints and prints at another box. */
  nachgetragen: number;
  /** The box's print counter from which this roll counts on. */
  zaehlerBeimEinlegen: number;
  eingelegt: string;
  leer: boolean;
  /** What it had printed when another roll took over. */
  automatischBisWechsel?: number;
  testGedruckt?: number;
}

/** A roll with what became of it so far. */
export interface Rollenstand extends Rolle {
  /** Guest prints are taken off this one. */
  aktiv: boolean;
  automatisch: number;
  verbraucht: number;
  uebrig: number;
}

/** Planned test sheets come first: only those beyond the plan use more paper. */
export const testsVon = ({ tests, testGedruckt = 0 }: Pick<Rolle, 'tests' | 'testGedruckt'>) =>
  Math.max(tests, testGedruckt);

export interface Papierstand {
  rollen: Rollenstand[];
  druckeGesamt: number;
}
