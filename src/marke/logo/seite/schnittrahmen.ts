/** The frame on a picture that crops it: dragged as a whole or by its corners, or moved with the keys. */
import { html } from 'lit-html';
import type { Kasten } from '../gemeinsam/bild.ts';
import { GRIFFE, type Griff, getippt, gezogen } from '../gemeinsam/rahmen.ts';

export interface Schnitt {
  /** In pixels of the picture, whose size are the `grenzen`. */
  rahmen: Kasten;
  grenzen: { readonly width: number; readonly height: number };
  /** How much of its size the picture has on the page. */
  mass: number;
  setzen(rahmen: Kasten, getippt: boolean): void;
}

export const lage = ({ b, h, x, y }: Kasten, mass: number) =>
  `left:${x * mass}px;top:${y * mass}px;width:${b * mass}px;height:${h * mass}px`;

/** Only the frame moves along with the pointer; the rest follows when it is let go. */
function ziehen(e: PointerEvent, { grenzen, mass, rahmen: start, setzen }: Schnitt): void {
  const ort = e.currentTarget as HTMLElement;
  const griff = ((e.target as HTMLElement).dataset.griff as Griff) ?? null;
  let rahmen = start;
  ort.setPointerCapture(e.pointerId);
  const ende = new AbortController();
  const { signal } = ende;
  const bewegen = ({ clientX, clientY }: PointerEvent) => {
    const weg = [(clientX - e.clientX) / mass, (clientY - e.clientY) / mass] as const;
    rahmen = gezogen(start, griff, weg, grenzen);
    ort.style.cssText = lage(rahmen, mass);
  };
  const loslassen = () => {
    ende.abort();
    if (rahmen !== start) setzen(rahmen, false);
  };
  ort.addEventListener('pointermove', bewegen, { signal });
  ort.addEventListener('pointerup', loslassen, { signal });
  ort.addEventListener('pointercancel', loslassen, { signal });
}

function tippen(e: KeyboardEvent, { grenzen, rahmen, setzen }: Schnitt): void {
  const neu = getippt(rahmen, e, grenzen);
  if (!neu) return;
  e.preventDefault();
  setzen(neu, true);
}

export const schnittrahmen = (schnitt: Schnitt) =>
  html`<div class="le-rahmen" tabindex="0" role="group"
    aria-label="Zuschnitt. Mit den Pfeiltasten verschieben, mit Umschalt und Pfeiltasten Größe ändern."
    style=${lage(schnitt.rahmen, schnitt.mass)}
    @pointerdown=${(e: PointerEvent) => ziehen(e, schnitt)}
    @keydown=${(e: KeyboardEvent) => tippen(e, schnitt)}>
    ${GRIFFE.map((griff) => html`<i data-griff=${griff}></i>`)}
  </div>`;
