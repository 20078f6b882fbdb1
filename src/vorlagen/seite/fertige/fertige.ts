import { leinwand } from '../../../seite/leinwand.ts';
import { formatVon } from '../../gemeinsam/formate.ts';
import { gefuellt, type Layout, type Vorlage } from '../../gemeinsam/vorlage.ts';
import { beispielBilder } from '../beispielfotos.ts';
import { zeichneExtra } from '../elemente.ts';
import { deckend, RADIUS } from '../maler.ts';
import { layoutVon, randschrift } from './aufteilung.ts';
import { ART, type Kunst } from './kunst.ts';
import type { Stift } from './pinsel.ts';
import { FERTIGE, type Fertige } from './tabelle.ts';

// The ready-made layouts: their artwork is painted once and then lies over every print.

export const occasions = (): string[] => [...new Set(FERTIGE.map(({ occasion }) => occasion))];

export const list = (occasion?: string): Fertige[] =>
  FERTIGE.filter((eintrag) => !occasion || eintrag.occasion === occasion);

/** What a layout asks for may come from elsewhere, so its artwork may not exist. */
const kunstVon = ({ art }: Fertige): Kunst | undefined =>
  Object.hasOwn(ART, art) ? ART[art] : undefined;

let gaeste: HTMLCanvasElement[] | undefined;

/** Guests of a party that never was, in the i-th place of a sheet. */
function drawPhoto(
  c: Stift,
  i: number,
  [x, y, w, h]: readonly [x: number, y: number, w: number, h: number],
  rund = 0,
): void {
  gaeste ??= beispielBilder(600, 400);
  c.save();
  c.beginPath();
  c.roundRect(x, y, w, h, rund);
  c.clip();
  deckend(c, gaeste[i % gaeste.length]!, x, y, w, h);
  c.restore();
}

/** The artwork of a layout, transparent where photos and words stand. */
function kunstblatt(eintrag: Fertige, layout: Layout, W: number, H: number) {
  const kunst = kunstVon(eintrag);
  if (!kunst) return null;
  const [canvas, c] = leinwand(W, H);
  c.save();
  try {
    kunst(c, W, H, eintrag);
  } catch {
    // A browser that lacks a way of drawing goes on without that part.
  }
  c.restore();
  c.globalCompositeOperation = 'destination-out';
  c.beginPath();
  for (const { x, y, w, h } of layout.cells) {
    c.roundRect(
      x * W,
      y * H,
      w * W,
      h * H,
      eintrag.rounded ? (RADIUS * W) / formatVon(eintrag).b : 0,
    );
  }
  c.fill();
  // Around words the artwork fades out: only the soft shadow of a shape beside the sheet falls here.
  c.shadowColor = '#000000';
  c.shadowBlur = 0.05 * Math.min(W, H);
  c.shadowOffsetX = 2 * W;
  const worte = layout.extras.filter(({ art }) => art !== 'form');
  for (const { x, y, w, h } of [...worte, ...(layout.logo ? [layout.logo] : [])]) {
    const kasten = [(x - 2) * W, y * H, w * W, h * H] as const;
    c.fillRect(...kasten);
    c.fillRect(...kasten);
  }
  return canvas;
}

/** Paints a sample print at the canvas's own size. */
export function renderPreview(canvas: HTMLCanvasElement, eintrag: Fertige): void {
  const c = canvas.getContext('2d')!;
  const { width: W, height: H } = canvas;
  const { b, h } = formatVon(eintrag);
  const layout = layoutVon(eintrag);
  c.clearRect(0, 0, W, H);
  c.fillStyle = eintrag.bg;
  c.fillRect(0, 0, W, H);
  c.save();
  c.scale(W / b, H / h);
  // Neighbours in a list show different guests.
  const erster = FERTIGE.indexOf(eintrag) + 1;
  layout.cells.forEach(({ x, y, w, h: hoch }, i) => {
    drawPhoto(c, erster + i, [x * b, y * h, w * b, hoch * h], eintrag.rounded ? RADIUS : 0);
  });
  for (const element of [...layout.extras, ...randschrift(eintrag)]) {
    zeichneExtra(c, element, b, h, eintrag, (e) =>
      e.art === 'text'
        ? gefuellt(e.inhalt, { event: 'Jola & Fenn', date: '24.08.2026' })
        : undefined,
    );
  }
  c.restore();
  const kunst = kunstblatt(eintrag, layout, W, H);
  if (kunst) c.drawImage(kunst, 0, 0);
}

/** The layout as the box stores it, its artwork painted once at print size. */
export function toTemplate(eintrag: Fertige): Vorlage {
  const { occasion: _, art: __, schrift: ___, ...vorlage } = eintrag;
  const { b, h } = formatVon(eintrag);
  const layout = layoutVon(eintrag);
  const overlay = kunstblatt(eintrag, layout, b, h)?.toDataURL('image/png');
  const extras = [...layout.extras, ...randschrift(eintrag)];
  return { ...vorlage, ...(overlay && { overlay }), layout: { ...layout, extras } };
}
