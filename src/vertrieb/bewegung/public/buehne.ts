/** The booth at work while the visitor scrolls: countdown, flash, print, and the photo on the wall. */
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { ANSCHWELLEND, AUSLAUFEND, mitrollen, SANFT } from '../seite/bewegung.ts';

/**
 * In seconds, like the times below. The latest point lies exactly here; one beyond it would get an
 * offset above 1, which animate() refuses.
 */
const LAENGE = 2.72;
const SPAETESTENS_MS = 2000;

type Punkt = [zeit: number, wert: string | number, verlauf?: string];

/** What changes when, each with the way to its next point. */
const DREHBUCH: readonly [auswahl: string, eigenschaft: string, punkte: readonly Punkt[]][] = [
  [
    '.zaehler3',
    'opacity',
    [
      [0, 0, AUSLAUFEND],
      [0.5, 1],
      [1.2, 1],
      [1.45, 0],
    ],
  ],
  [
    '.zaehler3',
    'scale',
    [
      [0, 1.5, AUSLAUFEND],
      [0.5, 1],
    ],
  ],
  [
    '.blitz3',
    'opacity',
    [
      [1.45, 0],
      [1.57, 0.9, SANFT],
      [2.07, 0],
    ],
  ],
  [
    '.abzug3',
    'translate',
    [
      [1.72, '0 -6px', SANFT],
      [2.72, '0 92px'],
    ],
  ],
  [
    '.abzug3',
    'scale',
    [
      [1.72, 0.96, SANFT],
      [2.72, 1],
    ],
  ],
  [
    '.abzug3',
    'rotate',
    [
      [2.22, '0deg', ANSCHWELLEND],
      [2.72, '-3deg'],
    ],
  ],
  [
    '.wand3-gitter .neu',
    'opacity',
    [
      [2.17, 0.25, SANFT],
      [2.67, 1],
    ],
  ],
];

/** The step that runs at a moment: ready, countdown, flash, print. */
const schrittUm = (zeit: number) => [0, 1.45, 2.07].filter((ab) => zeit > ab).length;

function spielen(buehne: HTMLElement, schritte: readonly Element[]): void {
  const zaehler = buehne.querySelector('.zaehler3');
  const bewegungen = DREHBUCH.map(([auswahl, eigenschaft, punkte]) => {
    const bild = ([zeit, wert, easing = 'linear']: Punkt, offset = zeit / LAENGE) => ({
      offset,
      easing,
      [eigenschaft]: wert,
    });
    // The first and last values are repeated at offsets 0 and 1, so that each part holds them
    // outside its own points. The flash starts at 1.45 / 2.72 = 0.53 and stays at opacity 0 until
    // then; without the added frame the browser would blend from the element's own style.
    const bilder = [bild(punkte[0]!, 0), ...punkte.map((p) => bild(p)), bild(punkte.at(-1)!, 1)];
    const bewegung = buehne
      .querySelector(auswahl)
      ?.animate(bilder, { duration: LAENGE * 1000, fill: 'both' });
    // Time comes from the scroll position alone, through currentTime below.
    bewegung?.pause();
    return bewegung;
  });
  // Must be declared before mitrollen is called, which runs the callback once before it returns.
  let steht = 0;
  const setzen = mitrollen(
    buehne,
    [
      [0, 62],
      [1, 78],
    ],
    0.7,
    (anteil) => {
      // The scene starts when its top is at 62 percent of the window's height and ends when its
      // bottom is at 78 percent.
      steht = anteil;
      const zeit = anteil * LAENGE;
      for (const bewegung of bewegungen) if (bewegung) bewegung.currentTime = zeit * 1000;
      // Shows 3 up to 0.3 seconds, 2 up to 0.9, then 1; the lower bound keeps it at 1 for the rest
      // of the scene.
      if (zaehler) zaehler.textContent = String(Math.max(1, Math.round(3 - (2 * zeit) / 1.2)));
      for (const [n, schritt] of schritte.entries()) {
        schritt.classList.toggle('an', n === schrittUm(zeit));
      }
    },
  );
  // Whoever doesn't scroll sees the scene complete; the next scrolling leads it back.
  setTimeout(() => {
    if (steht > 0) return;
    // Has to come before the loop, because it runs the callback, which leaves just the last step
    // marked. It also moves the position kept in mitrollen, so the next scrolling starts from the
    // end.
    setzen(1);
    for (const schritt of schritte) schritt.classList.add('an');
  }, SPAETESTENS_MS);
}

const buehne = document.querySelector<HTMLElement>('[data-buehne]');
if (buehne) {
  const schritte = [...buehne.querySelectorAll('.ablauf-schritt')];
  if (bewegungRuht()) for (const schritt of schritte) schritt.classList.add('an');
  else spielen(buehne, schritte);
}
