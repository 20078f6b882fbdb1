import { fach } from './fach.ts';
import { neueKennung, zustellen } from './zustellen.ts';

/** What a guest makes on a page: kept in the phone from the first letter until the box has it. */
export interface Werkstueck<T> {
  readonly stand: T;
  aendern(neu: Partial<T>): void;
  /**
   * Brings back what was left behind when the phone ended the page. Answers whether it was already
   * on its way; then it has to be sent again.
   */
  wiederfinden(): Promise<boolean>;
  /**
   * Ends once the box has it; fails only when the box refuses it, and then nothing is lost. `beiStille`
   * hears whether it outlives the page meanwhile.
   */
  abschicken<A = Record<string, unknown>>(
    adresse: string,
    inhalt: unknown,
    beiStille?: (sicher: boolean) => void,
  ): Promise<A>;
}

/** Letters that come quickly are kept together. */
const MERKEN_NACH_MS = 300;

export function werkstueck<T extends object>(name: string, anfang: T): Werkstueck<T> {
  const lade = fach<{ stand: T; kennung: string; seit?: number }>(name);
  let stand = anfang;
  /** What this page has changed; it is newer than what was left behind. */
  let geaendert: Partial<T> = {};
  /** Names what is on its way, also after the phone has ended the page. */
  let kennung = '';
  let seit: number | undefined;
  let uhr: ReturnType<typeof setTimeout> | undefined;

  function merken() {
    clearTimeout(uhr);
    return lade.legen({ stand, kennung, seit });
  }
  document.addEventListener('visibilitychange', () => {
    if (document.hidden && stand !== anfang) merken();
  });

  return {
    get stand() {
      return stand;
    },
    aendern(neu) {
      geaendert = { ...geaendert, ...neu };
      stand = { ...stand, ...neu };
      clearTimeout(uhr);
      uhr = setTimeout(merken, MERKEN_NACH_MS);
    },
    async wiederfinden() {
      const gemerkt = await lade.lesen();
      if (!gemerkt) return false;
      stand = { ...anfang, ...gemerkt.stand, ...geaendert };
      ({ kennung, seit } = gemerkt);
      return kennung !== '';
    },
    async abschicken<A>(adresse: string, inhalt: unknown, beiStille?: (sicher: boolean) => void) {
      if (!kennung) [kennung, seit] = [neueKennung(), Date.now()];
      const sicher = await merken();
      try {
        const antwort = await zustellen<A>(adresse, { kennung, seit, inhalt }, () =>
          beiStille?.(sicher),
        );
        stand = anfang;
        await lade.leeren();
        return antwort;
      } finally {
        kennung = '';
        if (stand !== anfang) await merken();
      }
    },
  };
}
