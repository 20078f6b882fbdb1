import { kanaele, kontrast, leuchtdichte } from '../../gemeinsam/farbe.ts';
import { farbe as farbwert } from '../../gemeinsam/pruefen.ts';

/** The colour a moved towards b by a fraction. */
export function gemischt(a: string, b: string, anteil: number): string {
  const ziel = kanaele(b);
  const neu = kanaele(a).map((von, i) => Math.round(von + (ziel[i]! - von) * anteil));
  return `#${neu.map((kanal) => kanal.toString(16).padStart(2, '0')).join('')}`;
}

/**
 * The text colour, moved towards black or white until it reads well on its ground. Paper grain and
 * artwork lie under the text, so the goal is a little above the usual one. A colour that hardly
 * stands out at all is meant to stand on a band of its own and stays, unless `immer`.
 */
export function lesbar(farbe: string, grund: string, groesse: number, immer = false): string {
  if (!farbwert(farbe) || !farbwert(grund)) return farbe;
  const ziel = groesse >= 100 ? 3.6 : 5.3;
  const jetzt = kontrast(farbe, grund);
  if (jetzt >= ziel || (jetzt < 1.6 && !immer)) return farbe;
  const richtung = leuchtdichte(grund) > 0.18 ? '#000000' : '#ffffff';
  for (let schritt = 1; schritt < 16; schritt++) {
    const versuch = gemischt(farbe, richtung, schritt * 0.05);
    if (kontrast(versuch, grund) >= ziel) return versuch;
  }
  return gemischt(farbe, richtung, 0.8);
}
