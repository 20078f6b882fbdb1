/** The stage: the picture as large as there is room, and on it the frame that crops it. */
import { html, nothing } from 'lit-html';
import { bemessen } from '../../../seite/leinwand.ts';
import type { Bearbeitung } from './bearbeitung.ts';
import { lage, schnittrahmen } from './schnittrahmen.ts';
import { rahmenVon, type Schnittbild } from './werkbank.ts';

/** How much of its size the picture has on the stage. */
function buehnenmass({ flaeche }: Schnittbild, buehne: Element): number {
  const breite = Math.min(560, (buehne.clientWidth || 560) - 36);
  const hoehe = Math.min(340, Math.max(160, 0.4 * (window.innerHeight || 700)));
  return Math.min(breite / flaeche.width, hoehe / flaeche.height, 1.5);
}

export function buehne(arbeit: Bearbeitung, ort: Element, dunkel: boolean) {
  const { aendern, bild, stand } = arbeit;
  const mass = buehnenmass(bild, ort);
  const symbol = stand.symbolTeil && bild.marke;
  return html`<div class="le-buehne" data-dunkel=${dunkel ? '' : nothing}>
    <div class="le-bild">
      <canvas></canvas>
      ${symbol ? html`<div class="le-symbol" style=${lage(symbol, mass)}></div>` : nothing}
      ${schnittrahmen({
        rahmen: rahmenVon(stand, bild),
        grenzen: bild.flaeche,
        mass,
        setzen: (rahmen, getippt) => aendern({ rahmen }, getippt ? 'tasten' : undefined),
      })}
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
