import { kurzGemerkt, kurzMerken } from './gemerkt.ts';

/**
 * Makes tabs of buttons: `zeigen` shows the panel of one, `gewaehlt` also hears when a person chose
 * it by click, arrow keys, Home or End. Answers how to show one without that.
 */
export function reiterVerbinden(
  knoepfe: readonly HTMLElement[],
  zeigen: (n: number) => void,
  gewaehlt: (n: number) => void = () => {},
): (n: number) => void {
  const zu = (n: number) => {
    markieren(knoepfe, n);
    zeigen(n);
  };
  const waehlen = (n: number) => {
    gewaehlt(n);
    zu(n);
  };
  knoepfe.forEach((knopf, n) => {
    knopf.addEventListener('click', () => waehlen(n));
  });
  tasten(knoepfe, waehlen);
  return zu;
}

/** Shows one of several panels. */
export const nurTafel = (tafeln: readonly HTMLElement[], n: number): void =>
  tafeln.forEach((tafel, i) => {
    tafel.hidden = i !== n;
  });

/** The only tab that is selected and that the Tab key reaches. */
function markieren(knoepfe: readonly HTMLElement[], n: number): void {
  knoepfe.forEach((knopf, i) => {
    knopf.classList.toggle('aktiv', i === n);
    knopf.setAttribute('aria-selected', String(i === n));
    knopf.tabIndex = i === n ? 0 : -1;
  });
  insBild(knoepfe[n]);
}

/** Between the selected tab and the edge of its bar, so that the next one looks in. */
const LUFT_PX = 16;

/** On a phone a long bar scrolls in itself, and its selected tab may lie outside. */
function insBild(knopf: HTMLElement | undefined): void {
  const leiste = knopf?.parentElement;
  if (!leiste) return;
  const [k, l] = [knopf.getBoundingClientRect(), leiste.getBoundingClientRect()];
  leiste.scrollLeft += Math.min(0, k.left - l.left - LUFT_PX);
  leiste.scrollLeft += Math.max(0, k.right - l.right + LUFT_PX);
}

/** Leads to the next tab, wrapping around, and focuses it. */
function tasten(knoepfe: readonly HTMLElement[], zeigen: (n: number) => void): void {
  const letzter = knoepfe.length - 1;
  knoepfe.forEach((knopf, i) => {
    knopf.addEventListener('keydown', (e) => {
      const ziel = {
        ArrowRight: i === letzter ? 0 : i + 1,
        ArrowLeft: i === 0 ? letzter : i - 1,
        Home: 0,
        End: letzter,
      }[e.key];
      if (ziel === undefined) return;
      e.preventDefault();
      zeigen(ziel);
      knoepfe[ziel]?.focus();
    });
  });
}

const schluessel = (zusatz: string) => `vl-reiter:${location.pathname}${zusatz}`;

/** The tab that this browser tab showed last on the page; null when the store refuses. */
export const reiterGemerkt = (zusatz = ''): string | null => kurzGemerkt(schluessel(zusatz));

export const reiterMerken = (wert: string, zusatz = ''): void =>
  kurzMerken(schluessel(zusatz), wert);
