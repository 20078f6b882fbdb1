/** How a template will look, with pictures that stand in for the guests'. */
import { leinwand, stiftVon } from '../../../seite/leinwand.ts';
import { formatVon } from '../../../vorlagen/gemeinsam/formate.ts';
import { PRINT_FONTS } from '../../../vorlagen/gemeinsam/schriften.ts';
import { druckDatum, gefuellt, type Vorlage } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { bildLaden, layoutMalen } from '../../../vorlagen/seite/maler.ts';
import { schriftenBereit } from '../../../vorlagen/seite/schriften.ts';

type Stift = CanvasRenderingContext2D;
type Texte = (text: string) => string;

interface Feier {
  event: string;
  tagline: string;
}

function beispielfoto(b: number, h: number, farbton: number): HTMLCanvasElement {
  const [flaeche, stift] = leinwand(Math.max(2, Math.round(b)), Math.max(2, Math.round(h)));
  const verlauf = stift.createLinearGradient(0, 0, flaeche.width, flaeche.height);
  verlauf.addColorStop(0, `hsl(${farbton} 55% 62%)`);
  verlauf.addColorStop(1, `hsl(${farbton + 50} 60% 42%)`);
  stift.fillStyle = verlauf;
  stift.fillRect(0, 0, flaeche.width, flaeche.height);
  stift.fillStyle = 'white';
  stift.textAlign = 'center';
  stift.textBaseline = 'middle';
  stift.font = `${Math.min(0.4 * h, 0.2 * b)}px serif`;
  stift.fillText('kein Bild', b / 2, h / 2);
  return flaeche;
}

function runderAusschnitt(
  stift: Stift,
  kasten: readonly [number, number, number, number],
  radius: number,
  malen: () => void,
) {
  stift.save();
  stift.beginPath();
  stift.roundRect(...kasten, radius);
  stift.clip();
  malen();
  stift.restore();
}

/** Where the photos of a classic strip lie on its 600 × 1800 pixels. */
function streifenzellen({ fullBleed, shots = 3 }: Pick<Vorlage, 'fullBleed' | 'shots'>) {
  const [rand, fuss] = fullBleed ? [0, 0] : [28, 200];
  const h = Math.floor((1800 - fuss - rand * (shots + 1)) / shots);
  return Array.from(
    { length: shots },
    (_, i) => [rand, rand + i * (h + rand), 600 - 2 * rand, h] as const,
  );
}

function streifen(stift: Stift, vorlage: Vorlage, text: Texte) {
  const { accent, fg, fullBleed, line1, line2, rounded, title } = vorlage;
  for (const [i, kasten] of streifenzellen(vorlage).entries()) {
    const [x, y, b, h] = kasten;
    const radius = rounded && !fullBleed ? 26 : 0;
    runderAusschnitt(stift, kasten, radius, () =>
      stift.drawImage(beispielfoto(b, h, 20 + 70 * i), x, y),
    );
  }
  if (fullBleed) return;
  stift.textAlign = 'center';
  stift.fillStyle = fg;
  stift.font = PRINT_FONTS.serif(64);
  stift.fillText(text(title), 300, 1650);
  stift.fillStyle = accent;
  stift.font = PRINT_FONTS.sans(28);
  stift.fillText(text(line1), 300, 1700);
  stift.fillText(text(line2), 300, 1740);
}

function einzelbild(stift: Stift, vorlage: Vorlage, text: Texte) {
  const { accent, bg, fg, fullBleed, line1, line2, rounded, title } = vorlage;
  const [W, H] = [1800, 1200];
  const fuss = fullBleed ? 0 : 110;
  const rund = rounded && !fullBleed;
  const kasten = rund ? ([24, 24, W - 48, H - fuss - 48] as const) : ([0, 0, W, H - fuss] as const);
  runderAusschnitt(stift, kasten, rund ? 32 : 0, () =>
    stift.drawImage(beispielfoto(W, H - fuss, 160), 0, 0),
  );
  if (fullBleed) return;
  stift.fillStyle = bg;
  stift.fillRect(0, H - fuss, W, fuss);
  stift.fillStyle = fg;
  stift.font = PRINT_FONTS.serif(52);
  stift.fillText(text(title), 60, H - 38);
  stift.fillStyle = accent;
  stift.font = PRINT_FONTS.sans(34);
  stift.textAlign = 'right';
  stift.fillText([line1, line2].map(text).filter(Boolean).join(' ·  '), W - 60, H - 40);
}

/** Canvas pixels for one print pixel: a preview as sharp as its place, painted in a moment. */
const MASSSTAB = 0.4;

/** Draws a template; a picture that does not load is left out. */
export async function vorschauMalen(
  canvas: HTMLCanvasElement,
  vorlage: Vorlage,
  { event, tagline }: Feier,
): Promise<void> {
  const text: Texte = (roh = '') => gefuellt(roh, { event, tagline, date: druckDatum() });
  const frei = vorlage.layout?.cells.length;
  const strip = vorlage.kind === 'strip';
  const format = formatVon(vorlage);
  const [W, H] = frei ? [format.b, format.h] : strip ? [600, 1800] : [1800, 1200];
  const [overlay] = await Promise.all([
    vorlage.overlay ? bildLaden(vorlage.overlay) : null,
    schriftenBereit(vorlage),
  ]);

  const [blatt, stift] = leinwand(W * MASSSTAB, H * MASSSTAB);
  stift.scale(MASSSTAB, MASSSTAB);
  stift.fillStyle = vorlage.bg;
  stift.fillRect(0, 0, W, H);
  if (frei) {
    const foto = (i: number) => {
      const { w = 1, h = 1 } = vorlage.layout?.cells[i] ?? {};
      return beispielfoto(w * W, h * H, 20 + 70 * i);
    };
    await layoutMalen(stift, vorlage, W, H, { foto, text, hintergrund: true, massstab: MASSSTAB });
  } else if (strip) streifen(stift, vorlage, text);
  else einzelbild(stift, vorlage, text);
  if (overlay) stift.drawImage(overlay, 0, 0, W, H);

  // At once, so that two drawings of a quickly changed template never mix.
  canvas.width = blatt.width;
  canvas.height = blatt.height;
  stiftVon(canvas).drawImage(blatt, 0, 0);
}
