/** The operator's slides: sponsors, offers and notices, one after another. */
import { enthaelt } from '../../gemeinsam/nachschlagen.ts';
import { bau } from '../../seite/bau.ts';
import type { Lauf } from '../../seite/leinwand.ts';
import { stilEinmal, zierde } from '../../seite/zierde.ts';
import { PLAYLIST_THEMES, type PlaylistThema } from '../gemeinsam/kennungen.ts';
import stil from '../seite/playlist/playlist.css' with { type: 'text' };

/** As the settings keep it. */
export interface Folie {
  id?: string;
  /** `image` for a picture; anything else is a text slide. */
  type?: string;
  title?: string;
  subtitle?: string;
  theme?: string;
  /** The picture's address, and the band of text over it. */
  image?: string;
  caption?: string;
  /** Seconds on the screen, 2 to 60; 6 when none are given. */
  duration?: number;
}

interface Thema {
  name: string;
  /** Background, text and heading. */
  bg: string;
  fg: string;
  accent: string;
}

const themes: Record<PlaylistThema, Thema> = {
  dark: {
    name: 'Dunkel',
    bg: 'radial-gradient(circle at 30% 20%, #241f19, #12100d)',
    fg: '#f6f1e7',
    accent: '#ffc857',
  },
  amber: {
    name: 'Amber',
    bg: 'linear-gradient(135deg, #ffd27a, #ffc857)',
    fg: '#12100d',
    accent: '#12100d',
  },
  coral: {
    name: 'Coral',
    bg: 'linear-gradient(135deg, #ff8fb2, #ff5d8f)',
    fg: '#fff',
    accent: '#12100d',
  },
  festival: {
    name: 'Festival',
    bg: 'linear-gradient(135deg, #2b1055, #ff5d8f 60%, #ffc857)',
    fg: '#fff',
    accent: '#ffc857',
  },
  mint: {
    name: 'Mint',
    bg: 'linear-gradient(135deg, #7ee081, #8fd3ff)',
    fg: '#12100d',
    accent: '#12100d',
  },
};

function bildfolie(adresse: string, text?: string): HTMLElement {
  const folie = bau('div', { class: 'tsl-slide image' }, bau('img', { src: adresse, alt: '' }));
  // Other kinds may be logos without a ground, which are read best on plain white.
  if (adresse.startsWith('data:image/jpeg')) {
    folie.prepend(bau('img', { src: adresse, alt: '', class: 'tsl-grund' }));
  }
  if (text) folie.append(bau('div', { class: 'tsl-cap' }, text));
  return folie;
}

function textfolie({ title = '', subtitle, theme }: Folie): HTMLElement {
  const { bg, fg, accent } = themes[enthaelt(PLAYLIST_THEMES, theme) ? theme : 'dark'];
  const folie = bau(
    'div',
    { class: 'tsl-slide', style: `background:${bg};color:${fg}` },
    bau('div', { class: 't', style: `color:${accent}` }, title),
  );
  if (subtitle) folie.append(bau('div', { class: 's' }, subtitle));
  return folie;
}

function bauen(folie: Folie): HTMLElement {
  if (folie.type !== 'image') return textfolie(folie);
  return folie.image ? bildfolie(folie.image, folie.caption) : textfolie({});
}

/** An empty stage in the place of whatever the container held. */
function buehneIn(container: HTMLElement): HTMLElement {
  stilEinmal('tsl-css', stil);
  const buehne = bau('div', { class: 'tsl-stage' });
  container.replaceChildren(buehne);
  return buehne;
}

/** Shows one slide at once. */
function renderSlide(container: HTMLElement, folie: Folie): void {
  const bild = bauen(folie);
  bild.classList.add('on');
  buehneIn(container).append(bild);
}

const sekunden = ({ duration }: Folie) => Math.min(60, Math.max(2, Number(duration) || 6));

export interface Optionen {
  /** Called each time a slide is shown. */
  onCycle?: (index: number, folie: Folie) => void;
}

/** Rotates through the slides until it is stopped; the last one stays where it is. */
function play(
  container: HTMLElement,
  slides: readonly (Folie | null | undefined)[],
  { onCycle }: Optionen = {},
): Lauf {
  const folien = (slides ?? []).filter((folie) => !!folie);
  if (folien.length === 0) {
    container.replaceChildren();
    return { stop() {} };
  }
  const buehne = buehneIn(container);
  let uhr: ReturnType<typeof setTimeout>;
  const zeigen = (index: number) => {
    const folie = folien[index] as Folie;
    const bild = bauen(folie);
    buehne.replaceChildren(bild);
    requestAnimationFrame(() => {
      // Only what has been laid out transparent can fade in.
      void bild.offsetWidth;
      bild.classList.add('on');
    });
    zierde('onCycle', () => onCycle?.(index, folie));
    uhr = setTimeout(() => zeigen((index + 1) % folien.length), sekunden(folie) * 1000);
  };
  zeigen(0);
  return { stop: () => clearTimeout(uhr) };
}

const playlist = { themes, renderSlide, play };
export type Playlist = typeof playlist;

declare global {
  interface Window {
    VelmarisPlaylist?: Playlist;
  }
}
window.VelmarisPlaylist = playlist;
