/** From the result on the screen to the picture for the printer. */
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { FORMATE, formatSchluessel, formatVon } from '../../vorlagen/gemeinsam/formate.ts';
import { eckeUnten } from '../../vorlagen/gemeinsam/plaetze.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { einzelFuss, streifenMasse } from '../../vorlagen/seite/klassisch.ts';
import { drawLayoutQr } from './druckqr.ts';
import { JPEG_GUETE, tpl } from './komposition.ts';
import { alsAdresse, leinwand, loadImageAsync } from './leinwand.ts';
import { type Aufnahme, booth } from './stand.ts';

const vorlageVon = ({ vorlage, isStrip }: Aufnahme): Vorlage =>
  vorlage ?? tpl(isStrip ? 'strip' : 'single');

/** Only a picture made for the narrow strip fits twice on a sheet. */
const doppelt = (aufnahme: Aufnahme): boolean =>
  booth.SETTINGS.druck?.streifenDoppelt === true &&
  formatSchluessel(vorlageVon(aufnahme)) === 'streifen-2x6';

/** Width and height of the paper in inches. */
export const papierZoll = (aufnahme: Aufnahme): readonly [number, number] =>
  doppelt(aufnahme) ? FORMATE['hoch-4x6'].zoll : formatVon(vorlageVon(aufnahme)).zoll;

export const druckBild = ersetzbar('druckBild', async (): Promise<string> => {
  const aufnahme = booth.lastCapture;
  if (!aufnahme) throw new Error('Es gibt gerade kein Bild zum Drucken.');
  const bild = await vlEckenQr(aufnahme.dataUrl, vorlageVon(aufnahme));
  return doppelt(aufnahme) ? doppelBlatt(bild) : bild;
});

/** Puts a code in the lower right corner when the template has none and the operator wants one. */
async function vlEckenQr(adresse: string, vorlage: Vorlage): Promise<string> {
  if (!booth.SETTINGS.druck?.qrImmer || vorlage.layout?.qr) return adresse;
  const bild = await loadImageAsync(adresse);
  if (!bild) return adresse;
  const [W, H] = [bild.naturalWidth, bild.naturalHeight];
  const [flaeche, stift] = leinwand(W, H);
  stift.drawImage(bild, 0, 0);
  const seite = Math.round(0.14 * Math.min(W, H));
  const luft = Math.round(0.08 * seite);
  const x = W - seite - 3 * luft;
  const oben = H - seite - 3 * luft;
  const { layout, kind } = vorlage;
  // The classic sheets have their date there.
  const fuss = kind === 'single' ? einzelFuss(vorlage) : streifenMasse(vorlage, 1).fuss;
  const y = oben - (layout ? H * (1 - eckeUnten(layout, H, x / W, (oben - luft) / H)) : fuss);
  stift.fillStyle = '#ffffff';
  stift.fillRect(x - luft, y - luft, seite + 2 * luft, seite + 2 * luft);
  const farben = { dark: '#141210', light: '#ffffff' };
  await drawLayoutQr(stift, { x: x / W, y: y / H, s: seite / W, ...farben }, W, H);
  return alsAdresse(flaeche, JPEG_GUETE);
}

/** Two equal strips side by side, with a line for the scissors. */
async function doppelBlatt(adresse: string): Promise<string> {
  const streifen = await loadImageAsync(adresse);
  if (!streifen) return adresse;
  const { b: W, h: H } = FORMATE['hoch-4x6'];
  const halb = Math.floor(W / 2);
  const [flaeche, stift] = leinwand(W, H);
  stift.fillStyle = '#ffffff';
  stift.fillRect(0, 0, W, H);
  for (const x of [0, halb]) stift.drawImage(streifen, x, 0, halb, H);
  if (booth.SETTINGS.druck.schnittlinie !== false) {
    stift.strokeStyle = 'rgba(0,0,0,0.35)';
    stift.lineWidth = 2;
    stift.setLineDash([12, 12]);
    stift.beginPath();
    stift.moveTo(halb, 0);
    stift.lineTo(halb, H);
    stift.stroke();
  }
  return alsAdresse(flaeche, 0.94);
}
