/** The code on the paper, in the colours of the template. */
import { ersetzbar } from '../../seite/ersetzbar.ts';
import type { QrElement } from '../../vorlagen/gemeinsam/vorlage.ts';
import { leinwand, loadImageAsync } from './leinwand.ts';
import { booth } from './stand.ts';

/** Where a code without an address of its own leads: to the guest's picture, or to the gallery. */
export const vlDruckQrZiel = ersetzbar('vlDruckQrZiel', (): string => {
  if (booth.SETTINGS.druck?.qrZiel === 'galerie') return `${booth.BASE}/gallery.html`;
  booth.vlQrRunde = booth.RUNDE;
  return `${booth.BASE}/b/${booth.RUNDE}`;
});

/** Address of a code; dark on white scans best. */
export const qrBild = (ziel: string, groesse: number, dunkel = '14141a'): string =>
  `/api/qr?size=${groesse}&dark=${dunkel}&light=ffffff&data=${encodeURIComponent(ziel)}`;

const DUNKEL = '#141210';

/** Colours the dark modules, and the light ones or leaves them transparent. */
function umgefaerbt(bild: HTMLImageElement, dunkel: string, hell?: string | null) {
  const [flaeche, stift] = leinwand(bild.naturalWidth, bild.naturalHeight);
  const { width, height } = flaeche;
  stift.drawImage(bild, 0, 0);
  const pixel = stift.getImageData(0, 0, width, height);
  const module = new Uint32Array(pixel.data.buffer);
  const farbe = (css: string) => {
    const [r, g, b] = [1, 3, 5].map((i) => Number.parseInt(css.slice(i, i + 2), 16));
    return new Uint32Array(new Uint8Array([r ?? 0, g ?? 0, b ?? 0, 255]).buffer)[0]!;
  };
  const [an, aus] = [farbe(dunkel), hell ? farbe(hell) : 0];
  for (let i = 0; i < module.length; i++) {
    module[i] = pixel.data[4 * i]! < 128 ? an : aus;
  }
  stift.putImageData(pixel, 0, 0);
  return flaeche;
}

export async function drawLayoutQr(
  stift: CanvasRenderingContext2D,
  { x, y, s, dark, light, url }: QrElement,
  W: number,
  H: number,
): Promise<void> {
  const bild = await loadImageAsync(qrBild(url || vlDruckQrZiel(), 600, '000000'));
  if (!bild) return;
  stift.drawImage(umgefaerbt(bild, dark || DUNKEL, light), x * W, y * H, s * W, s * W);
}
