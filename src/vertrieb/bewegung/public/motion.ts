/** The landing page: its parts come in, and the cards of its opening float. */
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { hereinkommen, mitrollen, PENDELND } from '../seite/bewegung.ts';
import { reihen } from '../seite/reihen.ts';

const hero = document.querySelector('.hero');
if (hero && !bewegungRuht()) {
  // A stagger of 0 lets those that reach the line together start together.
  hereinkommen(document.querySelectorAll('.vl-kopf > *'), 88, 0, { tiefer: 26, sekunden: 0.7 });
  reihen(86, [
    ['#funktionen .vl-karte', 30, 0.95, 0.07],
    ['#anlaesse .vl-karte', 34, 0.95, 0.08],
    ['.vl-schritte > li', 30, 0.95, 0.07],
    ['#editionen .vl-karte', 34, 0.95, 0.1],
    ['#prodgrid a', 24, 0.95, 0.05],
  ]);

  const szene = document.getElementById('scene3d');
  if (szene) {
    mitrollen(
      hero,
      [
        [0, 0],
        [1, 0],
      ],
      0.6,
      (anteil) => {
        // Runs from the opening's top at the window's top to its bottom there; halfway the scene
        // has sunk by 8 percent of its own height.
        szene.style.translate = `0 ${16 * anteil}%`;
      },
    );
    for (const [i, karte] of szene.querySelectorAll('.pcard').entries()) {
      // Each card swings more slowly than the one before, 2.4, 2.8, then 3.2 seconds, so they
      // don't move in step.
      karte.animate(
        { translate: ['0 0', '0 14px'], rotate: ['0deg', '2deg'] },
        {
          duration: (2.4 + 0.4 * i) * 1000,
          delay: 200 * i,
          direction: 'alternate',
          easing: PENDELND,
          iterations: Number.POSITIVE_INFINITY,
        },
      );
    }
  }
}
