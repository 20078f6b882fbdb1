import { nothing } from 'lit-html';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { lesen } from '../../seite/netz.ts';

export type { Foto };

/** Thousands of pictures, in a hall full of phones. */
const GEDULD_MS = 40_000;

/** The pictures of the running party, newest first; null when the box did not tell. `box`: another one than this. */
export async function fotosHolen(box = ''): Promise<Foto[] | null> {
  // As plain as this, it takes what the page's head has already asked for.
  const liste = await lesen<Foto[]>(`${box}/api/photos`, GEDULD_MS).catch(() => null);
  return Array.isArray(liste) ? liste : null;
}

/** What moves, and takes its time on a slow line; nothing for a still picture. */
export const filmart = ({ name, type }: Foto) =>
  type === 'video' ? 'Video' : /\.gif$/i.test(name) ? 'GIF' : nothing;

const blick = new IntersectionObserver((stellen) => {
  for (const { isIntersecting, target } of stellen) {
    const clip = target as HTMLVideoElement;
    if (!isIntersecting) {
      clip.pause();
      continue;
    }
    if (clip.dataset.src && !clip.src) clip.src = clip.dataset.src;
    clip.play().catch(() => {});
  }
});

/** A clip in a long list loads its `data-src` and plays only while somebody sees it. */
export function imBlick(clip?: Element): void {
  if (clip) blick.observe(clip);
}
