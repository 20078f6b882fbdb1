/** Cuts the photos of a page for their tiles, so that nobody's face is cut. */
import { ausschnitt, type Kopf } from '../gemeinsam/ausschnitt.ts';
import { fotoname, koepfeVon } from './koepfe.ts';

const koepfeImBild = new WeakMap<Element, readonly Kopf[]>();

function schneiden(bild: HTMLImageElement): void {
  const { clientHeight, clientWidth, naturalHeight, naturalWidth } = bild;
  const koepfe = koepfeImBild.get(bild);
  if (!koepfe || !clientHeight || !naturalHeight) return;
  const ort = ausschnitt(koepfe, naturalWidth / naturalHeight, clientWidth / clientHeight);
  bild.style.objectPosition = `${100 * ort}% ${100 * ort}%`;
}

/** From now on, every photo that fills a tile of this page is cut where no face is. */
export function gesichterGanzZeigen(): void {
  const groessen = new ResizeObserver((aenderungen) => {
    for (const { target } of aenderungen) schneiden(target as HTMLImageElement);
  });
  const geladen = async ({ target }: Event) => {
    if (!(target instanceof HTMLImageElement)) return;
    const name = fotoname(target.src);
    if (!name || getComputedStyle(target).objectFit !== 'cover') return;
    koepfeImBild.set(target, await koepfeVon(name));
    schneiden(target);
    groessen.observe(target);
  };
  document.addEventListener('load', geladen, true);
}
