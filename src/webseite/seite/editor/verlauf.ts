const HOECHSTENS = 80;
/** Whoever pauses longer than this begins a new step. */
const PAUSE_MS = 700;

export interface Verlauf {
  /** Keeps a state as a step of its own, or as more of the last one while somebody types. */
  merken(stand: string, tippt: boolean, jetzt?: number): void;
  /** The state one step back (-1) or forward (1), which is the current one from then on. */
  schritt(um: -1 | 1): string | undefined;
  kann(um: -1 | 1): boolean;
}

/** The way back through all states since `anfang`, which itself always stays apart. */
export function verlauf(anfang: string): Verlauf {
  let staende = [anfang];
  let stelle = 0;
  let zuletzt = 0;
  const kann = (um: -1 | 1) => staende[stelle + um] !== undefined;
  return {
    kann,
    merken(stand, tippt, jetzt = Date.now()) {
      if (stand === staende[stelle]) return;
      const dazu = tippt && jetzt - zuletzt < PAUSE_MS && stelle > 0 && !kann(1);
      staende = [...staende.slice(0, stelle + (dazu ? 0 : 1)), stand].slice(-HOECHSTENS);
      stelle = staende.length - 1;
      zuletzt = jetzt;
    },
    schritt(um) {
      if (!kann(um)) return;
      stelle += um;
      return staende[stelle];
    },
  };
}
