/** How much of a long list stands on the page. */
export interface Haeppchen {
  /** The part that is drawn now. */
  von<T>(liste: readonly T[]): readonly T[];
  /** Draws at least up to this place. */
  bis(stelle: number): void;
}

const [ERSTE, WEITERE] = [24, 60];
/** More comes before anybody sees the end. */
const VORAUS = '1500px 0px';

/**
 * A phone needs seconds for two thousand pictures, and shows two of them. The first stand at once;
 * more follow whenever the end of the list, which lies behind it on the page, comes near.
 */
export function haeppchen(ende: Element, zeichnen: () => void): Haeppchen {
  let zahl = ERSTE;
  let ganz = 0;
  const beobachter = new IntersectionObserver(
    ([stelle]) => {
      if (!stelle?.isIntersecting || zahl >= ganz) return;
      zahl += WEITERE;
      zeichnen();
      // On a large screen the end may still be near.
      beobachten();
    },
    { rootMargin: VORAUS },
  );
  function beobachten() {
    beobachter.unobserve(ende);
    beobachter.observe(ende);
  }
  return {
    von(liste) {
      // The end is looked at again as soon as there is more than stood there before.
      if (ganz <= zahl && liste.length > zahl) beobachten();
      ganz = liste.length;
      return liste.slice(0, zahl);
    },
    bis(stelle) {
      zahl = Math.max(zahl, stelle + ERSTE);
    },
  };
}
