/*
 * Runs a full-screen show of greetings that moves on by itself and begins again after the last.
 * Opening it hands over to zeigen, which draws one slide and sets a timer for the next; the arrow
 * keys, the space bar and the end of a recording go through zeigen too. Place, timer, sound and
 * running flag are shared inside diashow, and still stops timer and sound before a new slide and
 * on closing.
 */
import { html, nothing, render, type TemplateResult } from 'lit-html';
import { klemmen } from '../../../gemeinsam/pruefen.ts';
import { element } from '../../../seite/bau.ts';
import type { Grussart, Grusskarte } from '../../gemeinsam/gruss.ts';
import { zeichen } from './zeichen.ts';

/** The greetings one after the other, for the television. */
export interface Diashow {
  readonly laeuft: boolean;
  beginnen(stelle: number): void;
  schliessen(): void;
}

const FOTO_MS = 8000;
const JE_ZEICHEN_MS = 90;
const STIMME_UNBEKANNT_S = 20;
const NACHKLANG_S = 2;
const BALKEN = 24;
/** From so many letters on, large ones would fill more than the screen. */
const LANGER_TEXT = 250;

/**
 * Milliseconds a slide stands. A text of 100 letters asks for 9000, with 7000 and 20 000 as the
 * limits; a recording of 5 s gets 7000, and one whose length is 0 or missing 22 000.
 */
const dauerVon: Record<Grussart, (gruss: Grusskarte) => number> = {
  foto: () => FOTO_MS,
  text: ({ text }) => klemmen(text.length * JE_ZEICHEN_MS, 7000, 20_000),
  stimme: ({ dauer }) => ((dauer || STIMME_UNBEKANNT_S) + NACHKLANG_S) * 1000,
};

const welle = Array.from({ length: BALKEN }, (_, i) => {
  const hoehe = 30 + Math.round(Math.abs(Math.sin(1.7 * i)) * 90);
  return html`<i style="height: ${hoehe}px; animation-delay: ${i * 60}ms"></i>`;
});

const BILD: Record<Grussart, (gruss: Grusskarte) => TemplateResult> = {
  foto: ({ text, url }) => html`
    <img src=${url ?? ''} alt="Foto">
    ${text ? html`<p class="satz">${text}</p>` : nothing}`,
  text: ({ text }) =>
    html`<p class="worte ${text.length > LANGER_TEXT ? 'lang' : ''}">„${text}“</p>`,
  stimme: () =>
    html`<div class="welle" aria-hidden="true">${welle}</div><p class="satz">Eine Sprachnachricht</p>`,
};

export function diashow(gruesse: () => readonly Grusskarte[]): Diashow {
  const flaeche = element('diashow');
  let stelle = 0;
  let laeuft = false;
  let uhr: ReturnType<typeof setTimeout> | undefined;
  let ton: HTMLAudioElement | undefined;
  let vorher: Element | null = null;

  function still() {
    clearTimeout(uhr);
    ton?.pause();
    ton = undefined;
  }

  // The place is wrapped only when read: place 7 in a list of 5 shows the third greeting, as "3 /
  // 5". The list is fetched anew for each slide; if it is empty by then, the index is NaN, no
  // greeting is found and the show closes.
  function zeigen(naechste: number) {
    still();
    const liste = gruesse();
    const gruss = liste[naechste % liste.length];
    if (!gruss) return schliessen();
    stelle = naechste;
    const weiter = () => zeigen(stelle + 1);
    render(
      html`
        <div class="dia ${gruss.art}">
          ${BILD[gruss.art](gruss)}
          <p class="name">${gruss.name}</p>
        </div>
        <p class="zaehler">${(stelle % liste.length) + 1} / ${liste.length}</p>
        <button type="button" aria-label="Diashow schließen" @click=${schliessen}>${zeichen('kreuz')}</button>`,
      flaeche,
    );
    // For a recording, this timer or its end moves on, whichever comes first; still then drops the
    // other.
    uhr = setTimeout(weiter, dauerVon[gruss.art](gruss));
    if (gruss.art !== 'stimme' || !gruss.url) return;
    ton = new Audio(gruss.url);
    ton.onended = weiter;
    // A browser may refuse the sound; the slide then stands for its length.
    ton.play().catch(() => {});
  }

  function schliessen() {
    if (!laeuft) return;
    // Must fall before full screen is left: that fires fullscreenchange, which calls schliessen
    // again and has to find the show ended.
    laeuft = false;
    still();
    flaeche.hidden = true;
    if (document.fullscreenElement) document.exitFullscreen().catch(() => {});
    if (vorher instanceof HTMLElement) vorher.focus();
  }

  const TASTEN: Record<string, () => void> = {
    Escape: schliessen,
    ArrowRight: () => zeigen(stelle + 1),
    ' ': () => zeigen(stelle + 1),
    ArrowLeft: () => zeigen(Math.max(0, stelle - 1)),
  };
  document.addEventListener('keydown', (ereignis) => {
    const tun = laeuft && TASTEN[ereignis.key];
    if (!tun) return;
    ereignis.preventDefault();
    tun();
  });
  // The browser keeps the key with which somebody leaves its full screen to itself.
  document.addEventListener('fullscreenchange', () => {
    if (!document.fullscreenElement) schliessen();
  });

  return {
    get laeuft() {
      return laeuft;
    },
    beginnen(erste) {
      if (gruesse().length === 0) return;
      vorher = document.activeElement;
      // Must precede zeigen, because schliessen does nothing while this is false.
      laeuft = true;
      flaeche.hidden = false;
      flaeche.requestFullscreen?.().catch(() => {});
      zeigen(erste);
      flaeche.querySelector('button')?.focus();
    },
    schliessen,
  };
}
