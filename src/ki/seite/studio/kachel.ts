import { html, nothing, type TemplateResult } from 'lit-html';
import { zeichen } from '../../../cockpit/seite/symbole.ts';

interface Haken {
  an: boolean;
  /** On by the occasion's suggestion, not by the operator's own choice. */
  vorschlag?: boolean;
  /** Says that guests get it. */
  worte?: string;
  umlegen(): void;
}

interface Kachel {
  bild: unknown;
  name: string;
  /** What a press on the tile does, for those who do not see it. */
  ansage: string;
  titel?: string;
  gewaehlt: boolean;
  tippen(): void;
  /** What decides whether guests are offered it. */
  haken?: Haken;
  /** Tiles appear one after the other. */
  nachMs: number;
  unten?: string;
}

/** A press shows the effect on the photo; the mark in its corner offers it to guests. */
export const kachel = (k: Kachel): TemplateResult => html`
  <div class="st-kachel" style="--nach:${k.nachMs}ms">
    <button type="button" aria-label=${k.ansage} title=${k.titel ?? nothing}
      aria-pressed=${k.gewaehlt ? 'true' : 'false'} @click=${k.tippen}>
      ${k.bild}<b>${k.name}</b>${k.unten ? html`<small>${k.unten}</small>` : nothing}
    </button>
    ${k.haken ? haken(k.name, k.haken) : nothing}
  </div>`;

const haken = (
  name: string,
  { an, vorschlag, umlegen, worte = 'Gäste bekommen es' }: Haken,
) => html`
  <button type="button" class="st-haken" aria-label="„${name}“ den Gästen anbieten"
    title=${an ? worte : 'Den Gästen anbieten'} aria-pressed=${an ? 'true' : 'false'}
    ?data-vorschlag=${an && vorschlag} @click=${umlegen}>${zeichen('haken')}</button>`;
