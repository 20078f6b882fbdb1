/** Cuts the photos of a page for their tiles, so that nobody's face is cut. */
import { warten } from '../../seite/bereit.ts';
import { ausschnitt, GENUG, type Kopf } from '../gemeinsam/ausschnitt.ts';
import { koepfeVon } from './koepfe.ts';

/** A box that has many pictures to look through is asked again, less and less often. */
const [WIEDER_MS, HOECHSTENS_MS] = [2000, 60_000];

const koepfeImBild = new WeakMap<Element, readonly Kopf[]>();

function schneiden(bild: HTMLImageElement): void {
  const { clientHeight, clientWidth, naturalHeight, naturalWidth } = bild;
  const koepfe = koepfeImBild.get(bild);
  if (!koepfe || !clientHeight || !naturalHeight) return;
  const ort = ausschnitt(koepfe, naturalWidth / naturalHeight, clientWidth / clientHeight);
  bild.style.objectPosition = `${100 * ort}% ${100 * ort}%`;
}

/** Nobody knows where the heads in a clip are, and they move: it is shown whole rather than cut much. */
function einpassen(film: HTMLVideoElement): void {
  const { clientHeight, clientWidth, videoHeight, videoWidth } = film;
  if (!clientHeight || !videoHeight) return;
  const [bild, kachel] = [videoWidth / videoHeight, clientWidth / clientHeight];
  const sichtbar = Math.min(bild / kachel, kachel / bild);
  film.style.objectFit = sichtbar < GENUG ? 'contain' : '';
  const ort = ausschnitt([], bild, kachel);
  film.style.objectPosition = `${100 * ort}% ${100 * ort}%`;
}

/** From now on, every photo that fills a tile of the page, or of this part of it, is cut where no face is. */
export function gesichterGanzZeigen(wurzel: Node = document): void {
  const groessen = new ResizeObserver((aenderungen) => {
    for (const { target } of aenderungen) {
      if (target instanceof HTMLVideoElement) einpassen(target);
      else schneiden(target as HTMLImageElement);
    }
  });
  const fuellt = (bild: HTMLElement) => getComputedStyle(bild).objectFit === 'cover';

  async function geladen({ target }: Event) {
    if (!(target instanceof HTMLImageElement) || !fuellt(target)) return;
    const { src } = target;
    groessen.observe(target);
    for (let pause = WIEDER_MS; ; pause = Math.min(2 * pause, HOECHSTENS_MS)) {
      const koepfe = await koepfeVon(src);
      if (!target.isConnected || target.src !== src) return;
      koepfeImBild.set(target, koepfe ?? []);
      schneiden(target);
      if (koepfe) return;
      await warten(pause);
    }
  }
  wurzel.addEventListener('load', geladen, true);
  wurzel.addEventListener(
    'loadedmetadata',
    ({ target }) => {
      if (target instanceof HTMLVideoElement && fuellt(target)) groessen.observe(target);
    },
    true,
  );
}
