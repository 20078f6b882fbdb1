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

/** All who wait get their turn by turns, however much each of them waits for. */
export function abwechselnd<T>() {
  const wartende = new Map<string, T[]>();
  return {
    anstellen(wer: string, was: T) {
      const seine = wartende.get(wer) ?? [];
      seine.push(was);
      wartende.set(wer, seine);
    },
    /** What comes next: that of `zuerst`, if there is some. The first of each, unless told otherwise. */
    naechstes({ zuerst, letztes }: { zuerst?: string; letztes?: boolean } = {}): T | undefined {
      const [erster = ''] = wartende.keys();
      const wer = zuerst !== undefined && wartende.has(zuerst) ? zuerst : erster;
      const seine = wartende.get(wer) ?? [];
      const was = letztes ? seine.pop() : seine.shift();
      wartende.delete(wer);
      if (seine.length > 0) wartende.set(wer, seine);
      return was;
    },
    warten: () => wartende.size > 0,
  };
}

/**
 * A few at a time, by turns for those whose it is, and `zuerst` before them all. Of each it is always what
 * was asked for last: that is what people look at now, while an older wish may be a picture that they have
 * long scrolled past.
 */
export function stapel(zugleich: () => number, zuerst?: string) {
  const wartend = abwechselnd<() => void>();
  let laufend = 0;
  function weiter() {
    while (laufend < zugleich() && wartend.warten()) {
      laufend++;
      wartend.naechstes({ zuerst, letztes: true })?.();
    }
  }
  return async <T>(arbeit: () => Promise<T>, wessen = ''): Promise<T> => {
    await new Promise<void>((dran) => {
      wartend.anstellen(wessen, dran);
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
