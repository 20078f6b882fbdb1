import { bau } from '../../seite/bau.ts';
import { grossesBild, kleinesBild } from '../../seite/fotoadresse.ts';
import type { Foto } from './fotos.ts';

/** Wider than this, in pixels of the screen, the small preview would look soft. */
const PREVIEW_BREITE = 480;

/** A silent clip that runs again and again. */
export function clip({ url }: Foto): HTMLVideoElement {
  const film = bau('video', { src: url, playsinline: true, loop: true, preload: 'auto' });
  film.muted = true;
  return film;
}

/** What a tile of this width shows of a photo or clip. */
export function kacheladresse(foto: Foto, breite: number): string {
  if (foto.type === 'video') return foto.url;
  const scharf = breite * window.devicePixelRatio > PREVIEW_BREITE;
  return scharf ? grossesBild(foto) : kleinesBild(foto);
}

/** A photo or clip that fills a tile of this width. */
export function kachelbild(foto: Foto, breite: number): HTMLImageElement | HTMLVideoElement {
  if (foto.type === 'video') return clip(foto);
  const img = bau('img', { alt: '', loading: 'lazy', decoding: 'async' });
  // Until then, its tile has the wall's own colour.
  img.onload = () => img.classList.add('da');
  img.src = kacheladresse(foto, breite);
  return img;
}
