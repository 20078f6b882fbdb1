import { istHellerGrund } from '../../gemeinsam/farbe.ts';
import { leinwand, stiftVon } from '../../seite/leinwand.ts';
import { qrBild } from '../../seite/qr.ts';
import { formatVon } from '../gemeinsam/formate.ts';
import { fotoDerZelle, type Vorlage } from '../gemeinsam/vorlage.ts';
import type { Bildquelle } from './elemente.ts';
import { einzelbildMalen, type Klassikzutaten, streifenMalen } from './klassisch.ts';
import { bildLaden, layoutMalen } from './maler.ts';
import { umgefaerbt } from './qr.ts';
import { schriftenBereit } from './schriften.ts';

interface Druckzutaten extends Klassikzutaten {
  /** The newest photos; they are used again when a sheet needs more. */
  fotos: readonly Bildquelle[];
  /** The logo for dark paper, where that is another. */
  logoHell?: Bildquelle | null;
}

/** What the booth takes for a strip that does not say how many. */
export const STREIFENFOTOS = 3;
const QR_PUNKTE = 240;

/** How many photos the booth takes for a template. */
const aufnahmen = ({ kind, layout, shots }: Vorlage): number =>
  kind === 'strip' ? layout?.cells.length || shots || STREIFENFOTOS : 1;

/**
 * Draws the whole sheet as the booth would print it, at so many canvas pixels for one print pixel.
 * Only what the guest gives is left out.
 */
export async function druckvorschau(
  canvas: HTMLCanvasElement,
  vorlage: Vorlage,
  { fotos, text, logo, logoHell }: Druckzutaten,
  massstab: number,
): Promise<void> {
  const { b: W, h: H } = formatVon(vorlage);
  const [overlay] = await Promise.all([
    vorlage.overlay ? bildLaden(vorlage.overlay) : null,
    schriftenBereit(vorlage),
  ]);
  const bilder = Array.from({ length: aufnahmen(vorlage) }, (_, i) => fotos[i % fotos.length]!);

  const [blatt, stift] = leinwand(Math.round(W * massstab), Math.round(H * massstab));
  stift.imageSmoothingQuality = 'high';
  stift.scale(massstab, massstab);
  stift.fillStyle = vorlage.bg;
  stift.fillRect(0, 0, W, H);
  const zellen = vorlage.layout?.cells.length;
  const klassisch = { text, logo: (!istHellerGrund(vorlage.bg) && logoHell) || logo };
  if (zellen) {
    await layoutMalen(stift, vorlage, W, H, {
      foto: (i) => bilder[fotoDerZelle(i, zellen, bilder.length)],
      text,
      async qr({ x, y, s, dark, light, url }) {
        const ziel = url || `${location.origin}/gallery.html`;
        const code = await bildLaden(qrBild(ziel, QR_PUNKTE, '000000'));
        if (code) stift.drawImage(umgefaerbt(code, dark, light), x * W, y * H, s * W, s * W);
      },
      logo: async () => klassisch.logo ?? null,
      hintergrund: true,
      massstab,
    });
  } else if (vorlage.kind === 'strip') streifenMalen(stift, vorlage, bilder, klassisch);
  else einzelbildMalen(stift, vorlage, bilder[0]!, klassisch);
  if (overlay) stift.drawImage(overlay, 0, 0, W, H);

  // At once, so that nobody sees half a sheet.
  canvas.width = blatt.width;
  canvas.height = blatt.height;
  stiftVon(canvas).drawImage(blatt, 0, 0);
}
