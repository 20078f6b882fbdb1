import { bewegungRuht, bildlauf, type Flaeche, leeren } from '../../seite/leinwand.ts';
import { zierde } from '../../seite/zierde.ts';

/** Draws one frame: the number now shown, the seconds since it came (0 to 1), the frame's time. */
export type Bild = (rest: number, t: number, jetzt: number) => void;

export interface Sekundenlauf {
  /** The number `n` is now shown; its second begins. */
  tick(n: number): void;
  /** Ends the motion and clears the canvas. */
  stop(): void;
}

/**
 * A picture that moves with the seconds of a countdown. People who want less motion see one still
 * picture per number, taken `ruheMs` into its second.
 */
export function sekundenbild(
  was: string,
  { stift }: Flaeche,
  von: number,
  ruheMs: number,
  bild: Bild,
): Sekundenlauf {
  let rest = von;
  let seit = performance.now();
  const malen = (jetzt: number) => {
    leeren(stift);
    stift.save();
    bild(rest, Math.min(1, Math.max(0, jetzt - seit) / 1000), jetzt);
    stift.restore();
  };
  const ruht = bewegungRuht();
  const still = () => zierde(was, () => malen(seit + ruheMs));
  if (ruht) still();
  const lauf = ruht
    ? undefined
    : bildlauf(was, (jetzt) => {
        malen(jetzt);
        return true;
      });
  return {
    tick(n) {
      rest = n;
      seit = performance.now();
      if (ruht) still();
    },
    stop() {
      lauf?.stop();
      leeren(stift);
    },
  };
}
