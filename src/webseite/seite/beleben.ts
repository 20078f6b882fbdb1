import type { Seitendaten } from '../gemeinsam/seitendaten.ts';
import type { Webseite } from '../gemeinsam/webseite.ts';

/** A small picture of a package shows large when it is touched. */
function paketbilder(karte: HTMLElement): void {
  const gross = karte.querySelector<HTMLImageElement>('[data-paket-hauptbild]');
  const kleine = [...karte.querySelectorAll<HTMLElement>('[data-paket-bild]')];
  for (const kleines of kleine) {
    kleines.addEventListener('click', () => {
      if (gross) gross.src = kleines.dataset.paketBild!;
      for (const k of kleine) k.setAttribute('aria-pressed', String(k === kleines));
    });
  }
}

/** Binds everything that a visitor can do on a freshly drawn page, besides reading and following links. */
export function beleben(wurzel: HTMLElement, _w: Webseite, _daten: Seitendaten): void {
  wurzel.querySelectorAll<HTMLElement>('[data-paket-karte]').forEach(paketbilder);
}
