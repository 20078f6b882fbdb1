/**
 * How the public pages move. A movement leads from its start values to what the styles say, and only
 * what is about to come into view is put into them: a script that fails hides nothing.
 */
import { bildlauf, type Lauf } from '../../../seite/leinwand.ts';

const PUNKTE = 40;

/** A timing function that CSS has no word for, as a line through enough of its points. */
function kurve(f: (t: number) => number): string {
  const punkte = Array.from({ length: PUNKTE + 1 }, (_, i) => f(i / PUNKTE).toFixed(4));
  const linie = `linear(${punkte})`;
  return CSS.supports('transition-timing-function', linie) ? linie : 'ease-out';
}

/** Fast at first, then slower and slower. */
export const AUSLAUFEND = kurve((t) => 1 - 2 ** (-10 * t));
export const SANFT = kurve((t) => 1 - (1 - t) ** 3);
/** Goes a little too far before it settles. */
export const FEDERND = kurve((t) => 1 + 2.4 * (t - 1) ** 3 + 1.4 * (t - 1) ** 2);
export const ANSCHWELLEND = kurve((t) => (t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) ** 2));
export const PENDELND = kurve((t) => (1 - Math.cos(Math.PI * t)) / 2);

export interface Einzug {
  /** How much lower it starts, in pixels. */
  tiefer: number;
  groesse?: number;
  sekunden: number;
  nach?: number;
  verlauf?: string;
}

/** Lets an element come in. */
export const einziehen = (
  element: Element,
  { tiefer, groesse = 1, sekunden, nach = 0, verlauf = AUSLAUFEND }: Einzug,
): Animation =>
  element.animate([{ offset: 0, opacity: 0, translate: `0 ${tiefer}px`, scale: groesse }], {
    duration: sekunden * 1000,
    delay: nach * 1000,
    easing: verlauf,
    fill: 'backwards',
  });

/**
 * Reports once of each element that its top is above a line, given in percent of the window's height
 * from its top; `anfangs` are those that are so from the start.
 */
export function ueberLinie(
  elemente: Iterable<Element>,
  linie: number,
  tun: (zusammen: Element[], anfangs: boolean) => void,
): void {
  let anfangs = true;
  const waechter = new IntersectionObserver(
    (stellen) => {
      const da = stellen.filter((s) => s.isIntersecting).map(({ target }) => target);
      for (const element of da) waechter.unobserve(element);
      if (da.length > 0) tun(da, anfangs);
      anfangs = false;
    },
    { rootMargin: `100000px 0px ${linie - 100}%` },
  );
  for (const element of elemente) waechter.observe(element);
}

/** Near the end of a page some elements never reach their line. */
export const SPAETESTENS_MS = 1200;
/** Who jumps crosses two lines at once, and their watchers report in any order. */
export const nachDemBereiten = (tun: () => void) => setTimeout(tun);

/**
 * Lets elements come in once, those that reach the line together one after the other. What stands in
 * the window from the start stays as it is.
 */
export function hereinkommen(
  elemente: Iterable<Element>,
  linie: number,
  staffel: number,
  wie: Einzug,
): void {
  const alle = [...elemente];
  const bereit = new Map<Element, Animation>();
  const los = (gruppe: readonly Element[]) => {
    let n = 0;
    for (const element of gruppe) {
      const bewegung = bereit.get(element);
      if (!bewegung) continue;
      bereit.delete(element);
      bewegung.effect?.updateTiming({ delay: n++ * staffel * 1000 });
      bewegung.play();
    }
  };
  ueberLinie(alle, 100, (neue, anfangs) => {
    if (anfangs) return;
    for (const element of neue) {
      const bewegung = einziehen(element, wie);
      bewegung.pause();
      bereit.set(element, bewegung);
    }
    setTimeout(los, SPAETESTENS_MS, neue);
  });
  ueberLinie(alle, linie, (da) => nachDemBereiten(() => los(da)));
}

/** A moment of scrolling: an edge of the element, 0 its top and 1 its bottom, reaches a line. */
export type Moment = readonly [kante: number, linie: number];

/**
 * Ties something to the scroll position between two moments: it gets the share of the way, from 0 to
 * 1, and follows a change within some seconds. Answers how to put it somewhere by hand.
 */
export function mitrollen(
  bezug: Element,
  [von, bis]: readonly [Moment, Moment],
  sekunden: number,
  stellen: (anteil: number) => void,
): (anteil: number) => void {
  const weg = () => {
    const { height, top } = bezug.getBoundingClientRect();
    const bisDahin = ([kante, linie]: Moment) =>
      top + kante * height - (linie / 100) * window.innerHeight;
    const [start, ende] = [bisDahin(von), bisDahin(bis)];
    return Math.min(1, Math.max(0, start / (start - ende)));
  };
  let steht = weg();
  let lauf: Lauf | undefined;
  const setzen = (anteil: number) => {
    steht = anteil;
    stellen(anteil);
  };
  const folgen = () => {
    const [ab, ziel, beginn] = [steht, weg(), performance.now()];
    lauf?.stop();
    if (ab === ziel) return;
    lauf = bildlauf('scrolling', (jetzt) => {
      const t = Math.min(1, Math.max(0, (jetzt - beginn) / (sekunden * 1000)));
      setzen(ab + (ziel - ab) * (1 - (1 - t) ** 3));
      return t < 1;
    });
  };
  setzen(steht);
  for (const ereignis of ['scroll', 'resize']) {
    window.addEventListener(ereignis, folgen, { passive: true });
  }
  return setzen;
}
