/** What lies at the edge of a logo: pixels that are part logo and part ground. */
import { type Blatt, GRUND, LOGO } from './blatt.ts';
import { lage, lichtAn } from './licht.ts';

/** No edge is softer than this many pixels. */
const WEICH = 8;
/** Beside a stronger colour, one as near to the ground is what a lossy file left of the mixture. */
const FAHL = 50;
/** Below the one an edge pixel is nothing, above the other it is whole. */
const NICHTS = 0.06;
const GANZ = 0.95;

/**
 * The pixel of pure logo that an edge pixel has its colour from, and how much of it: uphill, away
 * from the ground, as long as the edge can be a mixture of the ground and what is found there.
 */
function herkunft(blatt: Blatt, start: number): { ort: number; deckung: number } {
  const { data, height, licht, nachbarn, weite, width } = blatt;
  const zeile = Math.floor(start / width);
  const [g0, g1, g2] = lichtAn(licht, lage(start - zeile * width, width), lage(zeile, height));
  const [r, g, b] = [data[start * 4]! - g0, data[start * 4 + 1]! - g1, data[start * 4 + 2]! - g2];
  let [ort, deckung] = [start, 1];
  for (let schritt = 0; schritt < WEICH; schritt++) {
    // A lossy picture is never even; only a real slope leads on.
    let hoechste = weite[ort]! * 1.05 + 4 + licht.koernung;
    let weiter = -1;
    for (const abstand of nachbarn) {
      const n = ort + abstand;
      const laenge = weite[n] ?? 0;
      if (laenge <= hoechste) continue;
      const [nr, ng, nb] = [data[n * 4]! - g0, data[n * 4 + 1]! - g1, data[n * 4 + 2]! - g2];
      const teil = (r * nr + g * ng + b * nb) / (laenge * laenge);
      const rest = Math.hypot(r - teil * nr, g - teil * ng, b - teil * nb);
      if (rest > 12 + 0.25 * laenge && weite[start]! > FAHL) continue;
      [hoechste, weiter, deckung] = [laenge, n, teil];
    }
    if (weiter < 0) break;
    ort = weiter;
  }
  return { ort, deckung };
}

/** The pixels without the ground, also without that in the edges of the logo. */
export function kantenLoesen(blatt: Blatt): Uint8ClampedArray {
  const { data, marken, nachbarn, weite } = blatt;
  const frei = new Uint8ClampedArray(data.length);
  const [punkte, freie] = [
    new Uint32Array(data.buffer, data.byteOffset),
    new Uint32Array(frei.buffer),
  ];
  const kante: number[] = [];
  /** How many pixels from the ground; 0 for what is no edge. */
  const tiefe = new Uint8Array(marken.length);
  for (let i = 0; i < marken.length; i++) {
    if (marken[i] !== LOGO) continue;
    let grenzt = 0;
    for (let k = 0; k < 8; k++) if (marken[i + nachbarn[k]!] === GRUND) grenzt++;
    // What hangs on the logo by one corner is a thorn that a lossy picture has there.
    if (grenzt >= 7) continue;
    freie[i] = punkte[i]!;
    if (grenzt === 0) continue;
    tiefe[i] = 1;
    kante.push(i);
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
