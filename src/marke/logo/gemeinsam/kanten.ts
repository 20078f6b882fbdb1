/** What lies at the edge of a logo: pixels that are part logo and part ground. */
import { type Blatt, GRUND, LOGO } from './blatt.ts';

/** No edge is softer than this many pixels. */
const WEICH = 8;
/** Below the one an edge pixel is nothing, above the other it is whole. */
const NICHTS = 0.06;
const GANZ = 0.95;

/**
 * The pixel of pure logo that an edge pixel has its colour from, and how much of it: uphill, away
 * from the ground, as long as the edge can be a mixture of the ground and what is found there.
 */
function herkunft(blatt: Blatt, start: number): { ort: number; deckung: number } {
  const { data, grund, koernung, nachbarn, weite } = blatt;
  const [g0, g1, g2] = [grund[start * 3]!, grund[start * 3 + 1]!, grund[start * 3 + 2]!];
  const [r, g, b] = [data[start * 4]! - g0, data[start * 4 + 1]! - g1, data[start * 4 + 2]! - g2];
  let [ort, deckung] = [start, 1];
  for (let schritt = 0; schritt < WEICH; schritt++) {
    // A lossy picture is never even; only a real slope leads on.
    let hoechste = weite[ort]! * 1.05 + 4 + koernung;
    let weiter = 0;
    for (const abstand of nachbarn) {
      const n = ort + abstand;
      const laenge = weite[n]!;
      if (laenge <= hoechste) continue;
      const [nr, ng, nb] = [data[n * 4]! - g0, data[n * 4 + 1]! - g1, data[n * 4 + 2]! - g2];
      const teil = (r * nr + g * ng + b * nb) / (laenge * laenge);
      const rest = Math.hypot(r - teil * nr, g - teil * ng, b - teil * nb);
      if (rest > 12 + 0.25 * laenge) continue;
      [hoechste, weiter, deckung] = [laenge, n, teil];
    }
    if (!weiter) break;
    ort = weiter;
  }
  return { ort, deckung };
}

/** The pixels without the ground, also without that in the edges of the logo. */
export function kantenLoesen(blatt: Blatt): Uint8ClampedArray {
  const { data, marken, nachbarn, weite } = blatt;
  const frei = new Uint8ClampedArray(data);
  const kante: number[] = [];
  /** How many pixels from the ground; 0 for what is no edge. */
  const tiefe = new Uint8Array(marken.length);
  for (let i = 0; i < marken.length; i++) {
    let grenzt = 8;
    if (marken[i] === LOGO) {
      grenzt = 0;
      for (let k = 0; k < 8; k++) if (marken[i + nachbarn[k]!] === GRUND) grenzt++;
    }
    // What hangs on the logo by one corner is a thorn that a lossy picture has there.
    if (grenzt >= 7) frei.fill(0, i * 4, i * 4 + 4);
    else if (grenzt > 0) {
      tiefe[i] = 1;
      kante.push(i);
    }
  }
  // The edge grows while it is built: beside a mixed pixel, the next one uphill may be mixed too.
  for (const i of kante) {
    const { deckung, ort } = herkunft(blatt, i);
    if (deckung >= GANZ) continue;
    for (let k = 0; k < 3; k++) frei[i * 4 + k] = data[ort * 4 + k]!;
    frei[i * 4 + 3] = (data[i * 4 + 3]! * Math.max(0, deckung - NICHTS)) / (GANZ - NICHTS);
    if (tiefe[i] === WEICH) continue;
    for (const abstand of nachbarn) {
      const n = i + abstand;
      if (marken[n] !== LOGO || tiefe[n] || weite[n]! <= weite[i]!) continue;
      tiefe[n] = tiefe[i]! + 1;
      kante.push(n);
    }
  }
  return frei;
}
