import { html, nothing } from 'lit-html';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { GRUPPEN } from '../../../masken/gemeinsam/kostueme.ts';
import { ZEICHENSTILE } from '../../../masken/gemeinsam/zeichenstile.ts';
import { masken } from '../../../masken/public/masken/masken.ts';
import { type Bearbeitung, LEER, type Studio } from './studio.ts';

/** What a drawing style, a costume or a set is called; its id where nobody knows it any more. */
export const zeichenstilName = (id: string): string =>
  ZEICHENSTILE.find((look) => look.id === id)?.name ?? id;
export const gruppenName = (id: string): string => eintrag(GRUPPEN, id)?.name ?? id;
export const { kostuemName } = masken;

const TEILE: { [K in keyof Bearbeitung]: (wert: NonNullable<Bearbeitung[K]>) => string } = {
  kunst: ({ name }) => `Kunst: ${name}`,
  haut: (prozent) => `Haut ${prozent} %`,
  look: zeichenstilName,
  kostuem: kostuemName,
  gruppe: gruppenName,
};

/** One chip for each thing that lies on the photo; a press takes it off. */
export function amFoto({ amFoto, schritt }: Studio) {
  const teil = <K extends keyof Bearbeitung>(art: K) => {
    const wert = amFoto[art];
    if (!wert) return nothing;
    const text = TEILE[art](wert);
    return html`<button type="button" data-art=${art} title="Vom Foto nehmen" aria-label="${text} entfernen"
      @click=${() => schritt({ [art]: LEER[art] })}>${text}<span aria-hidden="true">×</span></button>`;
  };
  return html`<div class="st-amfoto" role="group" aria-label="Am Foto">
    ${(Object.keys(TEILE) as (keyof Bearbeitung)[]).map(teil)}
  </div>`;
}
