import { nothing } from 'lit-html';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';

export type { Foto };

/** The pictures of the running party, newest first; null when the box did not tell. `box`: another one than this. */
export async function fotosHolen(box = ''): Promise<Foto[] | null> {
  try {
    // As plain as this, it takes what the page's head has already asked for.
    const antwort = await fetch(`${box}/api/photos`);
    const liste = antwort.ok ? await antwort.json() : null;
    return Array.isArray(liste) ? liste : null;
  } catch {
    return null;
  }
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
