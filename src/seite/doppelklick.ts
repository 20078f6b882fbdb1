/**
 * Many people press twice on whatever they want to see. Clicks that follow each other that fast belong to
 * where the first one was: in the dialog that it opens, or on the page below the one that it closes, the
 * second neither answers a question nor prints.
 */
const DOPPELTIPP_MS = 350;
const FINGERBREITE = 40;

let begonnenIn: Element | null = null;
let vorher: MouseEvent | undefined;
let finger = false;

/** A browser counts the clicks of a mouse; to an iPhone or iPad each tap is the first. */
const folgt = (klick: MouseEvent) =>
  klick.detail > 1 ||
  (finger &&
    vorher !== undefined &&
    klick.timeStamp - vorher.timeStamp < DOPPELTIPP_MS &&
    Math.hypot(klick.clientX - vorher.clientX, klick.clientY - vorher.clientY) < FINGERBREITE);

addEventListener('pointerdown', ({ pointerType }) => (finger = pointerType === 'touch'), true);
addEventListener(
  'click',
  (klick) => {
    // What a key or the page itself presses is meant.
    if (klick.detail === 0) return;
    const dialog = klick.target instanceof Element ? klick.target.closest('dialog') : null;
    if (!folgt(klick)) begonnenIn = dialog;
    else if (dialog !== begonnenIn) {
      klick.preventDefault();
      klick.stopImmediatePropagation();
    }
    vorher = klick;
  },
  true,
);
