import { html, nothing } from 'lit-html';

export interface Saeule {
  wert: number;
  /** Said when the pointer rests on it. */
  titel: string;
  /** Stands below it. */
  unten?: string;
}

/** Columns side by side, each as high as its part of the highest, in per cent. */
export function saeulen(reihe: readonly Saeule[], mindestens = 0) {
  const hoechster = Math.max(1, ...reihe.map(({ wert }) => wert));
  const spitze = reihe.findIndex(({ wert }) => wert === hoechster);
  return reihe.map(({ wert, titel, unten }, i) => {
    const hoehe = Math.max(mindestens, Math.round((wert / hoechster) * 100));
    return html`<div class="saeule" title=${titel} style="--hoehe:${hoehe}%;--platz:${i}">
      <i class=${i === spitze ? 'spitze' : ''} role="img" aria-label=${titel}></i>
      ${unten === undefined ? nothing : html`<small>${unten}</small>`}
    </div>`;
  });
}
