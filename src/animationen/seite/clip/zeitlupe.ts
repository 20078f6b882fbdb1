import { warten } from '../../../seite/bereit.ts';
import { abspielen, clipLaden, flaecheFuer } from './clip.ts';
import { mitschneiden } from './mitschnitt.ts';
import { mitTakt } from './ton.ts';

/**
 * Plays a clip slower, at `faktor` of its speed, and records that: the result is really longer. With
 * music a beat becomes its sound; its own is left out.
 */
export async function slowDown(datei: Blob, faktor = 0.33, musik = false): Promise<Blob> {
  const tempo = faktor || 0.33;
  const clip = await clipLaden(datei);
  const stift = flaecheFuer(clip.video);
  const stream = stift.canvas.captureStream(30);
  const spur = musik ? await mitTakt(stream, 64, 0.35) : undefined;
  const mitschnitt = mitschneiden(stream);
  try {
    mitschnitt.starten();
    // A clip whose end never arrives is as long as it should be.
    await Promise.race([
      abspielen(clip, stift, tempo).then(() => warten(120)),
      warten((clip.laenge / tempo) * 1000 + 1500),
    ]);
  } finally {
    mitschnitt.stoppen();
    spur?.schliessen();
    clip.frei();
  }
  return mitschnitt.clip;
}
