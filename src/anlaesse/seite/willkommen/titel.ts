import { zierde } from '../../../seite/zierde.ts';

const STUFEN = [1, 0.92, 0.84, 0.76, 0.68, 0.6, 0.52, 0.44, 0.36, 0.28];
/** Of the screen's height; the button and the sentence need theirs. */
const HOECHSTENS = 0.27;

/**
 * Fits the start screen's title between the figures. The stylesheet goes by its number of letters;
 * how wide they are shows only when the typeface is there.
 */
export function passen(): void {
  const titel = document.getElementById('attractTitle');
  if (!titel?.clientWidth) return;
  const passt = () =>
    titel.scrollWidth <= titel.clientWidth + 1 &&
    titel.clientHeight <= HOECHSTENS * window.innerHeight;
  for (const stufe of STUFEN) {
    titel.style.setProperty('--passt', String(stufe));
    if (passt()) return;
  }
}

/** Keeps the title fitted, whatever changes its text, its typeface or the screen. */
export function titelBegleiten(titel: HTMLElement): void {
  const neu = () => zierde('title', passen);
  new MutationObserver(neu).observe(titel, { childList: true, characterData: true, subtree: true });
  new MutationObserver(neu).observe(document.body, {
    attributeFilter: ['data-welt', 'data-optik', 'data-schirm', 'class'],
  });
  document.fonts.addEventListener('loadingdone', neu);
  window.addEventListener('resize', neu);
  neu();
}
