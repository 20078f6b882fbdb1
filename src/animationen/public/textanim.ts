/** One short line of text in motion, made of page elements and a stylesheet alone. */
import { enthaelt } from '../../gemeinsam/nachschlagen.ts';
import { bau } from '../../seite/bau.ts';
import type { Lauf } from '../../seite/leinwand.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import { TEXTANIM_STYLES, type TextAnimStil } from '../gemeinsam/kennungen.ts';
import stil from '../seite/textanim/textanim.css' with { type: 'text' };

export interface Optionen {
  /** One of `list`; `fade` when it is not. */
  style?: string;
  /** Its first 60 characters are shown. */
  text?: string;
  /** Whether the line is played again and again; it is, unless this says no. */
  loop?: boolean;
  /** Milliseconds from one start to the next; 2800 when none are given. */
  duration?: number;
}

const NAMEN: Record<TextAnimStil, string> = {
  typewriter: 'Schreibmaschine',
  fade: 'Einblenden',
  bounce: 'Bounce',
  slide: 'Einschieben',
  wave: 'Welle',
  glitch: 'Glitch',
  neon: 'Neon',
  zoom: 'Zoom',
  flip: '3D-Flip',
  rainbow: 'Regenbogen',
  shake: 'Wackeln',
  pop: 'Pop',
  blur: 'Scharfstellen',
  rise: 'Aufsteigen',
  spotlight: 'Scheinwerfer',
  stamp: 'Stempel',
  wobble: 'Schlingern',
  split: 'Auseinander',
  marquee: 'Laufband',
  sparkle: 'Funkeln',
};

/** Styles that move each letter on its own. */
const PER_LETTER: readonly string[] = ['typewriter', 'wave', 'pop', 'rise', 'split', 'sparkle'];

/** The letters of a text, held together in words so that no line breaks within one. */
function buchstaben(text: string): HTMLElement[] {
  let i = 0;
  return (text.match(/ +|[^ ]+/g) ?? []).map((wort) => {
    const letters = [...wort].map((zeichen) => {
      const letter = bau('span', { class: 'l', style: `--i:${i}` }, zeichen);
      letter.classList.toggle('gerade', i++ % 2 === 1);
      return letter;
    });
    const halter = bau('span', { class: 'tta-wort' });
    halter.append(...letters);
    return halter;
  });
}

function zeigen(container: HTMLElement, style: string, text: string): void {
  stilEinmal('tta-css', stil);
  const zeile = bau('div', { class: 'tta-text' });
  zeile.append(...(PER_LETTER.includes(style) ? buchstaben(text) : [text]));
  container.replaceChildren(bau('div', { class: `tta-stage tta-${style}` }, zeile));
}

/** Plays a text in a positioned container; `stop` leaves the last picture where it is. */
function play(container: HTMLElement, optionen: Optionen = {}): Lauf {
  const style = enthaelt(TEXTANIM_STYLES, optionen.style) ? optionen.style : 'fade';
  const text = (optionen.text || 'Say Cheese!').slice(0, 60);
  let uhr: ReturnType<typeof setTimeout> | undefined;
  const spielen = () => {
    zeigen(container, style, text);
    if (optionen.loop !== false) uhr = setTimeout(spielen, optionen.duration || 2800);
  };
  spielen();
  return { stop: () => clearTimeout(uhr) };
}

const textanim = {
  /** All styles, in the order in which they are offered. */
  list: () => TEXTANIM_STYLES.map((id) => ({ id, name: NAMEN[id] })),
  play,
};
export type TextAnim = typeof textanim;

declare global {
  interface Window {
    VelmarisTextAnim?: TextAnim;
  }
}
window.VelmarisTextAnim = textanim;
