/*
 * Counts up to 100 percent at random pace and then marks the curtain as done, which a second timer
 * does in any case after 2600 ms.
 */
import { element } from '../../../seite/bau.ts';
import { bewegungRuht } from '../../../seite/leinwand.ts';

const SCHRITT_MS = 55;
const NACHKLANG_MS = 180;
const SPAETESTENS_MS = 2600;

/** The curtain that counts to a hundred and makes room, whatever happens. */
export function vorhang(): void {
  const pre = element('pre');
  const auf = () => pre.classList.add('done');
  if (bewegungRuht()) {
    auf();
    return;
  }
  const cnt = element('cnt');
  let n = 0;
  const uhr = setInterval(() => {
    // Adds 7 to 19 each time, so 100 takes 6 to 15 steps.
    n = Math.min(100, n + 7 + 12 * Math.random());
    cnt.textContent = `${Math.round(n)}%`;
    if (n < 100) return;
    clearInterval(uhr);
    setTimeout(auf, NACHKLANG_MS);
  }, SCHRITT_MS);
  setTimeout(auf, SPAETESTENS_MS);
}
