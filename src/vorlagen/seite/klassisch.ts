/** The sheets of templates without a free layout: photos, and a foot with the event's name. */
import { formatVon } from '../gemeinsam/formate.ts';
import { PRINT_FONTS } from '../gemeinsam/schriften.ts';
import type { Vorlage } from '../gemeinsam/vorlage.ts';
import { type Bildquelle, bildMasse } from './elemente.ts';
import { deckend } from './maler.ts';

type Stift = CanvasRenderingContext2D;

/**
 * Corner radii in pixels of the sheet; they don't grow with its format.
 */
const [RUND_EINZELN, RUND_STREIFEN] = [32, 26];

export interface Klassikzutaten {
  /** Fills the placeholders of a text. */
  text(text?: string): string;
  /** Stands in the place of the title. */
  logo?: Bildquelle | null;
}

/** Height of the bar below the photo of a single. */
export function einzelFuss(vorlage: Vorlage): number {
  // The height 0 also tells einzelbildMalen to leave out the foot with its words. A sheet of 1800
  // × 1200 gets 110 pixels.
  const { b, h } = formatVon(vorlage);
  return vorlage.fullBleed ? 0 : Math.round(0.092 * Math.min(b, h));
}

/** Places of a strip of n photos. */
export function streifenMasse(vorlage: Vorlage, n: number) {
  const { b, h } = formatVon(vorlage);
  const rand = vorlage.fullBleed ? 0 : Math.round(0.047 * Math.min(b, h));
  const fuss = vorlage.fullBleed ? 0 : Math.round(0.111 * h);
  // There are n + 1 margins: one above each photo and one below the last. On 600 × 1800 with 3
  // photos, rand is 28 and fuss 200, so a cell is 544 wide and (1800 - 200 - 112) / 3 = 496 high.
  const zelle = { b: b - 2 * rand, h: Math.floor((h - fuss - rand * (n + 1)) / n) };
  return { rand, fuss, zelle };
}

function foto(
  stift: Stift,
  bild: Bildquelle,
  [x, y, w, h]: readonly [number, number, number, number],
  radius: number,
): void {
  // A clip can only shrink until it is restored; without this pair the next photo would be cut to
  // the area of the previous one and vanish.
  stift.save();
  stift.beginPath();
  if (radius) stift.roundRect(x, y, w, h, radius);
  else stift.rect(x, y, w, h);
  stift.clip();
  deckend(stift, bild, x, y, w, h);
  stift.restore();
}

/** The size of a logo that just fits a box. */
function eingepasst(logo: Bildquelle, b: number, h: number): [number, number] {
  const masse = bildMasse(logo);
  // The tighter side decides, and a small logo is enlarged too: 400 × 100 in a box of 300 × 50
  // gets the factor 0.5 and becomes 200 × 50.
  const faktor = Math.min(b / masse.b, h / masse.h);
  return [masse.b * faktor, masse.h * faktor];
}

/** Draws a single on its sheet. */
export function einzelbildMalen(
  stift: Stift,
  vorlage: Vorlage,
  bild: Bildquelle,
  { text, logo }: Klassikzutaten,
): void {
  const { b: W, h: H } = formatVon(vorlage);
  const B = einzelFuss(vorlage);
  stift.save();
  if (vorlage.rounded && !vorlage.fullBleed) {
    stift.beginPath();
    // The photo keeps its full size below and merely loses 24 pixels at each side to the clip,
    // where the sheet's earlier content stays visible.
    stift.roundRect(24, 24, W - 48, H - B - 48, RUND_EINZELN);
    stift.clip();
  }
  deckend(stift, bild, 0, 0, W, H - B);
  // Has to come before the foot is painted, which lies outside the rounded clip.
  stift.restore();
  if (!B) return;

  stift.fillStyle = vorlage.bg;
  stift.fillRect(0, H - B, W, B);
  const [T, S] = [Math.round(0.47 * B), Math.round(0.31 * B)];
  const rand = Math.round(0.05 * Math.min(W, H));
  const mitte = H - B / 2;
  stift.textBaseline = 'middle';

  if (logo) {
    const [b, h] = eingepasst(logo, 0.5 * W, 1.25 * T);
    stift.drawImage(logo, rand, mitte - h / 2, b, h);
  } else {
    stift.font = PRINT_FONTS.serif(T);
    stift.fillStyle = vorlage.fg;
    stift.textAlign = 'left';
    // The last argument is a maximum width: a longer title is condensed instead of running on.
    stift.fillText(text(vorlage.title), rand, mitte, 0.55 * W);
  }
  // Empty lines drop out before joining, so no separator is left standing alone.
  const zeilen = [vorlage.line1, vorlage.line2].map((zeile) => text(zeile)).filter(Boolean);
  stift.font = PRINT_FONTS.sans(S);
  stift.fillStyle = vorlage.accent;
  stift.textAlign = 'right';
  stift.fillText(zeilen.join(' ·  '), W - rand, mitte, 0.4 * W);
}

/** Draws a strip on its sheet, which has its colour already. */
export function streifenMalen(
  stift: Stift,
  vorlage: Vorlage,
  bilder: readonly Bildquelle[],
  { text, logo }: Klassikzutaten,
): void {
  const { b: W, h: H } = formatVon(vorlage);
  const { rand, fuss, zelle } = streifenMasse(vorlage, bilder.length);
  const radius = vorlage.rounded && !vorlage.fullBleed ? RUND_STREIFEN : 0;
  bilder.forEach((bild, i) => {
    foto(stift, bild, [rand, rand + i * (zelle.h + rand), zelle.b, zelle.h], radius);
  });
  if (!fuss) return;

  // Title size, line size and line spacing. A foot of 200 gives 64, 30 and 40, which puts the
  // baselines 76, 124 and 160 below its top.
  const [T, S, L] = [0.32, 0.15, 0.2].map((anteil) => Math.round(anteil * fuss)) as [
    number,
    number,
    number,
  ];
  const oben = H - fuss;
  // Uses the font and colour set at the time of the call, so both must be set before each use.
  const zeile = (roh: string, y: number) => stift.fillText(text(roh), W / 2, y, 0.88 * W);
  stift.textAlign = 'center';
  stift.textBaseline = 'alphabetic';

  if (logo) {
    const [b, h] = eingepasst(logo, 0.7 * W, 1.3 * T);
    // Centres the logo 0.6 T + 0.3 L below the top of the foot: at 50.4 for a foot of 200, where a
    // logo of the full 83 pixels ends at 92, above the baseline of line1.
    stift.drawImage(logo, (W - b) / 2, oben + 0.6 * T + 0.3 * L - h / 2, b, h);
  } else {
    stift.font = PRINT_FONTS.serif(T);
    stift.fillStyle = vorlage.fg;
    zeile(vorlage.title, oben + T + 0.3 * L);
  }
  stift.font = PRINT_FONTS.sans(S);
  stift.fillStyle = vorlage.accent;
  zeile(vorlage.line1, oben + T + 1.5 * L);
  zeile(vorlage.line2, oben + T + 2.4 * L);
}
