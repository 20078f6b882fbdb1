/** How a template will look, with pictures that stand in for the guests'. */
import { leinwand, stiftVon } from '../../../seite/leinwand.ts';
import { formatVon } from '../../../vorlagen/gemeinsam/formate.ts';
import { druckDatum, gefuellt, type Vorlage } from '../../../vorlagen/gemeinsam/vorlage.ts';
import {
  einzelbildMalen,
  streifenMalen,
  streifenMasse,
} from '../../../vorlagen/seite/klassisch.ts';
import { bildLaden, layoutMalen } from '../../../vorlagen/seite/maler.ts';
import { schriftenBereit } from '../../../vorlagen/seite/schriften.ts';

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

/** Canvas pixels for one print pixel: a preview as sharp as its place, painted in a moment. */
const MASSSTAB = 0.4;

/** Draws a template; a picture that does not load is left out. */
export async function vorschauMalen(
  canvas: HTMLCanvasElement,
  vorlage: Vorlage,
  { event, tagline }: Feier,
): Promise<void> {
  const text = (roh = '') => gefuellt(roh, { event, tagline, date: druckDatum() });
  const frei = vorlage.layout?.cells.length;
  const { b: W, h: H } = formatVon(vorlage);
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
  } else if (vorlage.kind === 'strip') {
    const { shots = 3 } = vorlage;
    const { zelle } = streifenMasse(vorlage, shots);
    const fotos = Array.from({ length: shots }, (_, i) =>
      beispielfoto(zelle.b, zelle.h, 20 + 70 * i),
    );
    streifenMalen(stift, vorlage, fotos, { text });
  } else einzelbildMalen(stift, vorlage, beispielfoto(W, H, 160), { text });
  if (overlay) stift.drawImage(overlay, 0, 0, W, H);

  // At once, so that two drawings of a quickly changed template never mix.
  canvas.width = blatt.width;
  canvas.height = blatt.height;
  stiftVon(canvas).drawImage(blatt, 0, 0);
}
