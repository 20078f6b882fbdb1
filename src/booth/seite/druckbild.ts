/** From the result on the screen to the picture for the printer. */
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { FORMATE, formatSchluessel, formatVon } from '../../vorlagen/gemeinsam/formate.ts';
import { eckeUnten } from '../../vorlagen/gemeinsam/plaetze.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { doppelBlatt } from '../../vorlagen/seite/doppelblatt.ts';
import { einzelFuss, streifenMasse } from '../../vorlagen/seite/klassisch.ts';
import { zeilenenden } from '../../vorlagen/seite/maler.ts';
import { drawLayoutQr, vlDruckQrZiel } from './druckqr.ts';
import { JPEG_GUETE, tpl } from './komposition.ts';
import { alsAdresse, leinwand, loadImageAsync } from './leinwand.ts';
import { type Aufnahme, booth } from './stand.ts';
import { fillText } from './texte.ts';

const vorlageVon = ({ vorlage, isStrip }: Aufnahme): Vorlage =>
  vorlage ?? tpl(isStrip ? 'strip' : 'single');

/** Whether it comes on the narrow strip. Sheets for several pictures may be as wide as a card. */
export const istSchmal = (aufnahme: Aufnahme): boolean =>
  formatSchluessel(vorlageVon(aufnahme)) === 'streifen-2x6';

/** Only the narrow strip fits twice on a sheet. */
const doppelt = (aufnahme: Aufnahme): boolean =>
  booth.SETTINGS.druck?.streifenDoppelt === true && istSchmal(aufnahme);

/** Width and height of the paper in inches. */
export const papierZoll = (aufnahme: Aufnahme): readonly [number, number] =>
  doppelt(aufnahme) ? FORMATE['hoch-4x6'].zoll : formatVon(vorlageVon(aufnahme)).zoll;

export const druckBild = ersetzbar('druckBild', async (): Promise<string> => {
  const aufnahme = booth.lastCapture;
  if (!aufnahme) throw new Error('Es gibt gerade kein Bild zum Drucken.');
  const bild = await vlEckenQr(aufnahme);
  const streifen = doppelt(aufnahme) && (await loadImageAsync(bild));
  if (!streifen) return bild;
  return alsAdresse(doppelBlatt(streifen, booth.SETTINGS.druck.schnittlinie !== false), 0.94);
});

/** Puts a code in the lower right corner when the template has none and the operator wants one. */
async function vlEckenQr(aufnahme: Aufnahme): Promise<string> {
  const { dataUrl: adresse, code } = aufnahme;
  const vorlage = vorlageVon(aufnahme);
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
  const zeilen = zeilenenden(stift, vorlage, W, H, fillText);
  const ecke = layout && eckeUnten(layout, H, (x - luft) / W, (oben - luft) / H, zeilen);
  const y = oben - (ecke ? H * (1 - ecke) : fuss);
  stift.fillStyle = '#ffffff';
  stift.fillRect(x - luft, y - luft, seite + 2 * luft, seite + 2 * luft);
  const qr = { dark: '#141210', light: '#ffffff', url: vlDruckQrZiel(code) };
  await drawLayoutQr(stift, { x: x / W, y: y / H, s: seite / W, ...qr }, W, H);
  return alsAdresse(flaeche, JPEG_GUETE);
}
