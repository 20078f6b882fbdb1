/** The stage: the picture as large as there is room, and on it the frame that crops it. */
import { html, nothing } from 'lit-html';
import { bemessen } from '../../../seite/leinwand.ts';
import type { Kasten } from '../gemeinsam/bild.ts';
import { GRIFFE, type Griff, getippt, gezogen } from '../gemeinsam/rahmen.ts';
import type { Bearbeitung } from './bearbeitung.ts';
import { rahmenVon, type Schnittbild } from './werkbank.ts';

/** How much of its size the picture has on the stage. */
function buehnenmass({ flaeche }: Schnittbild, buehne: Element): number {
  const breite = Math.min(560, (buehne.clientWidth || 560) - 36);
  const hoehe = Math.min(340, Math.max(160, 0.4 * (window.innerHeight || 700)));
  return Math.min(breite / flaeche.width, hoehe / flaeche.height, 1.5);
}

const lage = ({ b, h, x, y }: Kasten, mass: number) =>
  `left:${x * mass}px;top:${y * mass}px;width:${b * mass}px;height:${h * mass}px`;

/** Only the frame moves along with the pointer; the rest follows when it is let go. */
function ziehen(e: PointerEvent, { aendern, bild, stand }: Bearbeitung, mass: number): void {
  const ort = e.currentTarget as HTMLElement;
  const griff = ((e.target as HTMLElement).dataset.griff as Griff) ?? null;
  const start = rahmenVon(stand, bild);
  let rahmen = start;
  ort.setPointerCapture(e.pointerId);
  const ende = new AbortController();
  const { signal } = ende;
  const bewegen = ({ clientX, clientY }: PointerEvent) => {
    const weg = [(clientX - e.clientX) / mass, (clientY - e.clientY) / mass] as const;
    rahmen = gezogen(start, griff, weg, bild.flaeche);
    ort.style.cssText = lage(rahmen, mass);
  };
  const loslassen = () => {
    ende.abort();
    if (rahmen !== start) aendern({ rahmen });
  };
  ort.addEventListener('pointermove', bewegen, { signal });
  ort.addEventListener('pointerup', loslassen, { signal });
  ort.addEventListener('pointercancel', loslassen, { signal });
}

function tippen(e: KeyboardEvent, { aendern, bild, stand }: Bearbeitung): void {
  const rahmen = getippt(rahmenVon(stand, bild), e, bild.flaeche);
  if (!rahmen) return;
  e.preventDefault();
  aendern({ rahmen }, 'tasten');
}

export function buehne(arbeit: Bearbeitung, ort: Element, dunkel: boolean) {
  const { bild, stand } = arbeit;
  const mass = buehnenmass(bild, ort);
  const symbol = stand.symbolTeil && bild.marke;
  return html`<div class="le-buehne" data-dunkel=${dunkel ? '' : nothing}>
    <div class="le-bild">
      <canvas></canvas>
      ${symbol ? html`<div class="le-symbol" style=${lage(symbol, mass)}></div>` : nothing}
      <div class="le-rahmen" tabindex="0" role="group"
        aria-label="Zuschnitt. Mit den Pfeiltasten verschieben, mit Umschalt und Pfeiltasten Größe ändern."
        style=${lage(rahmenVon(stand, bild), mass)}
        @pointerdown=${(e: PointerEvent) => ziehen(e, arbeit, mass)}
        @keydown=${(e: KeyboardEvent) => tippen(e, arbeit)}>
        ${GRIFFE.map((griff) => html`<i data-griff=${griff}></i>`)}
      </div>
    </div>
  </div>`;
}

/** Draws the picture itself, which takes longer than all around it. */
export function buehneMalen({ bild }: Bearbeitung, ort: Element): void {
  const mass = buehnenmass(bild, ort);
  const leinwand = ort.querySelector('canvas')!;
  const [b, h] = [Math.round(bild.flaeche.width * mass), Math.round(bild.flaeche.height * mass)];
  leinwand.style.cssText = `width:${b}px;height:${h}px`;
  const stift = bemessen(leinwand, b, h);
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild.flaeche, 0, 0, b, h);
}
