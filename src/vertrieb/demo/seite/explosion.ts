/** A drawing whose parts move apart while the visitor scrolls; each is told in a row beside it. */
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { mitrollen } from '../../bewegung/seite/bewegung.ts';

const GLAETTEN_S = 0.6;

/**
 * Marks a part and its row together, whichever of the two is pointed at, and moves the parts along
 * with the scrolling. Part and row belong together when `data-teil` and `data-pos` hold the same
 * name.
 */
export function explosion(zeichnung: HTMLElement): void {
  const teile = [...zeichnung.querySelectorAll<SVGGElement>('.teil')];
  const zeilen = [...document.querySelectorAll<HTMLElement>('[data-pos]')];

  // Called without a name, it takes the mark off everything that has one.
  const hervorheben = (name?: string) => {
    for (const teil of teile) teil.classList.toggle('aktiv', teil.dataset.teil === name);
    for (const zeile of zeilen) zeile.classList.toggle('aktiv', zeile.dataset.pos === name);
  };
  for (const [knoten, name] of [
    ...teile.map((teil) => [teil, teil.dataset.teil] as const),
    ...zeilen.map((zeile) => [zeile, zeile.dataset.pos] as const),
  ]) {
    knoten.addEventListener('pointerenter', () => hervorheben(name));
    knoten.addEventListener('pointerleave', () => hervorheben());
  }
  for (const zeile of zeilen) {
    zeile.addEventListener('focusin', () => hervorheben(zeile.dataset.pos));
  }

  // The listeners above are already set, so marking works for visitors who want no motion too;
  // only the moving apart is left out.
  if (bewegungRuht()) return;
  mitrollen(
    zeichnung,
    [
      [0, 78],
      [1, 42],
    ],
    GLAETTEN_S,
    (anteil) => {
      for (const teil of teile) {
        // A part with `data-dx` 40 stands 20 units to the right at half way; a missing value
        // counts as 0.
        const [x, y] = [teil.dataset.dx, teil.dataset.dy].map((weg) => Number(weg ?? 0) * anteil);
        teil.setAttribute('transform', `translate(${x} ${y})`);
      }
    },
  );
  const beschriftung = [...zeichnung.querySelectorAll<SVGElement>('.fuehrung, .pos')];
  mitrollen(
    zeichnung,
    [
      [0, 62],
      [0.5, 55],
    ],
    GLAETTEN_S,
    (anteil) => {
      for (const knoten of beschriftung) knoten.style.opacity = String(anteil);
    },
  );
}
