/** The code on the paper, in the colours of the template. */
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { qrBild } from '../../seite/qr.ts';
import type { QrElement } from '../../vorlagen/gemeinsam/vorlage.ts';
import { umgefaerbt } from '../../vorlagen/seite/qr.ts';
import { loadImageAsync } from './leinwand.ts';
import { booth } from './stand.ts';

/** Where a code without an address of its own leads: to the guest's picture, or to the gallery. */
export const vlDruckQrZiel = ersetzbar('vlDruckQrZiel', (code = booth.BILD): string => {
  if (booth.SETTINGS.druck?.qrZiel === 'galerie') return `${booth.BASE}/gallery.html`;
  booth.vlQrRunde = booth.RUNDE;
  return `${booth.BASE}/b/${code}`;
});

export async function drawLayoutQr(
  stift: CanvasRenderingContext2D,
  { x, y, s, dark, light, url }: QrElement,
  W: number,
  H: number,
): Promise<void> {
  const bild = await loadImageAsync(qrBild(url || vlDruckQrZiel(), 600, '000000'));
  if (!bild) return;
  stift.drawImage(umgefaerbt(bild, dark, light), x * W, y * H, s * W, s * W);
}
