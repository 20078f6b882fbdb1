import { element } from '../../seite/bau.ts';
import { danach } from '../../seite/bereit.ts';

/** A line at the foot of a guest page, on its `#toast`; a new one takes the place of the last. */
export function toast(text: string, ms = 2600): void {
  const zeile = element('toast');
  // What opens above the page covers everything else.
  (document.querySelector('dialog[open]') ?? document.body).append(zeile);
  zeile.textContent = text;
  zeile.style.display = 'block';
  danach(zeile, ms, () => {
    zeile.style.display = 'none';
  });
}
