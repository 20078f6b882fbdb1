import { html, type Markup } from '../../gemeinsam/markup.ts';

/** A picture or a clip of the public pages, as their tables name it. */
export interface Bildangabe {
  /** Below /assets/. */
  datei?: string;
  /** Below /assets/web/, with the picture that stands there before it plays. */
  video?: string;
  poster?: string;
  alt: string;
  /** Photos fill their frame, screens are shown whole. */
  art?: 'cover' | 'contain';
  v?: '16-9' | '16-10' | '4-5' | '3-2' | 'hoch';
}

export const rahmenbild = (
  { datei, video, poster, alt, art = 'cover', v = '16-9' }: Bildangabe,
  sofort = false,
): Markup =>
  html`<figure class="vl-bild vl-bild--${v}">${
    video
      ? html`<video data-vl-schleife loading="lazy" src="/assets/web/${video}" poster="/assets/${poster}" aria-label="${alt}" muted loop playsinline preload="none"></video>`
      : html`<img src="/assets/${datei}" alt="${alt}" style="object-fit:${art}" decoding="async"${!sofort && html` loading="lazy"`}>`
  }</figure>`;
