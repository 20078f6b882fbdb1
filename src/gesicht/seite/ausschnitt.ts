/** Cuts the photos of a page for their tiles, so that nobody's face is cut. */
import { warten } from '../../seite/bereit.ts';
import {
  ausschnitt,
  type Bildinhalt,
  GENUG,
  jemandFehlt,
  schneidetAb,
  sichtbarerTeil,
} from '../gemeinsam/ausschnitt.ts';
import { bildinhalt } from './koepfe.ts';
import { unterlegen } from './unterlegen.ts';

/** A box that has many pictures to look through is asked again, less and less often. */
const [WIEDER_MS, HOECHSTENS_MS] = [2000, 60_000];

const UNBEKANNT: Bildinhalt = { koepfe: [] };
const inhalte = new WeakMap<Element, Bildinhalt>();

/**
 * From now on, every photo that fills a tile of the page, or of this part of it, is cut where no face is.
 * A wall shows everybody: there a photo is shown whole, over a blurred copy of itself, rather than without
 * one of its people. Elsewhere, so is one with `data-breit="ganz"` that is too wide, at the height that its
 * stylesheet says.
 */
export function gesichterGanzZeigen(wurzel: Node = document, { jeden = false } = {}): void {
  function einpassen(bild: HTMLImageElement | HTMLVideoElement): void {
    const istFilm = bild instanceof HTMLVideoElement;
    const form = istFilm
      ? bild.videoWidth / bild.videoHeight
      : bild.naturalWidth / bild.naturalHeight;
    const kachel = bild.clientWidth / bild.clientHeight;
    if (!(form > 0 && kachel > 0)) return;
    const inhalt = inhalte.get(bild);
    // Nobody knows where the heads in a clip are, and they move: it is shown whole rather than cut much.
    const ganz = jeden
      ? schneidetAb(inhalt ?? UNBEKANNT, form, kachel)
      : istFilm && sichtbarerTeil(form, kachel) < GENUG;
    const gruppe =
      bild.dataset.breit === 'ganz' &&
      form > kachel &&
      jemandFehlt(inhalt?.koepfe ?? [], form, kachel);
    bild.style.objectFit = ganz || gruppe ? 'contain' : '';
    if (gruppe || (ganz && jeden && (inhalt || istFilm))) unterlegen(bild);
    if (gruppe) bild.style.objectPosition = '';
    else if (ganz || istFilm || inhalt) {
      const ort = ganz ? 0.5 : ausschnitt((inhalt ?? UNBEKANNT).koepfe, form, kachel);
      bild.style.objectPosition = `${100 * ort}% ${100 * ort}%`;
    }
  }

  const groessen = new ResizeObserver((aenderungen) => {
    for (const { target } of aenderungen) einpassen(target as HTMLImageElement | HTMLVideoElement);
  });
  /** Whether a picture fills its tile, unless it has to be shown whole. */
  function fuellt(bild: HTMLImageElement | HTMLVideoElement) {
    bild.style.objectFit = '';
    const { objectFit } = getComputedStyle(bild);
    if (jeden && objectFit === 'contain') unterlegen(bild);
    return objectFit === 'cover';
  }

  async function geladen({ target }: Event) {
    if (!(target instanceof HTMLImageElement) || !fuellt(target)) return;
    const { src } = target;
    groessen.observe(target);
    for (let pause = WIEDER_MS; ; pause = Math.min(2 * pause, HOECHSTENS_MS)) {
      const inhalt = await bildinhalt(src);
      if (!target.isConnected || target.src !== src) return;
      inhalte.set(target, inhalt ?? UNBEKANNT);
      einpassen(target);
      if (inhalt) return;
      await warten(pause);
    }
  }
  wurzel.addEventListener('load', geladen, true);
  function filmGeladen({ target }: Event) {
    if (!(target instanceof HTMLVideoElement) || !fuellt(target)) return;
    groessen.observe(target);
    einpassen(target);
  }
  // Its size comes first, and its first picture not everywhere before it plays.
  wurzel.addEventListener('loadedmetadata', filmGeladen, true);
  wurzel.addEventListener('loadeddata', filmGeladen, true);
}
