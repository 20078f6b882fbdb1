import { einpassen } from './tv/einpassen.es5.ts';

/** Keeps a title within its width, whatever changes its text, its typeface or the screen. */
export function titelEinpassen(titel: HTMLElement): void {
  const neu = () => einpassen(titel);
  new ResizeObserver(neu).observe(titel);
  new MutationObserver(neu).observe(titel, { childList: true, characterData: true, subtree: true });
  document.fonts.addEventListener('loadingdone', neu);
}
