/** From the result on the screen to the picture for the printer. */
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { FORMATE, formatSchluessel, formatVon } from '../../vorlagen/gemeinsam/formate.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { doppelBlatt } from '../../vorlagen/seite/doppelblatt.ts';
import { einzelFuss, streifenMasse } from '../../vorlagen/seite/klassisch.ts';
import { ebenenMalen, type Zutaten } from '../../vorlagen/seite/maler.ts';
import { drawLayoutQr, vlDruckQrZiel } from './druckqr.ts';
import { antwortUndUnterschrift, gastAntwort, unterschriftLaden } from './gastdaten.ts';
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

/** What stands on a free sheet in words, and what the guest wrote there, on nothing. */
async function schriftVon(vorlage: Vorlage, W: number, H: number) {
  const [, stift] = leinwand(W, H);
  const unterschrift = await unterschriftLaden(vorlage);
  const zutaten: Zutaten = {
    foto: () => null,
    text: fillText,
    gast: ({ was }) => (was === 'unterschrift' ? unterschrift : gastAntwort()),
  };
  await ebenenMalen(stift, vorlage, W, H, zutaten, (ebene) =>
    ebene.art === 'frei' ? ebene.element.art !== 'form' : ebene.art === 'text',
  );
  await antwortUndUnterschrift(stift, vorlage, W, H);
  return stift;
}

/** Phones read a code on a card from a hand's breadth away, and hardly one that is much smaller. */
const [CODE, CODE_KLEIN] = [0.14 * FORMATE['hoch-4x6'].b, 0.1 * FORMATE['hoch-4x6'].b];
const luftUm = (seite: number) => Math.round(0.08 * seite);

/**
 * Side and lower end of a code at the right edge, which hides no words: in the corner, as large as fits there;
 * else with the lowest photo, or above what stands on it.
 */
async function codeplatz(vorlage: Vorlage, W: number, H: number) {
  const { kind, layout } = vorlage;
  const gross = Math.round(Math.max(CODE, 0.14 * Math.min(W, H)));
  const imBild = Math.round(Math.max(CODE_KLEIN, 0.14 * Math.min(W, H)));
  if (!layout?.cells.length) {
    // The classic sheets have their date in the corner.
    const fuss = kind === 'single' ? einzelFuss(vorlage) : streifenMasse(vorlage, 1).fuss;
    return { seite: imBild, unten: H - fuss };
  }
  const schrift = await schriftVon(vorlage, W, H);
  const frei = (seite: number, unten: number) => {
    const [weiss, rand] = [seite + 2 * luftUm(seite), 2 * luftUm(seite)];
    const ecke = schrift.getImageData(W - weiss - rand, unten - weiss - rand, weiss, weiss);
    return !ecke.data.some(Boolean);
  };
  for (let seite = gross; seite >= imBild; seite -= 6)
    if (frei(seite, H)) return { seite, unten: H };
  let unten = Math.round(H * Math.max(...layout.cells.map(({ h, y }) => y + h)));
  while (unten > H / 2 && !frei(imBild, unten)) unten -= 6;
  return { seite: imBild, unten };
}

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
  const { seite, unten } = await codeplatz(vorlage, W, H);
  const luft = luftUm(seite);
  const [x, y] = [W - seite - 3 * luft, unten - seite - 3 * luft];
  stift.fillStyle = '#ffffff';
  stift.fillRect(x - luft, y - luft, seite + 2 * luft, seite + 2 * luft);
  const qr = { dark: '#141210', light: '#ffffff', url: vlDruckQrZiel(code) };
  await drawLayoutQr(stift, { x: x / W, y: y / H, s: seite / W, ...qr }, W, H);
  return alsAdresse(flaeche, JPEG_GUETE);
}
