/** Puts pictures where a page has only said which, and shows as unfinished what has none. */
import { bau } from '../../../seite/bau.ts';

const rundung = (form: string | null, radius: string | null) => {
  if (form === 'circle') return '50%';
  if (radius) return `${Number.parseFloat(radius)}px`;
  return form === 'rounded' ? '14px' : '0';
};

function bild(platz: Element): HTMLElement {
  const wert = (name: string) => platz.getAttribute(name);
  const [src, text] = [wert('src'), wert('placeholder') ?? ''];
  const knoten = src
    ? bau('img', { src, alt: text, loading: 'lazy', decoding: 'async' })
    : bau('span', {}, text || 'Bild');
  if (platz.id) knoten.id = platz.id;
  knoten.className = platz.className;
  knoten.classList.add(src ? 'vl-bildplatz' : 'vl-bildplatz--leer');
  knoten.style.objectFit = wert('fit') || 'cover';
  knoten.style.borderRadius = rundung(wert('shape'), wert('radius'));
  return knoten;
}

/** Replaces every open place on the page; answers how many there were. */
function ersetzen(): number {
  const plaetze = document.querySelectorAll('image-slot');
  for (const platz of plaetze) platz.replaceWith(bild(platz));
  return plaetze.length;
}

declare global {
  interface Window {
    vlBildplaetze: typeof ersetzen;
  }
}
window.vlBildplaetze = ersetzen;
ersetzen();
