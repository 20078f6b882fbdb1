import { leuchtdichte } from '../../../gemeinsam/farbe.ts';
import type { Rechteck } from '../bausteine.ts';
import { gemischt } from '../farben.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier } from './toene.ts';
import { linie, p, reihe, svg, z } from './zeichnen.ts';

// The photo is a stamp on a letter, and the postmark tells the day.

/** The white edge of a stamp with its perforation. */
function zaehnung([x, y, w, h]: Rechteck, rand: number, schritt: number): string {
  const [b, t] = [w + 2 * rand, h + 2 * rand];
  const [l, o] = [x - rand, y - rand];
  const kante = (laenge: number) => {
    const n = Math.round(laenge / schritt);
    return { n, s: laenge / n };
  };
  const [quer, hoch] = [kante(b), kante(t)];
  const loch = (px: number, py: number) =>
    `M${p(px - schritt * 0.3, py)}a${p(schritt * 0.3, schritt * 0.3)} 0 1 0 ${z(schritt * 0.6)} 0a${p(schritt * 0.3, schritt * 0.3)} 0 1 0 ${z(-schritt * 0.6)} 0`;
  const loecher =
    reihe(quer.n + 1, (i) => loch(l + i * quer.s, o) + loch(l + i * quer.s, o + t)).join('') +
    reihe(
      hoch.n - 1,
      (i) => loch(l, o + (i + 1) * hoch.s) + loch(l + b, o + (i + 1) * hoch.s),
    ).join('');
  const rahmen = `M${p(l, o)}h${z(b)}v${z(t)}h${z(-b)}zM${p(x, y)}v${z(h)}h${z(w)}v${z(-h)}z`;
  return `<path d="${rahmen}" fill="#ffffff"/><path d="${loecher}" fill="@bg"/>`;
}

/** Two rings for the day, and the waves that cancel the stamp. */
function stempel(x: number, y: number, r: number, wellen: number): string {
  const welle = (i: number) => {
    const n = Math.round(wellen / (r * 0.5));
    const bogen = reihe(
      n,
      (k) => `q${p(r * 0.125, k % 2 ? r * 0.16 : -r * 0.16, r * 0.25 * 2, 0)}`,
    );
    return `M${p(x - r - wellen, y + (i - 2) * r * 0.34)}${bogen.join('')}`;
  };
  const ring = (radius: number) =>
    `M${p(x - radius, y)}a${p(radius, radius)} 0 1 0 ${z(2 * radius)} 0a${p(radius, radius)} 0 1 0 ${z(-2 * radius)} 0`;
  return linie(ring(r) + ring(r * 0.86) + reihe(5, welle).join(''), '@accent', r * 0.035);
}

/** Red and blue along the edge, as on airmail. */
const luftpost = (b: number, h: number, d: number): string => {
  const s = d * 2.6;
  const n = Math.ceil((b + h) / s) + 1;
  const streifen = reihe(n, (i) => {
    const x = i * s;
    return `<path d="M${p(x, 0)}h${z(s * 0.36)}L${p(x + s * 0.36 - h, h)}h${z(-s * 0.36)}z" fill="${i % 2 ? '@deko' : '@zwei'}"/>`;
  }).join('');
  return `<clipPath id="k"><path d="M0 0H${b}V${h}H0zM${d} ${d}H${b - d}V${h - d}H${d}z" clip-rule="evenodd"/></clipPath><g clip-path="url(#k)">${streifen}</g>`;
};

const FOTO: Rechteck = [120, 120, 1230, 820];
const FOTOS = stapel(3, 74, 440, 380, 46);

export const briefmarke: Idee = {
  farben: (welt) => {
    const { papier, tinte, bunt, zweites, zeile } = aufPapier(welt);
    // The white edge of a stamp needs a tinted letter.
    const brief = gemischt(papier, bunt, leuchtdichte(papier) > 0.88 ? 0.12 : 0);
    return { bg: brief, fg: tinte, accent: zeile, deko: bunt, zwei: zweites, drei: tinte };
  },
  karte: {
    fotos: [FOTO],
    name: { x: 735, y: 1058, size: 120, breite: 1200 },
    tag: { x: 1545, y: 300, size: 46, r: -8 },
    antwort: { x: 1560, y: 926, size: 50, breite: 290 },
    hinten: svg(KARTE, luftpost(1800, 1200, 34)),
    vorn: svg(
      KARTE,
      zaehnung(FOTO, 36, 44) +
        `<g transform="rotate(-8 1545 300)">${stempel(1545, 300, 160, 250)}</g>` +
        linie('M1430 780H1690M1430 870H1690M1430 960H1690M1430 1050H1600', '@accent', 3),
    ),
  },
  streifen: {
    fotos: FOTOS,
    name: { x: 300, y: 1420, size: 80, breite: 480 },
    tag: { x: 340, y: 1590, size: 32, r: -8 },
    antwort: { x: 300, y: 1730, size: 34, breite: 480 },
    hinten: svg(STREIFEN, luftpost(600, 1800, 20)),
    vorn: svg(
      STREIFEN,
      FOTOS.map((foto) => zaehnung(foto, 22, 30)).join('') +
        `<g transform="rotate(-8 340 1590)">${stempel(340, 1590, 92, 170)}</g>`,
    ),
  },
};
