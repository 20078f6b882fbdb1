import type { Boxmodus } from '../../kern/gemeinsam/auskunft.ts';
import { bau } from '../../seite/bau.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import { auflegen, knopf } from './dialog.ts';
import stil from './einfenster.css' with { type: 'text' };

/** Shows another page of the box over this one. */
function darueber(adresse: string): void {
  stilEinmal('vl-einfenster-stil', stil);
  const rahmen = bau('iframe', { src: adresse, title: 'Seite', allow: 'camera; microphone' });
  // Left first, so that the page can ask about what is not saved there.
  const verlassen = () => {
    rahmen.addEventListener('load', zu);
    rahmen.contentWindow?.location.replace('about:blank');
  };
  const dialog = bau(
    'dialog',
    { class: 'vl-einfenster', 'aria-label': 'Weitere Seite' },
    knopf('← Zurück', verlassen),
    rahmen,
  );
  dialog.addEventListener('cancel', (e) => {
    e.preventDefault();
    verlassen();
  });
  const zu = auflegen(dialog);
}

/**
 * The kiosk has one window, and no way back in it. What a page would open in another one lies over it
 * there; only the booth itself takes its place, which the program sees to.
 */
export function einFenster(modus: Boxmodus | null): void {
  if (!modus?.kiosk) return;
  document.addEventListener('click', (e) => {
    const link = (e.target as Element).closest<HTMLAnchorElement>('a[target="_blank"]');
    if (!link || e.defaultPrevented || link.origin !== location.origin) return;
    if (/^\/booth(\.html)?$/.test(link.pathname) && !link.search) return;
    e.preventDefault();
    darueber(link.href);
  });
}

/** Opens a page of the box beside this one. */
export function daneben(adresse: string): void {
  const link = bau('a', { href: adresse, target: '_blank', rel: 'noopener' });
  document.body.append(link);
  link.click();
  link.remove();
}
