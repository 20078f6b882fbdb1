/** What a box needs before its first party, each with its state and the way to mend it. */
import { html, nothing, render } from 'lit-html';

const NAMEN = {
  kamera: 'Kamera',
  drucker: 'Drucker',
  rechner: 'Rechner',
  programm: 'Programm',
} as const;
export type PunktId = keyof typeof NAMEN;
const REIHE = Object.keys(NAMEN) as PunktId[];

const ZEICHEN = { gut: '✓', achtung: '!', fehlt: '×', laeuft: '' } as const;
export type Zustand = keyof typeof ZEICHEN;

export interface Punkt {
  zustand: Zustand;
  text: string;
  /** Buttons and choices that belong to it. */
  tat?: unknown;
}

export type PunktSetzen = (id: PunktId, punkt: Punkt) => void;

export const knopf = (text: string, tun: () => void, art = 'knopf--umriss') =>
  html`<button type="button" class="knopf ${art}" @click=${tun}>${text}</button>`;

export function pruefliste(ort: HTMLElement, geaendert: () => void) {
  const punkte = new Map<PunktId, Punkt>();
  const zeile = (id: PunktId) => {
    const punkt = punkte.get(id);
    if (!punkt) return nothing;
    const { zustand, text, tat = nothing } = punkt;
    return html`<div class="punkt" data-punkt=${id} data-zustand=${zustand}>
      <i aria-hidden="true">${ZEICHEN[zustand]}</i>
      <div class="k-text"><b>${NAMEN[id]}</b><span>${text}</span></div>
      <div class="knoepfe">${tat}</div>
    </div>`;
  };
  return {
    setzen(id: PunktId, punkt: Punkt) {
      punkte.set(id, punkt);
      render(REIHE.map(zeile), ort);
      geaendert();
    },
    zustand: (id: PunktId) => punkte.get(id)?.zustand,
    /** The names of all that are in a state. */
    in: (zustand: Zustand): string[] =>
      REIHE.flatMap((id) => (punkte.get(id)?.zustand === zustand ? [NAMEN[id]] : [])),
  };
}
