/*
 * Draws the greetings as a list of cards, each with its content by kind, its sender and its time.
 * Touches are only passed on: the caller starts the slideshow, removes a greeting and decides
 * which card is armed.
 */
import { html, nothing, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import type { Grussart, Grusskarte } from '../../gemeinsam/gruss.ts';
import { uhrzeit } from '../wann.ts';
import { MIKROFON, zeichen } from './zeichen.ts';

const SCHRITT_MS = 40;
/**
 * Caps the staggered entrance: card 3 waits 120 ms, and from card 12 on all wait 480, so a long
 * list does not trickle in.
 */
const SPAETESTENS_MS = 480;

const zitat = (text: string) => (text ? html`<blockquote>${text}</blockquote>` : nothing);

const INHALT: Record<Grussart, (gruss: Grusskarte, ansehen: () => void) => TemplateResult> = {
  foto: ({ name, text, url }, ansehen) => html`
    <button type="button" class="bild" @click=${ansehen}>
      <img loading="lazy" src=${url ?? ''} alt=${name ? `Foto von ${name}` : 'Foto'}>
    </button>
    ${zitat(text)}`,
  stimme: ({ dauer, url }) => html`
    <p class="stimme">${MIKROFON} Sprachnachricht${dauer ? ` · ${dauer} s` : ''}</p>
    <audio controls preload="none" src=${url ?? ''}></audio>`,
  text: ({ text }) => html`${zitat(text)}`,
};

export interface Kartenwege {
  /** Begins the slideshow at this card. */
  ansehen(stelle: number): void;
  /** Only the operator removes greetings. */
  entfernen?: (id: string) => void;
  /** The one whose next touch removes it. */
  scharf: string;
}

/**
 * Keyed by id, a card keeps its element when others come or go, and a recording playing in it goes
 * on. The number given to ansehen counts in this very list, so a filtered list needs a show over
 * the same one. Without entfernen no card gets a remove button.
 */
export const karten = (
  gruesse: readonly Grusskarte[],
  { ansehen, entfernen, scharf }: Kartenwege,
) => html`
  <div class="karten">
    ${repeat(
      gruesse,
      ({ id }) => id,
      (gruss, i) => html`
        <article class="gruss ${gruss.art}" style="animation-delay: ${Math.min(i * SCHRITT_MS, SPAETESTENS_MS)}ms">
          ${INHALT[gruss.art](gruss, () => ansehen(i))}
          <p class="von">${gruss.name ? `Von ${gruss.name}` : 'Ohne Namen'} · ${uhrzeit(gruss.zeit)} Uhr</p>
          ${
            entfernen
              ? html`<button type="button" class="weg ${scharf === gruss.id ? 'scharf' : ''}"
                  aria-label=${scharf === gruss.id ? 'Nochmal tippen zum Entfernen' : 'Diesen Gruß entfernen'}
                  @click=${() => entfernen(gruss.id)}>${zeichen('kreuz')}</button>`
              : nothing
          }
        </article>`,
    )}
  </div>`;
