import { klemmen } from '../../../gemeinsam/pruefen.ts';
import { warten } from '../../../seite/bereit.ts';
import { logoLaden } from '../../../seite/bild.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { clipLaden, springen } from './clip.ts';
import { mitschneiden } from './mitschnitt.ts';
import { mitTakt } from './ton.ts';

export interface RundumOptionen {
  /** How slow it gets; 0.5 when nothing is given. */
  slow?: number;
  /** Forward, then backward; on unless this says no. */
  boomerang?: boolean;
  /** How often all of it plays: 1 to 4, 2 when nothing is given. */
  loops?: number;
  music?: boolean;
  /** The bar at the foot of the clip shows the logo, else the text; without both there is none. */
  brandText?: string;
  logo?: string | null;
  /** How much the middle of a pass is drawn out, 0 to 1. */
  rampe?: number;
}

const BILDER_JE_S = 14;
const HOECHSTENS = 160;
const BREITE = 540;
const BILD_MS = 40;

/** Single pictures out of a clip, none wider than `breite`. */
async function extractFrames(datei: Blob, breite: number): Promise<ImageBitmap[]> {
  const { video, frei } = await clipLaden(datei);
  try {
    const [quellB, quellH] = [video.videoWidth || breite, video.videoHeight || 0.56 * breite];
    const faktor = Math.min(1, breite / quellB);
    const [b, h] = [Math.round(quellB * faktor), Math.round(quellH * faktor)];
    const [bild, stift] = leinwand(b, h);
    const laenge = Number.isFinite(video.duration) ? video.duration : 3;
    const frames: ImageBitmap[] = [];
    for (let i = 0; i < HOECHSTENS && i / BILDER_JE_S < laenge; i++) {
      await springen(video, i / BILDER_JE_S);
      stift.drawImage(video, 0, 0, b, h);
      frames.push(await createImageBitmap(bild));
    }
    return frames;
  } finally {
    frei();
  }
}

/** Milliseconds for each frame of a sequence: with a ramp fast at its ends and slow in its middle. */
export function haltezeiten(zahl: number, slow: number, rampe: number): number[] {
  const halten = BILD_MS * Math.max(1, Math.round(1 / slow));
  return Array.from({ length: zahl }, (_, i) => {
    if (rampe === 0 || zahl < 2) return halten;
    const glocke = Math.sin((Math.PI * i) / (zahl - 1)) ** 2;
    return Math.max(20, Math.round(halten * (1 - 0.65 * rampe + 1.9 * rampe * glocke)));
  });
}

/** The bar at the foot of a frame. */
function drawBrand(
  stift: CanvasRenderingContext2D,
  text: string,
  logo: HTMLImageElement | undefined,
): void {
  const { width: b, height: h } = stift.canvas;
  const balken = Math.round(0.18 * h);
  const verlauf = stift.createLinearGradient(0, h - balken, 0, h);
  verlauf.addColorStop(0, 'rgba(0,0,0,0)');
  verlauf.addColorStop(1, 'rgba(0,0,0,0.6)');
  stift.fillStyle = verlauf;
  stift.fillRect(0, h - balken, b, balken);
  if (logo) {
    const hoehe = 0.7 * balken;
    const breite = (hoehe * (logo.naturalWidth || 1)) / (logo.naturalHeight || 1);
    stift.drawImage(logo, (b - breite) / 2, h - 0.9 * balken, breite, hoehe);
    return;
  }
  stift.fillStyle = '#fff';
  stift.textAlign = 'center';
  stift.font = `700 ${Math.round(0.42 * balken)}px "Helvetica Neue", Arial, sans-serif`;
  stift.fillText(text, b / 2, h - 0.3 * balken);
}

/** Turns footage taken all the way around the guests into a slow, looping clip. */
export async function process(datei: Blob, optionen: RundumOptionen = {}): Promise<Blob> {
  const { boomerang = true, music, brandText = '' } = optionen;
  const frames = await extractFrames(datei, BREITE);
  const [erster] = frames;
  if (!erster) throw new Error('Kein Rundum-Video erkannt');
  const folge = boomerang ? [...frames, ...[...frames].reverse()] : frames;
  const zeiten = haltezeiten(
    folge.length,
    optionen.slow || 0.5,
    klemmen(optionen.rampe || 0, 0, 1),
  );
  const runden = klemmen(optionen.loops || 2, 1, 4);

  const [flaeche, stift] = leinwand(erster.width, erster.height);
  const stream = flaeche.captureStream(25);
  const spur = music ? await mitTakt(stream, 80, 0.32) : undefined;
  const logo = await logoLaden(optionen.logo);
  const mitschnitt = mitschneiden(stream);
  try {
    mitschnitt.starten();
    // Each frame is due at its own time, so that late timers do not add up.
    let faellig = performance.now();
    for (let runde = 0; runde < runden; runde++) {
      for (const [i, bild] of folge.entries()) {
        stift.drawImage(bild, 0, 0);
        if (brandText || logo) drawBrand(stift, brandText, logo);
        faellig += zeiten[i]!;
        await warten(faellig - performance.now());
      }
    }
    await warten(120);
  } finally {
    mitschnitt.stoppen();
    spur?.schliessen();
    for (const bild of frames) bild.close();
  }
  return mitschnitt.clip;
}
