/** What the guest gave in this round, on the print: an answer and a signature. */
import { gaestePlatz } from '../../vorlagen/gemeinsam/plaetze.ts';
import { PRINT_FONTS } from '../../vorlagen/gemeinsam/schriften.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { leinwand, loadImageAsync } from './leinwand.ts';
import { booth } from './stand.ts';

/** The answer to the question that is printed; empty without one. */
export function gastAntwort(): string {
  const frage = booth.SETTINGS.survey?.imDruck?.frage;
  return (frage && booth.LETZTE_ANTWORTEN[frage]?.slice(0, 60)) || '';
}

/** The guest's signature in the ink of the sheet: what was black on the pad is lost on a dark one. */
export async function unterschriftLaden({ fg }: Vorlage): Promise<HTMLCanvasElement | null> {
  const bild = booth.LETZTE_UNTERSCHRIFT && (await loadImageAsync(booth.LETZTE_UNTERSCHRIFT));
  if (!bild) return null;
  const [flaeche, stift] = leinwand(bild.naturalWidth, bild.naturalHeight);
  stift.drawImage(bild, 0, 0);
  stift.globalCompositeOperation = 'source-in';
  stift.fillStyle = fg;
  stift.fillRect(0, 0, flaeche.width, flaeche.height);
  return flaeche;
}

/** Adds what the template does not place itself, where it leaves room. */
export async function antwortUndUnterschrift(
  stift: CanvasRenderingContext2D,
  vorlage: Vorlage,
  W: number,
  H: number,
): Promise<void> {
  const selbst = (was: string) =>
    vorlage.layout?.extras?.some((e) => e.art === 'gast' && e.was === was) ?? false;
  const antwort = selbst('antwort') ? '' : gastAntwort();
  const mitUnterschrift =
    !selbst('unterschrift') && booth.SETTINGS.survey?.imDruck?.unterschrift === true;
  const unterschrift = mitUnterschrift ? await unterschriftLaden(vorlage) : null;
  if (!antwort && !unterschrift) return;
  const platz = gaestePlatz(vorlage.layout, H, !!antwort, !!unterschrift);

  if (antwort && platz.antwort !== null) {
    stift.font = PRINT_FONTS.sans(Math.max(14, Math.round(W * 0.03)));
    stift.fillStyle = vorlage.accent || vorlage.fg || '#6b6355';
    stift.textAlign = 'center';
    stift.textBaseline = 'middle';
    stift.fillText(antwort, W / 2, platz.antwort * H, W * 0.8);
  }
  if (unterschrift && platz.unterschrift) {
    const h = Math.min(0.075, platz.unterschrift.hoehe) * H;
    const b = Math.min((h * unterschrift.width) / unterschrift.height, W * 0.34);
    stift.drawImage(unterschrift, W * 0.95 - b, platz.unterschrift.y * H - h / 2, b, h);
  }
}
