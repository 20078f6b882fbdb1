/** The timers of one box. They end with it, so that a process can run several one after another. */
export interface Zeitplan {
  /** Once, after the given time. */
  nach(ms: number, aufgabe: () => unknown): void;
  /** Again and again; the first run comes after `erst`, the period counts from its own start. */
  alle(ms: number, aufgabe: () => unknown, optionen?: { erst?: number }): void;
  /** Runs when the box or the process ends, at once and without waiting: for unsaved stores. */
  beimEnde(aufgabe: () => void): void;
  beenden(): void;
}

/**
 * A few at a time, and always what was asked for last: that is what people look at now, while an
 * older wish may be a picture that they have long scrolled past.
 */
export function stapel(zugleich: () => number) {
  const wartend: (() => void)[] = [];
  let laufend = 0;
  function weiter() {
    while (laufend < zugleich() && wartend.length > 0) {
      laufend++;
      wartend.pop()?.();
    }
  }
  return async <T>(arbeit: () => Promise<T>): Promise<T> => {
    await new Promise<void>((dran) => {
      wartend.push(dran);
      weiter();
    });
    try {
      return await arbeit();
    } finally {
      laufend--;
      weiter();
    }
  };
}

export function zeitplan(): Zeitplan {
  const uhren = new Set<NodeJS.Timeout>();
  const abschluss: (() => void)[] = [];

  /** A job that fails is reported and comes again; it never ends the box. */
  async function laufen(aufgabe: () => unknown) {
    try {
      await aufgabe();
    } catch (fehler) {
      console.error('Hintergrundaufgabe:', fehler);
    }
  }

  const plan: Zeitplan = {
    nach(ms, aufgabe) {
      const uhr = setTimeout(() => {
        uhren.delete(uhr);
        laufen(aufgabe);
      }, ms);
      uhren.add(uhr.unref());
    },
    alle(ms, aufgabe, { erst } = {}) {
      if (erst !== undefined) plan.nach(erst, aufgabe);
      uhren.add(setInterval(() => laufen(aufgabe), ms).unref());
    },
    beimEnde(aufgabe) {
      abschluss.push(aufgabe);
    },
    beenden() {
      process.off('exit', plan.beenden);
      for (const uhr of uhren) clearTimeout(uhr);
      uhren.clear();
      for (const aufgabe of abschluss.splice(0)) {
        try {
          aufgabe();
        } catch (fehler) {
          console.error('Beim Beenden:', fehler);
        }
      }
    },
  };
  process.on('exit', plan.beenden);
  return plan;
}
