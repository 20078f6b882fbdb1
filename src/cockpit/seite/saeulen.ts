import { bau } from '../../seite/bau.ts';

export interface Saeule {
  wert: number;
  /** Said when the pointer rests on it. */
  titel: string;
  /** Stands below it. */
  unten?: string;
}

/** Columns side by side, each as high as its part of the highest, in per cent. */
export function saeulen(reihe: readonly Saeule[], mindestens = 0): HTMLElement[] {
  const hoechster = Math.max(1, ...reihe.map(({ wert }) => wert));
  const spitze = reihe.findIndex(({ wert }) => wert === hoechster);
  return reihe.map(({ wert, titel, unten }, i) => {
    const hoehe = Math.max(mindestens, Math.round((wert / hoechster) * 100));
    return bau(
      'div',
      { class: 'saeule', title: titel, style: `--hoehe:${hoehe}%;--platz:${i}` },
      bau('i', { class: i === spitze ? 'spitze' : null, role: 'img', 'aria-label': titel }),
      unten === undefined ? null : bau('small', {}, unten),
    );
  });
}
