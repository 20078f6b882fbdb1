/**
 * Many people press twice on whatever they want to see. Clicks that follow each other that fast belong to
 * where the first one was: in the dialog that it opens, or on the page below the one that it closes, the
 * second neither answers a question nor prints.
 */
let begonnenIn: Element | null = null;

addEventListener(
  'click',
  (klick) => {
    const dialog = klick.target instanceof Element ? klick.target.closest('dialog') : null;
    if (klick.detail < 2) begonnenIn = dialog;
    else if (dialog !== begonnenIn) {
      klick.preventDefault();
      klick.stopImmediatePropagation();
    }
  },
  true,
);
